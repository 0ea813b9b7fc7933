using Musette.Game.Race;

namespace Musette.Game.Broadcast;

/// <summary>What a commentator would call a group. The race's own main group is merely the biggest, however far back it rides.</summary>
public static class GroupNames
{
    /// <summary>Parts of the field: a peloton holds a sixth of it and has less than a third ahead, or holds more than half.</summary>
    const int PelotonHolds = 6, AheadOfPeloton = 3;

    /// <summary>Seconds behind the head from which riders who stick together only want to get home.</summary>
    const int GruppettoGap = 5 * 60, LostInTheMountains = 15 * 60;

    const int SmallestGruppetto = 10;

    public static string Of(GroupItem group, RaceCore race)
    {
        if (group is { Finished: false, Members: [var alone] })
            return alone.Record.Surname;
        var contenders = Contenders(race).ToList();
        var peloton = contenders.Where(one => one.Riders * PelotonHolds >= race.raceRiders.Count).MaxBy(one => one.Riders);
        return T(group switch
        {
            { Finished: true } => "txtGroupFinished",
            _ when group == peloton => "txtGroupPeloton",
            { Group: 1 } => "txtGroupHead",
            { hasLeader: true } => "txtGroupLeader",
            _ when group.Group <= (peloton ?? contenders[^1]).Group => "txtGroupChase",
            { Riders: >= SmallestGruppetto, TimeFromFirst: >= GruppettoGap } => "txtGroupGruppetto",
            _ => "txtGroupDropped",
        });
    }

    /// <summary>The groups from the front that are still in the race for the stage.</summary>
    static IEnumerable<GroupItem> Contenders(RaceCore race)
    {
        var isMountainous = race.Field.currentStageType is StageTypes.MidMountain or StageTypes.HighMountain;
        bool IsLost(GroupItem group) => isMountainous && group.TimeFromFirst >= LostInTheMountains;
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
