using Musette.Desktop;
using Musette.Game.Common;

var options = StartOptions.Parse(args);
if (options is null or { Help: true })
{
    (options is null ? Console.Error : Console.Out).WriteLine(StartOptions.Usage);
    Environment.Exit(options is null ? 2 : 0);
}

// The graphics driver is slowest and needs the main thread. The game gets one of its own: the pool would first have to be set up.
var launching = Task.Factory.StartNew(() => new Launch(options), TaskCreationOptions.LongRunning);
GameWindow.Open(launching);

using var launch = launching.Result;
using var window = new GameWindow(launch.App, launch.Device);
window.Run();
