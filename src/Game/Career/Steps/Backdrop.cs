/*
 * Paints a landscape of SVG outlines over a sky, from the far ridge to the near hillside, so the
 * order of Land decides what covers what. The art is scaled to cover the bounds and clipped to
 * their rounded corners.
 */
namespace Musette.Game.Career;

/// <summary>Mountains and a hillside, for whatever a step wants to show off.</summary>
sealed class Backdrop : Stack
{
    // In a box of 800 x 400 that stands on the lower edge and keeps its shape.
    const float ArtWidth = 800, ArtHeight = 400;

    static readonly (string Path, SKColor Colour)[] Land =
    [
        ("M0 210L70 150l50 34L215 70l75 92 46-30 70 66L505 96l44 40L630 44l92 110 34-24 44 40V400H0z", Colours.Sky.Towards(Colours.Ridge, 0.55f)),
        ("M215 70l34 42-21-9-12 19-14-17-24 9zM630 44l40 48-24-10-15 22-16-19-29 9z", Colours.Card),
        ("M0 262L96 196l74 50 88-58 112 82 86-46 76 40 118-86 90 62 60-26V400H0z", Colours.Ridge),
        ("M0 306Q130 262 290 294T560 296 800 262V400H0z", Colours.Hill),
        ("M0 366Q220 316 440 350T800 334V400H0z", Colours.Hill.Towards(Colours.Card, 0.35f)),
    ];

    public Backdrop(params IEnumerable<Widget?> shown) : base(shown) => Radius = 8;

    protected override bool FillsHeight => true;

    protected override void Paint(Painter painter)
    {
        using var clip = painter.Clip(Bounds, Radius);
        painter.Fill(Bounds, Colours.Sky);
        // The last transform applies first to a point: the middle of the art's lower edge, (400,
        // 400), moves to the origin, is scaled, and lands at the middle of the lower bound.
        painter.Canvas.Translate(Bounds.MidX, Bounds.Bottom);
        // The larger ratio leaves no gap: in bounds of 400 x 400 the ratios are 0.5 and 1, so the
        // scale is 1 and 200 are cut off at each side.
        painter.Canvas.Scale(Math.Max(Bounds.Width / ArtWidth, Bounds.Height / ArtHeight));
        painter.Canvas.Translate(-ArtWidth / 2, -ArtHeight);
        foreach (var (outline, colour) in Land)
        {
            using var path = SKPath.ParseSvgPathData(outline);
            painter.Fill(path, colour);
        }
    }
}
