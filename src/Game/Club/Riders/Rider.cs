/*
 * Builds the card of a rider in the player's own club: abilities, contract, season plan and
 * history, with his mood and the buttons to upgrade or dismiss him in the foot. The base class's
 * Refresh loads him and then calls PersonFoot and Content. Choosing an ability to train is stored
 * from here, while form, upgrades and contract talks open screens of their own.
 */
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
        // The callback writes the chosen training to the store at once, with no separate step to
        // save it.
        var abilities = new AbilityList(currentRider, ability => Store.UpdateTraining(Db, RiderCode, ability));
        return Sheets(abilities.OnCard(), new(currentRider.Stats), Contract(), SeasonPlan().Grow(), History().Wide(388));
    }

    /// <summary>
    /// Adds to the base foot of results and mood. He can be dismissed while he is free;
    /// Care.Despedir checks that against the store once more.
    /// </summary>
    protected override IEnumerable<Widget?> PersonFoot() =>
    [
        .. base.PersonFoot(),
        RiderMarks.Spelled(currentRider, isOwn: false).Grow(),
        new Row(8,
            new Button(T("txtStaffUpgrades"), OpenInteract, icon: "coins").Named("Interact").Pad(8, 0).Grow(),
            new Button(T("txtDismiss"), AskToDismiss, ButtonKind.Danger, "user-minus").Named("Dismiss").Pad(8, 0).Grow()
                .EnabledIf(currentRider.Status.Status == RiderStatus.Free)),
    ];

    Column Contract()
    {
        var contract = currentRider.Contract;
        // Asked of the store instead of read from the contract. One season or less is shown in
        // red, as a warning to renew.
        var seasons = Store.SeasonsBound(Db, currentRider);
        // RacesOf drops codes that the calendar lacks, so a contract whose races are all missing
        // reads as one without objectives.
        var objectives = RacesOf(contract.Objectives);
        var races = objectives.Count == 0 ? T("txtNoObjectives") : string.Join(", ", objectives.Select(race => race.Name));
        return new Column(4,
            Blocks.Heading(T("txtStaffContract"), Signs.Badge(RiderColumns.RoleName(contract.Role)).Tip(T("txtContractRole"))),
            new Row(8,
                Values.Figure(N(seasons), T("txtSeasons"), seasons > 1 ? null : Colours.Red).Named("Seasons").Grow(),
                Values.Figure(Salaries.FormatDinero(contract.Salary), T("txtStaffSalary")).Grow(1.4f),
                Values.Figure(Salaries.FormatDinero(contract.Bonus), T("txtContractBonus")).Grow()),
            new Row(8, new Icon("flag-check", 18, Colours.Ink2), new Label(races).Squeezed().Grow()).Named("Objectives"),
            new Label(T("txtContractIdle"), Styles.Small, Colours.Ink3),
            new Spacer(),
            TalksButton("txtStaffRenew", Window.RiderRenewal, new Negotiation(Store, currentRider).ObstacleTo(Timing.NextSeason))
                .Named("Renew")).Named("Contract");
    }

    Card SeasonPlan()
    {
        // Three figures for the hub's current day. The last scales his average by his readiness: a
        // readiness of 0.5 turns an average of 70 into 35.
        var today = new Column(8,
            Today(Legend("txtForm", Colours.Green), currentRider.Status.FormOn(Hub.Day)),
            Today(Legend("txtTiredness", Colours.Orange), Readiness.Tiredness(currentRider, Hub.Day), muchIsBad: true),
            Today(new Label(T("txtAverageToday"), Styles.Small, Colours.Ink2), Readiness.Of(currentRider, Hub.Day) * currentRider.Average)
                .Tip(T("txtEstimateTip")))
        { Justify = Align.Centre };
        return new Card(4,
            Blocks.Heading(T("txtSeasonPlan"), new Button(T("txtPlanForm"), EditForm).Small().Named("PlanForm")),
            new Row(12, today.Named("Today").Wide(96), Curves().Grow()).Grow()).Pad(16, 10, 16, 8);
    }

    /// <summary>
    /// The number is cut, not rounded, so 63.9 reads 63, while the band gets the exact value. For
    /// tiredness muchIsBad tells the band that a high value is a bad one.
    /// </summary>
    static Column Today(Widget caption, float value, bool muchIsBad = false) =>
        new(2, caption, new Label(N((int)value), Styles.Number), Values.Banded(value, muchIsBad: muchIsBad));

    /// <summary>
    /// A new planner at each call, so steps left unsaved in an earlier one don't come back.
    /// </summary>
    void EditForm() => Hub.Open(Window.FormPlan, new FormPlanner(Hub, RiderCode));

    void OpenInteract() => Hub.Open(Window.RiderInteractions, new RiderInteractions(Hub, RiderCode));

    /// <summary>
    /// The lambda runs with the severance that the hub's dialogue passes on. Care.Despedir returns
    /// false if he is at a race or a camp, and then no notice appears, but the screen closes in
    /// both cases. His name can still be read after he has left, because currentRider isn't
    /// reloaded in between.
    /// </summary>
    void AskToDismiss() => Hub.OpenDespedir(StaffKind.Rider, RiderCode, currentRider.FullName, severance =>
    {
        if (Care.Despedir(RiderCode, severance))
            Notices.Plain(T("txtStaffLeft", currentRider.FullName));
        Hub.Back();
    });
}
