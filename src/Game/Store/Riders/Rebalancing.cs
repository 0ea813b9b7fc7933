namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    public const int SmallestComputerSquad = 20;

    /// <summary>
    /// Fills the computer clubs up with free riders, the weakest first. Returns a club's code for each place that stays open.
    /// Who is placed has a season at least. One who waits in the player's reserve list rides there until the player has room.
    /// </summary>
    public List<int> ReequilibrarEquipos(string db)
    {
        var pool = ObtenerEnterosPorLineas(db, """
            SELECT RiderCode FROM Rider JOIN RiderStats USING (RiderCode) JOIN RiderContract USING (RiderCode)
            WHERE TeamCode IN (@Released, @FreePool)
            ORDER BY Average, TeamCode, RiderCode
            """, new { TeamCodes.Released, TeamCodes.FreePool });
        var places = Rows<(int Club, int Riders)>(db, """
            SELECT TeamCode, count(RiderCode) AS Riders FROM Team LEFT JOIN Rider USING (TeamCode) WHERE Player <> 1
            GROUP BY TeamCode HAVING Riders < @SmallestComputerSquad ORDER BY Riders = 0, TeamCode
            """, new { SmallestComputerSquad })
            .SelectMany(squad => Enumerable.Repeat(squad.Club, SmallestComputerSquad - squad.Riders)).ToList();
        EjecutarNonQuery(db, $"""
            UPDATE Rider SET TeamCode = @club, {Unblocked} WHERE RiderCode = @rider;
            UPDATE RiderContract SET Seasons = max(1, Seasons) WHERE RiderCode = @rider
            """, pool.Zip(places, (rider, club) => new { rider, club }).ToList());
        return [.. places.Skip(pool.Count)];
    }
}
