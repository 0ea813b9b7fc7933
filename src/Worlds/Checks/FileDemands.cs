/*
 * Holds the demands on a world file as a whole: career tables without rows, a limit on size and no
 * column that admits NULL. They are written as queries for offenders, so a demand holds when its
 * query returns nothing.
 */
namespace Musette.Worlds.Checks;

/// <summary>A world is copied whole for every new career.</summary>
public static class FileDemands
{
    static readonly string[] FilledByACareer =
    [
        "RiderFutureContract", "Juvenil", "JuvenilStats", "Cartera", "ScoutedRiders", "StageEnCurso", "RaceRegister", "StageStrategy",
        "RaceStageResults", "TeamHistorico", "RiderHistorico", "UserData", "Trainer", "Mechanic", "Physio", "Scout", "Doctor", "Psycho",
    ];

    /// <summary>
    /// Exactly 12,000,000 bytes already break the size rule. Primary keys are exempt because SQLite
    /// can report them without NOT NULL.
    /// </summary>
    public static IReadOnlyList<Demand> All { get; } =
    [
        .. FilledByACareer.Select(table => Demand.Count("Nothing of a career is left", table, "= 0")),
        new("A world is under 12 MB",
            "SELECT (page_count * page_size) || ' bytes' FROM pragma_page_count, pragma_page_size WHERE page_count * page_size >= 12e6"),
        new("No column can hold NULL", """
            SELECT t.name || '.' || c.name FROM sqlite_schema t, pragma_table_info(t.name) c
            WHERE t.type = 'table' AND t.name NOT LIKE 'sqlite%' AND NOT c."notnull" AND NOT c.pk
            """),
    ];
}
