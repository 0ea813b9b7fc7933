/*
 * Times the lobby against a test server on this machine: filling it, and one frame when all is
 * answered or while replies are still due. Each benchmark has its own setup, and all of them start
 * from Open. Close disposes of the game before the server that it talks to.
 */
using Musette.StandIn;

namespace Musette.Bench;

public class LobbyFigures
{
    const int Veteran = 2;

    TestServer server = null!;
    TestGame game = null!;

    [GlobalSetup(Target = nameof(FillTheLobby))]
    public void Open()
    {
        server = new();
        game = server.Serve(new());
    }

    [GlobalSetup(Target = nameof(FrameAtRest))]
    public void OpenAnswered()
    {
        Open();
        game.LoadLobby(Person.Veteran, Veteran).Settle();
    }

    [GlobalSetup(Target = nameof(FrameWhileTheServerIsSilent))]
    public void OpenInSilence()
    {
        Open();
        // Long enough that the silent requests do not time out while frames are measured.
        game.App.Web.Timeout = TimeSpan.FromHours(1);
        server.Spoil("GetServerData", Spoiling.Silence);
        server.Spoil("GetClanStats", Spoiling.Silence);
        server.Spoil("ListTopClan", Spoiling.Silence);
        game.LoadLobby(Person.Veteran, Veteran).Await(() => server.Requests.Count == 4);
    }

    [GlobalCleanup]
    public void Close()
    {
        game.Dispose();
        server.Dispose();
    }

    /// <summary>Five requests on loopback, three of them one after the other, and the first picture.</summary>
    [Benchmark, AtMost(50)]
    public void FillTheLobby()
    {
        // AwaitReplies waits, and the frame after it lets the game act on what came, which may
        // send the next request. The loop ends once nothing is waiting.
        for (game.LoadLobby(Person.Veteran, Veteran); game.App.Web.IsWaiting; game.App.Frame(0))
            game.App.Web.AwaitReplies();
        game.App.Display.Paint();
    }

    [Benchmark, AtMost(0.02)]
    public void FrameAtRest() => Frame();

    [Benchmark, AtMost(0.02)]
    public void FrameWhileTheServerIsSilent() => Frame();

    void Frame()
    {
        game.App.Frame(1 / 60f);
        game.App.Display.Paint();
    }
}
