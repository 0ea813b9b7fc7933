using System.Text.Json;

namespace Musette.Game.Store;

// The archive comes first: it reads the results that ReiniciarInscripciones deletes. ReiniciarClasificaciones comes last:
// it clears the counters that the archive and the promotions read.
public sealed partial class SQLiteControl
{
    /// <summary>How many clubs go up, and how many down.</summary>
    public const int ClubsPromoted = 4;

    const string ClearedCounters = """
        Points = 0, Races = 0, Stages = 0, RaceWins = 0, StageWins = 0, MountainWins = 0, PointWins = 0, YoungWins = 0,
        Tour = 0, Giro = 0, Vuelta = 0
        """;

    /// <summary>Opens every race for entries again, and deletes all entries and stage results.</summary>
    public void ReiniciarInscripciones(string db) => EjecutarNonQuery(db,
        "UPDATE Races SET Estado = @Open; DELETE FROM RaceStageResults; DELETE FROM RaceRegister;", new { EntryStates.Open });

    /// <summary>
    /// Archives the season before <paramref name="temp"/>, the new one. Who raced is filed under the club of his latest stage,
    /// even if he has left it since.
    /// </summary>
    public void CrearHistoricoClubyRider(string db, int temp)
    {
        var riddenFor = new Dictionary<int, int>();
        foreach (var finisher in Rows<string>(db, "SELECT Result FROM RaceStageResults ORDER BY Code").SelectMany(ResultText.Parse))
            riddenFor[finisher.RiderCode] = finisher.TeamCode;
        EjecutarNonQuery(db, """
            INSERT INTO TeamHistorico (Season, CarrerasDisputadas, VictoriasEtapa, VictoriasCarrera, Puntos, TeamCode)
            SELECT @season, Races, StageWins, RaceWins, Points, TeamCode FROM Team;
            WITH Ridden AS MATERIALIZED (SELECT CAST(key AS INTEGER) AS RiderCode, value AS Club FROM json_each(@riddenFor))
            INSERT INTO RiderHistorico (Season, CarrerasDisputadas, VictoriasEtapa, VictoriasCarrera, Puntos, RiderCode, Team)
            SELECT @season, r.Races, r.StageWins, r.RaceWins, r.Points, RiderCode, Abb
            FROM Rider r LEFT JOIN Ridden USING (RiderCode) JOIN Team ON Team.TeamCode = ifnull(Club, r.TeamCode);
            """, new { season = temp - 1, riddenFor = JsonSerializer.Serialize(riddenFor) });
    }

    /// <summary>The best of the second division and the worst of the first, as things stand.</summary>
    List<int> ClubsChangingDivision(string db) => Rows<int>(db, """
        SELECT * FROM (SELECT TeamCode FROM Team WHERE Category = 2
                       ORDER BY Points DESC, RaceWins DESC, StageWins DESC, Races DESC, Stages DESC, TeamCode LIMIT @ClubsPromoted)
        UNION ALL
        SELECT * FROM (SELECT TeamCode FROM Team WHERE Category = 1
                       ORDER BY Points, RaceWins, StageWins, Races, Stages, TeamCode LIMIT @ClubsPromoted)
        """, new { ClubsPromoted });

    /// <summary>Promotes the best clubs of the second division and relegates the worst of the first.</summary>
    public void AscensosYDescensosEquipos(string db) => EjecutarNonQuery(
        db, "UPDATE Team SET Category = iif(Category = 1, 2, 1) WHERE TeamCode IN @moving", new { moving = ClubsChangingDivision(db) });

    /// <summary>Clears the season's points, starts and wins of every club and rider.</summary>
    public void ReiniciarClasificaciones(string db) =>
        EjecutarNonQuery(db, $"UPDATE Team SET {ClearedCounters}; UPDATE Rider SET {ClearedCounters};");
}
