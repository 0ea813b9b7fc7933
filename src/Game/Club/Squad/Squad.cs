/*
 * Shows a filterable table of riders with the selected one beside it. The three Load methods
 * differ in the reader they hand over, which Refresh runs each time to get a new SquadList;
 * columns, rows and side card are then all drawn from that list. Tab, speciality and search text
 * live in fields, so they survive a refresh. Selecting a row refills the side card, and opening
 * one leads to the rider's own screen.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>A club's riders: one's own, another club's, or one's own of next season. It only reads.</summary>
public sealed class Squad : HubScreen
{
    /// <summary>
    /// Has to equal the place of the entry for all specialities in the filter's drop-down, which is
    /// 0.
    /// </summary>
    const int AnySpeciality = 0;

    readonly Func<SquadList> read;
    readonly Table<RiderItem> table;
    readonly RiderSideCard side;
    readonly Label count = new("", Styles.Body, Colours.Ink2) { Name = "Count" };
    /// <summary>
    /// Null until the first Refresh, so Title and the table's empty message can be asked for only
    /// after it.
    /// </summary>
    SquadList list = null!;
    int set, speciality;
    string search = "";

    Squad(ManagerControl hub, Func<SquadList> read, bool descending = false) : base(hub)
    {
        this.read = read;
        side = new(hub);
        // Column 0 is the rider's name, which ShowColumns puts first on each tab. The empty
        // message is chosen when needed: riders in the list but none shown means that the filters
        // match nobody.
        table = new Table<RiderItem>
        {
            RowName = RiderColumns.RowName,
            TextsBeginWithZ = true,
            SelectionChanged = ShowRider,
            Opened = OpenRider,
            Empty = () => Blocks.EmptyState(T("txtNoRiders"), T(list.Riders.Count > 0 ? "txtNoRiderMatches" : "txtNoRiderUnderContract")),
        }.SortBy(0, descending);
    }

    public override string? Title => IsOwnClub ? null : list.Club.Name;

    bool IsOwnClub => list.Club.TeamCode == Hub.TeamCode;

    public static Squad LoadSquad(ManagerControl hub) => new(hub, () => SquadList.Own(hub));

    public static Squad LoadOtherSquad(ManagerControl hub, int teamCode) => new(hub, () => SquadList.Other(hub, teamCode));

    public static Squad LoadNextSeasonSquad(ManagerControl hub) => new(hub, () => SquadList.NextSeason(hub), descending: true);

    public override void Refresh()
    {
        list = read();
        // Built once, so that tab, filters, order and place in the list outlast a look at a rider's card.
        if (Children.Count == 0)
            Fill(new Row(16, Sheet().Grow(), side).Grow());
        ShowColumns();
        ShowRiders();
    }

    TabbedCard Sheet() => new(
        new Tabs(list.Sets.Select(columns => columns.Caption), set, ChangeSet).Named("ColumnSets"),
        new Card(0, table.Grow()).Pad(0),
        count,
        RiderColumns.SpecialityFilter(speciality, spec => Filter(spec, search)),
        new TextField("", T("txtSearchName"), text => Filter(speciality, text)) { Symbol = "search" }.Named("Search").Sized(152, 30));

    void ChangeSet(int index)
    {
        set = index;
        ShowColumns();
        table.FadeIn();
    }

    /// <summary>
    /// Each control passes its own new value and the stored value of the other, so both filters
    /// hold together.
    /// </summary>
    void Filter(int spec, string text)
    {
        speciality = spec;
        search = text;
        ShowRiders();
        table.ScrollToTop();
    }

    void ShowColumns()
    {
        var kit = Kit.Of(list.Club);
        var who = RiderColumns.Who(
            rider => Portrait.Round(new(rider.Face, Hub.IsWomens), kit), rider => RiderMarks.Icons(rider, rider.TeamCode == Hub.TeamCode));
        table.ChangeColumns([who, .. list.Sets[set].Columns]);
    }

    void ShowRiders()
    {
        var shown = list.Riders.FindAll(Matches);
        // The squad limit is named only while the filters hide nobody: 18 of 18 riders count
        // against the limit, 5 of 18 are reported as found.
        count.Text = shown.Count == list.Riders.Count ? T("txtRidersOf", shown.Count, SquadLimit) : T("txtRidersFound", shown.Count);
        table.Show(shown);
        // Takes the first row in the table's order, not the list's, and only if nothing is
        // selected. The side card is refilled even for an unchanged selection, since a refresh may
        // have read new values.
        table.Selected ??= table.Ordered.ElementAtOrDefault(0);
        if (table.Selected is { } rider)
            ShowRider(rider);
        else
            side.ShowNobody();
    }

    bool Matches(RiderItem rider) => (speciality == AnySpeciality || rider.Spec == speciality) && Answers(rider.FullName, search);

    void ShowRider(RiderItem rider) => side.Show(rider, Kit.Of(list.Club), () => OpenRider(rider));

    void OpenRider(RiderItem rider) => RiderScreen.OpenRider(Hub, rider.RiderCode);
}
