/*
 * Checks what the plans of computer teams must keep to, whatever the stage. The field Planned
 * makes 300 plans once, from seeds alone, and the tests that loop over it share that list, so a
 * failure comes back on the next run. Three tests build a small plan of their own instead.
 * LuckyDice fixes the cap with its first draw and lets rare chances pass, and TeamsByRule reads
 * back from the log which teams a rule reached.
 */
using Musette.Game.Online;

namespace Musette.Tests.Online;

/// <summary>What holds for every plan, over random stages on which even the rare rules fire.</summary>
public sealed class PlannerTests
{
    /// <summary>
    /// The cap test passes over these four, but they still count among the 36 names it expects in
    /// the logs.
    /// </summary>
    static readonly string[] Uncounted = ["Excel11", "Excel38", "Excel62", "Excel86"];

    /// <summary>
    /// The cap changes only after five seeds, so each rule set meets both caps. Seed 7, for
    /// example, gives rule set 3, 8 teams and cap 2.
    /// </summary>
    static readonly List<(PlannerStage Stage, int Cap, StagePlan Plan)> Planned =
    [
        .. from seed in Enumerable.Range(0, 300)
           let stage = PlannerStage.Random(ruleSet: 1 + seed % 5, teams: 1 + seed % 22, new Dice(seed))
           let cap = 1 + seed / 5 % 2
           select (stage, cap, stage.Plan(new LuckyDice(seed, cap, oneIn: 2))),
    ];

    [Theory]
    [InlineData(3, 1, 1)]
    [InlineData(3, 4, 1)]
    [InlineData(3, 2, 2)]
    [InlineData(3, 3, 2)]
    [InlineData(1, 1, 3)]
    [InlineData(2, 4, 3)]
    [InlineData(1, 2, 4)]
    [InlineData(4, 3, 5)]
    public void The_race_and_the_stage_choose_the_rules_of_all_teams(int raceType, int stageType, int set)
    {
        // Stage 2 must take the middle digit; the table has no type 5, so the digits beside it
        // stand for no row.
        var race = new CarreraItem { Tipo = raceType, PerfilesPorEtapa = $"5{stageType}5" };

        var plan = Planner.Plan([new() { Equipo = 18 }, new() { Equipo = 3 }], new HashSet<int>(), race, stage: 2, 100, new Dice(1));

        Assert.Equal([$"TipoCarrera :{set}", $"TipoCarrera :{set}"], plan.Log.Where(line => line.StartsWith('T')));
    }

    [Fact]
    public void Without_computer_teams_nothing_is_planned_or_logged()
    {
        var plan = new PlannerStage(1, 100, [new() { Codigo = 1, Equipo = 19, Especialidad = 5 }], [1]).Plan(new Dice(1));

        Assert.Equal((0, 0, 0), (plan.Orders.Count, plan.Strategies.Count, plan.Log.Count));
    }

    [Fact]
    public void Every_action_is_followed_by_its_stop_before_the_line()
    {
        foreach (var (stage, _, plan) in Planned)
            foreach (var pair in plan.Orders.Chunk(2))
            {
                var (action, stop) = (pair[0], pair[1]);
                // In rule sets 3 and 4 order 4 lasts to the line: its stop has an empty text and
                // may fall on the last whole kilometre, 180 of 180.6, where other actions end by
                // 179.
                var toTheLine = action.Orden == 4 && stage.RuleSet is 3 or 4;
                var text = action.Orden == 1 ? "0" : toTheLine ? "" : action.ParametroOrden;

                Assert.Contains(action.Orden, new[] { 1, 4, 6, 10, 13 });
                Assert.Equal(action with { Orden = 0, KmInicio = action.KmFin, ParametroOrden = text }, stop);
                Assert.InRange(action.KmFin, 0, (int)stage.Kilometres - (toTheLine ? 0 : 1));
            }
    }

    [Fact]
    public void Each_computer_team_plans_once_and_only_for_its_own_riders()
    {
        foreach (var (stage, _, plan) in Planned)
        {
            var teamOf = stage.Riders.Where(rider => rider.Equipo <= 18).ToDictionary(rider => rider.Codigo, rider => rider.Equipo);

            // The order counts too: one strategy for each team, as the teams first turn up among
            // the riders.
            Assert.Equal(teamOf.Values.Distinct(), plan.Strategies.Select(strategy => strategy.CodigoEquipo));
            Assert.All(plan.Orders, order => Assert.Equal(teamOf[order.CodigoCiclista], order.CodigoEquipo));
            foreach (var strategy in plan.Strategies)
                Assert.All(strategy.Roles(), role => Assert.Equal(teamOf[role.Rider], strategy.CodigoEquipo));
        }
    }

    [Fact]
    public void No_counted_rule_reaches_more_teams_than_the_cap()
    {
        foreach (var (_, cap, plan) in Planned)
            foreach (var teams in plan.TeamsByRule().Where(rule => !Uncounted.Contains(rule.Key)))
                Assert.InRange(teams.Distinct().Count(), 1, cap);

        // All the rules that have a name in the log were among them.
        Assert.Equal(36, Planned.SelectMany(planned => planned.Plan.TeamsByRule()).DistinctBy(rule => rule.Key).Count());
    }

    [Fact]
    public void Riders_who_have_abandoned_are_only_logged()
    {
        foreach (var (stage, _, plan) in Planned)
        {
            var gone = stage.Riders.Select(rider => rider.Codigo).Except(stage.Starters);

            Assert.All(plan.Orders, order => Assert.Contains(order.CodigoCiclista, stage.Starters));
            Assert.Empty(Failures(plan).Except(gone.Select(code => $"[BOT] ERROREA {code} txirrindularia ez da topatu.")));
        }
        // Without a single failure in the 300 plans the check above would prove nothing.
        Assert.NotEmpty(Planned.SelectMany(planned => Failures(planned.Plan)));

        static IEnumerable<string> Failures(StagePlan plan) => plan.Log.Where(line => line.Contains("ERROREA"));
    }

    [Fact]
    public void Nothing_is_kept_from_one_stage_to_the_next()
    {
        var stage = PlannerStage.Random(ruleSet: 4, teams: 20, new Dice(1));

        // Both plans use the same stage object and equal seeds, so whatever the first left behind
        // could show as a difference.
        var (first, second) = (stage.Plan(new Dice(2)), stage.Plan(new Dice(2)));

        Assert.Equal(first.Orders, second.Orders);
        Assert.Equal(first.Strategies, second.Strategies);
    }
}
