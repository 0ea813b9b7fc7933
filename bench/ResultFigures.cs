using Musette.Game.Season;

namespace Musette.Bench;

/// <summary>From the stored result of a grand tour's last stage to its first picture.</summary>
public class ResultFigures
{
    TestGame game = null!;

    [GlobalSetup]
    public void Open()
    {
        game = new TestGame().StartCareer();
        game.Store.RunRace(game.Store.GetRace(game.Store.Db, GrandTours.First), GrandTours.Stages);
    }

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark, AtMost(100)]
    public void OpenAndPaint()
    {
        var panel = ResultPanel.Open(GrandTours.First, GrandTours.Stages);
        game.App.Frame(Motion.Tab);
        game.App.Display.Paint();
        panel.Destroy();
    }
}
