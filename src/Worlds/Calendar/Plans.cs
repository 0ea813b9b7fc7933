/*
 * Loads the tables of races, stage plans, climbs and landscapes into records from which the
 * calendar is drawn. Each table is read once, when its static property is set up. A race gets its
 * landscapes at once, but its stage plans stay names that Itinerary looks up later. The words of a
 * plan's Road go to Route, which finds climbs by name.
 */
namespace Musette.Worlds.Calendar;

// The store's codes, under the words that the tables use for them.
public enum StageType
{
    MidMountain = StageTypes.MidMountain,
    HighMountain = StageTypes.HighMountain,
    Cobbles = StageTypes.Cobbles,
    Flat = StageTypes.Flat,
    TimeTrial = StageTypes.TimeTrial,
}

public enum RaceClass { WC = RaceCategories.WC, HC = RaceCategories.HC, CC = RaceCategories.CC }

/// <summary>Decides which riders the computer clubs send.</summary>
public enum RaceStyle { AllRound = 1, Hilly = AllRound, Climbing, Fast, Cobbled }

/// <summary>
/// Itinerary adds these numbers, less one, to the first point type of a kind, so First must stay 1.
/// </summary>
public enum ClimbCategory { First = 1, Second, Third, Fourth, Special = PointTypes.SpecialCategory }

public sealed record RacePlan(
    int Code, RaceClass Class, int Day, string Name, Country Country, string Language, RaceStyle Style, string Finish,
    IReadOnlyList<(string Plan, Landscape Landscape)> Stages)
{
    public static IReadOnlyList<RacePlan> All { get; } = [.. Table.Read("races.txt").Select(Of).OrderBy(race => race.Code)];

    static RacePlan Of(Row row) => new(
        row.Whole(0), row.Named<RaceClass>(1), row.Whole(2), row[3], Country.Of(row[4]), row[5], row.Named<RaceStyle>(7), row[8],
        [.. row.List(9, ' ').Select(stage => Placed(stage, row[6]))]);

    /// <summary>
    /// "Flat@Coast" gives plan Flat in landscape Coast, while plain "Flat" takes the race's usual
    /// landscape.
    /// </summary>
    static (string, Landscape) Placed(string stage, string usual) =>
        stage.Split('@') is [var plan, var landscape] ? (plan, Landscape.Named[landscape]) : (stage, Landscape.Named[usual]);
}

public sealed record StagePlan(StageType Type, Bounds Km, float Relief, string[] Road)
{
    /// <summary>
    /// Several rows may share a name, and Itinerary then prefers one not yet ridden. An unknown
    /// name gives an empty group here, not an exception.
    /// </summary>
    public static ILookup<string, StagePlan> Named { get; } = Table.Read("stages.txt").ToLookup(
        row => row[0], row => new StagePlan(row.Named<StageType>(1), Bounds.Of(row, 2), row.Number(3), row.List(4, ' ')));
}

public sealed record ClimbKind(ClimbCategory? Category, Bounds Km, Bounds Gradient, RoadSurface Surface)
{
    /// <summary>
    /// A blank category becomes null, so the top of such a climb counts as no summit.
    /// </summary>
    public static IReadOnlyDictionary<string, ClimbKind> Named { get; } = Table.Read("climbs.txt").ToDictionary(
        row => row[0],
        row => new ClimbKind(
            row[1] == "" ? null : row.Named<ClimbCategory>(1), Bounds.Of(row, 2), Bounds.Of(row, 3), row.Named<RoadSurface>(4)));
}

/// <summary>
/// Relief multiplies the stage plan's own.
/// </summary>
public sealed record Landscape(Bounds Floor, float Relief, int TreeLine, Surroundings Slopes, Surroundings[] Valley)
{
    public static IReadOnlyDictionary<string, Landscape> Named { get; } = Table.Read("landscapes.txt").ToDictionary(
        row => row[0],
        row => new Landscape(
            Bounds.Of(row, 1), row.Number(2), row.Whole(3), row.Named<Surroundings>(4),
            [.. row.List(5, ' ').Select(Enum.Parse<Surroundings>)]));
}
