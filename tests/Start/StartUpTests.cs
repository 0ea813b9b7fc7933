/*
 * Follows a windowless game through its start: the choice of language, a start with damaged or
 * missing files, a device without music, and a scene that cannot be built. The conditions are set
 * on the device, the folder or the app before the step that meets them, because the game reads
 * them as it starts or enters a scene. The tests then check the scene reached, the stored
 * preferences, the log or the words on show.
 */
using Musette.Game.Common;

namespace Musette.Tests.Start;

public sealed class StartUpTests
{
    [Fact]
    public void The_first_run_asks_for_the_language_and_later_runs_keep_it()
    {
        using var game = new TestGame(language: null);
        game.Device.Language = "ca";
        game.Start().Wait(5).Picture("start-language");
        // The device's language is stored before anything is pressed, as 7 for ca, and its button
        // is the primary one. The scene still waits for the player's choice.
        Assert.Equal((SceneId.StartUp, 7), (game.Scene, game.App.Preferences.GetInt("LANG")));
        Assert.Equal(ButtonKind.Primary, game.Find<Button>("LanguageCA").Kind);

        game.Press("LanguageJP");
        Assert.Equal(SceneId.Careers, game.Scene);

        game.Restart();
        var preferences = game.App.Preferences;
        // The restarted game goes straight to the careers, without asking for the language again.
        Assert.Equal((SceneId.Careers, "JP"), (game.Scene, game.App.Texts.Lang));
        Assert.Equal(
            (11, 11, "JP", 1),
            (preferences.GetInt("LANG"), preferences.GetInt("Lang"), preferences.GetString("SLanguageL"), preferences.GetInt("Install")));
        Assert.False(game.App.Curtain.Active);
    }

    [Fact]
    public void Damaged_preferences_and_missing_assets_cost_log_lines_but_not_the_start()
    {
        using var assets = new Scratch();
        // Just the databases are copied, so that the words, fonts and pictures are missing while
        // the worlds can still be read.
        foreach (var database in Directory.GetFiles(Folders.Delivered, "*.DB"))
            File.Copy(database, assets[Path.GetFileName(database)]);
        using var game = new TestGame(assets: assets.Path);
        string[] parts = ["Preferences", "LocalizationManager", "GetWord", "Font", "Picture"];
        foreach (var part in parts)
            game.ExpectErrors($"Error en {part}:");
        // The text breaks off after the colon, so it cannot be parsed. It is written before the
        // restart, which is when the preferences are read.
        File.WriteAllText(game.Folder["preferences.json"], "{ \"LANG\": ");

        game.Restart().Picture("start-without-assets").Key(Key.Enter);

        Assert.Equal(SceneId.Careers, game.Scene);
        // Expecting an error only allows it; this demands that each part did write its line.
        foreach (var part in parts)
            Assert.Contains(game.Log.Errors, line => line.StartsWith($"Error en {part}:", StringComparison.Ordinal));
    }

    [Fact]
    public void Without_music_its_switch_is_off_and_says_why()
    {
        using var game = new TestGame();
        game.Device.HasMusic = false;
        // The scenes are functions so that the career starts only after the first screen has been
        // checked.
        foreach (var scene in new Func<TestGame>[] { () => game.Start(), () => game.StartCareer() })
        {
            scene().Press("Settings").Picture($"no-music-{game.Scene}".ToLowerInvariant());
            Assert.True(game.Find("Music") is Toggle { IsOn: false, Enabled: false });
            Assert.True(game.Shows("No music"));
        }
    }

    [Fact]
    public void A_scene_that_fails_opens_the_curtain_and_offers_a_way_back()
    {
        using var game = new TestGame().ExpectErrors("Slot1.DB: Damaged").Start();
        // Replaces the way the hub is built, so that the failure comes in the middle of the change
        // of scene.
        game.App.AddScene((int)SceneId.Hub, () => throw new StorageException(StorageFault.Damaged, "Slot1.DB"));

        game.App.GoTo(SceneId.Hub);
        game.Settle();

        Assert.True(game.Shows("damaged"));
        Assert.Equal(SceneId.Careers, game.Press("Confirm").Scene);
    }
}
