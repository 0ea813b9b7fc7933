using Musette.Game.Look;
using Musette.Game.Race;

namespace Musette.Game.Season;

public enum ResultTable { Stage = 1, General, Young, Mountain, Points }

/// <summary>A rider's row in one of a race's tables.</summary>
/// <param name="Time">The first row's time, a gap to it, or "-" for the time of the row above.</param>
/// <param name="Jerseys">The classifications that he leads.</param>
public sealed record ResultLine(int Place, CiclistaResult Rider, EtapaItem Score, string Time, IReadOnlyList<Jersey> Jerseys);

/// <summary>The five tables of a race of this season. The classifications count every stage decided so far.</summary>
public sealed class ResultTables
{
    public const string SameTime = "-";

    readonly List<CiclistaResult> datosCiclistas;
    readonly StandingsSoFar standings;

    /// <param name="riders">With their results, in the first stage's finishing order.</param>
    public ResultTables(FullRaceItem race, List<CiclistaResult> riders)
    {
        Race = race;
        datosCiclistas = riders;
        LastStage = riders.Select(rider => rider.Resultados[^1].etapa).DefaultIfEmpty().Max();
        var stages = riders.Select(rider => rider.Resultados.Count).DefaultIfEmpty().Max();
        riders.ForEach(rider => rider.eliminado = rider.Resultados.Count < stages);
        standings = new(InRace.Select(Line));
        HandOutJerseys();
    }

    public FullRaceItem Race { get; }

    /// <summary>The latest stage with a result; 0 before the first.</summary>
    public int LastStage { get; }

    public bool IsOver => LastStage == Race.Stages;

    IEnumerable<CiclistaResult> InRace => datosCiclistas.Where(rider => !rider.eliminado);

    /// <summary>Loads a race's standings from this season's results.</summary>
    public static ResultTables CargarClasificacionCarrera(SQLiteControl store, int Carrera)
    {
        var db = store.Db;
        var results = store.ObtenerResultadosCiclistas(db, Carrera, store.Today(db).Season);
        var known = store.ObtenerDatosCiclistas(db, results.Select(result => result.RiderCode)).ToDictionary(rider => rider.RiderCode);
        CiclistaResult Named(CiclistaResult result)
        {
            var rider = known[result.RiderCode];
            rider.TeamCode = result.TeamCode;
            rider.Resultados = result.Resultados;
            rider.puntoMetro = result.puntoMetro;
            return rider;
        }

        return new(store.GetRace(db, Carrera), results.ConvertAll(Named));
    }

    /// <summary>
    /// No rows for a stage that is still to come. Whoever has missed a stage is only in the tables of the stages he rode.
    /// </summary>
    public List<ResultLine> RellenarDatos(ResultTable tipo, int Etapa)
    {
        if (Etapa > LastStage)
            return [];
        var order = Order(tipo, Etapa);
        var scores = order.ConvertAll(rider => tipo == ResultTable.Stage ? StageOf(rider, Etapa)! : Totals(rider));
        return [.. order.Select(
            (rider, ahead) => new ResultLine(ahead + 1, rider, scores[ahead], TimeText(tipo, scores, ahead), JerseysOf(rider)))];
    }

    public static string ReturnTime(int seconds) => RaceTime.ReturnTime(seconds, padded: true);

    List<CiclistaResult> Order(ResultTable table, int stage) =>
    [
        .. table == ResultTable.Stage
            ? datosCiclistas.Where(rider => StageOf(rider, stage) is not null).OrderBy(rider => StageOf(rider, stage)!.puntometro)
            : Classified(table),
    ];

    IEnumerable<CiclistaResult> Classified(ResultTable table) => IsOver ? FinalOrder(table) : OrderSoFar(table);

    // The leaders shown are those who start the next stage in their jerseys.
    IEnumerable<CiclistaResult> OrderSoFar(ResultTable table) => standings.Table(table switch
    {
        ResultTable.General => Classification.General,
        ResultTable.Young => Classification.Young,
        ResultTable.Mountain => Classification.Mountain,
        _ => Classification.Points,
    }).Join(datosCiclistas, line => line.riderCode, rider => rider.RiderCode, (_, rider) => rider);

    IEnumerable<CiclistaResult> FinalOrder(ResultTable table) => table switch
    {
        ResultTable.General => InRace.OrderBy(rider => Totals(rider).tiempo).ThenBy(TieBreak),
        ResultTable.Young => FinalOrder(ResultTable.General).Where(rider => rider.Age <= ClasItem.OldestYoung),
        ResultTable.Mountain => InRace.OrderByDescending(rider => Totals(rider).PuntosMontana).ThenBy(TieBreak),
        _ => InRace.OrderByDescending(rider => Totals(rider).PuntosRegularidad).ThenBy(BetterClimber).ThenBy(TieBreak),
    };

    // The prize for points goes by the mountain's order where time, or the sum of places in a stage race, leaves a tie.
    (int, int) BetterClimber(CiclistaResult rider) => Race.Mountain == 1
        ? (Race.Stages > 1 ? TieBreak(rider).Places : Totals(rider).tiempo, -Totals(rider).PuntosMontana)
        : default;

    // Ties are settled as the prizes were, or the tables would crown somebody else. In a one-day race the finishing order does it.
    (int Places, int Seconds, int Age) TieBreak(CiclistaResult rider) => Race.Stages > 1
        ? (rider.Resultados.Skip(1).SkipLast(1).Sum(stage => stage.puntometro), Totals(rider).tiempo, rider.Age)
        : default;

    void HandOutJerseys()
    {
        Classified(ResultTable.General).FirstOrDefault()?.amarillo = true;
        Classified(ResultTable.Mountain).FirstOrDefault()?.rojo = true;
        Classified(ResultTable.Points).FirstOrDefault()?.verde = true;
        Classified(ResultTable.Young).FirstOrDefault()?.blanco = true;
    }

    static List<Jersey> JerseysOf(CiclistaResult rider) =>
    [
        .. Enum.GetValues<Jersey>().Where(jersey => jersey switch
        {
            Jersey.Leader => rider.amarillo,
            Jersey.Mountain => rider.rojo,
            Jersey.Points => rider.verde,
            _ => rider.blanco,
        }),
    ];

    static string TimeText(ResultTable table, List<EtapaItem> scores, int row)
    {
        var seconds = scores[row].tiempo;
        if (row == 0 || table is ResultTable.Mountain or ResultTable.Points)
            return ReturnTime(seconds);
        return seconds == scores[row - 1].tiempo ? SameTime : "+" + ReturnTime(seconds - scores[0].tiempo);
    }

    static ClasItem Line(CiclistaResult rider) => new(rider.RiderCode, rider.TeamCode, rider.Age, rider.RiderName, "", isPlayer: false)
    {
        time = Totals(rider).tiempo,
        points = Totals(rider).PuntosRegularidad,
        mountainPoints = Totals(rider).PuntosMontana,
        pointMeter = rider.Resultados.Skip(1).Sum(stage => stage.puntometro - 1),
    };

    static EtapaItem Totals(CiclistaResult rider) => rider.Resultados[0];

    static EtapaItem? StageOf(CiclistaResult rider, int stage) => rider.Resultados.Skip(1).FirstOrDefault(entry => entry.etapa == stage);
}
