/*
 * Plays careers that were saved and zipped by earlier versions, to show that today's game still
 * opens them. Open unpacks an archive into the test game's folder and continues the career in it;
 * the theories then play on from there or compare its tables with those the schema would create
 * now. One fact breaks off an upgrade for lack of disk space, and an explicit one produces the
 * archives the theories read. The test class holds one TestGame, which xUnit creates anew for each
 * case and disposes of afterwards.
 */
using System.IO.Compression;
using Dapper;
using Microsoft.Data.Sqlite;
using Musette.Game.Season;

namespace Musette.Tests.Store;

/// <summary>The careers in <c>Careers</c> were saved by earlier versions. Never make one again: a player can't either.</summary>
public sealed class OldCareerTests : IDisposable
{
    /// <summary>
    /// Keep_a_career_of_this_version strips the roads of races starting after PlayedUntil, so a
    /// later day here would run into races whose roads are already thinned out in the archives kept
    /// so far.
    /// </summary>
    const int SavedOn = 8, PlayedUntil = 12;

    static readonly string Kept = Path.Combine(Repository.Root, "tests", "Store", "Careers");

    readonly TestGame game = new();

    public static TheoryData<string> Careers => [.. Directory.GetFiles(Kept, "*.zip").Select(file => Path.GetFileName(file))];

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Careers))]
    public void It_opens_and_plays_on_into_the_next_season(string career)
    {
        var manager = new ComputerManager(Open(career));
        Assert.Equal((1, SavedOn), (manager.Hub.Season, manager.Hub.Day));

        PlayUntil(manager, PlayedUntil);
        Assert.InRange(manager.StagesRidden, 1, int.MaxValue);

        // Jumps to the last day instead of playing there. The day stands in both the catalogue and
        // the career's Bookmark, so both change together, and the restart after it makes the game
        // read them afresh.
        game.Store.EjecutarNonQuery(
            game.Store.Db, "UPDATE catalogue.GameData SET Day = @LastDay, Status = @PassDay; UPDATE Bookmark SET Day = @LastDay",
            new { PasoDia.LastDay, DayState.PassDay });
        game.Restart().ContinueCareer();
        manager.PassTheNight();
        Assert.Equal(2, manager.Hub.Season);
    }

    /// <summary>Fails for what adding can't bring about, such as another type, default or name: that needs a step.</summary>
    [Theory]
    [MemberData(nameof(Careers))]
    public void Once_opened_it_has_the_tables_of_a_new_one(string career)
    {
        var store = Open(career).Store;

        foreach (var (path, schema) in new[] { (store.mainDBPath, Schema.Catalogue), (store.Db, Schema.World) })
        {
            // Without pooling the file is let go on dispose; a pooled connection would keep it
            // open and hinder the clean-up of the folder.
            using var file = new SqliteConnection($"Data Source={path};Pooling=False");
            using var model = schema.ModelOf(file);
            Assert.Equal(Shape(model), Shape(file));
        }
    }

    [Fact]
    public void One_that_finds_no_room_for_its_upgrade_says_so_and_opens_later()
    {
        game.Start().StartCareer().ExpectErrors("DiskFull").Store.Dispose();
        // One table less and a version number one lower make the world look due for an upgrade
        // that has something to create.
        Mishaps.Alter(game.Store.Db, $"DROP TABLE Mensajes; PRAGMA user_version = {Schema.World.Version - 1}");

        var room = 0;
        // Each round gives the start a little more room until it fits, so the upgrade breaks off
        // at different points on the way.
        for (; Disk.RunsOut(room, () => game.Restart()); room += 4)
            Assert.True(game.Shows("The disk is full"));

        // A room of 0 would mean that the first start succeeded and no failure was tried at all.
        Assert.NotEqual(0, room);
        Assert.True(game.Press("Game1/Continue").Has("IndexInbox"));
    }

    /// <summary>Run at a release (<c>-explicit only</c>) to keep a career of that version as well.</summary>
    [Fact(Explicit = true)]
    public void Keep_a_career_of_this_version()
    {
        PlayUntil(new(game.Start().StartCareer()), SavedOn);
        var store = game.Store;
        store.LeaveCareer();
        // Roads are most of a world. Those that won't be ridden keep only their marked points.
        foreach (var race in store.Rows<int>(store.Db, "SELECT RaceCode FROM Races WHERE StartDate > @PlayedUntil", new { PlayedUntil }))
            store.EjecutarNonQuery(store.Db, $"DELETE FROM {Schema.ProfileTable(race)} WHERE Type = @Plain", new { PointTypes.Plain });
        // SQLite keeps the pages of deleted rows in the file, so only this makes the removed roads
        // save space.
        store.Vacuum(store.Db);
        store.ForzarcierresDDBB();

        // Create mode throws if the archive exists, so a career already kept under this version's
        // name isn't overwritten.
        using var zip = ZipFile.Open(Path.Combine(Kept, $"{new UpdateControl(store).verText}.zip"), ZipArchiveMode.Create);
        foreach (var file in new[] { store.mainDBPath, store.Db })
            zip.CreateEntryFromFile(file, Path.GetFileName(file), CompressionLevel.SmallestSize);
    }

    static void PlayUntil(ComputerManager manager, int day)
    {
        while (manager.Hub.Day < day)
        {
            manager.WorkUntilEvening();
            manager.PassTheNight();
        }
    }

    /// <summary>
    /// One line per table column and per index column, sorted by text. The column's position is
    /// left out, so one that an upgrade appended still equals one declared in the middle; concat_ws
    /// skips a missing default.
    /// </summary>
    static IEnumerable<string> Shape(SqliteConnection file) => file.Query<string>("""
        SELECT concat_ws(' ', item.name, field.name, field.type, field."notnull", field.dflt_value, field.pk)
        FROM sqlite_schema AS item, pragma_table_info(item.name) AS field
        UNION ALL
        SELECT concat_ws(' ', item.name, field.seqno, field.name) FROM sqlite_schema AS item, pragma_index_info(item.name) AS field
        ORDER BY 1
        """);

    /// <summary>
    /// Unpacks before Start, so that the game finds the career's files when it comes up.
    /// </summary>
    TestGame Open(string career)
    {
        ZipFile.ExtractToDirectory(Path.Combine(Kept, career), game.Folder.Path);
        return game.Start().ContinueCareer();
    }
}
