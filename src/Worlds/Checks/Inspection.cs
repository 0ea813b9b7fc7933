/*
 * Tests the finished databases and returns one line per offence, so an empty list means that
 * nothing was found. Faults takes the files one after another through Inspect, which opens a
 * connection, hands it to the checks for that file and puts the file name before their lines. A
 * file that can't be opened raises an exception instead of adding a line.
 */
using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Worlds.Checks;

/// <summary>Holds the finished files against everything that the game relies on.</summary>
public static class Inspection
{
    /// <summary>A line for each row that breaks a demand.</summary>
    public static List<string> Faults(string folder) =>
    [
        .. Inspect(folder, Delivery.Catalogue, db => Broken(db, CatalogueDemands.All)),
        .. Inspect(folder, Delivery.Men, db => WorldFaults(db, women: false)),
        .. Inspect(folder, Delivery.Women, db => WorldFaults(db, women: true)),
    ];

    public static IEnumerable<string> Broken(SqliteConnection db, IEnumerable<Demand> demands) =>
        demands.SelectMany(demand => db.Query<string>(demand.Offenders).Select(row => $"{demand.Rule}: {row}"));

    static IEnumerable<string> WorldFaults(SqliteConnection db, bool women) =>
    [
        .. Broken(db, CalendarDemands.All),
        .. RoadDemands.Faults(db),
        .. Broken(db, [.. OriginDemands.All(women), .. LeagueDemands.All, .. EconomyDemands.All, .. FileDemands.All]),
    ];

    static List<string> Inspect(string folder, string file, Func<SqliteConnection, IEnumerable<string>> faults)
    {
        var path = Path.Combine(folder, file);
        // Read-only mode makes a missing file an error instead of creating an empty one, and
        // without pooling the file is released on closing.
        var source = new SqliteConnectionStringBuilder { DataSource = path, Mode = SqliteOpenMode.ReadOnly, Pooling = false };
        using var db = new SqliteConnection(source.ToString());
        db.Open();
        // The checks run lazily, so the list must be filled before the connection closes.
        return [.. faults(db).Select(fault => $"{file}: {fault}")];
    }
}
