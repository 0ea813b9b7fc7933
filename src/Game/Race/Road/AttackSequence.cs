/*
 * Runs one attack out of a group, advanced from outside through Step. The constructor only hands
 * out orders, to the attacker and to those around him. Five ticks later Resolve reads the orders
 * that the riders hold by then and gathers those who go in SubGroup, which Drive paces tick by
 * tick. At the end Release gives them their next orders, and ProvokeChase may replace some of
 * these.
 */
namespace Musette.Game.Race;

/// <summary>An attack: the group is warned and has a few seconds to answer; then those who go ride flat out for a while.</summary>
public sealed class AttackSequence
{
    public const float AttackCost = 50, AnswerCost = 40;

    /// <summary>The ticks that an attack lasts.</summary>
    const int attackLapse = 9;

    const int SecondsToAnswer = 5;
    const int LastCellsWithout = 10;
    const float LowestPull = 0.6f;

    readonly RaceCore race;
    readonly float pullLevel;
    readonly int Group;
    /// <summary>
    /// A copy, so it still holds everybody who was in the group at the start, whatever groups they
    /// ride in later.
    /// </summary>
    readonly List<RaceRiderItem> AttackingGroup;
    readonly List<RaceRiderItem> SubGroup = [];
    int steps;
    float groupSpeed, extraSpeed;
    int slope;

    public AttackSequence(RaceCore race, RaceRiderItem attacker, float pullLevel)
    {
        this.race = race;
        this.pullLevel = pullLevel;
        Group = attacker.Group;
        AttackingGroup = [.. race.GroupOf(attacker).Members];
        foreach (var rider in AttackingGroup)
            rider.IncomingOrder = rider == attacker ? Order.AttackOrdered : Warned(rider.OrderStatus) ?? rider.IncomingOrder;
    }

    public bool HasJumped => steps >= SecondsToAnswer * RaceCore.StepsPerTick;

    public bool Over { get; private set; }

    /// <summary>
    /// With 300 profile points, a position that rounds to 290 is still in time and 291 is too late.
    /// </summary>
    public static bool ComesTooLate(RaceRiderItem attacker, StageField field) =>
        attacker.lastKM || MathF.Round(attacker.Position / RaceItem.MetresApart) > field.stageData.Count - LastCellsWithout;

    /// <summary>
    /// Acts on whole ticks only: tick 5 resolves and drives, ticks 6 to 13 drive, tick 14 releases.
    /// Stop calling it once Over is true: the end is tested by equality, so a later tick would
    /// drive SubGroup again.
    /// </summary>
    public void Step()
    {
        var (seconds, rest) = Math.DivRem(++steps, RaceCore.StepsPerTick);
        if (rest != 0 || seconds < SecondsToAnswer)
            return;
        if (seconds == SecondsToAnswer)
            Resolve();

        // Must precede Drive, which takes SubGroup[0] as the lead and would fail on an empty list.
        SubGroup.RemoveAll(rider => rider.Finished);
        Over = SubGroup.Count == 0 || seconds == SecondsToAnswer + attackLapse;
        if (!Over)
        {
            Drive();
            return;
        }
        SubGroup.ForEach(Release);
        ProvokeChase();
    }

    static Order? Warned(Order order) => order switch
    {
        Order.None => Order.Warned,
        Order.Pull => Order.PullWarned,
        Order.AllOut => Order.AllOutWarned,
        Order.Escape => Order.EscapeWarned,
        Order.Chase => Order.ChaseWarned,
        _ => null,
    };

    static Order? Resolved(Order order) => order switch
    {
        Order.AttackOrdered => Order.Attacking,
        Order.AnswerOrdered => Order.Answering,
        Order.EscapeWarned => Order.EscapeAnswering,
        Order.Warned => Order.None,
        Order.PullWarned => Order.Pull,
        Order.AllOutWarned => Order.AllOut,
        Order.ChaseWarned => Order.Chase,
        _ => null,
    };

    void Resolve()
    {
        // The foremost group comes first, so the lead of SubGroup is a rider from it.
        foreach (var rider in AttackingGroup.OrderBy(rider => rider.Group))
        {
            // A rider whose order has no entry keeps it and stays out of the attack.
            if (Resolved(rider.OrderStatus) is not { } order)
                continue;
            rider.IncomingOrder = order;
            if (!order.Attacks)
                continue;
            rider.Explosiveness -= order == Order.Attacking ? AttackCost : AnswerCost;
            SubGroup.Add(rider);
        }
        if (SubGroup is [var lead, ..])
        {
            groupSpeed = race.GroupOf(lead).Speed;
            extraSpeed = race.GroupOf(lead).ExtraSpeed;
            slope = lead.Slope;
        }
    }

    void Drive()
    {
        var lead = SubGroup[0];
        if (lead.Slope != slope)
        {
            extraSpeed = race.GroupOf(lead).ExtraSpeed;
            slope = lead.Slope;
        }

        var pace = TopSpeed(lead) + extraSpeed;
        foreach (var rider in SubGroup)
        {
            // At a pace of 15, a rider with 14 of his own holds on, since 13.5 is within his
            // reach, and his effort is 15/14 less the bonus. One with 13 is dropped to his own
            // speed, or to the old group's if that is higher.
            var own = TopSpeed(rider);
            (rider.Speed, rider.CurrentEffort) = rider == lead ? (pace, 1)
                : 0.9f * pace <= own ? (pace, pace / own - race.Rules.HoldBonus)
                : (Math.Max(own, groupSpeed + extraSpeed), 1);
            race.Wear(rider, RaceCore.EvenWearPerKm);
        }
    }

    /// <summary>
    /// Measured on the lead's slope for everybody, so that the speeds compare.
    /// </summary>
    float TopSpeed(RaceRiderItem rider)
    {
        var z = SlopeClass.Of(slope);
        return rider.SpeedAt(1, z) + (rider.Factors.ExploStat + 50) / 100 * RaceTables.WearReductionGroup[z] * 0.125f;
    }

    /// <summary>An exhausted rider gets his order like the others; the tick after it finds him empty again.</summary>
    void Release(RaceRiderItem rider)
    {
        var ridesOn = rider.OrderStatus == Order.Attacking && (rider.Group != Group || race.Rules.EarlierAttacks);
        // A pull level of 0.6 or less rules out pulling, and then no dice are thrown.
        if (pullLevel > LowestPull && (ridesOn || race.Dice.Between(1, 10) > 2))
        {
            rider.IncomingOrder = Order.Pull;
            rider.OrderedEffort = pullLevel;
        }
        else
            rider.IncomingOrder = rider.OrderStatus == Order.EscapeAnswering ? Order.Escape : Order.None;
    }

    /// <summary>Early in the stage, a favourite's domestiques who find themselves up the road may start to work.</summary>
    void ProvokeChase()
    {
        var plans = race.Tactics.Plans;
        if (plans.ZoneAt(AttackingGroup[0].Position) is not (0 or TeamPlans.LastZone))
            return;
        foreach (var rider in AttackingGroup)
        {
            if (rider is { Role: RaceRoles.Domestique, isPlayer: false, Finished: false } && rider.Group < Group
                && plans.Of(rider).HasFavourite && !race.Tactics.teamsInLeaderGroup.Contains(rider.TeamCode)
                && race.Dice.Below(100) < race.Rules.ChasePercent)
            {
                // Comes after Release, so this order replaces the one given there.
                rider.IncomingOrder = Order.Pull;
                rider.OrderedEffort = race.Dice.Between(0.71f, 0.8f);
            }
        }
    }
}
