using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Showcase;

/// <summary>What of a haircut stands off the skull. The hairline is painted on the face.</summary>
sealed class SculptedHair(MeshBuilder mesh, Likeness face, Haircut cut, Skull skull)
{
    /// <summary>Below this, long hair leaves the skull and hangs.</summary>
    const float Widest = 88;

    /// <summary>How low short hair comes at each corner, from the forehead round to the nape.</summary>
    static readonly float[] Hem = [54, 55, 60, 76, 87, 106, 116, 120, 121];

    readonly Tint hair = (uint)face.Hair;
    readonly float w = (float)face.HeadW;

    public void Grow()
    {
        mesh.Mottle = 0.06f;
        if (cut.Volume is { } volume)
            Dome(1 + (float)volume);
        switch (face.Avatar.HairStyle, face.Woman)
        {
            case (HairStyle.Ponytail, true):
                Tail();
                break;
            case (HairStyle.Ponytail, false):
                Lock(new(0, 37, -24), new(11, 10, 11));
                break;
            case (HairStyle.SlickedBack, true):
                Lock(new(0, 37, -27), new(15, 13, 15));
                break;
            case (HairStyle.Crest, true):
                Plaits();
                break;
            case (HairStyle.Crest, false):
                Crest();
                break;
            case (HairStyle.SideParting, false):
                Lock(new(-7 * cut.Hand, 47, 20), new(25, 14, 19));
                break;
            case (HairStyle.Curls, _):
                Curls(face.Woman ? 12 : 9, lowest: face.Woman ? 126 : 84);
                break;
        }
    }

    void Dome(float volume)
    {
        Vector3[] Ring(float height, bool tucked = false) => [.. Enumerable.Range(0, Skull.Corners).Select(corner =>
        {
            var round = Skull.Round(corner);
            var hangs = cut.Length is not null && round >= (cut.HidesEars ? Skull.Side - 1 : Skull.Side + 1);
            var hem = hangs ? MathF.Min((float)cut.Length!, round < Skull.Side ? 126 : 170) : Hem[round];
            var y = MathF.Min(height, hem);
            if (hangs && y > Widest)
                return (skull.At(corner, Widest, volume) * (tucked ? 0.8f : 1)) with { Y = tucked ? y + 5 : y };
            var lift = volume * Noise.Ramp(60, 40, y);
            return tucked ? skull.At(corner, y + 2, -0.5f) : skull.At(corner, y, volume) - Vector3.UnitY * lift;
        })];

        Vector3[][] rings = [.. skull.Heights.Select(height => Ring(height)), Ring(float.MaxValue), Ring(float.MaxValue, tucked: true)];
        mesh.Cap(rings[0], hair);
        foreach (var (upper, lower) in rings.Zip(rings.Skip(1)))
            mesh.Band(upper, lower, hair);
    }

    void Lock(Vector3 centre, Vector3 radii) => mesh.Ball(centre, radii, hair, 7, 4);

    /// <summary>It swings to one side, so that it shows from the front.</summary>
    void Tail()
    {
        (Vector3 At, float Radius)[] joints =
            [(new(4, 52, -32), 6), (new(20, 40, -48), 10), (new(36, 62, -52), 12), (new(43, 104, -44), 10), (new(39, 146, -34), 1)];
        var rings = Array.ConvertAll(joints, joint =>
            MeshBuilder.Ring(joint.At with { X = joint.At.X * cut.Hand }, Vector3.UnitY, new(joint.Radius), 7));
        Lock(joints[1].At with { X = joints[1].At.X * cut.Hand }, new(11));
        foreach (var (upper, lower) in rings.Zip(rings.Skip(1)))
            mesh.Band(upper, lower, hair);
    }

    /// <summary>From behind the ears forwards over the shoulders.</summary>
    void Plaits()
    {
        foreach (var side in Sketching.Sides)
            for (var knot = 0; knot < 9; knot++)
                mesh.Ball(new(side * (w - 2 + knot % 2 * 2), 104 + knot * 10, -16 + knot * knot * 0.95f),
                    new(7.5f - knot * 0.3f, 8.5f, 7.5f - knot * 0.3f), hair, 5, 3);
    }

    void Crest()
    {
        Lock(new(0, 53, -2), new(23, 19, 40));
        for (var tuft = 0; tuft < 5; tuft++)
        {
            var foot = new Vector3(tuft % 2 * 6 - 3, 42 + 2 * MathF.Pow(tuft - 2, 2), 26 - 14 * tuft);
            mesh.Cone(foot, foot + new Vector3(2 * cut.Hand, -19, 8 - 3 * tuft), 13, hair, 5);
        }
    }

    void Curls(float radius, float lowest)
    {
        var row = 0;
        for (var y = 41f; y < lowest; y += radius * (row == 1 ? 0.7f : 1.25f))
        {
            for (var corner = row++ % 2; corner < Skull.Corners; corner += y < 60 ? 2 : 1)
            {
                var round = Skull.Round(corner);
                if (y < Hem[round] || face.Woman && round >= Skull.Side)
                    mesh.Ball(skull.At(corner, y, 2), new(radius), hair, 5, 3);
            }
        }
    }
}
