/*
 * Paints a club's jersey and shorts, either as outlined badges or as plain rectangles of cloth.
 * Both kinds end in DrawCloth, which lays down the base colour and then the shapes that the kit's
 * pattern number selects from a table. The badge methods first map the pattern box to the wanted
 * place, clip to the garment, paint the cloth with its trim and shade, and add the outline after
 * the clip has ended. The outlines are built once as static fields and shared by all calls. Each
 * method restores the canvas before it returns.
 */
using static Musette.Game.Avatars.Outline;
using static Musette.Game.Avatars.Sketching;

namespace Musette.Game.Avatars;

/// <summary>Draws jerseys and shorts. All shapes lie in a box of 100 x 100, so badge, portrait and rider wear the same patterns.</summary>
public static class KitArt
{
    /// <summary>
    /// Positions in the jersey table below; they have to change with it if patterns are moved.
    /// </summary>
    const int Plain = 0, Halves = 4, Yoke = 7;
    const double EdgeWidth = 1.4;

    static readonly SKRect PatternBox = SKRect.Create(100, 100);
    static readonly SKColor Edge = Colours.Ink.Faint(.28f);

    /// <summary>
    /// The stored pattern number is the index, so reordering would change the jerseys of existing
    /// clubs. A new entry also needs a higher JerseyPatterns in Kit, or FromStored turns its number
    /// into 0.
    /// </summary>
    static readonly Outline[][] JerseyPatterns =
    [
        [],
        [Box(0, 40, 100, 20), Box(0, 63.5, 100, 3)],                                                        // chest band
        [.. Enumerable.Range(0, 6).Select(i => Box(6 + 16 * i, 0, 8, 100))],                                // stripes
        [Polygon((0, 8), (22, 0), (100, 72), (100, 100), (92, 100), (0, 26))],                              // sash
        [Box(50, 0, 50, 100)],                                                                              // halves
        [.. Enumerable.Range(0, 4).Select(i => Box(0, 16 + 22 * i, 100, 11))],                              // hoops
        [Chevron(0, 100, top: 22, drop: 30, height: 20), Chevron(0, 100, top: 50, drop: 30, height: 6)],    // chevron
        [Centred(From(-50, 0).Line((-50, 34)).Curve((-30, 36), (-12, 44), (0, 56)))],                       // yoke
        [.. from row in Enumerable.Range(0, 7) from column in Enumerable.Range(0, 6) select Diamond(row, column)],
        [.. Enumerable.Range(0, 9).Select(Ray)],
    ];

    /// <summary>
    /// Indexed like the jerseys. The middle at 50 separates the legs, which is why the last pattern
    /// has one chevron on each side of it.
    /// </summary>
    static readonly Outline[][] ShortsPatterns =
    [
        [],
        BothSides(Polygon((50, 0), (30, 0), (35, 100), (50, 100))),                                         // side panels
        [Box(0, 80, 100, 20)],                                                                              // hem band
        [Box(0, 56, 100, 9), Box(0, 72, 100, 9)],                                                           // two hoops
        BothSides(Polygon((50, 34), (0, 100), (50, 100))),                                                  // slant
        [Box(50, 0, 50, 100)],                                                                              // halves
        [Chevron(0, 50, top: 58, drop: 20, height: 16), Chevron(50, 100, top: 58, drop: 20, height: 16)],   // chevron
    ];

    /// <summary>
    /// Only the right half is given, with x counted from the middle: neck, shoulder, sleeve, flank
    /// and hem.
    /// </summary>
    static readonly Outline Jersey = Centred(From(0, 12.8).Curve((5, 12.8), (10, 11.5), (12, 9)).Line((24, 13))
        .Curve((28, 15), (30, 17), (32, 21)).Line((47, 45), (32, 54), (27, 46), (27, 93)).Curve((22.5, 95), (11, 96), (0, 96)));

    static readonly Outline[] Cuffs = BothSides(Polygon((27, 46), (32, 55), (48, 46), (43, 37), (29, 45)));
    static readonly Outline Hem = From(22, 100).Line((78, 100), (78, 88)).Curve((68, 92), (32, 92), (22, 88));
    static readonly Outline JerseyShade = From(60, 0).Line((100, 0), (100, 100), (60, 100)).Curve((70, 70), (70, 40), (60, 0));

    static readonly Outline Collar =
        From(36.5, 8.5).Curve((42, 16.5), (58, 16.5), (63.5, 8.5)).Line((59.5, 5.5)).Curve((55, 9), (45, 9), (40.5, 5.5));

    /// <summary>
    /// The half ends at (0, 44), above the bottom of the legs, so the mirrored outline gets its gap
    /// between them.
    /// </summary>
    static readonly Outline Shorts =
        Centred(From(0, 9).Curve((12, 9), (24, 8), (34, 6)).Line((45, 88)).Curve((34, 94), (16, 95), (6, 91)).Line((0, 44)));

    static readonly Outline ShortsShade = From(86, 0).Line((100, 100), (80, 100)).Curve((86, 60), (84, 30), (76, 0));
    static readonly Outline Waistband = From(14, 0).Line((86, 0), (86, 12)).Curve((64, 16), (36, 16), (14, 12));

    /// <summary>The jersey as a badge, as large as fits the place.</summary>
    public static void DrawJersey(SKCanvas canvas, SKRect place, Kit kit, SKColor? edge = null)
    {
        using var view = canvas.Showing(PatternBox, place);
        using (canvas.Inside(Jersey))
        {
            DrawJerseyCloth(canvas, PatternBox, kit);
            // A plain jersey has cuffs and hem in the second colour, a yoke only the cuffs; the
            // other patterns keep both in the base colour.
            foreach (var cuff in Cuffs)
                canvas.Fill(cuff, kit.JerseyPattern is Plain or Yoke ? kit.Jersey2 : kit.Jersey1);
            canvas.Fill(Hem, kit.JerseyPattern is Plain ? kit.Jersey2 : kit.Jersey1);
            canvas.Fill(JerseyShade, Shadow.Faint(.10f));
        }
        // From here on the garment no longer clips. Inside it, the outer half of the outline would
        // be cut away.
        canvas.Stroke(Polygon((50, 13), (50, 40)), Shadow.Faint(.35f), EdgeWidth);
        canvas.Stroke(Jersey, edge ?? Edge, EdgeWidth, closed: true);
        canvas.Fill(Collar, kit.Jersey2);
    }

    public static void DrawShorts(SKCanvas canvas, SKRect place, Kit kit, SKColor? edge = null)
    {
        using var view = canvas.Showing(PatternBox, place);
        using (canvas.Inside(Shorts))
        {
            DrawShortsCloth(canvas, PatternBox, kit);
            // Shade and waistband are translucent layers over the cloth, so they suit any colour
            // and must follow it.
            canvas.Fill(ShortsShade, Shadow.Faint(.14f));
            canvas.Fill(Waistband, Shadow.Faint(.18f));
        }
        canvas.Stroke(Shorts, edge ?? Edge, EdgeWidth, closed: true);
    }

    /// <summary>Base colour and pattern alone, stretched over the whole place: the texture of a rider on the road.</summary>
    public static void DrawJerseyCloth(SKCanvas canvas, SKRect place, Kit kit) =>
        DrawCloth(canvas, place, JerseyPatterns.ElementAtOrDefault(kit.JerseyPattern), kit.Jersey1, kit.Jersey2);

    /// <summary>
    /// A number outside the table gives null, which DrawCloth paints as cloth without a pattern.
    /// </summary>
    public static void DrawShortsCloth(SKCanvas canvas, SKRect place, Kit kit) =>
        DrawCloth(canvas, place, ShortsPatterns.ElementAtOrDefault(kit.ShortsPattern), kit.Shorts1, kit.Shorts2);

    /// <summary>Where the pattern covers the shoulders, the collar of a portrait stands out in the base colour.</summary>
    internal static SKColor CollarColour(Kit kit) => kit.JerseyPattern is Halves or Yoke ? kit.Jersey1 : kit.Jersey2;

    static void DrawCloth(SKCanvas canvas, SKRect place, Outline[]? pattern, SKColor ground, SKColor dye)
    {
        using var restore = new SKAutoCanvasRestore(canvas);
        // The clip has to come before the changes of scale, as the place is given in the caller's
        // coordinates. It also limits DrawColor, which fills all of the clip.
        canvas.ClipRect(place);
        canvas.DrawColor(ground, SKBlendMode.SrcOver);
        // Moving before scaling keeps the location itself unscaled. For a place at (20, 10) of 50
        // x 200, the pattern point (50, 50) lands on (45, 110).
        canvas.Translate(place.Location);
        canvas.Scale(place.Width / PatternBox.Width, place.Height / PatternBox.Height);
        foreach (var shape in pattern ?? [])
            canvas.Fill(shape, dye);
    }

    static Outline Centred(Outline half) => half.AndBack().Moved(50, 0);

    /// <summary>
    /// The right shape has x counted from the middle, so mirroring happens around 0 before the move
    /// to 50.
    /// </summary>
    static Outline[] BothSides(Outline right) => [.. Sides.Select(side => right.Scaled(side, 1).Moved(50, 0))];

    static Outline Chevron(double left, double right, double top, double drop, double height)
    {
        // With top 22, drop 30 and height 20 between 0 and 100, the upper edge dips to 52 at x =
        // 50 and the lower one to 72.
        var middle = (left + right) / 2;
        var bottom = top + height;
        return Polygon((left, top), (middle, top + drop), (right, top), (right, bottom), (middle, bottom + drop), (left, bottom));
    }

    /// <summary>
    /// Odd rows shift by 10, half a column, to stagger the diamonds: row 3, column 2 is centred at
    /// (50, 52).
    /// </summary>
    static Outline Diamond(int row, int column) =>
        Polygon((0, -9), (6.5, 0), (0, 9), (-6.5, 0)).Moved(column * 20 + row % 2 * 10, row * 16 + 4);

    static Outline Ray(int index)
    {
        // Nine rays and eight gaps of equal width make 17 parts of a half circle. Index 4 points
        // straight up, and the outer edges of 0 and 8 lie level. The length of 160 passes the far
        // corners of the box, about 112 away, so the clip trims the ends.
        const double Width = 180.0 / 17, Length = 160;
        var spread = Length * Math.Tan(double.DegreesToRadians(Width / 2));
        return Polygon((0, 0), (-spread, -Length), (spread, -Length)).Turned((index - 4) * 2 * Width).Moved(50, 100);
    }
}
