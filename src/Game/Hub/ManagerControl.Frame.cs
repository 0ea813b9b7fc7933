using Musette.Game.Club;

namespace Musette.Game.Hub;

// The top bar and the index around the screen on show.
public sealed partial class ManagerControl
{
    TopBar topBar = null!;
    HubIndex index = null!;

    /// <summary>The club as of the last <see cref="ActualizarBarraSuperior"/>.</summary>
    public ClubSurvey Survey { get; private set; } = new();

    /// <summary>Brings the top bar and the index up to date. Call it after money or tokens have moved, or a warning was seen to.</summary>
    public void ActualizarBarraSuperior()
    {
        Survey = ClubSurvey.Read(sqLite, clubItem, Day, squadList.Count, juvenilList.Count);
        topBar.ShowMoney(Survey);
        index.Show(Survey);
    }

    /// <summary>Builds the frame and the screen on show anew, for another language, name or kit.</summary>
    public void Redraw()
    {
        topBar = new(this);
        index = new(this);
        Fill(new Column(0, topBar, new Row(0, index, desk.Grow()) { Items = Align.Stretch }.Grow()));
        App.Guard(Screen.Name, Screen.Refresh);
        ActivateTitle();
    }

    void BuildFrame()
    {
        var home = HubWindows.Of(Window.Home);
        Push(home, home.Build!(this));
        pile[0].Panel.OpenAtOnce();
        Redraw();
    }

    void ActivateTitle()
    {
        var isHome = currentWindow == Window.Home;
        topBar.ShowTitle(isHome ? null : Screen.Title ?? T(pile[^1].Window.TitleKey));
        index.Section = isHome ? Window.Home : pile[1].Window.Code;
        // The home surveys the club as part of its own refresh.
        if (!isHome)
            App.Guard(nameof(ActualizarBarraSuperior), ActualizarBarraSuperior);
    }
}
