/*
 * Builds the meshes of the arches that stand over the road, from start to finish. Begin opens a
 * mesh with the line on the road and then sets its Place, so that what follows is laid out around
 * the arch's own middle. Inflated adds a tube in two colours with a board on its beam, while
 * Finish stacks chequered boxes instead. The public methods end by building the mesh with a
 * picture from Banner, which the board shows.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;
using static Musette.Engine.Colours;

namespace Musette.Game.Scenery;

/// <summary>The arches over the road, each with the name of its place and a line on the tarmac.</summary>
sealed class Arches(Typesetter type)
{
    const float Span = Circuit.HalfWidth + 1.3f, Headroom = 5.2f;

    public Mesh Start(RoadPose road, string town) => Inflated(road, 0xFFCE1F, 0x1B2130).Build(Banner(town, Ink, Paper));

    public Mesh Sprint(RoadPose road, string place) => Inflated(road, 0x2A9150, 0xFAF7EF).Build(Banner(place, Green, Paper, "S"));

    public Mesh Climb(RoadPose road, string top, int category) => Inflated(road, 0xC9242E, 0xFAF7EF)
        .Build(Banner(top, Paper, Red, category == 0 ? null : Look.Signs.ClimbName(category)));

    /// <summary>With the red kite hanging from it.</summary>
    public Mesh LastKilometre(RoadPose road)
    {
        var mesh = Inflated(road, 0xC9242E, 0xC9242E, withLine: false);
        // Hangs from the underside of the beam, from 5.2 down to 4, in the Place that Inflated
        // left set.
        mesh.Triangle(new(-0.6f, Headroom, 0), new(0.6f, Headroom, 0), new(0, Headroom - 1.2f, 0), 0xE02B2B);
        return mesh.Build(Banner("1 km", Paper, Red));
    }

    public Mesh Finish(RoadPose road, string town)
    {
        const float square = 0.5f, top = Headroom + 5 * square, depth = 0.5f;
        var mesh = Begin(road, withLine: true);
        for (var column = -14; column < 14; column++)
            for (var row = 0; row < 15; row++)
            {
                var corner = new Vector3(column * square, top - (row + 1) * square, -depth);
                // The two outer columns on either side are pillars and the top five rows are the
                // beam. Row 4 comes out at 7.7 - 2.5 = 5.2, right on Headroom, so the 0.01 keeps
                // rounding from dropping it.
                if (column is < -12 or >= 12 || corner.Y >= Headroom - 0.01f)
                    mesh.Box(corner, corner + new Vector3(square, square, 2 * depth), (column + row) % 2 == 0 ? 0x1B2130u : 0xFAF7EFu);
            }
        foreach (var side in Sketching.Sides)
            mesh.Box(new(side * 6.5f - 0.55f, -0.5f, -0.55f), new(side * 6.5f + 0.55f, 0.25f, 0.55f), 0x1B2130);
        Signboards.Board(mesh, new(0, Headroom + 2.5f * square, 0), new(4.5f, 1.5f * square, depth + 0.04f));
        return mesh.Build(Banner(town, Yellow, Ink));
    }

    static MeshBuilder Begin(RoadPose road, bool withLine)
    {
        const float edge = Circuit.HalfWidth, half = 0.25f;
        var mesh = new MeshBuilder();
        Vector3 OnRoad(float right, float ahead) => road.Beside(right, up: 0.02f, ahead);
        // Beside gives points that already lie on the road, so the line has to be added before
        // Place is set, or it would be moved twice.
        if (withLine)
            mesh.Quad(OnRoad(-edge, -half), OnRoad(edge, -half), OnRoad(edge, half), OnRoad(-edge, half), 0xFAF7EF);
        mesh.Place = Piece.Standing(road.Position, road.Heading);
        return mesh;
    }

    static MeshBuilder Inflated(RoadPose road, Tint first, Tint second, bool withLine = true)
    {
        const float girth = 0.72f, beam = Headroom + girth;
        const int corners = 10;
        var mesh = Begin(road, withLine);
        Vector2[] half =
        [
            new(Span, -0.5f), new(Span, 1), new(Span, 2), new(Span, 3), new(Span, 4),
            new(Span - 0.15f, 4.9f), new(Span - 0.75f, 5.6f), new(Span - 1.6f, beam), new(0, beam),
        ];
        foreach (var side in Sketching.Sides)
        {
            Vector3[] Ring(int joint)
            {
                // The direction along the tube, from the joint before to the joint after, clamped
                // at both ends. At the top it is (-1, 0), which turns outwards straight up on
                // either side, so the two halves end in the same ring at x = 0.
                var run = Vector2.Normalize(half[Math.Min(joint + 1, half.Length - 1)] - half[Math.Max(joint - 1, 0)]);
                Vector3 middle = new(side * half[joint].X, half[joint].Y, 0), outwards = new(side * run.Y, -run.X, 0);
                var turns = Enumerable.Range(0, corners).Select(corner => MathF.SinCos(MathF.Tau * corner / corners));
                return [.. turns.Select(turn => middle + (outwards * turn.Cos + Vector3.UnitZ * turn.Sin) * girth)];
            }

            for (var joint = 1; joint < half.Length; joint++)
                mesh.Band(Ring(joint - 1), Ring(joint), joint % 2 == 0 ? first : second);
        }
        mesh.Box(new(-4.25f, Headroom, 0.04f - girth), new(4.25f, beam + girth, girth - 0.04f), first);
        Signboards.Board(mesh, new(0, beam, 0), new(4.2f, 0.7f, girth));
        return mesh;
    }

    /// <summary>
    /// Six to one, like the boards of 8.4 by 1.4 and 9 by 1.5, so the letters are not stretched.
    /// </summary>
    Picture3D Banner(string name, SKColor ground, SKColor ink, string? badge = null) => new(768, 128, canvas =>
    {
        var writing = SKRect.Create(24, 0, 720, 128);
        canvas.Clear(ground);
        if (badge is not null)
        {
            using var paint = new SKPaint { Color = ink, IsAntialias = true };
            var sign = SKRect.Create(16, 16, 96, 96);
            canvas.DrawRoundRect(sign, 12, 12, paint);
            type.Letter(canvas, badge, sign, 80, ground);
            // Moves only the left edge, from 24 to 128, so the name is centred in the room that
            // the badge leaves.
            writing.Left = sign.Right + 16;
        }
        type.Letter(canvas, name, writing, 96, ink);
    });
}
