/*
 * Shows a ranking on the home, with one tab for riders and one for the clubs of the player's
 * division. Show fills the list for a tab: riders are loaded from the database each time, clubs
 * come from the survey already read. Both are ClasificationItem lines, so Ranking and Line draw
 * them alike.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The season's best riders of both divisions, or the clubs of the player's own.</summary>
sealed class HomeStandings : Card
{
    // The home is built anew every day, and should come back as it was left.
    const string TabKey = "HomeStandings";
    const int Riders = 0, Clubs = 1;

    readonly ManagerControl hub;
    readonly ClubSurvey club;
    readonly Stack list = new();

    public HomeStandings(ManagerControl hub, ClubSurvey club)
    {
        this.hub = hub;
        this.club = club;
        // With no tab stored, riders come first once a club of the division has points, and clubs
        // until then. Any number other than Riders is taken as Clubs, so a stored 7 still gives a
        // tab that exists.
        var tab = App.Preferences.GetInt(TabKey, club.Division.Exists(line => line.Points > 0) ? Riders : Clubs) == Riders ? Riders : Clubs;
        var tabs = new Choice([T("txtRiders"), T("txtClubs")], tab, AlternarToggleClasificacion).Named("HomeRanking");
        var all = Blocks.Link(T("txtAllStandings"), () => hub.Open(Window.Standings)).Named("AllStandings");
        this.Pad(8, 12).Fill(Blocks.Heading(T("txtStandings"), tabs).Pad(8, 0, 4, 0), list.Grow(), new Row(0, all).Pad(8, 0));
        // Show is called directly, as the handler would also store the tab; a default that the
        // player did not choose stays unstored.
        Show(tab);
    }

    void AlternarToggleClasificacion(int pos)
    {
        App.Preferences.SetInt(TabKey, pos);
        Show(pos);
        list.FadeIn();
    }

    void Show(int tab)
    {
        list.Fill(tab == Riders ? ClasificacionUCIHome() : Ranking(club.Division));
        // The list may be longer than its room, so the club's own line is brought into view.
        // OwnStanding is null if the club is not in its division's list, and then nothing is
        // scrolled.
        if (tab == Clubs && club.OwnStanding is { } own)
            After(0, () => (list.Find(NameOf(own)) as Widget)?.Reveal());
    }

    /// <summary>
    /// Line names the row and Show looks it up by the same name, so both have to take it from here.
    /// </summary>
    static string NameOf(ClasificationItem line) => $"Place{N(line.Posicion)}";

    /// <summary>The best twenty riders, then the club's own.</summary>
    ScrollView ClasificacionUCIHome() => Ranking(hub.sqLite.CargarClasificacion(hub.Db, RiderStandings, BothDivisions));

    ScrollView Ranking(List<ClasificationItem> lines) => new(new Column(1, lines.Select(Line)));

    Row Line(ClasificationItem line)
    {
        // Lines of both rankings carry a team code, so this marks the club's riders on one tab and
        // the club itself on the other.
        var isOwn = line.TeamCode == hub.TeamCode;
        var place = new Label(N(line.Posicion), Styles.Heading).Centred().Squeezed().Sized(24, 22);
        // First place turns yellow only with points, so nobody leads before any are won.
        return new Row(8,
            place.On(line is { Posicion: 1, Points: > 0 } ? Colours.Yellow : Colours.None, 4),
            Signs.Flag(line.Pais),
            new Label(line.Nombre, isOwn ? Styles.Body.Bold : Styles.Body).Squeezed().Grow(),
            line.TeamName.Length == 0 ? null : new Label(line.TeamName, Styles.Head.Sized(13), Colours.Ink3),
            new Label(N(line.Points), Styles.Number.Sized(18)) { MinWidth = 32 }.Right())
            .High(34).Pad(6, 0, 8, 0).On(isOwn ? Colours.Select : Colours.None, 4).Named(NameOf(line));
    }
}
