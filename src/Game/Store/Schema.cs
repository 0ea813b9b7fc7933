namespace Musette.Game.Store;

/// <summary>
/// The tables. A table, an index or a column with a default is added in the SQL files and nowhere else: older files gain it when opened.
/// What that can't do, such as filling a new column from old ones, is a step at the end of a list below. Released steps never change.
/// </summary>
public static class Schema
{
    static readonly string[] CatalogueSteps = [];
    static readonly string[] WorldSteps = [];

    // The ids read "MusC" and "MusW" in the header of a file.
    public static FileSchema Catalogue { get; } = new(0x4D757343, Read("Catalogue.sql"), CatalogueSteps);

    public static FileSchema World { get; } = new(0x4D757357, Read("World.sql"), WorldSteps, Read("Profile.sql"));

    /// <summary>The only name in any statement that is made from a value.</summary>
    public static string ProfileTable(int race) => FormattableString.Invariant($"X{checked((uint)race)}");

    public static string Profile(int race) => World.Profile(race);

    static string Read(string name)
    {
        using var reader = new StreamReader(typeof(Schema).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }
}
