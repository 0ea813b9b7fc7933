/*
 * Checks the life of scene objects: their timers, sequences, fixed steps, panels and what outlasts
 * a change of scene. Callbacks write to `heard` or to counters, and game.Wait moves the clock, so
 * the tests decide exactly how much time passes. Objects added through InScene hang from the root
 * and end with the scene, while those handed to App.Keep stay.
 */
using Musette.Game.Common;

namespace Musette.Tests.Engine;

public sealed class SceneTests : IDisposable
{
    readonly TestGame game = new();
    readonly List<string> heard = [];

    public void Dispose() => game.Dispose();

    SceneObject InScene() => game.App.Root.Add(new SceneObject());

    [Fact]
    public void A_change_of_scene_ends_objects_and_their_timers_but_not_what_is_kept()
    {
        game.App.AddScene(20, () => new SceneObject { Name = "Earlier" });
        game.App.AddScene(21, () => new SceneObject { Name = "Later" });
        game.App.Keep(new RunRace(1, 1)).After(1, () => heard.Add("replaced"));
        // Keeping a second object of the same type replaces the first, whose timer must end with
        // it.
        game.App.Keep(new RunRace(2, 3)).After(1, () => heard.Add("kept"));
        InScene().Add(new SceneObject()).After(1, () => heard.Add("left behind"));

        game.App.LoadScene(20);
        // The second request comes before a frame has run, and the first one wins: "Earlier" is
        // found and "Later" is not.
        game.App.LoadScene(21);
        game.Wait(2);

        Assert.Equal(["kept"], heard);
        Assert.Equal(2, game.App.Kept<RunRace>()!.race);
        Assert.NotNull(game.App.Root.Find("Earlier"));
        Assert.Null(game.App.Root.Find("Later"));
    }

    [Fact]
    public void A_sequence_runs_to_its_first_wait_at_once_and_can_be_cancelled()
    {
        IEnumerable<float> Steps()
        {
            heard.Add("a");
            yield return 1;
            heard.Add("b");
            yield return 1;
            heard.Add("c");
        }

        // An iterator runs nothing until it is advanced, so "a" in the list proves that Run itself
        // takes the first step.
        var running = InScene().Run(Steps());
        Assert.Equal(["a"], heard);
        game.Wait(0.9f);
        Assert.Equal(["a"], heard);
        game.Wait(0.1f);
        // The second wait has begun, so cancelling must keep "c" from ever coming.
        running.Cancel();
        game.Wait(5);
        Assert.Equal(["a", "b"], heard);
    }

    [Theory]
    [InlineData(1 / 144f)]
    [InlineData(1 / 60f)]
    [InlineData(0.1f)]
    public void Fixed_steps_and_repeats_keep_time_at_any_frame_rate(float frame)
    {
        var (steps, ticks) = (0, 0);
        var owner = InScene();
        owner.EveryFixedStep(() => steps++);
        // Ticks fall at 0.1, 1.1 and so on to 9.1, ten in all. The offset keeps them clear of the
        // end at 10 seconds, where rounding of the frame times could add or lose one.
        owner.Every(1, () => ticks++, first: 0.1f);

        game.Wait(10, frame);
        // 500 steps in 10 seconds are 50 a second: five in a frame of 0.1, but fewer than one per
        // frame at 144 frames.
        Assert.Equal((500, 10), (steps, ticks));

        owner.Active = false;
        game.Wait(1, frame);
        Assert.Equal(500, steps);
    }

    [Fact]
    public void A_failing_timer_is_logged_and_told_and_the_others_go_on()
    {
        var owner = InScene();
        owner.After(1, () => throw new StorageException(StorageFault.DiskFull, "Slot1.DB", new IOException("no space left")));
        owner.After(1, () => heard.Add("next"));

        game.ExpectErrors("Slot1.DB: DiskFull").Wait(2);

        Assert.Equal(["next"], heard);
        // The inline `s` option lets the dot cross line ends, as the inner exception may stand on
        // a later line.
        Assert.Matches("StorageException: (?s:.*)IOException: no space left", Assert.Single(game.Log.Errors));
        Assert.True(game.Shows("disk is full"));
    }

    [Fact]
    public void A_panel_that_is_opened_while_it_closes_stays_open_and_a_closing_one_is_deaf()
    {
        var panel = game.Show(new Panel(new Button("Go", () => heard.Add("pressed")).Named("Go")));
        panel.Open();
        var button = game.Settle().Find("Go");

        panel.Close();
        // Short enough to catch the panel halfway through closing, when it is still there but must
        // not be hit.
        game.Wait(0.2f);
        Assert.Null(game.App.Root.At(button.Bounds.Middle));
        panel.Open();
        game.Wait(2).Press("Go");

        Assert.Equal((true, 1f), (panel.Active, panel.Opacity));
        Assert.Equal(["pressed"], heard);
    }
}
