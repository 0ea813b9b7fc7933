namespace Musette.Worlds.Checks;

/// <summary>Something that the game relies on, with a query for the rows that break it. Its first column names the row.</summary>
public sealed record Demand(string Rule, string Offenders)
{
    /// <summary>Every row of the table meets the condition.</summary>
    public static Demand Each(string rule, string table, string condition) =>
        new(rule, $"SELECT '{table} ' || rowid FROM {table} WHERE ({condition}) IS NOT TRUE");

    /// <summary>The table has a row for each of these codes, and for no other.</summary>
    public static Demand Numbered(string table, int first, int last, string column = "rowid") =>
        new($"Codes run from {first} to {last}", $"""
        WITH RECURSIVE Codes(Code) AS (SELECT {first} UNION ALL SELECT Code + 1 FROM Codes WHERE Code < {last})
        SELECT '{table} lacks ' || Code FROM Codes WHERE Code NOT IN (SELECT {column} FROM {table})
        UNION SELECT '{table} has ' || {column} FROM {table} WHERE {column} NOT BETWEEN {first} AND {last}
        """);

    public static Demand Count(string rule, string table, string countIs, string where = "TRUE") =>
        new(rule, $"SELECT '{table} has ' || Found FROM (SELECT count(*) AS Found FROM {table} WHERE {where}) WHERE NOT Found {countIs}");

    public static Demand Unique(string rule, string table, string columns) =>
        new(rule, $"SELECT '{table} ' || group_concat(rowid, ' and ') FROM {table} GROUP BY {columns} HAVING count(*) > 1");

    /// <summary>A condition on each of the columns, which stand for <c>{}</c> in it.</summary>
    public static string AllOf(string columns, string condition) =>
        string.Join(" AND ", columns.Split(", ").Select(column => condition.Replace("{}", column)));
}
