/*
 * Lists riders from one of three sources, chosen by the tab, beside a card for the selected one.
 * Refresh is the centre: it reads the lines for the tab, shows or hides the search filters and
 * fills the table and the card. A change of tab or search goes through ShowFromTheTop, which drops
 * the selection before Refresh picks a new one. Removing a rider means something different on each
 * tab, and Remove makes that choice.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>
/// The values double as positions in the tab bar: ChangeTab casts an index to this type, so the
/// order must match the labels in the constructor.
/// </summary>
public enum MarketTab
{
    Search,
    Shortlist,
    Reserve,
}

/// <summary>The transfer market: a search, the shortlist, and the signings who wait to join.</summary>
public sealed class Mercado : HubScreen
{
    readonly Wardrobe wardrobe;
    readonly Table<RiderItem> table;
    readonly RiderSideCard side;
    readonly SearchBar search;
    readonly Column filters;
    readonly Label count = new("", Styles.Body, Colours.Ink2) { Name = "Count" };
    /// <summary>
    /// Codes of riders hidden from the search. They are held in memory only and outlast a change of
    /// tab, until a new search clears them.
    /// </summary>
    readonly HashSet<int> struck = [];
    MarketTab tab;

    /// <summary>
    /// The parameter hides the field of the same name, so the field has to be set through this.tab.
    /// </summary>
    public Mercado(ManagerControl hub, MarketTab tab = MarketTab.Search) : base(hub)
    {
        this.tab = tab;
        wardrobe = new(Store);
        side = new(hub);
        search = new(Store.WholeMarket(Db), RealizarBusqueda);
        filters = new(0, search, new Hairline());
        table = new(
            RiderColumns.Who(rider => wardrobe.Round(rider.Face, rider.TeamCode), Bookmark),
            RiderColumns.Age(), RiderColumns.Speciality(), RiderColumns.Average(), RiderColumns.PresentClub(wardrobe),
            RiderColumns.Seasons(rider => rider.Contract.Seasons), RiderColumns.Salary(), new("", 30, RemoveButton))
        {
            RowName = RiderColumns.RowName,
            FillsRowsInView = true,
            SelectionChanged = ShowRider,
            Opened = OpenRider,
            Empty = () => Blocks.EmptyState(T("txtNoRiders"), WhyEmpty()),
        };
        var tabs = new Tabs([T("txtRiderSearch"), T("txtShortlist"), T("txtReserveList")], (int)tab, ChangeTab).Named("MarketTabs");
        Fill(new Row(16, new TabbedCard(tabs, new Card(0, filters, table.Grow()).Pad(0), count).Grow(), side).Grow());
    }

    public override void Refresh()
    {
        // Riders struck off are left out of the search alone; the shortlist and the reserve list
        // still show them.
        var lines = tab switch
        {
            MarketTab.Shortlist => Store.ObtenerCiclistasCartera(Db),
            MarketTab.Reserve => Store.ObtenerfichajesFuturos(Db, NextSeason: false, Hub.Season, Hub.TeamCode),
            _ => Store.ObtenerCiclistasBusqueda(Db, search.ValoresBusqueda, Hub.TeamCode, Hub.Day)
                .FindAll(line => !struck.Contains(line.RiderCode)),
        };
        filters.Active = count.Active = tab == MarketTab.Search;
        // A search keeps its width, or the knobs would move under the hand that drags them.
        side.Active = filters.Active || lines.Count > 0;
        count.Text = T("txtRidersFound", lines.Count);
        table.Show(lines.Select(line => line.ToRider()));
        // Keeps a selection that is there, else takes the first row in the table's order, or null
        // if the list is empty.
        table.Selected ??= table.Ordered.ElementAtOrDefault(0);
        // Called even if the selection stayed the same, so that the card shows the rider's present
        // data.
        if (table.Selected is { } rider)
            ShowRider(rider);
        else
            side.ShowNobody();
    }

    void ChangeTab(int index)
    {
        tab = (MarketTab)index;
        ShowFromTheTop();
        table.FadeIn();
    }

    /// <summary>A new search; it finds those again who were struck off the last one.</summary>
    void RealizarBusqueda()
    {
        // Must come before the Refresh below, which filters by this set.
        struck.Clear();
        ShowFromTheTop();
    }

    /// <summary>
    /// The selection is cleared first, or Refresh would keep the old rider instead of taking the
    /// top row.
    /// </summary>
    void ShowFromTheTop()
    {
        table.Selected = null;
        Refresh();
        table.ScrollToTop();
    }

    /// <summary>
    /// The filter for contracts not renewed has its own text before NotRenewedFromDay; from that
    /// day on, an empty result gets the general one.
    /// </summary>
    string WhyEmpty() => tab switch
    {
        MarketTab.Shortlist => T("txtShortlistEmpty"),
        MarketTab.Reserve => T("txtReserveEmpty"),
        _ when search.ValoresBusqueda.Estado == ContractFilter.NotRenewed && Hub.Day < ContractFilter.NotRenewedFromDay =>
            T("txtSearchTooEarly", ContractFilter.NotRenewedFromDay),
        _ => T("txtSearchEmpty"),
    };

    /// <summary>
    /// Reads the rider again by his code, as the listed one was only made from a line of the list.
    /// The kit still follows the listed team.
    /// </summary>
    void ShowRider(RiderItem listed) =>
        side.Show(Store.GetOneRiderData(Db, listed.RiderCode, free: false), wardrobe.KitOf(listed.TeamCode), () => OpenRider(listed));

    void OpenRider(RiderItem rider) => RiderScreen.OpenRider(Hub, rider.RiderCode);

    /// <summary>
    /// The tab is tested first, so the store is not asked about riders on the other two lists.
    /// </summary>
    Icon? Bookmark(RiderItem rider) => tab == MarketTab.Search && Store.EstaEnCartera(Db, rider.RiderCode)
        ? new Icon("bookmark", 18, Colours.Ink2) { Filled = true }.Named("Shortlisted").Tip(T("txtShortlisted"))
        : null;

    Button RemoveButton(RiderItem rider)
    {
        var (icon, key) = tab == MarketTab.Reserve ? ("user-minus", "txtCancelSigning") : ("x", "txtStrikeOff");
        return new Button("", () => Remove(rider), ButtonKind.Quiet, icon).Small().Named("Remove").Tip(T(key));
    }

    /// <summary>
    /// The shortlist loses the rider in the store, while a search only hides him. The reserve
    /// branch returns early, because its popup does the Refresh once the player has confirmed.
    /// </summary>
    void Remove(RiderItem rider)
    {
        if (tab == MarketTab.Reserve)
        {
            AskToRelease(rider);
            return;
        }
        if (tab == MarketTab.Shortlist)
            Store.EliminarDeCartera(Db, rider.RiderCode);
        else
            struck.Add(rider.RiderCode);
        Refresh();
    }

    /// <summary>
    /// Nothing changes unless the player confirms. The signing is then cancelled in the store
    /// before the top bar and the list are updated.
    /// </summary>
    void AskToRelease(RiderItem rider) => new Popup(T("txtCancelSigning"), Blocks.Paragraph(T("txtCancelSigningText", rider.FullName)))
        .Safe(T("txtBack")).Deciding(T("txtCancelSigning"), () =>
        {
            Store.DespedirDeReserva(Db, rider.RiderCode);
            Hub.ActualizarBarraSuperior();
            Refresh();
        }, cannotBeUndone: true).Open();
}
