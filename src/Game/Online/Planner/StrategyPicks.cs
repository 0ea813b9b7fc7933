namespace Musette.Game.Online;

// Roles in the team's strategy. A later rule overwrites only those that it has riders for.
public static partial class Planner
{
    delegate void RoleField(EstrategiaItem strategy, int rider);

    static RoleField TheStage => (strategy, rider) => strategy.DisputarEtapa = rider;
    static RoleField TheGeneral => (strategy, rider) => strategy.DisputarGeneral = rider;
    static RoleField ThePoints => (strategy, rider) => strategy.PuntosReg = rider;

    static RoleField[] Guards =>
    [
        (strategy, rider) => strategy.ProtegerLider1 = rider,
        (strategy, rider) => strategy.ProtegerLider2 = rider,
        (strategy, rider) => strategy.ProtegerLider3 = rider,
    ];

    static RoleField[] LeadOuts =>
    [
        (strategy, rider) => strategy.LanzarSprint1 = rider,
        (strategy, rider) => strategy.LanzarSprint2 = rider,
        (strategy, rider) => strategy.LanzarSprint3 = rider,
    ];

    /// <summary>The first of the list rides for all of these.</summary>
    static RuleAction Contest(params RoleField[] prizes) => (_, team, riders) =>
    {
        foreach (var name in prizes)
            name(team.Strategy, riders[0].Codigo);
    };

    /// <summary>The first of the list get one role each.</summary>
    static RuleAction Appoint(RoleField[] roles) => (_, team, riders) =>
    {
        foreach (var (name, rider) in roles.Zip(riders))
            name(team.Strategy, rider.Codigo);
    };

    /// <summary>Only the first leaves the list, so the second and the third may be the same rider.</summary>
    static RuleAction AppointAtRandom(RoleField[] roles) => (_, team, riders) =>
    {
        roles[0](team.Strategy, TakeOut(team.Stage, riders).Codigo);
        foreach (var name in roles.Take(riders.Count).Skip(1))
            name(team.Strategy, team.Stage.Dice.Pick(riders).Codigo);
    };
}
