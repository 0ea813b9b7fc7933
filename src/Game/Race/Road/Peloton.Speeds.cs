using static Musette.Game.Race.RaceTables;

namespace Musette.Game.Race;

// A group rides at the pace of whoever leads it; the others follow in his shelter or drop back.
public sealed partial class Peloton
{
    const int RelayersCounted = 3;
    const int DeepShelterFrom = 6;
    const float WheelGap = 0.9f;
    const int ChaseTolerance = 120;

    /// <summary>How keen the bunch is to catch up: less so in the high mountains.</summary>
    float mountainCheat => stage.currentStageType == StageTypes.HighMountain ? 0.6f : 0.9f;

    public void SetSpeeds()
    {
        foreach (var group in groupData)
        {
            if (!group.Finished)
                SetSpeeds(group);
        }
    }

    void SetSpeeds(GroupItem group)
    {
        group.TimeFromFirst = TakeGap(group);
        var first = rules.EarlierGroupModel ? group.Members.FindIndex(rider => !rider.OrderStatus.Attacks) : 0;
        if (first < 0)
            return;

        // Behind an attacker nobody leads: for that moment the others look at each other.
        var head = group.Members[first];
        var relayers = head.OrderStatus.Attacks ? 1 : Lead(group, head);
        var place = head.OrderStatus.Attacks ? 0 : 1;
        for (var i = first + 1; i < group.Riders; i++)
        {
            var rider = group.Members[i];
            if (rider.OrderStatus.Attacks)
                continue;
            // By the place that he had: who sets the pace follows nobody's wheel.
            var ahead = SetsThePace(rider) ? rider : group.Members[i - 1];
            rider.PositionInGroup = ++place;
            Follow(group, rider, ahead, relayers);
        }
    }

    /// <summary>Sets the group's pace and answers how many share the work.</summary>
    int Lead(GroupItem group, RaceRiderItem head)
    {
        head.PositionInGroup = 1;
        group.LeaderPos = head.Position;
        if (head.OrderStatus.Chases && group.Group == 1)
        {
            head.IncomingOrder = Order.Pull;
            head.OrderedEffort = RaceRiderItem.Cruising;
        }
        else if (head.OrderStatus.Chases)
            head.OrderedEffort = Math.Clamp(ChaseEffort(group, head), RaceRiderItem.Cruising, 1);

        if (head.OrderStatus.Pulls)
            return Pull(group, head);
        RideAlong(group, head);
        return 1;
    }

    int Pull(GroupItem group, RaceRiderItem head)
    {
        var z = group.ZoneMult;
        head.Pulling = true;
        head.Drop = false;
        if (group.Pullers > 1 && !rules.EarlierGroupModel)
            ThinOutPullers(group);

        var relayers = 1;
        var speeds = PullingSpeed(group, head);
        for (var i = 1; i < group.Pullers; i++)
        {
            var rider = group.Members[i];
            rider.Pulling = rider.PullPotential + WearReduction[z] >= head.PullPotential;
            if (rider.Pulling && ++relayers <= RelayersCounted)
                speeds += PullingSpeed(group, rider);
        }

        group.Speed = speeds / Math.Min(relayers, RelayersCounted);
        group.RelayBonus = relayers > 1;
        if (group.RelayBonus)
            group.ExtraSpeed = group.Speed * (relayers == 2 ? BonusRelayPair[z] : BonusRelayGroup[z]) / 100;
        if (group is { isMainGroup: true, Group: > 1, Pullers: <= 2 } && !rules.EarlierGroupModel)
            group.ExtraSpeed += group.Speed * CatchUp(group.TimeFromFirst, z, pulled: true) * mountainCheat;

        head.CurrentEffort = group.RelayBonus ? RelayEffort(group, head, relayers) : head.OrderedEffort;
        head.Speed = group.Speed + group.ExtraSpeed;
        return relayers;
    }

    float PullingSpeed(GroupItem group, RaceRiderItem rider) =>
        rider.OrderedEffort * rider.Multipliers[PullingClass(group)] * TopSpeed(group.ZoneMult);

    /// <summary>The class of slope whose strengths count for those who work.</summary>
    int PullingClass(GroupItem group) => (rules.EarlierGroupModel ? groupData[^1] : group).ZoneMult;

    /// <summary>When more than enough are working, some computer riders leave it to the others.</summary>
    void ThinOutPullers(GroupItem group)
    {
        var tooMany = group.Pullers - dice.Between(5, 8);
        for (var i = 1; i < group.Pullers && tooMany > 0; i++)
        {
            if (group.Members[i].isPlayer || dice.Between(1, 9) != 1)
                continue;
            group.Members[i].IncomingOrder = Order.None;
            tooMany--;
        }
    }

    void RideAlong(GroupItem group, RaceRiderItem head)
    {
        EaseOff(head);
        head.CurrentEffort = head.MaxEffort < head.CurrentEffort ? head.MaxEffort : head.OrderedEffort;

        var speed = head.SpeedAt(head.OrderedEffort, group.ZoneMult);
        group.ExtraSpeed = rules.EarlierGroupModel ? 0 : IdleCatchUp(group, speed);
        group.Speed = speed + group.ExtraSpeed;
        head.Speed = (rules.EarlierGroupModel ? head.SpeedAt(head.CurrentEffort, group.ZoneMult) : group.Speed)
            * (head.OrderStatus is Order.AnswerOrdered or Order.Exhausted ? 0.95f : 1);
    }

    /// <summary>What the bunch behind a break, or the last group far behind, adds to its speed although nobody pulls.</summary>
    float IdleCatchUp(GroupItem group, float speed) => group switch
    {
        { isMainGroup: true, Group: > 1 } => speed * CatchUp(group.TimeFromFirst, group.ZoneMult, pulled: false) * mountainCheat,
        { isMainGroup: false } when group == groupData[^1] =>
            speed * group.TimeFromFirst switch { > 3600 => 0.22f, > 1800 => 0.15f, _ => 0 },
        _ => 0,
    };

    void Follow(GroupItem group, RaceRiderItem rider, RaceRiderItem ahead, int relayers)
    {
        var z = group.ZoneMult;
        EaseOff(rider);
        var shelter = rider.PositionInGroup < DeepShelterFrom ? WearReduction[z] : WearReductionGroup[z];
        var needed = rider.Pulling ? RelayEffort(group, rider, relayers)
            : !rules.EarlierGroupModel && PullsWithoutRelay(group, rider) ? rider.OrderedEffort
            : group.Speed / rider.SpeedAt(1, z) - shelter / 100f;
        if (rider.OrderStatus.Chases)
            rider.OrderedEffort = Math.Min(1, ChaseEffort(group, rider));

        rider.Drop = needed > rider.MaxEffort;
        rider.CurrentEffort = Math.Min(needed, rider.MaxEffort);
        rider.Speed = rider.Drop ? rider.SpeedAt(rider.MaxEffort, z) : group.Speed + group.ExtraSpeed;
        if (!rider.Drop && ahead.Position - rider.Position > 1 && (rules.EarlierGroupModel || !ahead.OrderStatus.Attacks))
            rider.Position = ahead.Position - WheelGap;
        if (rules.SpeedNoise)
            rider.Speed += rider.Speed * dice.Between(-0.01f, 0.011f);
    }

    /// <summary>Too weak to take turns with the leader, but not so weak that he only hangs on.</summary>
    static bool PullsWithoutRelay(GroupItem group, RaceRiderItem rider) => !group.RelayBonus && rider.PullPotential > 0
        && rider.PullPotential + WearReductionGroup[group.ZoneMult] >= group.Members[0].PullPotential;

    void EaseOff(RaceRiderItem rider)
    {
        if (rider.OrderStatus == Order.Exhausted)
            rider.OrderedEffort = rider.MaxEffort = rules.ExhaustedEffort;
        else if (!rider.OrderStatus.Pulls)
            rider.OrderedEffort = RaceRiderItem.Cruising;
    }

    static float RelayEffort(GroupItem group, RaceRiderItem rider, int relayers)
    {
        var shelter = WearReduction[group.ZoneMult];
        return group.Speed / rider.SpeedAt(1, group.ZoneMult) - (shelter - shelter / relayers) / 100f;
    }

    /// <summary>What it takes to match the head of the race, with a little more or less to come to the gap he wants.</summary>
    float ChaseEffort(GroupItem group, RaceRiderItem rider)
    {
        var z = PullingClass(group);
        var first = riders[0];
        var effort = groupData[0].ExtraSpeed / rider.SpeedAt(1, z) * 100
            + first.CurrentEffort * first.Multipliers[z] / rider.Multipliers[z];
        return effort + (group.TimeFromFirst - rider.PullingTime) switch { > ChaseTolerance => 0.06f, < -ChaseTolerance => -0.05f, _ => 0 };
    }

    /// <summary>The share by which the bunch speeds up behind a break.</summary>
    static float CatchUp(int gap, int slopeClass, bool pulled)
    {
        var (far, some, near) = slopeClass switch
        {
            SlopeClass.Flat when pulled => (0.1f, 0.1f, 0.05f),
            <= SlopeClass.Flat => (0.2f, 0.1f, 0.05f),
            <= SlopeClass.Hill => (0.1f, 0.05f, 0.025f),
            SlopeClass.Climb => (0.05f, 0.025f, 0.01f),
            _ => (0f, 0f, 0f),
        };
        return gap switch { > 600 => far, > 300 and < 600 => some, _ => near };
    }
}
