/*
 * Rides whole stages with full fields and checks what must hold on the way and at the end. A test
 * prepares a race, lays the road and only then opens it; RaceUntil and RaceToTheEnd drive it on.
 * Handlers on Ticked play a restless player or check the figures during the ride, and some tests
 * use the condition given to RaceUntil to measure at each step. The helpers at the end hold the
 * shared checks: strength against the winner, figures apart, and a complete, ordered and stored
 * result.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

/// <summary>Full fields on whole roads.</summary>
public class WholeStageTests
{
    [Fact]
    public void NobodyClosesAGapForThePlayer()
    {
        using var prepared = new PreparedRace(StageTypes.Flat);
        prepared.LayRoad(110);
        var race = prepared.Open();
        var runaway = race.myTeam[0];
        Array.Fill(runaway.Multipliers, 1.15f);
        // The attack has to wait until the rider may take orders.
        race.RaceUntil(() => runaway.ordersAllowed);
        race.PrepareAttackInGroup(runaway, 0.8f);
        race.RaceUntil(() => runaway.Position > 105_000);

        // currentMain counts groups from 1, the list from 0.
        var bunch = race.groupData[race.Peloton.currentMain - 1];
        Assert.DoesNotContain(bunch.Members, rider => rider.OrderedEffort > 0.95f);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void ChasersAreNotLeftBehindByTheBunchThatTheyLead(int seed)
    {
        using var prepared = new PreparedRace(StageTypes.Flat);
        prepared.LayRoad(110);
        var race = prepared.Open(seed);
        var chasers = race.myTeam[..2];
        var chasedABreak = false;
        race.Ticked += () =>
        {
            // The order is given again whenever a chaser has stopped chasing, so he is kept at it
            // until he finishes.
            foreach (var rider in chasers.Where(rider => !rider.Finished && !rider.OrderStatus.Chases))
            {
                race.SelectRider(rider);
                race.Selection?.Give(Command.Chase);
            }
            chasedABreak |= race.Peloton.currentMain > 1;
            // Groups are numbered from the front, so a number above currentMain would mean that he
            // fell behind the bunch.
            Assert.All(chasers, rider => Assert.InRange(rider.Group, 1, race.Peloton.currentMain));
        };
        race.RaceUntil(() => race.groupData[0].LeaderPos > 100_000);

        // Shows that a group was ahead of the bunch at some time; otherwise there was nothing to
        // chase.
        Assert.True(chasedABreak);
    }

    [Fact]
    public void FiguresComeToALineInRowsInTheOrderOfTheirGroup()
    {
        using var prepared = new PreparedRace(StageTypes.Flat);
        prepared.LayRoad(20);
        var race = prepared.Open();
        race.BotsOnOff();
        race.RaceUntil(() => race.raceStatus == RaceStatus.Halted);

        // PositionInGroup counts from 1 and the figures on the road from 0. The average difference
        // is how many places a figure stands from where its rank puts it.
        var astray = race.scenario.OnRoad.Select((figure, ahead) => Math.Abs(figure.Rider.PositionInGroup - 1 - ahead));
        Assert.InRange(astray.Average(), 0, 15);
        var road = race.scenario.OnRoad;
        // Fourteen figures within three lengths can only stand side by side in rows.
        Assert.InRange(road[0].Distance - road[13].Distance, 0, 3 * Figure.Length);
    }

    [Theory]
    [InlineData(RaceCore.x1)]
    [InlineData(RaceCore.x3)]
    public void TheFasterRidersWinBunchSprintsButNotAlwaysTheSameOne(int speed)
    {
        using var prepared = new PreparedRace(StageTypes.Flat);
        prepared.LayRoad(10);
        // The numbers 1 to 8 are the seeds, so the races differ by chance alone.
        var races = Enumerable.Range(1, 8).Select(prepared.Open).ToList();
        races.ForEach(race => race.BotsOnOff());
        races.ForEach(race => race.RaceToTheEnd(speed));

        // Counts the riders with a better sprint than the winner, averaged over the races; 0 would
        // mean that the best sprinter always wins.
        Assert.InRange(races.Average(race => BetterThanTheWinner(race, rider => rider.Factors.SprintMult)), 0, 30);
        Assert.NotEqual(1, races.DistinctBy(race => race.finishedRiders[0].RiderCode).Count());
    }

    [Theory]
    [InlineData(Simulation.Watched)]
    [InlineData(Simulation.Earlier)]
    [InlineData(Simulation.Simulator)]
    public void NobodyIsHeldUpInASprintAndWhoseSpeedAndStartBringHimToTheLineFirstWins(Simulation simulation)
    {
        using var prepared = new PreparedRace(StageTypes.Flat);
        prepared.LayRoad(10);
        var (ridden, throughSomebody) = (0, 0);
        for (var seed = 1; seed <= 4; seed++)
        {
            var race = prepared.OpenAs(simulation, seed);
            race.BotsOnOff();
            // Takes the roles away from everybody before the sprint comes up.
            race.raceRiders.ForEach(rider => rider.Role = RaceRoles.None);
            race.RaceUntil(() => race.scenario.Choice is not null);
            // Held on to here, because the riders and the passing order are read from it after the
            // launch.
            var scene = race.scenario.Choice!;
            race.LaunchBest();
            var bunch = scene.Riders.Select(race.scenario.FigureOf).ToList();
            // Foretells the winner from the launch itself: road left to the line divided by speed.
            // One with 100 left at 20 needs 5 seconds and loses to one with 110 left at 22.5, who
            // needs 4.9. It has to be worked out before the first step moves anybody.
            var first = bunch.MinBy(figure => (figure.Runs.Peek().Line - figure.Distance) / figure.speed)!;
            // Runs until the first rider is over the line. ridden grows by the whole bunch at each
            // step, so it counts figures times steps.
            for (; scene.Point.passedTotal == 0; ridden += bunch.Count)
            {
                race.Step();
                var step = RaceCore.StepSeconds * race.scenario.speedMult;
                // Everybody covers exactly his speed times the step, so nobody is braked by a
                // figure in front.
                Assert.All(bunch, figure => Assert.Equal(figure.speed * step, figure.Distance - figure.Before.Distance, 0.001f));
                // Counts a figure that is less than a length and less than half a width from
                // another. Both of such a pair are counted.
                throughSomebody += bunch.Count(figure => bunch.Exists(other => other != figure
                    && Math.Abs(other.Distance - figure.Distance) < Figure.Length
                    && Math.Abs(other.offset - figure.offset) < Figure.Width / 2));
            }
            Assert.Same(first.Rider, scene.Point.passedPeople[0]);

            // In a zone he starts behind seven lead-outs, and is still the fastest.
            if (simulation != Simulation.Watched)
                Assert.Same(scene.Competitor, first.Rider);
        }
        // Passing through one another is tolerated in at most 2 of 100 figure steps.
        Assert.InRange((float)throughSomebody / ridden, 0, 0.02f);
    }

    [Theory]
    [InlineData(0, 1)]
    [InlineData(600, 2)]
    public void BehindAWinnerEverybodyHasThePlaceThatSpeedAndStartBringHimAndNobodyDawdles(int metresBetweenHalves, int groupsAtLine)
    {
        using var prepared = new PreparedRace(StageTypes.Flat);
        prepared.LayRoad(10);
        for (var seed = 1; seed <= 4; seed++)
        {
            var race = prepared.Open(seed);
            race.BotsOnOff();
            race.RaceUntil(() => race.raceRiders[0].Position > 6500);
            // Moves everybody from the 65th rider on back by the given distance. With 0 the field
            // stays together and gets one time; with 600 metres the second half gets its own.
            race.raceRiders[64..].ForEach(rider => rider.Position -= metresBetweenHalves);

            var seconds = 0f;
            Dictionary<RaceRiderItem, float> due = [];
            // The condition also does the measuring: it adds up the time and notes new sprinters
            // each time it is asked.
            race.RaceUntil(() =>
            {
                seconds += RaceCore.StepSeconds * race.scenario.speedMult;
                foreach (var figure in race.scenario.OnRoad.Where(figure => figure.Sprinting))
                    due.TryAdd(figure.Rider, seconds + (race.scenario.LastLine - figure.Distance) / figure.speed);
                return race.finishedRiders.Count == race.raceRiders.Count;
            });

            // Groups riders by their finishing time and keeps the finishing order within each
            // group. A rider who was never seen sprinting has no forecast, and the lookup throws.
            var groups = race.finishedRiders.GroupBy(rider => rider.TotalTime, rider => due[rider]).ToList();
            Assert.Equal(groupsAtLine, groups.Count);
            // Within a group the forecasts must already be rising, give or take a tenth of a
            // second.
            Assert.All(groups, group => Assert.Equal(group.Order(), group, (one, other) => Math.Abs(one - other) < 0.1f));
            // The race is over at least a second before the latest forecast, so those behind the
            // winner came in faster than they set out.
            Assert.InRange(seconds, 0, due.Values.Max() - 1);
        }
    }

    [Fact]
    public void OnAClimbClimbersWinAndTheFieldFallsApart()
    {
        using var prepared = new PreparedRace(StageTypes.HighMountain);
        prepared.LayRoad(20, slope: 7, (20, PointTypes.Summit1));
        var races = RaceOften(prepared, 3);

        Assert.InRange(races.Average(race => BetterThanTheWinner(race, rider => rider.Multipliers[SlopeClass.Climb])), 0, 25);
        // The winner himself is counted, so 1 is the least; the upper limit demands that the field
        // splits.
        Assert.All(races, race => Assert.InRange(WithTheWinner(race), 1, 64));
    }

    [Fact]
    public void FiguresKeepToTheRoadAndOutOfEachOtherWhateverThePlayerDoes()
    {
        using var prepared = new PreparedRace(StageTypes.MidMountain);
        var (race, whim) = (prepared.Open(), new Dice(7));
        // Holds each figure's last place, so that the steps below can be measured from one to the
        // next.
        var before = race.scenario.simulatedGroup.ToDictionary(figure => figure, race.scenario.PlaceOf);
        WatchTheRoad(race);
        race.Ticked += () =>
        {
            var gaps = race.groupData.Where(group => !group.Finished).Select(group => group.TimeFromFirst).ToList();
            // Groups still riding must be listed from the front, with gaps that never shrink
            // towards the back.
            Assert.Equal(gaps.Order(), gaps);
            Meddle(race, whim);
        };
        race.RaceUntil(() =>
        {
            foreach (var watched in race.scenario.simulatedGroup.Take(8))
            {
                var moved = race.scenario.PlaceOf(watched) - before[watched];
                // The allowed move grows with the speed of the race, so a figure that jumps is
                // caught at double speed too. Below normal speed the limit stays at 0.6.
                Assert.InRange(moved.Length(), 0, 0.6f * Math.Max(1, race.scenario.speedMult));
                // Without this update the distance would add up over the whole stage.
                before[watched] = race.scenario.PlaceOf(watched);
            }
            return race.raceStatus == RaceStatus.Finished;
        });

        AssertSoundResult(race);
        // Nearly all tiles of the stage must have been cleared away behind the riders, but never
        // more than there are.
        Assert.InRange(race.scenario.SweptTiles, race.Field.stageData.Count - 25, race.Field.stageData.Count);
        Assert.Empty(prepared.World.Log.Errors);
    }

    [Fact]
    public void TheBunchStringsOutWhenItGoesFast()
    {
        using var prepared = new PreparedRace();
        prepared.LayRoad(60);
        var race = prepared.Open();
        race.BotsOnOff();
        // Drives the race on to the given kilometre before measuring, so the calls must come with
        // rising distances.
        float LengthAt(float km)
        {
            race.RaceUntil(() => race.groupData[0].LeaderPos > km * 1000);
            var bunch = race.groupData[0].Members.ConvertAll(rider => race.scenario.FigureOf(rider).Distance);
            // The riders' positions are in metres and the figures' in road units; the front of the
            // bunch must agree in both.
            Assert.Equal(race.groupData[0].LeaderPos / Circuit.MetresPerUnit, bunch.Max(), 45f);
            return bunch.Max() - bunch.Min();
        }

        var easy = LengthAt(10);
        race.SelectRider(race.myTeam[0]);
        race.Selection!.Give(Command.AllOut);
        // If the calm bunch was 40 units long, it must now measure between 56 and 100.
        Assert.InRange(LengthAt(20) / easy, 1.4f, 2.5f);
    }

    [Fact]
    public void AttackersFromTheBackFindAWayThroughTheBunch()
    {
        using var prepared = new PreparedRace();
        prepared.LayRoad(60);
        var race = prepared.Open();
        race.BotsOnOff();
        race.RaceUntil(() => race.groupData[0].LeaderPos > 5000);
        var attackers = race.scenario.OnRoad.TakeLast(8).ToList();
        // Gives the eight at the back equal strength, so that only the way through the bunch is
        // tested.
        attackers.ForEach(figure => Array.Fill(figure.Rider.Multipliers, 1));
        // All eight have the order before the attack is prepared through the first of them.
        attackers.ForEach(figure => figure.Rider.TakeOn(Order.Escape));
        race.Watch(6);
        race.PrepareAttackInGroup(attackers[0].Rider, 0.9f);
        race.RaceUntil(() => race.attacksInProgress == 0);
        race.Watch(3);

        // Compared as sets: the eight must be in front, in whatever order.
        Assert.Equal(attackers.ToHashSet(), race.scenario.OnRoad.Take(8).ToHashSet());
    }

    [Fact]
    public void AStageOf250KilometresEnds()
    {
        using var prepared = new PreparedRace();
        prepared.LayRoad(250, 0, (100, PointTypes.Sprint));
        AssertSoundResult(RaceOften(prepared, 1)[0]);
    }

    [Theory]
    [InlineData(Simulation.Earlier, StageTypes.Flat, RaceCore.x1)]
    [InlineData(Simulation.Earlier, StageTypes.MidMountain, RaceCore.x2)]
    [InlineData(Simulation.Earlier, StageTypes.HighMountain, RaceCore.x2)]
    [InlineData(Simulation.Earlier, StageTypes.Cobbles, RaceCore.x2)]
    [InlineData(Simulation.Simulator, StageTypes.Cobbles, RaceCore.x1)]
    [InlineData(Simulation.Simulator, StageTypes.MidMountain, RaceCore.x1)]
    [InlineData(Simulation.Simulator, StageTypes.Flat, RaceCore.x1)]
    [InlineData(Simulation.Simulator, StageTypes.HighMountain, RaceCore.x1)]
    public void TheOtherSimulatorsEndWithOneResultWhateverThePlayerDoes(Simulation simulation, int stageType, int speed)
    {
        using var prepared = new PreparedRace(stageType);
        var (race, whim) = (prepared.OpenAs(simulation), new Dice(7));
        WatchTheRoad(race);
        race.Ticked += () =>
        {
            Meddle(race, whim);
            // Has to come after Meddle, which picks a speed of its own; this puts the speed of the
            // case back.
            race.ChangeSpeed(speed);
        };
        race.RaceToTheEnd(speed);

        AssertSoundResult(race);
        // Each rider must have gone over each point; counting them once each keeps a double entry
        // from hiding a missing one.
        Assert.All(race.points, point => Assert.Equal(race.raceRiders.Count, point.passedPeople.Distinct().Count()));
        // Despite all the meddling the stage must be stored exactly once.
        Assert.Single(prepared.Store.GetRaceClasification(prepared.World.Db, prepared.RaceCode));
        Assert.Empty(prepared.World.Log.Errors);
    }

    static List<RaceControllerV2> RaceOften(PreparedRace prepared, int runs)
    {
        // Seeds run from 1, so a failing run can be repeated.
        var races = Enumerable.Range(1, runs).Select(prepared.Open).ToList();
        races.ForEach(race => race.RaceToTheEnd());
        return races;
    }

    static int WithTheWinner(RaceControllerV2 race) =>
        race.finishedRiders.Count(rider => rider.TotalTime == race.finishedRiders[0].TotalTime);

    /// <summary>
    /// Only strictly stronger riders count: 0 means that the strongest won, and equals do no harm.
    /// </summary>
    static int BetterThanTheWinner(RaceControllerV2 race, Func<RaceRiderItem, float> strength) =>
        race.raceRiders.Count(rider => strength(rider) > strength(race.finishedRiders[0]));

    static void Meddle(WatchedRace race, Dice whim)
    {
        race.SelectRider(whim.Pick(race.myTeam));
        // Orders come in about one tick out of five, so some have time to work before the next.
        // There may be no selection to give them to.
        if (whim.Chance(0.2f))
            race.Selection?.Give(whim.Pick(Enum.GetValues<Command>()));
        race.Selection?.ChangeMaxEffort(whim.Below(4));
        race.ChangeSpeed(whim.Pick([RaceCore.x2, RaceCore.x3]));
    }

    static void WatchTheRoad(WatchedRace race)
    {
        // Remembers who was sprinting at the previous tick.
        HashSet<Figure> raced = [];
        race.Ticked += () =>
        {
            var shown = race.scenario.simulatedGroup.Where(figure => figure.Shown).ToList();
            // The outer edge of the figure, not just its middle, must stay on the road.
            Assert.All(shown, figure => Assert.InRange(Math.Abs(figure.offset) + Figure.Width / 2, 0, Circuit.HalfWidth));

            // Behind a line a bunch has until the next tick to untangle.
            AssertApart(shown.Where(figure => !figure.Sprinting && !raced.Contains(figure)));
            // Set only after the check, so that a figure is let off for the tick after its sprint
            // as well as during it.
            raced = [.. shown.Where(figure => figure.Sprinting)];
        };
    }

    static void AssertApart(IEnumerable<Figure> figures)
    {
        var road = figures.OrderBy(figure => figure.Distance).ToList();
        foreach (var (i, figure) in road.Index())
        {
            // The list is sorted by distance, so the search can stop at the first figure a length
            // ahead. The hundredth lets figures touch without failing through rounding.
            var alongside = road.Skip(i + 1).TakeWhile(other => other.Distance - figure.Distance < Figure.Length - 0.01f);
            Assert.DoesNotContain(alongside, other => Math.Abs(other.offset - figure.offset) < Figure.Width - 0.01f);
        }
    }

    static void AssertSoundResult(WatchedRace race)
    {
        Assert.True(race.ResultStored);
        // Sorting both sides compares them as whole lists, so a rider who is missing or listed
        // twice fails.
        Assert.Equal(
            race.Field.riderList.Select(rider => rider.RiderCode).Order(), race.finishedRiders.Select(rider => rider.RiderCode).Order());
        // The sort is stable, so riders with equal times keep their order and only a falling time
        // fails.
        Assert.Equal(race.finishedRiders.OrderBy(rider => rider.TotalTime), race.finishedRiders);
        // Works the points out again from the order at each sprint and finish; climbs are left out
        // because they do not count towards these points.
        Assert.All(race.raceRiders, rider => Assert.Equal(
            race.points.Where(point => !PointTypes.IsClimb(point.type)).Sum(point => point.PointsFor(point.passedPeople.IndexOf(rider))),
            rider.Points));
    }
}
