using Microsoft.Data.Sqlite;

namespace Musette.StandIn;

/// <summary>All that the server knows: a copy of a world in memory, and its own tables beside it. Values are $1, $2, …</summary>
sealed class Ledger : IDisposable
{
    readonly SqliteConnection memory = new("Data Source=:memory:");

    public Ledger(string world)
    {
        var readOnly = new SqliteConnectionStringBuilder { DataSource = world, Mode = SqliteOpenMode.ReadOnly, Pooling = false };
        using var file = new SqliteConnection(readOnly.ConnectionString);
        file.Open();
        memory.Open();
        file.BackupDatabase(memory);
        using var seed = new StreamReader(typeof(Ledger).Assembly.GetManifestResourceStream("Seed.sql")!);
        Run(seed.ReadToEnd());
    }

    /// <summary>The columns' names are the keys on the wire.</summary>
    public List<Row> Rows(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        using var reader = command.ExecuteReader();
        var names = Enumerable.Range(0, reader.FieldCount).Select(reader.GetName).ToList();
        var rows = new List<Row>();
        while (reader.Read())
            rows.Add(names.Index().ToDictionary(column => column.Item, column => reader.GetValue(column.Index)));
        return rows;
    }

    public Row? First(string sql, params object[] values) => Rows(sql, values).FirstOrDefault();

    /// <summary>The points of a race's road; none for a race that does not exist.</summary>
    public List<Row> Road(long race, string columns, string condition = "TRUE", params object[] values) =>
        First("SELECT 1 FROM Races WHERE RaceCode = $1", race) is null
            ? []
            : Rows(FormattableString.Invariant($"SELECT {columns} FROM X{race} WHERE {condition} ORDER BY Code"), values);

    /// <summary>Whether it changed a row.</summary>
    public bool Run(string sql, params object[] values)
    {
        using var command = Command(sql, values);
        return command.ExecuteNonQuery() > 0;
    }

    public void Dispose() => memory.Dispose();

    SqliteCommand Command(string sql, object[] values)
    {
        var command = new SqliteCommand(sql, memory);
        foreach (var (place, value) in values.Index())
            command.Parameters.AddWithValue(FormattableString.Invariant($"${place + 1}"), value);
        return command;
    }
}
