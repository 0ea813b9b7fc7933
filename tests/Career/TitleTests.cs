/*
 * Covers what the title screen does with existing careers and settings: continuing, deleting,
 * surviving damaged files, refusing a second start and keeping preferences. The tests build their
 * careers with StartCareer, then return to the Careers scene or restart, because some faults show
 * up only when the program reads its files afresh. Cards are addressed as Game followed by the
 * slot number.
 */
using Musette.Game.Common;
using Musette.Game.Rules;

namespace Musette.Tests.Career;

public sealed class TitleTests
{
    [Fact]
    public void Enter_continues_the_career_played_last_and_only_its_mark_moves()
    {
        using var game = new TestGame().StartCareer(team: 20).StartCareer(team: 30, women: true);
        // Slot 1 gets 2020/01/01-18:30 and slot 2 gets 2020/01/02-18:30, so slot 2 is the later
        // one whatever the clock said while they were made.
        game.Store.EjecutarNonQuery(game.Store.mainDBPath, "UPDATE catalogue.GameData SET LastSave = '2020/01/0' || Code || '-18:30'");

        game.Restart().Key(Key.Enter);

        Assert.Equal((SceneId.Hub, 2, 30, "Moreau"), (game.Scene, game.User.gameID, game.User.TeamID, game.User.managerSurname));
        Assert.True(game.Store.IsWomensWorld(game.Store.Db));
        // Slot 1 still has its stamp from 2020, while continuing slot 2 has given it a new one.
        Assert.Equal([true, false],
            game.Store.GetUserBasicData().Take(2).Select(slot => slot.LastSave.StartsWith("2020", StringComparison.Ordinal)));

        game.Start(SceneId.Careers).Press("Game1/Continue");
        Assert.Equal((1, 20, game.Store.SlotPath(1)), (game.User.gameID, game.User.TeamID, game.Store.Db));
    }

    [Fact]
    public void With_every_slot_taken_a_deleted_career_makes_room()
    {
        using var game = new TestGame().StartCareer();
        var slots = game.Store.GetUserBasicData().Count;
        // Slot 1 is already taken by the line above, so filling starts at 2.
        for (var slot = 2; slot <= slots; slot++)
            game.StartCareer();
        game.Start(SceneId.Careers);
        Assert.Equal((false, true), (game.Has("NewGame"), game.Shows("Every slot is taken")));

        // The one just left, whose file the store still has open.
        var (card, file) = ($"Game{Words.N(slots)}", game.Store.Db);
        // Enter on the question must not delete, since the file is still there afterwards.
        // Deleting takes an explicit press on Confirm.
        game.Press(card + "/Delete").Key(Key.Enter).Key(Key.Escape);
        Assert.Equal((SceneId.Careers, true), (game.Scene, File.Exists(file)));

        game.Press(card + "/Delete").Press("Confirm");
        Assert.Equal((false, true, false), (File.Exists(file), game.Has(card + "/NewGame"), game.Shows("Every slot is taken")));

        game.StartCareer(team: 22, women: true);
        // The new career lands in the slot just freed, under the same path, so nothing of the
        // deleted men's career may show through.
        Assert.Equal((file, 22, true), (game.Store.Db, game.Store.PlayerTeamCode(file), game.Store.IsWomensWorld(file)));
    }

    [Theory, InlineData("gone"), InlineData("empty"), InlineData("cut off")]
    public void A_damaged_career_can_be_deleted_and_holds_up_no_other(string damage)
    {
        // The errors of slot 1 are announced in advance, as the damage is meant to be logged.
        using var game = new TestGame().StartCareer(team: 20).StartCareer(team: 30).ExpectErrors("Slot1.DB: ").Restart();
        var file = game.Store.SlotPath(1);
        if (damage == "gone")
            File.Delete(file);
        else
            File.WriteAllBytes(file, damage == "empty" ? [] : File.ReadAllBytes(file)[..50_000]);

        // It broke while its card was on the screen.
        game.Press("Game1/Continue");
        // The failed opening has to end on the title with the curtain gone and a notice shown, or
        // the player would be stuck behind it.
        Assert.Equal((SceneId.Careers, false), (game.Scene, game.App.Curtain.Active));
        Assert.NotEmpty(game.Find<Notices>().Children);

        game.Restart();
        // On a fresh start the damage is found while the cards are made, so the card no longer
        // offers Continue. Slot 2 opens as usual, and the broken one can still be cleared.
        Assert.False(game.Has("Game1/Continue"));
        Assert.Equal(30, game.Press("Game2/Career").User.TeamID);
        Assert.True(game.Start(SceneId.Careers).Press("Game1/Delete").Press("Confirm").Has("Game1/NewGame"));
    }

    [Fact]
    public void A_second_start_on_the_same_careers_is_turned_away_until_the_first_ends()
    {
        using var game = new TestGame().ExpectErrors("AlreadyRunning");
        // The test holds the folder's lock itself and so plays the part of the first program.
        using (FolderLock.Take(game.Folder.Path))
        {
            game.Start().Picture("careers-second-start");
            Assert.Equal((SceneId.StartUp, true), (game.Scene, game.Shows("already running")));
            // The start that is turned away must not have created databases in a folder another
            // program is using.
            Assert.Empty(Directory.GetFiles(game.Folder.Path, "*.DB"));
        }

        Assert.Equal(SceneId.Careers, game.Restart().Scene);
        // The restarted game now holds the lock, so taking it once more fails with the same fault.
        Assert.Equal(StorageFault.AlreadyRunning, Assert.Throws<StorageException>(() => FolderLock.Take(game.Folder.Path)).Fault);
    }

    [Fact]
    public void The_settings_work_at_once_and_outlast_the_program()
    {
        using var game = new TestGame().Start();

        // Music is on at first, so one press turns it off; the language is chosen by its number in
        // the list.
        game.Press("Settings").Press("Music").Choose("Language", Language.All.Single(language => language.Tag == "ES").Number);
        Assert.Equal((true, false), (game.Shows("Nueva partida"), game.Device.Music));

        Assert.Equal((true, false), (game.Restart().Shows("Nueva partida"), game.Device.Music));
    }

    [Theory]
    [InlineData("ES", Automatics.StaffKey)]
    [InlineData("JP", Automatics.MerchandiseKey)]
    public void TheAutomaticsCanBeSetBeforeACareerIsOpened(string language, string key)
    {
        using var game = new TestGame(language).Start();

        game.Press("Settings").Press(key).Picture("title-settings");

        // The press stores 1 under the key although no career is open, so the setting belongs to
        // the program's preferences.
        Assert.Equal(1, game.App.Preferences.GetInt(key));
        Assert.Empty(game.CutTexts);
    }
}
