using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>The tables. The game's databases are delivered ready.</summary>
public static class Schema
{
    /// <summary>Raise it with every release that adds a table, a column or an index: older files then gain them when opened.</summary>
    public const int Version = 1;

    // "MusC" and "MusW", in the header of every file.
    internal const int CatalogueId = 0x4D757343;
    internal const int WorldId = 0x4D757357;

    public static string Catalogue => Stamp(CatalogueId) + Read("Catalogue.sql");

    public static string World => Stamp(WorldId) + Read("World.sql");

    public static string Profile(int race) => Read("Profile.sql").Replace("{table}", ProfileTable(race));

    /// <summary>The only name in any statement that is made from a value.</summary>
    public static string ProfileTable(int race) => FormattableString.Invariant($"X{checked((uint)race)}");

    /// <summary>Makes a new database file and hands it over open.</summary>
    public static SqliteConnection Create(string path, string schema)
    {
        var connection = new SqliteConnection(new SqliteConnectionStringBuilder { DataSource = path, Pooling = false }.ToString());
        connection.Open();
        connection.Execute($"BEGIN; {schema} COMMIT;");
        return connection;
    }

    static string Stamp(int id) => FormattableString.Invariant($"PRAGMA application_id = {id}; PRAGMA user_version = {Version};\n");

    static string Read(string name)
    {
        using var reader = new StreamReader(typeof(Schema).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }
}
