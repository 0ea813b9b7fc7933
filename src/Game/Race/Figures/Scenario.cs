namespace Musette.Game.Race;

/// <summary>
/// The riders of a race as figures on a road. Each keeps near the place that the race gives him, one tick behind it, until he is
/// sent racing for a line; the order in which figures cross a line is the result.
/// </summary>
public abstract class Scenario(WatchedRace race)
{
    const int StepsOnRoadAfterFinish = 2 * RaceCore.StepsPerTick;

    /// <summary>The share of his pace by which a figure hurries or waits to get back to his place.</summary>
    const float Leeway = 0.25f;

    /// <summary>Far behind it he hurries more: by this share of the distance a second, and by so many units a second at the most.</summary>
    const float Alarm = 0.15f, GreatestHurry = 7;

    /// <summary>The start line lies a little way down the road: up to here figures roll out at half speed.</summary>
    const float NeutralZone = 600 / Circuit.MetresPerUnit;

    // Per second: how much of a wrong place a figure tries to make up, and how quickly he changes speed.
    const float Eagerness = 0.5f, Agility = 2;

    /// <summary>So far before the finish line riders can be made out from it.</summary>
    const float HomeStraight = 35;

    Dictionary<RaceRiderItem, Figure> figures = [];

    public Circuit Circuit { get; private set; } = null!;

    /// <summary>How often the road has been laid. Every road has figures of its own.</summary>
    public int Cuts { get; private set; }

    /// <summary>A figure for every rider, on the road or not, in an order that never changes.</summary>
    public IReadOnlyList<Figure> simulatedGroup { get; private set; } = [];

    /// <summary>The figures that are on the road, from the front.</summary>
    public IReadOnlyList<Figure> OnRoad => Traffic.OnRoad;

    /// <summary>How fast the figures' time runs: 0 while the race stands still, else 1, 2 or 3.</summary>
    public int speedMult { get; private set; } = 1;

    /// <summary>Fixed steps so far, halted ones included.</summary>
    public long Steps { get; private set; }

    /// <summary>The figure for the camera.</summary>
    public Figure Followed => FigureOf(race.rider3D);

    /// <summary>He has finished and left the road, and nobody else is near the line.</summary>
    public bool WaitsAtEmptyLine =>
        Followed is { Shown: false, Rider.Finished: true } && !(OnRoad is [var next, ..] && next.Distance >= LastLine - HomeStraight);

    /// <summary>The camera looks back at him from the front, as he races for a line.</summary>
    public bool CameraInFront => Overlay is { Riding: > 0 } scene && scene.Competitor == race.rider3D;

    /// <summary>The scene that the race is halted for, until the player launches it.</summary>
    public SpecialScene? Choice { get; protected set; }

    /// <summary>The scene whose places are shown as riders cross the line.</summary>
    public SpecialScene? Overlay { get; protected set; }

    /// <summary>One of the player's scenes is waiting or being raced.</summary>
    public abstract bool special { get; }

    /// <summary>Nobody will see the tiles before this one again.</summary>
    public abstract int SweptTiles { get; }

    /// <summary>The only tiles to be drawn; null for all that are in sight.</summary>
    public TileWindow? ActiveTiles { get; protected set; }

    /// <summary>The line at which this road's figures leave it.</summary>
    public float LastLine => Circuit.Waypoints[Circuit.FinishWaypoint].Distance;

    private protected Formation Formation { get; private set; } = null!;

    private protected Traffic Traffic { get; private set; } = null!;

    public Figure FigureOf(RaceRiderItem rider) => figures[rider];

    /// <summary>How far the followed figure is from a line; 0 beyond it. The race itself is a tick ahead of the picture.</summary>
    public float KmTo(SpecialItem point) =>
        Math.Clamp((LineOf(point) - Followed.Distance) * Circuit.MetresPerUnit / 1000, 0, point.Place.Km);

    /// <summary>He is on his way to a line, but rides there no slower than the race does.</summary>
    public virtual bool KeepsUp(Figure figure) => false;

    /// <summary>The player has chosen another rider to follow.</summary>
    internal virtual void FixCameraIn() { }

    internal void Step(int speedMult)
    {
        this.speedMult = speedMult;
        Steps++;
        foreach (var figure in figures.Values)
            figure.Before = figure.Now;
        if (speedMult > 0 && race.raceStatus != RaceStatus.BeforeStart)
            Move(RaceCore.StepSeconds * speedMult);
    }

    /// <summary>Exchanges the road for an empty one.</summary>
    protected void Lay(Circuit circuit, Dice dice)
    {
        Circuit = circuit;
        Cuts++;
        var riders = Cuts == 1 ? race.raceRiders : simulatedGroup.Select(figure => figure.Rider);
        simulatedGroup = [.. riders.Select(rider => new Figure(rider))];
        figures = simulatedGroup.ToDictionary(figure => figure.Rider);
        Formation = new(FigureOf, dice);
        Traffic = new(figures.Count);
    }

    /// <summary>Puts everybody on the grid behind the start line.</summary>
    protected void LineUpForStart()
    {
        Formation.MakeRiders(simulatedGroup, Circuit.StartLine);
        Traffic.Enter(simulatedGroup);
    }

    /// <summary>Gives the figures the ground that their riders covered in a tick of so many seconds.</summary>
    protected void Arrange(int seconds)
    {
        foreach (var group in race.groupData.Where(group => !group.Finished))
            Formation.Arrange(group, seconds, InRows(group));
    }

    /// <summary>How far a group has closed up for a line, from 0 to 1.</summary>
    protected virtual float InRows(GroupItem group) => 0;

    protected virtual void Move(float dt)
    {
        foreach (var figure in Traffic.OnRoad)
        {
            figure.Mark += figure.Pace * dt;
            figure.speed = figure.Sprinting ? SpeedToLine(figure) : float.Lerp(figure.speed, NextSpeed(figure), Agility * dt);
            Formation.Drift(figure);
            if (figure.StepsToLeave is { } steps && (figure.StepsToLeave = steps - 1) == 0)
                figure.Shown = false;
        }
        Traffic.Move(dt);

        // The traffic is in road order, so of two who cross in one step the one further on is first.
        foreach (var figure in Traffic.OnRoad)
        {
            if (figure.Runs.TryPeek(out var run) && figure.Distance >= run.Line)
                Cross(figure, run);
        }
    }

    /// <summary>Sends the scene that was waiting racing for its line, at the speeds of the slope that the line lies on.</summary>
    internal void Launch(SpecialScene scene, Strength contesting, Strength following)
    {
        var topSpeed = RaceTables.TopSpeed(SlopeClass.Of(scene.Point.Place.Slope));
        foreach (var rider in scene.Riders)
        {
            var (strength, pose) = scene.PartOf(rider, contesting, following);
            Send(rider, scene.Point, strength * topSpeed, pose, scene);
        }
        scene.Riding = scene.Riders.Count;
        Choice = null;
    }

    protected void Send(RaceRiderItem rider, SpecialItem point, float speed, FigurePose pose, SpecialScene? scene = null)
    {
        var figure = FigureOf(rider);
        figure.Runs.Enqueue(new(point, LineOf(point), speed, pose, scene));
        figure.Pose = figure.Runs.Peek().Pose;
        figure.speed = SpeedToLine(figure);
    }

    protected virtual void Cross(Figure figure, Run run)
    {
        figure.Runs.Dequeue();
        figure.Pose = figure.Runs.TryPeek(out var next) ? next.Pose : FigurePose.EasingOff;
    }

    /// <summary>He rolls on at a share of his speed, out of the way of those behind, and soon leaves the road.</summary>
    protected void CancelME(Figure figure, float share)
    {
        figure.Pace = figure.speed * share;
        figure.StepsToLeave = StepsOnRoadAfterFinish;
        if (race.points[^1].passedPeople is [var winner, ..] && winner == figure.Rider)
            figure.Pose = FigurePose.Salute;
    }

    protected abstract float LineOf(SpecialItem point);

    /// <summary>Units a second of a figure that races for a line.</summary>
    protected virtual float SpeedToLine(Figure figure) => figure.Runs.Peek().specialSpeed;

    protected static float NextSpeed(Figure figure)
    {
        if (figure.StepsToLeave is not null)
            return figure.Pace;
        var slowest = figure.Distance < NeutralZone ? 0.5f : Leeway;
        var late = figure.Mark - figure.Distance;
        var fastest = Math.Max(Leeway * figure.Pace, Math.Min(late * Alarm, GreatestHurry));
        return figure.Pace + Math.Clamp(late * Eagerness, -slowest * figure.Pace, fastest);
    }
}
