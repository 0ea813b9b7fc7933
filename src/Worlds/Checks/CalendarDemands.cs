/*
 * Lists the rules that the Races table must keep, each with a query that returns the races
 * breaking it. A rule holds when its query finds no row. Most queries grow from the shared
 * beginning in Race, and those about codes put the Codes list in front.
 */
namespace Musette.Worlds.Checks;

/// <summary>What entries, the day step and the calendar screen rely on in the table of races.</summary>
public static class CalendarDemands
{
    /// <summary>
    /// Conditions are appended to this, sometimes after an alias such as a or r that a subquery
    /// needs to refer back to the outer race.
    /// </summary>
    const string Race = "SELECT 'race ' || RaceCode FROM Races";

    /// <summary>
    /// Counts from 1 to 74 and leaves out nine codes, so 65 races are expected.
    /// </summary>
    const string Codes = """
        WITH RECURSIVE Numbers(Code) AS (SELECT 1 UNION ALL SELECT Code + 1 FROM Numbers WHERE Code < 74),
          Codes AS (SELECT Code FROM Numbers WHERE Code NOT IN (2, 4, 11, 31, 39, 53, 56, 66, 67))
        """;

    /// <summary>
    /// By its category's limit, a race of category 1 may end on day 72 and one of category 3 on day
    /// 70. Two races overlap when each starts no later than the other ends, and comparing their
    /// codes reports a pair once. After a race that ends on day 20, the second division needs
    /// another by day 24, which leaves days 21 to 23 free.
    /// </summary>
    public static IReadOnlyList<Demand> All { get; } =
    [
        new("Every race code has its race", $"{Codes} SELECT 'race ' || Code FROM Codes WHERE Code NOT IN (SELECT RaceCode FROM Races)"),
        new("No race has a code that the calendar hides", $"{Codes} {Race} WHERE RaceCode NOT IN Codes"),
        new("A race has a name of its own", $"{Race} a WHERE Name = '' OR (SELECT count(*) FROM Races WHERE Name = a.Name) > 1"),
        new("A race's name fits its days in the calendar", $"{Race} WHERE length(Name) > iif(Stages = 1, 11, 28)"),
        new("A race lies in a country and on its continent",
            $"{Race} r WHERE NOT EXISTS (SELECT 1 FROM Countries WHERE CountryCode = r.Country AND Continent = r.Continent)"),
        new("A race is open and has a category and a style",
            $"{Race} WHERE Estado <> {EntryStates.Open} OR Category NOT BETWEEN 1 AND 3 OR RaceStyle NOT BETWEEN 1 AND 4"),
        new("The grand tours have 12 stages and category 1, other races 1 or 5 stages",
            $"{Race} WHERE iif(RaceCode IN (32, 45, 58), Stages <> 12 OR Category <> 1, Stages NOT IN (1, 5))"),
        new("A race has a day and a type for each stage",
            $"{Race} WHERE EndDate - StartDate + 1 <> Stages OR length(StageProfiles) <> Stages OR StageProfiles GLOB '*[^1-5]*'"),
        new("A race keeps to the days of its category", $"{Race} WHERE StartDate < 3 OR EndDate > 73 - Category"),
        new("One race a day in each category", """
            SELECT 'races ' || a.RaceCode || ' and ' || b.RaceCode FROM Races a JOIN Races b
            ON a.RaceCode < b.RaceCode AND a.Category = b.Category AND a.StartDate <= b.EndDate AND b.StartDate <= a.EndDate
            """),
        new("The second division never waits more than three days for a race", $"""
            {Race} a WHERE Category > 1 AND EndDate < 69
            AND NOT EXISTS (SELECT 1 FROM Races WHERE Category > 1 AND StartDate <= a.EndDate + 4 AND EndDate > a.EndDate)
            """),
        new("A race has its road", $"{Race} WHERE 'X' || RaceCode NOT IN (SELECT name FROM sqlite_schema)"),
    ];
}
