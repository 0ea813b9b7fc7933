/*
 * Gives each rider his role and orders in a table, beside a card that counts how the roles are
 * spread. Build picks the columns: a role field and order switches on the road, a choice of effort
 * in a time trial. Roles and the shortcuts change the strategy through Apply, whereas an order
 * updates its own switch and calls Announce. The strategy in the plan is the one source of what is
 * shown, and Missing names what is still lacking.
 */
using Musette.Game.Club;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>A role and orders for each rider; in a time trial only whether he goes flat out.</summary>
sealed class StrategyStep(RoadBook book) : WizardStep(book, T("txtStrategy"))
{
    /// <summary>
    /// A role's place here is its index in the drop-down, and RoleField turns that index back into
    /// a role. RoleCount follows the same order.
    /// </summary>
    static readonly (RaceRoles Role, string TextKey, string Icon)[] Roles =
    [
        (RaceRoles.Leader, "txtRoleLeader", "crown"),
        (RaceRoles.Sprinter, "txtSprinter", "bolt"),
        (RaceRoles.Launcher, "txtRoleLauncher", "rocket"),
        (RaceRoles.Domestique, "txtRoleDomestique", "shield"),
        (RaceRoles.Free, "txtRoleFree", "feather"),
    ];

    static readonly (StageOrder Order, string TextKey, SKColor Colour)[] Orders =
    [
        (StageOrder.Mountain, "txtTableMountain", Colours.Red),
        (StageOrder.Points, "txtTablePoints", Colours.Green),
        (StageOrder.Escapes, "txtEscapes", Colours.Ink),
        (StageOrder.Attacks, "txtAttacks", Colours.Ink),
    ];

    /// <summary>
    /// Lets SwitchOrder reach any rider's switch, also that of the rider who already holds an
    /// order.
    /// </summary>
    readonly Dictionary<(RiderItem Rider, StageOrder Order), Toggle> switches = [];

    /// <summary>
    /// One rider without a role is named; several are only counted.
    /// </summary>
    public override string? Missing => Strategy.WithoutRole switch
    {
        [] => null,
        [var rider] => T("txtHasNoRole", rider.Surname),
        var riders => T("txtRidersWithoutRole", riders.Count),
    };

    TeamStrategy Strategy => Plan.Strategy;

    protected override Widget Build()
    {
        // The switches of an earlier Build belong to a table that is being replaced, and perhaps
        // to riders who no longer start.
        switches.Clear();
        // Riders without a role are coloured only once the strategy has something in it; on a
        // blank one the whole table would be marked.
        var table = new Table<RiderItem>([.. CommonColumns(), .. Plan.IsTimeTrial ? TimeTrialColumns() : RoadColumns()])
        {
            RowHeight = 53,
            RowName = RiderColumns.RowName,
            RowGround = rider => !Strategy.IsBlank && Strategy.WithoutRole.Contains(rider) ? Colours.Miss : Colours.None,
        }.Show(Plan.riderList);
        // The shortcuts are put forward only while the strategy is blank and something is missing.
        var summary = new Card(4,
            Blocks.Heading(T(Plan.IsTimeTrial ? "txtEffort" : "txtRoles")),
            (Plan.IsTimeTrial ? EffortCount() : Blocks.Ruled(Roles.Select(RoleCount))).Grow(),
            new FreshStart(() => Apply(Strategy.Suggest), () => Apply(Strategy.Clear)) { Leads = Strategy.IsBlank && Missing is not null });
        var note = Plan.IsTimeTrial ? null : new Row(8,
            new Icon("info-circle", 16, Colours.Ink2),
            new Label(T("txtSwitchesChangeNothing"), Styles.Small, Colours.Ink2).Squeezed())
        { Justify = Align.End }.High(28).Pad(16, 0);
        return Book.BesideProfile(new Card(0, table.Grow(), note).Pad(0), summary.Named("Roles").Pad(16, 12, 16, 16));
    }

    /// <summary>
    /// RoleField gives a rider without a role the index -1, which this pattern catches.
    /// </summary>
    protected override bool IsWhereSomethingLacks(Widget widget) => widget is DropDown { Index: < 0 };

    IEnumerable<TableColumn<RiderItem>> CommonColumns() =>
    [
        new(T("txtRider"), 0, rider => new Row(12, Book.Face(rider, 44), new Column(2,
            new Label(rider.Surname, Styles.Strong.Bold).Tip(rider.FullName),
            new Row(6,
                Signs.Flag(rider.Country, 18),
                new Label(Signs.SpecialityName(rider.Spec), Styles.Small, Colours.Ink2))).Grow()).Grow()),
        new(T("txtCondition"), 72, rider => Values.Cell(rider.Status.Condition)),
        new(T("txtToday"), 60, rider => RoadBook.Estimate(rider, 26)) { Tooltip = T("txtEstimateTip") },
    ];

    IEnumerable<TableColumn<RiderItem>> RoadColumns() =>
    [
        new(T("txtRaceRole"), 196, rider => new Row(6, RoleField(rider).Wide(170), Mood(rider))),
        .. Orders.Select(order => new TableColumn<RiderItem>(T(order.TextKey), 58, rider => OrderSwitch(rider, order.Order, order.Colour))
        {
            Align = Align.Centre,
        }),
    ];

    /// <summary>
    /// The choice's index is cast straight to RaceRoles, so the captions must stay in the order of
    /// its values: 0 is None, shown as saving strength, and 1 is FlatOut.
    /// </summary>
    IEnumerable<TableColumn<RiderItem>> TimeTrialColumns() =>
    [
        new(T("txtContra"), 110, rider => Values.Cell(rider.Stats.Contra)),
        new(T("txtEffort"), 300, rider => new Choice([T("txtSaveStrength"), T("txtFlatOut")], (int)Strategy.RoleOf(rider),
            index => Apply(() => Strategy.SelectRole(rider, (RaceRoles)index))).Evenly().Named("Effort").High(36).Grow()),
    ];

    Stack RoleField(RiderItem rider)
    {
        var roles = new DropDown(
            Roles.Select(role => new DropDownOption(T(role.TextKey), () => new Icon(role.Icon))),
            Array.FindIndex(Roles, role => role.Role == Strategy.RoleOf(rider)),
            index => SelectRole(rider, Roles[index].Role),
            T("txtChooseRole")).Named("Role");
        // Only the first rider without a role gets the button that answers to Enter, and not
        // before some choice has been made. Once he has a role, the next Build gives it to the
        // rider after him, so the keyboard alone can work down the list.
        var isNextToChoose = !Strategy.IsBlank && Strategy.WithoutRole.FirstOrDefault() == rider;
        return isNextToChoose
            ? new(roles, new Button(T("txtChooseRole"), roles.Open, ButtonKind.Primary).High(38).Named("ChooseRole").OnKey(Key.Enter))
            : new(roles);
    }

    void SelectRole(RiderItem rider, RaceRoles role)
    {
        // Has to be asked before SelectRole, while the former holder still has the role.
        if (Strategy.Displaced(rider, role) is { } holder)
            Notices.Plain(T("txtRoleTakenOver", rider.Surname, holder.Surname));
        Apply(() => Strategy.SelectRole(rider, role));
    }

    /// <summary>
    /// Zero shows no icon, and a rider without a role comes to zero too. For a sprinter by contract
    /// in a grand tour, the sprinter's role gives 1 and a smile, the leader's role 0 and nothing,
    /// the domestique's -1 and a sad face.
    /// </summary>
    Icon? Mood(RiderItem rider) => Plan.SatisfactionWith(rider, Strategy.RoleOf(rider)) switch
    {
        > 0 and var gain => new Icon("mood-smile", 20, Colours.Green).Tip($"{T("txtSatisfaction")} {Gained(gain, 1)}"),
        < 0 and var loss => new Icon("mood-sad", 20, Colours.Red).Tip($"{T("txtSatisfaction")} {N(loss, 1)}"),
        _ => null,
    };

    Toggle OrderSwitch(RiderItem rider, StageOrder order, SKColor colour) => switches[(rider, order)] =
        new(Strategy.Has(rider, order), _ => SwitchOrder(rider, order)) { Name = order.ToString(), OnColour = colour };

    void SwitchOrder(RiderItem rider, StageOrder order)
    {
        if (!Strategy.MayGet(rider, order))
        {
            // First throws if nobody has the order, so this counts on MayGet refusing only while
            // somebody holds it. The pulse shows the player where it is.
            var holder = Plan.riderList.First(other => Strategy.Has(other, order));
            Notices.Plain(T("txtOrderTaken", holder.Surname));
            switches[(holder, order)].Pulse();
        }
        Strategy.Switch(rider, order);
        // The switch is set from the strategy and not from the press, so it ends up showing what
        // the plan holds.
        switches[(rider, order)].IsOn = Strategy.Has(rider, order);
        Announce();
    }

    Row RoleCount((RaceRoles Role, string TextKey, string Icon) role)
    {
        var count = Strategy.Holders(role.Role).Count;
        // A role with a limit shows its count against it; where LimitOf gives null, the bare count
        // stands.
        return Count(role.Icon, T(role.TextKey), TeamStrategy.LimitOf(role.Role) is { } limit ? T("txtCountOf", count, limit) : N(count));
    }

    /// <summary>
    /// Saving strength is stored as RaceRoles.None, so its count is that of the riders holding
    /// None.
    /// </summary>
    Column EffortCount() => new(8,
        Blocks.Ruled(
            Count("flame", T("txtFlatOut"), N(Strategy.Holders(RaceRoles.FlatOut).Count)),
            Count("battery-3", T("txtSaveStrength"), N(Strategy.Holders(RaceRoles.None).Count))),
        Blocks.Paragraph(T("txtFlatOutExplained")));

    static Row Count(string icon, string caption, string count) =>
        new Row(12, new Icon(icon, 20), new Label(caption, Styles.Text).Grow(), new Label(count, Styles.ListHeading)).High(37);
}
