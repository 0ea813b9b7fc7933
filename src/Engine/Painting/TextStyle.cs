/*
 * Describes how a text is set and names the styles in use. The records are immutable and compare
 * by value, so equal styles made separately find the same cached line in Typesetter.
 */
namespace Musette.Engine;

/// <param name="Tabular">Every digit has the same width, so that columns of numbers line up.</param>
public sealed record TextStyle(bool Condensed, int Weight, float Size, float LineHeight, bool Tabular = false, float Spacing = 0)
{
    /// <summary>
    /// Keeps the ratio of line height to size: Body, 14 on 18, becomes 28 on 36. Spacing is not
    /// scaled.
    /// </summary>
    public TextStyle Sized(float size) => this with { Size = size, LineHeight = MathF.Round(size * LineHeight / Size) };

    /// <summary>
    /// Heavier styles keep their weight, so Display stays at 800.
    /// </summary>
    public TextStyle Bold => this with { Weight = Math.Max(Weight, 700) };
}

public static class Styles
{
    public static readonly TextStyle
        Display = new(true, 800, 58, 50),
        Title = new(true, 700, 34, 36),
        Screen = new(true, 700, 28, 34),
        Number = new(true, 700, 22, 25, Tabular: true),
        ListHeading = new(true, 700, 20, 24),
        Heading = new(true, 700, 18, 20),
        Button = new(true, 700, 17, 20),
        Value = new(true, 600, 16, 17, Tabular: true),
        Head = new(true, 600, 14, 16),
        Axis = new(true, 600, 12, 14),
        Group = new(true, 600, 13, 16, Spacing: 0.9f),
        Strong = new(false, 600, 15, 20),
        Text = new(false, 500, 15, 20),
        Body = new(false, 500, 14, 18),
        Small = new(false, 500, 13, 16),
        Tiny = new(false, 500, 12, 14);
}
