namespace Musette.Engine;

/// <summary>
/// The picture of the widgets. The canvas is at least 1280 by 720 units and is scaled to the window.
/// Only what changed is painted again.
/// </summary>
public sealed class Display(App app) : IDisposable
{
    public const int CanvasWidth = 1280, CanvasHeight = 720;

    const int MostStaleAreas = 16;

    readonly List<SKRect> stale = [];
    SKBitmap? bitmap;

    public SKSizeI Pixels { get; private set; } = new(CanvasWidth, CanvasHeight);

    /// <summary>Pixels per canvas unit.</summary>
    public float Scale => Math.Min((float)Pixels.Width / CanvasWidth, (float)Pixels.Height / CanvasHeight);

    public SKRect Canvas => SKRect.Create(Pixels.Width / Scale, Pixels.Height / Scale);

    /// <summary>Premultiplied RGBA; clear where the 3D view shows through.</summary>
    public SKBitmap Bitmap => bitmap ??= new(Pixels.Width, Pixels.Height, SKColorType.Rgba8888, SKAlphaType.Premul);

    public void Resize(int width, int height)
    {
        if (width < 1 || height < 1 || Pixels == new SKSizeI(width, height))
            return;
        Pixels = new(width, height);
        Dispose();
        Repaint(Canvas);
    }

    public void Repaint(SKRect area)
    {
        area = SKRect.Intersect(area, Canvas);
        if (area.Width <= 0 || area.Height <= 0)
            return;
        for (var i = stale.Count - 1; i >= 0; i--)
        {
            if (stale[i].Contains(area))
                return;
            if (stale[i].IntersectsWith(area) || stale.Count >= MostStaleAreas)
            {
                area = SKRect.Union(area, stale[i]);
                stale.RemoveAt(i);
                i = stale.Count;
            }
        }
        stale.Add(area);
    }

    /// <summary>Gives every widget its place, where something moved since the last time.</summary>
    public void Arrange() => app.Root.Arrange(Canvas);

    /// <summary>Brings <see cref="Bitmap"/> up to date and says which of its pixels changed.</summary>
    public IReadOnlyList<SKRectI> Paint()
    {
        if (stale.Count == 0)
            return [];
        var areas = stale.ConvertAll(
            area => SKRectI.Intersect(SKRectI.Ceiling(area.Scaled(Scale), outwards: true), SKRectI.Create(Pixels)));

        using var canvas = new SKCanvas(Bitmap);
        using var painter = new Painter(app, canvas);
        foreach (var area in areas)
        {
            using var saved = painter.Clip(area);
            canvas.Clear(app.View is null ? Colours.Paper : Colours.None);
            canvas.Scale(Scale);
            app.Log.Try("Paint", () => app.Root.Draw(painter, ((SKRect)area).Scaled(1 / Scale)));
        }
        // Last, since a widget may colour its children while it is painted.
        stale.Clear();
        return areas;
    }

    public void Dispose()
    {
        bitmap?.Dispose();
        bitmap = null;
    }
}
