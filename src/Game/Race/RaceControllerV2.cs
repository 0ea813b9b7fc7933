namespace Musette.Game.Race;

/// <summary>The race that a career watches. Its figures on the road decide all sprints and climbs, and the stage.</summary>
public sealed class RaceControllerV2 : WatchedRace
{
    /// <summary>The race for a point, the finish too, opens so many profile points before it.</summary>
    public const int LookAhead = 2;

    /// <summary>Seconds behind the winner from which a rider only rides to get home.</summary>
    const int OutOfTheRace = 10 * 60;

    public RaceControllerV2(SQLiteControl store, StageField field, Dice dice) : base(store, field, dice) =>
        scenario = new(this, new(field.stageData, dice));

    public override ScenarioController scenario { get; }

    /// <summary>Only when the player wants the fastest speed.</summary>
    public override bool NothingToWatch => raceCurrentSpeed == x3 && base.NothingToWatch;

    /// <summary>The sprint for the stage is worth seeing: at the fastest speed it would be over in a blink.</summary>
    public override int SpeedLimit => scenario.Overlay is { Riding: > 0, Point.IsFinish: true } ? x1 : x3;

    protected override bool AllIn => base.AllIn && scenario.totalSpecials == 0;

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
            RemoveFinisher(rider, seconds);
        point.Award(rider, point.passedPeople.Count);
        point.Pass(rider);
        if (point.passedTotal == 1)
            SendSpecialMsg(rider, point);
    }

    protected override void Launch(SpecialScene scene)
    {
        scenario.Launch(scene, Kick.Contesting, Kick.Following);
        Resume();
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
            {
                ordersAllowed &= !rider.lastKM;
                if (!rider.OrderStatus.Attacks)
                    rider.ordersAllowed = ordersAllowed;
            }
        }
    }

    protected override void EndOfTick(int seconds)
    {
        scenario.LinkGroup(seconds);
        FollowWhoStillRaces();
        RefreshSelection();
    }

    void SendSpecialMsg(RaceRiderItem rider, SpecialItem point) =>
        Ticker.SendMsg(rider, rider.Record.Surname, MathF.Floor(point.Place.Km), RaceTicker.ActionAt(point));

    /// <summary>From a finish line where nobody is coming, the camera goes back to the best placed of the player's riders.</summary>
    void FollowWhoStillRaces()
    {
        if (scenario.WaitsAtEmptyLine)
            rider3D = raceRiders.Find(rider => rider is { isPlayer: true, OrderStatus.IsOut: false }
                && GroupOf(rider).TimeFromFirst < OutOfTheRace) ?? rider3D;
    }

    /// <summary>Every rider is sent for every point once: with the group he is in when its head comes within reach.</summary>
    void HandOver(GroupItem group, int cell)
    {
        for (var next = group.Members.Min(rider => rider.NextPoint); next < points.Count; next++)
        {
            var point = points[next];
            if (cell < point.pointInDB - LookAhead)
                return;
            var riders = group.Members.FindAll(rider => rider.NextPoint == next);
            var onScreen = point.HasPlacesLeft && riders.Count > 1 && riders.Exists(scenario.PlayerMaySend)
                && (point.IsFinish || PrizesLeft(point, group.Group).Any());

            // One choice at a time: this group's turn comes with the next tick.
            if (onScreen && raceStatus == RaceStatus.Halted)
                return;
            if (onScreen)
                HaltForChoice();
            riders.ForEach(rider => rider.SetOffFor(point, group));
            scenario.SpecialAction(group, riders, point, onScreen);
            if (onScreen)
                return;
        }
    }

    /// <summary>
    /// The order at the line is the result. A group has the time of its first rider, and so has whoever comes in with it.
    /// </summary>
    void RemoveFinisher(RaceRiderItem rider, int seconds)
    {
        if (!rider.Finished && Peloton.finishedGroups.Sum(group => group.Riders) > finishedRiders.Count)
            Peloton.FinishWithLastGroup(rider);
        else if (!rider.Finished)
            Peloton.Finish(rider, seconds);
        rider.Speed = 0;
        Classify(rider);
        if (rider.isPlayer && ShowsFinish)
            FastForward();
    }
}
