/*
 * Plays sprints, climbs and finishes in the career's race, where riders have a place in the race
 * and also a figure on the road that races for the line. Each test starts from Quiet, usually
 * moves a few riders ahead with Place, and runs until a point is passed or the race is over. Then
 * it compares who passed, in what order, with what points and at what time. Several tests change a
 * figure's distance or pace directly, to bring about a meeting of groups that would otherwise
 * depend on luck. There are sixteen riders, eight in each club.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class ScoringPointTests : RaceTest
{
    [Fact]
    public void TheRaceWaitsForThePlayersChoiceAndHisTrainWinsTheSprint()
    {
        var race = Quiet(marks: (6, PointTypes.Sprint));
        race.SelectRider(race.myTeam[0]);
        race.RaceUntil(() => race.raceStatus == RaceStatus.Halted);
        var (scene, where) = (race.scenario.Choice!, race.scenario.Followed.Distance);
        // Without a competitor this must not start anything: ten seconds later the race is still
        // halted and the figures are where they were.
        race.CreatePeople();
        race.Watch(10);
        Assert.Equal((RaceStatus.Halted, where, null), (race.raceStatus, race.scenario.Followed.Distance, race.Selection));

        scene.Compete(scene.Candidates[0]);
        // Replaces the choice made just before: the last candidate competes, and the other seven
        // of the club lead him out.
        race.LaunchBest();
        var competitor = scene.Candidates[^1];
        Assert.Equal((competitor, true, 7), (race.rider3D, race.scenario.CameraInFront, scene.LeadOuts.Count));

        race.RaceUntil(() => !race.scenario.special);
        // The table has one place fewer than there are riders, so the last one gets 0.
        Assert.Equal(RaceTables.SS.Append(0), scene.Point.passedPeople.Select(rider => rider.Points));
        Assert.Same(competitor, scene.Point.passedPeople[0]);
        Assert.Equal((null, false), (race.scenario.Overlay, race.scenario.CameraInFront));
    }

    [Fact]
    public void ABreakWithoutThePlayerTakesAClimbWithoutAHalt()
    {
        var race = Quiet(marks: (6, PointTypes.Climb3));
        var away = Rivals(race)[..3];
        // Twice the strength of the others, so that the three surely stay away as far as the
        // climb.
        away.ForEach(rider => Array.Fill(rider.Multipliers, 1.6f));
        race.PrepareAttackInGroup(away[0], 0.8f);
        away[1..].ForEach(rider => rider.TakeOn(Order.EscapeWarned));
        // Checked on every tick from here on, because a short halt would leave no trace at the
        // end.
        race.Ticked += () => Assert.NotEqual(RaceStatus.Halted, race.raceStatus);

        race.RaceUntil(() => race.points[0].passedTotal > 0);
        Assert.Equal(TickerAction.Climb3, race.Ticker.Messages[^1].Action);
        race.RaceUntil(() => race.points[0].passedTotal == race.raceRiders.Count);
        // A third-category climb pays two places, so the third man of the break goes without.
        Assert.Equal([2, 1, 0], away.Select(rider => rider.MountainPoints).OrderDescending());
    }

    [Fact]
    public void AGroupIsAskedAboutWhatThoseAheadLeaveItAndAlwaysAboutTheFinish()
    {
        var race = Quiet(12, 0, (5, PointTypes.Climb3), (8, PointTypes.Climb2));
        var away = Rivals(race)[..2];
        // Three groups: two rivals in front, the bunch, and two of the player's riders behind it.
        Place(race, bunch: 1000, [.. away.Select(rider => (rider, 1900f)), .. race.myTeam[..2].Select(rider => (rider, 100f))]);
        List<float> asked = [];
        race.RaceUntil(() =>
        {
            if (race.scenario.Choice is { } scene)
                asked.Add(scene.Point.Place.Km);
            return race.raceStatus == RaceStatus.Finished;
        }, RaceCore.x1);

        // The two in front take both places of the climb at km 5, so nobody is asked there. The
        // climb at km 8 still has places for the bunch but none for the pair behind. At the finish
        // both groups with the player's riders are asked.
        Assert.Equal([8, 12, 12], asked);
        Assert.Equal(away.ToHashSet(), race.points[0].passedPeople[..2].ToHashSet());
        Assert.All(race.points, point => Assert.Equal(race.raceRiders.Count, point.passedPeople.Distinct().Count()));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ABreakThatThePlayerSeesRacingForASteepClimbIsNotOvertakenByTheBunchBehindIt(bool playerInBunch)
    {
        var race = Quiet(20, 0, (8, PointTypes.Climb4));
        // Only the climb's own slope is raised and the road stays flat, so the break races slowly
        // for the line while the bunch behind keeps its pace on the flat.
        race.points[0].Place.Slope = 12;
        // Either the player has riders in both groups, or his whole club is in the break and none
        // of his riders is in the bunch.
        List<RaceRiderItem> away = [Rivals(race)[0], .. playerInBunch ? race.myTeam[..2] : race.myTeam];
        Place(race, bunch: 1000, [.. away.Select(rider => (rider, 2000f))]);
        race.RaceUntil(() => race.points[0].passedTotal >= away.Count);

        Assert.Equal(away.ToHashSet(), race.points[0].passedPeople[..away.Count].ToHashSet());
    }

    [Fact]
    public void ABreakOnASummitFinishThatEasesBeforeTheLineIsNotOvertakenByThePlayersBunch()
    {
        var race = Quiet(12, 9, (12, PointTypes.Summit1));
        // The line is less steep than the road to it, so the slope used in the race for the line
        // differs from the one the groups ride on.
        race.points[^1].Place.Slope = 5;
        var away = Rivals(race)[..3];
        Place(race, bunch: 1000, [.. away.Select(rider => (rider, 1500f))]);
        race.RaceToTheEnd();

        Assert.Equal(away.ToHashSet(), race.finishedRiders[..3].ToHashSet());
    }

    [Theory]
    [InlineData(RaceCore.x1)]
    [InlineData(RaceCore.x3)]
    public void NoPointIsMissedOnAFastDescentNorJustBeforeTheFinish(int speed)
    {
        // The points lie where one tick could jump over them: right after the start, close
        // together at 5, 5.5 and 6 km, and half a kilometre before the finish.
        var race = Quiet(
            12, -8, (0.5f, PointTypes.Sprint), (5, PointTypes.Sprint), (5.5f, 9), (6, PointTypes.Climb2), (11.5f, PointTypes.Climb4));
        race.raceRiders.ForEach(rider => Array.Fill(rider.Multipliers, 1.6f));
        race.RaceToTheEnd(speed);

        Assert.All(race.points, point => Assert.Equal(race.raceRiders.Count, point.passedPeople.Distinct().Count()));
        // Two sprints and the finish pay points. The point of type 9 adds nothing to either sum,
        // yet everybody has to pass it.
        Assert.Equal(2 * RaceTables.SS.Sum() + RaceTables.SF.Sum(), race.raceRiders.Sum(rider => rider.Points));
        // The second-category climb pays its table, and the fourth-category one a single point.
        Assert.Equal(RaceTables.M2.Sum() + 1, race.raceRiders.Sum(rider => rider.MountainPoints));
    }

    [Theory]
    [InlineData(true, SlopeClass.Climb)]
    [InlineData(false, SlopeClass.Flat)]
    public void ARaceForALineHasOneSpeedByTheLinesSlopeOrWithoutThePlayerByTheGroups(bool withPlayer, int slopeClass)
    {
        var race = Quiet(marks: (6, PointTypes.Climb3));
        var (point, rider) = (race.points[0], Rivals(race).First(rider => rider.Record.Spec != Speciality.Sprinter));
        // The road before the line and the line itself slope in opposite ways, so a speed taken
        // from the wrong one would show.
        race.Field.stageData[point.pointInDB - 1].Slope = -8;
        point.Place.Slope = 8;
        if (!withPlayer)
            Place(race, bunch: 200, (rider, 2000));
        var figure = race.scenario.FigureOf(rider);
        race.RaceUntil(() => figure.Sprinting);
        HashSet<float> speeds = [];
        // The first step is not recorded, since the sprint has only just begun in it. Recording
        // ends with the last scoring place, after which the pace need no longer hold.
        for (race.Step(); figure.Sprinting && point.HasPlacesLeft; race.Step())
            speeds.Add(figure.speed);

        var strength = withPlayer ? Kick.Following(rider, point, slopeClass) : Kick.Unaided(rider, point, slopeClass);
        // One speed in the set means that it did not change from step to step.
        Assert.Equal(strength * RaceTables.TopSpeed(slopeClass), Assert.Single(speeds));
    }

    [Fact]
    public void AFigureThatWasHeldUpOnTheRoadDoesNotCrawlToAClimbFromFarAway()
    {
        var race = Quiet(marks: (20, PointTypes.Climb3));
        race.points[0].Place.Slope = 10;
        var figure = race.scenario.FigureOf(Rivals(race)[0]);
        race.RaceUntil(() => figure.Rider.Position > 18_500);
        // Moves only the figure back, not the rider, so the two disagree about where he is.
        // Distance is in the road's own units, not in metres.
        figure.Distance -= 1000;
        race.RaceUntil(() => race.points[0].passedTotal == race.raceRiders.Count);

        Assert.Same(figure.Rider, race.points[0].passedPeople[^1]);
        // He comes last, but the race must not have carried him more than 10 km past the climb
        // before his figure gets there.
        Assert.InRange(figure.Rider.Position, 20_000, 30_000);
    }

    [Fact]
    public void WhoIsSlowToEveryClimbIsStillSeenWhereTheRaceHasHim()
    {
        var race = Quiet(30, 0, (12, PointTypes.Climb4), (17, PointTypes.Climb4), (22, PointTypes.Climb4), (27, PointTypes.Climb4));
        // Every point but the finish is a climb, so this makes all four steep.
        race.points[..^1].ForEach(climb => climb.Place.Slope = 12);
        var slowest = Rivals(race)[0];
        slowest.Multipliers[SlopeClass.Of(12)] = 0.6f;
        race.RaceUntil(() => slowest.Position > 28_500);

        // Each climb holds his figure up a little. What it loses must be made good between climbs
        // and not add up over the four, and the figure must not get ahead of the rider either.
        Assert.InRange(slowest.Position - race.scenario.FigureOf(slowest).Distance * Circuit.MetresPerUnit, 0, 800);
    }

    [Fact]
    public void ARiderSentAheadAloneKeepsHisSpeedAndPassesThePointOnce()
    {
        var race = Quiet(km: 8, marks: (4, PointTypes.Sprint));
        // The speed is noted before he is sent, as the one he has to keep.
        var (rider, speed) = (race.myTeam[0], race.myTeam[0].Speed);
        race.scenario.ActivateSprintForRider(rider);
        race.Watch(5);
        Assert.Equal((speed, FigurePose.Sprint), (race.scenario.FigureOf(rider).speed, race.scenario.FigureOf(rider).Pose));

        race.RaceToTheEnd();
        Assert.Single(race.points[0].passedPeople, rider);
    }

    [Fact]
    public void ABunchHasOneTimeAndItsWinnerSalutes()
    {
        var race = Quiet(km: 6);
        race.RaceUntil(() => race.finishedRiders.Count > 1, RaceCore.x1);
        Assert.Equal(
            [FigurePose.Salute, FigurePose.EasingOff], race.finishedRiders[..2].Select(rider => race.scenario.FigureOf(rider).Pose));
        Assert.False(race.ShowsFinish);

        race.RaceUntil(() => race.ShowsFinish, RaceCore.x1);
        Assert.Equal(RaceCore.x3, race.raceNominalSpeed);
        race.RaceToTheEnd();
        race.Watch(2);
        // Six kilometres at 0.8 × 0.7 × 14 = 7.84 metres a second take about 765 seconds, so a
        // time between 10 and 19 minutes is expected.
        Assert.Matches(@"^1\d' \d+''$", race.FinishTimeText(0));
        // A dash stands for the winner's time, which the whole bunch shares.
        Assert.All(Enumerable.Range(1, 15), place => Assert.Equal("-", race.FinishTimeText(place)));
        Assert.DoesNotContain(race.scenario.simulatedGroup, figure => figure.Shown);
    }

    [Fact]
    public void TheLastOfABreakIsNotPassedByRidersWithASlowerTime()
    {
        var race = Quiet(km: 10);
        var away = Rivals(race)[..3];
        Place(race, bunch: 200, [.. away.Select(rider => (rider, 1300f))]);
        race.RaceUntil(() => away[0].lastKM, RaceCore.x1);
        // Every pace is set, not drawn: the bunch must reach him after the first has finished, or he is simply caught.
        foreach (var rider in away)
        {
            var runs = race.scenario.FigureOf(rider).Runs;
            // Taking a run out and putting it back with another speed changes only its pace. The
            // first man gets about half the pace of his two companions, so he comes in well after
            // them.
            runs.Enqueue(runs.Dequeue() with { specialSpeed = (rider == away[0] ? 0.56f : 1.1f) * RaceTables.TopSpeed(SlopeClass.Flat) });
        }

        race.RaceUntil(() => race.finishedRiders.Count >= 3, RaceCore.x1);
        Assert.Same(away[0], race.finishedRiders[2]);
        race.RaceToTheEnd();
        // The three share one time and nobody from the bunch has it, although the bunch was close
        // behind the third.
        Assert.Equal(away.ToHashSet(), race.finishedRiders.Where(rider => rider.TotalTime == away[1].TotalTime).ToHashSet());
    }

    [Fact]
    public void WhoIsCaughtOnTheLineHasHisPlaceInTheBunchAndItsTime()
    {
        var race = Quiet(km: 10);
        var lone = Rivals(race)[0];
        Place(race, bunch: 200, (lone, 1300));
        race.RaceUntil(() => lone.lastKM, RaceCore.x1);
        var figure = race.scenario.FigureOf(lone);
        var run = figure.Runs.Dequeue();
        // Slows him almost to a standstill until two or three figures have gone past.
        figure.Runs.Enqueue(run with { specialSpeed = 1.4f });
        race.RaceUntil(() => race.scenario.OnRoad[2] == figure || race.scenario.OnRoad[3] == figure, RaceCore.x1);
        // Gives him back the pace he had, so that he finishes among the bunch instead of dropping
        // through it.
        figure.Runs.Enqueue(figure.Runs.Dequeue() with { specialSpeed = run.specialSpeed });
        race.RaceToTheEnd();

        // Neither first nor last: he keeps the place in which he crossed the line.
        Assert.InRange(race.finishedRiders.IndexOf(lone), 1, race.raceRiders.Count - 2);
        Assert.Single(race.finishedRiders.DistinctBy(rider => rider.TotalTime));
    }

    [Theory]
    [InlineData(0, PointTypes.Finish)]
    [InlineData(7, PointTypes.Summit1)]
    public void TheSprintForTheStageIsShownSlowlyWhateverTheSpeed(int slope, int finish)
    {
        var race = Quiet(6, slope, (6, finish));
        race.RaceUntil(() => race.finishedRiders.Count > 0);
        // Only the current speed drops for the sprint. The nominal one is kept, so the race can
        // return to it.
        Assert.Equal((RaceCore.x1, RaceCore.x3), (race.raceCurrentSpeed, race.raceNominalSpeed));
    }

    [Fact]
    public void ASecondGroupsHaltForTheLineDoesNotPutTheClockForward()
    {
        var race = Quiet(km: 10);
        Place(race, bunch: 200, [.. race.myTeam[..3].Select(rider => (rider, 700f))]);
        var late = Rivals(race)[0];
        var ticked = 0;
        race.RaceUntil(() =>
        {
            // Holds his time from the last look before he finished, to compare with the time he is
            // given.
            ticked = late.Finished ? ticked : late.TotalTime;
            return late.Finished;
        });

        // The figures are up to a tick behind the race, and never ahead of it.
        Assert.InRange(ticked - late.TotalTime, -1, RaceCore.x1);
    }

    [Fact]
    public void ASummitFinishCountsForPointsAndMountain()
    {
        var race = Quiet(4, 7, (4, PointTypes.Summit1));
        race.RaceToTheEnd();

        Assert.Equal(RaceTables.SF.Append(0), race.finishedRiders.Select(rider => rider.Points));
        // Those beyond the table's places have 0, and TakeWhile cuts them off before the
        // comparison.
        Assert.Equal(RaceTables.M1, race.finishedRiders.Select(rider => rider.MountainPoints).TakeWhile(won => won > 0));
    }

    [Fact]
    public void AClubsSprintersGoAtThePaceOfItsBest()
    {
        var race = Quiet();
        // Takes the best and the last of the eight rivals. ToList settles the pair before their
        // speciality is changed, since a lazy query would rank them again at each use.
        var pair = Rivals(race).OrderByDescending(race.points[^1].Rating).Where((_, ahead) => ahead is 0 or 7).ToList();
        pair.ForEach(rider => rider.Record.Spec = Speciality.Sprinter);
        var scene = new SpecialScene(1, pair, race.points[^1]);

        Assert.All(pair, rider => Assert.Equal(
            Kick.Contesting(pair[0], scene.Point, SlopeClass.Flat), scene.PartOf(rider, Kick.Contesting, Kick.Following).Strength));
    }

    [Fact]
    public void APointCanBeSettledOnPaper()
    {
        var race = Quiet(marks: (6, PointTypes.Climb3));
        race.SimulateFakeSprint(race.groupData[0], race.points[0], SlopeClass.Climb);
        race.SimulateFakeSprint(race.groupData[0], race.points[0], SlopeClass.Climb);

        Assert.Equal(race.raceRiders.OrderBy(rider => rider.Factors.MountMult), race.points[0].passedPeople);
        // Sixteen riders settled twice make 32 in the total, while the list of those who passed
        // holds each of them once.
        Assert.Equal((32, 3), (race.points[0].passedTotal, race.Ticker.Messages.Count));
    }

    /// <summary>
    /// Parts that are zero are left out, as the minutes in 3605 seconds, but 0 seconds are still
    /// written. Padding concerns only the seconds: 65 becomes 1' 05''.
    /// </summary>
    [Theory]
    [InlineData(0, false, "0''")]
    [InlineData(3605, false, "1h 5''")]
    [InlineData(3661, false, "1h 1' 1''")]
    [InlineData(65, true, "1' 05''")]
    public void TimesAreWrittenShort(int seconds, bool padded, string text) => Assert.Equal(text, RaceTime.ReturnTime(seconds, padded));
}
