/*
 * Builds the pools of first names and surnames for each culture from text tables and the lists of
 * the Bogus library. Listed resolves the entries of a table row, FromLibrary thins out a library
 * list, and Feminine adapts surnames for the women's pool. All is built once and then shared.
 */
using Bogus.Bson;

namespace Musette.Worlds.People;

/// <summary>The names that people of one language or tradition bear.</summary>
sealed record Culture(int Code, string Name, NamePool Men, NamePool Women)
{
    /// <summary>The library's lists run to thousands; so many are taken, evenly spread.</summary>
    const int MostFromLibrary = 90;

    static readonly List<Row> Rows = [.. Table.Read("names-europe.txt"), .. Table.Read("names-overseas.txt")];
    static readonly HashSet<string> Avoided = [.. Table.Read("names-avoided.txt").SelectMany(row => row.List(0))];
    static readonly List<Row> Endings = Table.Read("names-feminine.txt");

    /// <summary>
    /// Static fields are initialised from top to bottom, so Rows, Avoided and Endings must stay
    /// above All. Codes follow the first appearance of a culture in the files, so reordering rows
    /// renumbers them.
    /// </summary>
    public static IReadOnlyList<Culture> All { get; } = [.. Rows.Select(row => row[0]).Distinct().Select((name, index) => new Culture(
        index + 1,
        name,
        new(Listed(name, "men", "male_first_name"), Listed(name, "surnames", "male_last_name")),
        new(Listed(name, "women", "female_first_name"), Listed(name, "surnames", "female_last_name").ConvertAll(s => Feminine(name, s)))))];

    public static Culture Named(string name) =>
        All.FirstOrDefault(culture => culture.Name == name) ?? throw new KeyNotFoundException($"No culture {name}.");

    public NamePool Pool(bool women) => women ? Women : Men;

    /// <summary>
    /// An entry with '=' takes over the same list of another culture, one with '@' names a library
    /// locale, and others are names as they stand. Cultures that refer to each other in a circle
    /// would recurse without end.
    /// </summary>
    static List<string> Listed(string culture, string list, string libraryList) =>
    [
        .. Rows.Where(row => row[0] == culture && row[1] == list).SelectMany(row => row.List(2)).SelectMany(entry => entry[0] switch
        {
            '=' => Listed(entry[1..], list, libraryList),
            '@' => FromLibrary(entry[1..], libraryList),
            _ => [entry],
        }).Distinct(),
    ];

    static List<string> FromLibrary(string locale, string list)
    {
        var lists = (BObject)Bogus.Database.GetLocale(locale)["name"];
        var names = (BArray)(lists[list] ?? lists["last_name"]);
        var taken = Math.Min(names.Count, MostFromLibrary);
        // Spreads the picks over the list: of 1,000 names, 90 are taken at 0, 11, 22 and so on up
        // to 988. Avoided names drop out afterwards and aren't replaced, so fewer can remain.
        return [.. Enumerable.Range(0, taken)
            .Select(i => names[i * names.Count / taken].StringValue).Where(name => !Avoided.Contains(name))];
    }

    /// <summary>
    /// The first matching row wins, so a longer ending must stand before a shorter one that it
    /// contains. An ending 'ski' with the replacement 'ska' turns 'Kowalski' into 'Kowalska';
    /// without a match the surname stays.
    /// </summary>
    static string Feminine(string culture, string surname) =>
        Endings.Find(row => row.List(0).Contains(culture) && surname.EndsWith(row[1], StringComparison.Ordinal)) is { } ending
            ? surname[..^ending[1].Length] + ending[2]
            : surname;
}

sealed record NamePool(List<string> FirstNames, List<string> Surnames);
