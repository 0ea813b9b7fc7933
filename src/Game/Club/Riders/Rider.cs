using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>The card of one of the club's own riders.</summary>
public sealed class Rider(ManagerControl hub, int riderCode) : RiderScreen(hub, riderCode)
{
    protected override Widget Content()
    {
        var objectives = RacesOf(currentRider.Contract);
        var abilities = new AbilityList(currentRider, ability => Store.UpdateTraining(Db, RiderCode, ability));
        var terms = new Card(6, new TraitGrid(currentRider.Stats), new Hairline(), Contract(objectives).Grow()).Pad(16, 12, 16, 16);
        return new Column(16,
            new Row(16, abilities.OnCard().Grow(), terms.Wide(428)).High(348),
            new Row(16, SeasonPlan(objectives).Grow(), History().Wide(320)).Grow());
    }

    protected override IEnumerable<Widget?> PersonFoot() =>
    [
        SeasonResults(),
        new Hairline(),
        Mood(),
        RiderMarks.Spelled(currentRider, isOwn: false).Grow(),
        new Row(8,
            new Button(T("txtDismiss"), AskToDismiss, ButtonKind.Danger, "user-minus").Named("Dismiss").Pad(8, 0).Grow()
                .EnabledIf(currentRider.Status.Status == RiderStatus.Free)),
    ];

    Column Contract(List<FullRaceItem> objectives)
    {
        var contract = currentRider.Contract;
        var signed = Store.SignedContract(Db, RiderCode);
        var seasons = contract.Seasons + (signed?.Status == Hub.TeamCode ? signed.Seasons : 0);
        var races = objectives.Count == 0 ? T("txtNoObjectives") : string.Join(", ", objectives.Select(race => race.Name));
        return new Column(4,
            Blocks.Heading(T("txtStaffContract")),
            new Row(8,
                Values.Figure(RiderColumns.RoleName(contract.Role), T("txtContractRole")).Grow(1.6f),
                Values.Figure(N(seasons), T("txtSeasons"), seasons > 1 ? null : Colours.Red).Named("Seasons").Grow(0.9f),
                Values.Figure(Salaries.FormatDinero(contract.Salary), T("txtSalary")).Grow(1.1f),
                Values.Figure(Salaries.FormatDinero(contract.Bonus), T("txtContractBonus")).Grow(0.9f)),
            new Row(8, new Icon("flag-check", 18, Colours.Ink2), new Label(races).Squeezed().Grow()).Named("Objectives"),
            new Label(T("txtContractIdle"), Styles.Small, Colours.Ink3),
            new Spacer()).Named("Contract");
    }

    Card SeasonPlan(List<FullRaceItem> objectives)
    {
        var status = currentRider.Status;
        var graph = new DataGraph
        {
            Form = status.FormArray,
            Today = Hub.currentBlock,
            Races = objectives.ConvertAll(race => (FormBlock.Of(race.StartDate), race.Name)),
        }.DrawTiredness(status.TirednessArray);
        var today = new Column(8,
            Today("txtForm", status.FormOn(Hub.Day), Colours.Green),
            Today("txtTiredness", Readiness.Tiredness(currentRider, Hub.Day), Colours.Orange, muchIsBad: true),
            Today("txtAverageToday", Readiness.Of(currentRider, Hub.Day) * currentRider.Average).Tip(T("txtEstimateTip")))
        { Justify = Align.Centre };
        return new Card(4,
            Blocks.Heading(T("txtSeasonPlan")),
            new Row(12, today.Named("Today").Wide(92), graph.Grow()).Grow()).Pad(16, 10, 16, 8);
    }

    /// <param name="curve">The colour of its curve in the chart.</param>
    static Column Today(string key, float value, SKColor? curve = null, bool muchIsBad = false) => new(2,
        new Row(6,
            curve is { } colour ? new Widget().Sized(12, 4).On(colour, 2) : null, new Label(T(key), Styles.Small, Colours.Ink2).Grow()),
        new Label(N((int)value), Styles.Number),
        Values.Banded(value, muchIsBad: muchIsBad));

    void AskToDismiss() => Hub.OpenDespedir(StaffKind.Rider, RiderCode, currentRider.FullName, severance =>
    {
        if (Care.Despedir(RiderCode, severance))
            Notices.Plain(T("txtStaffLeft", currentRider.FullName));
        Hub.Back();
    });
}
