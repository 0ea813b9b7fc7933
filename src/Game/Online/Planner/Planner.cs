namespace Musette.Game.Online;

/// <summary>What the computer teams mean to do in a stage.</summary>
/// <param name="Orders">Each action followed by its stop, in the order in which the riders are to keep them.</param>
/// <param name="Strategies">One for each computer team.</param>
public sealed record StagePlan(List<AccionItem> Orders, List<EstrategiaItem> Strategies, List<string> Log);

/// <summary>
/// Plans an online road stage for the computer teams. Each team in turn runs through one of five sets of rules. A rule is a gate
/// (<see cref="Rule"/>) and what happens behind it: orders for a block of riders, a breakaway for one, or roles in the strategy.
/// </summary>
public static partial class Planner
{
    /// <param name="riders">
    /// All riders of the race, in the service's order. Those who have abandoned belong here too: they keep their rank and can be picked.
    /// </param>
    /// <param name="starters">The codes of those who ride this stage. Only they get orders.</param>
    /// <param name="stage">Counted from 1.</param>
    public static StagePlan Plan(
        IReadOnlyList<CyclistData> riders, IReadOnlySet<int> starters, CarreraItem race, int stage, float kilometres, Dice dice)
    {
        var (number, rules) = RuleSet(race.Tipo, race.StageType(stage));
        var planning = new Planning(riders, starters, race.Categoria, (int)kilometres, dice);
        foreach (var members in riders.Where(rider => rider.isBot == 1).GroupBy(rider => rider.Equipo))
        {
            var team = new Team(planning, members.Key, [.. members]);
            planning.Log($"TipoCarrera :{number}");
            foreach (var rule in rules)
                rule.Run(team);
            planning.Plan.Strategies.Add(team.Strategy);
        }
        return planning.Plan;
    }

    static (int Number, Rule[] Rules) RuleSet(int raceType, int? stageType) => (raceType, stageType) switch
    {
        (3, 1 or 4) => (1, RuleSet1),
        (3, _) => (2, RuleSet2),
        (_, 1 or 4) => (3, RuleSet3),
        (_, 2) => (4, RuleSet4),
        _ => (5, RuleSet5),
    };
}
