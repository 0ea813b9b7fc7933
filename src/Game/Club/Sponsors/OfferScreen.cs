/*
 * Lays out offers as selectable cards above a footer with the price and the accept button, for the
 * screens that derive from it. A subclass calls Present with its offers; choosing a card, by press
 * or by arrow key, runs Choose, which marks the card, fills in the figures and gives the accept
 * button that offer's action. Until then the button is locked. ConfirmChange serves actions that
 * may replace a running contract, and Costs formats the sums for these and related screens.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>Offers side by side. The chosen one's money stands in the footer, beside the button that accepts it.</summary>
public abstract class OfferScreen(ManagerControl hub) : HubScreen(hub)
{
    /// <param name="Accept">Null for an offer that the club can't have.</param>
    protected sealed record Offer(string Name, Widget Content, Action? Accept, params IEnumerable<(string Value, string Caption)> Figures);

    /// <summary>
    /// Read from the widget tree at each use. Cards that can't be pressed are left out, so the
    /// arrow keys pass over offers that the club can't have.
    /// </summary>
    List<OfferCard> OpenOffers => [.. Descendants().OfType<OfferCard>().Where(card => card.IsInteractive)];

    // Left and right go from offer to offer.
    protected override bool OnShortcut(KeyPress press)
    {
        if (press.Key is not (Key.Left or Key.Right) || OpenOffers is not [_, ..] cards)
            return false;
        // With nothing selected FindIndex gives -1, so Right leads to 0 and Left to -2, which
        // Clamp lifts to 0: either key first picks the leftmost open offer. At the ends the
        // selection stays put.
        var next = cards.FindIndex(card => card.IsSelected) + (press.Key == Key.Right ? 1 : -1);
        cards[Math.Clamp(next, 0, cards.Count - 1)].Pressed!();
        return true;
    }

    /// <param name="terms">A choice that holds for whichever offer is taken.</param>
    protected void Present(string note, string verb, IEnumerable<Offer> offers, Widget? terms = null)
    {
        var figures = new Row(28, new Label(T("txtChooseOffer"), Styles.Strong, Colours.Ink2)).Named("Figures");
        var cards = new Row(16) { Items = Align.Stretch };
        // This first action only makes the cards pulse, and Choose replaces it with the offer's
        // own. It reads cards.Shown when it runs, since the cards are filled in further down.
        var accept = new Button(verb, () => Array.ForEach(cards.Shown, Blocks.Pulse), ButtonKind.Primary) { IsLocked = true }.Large();

        void Choose(Offer offer)
        {
            // Cards are matched by name, so the names must be unique within one call of Present.
            foreach (var card in cards.Shown.OfType<OfferCard>())
                card.IsSelected = card.Name == offer.Name;
            figures.Fill(offer.Figures.Select(figure => Values.Figure(figure.Value, figure.Caption)));
            accept.IsLocked = false;
            accept.Pressed = offer.Accept;
        }

        cards.Fill(offers.Select(offer =>
            new OfferCard(offer.Accept is null ? null : () => Choose(offer), offer.Content).Named(offer.Name)));
        accept.Named("Accept").OnKey(Key.Enter).MinWidth = 168;
        Fill(cards.Grow(), new Card(0, new Row(28, Blocks.Paragraph(note).Grow(), terms, figures, accept).Grow()).Pad(16, 8).High(72));
    }

    /// <summary>
    /// Both figures show the same sum, since what is due now is one day's cost.
    /// </summary>
    protected static (string, string)[] CostFigures(int dailyCost) =>
        [(Salaries.FormatDinero(dailyCost), T("txtPayNow")), (Salaries.FormatDinero(dailyCost), T("txtThenEachDay"))];

    /// <summary>Acts at once, or asks first where the new contract throws away what was built up under the old one.</summary>
    protected static void ConfirmChange(string question, string loss, int costBefore, int cost, Action accept, Widget? extra = null)
    {
        // A cost of 0 before means that there is no paid contract to replace, so the action runs
        // without a popup.
        if (costBefore == 0)
            accept();
        else
            new Popup(question, Blocks.Paragraph(loss), Blocks.Ruled([.. Costs.OfChange(costBefore, cost), extra]))
                .Safe(T("txtCancel")).Deciding(T("txtReplace"), accept, cannotBeUndone: true).Open();
    }

    sealed class OfferCard : Pressable
    {
        public OfferCard(Action? pressed, Widget content) : base(pressed, content.Grow().AlignY(Align.Stretch)) =>
            this.Grow().Pad(16).On(Colours.Card, 8).HoverGround = Colours.White;

        protected override void Paint(Painter painter)
        {
            painter.Shadow(Bounds, Radius);
            base.Paint(painter);
            painter.Edge(Bounds, IsSelected ? Colours.Ink : Colours.Line, IsSelected ? 2 : 1, Radius);
        }

        /// <summary>
        /// A card that can't be chosen gets no dot at all, an open one a white dot, and the
        /// selected one a dark dot with a check on it.
        /// </summary>
        protected override void PaintOver(Painter painter)
        {
            base.PaintOver(painter);
            var corner = new SKPoint(Inner.Right - 20, Inner.Top + 20);
            if (IsInteractive)
                painter.Dot(corner, 24, IsSelected ? Colours.Ink : Colours.White, IsSelected ? Colours.Ink : Colours.LineStrong);
            if (IsSelected)
                painter.Icon("check", corner, 16, Colours.White, weight: 3);
        }
    }
}

/// <summary>How the equipment screens say what something costs.</summary>
static class Costs
{
    public static Widget[] OfChange(int before, int after) =>
    [
        Values.Fact(T("txtPayNow"), Salaries.FormatDinero(after), Colours.Red),
        Change(T("txtThenEachDay"), Salaries.FormatDinero(before), Salaries.FormatDinero(after)),
    ];

    public static Row Change(string caption, string before, string after) => new Row(8,
        new Label(caption, Styles.Body, Colours.Ink2).Squeezed().Grow(),
        new Label(before, Styles.Value, Colours.Ink3),
        new Icon("arrow-right", 14, Colours.Ink3),
        new Label(after, Styles.Heading)).High(30);

    public static Row Daily(int cost) =>
        new(6, new Label(Salaries.FormatDinero(cost), Styles.Screen), new Label(T("txtADay"), Styles.Small, Colours.Ink2))
        { Items = Align.Baseline };
}
