namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>The last request for a race can be made this many days before its start.</summary>
    public const int DaysToRequest = 2;

    public sealed class FullRaceItem
    {
        public int RaceCode { get; set; }
        public string Name { get; set; } = "";
        public int Country { get; set; }
        public int Level { get; set; }
        public int Stages { get; set; }

        /// <summary>One of <see cref="RaceCategories"/>.</summary>
        public int Category { get; set; }
        public int RaceStyle { get; set; }
        public int Type { get; set; }
        public int Continent { get; set; }
        public int StartDate { get; set; }
        public int EndDate { get; set; }

        /// <summary>This and the next two: 1 where the race has that classification.</summary>
        public int Points { get; set; }
        public int Mountain { get; set; }
        public int Young { get; set; }
        public string StageProfiles { get; set; } = "";

        /// <summary>One of <see cref="EntryStates"/>.</summary>
        public int Estado { get; set; }

        /// <summary>The player's club holds a place or has asked for one.</summary>
        public bool IsEntered => Estado is EntryStates.Requested or EntryStates.Accepted or EntryStates.Running;

        /// <summary>One of <see cref="StageTypes"/>; stages count from 1.</summary>
        public int StageType(int stage) => StageProfiles[stage - 1] - '0';

        public int StageOn(int day) => day - StartDate + 1;
    }

    public List<FullRaceItem> GetRaces(string db) => Rows<FullRaceItem>(db, "SELECT * FROM Races ORDER BY RaceCode");

    /// <summary>An empty record, with code 0, when there is no such race.</summary>
    public FullRaceItem GetRace(string db, int race) =>
        Row<FullRaceItem>(db, "SELECT * FROM Races WHERE RaceCode = @race", new { race }) ?? new();

    /// <summary>The races that the player's club is riding today.</summary>
    public List<FullRaceItem> ObtenerCarrerasInscritasEnProgreso(string db, int today) => Rows<FullRaceItem>(db,
        "SELECT * FROM Races WHERE Estado = @Running AND @today BETWEEN StartDate AND EndDate ORDER BY RaceCode",
        new { today, EntryStates.Running });

    /// <summary>The races whose entries close tonight.</summary>
    public List<FullRaceItem> obtenerCarrerasParaInscribir(string db, int today) => RacesStartingOn(db, today + DaysToRequest);

    /// <summary>At most one race of each category, the highest category first.</summary>
    public List<FullRaceItem> RacesStartingOn(string db, int day) => Rows<FullRaceItem>(db, """
        SELECT * FROM Races
        WHERE RaceCode IN (SELECT max(RaceCode) FROM Races WHERE StartDate = @day GROUP BY Category)
        ORDER BY Category
        """, new { day });

    public string GetRaceName(string db, int RaceCode) => GetRace(db, RaceCode).Name;

    /// <summary>How many stages a race has.</summary>
    public int NumeroEtapas(string db, int Carrera) =>
        EjecutarScalar<int>(db, "SELECT Stages FROM Races WHERE RaceCode = @Carrera", new { Carrera });

    public int RaceCategory(string db, int Carrera) => GetRace(db, Carrera).Category;

    /// <summary>Whether that is the day of the race's first stage.</summary>
    public bool PrimeraEtapa(string db, int Dia, int RaceCode) => GetRace(db, RaceCode).StartDate == Dia;

    /// <summary>The player's club holds a place.</summary>
    public bool Inscrito(string db, int RaceCode) => GetRace(db, RaceCode).Estado is EntryStates.Accepted or EntryStates.Running;

    /// <summary>The player's club holds a place or has asked for one.</summary>
    public bool EstoyInscrito(string db, int Codigo) => Codigo != 0 && GetRace(db, Codigo).IsEntered;

    /// <summary>Asks for a place in a race for the player's club.</summary>
    public void solicitarCarrera(string db, int race) =>
        ChangeExisting(db, "UPDATE Races SET Estado = @Requested WHERE RaceCode = @race", new { race, EntryStates.Requested });
}
