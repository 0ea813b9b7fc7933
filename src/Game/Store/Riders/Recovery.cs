namespace Musette.Game.Store;

// How riders get their condition back overnight.
public sealed partial class SQLiteControl
{
    /// <summary>The condition that a physio of this average adds to a night's rest.</summary>
    public static double PhysioCare(float average) => 0.1 * average;

    /// <summary>For everybody. Riders at a race come back to 70, or gain once more what they had above it.</summary>
    public void RecoverOvernight(string db, float physio) => Run(db, """
        UPDATE Rider
        SET Condition = min(100, Condition + iif(Status = @AtRace, abs(70 - Condition), 70 + 0.2 * Recuperacion + @care))
        FROM RiderStats AS stats WHERE stats.RiderCode = Rider.RiderCode AND Condition <> 100
        """, new { RiderStatus.AtRace, care = PhysioCare(physio) });

    /// <summary>What the night, a physio and a vehicle can do for the riders at that race. Whoever is fitter already stays so.</summary>
    public void RecoverAtRace(string db, int race, float physio, int vehicle) => Run(db, """
        UPDATE Rider SET Condition = min(100, max(Condition, 60 + 0.2 * Recuperacion + @care + @vehicle))
        FROM RiderStats AS stats WHERE stats.RiderCode = Rider.RiderCode AND StatusType = @race AND Condition < 100
        """, new { race, care = PhysioCare(physio), vehicle });
}
