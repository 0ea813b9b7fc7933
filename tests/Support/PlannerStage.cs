using Musette.Game.Online;

namespace Musette.Tests.Support;

/// <summary>An online stage with just what the planner reads.</summary>
public sealed record PlannerStage(int RuleSet, float Kilometres, List<CyclistData> Riders, HashSet<int> Starters, int Category = 1)
{
    readonly CarreraItem race = new() { Tipo = RuleSet <= 2 ? 3 : 1, PerfilesPorEtapa = "13423" };

    /// <summary>Teams of eight with any rating and speciality, listed in no order. Every tenth rider has abandoned.</summary>
    public static PlannerStage Random(int ruleSet, int teams, Dice dice)
    {
        var riders = dice.Shuffled(Enumerable.Range(0, teams * 8).Select(index => new CyclistData
        {
            Codigo = index + 1, Equipo = index / 8 + 1, Media = dice.Between(60, 85), Especialidad = dice.Between(1, 11),
        }));
        var starters = riders.Select(rider => rider.Codigo).Where(code => code % 10 != 0);
        return new(ruleSet, dice.Between(20f, 260f), riders, [.. starters], dice.Between(1, 3));
    }

    // The race's stages are laid out so that the stage with a set's number gets that set.
    public StagePlan Plan(Dice dice) => Planner.Plan(Riders, Starters, race with { Categoria = Category }, RuleSet, Kilometres, dice);
}
