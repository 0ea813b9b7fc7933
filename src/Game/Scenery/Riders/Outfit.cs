/*
 * Turns a kit into what a moving rider needs: three plain tints, and a torso and a thigh that
 * share one painted picture. The constructor first swaps in the colours of a leader's jersey, then
 * sets the tints, paints jersey and shorts side by side and builds both meshes over that picture.
 * Cyclist places the meshes between the joints of a Posture, so their lengths follow its bone
 * constants.
 */
using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>A kit made up for the road: the parts of a rider that show its patterns, and the colours of the rest.</summary>
public sealed class Outfit
{
    /// <summary>
    /// Pixels along one square of cloth. Within this class the name means this number and not the
    /// Cloth record.
    /// </summary>
    const int Cloth = 128;

    public Outfit(Kit kit, Look.Jersey? leader = null)
    {
        // Replaced before anything reads it, so tints and picture agree. The shorts keep the
        // team's colours.
        kit = leader switch
        {
            Look.Jersey.Leader => Plain(kit, 0xFFFFCE1F, 0xFFFFCE1F),
            Look.Jersey.Points => Plain(kit, 0xFF23A052, 0xFF23A052),
            Look.Jersey.Mountain => Plain(kit, 0xFFFFFFFF, 0xFFC9242E),
            Look.Jersey.Young => Plain(kit, 0xFFFFFFFF, 0xFFFFFFFF),
            _ => kit,
        };
        Jersey = (uint)kit.Jersey1;
        Trim = (uint)kit.Jersey2;
        Shorts = (uint)kit.Shorts1;
        var picture = new Picture3D(2 * Cloth, Cloth, canvas =>
        {
            KitArt.DrawJerseyCloth(canvas, SKRect.Create(Cloth, Cloth), kit);
            if (leader == Look.Jersey.Mountain)
                Dot(canvas, kit.Jersey2);
            // Drawn after the dots, whose shifted rows reach 12 + 104 + 13 + 7 = 136 and so spill
            // 8 pixels into this half.
            KitArt.DrawShortsCloth(canvas, SKRect.Create(Cloth, 0, Cloth, Cloth), kit);
        });
        // BuildTorso reads Shorts and Trim, so the tints must be set by now.
        Torso = BuildTorso(picture);
        Thigh = BuildThigh(picture);
    }

    public Tint Jersey { get; }

    public Tint Trim { get; }

    public Tint Shorts { get; }

    /// <summary>From the hips along Z, the back towards +Y.</summary>
    public Mesh Torso { get; }

    /// <summary>The right one, from the hip along Z; the first tint is the skin.</summary>
    public Mesh Thigh { get; }

    /// <summary>Of the race number on the torso, clockwise from its top left.</summary>
    internal static Vector3[] NumberCorners(float proud)
    {
        Vector3 OnBack(float x, float along) => new(x, Arch(along) + 0.118f + proud, along * Posture.Spine);
        return [OnBack(-0.082f, 0.44f), OnBack(0.082f, 0.44f), OnBack(0.082f, 0.17f), OnBack(-0.082f, 0.17f)];
    }

    /// <summary>
    /// Clamped because the torso runs from -0.2 to 1.09 of the spine; past either end the sine
    /// would turn negative and bend the back the wrong way.
    /// </summary>
    static float Arch(float along) => MathF.Sin(Math.Clamp(along, 0, 1) * MathF.PI) * 0.045f;

    static Kit Plain(Kit kit, SKColor colour, SKColor trim) => kit with { JerseyPattern = 0, Jersey1 = colour, Jersey2 = trim };

    static void Dot(SKCanvas canvas, SKColor colour)
    {
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        for (var row = 0; row < 6; row++)
            for (var column = 0; column < 5; column++)
                canvas.DrawCircle(12 + column * 26 + row % 2 * 13, 12 + row * 21, 7, paint);
    }

    Mesh BuildTorso(Picture3D picture)
    {
        const int corners = 10;
        (float Along, float Width, float Depth)[] sections =
        [
            (-0.2f, 0.1f, 0.06f), (-0.06f, 0.165f, 0.115f), (0.14f, 0.158f, 0.115f), (0.42f, 0.155f, 0.118f),
            (0.7f, 0.18f, 0.122f), (0.95f, 0.195f, 0.1f), (1.09f, 0.09f, 0.055f),
        ];
        var rings = Array.ConvertAll(sections, section => MeshBuilder.Ring(
            new(0, Arch(section.Along), section.Along * Posture.Spine), Vector3.UnitZ, new(section.Width, section.Depth), corners));
        // The cosine keeps across between 0.09 and 0.41, inside the jersey's half. Corners k and
        // 10 - k share a spot, so the cloth is mirrored and has no seam. Down the back, 0.14 of
        // the spine falls at 0.925 and 0.95 at about 0.2.
        Vector2 OnCloth(int ring, int corner) =>
            new(0.25f + 0.16f * MathF.Cos(MathF.Tau * corner / corners), float.Lerp(1.05f, 0.16f, sections[ring].Along));

        var mesh = new MeshBuilder();
        mesh.Cap(rings[0], Shorts);
        mesh.Band(rings[0], rings[1], Shorts);
        mesh.Band(rings[1], rings[2], Shorts);
        // The lambdas capture the loop variable itself, which works because Wrap calls them before
        // the loop moves on.
        for (var ring = 2; ring < rings.Length - 1; ring++)
            Wrap(mesh, rings[ring], rings[ring + 1], corner => OnCloth(ring, corner), corner => OnCloth(ring + 1, corner));
        mesh.Cap(rings[^1], Trim);
        // A blank patch for the race number, whose own mesh sits 0.004 higher and is added only at
        // reading distance.
        mesh.Cap(NumberCorners(proud: 0), Tint.Glowing.Shaded(0.97f));
        return mesh.Build(picture);
    }

    static Mesh BuildThigh(Picture3D picture)
    {
        const int corners = 7;
        static Vector3[] Girth(float along, float radius) =>
            MeshBuilder.Ring(new(0, 0, along * Posture.LegBone), Vector3.UnitZ, new(radius * 0.92f, radius), corners);
        // Across runs from 0.76 to 0.99, the right half of the shorts' cloth, which is one leg.
        static Vector2 OnCloth(int corner, float down) => new(0.875f + 0.115f * MathF.Cos(MathF.Tau * corner / corners), down);
        var mesh = new MeshBuilder();
        Wrap(mesh, Girth(-0.08f, 0.092f), Girth(0.7f, 0.076f), corner => OnCloth(corner, 0.2f), corner => OnCloth(corner, 0.97f));
        // The skin starts slightly thinner than the shorts end, 0.074 against 0.076, so the hem
        // stands out.
        mesh.Band(Girth(0.7f, 0.074f), Girth(1, 0.055f), Tint.First);
        mesh.Cone(new(0, 0, Posture.LegBone), new(0, 0, Posture.LegBone + 0.04f), 0.053f, Tint.First, corners);
        return mesh.Build(picture);
    }

    /// <summary>
    /// Joins two rings of equal size, with the last corner closing onto the first. Each quad takes
    /// the cloth positions of two opposite corners.
    /// </summary>
    static void Wrap(MeshBuilder mesh, Vector3[] from, Vector3[] to, Func<int, Vector2> fromOnCloth, Func<int, Vector2> toOnCloth)
    {
        for (var corner = 0; corner < from.Length; corner++)
        {
            var next = (corner + 1) % from.Length;
            mesh.Quad(from[corner], from[next], to[next], to[corner], Tint.White, fromOnCloth(corner), toOnCloth(next));
        }
    }
}
