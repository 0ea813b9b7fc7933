namespace Musette.Worlds;

public enum Continent { Africa = 1, Europe, America, Oceania, Asia }

public sealed record Country(int Code, string Iso, string Name, Continent Continent, string Culture)
{
    public static IReadOnlyList<Country> All { get; } =
        [.. Table.Read("countries.txt").Select(row => new Country(row.Whole(0), row[1], row[2], row.Named<Continent>(3), row[4]))];

    public static Country Of(string iso) =>
        All.FirstOrDefault(country => country.Iso == iso) ?? throw new KeyNotFoundException($"No country {iso}.");
}
