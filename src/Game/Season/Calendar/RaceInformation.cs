/*
 * Builds the card for one stage of a race: its profile, towns and length, what the club still
 * lacks, and the request button or the state of the entry. The constructor does it all from an
 * EntryOutlook and a StagePage, and nothing on the card is updated afterwards. The arrows call
 * turn with another stage, upon which Calendario puts a new card in place of this one; the request
 * button likewise only calls back.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>One race, a stage at a time, with what it would take to ride it and the way to ask for a place.</summary>
sealed class RaceInformation : Card
{
    readonly ManagerControl hub;
    readonly EntryOutlook outlook;

    public RaceInformation(ManagerControl hub, EntryOutlook outlook, int stage, Action<int> turn, Action request) : base(8)
    {
        this.hub = hub;
        this.outlook = outlook;
        var page = StagePage.Read(hub.sqLite, Race, stage);
        // The target stage decides whether an arrow works: on stage 1 the left one would lead to 0
        // and on the last stage the right one past the end, so each is disabled there.
        Button Arrow(string name, string icon, Key key, int to) =>
            new Button("", () => turn(to), icon: icon) { Name = name, CountsEveryClick = true }
                .Small().OnKey(key).EnabledIf(to >= 1 && to <= Race.Stages);
        // Stage 1 is ridden on the start day itself, so stage 3 of a race that starts on day 20 is
        // on day 22.
        var day = T("txtDayNumber", Race.StartDate + stage - 1);

        // Nulls stand for parts that do not apply. A one-day race has no stage counts or arrows
        // and shows its day at the top. The first and last marks are sliced off, which needs a
        // page with at least two. The needs are listed only before the start and while the entry
        // is not closed; from the start day on there is a results button. A refusal does not
        // remove the request button, it only stops it from leading.
        Fill(
            new Row(8,
                Signs.Category(Race.Category, 26),
                Signs.Flag(Race.Country, 28),
                new Label(Race.Stages > 1 ? T("txtDaysFromTo", Race.StartDate, Race.EndDate) : day, Styles.Body, Colours.Ink2).Grow(),
                Signs.Badge(Signs.RaceStyleName(Race.RaceStyle), Colours.Well).Tip(T("txtRaceSuits"))),
            new Label(Race.Name, Styles.Screen).Squeezed().Named("RaceName"),
            new Hairline(),
            Race.Stages == 1 ? null : new Row(8, Signs.StageCounts(Race).Select(count => count.Grow())).High(22),
            Race.Stages == 1 ? null : new Hairline(),
            Race.Stages == 1 ? null : new Row(8,
                Arrow("PrevStage", "chevron-left", Key.Left, stage - 1),
                new Label($"{T("txtStageOf", stage, Race.Stages)} · {day}", Styles.Heading).Centred().Squeezed().Named("StageHead").Grow(),
                Arrow("NextStage", "chevron-right", Key.Right, stage + 1)),
            new ProfileGraph(ProfileSize.Medium).DrawProfile(page.Road).High(160),
            new Row(8,
                Signs.StageType(page.Type),
                new Label(page.Towns, Styles.Text).Squeezed().Grow(),
                new Label(page.Length, Styles.Heading)),
            new Column(0, new Hairline(), (page with { Marks = page.Marks[1..^1] }).AlongTheRoad().Grow(), new Hairline()).Grow(),
            Race.StartDate > hub.Day && Race.Estado != EntryStates.Closed ? Needs() : null,
            Race.StartDate > hub.Day
                ? null
                : new Button(T("txtRaceResults"), () => RaceClasification.Open(hub, Race.RaceCode, stage)).Named("RaceStandings"),
            outlook.CanRequest
                ? new Button(T("txtRequest"), request).Named("RequestEntry").Leading(outlook.Refusal is null)
                : Standing());
    }

    FullRaceItem Race => outlook.Race;

    Column Needs()
    {
        // An empty value is for needs that are met or not, without a figure.
        static Row Need(bool isMet, string what, string value) => new Row(8,
            new Icon(isMet ? "circle-check" : "alert-triangle", 18, isMet ? Colours.Green : Colours.Red),
            new Label(what).Squeezed().Grow(),
            new Label(value, Styles.Heading, isMet ? Colours.Ink : Colours.Red)).High(26);

        var refusal = outlook.Refusal is { } reason ? Need(false, reason, "") : null;
        // Being out of reach always gives a refusal, so that row is there to show, and the club's
        // riders, vehicles and money make no difference to it.
        if (outlook.IsOutOfReach)
            return new Column(0, refusal).Named("Needs");
        // EntryOutlook counts again at each reading, so the figures are read once and used for
        // both the test and the text.
        var riders = outlook.FreeRiders;
        var vehicles = outlook.FreeVehicles;
        var hasBikes = outlook.HasBikes;
        var stay = UsualStay(Race.Stages, Race.Category);
        // The cost of the stay is left out once the club is accepted, and also when it would be
        // refused. Vehicles need just one free; riders need the fewest that the rules allow.
        return new Column(0,
            refusal,
            Need(riders >= RaceRequirements.FewestRiders, T("txtRidersFreeOnDay", Race.StartDate), N(riders)),
            Need(vehicles > 0, T("txtVehiclesFreeOnDay", Race.StartDate), N(vehicles)),
            Need(hasBikes, T(hasBikes ? "txtHasBikes" : "txtLacksBikeSponsor"), ""),
            Race.Estado == EntryStates.Accepted || refusal is not null
                ? null
                : Need(hub.sqLite.Cash(hub.Db) >= stay, T("txtStayIfAccepted"), "≈ " + Salaries.ParseDinero(stay))).Named("Needs");
    }

    Row Standing()
    {
        var look = RaceLook.Of(Race, hub);
        // A request is answered on the eve of the race: for a start on day 20 the text names day
        // 19. Other states use the words of the bar's look, and looks without an icon get the
        // general one.
        var words = Race.Estado == EntryStates.Requested ? T("txtAnswerOnDay", Race.StartDate - 1) : T(look.TextKey);
        return new Row(8, new Icon(look.Icon ?? "info-circle"), new Label(words, Styles.Strong.Sized(14)).Wrapped(2))
        { Justify = Align.Centre }
            .Named("EntryState").High(43).Pad(12, 0).On(Colours.Well, 6);
    }
}
