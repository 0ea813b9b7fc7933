/*
 * Builds a checklist of club matters from a ClubSurvey, each item naming the window where the
 * player can see to it. Every check reads the survey alone and returns one Warning, or null when
 * it has nothing to say. Of runs the checks, drops the nulls and sorts by Urgency. That sort is
 * stable, so within one urgency the order of the calls in Of is the order shown, and moving a call
 * changes the list.
 */
using Musette.Game.Hub;

namespace Musette.Game.Club;

/// <summary>
/// The declared order is the sort key in HomeWarnings.Of: Pressing is 0, Hint 1 and Done 2. A new
/// member must go where it should sort.
/// </summary>
public enum Urgency
{
    /// <summary>Keeps the club from racing, or costs it dearly.</summary>
    Pressing,
    Hint,
    /// <summary>
    /// A matter already in order. It stays in the list, after the hints, and still leads to its
    /// window.
    /// </summary>
    Done,
}

/// <param name="Window">Where the player can see to it.</param>
/// <param name="Vacancy">The kind of staff whose candidates it leads on to.</param>
public sealed record Warning(Urgency Urgency, Window Window, string Title, string Detail = "", int? Vacancy = null);

/// <summary>The manager's checklist. Its order leads a new club to its first start line.</summary>
public static class HomeWarnings
{
    /// <summary>The most urgent first.</summary>
    public static List<Warning> Of(ClubSurvey club) =>
    [
        .. new[]
        {
            AvisoFinanzas(club), AvisoMaterial(club), TransportesContratados(club), AvisoPatroc(club), Entries(club), AvisosPersonal(club),
            AvisoContratarCiclistas(club), AvisoContratarCiclistasProximaTemporada(club), RidersLeaving(club), AvisoMerchandising(club),
        }.OfType<Warning>().OrderBy(warning => warning.Urgency),
    ];

    /// <summary>
    /// A balance of exactly zero raises no warning. Max keeps the days left from going below zero:
    /// three days past the allowance shows 0, not -3.
    /// </summary>
    static Warning? AvisoFinanzas(ClubSurvey club) => club.Cash >= 0 ? null : new(
        Urgency.Pressing, Window.MoneyShop,
        T("msgTDiasNegativo"), T("txtWarnRedDays", Math.Max(0, DaysInTheRedAllowed - club.DaysInTheRed)));

    /// <summary>
    /// Missing bikes are tested first, so a club without them is not told of research it could do.
    /// </summary>
    static Warning AvisoMaterial(ClubSurvey club) => club switch
    {
        { HasBikes: false } => new(Urgency.Pressing, Window.Material, T("txtWarnBikes"), T("txtWarnNeededToStart")),
        { BikeToImprove: { } bike } => new(Urgency.Hint, Window.Material, T("txtWarnResearch", bike.Name), T("txtWarnMechanicFree")),
        _ => new(Urgency.Done, Window.Material, T("txtDoneBikes", club.BikeMaker.Nombre)),
    };

    /// <summary>
    /// The arm with a clashing race must stand before the plain 1, or a single vehicle would never
    /// be reported as pressing. Two vehicles or more reach the last arm.
    /// </summary>
    static Warning TransportesContratados(ClubSurvey club) => club.Vehicles switch
    {
        0 => new(Urgency.Pressing, Window.Transport, T("txtWarnVehicle"), T("txtWarnNeededToStart")),
        1 when club.ClashingRace is { } race =>
            new(Urgency.Pressing, Window.Transport, T("txtNoFreeVehicle"), $"{race.Name} · {SeasonRibbon.Dates(race)}"),
        1 => new(Urgency.Hint, Window.Transport, T("txtWarnSecondVehicle"), T("txtWarnSecondVehicleWhy")),
        _ => new(Urgency.Done, Window.Transport, T("txtDoneVehicles")),
    };

    /// <summary>
    /// The title counts the empty slots: with one sponsor short of SponsorSlots it is given 1.
    /// </summary>
    static Warning AvisoPatroc(ClubSurvey club) => club.Sponsors < ClubSurvey.SponsorSlots
        ? new(Urgency.Pressing, Window.Sponsors, T("txtWarnSponsors", ClubSurvey.SponsorSlots - club.Sponsors), T("txtWarnSponsorsWhy"))
        : new(Urgency.Done, Window.Sponsors, T("txtDoneSponsors"));

    static Warning? Entries(ClubSurvey club)
    {
        // Null when no entry closes today, which the switch below relies on. With three races
        // closing, the text gets the first one's name and Signed(2) for the others.
        var closing = club.ClosingToday switch
        {
            [] => null,
            [var only] => T("txtWarnClosing", only.Name),
            [var first, .. var others] => T("txtWarnClosing", $"{first.Name} {Signed(others.Count)}"),
        };
        // The order of the arms decides what is told. No race ahead while one can still be entered
        // comes first and takes the closing races as its detail; otherwise a closing entry
        // outranks the next race. Null is left for a club with no next race, nothing to enter and
        // nothing closing.
        return club switch
        {
            { NextRace: null, CanStillEnter: true } =>
                new(Urgency.Pressing, Window.Calendar, T("txtWarnEntry"), closing ?? T("txtWarnEntryWhy")),
            _ when closing is not null => new(Urgency.Hint, Window.Calendar, closing),
            { NextRace: { } race } => new(Urgency.Done, Window.Calendar, race.Name, SeasonRibbon.Dates(race)),
            _ => null,
        };
    }

    /// <summary>
    /// A gap in key staff hides the notice of people leaving, but that notice in turn hides a gap
    /// in other posts. The missing kind goes along as the Vacancy, so that the window can lead on
    /// to its candidates.
    /// </summary>
    static Warning AvisosPersonal(ClubSurvey club) => club switch
    {
        { LacksKeyStaff: false } when Leaving(club, Window.Staff, "txtWarnStaffLeaving", club.StaffLeaving) is { } leaving => leaving,
        { ShortStaffKind: { } kind } => new(club.LacksKeyStaff ? Urgency.Pressing : Urgency.Hint, Window.Staff,
            T("txtWarnStaff", T(StaffKind.TextKey(kind))), T("txtWarnStaffCount", club.Staff.Count, ClubSurvey.StaffPosts), kind),
        _ => new(Urgency.Done, Window.Staff, T("txtDoneStaff")),
    };

    /// <summary>
    /// Null when nobody leaves, and also when the season's end is not yet near.
    /// </summary>
    static Warning? RidersLeaving(ClubSurvey club) => Leaving(club, Window.Squad, "txtWarnRidersLeaving", club.RidersLeaving);

    /// <summary>Only in the season's last days: before, there is time to renew.</summary>
    static Warning? Leaving(ClubSurvey club, Window list, string key, int people) =>
        people > 0 && SeasonEnd.IsNear(club.Day) ? new(Urgency.Hint, list, T(key, people), SeasonEnd.DaysLeft(club.Day)) : null;

    static Warning? AvisoContratarCiclistas(ClubSurvey club) => TooFew(Window.Squad, "txtWarnRiders", club.Riders);

    static Warning? AvisoContratarCiclistasProximaTemporada(ClubSurvey club) =>
        TooFew(Window.NextSeason, "txtWarnRidersNextSeason", club.RidersNextSeason);

    /// <summary>
    /// Shared by this season's squad and the next one's. A squad of exactly FullSquad riders is
    /// enough and gives null.
    /// </summary>
    static Warning? TooFew(Window list, string key, int riders) =>
        riders >= ClubSurvey.FullSquad ? null : new(Urgency.Pressing, list, T(key, riders), T("txtWarnRidersWhy", ClubSurvey.FullSquad));

    static Warning? AvisoMerchandising(ClubSurvey club)
    {
        if (club.ShortProduct is not { } product)
            return null;
        var name = ProductBlocks.NameOf(product.CodigoProducto);
        // Counts the sold-out products among all the short ones, while the name shown is
        // ShortProduct's in each case. With none sold out, its remaining stock is told; with three
        // sold out, its name is followed by Signed(2).
        return club.ShortProducts.Count(other => other.Stock == 0) switch
        {
            0 => new(Urgency.Hint, Window.Merchandising, T("txtWarnStock", name), T("txtWarnStockLeft", product.Stock)),
            1 => new(Urgency.Hint, Window.Merchandising, T("txtSoldOut"), name),
            var soldOut => new(Urgency.Hint, Window.Merchandising, T("txtSoldOut"), $"{name} {Signed(soldOut - 1)}"),
        };
    }
}
