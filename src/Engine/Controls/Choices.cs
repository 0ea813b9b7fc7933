/*
 * Controls for picking one of several things: tabs, a compact choice, and a pager. Tabs and Choice
 * hand captions and a paint method to Offer, which builds one Option for each; a press or an arrow
 * key then goes through Choose, which updates Index and calls back. TabbedCard paints over the
 * border between tabs and card so that they look joined. Pager instead rebuilds its page whenever
 * Page is set.
 */
namespace Musette.Engine;

/// <summary>One of a few, side by side. Setting <see cref="Index"/> in code never counts as the player's choice.</summary>
public abstract class ChoiceGroup(float gap, Action<int> changed) : Row(gap)
{
    public int Index { get; set => Change(ref field, value); }

    protected internal override bool OnKey(KeyPress press)
    {
        // Stops at both ends and at a disabled neighbour, without skipping over it. False leaves
        // the key unhandled.
        var next = Index + press.Sideways;
        if (next == Index || next < 0 || next >= Shown.Length || !Shown[next].Enabled)
            return false;
        // Focus moves along with the choice, since only the chosen option is a tab stop.
        Shown[next].Focus();
        Choose(next);
        return true;
    }

    protected void Offer(IEnumerable<string> captions, int index, TextStyle style, Action<Painter, Option> paint)
    {
        // Options are numbered in caption order, and Index is also used to look them up in Shown,
        // so the two orders must agree.
        Index = index;
        Fill(captions.Select((caption, i) => new Option(this, i, new Label(caption, style).Squeezed(), paint)));
    }

    void Choose(int index)
    {
        // Choosing the current option again does nothing. Otherwise Index is already new when the
        // callback runs.
        if (index != Index)
            changed(Index = index);
    }

    protected sealed class Option : Pressable
    {
        readonly ChoiceGroup group;
        readonly int index;
        readonly Action<Painter, Option> paint;

        /// <summary>
        /// The base call can't use the fields yet, so the press captures the parameters.
        /// </summary>
        public Option(ChoiceGroup group, int index, Label caption, Action<Painter, Option> paint) : base(() => group.Choose(index), caption)
        {
            this.group = group;
            this.index = index;
            this.paint = paint;
            Caption = caption;
            Justify = Align.Centre;
            AlignY = Align.Stretch;
            Radius = 4;
        }

        public Label Caption { get; }
        public bool IsChosen => group.Index == index;
        /// <summary>
        /// Tab enters the group at the chosen option only; the arrow keys reach the others.
        /// </summary>
        public override bool IsTabStop => IsChosen;

        public SKColor HoverIn(SKColor colour) => IsPressed ? Colours.Line : colour.Faint(Hover);

        protected override void Paint(Painter painter) => paint(painter, this);
    }
}

/// <summary>Tabs like kilometre stones, to stand directly on the card that they switch.</summary>
public sealed class Tabs : ChoiceGroup
{
    public Tabs(IEnumerable<string> captions, int index, Action<int> changed) : base(4, changed)
    {
        Height = 36;
        // Fills Shown, so the padding has to come after it.
        Offer(captions, index, Styles.Button, PaintTab);
        foreach (var tab in Shown)
            tab.Pad(16, 2, 16, 0);
    }

    static void PaintTab(Painter painter, Option tab)
    {
        tab.Caption.Colour = !tab.IsEnabled ? Colours.Faded : tab.IsChosen || tab.IsHovered ? Colours.Ink : Colours.Ink2;
        // The stone reaches 16 below the tab and is clipped there, which cuts off its lower
        // rounded corners and leaves a flat foot.
        var stone = tab.Bounds with { Bottom = tab.Bounds.Bottom + 16 };
        using var clip = painter.Clip(tab.Bounds);
        if (!tab.IsChosen)
        {
            painter.Fill(stone, tab.HoverIn(Colours.Well), 8);
            return;
        }
        painter.Fill(stone, Colours.Yellow, 8);
        // Covers all but the top 4 of the yellow stone, leaving a yellow cap.
        painter.Fill(stone.Moved(0, 4), Colours.Card, 8);
        // The side lines begin 10 down, below the rounding of 8.
        painter.Fill(stone.LeftPart(1).Moved(0, 10), Colours.Line);
        painter.Fill(stone.RightPart(1).Moved(0, 10), Colours.Line);
    }
}

/// <summary>Tabs, with tools at their right, joined to the card that they switch.</summary>
public sealed class TabbedCard : Column
{
    readonly Tabs tabs;
    readonly Widget card;

    public TabbedCard(Tabs tabs, Widget card, params IEnumerable<Widget?> tools)
    {
        this.tabs = tabs;
        this.card = card;
        // The row is as high as the tabs. The tools take the width that is left and gather at its
        // right end.
        Fill(new Row(16, tabs, new Row(12, tools) { Justify = Align.End }.Grow().Pad(0, 0, 0, 6)).High(36), card.Grow());
    }

    // Opens the card's edge under the chosen tab, and squares its corner under the first.
    protected override void PaintOver(Painter painter)
    {
        // An index without a tab leaves the card's edge whole.
        if (tabs.Shown.ElementAtOrDefault(tabs.Index) is not { } tab)
            return;
        var joint = new SKRect(tab.Bounds.Left, card.Bounds.Top - 1, tab.Bounds.Right, card.Bounds.Top + 1);
        // Leaves one unit at each side for the tab's own lines: a tab from 20 to 120 opens the
        // edge from 21 to 119.
        painter.Fill(joint.Inset(1, 0), Colours.Card);
        if (tabs.Index > 0)
            return;
        var corner = card.Bounds.LeftPart(9).TopPart(9);
        // Paints out the rounded corner, then puts back the left line that this wiped away.
        painter.Fill(corner, Colours.Card);
        painter.Fill(corner.LeftPart(1), Colours.Line);
    }
}

/// <summary>A choice of two or three.</summary>
public sealed class Choice : ChoiceGroup
{
    public Choice(IEnumerable<string> captions, int index, Action<int> changed) : base(0, changed)
    {
        // The padding of 2 lets the well show around the parts, which are 26 high.
        this.High(30).Pad(2).On(Colours.Well, 6);
        Offer(captions, index, Styles.Button.Sized(15), PaintPart);
        foreach (var part in Shown)
            part.Pad(12, 0);
    }

    /// <summary>Lets the parts share the whole width equally.</summary>
    public Choice Evenly() => this.With(choice => Array.ForEach(choice.Shown, part => part.Grow = 1));

    static void PaintPart(Painter painter, Option part)
    {
        part.Caption.Colour = part.IsChosen ? Colours.White : part.IsEnabled ? Colours.Ink2 : Colours.Faded;
        // A chosen part stays filled even when disabled, but in a paler colour than ink.
        painter.Fill(part.Bounds, !part.IsChosen ? part.HoverIn(Colours.Card) : part.IsEnabled ? Colours.Ink : Colours.LineStrong, 4);
    }
}

/// <summary>One page at a time between two arrows, going round at the ends.</summary>
public sealed class Pager : Row
{
    readonly int pages;
    readonly Func<int, Widget> build;
    readonly Stack view = new Stack().Grow();

    public Pager(int pages, int page, Func<int, Widget> build, Action<int> changed) : base(4)
    {
        this.pages = pages;
        this.build = build;
        Button Arrow(string name, string icon, int step) => new("", () =>
        {
            // The new page is built before it fades in and before the callback hears of it.
            Page += step;
            view.FadeIn();
            changed(Page);
        }, ButtonKind.Quiet, icon)
        { Name = name, CountsEveryClick = true };
        Fill(Arrow("Previous", "chevron-left", -1), view, Arrow("Next", "chevron-right", 1));
        // Builds the first page, so pages, build and view must be set by now. It doesn't call
        // changed.
        Page = page;
    }

    public int Page
    {
        get;
        set
        {
            // In C# the remainder keeps the sign, hence the second step: of 5 pages, -1 gives (-1
            // + 5) % 5 = 4, and 5 gives 0. There must be at least one page, as zero would throw.
            field = (value % pages + pages) % pages;
            view.Fill(build(field));
        }
    }
}
