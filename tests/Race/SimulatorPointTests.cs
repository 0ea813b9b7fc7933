/*
 * Plays points in the two simulations that settle some sprints on paper and race others in a zone,
 * where the race itself stands still. A zone is reached by running until the scenario offers a
 * choice; the test then names a competitor and his lead-outs, calls CreatePeople to put figures on
 * the road, and calls BackToRace once they have passed. Groups without a part for the player are
 * ranked by their riders' factors. The last tests check arrival order, times and what is stored
 * when a race ends or is left.
 */
using Musette.Game.Race;
using static Musette.Game.Race.Simulation;

namespace Musette.Tests.Race;

/// <summary>Sprints, climbs and the finish on the earlier screen and in the 3D simulator.</summary>
public class SimulatorPointTests : RaceTest
{
    [Fact]
    public void On_paper_the_strongest_scores_first_and_points_are_credited_at_the_end()
    {
        var race = Quiet(Earlier, km: 8, slope: 0, (3, PointTypes.Climb2), (8, PointTypes.Summit3));
        var (lone, pair) = (race.myTeam[0], Rivals(race)[..2].OrderBy(rider => rider.Factors.MountMult).ToList());
        // The weaker of the pair starts a metre ahead, so the order on paper must come from
        // strength and not from position.
        Place(race, bunch: 500, (lone, 2900), (pair[0], 2001), (pair[1], 2000));
        race.RaceUntil(() => race.points[0].passedTotal == 3);

        Assert.Equal([lone, pair[1], pair[0]], race.points[0].passedPeople);
        // The climb is decided but nothing is credited yet; the points follow at the end of the
        // race.
        Assert.Equal((1, 0), (race.scenario.Cuts, lone.MountainPoints));

        race.RaceToTheEnd();
        Assert.Equal((5 + 2, 30), (lone.MountainPoints, lone.Points));
        // The climb pays 5, 3, 2 and 1, the summit finish 2 and 1. The lone rider wins both and so
        // has 5 + 2.
        Assert.Equal(5 + 3 + 2 + 1 + 2 + 1, race.raceRiders.Sum(rider => rider.MountainPoints));
    }

    [Theory]
    [InlineData(Earlier)]
    [InlineData(Simulator)]
    public void A_group_without_the_players_riders_sprints_for_the_stage_on_paper_whoever_pulls(Simulation simulation)
    {
        var race = Quiet(simulation, km: 10);
        var rivals = Rivals(race).OrderByDescending(rider => rider.Factors.SprintMult).ToList();
        rivals[^1].TakeOn(Order.Pull);
        // The weaker the sprinter, the further ahead he starts, and the weakest also pulls.
        // Neither may count at the line.
        Place(race, bunch: 1000, [.. rivals.Select((rider, slower) => (rider, 5000f + slower))]);
        race.RaceUntil(() => race.finishedRiders.Count > 0);

        Assert.Equal(rivals, race.finishedRiders);
        Assert.Single(rivals.DistinctBy(rider => rider.TotalTime));
    }

    [Fact]
    public void In_a_zone_the_race_stands_still_and_those_who_contest_start_in_front_at_their_own_speed()
    {
        var race = (RaceController)Quiet(Earlier, marks: (3, PointTypes.Sprint));
        // Everybody is made a climber first, so that exactly the two chosen below contest the
        // sprint for the rival club.
        Rivals(race).ForEach(rider => rider.Record.Spec = Speciality.Climber);
        var rivals = Rivals(race).TakeLast(2).OrderBy(rider => rider.Factors.SprintMult).ToList();
        rivals.ForEach(rider => rider.Record.Spec = Speciality.Sprinter);
        race.RaceUntil(() => race.scenario.Choice is not null);
        // The position is noted to show later that the race did not move during the zone.
        var (scene, metres) = (race.scenario.Choice!, race.raceRiders[0].Position);
        Assert.Empty(race.scenario.OnRoad);

        var (mine, leadOuts) = (race.myTeam[0], race.myTeam[1..3]);
        scene.Compete(mine);
        leadOuts.ForEach(scene.LeadOut);
        race.CreatePeople();

        var figureOf = race.scenario.FigureOf;
        // For example, a sprint factor of 60 gives 14 × 0.86 = 12.04, against 11.2 for someone who
        // takes no part.
        float Base(RaceRiderItem rider) => 14 * (0.8f + rider.Factors.SprintMult / 1000);
        // Each lead-out adds to his man's speed in proportion to his own launch factor, while the
        // lead-outs themselves ride at the man's speed without that addition.
        Assert.Equal(Base(mine) + leadOuts.Sum(rider => rider.Factors.LaunchMult * 0.0042f), figureOf(mine).speed, 0.001f);
        Assert.All(leadOuts, rider => Assert.Equal(Base(mine), figureOf(rider).speed, 0.001f));
        // Both of the club's sprinters go at the speed of the better one, who is second after the
        // ascending sort.
        Assert.All(rivals, rider => Assert.Equal(Base(rivals[1]), figureOf(rider).speed, 0.001f));
        Assert.Equal(14 * 0.8f, figureOf(race.myTeam[3]).speed, 0.001f);
        Assert.All(rivals, rider => Assert.Equal(race.scenario.OnRoad[0].Distance, figureOf(rider).Distance, 0.31f));
        Assert.All(leadOuts, rider => Assert.Equal(figureOf(mine).offset, figureOf(rider).offset, 0.31f));
        // The lead-outs stand in their man's line, at least a figure's length ahead, so that
        // nobody starts inside another.
        Assert.All(leadOuts, rider => Assert.InRange(figureOf(rider).Distance - figureOf(mine).Distance, Figure.Length, 5));
        Assert.Equal(9, race.scenario.OnRoad.Count(figure => race.scenario.OnRoad[0].Distance - figure.Distance < 0.31f));

        race.Watch(5);
        // Too early: riders are still on their way to the line, so this call must leave the zone
        // open. The same call after all sixteen have passed ends it.
        race.BackToRace();
        race.Watch(20);
        Assert.Equal((RaceStatus.InZone, metres, 16), (race.raceStatus, race.raceRiders[0].Position, scene.Point.passedTotal));
        race.BackToRace();
        race.Watch(3);
        // The total is still 16, so nobody passes the point a second time once the race moves on.
        Assert.Equal((RaceStatus.Racing, 16, 16), (race.raceStatus, scene.Point.passedTotal, race.scenario.OnRoad.Count));
    }

    /// <summary>
    /// The man himself counts in the train. Three lead-outs make four, one file with three ahead of
    /// him. Seven make eight, two files of four, again with three ahead. Four make five, which
    /// leaves him in the shorter file with one ahead.
    /// </summary>
    [Theory]
    [InlineData(3, 3)]
    [InlineData(4, 1)]
    [InlineData(5, 2)]
    [InlineData(7, 3)]
    public void A_train_of_five_and_more_starts_in_two_equal_files_so_that_few_are_in_front_of_its_man(int leadOuts, int inFront)
    {
        var race = (RaceController)Quiet(Earlier, marks: (3, PointTypes.Sprint));
        race.RaceUntil(() => race.scenario.Choice is not null);
        var scene = race.scenario.Choice!;
        scene.Compete(scene.Candidates[^1]);
        scene.Candidates[..leadOuts].ForEach(scene.LeadOut);
        race.CreatePeople();

        var man = race.scenario.FigureOf(scene.Competitor!);
        // Counts only those in his own file, at nearly the same offset; the second file rides
        // beside him.
        Assert.Equal(inFront, scene.LeadOuts.Select(race.scenario.FigureOf).Count(
            figure => figure.Distance > man.Distance + Figure.Length && Math.Abs(figure.offset - man.offset) < 0.31f));
    }

    /// <summary>
    /// The finish pays fifteen places: with fourteen riders ahead one is left and a zone opens,
    /// with fifteen ahead none does. On the earlier screen a single rider gets no zone even when
    /// every place is free.
    /// </summary>
    [Theory]
    [InlineData(Earlier, 0, 1, false)]
    [InlineData(Earlier, 0, 2, true)]
    [InlineData(Simulator, 0, 1, true)]
    [InlineData(Earlier, 14, 2, true)]
    [InlineData(Simulator, 15, 1, false)]
    public void A_finish_is_raced_in_a_zone_while_it_has_places(Simulation simulation, int ahead, int yours, bool inZone)
    {
        var race = Quiet(simulation, km: 10);
        var mine = race.myTeam[..yours];
        var others = race.raceRiders.Except(mine).ToList();
        Place(race, bunch: 1000, [.. mine.Select(rider => (rider, 7000f)), .. others[..ahead].Select(rider => (rider, 9000f))]);
        var inAZone = false;
        race.RaceUntil(() =>
        {
            // The choice is there only for a while, so the answer is gathered over the whole run.
            inAZone |= race.scenario.Choice?.Riders.Contains(mine[0]) ?? false;
            return mine[0].Finished;
        });

        Assert.Equal(inZone, inAZone);
        // Raced or not, the player's riders come in directly after those who were ahead.
        Assert.Equal(mine.ToHashSet(), race.finishedRiders[ahead..].ToHashSet());
    }

    [Fact]
    public void In_the_simulator_a_break_stays_ahead_and_the_players_group_is_given_no_time()
    {
        var race = Quiet(Simulator, km: 10);
        var away = Rivals(race)[0];
        Place(race, bunch: 5000, (away, 5300));
        var start = away.TotalTime;
        race.RaceToTheEnd();

        const float speed = 0.7f * 0.8f * 14;
        Assert.Same(away, race.finishedRiders[0]);
        // 4700 m at 7.84 metres a second take about 599 seconds, and the bunch needs about 638 for
        // its 5000 m. Up to ten seconds more are allowed, and none less.
        Assert.InRange(away.TotalTime - start - 4700 / speed, 0, 10);
        Assert.InRange(race.myTeam[0].TotalTime - start - 5000 / speed, 0, 10);
    }

    [Fact]
    public void In_the_simulator_the_gap_to_a_winner_who_was_booked_early_stays_true_up_to_the_line()
    {
        var race = Quiet(Simulator, km: 10);
        var rival = Rivals(race)[0];
        Place(race, bunch: 8000, [.. race.myTeam.Select(rider => (rider, 8400f))]);
        // By now the player's club, 400 m ahead, is past the line at 10,000 m while this rival is
        // still riding.
        race.RaceUntil(() => rival.Position > 9900);

        // 400 m at 7.84 metres a second are about 51 seconds, so a gap from 40 to 53 is accepted.
        Assert.InRange(race.GroupOf(rival).TimeFromFirst - 400 / (0.7f * 0.8f * 14), -11, 2);
    }

    [Theory]
    [InlineData(Earlier)]
    [InlineData(Simulator)]
    public void An_attacker_takes_the_points_on_his_way_and_finishes(Simulation simulation)
    {
        var race = Quiet(simulation, km: 10, slope: 0, (9, PointTypes.Sprint));
        var rival = Rivals(race)[0];
        Place(race, bunch: 2000, (rival, 8300));
        race.PrepareAttackInGroup(rival, 0.9f);
        race.RaceUntil(() => rival.Finished);

        Assert.Equal((rival, rival), (race.points[0].passedPeople[0], race.finishedRiders[0]));
    }

    [Fact]
    public void Of_two_groups_that_arrive_in_one_tick_the_second_waits()
    {
        var race = Quiet(Earlier, km: 10);
        var pair = race.myTeam[..2];
        // Both groups are so near the line that they can reach it together.
        Place(race, bunch: 9510, (pair[0], 9800), (pair[1], 9799));
        race.Watch(3);
        // The choice may hold only the pair; riders of the bunch mixed into it would race for
        // places that are not yet theirs.
        Assert.Equal(pair.ToHashSet(), race.scenario.Choice!.Riders.ToHashSet());
        Assert.Empty(race.finishedRiders);

        race.RaceToTheEnd();
        Assert.Equal(pair.ToHashSet(), race.finishedRiders[..2].ToHashSet());
    }

    [Fact]
    public void A_stage_that_is_left_in_its_finish_zone_keeps_its_winner()
    {
        var race = Quiet(Earlier, km: 5);
        // Stops as soon as somebody is over the line, while the finish is still being raced in its
        // zone.
        race.RaceUntil(() => race.points[^1].passedTotal > 0);
        race.ForceExitSim();

        Assert.True(race.ResultStored);
        // The stored order must be the one in which riders had passed the line.
        Assert.Equal(race.points[^1].passedPeople, race.finishedRiders);
    }

    [Theory]
    [InlineData(Earlier, true)]
    [InlineData(Simulator, false)]
    public void Only_the_earlier_screen_stores_more_than_the_result(Simulation simulation, bool more)
    {
        var race = Quiet(simulation, km: 10);
        race.RaceToTheEnd();
        race.Watch(3);

        Assert.Single(Prepared.Store.GetRaceClasification(Prepared.World.Db, Prepared.RaceCode));
        // Loads the riders afresh, so the comparison is with what was written and not with what
        // the race holds in memory.
        var stored = Prepared.Load().riderList.Find(rider => rider.RiderCode == race.myTeam[0].RiderCode)!;
        // Where only the result is stored, his condition is still the one from before the race.
        Assert.Equal(more ? race.myTeam[0].Condition : race.myTeam[0].Record.Status.Condition, stored.Status.Condition, 1e-4f);
        Assert.Equal(more, Prepared.World.Number("SELECT sum(Points) FROM Rider") > 0);
    }
}
