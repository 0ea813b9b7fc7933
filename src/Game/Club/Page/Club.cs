/*
 * Presents one club, the player's own or another, with its identity, current season, best riders
 * and past points. The two static methods are the way in, since the constructor is private:
 * GetClubData returns the page of the hub's own club, GetOtherClubData opens one for a given code.
 * Refresh reads the club and its history from the store and builds all cards anew. The team code
 * alone decides which buttons the page offers.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>A club's page: who it is, its season so far, and the seasons before.</summary>
public sealed class Club : HubScreen
{
    /// <summary>
    /// SeasonsCharted counts the current season too, so at most seven past ones are drawn.
    /// </summary>
    const int RidersShown = 5, SeasonsCharted = 8;

    readonly int teamCode;

    Club(ManagerControl hub, int teamCode) : base(hub) => this.teamCode = teamCode;

    public static Club GetClubData(ManagerControl hub) => new(hub, hub.TeamCode);

    /// <summary>Opens any club's page over the screen on show.</summary>
    public static void GetOtherClubData(ManagerControl hub, int teamCode) => hub.Open(Window.Club, new Club(hub, teamCode), over: true);

    public override void Refresh()
    {
        var club = Store.GetClubData(Db, teamCode);
        var history = Store.ObtenerHistorico(Db, teamCode);
        // The current points are passed separately and become the chart's last column, after the
        // seasons taken from the history.
        var past = new Row(16, PointsBySeason(history, club.Results.Points).Grow(), new HistoryCard(history).Wide(400));
        Fill(new Row(16, Identity(club).Wide(340), new Column(16, ThisSeason(club), past.Grow()).Grow()).Grow());
    }

    Card Identity(TeamItem club) => new Card(0,
        new Panorama(new Outfit(Kit.Of(club))) { Radius = 4 }.Grow(),
        new Column(8, [
            new Label(club.Name, Styles.Title).Wrapped(2).Named("ClubName"),
            new Row(8,
                Signs.Flag(club.Country),
                new Label(CountryName(Store.NombreNacion(Db, club.Country)), Styles.Body, Colours.Ink2).Wrapped(2).Grow(),
                Signs.Badge(club.Abb)).Named("Home"),
            new Hairline(),
            Values.Line(T("txtClubLevel"), club.Level, barWidth: 140).Named("Level"),
            .. Ways(),
        ]).Pad(8, 12, 8, 8)).Pad(8);

    /// <summary>
    /// The hub's own club can be renamed and given a new kit; another club offers only a look at
    /// its squad. Opening another club's page with the player's own code therefore shows the
    /// editing buttons as well.
    /// </summary>
    Button[] Ways() => teamCode == Hub.TeamCode
        ?
        [
            new Button(T("txtChangeNames"), () => Hub.Open(Window.ManagerName), icon: "pencil").Named("Rename"),
            new Button(T("txtChangeKit"), () => Hub.Open(Window.Kit), icon: "brush").Named("EditKit"),
        ]
        :
        [
            new Button(T("txtSquad"), () => Hub.Open(Window.OtherSquad, Squad.LoadOtherSquad(Hub, teamCode)))
                .Leading(true).Onward().Named("OtherSquad"),
        ];

    Card ThisSeason(TeamItem club)
    {
        // Tuples compare their first item first, so points decide and the average only breaks
        // ties: 120 points with an average of 70 come before 120 with 68, and both before 90 with
        // 80. A squad of fewer than five gives fewer tiles.
        var best = Store.GetRiderData(Db, teamCode, free: false)
            .OrderByDescending(rider => (rider.Results.Points, rider.Average)).Take(RidersShown);
        return new(12,
            Blocks.Heading(T("txtSeasonNumber", Hub.Season)),
            new ClubResults(Store, club),
            new Hairline(),
            Blocks.GroupLabel(T("txtBestRiders")),
            new Grid(RidersShown, 12, best.Select(rider => RiderTile(rider, Kit.Of(club)))).Named("BestRiders"));
    }

    /// <summary>
    /// Pressing the tile opens the rider's own screen by his code; the kit is that of the club
    /// shown, not the player's.
    /// </summary>
    Pressable RiderTile(RiderItem rider, Kit kit) => new Pressable(() => RiderScreen.OpenRider(Hub, rider.RiderCode), new Column(4,
        Portrait.Large(new(rider.Face, Hub.IsWomens), kit, 104).With(portrait => portrait.Radius = 4),
        new Row(6, Signs.Flag(rider.Country), new Label(rider.Surname, Styles.Strong).Squeezed().Grow()),
        new Label(InPoints(rider.Results.Points), Styles.Small, Colours.Ink2))
        .Grow())
    { Name = RiderColumns.RowName(rider), Radius = 4 };

    Card PointsBySeason(List<Historical> history, int points)
    {
        static ChartColumn Bar(int season, int points, SKColor colour) => new(N(season), points, N(points), colour);

        // Takes the end of the list, so the history has to run from oldest to newest. Ten past
        // seasons give the last seven and the current one in yellow; a club without history gets a
        // single column.
        var before = history.TakeLast(SeasonsCharted - 1).Select(season => Bar(season.Season, season.Puntos, Colours.Ink));
        var chart = new ColumnChart([.. before, Bar(Hub.Season, points, Colours.Yellow)]);
        return new Card(4, Blocks.Heading(T("txtPointsBySeason")), chart.Grow()).Pad(16, 12, 16, 8);
    }
}
