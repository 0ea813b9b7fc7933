namespace Musette.Game.Season;

/// <summary>Everything that the player decides before a stage. Nothing is stored before the launch.</summary>
public sealed class RaceDayPlan
{
    public const int minRiders = 5, maxRiders = RidersInLineUp;

    readonly HashSet<RiderItem> chosen = [];
    readonly Advice advice;
    IReadOnlyList<RiderItem> listed;

    public RaceDayPlan(SQLiteControl store, UserTeam user, int race, int stage)
    {
        var db = store.Db;
        UserData = user;
        fullRace = store.GetRace(db, race);
        todayStage = stage;
        currentDay = store.GetDay(user.gameID)[0];
        var riders = firstStage
            ? store.GetRiderData(db, user.TeamCode, free: true)
            : store.GetRaceRiders(db, user.TeamCode, race, all: false);
        squadList = [.. riders.OrderBy(rider => rider.Surname, StringComparer.InvariantCultureIgnoreCase)];
        listed = squadList;
        squadList.ForEach(rider => rider.EstimatedAverage = Readiness.Of(rider, currentDay) * rider.Average);
        advice = new(store, this);
        Crew = firstStage ? new(store) : null;
        bikeList = store.GetBikes(db);
        Bike = advice.Bike();
        Strategy = new(this, advice);
        Bonus = new(currentStageType, store.Tokens(db), store.Dice);
        Name(firstStage ? [] : squadList);
    }

    public UserTeam UserData { get; }
    public FullRaceItem fullRace { get; }
    public int todayStage { get; }
    public int currentDay { get; }
    public bool firstStage => todayStage == 1;
    public int currentStageType => fullRace.StageType(todayStage);
    public bool IsTimeTrial => currentStageType == StageTypes.TimeTrial;

    /// <summary>By surname: the free riders before the first stage, afterwards those in the race.</summary>
    public List<RiderItem> squadList { get; }

    /// <summary>The line-up, in the order in which the squad was listed when it was last changed.</summary>
    public List<RiderItem> riderList => [.. listed.Where(chosen.Contains)];

    public bool ridersOK => !firstStage || chosen.Count >= minRiders;

    /// <summary>Chosen once for the whole race: null on later stages.</summary>
    public RaceCrew? Crew { get; }

    public List<BikeItem> bikeList { get; }

    /// <summary>Null only for a club that has no bikes of its own.</summary>
    public BikeItem? Bike { get; set; }

    public TeamStrategy Strategy { get; }
    public BonusDraw Bonus { get; }

    public bool Rides(RiderItem rider) => chosen.Contains(rider);

    public void ListAs(IReadOnlyList<RiderItem> squad) => listed = squad;

    /// <summary>Takes a rider in or out. False when the line-up is full.</summary>
    public bool SelectRider(RiderItem rider)
    {
        if (!chosen.Remove(rider) && (chosen.Count == maxRiders || !chosen.Add(rider)))
            return false;
        Strategy.FollowLineUp();
        return true;
    }

    public void SuggestLineUp() => Name(advice.LineUp());

    public void ClearLineUp() => Name([]);

    void Name(List<RiderItem> riders)
    {
        chosen.Clear();
        chosen.UnionWith(riders);
        Strategy.FollowLineUp();
    }
}

/// <summary>What a rider can be expected to show on a day.</summary>
public static class Readiness
{
    const int HarmlessTiredness = 50;

    /// <summary>The factor on his rating.</summary>
    public static float Of(RiderItem rider, int day) =>
        Race.RiderFactors.Shape(rider.Status.Morale, rider.Status.FormOn(day), HarmlessTiredness + Tiredness(rider, day));

    /// <summary>The part of his tiredness that tells.</summary>
    public static int Tiredness(RiderItem rider, int day) => Math.Max(0, rider.Status.TirednessOn(day) - HarmlessTiredness);
}
