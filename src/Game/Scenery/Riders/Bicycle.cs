/*
 * Holds the measurements of a bicycle and builds its frame and a single wheel as separate meshes,
 * so that the wheel can be turned about its own hub. Each joins a detailed version to a plain one
 * that takes over at the distance the rider's body parts use. The measurements and Tyre are also
 * used for the small far-off mesh of rider and bicycle in Body, so a change here shows there too.
 */
using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>A racing bicycle standing on the origin and facing +Z. The first tint is its paint.</summary>
static class Bicycle
{
    /// <summary>
    /// The radius is also the height of the hubs, which puts the bottom of the tyres at zero.
    /// </summary>
    public const float WheelRadius = 0.335f, Crank = 0.172f;

    public static readonly Vector3 BottomBracket = new(0, 0.27f, -0.08f);
    /// <summary>
    /// Rear first, then front; the frame builders rely on this order.
    /// </summary>
    public static readonly Vector3[] Hubs = [new(0, WheelRadius, -0.5f), new(0, WheelRadius, 0.5f)];
    public static readonly Tint Black = 0x26272D;

    /// <summary>
    /// Must stay below the hubs and tints it reads. Body.PlainFrom is a constant, so reading it
    /// does not set off Body's static fields, which themselves need Black and Hubs.
    /// </summary>
    public static readonly Mesh Frame = BuildFrame().Or(MeshBuilder.Make(PlainFrame), Body.PlainFrom);

    /// <summary>Around its hub, with a mark on the rim by which it is seen to turn.</summary>
    public static readonly Mesh Wheel = BuildWheel().Or(MeshBuilder.Make(PlainWheel), Body.PlainFrom);

    /// <summary>A tyre around a hub, as a ring with a pointed section.</summary>
    public static void Tyre(MeshBuilder mesh, Vector3 hub, int segments, float halfWidth, float depth)
    {
        // The inner ring lies in the wheel's middle plane, so the two side bands slope in and meet
        // there.
        var inner = Circle(hub, 0, WheelRadius - depth, segments);
        mesh.Band(Circle(hub, -halfWidth, WheelRadius, segments), Circle(hub, halfWidth, WheelRadius, segments), Black);
        foreach (var side in Sketching.Sides)
            mesh.Band(Circle(hub, side * halfWidth, WheelRadius, segments), inner, 0x33343B);
    }

    static Vector3[] Circle(Vector3 hub, float x, float radius, int corners) =>
        MeshBuilder.Ring(hub + Vector3.UnitX * x, Vector3.UnitX, new(radius), corners);

    static void PlainWheel(MeshBuilder mesh)
    {
        const int segments = 12;
        mesh.Band(Circle(Vector3.Zero, -0.018f, WheelRadius, segments), Circle(Vector3.Zero, 0.018f, WheelRadius, segments), Black);
        // Both circles lie in the same plane, which makes this a flat ring in place of the two
        // sloping sides.
        mesh.Band(Circle(Vector3.Zero, 0, WheelRadius, segments), Circle(Vector3.Zero, 0, WheelRadius - 0.075f, segments), 0x33343B);
    }

    static void PlainFrame(MeshBuilder mesh)
    {
        void Pipe(Vector3 from, Vector3 to, Tint tint) => mesh.Tube(from, to, 0.027f, 0.027f, tint, 3);
        Vector3 seat = new(0, 0.82f, -0.2f), stem = new(0, 0.88f, 0.37f);
        // One pipe in the middle stands for each pair of stays and for the fork.
        foreach (var (from, to) in new[] { (BottomBracket, seat), (seat, stem), (BottomBracket, stem), (Hubs[0], seat), (Hubs[1], stem) })
            Pipe(from, to, Tint.First);
        Pipe(new(-0.2f, 0.91f, 0.5f), new(0.2f, 0.91f, 0.5f), Black);
    }

    static Mesh BuildWheel()
    {
        const int segments = 18;
        var mesh = new MeshBuilder();
        Tyre(mesh, Vector3.Zero, segments, halfWidth: 0.016f, depth: 0.075f);
        // At 0.265 this is just outside the tyre's inner edge of 0.26, so the spokes end within
        // the tyre.
        var rim = Circle(Vector3.Zero, 0, WheelRadius - 0.07f, segments);
        // Every second segment gets a spoke, nine in all, each a thin triangle 9% of a segment
        // wide at the rim. The segments must stay even in number, or the last spoke would read
        // past the ring.
        for (var spoke = 0; spoke < segments; spoke += 2)
            mesh.Triangle(Vector3.Zero, rim[spoke], Vector3.Lerp(rim[spoke], rim[spoke + 1], 0.09f), 0xB9BCC4);
        foreach (var side in Sketching.Sides)
        {
            // The mark follows the slope of the tyre's side about 0.004 outside it: at radius
            // 0.307 the tyre is 0.010 from the middle and the mark 0.014. Nearer, the tyre would
            // hide it.
            var outer = Circle(Vector3.Zero, side * 0.014f, WheelRadius - 0.028f, segments);
            var inner = Circle(Vector3.Zero, side * 0.007f, WheelRadius - 0.062f, segments);
            // Two neighbouring segments and the two opposite, half of 18 further on; another
            // number of segments needs other marks.
            foreach (var mark in new[] { 0, 1, 9, 10 })
                mesh.Quad(outer[mark], outer[mark + 1], inner[mark + 1], inner[mark], 0xC9C6BC);
        }
        return mesh.Build();
    }

    static Mesh BuildFrame()
    {
        var mesh = new MeshBuilder();
        // Only pipes thicker than 0.015 get five sides: the bar at 0.016 does, the stays and drops
        // do not.
        void Pipe(Vector3 from, Vector3 to, float radius, Tint tint) => mesh.Tube(from, to, radius, radius, tint, radius > 0.015f ? 5 : 3);
        Pipe(BottomBracket, new(0, 0.94f, -0.23f), 0.019f, Tint.First);
        Pipe(new(0, 0.8f, -0.2f), new(0, 0.85f, 0.37f), 0.02f, Tint.First);
        Pipe(BottomBracket, new(0, 0.75f, 0.4f), 0.027f, Tint.First);
        Pipe(new(0, 0.9f, 0.35f), new(0, 0.69f, 0.42f), 0.024f, Tint.First);
        Pipe(new(0, 0.9f, 0.35f), new(0, 0.91f, 0.47f), 0.016f, Black);
        Pipe(new(-0.2f, 0.91f, 0.47f), new(0.2f, 0.91f, 0.47f), 0.016f, Black);
        mesh.Tube(new(0, 0.945f, -0.35f), new(0, 0.955f, -0.1f), 0.05f, 0.02f, Black, 4);
        mesh.Tube(new(0, 0.43f, 0.02f), new(0, 0.58f, 0.17f), 0.035f, 0.035f, 0xF4F1E8, 5);
        mesh.Cap(Circle(BottomBracket, 0.045f, 0.1f, 8), 0x55575F);
        foreach (var side in Sketching.Sides)
        {
            var mirror = new Vector3(side, 1, 1);
            // Setting the axle ends off to the side lets the stays pass the wheel on both sides
            // before they meet in the middle.
            Vector3 rearAxle = Hubs[0] with { X = side * 0.055f }, hood = new Vector3(0.2f, 0.93f, 0.57f) * mirror;
            Pipe(rearAxle, new(0, 0.8f, -0.2f), 0.013f, Tint.First);
            Pipe(rearAxle, BottomBracket, 0.014f, Tint.First);
            Pipe(Hubs[1] with { X = side * 0.05f }, new(side * 0.025f, 0.72f, 0.41f), 0.015f, Tint.First);
            // The next three pipes form one drop of the handlebar, each starting where the last
            // ended: forward to the hood, down, and back.
            Pipe(new(hood.X, 0.91f, 0.47f), hood, 0.015f, Black);
            Pipe(hood, hood with { Y = 0.82f }, 0.015f, Black);
            Pipe(hood with { Y = 0.82f }, new(hood.X, 0.79f, 0.45f), 0.015f, Black);
        }
        return mesh.Build();
    }
}
