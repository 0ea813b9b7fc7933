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
    const int OldestYoung = 24;

    readonly List<CiclistaResult> datosCiclistas;

    /// <param name="riders">With their results.</param>
    public ResultTables(FullRaceItem race, List<CiclistaResult> riders)
    {
        Race = race;
        datosCiclistas = riders;
        LastStage = riders.Select(rider => rider.Resultados[^1].etapa).DefaultIfEmpty().Max();
        var stages = riders.Select(rider => rider.Resultados.Count).DefaultIfEmpty().Max();
        riders.ForEach(rider => rider.eliminado = rider.Resultados.Count < stages);
    }

    public FullRaceItem Race { get; }

    /// <summary>The latest stage with a result; 0 before the first.</summary>
    public int LastStage { get; }

    public bool IsOver => LastStage == Race.Stages;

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
        HandOutJerseys(Etapa);
        return [.. order.Select(
            (rider, ahead) => new ResultLine(ahead + 1, rider, scores[ahead], TimeText(tipo, scores, ahead), JerseysOf(rider)))];
    }

    public static string ReturnTime(int seconds) => RaceTime.ReturnTime(seconds, padded: true);

    List<CiclistaResult> Order(ResultTable table, int stage)
    {
        var inRace = datosCiclistas.Where(rider => !rider.eliminado);
        (int, int, int) FirstStage(CiclistaResult rider) => TieBreak(rider, Totals(rider));
        return [.. table switch
        {
            ResultTable.Stage => datosCiclistas.Where(rider => StageOf(rider, stage) is not null)
                .OrderBy(rider => StageOf(rider, stage)!.puntometro),
            ResultTable.General => inRace.OrderBy(rider => Totals(rider).tiempo).ThenBy(rider => TieBreak(rider, StageOf(rider, stage))),
            ResultTable.Young => inRace.Where(rider => rider.Age <= OldestYoung)
                .OrderBy(rider => Totals(rider).tiempo).ThenBy(FirstStage),
            ResultTable.Mountain => inRace.OrderByDescending(rider => Totals(rider).PuntosMontana).ThenBy(FirstStage),
            _ => inRace.OrderByDescending(rider => Totals(rider).PuntosRegularidad).ThenBy(BetterClimber).ThenBy(FirstStage),
        }];
    }

    // The prize for points goes by the mountain's order where time, or the sum of places in a stage race, leaves a tie.
    (int, int) BetterClimber(CiclistaResult rider) => IsOver && Race.Mountain == 1
        ? (Race.Stages > 1 ? TieBreak(rider, null).Places : Totals(rider).tiempo, -Totals(rider).PuntosMontana)
        : default;

    // Once a stage race is over, ties are settled as its prizes were, or the tables would crown somebody else.
    (int Places, int Seconds, int Age) TieBreak(CiclistaResult rider, EtapaItem? deciding) => IsOver && Race.Stages > 1
        ? (rider.Resultados.Skip(1).SkipLast(1).Sum(stage => stage.puntometro), Totals(rider).tiempo, rider.Age)
        : (deciding?.puntometro ?? 0, 0, 0);

    void HandOutJerseys(int stage)
    {
        datosCiclistas.ForEach(rider => rider.amarillo = rider.rojo = rider.verde = rider.blanco = false);
        Order(ResultTable.General, stage).FirstOrDefault()?.amarillo = true;
        Order(ResultTable.Mountain, stage).FirstOrDefault()?.rojo = true;
        Order(ResultTable.Points, stage).FirstOrDefault()?.verde = true;
        Order(ResultTable.Young, stage).FirstOrDefault()?.blanco = true;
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

    static EtapaItem Totals(CiclistaResult rider) => rider.Resultados[0];

    static EtapaItem? StageOf(CiclistaResult rider, int stage) => rider.Resultados.Skip(1).FirstOrDefault(entry => entry.etapa == stage);
}
