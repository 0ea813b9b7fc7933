using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>The race ticker: who attacked, answered or took a point in the last seconds.</summary>
sealed class TickerLines : Column, IRacePanel
{
    const float LeastRoom = 280;

    /// <summary>From so many kilometres to go the top of the picture belongs to the finish banner.</summary>
    const float Finale = 1.5f;

    readonly RaceScreen screen;
    readonly WatchedRace race;
    List<(TickerMessage Message, int? Group)> shown = [];

    public TickerLines(RaceScreen screen) : base(4)
    {
        this.screen = screen;
        race = screen.Race;
        Items = Align.Start;
    }

    /// <summary>With a list open on the left and the strengths on the right, there is room for one line, below the strengths.</summary>
    bool IsHemmedIn => screen.statsShown && (race.ShownGroup is not null || race.currentGlobalClas is not null);

    public void Refresh()
    {
        var showsBanner = screen.View.ShowsTheLine || race.scenario.special || race.scenario.KmTo(race.points[^1]) < Finale;
        AlignY = showsBanner || IsHemmedIn ? Align.End : Align.Start;
        var latest = race.Ticker.Messages.TakeLast(IsHemmedIn ? 1 : RaceTicker.Lines)
            .Select(message => (message, GroupNow(message.Rider))).ToList();
        if (!latest.SequenceEqual(shown))
            Fill((shown = latest).Select(line => Line(line.Message, line.Group)));
    }

    protected override void ArrangeContent(SKRect inner)
    {
        if (IsHemmedIn)
            inner.Right = Display.CanvasWidth;

        // Between a list and the finishers it would be cut to pieces.
        Opacity = inner.Width < LeastRoom ? 0 : 1;
        base.ArrangeContent(inner);
    }

    /// <summary>Groups are counted anew every second. Who rides away is no longer in the one that he attacked.</summary>
    static int? GroupNow(RaceRiderItem rider) => rider.OrderStatus.Attacks ? null : rider.Group;

    static Row Line(TickerMessage message, int? group)
    {
        static Widget Sign(string icon, SKColor colour) => new Icon(icon, 20, Colours.White).Pad(3).On(colour, 4);
        static (Widget, string) Summit(int category) => (Signs.ClimbStone(category, 20), "txtTickerSummit");
        var (sign, what) = message.Action switch
        {
            TickerAction.Attack => (Sign(Of(Command.Attack).Icon, Colours.Ink), "txtTickerAttacks"),
            TickerAction.Answer => (Sign(Of(Command.Answer).Icon, Colours.Ink), "txtTickerAnswers"),
            TickerAction.Sprint => (Sign("bolt", Colours.Green), "txtTickerSprint"),
            TickerAction.Finish => (Sign("flag", Colours.Ink), "txtTickerWins"),
            TickerAction.ClimbSpecial => Summit(PointTypes.SpecialCategory),
            var climb => Summit(climb - TickerAction.Climb1 + 1),
        };
        var line = new Row(6,
            sign,
            new Label(KmText(message.Km, 0), Styles.Value, Colours.Ink2),
            new Label(message.RiderName, Styles.Strong),
            new Label($"({message.Rider.Team.Abb})", Styles.Head, Colours.Ink3),
            new Label(T(what), Styles.Body),
            group is { } number ? new Label(GroupText(number), Styles.Value, Colours.Ink2) : null).High(28).Pad(4, 0, 10, 0).Floating();
        return line.On(message.Rider.isPlayer ? Colours.Select : line.Ground, 6);
    }
}
