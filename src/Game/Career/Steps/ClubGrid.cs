/*
 * Shows the clubs of one division as a grid of cells beside a brief, and tells its owner which
 * club is chosen. A tab calls PopulateTeamGrid, which refills the grid and picks a club; a press
 * or an arrow key picks one directly. All of these end in LoadTeamBrief, the one place after
 * construction that sets current, so the marked cell, the brief and the owner's choice stay in
 * step.
 */
using Musette.Game.Avatars;
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>The clubs of one division at a time, and the brief of the chosen one.</summary>
sealed class ClubGrid : Row
{
    const int Columns = 4;

    readonly ILookup<int, ClubOffer> offers;
    readonly Grid grid = new(Columns, 4);
    readonly Stack brief = new Stack().Wide(ClubBrief.CardWidth);
    readonly Action<int> chosen;
    readonly Action opened;
    List<ClubOffer> shown = [];
    /// <summary>
    /// The code of the chosen club, or 0 when the division shown has no open one. Once the grid is
    /// filled, a code other than 0 belongs to a club in shown.
    /// </summary>
    int current;

    /// <param name="chosen">Hears the code of each club that the brief turns to; 0 in a division without an open club.</param>
    /// <param name="opened">What a double click on a club does, or Enter on the chosen one.</param>
    public ClubGrid(ILookup<int, ClubOffer> offers, int club, Action<int> chosen, Widget? note, Action opened) : base(16)
    {
        this.offers = offers;
        this.chosen = chosen;
        this.opened = opened;
        current = club;
        // Sorted by division so that the fallback below is the first open club of the highest one.
        // At manager level 2 that is the ninth club of the first division, as the eight before it
        // need level 3.
        var open = offers.SelectMany(division => division).Where(offer => !offer.IsLocked).OrderBy(offer => offer.Club.Category).ToList();
        var category = (open.Find(offer => offer.Club.TeamCode == current) ?? open.FirstOrDefault())?.Club.Category
            ?? ClubOffers.SecondDivision;
        var tabs = new Tabs([T("txtFirstDivision"), T("txtSecondDivision")], category - 1, tab => PopulateTeamGrid(tab + 1))
            .Named("Divisions");
        Fill(new TabbedCard(tabs, new Card(0, grid.Grow()).Pad(8), note).Grow(), brief);
        PopulateTeamGrid(category);
    }

    protected override bool OnShortcut(KeyPress press)
    {
        // One row counts as four places, so a step down from place 5 leads to 9. The clamp below
        // holds a step past either end at the first or last club.
        var step = press.Sideways + Columns * press.Rows;
        if (step == 0 || current == 0)
            return base.OnShortcut(press);
        App.Input.Focused = null;
        var place = shown.FindIndex(offer => offer.Club.TeamCode == current);
        // A locked club leaves the choice where it was, but the key still counts as handled.
        if (shown[Math.Clamp(place + step, 0, shown.Count - 1)] is { IsLocked: false } next)
            LoadTeamBrief(next);
        return true;
    }

    static string CellName(int club) => $"Team{N(club)}";

    void PopulateTeamGrid(int category)
    {
        shown = [.. offers[category]];
        grid.Fill(shown.Select(Cell));
        // The chosen club survives if this division has it; otherwise the first open one takes
        // over, so changing the tab can change the owner's choice as well.
        var open = shown.FindAll(offer => !offer.IsLocked);
        LoadTeamBrief(open.Find(offer => offer.Club.TeamCode == current) ?? open.FirstOrDefault());
    }

    Pressable Cell(ClubOffer offer)
    {
        var club = offer.Club;
        var standing = offer.IsLocked
            ? new Row(4,
                new Icon("lock", 16, Colours.Ink3),
                new Label(T("txtLevelNeeded", offer.LevelNeeded), Styles.Head, Colours.Ink3)).Grow()
            : new Row(8, Values.Banded(club.Level).Grow(), new Label(N(club.Level), Styles.Value)).Grow();
        var words = new Column(4,
            new Label(club.Name, Styles.Heading, offer.IsLocked ? Colours.Ink3 : Colours.Ink).Squeezed(),
            new Row(8, Signs.Flag(club.Country), standing));
        var badge = new JerseyBadge(Kit.Of(club), 48) { Opacity = offer.IsLocked ? 0.45f : 1 };
        return new Pressable(() => Press(offer), badge, words.Grow())
        { Name = CellName(club.TeamCode), Enabled = !offer.IsLocked, Radius = 6, DoublePressed = opened }.Pad(8, 0, 12, 0);
    }

    void Press(ClubOffer offer)
    {
        // With the keyboard a second press on the chosen club goes on; with the mouse that is left
        // to DoublePressed, and a single press only selects.
        if (App.Input.UsesKeyboard && offer.Club.TeamCode == current)
            opened();
        else
            LoadTeamBrief(offer);
    }

    void LoadTeamBrief(ClubOffer? offer)
    {
        current = offer?.Club.TeamCode ?? 0;
        // Cells are found by name, so the grid must be filled with the new division before this
        // runs.
        foreach (var cell in grid.Shown.OfType<Pressable>())
            cell.IsSelected = cell.Name == CellName(current);
        brief.Fill(offer is null ? new Card(0, Blocks.EmptyState(T("txtEarnYourName"), T("txtManagerLevelHelp"))) : new ClubBrief(offer));
        chosen(current);
    }
}
