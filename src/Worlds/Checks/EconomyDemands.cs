/*
 * Checks the tables of money, equipment, merchandise and camps as a new game needs them. Three
 * methods build the demands by subject and All joins them. Numbered and Count make sure that rows
 * exist, while Each tests the rows that are there and also reports one whose condition comes out
 * as NULL.
 */
using static Musette.Worlds.Checks.Demand;

namespace Musette.Worlds.Checks;

/// <summary>The game never adds or removes a row of these tables.</summary>
public static class EconomyDemands
{
    public static IReadOnlyList<Demand> All { get; } = [.. Money(), .. Equipment(), .. ShopAndCamps()];

    /// <summary>
    /// Only rows from Cause.Cash on may hold a sum in Temporada, and the cash must reach twice the
    /// highest PrecioCompra. Were Transporte empty, that maximum would be NULL and the cash row
    /// would be reported. AllOf repeats its condition for each column, so AportacionDiaria has to
    /// be above 0 and at most 100.
    /// </summary>
    static Demand[] Money() =>
    [
        Numbered("Finanzas", 1, (int)Cause.Tokens),
        Each("The books are empty but for cash and tokens", "Finanzas",
            $"Dia = 0 AND Semana = 0 AND (Temporada = 0 OR Indice >= {(int)Cause.Cash})"),
        Each("The cash pays for bikes and a vehicle", "Finanzas",
            $"Indice <> {(int)Cause.Cash} OR Temporada >= 2 * (SELECT max(PrecioCompra) FROM Transporte)"),
        Count("There are three offers for each of the five slots", "Sponsors", ">= 15"),
        Unique("No two sponsors share a name", "Sponsors", "Nombre"),
        Each("A sponsor has a name and pays every day", "Sponsors", $"""
            SponsorCode > 0 AND {AllOf("Nombre", OriginDemands.PlainName)} AND TiempoContrato > 0 AND AportacionDiaria > 0
            AND {AllOf("AportacionInicial, AportacionDiaria, PrimaEtapa, PrimaCarrera, PrimaGranVuelta", "{} BETWEEN 0 AND 100")}
            """),
        Each("A sponsor is free", "Sponsors",
            AllOf("Seleccionado, ApareceComoPatrocinador, Tokens, Nivel, TokenDePrima, DiaFinContrato", "{} = 0")),
        Count("The board greets the new manager", "Mensajes", "= 1", "TitleStringCode = 'InicioTemporadaT' AND Leido = 0 AND Date = '1/1'"),
    ];

    /// <summary>
    /// The row formula fixes the order of Transporte: Gama 2 with NumeroMejora 3 must be row 6 * 1
    /// + 3 + 1 = 10. With 18 rows this gives three ranges of six, the first of each being the
    /// vehicle without upgrades, at 10000, 15000 and 20000. Within a range both PrecioCompra and
    /// Recuperacion must rise strictly, so equal values offend.
    /// </summary>
    static Demand[] Equipment() =>
    [
        Count("Somebody makes bikes", "SponsorsMaterial", "BETWEEN 1 AND 10", "TipoMaterial = 1"),
        Each("A maker is free and has three models", "SponsorsMaterial",
            $"Seleccionado = 0 AND {AllOf("Nombre, Modelo1, Modelo2, Modelo3", OriginDemands.PlainName)}"),
        Numbered("Bike", 1, 3),
        Each("The club has no bikes yet", "Bike", "Contract = 0"),
        Numbered("Fleet", 1, 2),
        Each("The club has no vehicle yet", "Fleet", AllOf("Contract, Status, StatusType, StatusDays", "{} = 0")),
        Numbered("Transporte", 1, 18),
        Each("Three ranges follow each other with five upgrades each, none hired", "Transporte", $"""
            NumeroMejora BETWEEN 0 AND 5 AND rowid = 6 * (Gama - 1) + NumeroMejora + 1
            AND {AllOf("Transporte1, Transporte2, MejorasRealizadas1, MejorasRealizadas2", "{} = 0")}
            """),
        Each("A vehicle costs a day what hiring it does", "Transporte", "NumeroMejora > 0 OR PrecioCompra = 5000 * Gama + 5000"),
        Each("An upgrade costs and gives more", "Transporte", """
            NOT EXISTS (SELECT 1 FROM Transporte earlier
              WHERE earlier.Gama = Transporte.Gama AND earlier.NumeroMejora < Transporte.NumeroMejora
              AND (earlier.PrecioCompra >= Transporte.PrecioCompra OR earlier.Recuperacion >= Transporte.Recuperacion))
            """),
    ];

    /// <summary>
    /// Precio must be at least 2, since CosteUnidad lies between 1 and one less than it. Stock
    /// depends on production time, so changing TiempoProduccion means changing Stock as well. The
    /// check on Tipo asks for at least one camp of each type from 1 to 5 and lets several camps
    /// share one.
    /// </summary>
    static Demand[] ShopAndCamps() =>
    [
        Numbered("Merchandising", 0, 7),
        Each("A product is in stock and sells at a profit", "Merchandising", $"""
            CosteUnidad BETWEEN 1 AND Precio - 1 AND TiempoProduccion > 0 AND Produciendo = 0
            AND Stock = {SQLiteControl.FirstStockPerProductionDay} * TiempoProduccion
            """),
        Each("Camps are numbered without gaps", "Stage", "CodigoStage BETWEEN 1 AND (SELECT count(*) FROM Stage)"),
        Numbered("Stage", 1, 5, "Tipo"),
        Each("A camp has a one-word name, a price and a continent", "Stage",
            "NombreStage <> '' AND NombreStage NOT GLOB '*[^A-Za-z]*' AND CosteUnitario > 0 AND Continente BETWEEN 1 AND 5"),
        Each("A camp trains three abilities", "Stage", $"""
            {AllOf("Atributo1, Atributo2, Atributo3", "{} BETWEEN 1 AND 10")}
            AND Atributo1 NOT IN (Atributo2, Atributo3) AND Atributo2 <> Atributo3
            """),
    ];
}
