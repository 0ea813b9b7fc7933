/*
 * Builds the demands on clubs, squads and riders, which Inspection runs against both worlds. Clubs
 * and Riders mostly test single rows, counts and uniqueness, while Squads tests totals over the
 * riders of one club through the grouped query in Squad. Conditions state what must be true, and
 * the queries look for what breaks them. Column lists that recur stand in constants, so a column
 * added to Counters is checked for clubs and riders alike and must exist in both tables.
 */
using Musette.Game.Avatars;
using static Musette.Worlds.Checks.Demand;

namespace Musette.Worlds.Checks;

/// <summary>What entries, roles, the market and the season change rely on in clubs and riders.</summary>
public static class LeagueDemands
{
    const string Counters = "Points, Races, Stages, RaceWins, StageWins, MountainWins, PointWins, YoungWins, Tour, Giro, Vuelta";
    const string Traits = "Lealtad, Profesionalidad, Ambicion, Caidas, Enfermedad, Lesion, Calor, Lluvia, Frio";
    const string Abilities = "Resistencia, Recuperacion, MediaMontana, Llano, Contra, AltaMontana, Paves, Descenso, Sprint, Explosividad";
    /// <summary>
    /// Region and country are compared as a pair, so a region that exists but belongs to another
    /// country fails.
    /// </summary>
    const string AtHome = "(Region, Country) IN (SELECT Codigo, Nacion FROM Regiones)";
    const int FormBlocks = 14;

    public static IReadOnlyList<Demand> All { get; } = [.. Clubs(), .. Squads(), .. Riders()];

    /// <summary>
    /// AllOf applies a pattern to the listed columns, with {} in place of the column. Two clubs
    /// share a jersey only if both Maillot and M1 agree. GLOB is case-sensitive, so a colour such
    /// as 'ff0000' fails where 'FF0000' passes.
    /// </summary>
    static Demand[] Clubs() =>
    [
        Numbered("Team", 1, 40),
        Count("The first division has 18 clubs", "Team", "= 18", "Category = 1"),
        Count("The second division has 22 clubs", "Team", "= 22", "Category = 2"),
        Each("A founded club starts in the second division", "Team", "TeamCode <> 40 OR Category = 2"),
        Each("A club is nobody's and has ridden nothing", "Team", AllOf($"Player, {Counters}", "{} = 0")),
        Each("A club has a name, three letters and a home", "Team",
            $"{AllOf("Name", OriginDemands.PlainName)} AND Abb GLOB '[A-Z][A-Z][A-Z]' AND {AtHome}"),
        Unique("No two clubs share a name", "Team", "Name"),
        Unique("No two clubs share an abbreviation", "Team", "Abb"),
        Unique("No two clubs share a jersey", "Team", "Maillot, M1"),
        Each("A kit has known patterns and readable colours", "Team", $"""
            Maillot BETWEEN 0 AND {Kit.JerseyPatterns - 1} AND Culotte BETWEEN 0 AND {Kit.ShortsPatterns - 1} AND M1 <> M2
            AND {AllOf("M1, M2, C1, C2", "length({}) = 6 AND {} NOT GLOB '*[^0-9A-F]*'")}
            """),
    ];

    /// <summary>
    /// SQLite counts a true comparison as 1, so sum(Spec = 2) is a number of riders. The cast cuts
    /// off decimals: a mean of 71.9 needs Level 71. Halving is whole division, so in a squad of 25
    /// between 1 and 12 contracts may run for a single season.
    /// </summary>
    static Demand[] Squads() =>
    [
        Squad("A club has 21 to 30 riders", "count(*) BETWEEN 21 AND 30"),
        Squad("A club has every speciality", "count(DISTINCT Spec) = 9"),
        Squad("A club can fill every contract role",
            "min(sum(Spec = 2), sum(Spec = 3), sum(Spec = 5)) >= 3 AND sum(Spec IN (8, 9)) >= 4 AND sum(Spec IN (1, 4, 6, 7)) >= 5"),
        Squad("A club has riders for the young riders' jersey", "sum(Age < 25) >= 3"),
        Squad("A club's level is the mean rating of its riders", "CAST(avg(Average) AS INTEGER) = Level AND Level BETWEEN 16 AND 96"),
        Squad("Some of a club's contracts end with the season, most don't", "sum(Seasons = 1) BETWEEN 1 AND count(*) / 2"),
        Count("The free pool has 100 riders or more", "Rider", ">= 100", $"TeamCode = {TeamCodes.FreePool}"),
    ];

    /// <summary>
    /// The links between Rider, RiderStats and RiderContract are tested in both directions, so
    /// neither a rider without abilities nor abilities without a rider get through. Ratings are
    /// bound to their potential: an Average of 70 with an AveragePot of 65 fails, equal values
    /// pass.
    /// </summary>
    static Demand[] Riders() =>
    [
        Each("A rider has abilities and a contract", "Rider",
            "RiderCode IN (SELECT RiderCode FROM RiderStats) AND RiderCode IN (SELECT RiderCode FROM RiderContract)"),
        Each("Abilities belong to a rider", "RiderStats", "RiderCode IN (SELECT RiderCode FROM Rider)"),
        Each("A contract belongs to a rider", "RiderContract", "RiderCode IN (SELECT RiderCode FROM Rider)"),
        Each("A rider is in a club or in the free pool", "Rider", $"TeamCode BETWEEN 1 AND 40 OR TeamCode = {TeamCodes.FreePool}"),
        Each("A rider has a name and a home", "Rider", $"{AllOf("Name, Surname", OriginDemands.PlainName)} AND {AtHome}"),
        Unique("No two riders share a name", "Rider", "Name, Surname"),
        Each("A rider is 18 to 37 and built like one", "Rider",
            "Age BETWEEN 18 AND 37 AND Height BETWEEN 150 AND 200 AND Weight BETWEEN 42 AND 90"),
        Each("A face has 27 digits and a group", "Rider", "length(Face) = 27 AND Face GLOB '[1-5]*' AND Face NOT GLOB '*[^0-9]*'"),
        Each("A rider has a speciality and a rating", "Rider",
            "Spec BETWEEN 1 AND 9 AND Average BETWEEN 50 AND AveragePot AND AveragePot <= 100"),
        Each("A rider is free and fresh and has ridden nothing", "Rider", $"""
            {AllOf($"Status, StatusType, StatusDays, Scouted, {Counters}", "{} = 0")}
            AND {AllOf("Condition, Morale, Satisfaction", "{} = 100")}
            AND Form = '{EachBlock(100)}' AND Tiredness = '{EachBlock(0)}'
            """),
        Each("An ability lies between 1 and its potential", "RiderStats", AllOf(Abilities, "{} BETWEEN 1 AND {}Pot AND {}Pot <= 100")),
        Each("A trait is 1 to 4", "RiderStats", AllOf(Traits, "{} BETWEEN 1 AND 4")),
        Each("A contract is paid, has just begun and runs 1 to 4 seasons", "RiderContract",
            $"Salary > 0 AND StartSeason = 1 AND Seasons BETWEEN 1 AND 4 AND {AllOf("Status, Objetivo1, Objetivo2, Objetivo3", "{} = 0")}"),
    ];

    /// <summary>
    /// The inner join drops clubs that have no riders, so the UNION adds them as offenders. The
    /// left join keeps riders who lack a contract, so they still count towards the size of the
    /// squad. The condition goes into HAVING and has to be built from aggregates.
    /// </summary>
    static Demand Squad(string rule, string condition) => new(rule, $"""
        SELECT 'Team ' || TeamCode FROM Team JOIN Rider USING (TeamCode) LEFT JOIN RiderContract USING (RiderCode)
        GROUP BY TeamCode HAVING NOT ({condition})
        UNION SELECT 'Team ' || TeamCode FROM Team WHERE TeamCode NOT IN (SELECT TeamCode FROM Rider)
        """);

    /// <summary>
    /// Form and Tiredness are compared as whole strings, so the count and the separator must match
    /// exactly: EachBlock(0) gives fourteen zeros with thirteen '!' between them and none at the
    /// end.
    /// </summary>
    static string EachBlock(int value) => string.Join('!', Enumerable.Repeat(value, FormBlocks));
}
