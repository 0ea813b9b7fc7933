namespace Musette.Game.Race;

/// <summary>
/// The streamed view: only the riders around the followed one have figures, on a stretch of road that is laid anew whenever the
/// camera has to go elsewhere. A group races for a line in a zone, a short road of its own.
/// </summary>
public sealed class ProceduralScenarioController : Scenario
{
    /// <summary>Metres from the followed rider.</summary>
    const float AddWithin = 750, RemoveBeyond = 800;

    /// <summary>Those over a line keep their speed: else the rest would ride into them.</summary>
    const float RollingOn = 1;

    const int LongestFile = 4;

    readonly RaceController raceControl;
    readonly Circuit? laidRoad;

    /// <summary>Its own: where the player looks must not change how the race goes.</summary>
    readonly Dice dice;

    /// <param name="laidRoad">A road to cut every stretch from. On it the view keeps to the riders that it had at the last cut.</param>
    public ProceduralScenarioController(RaceController race, Circuit? laidRoad) : base(race)
    {
        raceControl = race;
        this.laidRoad = laidRoad;
        dice = OwnDice();
        ForcedStart();
    }

    public override bool special => Overlay is not null;

    public override int SweptTiles => (int)((Followed.Distance - RemoveBeyond / Circuit.MetresPerUnit) / Circuit.TileLength);

    List<RaceItem> Profile => raceControl.Field.stageData;

    float ZoneStart => Circuit.Waypoints[StreamedRoad.ZoneStart].Distance;

    bool MustRegenerate => Followed is { Shown: false, Rider.Finished: false };

    /// <summary>Lays the road anew around the followed rider's group, also if he has a figure. A zone stays.</summary>
    public void SwitchGroup()
    {
        if (!special && !raceControl.rider3D.Finished)
            MakeZone();
    }

    /// <summary>After every tick: riders who have come near get a figure, and groups that are too far off lose theirs.</summary>
    internal void LinkGroup()
    {
        if (!MustRegenerate)
        {
            Arrange(raceControl.raceCurrentSpeed);
            foreach (var group in raceControl.groupData.Where(group => group.Members.Exists(IsLeftOver)))
                RemoveRiderAndGroup(group);
            if (laidRoad is null && !raceControl.rider3D.Finished)
                MakeRiders();
        }
        FixCameraIn();
    }

    internal override void FixCameraIn()
    {
        if (MustRegenerate)
            MakeZone();
    }

    /// <summary>Lays the zone's road, which stays empty until the player has chosen.</summary>
    internal void SpecialAction(SpecialScene scene)
    {
        Overlay = Choice = scene;
        Lay(StreamedRoad.MakeSpecial(Profile, scene.Point.pointInDB), OwnDice());
        Followed.Distance = ZoneStart;
    }

    /// <summary>Those who contest the point stand in front, the player's man behind his lead-outs; the rest follow as they rode.</summary>
    internal void CreatePeople(SpecialScene scene)
    {
        var files = scene.Riders.Except(scene.LeadOuts).OrderByDescending(scene.Competes)
            .SelectMany(rider => rider == scene.Competitor ? TrainOf(scene) : [[rider]]);
        Formation.LineUp(files.Select(file => file.ConvertAll(FigureOf)), ZoneStart);
        Launch(scene, Contesting, (rider, _, slopeClass) => rider.Multipliers[slopeClass]);
        Traffic.Enter(scene.Riders.Select(FigureOf));
    }

    /// <summary>With none of the player's riders left to follow, the camera stays at the finish.</summary>
    internal void BackToRace()
    {
        Overlay = null;
        ReturnAllToPools();
        FixCameraIn();
    }

    protected override void Move(float dt)
    {
        base.Move(dt);

        // Who has finished on paper still rides to the line.
        foreach (var figure in OnRoad)
        {
            if (figure is { Rider.Finished: true, StepsToLeave: null } && figure.Distance >= LastLine)
                CancelME(figure, RollingOn);
        }
    }

    protected override float LineOf(SpecialItem point) => point.pointInDB * Circuit.TileLength;

    protected override void Cross(Figure figure, Run run)
    {
        base.Cross(figure, run);
        raceControl.Pass(figure.Rider, run.Point);
        CancelME(figure, RollingOn);
        run.Scene!.Riding--;
    }

    /// <summary>The lead-outs and their man. A long train stands in two equal files, or he would start too far back to win.</summary>
    static List<RaceRiderItem>[] TrainOf(SpecialScene scene)
    {
        List<RaceRiderItem> train = [.. scene.Candidates.Intersect(scene.LeadOuts), scene.Competitor!];
        var beside = train.Count > LongestFile ? (train.Count + 1) / 2 : 0;
        return [train[beside..], train[..beside]];
    }

    static float Contesting(RaceRiderItem rider, SpecialItem point, int slopeClass) =>
        rider.Multipliers[slopeClass] + point.Rating(rider) * 0.1f / 100;

    Dice OwnDice() => new(raceControl.Dice.Below(int.MaxValue));

    void ForcedStart()
    {
        Lay(StretchAt(0), dice);
        LineUpForStart();
    }

    void MakeZone()
    {
        Lay(StretchAt(Peloton.CellOf(raceControl.GroupOf(raceControl.rider3D).LeaderPos)), dice);
        Arrange(raceControl.raceCurrentSpeed);
        MakeRiders();
    }

    Circuit StretchAt(int point) => laidRoad ?? StreamedRoad.Stretch(Profile, point, dice);

    /// <summary>Gives a figure to everybody who is near enough and has none.</summary>
    void MakeRiders()
    {
        var newcomers = simulatedGroup.Where(figure => figure is { Shown: false, Rider.Finished: false } && Away(figure.Rider) < AddWithin);
        foreach (var figure in newcomers.OrderByDescending(figure => figure.Mark))
            AddRider(figure);
    }

    void AddRider(Figure figure)
    {
        Formation.ChooseLane(figure);
        figure.speed = figure.Pace;
        Traffic.Merge(figure);
    }

    bool IsLeftOver(RaceRiderItem rider) => !rider.Finished && FigureOf(rider).Shown && Away(rider) > RemoveBeyond;

    /// <summary>Those stay who would be put back at once.</summary>
    void RemoveRiderAndGroup(GroupItem group)
    {
        var nearOnesStay = laidRoad is null || group.Group == raceControl.group3D;
        foreach (var rider in group.Members.Where(rider => !nearOnesStay || Away(rider) >= AddWithin))
            FigureOf(rider).Shown = false;
    }

    void ReturnAllToPools()
    {
        foreach (var figure in OnRoad)
            figure.Shown = false;
    }

    float Away(RaceRiderItem rider) => Math.Abs(rider.Position - raceControl.rider3D.Position);
}
