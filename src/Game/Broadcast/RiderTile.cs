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

    /// <summary>His group when the card last looked, and whether he could not hold its pace.</summary>
    (GroupItem? Group, bool Drop) before;
    double droppedUntil;

    /// <summary>Those who last left him behind.</summary>
    List<RaceRiderItem> gone = [];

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

        if (HasLostHisGroup())
        {
            droppedUntil = App.Clock.Time + DroppedFor;
            gone = before.Group!.Members.FindAll(IsAhead);
        }
        before = (race.GroupOf(rider), rider.Drop);
        dropped.Active = App.Clock.Time < droppedUntil && gone.Exists(IsAhead);
        group.Ground = dropped.Active ? Colours.Red : Colours.Ink;
        Ground = dropped.Active ? Colours.Miss : Colours.Card;

        var isChosen = race.Selection?.Rider == rider;
        Shift = new(0, isChosen ? -Raised : 0);
        (EdgeColour, EdgeWidth) = isChosen ? (Colours.Yellow, 3) : dropped.Active ? (Colours.Red, 2) : (Colours.Line, 1);
    }

    /// <summary>
    /// A few who ride away have not dropped him, unless he tried to hold their pace and could not. Nor has a bunch that rides past
    /// the one who led it, or past those who are with him.
    /// </summary>
    bool HasLostHisGroup()
    {
        if (before.Group is not { } company || rider.lastKM || rider.Finished)
            return false;
        return company.Members is [var pacemaker, ..] && IsAhead(pacemaker)
            && company.Members.Count(IsAhead) > (before.Drop ? 0 : company.Riders / 2);
    }

    bool IsAhead(RaceRiderItem other) => other.Group < rider.Group;

    void Beat() => Halo = rider.UnderAttack
        ? Colours.Yellow.Faint(MathF.Ceiling(Motion.PingPong(App.Clock.Time, 0.5f) * 2 * BeatSteps) / BeatSteps)
        : Colours.None;
}
