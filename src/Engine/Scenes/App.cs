namespace Musette.Engine;

/// <summary>
/// One running game: its objects, its clock and its services. Whoever runs it, a window or a test, calls <see cref="Frame"/>.
/// </summary>
public sealed class App : IDisposable
{
    [ThreadStatic] static App? current;

    readonly Dictionary<int, Func<SceneObject>> scenes = [];
    int? nextScene;
    Popup? lastQuestion;

    public App(Folders folders, ILog log, Dice dice, IDevice device)
    {
        current = this;
        Folders = folders;
        Log = log;
        Dice = dice;
        Device = device;
        Preferences = new(Path.Combine(folders.Persistent, "preferences.json"), log);
        Pictures = new(folders.ReadOnly, log);
        Typesetter = new(Path.Combine(folders.ReadOnly, "fonts"), log);
        Clock = new(this);
        Root = new Stack { Name = "Root" };
        Display = new(this);
        Input = new(this);
    }

    /// <summary>The game that runs on this thread; new objects belong to it.</summary>
    public static App Current => current ?? throw new InvalidOperationException("No game runs on this thread.");

    public Folders Folders { get; }
    public ILog Log { get; }
    public Dice Dice { get; }
    public IDevice Device { get; }
    public Preferences Preferences { get; }
    public Pictures Pictures { get; }
    public Typesetter Typesetter { get; }
    public Clock Clock { get; }
    public Display Display { get; }
    public Input Input { get; }
    public Web Web { get; } = new();

    /// <summary>Holds the scene, its pop-ups and the objects that are kept across scenes.</summary>
    public Widget Root { get; }

    /// <summary>The 3D view behind the widgets, if the scene has one.</summary>
    public View3D? View { get; set; }

    public int SceneIndex { get; private set; } = -1;
    public bool IsLoading => nextScene is not null;
    public bool IsQuitting { get; private set; }

    /// <summary>A handler or a timer failed. It is logged already, and the game goes on.</summary>
    public event Action<Exception>? Failed;

    /// <summary>A scene was built, or could not be: then with the reason.</summary>
    public event Action<Exception?>? SceneLoaded;

    public void AddScene(int index, Func<SceneObject> build) => scenes[index] = build;

    /// <summary>The scene changes before the next frame, so the caller can finish its work. Of two requests the earlier wins.</summary>
    public void LoadScene(int index) => nextScene ??= index;

    /// <summary>Keeps an object across scenes, in place of an older one of its name.</summary>
    public T Keep<T>(T kept) where T : SceneObject
    {
        Root.Children.FirstOrDefault(other => other.IsKept && other.Name == kept.Name)?.Destroy();
        kept.IsKept = true;
        return Root.Add(kept);
    }

    public T? Kept<T>() where T : SceneObject => Root.Children.OfType<T>().FirstOrDefault(found => found.IsKept);

    public void Quit() => IsQuitting = true;

    /// <summary>The player closes the window. Unsaved work is asked about first; closing again over that question quits.</summary>
    public void AskToQuit()
    {
        var isAsking = lastQuestion is { IsOpen: true, IsLive: true };
        lastQuestion = isAsking ? null : Root.Descendants().OfType<IHoldsWork>()
            .Select(holder => holder.QuestionBefore(Quit)).FirstOrDefault(question => question is not null);
        if (lastQuestion is null)
            Quit();
        else
            lastQuestion.Open();
    }

    public void Frame(float seconds)
    {
        current = this;
        if (nextScene is { } index)
            Load(index);
        Web.Collect();
        Clock.Advance(seconds);
        Guard("Layout", Display.Arrange);
        Input.Refresh();
    }

    /// <summary>A failure ends this piece of work, never the game.</summary>
    public void Guard(string operation, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure)
        {
            Log.Error(operation, failure);
            Failed?.Invoke(failure);
        }
    }

    public void Dispose()
    {
        current = this;
        foreach (var child in Root.Children.OrderBy(child => child.IsKept).ToList())
            Guard(child.Name, child.Destroy);
        Preferences.CatchUp();
        Web.Dispose();
        Display.Dispose();
    }

    void Load(int index)
    {
        nextScene = null;
        SceneIndex = index;
        foreach (var child in Root.Children.Where(child => !child.IsKept).ToList())
            Guard(child.Name, child.Destroy);
        View = null;
        Exception? reason = null;
        try
        {
            Root.Add(scenes[index]());
        }
        catch (Exception failure)
        {
            Log.Error("LoadScene", reason = failure);
        }
        SceneLoaded?.Invoke(reason);
    }
}
