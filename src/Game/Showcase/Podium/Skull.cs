using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Showcase;

/// <summary>A head as rings from crown to chin, in the measures of its portrait: x to the right, y down, z towards the viewer.</summary>
sealed class Skull
{
    public const int Corners = 16;

    /// <summary>The corner at the ear, counted from the nose.</summary>
    public const int Side = Corners / 4;

    /// <param name="Blunter">Half width beyond the portrait's: a chin as narrow as the painted one would be a spike.</param>
    readonly record struct Ring(double Y, double Width, double Front, double Back, double Blunter = 0);

    readonly Ring[] rings;

    public Skull(Likeness face)
    {
        var w = face.HeadW;
        var beard = face.Avatar.Beard == Beard.Long ? 5 : 0;
        rings =
        [
            new(40, w * .15, 3, -11), new(44, w * .56, 20, -27), new(57, w * .9, 33, -41), new(76, w, 38, -46),
            new(88, (w + face.CheekW) / 2, 38.5, -45), new(face.CheekY, face.CheekW, 37.5, -42),
            new((face.CheekY + face.JawY) / 2 + 1, face.JawW + (face.CheekW - face.JawW) * .55, 38, -35),
            new(face.JawY, face.JawW, 38, -25, Blunter: 1),
            new(face.ChinY - 7 + beard, face.ChinW + 4, 37 + beard / 2.0, -6, Blunter: 3),
            new(face.ChinY - 1 + beard, face.ChinW * .55, 33 + beard, 8, Blunter: 4),
        ];
        Heights = [.. rings.Select(ring => (float)ring.Y)];
    }

    public float[] Heights { get; }

    /// <summary>How many corners from the nose, either way round.</summary>
    public static int Round(int corner) => Math.Min(corner, Corners - corner);

    /// <param name="off">How far above the skin.</param>
    public Vector3 At(int corner, float y, float off = 0)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * corner / Corners);
        var (front, back) = (Measure(y, ring => ring.Front) + off, Measure(y, ring => ring.Back) - off);
        // A face is flatter than the back of the head.
        var ahead = cos > 0.01f ? MathF.Pow(cos, 0.75f) : cos;
        return new(sin * (Measure(y, ring => ring.Width + ring.Blunter) + off), y, float.Lerp(back, front, (ahead + 1) / 2));
    }

    /// <summary>The point of the portrait that a corner shows. It keeps inside the outline, where a beard ends.</summary>
    public Vector2 Painted(int corner, float y) => new(MathF.Sin(MathF.Tau * corner / Corners) * (Measure(y, ring => ring.Width) - 1), y);

    float Measure(float y, Func<Ring, double> of)
    {
        var below = 1;
        while (below < rings.Length - 1 && rings[below].Y < y)
            below++;
        var (upper, lower) = (rings[below - 1], rings[below]);
        return (float)double.Lerp(of(upper), of(lower), Math.Clamp((y - upper.Y) / (lower.Y - upper.Y), 0, 1));
    }
}
