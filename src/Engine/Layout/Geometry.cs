/*
 * Supplies the arithmetic for placing widgets: Share turns an alignment into a factor for the
 * spare room, and the rectangle helpers cut, move and scale. The Inset overloads that take numbers
 * end in the one that takes Insets. Each helper returns a new rectangle and clamps nothing, so
 * negative insets enlarge it, and insets wider than the rectangle put its right edge before its
 * left.
 */
namespace Musette.Engine;

public enum Align
{
    Start,
    Centre,
    End,
    Stretch,

    /// <summary>In a row: labels stand on one line.</summary>
    Baseline,
}

public readonly record struct Insets(float Left, float Top, float Right, float Bottom)
{
    public float Across => Left + Right;
    public float Down => Top + Bottom;
}

public static class Geometry
{
    extension(Align align)
    {
        /// <summary>How much of the spare room lies before the thing aligned.</summary>
        public float Share => align switch { Align.Centre => 0.5f, Align.End => 1, _ => 0 };
    }

    extension(SKRect rect)
    {
        public SKPoint Middle => new(rect.MidX, rect.MidY);

        public SKRect Inset(float all) => rect.Inset(all, all);

        public SKRect Inset(float x, float y) => rect.Inset(new Insets(x, y, x, y));

        public SKRect Inset(Insets by) => new(rect.Left + by.Left, rect.Top + by.Top, rect.Right - by.Right, rect.Bottom - by.Bottom);

        public SKRect Moved(float x, float y) => new(rect.Left + x, rect.Top + y, rect.Right + x, rect.Bottom + y);

        // Scales about the origin and not the rectangle's own corner, so its place changes too: by
        // 2, a left edge at 10 goes to 20.
        public SKRect Scaled(float by) => new(rect.Left * by, rect.Top * by, rect.Right * by, rect.Bottom * by);

        public SKRect LeftPart(float width) => rect with { Right = rect.Left + width };

        public SKRect RightPart(float width) => rect with { Left = rect.Right - width };

        public SKRect TopPart(float height) => rect with { Bottom = rect.Top + height };

        public SKRect BottomPart(float height) => rect with { Top = rect.Bottom - height };

        /// <summary>A rectangle of that size around the same middle.</summary>
        public SKRect Centred(float width, float height) => SKRect.Create(rect.MidX - width / 2, rect.MidY - height / 2, width, height);
    }
}
