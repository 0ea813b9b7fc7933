/*
 * Paints a club vehicle facing right, in units where the road is at y 200. The range picks a
 * Design with the outline and positions, and the level adds bikes, cooling, an awning and a roof
 * dish. PaintSubject paints the roof load first, then livery and fittings clipped to the body, and
 * finally what reaches outside it: mirror, awning and wheels. Backdrop scales the whole to the
 * widget.
 */
using Musette.Game.Avatars;
using Musette.Game.Rules;

namespace Musette.Game.Look;

/// <summary>A van, a motorhome or a coach from the side, in the club's kit. Every upgrade shows on it.</summary>
public sealed class VehiclePicture(int range, int level, Kit kit, string clubName) : Backdrop
{
    const float Road = 200, Sill = 172, WheelSize = 46, AwningStripe = 12;

    static readonly SKColor Trim = Colours.Rgb(0x2B303C), Steel = Colours.Rgb(0xC9CED4), Glass = Colours.Rgb(0x27384A);
    static readonly SKColor Lamp = Colours.Rgb(0xFFF3C4);

    static readonly Design[] Designs =
    [
        new(Land.Plain, Length: 300, Roof: 76, RoofEnd: 206, Axles: [62, 243], Lettering: new(84, 130, 214, 154), Mirror: new(246, 118),
            Body: "M4 86q0-10 10-10H205q14 0 22 10l32 42 30 9q11 4 11 16v23q0 6-6 6H10q-6 0-6-6z",
            Windows: "M196 90h14q7 0 12 6l24 31-50-3zM138 90h50v33h-50zM84 90h48v33H84z",
            Seams: "M192 84v44m30 0v26M198 129h9"),
        new(Land.Hills, Length: 380, Roof: 58, RoofEnd: 296, Axles: [84, 324], Lettering: new(104, 122, 238, 152), Mirror: new(328, 124),
            Body: "M4 70q0-12 12-12H296q38 0 44 24q3 15-14 16h-16l28 34 30 8q12 4 12 16v20q0 6-6 6H10q-6 0-6-6z",
            Windows: "M286 104h20l22 28h-42zM104 82h56v32h-56zM168 82h62v32h-62zM251 84h18v30h-18zM292 72h22q10 1 12 11h-34z",
            Seams: "M245 172V77h30v95M281 172V99h30M250 128h7M288 140h9"),
        new(Land.Peaks, Length: 490, Roof: 46, RoofEnd: 446, Axles: [82, 134, 394],
            Lettering: new(164, 114, 420, 152), Mirror: new(492, 84),
            Body: "M4 60q0-14 14-14H446q26 0 33 26q11 40 11 80v24q0 6-6 6H10q-6 0-6-6z",
            Windows: "M134 68h54v38h-66zM191 68h58v38h-58zM252 68h58v38h-58zM313 68h58v38h-58zM374 68h54v38h-54z"
                + "M436 62h22q12 1 16 16q8 28 10 62q-30-2-48-26z",
            Seams: "M432 58v114M466 142v30M230 158v14M296 158v14M362 158v14M438 134h8"),
    ];

    /// <summary>
    /// Ranges run from 1 to 3; any other fails with an index error on construction.
    /// </summary>
    readonly Design design = Designs[range - 1];

    protected override Land Scenery => design.Land;

    /// <summary>
    /// The 44 above the roof holds the bikes and the dish, which rise about 35.
    /// </summary>
    protected override SKRect View => new(-Margin, design.Roof - 44, design.Length + Margin, Road);

    /// <summary>A shorter vehicle leaves more room around it, or the van would look larger than the coach.</summary>
    float Margin => (500 - design.Length) / 3;

    protected override void PaintSubject(Painter painter)
    {
        painter.Fill(new SKRect(0, Road - 4, design.Length, Road + 3), Colours.Ink.Faint(0.3f), 4);
        // Comes before the body, which then covers the feet of whatever stands on the roof.
        PaintRoof(painter);
        using (var body = SKPath.ParseSvgPathData(design.Body))
        {
            using (painter.Clip(body))
            {
                PaintLivery(painter);
                PaintFittings(painter);
            }
            // Stroked after the clip has ended, or the outer half of the line would be cut away.
            painter.Stroke(body, Colours.Ink.Faint(0.35f), 1.2f);
        }
        // Also outside the clip: the longest vehicle's mirror sits at x 492, beyond its length of
        // 490.
        painter.Line(design.Mirror.X, design.Mirror.Y + 3, design.Mirror.X - 12, design.Mirror.Y, Trim, 2);
        painter.Fill(SKRect.Create(design.Mirror, new(7, 15)).Moved(-4, 0), Trim, 3);
        if (level >= Vehicles.AwningLevel)
            PaintAwning(painter);
        // Wheels reach down to 200, below the body's edge, so they too must be painted unclipped.
        foreach (var axle in design.Axles)
            PaintWheel(painter, new(axle, Road - WheelSize / 2));
    }

    void PaintLivery(Painter painter)
    {
        var words = design.Lettering;
        var length = design.Length;
        painter.Fill(new SKRect(0, 0, length, Road), kit.Jersey1);
        using (var tail = new SKPath())
        {
            // A slanted area behind the name, ending 12 before it at the roof and 44 before it at
            // the sill. The jersey's pattern is kept to this, so the lettering stands on plain
            // colour.
            tail.AddPoly([new(0, design.Roof), new(words.Left - 12, design.Roof), new(words.Left - 44, Sill), new(0, Sill)]);
            using var clip = painter.Clip(tail);
            KitArt.DrawJerseyCloth(painter.Canvas, new(0, design.Roof, words.Left - 12, Sill), kit);
        }
        // Covers the slanted seam between pattern and plain colour, running 4 past both ends so
        // that no corner shows.
        painter.Line(words.Left - 11, design.Roof - 4, words.Left - 45, Sill + 4, kit.Jersey2, 7);
        painter.Polygon(kit.Jersey2,
            new(words.Left - 42, 160), new(length * 0.7f, 158), new(length, 146), new(length, Sill), new(words.Left - 44, Sill));
        painter.Fill(new SKRect(0, design.Roof, length, design.Roof + 6), Colours.White.Faint(0.25f));

        var name = clubName.ToUpperInvariant();
        var style = Styles.Display.Sized(words.Height);
        // Weighs the channels by how bright they look and picks the lettering that contrasts: pure
        // green gives about 150 and dark letters, pure red about 77 and white ones.
        var isLight = 0.3f * kit.Jersey1.Red + 0.59f * kit.Jersey1.Green + 0.11f * kit.Jersey1.Blue > 140;
        using var saved = painter.Save();
        painter.Canvas.Translate(words.MidX, words.MidY);
        // Shrinks a long name but never enlarges a short one: 260 wide in a space of 130 is
        // halved. The inner Max prevents division by zero for an empty name.
        painter.Canvas.Scale(Math.Min(1, words.Width / Math.Max(1, painter.Width(name, style))));
        painter.Canvas.Skew(-0.2f, 0);
        painter.Text(name, style, isLight ? Colours.Ink : Colours.White, 0, 0, Align.Centre);
    }

    void PaintFittings(Painter painter)
    {
        Stroke(painter, design.Seams, Colours.Ink.Faint(0.4f), 1.2f);
        // The glass painted next covers the inner half of this stroke, leaving a frame of 2 around
        // the windows.
        Stroke(painter, design.Windows, Trim, 4);
        using (var windows = SKPath.ParseSvgPathData(design.Windows))
        using (painter.Clip(windows))
        {
            painter.Fill(windows, Glass);
            // Slanting reflections every 88, cut to the panes by the clip.
            for (var x = 110; x < design.Length + 40; x += 88)
                painter.Line(x, 50, x - 44, 150, Colours.Sky.Faint(0.22f), 20);
        }
        painter.Fill(new SKRect(0, Sill, design.Length, Road), Trim);
        painter.Fill(SKRect.Create(design.Length - 19, 146, 24, 10), Lamp, 4);
        painter.Fill(SKRect.Create(0, 136, 10, 24), Colours.Red, 3);
        // Wheel arches, 10 wider than the wheels that are later painted into them.
        foreach (var axle in design.Axles)
            painter.Dot(new(axle, Road - WheelSize / 2), WheelSize + 10, Trim);
    }

    void PaintRoof(Painter painter)
    {
        var roof = design.Roof;
        var end = design.RoofEnd;
        // Keeps the rack's end, at 70 + 3 * step, short of the cooling unit at end - 44. With end
        // at 206 the step is 30 and the rack stops at 160, before 162; longer roofs reach the cap
        // of 60.
        var step = Math.Min(60, (end - 116) / 3);
        for (var bike = 0; bike < Vehicles.SpareBikes(level); bike++)
            PaintBike(painter, 14 + bike * step);
        // Long enough for four bikes, however many the level brings.
        painter.Line(12, roof - 2, 70 + 3 * step, roof - 2, Trim, 4);
        if (level >= Vehicles.CoolingLevel)
        {
            painter.Fill(SKRect.Create(end - 44, roof - 11, 30, 14), Colours.White, 5);
            for (var slit = 0; slit < 4; slit++)
                painter.Line(end - 36 + slit * 5, roof - 8, end - 36 + slit * 5, roof - 3, Colours.Ink3, 1.5f);
        }
        // The dish belongs to the highest level alone, so lower ones stop here.
        if (level < Vehicles.HighestLevel)
            return;
        using var saved = painter.Save();
        painter.Canvas.Translate(end - 5, roof);
        Stroke(painter, "M0 1V-16l13-13", Trim, 2.5f);
        Fill(painter, "M-7-35q-5 25 22 23z", Colours.White);
    }

    void PaintBike(Painter painter, float left)
    {
        using var saved = painter.Save();
        painter.Canvas.Translate(left, design.Roof - 4);
        painter.Dot(new(10, -10), 21, Colours.None, Colours.Ink, 2.2f);
        painter.Dot(new(43, -10), 21, Colours.None, Colours.Ink, 2.2f);
        const string Frame = "M10-10l14 2 15-15M43-10l-5-17-19 1 5 18M10-10l10-14";
        // The same lines twice, 3.2 dark under 1.8 in the kit's colour, give the thin tubes an
        // edge of 0.7.
        Stroke(painter, Frame, Trim, 3.2f);
        Stroke(painter, Frame, kit.Jersey1, 1.8f);
        Stroke(painter, "M19-27l-1-4m-3 0h7M38-27v-3h6q4 3-1 6", Colours.Ink, 1.8f);
    }

    void PaintAwning(Painter painter)
    {
        var (left, top) = (design.Lettering.Left - 4, design.Roof + 4);
        // Whole stripes only: lettering 130 wide leaves 114, which holds 9 of 12 units.
        var stripes = (int)((design.Lettering.Width - 16) / AwningStripe);
        for (var stripe = 0; stripe < stripes; stripe++)
            painter.Fill(
                SKRect.Create(left + stripe * AwningStripe, top, AwningStripe, 16),
                stripe % 2 == 0 ? Colours.White : kit.Jersey2, 5);
        // Painted last, to hide the rounded tops of the stripes.
        painter.Fill(SKRect.Create(left - 2, top - 1, stripes * AwningStripe + 4, 6), Steel, 3);
    }

    static void PaintWheel(Painter painter, SKPoint hub)
    {
        painter.Dot(hub, WheelSize, Colours.Ink);
        painter.Dot(hub, 27, Steel);
        for (var hole = 0; hole < 6; hole++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * hole / 6);
            painter.Dot(new(hub.X + 8.5f * cos, hub.Y + 8.5f * sin), 4.5f, Trim);
        }
        painter.Dot(hub, 6, Trim);
    }

    /// <param name="Lettering">Where the club's name stands. The jersey's pattern covers what lies behind it.</param>
    sealed record Design(
        Land Land, float Length, float Roof, float RoofEnd, float[] Axles, SKRect Lettering, SKPoint Mirror,
        string Body, string Windows, string Seams);
}
