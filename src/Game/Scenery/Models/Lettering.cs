using SkiaSharp;

namespace Musette.Game.Scenery;

/// <summary>Words on the pictures of the 3D view.</summary>
static class Lettering
{
    public static float Width(string text, float size)
    {
        using var font = new SKFont(SKTypeface.Default, size);
        return font.MeasureText(text);
    }

    /// <summary>In the middle of a place, made smaller if it would not fit.</summary>
    public static void Letter(this SKCanvas canvas, string text, SKRect place, float size, SKColor colour)
    {
        size *= MathF.Min(1, place.Width / MathF.Max(1, Width(text, size)));
        using var font = new SKFont(SKTypeface.Default, size);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawText(text, place.MidX, place.MidY + size * 0.35f, SKTextAlign.Center, font, paint);
    }
}
