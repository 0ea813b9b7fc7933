using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>What the club would have left for a race on its first day, given the other races that it has asked for.</summary>
public sealed record EntryOutlook(ManagerControl Hub, IReadOnlyList<FullRaceItem> Calendar, FullRaceItem Race)
{
    public bool CanRequest => Race.Estado == EntryStates.Open;

    public bool IsOutOfReach => !RaceCategories.Admits(Race.Category, Hub.clubItem.Category);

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

    bool Admits(FullRaceItem race) => RaceCategories.Admits(race.Category, Hub.clubItem.Category) && MissedPlace(race) is null;

    /// <summary>The last place that gets a club into a race, if this club stands below it and has no answer yet.</summary>
    int? MissedPlace(FullRaceItem race)
    {
        // Were the club to ask for this outlook's race too, that one would count.
        var ridesHigher = Calendar.Any(other => other.StartDate == race.StartDate && other.Category < race.Category
            && (other.IsEntered || other == Race) && Admits(other));
        return race.Estado is EntryStates.Open or EntryStates.Requested && Hub.clubItem.Category == 1
            && RaceFields.LastPlace(race.Category, ridesHigher) is { } last && Place > last ? last : null;
    }
}
