/*
 * One hub stays open for all runs, and each run opens the window named by Screen on it, steps a
 * frame by Motion.Opening and paints. CampResults and Product are constructed here because they
 * need a message or a product code. The other windows come from HubWindows.
 */
using Musette.Game.Club;
using Musette.Game.Hub;

namespace Musette.Bench;

public class ClubFigures
{
    TestGame game = null!;
    ManagerControl hub = null!;
    MessageItem camp = null!;

    [Params(
        Window.Club, Window.ManagerName, Window.Kit, Window.CampResults, Window.Merchandising, Window.Product, Window.Finances,
        Window.TokenShop, Window.MoneyShop, Window.Videos)]
    public Window Screen { get; set; }

    [GlobalSetup]
    public void Open()
    {
        game = new TestGame().StartCareer();
        hub = game.Find<ManagerControl>();
        // Joins one value per rider with '!', always in the order of squadList, so the same
        // position in each field belongs to the same rider.
        string Each(Func<RiderItem, object> value) => string.Join('!', hub.squadList.Select(value));
        camp = new()
        {
            Valor2 = Each(rider => rider.RiderCode),
            Valor3 = Each(_ => "1:65.1;2:60.5;3:70.9"),
            Valor4 = Each(_ => "80;80;80"),
            Valor5 = Each(_ => "0.4;0.4;0.4"),
        };
    }

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark, AtMost(30)]
    public void OpenAndPaint()
    {
        hub.Open(Screen, Screen switch
        {
            Window.CampResults => new CampResults(hub, camp),
            Window.Product => new ProductScreen(hub, productCode: 1),
            _ => HubWindows.Of(Screen).Build!(hub),
        });
        game.App.Frame(Motion.Opening);
        game.App.Display.Paint();
    }
}
