namespace Musette.Game.Store;

// The editor works on a copy, which saving turns into one of two custom worlds.
public sealed partial class SQLiteControl
{
    /// <summary>Custom world 1 has the code 3 in the catalogue, after the two delivered ones.</summary>
    public const int CustomCodeOffset = 2;

    const string OfferWorld =
        "UPDATE DBData SET Available = 1, Name = @Name, User = @User, FileName = @Filename, Description = @Description WHERE Code = @Code";

    static readonly int[] CustomNumbers = [1, 2];

    /// <summary>A world that a career can start from.</summary>
    public sealed class DBDataItem
    {
        public int Code { get; set; }
        public int Available { get; set; }
        public string Name { get; set; } = "";
        public string User { get; set; } = "";
        public string Filename { get; set; } = "";
        public string Description { get; set; } = "";

        public bool IsCustom => Code > CustomCodeOffset;

        /// <summary>When a custom world was saved: the end of its description.</summary>
        public string SavedAt => Description[(Description.LastIndexOf(' ') + 1)..];
    }

    public List<DBDataItem> GetDBBasicData() => Rows<DBDataItem>(mainDBPath, "SELECT * FROM catalogue.DBData ORDER BY Code");

    /// <summary>Makes a fresh copy of a delivered world the working copy and the current world.</summary>
    public void CreateCustomTemp(bool women) => Edit(Delivered(women ? WomensWorld : MensWorld));

    /// <summary>Makes a copy of custom world 1 or 2 the working copy and the current world.</summary>
    public void ReopenCustomWorld(int customNumber) => Edit(CustomPath(customNumber));

    /// <summary>Deletes the editor's working copy of a world.</summary>
    public void BorrarTemporal() => DeleteWorld(WorkingCopyPath);

    /// <summary>Saves the working copy as custom world 1 or 2. The working copy stays.</summary>
    public void CopyTemptoCustom(int slot)
    {
        var entry = CustomWorld(slot, IsWomensWorld(WorkingCopyPath));
        var isOffered = GetDBBasicData().Exists(world => world.Code == entry.Code && world.Available == 1);
        CopyWorld(WorkingCopyPath, CustomPath(slot));
        try
        {
            InsertNewDB(entry);
        }
        catch (StorageException failure) when (isOffered)
        {
            // The world is saved, and must not be called unchanged. Only the date on its card stays behind.
            log.Error(nameof(InsertNewDB), failure);
        }
        catch
        {
            log.Try(nameof(CopyTemptoCustom), () => DeleteWorld(CustomPath(slot)));
            throw;
        }
    }

    /// <summary>Deletes and stops offering the custom world with that catalogue code. Its file may be gone already.</summary>
    public void ConfirmarBorradoCustom(int dbABorrar)
    {
        ArgumentOutOfRangeException.ThrowIfLessThanOrEqual(dbABorrar, CustomCodeOffset);
        DeleteWorld(CustomPath(dbABorrar - CustomCodeOffset));
        EjecutarNonQuery(mainDBPath, "UPDATE catalogue.DBData SET Available = 0 WHERE Code = @dbABorrar", new { dbABorrar });
    }

    void InsertNewDB(DBDataItem entry) => ChangeExisting(mainDBPath, OfferWorld, entry);

    static DBDataItem CustomWorld(int number, bool women) => new()
    {
        Code = number + CustomCodeOffset,
        Name = women ? "Custom Women DB" : "Custom Men DB",
        User = "User",
        Filename = CustomFile(number),
        Description = $"{(women ? "New Custom Women DB" : "New Custom Men DB")} {SaveTime}",
    };

    void Edit(string source)
    {
        CopyWorld(source, WorkingCopyPath);
        MakeCurrent(WorkingCopyPath);
    }
}
