namespace Musette.Game.Look;

public enum ProfileSize
{
    /// <summary>With heights, kilometres, signs and their names. Wants 200 units of height or more.</summary>
    Full,

    /// <summary>With kilometres and signs, for a side card.</summary>
    Medium,

    /// <summary>The line with dots for its marks, for rows and for the race.</summary>
    Small,
}

/// <summary>A stage's profile as the road book prints it.</summary>
public sealed class ProfileGraph(ProfileSize size = ProfileSize.Full) : Widget
{
    /// <summary>Without printed heights a chart spans so many metres at least, or a bridge would look like a pass.</summary>
    const int LeastSpan = 800;

    static readonly int[] KilometreSteps = [5, 10, 20, 50, 100];

    static readonly (float Below, SKColor Colour)[] SlopeBands =
    [
        (-1, Colours.Rgb(0xC7C9AE)), (2.5f, Colours.Rgb(0xDCCB9F)), (5, Colours.Rgb(0xF0C04A)),
        (7.5f, Colours.Rgb(0xE58A2B)), (10, Colours.Rgb(0xCF4526)), (float.MaxValue, Colours.Rgb(0x8E1B2B)),
    ];

    IReadOnlyList<RaceItem> road = [];

    /// <summary>Metres of ground drawn below sea level: they lift a low road to the middle of the chart.</summary>
    int plinth;

    /// <summary>The height at the top of the chart.</summary>
    public int HeightScale { get; private set; } = ScaleFor(0);

    public string topValueText => FormattableString.Invariant($"{HeightScale - 100}m.");

    /// <summary>The sprints and climbs.</summary>
    public IEnumerable<RaceItem> Markers =>
        road.Where(point => point.Type == PointTypes.Sprint || PointTypes.ClimbCategory(point.Type) > 0);

    /// <summary>Where the group on show is; the road behind it is shaded.</summary>
    public float? ShownKm { get; set => Change(ref field, value); }

    /// <summary>Where the other groups are.</summary>
    public IReadOnlyList<float> OtherKms { get; set => Change(ref field, value); } = [];

    protected override bool FillsHeight => true;

    float Length => road[^1].Km;

    SKRect Plot => Inner.Inset(size switch
    {
        ProfileSize.Full => new Insets(2, 50, 44, 20),
        // The sign of a summit finish is two in one, and stands on the highest point.
        ProfileSize.Medium => new Insets(2, PointTypes.IsSummitFinish(road[^1].Type) ? 50 : 36, 12, 20),
        _ => new Insets(4, 12, 4, 1),
    });

    public static int ScaleFor(int topValue) =>
        topValue switch { < 1000 => 1100, < 2000 => 2100, < 2500 => 2600, < 3500 => 3600, _ => 4600 };

    public static SKColor SlopeColour(float percent) => SlopeBands.First(band => percent < band.Below).Colour;

    /// <param name="topValue">The top of the heights to show; unset, the highest point and a tenth, and the road fills the chart.</param>
    public ProfileGraph DrawProfile(IReadOnlyList<RaceItem> stage, int? topValue = null)
    {
        var highest = stage.Select(point => point.Height).DefaultIfEmpty().Max();
        road = stage;
        var top = highest + highest / 10;
        plinth = topValue is null && size != ProfileSize.Full ? Math.Max(0, LeastSpan - top) / 2 : 0;
        HeightScale = topValue is { } given ? ScaleFor(given) : size == ProfileSize.Full ? RoundScale(top) : top + plinth;
        Repaint();
        return this;
    }

    protected override void Paint(Painter painter)
    {
        if (road.Count < 2 || Length <= 0)
            return;
        var plot = Plot;
        var points = road.Select(point => At(point.Km, point.Height)).ToArray();
        if (size == ProfileSize.Full)
            PaintHeights(painter, plot);
        PaintGround(painter, plot, points);

        using var line = new SKPath();
        line.AddPoly(points, close: false);
        painter.Stroke(line, Colours.Ink, size == ProfileSize.Small ? 1.5f : 2.2f);
        painter.Line(plot.Left, plot.Bottom, plot.Right, plot.Bottom, Colours.Ink, size == ProfileSize.Small ? 1.5f : 2);

        if (size == ProfileSize.Small)
        {
            ProfileMarks.PaintDots(painter, Markers.Append(road[^1]).Select(point => (point, At(point.Km, point.Height))));
        }
        else
        {
            PaintKilometres(painter, plot);
            var marked = Markers.Append(road[^1]).Prepend(road[0]).Distinct().Select(point => (point, At(point.Km, point.Height)));
            ProfileMarks.PaintSigns(painter, Inner, marked, withNames: size == ProfileSize.Full);
        }

        foreach (var km in OtherKms)
            painter.Dot(OnRoad(km), 9, Colours.White, Colours.Ink);
        if (ShownKm is { } shown)
        {
            var place = OnRoad(shown);
            painter.Line(place.X, place.Y, place.X, plot.Bottom, Colours.Ink, 1.5f);
            painter.Dot(place, 15, Colours.Yellow, Colours.Ink, 2);
        }
    }

    static int RoundScale(int top) => top < 800 ? (top / 200 + 1) * 200 + 100 : ScaleFor(top);

    SKPoint At(float km, float height)
    {
        var plot = Plot;
        var share = (Math.Max(0, height) + plinth) / (HeightScale + plinth);
        return new(plot.Left + plot.Width * km / Length, plot.Bottom - plot.Height * share);
    }

    SKPoint OnRoad(float km)
    {
        var index = Math.Clamp(km / Length, 0, 1) * (road.Count - 1);
        var before = Math.Min((int)index, road.Count - 2);
        return At(Math.Clamp(km, 0, Length), float.Lerp(road[before].Height, road[before + 1].Height, index - before));
    }

    void PaintGround(Painter painter, SKRect plot, SKPoint[] points)
    {
        // Each strip is a shape of its own with hard sides, so that no seams show between them.
        var perStrip = Math.Clamp((int)Math.Ceiling(road.Count * 7 / Math.Max(1, plot.Width)), 2, 6);
        var top = points.Min(point => point.Y);
        using var strip = new SKPath();
        using var paint = new SKPaint();
        for (var from = 0; from < road.Count - 1; from += perStrip)
        {
            var to = Math.Min(from + perStrip, road.Count - 1);
            var colour = SlopeColour((road[to].Height - road[from].Height) / (10 * (road[to].Km - road[from].Km)));
            var foot = colour.Towards(Colours.Card, size == ProfileSize.Small ? 0.3f : 0.62f);
            using var fade = SKShader.CreateLinearGradient(new(0, top), new(0, plot.Bottom + 1), [colour, foot], SKShaderTileMode.Clamp);
            paint.Shader = fade;
            strip.Reset();
            strip.AddPoly([.. points[from..(to + 1)], new(points[to].X, plot.Bottom), new(points[from].X, plot.Bottom)]);
            painter.Canvas.DrawPath(strip, paint);
        }
        if (ShownKm is not { } shown)
            return;
        using var ridden = painter.Clip(Bounds with { Right = OnRoad(shown).X });
        painter.Polygon(Colours.Ink.Faint(0.28f), [.. points, new(plot.Right, plot.Bottom), new(plot.Left, plot.Bottom)]);
    }

    void PaintHeights(Painter painter, SKRect plot)
    {
        var top = HeightScale - 100;
        var step = top switch { <= 400 => 100, < 1000 => 200, 1000 => 250, _ => 500 };
        for (var height = 0; height <= top; height += step)
        {
            var y = MathF.Round(At(0, height).Y) + 0.5f;
            painter.Dashes(plot.Left, y, plot.Right, y, Colours.Line);
            if (height == top
                || (top - height) * plot.Height / HeightScale > 13 && (step * plot.Height / HeightScale > 14 || height % (2 * step) == 0))
                painter.Text(
                    height == top ? topValueText : FormattableString.Invariant($"{height}"),
                    Styles.Axis, Colours.Ink3, plot.Right + 7, y);
        }
    }

    void PaintKilometres(Painter painter, SKRect plot)
    {
        var step = KilometreSteps.FirstOrDefault(km => plot.Width * km / Length >= 56, KilometreSteps[^1]);
        void Tick(float km, string text, Align align)
        {
            var x = At(km, 0).X;
            painter.Line(x, plot.Bottom, x, plot.Bottom + 5, Colours.Ink, 1.5f);
            painter.Text(text, Styles.Axis, Colours.Ink3, x, plot.Bottom + 13, align);
        }

        Tick(0, InKm(0), Align.Start);
        for (var km = step; At(km, 0).X < plot.Right - 30; km += step)
            Tick(km, N(km), Align.Centre);
        Tick(Length, N((int)Length), Align.End);
    }
}
