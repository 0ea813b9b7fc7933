namespace Musette.Tests.Support;

/// <summary>A data store over its own copies of the delivered catalogue and one delivered world, as slot 1.</summary>
public sealed class TestStore : IDisposable
{
    public TestStore(string world = "Default.DB", int seed = 1)
    {
        File.Copy(Path.Combine(Folders.Delivered, "Main.DB"), Folder["Main.DB"]);
        File.Copy(Path.Combine(Folders.Delivered, world), Db);
        Store = new(new(Folder.Path, Folders.Delivered), new(Folder["preferences.json"], Log), Log, new(seed));
        Store.paths[0] = Db;
    }

    public Scratch Folder { get; } = new();
    public MemoryLog Log { get; } = new();
    public SQLiteControl Store { get; }
    public string Db => Folder["Slot1.DB"];

    public void Run(string sql, object? values = null) => Store.EjecutarNonQuery(Db, sql, values);

    public int Number(string sql, object? values = null) => Store.EjecutarScalar<int>(Db, sql, values);

    public List<T> Rows<T>(string sql, object? values = null) => Store.Rows<T>(Db, sql, values);

    public void Dispose()
    {
        Store.Dispose();
        Folder.Dispose();
    }
}
