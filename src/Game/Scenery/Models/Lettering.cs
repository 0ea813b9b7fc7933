namespace Musette.Game.Scenery;

/// <summary>Words on the pictures of the 3D view.</summary>
static class Lettering
{
    public static TextLine Lettered(this Typesetter type, string text, float size) => type.Line(text, Styles.Heading.Sized(size));

    /// <summary>In the middle of a place, made smaller if it would not fit.</summary>
    public static void Letter(this Typesetter type, SKCanvas canvas, string text, SKRect place, float size, SKColor colour)
    {
        const float capitalHeight = 0.7f;
        size *= MathF.Min(1, place.Width / MathF.Max(1, type.Lettered(text, size).Width));
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        if (type.Lettered(text, size) is { Glyphs: { } glyphs } line)
            canvas.DrawText(glyphs, place.MidX - line.Width / 2, place.MidY + size * capitalHeight / 2, paint);
    }
}
