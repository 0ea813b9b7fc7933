namespace Musette.Game.Online;

public static partial class Planner
{
    /// <summary>Takes riders from a team's list one by one, so that a draw is made only when its rider is asked for.</summary>
    delegate IEnumerable<CyclistData> RiderPick(Planning stage, List<CyclistData> riders);

    static RiderPick Strongest(int most) => (_, riders) => riders.Take(most);

    static RiderPick Strongest(int most, int orEven) => (stage, riders) => riders.Take(stage.Dice.Between(most, orEven));

    /// <summary>Where the list has no more than that, its weakest rider is left out.</summary>
    static RiderPick StrongestButLast(int most) => (_, riders) => riders.SkipLast(1).Take(most);

    /// <summary>Where the list has fewer than that, its weakest rider is left out.</summary>
    static RiderPick StrongestOrAllButLast(int count) => (_, riders) => riders.Count >= count ? riders.Take(count) : riders.SkipLast(1);

    static RiderPick Weakest(int most) => (_, riders) => Enumerable.Reverse(riders).Take(most);

    /// <summary>They leave this list, and are not there for the team's later rules on it.</summary>
    static RiderPick AtRandom(int most) =>
        (stage, riders) => Enumerable.Range(0, Math.Min(most, riders.Count)).Select(_ => TakeOut(stage, riders));

    /// <summary>Leaves at least one in the list, and logs each draw.</summary>
    static RiderPick AtRandomButOne(int most) => (stage, riders) => Enumerable.Range(1, Math.Min(most, riders.Count - 1)).Select(number =>
    {
        var rider = TakeOut(stage, riders);
        stage.Log($"j: {number}");
        stage.Log($"Count: {riders.Count}");
        return rider;
    });

    /// <summary>One rider, and the weakest only if he is alone. He stays in the list.</summary>
    static RiderPick AnyButLast => (stage, riders) => [riders[stage.Dice.Below(Math.Max(1, riders.Count - 1))]];

    static CyclistData TakeOut(Planning stage, List<CyclistData> riders)
    {
        var place = stage.Dice.Below(riders.Count);
        var rider = riders[place];
        riders.RemoveAt(place);
        return rider;
    }
}
