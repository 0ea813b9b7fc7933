using static Musette.Worlds.Checks.Demand;

namespace Musette.Worlds.Checks;

/// <summary>What the making of new people relies on: it draws any country and must find a region, looks and names.</summary>
public static class OriginDemands
{
    const int Countries = 195, Cultures = 95, FewestFirstNames = 10, FewestSurnames = 20;

    /// <summary>A name in Latin letters, without the signs that part the values of a message or a joined list.</summary>
    public const string PlainName = "{} <> '' AND {} NOT GLOB '*[&|@#~€¬!;]*' AND {} NOT GLOB '*[^ -žȘ-ț]*'";

    public static IReadOnlyList<Demand> All(bool women) =>
    [
        Numbered("Countries", 1, Countries),
        Each("A country's name has no hyphen", "Countries", "Name <> '' AND Name NOT LIKE '%-%'"),
        Each("A country has a continent, looks and a culture", "Countries",
            $"{AllOf("Continent, R1, R2, R3", "{} BETWEEN 1 AND 5")} AND Culture1 BETWEEN 1 AND {Cultures}"),
        Numbered("Regiones", 1, Countries, "Nacion"),
        Each("A region has a name and a culture", "Regiones",
            $"Codigo > 0 AND Codigo IN (SELECT RegionCode FROM Region WHERE Name <> '') AND Cultura2 BETWEEN 1 AND {Cultures}"),
        Each("A region lies in a country", "Region", "RegionCode IN (SELECT Codigo FROM Regiones)"),
        .. Names("Nombres", "Nombre", FewestFirstNames),
        .. Names("Apellidos", "Apellido", FewestSurnames),
        Count("The first of the first names tells the women's world", "Nombres", women ? "= 1" : "= 0",
            $"Codigo = 1 AND Nombre = '{SQLiteControl.WomensProbeName}'"),
    ];

    static Demand[] Names(string table, string column, int fewest) =>
    [
        Numbered(table, 1, Cultures, "Cultura"),
        new("A culture has names to choose from",
            $"SELECT '{table} of culture ' || Cultura FROM {table} GROUP BY Cultura HAVING count(*) < {fewest}"),
        Each("A name has Latin letters and no separator", table, AllOf(column, PlainName)),
    ];
}
