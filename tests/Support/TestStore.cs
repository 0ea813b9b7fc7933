namespace Musette.Tests.Support;

/// <summary>A data store over its own copies of the delivered catalogue and one delivered world, as slot 1.</summary>
public sealed class TestStore : ScratchStore
{
    public TestStore(string world = "Default.DB") : base(new(1))
    {
        File.Copy(Path.Combine(Folders.Delivered, "Main.DB"), Folder["Main.DB"]);
        File.Copy(Path.Combine(Folders.Delivered, world), Db);
        Store.paths[0] = Db;
    }

    public override string Db => Folder["Slot1.DB"];

    public int Number(string sql, object? values = null) => Store.EjecutarScalar<int>(Db, sql, values);
}
