using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Musette.Tests.Support;

/// <summary>The real program in its window, on a virtual screen of its own whose pixels lie in a file.</summary>
public sealed class RealWindow : IDisposable
{
    const int Width = Display.CanvasWidth, Height = Display.CanvasHeight;

    static readonly string Program =
        Path.Combine(Repository.Root, "artifacts", "bin", "Desktop", new DirectoryInfo(AppContext.BaseDirectory).Name, "Musette.dll");

    readonly Scratch folder = new();
    readonly Process screen;
    readonly string display;
    Process? game;
    nint smallMode;

    public RealWindow()
    {
        string[] arguments =
            ["-displayfd", "1", "-screen", "0", $"{Width}x{Height}x24", "-fbdir", folder.Path, "-noreset", "-nocursor", "-nolisten", "tcp"];
        screen = Process.Start(new ProcessStartInfo("Xvfb", arguments)
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
        })!;
        display = ":" + screen.StandardOutput.ReadLine();
        // A benchmark that fails in its setup is never cleaned up.
        AppDomain.CurrentDomain.ProcessExit += DisposeAtExit;
        Act("mousemove 0 0");
    }

    public string Home => folder["home"];

    public Process Game => game!;

    /// <summary>Resident megabytes of the program.</summary>
    public long Memory
    {
        get
        {
            Game.Refresh();
            return Game.WorkingSet64 >> 20;
        }
    }

    public static bool Alike(SKColor one, SKColor other) =>
        Math.Abs(one.Red - other.Red) + Math.Abs(one.Green - other.Green) + Math.Abs(one.Blue - other.Blue) < 24;

    public RealWindow Start(params string[] arguments) => Start(Command("dotnet", [Program, .. arguments]));

    /// <summary>Starts a published program from an empty folder, where no .NET can be found.</summary>
    public RealWindow StartPublished(string program)
    {
        var start = Command(program, []);
        start.WorkingDirectory = Directory.CreateDirectory(folder["empty"]).FullName;
        start.Environment["PATH"] = start.Environment["DOTNET_ROOT"] = start.WorkingDirectory;
        return Start(start);
    }

    public RealWindow StartScript(string script, params string[] arguments) =>
        Start(Command(Path.Combine(Repository.Root, script), arguments));

    /// <summary>Takes over the careers and settings of a game without a window.</summary>
    public void Adopt(TestGame twin)
    {
        Directory.CreateDirectory(Home);
        foreach (var file in Directory.GetFiles(twin.Folder.Path).Where(file => Path.GetExtension(file) != ".lock"))
            File.Copy(file, Path.Combine(Home, Path.GetFileName(file)));
    }

    /// <summary>Starts the program with a setting that keeps its window from opening, and waits for its end.</summary>
    public (int ExitCode, string Complaint) StartInVain(string variable, string value)
    {
        var start = Command("dotnet", [Program]);
        (start.Environment[variable], start.RedirectStandardError) = (value, true);
        game = Process.Start(start)!;
        game.WaitForExit(TimeSpan.FromSeconds(90));
        return (game.ExitCode, game.StandardError.ReadToEnd());
    }

    /// <summary>Moves the mouse there and clicks, as a hand does.</summary>
    public void Click(SKPoint point) => Act($"mousemove {(int)point.X} {(int)point.Y} mousedown 1 sleep 0.3 mouseup 1");

    /// <summary>Down and up in one instant, as a touchpad reports a tap.</summary>
    public void Tap() => Act("click --delay 0 1");

    /// <param name="script">Commands of xdotool.</param>
    public void Act(string script)
    {
        using var hand = Process.Start(Command("xdotool", script.Split(' ')))!;
        hand.WaitForExit();
    }

    /// <summary>Acts while the program is held still, so that all of it falls into one frame.</summary>
    public void ActInOneFrame(string script)
    {
        Signal("STOP");
        Act(script);
        Signal("CONT");
    }

    /// <summary>Tells the program what a desktop tells it as its window is minimised or shown again. None runs on this screen.</summary>
    public void Minimise(bool hidden)
    {
        const int longs = 32, replace = 0, normal = 1, iconic = 3;
        var server = XOpenDisplay(display);
        _ = XGetInputFocus(server, out var focused, out _);
        var state = XInternAtom(server, "WM_STATE", false);
        _ = XChangeProperty(server, focused, state, state, longs, replace, [hidden ? iconic : normal, 0], 2);
        _ = XCloseDisplay(server);
    }

    /// <summary>Below which no desktop lets the window shrink.</summary>
    public (int Width, int Height) SmallestSize()
    {
        var server = XOpenDisplay(display);
        _ = XGetInputFocus(server, out var focused, out _);
        _ = XGetWMNormalHints(server, focused, out var hints, out _);
        _ = XCloseDisplay(server);
        return (hints.SmallestWidth, hints.SmallestHeight);
    }

    /// <summary>Gives the screen three quarters of its size, or all of it again.</summary>
    public void ResizeMonitor(bool small)
    {
        const int upright = 1;
        var server = XOpenDisplay(display);
        var root = XDefaultRootWindow(server);
        if (smallMode == 0)
        {
            const int width = Width * 3 / 4, height = Height * 3 / 4;
            var mode = new Mode
            {
                Width = width, Height = height, Clock = 60 * (width + 3) * (height + 3), Name = "small", NameLength = 5,
                SyncStart = width + 1, SyncEnd = width + 2, Total = width + 3,
                VerticalSyncStart = height + 1, VerticalSyncEnd = height + 2, VerticalTotal = height + 3,
            };
            smallMode = XRRCreateMode(server, root, in mode);
            var outputs = Marshal.PtrToStructure<Resources>(XRRGetScreenResources(server, root)).Outputs;
            XRRAddOutputMode(server, Marshal.ReadIntPtr(outputs), smallMode);
        }
        _ = XRRSetScreenConfig(server, XRRGetScreenInfo(server, root), root, small ? 1 : 0, upright, 0);
        _ = XCloseDisplay(server);
    }

    public SKBitmap Picture()
    {
        var dump = File.ReadAllBytes(folder["Xvfb_screen0"]);
        var picture = new SKBitmap(Width, Height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        var pixels = picture.GetPixelSpan();
        dump.AsSpan(dump.Length - pixels.Length).CopyTo(pixels);
        for (var alpha = 3; alpha < pixels.Length; alpha += 4)
            pixels[alpha] = byte.MaxValue;
        return picture;
    }

    /// <summary>Watches the screen until it shows what is wanted.</summary>
    public SKBitmap Await(string what, Func<SKBitmap, bool> shows)
    {
        for (var watch = Stopwatch.StartNew(); watch.Elapsed.TotalSeconds < 90 && !Game.HasExited; Thread.Sleep(30))
        {
            var picture = Picture();
            if (shows(picture))
                return picture;
            picture.Dispose();
        }
        Stop();
        var log = Path.Combine(Home, "log.txt");
        throw new InvalidOperationException($"The window never showed {what}.\n{(File.Exists(log) ? File.ReadAllText(log) : "")}");
    }

    /// <summary>Waits until those areas look as the twin paints them, wherever its widgets hide the 3D view.</summary>
    /// <param name="spare">Pixels that may differ: smoothed edges vary a little where only a part was painted again.</param>
    public SKBitmap AwaitLikeness(string what, TestGame twin, SKRect[] areas, int spare = 0)
    {
        twin.App.Display.Arrange();
        twin.App.Display.Paint();
        var painted = twin.App.Display.Bitmap.Pixels.Index()
            .Where(pixel => pixel.Item.Alpha == byte.MaxValue && areas.Any(area => area.Contains(pixel.Index % Width, pixel.Index / Width)))
            .ToArray();
        return painted.Length > spare
            ? Await(what, picture =>
                picture.Pixels is var seen && painted.Count(at => !Alike(at.Item, seen[at.Index])) <= spare)
            : throw new InvalidOperationException($"The twin paints nothing of {what}.");
    }

    /// <summary>Ends the program, and reads the errors in its log.</summary>
    public IEnumerable<string> ErrorsAtTheEnd()
    {
        Stop();
        // A game that a script started lets go of its log a moment after the script has ended.
        string[]? lines = null;
        SpinWait.SpinUntil(() => new MemoryLog().Try("Log", () => lines = File.ReadAllLines(Path.Combine(Home, "log.txt"))), 10_000);
        return (lines ?? throw new IOException("The log can't be read."))
            .Where(line => line.StartsWith("Error", StringComparison.Ordinal));
    }

    /// <summary>Waits for the next picture in which that row of pixels is different.</summary>
    public void AwaitChange(int row)
    {
        const int rowBytes = Width * 4;
        using var dump = File.OpenHandle(folder["Xvfb_screen0"], share: FileShare.ReadWrite);
        var start = RandomAccess.GetLength(dump) - (Height - row) * rowBytes;
        byte[] before = new byte[rowBytes], now = new byte[rowBytes];
        RandomAccess.Read(dump, before, start);
        var watch = Stopwatch.StartNew();
        do
        {
            if (watch.Elapsed.TotalSeconds > 10)
            {
                Stop();
                throw new InvalidOperationException("The picture stands still.");
            }
            Thread.Sleep(1);
            RandomAccess.Read(dump, now, start);
        }
        while (now.AsSpan().SequenceEqual(before));
    }

    /// <summary>Ends the program without a word, as a crash would.</summary>
    public void Stop()
    {
        game?.Kill(entireProcessTree: true);
        game?.WaitForExit();
        game?.Dispose();
        game = null;
    }

    public void Dispose()
    {
        AppDomain.CurrentDomain.ProcessExit -= DisposeAtExit;
        Stop();
        screen.Kill();
        screen.WaitForExit();
        screen.Dispose();
        folder.Dispose();
    }

    void DisposeAtExit(object? sender, EventArgs exit) => Dispose();

    void Signal(string name)
    {
        using var shell = Process.Start("sh", ["-c", $"kill -{name} {Game.Id}"]);
        shell.WaitForExit();
    }

    RealWindow Start(ProcessStartInfo start)
    {
        Stop();
        game = Process.Start(start);
        return this;
    }

    ProcessStartInfo Command(string program, string[] arguments) => new(program, arguments)
    {
        Environment =
        {
            ["DISPLAY"] = display, ["MUSETTE_HOME"] = Home, ["MUSETTE_ONLINE_HOME"] = Home, ["LANG"] = "C.UTF-8", ["LC_ALL"] = "C.UTF-8",
        },
    };

    [DllImport("libX11.so.6", CharSet = CharSet.Ansi, BestFitMapping = false)]
    static extern nint XOpenDisplay(string name);

    [DllImport("libX11.so.6")]
    static extern int XGetInputFocus(nint server, out nint window, out int reverts);

    [DllImport("libX11.so.6")]
    static extern int XGetWMNormalHints(nint server, nint window, out SizeHints hints, out nint given);

    [DllImport("libX11.so.6", CharSet = CharSet.Ansi, BestFitMapping = false)]
    static extern nint XInternAtom(nint server, string name, bool onlyKnown);

    [DllImport("libX11.so.6")]
    static extern int XChangeProperty(nint server, nint window, nint property, nint type, int format, int mode, nint[] data, int count);

    [DllImport("libX11.so.6")]
    static extern int XCloseDisplay(nint server);

    [DllImport("libX11.so.6")]
    static extern nint XDefaultRootWindow(nint server);

    [DllImport("libXrandr.so.2")]
    static extern nint XRRCreateMode(nint server, nint root, in Mode mode);

    [DllImport("libXrandr.so.2")]
    static extern nint XRRGetScreenResources(nint server, nint root);

    [DllImport("libXrandr.so.2")]
    static extern void XRRAddOutputMode(nint server, nint output, nint mode);

    [DllImport("libXrandr.so.2")]
    static extern nint XRRGetScreenInfo(nint server, nint root);

    [DllImport("libXrandr.so.2")]
    static extern int XRRSetScreenConfig(nint server, nint config, nint root, int size, ushort rotation, nint time);

    [StructLayout(LayoutKind.Sequential, Size = 80)]
    struct SizeHints
    {
        public nint Flags;
        public int X, Y, Width, Height, SmallestWidth, SmallestHeight;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct Mode
    {
        public nint Id;
        public int Width, Height;
        public nint Clock;
        public int SyncStart, SyncEnd, Total, Skew, VerticalSyncStart, VerticalSyncEnd, VerticalTotal;
        [MarshalAs(UnmanagedType.LPStr)]
        public string Name;
        public int NameLength;
        public nint Flags;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct Resources
    {
        public nint Time, ConfigTime;
        public int CrtcCount;
        public nint Crtcs;
        public int OutputCount;
        public nint Outputs;
    }
}
