/*
 * Holds the table of the hub's windows, which drives both the index and the navigation. HubIndex
 * draws the rows that have an IndexEntry, grouped by its text key. ManagerControl looks a row up
 * with Of, searches its pile of open screens for the row's parent, and closes what lies above that
 * parent before laying the new screen on top. Where a window is opened by code alone, Build makes
 * its screen; a row without Build has to be opened with a screen already made, since it concerns a
 * certain rider, race or offer.
 */
using Musette.Game.Club;
using Musette.Game.Lobby;
using Musette.Game.Season;

namespace Musette.Game.Hub;

/// <param name="Group">The text key of the heading that it stands under.</param>
public sealed record IndexEntry(string Group, string Icon);

/// <param name="Parent">Null for a window that lies over whichever screen is on show.</param>
/// <param name="Build">Null where the parent builds the screen.</param>
public sealed record HubWindow(
    Window Code, Window? Parent, string TitleKey, IndexEntry? Entry = null, Func<ManagerControl, HubScreen>? Build = null)
{
    /// <summary>One of the shop's counters, of which only one is open at a time.</summary>
    public bool IsShop => Code is Window.TokenShop or Window.MoneyShop or Window.Videos;
}

/// <summary>
/// Parent decides what stays open. With Home, Squad and RiderCard on the pile, opening FormPlan
/// keeps all three and adds a fourth, while opening Market keeps only Home. A null parent, or one
/// that is not open, leaves the pile as it is and puts the screen on top. Home is a special case:
/// opening it by code goes back to the bottom screen and does not build another. A new row needs a
/// code of its own, and a Build if it has an index entry.
/// </summary>
public static class HubWindows
{
    /// <summary>
    /// These are text keys, translated when the index draws its headings. They also serve as the
    /// identity of a group: rows with the same key come under one heading even if they stand apart
    /// in the table.
    /// </summary>
    const string Team = "txtGroupTeam", Training = "txtGroupTraining", Equipment = "txtGroupEquipment";
    /// <summary>
    /// The same key is the title of the Club window, so this heading and that line share one text.
    /// </summary>
    const string Office = "txtClub", Racing = "txtSeason";

    /// <summary>In the order of the index.</summary>
    public static IReadOnlyList<HubWindow> All { get; } =
    [
        new(Window.Home, Window.Home, "txtHome", null, hub => new HomeControl(hub)),

        new(Window.Squad, Window.Home, "txtSquad", new(Team, "users"), Squad.LoadSquad),

        new(Window.NextSeason, Window.Home, "txtNextSeason", new(Team, "user-plus"), Squad.LoadNextSeasonSquad),

        new(Window.Juniors, Window.Home, "txtJuniors", new(Team, "school"), hub => new Juveniles(hub)),

        new(Window.Scouting, Window.Home, "txtScouting", new(Team, "binoculars"), hub => new Scout(hub)),

        new(Window.Market, Window.Home, "txtMarket", new(Team, "arrows-exchange"), hub => new Mercado(hub)),

        new(Window.Staff, Window.Home, "txtStaff", new(Training, "stethoscope"), hub => new Staff(hub)),

        new(Window.Camps, Window.Home, "txtCamps", new(Training, "tent"), hub => new Stage(hub)),

        new(Window.Material, Window.Home, "txtMaterial", new(Equipment, "bike"), hub => new MaterialScreen(hub)),

        new(Window.Transport, Window.Home, "txtTransport", new(Equipment, "bus"), hub => new Transportes(hub)),

        new(Window.Club, Window.Home, "txtClub", new(Office, "shield"), Club.Club.GetClubData),

        new(Window.Sponsors, Window.Home, "txtSponsors", new(Office, "signature"), hub => new Sponsors(hub)),

        new(Window.Finances, Window.Home, "txtFinances", new(Office, "report-money"), hub => new Finances(hub)),

        new(Window.Merchandising, Window.Home, "txtMerchandising", new(Office, "shirt-sport"), hub => new Merchandising(hub)),

        new(Window.Calendar, Window.Home, "txtCalendar", new(Racing, "calendar-month"), hub => new Calendario(hub)),

        new(Window.Standings, Window.Home, "txtStandings", new(Racing, "trophy"), hub => new Clasification(hub)),

        new(Window.Inbox, Window.Home, "txtInbox", new(Racing, "mail"), hub => new Mensajes(hub)),

        new(Window.Online, Window.Home, "txtOnline", new(Racing, "world"), hub => new OnlinePage(hub)),

        new(Window.Settings, Window.Home, "txtSettings", null, hub => new Ajustes(hub)),

        new(Window.RiderCard, Window.Squad, "txtRiderCard"),
        new(Window.RiderRenewal, Window.RiderCard, "txtRenewal"),
        new(Window.RiderInteractions, Window.RiderCard, "txtStaffUpgrades"),
        new(Window.FormPlan, Window.RiderCard, "txtPlanForm"),
        new(Window.OtherRiderCard, null, "txtRiderCard"),
        new(Window.TransferOffer, Window.OtherRiderCard, "txtTransferOffer"),
        new(Window.StaffCard, Window.Staff, "txtStaff"),
        new(Window.StaffRenewal, Window.StaffCard, "txtRenewal"),
        new(Window.StaffUpgrades, Window.StaffCard, "txtStaffUpgrades"),
        new(Window.StaffHiring, Window.Staff, "txtStaff"),
        new(Window.CampChoice, Window.Camps, "txtCamps"),
        new(Window.CampRiders, Window.Camps, "txtCamps"),
        new(Window.MaterialSponsors, Window.Material, "txtMaterial"),
        new(Window.Research, Window.Material, "txtInvestigation"),
        new(Window.ResearchMechanic, Window.Research, "txtInvestigation"),
        new(Window.TransportOffers, Window.Transport, "txtTransport"),
        new(Window.SponsorOffers, Window.Sponsors, "txtSponsors"),
        new(Window.Product, Window.Merchandising, "txtMerchandising"),
        new(Window.ManagerName, Window.Club, "txtChangeNames", null, hub => new ClubNames(hub)),
        new(Window.Kit, Window.Club, "txtChangeKit", null, hub => new TeamOutfit(hub)),
        new(Window.OtherSquad, Window.Club, "txtSquad"),
        new(Window.RaceInformation, Window.Calendar, "txtCalendar"),
        new(Window.RaceStandings, Window.RaceInformation, "txtStandings"),
        new(Window.JuniorCard, Window.Juniors, "txtRiderCard"),
        new(Window.Reserve, Window.Market, "txtMarket", null, hub => new Mercado(hub, MarketTab.Reserve)),
        new(Window.CampResults, Window.Inbox, "txtCamps"),

        Shop(Window.TokenShop),
        Shop(Window.MoneyShop),
        Shop(Window.Videos),
    ];

    /// <summary>
    /// Takes the first row with the code and throws InvalidOperationException if there is none. A
    /// new Window value therefore needs its row before it is opened or has its title looked up.
    /// </summary>
    public static HubWindow Of(Window code) => All.First(window => window.Code == code);

    /// <summary>
    /// The counters have no parent, so they open over any screen. Open treats them as twins through
    /// IsShop: with Home, Market and TokenShop on the pile, opening MoneyShop closes TokenShop and
    /// leaves Home, Market and MoneyShop.
    /// </summary>
    static HubWindow Shop(Window counter) => new(counter, null, "txtShop", null, hub => MyServiceSampeMercadoCompras.Local(hub, counter));
}
