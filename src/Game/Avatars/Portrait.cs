namespace Musette.Game.Avatars;

/// <summary>A rider's picture on a screen.</summary>
public sealed class Portrait : Widget
{
    readonly PortraitAlbum album;
    readonly PortraitCrop crop;

    Portrait(Avatar avatar, Kit kit, PortraitCrop crop)
    {
        Avatar = avatar;
        Kit = kit;
        this.crop = crop;
        album = App.Kept<PortraitAlbum>() ?? App.Keep(new PortraitAlbum());
    }

    public Avatar Avatar { get; set => Change(ref field, value); }
    public Kit Kit { get; set => Change(ref field, value); }

    public static Portrait Round(Avatar avatar, Kit kit, float size = 32) =>
        new Portrait(avatar, kit, PortraitCrop.Round).Sized(size, size);

    public static Portrait Race(Avatar avatar, Kit kit, float size = 38) => new Portrait(avatar, kit, PortraitCrop.Race).Sized(size, size);

    /// <summary>As wide as the card that it heads.</summary>
    public static Portrait Large(Avatar avatar, Kit kit, float height = 212) =>
        new(avatar, kit, PortraitCrop.Large) { Height = height, MinWidth = height };

    /// <summary>A fixed rider in yellow and black, to try the painter with.</summary>
    public static Portrait Go() =>
        Large(new("122436391281438336525539247"), new(2, SKColors.Yellow, SKColors.Black, 3, SKColors.Yellow, SKColors.Black));

    protected override void Paint(Painter painter)
    {
        // The picture lies pixel on pixel, or it would blur.
        var scale = painter.Scale;
        var pixels = SKRectI.Round(SKMatrix.CreateScale(scale, scale).MapRect(Bounds));
        if (pixels.Width <= 0 || pixels.Height <= 0)
            return;
        var place = SKMatrix.CreateScale(1 / scale, 1 / scale).MapRect(pixels);
        painter.Image(album.PictureOf(new(Avatar, Kit, crop, pixels.Size, scale)), place, Radius);
    }
}
