/*
 * Breaks the stored settings, once as raw file content and once as single stored values, and
 * checks that a career still opens. Both theories end in Play, which restarts the game and walks
 * from the title through the hub to the settings window.
 */
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Start;

public sealed class DamagedSettingsTests
{
    [Theory]
    [InlineData("")]
    [InlineData("null")]
    [InlineData("[1, 2]")]
    [InlineData("\0\0\0\0")]
    [InlineData("""{ "LANG": 0, "LANG": 1, "Server": "a", "Server": "b" }""")]
    [InlineData("""{ "LANG": "\ud800", "Server": "\ud800" }""")]
    [InlineData("""{ "LANG": null, "Version": {}, "Server": null, "ClientId": null, "ClientSecret": null, "Authority": null }""")]
    [InlineData("""{ "Server": "https://[", "ClientId": 7, "Version": "NaN" }""")]
    public void Whatever_stands_in_the_two_files_of_settings_the_career_opens(string content)
    {
        using var game = new TestGame().StartCareer().ExpectErrors("Error en Preferences:").ExpectErrors("Error en online.json:");
        // The career is started first, because Play continues it from slot 1 after the files are
        // spoiled.
        File.WriteAllText(game.Folder["preferences.json"], content);
        File.WriteAllText(game.Folder["online.json"], content);

        Play(game);
    }

    /// <summary>
    /// The first two parse as whole numbers, 2147483647 being int.MaxValue, and x does not parse at
    /// all.
    /// </summary>
    [Theory]
    [InlineData("-1")]
    [InlineData("2147483647")]
    [InlineData("x")]
    public void A_setting_out_of_its_range_counts_for_nothing(string value)
    {
        using var game = new TestGame().Start().StartCareer();
        string[] keys = ["LANG", "Install", "Version", "Logged", Ajustes.MusicKey, "HomeStandings"];
        Array.ForEach(keys, key => game.App.Preferences.SetString(key, value));

        Play(game);
    }

    static void Play(TestGame game)
    {
        // A restart may stop at the start-up scene, where the button Game1/Continue can't be
        // pressed yet; Enter leads on.
        if (game.Restart().Scene == SceneId.StartUp)
            game.Key(Key.Enter);
        Assert.Equal(SceneId.Hub, game.Press("Game1/Continue").Press("IndexOnline").Press("Settings").Scene);
    }
}
