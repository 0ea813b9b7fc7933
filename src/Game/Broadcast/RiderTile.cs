using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>One of the player's riders at the foot of the screen: where he is, what he does and what he has left.</summary>
sealed class RiderTile : Pressable, IRacePanel
{
    const float Raised = 10;

    /// <summary>The beat of the edge goes in so many steps, to keep the painting down.</summary>
    const int BeatSteps = 4;

    /// <summary>Seconds for which the card says that he has been dropped, unless he gets back sooner.</summary>
    const float DroppedFor = 8;

    /// <summary>The three bars from the top: sign, name and what it means.</summary>
    public static readonly (string Icon, string Name, string Help)[] Readings =
    [
        ("heart", "txtCondition", "txtConditionInRace"),
        ("flame", "txtExplosivity", "txtExplosivenessInRace"),
        ("bolt", "txtEffort", "txtEffortInRace"),
    ];

    readonly RaceScreen screen;
    readonly RaceRiderItem rider;
    readonly Label group = Signs.Badge("").Named("Group").High(18).Pad(4, 0);
    readonly Label speed = new Label("", Styles.Value).Right().Grow().Named("Speed");
    readonly Icon order = new Icon("flag", 16).Named("Order");
    readonly Gauge[] gauges = Array.ConvertAll(Readings, reading =>
        new Gauge(new Icon(reading.Icon, 13, Colours.Ink2) { Filled = true }.Tip($"{T(reading.Name)}: {T(reading.Help)}")).High(16));
    readonly Label dropped = Signs.Badge(T("txtRiderDropped"), Colours.Red).Named("Dropped");

    /// <summary>His group when the card last looked, and whether he took turns at its front.</summary>
    (GroupItem? Group, bool Pulls) before;
    double droppedUntil;

    /// <summary>The group that dropped him, as it was then, until he gets back to it.</summary>
    GroupItem? lost;

    public RiderTile(RaceScreen screen, RaceRiderItem rider, int index) : base(() => screen.Do(() => screen.Race.SelectRider(rider)))
    {
        this.screen = screen;
        this.rider = rider;
        Name = $"Rider{N(rider.RiderCode)}";
        HoverGround = Colours.White;
        Shortcut = Key.Digit1 + index;
        Tooltip = rider.Record.FullName;
        var face = new Stack(
            screen.Wardrobe.InHelmet(rider.Record.Face, rider.TeamCode),
            new KeyCap(N(index + 1)).Pinned(Align.Start, Align.Start, -4, -3),
            new Column(-8, JerseysOf(rider.Standing).Select(jersey => Signs.LeaderJersey(jersey, 16)))
                .Pinned(Align.Start, Align.End, -5, 3));
        var head = new Row(6, face.Sized(38, 38), new Column(1,
            new Label(rider.Record.Surname, Styles.Heading.Sized(17)).Squeezed(),
            new Row(4, group, order, speed)).Grow());
        this.Floating().Sized(150, 104).Pad(8, 0).Fill(new Stack(
            new Column(0, [head.Pad(0, 0, 0, 4), .. gauges]),
            dropped.Pinned(Align.End, Align.Start, 0, -26)).Grow());
        EveryFrame(_ => Beat());
    }

    public void Refresh()
    {
        var race = screen.Race;
        var place = race.finishedRiders.IndexOf(rider);
        group.Text = GroupText(rider.Group);
        speed.Text = place >= 0 ? $"#{N(place + 1)}" : rider.Finished ? "" : screen.Speedometer.SpeedOf(rider);
        order.ShowOrder(rider.IncomingOrder);
        gauges[0].Show(rider.Condition);
        gauges[1].Show(rider.Explosiveness, ExplosivenessColour(rider.Explosiveness));
        gauges[2].Show(MathF.Round(screen.Speedometer.EffortOf(rider)), Colours.Ink);

        // A bunch that rides past those who take turns at its front has not dropped them, unless they could not hold its pace. While he
        // is seen racing for a line among the others, nobody has been dropped yet.
        var isRacing = race.scenario.FigureOf(rider).Sprinting;
        if (!isRacing && !before.Pulls && !rider.lastKM && IsBehind(before.Group))
            (lost, droppedUntil) = (before.Group, App.Clock.Time + DroppedFor);
        else if (!IsBehind(lost))
            lost = null;
        if (!isRacing)
            before = (race.GroupOf(rider), rider.Pulling && !rider.Drop);
        dropped.Active = lost is not null && App.Clock.Time < droppedUntil;
        group.Ground = dropped.Active ? Colours.Red : Colours.Ink;
        Ground = dropped.Active ? Colours.Miss : Colours.Card;

        var isChosen = race.Selection?.Rider == rider;
        Shift = new(0, isChosen ? -Raised : 0);
        (EdgeColour, EdgeWidth) = isChosen ? (Colours.Yellow, 3) : dropped.Active ? (Colours.Red, 2) : (Colours.Line, 1);
    }

    /// <summary>He is on the road, and more than half of a group is ahead of him; of two, the other.</summary>
    bool IsBehind(GroupItem? group) => group is not null && !rider.Finished
        && group.Members.Count(other => other.Group < rider.Group) > (group.Riders == 2 ? 0 : group.Riders / 2);

    void Beat() => Halo = rider.UnderAttack
        ? Colours.Yellow.Faint(MathF.Ceiling(Motion.PingPong(App.Clock.Time, 0.5f) * 2 * BeatSteps) / BeatSteps)
        : Colours.None;
}
