/*
 * Checks the tools that the Debug option puts on the screen: the overlay's text, its jumps between
 * scenes and the timed change of scene. The shared game has the option on but is not started, so
 * each test that uses it picks its own way in. xUnit makes a new instance for each test and
 * disposes of it afterwards, so no state passes between them.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Musette.Game.Common;
using Musette.Game.Start;

namespace Musette.Tests.Start;

public sealed class DebugToolsTests : IDisposable
{
    readonly TestGame game = new(options: new() { Debug = true });

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_player_never_sees_the_overlay()
    {
        using var plain = new TestGame().Start();
        Assert.Empty(plain.All<OnScreenDebug>());
    }

    [Fact]
    public void The_overlay_follows_the_career_into_a_race_and_folds_away()
    {
        // The store is made ready for stage 1 of race 45, which is why the overlay reads AtStage
        // 45-1 and DayButton leads to the PreRace scene.
        game.StartCareer(prepare: store => store.ReadyForStage(game.User.ToUserTeam(), raceCode: 45, stage: 1)).Wait(1).Picture("debug");
        var clock = game.Store.GetDay(1);
        Assert.Contains($"DB: {game.Store.SlotPath(1)} DAY: 40 STATUS: {clock[1]} Proximo estado: AtStage 45-1 ", Overlay);
        Assert.DoesNotContain("RACE", Overlay);

        game.Press("DayButton");
        Assert.Equal(SceneId.PreRace, game.Scene);
        Assert.Contains("RACE element race: 45, stage: 1", Overlay);
        Assert.DoesNotContain("DAY", Overlay);

        // The comparison is with the whole text, so it holds only if nothing but the button's own
        // caption is left.
        Assert.Equal("Debug", game.Press("Debug").Read(nameof(OnScreenDebug)));
    }

    [Fact]
    public void The_jump_to_the_hub_needs_a_career_whose_file_is_the_current_one()
    {
        Assert.False(game.Start().Find("2 Hub").IsEnabled);

        Assert.Equal(SceneId.Careers, game.StartCareer().Press("1 Title").Scene);
        Assert.Equal(SceneId.Hub, game.Press("2 Hub").Scene);

        // Stops after the choice of a world for slot 2. The career in slot 1 still exists, yet the
        // jump has to be closed.
        game.Press("1 Title").Press("Game2/NewGame").Press("ExistingTeam").Press("World1");
        Assert.False(game.Find("2 Hub").IsEnabled);

        game.ContinueCareer().Click(game.Find("0 Start-up")).Wait(0.1f);
        Assert.Equal(SceneId.StartUp, game.Scene);
        Assert.False(game.Find("2 Hub").IsEnabled);
    }

    [Fact]
    public void A_change_of_scene_is_timed_and_the_result_offers_to_quit()
    {
        game.StartCareer().Press("Time the way to scene 1").Picture("debug-timing");

        Assert.Equal(SceneId.Careers, game.Scene);
        Assert.Matches(@"^Soy La escena 1 y me he cargado en: \d+\.\d+", game.Read(nameof(SC1)));
        // Skip(1) drops group 0, the whole match, which leaves start, end and difference. They are
        // parsed with a decimal point whatever the machine's culture.
        var times = Regex.Match(game.Read(nameof(SC2)), @"^Soy La escena 2 : Inicio carga: (\S+) finCarga: (\S+) --- Diff: (\S+)")
            .Groups.Values.Skip(1).Select(time => double.Parse(time.Value, CultureInfo.InvariantCulture)).ToList();
        Assert.Equal(game.App.Preferences.GetFloat("Counter"), times[0], 0.002);
        Assert.True(times[0] > 0 && times[1] > times[0]);
        // The tolerance allows for rounding in the printed numbers.
        Assert.Equal(times[1] - times[0], times[2], 0.002);
        Assert.True(game.Press("ToExit").App.IsQuitting);
    }

    string Overlay => game.Read(nameof(OnScreenDebug));
}
