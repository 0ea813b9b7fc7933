using Musette.Game.Scenery;

namespace Musette.Game.Career;

/// <summary>The cover of the road book: the game's name over the save slots, which stand along a road like the places of a stage.</summary>
sealed class TitlePage : Row
{
    const float PageWidth = 540, Margin = 32, RoadWidth = 14;

    public TitlePage(GameSelection screen)
    {
        var slots = App.Store.GetUserBasicData().ConvertAll(entry => new SaveSlot(entry, entry.Used == 0 ? null : App.Store.FaultOfCareer(entry.Code)));
        var suggested = slots.Where(slot => slot.IsPlayable).MaxBy(slot => slot.Entry.LastSave, StringComparer.Ordinal) ?? slots.Find(slot => slot.IsFree);
        var page = new Column(16,
            new Column(8, Signs.Wordmark(72), new Label(T("txtTagline"), Styles.ListHeading with { Weight = 600 }, Colours.Ink2).Squeezed()),
            new Itinerary(slots.Select(slot => new SlotCard(slot, slot == suggested, screen))).Grow(),
            Foot(screen));
        Fill(new INTROWP(), new Spacer(), new Drawing(PaintRoad).Wide(RoadWidth), page.Wide(PageWidth).Pad(Margin, 28, Margin, 20).On(Colours.Paper));
    }

    static void PaintRoad(Painter painter, SKRect box)
    {
        painter.Fill(box, Colours.Ink);
        painter.Dashes(box.MidX, box.Top + 6, box.MidX, box.Bottom, Colours.White, dash: 20, gap: 16, width: 2);
    }

    Row Foot(GameSelection screen) => new(4,
        new Button(T("txtSettings"), () => new TitleSettings(screen.ShowSlots).Open(), ButtonKind.Quiet, "settings").Small().Named("Settings"),
        new Button(T("txtQuit"), App.Quit, ButtonKind.Quiet, "power").Small().Named("Quit"),
        new Spacer(),
        new Row(8, new Icon("award", 18, Colours.Ink3), new Label(T("txtManagerLevel", App.Store.ManagerLevel()), Styles.Head, Colours.Ink3))
            .Tip(T("txtManagerLevelHelp")));

    sealed class Itinerary : Column
    {
        public Itinerary(IEnumerable<SlotCard> slots) : base(8, slots) => Justify = Align.Centre;

        protected override void Paint(Painter painter)
        {
            if (Shown is not [var first, .., var last])
                return;
            var x = first.Bounds.Left + SlotCard.StoneWidth / 2;
            painter.Dashes(x, first.Bounds.MidY, x, last.Bounds.MidY, Colours.LineStrong, dash: 5, gap: 4, width: 2);
        }
    }
}
