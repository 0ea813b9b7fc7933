using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Look;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The picture of a race: scenery, riders, and the camera on the followed one. It changes nothing in the race.</summary>
public sealed class RaceView
{
    /// <summary>Once its rider has finished, the camera waits so far behind the line and watches the others come in.</summary>
    const float FinishStand = FinishWatch.Stand;

    /// <summary>For the first of a group it stands nearer, and draws back before him.</summary>
    const float PhotoStand = 3;

    /// <summary>How much larger than others the winner's name is.</summary>
    const float WinnersTag = 1.4f;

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
    readonly Dictionary<(int Team, Jersey?), Outfit> outfits = [];
    readonly Dictionary<RaceRiderItem, NameTag> tags;
    readonly Dictionary<RaceRiderItem, RaceNumber> numbers;
    FinishWatch finishWatch;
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
        numbers = RaceNumber.StartList(race.raceRiders).ToDictionary(entry => entry.Key, entry => new RaceNumber(entry.Value, type));
        TakeRoad();
        Update(0);
    }

    public View3D View { get; } = new();

    public Landscape Landscape { get; private set; }

    public RaceCamera Camera { get; set; }

    /// <summary>The camera has left its rider for the finish line.</summary>
    public bool ShowsTheLine => finishWatch.First is not null;

    /// <summary>The race has laid another road: the next update takes a moment to build it.</summary>
    public bool MustCut => cuts != scenario.Cuts;

    Actor Followed => ActorOf(scenario.Followed);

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
        Landscape.ActiveTiles = scenario.ActiveTiles;
        Landscape.Show(View, camControl.Along, time);
        ClimateEffectController.Show(View, Landscape.Climate, scenario.Circuit.AltitudeAt(camControl.Along), time);
        ShowRiders(Followed, seconds);
    }

    [MemberNotNull(nameof(Landscape), nameof(camControl), nameof(finishWatch), nameof(actors))]
    void TakeRoad()
    {
        var circuit = scenario.Circuit;
        cuts = scenario.Cuts;
        Landscape = new(circuit, type, Climate.Of(race.Field.fullRace.Country)) { CrowdsByDensity = race is RaceController };
        camControl = new(circuit);
        finishWatch = new(race);
        finishLine = scenario.LastLine;

        // Its own dice: watching a race must not change how it goes.
        var dice = new Dice(circuit.Profile.Count);
        actors = [.. scenario.simulatedGroup.Select(figure => new Actor(
            figure,
            new(circuit, OutfitOf(figure.Rider), SkinOf(figure.Rider), dice) { Number = numbers[figure.Rider] },
            tags[figure.Rider]))];

        // One look up the road now, or it would all be built at once when the camera turns round at the start.
        camControl.Follow(View, Followed, scenario.Followed.Now, Shot.Rear, 0);
        Landscape.Show(View, camControl.Along, 0);
    }

    Actor ActorOf(Figure figure) => actors.First(actor => actor.Figure == figure);

    Outfit OutfitOf(RaceRiderItem rider) => outfits.GetValueOrDefault((rider.TeamCode, JerseyOf(rider)))
        ?? (outfits[(rider.TeamCode, JerseyOf(rider))] = new(Kit.FromStored(rider.Team), JerseyOf(rider)));

    static Jersey? JerseyOf(RaceRiderItem rider) =>
        rider.isLeader ? Jersey.Leader
        : rider.isPoints ? Jersey.Points
        : rider.isMountain ? Jersey.Mountain
        : rider.isYoung ? Jersey.Young
        : null;

    static Tint SkinOf(RaceRiderItem rider) => (uint)new Avatar(rider.Record.Face).SkinColor;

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
        var wasAtTheLine = ShowsTheLine;
        finishWatch.Update(seconds);
        if (wasAtTheLine != ShowsTheLine && place.Distance < finishLine)
            camControl.Cut();
        if (finishWatch.First is { } first && !(first == followed.Figure && place.Distance > finishLine + FinishStand))
        {
            ShowTheLine(ActorOf(first).Cyclist.Place, seconds);
            return;
        }
        var waits = place.Distance > finishLine + (followed.Figure.Pose == FigurePose.Salute ? LapOfHonour : FinishStand);
        if (waits)
            place = new(finishLine + FinishStand, 0);
        var isOver = place.Distance >= finishLine;
        var inFront = Camera == RaceCamera.Cam && (scenario.CameraInFront || isOver);
        var shot = inFront ? Shot.Front : Camera == RaceCamera.CamHeli && isOver ? Shot.HelicopterInFront : Shot.Of(Camera);
        lead = float.Lerp(LeadOverFollowed(), lead, MathF.Exp(-LeadEase * seconds * scenario.speedMult));
        if (inFront)
            shot = WithTheArch(shot.DrawnBack(lead));
        camControl.Follow(View, waits ? this : followed, place, shot, seconds * Math.Max(1, scenario.speedMult));
    }

    void ShowTheLine(RoadPlace first, float seconds)
    {
        var place = first.Distance > finishLine + FinishStand
            ? new(finishLine + FinishStand, 0)
            : first with { Distance = MathF.Max(first.Distance, finishLine + PhotoStand) };
        var shot = WithTheArch(Shot.Front).Closer(Noise.Ramp(3, 30, finishLine - first.Distance));
        lead = 0;
        camControl.Follow(View, finishWatch, place, shot, seconds * Math.Max(1, scenario.speedMult));
    }

    Shot WithTheArch(Shot shot) => shot.Widened(Noise.Ramp(2 * FinishStand, 0, MathF.Abs(camControl.Along - finishLine - FinishStand)));

    /// <summary>How far the first of the player's sprint is ahead of his man, short of the line.</summary>
    float LeadOverFollowed() => scenario.CameraInFront && scenario.Followed.Runs.TryPeek(out var run)
        ? Math.Clamp(Math.Min(run.Line, scenario.Overlay!.Riders.Max(rider => scenario.FigureOf(rider).Distance))
            - scenario.Followed.Distance, 0, LongestLead)
        : 0;

    void ShowRiders(Actor followed, float seconds)
    {
        var frustum = View.Frustum;
        var onRoad = actors.Where(actor => actor.Figure.Shown
            || (actor.Figure.Distance >= finishLine && actor.Cyclist.Place.Distance < finishLine + RollOut));
        foreach (var actor in onRoad)
            actor.Cyclist.Show(View, frustum);
        var winner = race.points[^1].passedPeople.FirstOrDefault();
        int Rank(Actor actor) => actor.Figure.Rider == winner ? 5
            : actor.Figure == finishWatch.First ? 4
            : actor == followed ? 3
            : actor.Figure.Rider.OrderStatus.Attacks ? 2
            : actor.Figure.Rider.isPlayer ? 1
            : 0;
        foreach (var actor in onRoad.Where(actor => Rank(actor) > 0 || actor.Tag.Lingers)
                     .OrderByDescending(Rank).ThenBy(actor => Vector3.Distance(actor.Cyclist.Position, View.Camera.Eye)))
        {
            var rider = actor.Figure.Rider;
            var size = rider == winner ? WinnersTag : Math.Sign(Rank(actor));
            actor.Tag.Show(View, actor.Cyclist.Crown, rider.isPlayer, actor == followed, seconds, size);
        }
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
