/*
 * Models the racing bicycle as one mesh, with x across, y up and z forwards. Build lays out the
 * frame, saddle, bars and cranks, then calls Chain once and Wheel for each hub. Pipe turns a list
 * of points into a bent tube, and Circle gives the rings that are joined into bands. The livery
 * lends its two tints but no stickers.
 */
using System.Numerics;
using Musette.Game.Avatars;
using static Musette.Game.Scenery.Bicycle;

namespace Musette.Game.Showcase;

/// <summary>The racing bicycle with all that only shows from close by: spokes, chain, cranks and tape.</summary>
static class ShowBike
{
    static readonly Tint Steel = 0xB9BCC4;

    public static Mesh Build(Livery livery) => MeshBuilder.Make(mesh =>
    {
        Vector3 cluster = new(0, 0.78f, -0.215f), headTop = new(0, 0.85f, 0.355f), crown = new(0, 0.71f, 0.4f);
        Vector3 saddle = new(0, 0.95f, -0.26f), bars = new(0, 0.9f, 0.46f);
        Pipe(mesh, 0.019f, livery.Paint, BottomBracket, cluster, headTop - new Vector3(0, 0.02f, 0));
        Pipe(mesh, 0.028f, livery.Paint, BottomBracket, crown);
        // A sleeve over the tube above, from 55% to 85% of its length. Its radius must stay larger
        // than that tube's 0.028, or the paint would hide it.
        Pipe(mesh, 0.0295f, livery.Trim, Vector3.Lerp(BottomBracket, crown, 0.55f), Vector3.Lerp(BottomBracket, crown, 0.85f));
        Pipe(mesh, 0.025f, livery.Paint, headTop, crown);
        Pipe(mesh, 0.014f, Black, cluster, saddle);
        Pipe(mesh, 0.016f, Black, headTop, new(0, 0.89f, 0.343f), bars);
        mesh.Ball(saddle + new Vector3(0, 0.012f, -0.04f), new(0.068f, 0.02f, 0.075f), Black, 14, 6);
        mesh.Ball(saddle + new Vector3(0, 0.012f, 0.04f), new(0.028f, 0.017f, 0.125f), Black, 14, 6);
        mesh.Tube(new(0, 0.44f, 0.01f), new(0, 0.56f, 0.135f), 0.034f, 0.034f, Tint.White, 14);
        mesh.Tube(new(0, 0.56f, 0.135f), new(0, 0.585f, 0.16f), 0.031f, 0.012f, livery.Trim, 14);
        foreach (var side in Sketching.Sides)
        {
            Vector3 Out(Vector3 point, float x) => point with { X = side * x };
            Pipe(mesh, 0.011f, livery.Paint, Out(Vector3.Lerp(BottomBracket, cluster, 0.85f), 0.012f), Out(Hubs[0], 0.06f), BottomBracket);
            Pipe(mesh, 0.014f, livery.Trim, crown, Out(crown + new Vector3(0, -0.04f, 0.012f), 0.035f), Out(Hubs[1], 0.05f));
            // Nine points on a half circle of radius 0.07: step 0 is its top at y 0.9, step 4 its
            // front at z 0.57, step 8 its bottom at y 0.76.
            var drop = Enumerable.Range(0, 9).Select(step => MathF.SinCos(step * MathF.PI / 8))
                .Select(turn => new Vector3(side * 0.2f, 0.83f + 0.07f * turn.Cos, 0.5f + 0.07f * turn.Sin));
            Pipe(mesh, 0.013f, Black, [bars, Out(bars, 0.17f), .. drop, new(side * 0.2f, 0.76f, 0.43f)]);
            Pipe(mesh, 0.015f, Black, new(side * 0.2f, 0.885f, 0.54f), new(side * 0.2f, 0.915f, 0.6f));
            Pipe(mesh, 0.006f, Steel, new(side * 0.2f, 0.91f, 0.605f), new(side * 0.2f, 0.79f, 0.6f));
            // The direction (-0.34, 0.94) is about 1 long, so Crank sets the length. Multiplying
            // by side puts the two cranks half a turn apart, one forwards and down, the other
            // backwards and up.
            var pedal = Out(BottomBracket + side * Crank * new Vector3(0, -0.34f, 0.94f), 0.075f);
            Pipe(mesh, 0.013f, Black, BottomBracket, Out(BottomBracket, 0.065f), pedal);
            mesh.Ball(Out(pedal, 0.115f), new(0.04f, 0.01f, 0.042f), Steel, 8, 4);
        }
        Chain(mesh);
        foreach (var hub in Hubs)
            Wheel(mesh, hub);
    });

    static void Pipe(MeshBuilder mesh, float radius, Tint tint, params Vector3[] bends)
    {
        foreach (var (from, to) in bends.Zip(bends.Skip(1)))
            mesh.Tube(from, to, radius, radius, tint, 10);
        // Balls of the same radius fill the gap that two tubes leave at a bend, and round off the
        // ends.
        foreach (var bend in bends)
            mesh.Ball(bend, new(radius), tint, 8, 4);
    }

    static Vector3[] Circle(Vector3 centre, float x, float radius) =>
        MeshBuilder.Ring(centre with { X = x }, Vector3.UnitX, new(radius), 48);

    static void Chain(MeshBuilder mesh)
    {
        const float line = 0.046f;
        Vector3 ring = BottomBracket with { X = line }, cog = Hubs[0] with { X = line }, up = Vector3.UnitY;
        mesh.Band(Circle(ring, line, 0.105f), Circle(ring, line, 0.09f), Steel);
        mesh.Cap(Circle(ring, line, 0.09f), 0x55575F);
        mesh.Tube(cog with { X = 0.02f }, cog, 0.06f, 0.035f, Steel, 16);
        // Both runs leave just inside the edge of the ring, at 0.103 of its 0.105.
        Pipe(mesh, 0.004f, Steel, ring + up * 0.103f, cog + up * 0.04f);
        Pipe(mesh, 0.004f, Steel, ring - up * 0.103f, cog - up * 0.14f);
        Pipe(mesh, 0.011f, Black, cog, cog + new Vector3(0.015f, -0.06f, 0.03f), cog - up * 0.13f);
    }

    static void Wheel(MeshBuilder mesh, Vector3 hub)
    {
        const float rim = 0.255f;
        foreach (var side in Sketching.Sides)
        {
            // Each side goes from the tread at x 0 out to 0.013 and back to x 0 at the rim, so the
            // two halves close into a hollow hoop.
            mesh.Band(Circle(hub, 0, WheelRadius), Circle(hub, side * 0.013f, 0.324f), Black);
            mesh.Band(Circle(hub, side * 0.013f, 0.324f), Circle(hub, side * 0.013f, 0.31f), 0xC9A26B);
            mesh.Band(Circle(hub, side * 0.013f, 0.31f), Circle(hub, 0, rim), 0x33343B);
        }
        // Half of the 48 points give 24 spokes, which start at x -0.025 and 0.025 by turns and
        // meet the rim in the middle.
        foreach (var (spoke, nipple) in Circle(hub, 0, rim).Where((_, at) => at % 2 == 0).Index())
            mesh.Tube(hub with { X = spoke % 2 * 0.05f - 0.025f }, nipple, 0.0016f, 0.0016f, 0x55575F, 3);
        mesh.Band(Circle(hub, -0.04f, 0.07f), Circle(hub, -0.04f, 0.055f), Steel);
        Pipe(mesh, 0.018f, Black, hub with { X = -0.04f }, hub with { X = 0.04f });
    }
}
