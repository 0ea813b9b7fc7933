using System.Collections.Immutable;

namespace Musette.Game.Race;

/// <summary>The numbers that every race simulator shares.</summary>
public static class RaceTables
{
    /// <summary>Speeds are shown, and top speeds listed, as four times the metres ridden in a second.</summary>
    public const float ShownPerMetre = 4;

    // By slope class. Bonuses and reductions are per cent.
    public static readonly ImmutableArray<int> maxSpeed = [75, 70, 56, 42, 32, 22, 13];
    public static readonly ImmutableArray<int> BonusRelayPair = [1, 2, 3, 3, 2, 1, 1];
    public static readonly ImmutableArray<int> BonusRelayGroup = [2, 4, 6, 6, 4, 2, 2];
    public static readonly ImmutableArray<int> WearReduction = [8, 10, 10, 10, 6, 4, 3];
    public static readonly ImmutableArray<int> WearReductionGroup = [15, 20, 25, 20, 12, 8, 6];

    // By place: intermediate sprint, finish, special climb, climbs of category 1 to 4.
    public static readonly ImmutableArray<int> SS = [20, 17, 15, 13, 11, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1];
    public static readonly ImmutableArray<int> SF = [30, 25, 22, 19, 17, 15, 13, 11, 9, 7, 6, 5, 4, 3, 2];
    public static readonly ImmutableArray<int> HM = [25, 20, 16, 14, 12, 10, 8, 6, 4, 2];
    public static readonly ImmutableArray<int> M1 = [10, 8, 6, 4, 2, 1];
    public static readonly ImmutableArray<int> M2 = [5, 3, 2, 1];
    public static readonly ImmutableArray<int> M3 = [2, 1];
    public static readonly ImmutableArray<int> M4 = [1];

    // The season's ranking points by place. The last entry of a General or Clas table is for the mountain and points winners.
    static readonly ImmutableArray<int> v21General = [100, 80, 70, 60, 50, 40, 30, 25, 20, 15, 7, 30];
    static readonly ImmutableArray<int> v21Etapa = [20, 15, 10];
    static readonly ImmutableArray<int> WTGeneral = [60, 50, 40, 30, 20, 15, 10, 5, 20];
    static readonly ImmutableArray<int> WTEtapa = [15, 10, 5];
    static readonly ImmutableArray<int> WTClas = [40, 30, 25, 20, 15, 10, 5, 3];
    static readonly ImmutableArray<int> HCGeneral = [30, 20, 15, 10, 5, 10];
    static readonly ImmutableArray<int> HCEtapa = [10, 5];
    static readonly ImmutableArray<int> HCClas = [25, 20, 15, 10, 5, 2];
    static readonly ImmutableArray<int> CCGeneral = [15, 10, 5, 5];
    static readonly ImmutableArray<int> CCEtapa = [5];
    static readonly ImmutableArray<int> CCClas = [15, 10, 5, 1];

    /// <summary>Metres a second of a perfect rider going flat out.</summary>
    public static float TopSpeed(int slopeClass) => maxSpeed[slopeClass] / ShownPerMetre;

    /// <summary>The punch that a rider regains in a kilometre at that effort.</summary>
    public static float RecoveryPerKm(float effort) => effort switch
    {
        <= 0.5f => 25,
        <= 0.6f => 20,
        <= 0.7f => 10,
        <= 0.8f => 5,
        <= 0.9f => 2,
        <= 1 => -2,
        _ => 0,
    };

    /// <summary>What the first riders over a profile point win; empty where nothing is at stake.</summary>
    public static ImmutableArray<int> Scale(int pointType) =>
        pointType == PointTypes.Sprint ? SS : PointTypes.IsFinish(pointType) ? SF : MountainScale(pointType);

    /// <summary>The mountain points of a climb or a summit finish; empty for anything else.</summary>
    public static ImmutableArray<int> MountainScale(int pointType) => PointTypes.ClimbCategory(pointType) switch
    {
        1 => M1,
        2 => M2,
        3 => M3,
        4 => M4,
        PointTypes.SpecialCategory => HM,
        _ => [],
    };

    public static RankingPoints Ranking(FullRaceItem race) => (race.Stages, race.Category) switch
    {
        (GrandTours.Stages, _) => Awards(v21Etapa, v21General),
        (1, RaceCategories.WC) => Awards([], WTClas),
        (1, RaceCategories.HC) => Awards([], HCClas),
        (1, _) => Awards([], CCClas),
        (_, RaceCategories.WC) => Awards(WTEtapa, WTGeneral),
        (_, RaceCategories.HC) => Awards(HCEtapa, HCGeneral),
        _ => Awards(CCEtapa, CCGeneral),
    };

    static RankingPoints Awards(ImmutableArray<int> stage, ImmutableArray<int> final) => new(stage, final[..^1], final[^1]);
}

/// <summary>What a race is worth in the season's ranking.</summary>
/// <param name="Stage">By place in a stage; empty for a one-day race.</param>
/// <param name="Final">By place at the end of the race.</param>
/// <param name="Jersey">For winning the mountain or the points classification.</param>
public sealed record RankingPoints(ImmutableArray<int> Stage, ImmutableArray<int> Final, int Jersey);
