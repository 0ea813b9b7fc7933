using Musette.Game.Race;

namespace Musette.Game.Online;

// The same order for several riders over the same stretch.
public static partial class Planner
{
    /// <summary>Names a rider's rivals. The runner keeps this order and does nothing about it.</summary>
    const Order Watch = (Order)4;

    delegate string OrderParameter(Planning stage, List<CyclistData> riders);

    /// <summary>Keep the head of the race at so many minutes.</summary>
    static RuleAction Hold((int Least, int Most) minutes, Kilometre start, Kilometre end, RiderPick who) =>
        Block(Order.Chase, (stage, _) => $"{stage.Dice.Between(minutes.Least, minutes.Most)}", start, end, who);

    static RuleAction Hold(int minutes, Kilometre start, Kilometre end, RiderPick who) =>
        Block(Order.Chase, (_, _) => $"{minutes}", start, end, who);

    /// <summary>Go with any attack, in whatever group.</summary>
    static RuleAction Escape(Kilometre start, Kilometre end, RiderPick who) => Block(Order.Escape, (_, _) => "0", start, end, who);

    static RuleAction PullFlatOut(Kilometre start, Kilometre end, RiderPick who) => Block(Order.Pull, (_, _) => "100", start, end, who);

    /// <summary>The strongest of the list is told the two best other riders of these specialities.</summary>
    static RuleAction WatchRivals(int[] specialities, Kilometre start, Kilometre end) =>
        Block(Watch, (stage, riders) => Rivals(stage.Rankings[Riders(specialities)], riders[0]), start, end, Strongest(1));

    /// <summary>A sprinter watches his rivals right to the line, and only if he has any.</summary>
    /// <param name="logsHowMany">The log's line ends in -1 for three or more of them, -2 for two and -3 for one.</param>
    static RuleAction SprinterWatchesRivals(bool logsHowMany) => (rule, team, riders) =>
    {
        var stage = team.Stage;
        var rivals = stage.Rankings[Riders(Cobbles, Classics)];
        var stretch = new Stretch(stage.Percent(60), stage.Length);
        if (rivals.Count > 0 && stage.Attach(riders[0], Watch, stretch, Rivals(rivals, riders[0]), stopParameter: ""))
            LogOrder(stage, riders[0], Watch, logsHowMany ? $"{rule.Name}-{Math.Max(1, 4 - rivals.Count)}" : rule.Name);
    };

    static RuleAction Block(Order order, OrderParameter parameter, Kilometre start, Kilometre end, RiderPick who) => (rule, team, riders) =>
    {
        var stage = team.Stage;
        var stretch = Stretch.Draw(stage, start, end);
        var text = parameter(stage, riders);
        foreach (var rider in who(stage, riders))
        {
            if (!stage.Attach(rider, order, stretch, text, stopParameter: text))
                continue;

            LogOrder(stage, rider, order, rule.Name);
            if (rule.Counted == Counted.PerRider)
                stage.Count(rule);
        }
    };

    static string Rivals(List<CyclistData> ranking, CyclistData rider) =>
        string.Concat(ranking.Where(other => other.Codigo != rider.Codigo).Take(2).Select(rival => $"{rival.Codigo}!"));

    static void LogOrder(Planning stage, CyclistData rider, Order order, string rule) =>
        stage.Log($"[Talde {rider.Equipo}]  [BOT {rider.Codigo}] {(int)order} agindua sortu da. {rule}");
}
