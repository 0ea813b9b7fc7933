namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>A decided stage.</summary>
    public sealed class InRaceClasItem
    {
        public int Code { get; set; }
        public int Race { get; set; }
        public int Stage { get; set; }

        /// <summary>See <see cref="ResultText"/>.</summary>
        public string Result { get; set; } = "";
    }

    /// <summary>A rider in a race's standings. The standings themselves decide who is out and who wears a jersey.</summary>
    public sealed class CiclistaResult
    {
        public int index { get; set; }
        public int RiderCode { get; set; }
        public string RiderName { get; set; } = "";
        public int Age { get; set; }
        public int Country { get; set; }
        public string Face { get; set; } = "";

        /// <summary>The club he rode for.</summary>
        public int TeamCode { get; set; }
        public int RaceCode { get; set; }

        /// <summary>His place in the last stage he finished.</summary>
        public int puntoMetro { get; set; }
        public bool eliminado { get; set; }

        /// <summary>This and the next three: leads the overall, mountain, points and young riders' classification.</summary>
        public bool amarillo { get; set; }
        public bool rojo { get; set; }
        public bool verde { get; set; }
        public bool blanco { get; set; }

        /// <summary>First the totals, which carry the first stage's place, then one entry per stage.</summary>
        public List<EtapaItem> Resultados { get; set; } = [];
    }

    /// <summary>A rider's stage: seconds, mountain points, points and place.</summary>
    public sealed class EtapaItem()
    {
        public EtapaItem(EtapaItem other) : this()
        {
            etapa = other.etapa;
            tiempo = other.tiempo;
            PuntosMontana = other.PuntosMontana;
            PuntosRegularidad = other.PuntosRegularidad;
            puntometro = other.puntometro;
        }

        public int etapa { get; set; }
        public int tiempo { get; set; }
        public int PuntosMontana { get; set; }
        public int PuntosRegularidad { get; set; }
        public int puntometro { get; set; }
    }

    public void InsertStageResults(string db, int raceCode, int stage, int gameID, string result) => EjecutarNonQuery(db, """
        INSERT INTO RaceStageResults (Season, Category, Race, Stage, Result)
        VALUES (@season, @category, @raceCode, @stage, @result)
        """, new { season = GetSeason(gameID), category = RaceCategory(db, raceCode), raceCode, stage, result });

    /// <summary>The stages decided so far, in the order they were ridden.</summary>
    public List<InRaceClasItem> GetRaceClasification(string db, int RaceCode) => Rows<InRaceClasItem>(db,
        "SELECT Code, Race, Stage, Result FROM RaceStageResults WHERE Race = @RaceCode ORDER BY Code", new { RaceCode });

    /// <summary>The races that have a result, the latest first, each with the number of its stages that are decided.</summary>
    public List<(int Race, int Stages)> RacesWithResults(string db) =>
        Rows<(int, int)>(db, "SELECT Race, max(Stage) FROM RaceStageResults GROUP BY Race ORDER BY max(Code) DESC");

    /// <summary>Riders by name, without clubs or results.</summary>
    public List<CiclistaResult> ObtenerDatosCiclistas(string db, IEnumerable<int> cyclistCodes) => Rows<CiclistaResult>(db, $"""
        SELECT row_number() OVER (ORDER BY RiderCode) AS "index", RiderCode, {ShortNameColumn} AS RiderName, Age, Country, Face
        FROM Rider
        WHERE RiderCode IN @codes
        ORDER BY RiderCode
        """, new { codes = cyclistCodes.ToArray() });

    /// <summary>Results, without names, in the first stage's finishing order. Who did not finish that stage is not in the race.</summary>
    public List<CiclistaResult> ObtenerResultadosCiclistas(string db, int Race, int season)
    {
        var stages = Rows<(int, string)>(db,
            "SELECT Stage, Result FROM RaceStageResults WHERE Race = @Race AND Season = @season ORDER BY Code", new { Race, season });
        var riders = new OrderedDictionary<int, CiclistaResult>();
        foreach (var (stage, text) in stages)
        {
            foreach (var (ahead, finisher) in ResultText.Parse(text).Index())
            {
                if (stage == 1)
                    riders.TryAdd(finisher.RiderCode, Starter(finisher, place: ahead + 1));
                if (riders.TryGetValue(finisher.RiderCode, out var rider))
                    AddStageResult(rider, finisher, stage, place: ahead + 1);
            }
        }
        return [.. riders.Values];
    }

    public void UpdateRaceCondition(string db, string sql, object? values = null) => EjecutarNonQuery(db, sql, values);

    static CiclistaResult Starter(StageFinisher finisher, int place) =>
        new() { RiderCode = finisher.RiderCode, TeamCode = finisher.TeamCode, Resultados = [new() { etapa = 1, puntometro = place }] };

    static void AddStageResult(CiclistaResult rider, StageFinisher finisher, int stage, int place)
    {
        rider.puntoMetro = place;
        rider.Resultados.Add(new()
        {
            etapa = stage,
            tiempo = finisher.Seconds,
            PuntosMontana = finisher.MountainPoints,
            PuntosRegularidad = finisher.Points,
            puntometro = place,
        });
        var totals = rider.Resultados[0];
        totals.tiempo += finisher.Seconds;
        totals.PuntosMontana += finisher.MountainPoints;
        totals.PuntosRegularidad += finisher.Points;
    }
}
