using Musette.Game.Race;

namespace Musette.Game.Online;

// One rider tries to get away: by going with any attack over a stretch, or by attacks of his own.
public static partial class Planner
{
    /// <summary>A coin decides between the two ways.</summary>
    static RuleAction Break(Kilometre start, Kilometre end, RiderPick who) => (_, team, riders) =>
    {
        var stage = team.Stage;
        var stretch = Stretch.Draw(stage, start, end);
        var rider = who(stage, riders).Single();
        if (stage.Dice.Between(0, 1) == 1)
            stage.Attach(rider, Order.Escape, stretch, "0", stopParameter: "0");
        else
            AttachSeries(stage, rider, stretch.End);
    };

    /// <summary>Attacks of his own, spread over the whole stage.</summary>
    /// <param name="findsRiderFirst">Nothing is drawn for a rider who is out of the race.</param>
    static RuleAction Series(RiderPick who, bool findsRiderFirst = false) => (_, team, riders) =>
    {
        var stage = team.Stage;
        var rider = who(stage, riders).Single();
        if (!findsRiderFirst || stage.Find(rider))
            AttachSeries(stage, rider, Stretch.Draw(stage, At(0), At(99)).End);
    };

    // The road from the start to the end is cut into one to three parts, and he attacks in each but the last.
    static void AttachSeries(Planning stage, CyclistData rider, int end)
    {
        var parts = stage.Dice.Between(1, 3);
        var length = end / parts;
        for (var part = 1; part < parts; part++)
            stage.Attach(rider, Order.AttackOrdered, new(length * (part - 1), length * part), $"{parts - part}!0", stopParameter: "0");
    }
}
