using Musette.Game.Race;

namespace Musette.Game.Season;

/// <summary>What a sports director would propose: whom to take, on which bike, and who rides for whom.</summary>
public sealed class Advice(SQLiteControl store, RaceDayPlan plan)
{
    const int FlatOutInATour = 3, FreeRiders = 2;

    // By stage type, from 1: the shares that decide a simulated stage, the greatest first. Of those who arrive together in the
    // flat, the fastest win, so that sprinting counts for more there than for the pace alone.
    static readonly (int Ability, float Weight)[][] Demands =
    [
        [
            (Ability.Flat, 0.3f), (Ability.HighMountain, 0.25f), (Ability.Endurance, 0.11f), (Ability.MidMountain, 0.07f),
            (Ability.Descending, 0.05f), (Ability.Recovery, 0.03f), (Ability.Cobbles, 0.02f),
        ],
        [
            (Ability.HighMountain, 0.41f), (Ability.Descending, 0.11f), (Ability.MidMountain, 0.1f), (Ability.Endurance, 0.08f),
            (Ability.Recovery, 0.07f), (Ability.Flat, 0.07f),
        ],
        [(Ability.Cobbles, 0.44f), (Ability.Flat, 0.27f), (Ability.Endurance, 0.09f), (Ability.Descending, 0.05f)],
        [(Ability.Sprint, 0.4f), (Ability.Flat, 0.3f), (Ability.Descending, 0.2f), (Ability.Endurance, 0.1f)],
        [(Ability.TimeTrial, 0.55f), (Ability.Flat, 0.22f), (Ability.Endurance, 0.09f), (Ability.Cobbles, 0.04f)],
    ];

    readonly FullRaceItem race = plan.fullRace;

    // The plan's own riders, in the order of the general classification.
    List<RiderItem> Overall => field ??= plan.firstStage ? [] : Classified();

    IEnumerable<int> RaceStageTypes => Enumerable.Range(1, race.Stages).Select(race.StageType);

    /// <summary>The three abilities that count most on a stage of that type, the most telling first.</summary>
    public static IEnumerable<int> Deciding(int stageType) => Demands[stageType - 1].Take(3).Select(demand => demand.Ability);

    /// <summary>
    /// The best rider for each kind of stage in the race and the fastest for its flat ones, then the best for the race as a whole.
    /// </summary>
    public List<RiderItem> LineUp()
    {
        var specialists = RaceStageTypes.Distinct()
            .SelectMany(type => plan.squadList.OrderByDescending(rider => Strength(rider, type)).Take(1));
        var sprinter = plan.squadList.OrderByDescending(rider => rider.Stats.Sprint).Take(RaceStageTypes.Contains(StageTypes.Flat) ? 1 : 0);
        return [.. specialists.Union(sprinter).Union(plan.squadList.OrderByDescending(StrengthInRace)).Take(RidersToSpare())];
    }

    public BikeItem? Bike() => plan.bikeList.MaxBy(bike => Worth(plan.currentStageType, ability => bike.RatingIn(ability)));

    public void Instruct(TeamStrategy strategy)
    {
        if (plan.riderList.Count == 0)
            return;
        var leader = Overall.FirstOrDefault() ?? plan.riderList.MaxBy(StrengthInRace)!;
        if (plan.IsTimeTrial)
        {
            SendFlatOut(strategy, leader);
            return;
        }
        HandOutRoles(strategy, leader);
        GiveOrders(strategy);
    }

    // Nobody saves himself when there is no tomorrow.
    void SendFlatOut(TeamStrategy strategy, RiderItem leader)
    {
        var count = plan.todayStage == race.Stages ? RaceDayPlan.maxRiders : FlatOutInATour;
        foreach (var rider in plan.riderList.OrderByDescending(StrengthToday).Prepend(leader).Distinct().Take(count))
            strategy.SelectRole(rider, RaceRoles.FlatOut);
    }

    void HandOutRoles(TeamStrategy strategy, RiderItem leader)
    {
        void Give(RaceRoles role, IEnumerable<RiderItem> riders) => riders.ToList().ForEach(rider => strategy.SelectRole(rider, role));
        IEnumerable<RiderItem> Willing(RaceRoles role) => strategy.WithoutRole.Where(rider => plan.SatisfactionWith(rider, role) >= 0);

        var isFlat = plan.currentStageType == StageTypes.Flat;
        var fastest = plan.riderList.MaxBy(rider => rider.Stats.Sprint)!;
        if (isFlat && race.Stages == 1 && leader == fastest && plan.riderList.Count > 1)
            leader = plan.riderList.Where(rider => rider != fastest).MaxBy(StrengthInRace)!;
        Give(RaceRoles.Leader, [leader]);
        if (fastest != leader && (isFlat || fastest.Spec == Speciality.Sprinter))
            Give(RaceRoles.Sprinter, [fastest]);
        if (isFlat && fastest != leader)
            Give(RaceRoles.Launcher, Willing(RaceRoles.Launcher).OrderByDescending(StrengthToday).Take(2));

        // Whoever would resent fetching bottles rides free, and so do the day's strongest.
        Give(RaceRoles.Free, strategy.WithoutRole.Except(Willing(RaceRoles.Domestique)));
        var strongest = strategy.WithoutRole.OrderByDescending(StrengthToday);
        Give(RaceRoles.Free, strongest.Take(FreeRiders - strategy.Holders(RaceRoles.Free).Count));
        Give(RaceRoles.Domestique, strategy.WithoutRole);
    }

    void GiveOrders(TeamStrategy strategy)
    {
        void Give(StageOrder order, RaceRoles role, Func<RiderItem, float> merit)
        {
            if (strategy.Holders(role).MaxBy(merit) is { } rider)
                strategy.Switch(rider, order);
        }

        Give(StageOrder.Points, RaceRoles.Sprinter, StrengthToday);
        Give(StageOrder.Escapes, RaceRoles.Free, rider => rider.Stats.Resistencia);
        if (plan.currentStageType is StageTypes.MidMountain or StageTypes.HighMountain)
            Give(StageOrder.Mountain, RaceRoles.Free, rider => rider.Stats.AltaMontana);
        if (plan.currentStageType != StageTypes.Flat)
            Give(StageOrder.Attacks, RaceRoles.Leader, StrengthToday);
    }

    // A small squad sends fewer, if that lets it start in another race that it has entered for these days.
    int RidersToSpare()
    {
        bool IsStillToStart(FullRaceItem other) =>
            other.StartDate <= race.EndDate
            && (other.StartDate > race.StartDate || (other.StartDate == race.StartDate && other.Category < race.Category));
        var isNeededElsewhere = store.GetRaces(store.Db).Exists(other => other.IsEntered && IsStillToStart(other));
        var spare = plan.squadList.Count - (isNeededElsewhere ? RaceRequirements.FewestRiders : 0);
        return spare is >= RaceDayPlan.minRiders and < RaceDayPlan.maxRiders ? spare : RaceDayPlan.maxRiders;
    }

    List<RiderItem> Classified()
    {
        var stages = store.GetRaceClasification(store.Db, race.RaceCode).ConvertAll(stage => ResultText.Parse(stage.Result));
        var standings = new StandingsSoFar(stages, plan.squadList, [], plan.UserData.TeamCode);

        // Minutes count, but seconds won in a bunch sprint don't make a leader.
        return
        [
            .. plan.squadList.Where(rider => standings.Of(rider.RiderCode) is not null)
                .OrderBy(rider => (standings.Of(rider.RiderCode)!.time - standings.globalClas[0].time) / 60)
                .ThenByDescending(StrengthInRace),
        ];
    }

    float StrengthInRace(RiderItem rider) => RaceStageTypes.Sum(type => Strength(rider, type) * ShareInOverall(type));

    float StrengthToday(RiderItem rider) => Strength(rider, plan.currentStageType);

    float Strength(RiderItem rider, int stageType) =>
        Worth(stageType, ability => rider.Stats[ability]) * Readiness.Of(rider, plan.currentDay) * (0.9f + rider.Status.Condition / 1000);

    // Tours are won uphill and against the clock.
    static float ShareInOverall(int stageType) => stageType switch { StageTypes.Flat => 1, StageTypes.HighMountain => 4, _ => 2 };

    static float Worth(int stageType, Func<int, float> rating) =>
        Demands[stageType - 1].Sum(demand => demand.Weight * rating(demand.Ability));
}
