/*
 * Draws the season as a horizontal road, with a tick for each day, a stone on today and a bar
 * under it for each of the club's races. The constructor gives each race a lane in which it
 * overlaps no other. Once the widget has its bounds, ArrangeContent groups overlapping bars into
 * clusters and splits the lane's height within each, while Paint draws the road itself. Both place
 * days through StartOf, so ticks and bars stay aligned. Today is taken once from the survey, so a
 * new day needs a new ribbon.
 */
using Musette.Game.Look;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>The season as a road: a tick a day, today's stone, and the club's races under it.</summary>
sealed class SeasonRibbon : Widget
{
    /// <summary>
    /// Road and LaneTop are measured down from the widget's top, so the bars begin 5 below the road
    /// line.
    /// </summary>
    const float Margin = 8, Road = 25, LaneTop = 30, LaneHeight = 21;
    const int DaysPerMark = 12;

    readonly int today;
    readonly List<RaceBar> bars = [];

    public SeasonRibbon(ClubSurvey club, Action openCalendar)
    {
        today = club.Day;
        Height = LaneTop + LaneHeight + 2;
        foreach (var race in club.OwnRaces)
        {
            var lane = 0;
            // Takes the lowest lane free of overlap. Races on days 1–5, 3–8 and 6–9 get lanes 0, 1
            // and 0, since the third starts after the first has ended.
            while (bars.Exists(bar => bar.Lane == lane && bar.Overlaps(race)))
                lane++;
            bars.Add(new(race, lane, today, openCalendar));
        }
        Fill(bars);
    }

    /// <summary>
    /// Follows from Bounds, so it holds good only once the widget has been laid out.
    /// </summary>
    float DayWidth => (Bounds.Width - 2 * Margin) / PasoDia.LastDay;

    public static string Dates(FullRaceItem race) =>
        race.StartDate == race.EndDate ? T("txtDayNumber", race.StartDate) : T("txtDaysFromTo", race.StartDate, race.EndDate);

    protected override void ArrangeContent(SKRect inner)
    {
        // The lane count is per cluster, so a race that overlaps no other keeps the full height
        // even if others elsewhere are stacked.
        foreach (var (bar, lanes) in Clusters().SelectMany(cluster => cluster.Select(bar => (bar, cluster.Max(other => other.Lane) + 1))))
        {
            // One lane gives a pitch of 22 and a bar 21 high; two give 11 and bars 10 high, with a
            // gap of 1 between them.
            var pitch = (LaneHeight + 1) / lanes;
            var top = inner.Top + LaneTop + bar.Lane * pitch;
            // A race's last day belongs to it, so the bar runs to the start of the day after. The
            // 1 taken off each side parts it from a race on the next day.
            bar.Arrange(new(StartOf(bar.Race.StartDate) + 1, top, StartOf(bar.Race.EndDate + 1) - 1, top + pitch - 1));
        }
    }

    protected override void Paint(Painter painter)
    {
        var road = Bounds.Top + Road;
        painter.Line(StartOf(1), road + 0.5f, StartOf(PasoDia.LastDay + 1), road + 0.5f, Colours.Ink3);
        for (var day = 1; day <= PasoDia.LastDay; day++)
        {
            var x = MathF.Floor(MiddleOf(day)) + 0.5f;
            var isMark = day == 1 || day % DaysPerMark == 0;
            painter.Line(x, road - (isMark ? 8 : 4), x, road, Colours.Ink3);
            // The numbers of today and of the days next to it are left out, as the stone covers
            // that spot: on day 11, 12 or 13 the mark at 12 goes without its number.
            if (isMark && Math.Abs(day - today) > 1)
                painter.Text(N(day), Styles.Head, Colours.Ink3, x, road - 16, Align.Centre);
        }
        Stone.Draw(painter, SKRect.Create(MathF.Round(MiddleOf(today)) - 13, road - 29, 26, 30), Colours.Yellow, N(today));
        if (bars.Count == 0)
            painter.Text(T("txtRibbonEmpty"), Styles.Small, Colours.Ink3, Bounds.MidX, Bounds.Top + LaneTop + LaneHeight / 2, Align.Centre);
    }

    /// <summary>
    /// Days count from 1. LastDay + 1 is valid too and gives the road's right end.
    /// </summary>
    float StartOf(int day) => Bounds.Left + Margin + (day - 1) * DayWidth;

    float MiddleOf(int day) => StartOf(day) + DayWidth / 2;

    // Races that run side by side share the lane's height.
    List<List<RaceBar>> Clusters()
    {
        List<List<RaceBar>> clusters = [];
        foreach (var bar in bars)
        {
            // Looks at the last cluster alone, which relies on the races coming in order of their
            // start day. One shared day with any member is enough: 1–5, 3–8 and 6–9 form one
            // cluster, although the first and third never meet.
            if (clusters is [.., var last] && last.Exists(other => other.Overlaps(bar.Race)))
                last.Add(bar);
            else
                clusters.Add([bar]);
        }
        return clusters;
    }

    sealed class RaceBar(FullRaceItem race, int lane, int today, Action pressed) : Pressable(pressed)
    {
        static readonly TextStyle Caption = Styles.Heading.Sized(14);

        public FullRaceItem Race => race;
        public int Lane => lane;
        public override bool IsTabStop => false;
        public override string Tooltip => $"{race.Name} · {Dates(race)}";

        /// <summary>
        /// Both ends count, so a race ending on day 5 overlaps one that starts on day 5.
        /// </summary>
        public bool Overlaps(FullRaceItem other) => race.StartDate <= other.EndDate && other.StartDate <= race.EndDate;

        protected override void Paint(Painter painter)
        {
            var isRequested = race.Estado == EntryStates.Requested;
            // Dates are tested before the entry's state: a race that is over or under way has its
            // own colours even if still marked as requested. Only a future race shows the
            // difference, though the edge below is drawn for a request at any date.
            var (ground, ink) =
                race.EndDate < today ? (Colours.Line, Colours.Ink2)
                : race.StartDate <= today ? (Colours.Yellow, Colours.Ink)
                : isRequested ? (Colours.White, Colours.Ink)
                : (Colours.Ink, Colours.White);
            painter.Fill(Bounds, ground.Towards(Colours.LineStrong, Hover * 0.3f), 3);
            if (isRequested)
                painter.Edge(Bounds, Colours.Ink, 1.5f, 3);
            var room = Bounds.Inset(6, 0);
            // A bar too thin for a line of text gets none. Otherwise the endings come longest
            // first, so the first that fits keeps the most of the name; if none fits the bar stays
            // blank, and the tooltip still gives the full name.
            if (room.Height >= Caption.LineHeight
                && Endings().FirstOrDefault(name => painter.Width(name, Caption) <= room.Width) is { } fitting)
                painter.Text(fitting, Caption, ink, room);
        }

        // "Tour of the High Plains", "High Plains", "Plains"; a hyphen parts words too.
        IEnumerable<string> Endings() => Enumerable.Range(0, race.Name.Length)
            .Where(start => (start == 0 || race.Name[start - 1] is ' ' or '-') && !char.IsLower(race.Name[start]))
            .Select(start => race.Name[start..]);
    }
}
