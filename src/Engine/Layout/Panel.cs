namespace Musette.Engine;

/// <summary>
/// Something that slides and fades in and out. It begins closed. Opened again while it closes, it stays open;
/// while it closes it takes no input.
/// </summary>
public class Panel : Stack
{
    const float Slide = 24;

    Timer? moving;

    public Panel(params IEnumerable<Widget?> children) : base(children) => Active = false;

    public bool IsOpen { get; private set; }

    /// <summary>It has gone out of sight.</summary>
    public event Action? Closed;

    public override bool IgnoresInput => !IsOpen;

    /// <summary>How much of it shows, from 0 to 1.</summary>
    protected float Presence { get; private set; }

    public virtual void Open()
    {
        if (IsOpen)
            return;
        IsOpen = Active = true;
        Move(1, Motion.Opening, Motion.EaseOut, null);
    }

    public void OpenAtOnce()
    {
        Open();
        moving?.Cancel();
        Show(Presence = 1);
    }

    public virtual void Close()
    {
        if (!IsOpen)
            return;
        IsOpen = false;
        Move(0, Motion.Closing, Motion.EaseIn, Hide);
    }

    public void CloseAtOnce()
    {
        if (!Active)
            return;
        Close();
        moving?.Cancel();
        Show(Presence = 0);
        Hide();
    }

    protected virtual void Show(float presence)
    {
        Opacity = presence;
        Shift = new(0, MathF.Round(Slide * (1 - presence)));
    }

    void Hide()
    {
        Active = false;
        Closed?.Invoke();
    }

    void Move(float to, float seconds, Func<float, float> ease, Action? done)
    {
        moving?.Cancel();
        var from = Presence;
        moving = Animate(seconds, share => Show(Presence = float.Lerp(from, to, ease(share))), done);
    }
}
