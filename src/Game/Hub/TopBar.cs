/*
 * Draws the bar above the hub's screens: the place on the left, then the date, three running
 * figures and two shortcuts. The constructor lays out the frame, ShowTitle refills the place when
 * the top screen changes, and ShowMoney passes a new survey to the counters. ManagerControl makes
 * a new bar in Redraw and sets its title and figures afterwards, so the counters begin empty.
 */
using Musette.Game.Avatars;
using Musette.Game.Club;
using Musette.Game.Look;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Hub;

/// <summary>Where the player is, the date and the money, over a ribbon in the club's second colour.</summary>
sealed class TopBar : Column
{
    static readonly TextStyle Figure = Styles.ListHeading with { LineHeight = 21 };

    readonly ManagerControl hub;
    readonly Row place = new(12);
    /// <summary>
    /// The brief text ignores nothing, but the tooltip ignores the amount and tells what tokens are
    /// for.
    /// </summary>
    readonly Counter tokens = new("Tokens", "coins", T("txtTokens"), N, _ => T("txtAboutTokens"));
    readonly Counter cash = new("Cash", "cash", T("txtCash"), Salaries.ParseDinero, Values.Money);
    readonly Counter today = new("Today", "scale", T("txtPerDay"), WithPlus(Salaries.ParseDinero), WithPlus(Values.Money));

    /// <summary>
    /// The day, the season, the captions and the ribbon's colour are read here once. The hub must
    /// have its clock and club loaded first, and a later change of kit or language shows only in a
    /// new bar.
    /// </summary>
    public TopBar(ManagerControl hub)
    {
        this.hub = hub;
        var date = new Row(10,
            new Stone(N(hub.Day), Colours.Yellow, 30),
            TwoLines(new(T("txtDayOfDays", hub.Day, PasoDia.LastDay), Styles.Heading, Colours.Card), T("txtSeasonNumber", hub.Season)));
        var tools = new Row(4, Tool(Window.TokenShop, "shopping-cart", "Shop"), Tool(Window.Settings, "settings", "Settings"));
        var divider = new Widget().Sized(1, 28).On(Colours.White.Faint(0.2f));
        Fill(
            new Row(24, place.Grow(), date.Named("Date"), divider, tokens, cash, today, tools).High(56).Pad(8, 0, 12, 0).On(Colours.Ink),
            new Widget().High(3).On(hub.Kit.Jersey2));
    }

    /// <param name="title">Null on the home, where the club stands in its place.</param>
    public void ShowTitle(string? title)
    {
        // Names are read at each call, so the place shows the club and manager as the hub holds
        // them at that moment.
        var club = hub.clubItem.Name;
        var manager = $"{hub.UserData.ManagerName} {hub.UserData.ManagerSurname}";
        if (title is null)
        {
            place.Fill(
                new Stack(new JerseyBadge(hub.Kit) { OnInk = true }).Pad(4, 0, 0, 0),
                TwoLines(new(club, Styles.Screen.Sized(22), Colours.Card), T("txtManagerNamed", manager)).Grow());
            return;
        }
        place.Fill(
            Blocks.BackOnInk(hub.Back).With(back => back.CountsEveryClick = true),
            new Label(title, Styles.Screen, Colours.Card).Squeezed().Named("Title").Pad(4, 0, 0, 0),
            new Spacer(),
            new Row(8, new JerseyBadge(hub.Kit, 28) { OnInk = true }, new Label(club, Styles.Button, Colours.Card).Squeezed()));
    }

    public void ShowMoney(ClubSurvey club)
    {
        tokens.Show(club.Tokens, Colours.Card);
        cash.Show(club.Cash, club.Cash < 0 ? Colours.BarLoss : Colours.Card);
        // A balance of zero is neither gain nor loss and keeps the plain colour.
        today.Show(club.DailyBalance, club.DailyBalance switch { > 0 => Colours.BarGain, < 0 => Colours.BarLoss, _ => Colours.Card });
    }

    /// <summary>
    /// Adds a plus to sums above zero only. The sign of a negative sum is left to the format, and
    /// zero has none.
    /// </summary>
    static Func<long, string> WithPlus(Func<long, string> format) => sum => (sum > 0 ? "+" : "") + format(sum);

    static Column TwoLines(Label first, string second) => new(0, first, new Label(second, Styles.Tiny, Colours.BarText));

    /// <summary>
    /// The tooltip takes its title from the HubWindows row, and the click opens by code alone, so
    /// the window needs a Build there.
    /// </summary>
    Button Tool(Window window, string icon, string name) =>
        new Button("", () => hub.Open(window), ButtonKind.OnInk, icon).Named(name).Tip(T(HubWindows.Of(window).TitleKey));

    /// <summary>An amount that runs to its new value; the tooltip has it to the last coin, or says what it is good for.</summary>
    sealed class Counter : Row
    {
        readonly Label figure = new("", Figure);
        readonly Func<long, string> brief, tip;
        /// <summary>
        /// The last amount asked for, not the figure on screen during a run. Null until the first
        /// Show, which tells a new counter from one at zero.
        /// </summary>
        long? amount;
        /// <summary>
        /// Kept so that a newer amount can stop the run before it; otherwise both would write to
        /// the same label.
        /// </summary>
        Timer? running;

        public Counter(string name, string icon, string caption, Func<long, string> brief, Func<long, string> tip) : base(8)
        {
            this.brief = brief;
            this.tip = tip;
            figure.Name = "Bar" + name;
            Fill(new Icon(icon, 20, Colours.BarText), TwoLines(figure, caption));
        }

        public void Show(long next, SKColor colour)
        {
            // An unchanged amount returns before the colour is set, so a caller's colour has to
            // depend on the amount alone, as it does in ShowMoney.
            if (amount == next)
                return;
            // The first amount starts from itself and so appears without a run. Later ones run
            // from the previous target: from 1000 to 600, an eased share of 0.5 shows 800. A run
            // cut short is continued from its target, not from the figure it had reached.
            var from = amount ?? next;
            amount = next;
            figure.Colour = colour;
            figure.Text = brief(next);
            Tooltip = tip(next);
            running?.Cancel();
            if (from != next)
                running = Animate(Motion.Value, share => figure.Text = brief(from + (long)((next - from) * (double)Motion.EaseOut(share))));
        }
    }
}
