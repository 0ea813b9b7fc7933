/*
 * Three cards for the race screen: the race's title with the next point, the profile with the
 * groups' positions, and the buttons for speed, camera, bots, standings and exit. Each builds its
 * widgets once in the constructor, and its Refresh then copies the state of the race and view into
 * them. The buttons keep no state of their own: a press acts on the race or the view through the
 * screen, and the next Refresh shows the outcome.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using Musette.Game.Scenery;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>Which race this is, and what the followed rider comes to next.</summary>
sealed class RaceTitle : Card, IRacePanel
{
    readonly WatchedRace race;
    readonly Label next = new Label("", Styles.Head, Colours.Ink2).Squeezed().Grow(), distance = new("", Styles.Value.Sized(15));
    readonly Icon kind = new("flag", 14);

    public RaceTitle(WatchedRace race) : base(3)
    {
        this.race = race;
        Justify = Align.Centre;
        this.Floating().Wide(216).Pad(14, 0);
        Fill(
            StageLine(race.Field),
            new Label(race.Field.fullRace.Name, Styles.Screen.Sized(22)).Squeezed(),
            new Row(4, kind, next, distance).Named("NextPoint"));
    }

    /// <summary>
    /// Needs only the stage's field and no running race, so it can be called without a RaceTitle.
    /// </summary>
    public static Row StageLine(StageField field) => new(8,
        Signs.Category(field.fullRace.Category),
        Signs.Flag(field.fullRace.Country),
        new Label(Signs.StageName(field.fullRace, field.todayStage), Styles.Body, Colours.Ink2).Squeezed());

    public void Refresh()
    {
        // Takes the first point still ahead, which relies on the points lying in riding order.
        // Once none is ahead, the last one stays. A point that is both finish and sprint gets the
        // flag, as the finish is tested first.
        var point = race.points.Find(point => race.scenario.KmTo(point) > 0) ?? race.points[^1];
        (kind.Symbol, kind.Colour) =
            point.IsFinish ? ("flag", Colours.Ink) : point.IsSprint ? ("bolt", Colours.Green) : ("mountain", Colours.Red);
        next.Text = point.Place.Name;
        distance.Text = InKm(race.scenario.KmTo(point), decimals: 1);
        kind.Tooltip = PointKind(point);
    }
}

/// <summary>The profile with every group on it, between the followed rider's distance to go and his slope and speed.</summary>
sealed class RaceProgress : Card, IRacePanel
{
    readonly RaceScreen screen;
    readonly ProfileGraph graph;
    readonly Label toGo = new Label("", Styles.Display.Sized(44) with { Tabular = true }).Named("KmToGo");
    readonly Label slope = new Label("", Styles.Number.Sized(24)).Right().Named("Slope");
    readonly Label speed = new Label("", Styles.Number.Sized(20)).Right().Grow().Named("Speed");
    readonly Label GroupText = Signs.Badge("").Named("GroupText");

    public RaceProgress(RaceScreen screen)
    {
        this.screen = screen;
        // The profile is drawn once; Refresh only moves the positions on it.
        graph = new ProfileGraph(ProfileSize.Small).DrawProfile(screen.Race.Field.stageData);
        static Label Caption(string text) => new Label(text, Styles.Small, Colours.Ink2).Squeezed();
        var pace = new Row(3, speed, Caption("km/h")) { Items = Align.Baseline }.High(28);
        this.Floating().Pad(16, 8).Fill(new Row(8,
            new Column(4, toGo, new Row(6, GroupText, Caption(T("txtKmToGo")))).Wide(124),
            graph.Grow().Pad(0, 4),
            new Column(0, slope, Caption(T("txtSlope")).Right(), pace).Wide(76)).Grow());
    }

    public void Refresh()
    {
        var race = screen.Race;
        var group = race.GroupOf(race.rider3D);
        var length = race.Field.stageData[^1].Km;
        // LeaderPos is in metres, and the cap keeps a group on the profile after the line: 180200
        // on a stage of 180 km gives 180, not 180.2.
        float KmOf(GroupItem one) => Math.Min(length, one.LeaderPos / 1000);
        toGo.Text = N(race.scenario.KmTo(race.points[^1]), 1);
        slope.Text = Percent(group.Slope);
        speed.Text = screen.Speedometer.SpeedOf(race.rider3D);
        // The class name is needed because the label field GroupText hides the imported method.
        GroupText.Text = RaceSigns.GroupText(group.Group);
        graph.ShownKm = KmOf(group);
        List<float> others = [.. race.groupData.Where(other => other != group).Select(KmOf)];
        // A new list is built at each refresh, so the contents are compared, and the graph is
        // given a new list only when a position has changed.
        if (!others.SequenceEqual(graph.OtherKms))
            graph.OtherKms = others;
    }
}

/// <summary>The speeds, the three cameras, the standings and the way out.</summary>
sealed class RaceButtons : Card, IRacePanel
{
    /// <summary>
    /// In the order of the RaceCamera values: the constructor pairs the two by position, Refresh
    /// compares the index with the current camera, and the K key wraps at this length. A new camera
    /// needs its entry here.
    /// </summary>
    static readonly (string Icon, string Name)[] Cameras =
        [("video", "txtCameraRider"), ("helicopter", "txtCameraHelicopter"), ("motorbike", "txtCameraMotorbike")];

    readonly RaceScreen screen;
    readonly Button[] speeds, cameras;
    readonly Button bots, standings, ExitButton;

    public RaceButtons(RaceScreen screen) : base(6)
    {
        // Must come first, as Race and Speeds below read through this field.
        this.screen = screen;
        Justify = Align.Centre;
        // The caption counts positions while the press sends the value from Speeds, so the third
        // button reads ×3 whatever its speed is.
        speeds = [.. Speeds.Select((speed, i) => Small($"x{N(i + 1)}", $"×{N(i + 1)}", null, () => ChangeSpeed(speed)))];
        cameras = [.. Enum.GetValues<RaceCamera>().Zip(Cameras, (camera, sign) =>
            Small(camera.ToString(), "", sign.Icon, () => Use(camera)).Tip(WithKey(T(sign.Name), Key.K)))];
        standings = Small("Standings", "", "list-numbers", screen.ShowClas).OnKey(Key.S).Tip(WithKey(T("txtStandings"), Key.S));
        ExitButton = Small(nameof(ExitButton), "", "door-exit", screen.PopUpExit);
        bots = Small("Bots", "", "robot", screen.BotsOnOff);
        // A lone speed leaves nothing to choose, so its button is switched off. The rules must
        // give at least one speed.
        speeds[0].Active = speeds.Length > 1;
        bots.Active = Race.Rules.Bots == BotsSwitch.Button;
        standings.Active = Race.Rules.HasStandings;
        this.Floating().Wide(216).Pad(11, 0);
        Fill(new Row(4, [.. speeds, new Spacer(), bots, standings]), new Row(4, [.. cameras, new Spacer(), ExitButton]));
    }

    WatchedRace Race => screen.Race;

    IReadOnlyList<int> Speeds => Race.Rules.Speeds;

    public void Refresh()
    {
        // The reason shown on locked buttons. It is null while the race is paused or the exit may
        // be opened, and the tooltips then fall back to the key hint.
        var held = !Race.CanPopUpExit && !Race.paused ? T("txtNotDuringAction") : null;
        foreach (var (button, speed) in speeds.Zip(Speeds))
        {
            // Marks the speed in force, not the one asked for: a nominal 4 under a limit of 2
            // selects the button for 2.
            button.IsSelected = speed == Math.Min(Race.raceNominalSpeed, Race.SpeedLimit);
            // The slowest speed and the current one stay enabled even when the race cannot speed
            // up.
            button.Enabled = button.IsSelected || speed == RaceCore.x1 || Race.CanSpeedUp;
            button.Tooltip = (button.Enabled ? null : held) ?? WithKey(T("txtRaceSpeed"), T("txtKeySpace"));
        }
        foreach (var (index, button) in cameras.Index())
            button.IsSelected = index == (int)screen.View.Camera;
        bots.IsSelected = Race.botsOn;
        bots.Tooltip = WithKey(Race.botsOn ? "BOTS ON" : "BOTS OFF", "Ctrl+B");
        standings.IsSelected = Race.currentGlobalClas is not null;
        // The list can be opened only while racing, but once open its button stays enabled so that
        // it can be closed.
        standings.Enabled = standings.IsSelected || Race.raceStatus == RaceStatus.Racing;
        ExitButton.Enabled = Race.CanPopUpExit && Race.raceStatus != RaceStatus.Finished;
        ExitButton.Tooltip = held ?? WithKey(T("txtLeave"), "Esc");
    }

    /// <summary>
    /// True means that the key was used. Repeats from a key held down are refused, so holding Space
    /// or K steps just once.
    /// </summary>
    protected override bool OnShortcut(KeyPress press)
    {
        // Goes up by x1 from the nominal speed and wraps after the last: if x1 is 1 and the last
        // speed is 3, the round is 1, 2, 3, 1.
        if (press is { Key: Key.Space, IsRepeat: false })
            ChangeSpeed(Race.raceNominalSpeed % Speeds[^1] + RaceCore.x1);
        else if (press is { Key: Key.K, IsRepeat: false })
            Use((RaceCamera)(((int)screen.View.Camera + 1) % Cameras.Length));
        else
            return false;
        return true;
    }

    static Button Small(string name, string text, string? icon, Action pressed) =>
        new Button(text, pressed, icon: icon).Named(name).Sized(44, 34).Pad(0);

    void ChangeSpeed(int speed) => screen.Do(() => Race.ChangeSpeed(speed));

    void Use(RaceCamera camera) => screen.Do(() => screen.View.Camera = camera);
}
