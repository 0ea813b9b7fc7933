namespace Musette.Game.Store;

public static class RaceCategories
{
    public const int WC = 1, HC = 2, CC = 3;

    /// <summary>The highest first.</summary>
    public static IReadOnlyList<int> All { get; } = [WC, HC, CC];

    /// <summary>The top races are for the first division alone, the lowest for the second.</summary>
    public static bool Admits(int category, int division) => category != (division == 1 ? CC : WC);
}

/// <summary>The digits of <see cref="FullRaceItem.StageProfiles"/>.</summary>
public static class StageTypes
{
    public const int MidMountain = 1, HighMountain = 2, Cobbles = 3, Flat = 4, TimeTrial = 5;
}

/// <summary>Where the player's club stands with a race.</summary>
public static class EntryStates
{
    public const int Open = 0, Requested = 1, Accepted = 2;

    /// <summary>Refused, or never asked for in time.</summary>
    public const int Closed = 3;

    /// <summary>Started without the player's club, or the club has withdrawn.</summary>
    public const int Passed = 4;

    /// <summary>Started with the player's club; stays so after the last stage.</summary>
    public const int Running = 5;
}

/// <summary>What a rider is asked to do in a road stage.</summary>
public enum RaceRoles
{
    None = 0,
    Leader = 1,
    Sprinter = 2,
    Domestique = 3,
    Free = 4,
    Launcher = 5,

    /// <summary>The only role in a time trial.</summary>
    FlatOut = Leader,
}

/// <summary>The race codes of the three grand tours, and their length.</summary>
public static class GrandTours
{
    public const int First = 32, Second = 45, Third = 58;
    public const int Stages = 12;

    public static bool Contains(int race) => race is First or Second or Third;
}

/// <summary>What stands at a point of a stage's road.</summary>
public static class PointTypes
{
    public const int Plain = -1, Start = 1, Finish = 2, Sprint = 3;
    public const int Climb1 = 4, Climb2 = 5, Climb3 = 6, Climb4 = 7, ClimbSpecial = 8;
    public const int Summit1 = 24, Summit2 = 25, Summit3 = 26, Summit4 = 27, SummitSpecial = 28;

    /// <summary>The <see cref="ClimbCategory"/> of the climbs beyond the first category.</summary>
    public const int SpecialCategory = 5;

    const int LastBanner = 19, FirstOtherFinish = 21;

    public static bool IsFinish(int type) => type is Finish or >= FirstOtherFinish;

    /// <summary>A top on the way that scores mountain points; a summit finish is not one.</summary>
    public static bool IsClimb(int type) => type is >= Climb1 and <= ClimbSpecial;

    public static bool IsSummitFinish(int type) => type is >= Summit1 and <= SummitSpecial;

    /// <summary>Some tops have a banner over the road without scoring.</summary>
    public static bool HasClimbBanner(int type) => type is >= Climb1 and <= LastBanner;

    /// <summary>Of a climb or a summit finish: 1 to 4 or <see cref="SpecialCategory"/>. Of anything else 0.</summary>
    public static int ClimbCategory(int type) => IsClimb(type) ? type - Climb1 + 1 : IsSummitFinish(type) ? type - Summit1 + 1 : 0;
}
