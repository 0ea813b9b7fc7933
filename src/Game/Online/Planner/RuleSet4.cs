namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A race of any other type than 3, on a stage of type 2.</summary>
    static readonly Rule[] RuleSet4 =
    [
        new("Excel77", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], Absent, 5) | Listed(0, 0),
            Hold(minutes: (8, 11), UpTo(1), Around(50), Weakest(3)), Counted.PerTeam),
        new("Excel78", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], Absent, 5) | Listed(0, 0),
            Hold(minutes: (4, 10), Around(50), Around(90), AtRandom(3)), Counted.PerRider),
        new("Excel79", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], Absent, 5) | Listed(0, 0),
            Hold(minutes: 2, Around(90), Around(100), Strongest(3)), Counted.PerTeam),
        new("Excel80", Chance(10, 8, 6), Riders(GrandTours, ShortTours, Climber, Domestique),
            Best([GrandTours, ShortTours, Climber], 0, 2) | Listed(0, 0),
            PullFlatOut(At(95), At(100), Strongest(3)), Counted.PerTeam),
        new("Excel81", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Hold(minutes: (12, 17), UpTo(1), Around(60), Weakest(3)), Counted.PerTeam),
        new("Excel82", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Hold(minutes: (4, 5), Around(60), Around(80), AtRandom(4)), Counted.PerTeam),
        new("Excel83", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Escape(Around(80), Around(99), Weakest(4)), Counted.PerTeam),

        new("guards", Chance(40, 30, 20).WithBonus, Everybody, Best([GrandTours, ShortTours], 0, 2),
            Appoint(Guards)),
        SprinterForTheGeneral,
        new("Excel86", Chance(50), Riders(Sprinter), TopSprinter,
            SprinterWatchesRivals(logsHowMany: false)),
        StageContender,
        new("lead-outs", Chance(40).WithBonus, Riders(LeadOut), Best([Sprinter], 0, 9),
            Appoint(LeadOuts)),

        new("first-half break", Chance(15, 10, 5), Riders(Climber, Domestique, Cobbles, Classics, Attacker, Rouleur),
            Best([Climber, Domestique, Cobbles, Classics, Attacker, Rouleur], 1, 19),
            Break(At(5), At(60), AnyButLast)),
        EarlyBreak,
        MiddleBreak,
        LateBreak,
        new("attack series", Chance(20, 15, 10), Riders(GrandTours, ShortTours, Climber, Attacker),
            Best([ShortTours, Climber, Attacker], 0, 9),
            Series(Strongest(1), findsRiderFirst: true)),
        new("early random break", Chance(5), AllBut(GrandTours, ShortTours, Cobbles, Classics), AnyRank,
            Break(At(5), At(50), AtRandom(1))),
        new("second early random break", Chance(4), AllBut(Cobbles, Classics), AnyRank,
            Break(At(5), At(50), AtRandom(1))),
        new("third early random break", Chance(3), Riders(TimeTrial, GrandTours, ShortTours, Attacker, Rouleur), AnyRank,
            Break(At(5), At(50), AtRandom(1))),
    ];
}
