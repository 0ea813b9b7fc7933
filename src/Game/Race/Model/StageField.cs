namespace Musette.Game.Race;

/// <summary>All that is known about a stage before it starts: the road, who rides, with what, and how the race stands.</summary>
public sealed class StageField
{
    /// <summary>Those by which it was loaded, and by which it is raced if it is watched.</summary>
    public RaceRules Rules { get; init; } = RaceRules.Career;

    public required FullRaceItem fullRace { get; init; }

    /// <summary>Counts from 1.</summary>
    public int todayStage { get; init; } = 1;

    /// <summary>The career's save slot.</summary>
    public int gameID { get; init; }

    /// <summary>The player's club, whether it rides or not.</summary>
    public int MyTeam { get; init; }
    public int currentDay { get; init; }
    public required List<RaceItem> stageData { get; init; }
    public required StageBasicItem stageBasic { get; init; }
    public List<SpecialPoint> specialPoints { get; init; } = [];
    public required List<RaceTeamItem> teamList { get; init; }

    /// <summary>The player's riders have had their bonuses.</summary>
    public required List<RiderItem> riderList { get; init; }
    public List<StrategyItem> strategy { get; init; } = [];
    public Equipment MyEquipment { get; init; } = Equipment.Neutral;
    public StandingsSoFar Standings { get; init; } = StandingsSoFar.None;

    public int currentBlock => FormBlock.Of(currentDay);

    /// <summary>One of <see cref="StageTypes"/>.</summary>
    public int currentStageType => fullRace.StageType(todayStage);

    public static StageField Load(SQLiteControl store, int gameID, int myTeam, int race, int stage, RaceRules? rules = null)
    {
        rules ??= RaceRules.Career;
        var db = store.Db;
        var teams = store.GetRaceTeamData(db, race);
        var riders = store.GetRaceRiders(db, myTeam, race, all: true);
        var strategy = store.GetStrategy(db, race, stage);
        teams.ForEach(team => team.isPlayer = team.TeamCode == myTeam);

        var equipment = rules.UsesStrategy
            ? Equipment.Load(store, teams.Find(team => team.isPlayer), strategy.Find(row => row.TeamCode == myTeam))
            : Equipment.Neutral;
        foreach (var rider in riders.Where(rider => rider.TeamCode == myTeam))
        {
            foreach (var bonus in equipment.Bonuses)
                StageBonus.Apply(bonus, rider);
        }

        var earlier = store.GetRaceClasification(db, race).Where(result => rules.HasStandings && result.Stage < stage).ToList();
        if (rules.HasStandings && stage > 1 && earlier.Count == 0)
            store.Log.Write("Clasificacion no encontrada... ");
        return new()
        {
            Rules = rules,
            fullRace = store.GetRace(db, race),
            todayStage = stage,
            gameID = gameID,
            MyTeam = myTeam,
            currentDay = store.GetDay(gameID)[0],
            stageData = store.GetStageProfile(db, race, stage),
            stageBasic = store.GetStageBasicData(db, race, stage),
            specialPoints = store.GetStageSpecialPoints(db, race, stage),
            teamList = teams,
            riderList = riders,
            strategy = strategy,
            MyEquipment = equipment,
            Standings = new([.. earlier.Select(result => ResultText.Parse(result.Result))], riders, teams, myTeam),
        };
    }

    /// <summary>A rider who changed clubs during the race rides for one without a name.</summary>
    public RaceTeamItem Team(int teamCode) => teamList.Find(team => team.TeamCode == teamCode) ?? new() { TeamCode = teamCode };

    public RaceRoles RoleOf(int riderCode) => strategy.FindLast(row => row.RiderCode == riderCode)?.Role ?? RaceRoles.None;

    public Equipment EquipmentOf(RiderItem rider) => rider.TeamCode == MyTeam ? MyEquipment : Equipment.Neutral;

    /// <summary>The profile point under a rider; the last one for anybody past the line.</summary>
    public RaceItem PointAt(float metres) => stageData[Math.Min((int)(metres / RaceItem.MetresApart), stageData.Count - 1)];
}
