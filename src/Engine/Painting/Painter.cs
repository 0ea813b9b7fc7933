/*
 * Draws shapes, texts, icons and images on one Skia canvas, with one paint for filling and one for
 * outlines. Filling and Stroking set up these shared paints just before a draw, so what they
 * return holds only until their next call. A method that adds a shader, blur or dash effect must
 * take it off again, or later drawing would inherit it. Texts come from the app's Typesetter and
 * icons from its Pictures. Dispose releases the two paints and leaves the canvas to its owner.
 */
namespace Musette.Engine;

/// <summary>Draws in canvas units. What it has no word for is drawn on <see cref="Canvas"/>.</summary>
public sealed class Painter(App app, SKCanvas canvas) : IDisposable
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    readonly SKPaint fill = new() { IsAntialias = true };
    readonly SKPaint stroke = new() { IsAntialias = true, IsStroke = true, StrokeJoin = SKStrokeJoin.Round };

    public SKCanvas Canvas => canvas;

    /// <summary>Pixels per canvas unit.</summary>
    public float Scale => canvas.TotalMatrix.ScaleX;

    /// <summary>
    /// Square rectangles are snapped to whole pixels; rounded ones are drawn where they are.
    /// </summary>
    public void Fill(SKRect rect, SKColor colour, float radius = 0)
    {
        if (colour.Alpha == 0)
            return;
        if (radius > 0)
            canvas.DrawRoundRect(rect, radius, radius, Filling(colour));
        else
            canvas.DrawRect(Snapped(rect), Filling(colour));
    }

    public void Fill(SKPath path, SKColor colour) => canvas.DrawPath(path, Filling(colour));

    public void Polygon(SKColor colour, params SKPoint[] corners)
    {
        using var path = new SKPath();
        path.AddPoly(corners);
        Fill(path, colour);
    }

    /// <summary>An edge that lies inside the rectangle.</summary>
    public void Edge(SKRect rect, SKColor colour, float width = 1, float radius = 0)
    {
        if (colour.Alpha == 0 || width <= 0)
            return;
        // The stroke is centred on its path, so the path moves in by half the width and its radius
        // shrinks alike. Radius 10 and width 2 give a path of radius 9, whose outer side curves at
        // 10 again.
        var inner = Math.Max(0, radius - width / 2);
        canvas.DrawRoundRect(Snapped(rect).Inset(width / 2), inner, inner, Stroking(colour, width, SKStrokeCap.Butt));
    }

    public void Stroke(SKPath path, SKColor colour, float width) => canvas.DrawPath(path, Stroking(colour, width, SKStrokeCap.Round));

    public void Line(float x0, float y0, float x1, float y1, SKColor colour, float width = 1) =>
        canvas.DrawLine(x0, y0, x1, y1, Stroking(colour, width, SKStrokeCap.Butt));

    public void Dashes(float x0, float y0, float x1, float y1, SKColor colour, float dash = 2, float gap = 4, float width = 1)
    {
        using var dashes = SKPathEffect.CreateDash([dash, gap], 0);
        // Line draws with the shared stroke paint and so picks up the effect. It must be cleared
        // before the effect is disposed of at the end of the method.
        stroke.PathEffect = dashes;
        Line(x0, y0, x1, y1, colour, width);
        stroke.PathEffect = null;
    }

    public void Dot(SKPoint centre, float diameter, SKColor colour, SKColor edge = default, float edgeWidth = 1.5f)
    {
        canvas.DrawCircle(centre, diameter / 2, Filling(colour));
        // Keeps the edge within the diameter: 10 across with an edge of 1.5 gives a radius of
        // 4.25, and the outer side reaches 5.
        if (edge.Alpha > 0)
            canvas.DrawCircle(centre, (diameter - edgeWidth) / 2, Stroking(edge, edgeWidth, SKStrokeCap.Butt));
    }

    /// <summary>The soft shadow under a card.</summary>
    public void Shadow(SKRect rect, float radius)
    {
        using var blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, 9);
        using var saved = Save();
        // Keeps the shadow out of the card's body, except for strips one radius high at top and
        // bottom, where the rounded corners leave gaps that the shadow has to fill.
        canvas.ClipRect(rect.Inset(0, radius), SKClipOperation.Difference);
        fill.MaskFilter = blur;
        canvas.DrawRoundRect(rect.Inset(10).Moved(0, 8), radius, radius, Filling(Colours.Shadow));
        fill.MaskFilter = null;
    }

    /// <summary>
    /// Edge draws inside the enlarged rectangle, so the ring covers from 5 to 2 units outside the
    /// original and leaves a gap of 2. The larger radius keeps the corners concentric.
    /// </summary>
    public void FocusRing(SKRect rect, float radius) => Edge(rect.Inset(-5), Colours.Blue, 3, radius + 5);

    public float Width(string text, TextStyle style) => app.Typesetter.Width(text, style);

    /// <summary>One line whose capitals are centred on <paramref name="y"/>. Returns its width.</summary>
    public float Text(string text, TextStyle style, SKColor colour, float x, float y, Align align = Align.Start)
    {
        var line = app.Typesetter.Line(text, style);
        if (line.Glyphs is not null)
            canvas.DrawText(line.Glyphs, x - line.Width * align.Share, Snapped(y + BaselineBelowMiddle(style)), Filling(colour));
        return line.Width;
    }

    /// <summary>One line in the middle of the box's height, shortened where the box is too narrow.</summary>
    public float Text(string text, TextStyle style, SKColor colour, SKRect box, Align align = Align.Start) =>
        Text(app.Typesetter.Shorten(text, style, box.Width), style, colour, box.Left + box.Width * align.Share, box.MidY, align);

    /// <summary>
    /// Size 50 puts the baseline 18 units below the middle.
    /// </summary>
    public static float BaselineBelowMiddle(TextStyle style) => style.Size * 0.36f;

    public void Icon(string name, SKPoint centre, float size, SKColor colour, float weight = 2, bool filled = false)
    {
        if (app.Pictures.Icon(name) is not { } strokes)
            return;
        using var saved = Save();
        canvas.Translate(centre.X - size / 2, centre.Y - size / 2);
        // The weight is scaled along with the path: weight 2 at size 48 draws strokes 4 units
        // wide.
        canvas.Scale(size / 24);
        if (filled)
            Fill(strokes, colour);
        Stroke(strokes, colour, weight);
    }

    public void Image(SKImage image, SKRect rect, float radius)
    {
        // Width and height are scaled separately, so an image of other proportions than the
        // rectangle is stretched. Drawing it as a shader lets Fill round its corners.
        var fitted = SKMatrix.CreateScaleTranslation(rect.Width / image.Width, rect.Height / image.Height, rect.Left, rect.Top);
        using var shader = image.ToShader(SKShaderTileMode.Clamp, SKShaderTileMode.Clamp, Smooth, fitted);
        Fill(rect, shader, radius);
    }

    public void Fill(SKRect rect, SKShader shader, float radius)
    {
        fill.Shader = shader;
        // The colour must be opaque: Fill returns early at alpha 0, and the paint's alpha would
        // fade the shader.
        Fill(rect, Colours.White, radius);
        fill.Shader = null;
    }

    /// <summary>Dispose of the result to undo the clips and transforms made after this call.</summary>
    public SKAutoCanvasRestore Save() => new(canvas);

    /// <summary>
    /// The clip holds until the caller disposes of the result, which also undoes transforms made in
    /// between.
    /// </summary>
    public SKAutoCanvasRestore Clip(SKRect rect, float radius = 0)
    {
        var saved = Save();
        if (radius > 0)
        {
            using var round = new SKRoundRect(rect, radius);
            canvas.ClipRoundRect(round, antialias: true);
        }
        else
        {
            canvas.ClipRect(rect);
        }
        return saved;
    }

    public SKAutoCanvasRestore Clip(SKPath path)
    {
        var saved = Save();
        canvas.ClipPath(path, antialias: true);
        return saved;
    }

    public void Dispose()
    {
        fill.Dispose();
        stroke.Dispose();
    }

    // Straight edges and baselines sit on whole pixels at any window size.
    float Snapped(float units) => MathF.Round(units * Scale) / Scale;

    SKRect Snapped(SKRect rect)
    {
        var scale = Scale;
        float Whole(float units) => MathF.Round(units * scale) / scale;
        // Sides up to 2 units long have their length rounded by itself and raised to at least one
        // pixel, so a thin line is equally thick wherever it lies. At scale 0.4 a line of 1 unit
        // would round to no pixel and gets one; an empty side stays empty. Longer sides round
        // their far edge, so neighbours that share an edge still meet.
        float Extent(float from, float to) =>
            to - from <= 2 ? Whole(from) + Math.Max(Whole(to - from), to > from ? 1 / scale : 0) : Whole(to);
        return new(Whole(rect.Left), Whole(rect.Top), Extent(rect.Left, rect.Right), Extent(rect.Top, rect.Bottom));
    }

    SKPaint Filling(SKColor colour)
    {
        fill.Color = colour;
        return fill;
    }

    /// <summary>
    /// Width, cap and colour are set anew each time; a path effect is left as it is, which Dashes
    /// relies on.
    /// </summary>
    SKPaint Stroking(SKColor colour, float width, SKStrokeCap cap)
    {
        stroke.Color = colour;
        stroke.StrokeWidth = width;
        stroke.StrokeCap = cap;
        return stroke;
    }
}
