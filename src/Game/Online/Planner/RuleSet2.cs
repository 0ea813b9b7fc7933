namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A race of type 3, on a stage of any other type than 1 and 4.</summary>
    static readonly Rule[] RuleSet2 =
    [
        new("Excel28", Chance(40, 30, 20).WithBonus, Riders(7), Best([9], 0, 2) | Best([3], 0, 1) | Best([2], 0, 1),
            Hold(minutes: (8, 11), Before(1), Around(50), Weakest(3)), Counted.PerRider),
        new("Excel29", Chance(40, 30, 20).WithBonus, Riders(7), Best([9], 0, 2) | Best([3], 0, 1) | Best([2], 0, 1),
            Hold(minutes: (4, 5), Around(30), Around(70), Weakest(3)), Counted.PerTeam),
        new("Excel30", Chance(40, 30, 20).WithBonus, Riders(1, 4, 7, 11), Best([9], 0, 2) | Best([3], 0, 1) | Best([2], 0, 1),
            Hold(minutes: (1, 2), Around(70), Around(80), AtRandom(4)), Counted.PerTeam),
        new("Excel31", Chance(40, 30, 20).WithBonus, Riders(1, 4, 7, 11), Best([9], 0, 2) | Best([3], 0, 1) | Best([2], 0, 1),
            Escape(SoonAfter(80), SoonAfter(90), Strongest(4)), Counted.PerTeam),
        new("Excel33", Chance(20).WithBonus, Riders(7), Best([2, 3], 0, 9) | Best([9], 0, 9),
            Hold(minutes: (12, 17), UpTo(1), Around(60), AtRandom(3)), Counted.PerTeam),
        new("Excel34", Chance(20).WithBonus, Riders(7, 11), Best([2, 3], 0, 9) | Best([9], 0, 9),
            Hold(minutes: (3, 10), Around(60), Around(80), Strongest(3)), Counted.PerTeam),
        new("leader's break", Chance(40, 30, 20).WithBonus, Riders(2, 3, 8), Best([9], 0, 2) | Best([3], 0, 1) | Best([2], 0, 1),
            Break(Around(90), Around(100), Strongest(1)), Counted.PerTeam),
        new("leader", Chance(40, 30, 20).WithBonus, Riders(2, 3, 8), AnyRank,
            Contest(TheStage, TheGeneral, ThePoints), Counted.PerTeam),
        new("Excel37", Chance(20).WithBonus, Riders(1, 4, 7, 11), Best([2, 3], 0, 9) | Best([9], 0, 9),
            Escape(Around(85), Around(95), Strongest(6)), Counted.PerTeam),
        new("Excel38", Chance(50), Riders(9), Best([9], 0, 4),
            WatchRivals([9], UpTo(1), Around(50))),

        new("guards", Chance(50).WithBonus, Riders(4, 7), AnyRank,
            Appoint(Guards)),
        new("other guards", Chance(80, 70, 60).WithBonus, Riders(7, 11), AnyRank,
            Appoint(Guards)),

        new("second-tier break", Chance(20, 16, 12), Riders(3, 4, 8, 9), Best([3], 3, 19) | Best([9], 3, 19),
            Break(At(5), At(99), AtRandom(1))),
        new("second-tier attack series", Chance(20, 16, 12), Riders(2, 3, 4, 8, 9), Best([3], 3, 19) | Best([9], 3, 19),
            Series(AtRandom(1))),
        new("outsider's break", Chance(2), Riders(2, 3, 4, 8, 9), Worst([2, 3], 10) | Worst([9], 10),
            Break(At(5), At(99), AtRandom(1))),
        new("outsider's attack series", Chance(2), Riders(2, 3, 4, 8, 9), Worst([2, 3], 10) | Worst([9], 10),
            Series(AtRandom(1))),
        EarlyBreak,
        new("middle break", Chance(10, 8, 6), Riders(2, 3, 4, 10), Best([2, 3, 4, 10], 0, 19),
            Break(At(40), At(80), Strongest(1))),
        new("late break", Chance(10, 8, 6), Riders(2, 3, 4, 10), Best([2, 3, 4, 10], 0, 19),
            Break(At(80), At(99), Strongest(1))),
        new("attack series", Chance(20, 15, 10), Riders(3, 4, 10), Best([3, 4, 10], 0, 4),
            Series(Strongest(1))),
        EarlyRandomBreak,
        MiddleRandomBreak,
        LateRandomBreak,
    ];
}
