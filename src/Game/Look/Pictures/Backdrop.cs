namespace Musette.Game.Look;

/// <summary>Something that stands on a road before a landscape, as large as fits the widget.</summary>
public abstract class Backdrop : Panorama
{
    static readonly SKColor Tarmac = Colours.Rgb(0x85827E);

    // Black becomes a dark shade of the paper, white a middling one.
    static readonly float[] Faded =
    [
        0.06f, 0.12f, 0.02f, 0, 0.62f,
        0.06f, 0.13f, 0.02f, 0, 0.57f,
        0.07f, 0.14f, 0.02f, 0, 0.44f,
        0, 0, 0, 1, 0,
    ];

    protected override Land Scenery => Land.Hills;

    /// <summary>The room that the subject needs, in its own units. It stands on the bottom edge.</summary>
    protected abstract SKRect View { get; }

    protected abstract void PaintSubject(Painter painter);

    protected virtual void PaintGround(Painter painter, SKRect ground)
    {
        painter.Fill(ground, IsGhost ? Colours.Line : Tarmac);
        painter.Fill(ground.TopPart(2), Colours.Card);
    }

    protected static void Stroke(Painter painter, string line, SKColor colour, float width)
    {
        using var path = SKPath.ParseSvgPathData(line);
        painter.Stroke(path, colour, width);
    }

    protected override void Paint(Painter painter)
    {
        using var clip = painter.Clip(Bounds, Radius);
        var road = Bounds.BottomPart(Bounds.Height * 0.14f);
        PaintLand(painter, Bounds with { Bottom = road.Top + 1 });
        PaintGround(painter, road);

        var scale = Math.Min(Bounds.Width * 0.92f / View.Width, Bounds.Height * 0.84f / View.Height);
        painter.Canvas.Translate(Bounds.MidX, road.MidY);
        painter.Canvas.Scale(scale);
        painter.Canvas.Translate(-View.MidX, -View.Bottom);
        if (IsGhost)
        {
            using var sepia = SKColorFilter.CreateColorMatrix(Faded);
            using var ghost = new SKPaint { ColorFilter = sepia };
            painter.Canvas.SaveLayer(ghost);
        }
        PaintSubject(painter);
    }
}
