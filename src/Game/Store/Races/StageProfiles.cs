namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>What <see cref="CircuitData"/> answers in place of a title.</summary>
    public const string CircuitRaceNotFound = "1", CircuitStageNotFound = "2";

    /// <summary>A point of a stage's road.</summary>
    public sealed class RaceItem
    {
        public const int MetresApart = 500;

        public int Code { get; set; }
        public int Stage { get; set; }
        public float Km { get; set; }
        public int Height { get; set; }

        /// <summary>Per cent, rounded down.</summary>
        public int Slope { get; set; }

        /// <summary>One of <see cref="PointTypes"/>.</summary>
        public int Type { get; set; }
        public string Name { get; set; } = "";
        public int Environment { get; set; }
        public int Extra1 { get; set; }

        /// <summary>The road tile.</summary>
        public int Extra2 { get; set; }
        public int Climate { get; set; }

        /// <summary>A copy in other surroundings.</summary>
        public RaceItem In(int environment)
        {
            var copy = (RaceItem)MemberwiseClone();
            copy.Environment = environment;
            return copy;
        }
    }

    public sealed class StageBasicItem
    {
        public int MinHeight { get; set; }
        public int MaxHeight { get; set; }

        /// <summary>In kilometres.</summary>
        public float Length { get; set; }
    }

    /// <summary>The start, a sprint, a climb or the finish.</summary>
    public sealed class SpecialPoint
    {
        public float Km { get; set; }
        public string Name { get; set; } = "";

        /// <summary>One of <see cref="PointTypes"/>.</summary>
        public int Type { get; set; }
    }

    /// <summary>What the circuit editor stores of a point.</summary>
    public readonly record struct LaidPoint(int Code, int Extra2, int Environment);

    public List<RaceItem> GetStageProfile(string db, int RaceCode, int Stage) => RoadRows<RaceItem>(db, RaceCode, Stage, $"""
        SELECT Code, Stage, Km, Height, Type, Name, CAST(floor(Slope) AS INTEGER) AS Slope, Environment, Extra1, Extra2, Climate
        FROM {Schema.ProfileTable(RaceCode)} WHERE Stage = @stage ORDER BY Code
        """);

    public StageBasicItem GetStageBasicData(string db, int RaceCode, int Stage) => RoadRows<StageBasicItem>(db, RaceCode, Stage, $"""
        SELECT min(Height) AS MinHeight, max(Height) AS MaxHeight, max(Km) AS Length
        FROM {Schema.ProfileTable(RaceCode)} WHERE Stage = @stage GROUP BY Stage
        """).SingleOrDefault() ?? new();

    public List<SpecialPoint> GetStageSpecialPoints(string db, int RaceCode, int Stage) => RoadRows<SpecialPoint>(db, RaceCode, Stage,
        $"SELECT Km, Type, Name FROM {Schema.ProfileTable(RaceCode)} WHERE Stage = @stage AND Type <> @Plain ORDER BY Km, Code");

    /// <summary>The circuit editor's title: the race's name and number of stages.</summary>
    public string CircuitData(string db, int Race, int stage) => GetRace(db, Race) switch
    {
        { RaceCode: 0 } => CircuitRaceNotFound,
        var race when stage == 0 || stage > race.Stages => CircuitStageNotFound,
        var race => FormattableString.Invariant($"{race.Name} ({race.Stages})"),
    };

    public void SaveCircuit(string db, int race, IEnumerable<LaidPoint> points) => EjecutarNonQuery(
        db, $"UPDATE {Schema.ProfileTable(race)} SET Extra2 = @Extra2, Environment = @Environment WHERE Code = @Code", points);

    // A race that isn't in the calendar has no road; one that is and lacks its table is a broken world, and throws.
    List<T> RoadRows<T>(string db, int race, int stage, string sql) =>
        NumeroEtapas(db, race) == 0 ? [] : Rows<T>(db, sql, new { stage, PointTypes.Plain });
}
