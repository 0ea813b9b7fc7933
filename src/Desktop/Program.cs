using Musette.Desktop;
using Musette.Game.Common;
using SkiaSharp;

var options = StartOptions.Parse(args);
if (options is null or { Help: true })
{
    (options is null ? Console.Error : Console.Out).WriteLine(StartOptions.Usage);
    Environment.Exit(options is null ? 2 : 0);
}

// Three slow things side by side: Skia reads every font of the system before it draws, the game gets its first picture ready,
// and the graphics driver opens the window, which must be done on the main thread.
_ = Task.Run(() => SKFontManager.Default);
var launching = Task.Run(() => new Launch(options));
GameWindow.Open(launching);

using var launch = launching.Result;
using var window = new GameWindow(launch.App, launch.Device);
window.Run();
