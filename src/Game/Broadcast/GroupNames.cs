using Musette.Game.Race;

namespace Musette.Game.Broadcast;

/// <summary>What a commentator would call a group. The race's own main group is merely the biggest, however far back it rides.</summary>
public static class GroupNames
{
    /// <summary>Parts of the field: a peloton holds a sixth of it and has less than a third ahead, or holds more than half.</summary>
    const int PelotonHolds = 6, AheadOfPeloton = 3;

    /// <summary>Seconds behind the peloton from which riders who stick together only want to get home.</summary>
    const int GruppettoGap = 5 * 60;

    /// <summary>Seconds behind the head from which nobody hopes to see it again.</summary>
    const int OutOfReach = 15 * 60;

    const int SmallestGruppetto = 10;

    public static string Of(GroupItem group, RaceCore race)
    {
        var contenders = Contenders(race).ToList();
        var peloton = contenders.Where(one => one.Riders * PelotonHolds >= race.raceRiders.Count).MaxBy(one => one.Riders);
        var last = peloton ?? contenders[^1];
        return group switch
        {
            { Finished: true } => T("txtGroupFinished"),
            { Riders: 1 } => BestKnown(group),
            _ when group == peloton => T("txtGroupPeloton"),
            { Group: 1 } => T("txtGroupHead"),
            { hasLeader: true } => T("txtGroupLeader"),
            _ when group.Group <= last.Group =>
                group.TimeFromFirst < OutOfReach ? T("txtGroupChase") : BestKnown(group),
            { Riders: >= SmallestGruppetto } when group.TimeFromFirst - last.TimeFromFirst >= GruppettoGap => T("txtGroupGruppetto"),
            // Whoever works back there means to come back.
            { Pullers: > 0, TimeFromFirst: < OutOfReach } => T("txtGroupChase"),
            _ => T("txtGroupDropped"),
        };
    }

    /// <summary>For those who neither chase nor were dropped.</summary>
    static string BestKnown(GroupItem group) => group.Members.MaxBy(rider => rider.Record.Average)!.Record.Surname;

    /// <summary>The groups from the front that are still in the race for the stage.</summary>
    static IEnumerable<GroupItem> Contenders(RaceCore race)
    {
        var isMountainous = race.Field.currentStageType is StageTypes.MidMountain or StageTypes.HighMountain;
        bool IsLost(GroupItem group) => isMountainous && group.TimeFromFirst >= OutOfReach;
        var most = race.groupData.Find(group => 2 * group.Riders > race.raceRiders.Count && !IsLost(group));
        var ahead = 0;
        foreach (var group in race.groupData)
        {
            // Behind a mere break, the bunch is the bunch at any gap.
            if (group.Group > (most?.Group ?? 0) && ahead * (IsLost(group) ? PelotonHolds : AheadOfPeloton) >= race.raceRiders.Count)
                yield break;
            ahead += group.Riders;
            yield return group;
        }
    }
}
