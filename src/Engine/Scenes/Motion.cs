namespace Musette.Engine;

public static class Motion
{
    public const float Hover = 0.08f, Tab = 0.15f, Glide = 0.25f, Closing = 0.3f, Opening = 0.35f, Value = 0.4f;

    public static float EaseOut(float share) => 1 - EaseIn(1 - share);

    public static float EaseIn(float share) => share * share * share;

    /// <summary>Runs from 0 up to <paramref name="length"/> and back, again and again.</summary>
    public static float PingPong(double time, float length) => length - Math.Abs((float)(time % (2 * length)) - length);
}

/// <summary>A number that runs to its new value and has its widget painted on the way. Before the widget is seen it jumps.</summary>
public sealed class Eased(Widget owner, float seconds, Action? changed = null)
{
    Timer? running;

    public float Value { get; private set; }

    public float Target
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            running?.Cancel();
            var from = Value;
            if (owner.IsArranged && owner.IsLive)
                running = owner.Animate(seconds, share => Show(share < 1 ? float.Lerp(from, value, Motion.EaseOut(share)) : value));
            else
                Show(value);
        }
    }

    public void Jump(float value)
    {
        Target = value;
        running?.Cancel();
        Show(value);
    }

    void Show(float value)
    {
        Value = value;
        owner.Repaint();
        changed?.Invoke();
    }
}
