/*
 * Builds a hairstyle out of outlines once, in the constructor, and paints it on request in layers.
 * The sex and style of the avatar select a chain of building steps, which fill the lists of pieces
 * behind the head, pieces in front and strands, and set the properties that describe the result.
 * DrawBehind belongs before the head is painted, DrawShadow and then DrawFront after it. Within a
 * list, later pieces cover earlier ones, so the order in a chain matters where two steps feed the
 * same list. Shapes are stored for one combing direction and mirrored by Hand only when drawn.
 */
using static Musette.Game.Avatars.Knot;
using static Musette.Game.Avatars.Likeness;
using static Musette.Game.Avatars.Outline;
using static Musette.Game.Avatars.Sketching;

namespace Musette.Game.Avatars;

/// <summary>A rider's hair: pieces behind the head, a cap in front of it, and fine lines that give the cap a direction.</summary>
sealed class Haircut
{
    const double StrandWidth = 1.8;

    // Hairlines run from the right temple to the left one; x is in half head widths.
    static readonly Knot[] High = [(.9, 88), (.86, 74), (.62, 63), (.2, 61), (-.2, 61), (-.62, 63), (-.86, 74), (-.9, 88)];
    static readonly Knot[] Short = [(.93, 92), (.88, 76), (.7, 65), (.3, 62.5), (0, 64), (-.3, 62.5), (-.7, 65), (-.88, 76), (-.93, 92)];
    /// <summary>
    /// A Corner keeps its point where the other knots are joined smoothly; here it marks the
    /// parting in the middle.
    /// </summary>
    static readonly Knot[] Middle = [(.96, 102), (.84, 82), (.5, 68), Corner(0, 58), (-.5, 68), (-.84, 82), (-.96, 102)];

    static readonly Knot[] Curtains =
        [(.92, 90), (.84, 79), Corner(.5, 76), (.3, 68), Corner(.1, 60), (-.15, 68), Corner(-.46, 77), (-.84, 80), (-.92, 90)];

    static readonly Knot[] Parted =
        [(.93, 94), (.88, 78), (.8, 68), Corner(.52, 60), (.1, 70), (-.4, 73), (-.78, 74), (-.9, 82), (-.93, 94)];

    static readonly Knot[] Fringe =
    [
        (.93, 96), (.86, 80), (.66, 74), Corner(.5, 77), (.3, 73), Corner(.12, 77.5), (-.12, 73), Corner(-.34, 77.5), (-.55, 73),
        (-.8, 78), (-.93, 96),
    ];

    static readonly Knot[] Messy =
    [
        (.95, 100), Corner(.86, 88), (.86, 78), Corner(.62, 68), Corner(.48, 77), Corner(.24, 66), Corner(.02, 77), Corner(-.22, 67),
        Corner(-.46, 79), Corner(-.66, 70), Corner(-.88, 84), (-.95, 100),
    ];

    /// <summary>
    /// Strands are in portrait units and are not scaled with the head, unlike the hairlines.
    /// </summary>
    static readonly Outline[] Tousled =
        [From(-14, 44).Curve((-18, 50), (-20, 56), (-20, 62)), From(8, 42).Curve((12, 48), (14, 54), (13, 60))];
    static readonly Outline[] Combed = [From(-18, 56).Curve((-12, 49), (0, 44), (14, 43)), From(-4, 57).Curve((2, 51), (12, 47), (21, 47))];
    static readonly Outline[] Down = [From(-12, 46).Curve((-16, 54), (-17, 60), (-16, 67)), From(6, 44).Curve((4, 54), (5, 60), (7, 66))];
    static readonly Outline[] Swept =
        [From(14, 52).Curve((2, 44), (-14, 44), (-25, 55)), From(10, 58).Curve((2, 53), (-10, 54), (-20, 63))];
    static readonly Outline[] Upright = [From(-6, 56).Curve((-8, 48), (-6, 40), (-2, 35)), From(6, 56).Curve((5, 48), (6, 42), (9, 37))];
    static readonly Outline[] Falling = [.. Sides.Select(side => From(3, 44).Curve((15, 50), (26, 62), (31, 78)).Scaled(side, 1))];

    static readonly Outline[] Back =
    [
        From(-20, 57).Curve((-20, 51), (-14, 44), (-7, 41)), From(-7, 56).Curve((-7, 50), (-3, 44), (3, 41)),
        From(8, 56).Curve((9, 51), (12, 47), (16, 44)),
    ];

    /// <summary>
    /// Six small arches, one around each listed point, suggest curls without outlining them.
    /// </summary>
    static readonly Outline[] Ringlets =
    [
        .. new (double X, double Y)[] { (-16, 48), (-2, 42), (13, 46), (-25, 59), (24, 58), (4, 54) }
            .Select(at => From(-3.5, 2).Curve((-3.5, -2.5), (3.5, -2.5), (3.5, 2)).Moved(at.X, at.Y)),
    ];

    readonly List<(Outline Shape, SKColor Colour)> behind = [], front = [], strands = [];
    readonly Likeness face;
    readonly SKColor hair, darker, lighter;
    readonly double w;
    readonly float fullness;

    /// <summary>
    /// The same outline as the cap, or null when the hair is shaved and casts none.
    /// </summary>
    Outline? shadow;

    public Haircut(Likeness face)
    {
        // The fields have to be set before the cut, because the building steps read the colours,
        // the head width and the fullness.
        this.face = face;
        hair = face.Hair;
        darker = face.Hair.Towards(SKColors.Black, .24f);
        lighter = face.Hair.Towards(0xFFFFF0DC, .15f);
        w = face.HeadW;
        fullness = face.Own(Quirk.Volume);
        // Zero counts as the usual direction, so Hand is never 0 and mirroring cannot flatten a
        // shape.
        Hand = face.Own(Quirk.Parting) < 0 ? -1 : 1;
        if (face.Woman)
            CutForWoman(face.Avatar.HairStyle);
        else
            CutForMan(face.Avatar.HairStyle);
    }

    /// <summary>Whether the cap hangs over the ears.</summary>
    public bool HidesEars { get; private set; }

    /// <summary>-1 for those who comb it the other way.</summary>
    public int Hand { get; }

    /// <summary>How far the cap stands off the skull; null for hair that is shaved.</summary>
    public double? Volume { get; private set; }

    /// <summary>How low the hair hangs behind the head, if it hangs.</summary>
    public double? Length { get; private set; }

    /// <summary>The colour of the skull under the cap.</summary>
    public SKColor Scalp { get; private set; }

    public void DrawBehind(SKCanvas canvas) => Fill(canvas, behind);

    public void DrawShadow(SKCanvas canvas)
    {
        // The offset follows the mirroring, so the shadow falls to the right and down for either
        // Hand. The other way round it would change sides with the parting.
        if (shadow is not null)
            canvas.Fill(shadow.Scaled(Hand, 1).Moved(1, 3.5), face.CastShadow);
    }

    public void DrawFront(SKCanvas canvas)
    {
        // Strands go last, or the cap would hide them.
        Fill(canvas, front);
        foreach (var (line, colour) in strands)
            canvas.Stroke(line.Scaled(Hand, 1), colour, StrandWidth);
    }

    void Fill(SKCanvas canvas, List<(Outline Shape, SKColor Colour)> pieces)
    {
        foreach (var (shape, colour) in pieces)
            canvas.Fill(shape.Scaled(Hand, 1), colour);
    }

    void CutForMan(HairStyle style)
    {
        // Each case calls Cap once, which sets Volume, Scalp and HidesEars. A style without a case
        // would leave no cap and these at their defaults.
        switch (style)
        {
            case HairStyle.Bald:
                // Passing a colour marks the hair as shaved. This one is mostly transparent, so
                // the skull shows through.
                Cap(volume: 0, top: 39.5, side: 90, High, hair.Faint(.13f + .09f * fullness));
                break;
            case HairStyle.Shaggy:
                Cap(volume: 4.5, top: 33, side: 96, Messy).Comb(Tousled);
                break;
            case HairStyle.Ponytail:
                behind.Add((Oval(9, 36, 11, 9, turn: 15), darker));
                Cap(volume: 1.2, top: 38, side: 90, High).Comb(Combed, darker);
                break;
            case HairStyle.Fringe:
                Cap(volume: 2.6, top: 35.5, side: 94, Fringe).Comb(Down);
                break;
            case HairStyle.SlickedBack:
                Cap(volume: 1.8, top: 34, side: 90, High).Comb(Back);
                break;
            case HairStyle.Long:
                Mullet().Cap(volume: 4.5, top: 34, side: 94, Curtains).Comb(Falling);
                break;
            case HairStyle.Cropped:
                // Opaque, yet still passed as shaved: it casts no shadow and leaves Volume null.
                Cap(volume: .4, top: 39, side: 88, Short, hair.Towards(face.Skin, .14f));
                break;
            case HairStyle.Crest:
                // Crest has to follow Cap, as both add to the front and the tuft must lie over the
                // faint sides.
                Cap(volume: .2, top: 39.3, side: 88, Short, hair.Faint(.62f)).Crest().Comb(Upright);
                break;
            case HairStyle.SideParting:
                Cap(volume: 2.4, top: 35, side: 92, Parted).Quiff().Comb(Swept);
                break;
            case HairStyle.Curls:
                // The curls come before the cap, which covers their inner halves and leaves a
                // scalloped edge.
                Curls(front, radius: 7.5 + fullness, lift: 4, lowest: 78).Cap(volume: 2, top: 37, side: 90, Short).Comb(Ringlets);
                break;
        }
    }

    void CutForWoman(HairStyle style)
    {
        // The same style values as for men, mostly cut longer. The side values above 105 hide the
        // ears, which no cut for men does.
        switch (style)
        {
            case HairStyle.Bald: // a pixie cut
                Cap(volume: 3.4, top: 34, side: 96, Parted).Comb(Swept);
                break;
            case HairStyle.Shaggy:
                Mane(beside: 6, length: 140).Cap(volume: 5, top: 33, side: 122, Messy).Comb(Tousled);
                break;
            case HairStyle.Ponytail:
                behind.Add((Smooth((12, 44), (28, 35), (43, 46), (50, 80), (49, 116), Corner(41, 142), (36, 112), (30, 78)), darker));
                Cap(volume: 1.8, top: 37, side: 92, High).Comb(Combed, darker);
                break;
            case HairStyle.Fringe:
                Mane(beside: 5, length: 142).Cap(volume: 4.2, top: 34.5, side: 124, Fringe).Comb(Down);
                break;
            case HairStyle.SlickedBack: // into a bun
                behind.Add((Oval(4, 35, 14, 11.5), darker));
                Cap(volume: 1.6, top: 38, side: 90, High).Comb(Back);
                break;
            case HairStyle.Long:
                Mane(beside: 7, length: 182).Cap(volume: 4.6, top: 34.5, side: 128, Middle).Comb(Falling);
                break;
            case HairStyle.Cropped:
                Mane(beside: 4, length: 138).Cap(volume: 3, top: 35, side: 94, Curtains).Comb(Falling);
                break;
            case HairStyle.Crest: // two plaits
                // The single strand is a dark line down the middle that carries on from the point
                // of the hairline.
                Plaits().Cap(volume: 2, top: 37, side: 100, Middle).Comb([Polygon((0, 42), (0, 54))], darker);
                break;
            case HairStyle.SideParting:
                Mane(beside: 6, length: 166).Cap(volume: 4, top: 34, side: 118, Parted).Comb(Swept);
                break;
            case HairStyle.Curls:
                // Here the curls go behind the head, so they can hang down to 128 without covering
                // the face.
                Curls(behind, radius: 12, lift: 3, lowest: 128).Cap(volume: 5, top: 35, side: 108, Short).Comb(Ringlets);
                break;
        }
    }

    /// <param name="volume">How far the cap stands off the skull.</param>
    /// <param name="top">Its highest point.</param>
    /// <param name="side">How low it comes at the temples.</param>
    /// <param name="shaved">The colour of hair too short to cast a shadow.</param>
    Haircut Cap(double volume, double top, double side, Knot[] hairline, SKColor? shaved = null)
    {
        // Both new values below are computed from the old ones before either is assigned. With
        // volume 4, top 34 and fullness .5 they become 4.6 and 33.2, so fuller hair is both wider
        // and higher.
        const double EarLobe = 105;
        (volume, top) = (volume * (1 + .3 * fullness), top - .4 * volume * fullness);
        // A positive value moves the whole hairline up and bares more forehead; a negative one
        // lowers it.
        var recede = 2.5 * face.Own(Quirk.Hairline);
        // The right side from near the crown down to the temple. The crown itself is left out,
        // because it must occur only once in the full outline.
        Knot[] half =
            [(w * .55, top + 3.6), (w * .92 + volume * .75, 56.5 - volume * .4), (w + volume, 76), Corner(w + volume * .55, side)];
        // Runs around once: up the mirrored left side, over the crown, down the right side, then
        // back along the hairline. That is why the hairlines have to go from right to left;
        // reversed, the outline would cross itself.
        var cap = Smooth(
        [
            .. Enumerable.Reverse(half).Select(knot => knot with { X = -knot.X }), (0, top), .. half,
            .. hairline.Select(knot => knot with { X = knot.X * w, Y = knot.Y - recede }),
        ]);
        front.Add((cap, shaved ?? hair));
        shadow = shaved is null ? cap : null;
        Volume = shaved is null ? volume : null;
        // Mixes skin and hair by the alpha of the shaved colour: an alpha of 51 moves the skin a
        // fifth of the way, and 255 gives the hair colour itself.
        Scalp = shaved is { } thin ? face.Skin.Towards(thin.WithAlpha(byte.MaxValue), thin.Alpha / 255f) : hair;
        HidesEars = side > EarLobe;
        return this;
    }

    /// <summary>
    /// Returns nothing and so can only end a chain.
    /// </summary>
    void Comb(Outline[] lines, SKColor? colour = null) => strands.AddRange(lines.Select(line => (line, colour ?? lighter)));

    Haircut Mane(double beside, double length)
    {
        var edge = w + beside;
        // The same quirk that moves the hairline also varies the length, by 5 for each unit: 140
        // with a quirk of -.4 ends at 138.
        var end = length + 5 * face.Own(Quirk.Hairline);
        behind.Add((Symmetric((0, 38), (w * .85, 52), (edge - 1, 84), (edge + 1, 116), (edge - 2, end - 6), Corner(w * .4, end)), darker));
        Length = end;
        return this;
    }

    Haircut Mullet()
    {
        // Flares out again at 143 after narrowing at 130. The heights are fixed, so Length is a
        // constant here.
        behind.Add((Symmetric((0, 50), (w + 3, 82), (w + 1, 112), (w - 2, 130), Corner(w + 1, 143),
            (w - 12, 147), (0, 144)), darker));
        Length = 144;
        return this;
    }

    /// <summary>A wreath of curls over the crown and down both sides.</summary>
    Haircut Curls(List<(Outline, SKColor)> layer, double radius, double lift, double lowest)
    {
        const int Steps = 10;
        // Eleven curls from temple to temple in steps of 18 degrees. With a lift of 4 the middle
        // one is centred at 40 and the outer two at 74.
        for (var i = 0; i <= Steps; i++)
        {
            var (sin, cos) = Math.SinCos(Math.PI * i / Steps);
            layer.Add((Disc(cos * (w - 1), 74 - sin * (30 + lift), radius), hair));
        }
        // Pairs down the sides, one radius apart so that they overlap, and furthest out at 96.
        // With radius 12 and lowest 128 they lie at 86, 98, 110 and 122; with radius 7.5 and
        // lowest 78 there are none.
        for (var y = 74 + radius; y < lowest; y += radius)
            layer.AddRange(Sides.Select(side => (Disc(side * (w + 2 - Math.Pow((y - 96) / 10, 2)), y, radius), hair)));
        // Fills the space between the two hanging rows down to 4 below lowest. Curls that end
        // above the cheeks skip it, as it would lie across the face.
        if (lowest > face.CheekY)
            layer.Add((Box(-w + 6, 90, 2 * w - 12, lowest - 86), hair));
        return this;
    }

    Haircut Plaits()
    {
        // Eight overlapping ovals on each side, from 104 to 174. They shrink and drift outwards,
        // and the alternating colours make the strands of the plait.
        foreach (var side in Sides)
            for (var i = 0; i < 8; i++)
                behind.Add((Oval(side * (w - 2 + i * .5), 104 + i * 10, 6.8 - i * .3, 7.4), i % 2 == 0 ? darker : hair));
        return this;
    }

    Haircut Quiff()
    {
        // Lopsided on purpose of the parting: it rises over the far side and ends in a corner near
        // it, and Hand flips it with the rest.
        front.Add((Smooth(
            Corner(w * .52, 60), (w * .6, 44), (w * .1, 31), (-w * .62, 35), (-w * .98, 54), (-w * .8, 69), (-w * .3, 68)), hair));
        return this;
    }

    Haircut Crest()
    {
        // The corners form the spikes. Unlike the quiff it keeps its size on every head, as
        // nothing is multiplied by w.
        front.Add((Smooth(
            Corner(-22, 66), (-26, 50), (-18, 36), Corner(-6, 28), Corner(-4, 31), Corner(6, 26), Corner(8, 31), Corner(17, 30),
            (25, 47), Corner(22, 66), (10, 64), Corner(0, 67), (-10, 64)), hair));
        return this;
    }
}
