/*
 * Lays out the hub's frame: a bar with a back button, title and cash, a column of index buttons,
 * and the desk beside it. BuildFrame pushes the home window before the rest, since it reads
 * pile[0] later on, and ends with ShowFrame, which rewrites the title and the cash.
 */
namespace Musette.Game.Shell;

public sealed partial class ManagerControl
{
    readonly Label title = new("", Styles.Screen, Colours.Card), cash = new("", Styles.Number, Colours.Card);

    /// <summary>Call it after money or tokens have moved.</summary>
    public void ActualizarBarraSuperior() => cash.Text = Club.Salaries.ParseDinero(sqLite.Cash(Db));

    void BuildFrame()
    {
        var home = HubWindows.Of(Window.Home);
        Push(home, home.Build!(this));
        var bar = new Row(16, new Button("", Back, ButtonKind.OnInk, "arrow-left").Named("Back"), title.Grow(), cash);
        var index = new Column(0, HubWindows.All.Where(window => window.Entry is not null).Select(window =>
            new Button("", () => Open(window.Code), ButtonKind.Quiet, window.Entry!.Icon).High(34).Named($"Index{window.Code}")));
        Fill(new Column(0, bar.High(59).Pad(8, 0).On(Colours.Ink), new Row(0, index.Wide(56), desk.Pad(16, 12, 16, 16).Grow())
        { Items = Align.Stretch }.Grow()));
        App.Guard(Screen.Name, Screen.Refresh);
        pile[0].Panel.OpenAtOnce();
        ShowFrame();
    }

    void ShowFrame()
    {
        // Without a title of its own, the screen goes by the translated title key of the last
        // window in the pile.
        title.Text = Screen.Title ?? T(pile[^1].Window.TitleKey);
        ActualizarBarraSuperior();
    }
}
