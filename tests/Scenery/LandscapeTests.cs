/*
 * Builds landscapes along made-up circuits, shows them to a View3D and examines the batches of
 * meshes and instances that result, without drawing anything. The view is a field that the tests
 * fill, so a test that shows several landscapes has to clear it or tell old batches from new. Most
 * cameras stand high above the road, where a long stretch is in sight. Survey does this for a
 * whole circuit of one surrounding and climate, and Obstructs decides whether a point is in the
 * riders' way.
 */
using System.Numerics;
using Musette.Game.Race;
using Musette.Game.Scenery;
using Musette.Tests.Race;

namespace Musette.Tests.Scenery;

public sealed class LandscapeTests
{
    readonly Typesetter type = new(Path.Combine(Folders.Delivered, "fonts"), new MemoryLog());
    readonly View3D view = new();

    [Theory]
    [InlineData(0, 0)]
    [InlineData(1, -60)]
    [InlineData(2, 70)]
    [InlineData(3, 50)]
    [InlineData(4, 20)]
    [InlineData(5, 30)]
    [InlineData(9, -40)]
    public void Neither_ground_nor_scenery_stands_in_the_way_of_riders_and_cameras(int environment, int risePerPoint)
    {
        var circuit = new Circuit(CircuitTests.Profile(16, point => 1000 + risePerPoint * point, _ => environment), new(environment));
        var landscape = new Landscape(circuit, type);
        var road = Enumerable.Range(0, 300).Select(step => circuit.At(200 + step)).ToArray();
        // The offset of -1 keeps the camera from looking exactly straight down.
        view.Camera = new(road[150].Position + new Vector3(0, 200, -1), road[150].Position, 90);
        landscape.Show(view, 350, time: 0);

        var corners = 0;
        foreach (var (mesh, instances) in view.Batches.Where(batch => !batch.Key.IsBackdrop))
            foreach (var place in instances.Select(instance => instance.Place))
            {
                var middle = Vector3.Transform(mesh.Centre, place);
                // Instances far from the road are passed over as a whole, which spares the check
                // of each corner against 300 poses.
                if (!road.Any(pose => Vector3.Distance(pose.Position, middle) < mesh.Radius * 2 + 8))
                    continue;
                foreach (var corner in mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, place)).Distinct())
                {
                    corners++;
                    Assert.False(Obstructs(corner, road), $"{corner} of a mesh of {mesh.Vertices.Length} vertices");
                }
            }
        // Guards against a pass without evidence, for instance when hardly any mesh lies near the
        // road.
        Assert.True(corners > 10_000);
    }

    [Theory]
    [InlineData(Surroundings.Farmland, 2.5f, 4.5f)]
    [InlineData(Surroundings.Town, 6.5f, 11.5f)]
    public void Crowds_by_density_are_big_in_town(Surroundings surroundings, float fewestOnASpot, float mostOnASpot)
    {
        const int tiles = 8, spots = 8 * tiles;
        var circuit = new Circuit(CircuitTests.Profile(40, environment: _ => (int)surroundings), new TileKind[40]);
        var landscape = new Landscape(circuit, type) { CrowdsByDensity = true };
        view.Camera = new(new(0, 200, 999), new(0, 0, 1000), 100);
        int Things(bool withAudience)
        {
            // Without this the second count would include the instances of the first.
            view.Clear();
            landscape.HasAudience = withAudience;
            landscape.Show(view, 1000, time: 0);
            // M43 is the instance's place along Z. Eight tiles times 25 gives 200 either way, so
            // the counted stretch is 400 long and holds the 64 spots.
            return view.Batches.Values.SelectMany(batch => batch).Count(thing => Math.Abs(thing.Place.M43 - 1000) < tiles * 25);
        }

        // Everything but the audience is in both counts, so the difference divided by 64 is the
        // mean crowd on a spot.
        Assert.InRange((Things(withAudience: true) - Things(withAudience: false)) / (float)spots, fewestOnASpot, mostOnASpot);
    }

    [Fact]
    public void Side_hills_rise_clear_of_the_road_on_the_right_and_six_times_in_ten_on_the_left()
    {
        const int times = 200;
        var (landscape, dice) = (new Landscape(new(CircuitTests.Profile(40), new TileKind[40]), type), new Dice(1));
        view.Camera = new(new(0, 200, 999), new(0, 0, 1000), 100);
        landscape.Show(view, 1000, time: 0);
        // The meshes shown so far are remembered, so that the one new batch after the loop must be
        // that of the hills.
        var before = view.Batches.Keys.ToHashSet();
        for (var time = 0; time < times; time++)
            landscape.makeSideHills(20, dice);
        landscape.Show(view, 1000, time: 0);

        var (mesh, hills) = Assert.Single(view.Batches, batch => !before.Contains(batch.Key));
        Assert.Equal(times, hills.Count(hill => hill.Place.M41 is >= 40 and <= 79));
        // M41 is the sideways place, negative on the left. Six in ten of 200 would be 120, and 100
        // to 140 leaves room for chance.
        Assert.InRange(hills.Count(hill => hill.Place.M41 is >= -79 and <= -40), 0.5 * times, 0.7 * times);
        Assert.DoesNotContain(hills.SelectMany(hill => mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, hill.Place))),
            corner => Math.Abs(corner.X) < 2 * Circuit.HalfWidth);
    }

    [Fact]
    public void Scenery_is_ready_wherever_the_camera_jumps_and_is_dropped_behind_the_race()
    {
        var circuit = new Circuit(CircuitTests.Profile(200), new(3));
        var landscape = new Landscape(circuit, type);
        int PreparedFor(float tail, float head)
        {
            for (var frame = 0; frame < 1500; frame++)
                landscape.Prepare(tail, head);
            // Looks backwards at the tail, forwards at the head and forwards in the middle, so
            // both ends of the prepared stretch are put to the test.
            foreach (var (along, ahead) in new[] { (tail, -10), (head, 10), ((tail + head) / 2, 10) })
            {
                view.Camera = new(circuit.At(along).Beside(0, 3), circuit.At(along + ahead).Position, 60);
                landscape.Show(view, along, time: 0);
            }
            return landscape.Pieces;
        }

        var early = PreparedFor(0, 600);
        var late = PreparedFor(8000, 8600);

        Assert.Equal(0, landscape.BuiltOnSight);
        // Both stretches are 600 long and need a similar number of pieces. If those of the first
        // were kept, the second count would be about twice as high.
        Assert.InRange(late, early / 2, early * 3 / 2);
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(35, true)]
    [InlineData(-35, true)]
    public void A_steep_road_runs_between_a_valley_and_a_slope(int risePerPoint, bool steep)
    {
        var circuit = Survey(Surroundings.Farmland, Climate.Temperate, risePerPoint);
        var road = circuit.At(1000);
        // Ground is recognised by its traits: large, casting no shadow and not part of the
        // backdrop. Its vertices are used as they are, without an instance's place.
        var ground = view.Batches.Keys.Where(mesh => mesh is { CastsShadow: false, IsBackdrop: false, Radius: > 60 })
            .SelectMany(mesh => mesh.Vertices).Select(vertex => vertex.Position).ToList();
        // Takes the ground corner nearest in plan, with height left out of the search, and returns
        // its height relative to the road.
        float RiseAt(float right) => ground.MinBy(corner => ((corner - road.Beside(right)) with { Y = 0 }).Length()).Y - road.Position.Y;

        float[] sides = [RiseAt(-45), RiseAt(45)];

        // Only the lowest and highest side count, so the valley may lie on either hand.
        Assert.Equal((steep, steep), (sides.Min() < -10, sides.Max() > 10));
    }

    [Fact]
    public void The_road_to_a_summit_finish_climbs_up_to_the_line()
    {
        var circuit = new Circuit(CircuitTests.Profile(16, point => 1000 + 40 * point, _ => 0), new(1));
        var line = circuit.Waypoints[circuit.FinishWaypoint].Distance;

        // The slope 25 before the line still equals that far down the climb, so it does not ease
        // off early. Just beyond the line the road is level.
        Assert.Equal(circuit.At(400).Gradient, circuit.At(line - 25).Gradient, 0.001);
        Assert.Equal(0, circuit.At(line + 25).Gradient, 0.001);
    }

    [Fact]
    public void No_spruce_grows_in_Malaysia_and_no_lavender_in_Oman()
    {
        static Climate Of(string country) => Climate.Of(Musette.Worlds.Country.Of(country).Code);
        // Lavender is known by its tint alone: red above green and blue more than 30 above green,
        // such as 150, 120, 190.
        bool ShowsLavender() => view.Batches.Values.SelectMany(batch => batch)
            .Any(thing => thing.First is { Green: > 100 } tint && tint.Red > tint.Green && tint.Blue > tint.Green + 30);

        Survey(Surroundings.Forest, Of("AT"));
        // In the Austrian forest the mesh with the most instances is taken to be the spruce.
        var spruce = view.Batches.MaxBy(batch => batch.Value.Count).Key;
        Survey(Surroundings.Forest, Of("MY"));
        Assert.Empty(view.Batches.GetValueOrDefault(spruce) ?? []);

        Survey(Surroundings.Dryland, Of("FR"));
        // Finding lavender in France first shows that the tint test works, which gives its absence
        // in Oman a meaning.
        Assert.True(ShowsLavender());
        Survey(Surroundings.Dryland, Of("OM"));
        Assert.False(ShowsLavender());
    }

    /// <summary>Fills the view with what is seen from high over the middle of a road.</summary>
    Circuit Survey(Surroundings around, Climate climate, int risePerPoint = 0)
    {
        // Heights turn around point 20, which stays at 700. With a rise of 35 they run from 0 to
        // 1365, so they do not sink below zero.
        var circuit = new Circuit(CircuitTests.Profile(40, point => 700 + risePerPoint * (point - 20), _ => (int)around), new(1));
        var middle = circuit.At(1000).Position;
        view.Clear();
        view.Camera = new(middle + new Vector3(0, 200, -1), middle, 70);
        new Landscape(circuit, type, climate).Show(view, 1000, time: 0);
        return circuit;
    }

    // Bunting and arches hang higher than this.
    static bool Obstructs(Vector3 corner, RoadPose[] road)
    {
        foreach (var pose in road)
        {
            var away = corner - pose.Position;
            // Only corners within about 5.1 in plan and 0.6 along the road are judged by this
            // pose. The poses lie 1 apart, so neighbouring slices overlap and leave no gap.
            if (away.X * away.X + away.Z * away.Z > 26 || MathF.Abs(Vector3.Dot(away, pose.Forward)) > 0.6f)
                continue;
            // The slope is taken out, so that height is measured from the road surface: at a
            // gradient of 0.1, a corner 0.5 ahead and 0.05 up counts as 0.
            var height = away.Y - pose.Gradient * Vector3.Dot(away, pose.Forward);
            if (MathF.Abs(Vector3.Dot(away, pose.Right)) < Circuit.HalfWidth - 0.1f && height is > 0.04f and < 3.9f)
                return true;
        }
        return false;
    }
}
