/*
 * Lets the player choose whole numbers along a rail, and draws plain bars for shares. Track
 * converts between values and points and paints rail and knobs; Slider and SliderDouble turn
 * pointer and keys into a value and pass it to one method, Choose or UpdateSliders, which stores
 * it and calls back if something really changed. Bar stands apart and takes no input of its own.
 */
namespace Musette.Engine;

/// <summary>A track of whole numbers with one or two knobs. Values set in code never count as the player's choice.</summary>
public abstract class Track : Widget
{
    public const float Knob = 18;

    protected Track(int min, int max)
    {
        Min = min;
        Max = max;
        Height = 24;
        MinWidth = 80;
    }

    public int Min { get; set => Change(ref field, value); }
    public int Max { get; set => Change(ref field, value); }
    /// <summary>
    /// Must be at least 1, since PaintRail divides by it and advances its loop with it.
    /// </summary>
    public int Step { get; set; } = 1;

    /// <summary>Runs upwards, as a thin rail that can lie over a chart. Whoever holds it gives it its place.</summary>
    public bool IsUpright { get; init; }

    public override bool IsInteractive => true;

    /// <summary>
    /// Shorter than the bounds by one knob, so that a knob centred on either end still lies within
    /// them.
    /// </summary>
    SKRect Rail => IsUpright ? Bounds.Centred(2, Bounds.Height - Knob) : Bounds.Centred(Bounds.Width - Knob, 6);

    /// <summary>Where the knob stands for that value.</summary>
    public SKPoint PointOf(int value)
    {
        // An empty range would divide by zero, so its knob rests at the start.
        var share = Max > Min ? (float)(Math.Clamp(value, Min, Max) - Min) / (Max - Min) : 0;
        return IsUpright ? new(Rail.MidX, Rail.Bottom - Rail.Height * share) : new(Rail.Left + Rail.Width * share, Rail.MidY);
    }

    protected int ValueAt(SKPoint point)
    {
        var share = Math.Clamp(IsUpright ? (Rail.Bottom - point.Y) / Rail.Height : (point.X - Rail.Left) / Rail.Width, 0, 1);
        // Rounds to the nearest step counted from Min, while the far end gives Max even if no step
        // lands there. From 0 to 10 in steps of 4, a share of 0.9 gives 8 and a share of 1 gives
        // 10.
        return share >= 1 ? Max : Math.Min(Max, Min + (int)Math.Round((double)share * (Max - Min) / Step) * Step);
    }

    /// <summary>
    /// The result may lie outside the range; callers clamp it. Rows counts downwards, so an upright
    /// track turns its sign.
    /// </summary>
    protected int Keyed(int value, KeyPress press) =>
        press.Key switch { Key.Home => Min, Key.End => Max, _ => value + (IsUpright ? -press.Rows : press.Sideways) * Step };

    protected void PaintRail(Painter painter, int from, int to)
    {
        painter.Fill(IsUpright ? Rail : Rail.Inset(-3, 0), IsUpright ? Colours.Line : Colours.Well, 3);
        // Dots mark the stops while there are at most ten steps: 0 to 10 by 1 gets eleven dots, 0
        // to 20 by 1 gets none.
        for (var stop = Min; (Max - Min) / Step <= 10 && stop <= Max; stop += Step)
            painter.Dot(PointOf(stop), 6, Colours.LineStrong);
        if (IsUpright)
            return;
        painter.Fill(Rail with { Left = PointOf(from).X - 3, Right = PointOf(to).X + 3 }, IsEnabled ? Colours.Ink : Colours.LineStrong, 3);
    }

    /// <summary>
    /// The current knob is the one that keys move; it alone grows under the pointer and carries the
    /// focus ring.
    /// </summary>
    protected void PaintKnob(Painter painter, int value, bool isCurrent)
    {
        var size = Knob + (isCurrent && (IsHovered || App.Input.Held == this) ? 2 : 0);
        var ground = !IsEnabled || (isCurrent && App.Input.Held == this) ? Colours.Well : Colours.White;
        painter.Dot(PointOf(value), size, ground, IsEnabled ? Colours.Ink : Colours.LineStrong, 2.5f);
        if (isCurrent && ShowsFocus)
            painter.Dot(PointOf(value), size + 10, Colours.None, Colours.Blue, 3);
    }
}

public sealed class Slider(int min, int max, int value, Action<int> changed) : Track(min, max)
{
    /// <summary>
    /// Clamped on reading, not on storing: 80 reads as 50 while Max is 50, and as 80 again once Max
    /// is back at 100. The inner Max keeps Math.Clamp from throwing if Max falls below Min.
    /// </summary>
    public int Value { get => Math.Clamp(field, Min, Math.Max(Min, Max)); set => Change(ref field, value); } = value;

    /// <summary>A value to point out on the track.</summary>
    public int? Mark { get; set => Change(ref field, value); }

    protected internal override void OnPointerDown(SKPoint point) => Choose(ValueAt(point));

    protected internal override void OnPointerDrag(SKPoint point) => Choose(ValueAt(point));

    protected internal override bool OnKey(KeyPress press)
    {
        var next = Keyed(Value, press);
        // Compared before clamping, so an arrow pressed against the end of the track still counts
        // as used.
        var used = next != Value;
        Choose(next);
        return used;
    }

    protected override void Paint(Painter painter)
    {
        PaintRail(painter, Min, Value);
        if (Mark is { } mark)
            painter.Fill(SKRect.Create(PointOf(mark).X - 2, Bounds.Top, 4, Bounds.Height), Colours.Blue, 2);
        PaintKnob(painter, Value, isCurrent: true);
    }

    void Choose(int next)
    {
        // Both readings are clamped, so pushing past the end reports nothing.
        var before = Value;
        Value = next;
        if (Value != before)
            changed(Value);
    }
}

/// <summary>A range with two knobs that stay a step apart: each pushes the other along. Up and Down pick the knob for the keys.</summary>
public sealed class SliderDouble(int min, int max, int lower, int upper, Action<int, int> changed) : Track(min, max)
{
    /// <summary>
    /// Chosen when the pointer goes down and kept through the drag, so that the same knob follows
    /// even after pushing the other.
    /// </summary>
    bool movesLower = true;

    /// <summary>
    /// Setting either of these moves that knob alone; the step between them is kept by
    /// UpdateSliders.
    /// </summary>
    public int Lower { get; set => Change(ref field, value); } = lower;
    public int Upper { get; set => Change(ref field, value); } = upper;

    protected internal override void OnPointerDown(SKPoint point)
    {
        // The knobs' midpoint divides the track: with 20 and 60, a press left of 40 takes the
        // lower knob, and one at 40 or beyond the upper.
        Change(ref movesLower, point.X < (PointOf(Lower).X + PointOf(Upper).X) / 2);
        UpdateSliders(ValueAt(point));
    }

    protected internal override void OnPointerDrag(SKPoint point) => UpdateSliders(ValueAt(point));

    protected internal override bool OnKey(KeyPress press)
    {
        if (press.Key is Key.Up or Key.Down)
            Change(ref movesLower, press.Key == Key.Down);
        else if (press.Key is Key.Left or Key.Right or Key.Home or Key.End)
            UpdateSliders(Keyed(movesLower ? Lower : Upper, press));
        else
            return false;
        return true;
    }

    protected override void Paint(Painter painter)
    {
        PaintRail(painter, Lower, Upper);
        PaintKnob(painter, Lower, movesLower);
        PaintKnob(painter, Upper, !movesLower);
    }

    /// <summary>
    /// Clamps the moving knob so that the other has a step of room, then pushes the other if
    /// needed. With steps of 5 and knobs at 40 and 50, moving the lower to 60 puts the upper at 65.
    /// Max must lie at least a step above Min, or Math.Clamp throws.
    /// </summary>
    void UpdateSliders(int value)
    {
        var before = (Lower, Upper);
        if (movesLower)
            Upper = Math.Max(Upper, (Lower = Math.Clamp(value, Min, Max - Step)) + Step);
        else
            Lower = Math.Min(Lower, (Upper = Math.Clamp(value, Min + Step, Max)) - Step);
        if ((Lower, Upper) != before)
            changed(Lower, Upper);
    }
}

/// <summary>A share from 0 to 1.</summary>
public class Bar : Widget
{
    public Bar(float share, SKColor? colour = null, float height = 6)
    {
        Share = share;
        Colour = colour ?? Colours.Ink;
        Height = height;
        Ground = Colours.Well;
    }

    public float Share { get; set => Change(ref field, value); }

    /// <summary>How far it could go, shown behind the value.</summary>
    public float Potential { get; set => Change(ref field, value); }

    public SKColor Colour { get; set => Change(ref field, value); }

    protected override float ContentWidth() => 56;

    protected override void Paint(Painter painter)
    {
        // Painted from back to front, so Potential shows only where it reaches beyond Share.
        foreach (var (part, colour) in new[] { (1, Ground), (Potential, Colours.LineStrong), (Share, Colour) })
        {
            // Nothing is drawn for 0, but any other part is at least as long as the bar is high,
            // which leaves room for the round ends: 0.01 of 200 at height 6 draws 6, not 2.
            if (part > 0)
                painter.Fill(Bounds.LeftPart(Math.Max(Bounds.Height, Bounds.Width * Math.Min(part, 1))), colour, Bounds.Height / 2);
        }
    }
}
