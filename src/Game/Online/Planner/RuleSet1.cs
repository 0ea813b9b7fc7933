namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A race of type 3, on a stage of type 1 or 4.</summary>
    static readonly Rule[] RuleSet1 =
    [
        new("Excel4", Chance(40, 30, 20).WithBonus, Riders(7), Best([5], 0, 2) | Best([8, 9], 0, 1),
            Hold(minutes: (12, 17), UpTo(10), Between(50, 60), Weakest(3)), Counted.PerTeam),
        new("Excel5", Chance(40, 30, 20).WithBonus, Riders(7), Best([5], 0, 2) | Best([8, 9], 0, 1),
            Hold(minutes: (8, 11), Around(30), Around(70), Weakest(3)), Counted.PerTeam),
        new("Excel6", Chance(40, 30, 20).WithBonus, Riders(1, 7, 10, 11), Best([5], 0, 2) | Best([8, 9], 0, 1),
            Hold(minutes: (2, 3), Around(70), Around(90), AtRandom(4)), Counted.PerTeam),
        new("Excel7", Chance(40, 30, 20).WithBonus, Riders(1, 7, 10, 11), Best([5], 0, 2) | Best([8, 9], 0, 1),
            Escape(Around(90), Around(100), Strongest(4)), Counted.PerTeam),
        new("Excel8", Chance(20).WithBonus, Riders(7), Best([5], 0, 9) | Best([8, 9], 0, 9),
            Hold(minutes: (15, 24), UpTo(10), Around(70), AtRandom(3)), Counted.PerTeam),
        new("Excel9", Chance(20).WithBonus, Riders(7, 11), Best([5], 0, 9) | Best([8, 9], 0, 9),
            Hold(minutes: (4, 5), Around(70), Around(90), StrongestOrAllButLast(3)), Counted.PerTeam),
        new("Excel10", Chance(20).WithBonus, Riders(1, 3, 7, 11), Best([5], 0, 9) | Best([8, 9], 0, 9),
            Escape(At(90), At(99), Strongest(5, orEven: 6)), Counted.PerTeam),
        new("Excel11", Chance(50).WithBonus, Riders(9), Best([8, 9], 0, 4),
            WatchRivals([8, 9], Around(60), Around(100))),

        new("leader", Chance(80).WithBonus, Riders(5, 6, 8, 9), AnyRank,
            Contest(TheStage, TheGeneral, ThePoints)),
        new("lead-outs", Chance(50).WithBonus, Riders(6), AnyRank,
            Appoint(LeadOuts)),
        new("guards", Chance(80, 70, 60), Riders(7, 11), AnyRank,
            AppointAtRandom(Guards)),
        new("other guards", Chance(20), Riders(7, 11), AnyRank,
            AppointAtRandom(Guards)),

        new("whole-stage random break", Chance(20, 16, 12), Riders(5, 6, 8, 9), Best([5], 3, 19) | Best([8, 9], 3, 19),
            Break(At(0), At(99), AtRandom(1))),
        new("random attack series", Chance(20, 16, 12), Riders(5, 6, 8, 9), Best([5], 0, 9) | Best([8, 9], 0, 9),
            Series(AtRandom(1))),
        new("outsider's break", Chance(2), Riders(5, 6, 8, 9), Worst([8, 9], 10) | Worst([5], 10),
            Break(At(5), At(99), AtRandom(1))),
        new("outsider's attack series", Chance(2), Riders(5, 6, 8, 9), Worst([8, 9], 10) | Worst([5], 10),
            Series(AtRandom(1))),
        new("early break", Chance(15, 12, 10), Riders(1, 10, 11), Listed(0, 14),
            Break(At(5), At(40), Strongest(1))),
        new("middle break", Chance(10, 8, 6), Riders(1, 3, 10, 11), Best([1, 3, 10, 11], 0, 19),
            Break(At(40), At(80), Strongest(1))),
        new("late break", Chance(10, 8, 6), Riders(1, 2, 3, 10, 11), Best([1, 2, 3, 10, 11], 0, 19),
            Break(At(80), At(99), Strongest(1))),
        new("attack series", Chance(20, 15, 10), Riders(1, 10, 11), Best([1, 10, 11], 0, 4),
            Series(Strongest(1))),
        EarlyRandomBreak,
        MiddleRandomBreak,
        LateRandomBreak,
    ];
}
