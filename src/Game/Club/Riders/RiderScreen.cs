using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>A screen about one rider, who stands at its left.</summary>
public abstract class RiderScreen(ManagerControl hub, int riderCode) : HubScreen(hub)
{
    protected const float TermsWidth = 428;

    /// <summary>As stored now.</summary>
    protected RiderItem currentRider { get; private set; } = new();

    protected int RiderCode => riderCode;

    /// <summary>The rider's; blank if he has none.</summary>
    protected TeamItem Club { get; private set; } = new();

    protected bool HasClub => Club.TeamCode != 0;

    protected string PresentSalary => HasClub ? Salaries.FormatDinero(currentRider.Contract.Salary) : "–";

    protected RiderCare Care => new(Store);

    /// <summary>Opens a rider's card, whichever club he rides for.</summary>
    public static void OpenRider(ManagerControl hub, int riderCode)
    {
        if (hub.sqLite.GetRiderTeam(hub.Db, riderCode) == hub.TeamCode)
            hub.Open(Window.RiderCard, new Rider(hub, riderCode));
        else
            hub.Open(Window.OtherRiderCard, new OtherRider(hub, riderCode));
    }

    public sealed override void Refresh()
    {
        currentRider = Store.GetOneRiderData(Db, riderCode, free: false);
        Club = Store.GetClubData(Db, currentRider.TeamCode);
        var person = RiderBlocks.Person(currentRider, Hub.IsWomens, Kit.Of(Club), currentRider.Results.Points, PersonFoot());
        Fill(new Row(16, person, Content().Grow()) { Items = Align.Stretch }.Grow());
    }

    protected abstract Widget Content();

    /// <summary>What follows the body on the person's card.</summary>
    protected virtual IEnumerable<Widget?> PersonFoot() => [SeasonResults(), new Hairline(), Mood()];

    /// <summary>The four sheets of a rider's card, in two rows.</summary>
    protected static Column Sheets(Card abilities, TraitGrid traits, Column contract, Card lowerLeft, Card lowerRight) => new(16,
        new Row(16, abilities.Grow(), new Card(8, traits, new Hairline(), contract.Grow()).Pad(16, 12, 16, 16).Wide(TermsWidth)).High(348),
        new Row(16, lowerLeft, lowerRight).Grow());

    /// <summary>Names a curve of the chart.</summary>
    protected static Row Legend(string key, SKColor colour) =>
        new(6, new Widget().Sized(12, 4).On(colour, 2), new Label(T(key), Styles.Small, Colours.Ink2));

    /// <summary>Leads to the talks about a contract, or says what stands in their way.</summary>
    protected Button TalksButton(string key, Window window, string? obstacleKey) =>
        new Button(T(obstacleKey ?? key), () => Hub.Open(window, new ContractTalks(Hub, riderCode)), ButtonKind.Primary)
            .OnKey(Key.Enter).EnabledIf(obstacleKey is null);

    /// <summary>The races of these codes, as far as the calendar has them.</summary>
    protected List<FullRaceItem> RacesOf(int[] codes) =>
        [.. codes.Select(code => Store.GetRace(Db, code)).Where(race => race.RaceCode != 0)];

    protected DataGraph Curves() => new DataGraph
    {
        Form = currentRider.Status.FormArray,
        Today = Hub.currentBlock,
        Races = RacesOf(currentRider.Contract.Objectives).ConvertAll(race => (FormBlock.Of(race.StartDate), race.Name)),
    }.DrawTiredness(currentRider.Status.TirednessArray);

    protected Row SeasonResults() => RiderBlocks.Figures(
        (N(currentRider.Results.Races), T("txtRaces")), (N(currentRider.Results.StageWins), T("txtStageWins")),
        (N(currentRider.Results.RaceWins), T("txtWins"))).Named("Results");

    Column Mood() => new Column(0,
        RiderBlocks.Meter(T("txtCondition"), currentRider.Status.Condition),
        RiderBlocks.Meter(T("txtMorale"), currentRider.Status.Morale),
        RiderBlocks.Meter(T("txtSatisfaction"), currentRider.Status.Satisfaction)).Named("Mood");

    protected Card History() => new HistoryCard(Store.ObtenerHistoricoRider(Db, riderCode));
}
