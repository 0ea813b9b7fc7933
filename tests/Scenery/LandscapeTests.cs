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
        view.Camera = new(road[150].Position + new Vector3(0, 200, -1), road[150].Position, 90);
        landscape.Show(view, 350, time: 0);

        var corners = 0;
        foreach (var (mesh, instances) in view.Batches.Where(batch => !batch.Key.IsBackdrop))
            foreach (var place in instances.Select(instance => instance.Place))
            {
                var middle = Vector3.Transform(mesh.Centre, place);
                if (!road.Any(pose => Vector3.Distance(pose.Position, middle) < mesh.Radius * 2 + 8))
                    continue;
                foreach (var corner in mesh.Vertices.Select(vertex => Vector3.Transform(vertex.Position, place)).Distinct())
                {
                    corners++;
                    Assert.False(Obstructs(corner, road), $"{corner} of a mesh of {mesh.Vertices.Length} vertices");
                }
            }
        Assert.True(corners > 10_000);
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
        Assert.InRange(late, early / 2, early * 3 / 2);
    }

    // Bunting and arches hang higher than this.
    static bool Obstructs(Vector3 corner, RoadPose[] road)
    {
        foreach (var pose in road)
        {
            var away = corner - pose.Position;
            if (away.X * away.X + away.Z * away.Z > 26 || MathF.Abs(Vector3.Dot(away, pose.Forward)) > 0.6f)
                continue;
            var height = away.Y - pose.Gradient * Vector3.Dot(away, pose.Forward);
            if (MathF.Abs(Vector3.Dot(away, pose.Right)) < Circuit.HalfWidth - 0.1f && height is > 0.04f and < 3.9f)
                return true;
        }
        return false;
    }
}
