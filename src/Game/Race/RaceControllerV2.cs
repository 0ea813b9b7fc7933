namespace Musette.Game.Race;

/// <summary>
/// The race that a career watches. Its figures on the road decide sprints, climbs and the stage; it needs no picture of them.
/// </summary>
public sealed partial class RaceControllerV2 : RaceCore
{
    /// <summary>The race for a point, the finish too, opens so many profile points before it.</summary>
    public const int LookAhead = 2;

    readonly SQLiteControl sqLite;

    public RaceControllerV2(SQLiteControl store, StageField field, Dice dice) : base(field, RaceRules.Career, dice, store.Log)
    {
        sqLite = store;
        rider3D = myTeam.LastOrDefault() ?? raceRiders[0];
        scenario = new(this, new(field.stageData, dice));
    }

    public ScenarioController scenario { get; }

    /// <summary>The stage has its result in the store. False at the end only when storing failed.</summary>
    public bool ResultStored { get; private set; }

    public int finishedYours { get; private set; }

    /// <summary>The player's riders are all in: time for the finish panel.</summary>
    public bool ShowsFinish => finishedRiders.Count > 0 && finishedYours == myTeam.Count;

    /// <summary>The sprint for the stage is worth seeing: at the fastest speed it would be over in a blink.</summary>
    public override int SpeedLimit => scenario.Overlay is { Riding: > 0, Point.type: PointTypes.Finish } ? x1 : x3;

    protected override bool AllIn => base.AllIn && scenario.totalSpecials == 0;

    public override void Step()
    {
        if (Left)
            return;
        base.Step();
        scenario.Step(speedMult: paused ? 0 : raceCurrentSpeed / x1);
    }

    /// <summary>The winner's time, a gap to it, or a dash for the same time as the rider before. Places count from 0.</summary>
    public string FinishTimeText(int place)
    {
        var time = finishedRiders[place].TotalTime;
        return place == 0 ? RaceTime.ReturnTime(time)
            : time == finishedRiders[place - 1].TotalTime ? "-"
            : "+" + RaceTime.ReturnTime(time - finishedRiders[0].TotalTime);
    }

    /// <summary>Sends the waiting group racing for its point, once the player has named a competitor.</summary>
    public void CreatePeople()
    {
        if (scenario.Choice is not { Competitor: { } competitor } scene)
            return;
        if (scene == scenario.Overlay)
            rider3D = competitor;
        scenario.Launch(scene);
        Resume();
    }

    /// <summary>Settles a point for a group on paper, without a race for it and without points.</summary>
    public void SimulateFakeSprint(GroupItem group, SpecialItem special, int zoneMult)
    {
        var before = special.passedPeople.Count;
        special.passedTotal += group.Riders;
        if (before >= special.competitors)
            return;
        float Kick(RaceRiderItem rider) => special.type == PointTypes.Sprint ? rider.Factors.SprintMult : rider.Factors.MountMult;
        foreach (var rider in group.Members.OrderBy(rider => rider.Multipliers[zoneMult] + Kick(rider) * 0.2f))
        {
            special.passedPeople.Add(rider);
            if (before == 0 && !special.IsFinish)
                Ticker.Announce(rider, RaceTicker.ActionAt(special));
        }
    }

    /// <summary>Books a rider who crosses a line, <paramref name="seconds"/> into the stage.</summary>
    internal void WriteRiderInSprint(RaceRiderItem rider, SpecialItem point, int seconds)
    {
        if (point.IsFinish)
            BookFinisher(rider, seconds);
        point.Award(rider, point.passedPeople.Count);
        point.passedPeople.Add(rider);
        point.passedTotal++;
        if (point.passedTotal == 1)
            Ticker.SendMsg(rider, rider.Record.Surname, MathF.Floor(point.Place.Km), RaceTicker.ActionAt(point));
    }

    protected override void ContestPoints()
    {
        var ordersAllowed = true;
        foreach (var group in groupData.Where(group => !group.Finished))
        {
            var cell = Peloton.CellOf(group.Members.Max(rider => rider.Position));
            HandOver(group, cell);
            ordersAllowed &= cell < points[^1].pointInDB - LookAhead - 1;
            foreach (var rider in group.Members)
                rider.ordersAllowed = ordersAllowed &= !rider.lastKM;
        }
    }

    protected override void EndOfTick(int seconds)
    {
        scenario.LinkGroup(seconds);
        FollowWhoStillRaces();
        RefreshSelection();
    }

    protected override void WriteClas() =>
        ResultStored = Log.Try(nameof(WriteClas), () => new StageWriter(sqLite, Field).Write(finishedRiders));

    /// <summary>Every rider is sent for every point once: with the group he is in when its head comes within reach.</summary>
    void HandOver(GroupItem group, int cell)
    {
        for (var next = group.Members.Min(rider => rider.NextPoint); next < points.Count; next++)
        {
            var point = points[next];
            if (cell < point.pointInDB - LookAhead)
                return;
            var riders = group.Members.FindAll(rider => rider.NextPoint == next);
            var onScreen = point.HasPlacesLeft && riders.Count > 1 && riders.Exists(scenario.PlayerMaySend);

            // One choice at a time: this group's turn comes with the next tick.
            if (onScreen && raceStatus == RaceStatus.Halted)
                return;
            if (onScreen)
                HaltForChoice();
            riders.ForEach(rider =>
            {
                rider.NextPoint = next + 1;
                rider.FinishingWith = point.IsFinish ? group : null;
            });
            scenario.SpecialAction(group, riders, point, onScreen);
            if (onScreen)
                return;
        }
    }

    /// <summary>
    /// The order at the line is the result. A group has the time of its first rider, and so has whoever comes in with it.
    /// </summary>
    void BookFinisher(RaceRiderItem rider, int seconds)
    {
        if (!rider.Finished && Peloton.finishedGroups.Sum(group => group.Riders) > finishedRiders.Count)
            Peloton.FinishWithLastGroup(rider);
        else if (!rider.Finished)
            Peloton.Finish(rider, seconds);
        rider.Speed = 0;
        finishedRiders.Add(rider);

        if (rider.isPlayer && ++finishedYours == myTeam.Count)
            FastForward();
    }
}
