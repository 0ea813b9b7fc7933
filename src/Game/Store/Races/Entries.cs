namespace Musette.Game.Store;

// A club enters a race in two steps: it gets its place the day before the start, and names its riders on the day.
public sealed partial class SQLiteControl
{
    // The one status that a row of the register ever has.
    const int PlaceGranted = 4;

    /// <summary>A club in a race, with the vehicle and staff it brought.</summary>
    public sealed class RaceTeamItem : ClubItem
    {
        public int Fleet { get; set; }
        public int Trainer { get; set; }
        public int Mechanic { get; set; }
        public int Physio { get; set; }

        /// <summary>The club has withdrawn.</summary>
        public bool Exterminated { get; set; }
        public bool isPlayer { get; set; }
    }

    public void PreRegisterInRace(string db, int TeamCode, int Category, int Season, int RaceCode) => EjecutarNonQuery(db, """
        INSERT INTO RaceRegister (TeamCode, Category, Season, RaceCode, Status)
        VALUES (@TeamCode, @Category, @Season, @RaceCode, @PlaceGranted)
        """, new { TeamCode, Category, Season, RaceCode, PlaceGranted });

    /// <summary>The statements that store a line-up and keep its riders busy until the race is over. Runs nothing.</summary>
    public static List<Statement> RegisterInRace(int TeamCode, int Season, int RaceCode, string Riders, IEnumerable<int> RidersArr,
        int Fleet = 0, int TrainerCode = 0, int MechanicCode = 0, int PhysioCode = 0) =>
    [
        new("""
            UPDATE RaceRegister
            SET Riders = @Riders, Fleet = @Fleet, TrainerCode = @TrainerCode, MechanicCode = @MechanicCode, PhysioCode = @PhysioCode
            WHERE RaceCode = @RaceCode AND TeamCode = @TeamCode AND Season = @Season
            """, new { TeamCode, Season, RaceCode, Riders, Fleet, TrainerCode, MechanicCode, PhysioCode }),
        new("""
            UPDATE Rider
            SET Status = @AtRace, StatusType = @RaceCode,
                StatusDays = (SELECT EndDate - StartDate + 1 FROM Races WHERE RaceCode = @RaceCode)
            WHERE RiderCode IN @codes
            """, new { RiderStatus.AtRace, RaceCode, codes = RidersArr.ToArray() }),
    ];

    /// <summary><see cref="RegisterInRace"/>, run at once.</summary>
    public void RegisterInRace1(string db, int TeamCode, int Season, int RaceCode, string Riders, IEnumerable<int> RidersArr,
        int Fleet = 0, int TrainerCode = 0, int MechanicCode = 0, int PhysioCode = 0) => EjecutarNonQuery(db,
        RegisterInRace(TeamCode, Season, RaceCode, Riders, RidersArr, Fleet, TrainerCode, MechanicCode, PhysioCode));

    public void BlockFleet(string db, int FleetCode, int RaceStageCode, int Days, int Type) => EjecutarNonQuery(db,
        "UPDATE Fleet SET Status = @Type, StatusType = @RaceStageCode, StatusDays = @Days WHERE FleetCode = @FleetCode",
        new { FleetCode, RaceStageCode, Days, Type });

    public List<int> GetRegisteredTeams(string db, int raceCode, int temp) => Rows<int>(db,
        "SELECT TeamCode FROM RaceRegister WHERE RaceCode = @raceCode AND Season = @temp ORDER BY Code", new { raceCode, temp });

    public List<RaceTeamItem> GetRaceTeamData(string db, int raceCode) => Rows<RaceTeamItem>(db, """
        SELECT TeamCode, Name, Abb, Team.Category, Level, Country, Maillot, M1, M2, Culotte, C1, C2, Player = 1 AS isPlayer,
               Fleet, TrainerCode AS Trainer, MechanicCode AS Mechanic, PhysioCode AS Physio, Exterminated = 1 AS Exterminated
        FROM RaceRegister JOIN Team USING (TeamCode)
        WHERE RaceCode = @raceCode
        ORDER BY Code
        """, new { raceCode });

    /// <summary>Every rider named for the race, club by club.</summary>
    public List<int> ObtenerCorredoresCarrera(string db, int Carrera, int season) =>
    [
        .. Rows<string>(db,
            "SELECT Riders FROM RaceRegister WHERE RaceCode = @Carrera AND Season = @season AND Riders NOT IN ('', '0') ORDER BY Code",
            new { Carrera, season }).SelectMany(DecodeRiders),
    ];

    /// <summary>The player's club is in the race and has not withdrawn.</summary>
    public bool AmIRegistered(string db, int RaceCode) => EjecutarScalar<int>(db,
        "SELECT count(*) FROM RaceRegister JOIN Team USING (TeamCode) WHERE RaceCode = @RaceCode AND Exterminated = 0 AND Player = 1",
        new { RaceCode }) > 0;
}
