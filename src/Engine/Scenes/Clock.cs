namespace Musette.Engine;

public sealed class Timer
{
    internal Timer(SceneObject owner, Action fire)
    {
        Owner = owner;
        Fire = fire;
    }

    internal SceneObject Owner { get; }
    internal Action Fire { get; set; }
    internal double Due { get; set; }
    internal bool Repeats { get; init; }

    public bool IsRunning { get => field && !Owner.IsDestroyed; private set; } = true;

    public void Cancel() => IsRunning = false;
}

/// <summary>The game's one time. Everything that waits hangs on it, on the main thread.</summary>
public sealed class Clock(App app)
{
    public const float FixedStep = 0.02f;

    // Keeps sums of float seconds from missing their moment by a rounding error.
    const double Slack = 1e-5;

    readonly List<Timer> timers = [], frameCalls = [], fixedCalls = [];
    readonly Queue<SceneObject> starting = [];
    double unspent;
    float frameSeconds;

    /// <summary>Seconds since the start.</summary>
    public double Time { get; private set; }

    /// <summary>Whether a delayed call, a sequence or a movement has something to do within that time.</summary>
    public bool IsBusyWithin(float seconds) =>
        starting.Count > 0 || timers.Exists(timer => timer.IsRunning && !timer.Repeats && timer.Due <= Time + seconds);

    internal void StartSoon(SceneObject waiting) => starting.Enqueue(waiting);

    internal Timer EveryFrame(SceneObject owner, Action<float> action) => Added(frameCalls, new(owner, () => action(frameSeconds)));

    internal Timer EveryFixedStep(SceneObject owner, Action action) => Added(fixedCalls, new(owner, action));

    internal Timer Repeat(SceneObject owner, float first, float period, Action action)
    {
        var timer = new Timer(owner, action) { Due = Time + first, Repeats = true };
        timer.Fire = () =>
        {
            timer.Due = Math.Max(timer.Due + period, Time);
            action();
        };
        return Added(timers, timer);
    }

    internal Timer Run(SceneObject owner, IEnumerable<float> sequence)
    {
        var steps = sequence.GetEnumerator();
        var timer = new Timer(owner, () => { });
        timer.Fire = () =>
        {
            var goesOn = false;
            try
            {
                goesOn = steps.MoveNext();
            }
            finally
            {
                if (goesOn)
                    timer.Due = Time + steps.Current;
                else
                    timer.Cancel();
            }
        };
        timer.Fire();
        return Added(timers, timer);
    }

    internal void Advance(float seconds)
    {
        StartWaiting();
        Time += frameSeconds = seconds;
        for (unspent += seconds; unspent >= FixedStep - Slack; unspent -= FixedStep)
            Fire(fixedCalls, timer => timer.Owner.IsLive);
        // The timers of a screen that failed while it was built never come to anything.
        Fire(timers, timer => timer.Due <= Time + Slack && timer.Owner.IsInScene);
        Fire(frameCalls, timer => timer.Owner.IsLive);
        timers.RemoveAll(timer => !timer.Owner.IsInScene && timer.Due < Time);
        StartWaiting();
    }

    void StartWaiting()
    {
        while (starting.TryDequeue(out var next))
            next.StartOnce();
    }

    // Timers that are added meanwhile wait for the next round.
    void Fire(List<Timer> list, Func<Timer, bool> isDue)
    {
        for (int i = 0, count = list.Count; i < count; i++)
        {
            if (list[i].IsRunning && isDue(list[i]))
                app.Guard(list[i].Owner.Name, list[i].Fire);
        }
        list.RemoveAll(timer => !timer.IsRunning);
    }

    static Timer Added(List<Timer> list, Timer timer)
    {
        list.Add(timer);
        return timer;
    }
}
