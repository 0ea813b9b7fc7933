/*
 * Lets the player choose the starters from a sortable table of the squad, with the line-up shown
 * as slots on the right. A press on a row, a tick or a shortcut ends in ChangeLineUp, which alters
 * the plan, redraws the line-up and announces the change. The table and the shortcuts are made on
 * first use and then kept, so ShowLineUp has to bring ticks, row colours and slots into line with
 * the plan.
 */
using Musette.Game.Club;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>Who starts. The line-up holds for the whole race.</summary>
sealed class RidersStep(RoadBook book) : WizardStep(book, T("txtRiders"))
{
    /// <summary>
    /// Index into Columns(), where 0 is the tick. A column put in ahead of the rider's name would
    /// shift it.
    /// </summary>
    const int BySurname = 1;

    /// <summary>
    /// Filled by the table's first column as it makes its cells; a cell made again replaces its
    /// rider's entry. ShowLineUp reaches the ticks through it.
    /// </summary>
    readonly Dictionary<RiderItem, Check> ticks = [];
    readonly Card lineUp = new Card(8).Named("LineUp").Pad(16, 12, 16, 16);

    public override string? Missing => Plan.ridersOK ? null : T("txtRidersMissing", RaceDayPlan.minRiders, Plan.riderList.Count);

    /// <summary>
    /// Built once, so sorting survives a new Build. The with expression makes each column sort
    /// lowest first, whatever RiderColumns set.
    /// </summary>
    Table<RiderItem> Squad => field ??= new Table<RiderItem>(Columns().Select(column => column with { LowestFirst = true }))
    {
        RowName = RiderColumns.RowName,
        Opened = SelectRider,
        Empty = () => Blocks.EmptyState(T("txtNobodyFree"), T("txtNoFreeRiders")),
    }.Show(Plan.squadList).SortBy(BySurname, descending: false);

    FreshStart Shortcuts => field ??= new(() => ChangeLineUp(Plan.SuggestLineUp), () => ChangeLineUp(Plan.ClearLineUp));

    protected override Widget Build()
    {
        var page = Book.BesideProfile(new Card(0, Squad.Grow()).Pad(0), lineUp);
        // The line-up card has no content until this runs.
        ShowLineUp();
        return page;
    }

    protected override bool IsWhereSomethingLacks(Widget widget) => widget == lineUp;

    IEnumerable<TableColumn<RiderItem>> Columns() =>
    [
        new("", 22, rider => ticks[rider] = new Check(Plan.Rides(rider), _ => SelectRider(rider))),
        RiderColumns.Who(rider => Book.Face(rider, 32), rider => Signs.Speciality(rider.Spec)),
        RiderColumns.Age(),
        RiderColumns.Condition(),
        RiderColumns.Morale(),
        RiderColumns.Form(Plan.currentDay),
        RiderColumns.Tiredness(Plan.currentDay),
        .. DecidingAbilities(),
        RiderColumns.Average(Styles.Value),
        RiderColumns.Sorted("Today", T("txtToday"), 56, rider => RoadBook.Estimate(rider, 22), rider => rider.EstimatedAverage) with
        {
            Tooltip = T("txtEstimateTip"),
        },
    ];

    // A flat stage is won in the sprint, and in the hills climbing counts nearly as much as the flat: two narrow columns share the
    // place of one.
    TableColumn<RiderItem>[] DecidingAbilities() => Plan.currentStageType switch
    {
        StageTypes.Flat => NarrowColumns(Ability.Flat, Ability.Sprint),
        StageTypes.MidMountain => NarrowColumns(Ability.Flat, Ability.HighMountain),
        var type => [DecidingAbility(Advice.Deciding(type).First())],
    };

    static TableColumn<RiderItem>[] NarrowColumns(params int[] abilities) =>
        [.. abilities.Select(ability => RiderColumns.Ability(ability, _ => true))];

    static TableColumn<RiderItem> DecidingAbility(int ability) => RiderColumns.Sorted(
        "Deciding", T(Ability.TextKey(ability)), 88, rider => Values.Cell(rider.Stats[ability]), rider => rider.Stats[ability]) with
    { Tooltip = T("txtDecidingAbility", T(Ability.TextKey(ability))) };

    /// <summary>
    /// SelectRider returns false when the line-up has no room left. The notice is all that happens
    /// then, and ShowLineUp afterwards sets a tick that was pressed in vain back to the plan's
    /// state.
    /// </summary>
    void SelectRider(RiderItem rider) => ChangeLineUp(() =>
    {
        if (!Plan.SelectRider(rider))
            Notices.Plain(T("txtLineUpFull", RaceDayPlan.maxRiders));
    });

    // The list stays as it is, with its order and its place.
    void ChangeLineUp(Action change)
    {
        // The plan is given the table's present order before the change runs, so this call must
        // stay ahead of it.
        Plan.ListAs(Squad.Ordered);
        change();
        ShowLineUp();
        Announce();
    }

    void ShowLineUp()
    {
        foreach (var (rider, tick) in ticks)
        {
            // The plan decides, not the press. A rider whose row Find does not return keeps his
            // tick up to date, and only the colouring is skipped.
            tick.IsOn = Plan.Rides(rider);
            (Squad.Find(RiderColumns.RowName(rider)) as Widget)?.Ground = tick.IsOn ? Colours.Select : Colours.None;
        }
        var riders = Plan.riderList;
        var count = new Label(
            T("txtCountOf", riders.Count, RaceDayPlan.maxRiders), Styles.ListHeading, Plan.ridersOK ? Colours.Ink : Colours.Red);
        lineUp.Fill(
            Blocks.Heading(T("txtLineUp"), count.Named("Count")),
            new Grid(4, 4, Enumerable.Range(0, RaceDayPlan.maxRiders).Select(place => Slot(riders.ElementAtOrDefault(place), place)))
                .Grow(),
            Shortcuts);
        // The shortcuts are put forward only while nobody is chosen and there is somebody to
        // choose from.
        Shortcuts.Leads = riders.Count == 0 && Plan.squadList.Count > 0;
    }

    Column Slot(RiderItem? rider, int place)
    {
        const float Size = 56;
        // Places count from 0, so with a minimum of 5 the places 0 to 4 would be needed, numbered
        // 1 to 5 and red while empty. Later empty places are optional and stay grey.
        var isNeeded = place < RaceDayPlan.minRiders;
        Widget picture = rider is not null
            ? Book.Face(rider, Size)
            : new Label(N(place + 1), Styles.Number, isNeeded ? Colours.Red : Colours.Ink3).Centred().Sized(Size, Size)
                .On(isNeeded ? Colours.Miss : Colours.Well, Size / 2);
        return new(4, picture, new Label(rider?.Surname ?? "", Styles.Head, Colours.Ink).Squeezed())
        { Items = Align.Centre, Justify = Align.Centre };
    }
}
