using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>The jersey over the shorts, in the middle of the widget and as large as fits it.</summary>
public sealed class Outfit(Kit kit) : Widget
{
    const float JerseySize = 224, ShortsSize = 168, Tall = 352, Margin = 16;

    public Kit Kit { get; set => Change(ref field, value); } = kit;

    protected override bool FillsHeight => true;

    protected override void Paint(Painter painter)
    {
        var scale = Math.Min(1, (Bounds.Height - 2 * Margin) / Tall);
        var box = Bounds.Centred(JerseySize * scale, Tall * scale);
        KitArt.DrawShorts(painter.Canvas, box.BottomPart(ShortsSize * scale), Kit);
        KitArt.DrawJersey(painter.Canvas, box.TopPart(JerseySize * scale), Kit);
    }
}
