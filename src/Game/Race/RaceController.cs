namespace Musette.Game.Race;

/// <summary>
/// The race of the earlier race screen. A point is decided when a group reaches it: in a zone, while the race stands still, if the
/// player has a choice to make, and else on paper. What the places are worth is credited at the end of the stage.
/// </summary>
public class RaceController : WatchedRace
{
    public RaceController(SQLiteControl store, StageField field, Dice dice) : this(store, field, dice, laidRoad: null) { }

    protected RaceController(SQLiteControl store, StageField field, Dice dice, Circuit? laidRoad) : base(store, field, dice) =>
        scenario = new(this, laidRoad);

    public sealed override ProceduralScenarioController scenario { get; }

    /// <summary>Everybody in the zone is over its line.</summary>
    public bool CanGoBackToRace => raceStatus == RaceStatus.InZone && scenario.Overlay is { Riding: 0 };

    protected SpecialItem Finish => points[^1];

    /// <summary>The last half kilometre.</summary>
    protected int FinishCell => Finish.pointInDB - 1;

    protected override int speedMult => raceStatus == RaceStatus.InZone ? 1 : base.speedMult;

    /// <summary>Leaves the zone for the best placed of the player's riders who are still racing.</summary>
    public void BackToRace()
    {
        if (!CanGoBackToRace || scenario.Overlay is not { } scene)
            return;
        if (scene.Point.IsFinish)
            Book(groupData[scene.Group - 1]);
        FollowFirstInRace();
        Resume();
        scenario.BackToRace();
        Resumed();
    }

    /// <summary>Gives a rider the next place at a point.</summary>
    internal void Pass(RaceRiderItem rider, SpecialItem point)
    {
        point.Pass(rider);
        if (point.passedTotal == 1)
            Ticker.Announce(rider, RaceTicker.ActionAt(point));
    }

    /// <summary>A group with its front in this cell of the profile closes the orders, for those behind it too.</summary>
    protected virtual bool ClosesOrders(int cell) => cell >= FinishCell - 1;

    /// <summary>A group has come to the last half kilometre, or beyond it.</summary>
    protected virtual void ReachFinish(GroupItem group, int cell)
    {
        if (IsForZone(group.Members, Finish))
        {
            HandOver(group, group.Members, Finish);
            return;
        }
        FinishOnPaper(group);
        if (finishedRiders is [{ isPlayer: true }] && ShowsFinish)
            raceNominalSpeed = x2;
    }

    /// <summary>The stage time of a group that finishes now.</summary>
    protected virtual int TimeOf(GroupItem group) => group.Members[0].TotalTime;

    protected virtual void Resumed() { }

    protected void FinishOnPaper(GroupItem group)
    {
        SimulateFakeSprint(group.Members, Finish, group.ZoneMult);
        Book(group);
    }

    protected void HandOver(GroupItem group, List<RaceRiderItem> riders, SpecialItem point)
    {
        HaltForChoice();
        riders.ForEach(rider => rider.FinishingWith = point.IsFinish ? group : null);
        rider3D = riders.Find(rider => rider.isPlayer)!;
        scenario.SpecialAction(new(group.Group, [.. riders], point));
    }

    protected override void Launch(SpecialScene scene)
    {
        raceStatus = RaceStatus.InZone;
        scenario.CreatePeople(scene);
    }

    protected override void CarryOn()
    {
        base.CarryOn();
        BackToRace();
    }

    protected override void ContestPoints()
    {
        var ordersAllowed = true;
        foreach (var group in groupData.Where(group => !group.Finished))
        {
            var cell = Peloton.CellOf(group.Members.Max(rider => rider.Position));
            ordersAllowed &= !ClosesOrders(cell);
            foreach (var rider in group.Members.Where(rider => !rider.OrderStatus.Attacks))
                rider.ordersAllowed = ordersAllowed;

            // There is one zone at a time: once the race is halted, the rest waits for the next tick.
            for (var next = group.Members.Min(rider => rider.NextPoint); IsReached(points[next], cell); next++)
                Contest(group, next);
            if (cell >= FinishCell && raceStatus == RaceStatus.Racing)
                ReachFinish(group, cell);
        }
    }

    protected override void EndOfTick(int seconds)
    {
        if (rider3D.Finished)
            FollowFirstInRace();
        if (raceStatus == RaceStatus.Racing)
            scenario.LinkGroup();
        RefreshSelection();
    }

    protected override void WriteClas()
    {
        foreach (var point in points)
        {
            foreach (var (ahead, rider) in point.passedPeople.Index())
                point.Award(rider, ahead);
        }
        base.WriteClas();
    }

    static bool IsForZone(List<RaceRiderItem> riders, SpecialItem point) =>
        point.HasPlacesLeft && riders.Count > 1 && riders.Exists(rider => rider.isPlayer);

    bool IsReached(SpecialItem point, int cell) => !point.IsFinish && cell >= point.pointInDB && raceStatus == RaceStatus.Racing;

    /// <summary>Every rider comes to every point once: with the group he is in when its front reaches it.</summary>
    void Contest(GroupItem group, int next)
    {
        var riders = group.Members.FindAll(rider => rider.NextPoint == next);
        riders.ForEach(rider => rider.NextPoint++);
        if (IsForZone(riders, points[next]))
            HandOver(group, riders, points[next]);
        else
            SimulateFakeSprint(riders, points[next], group.ZoneMult);
    }

    /// <summary>Settles a point on paper, the strongest first.</summary>
    void SimulateFakeSprint(List<RaceRiderItem> riders, SpecialItem special, int zoneMult)
    {
        foreach (var rider in riders.OrderByDescending(rider => rider.Multipliers[zoneMult] + special.Rating(rider) * 0.2f))
            Pass(rider, special);
    }

    /// <summary>Takes a group that has passed the finish out of the race, in the order in which it passed.</summary>
    void Book(GroupItem group)
    {
        Peloton.Finish(group.Members[0], TimeOf(group));
        Finish.passedPeople[finishedRiders.Count..].ForEach(Classify);
    }

    void FollowFirstInRace() => rider3D = raceRiders.Find(rider => rider is { isPlayer: true, Finished: false }) ?? rider3D;
}
