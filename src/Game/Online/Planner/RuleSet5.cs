namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A race of any other type than 3, on a stage of any other type than 1, 2 and 4.</summary>
    static readonly Rule[] RuleSet5 =
    [
        new("Excel99", Chance(80, 60, 50), Riders(1, 7, 11), Best([2, 3], 0, 0),
            Hold(minutes: (15, 24), UpTo(1), Around(50), Weakest(3)), Counted.PerRider) { LogsCounter = true },
        new("Excel100", Chance(80, 60, 50), Riders(1, 4, 7, 11), Best([2, 3], 0, 0),
            Hold(minutes: (8, 16), Around(50), Around(90), AtRandomButOne(2)), Counted.PerRider),
        new("Excel101", Chance(80, 60, 50), Riders(4, 7), Best([2, 3], 0, 0),
            Hold(minutes: 2, Around(90), Around(100), StrongestButLast(2)), Counted.PerRider),
        new("Excel102", Chance(10, 8, 6), Riders(2, 3, 4, 7), Best([2, 3, 4], 0, 2),
            PullFlatOut(At(95), At(100), Strongest(3)), Counted.PerRider),
        new("guards", Chance(40, 30, 20), Everybody, Best([2, 3], 0, 2),
            Appoint(Guards), Counted.PerTeam),
        new("Excel104", Chance(40, 30, 20).WithBonus, Riders(7, 11), TopSprinter,
            Escape(Around(80), Around(99), Weakest(4)), Counted.PerRider),

        SprinterForTheGeneral,
        StageContender,

        new("random break", Chance(15, 10, 5), Riders(4, 7, 8, 9, 10, 11), Best([4, 7, 8, 9, 10, 11], 0, 19),
            Break(At(5), At(60), AtRandom(1))),
        EarlyBreak,
        MiddleBreak,
        LateBreak,
        new("attack series", Chance(20, 15, 10), Riders(2, 3, 4, 10), Best([3, 4, 10], 0, 9),
            Series(Strongest(1))),
        new("first-half random break", Chance(5), Riders(1, 2, 3, 4, 5, 6, 7, 10, 11), AnyRank,
            Break(UpTo(1), Around(50), AtRandom(1))),
        new("third-quarter random break", Chance(4), Riders(1, 2, 3, 4, 5, 6, 7, 10, 11), AnyRank,
            Break(Around(50), Around(75), AtRandom(1))),
        new("late random break", Chance(2), Riders(1, 2, 3, 4, 5, 6, 7, 10, 11), AnyRank,
            Break(Around(75), Around(90), AtRandom(1))),
        new("final random break", Chance(6, 4, 2), Riders(1, 2, 3, 4, 5, 6, 7, 10, 11), AnyRank,
            Break(Around(90), Around(100), AtRandom(1))),
    ];
}
