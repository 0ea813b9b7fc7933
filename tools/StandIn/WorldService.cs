/*
 * Answers podium and import requests by pairing each operation name with a query on the shared
 * ledger. Podium and Import build the operation lists; a handler reads its numbers from the
 * request, runs its SQL and passes the rows to Records. Column aliases set the names the rows
 * carry, so renaming one changes the reply.
 */
using static Musette.StandIn.Envelope;

namespace Musette.StandIn;

/// <summary>The world as it is: faces and kits for the podium, and roads, riders and clubs for the import.</summary>
sealed class WorldService(Ledger ledger)
{
    // By code, not by place: a client must not rely on the order.
    const string Winners = """
        SELECT Code AS Codigo, Face AS Cara, l.Name AS Nombre, Surname AS Apellido, Maillot, M1 AS MaillotColor1, M2 AS MaillotColor2,
               Culotte AS Culote, C1 AS CuloteColor1, C2 AS CuloteColor2, TeamCode AS Equipo, Team.Name AS Nombre1
        FROM Licence l JOIN Team USING (TeamCode) WHERE Code IN ($1, $2, $3) ORDER BY Code
        """;

    /// <summary>
    /// Only a column list, with no SELECT or FROM, because ledger.Road takes it as an argument.
    /// </summary>
    const string Points = """
        Code AS Indice, Stage AS Etapa, Km AS KM, Height AS Altitud, Slope AS Pendiente, Type AS TipoPunto, Name AS NombrePunto,
        Environment AS Tipo, Extra1, Extra2, Climate AS Clima
        """;

    const string Teams = "SELECT TeamCode, Player, Name, Abb, Category, Level, Country, Region, Maillot, Culotte, M1, M2, C1, C2 FROM Team";

    /// <summary>
    /// Must stay above Riders: static initializers run in textual order, and Riders reads this
    /// array.
    /// </summary>
    static readonly string[] Skills =
        ["Resistencia", "Recuperacion", "MediaMontana", "Llano", "Contra", "AltaMontana", "Paves", "Descenso", "Sprint", "Explosividad"];

    /// <summary>
    /// Each skill yields two columns, so Llano gives Llano and LlanoPot. The inner join drops
    /// riders without a RiderStats row.
    /// </summary>
    static readonly string Riders = $"""
        SELECT RiderCode AS IdRider, Name, Surname AS SurName, Age, Country, Region, TeamCode, Spec,
               {string.Join(", ", Skills.Select(skill => $"{Whole(skill)} AS {skill}, {Whole(skill + "Pot")} AS {skill}Pot"))},
               Lealtad, Profesionalidad, Ambicion, Caidas, Enfermedad AS Enfermedades, Lesion, Calor, Lluvia, Frio,
               {Whole("Average")} AS mediaPro
        FROM Rider JOIN RiderStats USING (RiderCode)
        """;

    /// <summary>
    /// A repeated or unknown code yields fewer than three rows, since IN matches each licence once.
    /// </summary>
    public Operation[] Podium =>
    [
        new("ObtenerPodio", "Cod1 Cod2 Cod3", asked =>
            Records(ledger.Rows(Winners, asked.Number("Cod1"), asked.Number("Cod2"), asked.Number("Cod3")))),
    ];

    public Operation[] Import =>
    [
        new("Carreron", "CodigoCarrera", asked => Records(ledger.Road(asked.Number("CodigoCarrera"), Points))),
        new("RiderData", "", _ => Records(ledger.Rows(Riders))),
        new("TeamData", "", _ => Records(ledger.Rows(Teams))),
    ];

    /// <summary>
    /// Rounds before casting, so 71.6 gives 72 even where a cast alone would truncate.
    /// </summary>
    static string Whole(string column) => $"CAST(round({column}) AS INTEGER)";
}
