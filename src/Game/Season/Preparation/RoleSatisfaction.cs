namespace Musette.Game.Season;

/// <summary>How a rider takes the role that he is given in a stage, considering the one in his contract.</summary>
public static class RoleSatisfaction
{
    // Down, by contract: domestique, grand-tour leader, short-tour leader, sprinter, free rider.
    // Across, in the race: leader, sprinter, domestique, free rider, launcher.
    static readonly float[][] OneDay =
    [
        [1, -0.5f, 0, 0.5f, 0],
        [0.5f, -1, -1, 0, -1],
        [0.5f, -1, -1, 0, -1],
        [0.5f, 1, -1, 0, -0.5f],
        [1, -0.5f, -1, 0, -1],
    ];

    static readonly float[][] GrandTour =
    [
        [1, -0.5f, 0, 0.5f, 0],
        [1, -1, -1, -0.5f, -1],
        [1, -0.5f, -0.5f, 0, -0.5f],
        [0, 1, -1, 0, -0.5f],
        [1, -0.5f, -1, 0, -1],
    ];

    static readonly float[][] ShortTour =
    [
        [1, -0.5f, 0, 0.5f, 0],
        [1, -1, -1, 0, -1],
        [1, -0.5f, -1, -0.5f, -1],
        [0, 1, -1, 0, -0.5f],
        [1, -0.5f, -1, 0, -1],
    ];

    /// <summary>A lieutenant takes any role as it comes, and a rider without a contract role feels as a domestique does.</summary>
    public static float Change(int stages, ContractRole contractRole, RaceRoles raceRole) =>
        (stages switch { <= 1 => OneDay, GrandTours.Stages => GrandTour, _ => ShortTour })
        .ElementAtOrDefault(contractRole == ContractRole.None ? 0 : (int)contractRole - 1)?.ElementAtOrDefault((int)raceRole - 1) ?? 0;

    extension(RaceDayPlan plan)
    {
        public float SatisfactionWith(RiderItem rider, RaceRoles raceRole) => Change(plan.fullRace.Stages, rider.Contract.Role, raceRole);
    }
}
