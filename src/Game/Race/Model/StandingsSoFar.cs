namespace Musette.Game.Race;

/// <summary>A rider's line in a race's classification.</summary>
public sealed record ClasItem(int riderCode, int teamCode, int age, string nameString, string teamAbb, bool isPlayer)
{
    public const int OldestYoung = 23;

    public int time { get; set; }
    public int points { get; set; }
    public int mountainPoints { get; set; }

    /// <summary>The sum of the riders who finished ahead of him in each stage: it settles equal times.</summary>
    public int pointMeter { get; set; }

    /// <summary>His place overall, from 1.</summary>
    public int pos { get; set; }
    public bool isLead { get; set; }
    public bool isYoung { get; set; }
    public bool isPoints { get; set; }
    public bool isMount { get; set; }

    /// <summary>His totals after one more stage.</summary>
    public ClasItem After(StageFinisher stage) =>
        this with { time = time + stage.Seconds, points = points + stage.Points, mountainPoints = mountainPoints + stage.MountainPoints };
}

public enum Classification { General = 1, Young, Points, Mountain }

/// <summary>How a race stands before today's stage. Whoever has missed a stage, or is not at the start today, is out of it.</summary>
public sealed class StandingsSoFar
{
    public StandingsSoFar(IReadOnlyList<List<StageFinisher>> stages, List<RiderItem> riders, List<RaceTeamItem> teams, int myTeam)
        : this(stages.Aggregate(Starters(stages, riders, teams, myTeam), AddStage))
    {
    }

    /// <param name="lines">In the first stage's finishing order, which settles what is still a tie.</param>
    public StandingsSoFar(IEnumerable<ClasItem> lines)
    {
        globalClas = [.. lines.OrderBy(line => line.time).ThenBy(line => line.pointMeter)];
        HandOutJerseys();
    }

    public static StandingsSoFar None => new([], [], [], 0);

    /// <summary>In the order of the general classification; empty before the first stage.</summary>
    public List<ClasItem> globalClas { get; }

    public ClasItem? Of(int riderCode) => globalClas.Find(line => line.riderCode == riderCode);

    public List<ClasItem> Table(Classification classification) => [.. classification switch
    {
        Classification.Young => InFinalOrder(globalClas).Where(line => line.age <= ClasItem.OldestYoung),
        Classification.Points => globalClas.OrderByDescending(line => line.points),
        Classification.Mountain => Table(Classification.Points).OrderByDescending(line => line.mountainPoints).ThenBy(line => line.time),
        _ => globalClas,
    }];

    /// <summary>The general classification once the last stage is in. That stage's places settle no ties.</summary>
    public List<ClasItem> Final(IEnumerable<StageFinisher> lastStage) => [.. InFinalOrder(
        globalClas.Join(lastStage, line => line.riderCode, finisher => finisher.RiderCode, (line, finisher) => line.After(finisher)))];

    static IEnumerable<ClasItem> InFinalOrder(IEnumerable<ClasItem> lines) =>
        lines.OrderBy(line => line.time).ThenBy(line => line.pointMeter).ThenBy(line => line.age);

    static IEnumerable<ClasItem> Starters(
        IReadOnlyList<List<StageFinisher>> stages, List<RiderItem> riders, List<RaceTeamItem> teams, int myTeam) => stages.Take(1)
        .SelectMany(first => first)
        .Join(riders, finisher => finisher.RiderCode, rider => rider.RiderCode, (finisher, rider) => new ClasItem(
            rider.RiderCode, finisher.TeamCode, rider.Age, rider.ShortName,
            teams.Find(team => team.TeamCode == finisher.TeamCode)?.Abb ?? "", finisher.TeamCode == myTeam));

    static IEnumerable<ClasItem> AddStage(IEnumerable<ClasItem> lines, List<StageFinisher> stage) => lines.Join(
        stage.Index(),
        line => line.riderCode,
        placed => placed.Item.RiderCode,
        (line, placed) => line.After(placed.Item) with { pointMeter = line.pointMeter + placed.Index });

    void HandOutJerseys()
    {
        foreach (var (ahead, line) in globalClas.Index())
            line.pos = ahead + 1;
        globalClas.FirstOrDefault()?.isLead = true;
        Table(Classification.Young).FirstOrDefault()?.isYoung = true;
        Table(Classification.Points).FirstOrDefault()?.isPoints = true;
        Table(Classification.Mountain).FirstOrDefault()?.isMount = true;
    }
}
