namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>A race of any other type than 3, on a stage of type 1 or 4.</summary>
    static readonly Rule[] RuleSet3 =
    [
        new("Excel55", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], 0, 0) | Listed(0, 0),
            Hold(minutes: (8, 11), UpTo(1), Around(50), Weakest(3)), Counted.PerTeam),
        new("Excel56", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], 0, 0) | Listed(0, 0),
            Hold(minutes: (3, 4), Around(50), Around(90), AtRandom(3)), Counted.PerTeam),
        new("Excel57", Chance(80, 60, 50), Riders(TimeTrial, Domestique, Rouleur), Best([GrandTours, ShortTours], 0, 0),
            Hold(minutes: 2, Around(30), Around(70), Strongest(3)), Counted.PerTeam) { Waiver = Listed(0, 0) },
        new("Excel58", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Hold(minutes: (12, 17), UpTo(1), Around(60), Weakest(3)), Counted.PerTeam),
        new("Excel59", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Hold(minutes: (4, 5), Around(60), Around(80), AtRandom(4)), Counted.PerTeam),
        new("Excel60", Chance(40, 30, 20).WithBonus, Riders(Domestique, Rouleur), TopSprinter,
            Escape(Around(80), Around(99), Strongest(4)), Counted.PerTeam),

        new("stage contender", Chance(40, 30, 20).WithBonus, Riders(Sprinter), TopSprinter,
            Contest(TheStage)),
        new("Excel62", Chance(50), Riders(Sprinter), TopSprinter,
            SprinterWatchesRivals(logsHowMany: true)),
        new("general and points contender", Chance(80).WithBonus, Riders(Sprinter, LeadOut, Cobbles, Classics), GoodSprinter,
            Contest(TheGeneral, ThePoints)),
        new("lead-outs", Chance(40), Riders(LeadOut), Best([Sprinter], 0, 9),
            Appoint(LeadOuts)),
        new("guards", Chance(80, 70, 60), Riders(Domestique, Rouleur), Best([ShortTours], 0, 4) | Best([GrandTours], 0, 4),
            Appoint(Guards)),

        new("opening break", Chance(15, 10, 5), Riders(Domestique, Attacker, Rouleur),
            Worst([GrandTours, ShortTours], 10) | Worst([Sprinter], 3),
            Break(At(5), At(20), AtRandom(1))),
        new("outsider's attack series", Chance(15, 10, 5), Riders(TimeTrial, Rouleur),
            Worst([Sprinter], 10) | Worst([GrandTours, ShortTours], 5),
            Series(AtRandom(1))),
        new("long random break", Chance(20, 16, 12), Riders(Sprinter, LeadOut, Cobbles, Classics),
            Best([Sprinter], 3, 19) | Best([Cobbles, Classics], 1, 19),
            Break(At(5), At(99), AtRandom(1))),
        new("long random attack series", Chance(20, 16, 12), Riders(Sprinter, LeadOut, Cobbles, Classics),
            Best([Sprinter], 3, 19) | Best([Cobbles, Classics], 1, 19),
            Series(AtRandom(1))),
        new("leader's late break", Chance(20, 16, 12), Riders(TimeTrial, GrandTours, ShortTours, Attacker, Rouleur),
            Best([TimeTrial, GrandTours, ShortTours, Attacker, Rouleur], 0, 19),
            Break(At(80), At(99), Strongest(1))),
        new("leader's attack series", Chance(20, 15, 10), Riders(TimeTrial, GrandTours, ShortTours, Attacker, Rouleur),
            Best([TimeTrial, GrandTours, ShortTours, Attacker, Rouleur], 0, 4),
            Series(Strongest(1))),
        new("early random break", Chance(5), Riders(TimeTrial, Climber, LeadOut, Domestique, Attacker, Rouleur), AnyRank,
            Break(At(5), At(50), AtRandom(1))),
        new("middle random break", Chance(4), Riders(TimeTrial, Climber, LeadOut, Domestique, Attacker, Rouleur), AnyRank,
            Break(At(50), At(80), AtRandom(1))),
        LateRandomBreak,
    ];
}
