/*
 * Lists one classification at a time in a table with tabs. The race holds which one is wanted, and
 * null means closed. A tab only asks the race to switch; the next Refresh sees the new value, sets
 * the tab and refills the table. Columns and lines are rebuilt only when the type differs from the
 * one last shown.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using static Musette.Game.Broadcast.RaceSigns;

namespace Musette.Game.Broadcast;

/// <summary>The four classifications as they stood before today's stage.</summary>
sealed class StandingsOverlay : Panel, IRacePanel
{
    /// <summary>
    /// In the order of the Classification values, which start at 1 here: tab 0 asks for value 1,
    /// and Refresh subtracts 1 to get back to the tab.
    /// </summary>
    static readonly string[] Captions = ["txtTableGeneral", "txtTableYoung", "txtTablePoints", "txtTableMountain"];

    readonly RaceScreen screen;
    readonly Choice tabs;
    readonly Table<ClasItem> table;
    /// <summary>
    /// Kept when the panel closes, so opening the same classification again finds its table still
    /// filled.
    /// </summary>
    Classification? shown;

    public StandingsOverlay(RaceScreen screen)
    {
        this.screen = screen;
        var field = screen.Race.Field;
        tabs = new Choice(
            Captions.Select(key => T(key)), 0, tab => screen.Do(() => screen.Race.SwitchGlobalClas((Classification)(tab + 1))));
        // An empty table has two texts: one for when the general classification has no lines at
        // all, the other for when only the chosen one has none.
        table = new()
        {
            RowHeight = 30,
            RowName = line => $"Standing{N(line.riderCode)}",
            RowGround = line => screen.Wardrobe.GroundOf(line.teamCode),
            Empty = () => field.Standings.globalClas.Count == 0
                ? Blocks.EmptyState(T("txtNoResultYet"), T("txtNoResultYetText"))
                : Blocks.EmptyState(T("txtNobodyClassified"), ""),
        };
        // The table is a stage behind: on stage 5 the heading names stage 4, and on stage 1 it
        // names none.
        var head = new Row(8,
            new Label(T("txtStandings"), Styles.ListHeading),
            new Label(field.todayStage > 1 ? T("txtAfterStage", field.todayStage - 1) : "", Styles.Small, Colours.Ink2).Grow(),
            CloseButton("CloseStandings", screen.ShowClas));
        Fill(new Card(0, new Column(4, head, tabs.Evenly()).Pad(16, 8, 8, 0), table.Grow()).Floating().Wide(480).Pad(0));
    }

    public void Refresh()
    {
        var wanted = screen.Race.currentGlobalClas;
        this.OpenIf(wanted is not null);
        if (wanted is not { } type || type == shown)
            return;
        shown = type;
        tabs.Index = (int)type - 1;
        var lines = screen.Race.Field.Standings.Table(type);
        // Emptied before the columns change, so that lines of the old classification are not put
        // through the new columns. The first line's time is the best time, or 0 if there are no
        // lines.
        table.Show([]);
        table.Columns = Columns(type, lines.FirstOrDefault()?.time ?? 0);
        table.Show(lines).ScrollToTop();
    }

    TableColumn<ClasItem>[] Columns(Classification type, int bestTime)
    {
        static TableColumn<ClasItem> Number(string head, float width, Func<ClasItem, string> text) =>
            new(head, width, line => new Label(text(line), Styles.Value)) { Align = Align.End };
        // The general and young classifications share the last case: the time, then the gap to the
        // best. With a best time of 5000, a line of 5045 shows "+" and the text for 45, and a line
        // of 5000 shows nothing.
        TableColumn<ClasItem>[] scores = type switch
        {
            Classification.Points => [Number(T("txtTablePoints"), 80, line => N(line.points))],
            Classification.Mountain => [Number(T("txtTableMountain"), 80, line => N(line.mountainPoints))],
            _ =>
            [
                Number(T("txtTime"), 84, line => screen.Race.ReturnTime(line.time)),
                Number("", 68, line => line.time == bestTime ? "" : "+" + screen.Race.ReturnTime(line.time - bestTime)),
            ],
        };
        return
        [
            Number(T("txtTableGeneral"), 48, line => N(line.pos)),
            new(T("txtRider"), 0, line => new Row(4, screen.Wardrobe.Name(line.nameString, line.teamCode), Jerseys(line))),
            new(T("txtClub"), 48, line => new Label(line.teamAbb, Styles.Head, Colours.Ink3)),
            .. scores,
        ];
    }
}
