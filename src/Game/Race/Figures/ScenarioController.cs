namespace Musette.Game.Race;

/// <summary>
/// The riders of a race as figures on its circuit. Each keeps near the place that the race gives him, one tick behind it, until he
/// is sent racing for a line; the order in which figures cross a line is the result.
/// </summary>
public sealed class ScenarioController
{
    const int StepsOnRoadAfterFinish = 2 * RaceCore.StepsPerTick;
    const int TilesPerSweep = 10;
    const float SweepBehind = 5000;

    /// <summary>The share of his pace by which a figure hurries or waits to get back to his place.</summary>
    const float Leeway = 0.25f;

    /// <summary>Far behind it he hurries more: by this share of the distance a second, and by so many units a second at the most.</summary>
    const float Alarm = 0.15f, GreatestHurry = 7;

    /// <summary>The start line lies a little way down the road: up to here figures roll out at half speed.</summary>
    const float NeutralZone = 600 / Circuit.MetresPerUnit;

    // Per second: how much of a wrong place a figure tries to make up, and how quickly he changes speed.
    const float Eagerness = 0.5f, Agility = 2;

    const float StragglersShare = 0.95f;

    /// <summary>So far before the finish line riders can be made out from it.</summary>
    const float HomeStraight = 35;

    readonly RaceControllerV2 raceControl;
    readonly Dictionary<RaceRiderItem, Figure> figures;
    readonly List<SpecialScene> scenes = [];
    readonly Formation formation;
    readonly Traffic traffic;

    /// <summary>Seconds of the race that the figures have ridden.</summary>
    double clock;

    /// <summary>The strength of the last rider who came to the finish without a time.</summary>
    float timeSetter;
    int cocheEscobizator = TilesPerSweep / 2;

    public ScenarioController(RaceControllerV2 race, Circuit circuit)
    {
        raceControl = race;
        Circuit = circuit;
        simulatedGroup = [.. race.raceRiders.Select(rider => new Figure(rider, circuit))];
        figures = simulatedGroup.ToDictionary(figure => figure.Rider);
        formation = new(FigureOf, race.Dice);
        formation.MakeRiders(simulatedGroup, circuit.Waypoints[Circuit.StartWaypoint].Distance);
        traffic = new(simulatedGroup);
        RememberPlaces();
    }

    public Circuit Circuit { get; }

    /// <summary>Every figure, in an order that never changes.</summary>
    public IReadOnlyList<Figure> simulatedGroup { get; }

    /// <summary>The figures that have not left the road, from the front.</summary>
    public IReadOnlyList<Figure> OnRoad => traffic.OnRoad;

    /// <summary>How fast the figures' time runs: 0 while the race stands still, else 1, 2 or 3.</summary>
    public int speedMult { get; private set; } = 1;

    /// <summary>Fixed steps so far, halted ones included.</summary>
    public long Steps { get; private set; }

    /// <summary>The figure for the camera.</summary>
    public Figure Followed => FigureOf(raceControl.rider3D);

    /// <summary>He has finished and left the road, and nobody else is near the line.</summary>
    public bool WaitsAtEmptyLine =>
        !Followed.Shown && OnRoad is [var next, ..] && next.Distance < LineOf(raceControl.points[^1]) - HomeStraight;

    /// <summary>The camera looks back at him from the front, as he races for a line.</summary>
    public bool CameraInFront => Overlay is { Riding: > 0 } scene && scene.Competitor == raceControl.rider3D;

    /// <summary>The scene that the race is halted for, until the player launches it.</summary>
    public SpecialScene? Choice { get; private set; }

    /// <summary>The scene whose places are shown as riders cross the line.</summary>
    public SpecialScene? Overlay { get; private set; }

    /// <summary>One of the player's scenes is waiting or being raced.</summary>
    public bool special => scenes.Count > 0;

    public int totalSpecials => scenes.Sum(scene => scene.Riding);

    /// <summary>The broom wagon has passed the tiles before this one: nobody will see them again.</summary>
    public int SweptTiles => cocheEscobizator - TilesPerSweep / 2;

    public Figure FigureOf(RaceRiderItem rider) => figures[rider];

    /// <summary>How far the followed figure is from a line; 0 beyond it. The race itself is a tick ahead of the picture.</summary>
    public float KmTo(SpecialItem point) =>
        Math.Clamp((LineOf(point) - Followed.Distance) * Circuit.MetresPerUnit / 1000, 0, point.Place.Km);

    /// <summary>The rider is the player's, and not still busy with an earlier line.</summary>
    internal bool PlayerMaySend(RaceRiderItem rider) => rider.isPlayer && !FigureOf(rider).Sprinting;

    /// <summary>Gives the figures the ground that their riders covered in a tick of so many seconds.</summary>
    internal void LinkGroup(int seconds)
    {
        foreach (var group in raceControl.groupData.Where(group => !group.Finished))
            formation.Arrange(group, seconds);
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

    internal void Launch(SpecialScene scene)
    {
        foreach (var rider in scene.Riders)
        {
            var (strength, pose) = scene.PartOf(rider);
            Send(rider, scene.Point, strength, pose, scene);
        }
        scene.Riding = scene.Riders.Count;
        Choice = null;
    }

    internal void Step(int speedMult)
    {
        this.speedMult = speedMult;
        Steps++;
        RememberPlaces();
        if (speedMult == 0 || raceControl.raceStatus == RaceStatus.BeforeStart)
            return;

        var dt = RaceCore.StepSeconds * speedMult;
        clock += dt * RaceCore.x1;
        foreach (var figure in traffic.OnRoad)
        {
            figure.Mark += figure.Pace * dt;
            figure.speed += (NextSpeed(figure) - figure.speed) * Agility * dt;
            formation.Drift(figure);
            if (figure.StepsToLeave is { } steps && (figure.StepsToLeave = steps - 1) == 0)
                figure.Shown = false;
        }
        traffic.Move(dt);
        CrossLines();
    }

    void RememberPlaces()
    {
        foreach (var figure in figures.Values)
            figure.Before = figure.Now;
    }

    float NextSpeed(Figure figure)
    {
        if (figure.Runs.TryPeek(out var run))
            return StrengthOf(figure, run) * RaceTables.TopSpeed(SlopeClass.Of(Circuit.PointAt(figure.Distance).Slope));
        if (figure.StepsToLeave is not null)
            return figure.Pace;
        var slowest = figure.Distance < NeutralZone ? 0.5f : Leeway;
        var late = figure.Mark - figure.Distance;
        var fastest = Math.Max(Leeway * figure.Pace, Math.Min(late * Alarm, GreatestHurry));
        return figure.Pace + Math.Clamp(late * Eagerness, -slowest * figure.Pace, fastest);
    }

    /// <summary>Once a group has its time, its stragglers hurry in: nobody from behind may pass them.</summary>
    float StrengthOf(Figure figure, Run run) => figure.HasTime ? Math.Max(run.Strength, StragglersShare * timeSetter) : run.Strength;

    void Send(RaceRiderItem rider, SpecialItem point, float strength, FigurePose pose, SpecialScene? scene = null)
    {
        var figure = FigureOf(rider);
        figure.Runs.Enqueue(new(point, LineOf(point), strength, pose, scene));
        figure.Pose = figure.Runs.Peek().Pose;
    }

    float LineOf(SpecialItem point) => Circuit.Waypoints[Circuit.GoalWaypoint(point.pointInDB)].Distance;

    /// <summary>The traffic is in road order, so of two who cross in one step the one further on is first.</summary>
    void CrossLines()
    {
        foreach (var figure in traffic.OnRoad)
        {
            if (figure.Runs.TryPeek(out var run) && figure.Distance >= run.Line)
                Cross(figure, run);
        }
    }

    void Cross(Figure figure, Run run)
    {
        if (run.Point.IsFinish && !figure.HasTime)
            timeSetter = run.Strength;
        figure.Runs.Dequeue();
        figure.Pose = figure.Runs.TryPeek(out var next) ? next.Pose : FigurePose.EasingOff;
        raceControl.WriteRiderInSprint(figure.Rider, run.Point, (int)clock);
        if (run.Point.IsFinish)
            RemoveFinisher(figure, run.Point);

        if (run.Scene is { } scene && (--scene.Riding == 0 || run.Point.passedTotal > run.Point.competitors + 1))
            EndSprintPanel(scene);
    }

    /// <summary>He rolls on, out of the way of those behind, and soon leaves the road.</summary>
    static void RemoveFinisher(Figure figure, SpecialItem finish)
    {
        figure.Pace = figure.speed * 0.8f;
        figure.StepsToLeave = StepsOnRoadAfterFinish;
        if (finish.passedTotal == 1)
            figure.Pose = FigurePose.Salute;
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
