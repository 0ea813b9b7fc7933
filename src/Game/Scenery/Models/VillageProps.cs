/*
 * Makes the meshes of the things that stand about a race village, out of boxes, tubes, rings and
 * quads. Cars, tents and flags are built once into static tables, each method turning a few
 * measurements or a pattern rule into a shape. Billboards are built anew at each call, since the
 * poster becomes part of the mesh.
 */
using System.Numerics;
using Musette.Game.Avatars;
using static Musette.Engine.MeshBuilder;

namespace Musette.Game.Scenery;

/// <summary>Cars, tents, billboards and flags, facing +Z. The first tint is their paint, the second a flag's pattern.</summary>
static class VillageProps
{
    /// <summary>
    /// These come before the tables because the builders read them while the tables are being
    /// filled.
    /// </summary>
    static readonly Tint Glass = 0x44586A, Dark = 0x23242B, Steel = 0x8C9096, Lamp = 0xFAF7EF;

    public static readonly Mesh[] Cars =
        [Car(2.15f, boot: 0.75f, roof: 1.4f), Car(1.8f, boot: 0.05f, roof: 1.45f), Car(2.3f, boot: 0, roof: 1.9f)];

    public static readonly Mesh[] Tents = [RidgeTent(1.2f, 1.5f), RidgeTent(1.8f, 2.1f), Make(DomeTent)];

    /// <summary>Held at the origin.</summary>
    public static readonly Mesh[] Flags =
        [Flag((_, row) => row == 1), Flag((column, row) => (column + row) % 2 == 0), Flag((column, row) => column > row)];

    /// <summary>A low one and a tall one, with the same poster on both faces.</summary>
    public static Mesh[] Billboards(Picture3D poster) => [Billboard(poster, 2.6f, middle: 2.4f), Billboard(poster, 3.6f, middle: 4.6f)];

    static Mesh Billboard(Picture3D poster, float halfWidth, float middle)
    {
        var mesh = new MeshBuilder();
        // The negative depth of the rim makes the steel box wider and higher than the board but
        // thinner, 0.09 against 0.14 each way, so the frame shows round the poster without
        // covering it.
        Vector3 centre = new(0, middle, 0), half = new(halfWidth, halfWidth * 0.4f, 0.14f), rim = new(0.12f, 0.12f, -0.05f);
        mesh.Box(centre - half - rim, centre + half + rim, Steel);
        Signboards.Board(mesh, centre, half);
        foreach (var x in Sketching.Sides.Select(side => side * halfWidth * 0.6f))
            mesh.Tube(new(x, 0, 0), new(x, middle - half.Y, 0), 0.11f, 0.11f, Steel, 5);
        return mesh.Build(poster);
    }

    /// <summary>
    /// Boot is how far the cabin is set back from the rear end. With halfLength 2.15 and boot 0.75
    /// the cabin's foot runs from -1.32 to 1.1 and the roof's edge from -0.95 to 0.45, which gives
    /// the sloping windows. Even with boot 0 the cabin starts 0.02 inside the bonnet's rear edge.
    /// </summary>
    static Mesh Car(float halfLength, float boot, float roof) => Make(mesh =>
    {
        const float waist = 0.88f;
        Vector3[] sill = Level(0.86f, 0.25f, -halfLength, halfLength), flank = Level(0.86f, 0.72f, -halfLength, halfLength);
        var bonnet = Level(0.8f, waist, 0.06f - halfLength, halfLength - 0.25f);
        var top = Level(0.66f, roof - 0.06f, boot + 0.45f - halfLength, halfLength - 1.7f);
        var crown = Level(0.58f, roof, boot + 0.55f - halfLength, halfLength - 1.8f);
        var cabin = Level(0.78f, waist, boot + 0.08f - halfLength, halfLength - 1.05f);
        mesh.Band(sill, flank, Tint.First);
        mesh.Band(flank, bonnet, Tint.First);
        mesh.Cap(bonnet, Tint.First);
        mesh.Band(cabin, top, Glass);
        mesh.Band(top, crown, Tint.First);
        mesh.Cap(crown, Tint.First);
        // Pairs each lower corner of the windows with the one above it, so both outlines must list
        // their corners in the same order.
        foreach (var (foot, head) in cabin.Zip(top))
            mesh.Tube(foot, head, 0.05f, 0.05f, Tint.First, 3);
        foreach (var side in Sketching.Sides)
            foreach (var end in Sketching.Sides)
            {
                // The hub is as high as the wheel's radius, so the tyre touches the ground; it
                // stands out 0.04 beyond the flank, and the steel disc another 0.01 to stay
                // visible.
                var hub = new Vector3(side * 0.9f, 0.32f, end * (halfLength - 0.75f));
                mesh.Tube(hub with { X = side * 0.65f }, hub, 0.32f, 0.32f, Dark, 8);
                mesh.Cap(Ring(hub with { X = side * 0.91f }, Vector3.UnitX, new(0.17f), 6), Steel);
                var light = new Vector3(side * 0.6f, 0.6f, end * (halfLength + 0.02f));
                mesh.Cap(Ring(light, Vector3.UnitZ, new(0.19f, 0.08f), 6), end > 0 ? Lamp : 0xB3202A);
            }
    });

    static Mesh RidgeTent(float halfWidth, float height) => Make(mesh =>
    {
        // Height also serves as half the length: a tent 1.5 high is 3 long.
        Vector3[] Gable(float z, float size) => [new(-halfWidth * size, 0, z), new(0, height * size, z), new(halfWidth * size, 0, z)];
        mesh.Band(Gable(-height, 1), Gable(height, 1), Tint.First);
        mesh.Cap(Gable(-height, 1), Tint.First.Shaded(0.85f));
        mesh.Cap(Gable(height, 1), Tint.First.Shaded(0.85f));
        // The dark doorway lies 0.03 before the gable, as two faces in one plane would flicker.
        mesh.Cap(Gable(height + 0.03f, 0.65f), Dark);
    });

    static void DomeTent(MeshBuilder mesh)
    {
        mesh.Ball(Vector3.Zero, new(1.6f, 1.5f, 1.6f), stripe => stripe % 2 == 0 ? Tint.First : Lamp, 8, 3, 0);
        // The entrance begins inside the dome, so no gap shows where they meet.
        mesh.Tube(new(0, 0.1f, 0.8f), new(0, 0.1f, 2), 0.95f, 0.85f, Tint.First, 8);
        mesh.Cap(Ring(new(0, 0.1f, 2.03f), Vector3.UnitZ, new(0.5f, 0.7f), 8), Dark);
    }

    /// <summary>
    /// The rule is asked for columns 0 to 3, counted from the pole, and rows 0 to 2 from the top.
    /// </summary>
    static Mesh Flag(Func<int, int, bool> isPatterned) => Make(mesh =>
    {
        const float top = 2, cell = 0.36f;
        // Neighbouring cells get their shared corners from here, so the waving cloth has no gaps.
        // Column 0 has no sideways swing and stays on the pole; each further column hangs 0.12 of
        // a cell lower.
        static Vector3 Corner(int column, int row) =>
            new(0.12f * MathF.Sin(column * 1.9f), top - (row + column * 0.12f) * cell, -column * cell);
        mesh.Tube(new(0, -0.4f, 0), new(0, top, 0), 0.025f, 0.02f, Dark, 4);
        for (var column = 0; column < 4; column++)
            for (var row = 0; row < 3; row++)
                mesh.Quad(Corner(column, row), Corner(column + 1, row), Corner(column + 1, row + 1), Corner(column, row + 1),
                    isPatterned(column, row) ? Tint.Second : Tint.First);
    });
}
