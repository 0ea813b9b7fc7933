/*
 * Reads a race's road from its own table, splits it by stage and tests it against two lists of
 * rules. Faults passes each race to RaceFaults, which pairs the digits of StageProfiles with the
 * roads, and StageFaults then applies OfStages to the stage and OfPoints to its points. A rule is
 * a predicate, and a false result becomes a line that names the race and stage, for points also
 * the kilometre. Lines are produced lazily, so the connection must stay open until they have been
 * read.
 */
using Dapper;
using Microsoft.Data.Sqlite;
using Musette.Worlds.Calendar;
using static System.FormattableString;

namespace Musette.Worlds.Checks;

/// <summary>What the simulators rely on in a stage's road, and what makes it a believable one.</summary>
public static class RoadDemands
{
    const int ShortestRoadStage = 60, LongestTimeTrial = 45, SteepestSlope = 14, CobbledSteps = 16;

    // The fight for a point begins a kilometre before it, and has to be over before the next one does.
    const int StepsBetweenPoints = 6;

    /// <summary>
    /// Steps says how many points before the summit are searched for the foot of the climb; the
    /// gains are in metres. At 500 m a step, a Third is measured over the last 4.5 km. The ranges
    /// overlap, so a gain of 120 m can pass as Fourth or as Third.
    /// </summary>
    static readonly Dictionary<ClimbCategory, (int Steps, int LeastGain, int MostGain)> Climbs = new()
    {
        [ClimbCategory.Fourth] = (5, 50, 170),
        [ClimbCategory.Third] = (9, 100, 330),
        [ClimbCategory.Second] = (15, 300, 600),
        [ClimbCategory.First] = (23, 540, 980),
        [ClimbCategory.Special] = (34, 880, 1500),
    };

    /// <summary>
    /// A rule gets the whole road and an index, so that it can look at neighbours. Five plain
    /// points before a special one put the previous special at least six steps, or 3 km, back.
    /// Halves are exact in a double, so kilometres can be compared with ==.
    /// </summary>
    static readonly (string Rule, Func<List<ProfileRow>, int, bool> Holds)[] OfPoints =
    [
        ("A point every 500 m", (road, at) => road[at].Km * Road.StepsPerKm == at),
        ("A start, then only sprints and climbs, then a finish", (road, at) => IsInPlace(road[at], at == 0, at == road.Count - 1)),
        ("Special points have names, others none", (road, at) => IsPlain(road[at]) == (road[at].Name == "")),
        ("Special points lie 3 km apart", (road, at) => IsPlain(road[at]) || Before(road, at, StepsBetweenPoints - 1).All(IsPlain)),
        ("The slope fits the heights", SlopeFits),
        ("The road is above the sea and can be ridden", (road, at) => road[at].Height >= 0 && Math.Abs(road[at].Slope) <= SteepestSlope),
        ("Surroundings and surface are known", (road, at) => Enum.IsDefined(road[at].Environment) && Enum.IsDefined(road[at].Extra1)),
        ("A sprint is level", (road, at) => road[at].Type != PointTypes.Sprint || road[at].Slope is >= -1 and < 2),
        ("A climb earns its category", EarnsCategory),
    ];

    static readonly (string Rule, Func<Stage, bool> Holds)[] OfStages =
    [
        ("A road stage has 60 km or more, a time trial 45 or fewer", stage => stage
            is { Type: StageType.TimeTrial, Km: <= LongestTimeTrial } or { Type: not StageType.TimeTrial, Km: >= ShortestRoadStage }),
        ("A road stage takes 10 to 25 minutes to watch",
            stage => stage.Type == StageType.TimeTrial
                || Viewing.Minutes(stage.Profile.Select(row => row.Slope)) is >= Viewing.FewestMinutes and <= Viewing.MostMinutes),
        ("The terrain fits the stage's type", TerrainFits),
    ];

    /// <summary>
    /// The join leaves out races that have no profile table, since reading a missing table would
    /// throw. ToLookup reads a race's road to its end before the rules run.
    /// </summary>
    public static IEnumerable<string> Faults(SqliteConnection db) =>
        db.Query<(int Code, string Types)>("SELECT RaceCode, StageProfiles FROM Races JOIN sqlite_schema s ON s.name = 'X' || RaceCode")
            .SelectMany(race => RaceFaults(race.Code, race.Types, Profile(db, race.Code).ToLookup(row => row.Stage)));

    static IEnumerable<string> RaceFaults(int race, string types, ILookup<int, ProfileRow> roads)
    {
        // The union catches mismatches from both sides: with three digits and roads for stages 1,
        // 2 and 4, stage 3 is reported for its missing road and stage 4 for its missing digit.
        foreach (var number in Enumerable.Range(1, types.Length).Union(roads.Select(road => road.Key)))
        {
            var place = Invariant($"race {race}, stage {number}");
            // The range is tested first because types[number - 1] would throw outside it. Two
            // points are the least that SlopeFits can work with, as it needs a neighbour.
            var faults = number < 1 || number > types.Length || roads[number].Count() < 2
                ? [$"Stages and roads match: {place}"]
                : StageFaults(new((StageType)(types[number - 1] - '0'), [.. roads[number]]), place);
            foreach (var fault in faults)
                yield return fault;
        }
    }

    static IEnumerable<string> StageFaults(Stage stage, string place)
    {
        foreach (var (rule, _) in OfStages.Where(demand => !demand.Holds(stage)))
            yield return $"{rule}: {place}";

        // Only the first point that breaks a rule: after a gap all the others would.
        foreach (var (rule, holds) in OfPoints)
        {
            foreach (var row in stage.Profile.Where((_, at) => !holds(stage.Profile, at)).Take(1))
                yield return Invariant($"{rule}: {place}, km {row.Km}");
        }
    }

    static IEnumerable<ProfileRow> Profile(SqliteConnection db, int race)
    {
        using var row = db.ExecuteReader(
            $"SELECT Stage, Km, Height, Type, Name, Slope, Environment, Extra1 FROM {Schema.ProfileTable(race)} ORDER BY Code");
        while (row.Read())
        {
            yield return new(row.GetInt32(0), row.GetDouble(1), row.GetInt32(2), row.GetInt32(3), row.GetString(4), row.GetDouble(5),
                (Surroundings)row.GetInt32(6), (RoadSurface)row.GetInt32(7));
        }
    }

    static bool IsPlain(ProfileRow row) => row.Type == PointTypes.Plain;

    static List<ProfileRow> Before(List<ProfileRow> road, int at, int steps) => road[Math.Max(0, at - steps)..at];

    static bool IsInPlace(ProfileRow row, bool first, bool last) =>
        first ? row.Type == PointTypes.Start
        : last ? row.Type == PointTypes.Finish || PointTypes.IsSummitFinish(row.Type)
        : row.Type is PointTypes.Plain or PointTypes.Sprint || PointTypes.IsClimb(row.Type);

    /// <summary>
    /// The start and plain points carry the slope of the step ahead, special points and the last
    /// one that of the step behind. The margin of under 1 m allows for rounded heights: at 5 m per
    /// percent, a slope of 4 fits a rise between 19 and 21 m, both excluded.
    /// </summary>
    static bool SlopeFits(List<ProfileRow> road, int at)
    {
        var to = at > 0 && (at == road.Count - 1 || !IsPlain(road[at])) ? at : at + 1;
        return Math.Abs(road[to].Height - road[to - 1].Height - road[at].Slope * Road.MetresPerPercent) < 1;
    }

    static bool EarnsCategory(List<ProfileRow> road, int at)
    {
        if (road[at].Summit is not { } category)
            return true;
        var (steps, least, most) = Climbs[category];
        // The largest difference is the one to the lowest point in the window, which is cut short
        // at the start of the road. A Third at 800 m whose lowest point within nine steps is 560 m
        // gains 240 and passes. DefaultIfEmpty gives 0 when no point comes before.
        var gain = Before(road, at, steps).Select(row => road[at].Height - row.Height).DefaultIfEmpty().Max();
        return gain >= least && gain <= most;
    }

    /// <summary>
    /// A stage without summits counts as small, so a flat one needs no climbs, but it must not end
    /// in a summit finish. Time trials reach the last arm and may have neither climbs nor sprints.
    /// </summary>
    static bool TerrainFits(Stage stage)
    {
        var summits = stage.Profile.Select(row => row.Summit).OfType<ClimbCategory>().ToList();
        var small = summits.All(summit => summit is ClimbCategory.Third or ClimbCategory.Fourth);
        return stage.Type switch
        {
            StageType.Flat => small && stage.Profile[^1].Type == PointTypes.Finish,
            StageType.Cobbles => small && stage.Profile.Count(row => row.Extra1 == RoadSurface.Cobbles) >= CobbledSteps,
            StageType.MidMountain => summits.Count >= 3 && !summits.Contains(ClimbCategory.Special),
            StageType.HighMountain => summits.Any(summit => summit is ClimbCategory.First or ClimbCategory.Special),
            _ => summits.Count == 0 && stage.Profile.All(row => row.Type != PointTypes.Sprint),
        };
    }
}
