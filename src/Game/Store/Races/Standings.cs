namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>What <see cref="CargarClasificacion"/> ranks.</summary>
    public const int ClubStandings = 1, RiderStandings = 2;

    /// <summary>In place of a division: one table for both.</summary>
    public const int BothDivisions = 3;

    const int RidersInStandings = 20;

    /// <summary>A club's or a rider's line in the season's standings.</summary>
    public sealed class ClasificationItem
    {
        public string Nombre { get; set; } = "";
        public int StageWins { get; set; }
        public int RaceWins { get; set; }
        public int Points { get; set; }

        /// <summary>The abbreviation of a rider's club.</summary>
        public string TeamName { get; set; } = "";
        public int Pais { get; set; }
        public int Posicion { get; set; }
        public int TeamCode { get; set; }
        public int RiderCode { get; set; }
        public string Face { get; set; } = "";
    }

    /// <summary>Every club of a division, or its best twenty riders and then the player's own, each at his true position.</summary>
    public List<ClasificationItem> CargarClasificacion(string db, int Class, int Category) =>
        Rows<ClasificationItem>(db, Class == ClubStandings ? """
            SELECT Name AS Nombre, StageWins, RaceWins, Points, Country AS Pais, TeamCode,
                   rank() OVER (ORDER BY Points DESC, RaceWins DESC, StageWins DESC, Level DESC, TeamCode DESC) AS Posicion
            FROM Team
            WHERE @Category IN (Category, @BothDivisions)
            ORDER BY Posicion
            """ : """
            SELECT * FROM (
                SELECT substr(r.Name, 1, 1) || '. ' || Surname AS Nombre, r.StageWins, r.RaceWins, r.Points, r.Country AS Pais,
                       Abb AS TeamName, TeamCode, RiderCode, Face, Player,
                       rank() OVER (ORDER BY r.Points DESC, r.RaceWins DESC, r.StageWins DESC, RiderCode DESC) AS Posicion
                FROM Rider r JOIN Team USING (TeamCode)
                WHERE @Category IN (Category, @BothDivisions))
            WHERE Posicion <= @RidersInStandings OR Player = 1
            ORDER BY Posicion
            """, new { Category, BothDivisions, RidersInStandings });
}
