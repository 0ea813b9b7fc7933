/*
 * Puts save files into slot 1 behind the game's back and checks that the career on disk decides
 * what is played. Continue does the swap in one of three ways and opens the career from its card.
 * The first test moves back and forth in time with copies of one career; the second places a file
 * in a slot that the catalogue holds as free, which a new career then has to share.
 */
using Musette.Game.Career;
using Musette.Game.Common;

namespace Musette.Tests.Career;

/// <summary>Careers whose files a player copied, put back or brought along by hand.</summary>
public sealed class SwappedFileTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    string Slot1 => game.Folder["Slot1.DB"];

    [Theory]
    [InlineData("overwritten")]
    [InlineData("renamed")]
    [InlineData("between two starts")]
    public void A_copy_that_is_put_back_plays_on_from_its_own_day(string how)
    {
        var manager = new ComputerManager(game.StartCareer());
        byte[] morning;
        // The file is copied before each day's work, so when the loop breaks, morning holds the
        // state from before the first race. Breaking also skips the night, and the game is still
        // on race day.
        for (; ; manager.PassTheNight())
        {
            morning = File.ReadAllBytes(Slot1);
            manager.WorkUntilEvening();
            if (manager.StagesRidden > 0)
                break;
        }
        var raceDay = manager.Hub.Day;

        // On the same day, a day later, and from another season: each time the club rides its race.
        Continue(morning, how);
        manager.WorkUntilEvening();
        // The manager's count runs on across the swap, so the same race ridden again takes it from
        // 1 to 2, and to 3 after the next swap.
        Assert.Equal((raceDay, 2), (manager.Hub.Day, manager.StagesRidden));
        manager.PassTheNight();
        var nextMorning = File.ReadAllBytes(Slot1);
        Continue(morning, how);
        manager.WorkUntilEvening();
        Assert.Equal((raceDay, 3), (manager.Hub.Day, manager.StagesRidden));
        // The running career is now in another season than the copy, so both season and day have
        // to come from the file.
        game.Store.ChangeSeason(1);
        Continue(morning, how);
        Assert.Equal((1, raceDay), (manager.Hub.Season, manager.Hub.Day));

        // Going forward again works the same way: the later copy brings its own day back, on the
        // hub as well as on the title card.
        Continue(nextMorning, how);
        Assert.Equal(raceDay + 1, manager.Hub.Day);
        Assert.Contains($"Season: 1, Day: {raceDay + 1}", game.Start(SceneId.Careers).Read("Game1"));
    }

    [Fact]
    public void A_career_brought_along_alone_is_kept_when_a_new_one_takes_its_slot()
    {
        new ComputerManager(game.Start()).FoundClub(world: 1);
        var brought = File.ReadAllBytes(Slot1);

        for (var number = 1; number <= 3; number++)
        {
            game.Start(SceneId.Careers).Press("Game1/Delete").Press("Confirm");
            // Deleting a career makes no kept copy, so in round 2 there is still just the one from
            // round 1.
            Assert.Equal(number - 1, Directory.GetFiles(game.Folder.Path, "*kept*").Length);
            File.WriteAllBytes(Slot1, brought);

            game.Restart().StartCareer(team: 20);

            Assert.Equal((Slot1, 20), (game.Store.Db, game.Store.PlayerTeamCode(Slot1)));
            // The displaced file must be kept byte for byte, under a number that rises with each
            // round so that earlier copies aren't overwritten.
            Assert.Equal(brought, File.ReadAllBytes(game.Folder[$"Slot1-kept{number}.DB"]));
            Assert.Contains(game.Log.Lines, line => line.Contains($"kept as Slot1-kept{number}.DB", StringComparison.Ordinal));
        }

        // It can be played in the place of another one.
        Continue(File.ReadAllBytes(game.Folder["Slot1-kept2.DB"]), "renamed");
        Assert.Equal(CareerStart.CreatedClub, game.User.TeamID);
        Assert.Contains("Vélo Club", game.Start(SceneId.Careers).Read("Game1"));
    }

    void Continue(byte[] file, string how)
    {
        // For the swap between two starts, the game is closed before the file changes and started
        // again afterwards. In the other two cases it keeps running and has to notice the change
        // by itself.
        if (how == "between two starts")
            game.App.Dispose();
        if (how == "renamed")
            SafeFile.Write(Slot1, file);
        else
            File.WriteAllBytes(Slot1, file);
        if (how == "between two starts")
            game.Restart();
        game.Start(SceneId.Careers).Press("Game1/Continue");
    }
}
