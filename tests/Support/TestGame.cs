using System.Runtime.InteropServices;
using Musette.Game.Common;
using Musette.Game.Start;
using SkiaSharp;

namespace Musette.Tests.Support;

/// <summary>
/// The whole game without a window, played as a player does: by pointer and keys, on widgets that can really be reached.
/// An error in the log fails the test, unless it was announced with <see cref="ExpectErrors"/>.
/// </summary>
public sealed partial class TestGame : IDisposable
{
    const float FrameSeconds = 0.1f;

    static readonly string? PicturesFolder = Environment.GetEnvironmentVariable("MUSETTE_PICTURES");

    readonly string assets;
    readonly int seed;
    readonly StartOptions options;
    readonly List<string> expectedErrors = [];

    /// <param name="language">The tag of the stored language; null for a first run.</param>
    public TestGame(string? language = "EN", int seed = 1, string? assets = null, StartOptions? options = null)
    {
        this.options = options ?? new();
        (this.assets, this.seed) = (assets ?? Folders.Delivered, seed);
        App = Create();
        if (language is not null)
            App.Texts.ChangeLang(Language.All.Single(known => known.Tag == language).Number);
    }

    public App App { get; private set; }
    public Scratch Folder { get; } = new();
    public MemoryLog Log { get; } = new();
    public TestDevice Device { get; } = new();
    public SQLiteControl Store => App.Store;
    public SceneId Scene => (SceneId)App.SceneIndex;

    /// <summary>Every text on the screen, in reading order of the widgets.</summary>
    public List<string> Texts => [.. Shown(App.Root).Select(widget => widget.ShownText).OfType<string>()];

    /// <summary>The texts that had no room and end in "…".</summary>
    public List<string> CutTexts => [.. Shown(App.Root).OfType<Label>().Where(label => label.IsCut).Select(label => label.Text)];

    /// <summary>Excuses the errors whose first line holds these words. The stack under it does not count: it names too much.</summary>
    public TestGame ExpectErrors(string words)
    {
        expectedErrors.Add(words);
        return this;
    }

    /// <summary>Starts the program, or goes straight to a scene.</summary>
    public TestGame Start(SceneId scene = SceneId.StartUp)
    {
        App.LoadScene((int)scene);
        return Settle();
    }

    /// <summary>Ends the program as closing its window does, and starts it again on the same files.</summary>
    public TestGame Restart()
    {
        App.Dispose();
        App = Create();
        return Start();
    }

    /// <summary>Shows one widget as the scene.</summary>
    public T Show<T>(T widget) where T : Widget
    {
        App.Root.Add(widget);
        Settle();
        return widget;
    }

    public TestGame Wait(float seconds, float frame = FrameSeconds)
    {
        for (var frames = (int)MathF.Round(seconds / frame); frames > 0; frames--)
        {
            // The server answers in real time, which must not count as the game's.
            App.Web.AwaitReplies();
            App.Frame(frame);
        }
        return Checked();
    }

    public TestGame WaitUntil(Func<bool> happened, float atMost = 60)
    {
        for (var end = App.Clock.Time + atMost; !happened(); Wait(FrameSeconds))
        {
            if (App.Clock.Time > end)
                throw Stuck($"Waited {atMost} s in vain");
        }
        return this;
    }

    /// <summary>Lets time pass until movements, delayed calls and changes of scene have come to rest.</summary>
    public TestGame Settle()
    {
        App.Frame(0);
        return WaitUntil(() => !App.IsLoading && !App.Web.IsWaiting && !App.Clock.IsBusyWithin(1), atMost: 300).Checked();
    }

    /// <summary>A widget on the screen by its name, or else by its text. "Rider12/Role" looks for one inside another.</summary>
    public Widget? Look(string name)
    {
        static Widget? Within(Widget scope, string name)
        {
            var shown = Shown(scope).ToList();
            return shown.Find(widget => widget.Name == name) ?? shown.Find(widget => widget.ShownText == name);
        }
        Widget? Along(Widget scope) => Within(scope, name)
            ?? name.Split('/').Aggregate((Widget?)scope, (outer, part) => outer is null ? null : Within(outer, part));
        return Along(App.Input.Scope) ?? Along(App.Root);
    }

    public Widget Find(string name) => Look(name) ?? throw Stuck($"Nothing on the screen is called \"{name}\"");

    public T Find<T>(string name) where T : Widget => (T)Find(name);

    public T Find<T>() where T : Widget => All<T>().FirstOrDefault() ?? throw Stuck($"No {typeof(T).Name} is on the screen");

    public IEnumerable<T> All<T>() where T : Widget => Shown(App.Root).OfType<T>();

    public bool Has(string name) => Look(name) is not null;

    /// <summary>All that is written in a widget, joined by blanks.</summary>
    public string Read(string name) =>
        string.Join(' ', Shown(Find(name)).Select(widget => widget.ShownText).Where(text => text?.Length > 0));

    public bool Shows(string words) => Texts.Exists(text => text.Contains(words, StringComparison.Ordinal));

    public TestGame Press(string name) => Press(Find(name));

    public TestGame Press(Widget widget) => Wait(0.5f, 0.5f).Click(widget).Settle();

    public TestGame DoublePress(string name)
    {
        var widget = Find(name);
        Wait(0.5f, 0.5f).Click(widget);
        App.Display.Arrange();
        return ClickAt(widget.Bounds.Middle).Settle();
    }

    /// <summary>A press after which no time passes.</summary>
    public TestGame Click(Widget widget) => ClickAt(Reach(widget));

    public TestGame Hover(string name)
    {
        App.Input.MovePointer(Reach(Find(name)));
        return Wait(0.5f);
    }

    public TestGame Key(Key key, bool shift = false, bool control = false)
    {
        App.Input.Press(new(key, shift, control));
        return Settle();
    }

    /// <summary>Replaces what stands in a text field.</summary>
    public TestGame Type(string field, string text)
    {
        Press(field).Key(Musette.Engine.Key.A, control: true).Key(Musette.Engine.Key.Backspace);
        App.Input.Type(text);
        return Settle();
    }

    public TestGame Choose(string dropDown, int index) => Press(dropDown).Press($"Option{index}");

    public TestGame Slide(string slider, int value) => ClickAt(Find<Track>(slider).With(track => Reach(track)).PointOf(value)).Settle();

    public TestGame Drag(string from, string to)
    {
        App.Input.MovePointer(Reach(Find(from)));
        App.Input.PointerDown();
        App.Input.MovePointer(Find(to).Bounds.Middle);
        App.Input.PointerUp();
        return Settle();
    }

    /// <summary>
    /// Paints the screen, which must not fail. Under <c>./test pictures</c> it is kept, with the language after its name.
    /// </summary>
    public TestGame Picture(string name)
    {
        App.Display.Arrange();
        App.Display.Paint();
        if (PicturesFolder is not null)
        {
            using var picture = App.Display.Bitmap.Copy();
            using (var canvas = new SKCanvas(picture))
                canvas.DrawColor(Colours.Ridge, SKBlendMode.DstOver);
            Directory.CreateDirectory(PicturesFolder);
            var suffix = App.Texts.Current == Language.English ? "" : "-" + App.Texts.Lang.ToLowerInvariant();
            using var png = picture.Encode(SKEncodedImageFormat.Png, 100);
            SafeFile.Write(Path.Combine(PicturesFolder, $"{name}{suffix}.png"), png.AsSpan());
        }
        return Checked();
    }

    public void Dispose()
    {
        App.Dispose();
        Folder.Dispose();
        // Thrown while the test's own failure is on its way out, the log's would take its place.
        if (Marshal.GetExceptionPointers() == 0)
            Checked();
    }

    App Create() => MusetteGame.Create(new(Folder.Path, assets), Log, new(seed), Device, options);

    public TestGame ClickAt(SKPoint point)
    {
        App.Input.MovePointer(point);
        App.Input.PointerDown();
        App.Input.PointerUp();
        App.Input.PointerLeft();
        return Checked();
    }

    // A point at which the pointer meets the widget, and not something over it or another control inside it.
    SKPoint Reach(Widget widget)
    {
        App.Display.Arrange();
        widget.Reveal();
        App.Display.Arrange();
        if (!widget.IsEnabled)
            throw Stuck($"\"{widget.Name}\" is disabled");
        static Widget? Taker(Widget? from) =>
            from?.SelfAndAncestors().OfType<Widget>().FirstOrDefault(next => next.IsInteractive || next.DragData is not null);
        var bounds = widget.Bounds;
        foreach (var point in new[] { bounds.Middle, new(bounds.Left + 6, bounds.MidY) })
        {
            if (App.Root.At(point) is { } met && Taker(met) == Taker(widget)
                && (Taker(widget) is not null || met.SelfAndAncestors().Contains(widget)))
                return point;
        }
        throw Stuck($"\"{widget.Name}\" can't be reached: the pointer meets {App.Root.At(bounds.Middle)?.Name ?? "nothing"}");
    }

    TestGame Checked() => Log.Errors.FirstOrDefault(IsUnexpected) is { } error ? throw new InvalidOperationException(error) : this;

    bool IsUnexpected(string error) => !expectedErrors.Exists(words => error.Split('\n')[0].Contains(words, StringComparison.Ordinal));

    InvalidOperationException Stuck(string why) => new($"{why}. Scene {Scene} shows: {string.Join(" | ", Texts.Take(120))}");

    static IEnumerable<Widget> Shown(Widget from) => from is Panel { IsOpen: false } ? [] : from.Shown.SelectMany(Shown).Prepend(from);
}

public sealed class TestDevice : IDevice
{
    public string Language { get; set; } = "en";
    public string Clipboard { get; set; } = "";
    public bool HasMusic { get; set; } = true;
    public bool Music { get; set; }
    public bool HasBrowser { get; set; } = true;

    /// <summary>The pages that the browser was told to show.</summary>
    public List<Uri> Browsed { get; } = [];

    public bool OpenBrowser(Uri address)
    {
        if (HasBrowser)
            Browsed.Add(address);
        return HasBrowser;
    }
}
