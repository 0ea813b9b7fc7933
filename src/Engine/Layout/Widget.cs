namespace Musette.Engine;

/// <summary>What lies over what among the children of one widget.</summary>
public enum Layer
{
    Scene,
    Popup,
    Menu,
    Curtain,
    Notice,
    Pointer,
}

/// <summary>
/// A scene object with a place on the canvas. It is as large as its content unless it is given a size or told to grow.
/// By itself it lays its children over each other; rows, columns and grids do otherwise.
/// </summary>
public partial class Widget : SceneObject
{
    // How far shadows, focus rings and chart labels may reach beyond a widget's bounds.
    const float Overhang = 28;

    Widget[]? shown;
    float? naturalWidth;
    (float Width, float Height)? measured;
    bool needsArranging = true;

    public float? Width { get; set => Resize(ref field, value); }
    public float? Height { get; set => Resize(ref field, value); }
    public float MinWidth { get; set => Resize(ref field, value); }
    public float MaxWidth { get; set => Resize(ref field, value); } = float.MaxValue;
    public float MaxHeight { get; set => Resize(ref field, value); } = float.MaxValue;

    /// <summary>Its share of the room that is left in a row or a column.</summary>
    public float Grow { get; set => Resize(ref field, value); }

    public Insets Padding { get; set => Resize(ref field, value); }

    /// <summary>Where it stands across a column or in a stack; unset, the parent decides.</summary>
    public Align? AlignX { get; set => Resize(ref field, value); }

    /// <summary>Where it stands across a row or in a stack; unset, the parent decides.</summary>
    public Align? AlignY { get; set => Resize(ref field, value); }

    /// <summary>Moves it from the place that a stack gives it.</summary>
    public SKPoint Position { get; set => Resize(ref field, value); }

    public Layer Layer { get; init; }
    public SKColor Ground { get; set => Change(ref field, value); }
    public SKColor EdgeColour { get; set => Change(ref field, value); }
    public float EdgeWidth { get; set => Change(ref field, value); } = 1;
    public float Radius { get; set => Change(ref field, value); }

    /// <summary>A ring around it, for drawing the eye.</summary>
    public SKColor Halo { get; set => Change(ref field, value); }

    /// <summary>Cuts the children off at its bounds.</summary>
    public bool Clips { get; set => Change(ref field, value); }

    public float Opacity { get; set => Change(ref field, value); } = 1;

    /// <summary>Moves only the picture, for movements.</summary>
    public SKPoint Shift { get; set => Change(ref field, value); }

    /// <summary>Scales only the picture, about its middle.</summary>
    public float Zoom { get; set => Change(ref field, value); } = 1;

    /// <summary>Its place on the canvas.</summary>
    public SKRect Bounds { get; private set; }

    public SKRect Inner => Bounds.Inset(Padding);
    public bool IsArranged { get; private set; }

    /// <summary>The active child widgets, from back to front.</summary>
    public Widget[] Shown => shown ??= [.. Children.OfType<Widget>().Where(child => child.Active).OrderBy(child => child.Layer)];

    public float NaturalWidth => naturalWidth ??= Width ?? Math.Clamp(MathF.Ceiling(ContentWidth()) + Padding.Across, MinWidth, MaxWidth);

    /// <summary>The words that a player reads on this very widget, if any.</summary>
    public virtual string? ShownText => null;

    /// <summary>Takes a row's whole height instead of standing in its middle.</summary>
    protected internal virtual bool FillsHeight => Array.Exists(Shown, child => child.FillsHeight && child.Height is null);

    /// <summary>Gives up width when a row is too narrow for everything in it.</summary>
    protected internal virtual bool Shrinks => Array.Exists(Shown, child => child.Shrinks && child.Width is null);

    SKRect Reach => Bounds.Inset(-Overhang - Bounds.Width * Math.Max(0, Zoom - 1)).Moved(Shift.X, Shift.Y);

    public float HeightFor(float width)
    {
        if (measured?.Width != width)
            measured = (width, Height ?? Math.Min(ContentHeight(width - Padding.Across) + Padding.Down, MaxHeight));
        return measured.Value.Height;
    }

    public void Repaint()
    {
        if (!IsArranged || !IsLive)
            return;
        var area = Reach;
        for (var above = Parent as Widget; above is not null; above = above.Parent as Widget)
            area.Offset(above.Shift);
        App.Display.Repaint(area);
    }

    /// <summary>Says that its size or the places of its children may have changed.</summary>
    public void Rearrange()
    {
        for (var widget = this; widget is not null; widget = widget.Parent as Widget)
        {
            widget.naturalWidth = null;
            widget.measured = null;
            widget.needsArranging = true;
        }
    }

    public void Arrange(SKRect place)
    {
        if (Parent is not null)
            place = new(MathF.Round(place.Left), MathF.Round(place.Top), MathF.Round(place.Right), MathF.Round(place.Bottom));
        if (place != Bounds || !IsArranged)
        {
            Repaint();
            Bounds = place;
            IsArranged = true;
            needsArranging = true;
            Repaint();
        }
        if (!needsArranging)
            return;
        needsArranging = false;
        ArrangeContent(Inner);
    }

    /// <summary>Paints it with its children, as far as they touch <paramref name="area"/>.</summary>
    public void Draw(Painter painter, SKRect area)
    {
        if (!IsArranged || Opacity <= 0 || !Reach.IntersectsWith(area))
            return;
        if (Shift.IsEmpty && Zoom == 1 && Opacity >= 1)
        {
            DrawInPlace(painter, area);
            return;
        }
        using var saved = painter.Save();
        painter.Canvas.Translate(Shift);
        painter.Canvas.Scale(Zoom, Zoom, Bounds.MidX, Bounds.MidY);
        if (Opacity < 1)
        {
            using var veil = new SKPaint { Color = Colours.White.Faint(Opacity) };
            painter.Canvas.SaveLayer(Bounds.Inset(-Overhang), veil);
        }
        DrawInPlace(painter, Zoom == 1 ? area.Moved(-Shift.X, -Shift.Y) : Bounds);
    }

    protected virtual float ContentWidth() => Shown.Select(child => child.NaturalWidth).DefaultIfEmpty().Max();

    protected virtual float ContentHeight(float width) =>
        Shown.Select(child => child.HeightFor(child.WidthWithin(width, Align.Stretch))).DefaultIfEmpty().Max();

    protected virtual void ArrangeContent(SKRect inner)
    {
        foreach (var child in Shown)
        {
            var width = child.WidthWithin(inner.Width, Align.Stretch);
            var height = child.HeightWithin(inner.Height, width, Align.Stretch);
            var x = inner.Left + (inner.Width - width) * (child.AlignX ?? Align.Start).Share;
            var y = inner.Top + (inner.Height - height) * (child.AlignY ?? Align.Start).Share;
            child.Arrange(SKRect.Create(x + child.Position.X, y + child.Position.Y, width, height));
        }
    }

    /// <summary>Paints what lies under the children.</summary>
    protected virtual void Paint(Painter painter) => painter.Fill(Bounds, Ground, Radius);

    /// <summary>Paints what lies over the children.</summary>
    protected virtual void PaintOver(Painter painter) => painter.Edge(Bounds, EdgeColour, EdgeWidth, Radius);

    /// <summary>Sets a property that only changes the picture.</summary>
    protected bool Change<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value))
            return false;
        Repaint();
        field = value;
        Repaint();
        return true;
    }

    /// <summary>Sets a property that may change the size.</summary>
    protected void Resize<T>(ref T field, T value)
    {
        if (Change(ref field, value))
            Rearrange();
    }

    internal float WidthWithin(float room, Align usual) =>
        Width ?? Math.Min((AlignX ?? usual) == Align.Stretch ? MaxWidth : NaturalWidth, room);

    internal float HeightWithin(float room, float width, Align usual) =>
        Height ?? Math.Min((AlignY ?? usual) == Align.Stretch ? MaxHeight : HeightFor(width), room);

    private protected override void OnChildChanged(SceneObject child)
    {
        shown = null;
        if (IsDestroyed || child is not Widget widget)
            return;
        if (widget.IsArranged && IsLive)
            App.Display.Repaint(widget.Reach);
        Rearrange();
    }

    void DrawInPlace(Painter painter, SKRect area)
    {
        Paint(painter);
        if (Shown.Length > 0)
        {
            using var clip = Clips ? painter.Clip(Bounds, Radius) : null;
            foreach (var child in Shown)
                child.Draw(painter, Clips ? SKRect.Intersect(area, Bounds) : area);
        }
        PaintOver(painter);
        painter.Edge(Bounds.Inset(-3), Halo, 4, Radius + 3);
    }
}
