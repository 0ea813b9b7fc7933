/*
 * Tests the circuit editor at two levels. The window tests load race 1, stage 1 through the
 * buttons, lay tiles, and compare the stage profile in the store before and after saving. One test
 * works on a CircuitDraft without any game, where a tile is first prepared with PreInstantiate and
 * then fixed with InstantiateTemp. A prepared tile does not count until it is laid, and nothing
 * reaches the store until Save is pressed.
 */
using Musette.Game.Common;
using Musette.Game.Race;
using Musette.Game.Showcase;

namespace Musette.Tests.Showcase;

public class CircuitEditorTests
{
    static TestGame Open(string language = "EN") =>
        new TestGame(language, options: new() { Scene = SideScene.CircuitEditor }).StartCareer().Start(SceneId.Showcase);

    static TestGame Load(TestGame game) => game.Type("Race", "1").Type("Stage", "1").Press("Load");

    static TestGame Lay(TestGame game, int tile, int left, int right) =>
        game.Press($"Tile{tile}").Choose("Left", left).Choose("Right", right).Press("Lay");

    /// <summary>
    /// Reduces each profile point to the two values an edit changes, as tuples that compare by
    /// value.
    /// </summary>
    static List<(int Extra2, int Environment)> Stored(TestGame game) =>
        game.Store.GetStageProfile(game.Store.Db, 1, 1).ConvertAll(point => (point.Extra2, point.Environment));

    static CircuitDraft Draft(params int[] environments) => new([.. environments.Select(kind => new RaceItem { Environment = kind })]);

    static void Lay(CircuitDraft draft)
    {
        draft.PreInstantiate(TileKind.RoadRightHard);
        draft.InstantiateTemp();
    }

    [Fact]
    public void OnlyAStageOfTheCalendarCanBeLoaded()
    {
        // Each bad input has its own message: an unknown race is reported before the stage
        // matters, and stage 99 fails only once race 1 is valid.
        using var game = Open();
        (string, string, string)[] cases = [("0", "1", "NO RACE"), ("9999", "1", "RACE NOT FOUND"), ("1", "99", "STAGE NOT FOUND")];
        foreach (var (race, stage, message) in cases)
        {
            Assert.Equal(message, game.Type("Race", race).Type("Stage", stage).Read("Choice"));
            Assert.False(game.Find("Load").Enabled);
        }
        Assert.EndsWith("Stage 1", game.Type("Stage", "1").Picture("choice").Read("Choice"));
        Assert.Equal(SceneId.Hub, game.Key(Key.Escape).Key(Key.Escape).Wait(2).Scene);
    }

    [Theory, InlineData("EN"), InlineData("ES"), InlineData("JP")]
    public void ARaceOfTheListFillsInItsCodeAndBackReturnsToTheList(string language)
    {
        using var game = Open(language);
        Assert.Empty(game.Picture($"choice-empty-{language}").CutTexts);
        // An impossible stage is typed first, to show that choosing a race puts the stage back to
        // 1.
        game.Type("Stage", "99").Press("Race5").Picture($"choice-{language}");
        Assert.Equal(("5", "1"), (game.Read("Race"), game.Read("Stage")));
        Assert.Contains(game.Store.GetRace(game.Store.Db, 5).Name, game.Key(Key.Enter).Read("Header"));
        Assert.True(game.Key(Key.Escape).Has("Load"));
    }

    [Fact]
    public void ConfirmedPointsAreSavedAndAnEditRewritesItsOwn()
    {
        using var game = Load(Open());
        var before = Stored(game);
        // The ground is chosen before the first tile, yet the first point keeps its stored one; 6
        // appears from the second point on.
        Lay(game.Choose("Ground", 6), 1, 0, 0);
        // Tile8 is pressed but not laid, so Save must leave it out.
        Lay(Lay(game, 1, 0, 0), 5, 1, 2).Press("Tile8").Press("Save");
        // Extra2 reads as left plus one, the tile in two digits, then right plus one in two
        // digits: tile 5 with left 1 and right 2 gives 20503. Points after the third stay as they
        // were.
        Assert.Equal([(10101, before[0].Environment), (10101, 6), (20503, 6), .. before.Skip(3)], Stored(game));

        Assert.False(game.Find("Edit").Enabled);
        // Editing section 2 turns 10101 into 40101, left 3 plus one, and its ground into 4; the
        // third point keeps 6.
        game.Press("Section2").Press("Edit").Choose("Left", 3).Choose("Ground", 4).Press("Lay").Press("Save");
        Assert.Equal([(10101, before[0].Environment), (40101, 4), (20503, 6), .. before.Skip(3)], Stored(game));
    }

    [Theory, InlineData("EN"), InlineData("ES"), InlineData("JP")]
    public void ClosingUnsavedWorkAsksAndTheNextLoadIsClean(string language)
    {
        // One tile is laid and Tile7 only prepared, which is why progress reads 1 and not 2.
        using var game = Lay(Load(Open(language)), 4, 1, 3).Press("Tile7").Picture($"building-{language}");
        Assert.StartsWith("1 /", game.Key(Key.Escape).Press("Cancel").Read("Progress"));
        Assert.StartsWith("0 /", game.Press("CloseStage").Press("Confirm").Press("Load").Read("Progress"));
    }

    [Fact]
    public void ClosingTheWindowAsksOnlyWhileTilesAreUnsaved()
    {
        using var game = Lay(Load(Open()), 1, 0, 0);
        game.App.AskToQuit();
        Assert.False(game.App.IsQuitting);

        // Cancel keeps the game open; once the tile is saved, the same request quits without
        // asking.
        game.Settle().Press("Cancel").Press("Save").App.AskToQuit();
        Assert.True(game.App.IsQuitting);
    }

    [Fact]
    public void AFailedSaveSaysSoAndStoresNothing()
    {
        using var game = Lay(Lay(Load(Open()), 1, 0, 0), 2, 0, 0).ExpectErrors("GuardarCircuito");
        var before = Stored(game);
        // The trigger refuses the second tile, 10201, while the first, 10101, is acceptable. The
        // profile can only stay unchanged if the save is all or nothing. Without pooling, the
        // extra connection closes its file at the end of the block.
        using (var file = new Microsoft.Data.Sqlite.SqliteConnection($"Data Source={game.Store.Db};Pooling=False"))
            Dapper.SqlMapper.Execute(file,
                "CREATE TRIGGER Refuse BEFORE UPDATE ON X1 WHEN NEW.Extra2 = 10201 BEGIN SELECT RAISE(ABORT, 'no'); END");
        Assert.True(game.Press("Save").Shows("could not be saved"));
        Assert.Equal(before, Stored(game));
        Assert.True(game.Find("Save").Enabled);
    }

    [Fact]
    public void TilesEndWithTheStageAndStepsBackRewindEverything()
    {
        var draft = Draft(1, 2, 3);
        // Four tiles are laid on three points, and the fourth must add nothing: 36 waypoints are
        // three hard right bends of 12.
        for (var tile = 0; tile < 4; tile++)
            Lay(draft);
        Assert.Equal(36, draft.Road.Waypoints.Count);
        // Each laid tile takes over the ground before it, so 1, 2, 3 becomes 1, 1, 1; the steps
        // back must restore the old values.
        Assert.Equal([1, 1, 1], draft.Road.Profile.Select(point => point.Environment));

        draft.PosicionAtras();
        draft.PreInstantiate(TileKind.RoadUp);
        for (var step = 0; step < 3; step++)
            draft.PosicionAtras();
        Assert.Empty(draft.Road.Waypoints);
        Assert.Equal([1, 2, 3], draft.Road.Profile.Select(point => point.Environment));
        Assert.False(draft.IsUnsaved);
    }

    [Fact]
    public void TheRiderHaltsBeforeTheEndAndGoesBackWithAStep()
    {
        using var game = Lay(Lay(Load(Open()), 1, 0, 0), 1, 0, 0).Wait(10, 0.25f);
        var scenery = game.Find<BuildingPanel>().Scenery;
        // Dividing by the spacing gives the distance in waypoints. The rider halts at 21, and
        // taking away one straight brings him back to 11.
        Assert.Equal(21, scenery.tomelvaras.Distance / Circuit.WaypointSpacing, 0.01);
        game.Press("StepBack").Wait(2, 0.25f);
        Assert.Equal(11, scenery.tomelvaras.Distance / Circuit.WaypointSpacing, 0.01);
    }
}
