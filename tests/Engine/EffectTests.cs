/*
 * Checks small effects and helpers of the interface by placing them in a running game, letting
 * time pass and reading the widgets they act on. Wait moves the game's time on, and Settle lets
 * pending work finish. xUnit builds the class anew for each test, so each has its own game, which
 * Dispose ends.
 */
namespace Musette.Tests.Engine;

public sealed class EffectTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_blink_and_a_beat_go_there_and_back_and_a_stopped_blink_shows_its_first_colour()
    {
        var sign = game.Show(new Widget());
        var blink = sign.Add(new AnswerLerp(new(0, 0, 0), new(100, 0, 0), colour => sign.Ground = colour));
        sign.Add(new BeatLerp(1, 2, speed: 0.7f));
        (int Red, double Zoom) After(float seconds)
        {
            game.Wait(seconds);
            // Zoom is rounded because a sum of floats need not hit 1.7 exactly.
            return (sign.Ground.Red, Math.Round(sign.Zoom, 2));
        }

        Assert.Equal((70, 1.7), After(0.7f));
        Assert.Equal((0, 1), After(0.7f));
        // Only the blink is stopped: the colour stays at its first value while the beat goes on to
        // 1.7.
        blink.lerping = false;
        Assert.Equal((0, 1.7), After(0.7f));
    }

    [Fact]
    public void A_looping_bar_starts_again_when_it_is_full_or_shown_anew()
    {
        var bar = game.Show(new BarAnim());
        game.Wait(1.52f, 0.02f);
        Assert.Equal(0.5f, bar.Share);

        // Being shown anew must reset the share, not resume it at a half.
        bar.Active = false;
        bar.Active = true;
        Assert.Equal(0, bar.Share);
    }

    [Fact]
    public void A_group_is_numbered_and_can_be_hidden_and_shown_again()
    {
        var trees = game.Show(new Stack(new Widget(), new Widget()));
        // The namer sits outside the group it numbers, and the names are there only after Settle.
        game.App.Root.Add(new changeName(trees));
        game.Settle();
        Assert.Equal(["0", "1"], trees.Children.Select(tree => tree.Name));

        var hider = new Ocultar(trees);
        hider.OcultarArboles();
        Assert.False(trees.Active);
        // The same call undoes itself, so the number of calls decides whether the group is seen.
        hider.OcultarArboles();
        Assert.True(trees.Active);

        Assert.Same(trees.Add(new ReferencedFrom()), game.App.Root.Find<ReferencedFrom>());
    }
}
