namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>Ranking points, counters and the morale they will bring, until the stage is stored.</summary>
    public List<Statement> StageBatch { get; private set; } = [];

    /// <summary>The computer clubs' roles, until the change of day stores them.</summary>
    public List<Statement> DayBatch { get; private set; } = [];

    public string DayBatchDatabase { get; private set; } = "";

    public void FlushStageBatch(string db)
    {
        DayBatchDatabase = db;
        Flush(db, StageBatch);
    }

    /// <summary>
    /// A batch that fails is logged and dropped. Also lets the riders of the current world feel the results since the last flush.
    /// </summary>
    public void FlushDayBatch()
    {
        // Undoing the failed part puts the batch back, where it would block every later one.
        if (DayBatch.Count > 0 && !Guarded(DayBatchDatabase, nameof(FlushDayBatch), () => Flush(DayBatchDatabase, DayBatch)))
            DayBatch.Clear();
        ApplyPendingMorale(Db);
    }

    void DropBatches()
    {
        StageBatch = [];
        DayBatch = [];
        DayBatchDatabase = "";
    }

    // Emptied first: a statement that fails must not come back with every later flush.
    void Flush(string db, List<Statement> batch)
    {
        var statements = batch.ToArray();
        batch.Clear();
        EjecutarNonQuery(db, statements);
    }
}
