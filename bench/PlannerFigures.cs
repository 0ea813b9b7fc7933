using Musette.Game.Online;

namespace Musette.Bench;

/// <summary>Eighteen computer teams plan a stage beside two managers' teams, under each set of rules.</summary>
public class PlannerFigures
{
    readonly Dice dice = new(1);
    PlannerStage stage = null!;

    [Params(1, 2, 3, 4, 5)]
    public int RuleSet { get; set; }

    [GlobalSetup]
    public void Prepare() => stage = PlannerStage.Random(RuleSet, teams: 20, dice);

    [Benchmark, AtMost(1)]
    public StagePlan PlanStage() => stage.Plan(dice);
}
