/*
 * Paints layered hills or mountains from path outlines drawn in a space of 800 by 400. Scenery
 * selects the set, and PaintLand fits it to a box and fills the layers in order, so nearer ones
 * cover farther ones. Backdrop builds on this by passing a shorter box and painting a road and a
 * subject afterwards.
 */
namespace Musette.Game.Look;

/// <summary>A landscape behind whatever is to be shown off.</summary>
public class Panorama : Stack
{
    public enum Land { Hills, Peaks, Plain }

    const float ArtWidth = 800, ArtHeight = 400;

    // From far to near. A narrow widget shows the middle, a wide one stretches it.
    static readonly Dictionary<Land, (string Outline, SKColor Colour)[]> Skylines = new()
    {
        [Land.Hills] =
        [
            ("M0 232Q112 152 240 208T496 176 800 200V400H0z", Colours.Ridge),
            ("M0 320Q200 248 416 304T800 272V400H0z", Colours.Hill),
        ],
        [Land.Peaks] =
        [
            ("M0 210L70 150l50 34L215 70l75 92 46-30 70 66L505 96l44 40L630 44l92 110 34-24 44 40V400H0z",
                Colours.Sky.Towards(Colours.Ridge, 0.55f)),
            ("M215 70l34 42-21-9-12 19-14-17-24 9zM630 44l40 48-24-10-15 22-16-19-29 9z", Colours.Card),
            ("M0 262L96 196l74 50 88-58 112 82 86-46 76 40 118-86 90 62 60-26V400H0z", Colours.Ridge),
            ("M0 306Q130 262 290 294T560 296 800 262V400H0z", Colours.Hill),
            ("M0 366Q220 316 440 350T800 334V400H0z", Colours.Hill.Towards(Colours.Card, 0.35f)),
        ],
        [Land.Plain] =
        [
            ("M0 288Q160 256 352 284T800 264V400H0z", Colours.Ridge),
            ("M0 336Q400 316 800 340V400H0z", Colours.Hill),
        ],
    };

    public Panorama(params IEnumerable<Widget?> shown) : base(shown) => Radius = 6;

    /// <summary>In the paper's colours: for what the club does not have.</summary>
    public bool IsGhost { get; init; }

    /// <summary>
    /// Subclasses override this to choose their landscape; the value must be a key of Skylines.
    /// </summary>
    protected virtual Land Scenery => Land.Peaks;

    protected override bool FillsHeight => true;

    protected static void Fill(Painter painter, string shape, SKColor colour)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        painter.Fill(path, colour);
    }

    protected override void Paint(Painter painter) => PaintLand(painter, Bounds);

    /// <summary>
    /// The box sets the size of the art, while the clip follows the widget's own rounded Bounds.
    /// </summary>
    protected void PaintLand(Painter painter, SKRect box)
    {
        using var clip = painter.Clip(Bounds, Radius);
        painter.Fill(box, IsGhost ? Colours.Paper : Colours.Sky);
        painter.Canvas.Translate(box.MidX, box.Top);
        // Height always fits; width is never scaled less than height. A box of 200 by 200 scales
        // both by 0.5 and shows the middle 200 of 400, while 800 by 200 stretches the width to 1.
        painter.Canvas.Scale(Math.Max(box.Width / ArtWidth, box.Height / ArtHeight), box.Height / ArtHeight);
        painter.Canvas.Translate(-ArtWidth / 2, 0);
        var layers = Skylines[Scenery];
        // Ghost layers darken or lighten by depth: with two layers the far one is plain Well and
        // the near one lies halfway to Line. The cast prevents integer division.
        foreach (var (depth, (outline, colour)) in layers.Index())
            Fill(painter, outline, IsGhost ? Colours.Well.Towards(Colours.Line, (float)depth / layers.Length) : colour);
    }
}
