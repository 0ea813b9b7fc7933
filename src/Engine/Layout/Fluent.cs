namespace Musette.Engine;

/// <summary>Setters that return their widget, so that a screen reads as one expression.</summary>
public static class Fluent
{
    extension<T>(T widget) where T : Widget
    {
        public T With(Action<T> change)
        {
            change(widget);
            return widget;
        }

        public T Named(string name) => widget.With(w => w.Name = name);

        public T Wide(float width) => widget.With(w => w.Width = width);

        public T High(float height) => widget.With(w => w.Height = height);

        public T Sized(float width, float height) => widget.Wide(width).High(height);

        public T Grow(float share = 1) => widget.With(w => w.Grow = share);

        public T Pad(float all) => widget.Pad(all, all);

        public T Pad(float x, float y) => widget.Pad(x, y, x, y);

        public T Pad(float left, float top, float right, float bottom) => widget.With(w => w.Padding = new(left, top, right, bottom));

        public T AlignX(Align align) => widget.With(w => w.AlignX = align);

        public T AlignY(Align align) => widget.With(w => w.AlignY = align);

        /// <summary>In a stack: at its own size against these sides, moved by x and y.</summary>
        public T Pinned(Align across, Align down, float x = 0, float y = 0) =>
            widget.AlignX(across).AlignY(down).With(w => w.Position = new(x, y));

        public T On(SKColor ground, float radius = 0) => widget.With(w => (w.Ground, w.Radius) = (ground, radius));

        public T Edged(SKColor colour, float width = 1) => widget.With(w => (w.EdgeColour, w.EdgeWidth) = (colour, width));

        public T Clipped() => widget.With(w => w.Clips = true);

        public T Tip(string? tooltip) => widget.With(w => w.Tooltip = tooltip);

        public T EnabledIf(bool enabled) => widget.With(w => w.Enabled = enabled);

        public T OnKey(Key shortcut) => widget.With(w => w.Shortcut = shortcut);

        /// <summary>For a change of tab: the new content fades in where it stands.</summary>
        public T FadeIn() => widget.With(w => w.Animate(Motion.Tab, share => w.Opacity = share));
    }
}
