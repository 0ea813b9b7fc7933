/*
 * Checks that careers survive mishaps: full disks, read-only or damaged files, broken transactions
 * and leftovers of other careers. Each test has its own Installation, whose Main.DB lists the
 * slots while each career lies in a SlotN.DB, so most tests check the list and the file
 * separately. Files are usually spoilt in the callback of game.Restart, before the store opens
 * them again. DieInTheMiddleOfADay serves the tests that need a half-written transaction on the
 * disk.
 */
using Dapper;
using Microsoft.Data.Sqlite;
using static Musette.Tests.Store.Mishaps;

namespace Musette.Tests.Store;

public sealed class CareerFileTests : IDisposable
{
    readonly Installation game = new();

    /// <summary>
    /// Puts a name into template 1 by which IsWomensWorld knows it, so that a test can tell from
    /// which template a career was made.
    /// </summary>
    public CareerFileTests() => Alter(Store.TemplatePath(1), $"REPLACE INTO Nombres VALUES (1, '{SQLiteControl.WomensProbeName}', 1)");

    public void Dispose() => game.Dispose();

    SQLiteControl Store => game.Store;

    /// <summary>
    /// Read from the list in Main.DB, not from the files, so it can disagree with what lies in the
    /// folder.
    /// </summary>
    int[] UsedSlots => [.. Store.GetUserBasicData().Where(slot => slot.Used == 1).Select(slot => slot.Code)];

    [Fact]
    public void A_new_career_is_entered_in_its_slot_and_leaves_its_template_alone()
    {
        var template = File.ReadAllBytes(Store.TemplatePath(1));

        // Slot 2 from template 1. The apostrophe would break SQL that pasted the name in as it is,
        // the style of -1 must be stored as 0, and the surname left out must get its default.
        Store.DuplicateDBforPlaying(2, 1, new() { teamName = "L'Étape", mStyle = -1, cStyle = 3, managerName = "Ines" });

        // The list counts from 0, so index 1 is slot 2.
        var slot = Store.GetUserBasicData()[1];
        Assert.Equal((1, "L'Étape", 1, 1, 1), (slot.Used, slot.TeamName, slot.Season, slot.Day, slot.Status));
        Assert.Equal((0, 3, 1), (slot.MaillotType, slot.CulotteType, slot.UsedDB));
        // After US- come five to nine small letters or digits, perhaps one more digit, and an even
        // digit at the end: US-k3x9a4 fits, US-k3x9a5 does not.
        Assert.Matches(@"^US-[a-z0-9]{5,9}\d?[02468]$", slot.GameID);
        Assert.Matches(@"^\d{4}/\d\d/\d\d-\d\d:\d\d$", slot.LastSave);
        Assert.Equal(game.Folder["Slot2.DB"], Store.Db);
        Assert.True(Store.IsWomensWorld(Store.Db));
        // The manager's name is read once by slot and once from the career's own file, and both
        // must have it.
        Assert.Equal(["Ines", "ManagerSurname"], Store.GetManagerNS(2));
        Assert.Equal("Ines", Store.GetNombreManager(Store.Db)[0]);
        Assert.Equal(template, File.ReadAllBytes(Store.TemplatePath(1)));
    }

    [Fact]
    public void A_career_that_fails_to_start_leaves_its_slot_free_and_none_replaces_another()
    {
        var first = game.StartCareer(1);
        // Moves the first career to (2, 1), so that it can be told from a new one at (1, 1).
        Store.ChangeDay(1);

        // The callback throws while the career is being made, so whatever was already written for
        // slot 2 has to be taken back.
        Assert.Throws<InvalidDataException>(() => Store.DuplicateDBforPlaying(2, 0, new(), () => throw new InvalidDataException()));
        Assert.Throws<InvalidOperationException>(() => game.StartCareer(1));

        Assert.Equal([1], UsedSlots);
        Assert.False(File.Exists(Store.SlotPath(2)));
        Assert.Equal((first, (2, 1)), (Store.Db, Store.Today(first)));
    }

    [Fact]
    public void A_full_disk_starts_no_career_and_leaves_no_file()
    {
        var before = Directory.GetFiles(game.Folder.Path);
        FillDiskUnder(Store.SlotPath(1));

        Assert.Equal(StorageFault.DiskFull, FaultOf(() => game.StartCareer(1)));

        Assert.Empty(UsedSlots);
        // Both lists are sorted, since the order in which files are listed is not guaranteed.
        Assert.Equal(before.Order(), Directory.GetFiles(game.Folder.Path).Order());
    }

    [Theory]
    [InlineData("gone", StorageFault.Missing)]
    [InlineData("empty", StorageFault.Damaged)]
    [InlineData("no database", StorageFault.Damaged)]
    [InlineData("cut short", StorageFault.Damaged)]
    [InlineData("a page overwritten", StorageFault.Damaged)]
    [InlineData("another program's", StorageFault.Foreign)]
    [InlineData("of a later version", StorageFault.TooNew)]
    public void A_spoilt_slot_is_named_harms_no_other_and_can_be_deleted(string how, StorageFault fault)
    {
        var spoilt = game.StartCareer(1);
        var good = game.StartCareer(2);
        // Spoilt after both careers exist and before the store opens them again, so the damage is
        // met on opening.
        game.Restart(() => Spoil(spoilt, how));

        var failure = Assert.Throws<StorageException>(() => Store.OpenCareer(1));
        Assert.Equal(fault, failure.Fault);
        Assert.StartsWith("Slot1.DB: ", failure.Message);
        // A career that could not be opened must not become the current one, or later calls would
        // go to the spoilt file.
        Assert.NotEqual(spoilt, Store.Db);

        // Deleting has to work without opening the file, since these files cannot be opened.
        Store.BorrarPartida(1);
        Store.OpenCareer(2);
        Store.ChangeDay(2);
        Assert.Equal([2], UsedSlots);
        Assert.False(File.Exists(spoilt));
        Assert.Equal((2, 1), Store.Today(good));
    }

    [Theory]
    [InlineData("Slot1.DB")]
    [InlineData("Main.DB")]
    public void With_either_file_read_only_neither_changes(string file)
    {
        var career = game.StartCareer(1);
        game.Restart(() => Spoil(game.Folder[file], "read-only"));
        Store.OpenCareer(1);

        // The new name belongs in the career and in the list of slots. If one file refuses it, the
        // other must not keep it, or the two would disagree about the club.
        Assert.Equal(StorageFault.ReadOnly, FaultOf(() => Store.ActualizarDatosManager(career, "Renamed", "", "", "", 1)));
        Assert.Equal(StorageFault.ReadOnly, FaultOf(() => Store.ChangeDay(1)));

        Assert.Equal(("Club 1", "Club 1"), (Store.GetClubData(career, 1).Name, Store.GetUserBasicData()[0].TeamName));
        Assert.Equal((1, 1), Store.Today(career));
    }

    [Fact]
    public void A_career_whose_slot_could_not_be_freed_keeps_its_file()
    {
        game.StartCareer(1);
        game.Restart(() => Spoil(game.Folder["Main.DB"], "read-only"));

        // The slot cannot be marked free, so the file has to stay; otherwise the list would offer
        // a career that no longer exists.
        Assert.Equal(StorageFault.ReadOnly, FaultOf(() => Store.BorrarPartida(1)));

        Assert.Equal([1], UsedSlots);
        Assert.Null(Store.FaultOfCareer(1));
    }

    [Fact]
    public void Deleting_a_career_makes_room_on_a_full_disk()
    {
        var career = game.StartCareer(1);
        game.StartCareer(2);

        // The disk stays full until the career's file is gone, so a deletion that waited for
        // Main.DB to be written first would never succeed. The test above holds the other side:
        // with Main.DB read-only the file must remain.
        Disk.IsFullUntil(() => !File.Exists(career), () => Store.BorrarPartida(1));

        Assert.Equal([2], UsedSlots);
        Assert.False(File.Exists(career));
    }

    [Fact]
    public void A_program_that_dies_in_the_middle_of_a_day_leaves_the_career_as_it_was()
    {
        var career = game.StartCareer(1);
        string[] files = [career, Store.mainDBPath];
        var before = files.Select(File.ReadAllBytes).ToList();

        // Proves that the accident happened: both files have a journal and already differ from
        // before. Only the old length is compared, because a file may have grown. Without this
        // check the test could pass on files that were never touched.
        DieInTheMiddleOfADay(career, afterwards: () => Assert.All(files, (file, i) =>
        {
            Assert.True(File.Exists(file + "-journal"));
            Assert.NotEqual(before[i], File.ReadAllBytes(file)[..before[i].Length]);
        }));
        Store.OpenCareer(1);

        Assert.Equal((1, 1), Store.Today(career));
        // Compared byte for byte, so the rollback must also take back any growth of the files.
        Assert.Equal(before, files.Select(File.ReadAllBytes));
        Assert.Empty(game.Log.Errors);
    }

    [Fact]
    public void A_commit_that_broke_off_is_undone_before_its_shared_journals_are_cleared_away()
    {
        var career = game.StartCareer(1);
        var before = File.ReadAllBytes(career);

        DieInTheMiddleOfADay(career, afterwards: () =>
        {
            // SQLite undoes a journal that names a shared one only while the shared one exists. If
            // it were cleared away first, both journals would count as finished and the torn pages
            // would stay.
            TieJournals(career + "-mj0000019A1", career + "-journal", Store.mainDBPath + "-journal");
            // Two empty shared journals that belong to no commit, one of them beside a slot
            // without a career. These must go as well.
            File.WriteAllBytes(career + "-mj0000029B2", []);
            File.WriteAllBytes(Store.SlotPath(2) + "-mj0000039C3", []);
        });
        Store.OpenCareer(1);

        Assert.Equal(before, File.ReadAllBytes(career));
        Assert.Equal((1, 1), Store.Today(career));
        Assert.Empty(Directory.GetFiles(game.Folder.Path, "*-mj*"));
    }

    [Fact]
    public void The_leftovers_of_a_free_slot_reach_no_new_career()
    {
        DieInTheMiddleOfADay(game.StartCareer(1));
        // Marks the slot free by hand and leaves the career and its journal lying there. Played
        // back into the next career, that journal would bring old pages into it.
        Store.EjecutarNonQuery(Store.mainDBPath, "UPDATE catalogue.GameData SET Used = 0");
        Assert.True(File.Exists(game.Folder["Slot1.DB-journal"]));

        // Made from the other template, so anything left of the old career would show in the probe
        // or in the riders' names.
        var career = game.StartCareer(1, world: 1);

        Store.OpenCareer(1);
        Assert.True(Store.IsWomensWorld(career));
        Assert.Equal(Store.GetBestRiderData(Store.TemplatePath(1)).Select(r => r.Name), Store.GetBestRiderData(career).Select(r => r.Name));
    }

    /// <summary>
    /// A career is kept even if a later version wrote it, because that version can still open it.
    /// Default.DB is a sound database but not a career, so it is not kept.
    /// </summary>
    [Theory]
    [InlineData("Slot1.DB", null, true)]
    [InlineData("Slot1.DB", "of a later version", true)]
    [InlineData("Slot1.DB", "cut short", false)]
    [InlineData("Slot1.DB", "another program's", false)]
    [InlineData("Default.DB", null, false)]
    public void Of_what_lies_in_a_free_slot_only_a_career_is_kept(string copied, string? how, bool isKept)
    {
        game.StartCareer(1);
        var found = Store.SlotPath(2);
        game.Restart(() => File.Copy(game.Folder[copied], found));
        if (how is not null)
            Spoil(found, how);

        game.StartCareer(2);

        // The found career moves to a name of its own, and the new one takes the slot in either
        // case.
        Assert.Equal(isKept, File.Exists(game.Folder["Slot2-kept1.DB"]));
        Assert.Equal("Club 2", Store.GetClubData(found, 1).Name);
    }

    [Fact]
    public void What_another_program_had_yet_to_write_into_a_damaged_career_reaches_no_new_one()
    {
        var career = game.StartCareer(1);
        game.Restart();
        byte[] waiting;
        using (var other = new SqliteConnection($"Data Source={career};Pooling=False"))
        {
            other.Open();
            other.Execute("PRAGMA journal_mode = WAL; UPDATE Team SET Name = 'Another'");
            // Read while the other connection is open, because SQLite empties the log into the
            // database and deletes it when the last connection closes. Sharing for reading and
            // writing is needed since that connection still holds the file.
            using var log = new FileStream(career + "-wal", FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            waiting = new byte[log.Length];
            log.ReadExactly(waiting);
        }
        Spoil(career, "cut short");
        File.WriteAllBytes(career + "-wal", waiting);
        // Slot 2 gets the same pair although the list calls it free, so the log is met in two
        // ways: in slot 1 by deleting, in slot 2 by starting over leftovers.
        File.Copy(career, Store.SlotPath(2));
        File.WriteAllBytes(Store.SlotPath(2) + "-wal", waiting);

        Store.BorrarPartida(1);

        // Looks at team 2, which the log renamed, because team 1 is given the club's name when a
        // career starts.
        Assert.All([1, 2], slot => Assert.NotEqual("Another", Store.GetClubData(game.StartCareer(slot), 2).Name));
    }

    [Fact]
    public void What_waits_for_the_next_day_is_stored_in_its_own_career()
    {
        var first = game.StartCareer(1);
        Store.FlushStageBatch(first);
        // Waits in memory while the first career is the current one. Starting the second must not
        // take it along.
        Store.DayBatch.Add(new("UPDATE Team SET Abb = 'LATE'"));

        var second = game.StartCareer(2);
        Store.FlushStageBatch(second);
        // Names no career, so the batch itself has to know where it belongs.
        Store.FlushDayBatch();

        Assert.Equal(("LATE", ""), (Store.ObtenerAbrEquipo(first, 1), Store.ObtenerAbrEquipo(second, 1)));
    }

    [Fact]
    public void A_career_of_an_earlier_version_gains_what_the_schema_has_gained()
    {
        var career = game.StartCareer(1);
        game.Restart(() =>
        {
            // Makes the file look old: a table, an index and a column are gone, and version 0
            // tells the store to bring it up to date.
            Alter(career, "DROP TABLE Mensajes; DROP INDEX RiderByTeam; ALTER TABLE Team DROP COLUMN M2; PRAGMA user_version = 0");
            Alter(Store.mainDBPath, "ALTER TABLE GameData DROP COLUMN LastSave; PRAGMA user_version = 0");
        });

        Store.OpenCareer(1);
        Store.ChangeDay(1);

        // The club's name shows that the old data stayed, and the restored column has its default.
        Assert.Equal(("Club 1", "000000"), (Store.GetClubData(career, 1).Name, Store.GetClubData(career, 1).M2));
        Assert.Empty(Store.ObtenerMensajes(career));
        Assert.Equal(1, Store.EjecutarScalar<int>(career, "SELECT count(*) FROM sqlite_schema WHERE name = 'RiderByTeam'"));
        Assert.Equal(Schema.World.Version, Store.EjecutarScalar<int>(career, "PRAGMA user_version"));
    }

    /// <summary>Starts the program again on the files exactly as they were on the disk half-way through a transaction.</summary>
    void DieInTheMiddleOfADay(string career, Action? afterwards = null)
    {
        Dictionary<string, byte[]> onDisk = [];
        // With so little memory the engine writes to both files long before the end.
        Store.EjecutarScalar<int>(career, "PRAGMA main.cache_size = 1");
        Store.EjecutarScalar<int>(career, "PRAGMA catalogue.cache_size = 1");
        // Both databases change in one transaction, so neither may keep its half when it breaks
        // off.
        Store.Together(career, () =>
        {
            Store.ChangeDay(1);
            Store.RestarPanoja(career, 1_000, Cause.Camps);
            Store.EjecutarNonQuery(career, "UPDATE Rider SET Name = 'Torn'; UPDATE Nombres SET Nombre = 'Torn'");
            // A name of 400,000 characters cannot fit into a cache of one page, which forces pages
            // out to the career's file before the commit.
            Store.ActualizarDatosManager(career, new string('x', 400_000), "", "", "", 1);
            // Does the same to Main.DB: the hex of 400,000 zero bytes is 800,000 characters long.
            Store.EjecutarNonQuery(career, "UPDATE catalogue.UserData SET Name = hex(zeroblob(400000))");
            // Copied inside the transaction, with the journals beside the half-written files. This
            // is what a program that died here would leave.
            onDisk = Directory.GetFiles(game.Folder.Path).ToDictionary(file => file, File.ReadAllBytes);
        });
        // The transaction above has ended normally by now, so the copies are written over its
        // result. What afterwards adds comes on top of them, before the store opens the files.
        game.Restart(() =>
        {
            foreach (var (file, bytes) in onDisk)
                File.WriteAllBytes(file, bytes);
            afterwards?.Invoke();
        });
    }
}
