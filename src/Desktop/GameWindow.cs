using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Musette.Desktop.Space;
using Musette.Game.Common;
using Musette.Game.Look;
using Raylib_cs;
using SkiaSharp;

namespace Musette.Desktop;

/// <summary>The window and its loop: input, a frame of the game, and a new picture only when there is something new to see.</summary>
sealed unsafe class GameWindow(App app, DesktopDevice device) : IDisposable
{
    // Some desktops forget a covered window's picture.
    const double RedrawAtRest = 2;

    // Seconds between looks at the monitor's size, which the desktop must be asked for.
    const double LookAtMonitor = 1;

    // Milliseconds between looks at the mouse and the keys while nothing moves: soon after a change, and later on.
    const int Alert = 8, Dozing = 20;

    // What a desktop's bars and the window's title may take of a monitor.
    const int BarsAndTitle = 100;

    // For the callback, which can be handed nothing.
    static Task<Launch>? launching;

    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly DesktopInput input = new(app);
    readonly WallClock clock = new();
    readonly DetailGovernor governor = new();
    Renderer3D? renderer;
    Texture2D? overlay;
    Cursor cursor;
    double lastFrame, lastDrawn, lastChange, lastLook;
    (int Width, int Height) monitorSize;
    bool hadFocus;

    /// <summary>Set where the player has chosen a step of detail himself.</summary>
    static int? ChosenStep => int.TryParse(Environment.GetEnvironmentVariable("MUSETTE_DETAIL"), out var step)
        ? Math.Clamp(step, 0, Detail.Steps.Count - 1)
        : null;

    /// <summary>Opens the window, while the game is still starting on another thread.</summary>
    public static void Open(Task<Launch> game)
    {
        launching = game;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&GiveUpWithoutWindow);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow);
        Raylib.InitWindow(Display.CanvasWidth, Display.CanvasHeight, Words.GameTitle);
        Raylib.SetTraceLogCallback(null);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.SetExitKey(KeyboardKey.Null);
        FitToMonitor();
    }

    public void Run()
    {
        ShowFirstPicture();
        SetIcon();
        while (StaysOpen())
        {
            var now = watch.Elapsed.TotalSeconds;
            if (now - lastLook > LookAtMonitor)
            {
                FollowMonitor();
                lastLook = now;
            }
            FitToWindow();
            input.Pass();
            // A race would ride on unseen. Replies from a server still arrive.
            bool isHidden = Raylib.IsWindowMinimized();
            app.Frame(isHidden ? 0 : clock.Count((float)(now - lastFrame)));
            lastFrame = now;
            ShowCursor(app.Input.Cursor);

            var changed = Upload(app.Display.Paint()) || hadFocus != Raylib.IsWindowFocused();
            if (hadFocus != Raylib.IsWindowFocused())
                FollowFocus();
            lastChange = changed ? now : lastChange;
            if (!isHidden && (changed || app.View is not null || now - lastDrawn > RedrawAtRest))
            {
                Draw();
                lastDrawn = now;
                if (app.View is not null)
                    governor.Count((float)(watch.Elapsed.TotalSeconds - now));
            }
            else
            {
                // The desktop may have kept nothing of a hidden window.
                if (isHidden)
                    lastDrawn = double.NegativeInfinity;
                Thread.Sleep(now - lastChange < 1 ? Alert : Dozing);
                Raylib.PollInputEvents();
            }
            device.Update();
        }
    }

    public void Dispose()
    {
        renderer?.Dispose();
        if (overlay is { } texture)
            Raylib.UnloadTexture(texture);
        Raylib.CloseWindow();
    }

    // Raylib goes on without a window and crashes before InitWindow returns, so its warning is the last chance to say why.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void GiveUpWithoutWindow(int level, sbyte* warning, sbyte* values)
    {
        // The errors are: no OpenGL, not that version of it, no pixel format.
        string[] fatal = ["GLFW: Failed to initialize", "GLFW: Error: 65542", "GLFW: Error: 65543", "GLFW: Error: 65545"];
        var message = Raylib_cs.Logging.GetLogMessage((nint)warning, (nint)values);
        if (!fatal.Any(start => message.StartsWith(start, StringComparison.Ordinal)))
            return;
        var app = launching!.Result.App;
        var complaint = app.Texts.GetWord("txtNoWindow");
        app.Log.Write($"Error en {nameof(GameWindow)}: {complaint}{Environment.NewLine}{message}");
        Console.Error.WriteLine(complaint);
        // After a double click there is no terminal.
        if (OperatingSystem.IsWindows())
            _ = MessageBox(0, complaint, Words.GameTitle, 0x10);
        Environment.Exit(1);
    }

    [DllImport("user32", CharSet = CharSet.Unicode)]
    static extern int MessageBox(nint owner, string text, string caption, uint kind);

    // With this frame the game also moves to the window's thread.
    void ShowFirstPicture()
    {
        FitToWindow();
        app.Frame(0);
        Upload(app.Display.Paint());
        Draw();
    }

    // Only macOS counts a window in points; elsewhere its size is in pixels already.
    void FitToWindow()
    {
        var density = OperatingSystem.IsMacOS() ? Raylib.GetWindowScaleDPI().X : 1;
        app.Display.Resize((int)(Raylib.GetScreenWidth() * density), (int)(Raylib.GetScreenHeight() * density));
    }

    // On a large or dense monitor the window opens larger, in steps of a quarter. On a small one its last rows would lie behind
    // the desktop's bars: only the desktop knows how much room these leave.
    static void FitToMonitor()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (width, height) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        LimitSize(width, height);
        if (height < Display.CanvasHeight + BarsAndTitle)
            Raylib.MaximizeWindow();
        var scale = MathF.Floor(4 * 0.85f * Math.Min((float)width / Display.CanvasWidth, (float)height / Display.CanvasHeight)) / 4;
        if (scale <= 1)
            return;
        var (across, down) = ((int)(Display.CanvasWidth * scale), (int)(Display.CanvasHeight * scale));
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowSize(across, down);
        Raylib.SetWindowPosition((int)corner.X + (width - across) / 2, (int)corner.Y + (height - down) / 2);
    }

    // A window that may not shrink to its monitor hides its last buttons beyond the edge.
    static void LimitSize(int width, int height)
    {
        static int Smallest(int canvas, int monitor) => Math.Min(canvas * 3 / 4, monitor > 0 ? monitor - BarsAndTitle : canvas);
        Raylib.SetWindowMinSize(Smallest(Display.CanvasWidth, width), Smallest(Display.CanvasHeight, height));
    }

    // The full screen has the size that its monitor had when the player switched to it. While a laptop is docked there may be none.
    void FollowMonitor()
    {
        var monitor = Raylib.GetCurrentMonitor();
        var (width, height) = (Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        if (width == 0 || (width, height) == monitorSize)
            return;
        monitorSize = (width, height);
        LimitSize(width, height);
        if (!Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
            return;
        var corner = Raylib.GetMonitorPosition(monitor);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        Raylib.SetWindowSize(width, height);
    }

    void SetIcon()
    {
        using var icon = new SKBitmap(64, 64, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(icon);
        using var painter = new Painter(app, canvas);
        canvas.Clear();
        Signs.DrawMusette(painter, icon.Info.Rect, Colours.Ink);
        Raylib.SetWindowIcon(AsImage(icon));
    }

    static Image AsImage(SKBitmap bitmap) =>
        new()
        {
            Data = (void*)bitmap.GetPixels(),
            Width = bitmap.Width,
            Height = bitmap.Height,
            Mipmaps = 1,
            Format = PixelFormat.UncompressedR8G8B8A8,
        };

    bool Upload(IReadOnlyList<SKRectI> changed)
    {
        var bitmap = app.Display.Bitmap;
        if (overlay is not { } texture || (texture.Width, texture.Height) != (bitmap.Width, bitmap.Height))
        {
            if (overlay is { } outgrown)
                Raylib.UnloadTexture(outgrown);
            overlay = Raylib.LoadTextureFromImage(AsImage(bitmap));
            return true;
        }
        // Whole rows, since only they lie together in memory.
        foreach (var area in changed)
            Raylib.UpdateTextureRec(texture,
                new(0, area.Top, bitmap.Width, area.Height), (void*)(bitmap.GetPixels() + area.Top * bitmap.RowBytes));
        return changed.Count > 0;
    }

    void Draw()
    {
        var texture = overlay!.Value;
        var pixels = app.Display.Pixels;
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Color.Black);
        if (app.View is { } view)
        {
            view.Detail = Detail.Steps[ChosenStep ?? governor.Step];
            (renderer ??= new(app.Log)).Draw(view, pixels.Width, pixels.Height);
        }
        Raylib.BeginBlendMode(BlendMode.AlphaPremultiply);
        var window = new Rectangle(0, 0, Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        Raylib.DrawTexturePro(texture, new(0, 0, texture.Width, texture.Height), window, default, 0, Color.White);
        Raylib.EndBlendMode();
        Raylib.EndDrawing();
    }

    bool StaysOpen()
    {
        if (Raylib.WindowShouldClose())
        {
            app.AskToQuit();
            // It can be closed from the task bar, where nobody would see a question.
            if (!app.IsQuitting && Raylib.IsWindowMinimized())
                Raylib.RestoreWindow();
        }
        return !app.IsQuitting;
    }

    // The full screen lies over all other windows, which it must not do while one of them is in use.
    void FollowFocus()
    {
        hadFocus = Raylib.IsWindowFocused();
        if (hadFocus && Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode))
            Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
    }

    void ShowCursor(Cursor next)
    {
        if (next != cursor)
            Raylib.SetMouseCursor((cursor = next) switch
            {
                Cursor.Hand => MouseCursor.PointingHand,
                Cursor.Text => MouseCursor.IBeam,
                _ => MouseCursor.Default,
            });
    }
}
