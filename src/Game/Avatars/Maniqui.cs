namespace Musette.Game.Avatars;

/// <summary>The club's kit with its sponsors' logos: on the chest, the belly, the sleeves and each leg.</summary>
public sealed class Maniqui(Kit kit) : Widget
{
    static readonly SKRect View = SKRect.Create(320, 524), Jersey = SKRect.Create(320, 320), Shorts = SKRect.Create(38, 280, 244, 244);

    /// <summary>Each place's patches. A square one takes the mark alone.</summary>
    static readonly SKRect[][] Places =
    [
        [SKRect.Create(82, 92, 156, 56)],
        [SKRect.Create(96, 172, 128, 40)],
        [SKRect.Create(41, 98, 32, 32), SKRect.Create(247, 98, 32, 32)],
        [SKRect.Create(76, 428, 52, 52)],
        [SKRect.Create(192, 428, 52, 52)],
    ];

    BrandLogo[] logos = [];

    /// <summary>The sponsors take the places from the best one on.</summary>
    public void UpdateManiqui(IEnumerable<Brand> sponsors)
    {
        logos = [.. sponsors.Zip(Places, (brand, place) =>
            IsSquare(place[0]) ? BrandLogo.Mark(brand) : new(brand) { LogoAlign = Align.Centre })];
        Repaint();
    }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        using var view = painter.Canvas.Showing(View, Inner);
        KitArt.DrawShorts(painter.Canvas, Shorts, kit);
        KitArt.DrawJersey(painter.Canvas, Jersey, kit);
        foreach (var (place, patches) in Places.Index())
        {
            foreach (var patch in patches)
                PaintPatch(painter, patch, logos.ElementAtOrDefault(place));
        }
    }

    static bool IsSquare(SKRect patch) => patch.Width == patch.Height;

    static void PaintPatch(Painter painter, SKRect patch, BrandLogo? logo)
    {
        painter.Fill(patch, Colours.White.Faint(logo is null ? 0.7f : 1), 8);
        if (logo is null)
            painter.Icon("plus", patch.Middle, 18, Colours.Ink3);
        else
            logo.PaintIn(painter, patch.Inset(IsSquare(patch) ? 2 : 7));
    }
}
