namespace Musette.Engine;

/// <summary>Lays its children over each other. Each fills it, unless it has a size or an alignment.</summary>
public class Stack : Widget
{
    public Stack(params IEnumerable<Widget?> children) => Fill(children);
}

/// <summary>Children one after the other, with a gap between them.</summary>
public abstract class LinearLayout : Widget
{
    protected LinearLayout(float gap, IEnumerable<Widget?> children)
    {
        Gap = gap;
        Fill(children);
    }

    public float Gap { get; set => Resize(ref field, value); }

    /// <summary>Where the children stand when none of them grows.</summary>
    public Align Justify { get; set => Resize(ref field, value); }

    private protected float Gaps => Gap * Math.Max(0, Shown.Length - 1);
}

/// <summary>Children from top to bottom, each as wide as the column.</summary>
public class Column(float gap = 0, params IEnumerable<Widget?> children) : LinearLayout(gap, children)
{
    /// <summary>How the children stand across the column.</summary>
    public Align Items { get; set => Resize(ref field, value); } = Align.Stretch;

    protected internal override bool FillsHeight => Array.Exists(Shown, child => child.Grow > 0 || child is Card);

    protected override float ContentHeight(float width) => Gaps + Shown.Sum(child => child.HeightFor(child.WidthWithin(width, Items)));

    protected override void ArrangeContent(SKRect inner)
    {
        var growth = Shown.Sum(child => child.Grow);
        var spare = inner.Height - Gaps - Shown.Sum(child => child.Grow > 0 ? 0 : child.HeightFor(child.WidthWithin(inner.Width, Items)));
        var y = inner.Top + (growth > 0 ? 0 : spare * Justify.Share);
        foreach (var child in Shown)
        {
            var width = child.WidthWithin(inner.Width, Items);
            var height = child.Grow > 0 ? Math.Clamp(spare * child.Grow / growth, 0, child.MaxHeight) : child.HeightFor(width);
            child.Arrange(SKRect.Create(inner.Left + (inner.Width - width) * (child.AlignX ?? Items).Share, y, width, height));
            y += height + Gap;
        }
    }
}

/// <summary>
/// Children from left to right. Cards, lists and charts take the row's height; everything else stands in its middle.
/// Where the row is too narrow, the widest texts are shortened first.
/// </summary>
public class Row(float gap = 0, params IEnumerable<Widget?> children) : LinearLayout(gap, children)
{
    /// <summary>How the children stand across the row; unset, each as suits its kind.</summary>
    public Align? Items { get; set => Resize(ref field, value); }

    protected override float ContentWidth() => Gaps + Shown.Sum(child => child.NaturalWidth);

    protected override float ContentHeight(float width) =>
        Shown.Zip(Widths(width), (child, its) => child.HeightFor(its)).DefaultIfEmpty().Max();

    protected override void ArrangeContent(SKRect inner)
    {
        var widths = Widths(inner.Width);
        var x = inner.Left + Math.Max(0, inner.Width - Gaps - widths.Sum()) * Justify.Share;
        for (var i = 0; i < widths.Length; i++)
        {
            var child = Shown[i];
            var align = child.AlignY ?? Items ?? (child.FillsHeight && child.Height is null ? Align.Stretch : Align.Centre);
            var height = child.HeightWithin(inner.Height, widths[i], align);
            var y = align == Align.Baseline
                ? inner.MidY - height / 2 + BaselineDrop(child)
                : inner.Top + (inner.Height - height) * align.Share;
            child.Arrange(SKRect.Create(x, y, widths[i], height));
            x += widths[i] + Gap;
        }
    }

    float BaselineDrop(Widget child) => child is Label label
        ? Shown.OfType<Label>().Max(other => Painter.BaselineBelowMiddle(other.Style)) - Painter.BaselineBelowMiddle(label.Style)
        : 0;

    float[] Widths(float room)
    {
        var widths = Array.ConvertAll(Shown, child => child.Grow > 0 ? child.MinWidth : child.NaturalWidth);
        var spare = room - Gaps - widths.Sum();
        if (spare < 0)
        {
            Shrink(widths, -spare);
            return widths;
        }
        var growth = Shown.Sum(child => child.Grow);
        for (var i = 0; i < widths.Length; i++)
        {
            if (Shown[i].Grow > 0)
                widths[i] = Math.Min(widths[i] + spare * Shown[i].Grow / growth, Shown[i].MaxWidth);
        }
        return widths;
    }

    void Shrink(float[] widths, float excess)
    {
        var yielding = Enumerable.Range(0, widths.Length)
            .Where(i => Shown[i] is { Shrinks: true, Width: null, Grow: 0 }).OrderBy(i => widths[i]).ToList();
        var room = Math.Max(0, yielding.Sum(i => widths[i]) - excess);
        for (var n = 0; n < yielding.Count; n++)
            room -= widths[yielding[n]] = Math.Min(widths[yielding[n]], room / (yielding.Count - n));
    }
}

/// <summary>Equal cells, row by row. With height to spare the rows share it.</summary>
public class Grid : Widget
{
    readonly int columns;
    readonly float gap;

    public Grid(int columns, float gap, params IEnumerable<Widget?> children)
    {
        this.columns = columns;
        this.gap = gap;
        Fill(children);
    }

    int Rows => (Shown.Length + columns - 1) / columns;

    protected override float ContentWidth() => base.ContentWidth() * columns + gap * (columns - 1);

    protected override float ContentHeight(float width) => Rows == 0 ? 0 : (base.ContentHeight(Cell(width, columns)) + gap) * Rows - gap;

    protected override void ArrangeContent(SKRect inner)
    {
        var cell = new SKSize(Cell(inner.Width, columns), Cell(inner.Height, Rows));
        for (var i = 0; i < Shown.Length; i++)
        {
            var corner = inner.Location + new SKPoint(i % columns * (cell.Width + gap), i / columns * (cell.Height + gap));
            Shown[i].Arrange(SKRect.Create(corner, new(cell.Width, Shown[i].Height ?? cell.Height)));
        }
    }

    float Cell(float room, int count) => (room - gap * (count - 1)) / count;
}

/// <summary>Empty room: as much as is left, or a fixed amount.</summary>
public sealed class Spacer : Widget
{
    public Spacer() => Grow = 1;

    public Spacer(float size) => Width = Height = size;
}

public sealed class Hairline : Widget
{
    public Hairline(bool upright = false)
    {
        Ground = Colours.Line;
        if (upright)
        {
            Width = 1;
            AlignY = Align.Stretch;
        }
        else
            Height = 1;
    }
}

/// <summary>A sheet of the road book: a column on card. No card lies inside another.</summary>
public class Card : Column
{
    public Card(float gap = 8, params IEnumerable<Widget?> children) : base(gap, children)
    {
        Ground = Colours.Card;
        EdgeColour = Colours.Line;
        Radius = 8;
        Padding = new(16, 16, 16, 16);
    }

    protected internal override bool FillsHeight => true;

    protected override void Paint(Painter painter)
    {
        painter.Shadow(Bounds, Radius);
        base.Paint(painter);
    }
}

/// <summary>Whatever a function paints into the widget's bounds. Call <see cref="Widget.Repaint"/> when its data changes.</summary>
public sealed class Drawing(Action<Painter, SKRect> paint) : Widget
{
    protected internal override bool FillsHeight => true;

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        paint(painter, Inner);
    }
}
