/*
 * Draws a racing bike in fixed units, which Backdrop.Paint scales to the widget before it calls
 * PaintSubject. The bike code picks a Design, which sets the scenery, tube widths, rim depth and
 * handlebars, while the frame's other points are shared by all designs. Parts are painted from far
 * to near: wheels, far crank, frame, gears, then bars and saddle. Changing that order changes what
 * covers what.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>One of the three bikes from the side, in its maker's colours. A better quality has deeper rims and finer paint.</summary>
public sealed class BikePicture(int bikeCode, Brand maker, int quality) : Backdrop
{
    const float WheelSize = 136, Tyre = 4.5f;
    const int Spokes = 18;

    static readonly SKPoint RearHub = new(92, 162), FrontHub = new(298, 162), Crank = new(176, 176);
    static readonly SKColor Carbon = Colours.Rgb(0x2B303C), Steel = Colours.Rgb(0xAEB4BC), Gum = Colours.Rgb(0xB9854A);
    static readonly TextStyle Decal = new(true, 800, 10.5f, 11, Spacing: 1.6f);

    static readonly Design[] Designs =
    [
        new(Land.Hills, Tube: 9, Rim: 9, SeatTop: "M152 88", Stay: "L156 102",
            Bars: "M267 66l24-5h12c17 0 17 32-3 33h-11", Hood: "M305 61l10-4m-1 2q6 12 2 25"),
        new(Land.Peaks, Tube: 7, Rim: 4, SeatTop: "M156 102", Stay: "L156 103",
            Bars: "M266 63l23-6h12c17 0 17 32-3 33h-11", Hood: "M303 57l10-4m-1 2q6 12 2 25"),
        new(Land.Plain, Tube: 13, Rim: 18, SeatTop: "M149 77", Stay: "L161 120",
            Bars: "M268 70h44l8-6M281 70V56m-9-1h52l14-12", Hood: "M271 50h18"),
    ];

    /// <summary>
    /// Codes run from 1 to 3; any other fails here with an index error, when the picture is
    /// constructed.
    /// </summary>
    readonly Design design = Designs[bikeCode - 1];

    protected override Land Scenery => design.Land;

    /// <summary>
    /// The bottom edge is where the tyres touch the road: hub at 162 plus a radius of 68 gives 230.
    /// </summary>
    protected override SKRect View => new(20, 38, 370, 230);

    protected override void PaintSubject(Painter painter)
    {
        var (main, accent) = BrandLogo.ColoursOf(maker);
        // The mountain bike is painted white, so the maker's main colour moves to the trim.
        var (paint, trim) = design.Land == Land.Peaks ? (Colours.White, main) : (main, accent);
        PaintWheel(painter, RearHub, accent, isDisc: design.Land == Land.Plain);
        PaintWheel(painter, FrontHub, accent, isDisc: false);
        // The far crank arm and pedal, which the frame then partly covers. PaintGears draws the
        // near arm in the opposite direction.
        Stroke(painter, "M176 176l-20-27m-7 0h14", Carbon, 4.5f);
        PaintFrame(painter, paint, trim, accent);
        PaintGears(painter);
        Stroke(painter, design.Bars, Carbon, 5);
        Stroke(painter, design.Hood, Colours.Ink, 4);
        Fill(painter, "M119 47q10 1 22 3l24 1q4 4-2 5l-22 2q-16 1-22-6z", Colours.Ink);
    }

    void PaintFrame(Painter painter, SKColor paint, SKColor trim, SKColor accent)
    {
        // One seat post fits the three designs, since each seat tube passes close to (157, 106),
        // where the post begins.
        Stroke(painter, "M157 106L143 56", Carbon, design.Tube * 0.7f);
        Stroke(painter, "M266 64l3 12", Carbon, 7);
        Stroke(painter, "M198 139l19-16", accent, 12);
        Stroke(painter, "M217 123l7-6", Colours.Ink, 5);
        Stroke(painter, "M176 176L92 162" + design.Stay, quality > 1 ? trim : paint, design.Tube * 0.62f);
        Stroke(painter, "M275 96q9 36 23 66", trim, design.Tube * 0.8f);
        // SeatTop starts with a move, so its second use begins a new line: first the top tube and
        // head tube, then the seat tube.
        Stroke(painter, design.SeatTop + "L269 77l6 19" + design.SeatTop + "L176 176", paint, design.Tube);
        Stroke(painter, "M176 176L273 92", paint, design.Tube * 0.5f + 9);
        if (quality > 2)
            Stroke(painter, "M269 77l6 19", trim, design.Tube + 1);

        using var saved = painter.Save();
        // The point (227, 132) lies on the down tube, which rises 84 over 97, about 41 degrees.
        // White lettering would vanish on white paint, so it takes the trim there.
        painter.Canvas.Translate(227, 132);
        painter.Canvas.RotateDegrees(-41);
        painter.Text(maker.Name.ToUpperInvariant(), Decal, paint == Colours.White ? trim : Colours.White, 0, 0, Align.Centre);
    }

    void PaintWheel(Painter painter, SKPoint hub, SKColor accent, bool isDisc)
    {
        // Each step of quality adds 3: a rim of 9 becomes 15 at quality 3.
        var depth = design.Rim + 3 * (quality - 1);
        void Ring(float inset, SKColor colour, float width) => painter.Dot(hub, WheelSize - 2 * inset, Colours.None, colour, width);
        for (var spoke = 0; spoke < Spokes; spoke++)
        {
            // The inner end is set at a right angle to the spoke's direction, so spokes leave the
            // hub sideways. Spoke 0 runs from 4 above the centre to 62 right of it.
            var (sin, cos) = MathF.SinCos(MathF.Tau * spoke / Spokes);
            painter.Line(hub.X + 4 * sin, hub.Y - 4 * cos, hub.X + 62 * cos, hub.Y + 62 * sin, Carbon.Faint(0.6f), 0.8f);
        }
        // Covers the spokes just drawn, whose ends at 62 lie inside its radius of 65.75.
        if (isDisc)
            painter.Dot(hub, WheelSize - Tyre, Carbon);
        // The inset is one less than the tyre's width and the tyre is painted later, so no gap
        // shows between them.
        Ring(Tyre - 1, quality > 1 || isDisc ? Carbon : Steel, depth + 1);
        Ring(0, Colours.Ink, Tyre);
        if (design.Land == Land.Peaks)
            Ring(2.5f, Gum, 2.5f);
        if (quality > 2 || isDisc)
            Ring(Tyre + depth * 0.55f, accent, 2);
        painter.Dot(hub, 20, Colours.None, Steel, 3);
        painter.Dot(hub, 8, Colours.Ink);
    }

    static void PaintGears(Painter painter)
    {
        painter.Dot(RearHub, 21, Steel, Carbon, 1.5f);
        // The chain's upper run joins the tops of the rear sprocket and the chainring; the lower
        // one starts at the ring's bottom, 20 below the crank.
        Stroke(painter, "M92 152l84 4M176 196l-80-2-3-14-9-12", Colours.Ink2, 2);
        Stroke(painter, "M90 164l3 15 4 12", Colours.Ink, 5);
        painter.Dot(Crank, 42, Colours.None, Steel, 3);
        painter.Dot(Crank, 37, Carbon.Faint(0.55f), Carbon, 5);
        Stroke(painter, "M176 176l20 27", Colours.Ink, 6.5f);
        Stroke(painter, "M189 204h15", Carbon, 4.5f);
        painter.Dot(Crank, 7, Steel);
        painter.Dot(RearHub, 6, Colours.Ink);
    }

    /// <param name="SeatTop">Where the top tube leaves the seat tube.</param>
    /// <param name="Stay">Where the seat stays meet it.</param>
    sealed record Design(Land Land, float Tube, float Rim, string SeatTop, string Stay, string Bars, string Hood);
}
