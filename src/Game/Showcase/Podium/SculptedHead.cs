using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Showcase;

/// <summary>A rider's head in 3D. Its measures are the portrait's, and the portrait's face is projected on it from the front.</summary>
public static class SculptedHead
{
    const float Metres = 0.0024f, EyeLevel = 97, Nape = 116;
    const int Pixels = 512;

    static readonly SKRect Painted = SKRect.Create(-64, 32, 128, 128);

    /// <summary>Faces +Z, with the origin behind the eyes. The neck is the figure's.</summary>
    public static Mesh Of(Avatar avatar)
    {
        var face = new Likeness(avatar);
        var cut = new Haircut(face);
        var skull = new Skull(face);
        var upright = Matrix4x4.CreateTranslation(0, -EyeLevel, 2) * Matrix4x4.CreateScale(-Metres, -Metres, Metres);
        var mesh = new MeshBuilder { Place = upright };
        Tint skin = (uint)face.Skin;
        Loft(mesh, skull, skin, (uint)cut.Scalp);
        Nose(mesh, face, skull);
        if (!cut.HidesEars)
            Ears(mesh, face, skin);
        new SculptedHair(mesh, face, cut, skull).Grow();
        return mesh.Build(new(Pixels, Pixels, canvas =>
        {
            canvas.Clear(face.Skin);
            using var view = canvas.Showing(Painted, SKRect.Create(Pixels, Pixels));
            new FaceArt(canvas, face).DrawFeatures();
            cut.DrawFront(canvas);
        }));
    }

    static Vector2 OnPicture(Vector2 point) => new((point.X - Painted.Left) / Painted.Width, (point.Y - Painted.Top) / Painted.Height);

    static void Loft(MeshBuilder mesh, Skull skull, Tint skin, Tint scalp)
    {
        void Facet(params (int Corner, float Y)[] points)
        {
            var at = Array.ConvertAll(points, point => skull.At(point.Corner, point.Y));
            var on = Array.ConvertAll(points, point => OnPicture(skull.Painted(point.Corner, point.Y)));
            if (Array.TrueForAll(points, point => Skull.Round(point.Corner) <= Skull.Side))
                mesh.Triangle(at[0], at[1], at[2], Tint.White, on[0], on[1], on[2]);
            else
                mesh.Triangle(at[0], at[1], at[2], points.Max(point => point.Y) < Nape ? scalp : skin);
        }

        foreach (var (upper, lower) in skull.Heights.Zip(skull.Heights.Skip(1)))
        {
            for (var corner = 0; corner < Skull.Corners; corner++)
            {
                // The diagonals mirror each other, or the face would come out lopsided.
                var (inner, outer) = corner < Skull.Corners / 2 ? (corner, corner + 1) : (corner + 1, corner);
                Facet((inner, upper), (outer, upper), (outer, lower));
                Facet((inner, upper), (outer, lower), (inner, lower));
            }
        }
        Vector3[] Ring(float y) => [.. Enumerable.Range(0, Skull.Corners).Select(corner => skull.At(corner, y))];
        mesh.Cap(Ring(skull.Heights[0]), scalp);
        mesh.Cap(Ring(skull.Heights[^1]), skin);
    }

    static void Nose(MeshBuilder mesh, Likeness face, Skull skull)
    {
        var y = (float)face.NoseY;
        var bridge = skull.At(0, 93);
        var tip = skull.At(0, y - 2, off: 9 + 2 * (float)face.Lean(Feature.NoseProminence));
        var foot = skull.At(0, y + 3.5f);
        void Facet(Vector3 a, Vector3 b, Vector3 c) =>
            mesh.Triangle(a, b, c, Tint.White, OnPicture(a.AsVector2()), OnPicture(b.AsVector2()), OnPicture(c.AsVector2()));
        foreach (var side in Sketching.Sides)
        {
            var wing = skull.At(0, y + 0.5f, off: -0.8f) with { X = side * ((float)face.NoseW + 1) };
            mesh.Triangle(bridge, wing, tip, (uint)face.Skin);
            Facet(tip, wing, foot);
        }
    }

    static void Ears(MeshBuilder mesh, Likeness face, Tint skin)
    {
        var size = 1 + 0.18f * (float)face.Lean(Feature.EarsSize);
        var x = (float)(face.CheekW + 1.5 + face.Lean(Feature.EarsRotation));
        var y = 99 - 3 * (float)face.Lean(Feature.EarsPosition);
        foreach (var side in Sketching.Sides)
            mesh.Ball(new(side * x, y, -2), new Vector3(4.5f, 11, 6) * size, skin, 6, 4);
    }
}
