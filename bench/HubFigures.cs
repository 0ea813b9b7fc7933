/*
 * One career, with points set from the riders' and teams' codes, serves both benchmarks, and as
 * the second repeats the first and then paints, the difference between them is the cost of
 * painting.
 */
using Musette.Game.Common;

namespace Musette.Bench;

public class HubFigures
{
    TestGame game = null!;

    [GlobalSetup]
    public void Open() => game = new TestGame().StartCareer(prepare: store =>
        store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Points = RiderCode; UPDATE Team SET Points = TeamCode"));

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark, AtMost(16)]
    public void ReloadAfterADay()
    {
        game.App.LoadScene((int)SceneId.Hub);
        game.App.Frame(0);
    }

    [Benchmark, AtMost(30)]
    public void ReloadAndPaint()
    {
        ReloadAfterADay();
        game.App.Display.Paint();
    }
}
