namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>Ranking points and counters, until the stage is stored.</summary>
    public List<Statement> StageBatch { get; private set; } = [];

    /// <summary>Morale changes and the computer clubs' roles, until the day changes.</summary>
    public List<Statement> DayBatch { get; private set; } = [];

    public string DayBatchDatabase { get; private set; } = "";

    public void FlushStageBatch(string db)
    {
        DayBatchDatabase = db;
        Flush(db, StageBatch);
    }

    public void FlushDayBatch() => Flush(DayBatchDatabase, DayBatch);

    void DropBatches() => (StageBatch, DayBatch, DayBatchDatabase) = ([], [], "");

    // Emptied first: a statement that fails must not come back with every later flush.
    void Flush(string db, List<Statement> batch)
    {
        var statements = batch.ToArray();
        batch.Clear();
        EjecutarNonQuery(db, statements);
    }
}
