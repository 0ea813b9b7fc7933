namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>How one rider is to ride one stage.</summary>
    public sealed class StrategyItem
    {
        public int Code { get; set; }
        public int RaceCode { get; set; }
        public int Stage { get; set; }
        public int Category { get; set; }
        public int TeamCode { get; set; }
        public int RiderCode { get; set; }
        public RaceRoles Role { get; set; }
        public int Mountain { get; set; }
        public int Points { get; set; }
        public int Attacks { get; set; }
        public int Escapes { get; set; }
        public int Bike { get; set; }

        /// <summary>This and the next: kind and value joined by "-"; empty or "0" for none.</summary>
        public string Bonus1 { get; set; } = "";
        public string Bonus2 { get; set; } = "";
    }

    /// <summary>The bike that a club rides in a stage.</summary>
    public sealed class SelectedBike : BikeRatings
    {
        public int Code { get; set; }
    }

    public void InsertRiderStrategy(string db, int raceCode, int stage, int category, int teamCode, int riderCode, RaceRoles role,
        int mountain, int points, int attacks, int escapes, int bike, string bonus1, string bonus2) => EjecutarNonQuery(db, """
        INSERT INTO StageStrategy (RaceCode, Stage, Category, TeamCode, RiderCode, Role,
                                   Mountain, Points, Attacks, Escapes, Bike, Bonus1, Bonus2)
        VALUES (@raceCode, @stage, @category, @teamCode, @riderCode, @role, @mountain, @points, @attacks, @escapes, @bike, @bonus1, @bonus2)
        """, new { raceCode, stage, category, teamCode, riderCode, role, mountain, points, attacks, escapes, bike, bonus1, bonus2 });

    public List<StrategyItem> GetStrategy(string db, int RaceCode, int Stage) => Rows<StrategyItem>(db,
        "SELECT * FROM StageStrategy WHERE RaceCode = @RaceCode AND Stage = @Stage ORDER BY TeamCode, Code", new { RaceCode, Stage });

    /// <summary>All zeros when there is no such bike.</summary>
    public SelectedBike GetSelectedBike(string db, int BikeCode) => Row<SelectedBike>(db,
        "SELECT BikeCode AS Code, MediaMontana, AltaMontana, Llano, Contra, Paves, Descenso, Sprint FROM Bike WHERE BikeCode = @BikeCode",
        new { BikeCode }) ?? new();

    /// <summary>The computer clubs' roles move on to the next stage. The player's club, <paramref name="TeamCode"/>, plans anew.</summary>
    public void ActualizaRolesCarrera(string db, int TeamCode) => EjecutarNonQuery(db, """
        DELETE FROM StageStrategy WHERE TeamCode = @TeamCode;
        UPDATE StageStrategy SET Stage = Stage + 1;
        DELETE FROM StageStrategy WHERE Stage > (SELECT Stages FROM Races WHERE Races.RaceCode = StageStrategy.RaceCode);
        """, new { TeamCode });
}
