using System.Numerics;

namespace Musette.Engine;

/// <summary>Collects flat-shaded shapes into a mesh.</summary>
public sealed class MeshBuilder(int triangles = 0)
{
    static readonly Vector2 NoPicture = new(-1);

    readonly List<Vertex> vertices = new(triangles * 3);

    /// <summary>Applied to all that is added from now on.</summary>
    public Matrix4x4 Place { get; set; } = Matrix4x4.Identity;

    /// <summary>How much lighter or darker a face may come out, so that large shapes show their facets.</summary>
    public float Mottle { get; set; }

    public static Mesh Make(Action<MeshBuilder> shape, float mottle = 0, bool castsShadow = true, bool staysInSight = false)
    {
        var mesh = new MeshBuilder { Mottle = mottle };
        shape(mesh);
        return mesh.Build(castsShadow: castsShadow, staysInSight: staysInSight);
    }

    public Mesh Build(Picture3D? picture = null, bool castsShadow = true, bool isBackdrop = false, bool staysInSight = false) =>
        new([.. vertices], picture) { CastsShadow = castsShadow, IsBackdrop = isBackdrop, StaysInSight = staysInSight };

    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Tint tint) => Face(a, b, c, Mottled(tint), NoPicture, NoPicture, NoPicture);

    /// <summary>Each corner shows its own point of the mesh's picture, from (0, 0) at the top left to (1, 1).</summary>
    public void Triangle(Vector3 a, Vector3 b, Vector3 c, Tint tint, Vector2 onA, Vector2 onB, Vector2 onC) =>
        Face(a, b, c, tint, onA, onB, onC);

    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Tint tint) => Quad(a, b, c, d, Mottled(tint), NoPicture, NoPicture);

    /// <summary>Shows a part of the mesh's picture: its top left at <paramref name="a"/>, its top right at <paramref name="b"/>.</summary>
    public void Quad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Tint tint, Vector2 topLeft, Vector2 bottomRight)
    {
        Face(a, b, c, tint, topLeft, new(bottomRight.X, topLeft.Y), bottomRight);
        Face(a, c, d, tint, topLeft, bottomRight, new(topLeft.X, bottomRight.Y));
    }

    public void Box(Vector3 low, Vector3 high, Tint tint)
    {
        Vector3[] Floor(float y) => [new(low.X, y, low.Z), new(high.X, y, low.Z), new(high.X, y, high.Z), new(low.X, y, high.Z)];
        Band(Floor(low.Y), Floor(high.Y), tint);
        Cap(Floor(low.Y), tint);
        Cap(Floor(high.Y), tint);
    }

    /// <summary>A tapered tube, closed at both ends unless it is thin enough for nobody to look in.</summary>
    public void Tube(Vector3 from, Vector3 to, float fromRadius, float toRadius, Tint tint, int sides = 7)
    {
        const float thin = 0.03f;
        Vector3[] first = Ring(from, to - from, new(fromRadius), sides), last = Ring(to, to - from, new(toRadius), sides);
        Band(first, last, tint);
        if (fromRadius > thin)
            Cap(first, tint);
        if (toRadius > thin)
            Cap(last, tint);
    }

    public void Cone(Vector3 foot, Vector3 tip, float radius, Tint tint, int sides)
    {
        var ring = Ring(foot, tip - foot, new(radius), sides);
        for (var i = 0; i < sides; i++)
            Triangle(ring[i], ring[(i + 1) % sides], tip, tint);
    }

    /// <param name="bottom">Where it is cut off, from -1 for a whole ball to 0 for a dome.</param>
    public void Ball(Vector3 centre, Vector3 radii, Tint tint, int sides = 7, int rows = 4, float bottom = -1) =>
        Ball(centre, radii, _ => tint, sides, rows, bottom);

    /// <summary>A ball in stripes from pole to pole.</summary>
    public void Ball(Vector3 centre, Vector3 radii, Func<int, Tint> stripe, int sides, int rows, float bottom)
    {
        Vector3 Corner(int side, int row)
        {
            var (height, girth) = MathF.SinCos(float.Lerp(MathF.Asin(bottom), MathF.PI / 2, (float)row / rows));
            var (sin, cos) = MathF.SinCos(MathF.Tau * side / sides);
            return centre + radii * new Vector3(girth * cos, height, girth * sin);
        }

        for (var side = 0; side < sides; side++)
            for (var row = 0; row < rows; row++)
                Quad(Corner(side, row), Corner(side + 1, row), Corner(side + 1, row + 1), Corner(side, row + 1), stripe(side));
    }

    /// <summary>The wall between two rings of as many corners.</summary>
    public void Band(Vector3[] first, Vector3[] second, Tint tint)
    {
        for (var i = 0; i < first.Length; i++)
            Quad(first[i], first[(i + 1) % first.Length], second[(i + 1) % first.Length], second[i], tint);
    }

    public void Cap(Vector3[] ring, Tint tint)
    {
        tint = Mottled(tint);
        for (var i = 1; i < ring.Length - 1; i++)
            Face(ring[0], ring[i], ring[i + 1], tint, NoPicture, NoPicture, NoPicture);
    }

    /// <summary>Corners of a level rectangle that reaches <paramref name="x"/> to either side.</summary>
    public static Vector3[] Level(float x, float y, float back, float front) =>
        [new(-x, y, back), new(x, y, back), new(x, y, front), new(-x, y, front)];

    /// <summary>Corners of an ellipse around an axis. The first radius lies level, along X where the axis allows.</summary>
    public static Vector3[] Ring(Vector3 centre, Vector3 axis, Vector2 radii, int corners)
    {
        axis = Vector3.Normalize(axis);
        var guide = MathF.Abs(axis.X) > 0.9f ? Vector3.UnitZ : Vector3.UnitX;
        var across = Vector3.Normalize(guide - axis * Vector3.Dot(guide, axis));
        var over = Vector3.Cross(axis, across);
        var ring = new Vector3[corners];
        for (var i = 0; i < corners; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / corners);
            ring[i] = centre + across * (cos * radii.X) + over * (sin * radii.Y);
        }
        return ring;
    }

    Tint Mottled(Tint tint) => Mottle == 0 ? tint : tint.Shaded(1 + (Noise.Hash(vertices.Count, 0) * 2 - 1) * Mottle);

    void Face(Vector3 a, Vector3 b, Vector3 c, Tint tint, Vector2 onA, Vector2 onB, Vector2 onC)
    {
        const float sliver = 1e-6f;
        (a, b, c) = (Vector3.Transform(a, Place), Vector3.Transform(b, Place), Vector3.Transform(c, Place));
        var normal = Vector3.Cross(b - a, c - a);
        var area = normal.Length();
        if (area < sliver)
            return;
        normal /= area;
        vertices.Add(new(a, normal, tint, onA));
        vertices.Add(new(b, normal, tint, onB));
        vertices.Add(new(c, normal, tint, onC));
    }
}
