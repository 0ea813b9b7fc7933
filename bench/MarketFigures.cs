using Musette.Game.Club;
using Musette.Game.Hub;

namespace Musette.Bench;

/// <summary>From the press to the painted picture.</summary>
public class MarketFigures
{
    TestGame game = null!;
    ManagerControl hub = null!;

    [GlobalSetup]
    public void Open()
    {
        // So that the search that the market opens with finds every rider there is.
        game = new TestGame().StartCareer(prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Age = 25, Average = 50 + RiderCode % 30"));
        hub = game.Find<ManagerControl>();
    }

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark, AtMost(50)]
    public void SearchOfTheWholeMarket()
    {
        hub.Open(Window.Market);
        Paint();
    }

    [Benchmark, AtMost(30)]
    public void RiderCard()
    {
        RiderScreen.OpenRider(hub, hub.squadList[0].RiderCode);
        Paint();
    }

    void Paint()
    {
        game.App.Frame(0.1f);
        game.App.Display.Paint();
    }
}
