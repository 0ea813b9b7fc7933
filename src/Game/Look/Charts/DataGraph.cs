/*
 * Paints curves, dots and race flags over a plot that is divided evenly into form blocks. At is
 * the one place where a block and a value become a point: a block's middle across, and 0 to 100
 * upwards with anything beyond held at the limits. Curves, axes and flags all go through it, so
 * they stay aligned when Plot changes. Paint works from back to front: past blocks, axes, races,
 * tiredness, then form.
 */
namespace Musette.Game.Look;

/// <summary>A rider's season as curves over the form blocks: form, tiredness, and the races aimed at.</summary>
public sealed class DataGraph : Widget
{
    /// <summary>
    /// Fresh is what DrawTiredness takes off each value: 70 is drawn as 20, and 40 as 0.
    /// </summary>
    const int Blocks = FormBlock.Count, Fresh = 50, FlagRow = 16;

    public IReadOnlyList<int> Form { get; set => Change(ref field, value); } = [];

    /// <summary>Tiredness as it is drawn: only what exceeds a fresh rider's.</summary>
    public IReadOnlyList<int> Tiredness { get; private set => Change(ref field, value); } = [];

    /// <summary>
    /// Counts blocks from 0, like the positions in Form and Tiredness.
    /// </summary>
    public int Today { get; set => Change(ref field, value); }

    public IReadOnlyList<(int Block, string Name)> Races { get; set => Change(ref field, value); } = [];

    protected override bool FillsHeight => true;

    // Flags take turns on two heights, so that neighbours leave each other room for their names.
    int FlagRows => Math.Min(Races.Count, 2);

    /// <summary>
    /// The room above grows with the rows of flags: 8 without races, 30 with one, 46 with two or
    /// more.
    /// </summary>
    SKRect Plot => Inner.Inset(new Insets(28, Races.Count > 0 ? 14 + FlagRow * FlagRows : 8, 4, 22));

    public DataGraph DrawTiredness(IEnumerable<int> tiredness) =>
        this.With(graph => graph.Tiredness = [.. tiredness.Select(value => Math.Max(0, value - Fresh))]);

    protected override void Paint(Painter painter)
    {
        var plot = Plot;
        // Ends at the left edge of today's block: a Today of 3 shades the first three blocks.
        painter.Fill(plot.LeftPart(plot.Width * Today / Blocks), Colours.Well.Faint(0.6f));
        PaintAxes(painter, plot);
        PaintRaces(painter, plot);

        // Curve needs two points, because its tangents take the step from the first to the second.
        if (Tiredness.Count > 1)
        {
            using var curve = Curve(Tiredness);
            painter.Stroke(curve, Colours.Orange, 2.5f);
            // The stroke comes first. Only then is the same path led down to the zero line and
            // back for the filling, or the outline would run along the bottom too.
            curve.LineTo(At(Tiredness.Count - 1, 0));
            curve.LineTo(At(0, 0));
            painter.Fill(curve, Colours.Orange.Faint(0.16f));
        }
        // Only the form is left to draw, so leaving here loses nothing of the tiredness.
        if (Form.Count < 2)
            return;
        using var form = Curve(Form);
        painter.Stroke(form, Colours.Green, 3);
        foreach (var (block, value) in Form.Index())
        {
            // Today's dot is larger and yellow, earlier ones are filled green, and later ones are
            // white with a green edge.
            if (block == Today)
                painter.Dot(At(block, value), 13, Colours.Yellow, Colours.Ink, 2);
            else
                painter.Dot(At(block, value), 9, block < Today ? Colours.Green : Colours.White, Colours.Green, 2);
        }
    }

    /// <summary>Where a value of a block is drawn.</summary>
    public SKPoint At(int block, float value) =>
        new(Plot.Left + Plot.Width * (block + 0.5f) / Blocks, Plot.Bottom - Plot.Height * Math.Clamp(value, 0, 100) / 100);

    // Level at every turn, so that the curve never swings beyond its values.
    SKPath Curve(IReadOnlyList<int> values)
    {
        var points = values.Select((value, block) => At(block, value)).ToList();
        SKPoint Tangent(int i)
        {
            // Two neighbouring rises in the same direction give their harmonic mean: 10 and 30
            // give 2 * 10 * 30 / 40 = 15. If they differ in sign, or one is 0, the curve runs
            // level. At either end the missing neighbour counts as 0, so the sum is simply the one
            // rise there is.
            var (before, after) = (points[i].Y - points[Math.Max(i - 1, 0)].Y, points[Math.Min(i + 1, points.Count - 1)].Y - points[i].Y);
            var rise = before * after > 0 ? 2 * before * after / (before + after) : i == 0 || i == points.Count - 1 ? before + after : 0;
            // A cubic's control points lie a third of the way along. The blocks are evenly spaced,
            // so the first step across serves for all.
            return new((points[1].X - points[0].X) / 3, rise / 3);
        }

        var curve = new SKPath();
        curve.MoveTo(points[0]);
        for (var i = 1; i < points.Count; i++)
            curve.CubicTo(points[i - 1] + Tangent(i - 1), points[i] - Tangent(i), points[i]);
        // The caller owns the path and must dispose of it.
        return curve;
    }

    void PaintAxes(Painter painter, SKRect plot)
    {
        for (var value = 0; value <= 100; value += 25)
        {
            var y = MathF.Round(At(0, value).Y) + 0.5f;
            // The zero line has no gap and so is solid. Rules come every 25, but only 0, 50 and
            // 100 get a number.
            painter.Dashes(plot.Left, y, plot.Right, y, value == 0 ? Colours.LineStrong : Colours.Line, gap: value == 0 ? 0 : 4);
            if (value % 50 == 0)
                painter.Text(N(value), Styles.Axis, Colours.Ink3, plot.Left - 6, y, Align.End);
        }
        for (var block = 0; block < Blocks; block++)
        {
            // The first block covers seven days and those after it five: blocks 0, 1, 2 and 3
            // begin on days 1, 8, 13 and 18.
            var firstDay = block == 0 ? 1 : 3 + 5 * block;
            var (style, colour) = block == Today ? (Styles.Axis.Bold, Colours.Ink) : (Styles.Axis, Colours.Ink3);
            painter.Text(N(firstDay), style, colour, At(block, 0).X, plot.Bottom + 13, Align.Centre);
        }
    }

    void PaintRaces(Painter painter, SKRect plot)
    {
        var inOrder = Races.OrderBy(race => race.Block).ToList();
        // The higher row is painted first, so that its poles lie beneath the flags and names of
        // the lower one. In order of block, races 0, 2 and 4 go to the lower row, 1 and 3 to the
        // higher.
        for (var row = FlagRows - 1; row >= 0; row--)
            PaintFlags(painter, plot, plot.Top - 26 - FlagRow * row, [.. inOrder.Where((_, index) => index % 2 == row)]);
    }

    void PaintFlags(Painter painter, SKRect plot, float top, List<(int Block, string Name)> races)
    {
        // Where the next name may begin on its left, so that it does not run into the flag or name
        // before it.
        var free = plot.Left;
        foreach (var (index, (block, name)) in races.Index())
        {
            var x = MathF.Round(At(block, 0).X) + 0.5f;
            painter.Dashes(x, top, x, plot.Bottom, Colours.Ink, 3, 3, 1.2f);
            using var flag = new SKPath();
            flag.AddPoly([new(x, top), new(x + 19, top), new(x + 15, top + 5), new(x + 19, top + 10), new(x, top + 10)]);
            painter.Fill(flag, block == Today ? Colours.Yellow : Colours.White);
            painter.Stroke(flag, Colours.Ink, 1.2f);

            // Ends 6 short of the next flag in the same row, or at the widget's edge for the last
            // one.
            var right = new SKRect(x + 25, top, index + 1 < races.Count ? At(races[index + 1].Block, 0).X - 6 : Bounds.Right, top + 14);
            var left = right with { Left = free, Right = x - 6 };
            var needed = painter.Width(name, Styles.Head) + 1;
            // The room between two flags is left to the second, which may have none at its right.
            var givesWay = index + 1 < races.Count && left.Width >= needed;
            // Right is taken if the name fits there, or if there is at least as much room as at
            // the left. With 60 needed, 40 at the right and 50 at the left, the name goes left and
            // is cut to 50.
            var goesRight = !givesWay && right.Width >= Math.Min(needed, left.Width);
            // Flags close together can make a side's width negative. The inner Max keeps the upper
            // limit from falling below 0, on which Clamp would throw.
            var width = Math.Clamp(needed, 0, Math.Max(0, (goesRight ? right : left).Width));
            var place = goesRight ? right.LeftPart(width) : left.RightPart(width);
            // The pole of a higher flag passes behind the name.
            painter.Fill(place, Colours.Card);
            var used = painter.Text(name, Styles.Head, Colours.Ink, place, goesRight ? Align.Start : Align.End);
            // A name at the right pushes the limit past its drawn width and 8 more; one at the
            // left leaves it just behind the flag.
            free = right.Left + (goesRight ? used + 8 : 0);
        }
    }
}
