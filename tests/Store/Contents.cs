using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Tests.Store;

public static partial class Contents
{
    /// <summary>The databases that the player changes.</summary>
    public static IEnumerable<string> Files(Scratch folder) =>
        Directory.GetFiles(folder.Path, "*.DB").Except(Directory.GetFiles(folder.Path, "Default*")).Order();

    /// <summary>A checksum of each of their tables, whenever it was saved.</summary>
    public static List<string> Of(Scratch folder) => [.. Files(folder).SelectMany(OfFile)];

    static List<string> OfFile(string path)
    {
        using var file = new SqliteConnection($"Data Source={path};Pooling=False");
        file.Open();
        return [.. file.Query<(string Name, string Columns)>("""
            SELECT item.name, group_concat('"' || field.name || '"') FROM sqlite_schema AS item, pragma_table_info(item.name) AS field
            WHERE item.type = 'table' GROUP BY item.name
            """).Select(table =>
        {
            var rows = file.ExecuteScalar<string>($"SELECT group_concat(concat_ws('|', {table.Columns})) FROM {table.Name}") ?? "";
            var checksum = SHA256.HashData(Encoding.UTF8.GetBytes(SaveTime().Replace(rows, "")));
            return $"{Path.GetFileName(path)} {table.Name} {Convert.ToHexString(checksum)}";
        })];
    }

    [GeneratedRegex(@"\d{4}/\d\d/\d\d-\d\d:\d\d")]
    private static partial Regex SaveTime();
}
