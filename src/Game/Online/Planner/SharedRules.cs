namespace Musette.Game.Online;

// What several sets have in common. These are properties because fields in different files are made in no fixed order.
public static partial class Planner
{
    static RankTest TopSprinter => Best([5], 0, 2) | Best([8, 9], 0, 0);
    static RankTest GoodSprinter => Best([5], 0, 19) | Best([8, 9], 0, 2);

    static Rule SprinterForTheGeneral =>
        new("general contender", Chance(40, 30, 20).WithBonus, Riders(5), TopSprinter, Contest(TheGeneral));

    static Rule StageContender => new("stage contender", Chance(80).WithBonus, Riders(5, 6, 8, 9), GoodSprinter, Contest(TheStage));

    static Rule EarlyBreak =>
        new("early break", Chance(15, 12, 10), Riders(4, 10, 11), Best([4, 10, 11], 0, 19), Break(At(5), At(40), Strongest(1)));

    static Rule MiddleBreak => new("middle break", Chance(10, 8, 6), Riders(3, 4, 10), AnyRank, Break(At(40), At(80), Strongest(1)));

    static Rule LateBreak => new("late break", Chance(10, 8, 6), Riders(2, 3, 4, 10), AnyRank, Break(At(80), At(99), Strongest(1)));

    static Rule EarlyRandomBreak =>
        new("early random break", Chance(5), Riders(1, 3, 4, 6, 7, 10, 11), AnyRank, Break(At(5), At(50), AtRandom(1)));

    static Rule MiddleRandomBreak =>
        new("middle random break", Chance(4), Riders(1, 3, 4, 6, 7, 10, 11), AnyRank, Break(At(50), At(80), AtRandom(1)));

    static Rule LateRandomBreak =>
        new("late random break", Chance(3), Riders(1, 2, 3, 10, 11), AnyRank, Break(At(80), At(99), AtRandom(1)));
}
