namespace Musette.Engine;

/// <summary>A painted picture for the 3D view: a kit, a banner, a name tag. RGBA, alpha premultiplied.</summary>
public sealed class Picture3D
{
    public Picture3D(int width, int height, Action<SKCanvas> paint)
    {
        using var bitmap = new SKBitmap(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        canvas.Clear();
        paint(canvas);
        Width = width;
        Height = height;
        Pixels = bitmap.Bytes;
    }

    public int Width { get; }

    public int Height { get; }

    public byte[] Pixels { get; }
}
