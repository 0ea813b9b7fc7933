namespace Musette.Game.Race;

/// <summary>A race that the player watches and steers, with figures on a road. It needs no picture of them.</summary>
public abstract partial class WatchedRace : RaceCore
{
    readonly SQLiteControl sqLite;

    protected WatchedRace(SQLiteControl store, StageField field, Dice dice) : base(field, dice, store.Log)
    {
        sqLite = store;
        rider3D = myTeam.LastOrDefault() ?? raceRiders[0];
    }

    public abstract Scenario scenario { get; }

    /// <summary>The stage has its result in the store. False at the end only when storing failed.</summary>
    public bool ResultStored { get; private set; }

    /// <summary>Why storing the result failed.</summary>
    public Exception? ResultFailure { get; private set; }

    public int finishedYours { get; private set; }

    /// <summary>The player's riders are all in: time for the finish panel.</summary>
    public bool ShowsFinish => finishedRiders.Count > 0 && finishedYours == myTeam.Count;

    /// <summary>How fast the figures' time runs, unless the race is paused.</summary>
    protected virtual int speedMult => raceCurrentSpeed / x1;

    public override void Step()
    {
        if (Left)
            return;
        base.Step();
        scenario.Step(paused ? 0 : speedMult);
    }

    public string ReturnTime(int seconds) => RaceTime.ReturnTime(seconds, Rules.PaddedSeconds);

    /// <summary>The winner's time, a gap to it, or a dash for the same time as the rider before. Places count from 0.</summary>
    public string FinishTimeText(int place)
    {
        var time = finishedRiders[place].TotalTime;
        return place == 0 ? ReturnTime(time)
            : time == finishedRiders[place - 1].TotalTime ? "-"
            : "+" + ReturnTime(time - finishedRiders[0].TotalTime);
    }

    /// <summary>Sends the waiting group racing for its point, once the player has named a competitor.</summary>
    public void CreatePeople()
    {
        if (scenario.Choice is not { Competitor: { } competitor } scene)
            return;
        if (scene == scenario.Overlay)
            rider3D = competitor;
        Launch(scene);
    }

    protected abstract void Launch(SpecialScene scene);

    /// <summary>Gives a rider the next place in the result.</summary>
    protected void Classify(RaceRiderItem rider)
    {
        finishedRiders.Add(rider);
        if (rider.isPlayer)
            finishedYours++;
    }

    protected override void WriteClas() => StoreResult();

    /// <summary>Of a finished stage. After a failure it can be tried again.</summary>
    public void StoreResult()
    {
        try
        {
            new StageWriter(sqLite, Field).Write(finishedRiders);
            ResultStored = true;
        }
        catch (Exception failure)
        {
            Log.Error(nameof(WriteClas), ResultFailure = failure);
        }
    }
}
