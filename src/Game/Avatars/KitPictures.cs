namespace Musette.Game.Avatars;

/// <summary>One garment of a kit on a screen.</summary>
public abstract class KitPicture : Widget
{
    protected KitPicture(Kit kit, float size)
    {
        Kit = kit;
        Width = size;
        Height = size;
    }

    public Kit Kit { get; set => Change(ref field, value); }

    /// <summary>Gives it a light edge, so that a dark kit shows on the top bar.</summary>
    public bool OnInk { get; init; }

    protected SKColor? Seam => OnInk ? Colours.Card.Faint(0.6f) : null;
}

/// <summary>A club's jersey, which is also its badge.</summary>
public sealed class JerseyBadge(Kit kit, float size = 40) : KitPicture(kit, size)
{
    protected override void Paint(Painter painter) => KitArt.DrawJersey(painter.Canvas, Inner, Kit, Seam);
}

public sealed class ShortsPicture(Kit kit, float size) : KitPicture(kit, size)
{
    protected override void Paint(Painter painter) => KitArt.DrawShorts(painter.Canvas, Inner, Kit, Seam);
}
