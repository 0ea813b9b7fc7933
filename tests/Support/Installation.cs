namespace Musette.Tests.Support;

/// <summary>The game's files as a player has them after the first start, with a delivery of their own that a test may spoil.</summary>
public sealed class Installation : IDisposable
{
    public Installation()
    {
        foreach (var file in Directory.GetFiles(Folders.Delivered, "*.DB"))
            File.Copy(file, Delivery[Path.GetFileName(file)]);
        Store = Start();
    }

    public Scratch Delivery { get; } = new();
    public Scratch Folder { get; } = new();
    public MemoryLog Log { get; } = new();
    public SQLiteControl Store { get; private set; }

    /// <summary>Ends the program, lets something happen to its files, and starts it again.</summary>
    public void Restart(Action? meanwhile = null)
    {
        Store.Dispose();
        meanwhile?.Invoke();
        Store = Start();
    }

    /// <summary>A career with club 1, whose name tells the slot. Returns its file.</summary>
    public string StartCareer(int slot, int world = 0)
    {
        var club = new SQLiteControl.TeamData { teamName = "Club " + (char)('0' + slot), managerName = "Ines", managerSurname = "O'Hara" };
        Store.DuplicateDBforPlaying(slot, world, club, () =>
            Store.EjecutarNonQuery(Store.Db, "REPLACE INTO Team (TeamCode, Player, Name) VALUES (1, 1, @teamName)", club));
        return Store.Db;
    }

    public void Dispose()
    {
        Store.Dispose();
        Folder.Dispose();
        Delivery.Dispose();
    }

    SQLiteControl Start()
    {
        var store = new SQLiteControl(new(Folder.Path, Delivery.Path), new(Folder["preferences.json"], Log), Log, new(1));
        store.LoadDBs();
        return store;
    }
}
