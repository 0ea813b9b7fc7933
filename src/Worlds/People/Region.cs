/*
 * Lists the regions of all countries once, from regions.txt, and hands them out by country.
 */
namespace Musette.Worlds.People;

/// <summary>Where a rider grew up. It decides the culture of the names.</summary>
sealed record Region(int Code, string Name, Country Country, Culture Culture)
{
    public static IReadOnlyList<Region> All { get; } = Read();

    /// <summary>
    /// Not empty for a country out of Country.All, since Read gives each at least one region.
    /// </summary>
    public static List<Region> Of(Country country) => [.. All.Where(region => region.Country.Code == country.Code)];

    static List<Region> Read()
    {
        var listed = Table.Read("regions.txt")
            .SelectMany(row => row.List(2).Select(name => (Iso: row[0], Name: name, Culture: row[1])))
            .ToLookup(region => region.Iso);
        // A country without rows becomes a single region with its own name and culture. Codes are
        // positions in this list, so a new region shifts those after it.
        return [.. Country.All
            .SelectMany(country => listed[country.Iso].DefaultIfEmpty((country.Iso, country.Name, country.Culture)))
            .Select((region, index) => new Region(index + 1, region.Name, Country.Of(region.Iso), Culture.Named(region.Culture)))];
    }
}
