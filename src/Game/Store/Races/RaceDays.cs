namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>The races that run on that day and have a field, one of each category at most, the lowest category first.</summary>
    public List<FullRaceItem> RacesRunningOn(string db, int day) => Rows<FullRaceItem>(db, """
        SELECT * FROM Races
        WHERE RaceCode IN (SELECT min(RaceCode) FROM Races JOIN RaceRegister USING (RaceCode)
                           WHERE @day BETWEEN StartDate AND EndDate GROUP BY Races.Category)
        ORDER BY Category DESC
        """, new { day });

    /// <summary>Takes the player's club out of a race, which goes on as one without it. False when it has no entry there.</summary>
    public bool WithdrawFromRace(string db, int race, int team) => Together(db, () =>
        Run(db, "UPDATE RaceRegister SET Exterminated = 1 WHERE RaceCode = @race AND TeamCode = @team", new { race, team }) > 0
        && Run(db, "UPDATE Races SET Estado = @Passed WHERE RaceCode = @race", new { race, EntryStates.Passed }) > 0);
}
