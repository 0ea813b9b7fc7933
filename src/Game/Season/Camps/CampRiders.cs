/*
 * Lists the squad and lets the manager tick who goes to the camp. It works directly on the plan
 * that Stage hands over, so each tick counts at once and Done merely goes back. Refresh builds the
 * table and then calls MostrarCorredores, which every tick runs again to bring rows and totals
 * into line with the plan.
 */
using Musette.Game.Club;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Season;

/// <summary>Who goes to the camp. Riders who are at a race stay there.</summary>
sealed class CampRiders(ManagerControl hub, CampPlan plan) : HubScreen(hub)
{
    readonly Wardrobe wardrobe = new(hub.sqLite);
    readonly Row tally = new Row(28).Grow();
    /// <summary>
    /// Set by Refresh, which has to run before MostrarCorredores.
    /// </summary>
    Table<RiderItem> table = null!;

    /// <summary>
    /// Counts everyone in the squad who is not in the plan, and turns red when too few are left to
    /// enter a race. Stage shows the same line.
    /// </summary>
    public static Row LeftForRaces(ManagerControl hub, CampPlan plan)
    {
        var left = hub.squadList.Count(rider => !plan.Takes(rider));
        return Values.Fact(T("txtLeftForRaces"), N(left), left < RaceRequirements.FewestRiders ? Colours.Red : null);
    }

    public override void Refresh()
    {
        // Made anew on each refresh, because the columns depend on the abilities that the chosen
        // place trains.
        table = new(Columns())
        {
            RowName = RiderColumns.RowName,
            IsAvailable = rider => rider.Status.Status == RiderStatus.Free,
            RowGround = rider => plan.Takes(rider) ? Colours.Select : Colours.None,
            Opened = SeleccionarCorredores,
        };
        var done = new Button(T("txtDone"), Hub.Back, ButtonKind.Primary).Large().Named("Done").OnKey(Key.Enter);
        Fill(new Card(0, table.Grow()).Pad(0).Grow(), new Card(0, new Row(28, tally, done).Grow()).Pad(16, 8).High(72));
        MostrarCorredores();
    }

    void MostrarCorredores()
    {
        table.Show(Hub.squadList);
        // Without a place the plan's cost is 0, which would look like a free camp, so the figure
        // is left out.
        tally.Fill(
            LeftForRaces(Hub, plan).Wide(260),
            new Spacer(),
            Values.Figure(N(plan.Riders.Count), T("txtRiders")),
            plan.Place is null ? null : Values.Figure(Salaries.FormatDinero(plan.Cost), T("txtCost")));
    }

    /// <summary>
    /// Reached both from the tick box and from opening the row; a second call for the same rider
    /// takes him out again.
    /// </summary>
    void SeleccionarCorredores(RiderItem rider)
    {
        plan.Toggle(rider);
        MostrarCorredores();
    }

    /// <summary>
    /// With no place chosen the plan has no abilities, and the table ends at morale.
    /// </summary>
    IEnumerable<TableColumn<RiderItem>> Columns() =>
    [
        new("", 22, rider => new Check(plan.Takes(rider), _ => SeleccionarCorredores(rider))),
        RiderColumns.Who(
            rider => wardrobe.Round(rider.Face, Hub.TeamCode),
            rider => new Row(8, RiderMarks.Icons(rider, isOwn: false), Signs.Speciality(rider.Spec))),
        RiderColumns.Age(),
        RiderColumns.Average(),
        RiderColumns.Potential(),
        RiderColumns.Form(Hub.Day),
        RiderColumns.Condition(),
        RiderColumns.Morale(),
        .. plan.Abilities.Select(GainColumn),
    ];

    /// <summary>
    /// Shows the present value and the gain side by side but sorts by the gain, which takes in the
    /// plan's trainer and days.
    /// </summary>
    TableColumn<RiderItem> GainColumn(int ability) => RiderColumns.Sorted(Ability.Column(ability), T(Ability.TextKey(ability)), 104,
        rider => new Row(8,
            Values.Cell(rider.Stats[ability], rider.Stats.Potential(ability)),
            new Label(Gained(plan.Gain(rider, ability)), Styles.Value, Colours.Green)),
        rider => plan.Gain(rider, ability));
}
