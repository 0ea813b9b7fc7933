/*
 * Keeps drawn portraits within a budget of bytes. PictureOf finds a sitting's node through a
 * dictionary, or draws the picture on a miss, and puts the node at the end of a linked list, so
 * the front is always the one unused for longest. Dictionary, list and byte count describe the
 * same pictures and have to change together.
 */
namespace Musette.Game.Avatars;

/// <summary>Keeps the portraits that were drawn. When it is full, those not looked at for longest make room.</summary>
public sealed class PortraitAlbum(long mostBytes = 24 << 20) : SceneObject
{
    /// <param name="Scale">Pixels per canvas unit.</param>
    public readonly record struct Sitting(Avatar Avatar, Kit Kit, PortraitCrop Crop, SKSizeI Pixels, float Scale);

    readonly LinkedList<(Sitting Sitting, SKImage Picture)> byLastUse = [];
    readonly Dictionary<Sitting, LinkedListNode<(Sitting Sitting, SKImage Picture)>> pages = [];
    long bytes;

    /// <summary>The picture stays the album's: draw it at once.</summary>
    public SKImage PictureOf(Sitting sitting)
    {
        if (pages.TryGetValue(sitting, out var page))
        {
            byLastUse.Remove(page);
        }
        else
        {
            pages[sitting] = page = new((sitting, Draw(sitting)));
            bytes += page.Value.Picture.Info.BytesSize;
        }
        // The wanted page is counted in bytes but is not in the list now, so this loop cannot
        // dispose it. A picture larger than the whole budget empties the list and is still
        // returned.
        while (bytes > mostBytes && byLastUse.Count > 0)
            DropOldest();
        byLastUse.AddLast(page);
        return page.Value.Picture;
    }

    protected override void OnDestroy()
    {
        while (byLastUse.Count > 0)
            DropOldest();
    }

    static SKImage Draw(Sitting sitting)
    {
        var (avatar, kit, crop, pixels, scale) = sitting;
        using var surface = SKSurface.Create(new SKImageInfo(pixels.Width, pixels.Height));
        surface.Canvas.Scale(scale);
        // The canvas is scaled, so the place is given in canvas units: 80 pixels at scale 2 make
        // 40.
        PortraitArt.Draw(surface.Canvas, SKRect.Create(pixels.Width / scale, pixels.Height / scale), avatar, kit, crop);
        return surface.Snapshot();
    }

    void DropOldest()
    {
        var (sitting, picture) = byLastUse.First!.Value;
        byLastUse.RemoveFirst();
        pages.Remove(sitting);
        bytes -= picture.Info.BytesSize;
        picture.Dispose();
    }
}
