/*
 * Draws the season's accounts as a cascade of bars beside cards for the cash and for today's sums.
 * Cargarfinanzas loads the accounts and fixes the money scale in lowest and highest before it
 * builds the lines. Group starts each cause where the last one ended, income from the opening cash
 * and expenses from the peak that income reaches. Expenses are negative sums, so adding them moves
 * the bars back to the left. Span turns money into positions on the shared scale, which lets bars
 * on different lines be compared.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>Income and expenses by cause. Each bar begins where the one above it ends, from the season's first cash to today's.</summary>
public sealed class Finances(ManagerControl hub) : HubScreen(hub)
{
    const float CaptionWidth = 236, FigureWidth = 76;

    /// <summary>
    /// Group looks up each cause here by index, which throws on a missing key, so a cause added to
    /// Accounts.Income or Accounts.Expenses needs an entry too.
    /// </summary>
    static readonly Dictionary<Cause, (string Key, string Icon)> Captions = new()
    {
        [Cause.Sponsors] = ("txtSponsors", "signature"),
        [Cause.SponsorBonuses] = ("txtSponsorBonuses", "award"),
        [Cause.Prizes] = ("txtPrizeMoney", "trophy"),
        [Cause.MerchandiseSales] = ("txtMerchandising", "shirt-sport"),
        [Cause.Bought] = ("txtShop", "shopping-cart"),
        [Cause.RiderWages] = ("txtRiders", "users"),
        [Cause.JuniorWages] = ("txtJuniors", "school"),
        [Cause.StaffWages] = ("txtStaff", "stethoscope"),
        [Cause.MaterialAndTransport] = ("txtBikesAndTransport", "bus"),
        [Cause.RaceStays] = ("txtRaceStays", "calendar-month"),
        [Cause.Camps] = ("txtCamps", "tent"),
        [Cause.MerchandiseProduction] = ("txtProduction", "shirt-sport"),
        [Cause.TransferClauses] = ("txtTransferClauses", "arrows-exchange"),
        [Cause.Severance] = ("txtSeverance", "user-minus"),
    };

    Accounts accounts = null!;
    /// <summary>
    /// The money at the left and right ends of the bars, shared by all lines. Span's drawing reads
    /// them when it paints, not when it is built.
    /// </summary>
    long lowest, highest;

    public override void Refresh() => Cargarfinanzas();

    static Label Head(string key) => new Label(T(key), Styles.Head, Colours.Ink3).Right().Squeezed().Wide(FigureWidth);

    static Label Amount(string name, long amount, Func<long, string> format, TextStyle style) =>
        new Label(format(amount), style, amount == 0 ? Colours.Faded : Colours.Ink).Right().Wide(FigureWidth).Named(name)
            .Tip(Values.Money(amount));

    void Cargarfinanzas()
    {
        accounts = new(Store.ObtenerFinanzas(Db));
        // The furthest point of the cascade to the right when income is positive: all income is
        // added before any expense is taken off.
        var peak = accounts.Opening + accounts.Season(Accounts.Income);
        // Zero is kept on the scale, and highest stays at least 1 above lowest, so that Span never
        // divides by zero. Opening 100, income 250 and cash 50 give a scale from 0 to 350; a cash
        // of -40 would move the left end to -40.
        lowest = Math.Min(0, Math.Min(accounts.Opening, accounts.Cash));
        highest = Math.Max(lowest + 1, Math.Max(0, peak));
        var statement = new Card(0, [
            new Row(8, new Spacer(), Head("txtToday"), Head("txtSeason")).High(26).Pad(8, 0),
            Balance("Opening", T("txtOpeningCash"), accounts.Opening),
            .. Group("Income", T("txtIncome"), Accounts.Income, accounts.Opening),
            .. Group("Expenses", T("txtExpenses"), Accounts.Expenses, peak),
            Balance("Closing", T("txtCash"), accounts.Cash).On(Colours.Select, 4),
        ]).Named("Statement").Pad(8);
        Fill(new Row(16, statement.Grow(), new Column(16, CashCard(), TodayCard().Grow()).Wide(300)).Grow());
    }

    /// <summary>
    /// A balance has no sum for today, so a spacer of the same width keeps the season's figure in
    /// its column.
    /// </summary>
    Row Balance(string name, string caption, long cash) => Line(name, new Label(caption, Styles.Heading).Squeezed(),
        Span(0, cash, Colours.Ink, 16), new Spacer(FigureWidth).High(0),
        Amount("Season", cash, Salaries.ParseDinero, Styles.Number.Sized(20)));

    /// <summary>
    /// The heading's bar covers the whole group, and the causes below divide the same stretch among
    /// them. From 100, incomes of 200 and 50 give a total bar from 100 to 350, then bars from 100
    /// to 300 and from 300 to 350.
    /// </summary>
    IEnumerable<Widget> Group(string name, string caption, IReadOnlyList<Cause> causes, long from)
    {
        var total = accounts.Season(causes);
        yield return new Hairline();
        yield return Line(name, new Label(caption, Styles.Heading).Squeezed(),
            Span(from, total, Values.ColourOf(total), 16),
            Amount("Today", accounts.Today(causes), Salaries.ParseDinero, Styles.Number.Sized(20)),
            Amount("Season", total, Salaries.ParseDinero, Styles.Number.Sized(20)));
        foreach (var cause in causes)
        {
            var (key, icon) = Captions[cause];
            var amount = accounts.Season(cause);
            yield return Line(cause.ToString(), new Row(8, new Icon(icon, 18, Colours.Ink2), new Label(T(key)).Squeezed().Grow()),
                Span(from, amount, Values.ColourOf(amount).Towards(Colours.Card, 0.35f), 12),
                Amount("Today", accounts.Today(cause), Salaries.ParseDineroDecimal, Styles.Value),
                Amount("Season", amount, Salaries.ParseDineroDecimal, Styles.Value));
            // Moves the start for the next cause. Span received the old value as its own argument,
            // so bars already made keep their place.
            from += amount;
        }
    }

    static Row Line(string name, Widget caption, Widget bar, Widget today, Widget season) =>
        new Row(8, caption.Wide(CaptionWidth), bar.Grow(), today, season).Named(name).Pad(8, 0).Grow();

    Drawing Span(long from, long amount, SKColor colour, float height) => new((painter, box) =>
    {
        // On a scale from 0 to 350, a cash of 100 lies 29% along the box. The float width is
        // multiplied first, so the division keeps its fraction.
        float X(long cash) => box.Left + box.Width * (cash - lowest) / (highest - lowest);

        var (start, end) = (X(from), X(from + amount));
        // A negative amount ends to the left of its start, so the edges are put in order before
        // the bar is drawn.
        var bar = box.Centred(0, height) with { Left = Math.Min(start, end), Right = Math.Max(start, end) };
        painter.Line(X(0), box.Top, X(0), box.Bottom, Colours.LineStrong);
        // The start is dashed down from the top of the line and the end down to its bottom, so the
        // end of one bar meets the start of the next on the line below.
        painter.Dashes(start, box.Top, start, box.MidY, Colours.LineStrong, gap: 2);
        painter.Dashes(end, box.MidY, end, box.Bottom, Colours.LineStrong, gap: 2);
        // A zero amount draws no bar, only its guides; a tiny one is widened to 2 so that it can
        // still be seen.
        if (amount != 0)
            painter.Fill(bar.Centred(Math.Max(2, bar.Width), height), colour, 2);
    });

    Card CashCard()
    {
        var inTheRed = accounts.Cash < 0;
        // The days left before the allowance is used up, held at 0 once it is exceeded.
        var patience = Math.Max(0, DaysInTheRedAllowed - Store.DaysInTheRed(Db));
        Button Way(Window window) => Blocks.Link(T(HubWindows.Of(window).TitleKey), () => Hub.Open(window)).Named($"To{window}");

        return new(8,
            Blocks.Heading(T("txtCash")),
            new Label(Salaries.ParseDinero(accounts.Cash), Styles.Display, inTheRed ? Colours.Red : Colours.Ink).Squeezed(),
            inTheRed ? new Label(T("txtWarnRedDays", patience), Styles.Strong, Colours.Red).Wrapped() : null,
            Blocks.Paragraph(T("txtCashRule", DaysInTheRedAllowed)),
            new Hairline(),
            new Column(4, Way(Window.Sponsors), Way(Window.Merchandising), Way(Window.MoneyShop)) { Items = Align.Start });
    }

    Card TodayCard()
    {
        // Heights use the size of the sum so that income and expenses can be compared side by
        // side; the caption and colour keep the sign.
        static ChartColumn Bar(string key, long sum) => new(T(key), Math.Abs(sum), Salaries.ParseDinero(sum), Values.ColourOf(sum));

        var (income, expenses) = (accounts.Today(Accounts.Income), accounts.Today(Accounts.Expenses));
        return new(4,
            Blocks.Heading(T("txtToday"),
                new Label(SponsorBlocks.Income(income + expenses), Styles.Number, Values.ColourOf(income + expenses))),
            new ColumnChart([Bar("txtIncome", income), Bar("txtExpenses", expenses)]).Grow());
    }
}
