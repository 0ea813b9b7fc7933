/*
 * Paints a board on two posts, which Backdrop scales and stands on the road. The constructor
 * decides everything: with a brand it prepares a logo and colours, without one it keeps the ink
 * defaults and turns on the ghost look.
 */
using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>A sponsor's board at the roadside; without a brand, one that is still to let.</summary>
public sealed class Hoarding : Backdrop
{
    static readonly SKRect Board = new(0, 0, 300, 104);

    readonly BrandLogo? logo;
    readonly (SKColor Main, SKColor Accent) colours = (Colours.Ink, Colours.Ink3);

    public Hoarding(Brand? brand)
    {
        IsGhost = brand is null;
        if (brand is not null)
        {
            logo = new(brand) { LogoAlign = Align.Centre };
            colours = BrandLogo.ColoursOf(brand);
        }
    }

    protected override SKRect View => new(-10, -6, 310, 140);

    protected override void PaintSubject(Painter painter)
    {
        Stroke(painter, "M44 100v32M256 100v32", Colours.Ink2, 6);
        Stroke(painter, "M32 133h24M244 133h24", Colours.Ink, 4);
        // Cuts the coloured strips to the board's rounded corners.
        using var clip = painter.Clip(Board, 6);
        painter.Fill(Board, Colours.White);
        painter.Fill(Board.BottomPart(16), colours.Main);
        Fill(painter, "M214 88h40l-12 16h-40zM262 88h12l-12 16h-12z", colours.Accent);
        painter.Edge(Board, colours.Main, 3, 6);
        // The box ends at 76, clear of the strip that starts at 88. Without a brand the board
        // stays blank.
        logo?.PaintIn(painter, new(20, 16, 280, 76));
    }
}
