using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>What the club would have left for a race on its first day, given the other races that it has asked for.</summary>
public sealed record EntryOutlook(ManagerControl Hub, IReadOnlyList<FullRaceItem> Calendar, FullRaceItem Race)
{
    public bool CanRequest => Race.Estado == EntryStates.Open;

    public bool IsOutOfReach => !IsForDivision(Race);

    /// <summary>Why the organisers will say no, as the standings are now; null if they have a place for the club.</summary>
    public string? Refusal => IsOutOfReach ? T(RaceLook.OutOfReach(Race).TextKey)
        : MissedPlace(Race) is { } last ? T("txtPlaceTooLow", Place, last)
        : null;

    public bool HasBikes => Hub.sqLite.HasMaterialSponsor(Hub.Db);

    public int FreeVehicles => Math.Max(0, Hub.sqLite.FleetBasicData(Hub.Db).Count(vehicle => vehicle.Contract > 0) - OtherRaces);

    public int FreeRiders => Math.Max(0, Hub.squadList.Count(rider => !IsStillAtCamp(rider.Status)) - RidersInLineUp * OtherRaces);

    int OtherRaces => Calendar.Count(other => other != Race
        && other.IsEntered
        && Admits(other)
        && other.StartDate <= Race.StartDate && Race.StartDate <= other.EndDate);

    /// <summary>The club's own, in its division.</summary>
    int Place => Hub.Survey.OwnStanding!.Posicion;

    bool IsStillAtCamp(StatusItem status) => status.Status == RiderStatus.AtCamp && Hub.Day + status.StatusDays > Race.StartDate;

    bool Admits(FullRaceItem race) => IsForDivision(race) && MissedPlace(race) is null;

    bool IsForDivision(FullRaceItem race) => RaceCategories.Admits(race.Category, Hub.clubItem.Category);

    // Were the club to ask for this outlook's race too, that one would count.
    int? MissedPlace(FullRaceItem race) =>
        RaceFields.MissedPlace(race, Place, Calendar.Where(other => (other.IsEntered || other == Race) && IsForDivision(other)));
}
