/*
 * Shows the cover of the game with its save slots, and the ways to the settings, the editor and
 * out. The constructor sets up the frame once, and Refresh fills just the page, so it can run
 * again without disturbing what stands beside it. Refresh reads the slots, picks at most one to
 * suggest and hands it to the cards, which Itinerary joins with a dashed line.
 */
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Scenery;

namespace Musette.Game.Career;

/// <summary>The cover of the road book: the game's name over the save slots, which stand along a road like the places of a stage.</summary>
sealed class TitlePage : Row
{
    const float PageWidth = 540, Margin = 32, RoadWidth = 14;

    readonly GameSelection screen;
    readonly Column page = new Column(16).Wide(PageWidth).Pad(Margin, 28, Margin, 20).On(Colours.Paper);

    public TitlePage(GameSelection screen)
    {
        this.screen = screen;
        Fill(new INTROWP(), new Spacer(), new Drawing(PaintRoad).Wide(RoadWidth), page);
        Refresh();
    }

    /// <summary>Writes the page anew, while the riders beside it ride on.</summary>
    public void Refresh()
    {
        var slots = App.Store.GetUserBasicData().ConvertAll(entry => SaveSlot.Read(App.Store, entry));
        // LastSave is compared as text, character by character whatever the language, so its
        // stored form has to sort in the order of time. MaxBy gives null when no slot is playable.
        var playedLast = slots.Where(slot => slot.IsPlayable).MaxBy(slot => slot.Entry.LastSave, StringComparer.Ordinal);
        // Without a playable career the first free slot is suggested. If every slot is used and
        // broken, this is null, no card matches, and none takes Enter.
        var suggested = playedLast ?? slots.Find(slot => slot.IsFree);
        var tagline = new Label(T("txtTagline"), Styles.ListHeading with { Weight = 600 }, Colours.Ink2).Squeezed();
        page.Fill(
            new Column(8, Signs.Wordmark(72), tagline),
            new Itinerary(slots.Select(slot => new SlotCard(slot, slot == suggested, screen))).Grow(),
            slots.Exists(slot => slot.IsFree) ? null : new Label(T("txtSlotsFull"), Styles.Small, Colours.Ink3).Centred().Squeezed(),
            Foot());
    }

    static void PaintRoad(Painter painter, SKRect box)
    {
        painter.Fill(box, Colours.Ink);
        painter.Dashes(box.MidX, box.Top + 6, box.MidX, box.Bottom, Colours.White, dash: 20, gap: 16, width: 2);
    }

    /// <summary>
    /// Refresh is handed to the settings, which call it after a change of language so that the
    /// texts here are fetched again.
    /// </summary>
    Row Foot() => new(4,
        new Button(T("txtSettings"), () => new TitleSettings(Refresh).Open(), ButtonKind.Quiet, "settings").Small().Named("Settings"),
        new Button(T("txtEditor"), screen.EditDatabase, ButtonKind.Quiet, "pencil").Small().Named("Editor"),
        new Button(T("txtQuit"), App.Quit, ButtonKind.Quiet, "power").Small().Named("Quit"),
        new Spacer(),
        new Row(8,
            new Icon("award", 18, Colours.Ink3),
            new Label(T("txtManagerLevel", App.Store.ManagerLevel()), Styles.Head, Colours.Ink3))
            .Tip(T("txtManagerLevelHelp")));

    sealed class Itinerary : Column
    {
        public Itinerary(IEnumerable<SlotCard> slots) : base(8, slots) => Justify = Align.Centre;

        protected override void Paint(Painter painter)
        {
            // The pattern needs two cards or more; with none or one there is nothing to join.
            if (Shown is not [var first, .., var last])
                return;
            // Half a stone's width, 28 / 2 = 14, in from the card's left edge, so that the line
            // runs through the middle of the stones.
            var x = first.Bounds.Left + SlotCard.StoneWidth / 2;
            painter.Dashes(x, first.Bounds.MidY, x, last.Bounds.MidY, Colours.LineStrong, dash: 5, gap: 4, width: 2);
        }
    }
}
