using Musette.Game.Common;
using Musette.Game.Start;
using SkiaSharp;

namespace Musette.Desktop;

/// <summary>All of a run that needs no window: the log, the device, and the game with its first picture painted.</summary>
sealed class Launch : IDisposable
{
    readonly FileLog log;

    public Launch(StartOptions options)
    {
        // Skia reads every font of the system before it draws anything, and can do so while the texts and the worlds are read.
        Task.Run(() => SKFontManager.Default);
        var home = Environment.GetEnvironmentVariable("MUSETTE_HOME") ?? Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
            Words.GameTitle);
        log = new(Path.Combine(home, "log.txt"));
        // Called before anything is disposed of, and for every thread.
        AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Error(Words.GameTitle, (Exception)crash.ExceptionObject);
        Device = new(Path.Combine(Folders.Delivered, "music.ogg"), log);
        App = MusetteGame.Create(new(home, Folders.Delivered), log, new(Environment.TickCount), Device, options);
        App.LoadScene((int)(options.Gallery ? SceneId.Gallery : SceneId.StartUp));
        App.Frame(0);
        App.Display.Paint();
    }

    public DesktopDevice Device { get; }

    public App App { get; }

    public void Dispose()
    {
        App.Dispose();
        Device.Dispose();
        log.Dispose();
    }
}
