/*
 * Paints one bar for each column on a common scale, with dashed rules behind them and a solid base
 * line in front.
 */
namespace Musette.Game.Look;

/// <param name="Figure">The value as it is written over the column.</param>
public sealed record ChartColumn(string Caption, long Value, string Figure, SKColor Colour);

/// <summary>Upright bars, each with its figure above and its caption below.</summary>
/// <param name="full">The value that fills a column; more looks no higher. 0 for the highest of them.</param>
public sealed class ColumnChart(IReadOnlyList<ChartColumn> columns, long full = 0) : Widget
{
    const float WidestBar = 64, FigureRoom = 24, CaptionRoom = 22;
    /// <summary>
    /// Counted from the top: at 0, 1/4, 1/2 and 3/4 of the height. The base line closes the plot
    /// below.
    /// </summary>
    const int Rules = 4;

    public IReadOnlyList<ChartColumn> Columns => columns;

    protected override bool FillsHeight => true;

    protected override void Paint(Painter painter)
    {
        var plot = Inner.Inset(new Insets(0, FigureRoom, 0, CaptionRoom));
        for (var rule = 0; rule < Rules; rule++)
        {
            var y = plot.Top + plot.Height * rule / Rules;
            painter.Dashes(plot.Left, y, plot.Right, y, Colours.Line);
        }
        // At least 1, so that no columns, or only zeros, cause no division by zero. Values of 20
        // and 50 without a full give 50, hence bars of 40% and 100%.
        var top = Math.Max(1, full > 0 ? full : columns.Select(column => column.Value).DefaultIfEmpty().Max());
        var step = plot.Width / columns.Count;
        foreach (var (place, column) in columns.Index())
        {
            var lane = plot.LeftPart(step).Moved(place * step, 0);
            // The cast comes before the division, which would otherwise drop the fraction.
            // Negative values give no height.
            var height = plot.Height * Math.Clamp((float)column.Value / top, 0, 1);
            // Takes 68% of its lane, up to 64, which is reached in lanes about 94 wide.
            var bar = lane.Centred(Math.Min(WidestBar, step * 0.68f), lane.Height).BottomPart(height);
            painter.Fill(bar, column.Colour);
            // The edge reaches 1 below the bar, where the base line, painted last, covers its
            // foot.
            if (column.Colour == Colours.Yellow && height > 3)
                painter.Edge(bar with { Bottom = bar.Bottom + 1 }, Colours.Ink, 1.5f);
            painter.Text(column.Figure, Styles.Heading, Colours.Ink, lane.MidX, bar.Top - FigureRoom / 2, Align.Centre);
            painter.Text(column.Caption, Styles.Head, Colours.Ink3, lane.BottomPart(CaptionRoom).Moved(0, CaptionRoom + 2), Align.Centre);
        }
        painter.Line(plot.Left, plot.Bottom + 1, plot.Right, plot.Bottom + 1, Colours.Ink, 2);
    }
}
