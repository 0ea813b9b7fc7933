/*
 * Paints a rider in layers from back to front, in the units of the face's own box, where x = 0 is
 * the middle of the face. Draw clips to the frame, lays the ground and maps the crop's view onto
 * the place; DrawCutOut does only the mapping. Both then hand over to DrawRider, which takes all
 * measures from one Likeness, so neck, jersey, head and helmet fit each other.
 */
using static Musette.Game.Avatars.Outline;
using static Musette.Game.Avatars.Sketching;

namespace Musette.Game.Avatars;

public enum PortraitCrop
{
    /// <summary>The head in a disc, for lists.</summary>
    Round,

    /// <summary>Head and shoulders before mountains, for cards. In a wide place the rider leaves room on the left.</summary>
    Large,

    /// <summary>The head in a helmet, in a rounded square.</summary>
    Race,
}

/// <summary>Draws a rider's portrait in a club's kit.</summary>
public static class PortraitArt
{
    const float RaceRadius = 6;

    /// <summary>How much of the spare width of a large portrait lies left of the rider.</summary>
    const float RoomOnTheLeft = .8f;

    static readonly SKColor Plain = new(0xFFD9CBAB), StrapColour = new(0xFF23242B);
    /// <summary>
    /// In a square place the round view ends at y 154 and the race view at 150, about where the
    /// collar begins (153); only the large one, down to 206, shows the jersey.
    /// </summary>
    static readonly SKRect RoundView = SKRect.Create(-64, 26, 128, 128), LargeView = SKRect.Create(-94, 18, 188, 188);
    static readonly SKRect RaceView = SKRect.Create(-64, 22, 128, 128);

    // The landscape lies in a box of 100 x 100 that is stretched over the place.
    static readonly Outline Peaks =
        Polygon((0, 62), (14, 50), (24, 59), (40, 31), (58, 54), (72, 44), (88, 24), (100, 38), (100, 100), (0, 100));

    static readonly Outline Slope =
        From(0, 82).Curve((14, 72), (30, 72), (50, 78)).Curve((68, 83), (84, 80), (100, 72)).Line((100, 100), (0, 100));

    /// <summary>
    /// One vent in the middle and two mirrored pairs. The side's sign turns both x and the tilt, so
    /// the tops lean towards the middle.
    /// </summary>
    static readonly Outline[] Vents =
    [
        Oval(0, 47, 3.8, 12),
        .. Sides.SelectMany(side => new[] { Oval(side * 18, 50, 3.6, 11, side * -14), Oval(side * 30, 59, 2.8, 8.5, side * -20) }),
    ];

    public static void Draw(SKCanvas canvas, SKRect place, Avatar avatar, Kit kit, PortraitCrop crop)
    {
        // Disposing this goes back to the count saved here, which also closes the layer opened
        // below; that one needs no Restore of its own.
        using var restore = new SKAutoCanvasRestore(canvas);
        var side = Math.Min(place.Width, place.Height);
        using var frame = new SKRoundRect(place, crop switch { PortraitCrop.Round => side / 2, PortraitCrop.Race => RaceRadius, _ => 0 });
        canvas.ClipRoundRect(frame, antialias: true);
        // A layer takes the soft edge of the frame once; without it every shape that crosses the edge would darken it.
        canvas.SaveLayer(place, null);
        canvas.DrawColor(crop == PortraitCrop.Round ? Plain : Colours.Sky, SKBlendMode.SrcOver);
        if (crop == PortraitCrop.Large)
        {
            canvas.Fill(Peaks.Scaled(place.Width / 100, place.Height / 100).Moved(place.Left, place.Top), Colours.Ridge);
            canvas.Fill(Slope.Scaled(place.Width / 100, place.Height / 100).Moved(place.Left, place.Top), Colours.Hill);
            // The landscape above needed the whole place; from here on it is the rider's square,
            // set on the bottom edge. A place of 400 x 212 has 188 to spare, so the square starts
            // 150.4 from the left.
            place = SKRect.Create(place.Left + (place.Width - side) * RoomOnTheLeft, place.Bottom - side, side, side);
        }
        using var view =
            canvas.Showing(crop switch { PortraitCrop.Round => RoundView, PortraitCrop.Race => RaceView, _ => LargeView }, place);
        DrawRider(canvas, new(avatar), kit, helmet: crop == PortraitCrop.Race);
    }

    /// <summary>Head and shoulders in a helmet, without a ground, for a picture of several.</summary>
    public static void DrawCutOut(SKCanvas canvas, SKRect place, Avatar avatar, Kit kit)
    {
        // Showing scales and centres but does not clip, so the jersey, painted down to y 214, runs
        // on below the view's end at 206.
        using var view = canvas.Showing(LargeView, place);
        DrawRider(canvas, new(avatar), kit, helmet: true);
    }

    /// <summary>
    /// The order of the calls is the depth: each layer hides the raw edges of the one before, such
    /// as the top of the neck under the head.
    /// </summary>
    static void DrawRider(SKCanvas canvas, Likeness face, Kit kit, bool helmet)
    {
        var hair = new Haircut(face);
        var head = new FaceArt(canvas, face);
        // A using statement accepts null, so without a helmet the hair is drawn unclipped.
        using (helmet ? canvas.Inside(BelowHelmet(face)) : null)
            hair.DrawBehind(canvas);
        DrawNeck(canvas, face);
        DrawJersey(canvas, face, kit);
        if (!hair.HidesEars)
            head.DrawEars();
        head.DrawHead();
        using (canvas.Inside(face.Head))
        {
            // The helmet later covers all of this but a rim: the shell's front edge at y 68 casts
            // its shadow down to 73.
            if (helmet)
                canvas.Fill(Shell(face).Moved(1, 5), face.CastShadow);
            else
                hair.DrawShadow(canvas);
        }
        head.DrawFeatures();
        using (helmet ? canvas.Inside(BelowHelmet(face)) : null)
            hair.DrawFront(canvas);
        if (helmet)
            DrawHelmet(canvas, face, kit);
    }

    static void DrawNeck(SKCanvas canvas, Likeness face)
    {
        var neck = Box(-face.NeckW, 118, 2 * face.NeckW, 58);
        canvas.Fill(neck, face.Skin);
        using var inside = canvas.Inside(neck);
        // The head's own outline, moved right and down, is the chin's shadow; the clip keeps it on
        // the neck. The box after it leaves a strip 7 wide along the right side.
        canvas.Fill(face.Head.Moved(4, 9), face.Shade);
        canvas.Fill(Box(face.NeckW - 7, 110, 20, 70), face.Shade);
    }

    static void DrawJersey(SKCanvas canvas, Likeness face, Kit kit)
    {
        var neck = face.NeckW;
        var shoulder = face.Woman ? 60 : 70;
        // The right half from the collar over the shoulder to the bottom; AndBack adds the left.
        // Its widest x, shoulder + 8, is also the edge of the cloth below, so change them
        // together.
        var body = From(0, 171).Curve((neck / 2, 171), (neck, 167), (neck + 5, 160)).Curve((36, 169), (shoulder - 8, 171), (shoulder, 184))
            .Curve((shoulder + 6, 194), (shoulder + 8, 204), (shoulder + 8, 214)).AndBack();
        using (canvas.Inside(body))
        {
            KitArt.DrawJerseyCloth(canvas, new(-shoulder - 8, 152, shoulder + 8, 214), kit);
            canvas.Fill(From(26, 150).Curve((34, 176), (34, 196), (28, 214)).Line((84, 214), (84, 150)), Shadow.Faint(.13f));
        }
        // First the inner edge up to the side of the neck, then the outer edge back to the middle.
        // It ends at y 173.4, below the body's top at 171, so that no skin shows between them.
        var collar = From(0, 164.3).Curve((neck / 2, 164.3), (neck - 2.5, 160.5), (neck - .5, 153))
            .Curve((neck + 1, 155), (neck + 3, 157), (neck + 6, 159.5)).Curve((neck + 2.5, 169), (neck / 2 + 2, 173.4), (0, 173.4));
        canvas.Fill(collar.AndBack(), KitArt.CollarColour(kit).Towards(Shadow, .08f));
        canvas.Stroke(Polygon((0, 165.5), (0, 214)), Shadow.Faint(.42f), 1.6);
    }

    /// <summary>
    /// The corner knots keep the rim pointed at the temples, at y 82. BelowHelmet starts higher
    /// there, at 76 to 78, so hair reaches under the rim without a gap; move one only with the
    /// other.
    /// </summary>
    static Outline Shell(Likeness face)
    {
        var w = face.HeadW;
        return Symmetric((0, 23.5), (w * .72 + 2, 35), (w + 6, 62), Knot.Corner(w + 4.5, 82), (w * .62, 72), (0, 68));
    }

    /// <summary>Where hair can come out from under the helmet.</summary>
    static Outline BelowHelmet(Likeness face) =>
        From(0, 84).Line((face.HeadW - 8, 84), (face.HeadW - 4, 76), (face.HeadW + 4, 78), (face.HeadW + 26, 130), (80, 214)).AndBack();

    static void DrawHelmet(SKCanvas canvas, Likeness face, Kit kit)
    {
        // The strap is the head's outline, slightly narrowed. The clip drops the part over the
        // skull, and the shell, painted next, covers the upper ends.
        using (canvas.Inside(BelowHelmet(face)))
            canvas.Stroke(face.Head.Scaled(.98, 1), StrapColour, 2, closed: true);

        var shell = Shell(face);
        canvas.Fill(shell, kit.Jersey2);
        // The stripe and the shade overshoot the shell, and this clip trims them to its edge.
        using var inside = canvas.Inside(shell);
        canvas.Fill(Polygon((-8, 20), (-12, 74), (12, 74), (8, 20)), kit.Jersey1);
        canvas.Fill(From(18, 20).Curve((30, 40), (30, 60), (27, 84)).Line((60, 84), (60, 20)), Shadow.Faint(.16f));
        foreach (var vent in Vents)
            canvas.Fill(vent, Shadow.Faint(.72f));
    }
}
