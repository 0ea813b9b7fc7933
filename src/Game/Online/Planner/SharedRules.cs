/*
 * Supplies rider tests and ready-made rules that the rule sets place in their own lists. Each read
 * builds a new object, so two sets don't share an instance. A set inserts a rule at the place
 * where it is to act, and for roles that place matters, because a later rule can overwrite an
 * earlier one's choice. Changing a rule here changes it in each set that lists it.
 */
namespace Musette.Game.Online;

// What several sets have in common. These are properties because fields in different files are made in no fixed order.
public static partial class Planner
{
    static RankTest TopSprinter => Best([Sprinter], 0, 2) | Best([Cobbles, Classics], 0, 0);
    /// <summary>
    /// Wider than TopSprinter on both sides, so a rider who passes that test by rank passes this
    /// one too.
    /// </summary>
    static RankTest GoodSprinter => Best([Sprinter], 0, 19) | Best([Cobbles, Classics], 0, 2);

    static Rule SprinterForTheGeneral =>
        new("general contender", Chance(40, 30, 20).WithBonus, Riders(Sprinter), TopSprinter, Contest(TheGeneral));

    static Rule StageContender =>
        new("stage contender", Chance(80).WithBonus, Riders(Sprinter, LeadOut, Cobbles, Classics), GoodSprinter, Contest(TheStage));

    static Rule EarlyBreak =>
        new("early break", Chance(15, 12, 10), Riders(Climber, Attacker, Rouleur), Best([Climber, Attacker, Rouleur], 0, 19),
            Break(At(5), At(40), Strongest(1)));

    static Rule MiddleBreak =>
        new("middle break", Chance(10, 8, 6), Riders(ShortTours, Climber, Attacker), AnyRank, Break(At(40), At(80), Strongest(1)));

    static Rule LateBreak =>
        new("late break", Chance(10, 8, 6), Riders(GrandTours, ShortTours, Climber, Attacker), AnyRank,
            Break(At(80), At(99), Strongest(1)));

    static Rule EarlyRandomBreak =>
        new("early random break", Chance(5), AllBut(GrandTours, Sprinter, Cobbles, Classics), AnyRank, Break(At(5), At(50), AtRandom(1)));

    static Rule MiddleRandomBreak =>
        new("middle random break", Chance(4), AllBut(GrandTours, Sprinter, Cobbles, Classics), AnyRank, Break(At(50), At(80), AtRandom(1)));

    static Rule LateRandomBreak =>
        new("late random break", Chance(3), Riders(TimeTrial, GrandTours, ShortTours, Attacker, Rouleur), AnyRank,
            Break(At(80), At(99), AtRandom(1)));
}
