using Musette.Desktop;
using Musette.Game.Common;
using Musette.Game.Start;

var options = StartOptions.Parse(args);
if (options is null or { Help: true })
{
    (options is null ? Console.Error : Console.Out).WriteLine(StartOptions.Usage);
    Environment.Exit(options is null ? 2 : 0);
}

var home = Environment.GetEnvironmentVariable("MUSETTE_HOME") ?? Path.Combine(
    Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify),
    Words.GameTitle);
using var log = new FileLog(Path.Combine(home, "log.txt"));
// Called before anything is disposed of, and for every thread.
AppDomain.CurrentDomain.UnhandledException += (_, crash) => log.Error(Words.GameTitle, (Exception)crash.ExceptionObject);
using var device = new DesktopDevice(Path.Combine(Folders.Delivered, "music.ogg"), log);
using var app = MusetteGame.Create(new(home, Folders.Delivered), log, new(Environment.TickCount), device, options);
app.LoadScene((int)(options.Gallery ? SceneId.Gallery : SceneId.StartUp));

using var window = GameWindow.Open(app, device);
window.Run();
