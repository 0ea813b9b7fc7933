using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Worlds;

static class Inserts
{
    /// <summary>Stores each property in the column of its name; the other columns get their defaults.</summary>
    public static void Insert<T>(this SqliteConnection db, string table, IEnumerable<T> rows)
    {
        var columns = typeof(T).GetProperties()
            .Where(property => property.GetIndexParameters() is []).Select(property => property.Name).ToList();
        db.Execute($"INSERT INTO {table} ({string.Join(", ", columns)}) VALUES (@{string.Join(", @", columns)})", rows);
    }
}
