/*
 * Checks the orders given to riders through the selection panel and what they do to the race.
 * Select yields the panel, Can tells which commands are open, Give carries one out, and Watch or
 * RaceUntil runs the race so that the order takes effect. Attacks also touch state of the race
 * itself: they count in attacksInProgress, clear the selection, hold the speed at x1 and give back
 * the chosen speed when they end.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class OrderTests : RaceTest
{
    /// <summary>
    /// An explosiveness of 50 is enough for an attack and 49.9 is not, though it costs no other
    /// command. A warned rider may answer even at 40.
    /// </summary>
    [Theory]
    [InlineData(Order.None, 50, "Pull Escape AllOut Attack")]
    [InlineData(Order.Pull, 49.9f, "Pull Escape AllOut")]
    [InlineData(Order.Warned, 40, "Answer")]
    [InlineData(Order.PullWarned, 39, "")]
    [InlineData(Order.ChaseWarned, 100, "")]
    [InlineData(Order.Attacking, 100, "")]
    public void WhatARiderAtTheFrontMayBeTold(Order order, float explosiveness, string allowed)
    {
        var race = Quiet();
        var panel = Select(race, race.myTeam[0]);
        panel.Rider.TakeOn(order);
        panel.Rider.Explosiveness = explosiveness;
        Assert.Equal(allowed, string.Join(' ', Enum.GetValues<Command>().Where(panel.Can)));
    }

    [Fact]
    public void PullingFollowsTheSlidersAndIsCalledOffBySayingItAgain()
    {
        var race = Quiet();
        var rider = race.myTeam[0];
        var panel = Select(race, rider);
        panel.ChangeMaxEffort(0);
        panel.Give(Command.Pull);
        race.Watch(1);
        panel.ChangeSliderEffort(1);
        Assert.Equal((Order.Pull, 0.8f, 0.9f, 1), (rider.OrderStatus, rider.OrderedEffort, rider.MaxEffort, rider.PositionInGroup));

        panel.Give(Command.Pull);
        race.Watch(1);
        // Giving Pull again drops the order and the ordered effort returns to 0.7, but MaxEffort
        // keeps its 0.9.
        Assert.Equal((Order.None, 0.7f, 0.9f), (rider.OrderStatus, rider.OrderedEffort, rider.MaxEffort));
        Assert.Same(panel, race.Selection);
    }

    [Fact]
    public void AnAttackTakesAlongThoseWhoAnswerAndHoldsTheRaceAtItsSlowest()
    {
        var race = Quiet();
        var (attacker, answerer, escaper) = (race.myTeam[0], race.myTeam[1], race.myTeam[2]);
        race.ChangeSpeed(RaceCore.x3);
        Select(race, escaper).Give(Command.Escape);
        race.Watch(1);
        Select(race, attacker).Give(Command.Attack);
        Assert.Null(race.Selection);
        race.Watch(2);
        Select(race, answerer).Give(Command.Answer);
        // Neither the new speed nor the exit question takes hold during the attack: the race keeps
        // moving at x1 and ends back at x3, not x2.
        race.ChangeSpeed(RaceCore.x2);
        race.PopUpExit();
        race.Watch(3.5f);

        Assert.Equal(RaceCore.x1, race.raceCurrentSpeed);
        Assert.Equal(1, race.Ticker.Messages.Count(message => message.Action == TickerAction.Attack && message.Rider == attacker));
        Assert.Equal(2, race.Ticker.Messages.Count(message => message.Action == TickerAction.Answer));
        Assert.Equal(50, attacker.Explosiveness, 5f);
        Assert.Equal(60, answerer.Explosiveness, 5f);

        race.Watch(10);
        Assert.Equal(race.myTeam[..3], race.myTeam.Where(rider => !race.GroupOf(rider).isMainGroup));
        Assert.Contains((Order.Pull, 0.8f), race.myTeam[..3].Select(rider => (rider.OrderStatus, rider.OrderedEffort)));
        Assert.All(Rivals(race), rider => Assert.Equal(Order.None, rider.OrderStatus));
        Assert.Equal(RaceCore.x3, race.raceCurrentSpeed);
        Assert.Empty(race.Ticker.Messages);
    }

    [Fact]
    public void AnAttackWaitsWhileTheRaceIsHalted()
    {
        var race = Quiet(marks: (3, PointTypes.Sprint));
        var attacker = race.myTeam[0];
        race.RaceUntil(() => race.groupData[0].LeaderPos > 1850, RaceCore.x1);
        Select(race, attacker).Give(Command.Attack);
        // Sixty seconds of watching leave the attack pending, because it advances with the race
        // and not with the clock.
        race.Watch(60);
        Assert.Equal((RaceStatus.Halted, 1), (race.raceStatus, race.attacksInProgress));

        race.RaceUntil(() => race.attacksInProgress == 0);
        Assert.Equal(1, race.GroupOf(attacker).Riders);
    }

    [Fact]
    public void AnAttackThatNobodyRidesStillGivesTheSpeedBack()
    {
        var race = Quiet();
        race.ChangeSpeed(RaceCore.x2);
        Select(race, race.myTeam[0]).Give(Command.Attack);
        // Set after the order, so the attack is already under way; it must still end and restore
        // x2, or the race would stay slow.
        race.myTeam[0].Condition = -1;
        race.Watch(7);
        Assert.Equal((0, RaceCore.x2), (race.attacksInProgress, race.raceCurrentSpeed));
    }

    [Fact]
    public void TheLastKilometresTakeNoAttacksAndThenNoOrders()
    {
        var race = Quiet(km: 8);
        var rider = race.myTeam[0];
        race.RaceUntil(() => rider.Position > 3800);
        Select(race, rider).Give(Command.Attack);
        Assert.Equal(0, race.attacksInProgress);

        // In this 8 km race attacks are refused past 3800 metres while pulling is still accepted;
        // past 6500 pulling is refused too and the order in force is dropped.
        var panel = Select(race, rider);
        panel.Give(Command.Pull);
        race.RaceUntil(() => rider.Position > 6500, RaceCore.x1);
        Assert.Equal((false, Order.None), (panel.Can(Command.Pull), rider.OrderStatus));
    }

    [Fact]
    public void TheTickerKeepsThreeMessagesForFiveTicksEach()
    {
        var (ticker, rider) = (new RaceTicker(), Quiet().myTeam[0]);
        foreach (var name in new[] { "a", "b", "c", "d" })
        {
            ticker.CountDown();
            ticker.SendMsg(rider, name, 1, TickerAction.Attack);
        }
        // Select is lazy, so the ticker counts down while Assert.Equal walks the sequence. Before
        // that, b has been counted down twice, c once and d not at all. A message survives five
        // countdowns and goes with the sixth, so b is missing from the fifth entry on.
        var shown = Enumerable.Range(0, 7).Select(_ =>
        {
            var names = string.Concat(ticker.Messages.Select(message => message.RiderName));
            ticker.CountDown();
            return names;
        });
        Assert.Equal(["bcd", "bcd", "bcd", "bcd", "cd", "d", ""], shown);
    }

    [Fact]
    public void AnAttackUnderWayGoesOnWhenTheFinishAheadClosesTheOrders()
    {
        var race = Quiet();
        var (attacker, mate, runaway) = (race.myTeam[0], race.myTeam[1], Rivals(race)[0]);
        Place(race, 20_000, (runaway, 30_000));
        race.PrepareAttackInGroup(attacker, 0.8f);
        race.RaceUntil(() => attacker.OrderStatus == Order.Attacking);
        Select(race, attacker);

        // Both positions move together, putting the runaway near the finish in one jump while the
        // others are still near 20 km. That closes the orders for mate but must not break off the
        // attack.
        runaway.Position = runaway.OldPosition = 38_500;
        race.Watch(2);

        Assert.False(mate.ordersAllowed);
        Assert.Equal(Order.Attacking, attacker.OrderStatus);
    }
}
