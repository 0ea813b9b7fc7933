using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The picture of a race: scenery, riders, and the camera on the followed one. It changes nothing in the race.</summary>
public sealed class RaceView
{
    /// <summary>Once its rider has finished, the camera waits so far behind the line and watches the others come in.</summary>
    const float FinishStand = 9;

    /// <summary>With the winner it first rides on, so far.</summary>
    const float LapOfHonour = 50;

    /// <summary>Finishers roll on until they are out of every camera's sight.</summary>
    const float RollOut = Cyclist.InSight + LapOfHonour;

    /// <summary>A rider who can't be caught raises his arms before the line, at the earliest so far.</summary>
    const float EarliestSalute = 30;

    /// <summary>In a sprint the camera also shows those ahead of its rider: so far at the most, and how quickly it draws back.</summary>
    const float LongestLead = 10, LeadEase = 4;

    readonly WatchedRace race;
    readonly Scenario scenario;
    readonly Typesetter type;
    readonly Dictionary<(int Team, LeaderJersey), Outfit> outfits = [];
    readonly Dictionary<RaceRiderItem, NameTag> tags;
    CamController camControl;
    List<Actor> actors;
    float finishLine, time, sinceStep, lead;
    int cuts;
    long steps;

    public RaceView(WatchedRace race, Typesetter type)
    {
        this.race = race;
        this.type = type;
        scenario = race.scenario;
        tags = race.raceRiders.ToDictionary(rider => rider, rider => new NameTag(rider.Record.Surname, type));
        TakeRoad();
        Update(0);
    }

    public View3D View { get; } = new();

    public Landscape Landscape { get; private set; }

    public RaceCamera Camera { get; set; }

    /// <summary>The race has laid another road: the next update takes a moment to build it.</summary>
    public bool MustCut => cuts != scenario.Cuts;

    Actor Followed => actors.First(actor => actor.Figure == scenario.Followed);

    /// <summary>Once a frame, after the race's fixed steps, with the real time since the last frame.</summary>
    public void Update(float seconds)
    {
        if (MustCut)
            TakeRoad();
        time += seconds;
        sinceStep = Math.Clamp(sinceStep + seconds - (scenario.Steps - steps) * RaceCore.StepSeconds, 0, RaceCore.StepSeconds);
        steps = scenario.Steps;
        var winner = SureWinner();
        foreach (var actor in actors)
            actor.Move(sinceStep / RaceCore.StepSeconds, seconds * scenario.speedMult, celebrates: actor.Figure == winner);

        View.Clear();
        Aim(Followed, seconds);
        Landscape.Prepare(scenario.SweptTiles * Circuit.TileLength, actors.Max(actor => actor.Figure.Distance));
        Landscape.Show(View, camControl.Along, time);
        ClimateEffectController.Show(View, Landscape.Climate, scenario.Circuit.AltitudeAt(camControl.Along), time);
        ShowRiders(Followed, seconds);
    }

    [MemberNotNull(nameof(Landscape), nameof(camControl), nameof(actors))]
    void TakeRoad()
    {
        var circuit = scenario.Circuit;
        cuts = scenario.Cuts;
        Landscape = new(circuit, type, Climate.Of(race.Field.fullRace.Country)) { CrowdsByDensity = race is RaceController };
        camControl = new(circuit);
        finishLine = scenario.LastLine;

        // Its own dice: watching a race must not change how it goes.
        var dice = new Dice(circuit.Profile.Count);
        actors = [.. scenario.simulatedGroup.Select(figure => new Actor(
            figure, new(circuit, OutfitOf(figure.Rider), (uint)new Avatar(figure.Rider.Record.Face).SkinColor, dice), tags[figure.Rider]))];

        // One look up the road now, or it would all be built at once when the camera turns round at the start.
        camControl.Follow(View, Followed, scenario.Followed.Now, Shot.Rear, 0);
        Landscape.Show(View, camControl.Along, 0);
    }

    Outfit OutfitOf(RaceRiderItem rider) => outfits.GetValueOrDefault((rider.TeamCode, JerseyOf(rider)))
        ?? (outfits[(rider.TeamCode, JerseyOf(rider))] = new(KitOf(rider.Team), JerseyOf(rider)));

    static LeaderJersey JerseyOf(RaceRiderItem rider) =>
        rider.isLeader ? LeaderJersey.Overall
        : rider.isPoints ? LeaderJersey.Points
        : rider.isMountain ? LeaderJersey.Mountain
        : rider.isYoung ? LeaderJersey.Young
        : LeaderJersey.None;

    static Kit KitOf(RaceTeamItem team) => Kit.FromStored(team.Maillot, team.M1, team.M2, team.Culotte, team.C1, team.C2);

    Figure? SureWinner()
    {
        if (race.points[^1].passedTotal > 0 || !scenario.Circuit.HasFinish || scenario.OnRoad is not [var first, var second, ..])
            return null;
        var lead = first.Distance - second.Distance - Figure.Length;
        return finishLine - first.Distance < MathF.Min(EarliestSalute, 2 * lead) ? first : null;
    }

    void Aim(Actor followed, float seconds)
    {
        var place = followed.Cyclist.Place;
        if (race.raceStatus == RaceStatus.BeforeStart)
        {
            var line = new RoadPlace(Circuit.StartLine, 0);
            camControl.Follow(View, followed, line, Shot.CamaraMovement(time), seconds);
            return;
        }
        var waits = place.Distance > finishLine + (followed.Figure.Pose == FigurePose.Salute ? LapOfHonour : FinishStand);
        if (waits)
            place = new(finishLine + FinishStand, 0);
        var inFront = Camera == RaceCamera.Cam && (scenario.CameraInFront || place.Distance >= finishLine);
        var shot = inFront ? Shot.Front : Shot.Of(Camera);
        lead = float.Lerp(LeadOverFollowed(), lead, MathF.Exp(-LeadEase * seconds * scenario.speedMult));
        if (inFront)
            shot = shot.DrawnBack(lead).Widened(Noise.Ramp(2 * FinishStand, 0, MathF.Abs(camControl.Along - finishLine - FinishStand)));
        camControl.Follow(View, waits ? this : followed, place, shot, seconds * Math.Max(1, scenario.speedMult));
    }

    /// <summary>How far the first of the player's sprint is ahead of his man, short of the line.</summary>
    float LeadOverFollowed() => scenario.CameraInFront && scenario.Followed.Runs.TryPeek(out var run)
        ? Math.Clamp(Math.Min(run.Line, scenario.Overlay!.Riders.Max(rider => scenario.FigureOf(rider).Distance))
            - scenario.Followed.Distance, 0, LongestLead)
        : 0;

    void ShowRiders(Actor followed, float seconds)
    {
        var frustum = new Frustum(View.Camera.Projection(View.Aspect));
        var onRoad = actors.Where(actor => actor.Figure.Shown
            || (actor.Figure.Distance >= finishLine && actor.Cyclist.Place.Distance < finishLine + RollOut));
        foreach (var actor in onRoad)
            actor.Cyclist.Show(View, frustum);
        foreach (var actor in onRoad.Where(actor => actor == followed || actor.Figure.Rider.isPlayer)
                     .OrderBy(actor => actor == followed ? 0 : Vector3.Distance(actor.Cyclist.Position, View.Camera.Eye)))
            actor.Tag.Show(View, actor.Cyclist.Crown, actor.Figure.Rider.isPlayer, actor == followed, seconds);
    }

    sealed class Actor(Figure figure, Cyclist cyclist, NameTag tag)
    {
        public Figure Figure => figure;

        public Cyclist Cyclist => cyclist;

        public NameTag Tag => tag;

        /// <param name="share">How far the picture is from the last step but one to the last.</param>
        public void Move(float share, float seconds, bool celebrates) => cyclist.Ride(
            figure.Shown
                ? RoadPlace.Between(figure.Before, figure.Now, share)
                : figure.Now with { Distance = MathF.Max(figure.Before.Distance, cyclist.Place.Distance + figure.speed * seconds) },
            celebrates ? FigurePose.Salute : figure.Pose,
            seconds);
    }
}
