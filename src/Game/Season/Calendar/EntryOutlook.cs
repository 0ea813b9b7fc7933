using Musette.Game.Hub;

namespace Musette.Game.Season;

/// <summary>What the club would have left for a race on its first day, given the other races that it has asked for.</summary>
public sealed record EntryOutlook(ManagerControl Hub, IReadOnlyList<FullRaceItem> Calendar, FullRaceItem Race)
{
    public bool CanRequest => Race.Estado == EntryStates.Open;

    public bool IsOutOfReach => !RaceCategories.Admits(Race.Category, Hub.clubItem.Category);

    public bool HasBikes => Hub.sqLite.HasMaterialSponsor(Hub.Db);

    public int FreeVehicles => Math.Max(0, Hub.sqLite.FleetBasicData(Hub.Db).Count(vehicle => vehicle.Contract > 0) - OtherRaces);

    public int FreeRiders => Math.Max(0, Hub.squadList.Count(rider => !IsStillAtCamp(rider.Status)) - RidersInLineUp * OtherRaces);

    int OtherRaces => Calendar.Count(other => other != Race
        && other.IsEntered
        && !(this with { Race = other }).IsOutOfReach
        && other.StartDate <= Race.StartDate && Race.StartDate <= other.EndDate);

    bool IsStillAtCamp(StatusItem status) => status.Status == RiderStatus.AtCamp && Hub.Day + status.StatusDays > Race.StartDate;
}
