namespace Musette.Game.Race;

/// <summary>The field as groups on the road, and the time between them.</summary>
public sealed partial class Peloton
{
    const int Cell = RaceItem.MetresApart;

    /// <summary>A rider told to pull from this far back is given a hand on his way to the front.</summary>
    const int BoxedInFrom = 11;
    const float MoveUp = 2;

    readonly StageField stage;
    readonly RaceRules rules;
    readonly List<RaceRiderItem> riders;
    readonly Dice dice;

    /// <summary>Where the head of the race was, tick by tick.</summary>
    readonly List<(float Metres, int Seconds)> passingTimes = [(0, 0)];

    public Peloton(StageField field, RaceRules rules, List<RaceRiderItem> riders, Dice dice)
    {
        stage = field;
        this.rules = rules;
        this.riders = riders;
        this.dice = dice;
        riders.Sort(FromTheFront);
        groupData = [new() { Group = 1, isMainGroup = true, Slope = field.stageData[0].Slope }];
        groupData[0].Members.AddRange(riders);
    }

    public List<GroupItem> groupData { get; }

    /// <summary>In the order in which they finished.</summary>
    public List<GroupItem> finishedGroups { get; } = [];

    /// <summary>The number of the biggest group still on the road.</summary>
    public int currentMain { get; private set; } = 1;

    public static int CellOf(float metres) => (int)(metres / Cell);

    public void FormGroups()
    {
        groupData.Clear();
        finishedGroups.ForEach(Number);
        riders.Sort(FromTheFront);

        GroupItem? group = null, main = null;
        var ahead = float.MaxValue;
        foreach (var rider in riders.Where(rider => !rider.Finished))
        {
            if (group is null || rider.Position < ahead - rules.newGroupDistance)
                Number(group = new() { Slope = stage.PointAt(rider.Position).Slope, LeaderPos = rider.Position });
            ahead = rider.Position;
            Join(group, rider);
            if (group.Riders > (main?.Riders ?? 0))
                main = group;
        }
        main?.isMainGroup = true;
        currentMain = main?.Group ?? currentMain;

        riders.Clear();
        foreach (var each in groupData)
        {
            if (each is { Pullers: > 0, Finished: false })
                BringPullersForward(each);
            riders.AddRange(each.Members);
        }
    }

    /// <summary>
    /// Takes a rider's group out of the race as he crosses the line first. Those who have only caught up with it since it set off
    /// for the line ride on, for a time of their own.
    /// </summary>
    public void Finish(RaceRiderItem first, int seconds)
    {
        var group = groupData[first.Group - 1];
        var together = group.Members.FindAll(rider => rider.FinishingWith == first.FinishingWith);
        if (together.Count < group.Riders)
        {
            group.Members.RemoveAll(together.Contains);
            group = new() { Group = group.Group, Slope = group.Slope };
            group.Members.AddRange(together);
        }
        group.Finished = true;
        group.finishingTime = seconds;
        group.isMainGroup = false;
        finishedGroups.Add(group);
        group.TimeFromFirst = seconds - finishedGroups[0].finishingTime;
        group.LeaderPos = stage.stageBasic.Length * 1000;
        group.Members.ForEach(rider => GiveTime(rider, group));
    }

    /// <summary>A rider who crosses the line in the midst of the group that is coming in has its time.</summary>
    public void FinishWithLastGroup(RaceRiderItem rider)
    {
        var group = finishedGroups[^1];
        groupData[rider.Group - 1].Members.Remove(rider);
        group.Members.Add(rider);
        GiveTime(rider, group);
    }

    /// <summary>When the head of the race comes to a place, if it has not been so far before: gaps are taken from it.</summary>
    public void NotePassing(float metres, int seconds)
    {
        if (metres > passingTimes[^1].Metres)
            passingTimes.Add((metres, seconds));
    }

    static void GiveTime(RaceRiderItem rider, GroupItem group)
    {
        rider.TakeOn(Order.Finished);
        rider.Group = group.Group;
        rider.TotalTime = group.finishingTime;
        rider.Position = rider.OldPosition = group.LeaderPos;
    }

    void Number(GroupItem group)
    {
        groupData.Add(group);
        group.Group = groupData.Count;
        foreach (var rider in group.Members)
            rider.Group = group.Group;
    }

    void Join(GroupItem group, RaceRiderItem rider)
    {
        group.Members.Add(rider);
        rider.Group = group.Group;
        rider.Slope = group.Slope;
        if (!rider.OrderStatus.Pulls || rider.Drop)
        {
            rider.PullPotential = 0;
            rider.Drop = false;
            return;
        }
        group.Pullers++;
        if (rider.PositionInGroup >= BoxedInFrom && !rules.EarlierGroupModel)
            rider.Position += MoveUp;
        rider.PullPotential = (int)MathF.Round(rider.OrderedEffort * rider.Multipliers[group.ZoneMult] * 100);
    }

    void BringPullersForward(GroupItem group)
    {
        var members = group.Members;
        if (!rules.EarlierGroupModel)
        {
            KeepPaceSettersInFront(members);
            members.Sort(PullersFirst);
            return;
        }

        // Those behind a puller move up by the room that he leaves.
        var room = 0f;
        foreach (var (ahead, rider) in members.Index())
        {
            if (rider.PullPotential != 0 && ahead > 0 && ahead + 1 < members.Count)
                room += rider.Position - members[ahead + 1].Position;
            rider.Position = rider.PullPotential != 0 ? group.LeaderPos : rider.Position + room;
        }

        // Level as they are, equally strong pullers keep their order.
        var sorted = members.Order(Comparer<RaceRiderItem>.Create(PullersFirst)).ToList();
        members.Clear();
        members.AddRange(sorted);
    }

    /// <summary>The player's riders who set the pace stay level with the front of their bunch, but don't go along with an attack.</summary>
    void KeepPaceSettersInFront(List<RaceRiderItem> fromTheFront)
    {
        RaceRiderItem? front = null;
        foreach (var rider in fromTheFront)
        {
            front = rider.OrderStatus.Attacks ? null : front ?? rider;
            if (front is not null && SetsThePace(rider))
                rider.Position = front.Position;
        }
    }

    bool SetsThePace(RaceRiderItem rider) =>
        !rules.EarlierGroupModel && rider is { isPlayer: true, PullPotential: > 0, PositionInGroup: < BoxedInFrom };

    /// <summary>As a roadside watch takes it: the time since the head of the race was where this group is now.</summary>
    int TakeGap(GroupItem group)
    {
        var now = group.Members[0].TotalTime;
        if (group.Group == 1)
        {
            NotePassing(group.LeaderPos, now);
            return 0;
        }
        var index = Math.Max(0, passingTimes.FindLastIndex(mark => mark.Metres <= group.LeaderPos));
        if (index == passingTimes.Count - 1)
            return Math.Max(0, now - passingTimes[index].Seconds);
        var (before, after) = (passingTimes[index], passingTimes[index + 1]);
        return now - (int)float.Lerp(before.Seconds, after.Seconds, (group.LeaderPos - before.Metres) / (after.Metres - before.Metres));
    }

    static int FromTheFront(RaceRiderItem one, RaceRiderItem other) => other.Position.CompareTo(one.Position);

    static int PullersFirst(RaceRiderItem one, RaceRiderItem other) =>
        one.PullPotential == other.PullPotential ? FromTheFront(one, other) : other.PullPotential - one.PullPotential;
}
