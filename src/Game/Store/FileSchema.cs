using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>The schema of one kind of file: makes a new one, and brings an older one up to date.</summary>
/// <param name="Steps">Statements that an older file runs once each, in order, after it has gained what it lacked.</param>
/// <param name="ProfileSql">What every race has a table of.</param>
public sealed record FileSchema(int ApplicationId, string Sql, IReadOnlyList<string> Steps, string ProfileSql = "")
{
    const int PerStep = 1_000_000, ChecksumPrime = 999_983;

    /// <summary>The number of steps in millions, and below them a checksum of the SQL: no change leaves it as it was.</summary>
    public int Version { get; } =
        Steps.Count * PerStep + (Sql + ProfileSql).Aggregate(0, (sum, letter) => (sum * 131 + letter) % ChecksumPrime);

    /// <summary>Whether a file has been through steps unknown here. Columns that it merely has more do no harm.</summary>
    public bool IsOlderThan(long fileVersion) => fileVersion / PerStep > Steps.Count;

    public string Profile(int race) => ProfileSql.Replace("{table}", Schema.ProfileTable(race));

    /// <summary>Makes a new database file and hands it over open.</summary>
    public SqliteConnection Create(string path)
    {
        var connection = DatabaseFile.Open(path, SqliteOpenMode.ReadWriteCreate);
        connection.Execute($"BEGIN; {Stamp} {Sql} COMMIT;");
        return connection;
    }

    /// <summary>An empty database in memory, as that file would be if it were made today.</summary>
    public SqliteConnection ModelOf(SqliteConnection file)
    {
        var model = Create(":memory:");
        foreach (var race in file.Query<int>("SELECT 0 + substr(name, 2) FROM pragma_table_list WHERE name GLOB 'X[0-9]*'"))
            model.Execute(Profile(race));
        return model;
    }

    /// <summary>All or nothing. The names in its statements are the schema's own, never the file's.</summary>
    public void Upgrade(SqliteConnection file)
    {
        using var model = ModelOf(file);
        using var transaction = file.BeginTransaction();
        var present = file.Query<string>("SELECT name FROM sqlite_schema").ToHashSet();
        foreach (var (name, sql) in model.Query<(string, string)>("SELECT name, sql FROM sqlite_schema WHERE name NOT LIKE 'sqlite%'"))
        {
            if (present.Contains(name))
                AddMissingColumns(file, model, name);
            else
                file.Execute(sql);
        }
        foreach (var step in Steps.Skip(file.ExecuteScalar<int>("PRAGMA user_version") / PerStep))
            file.Execute(step);
        file.Execute(Stamp);
        transaction.Commit();
    }

    string Stamp => FormattableString.Invariant($"PRAGMA application_id = {ApplicationId}; PRAGMA user_version = {Version};");

    static void AddMissingColumns(SqliteConnection file, SqliteConnection model, string table)
    {
        const string Columns = "SELECT name, type, dflt_value FROM pragma_table_info(@table)";
        var present = file.Query<string>(Columns, new { table }).ToHashSet();
        foreach (var (name, type, fallback) in model.Query<(string, string, string)>(Columns, new { table }))
        {
            if (!present.Contains(name))
                file.Execute($"ALTER TABLE {table} ADD COLUMN {name} {type} NOT NULL DEFAULT {fallback}");
        }
    }
}
