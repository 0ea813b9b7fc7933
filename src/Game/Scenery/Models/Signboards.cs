/*
 * Makes the advertising barriers and the kilometre stones, and holds the helpers for putting a
 * picture on a board. The barriers are built once for each design and side, and Barrier only picks
 * one, while KilometreStone builds a new mesh at each call. A picture comes from Plate and reaches
 * the mesh in Build; Board and the barrier's own quad only say where it is shown.
 */
using System.Numerics;

namespace Musette.Game.Scenery;

/// <summary>Roadside things that carry writing.</summary>
sealed class Signboards(Typesetter type)
{
    /// <summary>
    /// Each design holds its left board at 0 and its right one at 1, the order in which Barriers
    /// returns them. Design numbers wrap round: -4 becomes 4 % 3 = 1, the blue one.
    /// </summary>
    readonly Mesh[][] barriers =
    [
        Barriers(type, Colours.Yellow, Colours.Ink), Barriers(type, Colours.Blue, Colours.White), Barriers(type, Colours.Card, Colours.Red),
    ];

    /// <summary>A board one unit long that reads from the road, for its left (-1) or right (1) side.</summary>
    public Mesh Barrier(int side, int design) => barriers[Math.Abs(design) % barriers.Length][side < 0 ? 0 : 1];

    public Mesh KilometreStone(int toGo)
    {
        const float half = 0.28f, shoulder = 0.55f, depth = 0.14f;
        const int facets = 8;
        Tint chalk = 0xFAF7EF, cap = 0xFFCE1F;
        var mesh = new MeshBuilder();
        // Half a circle on the shoulders of the stone, from (0.28, 0.55) over the top at 0.83 to
        // (-0.28, 0.55). Eight facets need nine points.
        Vector3[] Arc(float z) => [.. Enumerable.Range(0, facets + 1).Select(corner =>
            new Vector3(half * MathF.Cos(MathF.PI * corner / facets), shoulder + half * MathF.Sin(MathF.PI * corner / facets), z))];
        mesh.Box(new(-half, -0.2f, -depth), new(half, shoulder, depth), chalk);
        mesh.Band(Arc(-depth), Arc(depth), cap);
        mesh.Cap(Arc(-depth), cap);
        mesh.Cap(Arc(depth), cap);
        // Reaches from 0.13 to 0.53, just under the shoulder, and 0.005 out from the stone so that
        // it is not hidden in it. Its shape is close to that of the 90 by 64 plate.
        Board(mesh, new(0, 0.33f, 0), new(half, 0.2f, depth + 0.005f));
        return mesh.Build(Plate(type, N(toGo), 90, 64, Colours.Card, Colours.Ink));
    }

    /// <summary>The mesh's picture on both faces of an upright board, so that it reads from before and behind.</summary>
    public static void Board(MeshBuilder mesh, Vector3 middle, Vector3 half)
    {
        // The two faces run across X in opposite directions. If they ran the same way, the writing
        // on one of them would be mirrored.
        foreach (var face in new[] { half with { Z = -half.Z }, half with { X = -half.X } })
        {
            Vector3 Corner(float x, float y) => middle + face * new Vector3(x, y, 1);
            mesh.Quad(Corner(-1, 1), Corner(1, 1), Corner(1, -1), Corner(-1, -1), Tint.Glowing, Vector2.Zero, Vector2.One);
        }
    }

    /// <param name="fill">The size of the letters, as a share of the plate's height.</param>
    public static Picture3D Plate(Typesetter type, string text, int across, int down, SKColor ground, SKColor ink, float fill = 0.72f) =>
        new(across, down, canvas =>
        {
            canvas.Clear(ground);
            type.Letter(canvas, text, SKRect.Create(across * 0.06f, 0, across * 0.88f, down), down * fill, ink);
        });

    static Mesh[] Barriers(Typesetter type, SKColor ground, SKColor ink)
    {
        // Both sides of a design share this one picture.
        var plate = Plate(type, GameTitle, 256, 88, ground, ink);
        return [Barrier(-1, plate), Barrier(1, plate)];
    }

    static Mesh Barrier(int side, Picture3D plate)
    {
        const float top = 1.02f, lean = 0.16f;
        var mesh = new MeshBuilder();
        // The ends change places with the side, so that the writing runs the right way for someone
        // on the road.
        var (left, right) = side < 0 ? (0.01f, 0.99f) : (0.99f, 0.01f);
        // On the left side the foot is at +0.16 and the top at +0.04, so the board leans back,
        // away from the road.
        var foot = -side * lean;
        mesh.Quad(new(-side * 0.04f, top, left), new(-side * 0.04f, top, right), new(foot, 0, right), new(foot, 0, left),
            Tint.White, Vector2.Zero, Vector2.One);
        mesh.Box(new(-0.03f, -0.2f, 0.01f), new(0.03f, top + 0.04f, 0.99f), 0xC5C8CC);
        return mesh.Build(plate);
    }
}
