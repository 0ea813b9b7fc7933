namespace Musette.Game.Online;

/// <summary>How far a runner has come with the race service. A stage is ridden and closed while it is <see cref="Loaded"/>.</summary>
public enum RunnerState { Loading, Loaded, Closed, Failed }

/// <summary>
/// Runs one stage of an online race for the server: it reads the stage from the race service, rides it once its host has started it,
/// and uploads the result. Its timers count real seconds; each step rides <see cref="_raceCurrentSpeed"/> race seconds.
/// </summary>
public abstract partial class StageRunner : SceneObject
{
    public const int NotStarted = -1, Started = 1, Uploaded = 2;

    /// <summary>What a status text says while there is nothing to tell.</summary>
    public const string Nothing = "-1";

    // Those that the end of the stage cancels. An attack and the uploads are not among them.
    readonly List<Timer> timers = [];

    /// <param name="dice">Of this stage alone, so that it rides the same whatever runs beside it.</param>
    protected StageRunner(RaceService service, Dice dice, int nominalSpeed)
    {
        Name = service.Name.ToString();
        Service = service;
        Dice = dice;
        _raceNominalSpeed = nominalSpeed;
    }

    public RunnerState State { get; private set; }

    /// <summary>What went wrong. A request that the stage can do without leaves its reason here too, but doesn't fail it.</summary>
    public List<string> Failures { get; } = [];

    /// <summary>The day of the season, which chooses the riders' form.</summary>
    public int dia { get; init; }

    public int status { get; private set; } = NotStarted;
    public bool racing { get; private set; }
    public bool paused { get; private set; }

    public string currentRaceStatus => isOver ? "OVER" : status == NotStarted ? Nothing : StatusText();

    /// <summary>Nobody moves until it is set.</summary>
    public int _raceCurrentSpeed { get; set; }

    /// <summary>The speed to return to after a slowdown.</summary>
    public int _raceNominalSpeed { get; set; }

    /// <summary>Real seconds since the start, without the pauses.</summary>
    public int remoteTime { get; private set; }

    /// <summary>The <see cref="remoteTime"/> at which a slowdown ends.</summary>
    public int timeToServerNormalTime { get; set; }

    /// <summary>The steps taken.</summary>
    public int denbora { get; protected set; }

    public List<CyclistStatus> cyclistStatus { get; } = [];

    /// <summary>The riders as they arrive. After the end it is the classification, with those who never did.</summary>
    public List<CyclistStatus> cyclistClas { get; } = [];

    protected RaceService Service { get; }
    protected Dice Dice { get; }
    protected ILog Log => App.Log;

    /// <summary>Real seconds from one step to the next.</summary>
    protected abstract int StepPeriod { get; }

    /// <summary>Whether it logs every address and the steps of its work.</summary>
    protected virtual bool IsTalkative => false;

    public void StartRace()
    {
        if (State != RunnerState.Loaded || status != NotStarted)
            throw new InvalidOperationException($"{Name} is not waiting for its start.");

        status = Started;
        racing = true;
        timers.Add(Every(StepPeriod, Recalculate, first: 0));
        timers.Add(Every(1, CalculateRemoteTime, first: 0));
    }

    public void changeServerSpeed(int speed) => _raceCurrentSpeed = _raceNominalSpeed = speed;

    public void pause() => paused = !paused;

    /// <summary>Presses one of the five controls. False if there is none of that name.</summary>
    public bool Press(string control)
    {
        Action? press = control switch
        {
            "Button_1X" => () => changeServerSpeed(1),
            "Button_5X" => () => changeServerSpeed(5),
            "Button_20X" => () => changeServerSpeed(20),
            "Button_200X" => () => changeServerSpeed(200),
            "Button_Pause" => pause,
            _ => null,
        };
        press?.Invoke();
        return press is not null;
    }

    /// <summary>The effort, in per cent, that the rider at that place of the list can keep up to the finish.</summary>
    public int estimacionEsfuerzo(int ziklind)
    {
        var rider = cyclistStatus[ziklind];
        var kmLeft = (raceData.Count * PuntoEtapaItem.Spacing - rider.Position) / 1000;
        return (rider.Condicion / (kmLeft * rider.MultFatiga)) switch
        {
            < 0.3f => 50,
            <= 0.5f => 60,
            <= 0.75f => 70,
            <= 1 => 80,
            <= 1.25f => 90,
            _ => 100,
        };
    }

    /// <summary>One step of the race.</summary>
    protected abstract void Recalculate();

    protected virtual string StatusText() => Nothing;

    /// <summary>A delayed call that the end of the stage drops.</summary>
    protected void Schedule(float seconds, Action action) => timers.Add(After(seconds, action));

    protected void CancelTimers()
    {
        timers.ForEach(timer => timer.Cancel());
        timers.Clear();
    }

    protected void Trace(string line)
    {
        if (IsTalkative)
            Log.Write(line);
    }

    protected CyclistStatus? Rider(int code) => cyclistStatus.Find(rider => rider.Codigo == code);

    /// <summary>Keeps equals in their order, and costs next to nothing where little has changed since the last step.</summary>
    protected static void Sort(List<CyclistStatus> riders, Func<CyclistStatus, CyclistStatus, bool> goesBefore)
    {
        for (var next = 1; next < riders.Count; next++)
        {
            var rider = riders[next];
            var place = next;
            for (; place > 0 && goesBefore(rider, riders[place - 1]); place--)
                riders[place] = riders[place - 1];
            riders[place] = rider;
        }
    }

    protected void SortByPosition() => Sort(cyclistStatus, (one, other) => one.Position > other.Position);

    void CalculateRemoteTime()
    {
        if (!paused && ++remoteTime == timeToServerNormalTime)
            _raceCurrentSpeed = _raceNominalSpeed;
    }

    WebRequest Send(Call call, bool logged)
    {
        if (logged || IsTalkative)
            Log.Write(call.ToString());
        return App.Web.Get(this, call.Address);
    }

    void Report(Call call, string reason)
    {
        Log.Write($"Error en {call.Name} ({Name}): {reason}");
        Failures.Add($"{call.Name}: {reason}");
    }
}
