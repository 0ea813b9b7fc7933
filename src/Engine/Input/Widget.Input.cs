namespace Musette.Engine;

public partial class Widget
{
    /// <summary>A disabled widget and its children take no input.</summary>
    public bool Enabled { get; set => Change(ref field, value); } = true;

    public virtual string? Tooltip { get; set; }

    /// <summary>Puts the tooltip at its right, for one of a column whose next it would cover.</summary>
    public bool TipsBeside { get; set; }

    /// <summary>A key that presses this widget from anywhere on its screen.</summary>
    public Key? Shortcut { get; set; }

    /// <summary>What the player carries when dragging this widget; null where it can't be dragged.</summary>
    public object? DragData { get; set; }

    /// <summary>Makes this widget a place to drop things on; it receives their <see cref="DragData"/>.</summary>
    public Action<object>? Dropped { get; set; }

    public bool IsEnabled => Enabled && ((Parent as Widget)?.IsEnabled ?? true);
    public bool IsHovered => App.Input.Hovered == this;
    public bool IsPressed => App.Input.Held == this && IsHovered;
    public bool IsFocused => App.Input.Focused == this;

    /// <summary>Focused, and the player is going by the keyboard.</summary>
    public bool ShowsFocus => IsFocused && App.Input.UsesKeyboard;

    /// <summary>Takes presses and the focus.</summary>
    public virtual bool IsInteractive => false;

    /// <summary>Tab stops here.</summary>
    public virtual bool IsTabStop => IsInteractive;

    /// <summary>The first Tab goes into it, past whatever frames it.</summary>
    public virtual bool IsTabbedFirst => false;

    /// <summary>While it shows, nothing under it gets the pointer or the keys.</summary>
    public virtual bool IsModal => false;

    /// <summary>Shown, but deaf to the pointer and the keys: a closing panel, a tooltip.</summary>
    public virtual bool IgnoresInput => false;

    public virtual Cursor Cursor => IsInteractive ? Cursor.Hand : Cursor.Arrow;

    /// <summary>Hides what lies under it from the pointer.</summary>
    protected virtual bool IsSolid =>
        Ground.Alpha > 0 || IsInteractive || IsModal || Tooltip is not null || DragData is not null || Dropped is not null;

    public void Focus() => App.Input.Focused = this;

    /// <summary>Scrolls whatever it lies in until it can be seen.</summary>
    public void Reveal()
    {
        foreach (var view in SelfAndAncestors().Skip(1).OfType<ScrollView>())
        {
            App.Display.Arrange();
            view.Reveal(Bounds);
        }
    }

    /// <summary>The widget in front at that point.</summary>
    public Widget? At(SKPoint point)
    {
        point -= Shift;
        var inside = Bounds.Contains(point);
        if (IgnoresInput || !IsArranged || (Clips && !inside))
            return null;
        for (var i = Shown.Length - 1; i >= 0; i--)
        {
            if (Shown[i].At(point) is { } found)
                return found;
        }
        return inside && IsSolid ? this : null;
    }

    protected internal virtual void OnPointerDown(SKPoint point) { }

    /// <summary>The pointer moves while the button that went down on this widget is held.</summary>
    protected internal virtual void OnPointerDrag(SKPoint point) { }

    /// <summary>Pressed and released, by the pointer or by a key.</summary>
    protected internal virtual void OnPress() { }

    protected internal virtual void OnDoublePress() => OnPress();

    /// <summary>Hover, press or focus came or went.</summary>
    protected internal virtual void OnStateChanged() => Repaint();

    /// <summary>True where it used the wheel; otherwise its parent is asked.</summary>
    protected internal virtual bool OnWheel(float notches) => false;

    /// <summary>A key while it or a child has the focus. True where it used the key.</summary>
    protected internal virtual bool OnKey(KeyPress press) => false;

    /// <summary>A key that the focused widget had no use for; widgets in front are asked first.</summary>
    protected internal virtual bool OnShortcut(KeyPress press)
    {
        if (press.Key != Shortcut || press.IsRepeat || press.Control)
            return false;
        OnPress();
        return true;
    }

    protected internal virtual void OnText(string typed) { }
}
