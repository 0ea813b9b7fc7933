using System.Text.RegularExpressions;
using static Musette.StandIn.Envelope;

namespace Musette.StandIn;

/// <summary>What a stage runner reads and writes. Every race has the same field, fresh each day; only classifications are kept.</summary>
sealed partial class RaceService(Ledger ledger)
{
    const string Stage = "Division Grupo Carrera Etapa";
    const string Strategies = "CodigoCarrera Etapa Grupo Division";

    // The world has no regularity, positioning or combativeness: a rider's average stands for them.
    const string Riders = """
        SELECT Code AS Codigo, Name AS Nombre, Surname AS Apellido, 100.0 AS Condicion, TeamCode AS Equipo, Form AS Forma,
               Tiredness AS Fatiga, CAST(Morale AS INTEGER) AS Moral, Average AS Regularidad, Resistencia, Recuperacion, MediaMontana,
               Llano, Contra AS Contrareloj, AltaMontana, Average AS Colocacion, Paves, Descenso, Sprint, Explosividad,
               Average AS Combatividad, Lesion AS PropLesion, Caidas AS PropCaidas, Ambicion, TeamCode <= 18 AS isBot,
               CAST(round(Average) AS INTEGER) AS Media, Spec AS Especialidad
        FROM Starter WHERE EXISTS (SELECT 1 FROM Races WHERE RaceCode = $1) ORDER BY Code
        """;

    const string Points = """
        Km AS KM, CAST(floor(Slope) AS INTEGER) AS Pendiente, Type AS TipoPunto, Name AS NombrePunto, 0 AS PasatakoZiklistak
        """;

    const string Race = """
        SELECT Category AS Categoria, iif(Stages = 1, 3, Type) AS Tipo, 0 AS LMP, StageProfiles AS PerfilesPorEtapa
        FROM Races WHERE RaceCode = $1
        """;

    // The best rider leads, the second goes for the stage, and the others work for them. The computer's teams plan for themselves.
    const string RoadRoles = """
        SELECT TeamCode AS CodigoEquipo, TeamCode AS Codigo, Code AS DisputarGeneral, Code + 2 AS ProtegerLider1,
               Code + 3 AS ProtegerLider2, -1 AS ProtegerLider3, Code + 1 AS DisputarEtapa, Code + 4 AS LanzarSprint1,
               -1 AS LanzarSprint2, -1 AS LanzarSprint3, -1 AS PuntosMontaña, Code + 1 AS PuntosReg
        FROM Starter WHERE TeamCode > 18 AND Place = 1
        """;

    // Nobody plans a time trial for the computer's teams, so each team's two best against the clock go flat out.
    const string TimeTrialRoles = """
        SELECT TeamCode AS CodigoEquipo, TeamCode AS Codigo, group_concat(Code, '!') AS DisputarContrarreloj
        FROM (SELECT TeamCode, Code, row_number() OVER (PARTITION BY TeamCode ORDER BY Contra DESC, Code) AS Rank FROM Starter)
        WHERE Rank <= 2 GROUP BY TeamCode
        """;

    // One team looks for the break and attacks; the other keeps the gap in check and pulls.
    static readonly (int Team, int Rider, int FromKm, int ToKm, int Kind, string Parameter)[] Orders =
    [
        (19, 546, 2, 30, 10, "0"),
        (19, 547, 12, 12, 1, ""),
        (19, 548, 40, 45, 8, ""),
        (20, 577, 25, 50, 13, "3"),
        (20, 578, 55, 70, 6, "85"),
    ];

    public Operation[] Operations =>
    [
        new("GetCyclists", "Codigo Division Grupo", asked => Records(ledger.Rows(Riders, asked.Number("Codigo")))),
        new("ObtenerInformacionCarreraCompleta", "CodigoCarrera Etapa", asked =>
            Records(ledger.Road(asked.Number("CodigoCarrera"), Points, "Stage = $1", asked.Number("Etapa")))),
        new("GetRaceInfo", "Codigo", asked => Records(ledger.Rows(Race, asked.Number("Codigo")))),
        new("ObtenerMultiplicadorGeneralEquipos", "CodigoCarrera TipoCarrera Division Grupo", _ => Text(Multipliers())),
        new("CargarClasificacionCarreraActual", "Division Grupo Carrera", Classifications),
        new("ObtenerTodasEstrategiasDeCarrera", Strategies, _ => Records(ledger.Rows(RoadRoles))),
        new("ObtenerTodasEstrategiasContrarreloj", Strategies, _ => Records(ledger.Rows(TimeTrialRoles))),
        new("AccionesCarreraEquipos", "CodigoCarrera Etapa Division Grupo", _ => Records(Orders.Select((order, place) => new
        {
            CodigoEquipo = order.Team, CodigoOrden = place + 1, CodigoCiclista = order.Rider, KmInicio = order.FromKm, KmFin = order.ToKm,
            Orden = order.Kind, ParametroOrden = order.Parameter, MaxIntentos = 1,
        }))),
        new("InsertarClasificacion", $"{Stage} Clasificacion", Keep),
        Noted("BloqueoCiclistasCarrera", "Ciclistas TipoBloqueo"),
        Noted("CalculoMejoras", $"Corredores {Stage} TipoEtapa"),
        Noted("CerrarCarrera", Stage),
        Noted("CalculoHitos", "Division Grupo CodigoCarrera Etapa ClasificacionEtapa"),
        Noted("MeteMorralla", $"{Stage} Clasificacion"),
        Noted("CerrarCarreraTotal", Stage),
    ];

    static string Done => Text("OK");

    // A team without a record rides a quarter slower, so every team has one. The decimal commas are the service's habit.
    string Multipliers() => (string)ledger.First(
        "SELECT group_concat(TeamCode || '!1,00!1,00!0!0!1$', '') AS Text FROM Starter WHERE Place = 1")!["Text"];

    string Classifications(Received asked) => Records(ledger.Rows("""
        SELECT rowid AS Codigo, Race AS Carrera, Stage AS Etapa, Standings AS Clasificacion
        FROM Result WHERE Division = $1 AND Pool = $2 AND Race = $3 ORDER BY Stage
        """, asked.Number("Division"), asked.Number("Grupo"), asked.Number("Carrera")));

    // A write may arrive twice, since a client's library sends it again over a dropped connection.
    string Keep(Received asked)
    {
        if (!Classification().IsMatch(asked["Clasificacion"]))
            throw new BadHttpRequestException("Clasificacion is no list of code-time-points-points.");
        ledger.Run("REPLACE INTO Result VALUES ($1, $2, $3, $4, $5)",
            asked.Number("Division"), asked.Number("Grupo"), asked.Number("Carrera"), asked.Number("Etapa"), asked["Clasificacion"]);
        return Done;
    }

    static Operation Noted(string name, string keys) => new(name, keys, _ => Done);

    [GeneratedRegex(@"^([0-9]+(-[0-9]+){3}(![0-9]+(-[0-9]+){3})*)?\z")]
    private static partial Regex Classification();
}
