namespace Musette.Game.Race;

public enum RaceStatus
{
    BeforeStart = -1,
    Racing = 1,
    Finished = 2,

    /// <summary>The race waits for the player to say who contests a sprint, a climb or the finish.</summary>
    Halted = 200,

    /// <summary>It stands still while one group's figures race for that line, on a road of their own.</summary>
    InZone = 201,
}

/// <summary>
/// A stage raced in real time. Call <see cref="Step"/> every <see cref="StepSeconds"/>; once a second the race ticks on by
/// ten, twenty or thirty seconds. How sprints, climbs and the finish are decided is up to each simulator.
/// </summary>
public abstract class RaceCore
{
    public const float StepSeconds = Clock.FixedStep;
    public const int StepsPerTick = 50;

    /// <summary>Seconds of the race in one tick.</summary>
    public const int x1 = 10, x2 = 20, x3 = 30;

    /// <summary>What a kilometre costs where its slope does not count.</summary>
    public const float EvenWearPerKm = 2.5f;

    const int StepsToFirstTick = 5;
    const float FreeEffort = 0.5f;
    const float PullingNudge = 0.1f;

    readonly List<AttackSequence> attacks = [];
    int stepsToTick = StepsToFirstTick;
    int backFromAttackSpeed = x1, backFromSpecialSpeed = x1;

    protected RaceCore(StageField field, Dice dice, ILog log)
    {
        Field = field;
        Dice = dice;
        Log = log;
        raceRiders = [.. field.riderList.Select(rider => new RaceRiderItem(field, rider, dice))];
        myTeam = raceRiders.FindAll(rider => rider.isPlayer);
        points = SpecialItem.Along(field.stageData);
        Tactics = new(this, new(raceRiders, field.stageBasic.Length, Rules, dice));
        Peloton = new(field, Rules, raceRiders, dice);
    }

    /// <summary>After every tick, also of a race that is halted: the moment to refresh what is shown.</summary>
    public event Action? Ticked;

    public StageField Field { get; }
    public RaceRules Rules => Field.Rules;
    public Dice Dice { get; }
    public ILog Log { get; }
    public Peloton Peloton { get; }
    public Tactics Tactics { get; }
    public RaceTicker Ticker { get; } = new();

    /// <summary>Everybody, group by group from the front.</summary>
    public List<RaceRiderItem> raceRiders { get; }

    /// <summary>The player's riders, in an order that never changes.</summary>
    public List<RaceRiderItem> myTeam { get; }

    /// <summary>The stage's result so far.</summary>
    public List<RaceRiderItem> finishedRiders { get; } = [];

    /// <summary>Group g is at index g - 1.</summary>
    public List<GroupItem> groupData => Peloton.groupData;

    /// <summary>The scoring points; the last is the finish.</summary>
    public List<SpecialItem> points { get; }

    public RaceStatus raceStatus { get; protected set; } = RaceStatus.BeforeStart;

    /// <summary>The speed asked for, 0 in a pause; the next tick puts it in force if it can.</summary>
    public int raceNominalSpeed { get; protected set; } = x1;

    public int raceCurrentSpeed { get; protected set; } = x1;

    /// <summary>Nothing moves and no die is cast, so that a pause leaves no trace in the result.</summary>
    public bool paused => raceNominalSpeed == 0;

    /// <summary>The race goes no faster just now, whatever speed was asked for.</summary>
    public virtual int SpeedLimit => x3;

    public int attacksInProgress => attacks.Count;

    /// <summary>The computer clubs take decisions.</summary>
    public bool botsOn { get; private set; } = true;

    public float fatigueBonus => Field.MyEquipment.fatigueBonus;

    /// <summary>Everybody is in, and nothing is left to watch.</summary>
    protected virtual bool AllIn => finishedRiders.Count == raceRiders.Count;

    bool SlowsForAttack => raceNominalSpeed == x1 && (!Rules.EarlierAttacks || attacks.Exists(attack => attack.HasJumped));

    public GroupItem GroupOf(RaceRiderItem rider) => groupData[rider.Group - 1];

    /// <summary>What the riders further up the road leave for a group at a point, whether or not they are over the line yet.</summary>
    public IEnumerable<int> PrizesLeft(SpecialItem point, int group) => point.points.Skip(raceRiders.Count(rider => rider.Group < group));

    public void StartRace()
    {
        if (raceStatus != RaceStatus.BeforeStart)
            return;
        raceStatus = RaceStatus.Racing;
        stepsToTick = StepsToFirstTick;
    }

    public void BotsOnOff() => botsOn = !botsOn || Rules.Bots == BotsSwitch.None;

    public virtual void Step()
    {
        if (paused)
            return;

        // An attack that starts in this tick makes its first move a whole second later.
        var underWay = attacks.Count;
        if (--stepsToTick == 0)
        {
            stepsToTick = StepsPerTick;
            MainLoop();
        }
        if (underWay > 0 && (raceStatus != RaceStatus.Halted || Rules.EarlierAttacks))
            StepAttacks(underWay);
    }

    public void MainLoop()
    {
        Ticker.CountDown();
        if (raceStatus == RaceStatus.Racing && (attacks.Count == 0 || SlowsForAttack))
            raceCurrentSpeed = Math.Min(raceNominalSpeed, SpeedLimit);

        if (raceStatus == RaceStatus.Racing && AllIn)
        {
            raceStatus = RaceStatus.Finished;
            WriteClas();
        }
        else if (raceStatus == RaceStatus.Racing)
        {
            Race(raceCurrentSpeed);
        }
        Ticked?.Invoke();
    }

    public bool RefusesAttackOf(RaceRiderItem rider) => !Rules.EarlierAttacks && AttackSequence.ComesTooLate(rider, Field);

    /// <summary>Starts an attack, unless the finish is too near. Those who go may pull on at <paramref name="pullLevel"/>.</summary>
    public void PrepareAttackInGroup(RaceRiderItem attacker, float pullLevel)
    {
        if (RefusesAttackOf(attacker))
        {
            if (!attacker.OrderStatus.IsOut)
                attacker.TakeOn(Order.None);
            return;
        }
        if (!attacker.isPlayer)
            Tactics.GrowWary();
        if (attacks.Count == 0)
            backFromAttackSpeed = Rules.KeepsChosenSpeed ? raceNominalSpeed : x1;
        raceNominalSpeed = x1;
        attacks.Add(new(this, attacker, pullLevel));
    }

    /// <summary>Takes from a rider what the last tick's distance cost him at his effort.</summary>
    public void Wear(RaceRiderItem rider, float perKm) => rider.Condition -=
        fatigueBonus * rider.Factors.Tirednessmult * (rider.CurrentEffort - FreeEffort) * perKm * KmRidden(rider);

    /// <summary>Sends the groups that have come to a sprint, a climb or the finish racing for it. May halt the race.</summary>
    protected abstract void ContestPoints();

    /// <summary>The last thing in a tick that moved the race on by so many seconds.</summary>
    protected abstract void EndOfTick(int seconds);

    /// <summary>Stores the stage's result.</summary>
    protected abstract void WriteClas();

    protected void Halt()
    {
        raceStatus = RaceStatus.Halted;
        backFromSpecialSpeed = raceCurrentSpeed;
        raceCurrentSpeed = 0;
    }

    /// <summary>Plays out the halted tick, whole and at its own speed: else the figures' clock would part from the race's.</summary>
    protected void Resume()
    {
        raceStatus = RaceStatus.Racing;
        raceCurrentSpeed = backFromSpecialSpeed;
        stepsToTick = StepsPerTick + 1;
    }

    /// <summary>The fastest speed, as soon as no attack is on.</summary>
    protected void FastForward()
    {
        if (attacks.Count > 0)
            backFromAttackSpeed = x3;
        else
            raceNominalSpeed = x3;
    }

    protected void Race(int seconds)
    {
        Tactics.teamsInLeaderGroup.Clear();
        foreach (var rider in raceRiders)
        {
            if (!rider.Finished)
                Ride(rider, seconds);
        }
        Peloton.FormGroups();
        Peloton.SetSpeeds();
        ContestPoints();
        if (raceCurrentSpeed > 0)
            Tactics.Decide();
        EndOfTick(seconds);
    }

    void Ride(RaceRiderItem rider, int seconds)
    {
        if (rider.OrderStatus != Order.Exhausted)
        {
            if (rider.CurrentEffort > FreeEffort)
                Wear(rider, Rules.WearBySlope ? WearPerKm(rider.Slope) : EvenWearPerKm);
            if (rider.Condition < 0)
                rider.IncomingOrder = Order.Exhausted;
        }
        if (rider.Explosiveness < 100)
            rider.Explosiveness = Math.Clamp(rider.Explosiveness + RaceTables.RecoveryPerKm(rider.CurrentEffort) * KmRidden(rider), 0, 100);

        rider.OldPosition = rider.Position;
        rider.RiddenSpeed = rider.Speed;
        rider.Position += rider.Speed * seconds;

        TakeOnOrder(rider);
        if (rider.OrderStatus.Pulls)
            rider.Position += PullingNudge;
        rider.Pulling = false;
        rider.TotalTime += seconds;
    }

    void TakeOnOrder(RaceRiderItem rider)
    {
        if (rider.IncomingOrder != rider.OrderStatus && rider.IncomingOrder.WindsUp)
            Ticker.Announce(rider, rider.IncomingOrder == Order.AttackOrdered ? TickerAction.Attack : TickerAction.Answer);
        rider.OrderStatus = rider.IncomingOrder;
    }

    void StepAttacks(int count)
    {
        for (var i = 0; i < count; i++)
            attacks[i].Step();
        if (attacks.RemoveAll(attack => attack.Over) > 0 && attacks.Count == 0)
            raceNominalSpeed = backFromAttackSpeed;
    }

    static float KmRidden(RaceRiderItem rider) => (rider.Position - rider.OldPosition) / 1000;

    static float WearPerKm(int slope) => slope switch
    {
        <= -6 => 1,
        <= -2 => 1.5f,
        <= 1 => 2,
        <= 5 => 2.5f,
        _ => 3,
    };
}
