namespace Musette.Engine;

/// <summary>A row of anything that can be pressed: the ground of buttons, list rows and cards to choose from.</summary>
public class Pressable : Row
{
    readonly Eased hover;

    public Pressable(Action? pressed, params IEnumerable<Widget?> children) : base(8, children)
    {
        Pressed = pressed;
        hover = new(this, Motion.Hover);
    }

    public Action? Pressed { get; set; }

    /// <summary>Whether the second click of a double click counts too, as it should for "+" or a check.</summary>
    public bool CountsEveryClick { get; set; }

    /// <summary>What the second click of a double click does instead, such as confirming what the first one chose.</summary>
    public Action? DoublePressed { get; set; }

    public SKColor HoverGround { get; set; } = Colours.RowHover;

    /// <summary>The chosen one of several.</summary>
    public bool IsSelected { get; set => Change(ref field, value); }

    public override bool IsInteractive => Pressed is not null;

    /// <summary>From 0 to 1 as the pointer comes.</summary>
    protected float Hover => IsEnabled ? hover.Value : 0;

    protected internal override void OnStateChanged()
    {
        hover.Target = IsHovered || App.Input.DropTarget == this ? 1 : 0;
        Repaint();
    }

    protected internal override void OnPress() => Pressed?.Invoke();

    protected internal override void OnDoublePress()
    {
        if (CountsEveryClick)
            OnPress();
        else
            DoublePressed?.Invoke();
    }

    protected override void Paint(Painter painter) =>
        painter.Fill(Bounds, IsSelected ? Colours.Select : Ground.Towards(HoverGround, Hover), Radius);

    protected override void PaintOver(Painter painter)
    {
        base.PaintOver(painter);
        if (ShowsFocus)
            PaintFocus(painter);
    }

    protected virtual void PaintFocus(Painter painter) => painter.Edge(Bounds, Colours.Blue, 3, Radius);
}
