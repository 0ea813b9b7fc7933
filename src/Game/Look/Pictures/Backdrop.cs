namespace Musette.Game.Look;

/// <summary>Something that stands on a road before a landscape, as large as fits the widget.</summary>
public abstract class Backdrop : Widget
{
    public enum Land { Hills, Peaks, Plain }

    // Each in a box of 100 x 100 that is stretched over the sky.
    static readonly Dictionary<Land, (string Far, string Near)> Skylines = new()
    {
        [Land.Hills] = ("M0 100V58Q14 38 30 52T62 44 100 50V100z", "M0 100V80Q25 62 52 76T100 68V100z"),
        [Land.Peaks] = ("M0 100V52L12 30l9 14L38 10l13 28 8-9 11 19L85 18l15 26V100z", "M0 100V86Q40 82 64 70T100 56V100z"),
        [Land.Plain] = ("M0 100V72Q20 64 44 71T100 66V100z", "M0 100V84Q50 79 100 85V100z"),
    };

    static readonly SKColor Tarmac = Colours.Rgb(0x85827E);

    // Black becomes a dark shade of the paper, white a middling one.
    static readonly float[] Faded =
    [
        0.06f, 0.12f, 0.02f, 0, 0.62f,
        0.06f, 0.13f, 0.02f, 0, 0.57f,
        0.07f, 0.14f, 0.02f, 0, 0.44f,
        0, 0, 0, 1, 0,
    ];

    protected Backdrop() => Radius = 6;

    /// <summary>In the paper's colours: for what the club does not have.</summary>
    public bool IsGhost { get; init; }

    protected virtual Land Scenery => Land.Hills;

    /// <summary>The room that the subject needs, in its own units. It stands on the bottom edge.</summary>
    protected abstract SKRect View { get; }

    protected abstract void PaintSubject(Painter painter);

    protected static void Fill(Painter painter, string shape, SKColor colour)
    {
        using var path = SKPath.ParseSvgPathData(shape);
        painter.Fill(path, colour);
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
        painter.Fill(road, IsGhost ? Colours.Line : Tarmac);
        painter.Fill(road.TopPart(2), Colours.Card);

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

    void PaintLand(Painter painter, SKRect sky)
    {
        painter.Fill(sky, IsGhost ? Colours.Paper : Colours.Sky);
        using var saved = painter.Save();
        painter.Canvas.Translate(sky.Location);
        painter.Canvas.Scale(sky.Width / 100, sky.Height / 100);
        Fill(painter, Skylines[Scenery].Far, IsGhost ? Colours.Well : Colours.Ridge);
        Fill(painter, Skylines[Scenery].Near, IsGhost ? Colours.Well.Towards(Colours.Line, 0.5f) : Colours.Hill);
    }
}
