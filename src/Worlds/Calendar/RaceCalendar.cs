/*
 * Fills the database with one row in Races for each race plan and one profile table for each race.
 * Write has Itinerary invent the stages first, then stores the race and the profile rows of its
 * stages, joined in riding order. The dice depend only on the race code and on whether the world
 * is the women's, so the same tables give the same roads again.
 */
using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Worlds.Calendar;

/// <summary>Writes the season's races and their roads.</summary>
public static class RaceCalendar
{
    /// <summary>
    /// Race 45 is thrown with seed 7145 for men and 7345 for women; no seed is shared while codes
    /// stay between 0 and 199.
    /// </summary>
    const int MensSeed = 7100, WomensSeed = 7300;

    public static void Write(SqliteConnection db, bool women)
    {
        foreach (var race in RacePlan.All)
        {
            // Dice of its own for each race: a change to one leaves the others as they are.
            var stages = Itinerary.Of(race, new Dice((women ? WomensSeed : MensSeed) + race.Code));
            WriteRace(db, race, stages);
            WriteProfile(db, race.Code, stages.SelectMany(stage => stage.Profile));
        }
    }

    /// <summary>
    /// Five stages from day 10 end on day 14. A race of one stage has no jerseys, and StageProfiles
    /// joins the stage types in riding order.
    /// </summary>
    static void WriteRace(SqliteConnection db, RacePlan race, List<Stage> stages) => db.Execute("""
        INSERT INTO Races (RaceCode, Name, Country, Stages, Category, RaceStyle, Continent, StartDate, EndDate,
                           Points, Mountain, Young, StageProfiles)
        VALUES (@Code, @Name, @country, @Count, @Class, @Style, @Continent, @Day, @Day + @Count - 1, @jerseys, @jerseys, @jerseys, @types)
        """,
        new
        {
            race.Code,
            race.Name,
            country = race.Country.Code,
            stages.Count,
            race.Class,
            race.Style,
            race.Country.Continent,
            race.Day,
            jerseys = stages.Count > 1,
            types = string.Concat(stages.Select(stage => (int)stage.Type)),
        });

    // Bound by hand: mapping each of the 40,000 rows would take most of the build's time.
    static void WriteProfile(SqliteConnection db, int race, IEnumerable<ProfileRow> rows)
    {
        // Must run before the insert, which writes to this race's own table.
        db.Execute(Schema.Profile(race));
        using var insert = db.CreateCommand();
        insert.CommandText = $"""
            INSERT INTO {Schema.ProfileTable(race)} (Stage, Km, Height, Type, Name, Slope, Environment, Extra1)
            VALUES (@a, @b, @c, @d, @e, @f, @g, @h)
            """;
        // One letter for each column: the values below are matched to these cells by position, so
        // both orders must agree with the column list.
        var cells = "abcdefgh".Select(name => insert.Parameters.AddWithValue($"@{name}", 0)).ToList();
        foreach (var row in rows)
        {
            object[] values = [row.Stage, row.Km, row.Height, row.Type, row.Name, row.Slope, (int)row.Environment, (int)row.Extra1];
            for (var index = 0; index < values.Length; index++)
                cells[index].Value = values[index];
            insert.ExecuteNonQuery();
        }
    }
}
