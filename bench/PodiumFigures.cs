/*
 * Times the opening of the podium scene with three riders, and the building of one head. Setup
 * points the preference ZerbitzariIP at the test server, so the scene's request stays on this
 * machine. AHead needs neither the game nor the server.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Showcase;

namespace Musette.Bench;

public class PodiumFigures
{
    readonly Avatar curly = new("111905555555455555555455537", woman: true);
    TestServer server = null!;
    TestGame game = null!;

    [GlobalSetup]
    public void Open()
    {
        server = new();
        game = new TestGame(options: new() { Scene = SideScene.Podium, RiderCodes = [541, 1, 31] }).StartCareer();
        game.App.Preferences.SetString("ZerbitzariIP", server.PodiumBase);
    }

    [GlobalCleanup]
    public void Close()
    {
        game.Dispose();
        server.Dispose();
    }

    /// <summary>With the request on loopback, three riders and the first picture.</summary>
    [Benchmark, AtMost(1000)]
    public void OpenThePodium()
    {
        // The rider of um1 is the sign that the scene is filled; painting earlier would time an
        // unfinished picture.
        game.Start(SceneId.Showcase).WaitUntil(() => game.Find<PodiumScene>().um1.Rider is not null);
        game.App.Display.Paint();
    }

    /// <summary>A woman's curls are the most work.</summary>
    [Benchmark, AtMost(20)]
    public Mesh AHead() => SculptedHead.Of(curly);
}
