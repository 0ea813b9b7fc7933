namespace Musette.Game.Race;

/// <summary>How a club sees its chances. A level runs from 1, one of the three best of his role in the race, to 4.</summary>
public sealed class BotTeamData
{
    public const int Weak = 4;

    public int bestLeaderCode { get; init; }
    public int BestLeaderLevel { get; init; }
    public int BestSprinterLevel { get; init; }
    public int BestFreeLevel { get; init; }

    /// <summary>The rating of its best leader or sprinter.</summary>
    public int bestSPLevel { get; init; }

    /// <summary>By zone: the kilometre from which its domestiques are to work, or 0.</summary>
    public int[] GregoryKMs { get; } = new int[TeamPlans.LastZone + 1];

    public int WorstLevel => Math.Max(Math.Max(BestLeaderLevel, BestSprinterLevel), BestFreeLevel);
    public bool HasFavourite => BestLeaderLevel == 1 || BestSprinterLevel == 1;
    public bool HasOutsider => BestLeaderLevel == 2 || BestSprinterLevel == 2;
}

/// <summary>What the clubs have decided before the start.</summary>
public sealed class TeamPlans
{
    public const int LastZone = 5;

    /// <summary>The chance in a hundred that a club works in zones 1 to 5, by its rank; weaker clubs share the last column.</summary>
    static readonly int[][] ChanceToWork =
    [
        [30, 30, 30, 5, 5, 5, 5, 5],
        [30, 30, 30, 5, 5, 5, 5, 5],
        [30, 30, 30, 20, 20, 20, 20, 0],
        [50, 50, 30, 30, 30, 0, 0, 0],
        [50, 50, 30, 30, 30, 0, 0, 0],
    ];

    readonly Dictionary<int, BotTeamData> botTeams;
    readonly bool hasLastZone;

    public TeamPlans(IReadOnlyList<RaceRiderItem> riders, float lengthKm, RaceRules rules, Dice dice)
    {
        hasLastZone = !rules.EarlierTactics;
        var byRole = riders.OrderByDescending(rider => rider.Average).ToLookup(rider => rider.Role);
        botTeams = riders.Select(rider => rider.TeamCode).Distinct().ToDictionary(team => team, team => Assess(team, byRole));

        int Around(float km) => (int)MathF.Floor(km * dice.Between(0.9f, 1.1f));
        botZones = [Around(30), Around(lengthKm - 60), Around(lengthKm - 40), Around(lengthKm - 20), (int)MathF.Floor(lengthKm - 5)];

        foreach (var (rank, team) in botTeams.OrderByDescending(team => (team.Value.bestSPLevel, team.Key)).Index())
            PlanWork(team.Value, rank, dice);
    }

    /// <summary>The kilometres at which zones 1 to 5 begin.</summary>
    public List<int> botZones { get; }

    public BotTeamData Of(RaceRiderItem rider) => botTeams[rider.TeamCode];

    public int ZoneAt(float metres) =>
        botZones.FindIndex(mark => mark > (int)(metres / 1000)) is >= 0 and var zone ? zone : hasLastZone ? LastZone : 0;

    static BotTeamData Assess(int team, ILookup<RaceRoles, RaceRiderItem> byRole)
    {
        (int Ahead, RaceRiderItem? Rider) Best(RaceRoles role) =>
            byRole[role].Index().FirstOrDefault(ranked => ranked.Item.TeamCode == team);
        var leader = Best(RaceRoles.Leader);
        var sprinter = Best(RaceRoles.Sprinter);
        return new()
        {
            bestLeaderCode = leader.Rider?.RiderCode ?? 0,
            BestLeaderLevel = Level(leader.Ahead),
            BestSprinterLevel = Level(sprinter.Ahead),
            BestFreeLevel = Level(Best(RaceRoles.Free).Ahead),
            bestSPLevel = Math.Max(leader.Rider?.Average ?? 0, sprinter.Rider?.Average ?? 0),
        };
    }

    static int Level(int ridersAhead) => ridersAhead switch { < 3 => 1, < 5 => 2, < 10 => 3, _ => BotTeamData.Weak };

    void PlanWork(BotTeamData team, int rank, Dice dice)
    {
        for (var zone = 1; zone <= LastZone; zone++)
        {
            var chances = ChanceToWork[zone - 1];
            if (dice.Below(100) < chances[Math.Min(rank, chances.Length - 1)])
                team.GregoryKMs[zone] = botZones[zone - 1] + (zone < LastZone ? dice.Between(0, 1) : 0);
        }
    }
}
