namespace Musette.Engine;

/// <summary>Fires its action every tenth of a second for as long as its parent is held.</summary>
public sealed class UI_HoldButton : SceneObject
{
    public UI_HoldButton(Action onHold) => Every(0.1f, () =>
    {
        if (IsHolding)
            onHold();
    });

    public bool IsHolding => Parent is Widget { IsPressed: true };
}

/// <summary>Blinks a colour towards another and back while <see cref="lerping"/> is set.</summary>
public sealed class AnswerLerp : SceneObject
{
    const float Depth = 0.7f;

    public AnswerLerp(SKColor originalColor, SKColor colorB, Action<SKColor> show) =>
        EveryFrame(_ => show(lerping ? originalColor.Towards(colorB, Motion.PingPong(App.Clock.Time, Depth)) : originalColor));

    public bool lerping { get; set; } = true;
}

/// <summary>Pulses its parent's size.</summary>
public sealed class BeatLerp : SceneObject
{
    public BeatLerp(float min, float max, float speed) =>
        EveryFrame(_ => (Parent as Widget)?.Zoom = float.Lerp(min, max, Math.Min(1, Motion.PingPong(App.Clock.Time, speed))));
}

/// <summary>A bar that fills once a second, again and again, for work of unknown length.</summary>
public sealed class BarAnim : Bar
{
    const int Steps = 50;

    int step;

    public BarAnim() : base(0) => EveryFixedStep(() => Share = (float)(step = (step + 1) % (Steps + 1)) / Steps);

    protected override void OnEnable() => Share = step = 0;
}

/// <summary>Hides and shows a group of objects in turn.</summary>
public sealed class Ocultar(SceneObject arboles)
{
    /// <summary>Hides the group if it shows, and shows it if it is hidden.</summary>
    public void OcultarArboles() => arboles.Active = !arboles.Active;
}

/// <summary>Names the children of an object by their places: "0", "1" and so on.</summary>
public sealed class changeName(SceneObject parent) : SceneObject
{
    protected override void Start()
    {
        foreach (var (index, child) in parent.Children.Index())
            child.Name = FormattableString.Invariant($"{index}");
    }
}

/// <summary>A mark on its parent, to find it by.</summary>
public sealed class ReferencedFrom : SceneObject;
