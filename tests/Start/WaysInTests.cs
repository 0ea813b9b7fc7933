/*
 * Starts the program with various command lines, by itself or through the scripts, and checks that
 * it comes to life without errors. In WaysInTests a windowless twin reads the same options, and
 * Start gives the window the twin's files, so that both begin with the same career. Press then
 * moves the two on together, and AssertAlive ends a test by comparing one control and reading the
 * errors. ScriptTests runs the published program and the online script, with a twin for the
 * picture where a window opens.
 */
using Dapper;
using Microsoft.Data.Sqlite;
using Musette.Game.Common;
using Musette.StandIn;
using SkiaSharp;

namespace Musette.Tests.Start;

/// <summary>Every way to start the real program, to its first sign of life. A game without a window tells what that looks like.</summary>
public sealed class WaysInTests : IDisposable
{
    // The bars at the top, by which one screen or step is told from the next.
    static readonly SKRect Heading = SKRect.Create(Display.CanvasWidth, 140);

    readonly RealWindow window = new();
    /// <summary>
    /// Built by each test, because its options come from the command line under test.
    /// </summary>
    TestGame twin = null!;

    public void Dispose()
    {
        window.Dispose();
        twin.Dispose();
    }

    [Theory]
    [InlineData("")]
    [InlineData("--scene earlier-race")]
    [InlineData("--scene simulator")]
    public void A_stage_is_watched(string line)
    {
        Start(line, game => game.OpenPreparation(game.Store.GetRaces(game.Store.Db)
            .First(race => race.Category == RaceCategories.CC && race.StageType(1) == StageTypes.Flat).RaceCode));
        Press("Career");
        Press("DayButton");
        // Walks through the steps of the preparation until none offers Next. A step with a Gate
        // gets Suggest instead, and the loop relies on that to make the Gate go away.
        while (twin.Has("Next"))
            Press(twin.Has("Gate") ? "Suggest" : "Next");
        Press("Play");
        AssertAlive("StartRace");
    }

    [Theory]
    [InlineData("circuit-editor")]
    [InlineData("village")]
    [InlineData("showroom")]
    [InlineData("podium 541 1 31")]
    public void A_scene_beside_the_career_opens_and_leads_to_the_hub(string scene)
    {
        using var server = new TestServer();
        // The address is set before the files are handed over and the twin restarts, so both look
        // for the same local server.
        Start("--scene " + scene, game => game.App.Preferences.SetString("ZerbitzariIP", server.Address + "/Podium/"));
        Press("Career");
        Assert.Equal(SceneId.Showcase, twin.Scene);
        Await("the scene's title", twin.Find("Title").Bounds);

        window.Act("key Escape");
        twin.Key(Key.Escape);
        AssertAlive("DayButton");
    }

    [Fact]
    public void The_gallery_opens()
    {
        // Needs no career, so it goes round Start, which would create one.
        twin = new TestGame().Start(SceneId.Gallery);
        window.Start("--gallery");
        AssertAlive("Lists");
    }

    [Fact]
    public void The_overlay_lies_over_the_title()
    {
        Start("--debug");
        AssertAlive("Debug");
    }

    [Fact]
    public void An_import_reaches_the_installed_world()
    {
        using var server = new TestServer();
        // Replaces the server's answer with a single team, whose name and code can be told from
        // the installed ones.
        server.Spoil("TeamData", Spoiling.Body("""{"d":[{"TeamCode":41,"Name":"Newcomers","Abb":"NEW","Category":2,"Country":1}]}"""));
        Start($"--import teams {server.Address}");
        // Not opened here: Dapper opens a closed connection for each query and closes it again.
        // Without pooling no handle on the program's file is left between the looks, and read-only
        // mode keeps the test from changing or creating it.
        using var world = new SqliteConnection($"Data Source={Path.Combine(window.Home, "Default.DB")};Mode=ReadOnly;Pooling=False");
        // The picture is ignored; waiting for one serves to repeat the query until the import has
        // arrived.
        window.Await("the import", _ => world.ExecuteScalar<string>("SELECT Name FROM Team WHERE TeamCode = 41") == "Newcomers").Dispose();
        AssertAlive("Career");
    }

    void Start(string line, Action<TestGame>? prepare = null)
    {
        // Dropping empty parts makes an empty line into no arguments, rather than one empty
        // argument.
        var arguments = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        twin = new TestGame(options: StartOptions.Parse(arguments)).StartCareer();
        // Preparation comes before Adopt, so that the window receives what it changed, and before
        // the restart, so that the twin reads it afresh.
        prepare?.Invoke(twin);
        window.Adopt(twin);
        twin.Restart();
        window.Start(arguments);
    }

    void Press(string name)
    {
        // The twin tells where the control is. The heading is compared as well, because Next can
        // look the same on two steps and the window might still show the earlier one.
        var place = twin.Find(name).Bounds;
        Await(name, place, Heading);
        // Or two presses of Next could be taken for a double click.
        window.Act("sleep 0.5");
        window.Click(place.Middle);
        twin.Press(name).App.Input.MovePointer(place.Middle);
        twin.Wait(1);
    }

    void AssertAlive(string name)
    {
        // Waits for the control before the errors are read, so that a program that never got so
        // far cannot pass. It is the last call of a test.
        Await(name, twin.Find(name).Bounds);
        Assert.Empty(window.ErrorsAtTheEnd());
    }

    void Await(string what, params SKRect[] areas) => window.AwaitLikeness(what, twin, areas, spare: 60).Dispose();
}

/// <summary>The scripts build as they go, so nothing else runs meanwhile.</summary>
[CollectionDefinition(DisableParallelization = true), Collection(typeof(ScriptTests))]
public sealed class ScriptTests
{
    [Fact]
    public void The_published_game_starts_without_dotnet_and_carries_notices_but_no_debug_files()
    {
        var program = Repository.Publish();
        using var window = new RealWindow().StartPublished(program);
        using var twin = new TestGame(language: null).Start();

        window.AwaitLikeness("the choice of language", twin, [twin.Find("LanguageES").Bounds]).Dispose();

        Assert.Empty(window.ErrorsAtTheEnd());
        var folder = Path.GetDirectoryName(program)!;
        Assert.Empty(Directory.GetFiles(folder, "*.pdb"));
        // The empty part stands for the notices folder itself. The search does not enter
        // subfolders, so each of the three needs a file of its own.
        Assert.All(["", "dotnet", "skia"], part => Assert.NotEmpty(Directory.GetFiles(Path.Combine(folder, "notices", part))));
    }

    [Fact]
    public void The_host_rides_a_race_against_the_stand_in() => Assert.Contains("1-1-45-12", Repository.Run("online", "race", "45"));

    /// <summary>
    /// The first value is the text to look for, the rest are arguments: --help by itself is
    /// answered by the script, after race 45 by the host.
    /// </summary>
    [Theory]
    [InlineData("./online podium", "--help")]
    [InlineData("Button_5X", "race", "45", "--help")]
    public void The_online_script_and_the_host_explain_themselves(string told, params string[] arguments) =>
        Assert.Contains(told, Repository.Run("online", arguments));

    [Fact]
    public void The_game_starts_against_the_stand_in_and_keeps_the_settings_that_it_finds()
    {
        using var window = new RealWindow();
        // The settings are there before the script starts. The player's own must survive, while
        // the server's address is added beside it.
        var path = Path.Combine(Directory.CreateDirectory(window.Home).FullName, "preferences.json");
        File.WriteAllText(path, """{ "HomeStandings": "1" }""");
        window.StartScript("online", "--gallery");
        using var twin = new TestGame().Start(SceneId.Gallery);

        window.AwaitLikeness("the gallery", twin, [twin.Find("Lists").Bounds]).Dispose();

        Assert.Empty(window.ErrorsAtTheEnd());
        Assert.Contains("127.0.0.1", File.ReadAllText(Path.Combine(window.Home, "online.json")));
        var preferences = new Preferences(path, twin.Log);
        // The file holds the text "1", which must also be readable as a number.
        Assert.Equal(1, preferences.GetInt("HomeStandings"));
        Assert.EndsWith("/Podium/", preferences.GetString("ZerbitzariIP"), StringComparison.Ordinal);
    }
}
