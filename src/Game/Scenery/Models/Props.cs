/*
 * Builds the roadside things once, as static meshes made of a few boxes, tubes, balls and cones.
 * Make passes a shape to MeshBuilder with the mottling that these props share, and most parts take
 * Own, the tint that each placed prop can choose. Many shapes reach below y = 0, so that uneven
 * ground does not show a gap under them. The tints come first because static fields are set in the
 * order they are written.
 */
using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>The small things of the roadside. Those that are laid in runs are one unit long, from the origin along Z.</summary>
static class Props
{
    static readonly Tint Chalk = 0xFAF7EF, Iron = 0x33403F, Wood = 0x9A7B55, Straw = 0xD9B85F;

    // A little darker than the first tint, which leaves the mottling room to go both ways.
    static readonly Tint Own = Tint.First.Shaded(0.95f);

    public static readonly Mesh Bush = Make(mesh => mesh.Ball(new(0, 0.35f, 0), new(1.1f, 0.8f, 0.9f), Own, 6, 2, -0.7f));

    /// <summary>
    /// Goes past Make for a weaker mottling of its own. The ball is sunk so that its top is at -0.6
    /// + 1.6 = 1, which makes the hill one unit high.
    /// </summary>
    public static readonly Mesh Hill = MeshBuilder.Make(
        mesh => mesh.Ball(new(0, -0.6f, 0), new(1.3f, 1.6f, 1.3f), Own, 12, 5, 0.3f), 0.03f, castsShadow: false);

    public static readonly Mesh Boulder = Make(mesh =>
    {
        // Place works on what is added after it, so the tilt has to come before the ball.
        mesh.Place = Matrix4x4.CreateRotationZ(0.35f);
        mesh.Ball(Vector3.Zero, new(1.15f, 0.85f, 0.8f), Own, 5, 3);
    });

    public static readonly Mesh Crag = Make(mesh =>
    {
        // The three rocks start 1.5 below the ground, and each leans and narrows its own way.
        mesh.Tube(new(0, -1.5f, 0), new(0.3f, 1.9f, 0.1f), 1.6f, 0.45f, Own, 5);
        mesh.Tube(new(1.1f, -1.5f, 0.5f), new(1.5f, 0.9f, 0.6f), 1.3f, 0.4f, Own.Shaded(0.92f), 5);
        mesh.Tube(new(-0.9f, -1.5f, -0.6f), new(-1, 0.6f, -0.9f), 1.3f, 0.55f, Own, 4);
    });

    public static readonly Mesh CropRow = Make(mesh =>
    {
        // The outline across the row, open at the bottom, where it is under the ground.
        Vector3[] Section(float z, float top) =>
            [new(-0.5f, -0.2f, z), new(-0.55f, top - 0.4f, z), new(0, top, z), new(0.55f, top - 0.4f, z), new(0.5f, -0.2f, z)];
        // The row rises from 1.1 to 1.3 along its length, so in a run there is a step of 0.2 at
        // each joint. The caps close the ends that show there.
        mesh.Band(Section(0, 1.1f), Section(1, 1.3f), Own);
        mesh.Cap(Section(0, 1.1f), Own);
        mesh.Cap(Section(1, 1.3f), Own);
    });

    public static readonly Mesh Bale = Make(mesh => mesh.Tube(new(0, 0.65f, -0.6f), new(0, 0.65f, 0.6f), 0.75f, 0.75f, Straw, 8));

    public static readonly Mesh Cow = Make(mesh =>
    {
        mesh.Tube(new(0, 0.95f, -0.8f), new(0, 0.95f, 0.7f), 0.42f, 0.45f, Own, 6);
        // A little thicker than the body, which is about 0.43 to 0.44 here, so the patch shows all
        // round.
        mesh.Tube(new(0, 0.95f, -0.3f), new(0, 0.95f, 0.15f), 0.45f, 0.46f, Chalk, 6);
        mesh.Tube(new(0, 1.05f, 0.6f), new(0, 1.3f, 1.1f), 0.3f, 0.2f, Own, 5);
        mesh.Tube(new(0, 1.38f, 1), new(0, 1.08f, 1.5f), 0.22f, 0.13f, Chalk, 5);
        foreach (var leg in from x in Sketching.Sides from z in Sketching.Sides select new Vector3(x * 0.22f, 0.9f, z * 0.58f))
            mesh.Cone(leg, leg with { Y = -0.7f }, 0.15f, Own, 4);
    });

    /// <summary>The first tint is its stripe.</summary>
    public static readonly Mesh Camper = Make(mesh =>
    {
        Tint glass = 0x4A6072;
        mesh.Box(new(-1, 0.35f, -2.7f), new(1, 2.6f, 1.2f), Chalk);
        mesh.Box(new(-1, 1.95f, 1.2f), new(1, 2.6f, 2.2f), Chalk);
        mesh.Box(new(-0.9f, 0.35f, 1.2f), new(0.9f, 1.25f, 2.7f), Chalk);
        mesh.Box(new(-0.85f, 1.25f, 1.2f), new(0.85f, 1.95f, 2.05f), glass);
        // The stripe and the windows stick out 0.02 from the body at 1, so that their faces do not
        // share a plane with it.
        mesh.Box(new(-1.02f, 0.95f, -2.72f), new(1.02f, 1.2f, 1.22f), Own);
        mesh.Box(new(-1.02f, 1.5f, -1.6f), new(1.02f, 2.1f, 0.1f), glass);
        mesh.Box(new(-0.6f, 1.5f, -2.72f), new(0.6f, 2.1f, -2.6f), glass);
        foreach (var axle in new[] { -1.6f, 1.8f })
            mesh.Tube(new(-1.03f, 0.33f, axle), new(1.03f, 0.33f, axle), 0.38f, 0.38f, Iron, 8);
    });

    /// <summary>Over a camping table. The first tint is every other panel of its cloth.</summary>
    public static readonly Mesh Parasol = Make(mesh =>
    {
        mesh.Tube(new(0, -0.3f, 0), new(0, 2.2f, 0), 0.025f, 0.025f, Iron, 4);
        // The number of panels has to be even, or two of the same colour would meet where the
        // round closes.
        mesh.Ball(new(0, 2, 0), new(1.25f, 0.45f, 1.25f), panel => panel % 2 == 0 ? Own : Chalk, 8, 2, 0);
        mesh.Tube(new(0, 0.68f, 0), new(0, 0.72f, 0), 0.5f, 0.5f, Chalk, 8);
    });

    public static readonly Mesh Boat = Make(mesh =>
    {
        mesh.Tube(new(0, 0.1f, -2.6f), new(0, 0.25f, 3), 0.95f, 0.3f, Chalk, 5);
        mesh.Triangle(new(0, 1.2f, 0.4f), new(0, 8.5f, 0.4f), new(0.7f, 1.3f, -2.8f), Chalk);
        mesh.Triangle(new(0, 1, 3), new(0, 7.5f, 0.5f), new(0.6f, 1.1f, 0.6f), 0xD8452F);
    });

    public static readonly Mesh Tuft = Make(mesh => Blades(mesh, 0.28f), castsShadow: false);

    public static readonly Mesh Flowers = Make(
        mesh =>
        {
            // Blades returns the tips of what it has drawn, so each flower sits on the end of a
            // blade.
            foreach (var tip in Blades(mesh, 0.38f))
                mesh.Cone(tip, tip + new Vector3(0, 0.05f, 0), 0.07f, Tint.Second.Shaded(0.95f), 4);
        },
        castsShadow: false);

    public static readonly Mesh MarkerPost = Make(mesh =>
    {
        mesh.Box(new(-0.06f, -0.2f, -0.04f), new(0.06f, 0.85f, 0.04f), Chalk);
        // Wider than the post by 0.005 all round, which brings the band out in front of it.
        mesh.Box(new(-0.065f, 0.58f, -0.045f), new(0.065f, 0.74f, 0.045f), 0xC9242E);
    });

    public static readonly Mesh Fence = Make(mesh =>
    {
        // Only the near end has a post; in a run, the next section's post stands at the far end of
        // these rails.
        mesh.Box(new(-0.06f, -0.6f, 0), new(0.06f, 0.95f, 0.05f), Wood);
        mesh.Box(new(-0.03f, 0.66f, 0), new(0.03f, 0.78f, 1), Wood);
        mesh.Box(new(-0.03f, 0.22f, 0), new(0.03f, 0.34f, 1), Wood);
    });

    /// <summary>
    /// Leaves 0.1 free before it and 0.15 after it, so a run shows as separate stones with gaps of
    /// 0.25.
    /// </summary>
    public static readonly Mesh Parapet = Make(mesh => mesh.Box(new(-0.2f, -0.3f, 0.1f), new(0.2f, 0.45f, 0.85f), 0xC9C3B0));

    /// <summary>In courses of the first tint.</summary>
    public static readonly Mesh RetainingWall = Make(mesh =>
    {
        const float course = 0.55f;
        // Five courses, from -1.1 to 1.65. A negative odd row gives -1 as its remainder, so the
        // test is against 0 and the shades go on alternating below the ground.
        for (var row = -2; row < 3; row++)
            mesh.Box(new(-0.3f, row * course, 0), new(0.3f, (row + 1) * course, 1), Own.Shaded(row % 2 == 0 ? 1 : 0.88f));
    });

    /// <summary>The earth that a retaining wall holds up, on its right. Sections overlap, which closes the outside of a bend.</summary>
    public static readonly Mesh Backfill = Make(
        mesh =>
        {
            // Begins inside the wall, which is 0.3 thick on either side, and stays 0.2 below its
            // top. From there the earth rises to 1.9 and then falls to -1 at 8 units out.
            static Vector3[] Section(float z) => [new(0.1f, -1, z), new(0.1f, 1.45f, z), new(3, 1.9f, z), new(8, -1, z)];
            mesh.Band(Section(-0.06f), Section(1.06f), Own);
            mesh.Cap(Section(-0.06f), Own);
            mesh.Cap(Section(1.06f), Own);
        },
        castsShadow: false);

    public static readonly Mesh Lamp = Make(mesh =>
    {
        mesh.Tube(Vector3.Zero, new(0, 4.2f, 0), 0.08f, 0.04f, Iron, 5);
        mesh.Tube(new(0, 4.2f, 0), new(0, 4.7f, 0), 0.12f, 0.22f, 0xFFF3C9, 4);
        mesh.Cone(new(0, 4.7f, 0), new(0, 4.95f, 0), 0.3f, Iron, 4);
    });

    /// <summary>A string of pennants across a street, high enough for the cameras to pass under.</summary>
    public static readonly Mesh Bunting = Make(mesh =>
    {
        const int pennants = 32;
        Tint[] colours = [0xFFCE1F, 0xFAF7EF, 0xC9242E, 0x2E7D4F];
        // A parabola in place of a hanging string: 6.8 high at both ends and 5.6 in the middle.
        // The pennants reach 0.55 lower, so the lowest tip is at about 5.05.
        static Vector3 String(float share) => new((share * 2 - 1) * 11.5f, 5.6f + 1.2f * MathF.Pow(share * 2 - 1, 2), 0);
        for (var pennant = 0; pennant < pennants; pennant++)
        {
            // The gap takes 15% off either end, so a pennant covers 70% of its piece of string.
            Vector3 from = String((float)pennant / pennants), to = String((pennant + 1f) / pennants), gap = (to - from) * 0.15f;
            mesh.Tube(from, to, 0.012f, 0.012f, Iron, 3);
            // The tips swing out by 0, 0.08 or 0.16 in turn, so the pennants do not all hang in
            // one plane.
            mesh.Triangle(from + gap, to - gap, (from + to) / 2 + new Vector3(0, -0.55f, pennant % 3 * 0.08f),
                colours[pennant % colours.Length]);
        }
    });

    /// <summary>
    /// Each blade's foot is a line through the origin, square to the way the blade leans. A tip at
    /// X 0.3 and Z 0 gets a foot from Z -0.09 to 0.09.
    /// </summary>
    static Vector3[] Blades(MeshBuilder mesh, float height)
    {
        var tips = MeshBuilder.Ring(new(0, height, 0), new(0.2f, 1, 0), new(0.3f), 5);
        foreach (var tip in tips)
            mesh.Triangle(new(tip.Z * 0.3f, 0, -tip.X * 0.3f), new(-tip.Z * 0.3f, 0, tip.X * 0.3f), tip, Own);
        return tips;
    }

    /// <summary>
    /// Shadows are on unless a prop turns them off, as the grass, the flowers and the backfill do.
    /// </summary>
    static Mesh Make(Action<MeshBuilder> shape, bool castsShadow = true) => MeshBuilder.Make(shape, mottle: 0.04f, castsShadow);
}
