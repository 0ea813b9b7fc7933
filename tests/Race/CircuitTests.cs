/*
 * Checks the road that Circuit builds from a race profile: where goals lie, how it bends and
 * climbs, how tiles come and go, and how a loop repeats. Profile supplies the points, and a
 * circuit is made either from a seed, which gives a winding road, or from a list of tiles. A tile
 * is 50 units long with 12 waypoints and stands for the 500 metres between two profile points;
 * many of the expected numbers follow from that.
 */
using System.Numerics;
using Musette.Game.Race;
using static Musette.Game.Race.TileKind;

namespace Musette.Tests.Race;

public sealed class CircuitTests
{
    /// <summary>
    /// Points lie half a kilometre apart, so Profile(100) runs from km 0 to km 49.5. The ends
    /// become Start and Finish, and the height is 100 unless a function is given.
    /// </summary>
    public static List<RaceItem> Profile(int points, Func<int, int>? height = null, Func<int, int>? environment = null) =>
    [
        .. Enumerable.Range(0, points).Select(point => new RaceItem
        {
            Km = point / 2f,
            Height = height?.Invoke(point) ?? 100,
            Type = point == 0 ? PointTypes.Start : point == points - 1 ? PointTypes.Finish : PointTypes.Plain,
            Environment = environment?.Invoke(point) ?? 0,
        })
    ];

    [Fact]
    public void Goals_lie_at_their_own_profile_points_and_the_finish_after_the_last()
    {
        var profile = Profile(100);
        (profile[20].Type, profile[30].Type, profile[40].Type) = (PointTypes.Sprint, 9, PointTypes.Climb1);
        var circuit = new Circuit(profile, new(1));

        // Twelve waypoints a tile put point 20 at waypoint 240. The finish, point 99, lies at 1200
        // instead of 1188, one tile further on, yet its Metres still read 49,500.
        Assert.Equal([new(20, 240), new(30, 360), new(40, 480), new Goal(99, 1200)], circuit.Goals);
        Assert.Equal((480, -1), (circuit.GoalWaypoint(40), circuit.GoalWaypoint(41)));
        Assert.Equal(12 * 103, circuit.Waypoints.Count);
        Assert.Equal((332, 10_000, 49_500), (circuit.Waypoints[8].Metres, circuit.Waypoints[240].Metres, circuit.Waypoints[1200].Metres));
    }

    [Fact]
    public void The_road_winds_without_a_kink_and_never_comes_back_to_itself()
    {
        for (var seed = 0; seed < 20; seed++)
        {
            var circuit = new Circuit(Profile(200), new(seed));
            var poses = circuit.Waypoints.ConvertAll(waypoint => circuit.At(waypoint.Distance));
            Assert.Contains(poses, pose => MathF.Abs(pose.Heading) > 1);
            foreach (var (from, to) in poses.Zip(poses.Skip(1)))
                Assert.True(Vector3.Distance(from.Beside(0, ahead: Circuit.WaypointSpacing), to.Position) < 0.15f);

            var tiles = poses.Chunk(Circuit.WaypointsPerTile).Select(tile => tile[0].Position).ToList();
            // Skipping index + 4 leaves out the tile itself and the next three, which are near
            // simply because the road is continuous.
            foreach (var (index, tile) in tiles.Index())
                Assert.DoesNotContain(tiles.Skip(index + 4), later => Vector3.Distance(tile, later) < 120);
        }
    }

    [Fact]
    public void The_road_climbs_and_falls_with_the_profile()
    {
        var circuit = new Circuit(Profile(40, point => 1000 - 40 * Math.Abs(point - 20)), new(1));

        Assert.Equal(600, circuit.AltitudeAt(10 * Circuit.TileLength), 0.1);
        // Heights are scaled by one eighth: 40 a point becomes 5 units over a 50-unit tile, a
        // gradient of 0.1.
        Assert.Equal(0.1, circuit.At(500).Gradient, 0.001);
        Assert.Equal(0, circuit.At(1000).Gradient, 0.001);
        Assert.Equal(-0.1, circuit.At(1500).Gradient, 0.001);
    }

    [Fact]
    public void A_stretch_lies_at_its_own_points_and_runs_straight_on_at_both_ends()
    {
        var profile = Profile(100, point => 100 + 8 * point);
        profile[10].Type = profile[42].Type = PointTypes.Sprint;
        var stretch = new Circuit(profile, [RoadRightExtreme, RoadUp, RoadRightExtreme], 40, Circuit.Banners(profile, 40));

        Assert.Equal(new(0, 40, 0), stretch.At(2000).Position);
        Assert.Equal(new(0, 30, -500), stretch.At(1500).Position);
        Assert.Equal(MathF.PI / 2, stretch.At(3000).Heading, 0.001);
        // Point 42 lies 42 × 50 = 2100 units along. The sprint at point 10 comes before the
        // stretch, which starts at point 40, so a single goal remains.
        Assert.Equal(new Waypoint(2100, 21_000), stretch.Waypoints[Assert.Single(stretch.Goals).Waypoint]);
        Assert.False(stretch.HasStart || stretch.HasFinish);
    }

    [Fact]
    public void A_road_grows_and_shrinks_tile_by_tile()
    {
        var road = new Circuit(Profile(10), []);
        road.RemoveTile();
        Assert.Equal(new(0, 0, 70), road.At(70).Position);

        Array.ForEach([RoadLeftHard, RoadRightExtreme], road.CreateTile);
        road.RemoveTile();
        road.CreateTile(RoadLeftEasy);

        Assert.Equal([RoadLeftHard, RoadLeftEasy], road.Kinds);
        Assert.Equal((24, 100), (road.Waypoints.Count, road.Length));
        Assert.Equal(-48, float.RadiansToDegrees(road.At(100).Heading), 0.01);
    }

    [Fact]
    public void A_loop_is_the_same_on_every_lap_and_only_a_road_that_meets_itself_closes()
    {
        // Two extreme right turns make a quarter circle, so this half turns by 180 degrees and the
        // list must be doubled to come round to its start. The 12 tiles then give a lap of 600
        // units.
        TileKind[] half = [RoadStraight, RoadRightExtreme, RoadRightExtreme, RoadUp, RoadRightExtreme, RoadRightExtreme];
        var profile = Profile(12, point => 100 + 8 * point, point => point % 7);
        var loop = new Circuit(profile, [.. half, .. half]).CloseLoop();

        foreach (var lap in new[] { -600, 600, 1800 })
        {
            Assert.True(Vector3.Distance(loop.Place(130, 2), loop.Place(130 + lap, 2)) < 0.01f);
            Assert.Same(profile[2], loop.PointAt(130 + lap));
        }
        Assert.True(Vector3.Distance(loop.Place(599.9f, 2), loop.Place(600.1f, 2)) < 0.25f);
        Assert.Throws<InvalidOperationException>(() => new Circuit(profile, half).CloseLoop());
    }

    [Fact]
    public void An_offset_to_the_left_is_seen_on_the_left()
    {
        var circuit = new Circuit(Profile(40), new(1));
        var camera = new Camera3D(circuit.Place(700, 0) + Vector3.UnitY, circuit.Place(710, 0), 60);

        Assert.True(camera.OnScreen(circuit.Place(710, 3), 1)!.Value.X < 0.4f);
        Assert.Null(camera.OnScreen(circuit.Place(690, 0), 1));
    }
}
