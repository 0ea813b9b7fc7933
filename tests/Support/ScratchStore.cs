namespace Musette.Tests.Support;

/// <summary>A store in a folder that lasts as long as one test, and the statements with which the test looks into it.</summary>
public abstract class ScratchStore : IDisposable
{
    protected ScratchStore(Dice dice) => Store = OpenAnother(dice);

    public Scratch Folder { get; } = new();
    public MemoryLog Log { get; } = new();
    public SQLiteControl Store { get; }
    public virtual string Db => Store.Db;

    /// <summary>A store on the same files, as after a new start of the program.</summary>
    public SQLiteControl OpenAnother(Dice dice) =>
        new(new(Folder.Path, Folders.Delivered), new(Folder["preferences.json"], Log), Log, dice);

    public void Run(string sql, object? values = null) => Store.EjecutarNonQuery(Db, sql, values);

    public List<T> Rows<T>(string sql, object? values = null) => Store.Rows<T>(Db, sql, values);

    public void Dispose()
    {
        Store.Dispose();
        Folder.Dispose();
        GC.SuppressFinalize(this);
    }
}
