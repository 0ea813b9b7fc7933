/*
 * Checks how FileSchema tells versions apart and upgrades an existing database, and that the
 * game's SQL withstands added columns. The upgrade tests create a database in memory, put it
 * behind the wanted schema, upgrade it and read back one value. The last two tests guard the
 * loading and inserting of rows, which must not depend on how many columns a table has.
 */
using System.Text.Json;
using System.Text.RegularExpressions;
using Dapper;

namespace Musette.Tests.Store;

public class SchemaTests
{
    static readonly FileSchema First = new(1, "CREATE TABLE Club (Cash INTEGER NOT NULL DEFAULT 0) STRICT;", []);

    /// <summary>
    /// The new column stands before the old one, so rows have to be carried over by column name and
    /// not by position.
    /// </summary>
    const string WithDebt = "CREATE TABLE Club (Debt INTEGER NOT NULL DEFAULT 5, Cash INTEGER NOT NULL DEFAULT 0) STRICT;";

    [Fact]
    public void Every_change_is_another_version_and_only_a_step_shuts_the_earlier_game_out()
    {
        FileSchema[] schemas = [First, new(1, WithDebt, []), new(1, First.Sql, [], "-- a road"), new(1, First.Sql, ["SELECT 1"])];

        Assert.Distinct(schemas.Select(schema => schema.Version));
        // A new column or a changed third text gives another version, but only the added step
        // makes First count as older.
        Assert.Equal([false, false, false, true], schemas.Select(schema => First.IsOlderThan(schema.Version)));
    }

    [Fact]
    public void Steps_find_the_new_columns_and_run_once_each_or_not_at_all()
    {
        const string Borrow = "UPDATE Club SET Debt = Debt + Cash", Double = "UPDATE Club SET Debt = Debt * 2";
        using var file = First.Create(":memory:");
        file.Execute("INSERT INTO Club (Cash) VALUES (100)");

        // Debt starts at its default 5, and Borrow makes it 105. The next upgrade fails at its
        // last step, so its doubling must be undone too. The third runs only Double: 105 * 2 =
        // 210. A doubling left behind would give 420, a second Borrow 410.
        new FileSchema(1, WithDebt, [Borrow]).Upgrade(file);
        Assert.ThrowsAny<Exception>(() => new FileSchema(1, WithDebt, [Borrow, Double, "DELETE FROM Nowhere"]).Upgrade(file));
        new FileSchema(1, WithDebt, [Borrow, Double]).Upgrade(file);

        Assert.Equal(210, file.ExecuteScalar<int>("SELECT Debt FROM Club"));
    }

    [Fact]
    public void The_roads_are_upgraded_too()
    {
        using var file = Schema.World.Create(":memory:");
        // Without Type the table looks like one from before that column; the upgrade must add it
        // and give the existing row -1.
        file.Execute(Schema.Profile(45) + "INSERT INTO X45 (Km) VALUES (1); ALTER TABLE X45 DROP COLUMN Type");

        Schema.World.Upgrade(file);

        Assert.Equal(-1, file.ExecuteScalar<int>("SELECT Type FROM X45"));
    }

    [Fact]
    public void Riders_load_the_same_with_more_columns()
    {
        using var world = new TestStore();
        world.Run("""
            INSERT INTO RiderFutureContract (RiderCode, Salary, NewTeam) SELECT min(RiderCode), 900, 1 FROM Rider WHERE TeamCode = 2;
            INSERT INTO Juvenil (RiderCode, TeamCode) VALUES (1, 1);
            INSERT INTO JuvenilStats (RiderCode, Resistencia) VALUES (1, 60)
            """);
        // Loaded queries anew at each call, so this one has to come before the tables grow.
        var before = Loaded();

        foreach (var table in new[] { "Rider", "RiderStats", "RiderContract", "RiderFutureContract", "Juvenil", "JuvenilStats" })
            world.Run($"ALTER TABLE {table} ADD COLUMN Later INTEGER NOT NULL DEFAULT 5");

        Assert.Equal(before, Loaded());

        string Loaded() => JsonSerializer.Serialize(new[]
        {
            world.Store.GetRiderData(world.Db, 1, free: false),
            world.Store.GetNextSeasonRiderData(world.Db, 1),
            world.Store.GetJuvenilData(world.Db, 1, free: false),
        }, AllMembers);
    }

    /// <summary>
    /// The pattern finds a table name followed directly by VALUES or SELECT. Such an insert fills
    /// columns by position and breaks as soon as a table gets one more.
    /// </summary>
    [Fact]
    public void Every_insert_names_its_columns() => Assert.All(
        Directory.GetFiles(Path.Combine(Repository.Root, "src", "Game"), "*.cs", SearchOption.AllDirectories),
        file => Assert.Empty(Regex.Matches(File.ReadAllText(file), @"INTO\s+\S+\s+(VALUES|SELECT)")));

    /// <summary>
    /// The serializer leaves out public fields by default, and a difference in one would then go
    /// unnoticed.
    /// </summary>
    static JsonSerializerOptions AllMembers { get; } = new() { IncludeFields = true };
}
