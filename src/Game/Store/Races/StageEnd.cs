namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>Results are cleared at the end of a season, so this speaks of the current one.</summary>
    public bool StageHasResult(string db, int race, int stage) => EjecutarScalar<bool>(
        db, "SELECT EXISTS (SELECT 1 FROM RaceStageResults WHERE Race = @race AND Stage = @stage)", new { race, stage });

    public void SetRiderCondition(string db, int riderCode, float condition) =>
        UpdateRaceCondition(db, "UPDATE Rider SET Condition = @condition WHERE RiderCode = @riderCode", new { condition, riderCode });
}
