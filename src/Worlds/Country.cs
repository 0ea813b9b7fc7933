/*
 * Gives access to the countries in countries.txt, which are read once, when Country is first used,
 * and then shared. Lookup by Iso is exact and throws for an unknown code.
 */
namespace Musette.Worlds;

/// <summary>
/// The values are stored as numbers, and OriginDemands accepts 1 to 5.
/// </summary>
public enum Continent { Africa = 1, Europe, America, Oceania, Asia }

/// <summary>The groups of looks, as the first digit of a face numbers them.</summary>
public enum Looks { European = 1, African, Mixed, EastAsian, SouthEastAsian }

public sealed record Country(int Code, string Iso, string Name, Continent Continent, string Culture, Looks UsualLooks, Looks RarerLooks)
{
    public static IReadOnlyList<Country> All { get; } = Table.Read("countries.txt").ConvertAll(row =>
        new Country(row.Whole(0), row[1], row[2], row.Named<Continent>(3), row[4], row.Named<Looks>(5), row.Named<Looks>(6)));

    public static Country Of(string iso) =>
        All.FirstOrDefault(country => country.Iso == iso) ?? throw new KeyNotFoundException($"No country {iso}.");
}
