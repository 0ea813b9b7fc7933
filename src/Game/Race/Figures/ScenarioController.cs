namespace Musette.Game.Race;

/// <summary>The whole field on the whole stage's road: every line is raced for by figures, while the race goes on.</summary>
public sealed class ScenarioController : Scenario
{
    const int TilesPerSweep = 10;
    const float SweepBehind = 5000;
    const float StragglersShare = 0.95f, RollingOut = 0.8f;

    readonly RaceControllerV2 raceControl;
    readonly List<SpecialScene> scenes = [];

    /// <summary>Seconds of the race that the figures have ridden.</summary>
    double clock;

    /// <summary>The strength of the last rider who came to the finish without a time.</summary>
    float timeSetter;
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
        foreach (var rider in riders.Except(choosing))
            Send(rider, point, Kick.Unaided(rider, point, group.ZoneMult), FigurePose.Sprint);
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

    protected override float SpeedOf(Figure figure, Run run) =>
        StrengthOf(figure, run) * RaceTables.TopSpeed(SlopeClass.Of(Circuit.PointAt(figure.Distance).Slope));

    protected override void Cross(Figure figure, Run run)
    {
        if (run.Point.IsFinish && !figure.HasTime)
            timeSetter = run.Strength;
        base.Cross(figure, run);
        raceControl.WriteRiderInSprint(figure.Rider, run.Point, (int)clock);
        if (run.Point.IsFinish)
            RemoveFinisher(figure, RollingOut);

        if (run.Scene is { } scene && (--scene.Riding == 0 || run.Point.passedTotal > run.Point.competitors + 1))
            EndSprintPanel(scene);
    }

    /// <summary>Once a group has its time, its stragglers hurry in: nobody from behind may pass them.</summary>
    float StrengthOf(Figure figure, Run run) => figure.HasTime ? Math.Max(run.Strength, StragglersShare * timeSetter) : run.Strength;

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
