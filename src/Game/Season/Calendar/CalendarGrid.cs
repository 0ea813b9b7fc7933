/*
 * Lays out the season's races as bars over a grid of days and turns a press on a bar into a race
 * and a stage. The constructor makes the bars and the lane labels once; ArrangeContent places
 * them, and the painting methods draw the days and today's marker. Cell and Slot hold the geometry
 * that bars, labels and day numbers share, so a change there moves them together. Days, rows and
 * categories are plain numbers, days and categories counting from 1. Calendario sets Selected,
 * which the bars read as they paint.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>Twelve days to a row, three lanes to a day, and a bar for each race on each row that it touches.</summary>
sealed class CalendarGrid : Widget
{
    public const float LaneLabels = 36;

    /// <summary>
    /// Rows is a whole-number division, so the last day has to be a multiple of DaysPerRow, or the
    /// days left over would fall below the rows that the height is shared among. The season's 72
    /// days make 6 rows.
    /// </summary>
    const int DaysPerRow = 12, Rows = PasoDia.LastDay / DaysPerRow;
    const float DayNumbers = 17, RowGap = 5;

    /// <summary>
    /// Read once from the hub, so a new day needs a new grid; Calendario makes one on each refresh.
    /// </summary>
    readonly int today;
    readonly List<(Label Label, int FirstDay, int Category)> lanes;

    public CalendarGrid(IEnumerable<FullRaceItem> races, ManagerControl hub, Action<FullRaceItem, int> pressed)
    {
        today = hub.Day;
        // A race is cut wherever it crosses the end of a row. One that starts on day 10 with 5
        // stages covers days 10 to 14: days 10 to 12 give row 0 and days 13 and 14 give row 1,
        // hence two bars. Taking 1 off the day keeps day 12 in the first row.
        Fill(from race in races
             from days in Enumerable.Range(race.StartDate, race.Stages).GroupBy(day => (day - 1) / DaysPerRow)
             select new RaceBar(this, race, days.First(), days.Last(), pressed) { Look = RaceLook.Of(race, hub) });
        // Each label remembers the first day of its row (1, 13, 25 and so on), which is enough for
        // Slot to find its height later.
        lanes = [.. from row in Enumerable.Range(0, Rows)
                    from category in RaceCategories.All
                    select (Add(LaneLabel(category)), row * DaysPerRow + 1, category)];
    }

    /// <summary>The code of the race that is pointed at.</summary>
    public int Selected { get; set => Change(ref field, value); }

    /// <summary>
    /// Worked out from the present bounds, so it follows a resize. A width of 996 leaves 960 for
    /// the days, or 80 each.
    /// </summary>
    float DayWidth => (Bounds.Width - LaneLabels) / DaysPerRow;

    protected override void ArrangeContent(SKRect inner)
    {
        // First and Last are in the same row, so the union of their slots is one flat strip.
        foreach (var bar in Shown.OfType<RaceBar>())
            bar.Arrange(SKRect.Union(Slot(bar.First, bar.Race.Category), Slot(bar.Last, bar.Race.Category)));
        // Only the height comes from the slot; the sides are replaced to put the label in the
        // margin left of the first day.
        foreach (var (label, first, category) in lanes)
            label.Arrange(Slot(first, category) with { Left = Bounds.Left + 2, Right = Bounds.Left + LaneLabels });
    }

    protected override void Paint(Painter painter)
    {
        for (var day = 1; day <= PasoDia.LastDay; day++)
        {
            var cell = Cell(day);
            painter.Fill(cell, day == today ? Colours.Yellow.Faint(0.45f) : day < today ? Colours.Well.Faint(0.5f) : Colours.None);
            painter.Fill(cell.LeftPart(1), Colours.Line);
            // Today's number is left out here because PaintOver draws it on the stone.
            if (day != today)
                painter.Text(
                    N(day), day < today ? Styles.Head : Styles.Head.Bold, day < today ? Colours.Ink3 : Colours.Ink,
                    cell.Left + 5, cell.Top + 9);
        }
        for (var first = 1; first <= PasoDia.LastDay; first += DaysPerRow)
            painter.Fill(SKRect.Create(Bounds.Left, Cell(first).Bottom, Bounds.Width, 1), Colours.LineStrong);
    }

    protected override void PaintOver(Painter painter)
    {
        // Half of the width of 26 is taken off to centre the stone on the day, and it starts 9
        // above the cell, across the row's upper edge. Rounding comes before these whole offsets,
        // so the stone keeps to whole units.
        var stone = SKRect.Create(MathF.Round(Cell(today).MidX) - 13, MathF.Round(Cell(today).Top) - 9, 26, 27);
        Stone.Draw(painter, stone, Colours.Yellow, N(today), capHeight: 11);
    }

    static Label LaneLabel(int category) => new(Signs.CategoryName(category), Styles.Head.Bold, Colours.Ink2)
    { Name = $"Lane{N(category)}", Tooltip = Signs.AboutCategory(category), TipsBeside = true };

    SKRect Cell(int day)
    {
        // The last row needs no gap below it, so one gap is added to the height before it is
        // shared out; the 1 taken off leaves room for the strong line under the last row.
        var pitch = (Bounds.Height + RowGap - 1) / Rows;
        // Day 30 gives 29, which is row 2 and column 5, both from 0.
        var (row, column) = Math.DivRem(day - 1, DaysPerRow);
        return SKRect.Create(Bounds.Left + LaneLabels + column * DayWidth, Bounds.Top + row * pitch, DayWidth, pitch - RowGap);
    }

    SKRect Slot(int day, int category)
    {
        var cell = Cell(day);
        // The lanes share what is left below the day number. In a cell 80 high with three
        // categories a lane is 21 and its bar 19, and category 2 starts 38 below the top of the
        // cell.
        var lane = (cell.Height - DayNumbers) / RaceCategories.All.Count;
        return SKRect.Create(cell.Left + 2, cell.Top + DayNumbers + (category - 1) * lane, cell.Width - 3, lane - 2);
    }

    /// <summary>
    /// One row's part of a race. It keeps the grid to read the day width and the selection as they
    /// are at the time of use.
    /// </summary>
    sealed class RaceBar : Pressable
    {
        static readonly TextStyle Caption = Styles.Head;

        readonly CalendarGrid grid;

        public RaceBar(CalendarGrid grid, FullRaceItem race, int first, int last, Action<FullRaceItem, int> pressed) : base(null)
        {
            this.grid = grid;
            Race = race;
            First = first;
            Last = last;
            Name = $"Race{N(race.RaceCode)}";
            // The day is found from the pointer when the bar is pressed. With First 13 and days 80
            // wide, a pointer 170 from the left gives 13 + 2, day 15. The clamp keeps a pointer on
            // or past the edge within this bar's days.
            Pressed = () => pressed(
                race, race.StageOn(Math.Clamp(first + (int)((App.Input.Pointer.X - Bounds.Left) / grid.DayWidth), first, last)));
        }

        public FullRaceItem Race { get; }
        public int First { get; }
        public int Last { get; }
        public required RaceLook Look { get; init; }

        public override bool IsTabStop => false;
        public override string Tooltip => $"{Race.Name} · {T(Look.TextKey)}";

        protected override void Paint(Painter painter)
        {
            // Cut flat where the race runs on in another row.
            var whole = Bounds with
            {
                Left = Bounds.Left - (First > Race.StartDate ? 8 : 0),
                Right = Bounds.Right + (Last < Race.EndDate ? 8 : 0),
            };
            var isSelected = grid.Selected == Race.RaceCode;
            // On a side where the race runs on, the clip stops at the bounds and so cuts off the
            // rounded corner of the longer shape; on the other sides it leaves 2 for the outline
            // of a selected race. Inset moves both sides alike, so Right is then set by itself.
            var shown = Bounds.Inset(whole.Left < Bounds.Left ? 0 : -2, -2);
            using var clip = painter.Clip(shown with { Right = Bounds.Right + (whole.Right > Bounds.Right ? 0 : 2) });
            var words = Bounds.Inset(4, 0);
            // A one-day race has no icon, which leaves its narrow bar to the name.
            var showsIcon = Look.Icon is not null && (First < Last || Race.Stages > 1);
            Look.Paint(painter, whole, showsIcon ? words.Right - 8 : null, Hover);
            if (isSelected)
            {
                // The dark edge comes second so that it lies on the wider yellow one.
                painter.Edge(whole.Inset(-1), Colours.Yellow, 4, 5);
                painter.Edge(whole.Inset(-1.5f), Colours.Ink, 1.5f, 5);
            }

            // Without a picture for the country the name simply starts further left; with one, the
            // words move 22 to clear the flag.
            if (Race.Stages > 1 && App.Pictures.Image(Signs.FlagImage(Race.Country)) is { } flag)
            {
                var place = SKRect.Create(words.Left + 1, MathF.Round(Bounds.MidY - 6), 16, 12);
                painter.Image(flag, place, 2);
                painter.Edge(place, Colours.Ink.Faint(0.18f), 1, 2);
                words.Left += 22;
            }
            // A one-day name that is too wide changes style rather than being dropped. A longer
            // race with only one day on this row gets no name there, just its flag and icon, and
            // the tooltip still tells which race it is.
            if (Race.Stages == 1)
                painter.Text(
                    Race.Name, painter.Width(Race.Name, Caption) <= words.Width ? Caption : Styles.Axis,
                    Look.Ink, Bounds.Inset(2, 0), Align.Centre);
            else if (First < Last)
                painter.Text(Race.Name, Caption, Look.Ink, words with { Right = words.Right - (showsIcon ? 18 : 0) });
        }
    }
}
