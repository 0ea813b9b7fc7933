using Microsoft.Data.Sqlite;

namespace Musette.Tests.Worlds;

static class Damaged
{
    /// <summary>What a check finds in a copy of the men's world once a statement has harmed it.</summary>
    public static List<string> FaultsAfter(string damage, Func<SqliteConnection, IEnumerable<string>> check)
    {
        using var world = new TestStore();
        using var db = new SqliteConnection($"Data Source={world.Db};Pooling=False");
        db.Open();
        world.Run(damage);
        return [.. check(db)];
    }
}
