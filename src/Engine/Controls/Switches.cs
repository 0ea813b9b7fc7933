/*
 * Provides on-off controls whose state and animation share one eased value. Its target holds the
 * state, and its current value drives the colours, the toggle's dot and the check's tick. A press
 * flips IsOn and then calls back, while Toggle and Check add just their size and drawing.
 */
namespace Musette.Engine;

/// <summary>On or off. Setting <see cref="IsOn"/> in code never counts as the player's choice.</summary>
public abstract class Switch : Pressable
{
    readonly Eased travel;

    protected Switch(bool isOn, Action<bool> changed) : base(null)
    {
        // Must exist before IsOn is set, because the setter writes to it.
        travel = new(this, Motion.Tab);
        IsOn = isOn;
        CountsEveryClick = true;
        // Flips first, so the callback receives the new state.
        Pressed = () => changed(IsOn = !IsOn);
    }

    public bool IsOn
    {
        // Reads the target, so the answer is right at once while the drawing still glides.
        get => travel.Target > 0;
        set => travel.Target = value ? 1 : 0;
    }

    public SKColor OnColour { get; set => Change(ref field, value); } = Colours.Ink;

    /// <summary>From 0, off, to 1, on.</summary>
    protected float Travel => travel.Value;

    protected void PaintWell(Painter painter, SKColor off)
    {
        var on = IsEnabled ? OnColour : Colours.LineStrong;
        var ground = IsEnabled ? off.Towards(IsPressed ? Colours.Well : Colours.White, Hover) : Colours.Well;
        painter.Fill(Bounds, ground.Towards(on, Travel), Radius);
        painter.Edge(Bounds, Colours.LineStrong.Towards(Colours.Ink, Hover).Towards(on, Travel), 1.5f, Radius);
    }

    protected override void PaintFocus(Painter painter) => painter.FocusRing(Bounds, Radius);
}

public sealed class Toggle : Switch
{
    public Toggle(bool isOn, Action<bool> changed) : base(isOn, changed)
    {
        Width = 44;
        Height = 24;
        Radius = 12;
    }

    protected override void Paint(Painter painter)
    {
        PaintWell(painter, Colours.Card);
        // The centre runs from 12 to 32 within a width of 44, leaving 3 beside the dot at either
        // end.
        painter.Dot(new(Bounds.Left + 12 + 20 * Travel, Bounds.MidY), 18, Colours.LineStrong.Towards(Colours.White, Travel));
    }
}

public sealed class Check : Switch
{
    public Check(bool isOn, Action<bool> changed) : base(isOn, changed)
    {
        Width = 22;
        Height = 22;
        Radius = 4;
    }

    protected override void Paint(Painter painter)
    {
        PaintWell(painter, Colours.White);
        // The tick fades in with Travel, so it needs no separate check of IsOn.
        painter.Icon("check", Bounds.Middle, 16, Colours.White.Faint(Travel), weight: 3);
    }
}
