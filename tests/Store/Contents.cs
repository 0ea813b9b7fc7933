using System.Text.RegularExpressions;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Tests.Store;

public static partial class Contents
{
    /// <summary>The catalogue's rows, without what the clock writes there, and a checksum of each world that the player changes.</summary>
    public static List<string> Of(Scratch folder) =>
    [
        .. Catalogue(folder["Main.DB"]),
        .. from file in Directory.GetFiles(folder.Path, "*.DB").Except(Directory.GetFiles(folder.Path, "Default*")).Order()
           where file != folder["Main.DB"]
           select $"{Path.GetFileName(file)} {Checksum(File.ReadAllBytes(file))}",
    ];

    static IEnumerable<string> Catalogue(string path)
    {
        using var file = new SqliteConnection($"Data Source={path};Mode=ReadOnly;Pooling=False");
        foreach (var table in file.Query<string>("SELECT name FROM sqlite_schema WHERE type = 'table'"))
        {
            foreach (var row in file.Query<object>($"SELECT * FROM {table}"))
                yield return WrittenByTheClock().Replace($"{row}", "");
        }
    }

    static int Checksum(byte[] bytes)
    {
        var checksum = new HashCode();
        checksum.AddBytes(bytes);
        return checksum.ToHashCode();
    }

    // A career's ID ends in twice the hour. The times of saving also stand in the descriptions of saved worlds.
    [GeneratedRegex(@"GameID = 'US-\w+'|\d{4}/\d\d/\d\d-\d\d:\d\d")]
    private static partial Regex WrittenByTheClock();
}
