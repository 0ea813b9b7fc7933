/*
 * Lists the club's juniors in a sortable table, with a side card for the selected one. The
 * constructor builds the layout once; Refresh then reloads the squad, shows the juniors and brings
 * the side card up to date. Selecting a row fills the side card, while opening it, or using the
 * card's own action, leads to a JuniorCard. With no juniors, the table offers the way to scouting
 * instead.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The club's juniors.</summary>
public sealed class Juveniles : HubScreen
{
    readonly Table<RiderItem> table;
    readonly RiderSideCard side;

    public Juveniles(ManagerControl hub) : base(hub)
    {
        side = new(hub);
        table = new Table<RiderItem>
        {
            RowName = RiderColumns.RowName,
            TextsBeginWithZ = true,
            SelectionChanged = ShowJunior,
            Opened = LoadRider,
            Empty = () => Blocks.EmptyState(T("txtNoJuniors"), T("txtNoJuniorsText"),
                new Button(T("txtScouting"), () => hub.Open(Window.Scouting), icon: "binoculars").Named("OpenScouting")),
        }.SortBy(0, descending: false);
        // The category column sorts by age, not by its label, which has just two values and would
        // leave juniors within a group unsorted.
        table.ChangeColumns(
        [
            RiderColumns.Who(junior => Portrait.Round(new(junior.Face, hub.IsWomens), hub.Kit), _ => null),
            RiderColumns.Age(),
            RiderColumns.Sorted("Category", T("txtAgeGroup"), 128, junior => Signs.Badge(CategoryOf(junior)), junior => junior.Age),
            RiderColumns.Speciality(),
            RiderColumns.Sorted("Training", T("txtRiderTraining"), 132, junior => new Label(Trained(junior)).Squeezed(), Trained),
            RiderColumns.Average(),
            RiderColumns.Potential(),
        ]);
        Fill(new Row(16, new Card(0, table.Grow()).Pad(0).Grow(), side) { Items = Align.Stretch }.Grow());
    }

    /// <summary>
    /// The limit belongs to the older group: a junior aged exactly OlderJuniorAge counts as under
    /// 23.
    /// </summary>
    public static string CategoryOf(RiderItem junior) => T(junior.Age < OlderJuniorAge ? "txtUnder18" : "txtUnder23");

    public override void Refresh()
    {
        // Must come before the table is filled, so that a junior released or promoted on his card
        // is gone on return.
        Hub.ReloadSquad();
        table.Show(Hub.juvenilList);
        // Without a selection, takes the first junior in the order displayed, not in the list's
        // own. An empty table gives null, and the side card is then hidden.
        table.Selected ??= table.Ordered.ElementAtOrDefault(0);
        side.Active = table.Selected is not null;
        if (table.Selected is { } junior)
            ShowJunior(junior);
    }

    /// <summary>
    /// A dash stands for a junior with no valid training. The column sorts by this same text.
    /// </summary>
    static string Trained(RiderItem junior) =>
        Ability.Exists(junior.Status.CurrentTraining) ? T(Ability.TextKey(junior.Status.CurrentTraining)) : "–";

    void ShowJunior(RiderItem junior) => side.Show(junior, Hub.Kit, () => LoadRider(junior));

    void LoadRider(RiderItem junior) => Hub.Open(Window.JuniorCard, new JuniorCard(Hub, junior));
}
