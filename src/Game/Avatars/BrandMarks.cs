/*
 * Draws small emblems from a few filled or stroked outlines on the canvas it is handed. The array
 * lists the drawing methods as delegates, so a caller can pick one by index and pass two colours.
 * Emblems with turning symmetry give a single shape to Around, which repeats it about the origin;
 * the others fill, stroke or clip directly. Nothing here places or scales the canvas, so the
 * origin has to be at the middle of the emblem beforehand. Later shapes cover earlier ones, which
 * makes the order of calls part of each design.
 */
using static Musette.Game.Avatars.Outline;

namespace Musette.Game.Avatars;

/// <summary>The emblems of invented brands, each in a box of 100 x 100 around the origin, in a main colour and an accent.</summary>
static class BrandMarks
{
    public delegate void Mark(SKCanvas canvas, SKColor main, SKColor accent);

    /// <summary>
    /// Holds the methods without running them, so it does no harm that Leaf is initialised after
    /// this array.
    /// </summary>
    public static readonly Mark[] All =
    [
        Peaks, Waves, Sunrise, Cube, Petals, Bolt, Columns, Shield, Drop, Pinwheel, Wing, Orbit, Leaves, Tiles, Arrows, Cog,
        Links, Arch, Spark,
    ];

    /// <summary>
    /// The base sits on the origin, so scaling leaves it in place and turning swings the tip around
    /// it.
    /// </summary>
    static readonly Outline Leaf = From(0, 0).Curve((22, -12), (20, -36), (0, -50)).AndBack();

    static void Peaks(SKCanvas canvas, SKColor main, SKColor accent)
    {
        canvas.Fill(Polygon((-50, 38), (-12, -40), (26, 38)), main);
        canvas.Fill(Polygon((13, -4), (22, -22), (52, 38), (34, 38)), accent);
    }

    static void Waves(SKCanvas canvas, SKColor main, SKColor accent)
    {
        var wave = From(-42, 6).Curve((-14, -30), (14, 30), (42, -6));
        for (var i = -1; i <= 1; i++)
            canvas.Stroke(wave.Moved(0, 27 * i), i < 0 ? accent : main, 14);
    }

    static void Sunrise(SKCanvas canvas, SKColor main, SKColor accent)
    {
        using var inside = canvas.Inside(Disc(0, 0, 48));
        canvas.Fill(Box(-50, -50, 100, 52), accent);
        // Bars start at 8, 23 and 38, so 5 stays open between them; the disc rounds their ends.
        for (var i = 0; i < 3; i++)
            canvas.Fill(Box(-50, 8 + 15 * i, 100, 10), main);
    }

    /// <summary>
    /// The slope 22.5 / 39 is the tangent of 30 degrees, which makes the inner corner 120 degrees
    /// wide: three turns close the circle.
    /// </summary>
    static void Cube(SKCanvas canvas, SKColor main, SKColor accent) =>
        Around(canvas, Polygon((0, -4), (39, -26.5), (0, -49), (-39, -26.5)), 3, i => i == 0 ? accent : main);

    static void Petals(SKCanvas canvas, SKColor main, SKColor accent) =>
        Around(canvas, Leaf.Scaled(.8, .84).Moved(0, -8), 6, i => i % 2 == 0 ? main : accent);

    static void Bolt(SKCanvas canvas, SKColor main, SKColor accent)
    {
        var half = Polygon((16, -50), (-38, 10), (-4, 10), (4, -12));
        canvas.Fill(half, main);
        canvas.Fill(half.Turned(180).Moved(5, 0), accent);
    }

    static void Columns(SKCanvas canvas, SKColor main, SKColor accent)
    {
        // Each column is 24 wide and the step is 32, leaving gaps of 8, while the tops rise by 21.
        for (var i = 0; i < 3; i++)
            canvas.Fill(Polygon((0, 44), (0, 4 - 21 * i), (24, -8 - 21 * i), (24, 44)).Moved(-44 + 32 * i, 2), i == 2 ? accent : main);
    }

    static void Shield(SKCanvas canvas, SKColor main, SKColor accent)
    {
        using var inside = canvas.Inside(From(0, -48).Line((40, -37), (40, 0)).Curve((40, 24), (22, 40), (0, 50)).AndBack());
        // The bands overshoot the shield and rely on the clip. Their slanted edges all drop 34
        // over 50, so both gaps stay 9 high.
        canvas.Fill(Polygon((0, -50), (50, -50), (50, 14), (0, -20)).AndBack(), main);
        canvas.Fill(Polygon((0, -11), (50, 23), (50, 38), (0, 4)).AndBack(), accent);
        canvas.Fill(Polygon((0, 13), (50, 47), (0, 60)).AndBack(), main);
    }

    static void Drop(SKCanvas canvas, SKColor main, SKColor accent)
    {
        var drop = From(0, -43).Curve((12, -24), (31, -6), (31, 13)).Curve((31, 31), (17, 43), (0, 43)).AndBack();
        canvas.Stroke(drop, main, 12, closed: true);
        canvas.Fill(Disc(0, 12, 15), accent);
    }

    static void Pinwheel(SKCanvas canvas, SKColor main, SKColor accent) =>
        Around(canvas, From(3, -3).Line((3, -50)).Curve((34, -50), (34, -3), (3, -3)), 4, i => i % 2 == 0 ? main : accent);

    static void Wing(SKCanvas canvas, SKColor main, SKColor accent)
    {
        for (var i = 0; i < 3; i++)
        {
            var (left, right) = (-26 - 11 * i, 52 - 28 * i);
            var feather = From(left, 0).Line((right, 0)).Curve((right - 6, 14), (right - 14, 20), (right - 28, 20)).Line((left - 8, 20));
            canvas.Fill(feather.Moved(3, -37 + 27 * i), i == 0 ? accent : main);
        }
    }

    static void Orbit(SKCanvas canvas, SKColor main, SKColor accent)
    {
        // The clip cuts a notch to the upper right out of the ring. It must end before the disc is
        // drawn, since the disc sits in that notch.
        using (canvas.Inside(Polygon((0, 0), (8, -60), (-60, -60), (-60, 60), (60, 60), (60, -8))))
            canvas.Stroke(Disc(0, 0, 37), main, 20, closed: true);
        canvas.Fill(Disc(27, -27, 15), accent);
    }

    static void Leaves(SKCanvas canvas, SKColor main, SKColor accent)
    {
        canvas.Fill(Leaf.Scaled(1.15, 1.6).Moved(0, 32), accent);
        foreach (var side in Sketching.Sides)
            canvas.Fill(Leaf.Scaled(.9, 1.16).Turned(side * 56).Moved(side * 3, 44), main);
    }

    static void Tiles(SKCanvas canvas, SKColor main, SKColor accent) =>
        Around(canvas, Polygon((0, -4), (23, -27), (0, -50), (-23, -27)), 4, i => i == 1 ? accent : main);

    static void Arrows(SKCanvas canvas, SKColor main, SKColor accent)
    {
        var arrow = Polygon((-48, -40), (-22, -40), (10, 0), (-22, 40), (-48, 40), (-16, 0));
        canvas.Fill(arrow, main);
        canvas.Fill(arrow.Moved(38, 0), accent);
    }

    static void Cog(SKCanvas canvas, SKColor main, SKColor accent)
    {
        Around(canvas, Polygon((-9, -34), (-5, -49), (5, -49), (9, -34)), 10, _ => main);
        // The ring covers radii 24 to 38 and so hides the feet of the teeth, which start at 34.
        canvas.Stroke(Disc(0, 0, 31), main, 14, closed: true);
        canvas.Fill(Disc(0, 0, 14), accent);
    }

    static void Links(SKCanvas canvas, SKColor main, SKColor accent)
    {
        var link = Polygon((0, -28), (28, 0), (0, 28), (-28, 0));
        canvas.Stroke(link.Moved(-16, 0), main, 12, closed: true);
        canvas.Stroke(link.Moved(16, 0), accent, 12, closed: true);
        // Repaints one edge of the first link over the second. The first is now on top at the
        // upper crossing and below at the lower one, so they interlock.
        canvas.Stroke(Polygon((-16, -28), (12, 0)), main, 12);
    }

    static void Arch(SKCanvas canvas, SKColor main, SKColor accent)
    {
        using var inside = canvas.Inside(Box(-50, -50, 100, 94));
        var arch = From(0, -36).Curve((20, -36), (35, -21), (35, 0)).Line((35, 70)).AndBack();
        // The closing stroke at 70 reaches up to 61, beyond the clip at 44, so the legs end flat
        // and open.
        canvas.Stroke(arch, main, 18, closed: true);
        canvas.Fill(arch.Scaled(.48, .5), accent);
    }

    static void Spark(SKCanvas canvas, SKColor main, SKColor accent)
    {
        var ray = Polygon((0, 0), (-13, -13), (0, -52), (13, -13));
        // Moving before turning carries the offset along, so the short rays start 17 out on the
        // diagonals.
        Around(canvas, ray.Scaled(.8, .55).Moved(0, -17).Turned(45), 4, _ => accent);
        Around(canvas, ray.Moved(0, 1), 4, _ => main);
    }

    static void Around(SKCanvas canvas, Outline shape, int times, Func<int, SKColor> colour)
    {
        // Turns are about the origin, so a shape must already stand off-centre. With 360.0 the
        // angle is not cut to whole degrees.
        for (var i = 0; i < times; i++)
            canvas.Fill(shape.Turned(360.0 * i / times), colour(i));
    }
}
