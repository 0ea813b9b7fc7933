namespace Musette.Game.Avatars;

/// <summary>The few strokes that portraits, kits and logos are made of.</summary>
static class Sketching
{
    /// <summary>Laid thinly over a colour, this is its shade.</summary>
    public static readonly SKColor Shadow = new(0xFF10131C);

    /// <summary>Left and right of an axis, as factors for x.</summary>
    public static readonly int[] Sides = [-1, 1];

    public static void Fill(this SKCanvas canvas, Outline shape, SKColor colour)
    {
        using var path = shape.ToPath(closed: true);
        using var paint = new SKPaint { Color = colour, IsAntialias = true };
        canvas.DrawPath(path, paint);
    }

    public static void Stroke(this SKCanvas canvas, Outline line, SKColor colour, double width, bool closed = false)
    {
        using var path = line.ToPath(closed);
        using var paint = new SKPaint { Color = colour, IsAntialias = true, IsStroke = true, StrokeWidth = (float)width };
        paint.StrokeCap = SKStrokeCap.Round;
        paint.StrokeJoin = SKStrokeJoin.Round;
        canvas.DrawPath(path, paint);
    }

    /// <summary>Until the result is disposed, only what lies in the shape is drawn.</summary>
    public static IDisposable Inside(this SKCanvas canvas, Outline shape)
    {
        var restore = new SKAutoCanvasRestore(canvas);
        using var path = shape.ToPath(closed: true);
        canvas.ClipPath(path, antialias: true);
        return restore;
    }

    /// <summary>Until the result is disposed, <paramref name="view"/> is drawn as large as fits the middle of the place.</summary>
    public static IDisposable Showing(this SKCanvas canvas, SKRect view, SKRect place)
    {
        var restore = new SKAutoCanvasRestore(canvas);
        canvas.Translate(place.MidX, place.MidY);
        canvas.Scale(Math.Min(place.Width / view.Width, place.Height / view.Height));
        canvas.Translate(-view.MidX, -view.MidY);
        return restore;
    }
}
