/*
 * Draws the index in one of two shapes, chosen by Section: wide lines with names on the home,
 * narrow icon signs elsewhere. Setting Section builds the widgets, and each one leaves an action
 * in a shared dictionary that updates its note or dot. Show then runs those actions with a club
 * survey and keeps the survey, so that a later rebuild can be filled from it. The hub sets Section
 * whenever the top screen changes and calls Show after each new survey.
 */
using Musette.Game.Club;
using Musette.Game.Look;

namespace Musette.Game.Hub;

/// <summary>The road book's table of contents: names and states on the home, a strip of icons beside every other screen.</summary>
sealed class HubIndex(ManagerControl hub) : Column
{
    const float WideWidth = 208, NarrowWidth = 56;

    /// <summary>
    /// Windows without an entry, such as the cards and the settings, are left out. GroupBy keeps
    /// the order of first appearance, so the table in HubWindows decides the order of groups and
    /// lines.
    /// </summary>
    static readonly IGrouping<string, HubWindow>[] Groups =
        [.. HubWindows.All.Where(window => window.Entry is not null).GroupBy(window => window.Entry!.Group)];

    /// <summary>
    /// One updater for each window drawn at present. They hold on to widgets of the current build,
    /// so they are cleared whenever the index is built again.
    /// </summary>
    readonly Dictionary<Window, Action<IndexState>> entries = [];
    ClubSurvey? club;

    /// <summary>The top-level window that the player is in.</summary>
    public Window Section
    {
        get;
        set
        {
            // The field starts at the enum's default, which may be the very value asked for. The
            // count tells an index not yet built from one already up to date.
            if (field == value && entries.Count > 0)
                return;
            // Set before building, because Sign reads Section to find out which stone to draw.
            field = value;
            entries.Clear();
            // Strip puts a divider before each group. Skip(1) drops the first one, and the home
            // sign stands at the top instead.
            if (value == Window.Home)
                this.Wide(WideWidth).Pad(8, 7, 8, 8).Fill(Groups.SelectMany(group => group.Select(Line).Prepend(Heading(group.Key))));
            else
                this.Wide(NarrowWidth).Pad(6, 6, 6, 8)
                    .Fill(Groups.SelectMany(Strip).Skip(1).Prepend(Sign(HubWindows.Of(Window.Home), "home")));
            // Fresh entries have no notes yet, so the last survey fills them at once. It is null
            // until the first Show.
            if (club is not null)
                Show(club);
        }
    }

    public void Show(ClubSurvey survey)
    {
        club = survey;
        foreach (var (window, show) in entries)
            show(IndexState.Of(window, survey));
    }

    protected override void Paint(Painter painter)
    {
        painter.Fill(Bounds, Colours.Well);
        painter.Fill(Bounds.RightPart(1), Colours.Line);
    }

    static Widget Heading(string key) => Blocks.GroupLabel(T(key)).High(25).Pad(8, 4, 0, 0);

    static void DrawLeader(Painter painter, SKRect box)
    {
        // The dashes keep 6 clear at each end: a box 40 wide gets a leader of 28. At 14 only 2
        // would be left, so none is drawn.
        if (box.Width > 14)
            painter.Dashes(box.Left + 6, box.MidY + 4, box.Right - 6, box.MidY + 4, Colours.LineStrong, dash: 1.5f, gap: 2.5f);
    }

    /// <summary>
    /// The empty text is tested first, so a state without words gets the chevron whatever its mark.
    /// </summary>
    static Widget Note(IndexState state) => state switch
    {
        { Text: "" } => new Icon("chevron-right", 14, Colours.Ink3),
        { Mark: IndexMark.New } => Signs.Badge(state.Text, Colours.Yellow),
        { Mark: IndexMark.NeedsYou } => new Label(state.Text, Styles.Heading.Sized(15), Colours.Red),
        _ => new Label(state.Text, Styles.Head.Sized(15), Colours.Ink3),
    };

    IEnumerable<Widget> Strip(IEnumerable<HubWindow> group) => group.Select(window => Sign(window, window.Entry!.Icon))
        .Prepend(new Stack(new Widget().Sized(24, 1).On(Colours.LineStrong).Pinned(Align.Centre, Align.Centre)).High(3));

    Widget Line(HubWindow window)
    {
        var note = new Stack();
        var name = new Label(T(window.TitleKey), Styles.Strong.Sized(14)).Squeezed().Pad(8, 0, 0, 0);
        // The note's stack stays in the row and only its content is swapped at each survey.
        entries[window.Code] = state => note.Fill(Note(state).With(shown => shown.Width = shown.NaturalWidth));
        return Entry(window, new Icon(window.Entry!.Icon, 18), name, new Drawing(DrawLeader) { MinWidth = 4 }.Grow(), note)
            .High(30).Pad(8, 0);
    }

    Widget Sign(HubWindow window, string icon)
    {
        // Fixed for the life of the sign, which is enough because a change of Section builds new
        // ones.
        var isHere = window.Code == Section;
        var dot = Signs.Dot(Colours.None, 7).Pinned(Align.End, Align.Start, -5, 5);
        // The strip has no room for the text, so only the mark comes through, as a colour. The
        // window the player is in shows no dot, even when it needs attention.
        entries[window.Code] = state => dot.Ground = isHere ? Colours.None : state.Mark switch
        {
            IndexMark.NeedsYou => Colours.Red,
            IndexMark.New => Colours.Yellow,
            _ => Colours.None,
        };
        var stone = isHere ? new Drawing((painter, box) => Stone.Draw(painter, box, Colours.Yellow, capHeight: 12)) : null;
        var symbol = new Icon(icon, 20).Pinned(Align.Centre, Align.Centre, y: isHere ? 6 : 0);
        return Entry(window, new Stack(stone, symbol, dot).Grow().AlignY(Align.Stretch)).High(isHere ? 40 : 34)
            .Tip(isHere ? null : T(window.TitleKey));
    }

    /// <summary>
    /// Opens by code alone, so a window listed in the index must have a Build in HubWindows;
    /// otherwise the click throws.
    /// </summary>
    Pressable Entry(HubWindow window, params IEnumerable<Widget> content) =>
        new(() => hub.Open(window.Code), content)
        { Name = $"Index{window.Code}", Gap = 0, Radius = 6, HoverGround = Colours.Paper, TipsBeside = true };
}
