using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>The tables. The game itself creates none: its databases are delivered ready.</summary>
public static class Schema
{
    public static string Catalogue => Read("Catalogue.sql");

    public static string World => Read("World.sql");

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

    static string Read(string name)
    {
        using var reader = new StreamReader(typeof(Schema).Assembly.GetManifestResourceStream(name)!);
        return reader.ReadToEnd();
    }
}
