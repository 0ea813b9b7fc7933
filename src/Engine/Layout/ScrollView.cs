/*
 * Shows a window onto one content widget and moves that content up by Offset. Wheel, thumb and
 * Reveal only change the offset; ArrangeContent then measures the content, sets Range and places
 * content and bar. Range is therefore as old as the last arrangement, and 0 before the first.
 */
namespace Musette.Engine;

/// <summary>Content that is taller than its room. Give it room with <c>Grow</c>, a height or a greatest height.</summary>
public class ScrollView : Widget
{
    const float PerNotch = 74;

    readonly Eased offset;
    readonly ScrollBar bar;

    public ScrollView(Widget content)
    {
        Clips = true;
        offset = new(this, Motion.Tab, Rearrange);
        Content = Add(content);
        bar = Add(new ScrollBar(this));
    }

    public Widget Content { get; }

    /// <summary>The room that the content leaves for the bar while there is something to scroll.</summary>
    public float Gutter { get; init; } = 14;

    /// <summary>How far it can be scrolled.</summary>
    public float Range { get; private set; }

    public float Offset
    {
        get => Math.Min(offset.Value, Range);
        // Only the lower limit is applied here. The getter applies the upper one, because Range
        // may change after the offset is set.
        set => offset.Jump(Math.Max(0, value));
    }

    protected internal override bool FillsHeight => true;

    protected override bool IsSolid => true;

    /// <summary>
    /// Takes an area in canvas units as now arranged. One taller than the view stops with its top
    /// in sight: with a view from 0 to 100, an area from 80 to 250 moves by 80, not 150.
    /// </summary>
    public void Reveal(SKRect area)
    {
        if (area.Top < Inner.Top)
            Offset -= Inner.Top - area.Top;
        else if (area.Bottom > Inner.Bottom)
            Offset += Math.Min(area.Bottom - Inner.Bottom, area.Top - Inner.Top);
    }

    protected internal override bool OnWheel(float notches)
    {
        // The old target is capped first, so that a target left beyond a shrunken Range does not
        // swallow notches: target 300, Range 100, one notch back gives 26.
        offset.Target = Math.Clamp(Math.Min(offset.Target, Range) - notches * PerNotch, 0, Range);
        return Range > 0;
    }

    protected override void ArrangeContent(SKRect inner)
    {
        var width = Content.HeightFor(inner.Width) > inner.Height + 0.5f ? inner.Width - Gutter : inner.Width;
        // Measured again, since the narrower width may make the content taller.
        var height = Math.Max(Content.HeightFor(width), inner.Height);
        Range = MathF.Floor(height - inner.Height);
        Content.Arrange(SKRect.Create(inner.Left, inner.Top - MathF.Round(Offset), width, height));
        bar.Arrange(Bounds.RightPart(Range > 0 ? 12 : 0).Inset(0, 6).Moved(-3, 0));
        // The thumb moves with Offset while the bar's bounds stay put, and Arrange repaints only
        // when bounds change.
        bar.Repaint();
    }

    sealed class ScrollBar(ScrollView view) : Widget
    {
        float grip;

        public override bool IsInteractive => true;
        public override bool IsTabStop => false;
        public override Cursor Cursor => Cursor.Arrow;

        float ThumbLength => Math.Min(Bounds.Height, Math.Max(32, Bounds.Height * view.Inner.Height / (view.Inner.Height + view.Range)));
        float Travel => Math.Max(1, Bounds.Height - ThumbLength);
        SKRect Thumb => Bounds.Inset(3, 0).TopPart(ThumbLength).Moved(0, Travel * view.Offset / view.Range);

        protected internal override void OnPointerDown(SKPoint point)
        {
            // A press on the thumb keeps its distance from the thumb's top; elsewhere the thumb's
            // middle jumps to the pointer.
            grip = point.Y >= Thumb.Top && point.Y <= Thumb.Bottom ? point.Y - Thumb.Top : ThumbLength / 2;
            OnPointerDrag(point);
        }

        protected internal override void OnPointerDrag(SKPoint point) =>
            view.Offset = Math.Clamp((point.Y - grip - Bounds.Top) / Travel, 0, 1) * view.Range;

        protected override void Paint(Painter painter)
        {
            // Must come before Thumb is read, which divides by Range.
            if (view.Range <= 0)
                return;
            painter.Fill(Bounds.Inset(3, 0), Colours.Well, 3);
            painter.Fill(Thumb, IsHovered || App.Input.Held == this ? Colours.Ink3 : Colours.LineStrong, 3);
        }
    }
}
