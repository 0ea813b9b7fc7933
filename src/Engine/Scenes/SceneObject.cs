namespace Musette.Engine;

/// <summary>
/// Something in a scene: a name, a parent, children, and timers that die with it.
/// It wakes in its constructor and starts on its first frame in the scene.
/// </summary>
public class SceneObject
{
    readonly List<SceneObject> children = [];
    bool started;

    public App App { get; } = App.Current;
    public string Name { get => field ?? GetType().Name; set; }
    public SceneObject? Parent { get; private set; }
    public IReadOnlyList<SceneObject> Children => children;
    public bool IsDestroyed { get; private set; }
    public bool IsKept { get; internal set; }

    /// <summary>An inactive object and its children are not shown, take no room and get no frames. Their delayed calls go on.</summary>
    public bool Active
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Parent?.OnChildChanged(this);
            if (IsLive)
                Enable();
        }
    } = true;

    /// <summary>In the scene, and active with all its parents.</summary>
    public bool IsLive => Active && (Parent?.IsLive ?? this == App.Root);

    internal bool IsInScene => Parent?.IsInScene ?? this == App.Root;

    public T Add<T>(T child) where T : SceneObject => Insert(children.Count, child);

    /// <summary>Takes the child from where it was, if it had a parent.</summary>
    public T Insert<T>(int index, T child) where T : SceneObject
    {
        ObjectDisposedException.ThrowIf(child.IsDestroyed, child);
        child.Detach();
        children.Insert(Math.Min(index, children.Count), child);
        child.Parent = this;
        OnChildChanged(child);
        if (child.IsLive)
            child.Enable();
        return child;
    }

    /// <summary>Destroys the children and takes these instead. Nulls are skipped, and a child that is named again stays.</summary>
    public void Fill(params IEnumerable<SceneObject?> content)
    {
        var next = content.OfType<SceneObject>().ToList();
        foreach (var child in children.Except(next).ToList())
            child.Destroy();
        foreach (var child in next)
            Add(child);
    }

    public void Destroy()
    {
        if (IsDestroyed)
            return;
        IsDestroyed = true;
        Detach();
        while (children.Count > 0)
            children[^1].Destroy();
        OnDestroy();
    }

    public IEnumerable<SceneObject> Descendants() => children.SelectMany(child => child.Descendants().Prepend(child));

    public IEnumerable<SceneObject> SelfAndAncestors()
    {
        for (var next = this; next is not null; next = next.Parent)
            yield return next;
    }

    public SceneObject? Find(string name) => Descendants().FirstOrDefault(found => found.Name == name);

    public T? Find<T>() where T : SceneObject => Descendants().OfType<T>().FirstOrDefault();

    public Timer After(float seconds, Action action) => Run(Delay(seconds, action));

    public Timer Every(float seconds, Action action, float? first = null) => App.Clock.Repeat(this, first ?? seconds, seconds, action);

    /// <summary>Called with each frame's seconds while the object is live.</summary>
    public Timer EveryFrame(Action<float> action) => App.Clock.EveryFrame(this, action);

    /// <summary>Called every <see cref="Clock.FixedStep"/> of game time while the object is live.</summary>
    public Timer EveryFixedStep(Action action) => App.Clock.EveryFixedStep(this, action);

    /// <summary>Runs a sequence at once up to its first wait. It yields the seconds to wait; 0 waits for the next frame.</summary>
    public Timer Run(IEnumerable<float> sequence) => App.Clock.Run(this, sequence);

    /// <summary>Calls <paramref name="step"/> each frame with the share of the time that has passed, from 0 to 1.</summary>
    public Timer Animate(float seconds, Action<float> step, Action? done = null) => Run(Animation(seconds, step, done));

    /// <summary>The first frame on which the object is live.</summary>
    protected virtual void Start() { }

    /// <summary>Each time the object becomes live.</summary>
    protected virtual void OnEnable() { }

    protected virtual void OnDestroy() { }

    /// <summary>A child came, went, or was switched on or off.</summary>
    private protected virtual void OnChildChanged(SceneObject child) { }

    internal void StartOnce()
    {
        if (started || !IsLive)
            return;
        started = true;
        App.Guard(Name, Start);
    }

    void Enable()
    {
        if (!started)
            App.Clock.StartSoon(this);
        OnEnable();
        for (var i = 0; i < children.Count; i++)
        {
            if (children[i].Active)
                children[i].Enable();
        }
    }

    void Detach()
    {
        var parent = Parent;
        Parent = null;
        parent?.children.RemoveAt(parent.children.LastIndexOf(this));
        parent?.OnChildChanged(this);
    }

    static IEnumerable<float> Delay(float seconds, Action action)
    {
        yield return seconds;
        action();
    }

    IEnumerable<float> Animation(float seconds, Action<float> step, Action? done)
    {
        var start = App.Clock.Time;
        for (var share = 0f; share < 1; share = (float)(App.Clock.Time - start) / seconds)
        {
            step(share);
            yield return 0;
        }
        step(1);
        done?.Invoke();
    }
}

/// <summary>Lets something that knows nothing of scenes be kept, found and disposed of as an object of one.</summary>
public sealed class Holder<T>(T value, Action<T> release) : SceneObject
{
    public T Value => value;

    protected override void OnDestroy() => release(value);
}
