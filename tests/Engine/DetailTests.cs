/*
 * Checks how the game keeps its pace on slow machines: the governor that picks a step of detail,
 * the clock that limits a stall, and the draw list that follows the chosen step. Time is
 * simulated, as Run feeds frame lengths to the governor without waiting. A higher step means a
 * coarser picture, and xUnit gives each test a fresh governor.
 */
using System.Numerics;

namespace Musette.Tests.Engine;

public sealed class DetailTests
{
    readonly DetailGovernor governor = new();

    [Theory]
    [InlineData(0, new[] { 17 })]
    [InlineData(0, new[] { 33 })]
    [InlineData(3, new[] { 220, 90, 50, 38, 30 })]
    [InlineData(6, new[] { 300 })]
    public void The_picture_gives_way_until_it_is_quick_enough_and_no_further(int step, int[] milliseconds)
    {
        Run(10, milliseconds);
        // The step is read before the further minute runs, and the 0 demands that it stays there.
        // In the third case 50 ms is still too slow, but 38 ms at step 3 will do.
        Assert.Equal((step, 0), (governor.Step, Run(60, milliseconds)));
    }

    [Fact]
    public void A_stall_costs_no_detail_and_what_a_slow_spell_cost_comes_back()
    {
        governor.Count(2);
        Assert.Equal(0, Run(1, 17));

        Run(10, 300);
        Run(20, 17);
        Assert.Equal(0, governor.Step);
    }

    [Fact]
    public void Between_a_step_that_is_too_slow_and_one_with_time_to_spare_the_picture_does_not_flicker()
    {
        Run(150, 60, 17);
        // Step 0 is too slow and step 1 quick, so the governor is tempted to swing. It may try the
        // finer step again, but only once or twice in four minutes.
        Assert.InRange(Run(240, 60, 17), 2, 4);
    }

    /// <summary>
    /// One clock counts the whole row. The lone stall of 3 seconds is worth 0.1, so 0.06 + 0.1 =
    /// 0.16, while long frames in a row count in full and add up to 1.42.
    /// </summary>
    [Theory]
    [InlineData(new[] { 0.02f, 0.02f, 3, 0.02f }, 0.16f)]
    [InlineData(new[] { 0.1f, 0.3f, 0.36f, 0.31f, 0.35f }, 1.42f)]
    public void The_game_keeps_the_time_on_a_slow_machine_and_does_not_leap_after_a_stall(float[] frames, float passed) =>
        Assert.Equal(passed, frames.Sum(new WallClock().Count), 0.001);

    [Theory]
    [InlineData(0, 3, 0)]
    [InlineData(3, 1, 1)]
    public void Only_a_coarser_picture_uses_stand_ins_and_leaves_out_what_is_small(int step, int fine, int plain)
    {
        var standIn = MeshBuilder.Make(mesh => mesh.Ball(Vector3.Zero, Vector3.One, Tint.White, 4, 2));
        var ball = MeshBuilder.Make(mesh => mesh.Ball(Vector3.Zero, Vector3.One, Tint.White)).Or(standIn, from: 20);
        var view = new View3D { Detail = Detail.Steps[step] };
        foreach (var ahead in new[] { -30, 10, 30, 500 })
            view.Add(ball, new Instance(Matrix4x4.CreateTranslation(0, 2, ahead)));

        var draws = new DrawList();
        draws.Gather(view);

        int Drawn(Mesh mesh) => draws.Seen.Calls.Where(call => call.Mesh == mesh).Sum(call => call.Count);
        Assert.Equal((fine, plain), (Drawn(ball), Drawn(standIn)));
        Assert.True(draws.Seen.Calls[0].TakesShadows);
    }

    [Fact]
    public void What_the_eye_follows_is_drawn_from_any_distance_at_every_step()
    {
        var figure = MeshBuilder.Make(mesh => mesh.Ball(Vector3.Zero, Vector3.One, Tint.White), staysInSight: true);
        var view = new View3D();
        view.Add(figure, new Instance(Matrix4x4.CreateTranslation(0, 2, 400)));
        // The list is used again for each step, so Gather has to drop the earlier calls or Single
        // would fail.
        var draws = new DrawList();
        foreach (var step in Detail.Steps)
        {
            view.Detail = step;
            draws.Gather(view);
            Assert.Equal(figure, Assert.Single(draws.Seen.Calls).Mesh);
        }
    }

    /// <summary>On a machine that takes so long for a frame at each step. Answers how often the detail changed.</summary>
    int Run(float seconds, params int[] milliseconds)
    {
        var changes = 0;
        while (seconds > 0)
        {
            var step = governor.Step;
            // The last time holds for the steps beyond the array: with five times, step 6 takes
            // the fifth. At least one is needed.
            var frame = milliseconds[Math.Min(step, milliseconds.Length - 1)] / 1000f;
            governor.Count(frame);
            seconds -= frame;
            changes += governor.Step == step ? 0 : 1;
        }
        return changes;
    }
}
