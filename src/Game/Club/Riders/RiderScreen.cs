using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>A screen about one rider, who stands at its left.</summary>
public abstract class RiderScreen(ManagerControl hub, int riderCode) : HubScreen(hub)
{
    /// <summary>As stored now.</summary>
    protected RiderItem currentRider { get; private set; } = new();

    protected int RiderCode => riderCode;

    protected bool IsOwn => currentRider.TeamCode == Hub.TeamCode;

    protected RiderCare Care => new(Store);

    /// <summary>Opens a rider's card, whichever club he rides for.</summary>
    public static void OpenRider(ManagerControl hub, int riderCode) => hub.Open(Window.RiderCard, new Rider(hub, riderCode));

    public sealed override void Refresh()
    {
        currentRider = Store.GetOneRiderData(Db, riderCode, free: false);
        var content = Content();
        var kit = Kit.Of(Store.GetClubData(Db, currentRider.TeamCode));
        var person = RiderBlocks.Person(currentRider, Hub.sex == 1, kit, PersonFoot());
        Fill(new Row(16, person, content.Grow()) { Items = Align.Stretch }.Grow());
    }

    protected abstract Widget Content();

    /// <summary>What follows the body on the person's card.</summary>
    protected abstract IEnumerable<Widget?> PersonFoot();

    /// <summary>The objectives that the calendar has.</summary>
    protected List<FullRaceItem> RacesOf(ContractItem contract) =>
        [.. contract.Objectives.Select(code => Store.GetRace(Db, code)).Where(race => race.RaceCode != 0)];

    protected Row SeasonResults() => RiderBlocks.Figures(
        (N(currentRider.Results.Points), T("txtTablePoints")), (N(currentRider.Results.Races), T("txtRaces")),
        (N(currentRider.Results.StageWins), T("txtStages")), (N(currentRider.Results.RaceWins), T("txtWins"))).Named("Results");

    protected Column Mood() => new Column(0,
        RiderBlocks.Meter(T("txtCondition"), currentRider.Status.Condition),
        RiderBlocks.Meter(T("txtMorale"), currentRider.Status.Morale),
        RiderBlocks.Meter(T("txtSatisfaction"), currentRider.Status.Satisfaction)).Named("Mood");

    /// <summary>The seasons gone by, the latest first.</summary>
    protected Card History()
    {
        static TableColumn<Historical> Count(string key, Func<Historical, int> count, TextStyle? style = null) =>
            new(T(key), 0, season => new Label(N(count(season)), style ?? Styles.Value)) { Align = Align.End };

        var table = new Table<Historical>(
            new(T("txtSeason"), 0, season => new Row(6,
                new Label(N(season.Season), Styles.Value.Bold), new Label(season.Teamname, Styles.Value, Colours.Ink2))),
            Count("txtRaces", season => season.CarrerasDisputadas),
            Count("txtStages", season => season.VictoriasEtapa),
            Count("txtWins", season => season.VictoriasCarrera),
            Count("txtTablePoints", season => season.Puntos, Styles.Value.Bold))
        {
            RowHeight = 32,
            Empty = () => Blocks.Paragraph(T("txtNoHistory")).Centred().Pad(16),
        };
        var seasons = Store.ObtenerHistoricoRider(Db, riderCode).AsEnumerable().Reverse();
        return new Card(0, Blocks.Heading(T("txtHistory")).Pad(16, 0), table.Show(seasons).Grow()).Named("History").Pad(0, 12, 0, 0);
    }
}
