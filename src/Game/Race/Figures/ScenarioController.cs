namespace Musette.Game.Race;

/// <summary>The whole field on the whole stage's road: every line is raced for by figures, while the race goes on.</summary>
public sealed class ScenarioController : Scenario
{
    const int TilesPerSweep = 10;
    const float SweepBehind = 5000;
    const float Hurry = 1.4f, RollingOut = 0.8f;

    /// <summary>Metres before the race for a line opens: here a group begins to close up, and here it rides in rows.</summary>
    const float ClosesUpFrom = 3000, InRowsFrom = 1500;

    /// <summary>Units before a line. A figure that was held up further back than this catches up with his group before he races.</summary>
    const float HeldUpFrom = 250;

    const int TilesInZone = 10;

    readonly RaceControllerV2 raceControl;
    readonly List<SpecialScene> scenes = [];

    /// <summary>Seconds of the race that the figures have ridden.</summary>
    double clock;
    int cocheEscobizator = TilesPerSweep / 2;

    public ScenarioController(RaceControllerV2 race, Circuit circuit) : base(race)
    {
        raceControl = race;
        Lay(circuit, race.Dice);
        LineUpForStart();
    }

    public override bool special => scenes.Count > 0;

    public int totalSpecials => scenes.Sum(scene => scene.Riding);

    /// <summary>Those that the broom wagon has passed.</summary>
    public override int SweptTiles => cocheEscobizator - TilesPerSweep / 2;

    /// <summary>Narrows the picture to the tiles around the head of a group. Near either end, the road beyond it stays in view.</summary>
    public void MakeZone(int Group)
    {
        var head = Peloton.CellOf(raceControl.groupData[Group - 1].LeaderPos);
        var (first, last) = (head - TilesInZone / 2, head + TilesInZone / 2 - 1);
        ActiveTiles = new(first <= 0 ? int.MinValue : first, last >= Circuit.Kinds.Count() - 1 ? int.MaxValue : last);
    }

    /// <summary>Narrows the picture to the head of the race.</summary>
    public void Test() => MakeZone(1);

    /// <summary>Sends one rider for the point that he comes to next, at the speed that he has.</summary>
    public void ActivateSprintForRider(RaceRiderItem rider)
    {
        if (raceControl.points.ElementAtOrDefault(rider.NextPoint) is not { } point)
            return;
        rider.SetOffFor(point, raceControl.GroupOf(rider));

        // Behind an attacker he has no speed for a tick, and with none he would never arrive.
        Send(rider, point, rider.Speed > 0 ? rider.Speed : rider.SpeedAt(RaceRiderItem.Cruising, SlopeClass.Of(rider.Slope)),
            FigurePose.Sprint);
    }

    /// <summary>The rider is the player's, and not still busy with an earlier line.</summary>
    internal bool PlayerMaySend(RaceRiderItem rider) => rider.isPlayer && !FigureOf(rider).Sprinting;

    internal void LinkGroup(int seconds)
    {
        Arrange(seconds);
        CocheEscoba();
    }

    internal void SpecialAction(GroupItem group, List<RaceRiderItem> riders, SpecialItem point, bool onScreen)
    {
        var choosing = onScreen ? riders.FindAll(rider => !FigureOf(rider).Sprinting) : [];

        // To the finish, as wherever a scene is raced, all go by the line's slope. Where the road before it is flatter or steeper, one
        // group would gallop past the other.
        var slopeClass = point.IsFinish || scenes.Exists(scene => scene.Point == point) ? SlopeClass.Of(point.Place.Slope) : group.ZoneMult;
        foreach (var rider in riders.Except(choosing))
            Send(rider, point, Kick.Unaided(rider, point, slopeClass) * RaceTables.TopSpeed(slopeClass), FigurePose.Sprint);
        if (!onScreen)
            return;

        scenes.Add(Choice = new(group.Group, choosing, point));
        if (Overlay is null || group.Group <= Overlay.Group)
            Overlay = Choice;
    }

    protected override void Move(float dt)
    {
        clock += dt * RaceCore.x1;
        base.Move(dt);
    }

    protected override float LineOf(SpecialItem point) => Circuit.Waypoints[Circuit.GoalWaypoint(point.pointInDB)].Distance;

    protected override float InRows(GroupItem group)
    {
        var next = raceControl.points.ElementAtOrDefault(group.Members.Min(rider => rider.NextPoint)) ?? raceControl.points[^1];
        var toGo = (next.pointInDB - RaceControllerV2.LookAhead) * RaceItem.MetresApart - group.LeaderPos;
        return Math.Clamp((ClosesUpFrom - toGo) / (ClosesUpFrom - InRowsFrom), 0, 1);
    }

    /// <summary>
    /// Once a sprint or climb has no places left, nobody races for it: the slowest would lose their group for many kilometres.
    /// </summary>
    public override bool KeepsUp(Figure figure) => figure.Runs.TryPeek(out var run)
        && (run.Line - figure.Distance > HeldUpFrom || !(run.Point.IsFinish || run.Point.HasPlacesLeft));

    /// <summary>
    /// Once a group has its time, the rest of it hurries in: nobody from behind may pass them. All do so alike, or places would change.
    /// </summary>
    protected override float SpeedToLine(Figure figure)
    {
        var speed = base.SpeedToLine(figure) * (figure.HasTime ? Hurry : 1);
        return KeepsUp(figure) ? Math.Max(speed, NextSpeed(figure)) : speed;
    }

    protected override void Cross(Figure figure, Run run)
    {
        base.Cross(figure, run);
        raceControl.WriteRiderInSprint(figure.Rider, run.Point, (int)clock);
        if (run.Point.IsFinish)
            CancelME(figure, RollingOut);

        if (run.Scene is { } scene && (--scene.Riding == 0 || run.Point.passedTotal > run.Point.competitors + 1))
            EndSprintPanel(scene);
    }

    void EndSprintPanel(SpecialScene scene)
    {
        scenes.Remove(scene);
        if (Overlay == scene)
            Overlay = null;
    }

    void CocheEscoba()
    {
        if (raceControl.raceRiders[^1] is { Finished: false } tail && tail.Position > cocheEscobizator * RaceItem.MetresApart + SweepBehind)
            cocheEscobizator += TilesPerSweep;
    }
}
