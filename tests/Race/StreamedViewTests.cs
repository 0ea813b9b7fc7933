/*
 * Checks the roads that StreamedRoad lays from a stage profile, and which riders have a figure on
 * them while a race is watched. The road tests build stretches straight from a profile and look at
 * tiles, waypoints and goals. The camera tests open a race, put riders at chosen positions and
 * read the scenario: OnRoad for the figures present and Cuts for the jumps of the camera. These
 * readings depend on what was shown before, so the order of the steps within a test matters.
 */
using Musette.Game.Race;
using static Musette.Game.Race.Simulation;
using static Musette.Game.Race.TileKind;

namespace Musette.Tests.Race;

public class StreamedViewTests : RaceTest
{
    [Fact]
    public void No_stretch_turns_back_and_each_ends_in_the_one_finish()
    {
        var profile = CircuitTests.Profile(200);
        profile.ForEach(point => point.Slope = 7);
        // A sprint on the way must not add a goal of its own; the Single below would fail on a
        // second one.
        profile[150].Type = PointTypes.Sprint;
        // Both ends of the profile are tried, where a stretch has hardly any road before or behind
        // its point.
        foreach (var point in new[] { 0, 1, 2, 100, 197, 198, 199 })
        {
            foreach (var road in new[] { StreamedRoad.Stretch(profile, point, new(point)), StreamedRoad.MakeRoadXP(profile, new(point)) })
            {
                // The limit is just over a quarter turn either way, so no waypoint heads back
                // towards the start.
                Assert.All(road.Waypoints, waypoint => Assert.InRange(road.At(waypoint.Distance).Heading, -1.571f, 1.571f));
                // 199 is the last index of the 200 points, so the line lies at the same distance
                // whichever point the stretch was made for.
                Assert.Equal(199 * Circuit.TileLength, road.Waypoints[Assert.Single(road.Goals).Waypoint].Distance, 0.01f);
            }
            Assert.Equal(point == 0, StreamedRoad.Stretch(profile, point, new(1)).HasStart);
        }
    }

    [Fact]
    public void The_simulators_road_has_a_lead_in_and_surroundings_of_its_own()
    {
        var profile = CircuitTests.Profile(200);
        var road = StreamedRoad.MakeRoadXP(profile, new(1));

        // 200 points give 205 tiles, the extra five being the lead-in.
        Assert.Equal((205, true), (road.Kinds.Count(), road.HasStart));
        Assert.Equal([1, 2, 3, 4, 5], road.Profile.Select(point => point.Environment).Distinct().Order());
        // The surroundings belong to the road's own profile; the one passed in must keep its
        // zeros.
        Assert.All(profile, point => Assert.Equal(0, point.Environment));
    }

    /// <summary>
    /// The last two numbers are tile kinds: the gentlest and the sharpest bend expected on that
    /// slope.
    /// </summary>
    [Theory]
    [InlineData(-6, 4, 11)]
    [InlineData(2, 1, 9)]
    [InlineData(5, 3, 9)]
    [InlineData(6, 8, 11)]
    public void Bends_follow_the_slope(int slope, int gentlest, int sharpest)
    {
        var profile = CircuitTests.Profile(600);
        profile.ForEach(point => point.Slope = slope);
        // One steeper point near the end gives a change up at tile 590 and a change back down at
        // 591, behind the range in which the bends are measured.
        profile[590].Slope += 2;
        var kinds = StreamedRoad.Stretch(profile, 0, new(1)).Kinds.ToList();

        Assert.Equal([TileKind.Start, RoadStraight, RoadStraight, RoadUp, RoadDown], [.. kinds[..3], .. kinds[590..592]]);
        Assert.Equal(sharpest, (int)kinds[3..590].Max());
        // An odd kind may also appear as the even one below it: 3 allows 2 or 3 and 1 allows 0 or
        // 1, while 4 allows only 4.
        Assert.InRange((int)kinds[3..590].Min(), gentlest - gentlest % 2, gentlest);
    }

    [Fact]
    public void A_zone_is_laid_by_its_points_slope_and_surroundings_with_the_line_at_waypoint_60()
    {
        var profile = CircuitTests.Profile(40, environment: point => point % 7);
        profile[3].Slope = 10;
        var zone = StreamedRoad.MakeSpecial(profile, 3);

        Assert.Equal([12, 8, 9, 10, 10, 11, 11], zone.Kinds.Cast<int>());
        Assert.Equal(3 * Circuit.TileLength, zone.Waypoints[zone.GoalWaypoint(3)].Distance, 0.01f);
        Assert.Equal((60, false), (zone.GoalWaypoint(3), zone.HasFinish));
        // The surroundings of point 3 hold from waypoint 24 onward; the waypoints before that are
        // not checked.
        Assert.All(zone.Waypoints.Skip(24), waypoint => Assert.Equal(3, zone.PointAt(waypoint.Distance).Environment));
        // Point 2 still has its own surroundings, so laying the zone left the caller's profile
        // alone.
        Assert.Equal(2, profile[2].Environment);
    }

    [Theory]
    [InlineData(Earlier, true)]
    [InlineData(Simulator, false)]
    public void Figures_leave_beyond_800_metres_and_only_the_earlier_screen_adds_them_within_750(Simulation simulation, bool adds)
    {
        var race = Quiet(simulation);
        var rival = Rivals(race)[0];
        // Each call moves the same race on, so an answer depends on the distances tried before it.
        bool ShownAt(float ahead)
        {
            Place(race, race.rider3D.Position, (rival, race.rider3D.Position + ahead));
            race.Watch(1);
            return race.scenario.OnRoad.Contains(race.scenario.FigureOf(rival));
        }

        // At 780 the rival still has the figure he began with, and at 820 he loses it. Back at 780
        // he is too far off to be added again; at 720 the earlier screen adds him and the
        // simulator does not.
        Assert.Equal([true, false, false, adds], new float[] { 780, 820, 780, 720 }.Select(ShownAt));
        Assert.Equal(1, race.scenario.Cuts);
    }

    [Theory]
    [InlineData(Earlier, false)]
    [InlineData(Simulator, true)]
    public void The_camera_cuts_only_to_a_rider_who_has_no_figure(Simulation simulation, bool sameRoad)
    {
        var race = Quiet(simulation);
        var (near, far, road) = (race.myTeam[0], race.myTeam[1], race.scenario.Circuit);
        Place(race, bunch: 100, (near, 500), (far, 9000));
        race.Watch(2);
        race.SelectRider(near);
        // The near rider already has a figure, so choosing him adds no cut to the first one.
        Assert.Equal(1, race.scenario.Cuts);

        race.SelectRider(far);
        // Both simulations cut to the far rider, but the earlier one lays a new road for him while
        // the simulator stays on its own.
        Assert.Equal((2, sameRoad), (race.scenario.Cuts, race.scenario.Circuit == road));
        Assert.Equal(far.Position / Circuit.MetresPerUnit, Assert.Single(race.scenario.OnRoad).Distance, 10f);

        ((RaceController)race).scenario.SwitchGroup();
        // Switching counts as a cut even though it ends at the same lone rider.
        Assert.Equal((3, far), (race.scenario.Cuts, Assert.Single(race.scenario.OnRoad).Rider));
    }

    [Fact]
    public void After_a_finish_the_camera_goes_to_the_next_own_rider_and_with_the_last_one_to_the_line()
    {
        var race = Quiet(Earlier);
        var mine = race.myTeam;
        // The own riders come in one by one, 900 metres apart, with the bunch far behind, so the
        // camera has a next rider to go to each time.
        Place(race, bunch: 100, [.. mine.Select((rider, ahead) => (rider, 39_000f - 900 * ahead))]);
        race.SelectRider(mine[0]);
        race.RaceUntil(() => mine[0].Finished);
        Assert.Equal((mine[1], true), (race.rider3D, race.scenario.Followed.Shown));

        race.RaceUntil(() => race.ShowsFinish);
        Assert.False(race.NothingToWatch);
        race.RaceUntil(() => race.NothingToWatch);
        // Only the own riders are in, in the order they were placed: the watching ends without
        // waiting for the bunch.
        Assert.Equal(mine, race.finishedRiders);
        Assert.True(race.scenario.Followed.Distance > race.scenario.LastLine);
    }

    [Theory]
    [InlineData(Earlier)]
    [InlineData(Simulator)]
    public void Where_the_player_looks_does_not_change_the_result(Simulation simulation)
    {
        using var prepared = new PreparedRace(StageTypes.MidMountain, clubs: 4);
        prepared.LayRoad(40, 4, (15, PointTypes.Sprint));
        // Both races open with the same seed, and the choices of the camera come from separate
        // dice.
        var (still, roaming, whim) = (prepared.OpenAs(simulation), prepared.OpenAs(simulation), new Dice(3));
        Array.Fill(still.myTeam[0].Multipliers, 0.4f);
        // Both races need the same change, or the results would differ for a reason other than the
        // camera.
        Array.Fill(roaming.myTeam[0].Multipliers, 0.4f);
        roaming.Ticked += () =>
        {
            roaming.SelectRider(whim.Pick(roaming.myTeam));
            roaming.YouCloseMyTralala();
        };
        still.RaceToTheEnd();
        roaming.RaceToTheEnd();

        // Without more cuts than in the still race the comparison below would prove nothing.
        Assert.True(roaming.scenario.Cuts > still.scenario.Cuts);
        Assert.Equal(still.finishedRiders.Select(rider => rider.Result), roaming.finishedRiders.Select(rider => rider.Result));
    }
}
