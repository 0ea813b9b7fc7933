using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

// The delivered files become the player's own.
public sealed partial class SQLiteControl
{
    const string SharedJournalMark = "-mj";

    static readonly string[] DeliveredWorlds = [MensWorld, WomensWorld];

    /// <summary>At every program start: installs what is missing or damaged, and makes the men's world the current one.</summary>
    public void LoadDBs()
    {
        Dispose();
        StorageException.Translate(folders.Persistent, () => Directory.CreateDirectory(folders.Persistent));
        if (!IsSound(DatabaseFile.Catalogue, mainDBPath))
            InstallCatalogue();
        foreach (var world in DeliveredWorlds.Where(world => !IsSound(DatabaseFile.World, Installed(world))))
            InstallWorld(world);
        foreach (var journal in Directory.GetFiles(folders.Persistent, $"*.DB{SharedJournalMark}*"))
            log.Try(nameof(LoadDBs), () => RemoveSharedJournal(journal));
        log.Try(nameof(SustituirDBs), SustituirDBs);
        foreach (var abandoned in Directory.GetFiles(folders.Persistent, $"*.DB{SafeFile.Unfinished}"))
            log.Try(nameof(LoadDBs), () => DatabaseFile.Delete(abandoned));
        preferences.SetInt("Install", 1);
        paths[0] = Installed(MensWorld);
    }

    /// <summary>Takes over the worlds of a delivery that differs from the installed one. Careers and custom worlds stay.</summary>
    public void SustituirDBs()
    {
        var (installed, delivered) = (Obtenerversion(mainDBPath), Obtenerversion(Delivered(CatalogueFile)));
        if (installed == delivered)
        {
            log.Write(FormattableString.Invariant($"UltimaVersion de base de datos: {installed}"));
            return;
        }
        ReinstallWorlds();
        EjecutarNonQuery(mainDBPath, "UPDATE catalogue.VersionDB SET Version = @delivered", new { delivered });
    }

    public void ReinstallWorlds() => Array.ForEach(DeliveredWorlds, InstallWorld);

    /// <summary>Which delivery of the worlds a catalogue file belongs to: a checksum of them.</summary>
    public static int Obtenerversion(string db)
    {
        object? version = null;
        DatabaseFile.Using(db, file => version = DatabaseFile.Scalar(file, "SELECT Version FROM VersionDB"), SqliteOpenMode.ReadOnly);
        return (int)(version as long? ?? 0);
    }

    // A file that is only locked, or of a later version, is nothing to replace: that failure goes to the caller.
    bool IsSound(DatabaseFile kind, string path)
    {
        if (!File.Exists(path))
            return false;
        try
        {
            kind.Examine(path);
            return true;
        }
        catch (StorageException failure) when (failure.Fault is StorageFault.Damaged or StorageFault.Foreign)
        {
            log.Error(nameof(LoadDBs), failure);
            return false;
        }
    }

    /// <summary>
    /// A program killed while it commits to a world and the catalogue leaves the journal that ties the two together.
    /// Without it a half-written file counts as committed, so it goes only after both files have been played back.
    /// </summary>
    static void RemoveSharedJournal(string journal)
    {
        var world = journal[..journal.LastIndexOf(SharedJournalMark, StringComparison.Ordinal)];
        if (File.Exists(world))
            DatabaseFile.World.Admit(world);
        File.Delete(journal);
    }

    void InstallWorld(string file) => CopyWorld(Delivered(file), Installed(file));

    void InstallCatalogue()
    {
        if (File.Exists(mainDBPath))
            StorageException.Translate(mainDBPath, () => File.Copy(mainDBPath, mainDBPath + ".damaged", overwrite: true));
        DatabaseFile.Catalogue.Copy(Delivered(CatalogueFile), mainDBPath, fresh => DatabaseFile.Using(fresh, EnterWhatIsLeft));
    }

    /// <summary>A fresh catalogue must not call a slot free in which a career lies: the next new career would replace it.</summary>
    void EnterWhatIsLeft(SqliteConnection catalogue)
    {
        foreach (var slot in Directory.GetFiles(folders.Persistent, $"{SlotPrefix}*.DB").Select(SlotOf).OfType<int>())
        {
            if (IsSound(DatabaseFile.World, SlotPath(slot)))
                EnterFromBookmark(catalogue, slot);
        }
        foreach (var number in CustomNumbers.Where(number => IsSound(DatabaseFile.World, CustomPath(number))))
        {
            DatabaseFile.Using(CustomPath(number), world =>
                catalogue.Execute(OfferWorld, CustomWorld(number, world.ExecuteScalar<string>(ProbeName) == WomensProbeName)));
        }
    }

    // The day starts again from its first state; stages that have a result are not ridden twice.
    void EnterFromBookmark(SqliteConnection catalogue, int slot) => catalogue.Execute("""
        ATTACH @path AS career;
        UPDATE GameData
        SET Used = 1, GameID = @id, Season = Bookmark.Season, Day = Bookmark.Day, Status = @FindCC, UsedDB = Bookmark.UsedDB,
            TeamName = Team.Name, Country = Team.Country,
            MaillotType = Maillot, MaillotC1 = M1, MaillotC2 = M2, CulotteType = Culotte, CulotteC1 = C1, CulotteC2 = C2,
            ManagerName = ifnull(Manager.Name, ''), ManagerSurname = ifnull(Manager.Surname, '')
        FROM career.Bookmark JOIN career.Team ON Player = 1 LEFT JOIN career.UserData AS Manager
        WHERE Code = @slot;
        DETACH career
        """, new { slot, DayState.FindCC, path = SlotPath(slot), id = CreateUserID() });

    void CopyWorld(string source, string target)
    {
        Release(target);
        DatabaseFile.World.Copy(source, target);
    }

    void DeleteWorld(string path)
    {
        Release(path);
        DatabaseFile.Delete(path);
        if (Db == path)
            paths[0] = Installed(MensWorld);
    }

    /// <summary>Before a file goes: what was still waiting for it must not reach its successor.</summary>
    void Release(string path)
    {
        ForzarcierresDDBB();
        if (path == Db || path == DayBatchDatabase)
            DropBatches();
    }
}
