/*
 * Checks how riders form groups, share the pace and tire. Place sets riders at chosen positions,
 * after which the groups can be read from a list that runs from the front of the race to the back.
 * Tests then either compare speeds and efforts at once or let the race run first. Expected speeds
 * on the flat are an effort times Top, raised where riders take turns or the bunch hunts a break.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class PelotonTests : RaceTest
{
    /// <summary>On the flat, at full effort.</summary>
    const float Top = 0.8f * 14;

    /// <summary>
    /// A gap of exactly 100 metres still holds the group together; 100.5 opens a second one, and
    /// the bunch behind is then the last in the list.
    /// </summary>
    [Theory]
    [InlineData(100, 1)]
    [InlineData(100.5f, 2)]
    public void MoreThanAHundredMetresOpenAGroup(float gap, int groups)
    {
        var race = Quiet();
        var lone = race.raceRiders[^1];
        Place(race, bunch: 1000, (lone, 1000 + gap));

        Assert.Equal(groups, race.groupData.Count);
        Assert.Same(race.groupData[^1], race.groupData.Single(group => group.isMainGroup));
    }

    /// <summary>
    /// With two pullers the speed is 0.9 × 11.2 × 1.03, about 10.38, and each of them spends 0.05
    /// less than ordered.
    /// </summary>
    [Theory]
    [InlineData(1, 0, 0.9f)]
    [InlineData(2, 0.03f, 0.85f)]
    [InlineData(4, 0.06f, 0.82f)]
    public void TakingTurnsIsFasterAndEasier(int pullers, float bonus, float effort)
    {
        var race = Quiet();
        foreach (var rider in race.myTeam[..pullers])
        {
            rider.TakeOn(Order.Pull);
            rider.OrderedEffort = 0.9f;
        }
        Place(race, bunch: 1000);

        var members = race.groupData[0].Members;
        Assert.Equal(0.9f * Top * (1 + bonus), members[0].Speed, 1e-3f);
        Assert.All(members[..pullers], rider => Assert.Equal(effort, rider.CurrentEffort, 1e-3f));
        // Shelter depends on the place in the group: the fifth rider saves 0.1 and the sixth 0.25,
        // whether one, two or four pull.
        Assert.Equal(0.9f - 0.1f, members[4].CurrentEffort, 1e-3f);
        Assert.Equal(0.9f - 0.25f, members[5].CurrentEffort, 1e-3f);
    }

    /// <summary>
    /// At 0.8 the weak rider takes no turns but still rides at the 0.7 of his order; at 0.7 he
    /// needs full effort to stay with the group.
    /// </summary>
    [Theory]
    [InlineData(0.8f, 0.7f)]
    [InlineData(0.7f, 1)]
    public void APullerTooWeakToTakeTurnsGivesWhatHeWasToldUnlessHeOnlyHangsOn(float strength, float effort)
    {
        var race = Quiet();
        var (strong, weak) = (race.myTeam[0], race.myTeam[1]);
        race.myTeam[..2].ForEach(rider => rider.TakeOn(Order.Pull));
        strong.OrderedEffort = 1;
        weak.Multipliers[SlopeClass.Flat] = strength;
        Place(race, bunch: 1000);

        Assert.Equal((false, effort), (weak.Pulling, weak.CurrentEffort));
    }

    [Theory]
    [InlineData(200, 0.96f)]
    [InlineData(100, 0.9f)]
    [InlineData(-100, 0.9f)]
    [InlineData(-200, 0.85f)]
    public void AChaserRidesHarderThanTheHeadWhileTheGapIsTooWideAndEasierWhileItIsTooNarrow(int tooWide, float effort)
    {
        var race = Quiet();
        var (head, chaser) = (Rivals(race)[0], race.myTeam[0]);
        Place(race, bunch: 1000, (chaser, 2000), (head, 5000));
        head.TakeOn(Order.Pull);
        head.OrderedEffort = 0.9f;
        race.RaceUntil(() => chaser.Position > 6000);
        Select(race, chaser).Give(Command.Chase);
        // PullingTime is the gap the chaser aims at. With 200 the real gap is 200 seconds above it
        // and he rides at 0.96; at 100 either way he matches the head's 0.9.
        chaser.PullingTime = race.GroupOf(chaser).TimeFromFirst - tooWide;
        race.Watch(1);

        Assert.Equal(effort * Top, chaser.Speed, 1e-3f);
        Assert.Equal(0.9f * Top, head.Speed, 1e-3f);
    }

    [Fact]
    public void WhoCannotHoldThePaceIsDroppedAndLosesTime()
    {
        var race = Quiet(slope: 8);
        var (weak, strong) = (race.myTeam[0], race.myTeam[1]);
        weak.Multipliers[SlopeClass.Climb] = 0.6f;
        Select(race, strong).Give(Command.AllOut);
        race.RaceUntil(() => strong.Position > 5000);

        var group = race.GroupOf(weak);
        Assert.Equal((2, 1), (group.Group, group.Riders));
        var behind = (strong.Position - weak.Position) / strong.Speed;
        Assert.InRange(group.TimeFromFirst, 0.7f * behind, behind + 30);
    }

    [Fact]
    public void WhoSetsThePaceLetsAnAttackGo()
    {
        var race = Quiet();
        var (attacker, pullers) = (Rivals(race)[0], race.myTeam[..2]);
        pullers.ForEach(rider => Select(race, rider).Give(Command.Pull));
        race.Watch(5);
        race.PrepareAttackInGroup(attacker, 0.8f);
        race.RaceUntil(() => race.attacksInProgress == 0);

        Assert.False(race.GroupOf(attacker).isMainGroup);
        Assert.All(pullers, rider => Assert.True(race.GroupOf(rider).isMainGroup));
    }

    [Fact]
    public void WhoSetsThePaceIsNotDrawnToABreakBeyondAnAttacker()
    {
        var race = Quiet();
        var (runaway, attacker, pullers) = (Rivals(race)[0], Rivals(race)[1], race.myTeam[..2]);
        pullers.ForEach(rider => Select(race, rider).Give(Command.Pull));
        race.Watch(2);
        runaway.TakeOn(Order.Pull);
        runaway.OrderedEffort = 0.8f;
        attacker.TakeOn(Order.Attacking);
        // Neighbours lie less than 100 metres apart, so all belong to one group although the
        // runaway rides at a pace of his own; the pullers must stay with the bunch and not be
        // drawn forward.
        Place(race, bunch: 1000, (attacker, 1060), (runaway, 1090));

        Assert.All(pullers, rider => Assert.InRange(rider.Position, 990, 1010));
    }

    [Theory]
    [InlineData(-6, 1)]
    [InlineData(0, 2)]
    [InlineData(6, 3)]
    public void EffortWearsByTheKilometre(int slope, float perKm)
    {
        var race = Quiet(slope: slope);
        var rider = race.myTeam[0];
        Select(race, rider).Give(Command.AllOut);
        race.Watch(5);
        var (condition, from) = (rider.Condition, rider.OldPosition);
        race.Watch(20);

        // On the flat this comes to 0.5 × 2, one point of Condition per kilometre. The distance
        // runs between OldPosition readings taken together with Condition.
        Assert.Equal(0.5f * perKm * (rider.OldPosition - from) / 1000, condition - rider.Condition, 1e-2f);
    }

    [Fact]
    public void AnExhaustedRiderTakesTheOrderThatEndsHisAttackForOneTickOnly()
    {
        var race = Quiet();
        var rider = race.myTeam[0];
        rider.Condition = 0.5f;
        Select(race, rider).Give(Command.Attack);
        race.RaceUntil(() => rider.OrderStatus == Order.Exhausted);
        List<Order> orders = [];
        race.Ticked += () => orders.Add(rider.OrderStatus);
        race.Watch(20);

        // Orders are collected once exhaustion has set in: exactly one tick shows another order,
        // and the rest show Exhausted.
        Assert.Single(orders, order => order != Order.Exhausted);
        Assert.Equal(0.7f, rider.MaxEffort);
        Assert.DoesNotContain(Enum.GetValues<Command>(), Select(race, rider).Can);
    }

    [Theory]
    [InlineData(300, 0.05f)]
    [InlineData(301, 0.1f)]
    [InlineData(600, 0.05f)]
    [InlineData(601, 0.2f)]
    public void TheBunchSpeedsUpBehindABreak(int gap, float share)
    {
        var race = Quiet();
        var lone = race.raceRiders[0];
        Place(race, bunch: 0, (lone, 3000));
        // The bunch crosses metre 3000, where the lone rider was placed, with a TotalTime later by
        // gap, so the measured gap is exactly the one asked for. The groups must be formed before
        // the speeds are set, since the speed depends on that gap.
        foreach (var rider in race.raceRiders[1..])
            (rider.OldPosition, rider.Position, rider.TotalTime) = (2900, 3010, rider.TotalTime + gap);
        lone.Position = 9000;
        race.Peloton.FormGroups();
        race.Peloton.SetSpeeds();

        Assert.Equal(gap, race.groupData[1].TimeFromFirst);
        // At 601 seconds the share of 0.2 gives 0.7 × 11.2 × 1.18, about 9.25; at 300 the share of
        // 0.05 gives about 8.19.
        Assert.Equal(0.7f * Top * (1 + 0.9f * share), race.groupData[1].Speed, 1e-3f);
    }
}
