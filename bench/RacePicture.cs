/*
 * Open lays the road and builds the race and its view. FirstPicture is measured from there, at the
 * start, and makes a new view each time. Frame has a longer setup, which rides to the finish,
 * checks the memory on the way and prints what a frame consists of.
 */
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Bench;

/// <summary>The 3D view of 128 riders on a road of 200 km, before the graphics driver gets it.</summary>
public class RacePicture
{
    const float FrameSeconds = RaceCore.StepSeconds;
    const int MostMegabytes = 350;

    readonly Typesetter type = new(Path.Combine(Folders.Delivered, "fonts"), new MemoryLog());
    readonly DrawList draws = new();
    PreparedRace stage = null!;
    RaceControllerV2 race = null!;
    RaceView view = null!;

    [GlobalSetup]
    public void Open()
    {
        stage = new();
        stage.LayRoad(km: 200, slope: 0, (30, PointTypes.Sprint), (100, PointTypes.Climb3), (170, PointTypes.Climb1));
        // Changes the surroundings every 4 km through the values 0 to 6: km 24 gets 6, and km 28
        // gets 0 again.
        stage.World.Run($"UPDATE X{stage.RaceCode} SET Environment = CAST(Km / 4 AS INTEGER) % 7");
        race = stage.Open();
        view = new(race, type);
    }

    /// <summary>Watches the whole stage, and stops in the crowd of the finishing straight, which is the most there is to draw.</summary>
    [GlobalSetup(Target = nameof(Frame))]
    public void RideToTheFinish()
    {
        Open();
        var (steps, most) = (0, 0L);
        race.RaceUntil(() =>
        {
            // Every second call passes the time of two steps, so the view keeps pace with the race
            // at half the updates.
            if (++steps % 2 == 0)
                view.Update(2 * FrameSeconds);
            if (steps % 1000 == 0)
                most = Math.Max(most, Environment.WorkingSet >> 20);
            // Distance is in units, not metres, so the 200 km are converted; the ride stops 30
            // units short of the end.
            return race.scenario.Followed.Distance > 200_000 / Circuit.MetresPerUnit - 30;
        });
        Console.WriteLine(FormattableString.Invariant($"Memory in a race: {most} MB, at most {MostMegabytes} MB"));
        // Fills the draw list, which the counts below read.
        Frame();
        var calls = new[] { draws.Seen, draws.NearShadows, draws.FarShadows }.SelectMany(pass => pass.Calls).ToList();
        // Three vertices make a triangle: a mesh of 300 vertices drawn 10 times counts as 1000.
        var triangles = calls.Sum(call => call.Count * call.Mesh.Vertices.Length / 3);
        Console.WriteLine(FormattableString.Invariant($"A frame with its shadows: {calls.Count} draw calls, {triangles} triangles"));
        if (most > MostMegabytes)
            throw new InsufficientMemoryException("The race takes more memory than it may.");
    }

    [GlobalCleanup]
    public void Remove() => stage.Dispose();

    [Benchmark, AtMost(1)]
    public int Frame()
    {
        view.Update(FrameSeconds);
        draws.Gather(view.View);
        return draws.Instances.Length;
    }

    [Benchmark, AtMost(250)]
    public RaceView FirstPicture() => new(race, type);
}
