/*
 * Paints one article on the counter of the club's stall. Backdrop.Paint scales Stall's box, 200
 * wide with the counter at its lower edge, and calls PaintSubject, which picks the method for the
 * article. Those methods work from back to front: shadow or stand, then the shapes, then the
 * abbreviation through Print. Solid keeps details inside their shape, so the paths drawn within it
 * may run past the edge.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>By product code.</summary>
public enum Article { Jersey, Helmet, Cap, Bottle, FeedBag, Shorts, Glasses, Shoes }

/// <summary>A piece of merchandise in the club's kit, with its abbreviation printed on.</summary>
public sealed class ProductPicture(Article article, Kit kit, string abbreviation) : Stall(kit)
{
    static readonly SKColor Lens = Colours.Rgb(0x27384A);

    protected override void PaintSubject(Painter painter)
    {
        // Shoes also take any value outside the enum, so no code throws here.
        Action<Painter> paint = article switch
        {
            Article.Jersey => PaintJersey,
            Article.Helmet => PaintHelmet,
            Article.Cap => PaintCap,
            Article.Bottle => PaintBottles,
            Article.FeedBag => PaintFeedBag,
            Article.Shorts => PaintShorts,
            Article.Glasses => PaintGlasses,
            _ => PaintShoes,
        };
        paint(painter);
    }

    /// <summary>
    /// The strip straddles y 149, the level on which the articles rest.
    /// </summary>
    static void PaintShadow(Painter painter, float left, float right) =>
        painter.Fill(new SKRect(left, 146, right, 152), Colours.Ink.Faint(0.25f), 3);

    /// <summary>
    /// The pole runs to 146 and the foot, painted over it, starts at about 141, so they join
    /// without a gap.
    /// </summary>
    static void PaintStand(Painter painter, float top)
    {
        PaintShadow(painter, 70, 130);
        painter.Line(100, top, 100, 146, Trim, 4);
        Fill(painter, "M76 149q2-8 24-8t24 8z", Trim);
    }

    void PaintJersey(Painter painter)
    {
        PaintStand(painter, 12);
        painter.Dot(new(100, 12), 10, Trim);
        // The square of 128 from x 36 is centred on the pole at 100.
        KitArt.DrawJersey(painter.Canvas, SKRect.Create(36, 8, 128, 128), Kit);
        Print(painter, 100, 72, 17);
    }

    void PaintShorts(Painter painter)
    {
        PaintStand(painter, 12);
        Stroke(painter, "M60 22l40-10 40 10", Trim, 3);
        KitArt.DrawShorts(painter.Canvas, SKRect.Create(42, 16, 116, 116), Kit);
        // The two clips lie 32.5 either side of the middle and are painted after the shorts, so
        // that they seem to grip the waistband.
        painter.Fill(SKRect.Create(64, 19, 7, 13), Steel, 2);
        painter.Fill(SKRect.Create(129, 19, 7, 13), Steel, 2);
        // Printed right of the middle, on one leg, and smaller than on the jersey to suit the
        // narrower cloth.
        Print(painter, 127, 86, 12);
    }

    void PaintHelmet(Painter painter)
    {
        PaintStand(painter, 70);
        // Straps and lower rim come before the shell, which hides their upper ends.
        Stroke(painter, "M62 88l46 30 20-32M108 118l10 13", Trim, 4);
        painter.Fill(SKRect.Create(102, 112, 12, 10), Steel, 3);
        Fill(painter, "M30 82l8 16q26 8 50-2q16-8 34-4l54 2 4-14z", Trim);
        Solid(painter, "M14 74l14-8-6-10 18-4C60 24 100 14 130 22C164 30 186 56 186 84l-62 1q-20-3-38 4q-30 8-56-2z", Kit.Jersey1, () =>
        {
            // Runs from x 0 to 200, wider than the shell; the clip in Solid trims it.
            Fill(painter, "M0 72Q60 80 100 70T200 76v30H0z", Kit.Jersey2);
            Fill(painter, "M140 10q34 34 24 90h40V10z", Shade);
            Stroke(painter, "M60 41Q90 22 124 28", Gleam, 3);
        });
        // The vents are painted after Solid has returned, so they lie over the shell's details and
        // its outline.
        Fill(painter, "M42 62q10-14 30-18q-6 14-30 18zM78 46q18-14 42-11q-14 12-42 11zM128 36q22 3 36 20q-24-3-36-20z"
            + "M62 66q14-13 36-12q-12 12-36 12zM148 60q18 0 28 13q-19-1-28-13z", Trim);
        Print(painter, 122, 61, 13);
    }

    void PaintCap(Painter painter)
    {
        PaintShadow(painter, 24, 186);
        Solid(painter, "M22 138C18 84 48 48 90 48C130 48 152 80 152 124Q96 154 22 138z", Kit.Jersey1, () =>
        {
            // The same curve is stroked twice, 20 wide and then 5 in white, which leaves 7.5 of
            // the second colour on either side.
            Stroke(painter, "M80 44Q128 66 126 140", Kit.Jersey2, 20);
            Stroke(painter, "M80 44Q128 66 126 140", Colours.White, 5);
            Stroke(painter, "M84 48Q46 76 48 142", Shade, 1.5f);
            Stroke(painter, "M18 135Q96 151 156 119", Shade, 9);
            Stroke(painter, "M33 98q5-24 24-36", Gleam, 3);
            Fill(painter, "M118 40q32 40 24 100h30V40z", Shade);
        });
        // The peak follows the crown because it overlaps the crown's lower front.
        Solid(painter, "M84 141q40-2 68-21q26 6 38 22q-52 14-106-1z", Kit.Jersey2, () =>
            Stroke(painter, "M98 141q44 9 82-1", Gleam, 1.5f));
        Print(painter, 78, 108, 20);
    }

    void PaintBottles(Painter painter)
    {
        // The outline stands on y 0 and is centred on x 0, so moving the origin to the counter
        // places it, and scaling leaves its base there.
        const string Bottle = "M-16 0q-8 0-8-8v-72q0-5 4-9q2-3 0-6q-4-3-4-8q0-7 6-8h36q6 1 6 8q0 5-4 8q-2 3 0 6q4 4 4 9v72q0 8-8 8z";
        PaintShadow(painter, 46, 156);
        // The right-hand bottle is a tenth smaller and has body and lid colours exchanged.
        foreach (var (x, scale, body, lid) in new[] { (128, 0.9f, Kit.Jersey2, Kit.Jersey1), (76, 1, Kit.Jersey1, Kit.Jersey2) })
        {
            using var saved = painter.Save();
            painter.Canvas.Translate(x, 149);
            painter.Canvas.Scale(scale);
            Solid(painter, "M-5-124v-8h-2v-6H7v6H5v8z", Trim);
            Solid(painter, Bottle, body, () =>
            {
                // The pattern is drawn with this bottle's own two colours, or on the exchanged one
                // it would be in the wrong order. The lid-coloured lines meet its upper and lower
                // edges.
                KitArt.DrawJerseyCloth(painter.Canvas, new(-24, -74, 24, -16), Kit with { Jersey1 = body, Jersey2 = lid });
                painter.Fill(new SKRect(-24, -77, 24, -74), lid);
                painter.Fill(new SKRect(-24, -16, 24, -13), lid);
                painter.Fill(new SKRect(12, -112, 24, 0), Shade);
                Stroke(painter, "M-18-80v70", Gleam, 3);
            });
            Solid(painter, "M-19-110v-9q0-4 5-5l14-2 14 2q5 1 5 5v9z", lid, () =>
                Stroke(painter, "M-12-119v7m8-7v7m8-7v7m8-7v7", Shade, 2));
            Print(painter, 0, -45, 15);
        }
    }

    void PaintFeedBag(Painter painter)
    {
        const string Strap = "M48 74L92 14q8-9 16 0l44 60";
        PaintShadow(painter, 36, 164);
        // A wide dark stroke under one 2 narrower leaves an edge of 1 on either side of the strap.
        Stroke(painter, Strap, Trim, 7);
        Stroke(painter, Strap, Kit.Jersey2, 5);
        // The contents reach down to 76 and are painted before the bag, whose front begins higher
        // and hides their lower ends.
        Solid(painter, "M108 76q2-22 22-32l3-5 4 3-2 5q-8 12-7 29z", Colours.Rgb(0xF0C04A));
        Solid(painter, "M68 76l-6-26 17-4 8 30z", Steel, () => Stroke(painter, "M60 60l26-6", Colours.Red, 7));
        Solid(painter, "M42 68q58 8 116 0l4 72q0 9-9 9H47q-9 0-9-9z", Kit.Jersey1, () =>
        {
            KitArt.DrawJerseyCloth(painter.Canvas, new(36, 66, 164, 150), Kit);
            Stroke(painter, "M40 71q60 8 120 0", Kit.Jersey2, 10);
            Fill(painter, "M140 60q8 50-2 92h30V60z", Shade);
        });
        painter.Dot(new(100, 77), 6, Steel);
        Print(painter, 100, 112, 28);
    }

    void PaintGlasses(Painter painter)
    {
        const string Arms = "M20 54l26-26q8-6 16 2M180 54l-26-26q-8-6-16 2";
        PaintStand(painter, 80);
        // Edged like the bag's strap: 8 under 6 leaves 1 of dark on each side.
        Stroke(painter, Arms, Trim, 8);
        Stroke(painter, Arms, Kit.Jersey2, 6);
        // Both lenses are one outline with a notch for the nose. The notch's top is near y 80,
        // where the stand's pole begins.
        Solid(painter, "M16 54Q100 42 184 54l-6 36q-4 18-26 20l-26 1q-8 0-12-10l-8-17q-6-7-12 0l-8 17q-4 10-12 10l-26-1q-22-2-26-20z", Lens,
            () =>
            {
                // A reflected skyline and slanting streaks of light, all cut off at the lens edge
                // by Solid.
                Fill(painter, "M0 92l34-16 22 10 30-20 40 22 28-14 46 20v30H0z", Colours.Blue);
                Stroke(painter, "M62 44l-26 70M158 44l-26 70", Colours.Sky.Faint(0.3f), 14);
                Stroke(painter, "M78 44l-26 70M174 44l-26 70", Colours.Sky.Faint(0.3f), 4);
            });
        Stroke(painter, "M87 101l8-18q5-6 10 0l8 18", Trim, 5);
        Solid(painter, "M12 50Q100 34 188 50l-4 24-6-15Q100 48 22 59l-6 15z", Kit.Jersey1, () =>
            Stroke(painter, "M28 50Q56 46 76 45", Gleam, 2));
        Print(painter, 100, 49, 10);
    }

    void PaintShoes(Painter painter)
    {
        PaintShadow(painter, 12, 190);
        // The far shoe is drawn first, raised by 34 and turned about a point near its toe so that
        // the heel lifts. The block ends before the near shoe, which needs the untransformed
        // canvas.
        using (painter.Save())
        {
            painter.Canvas.Translate(2, -34);
            painter.Canvas.RotateDegrees(14, 180, 150);
            PaintShoe(painter);
        }
        PaintShoe(painter);
    }

    void PaintShoe(Painter painter)
    {
        // Sole blocks and lining come first, since the upper painted next covers parts of them.
        Fill(painter, "M18 130l3 19h20l5-16zM116 140l4 9h30l5-9z", Colours.Red);
        Fill(painter, "M22 76q20-6 54-4l-8 22H34z", Trim);
        Solid(painter, "M14 128q-6-26 6-54q6-3 10 4q18 22 40 2l6-12q6-3 12 6q26 24 66 34q34 7 34 22v6l-60 6z", Kit.Jersey1, () =>
        {
            Fill(painter, "M0 96q30 4 46 44H0zM150 100q-8 18 6 44h40v-44z", Kit.Jersey2);
            Stroke(painter, "M92 76L78 100l32-12-6 22 26-10", Trim, 1.5f);
            Stroke(painter, "M10 124q50-2 80 6t100-2", Shade, 10);
            Stroke(painter, "M160 114q14 3 20 9M21 84q-3 8-4 18", Gleam, 2.5f);
        });
        Stroke(painter, "M15 129q40 0 70 7q50 11 102-2", Trim, 7);
        painter.Dot(new(78, 100), 13, Steel, Trim, 3.5f);
        painter.Dot(new(104, 110), 12, Steel, Trim, 3.5f);
        Print(painter, 57, 115, 11);
    }

    /// <summary>On a white patch, so that it reads on any kit.</summary>
    void Print(Painter painter, float x, float y, float size)
    {
        // The patch grows with the text, and the text is not shrunk to fit. At size 20 the patch
        // is 14 wider than the word, 24 high and rounded by 4.
        var style = Styles.Display.Sized(size);
        var patch = SKRect.Create(x, y, 0, 0).Centred(painter.Width(abbreviation, style) + size * 0.7f, size * 1.2f);
        painter.Fill(patch, Colours.White, size / 5);
        painter.Text(abbreviation, style, Colours.Ink, x, y, Align.Centre);
    }
}
