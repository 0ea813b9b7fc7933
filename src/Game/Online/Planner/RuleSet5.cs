namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A race of any other type than 3, on a stage of any other type than 1, 2 and 4.</summary>
    static readonly Rule[] RuleSet5 =
    [
        new("Excel99", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], 0, 0),
            Hold(minutes: (15, 24), UpTo(1), Around(50), Weakest(3)), Counted.PerRider) { LogsCounter = true },
        new("Excel100", Chance(80, 60, 50), Riders(TimeTrial, Climber, Domestique, Rouleur), Best([GrandTours, ShortTours], 0, 0),
            Hold(minutes: (8, 16), Around(50), Around(90), AtRandomButOne(2)), Counted.PerRider),
        new("Excel101", Chance(80, 60, 50), Riders(Climber, Domestique), Best([GrandTours, ShortTours], 0, 0),
            Hold(minutes: 2, Around(90), Around(100), StrongestButLast(2)), Counted.PerRider),
        new("Excel102", Chance(10, 8, 6), Riders(GrandTours, ShortTours, Climber, Domestique),
            Best([GrandTours, ShortTours, Climber], 0, 2),
            PullFlatOut(At(95), At(100), Strongest(3)), Counted.PerRider),
        new("guards", Chance(40, 30, 20), Everybody, Best([GrandTours, ShortTours], 0, 2),
            Appoint(Guards), Counted.PerTeam),
        new("Excel104", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Escape(Around(80), Around(99), Weakest(4)), Counted.PerRider),

        SprinterForTheGeneral,
        StageContender,

        new("random break", Chance(15, 10, 5), Riders(Climber, Domestique, Cobbles, Classics, Attacker, Rouleur),
            Best([Climber, Domestique, Cobbles, Classics, Attacker, Rouleur], 0, 19),
            Break(At(5), At(60), AtRandom(1))),
        EarlyBreak,
        MiddleBreak,
        LateBreak,
        new("attack series", Chance(20, 15, 10), Riders(GrandTours, ShortTours, Climber, Attacker),
            Best([ShortTours, Climber, Attacker], 0, 9),
            Series(Strongest(1))),
        new("first-half random break", Chance(5), AllBut(Cobbles, Classics), AnyRank,
            Break(UpTo(1), Around(50), AtRandom(1))),
        new("third-quarter random break", Chance(4), AllBut(Cobbles, Classics), AnyRank,
            Break(Around(50), Around(75), AtRandom(1))),
        new("late random break", Chance(2), AllBut(Cobbles, Classics), AnyRank,
            Break(Around(75), Around(90), AtRandom(1))),
        new("final random break", Chance(6, 4, 2), AllBut(Cobbles, Classics), AnyRank,
            Break(Around(90), Around(100), AtRandom(1))),
    ];
}
