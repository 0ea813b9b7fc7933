/*
 * Draws text, icons and delivered images. Label does the real work: Set breaks the text into lines
 * for a width, shortens what is too long and keeps the result, which measuring, painting and the
 * tooltip share. Changing a property that affects the layout goes through Reset, which drops that
 * result; colour and alignment leave it alone.
 */
namespace Musette.Engine;

/// <summary>Text. What does not fit ends in "…" and shows whole in a tooltip.</summary>
public class Label(string text, TextStyle? style = null, SKColor? colour = null) : Widget
{
    (float Width, List<string> Lines, bool IsCut)? set;

    public string Text { get; set => Reset(ref field, value); } = text;
    public TextStyle Style { get; set => Reset(ref field, value); } = style ?? Styles.Body;
    public SKColor Colour { get; set => Change(ref field, value); } = colour ?? Colours.Ink;
    public Align TextAlign { get; set => Change(ref field, value); }

    /// <summary>More than 1 lets the text wrap.</summary>
    public int MaxLines { get; set => Reset(ref field, value); } = 1;

    /// <summary>Sets a single line up to a quarter smaller, but not below 13, before it is shortened.</summary>
    public bool Squeezes { get; set => Reset(ref field, value); }

    /// <summary>
    /// False until the label is arranged, since there is no width to judge by before that.
    /// </summary>
    public bool IsCut => IsArranged && Set(Inner.Width).IsCut;

    /// <summary>
    /// A tooltip set by hand wins over the whole text of a shortened label.
    /// </summary>
    public override string? Tooltip { get => base.Tooltip ?? (IsCut ? Text : null); set => base.Tooltip = value; }

    public override string ShownText => Text;

    protected internal override bool Shrinks => true;

    public Label Wrapped(int maxLines = 1000) => this.With(label => label.MaxLines = maxLines);

    public Label Centred() => this.With(label => label.TextAlign = Align.Centre);

    public Label Right() => this.With(label => label.TextAlign = Align.End);

    public Label Squeezed() => this.With(label => label.Squeezes = true);

    protected override float ContentWidth() =>
        MaxLines > 1 ? Text.Split('\n').Max(line => App.Typesetter.Width(line, Style)) + 1 : App.Typesetter.Width(Text, Style);

    /// <summary>
    /// A single line needs no layout to know its height, so only wrapping text is broken into lines
    /// here.
    /// </summary>
    protected override float ContentHeight(float width) => (MaxLines > 1 ? Set(width).Lines.Count : 1) * Style.LineHeight;

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        var inner = Inner;
        var lines = Set(Inner.Width).Lines;
        // The middle of the first line, chosen so that the block is centred: three lines of 20
        // around 100 stand at 80, 100 and 120.
        var y = inner.MidY - (lines.Count - 1) * Style.LineHeight / 2;
        for (var i = 0; i < lines.Count; i++)
            painter.Text(
                lines[i], Fitted(inner.Width), Colour, inner.Left + inner.Width * TextAlign.Share, y + i * Style.LineHeight, TextAlign);
    }

    TextStyle Fitted(float width)
    {
        // Stays 0 where squeezing doesn't apply, so the style is returned unchanged just below.
        var needed = Squeezes && MaxLines == 1 ? App.Typesetter.Width(Text, Style) : 0;
        if (needed <= width + 1)
            return Style;
        // The outer Min keeps a style already under 13 at its own size instead of enlarging it.
        var smallest = Math.Min(Style.Size, Math.Max(13, Style.Size * 0.75f));
        // Scales to the width and rounds down to half a point: size 20, needing 100 in a width of
        // 87, gives 34.8, then 34, then 17. The floor here is 15; text still too long at that size
        // is left to Shorten.
        return Style with { Size = Math.Max(smallest, MathF.Floor(2 * Style.Size * width / needed) / 2) };
    }

    (float Width, List<string> Lines, bool IsCut) Set(float width)
    {
        // One width is remembered at a time; asking for another replaces it.
        if (set?.Width == width)
            return set.Value;
        var whole = MaxLines > 1 ? App.Typesetter.Wrap(Text, Style, width) : [Text];
        // Surplus lines are joined onto the last one allowed, so that Shorten sees the overflow.
        // With MaxLines 2 and four lines, the first stays and the other three become the second.
        if (whole.Count > MaxLines)
            whole = [.. whole.Take(MaxLines - 1), string.Join(' ', whole.Skip(MaxLines - 1))];
        var lines = whole.ConvertAll(line => App.Typesetter.Shorten(line, Fitted(width), width));
        // Counts as cut if shortening changed any line.
        set = (width, lines, !lines.SequenceEqual(whole));
        return set.Value;
    }

    void Reset<T>(ref T field, T value)
    {
        // The kept lines must go before Resize, or a new measurement could reuse the old text.
        set = null;
        Resize(ref field, value);
    }
}

public sealed class Icon : Widget
{
    public Icon(string symbol, float size = 18, SKColor? colour = null)
    {
        Symbol = symbol;
        Width = size;
        Height = size;
        Colour = colour ?? Colours.Ink;
    }

    /// <summary>The name of a file among the icons.</summary>
    public string Symbol { get; set => Change(ref field, value); }

    public SKColor Colour { get; set => Change(ref field, value); }
    public bool Filled { get; set => Change(ref field, value); }

    protected override void Paint(Painter painter)
    {
        base.Paint(painter);
        // Takes the smaller side, so the symbol fits whatever box it ends up with.
        painter.Icon(Symbol, Inner.Middle, Math.Min(Inner.Width, Inner.Height), Colour, filled: Filled);
    }
}

/// <summary>A delivered image; an empty frame where it is missing.</summary>
public sealed class Picture(string? image) : Widget
{
    protected override void Paint(Painter painter)
    {
        // Looked up at each paint, so the frame gives way once the image can be found.
        if (image is not null && App.Pictures.Image(image) is { } found)
            painter.Image(found, Bounds, Radius);
        else
            painter.Fill(Bounds, Colours.Well, Radius);
    }
}
