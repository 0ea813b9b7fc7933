/*
 * Runs the shop's three counters, with counter naming the one on show. Refresh builds the tabs and
 * an empty sheet, and ShowOffers fills that sheet for the current counter. Packs go through
 * IPurchases, cash through TokenTrade and adverts through Ads. A player short of tokens can be
 * sent from the cash counter to the packs by TurnTo, which remembers to bring him back after
 * buying.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The shop: packs of tokens, cash for tokens, and adverts.</summary>
public sealed class MyServiceSampeMercadoCompras(ManagerControl hub, Window first, IPurchases purchases, IAdverts adverts) : HubScreen(hub)
{
    /// <summary>
    /// In the order of the tabs, because Refresh turns a window into a tab's index and a tab's
    /// index back into a window.
    /// </summary>
    static readonly Window[] Counters = [Window.TokenShop, Window.MoneyShop, Window.Videos];

    readonly TokenTrade trade = new(hub.sqLite);
    Card sheet = null!;
    Window counter = first;

    /// <summary>The player came for cash, and was sent to the packs first.</summary>
    bool returnsToExchange;

    /// <summary>With the packs and adverts that a desktop has.</summary>
    public static MyServiceSampeMercadoCompras Local(ManagerControl hub, Window first) =>
        new(hub, first, new FreePacks(), new SponsorBoards(hub));

    public override void Refresh()
    {
        var tabs = new Tabs([T("txtTokens"), T("txtCash"), T("txtAdverts")], Array.IndexOf(Counters, counter), tab =>
        {
            counter = Counters[tab];
            // Picking a tab by hand gives up the way back to the cash counter.
            returnsToExchange = false;
            ShowOffers();
        });
        // A new sheet has to be in place before ShowOffers, which fills it. The counter outlasts a
        // Refresh, so the same offers come back.
        sheet = new(16);
        Fill(new TabbedCard(tabs.Named("Counters"), sheet).Grow());
        ShowOffers();
    }

    static Column Offer(Widget picture, string icon, string amount, string terms, Button take) => new Column(12,
        picture.Grow(),
        new Row(12, new Icon(icon, 32), new Label(amount, Styles.Display).Squeezed()) { Justify = Align.Centre }.Pad(0, 4, 0, 0),
        new Label(terms, Styles.Strong, Colours.Ink2).Centred(),
        take.Large()).Grow();

    void ShowOffers()
    {
        // Any window but the first two shows the adverts, including one that isn't among the
        // counters.
        var (offers, note) = counter switch
        {
            Window.TokenShop => (TokenTrade.Packs.Select(PackOffer), "txtPacksAreFree"),
            Window.MoneyShop => (TokenTrade.Exchanges.Select(ExchangeOffer), "txtExchangeNote"),
            _ => (AdvertOffers(), "txtAdvertNote"),
        };
        sheet.Fill(
            new Row(16, offers).Grow().FadeIn(),
            new Hairline(),
            new Row(8, new Icon("info-circle", 18, Colours.Ink2), Blocks.Paragraph(T(note)).Grow()));
    }

    /// <summary>
    /// Select counts places from 0 and the pictures start at 1. The purchase answers later through
    /// one of the two callbacks, so tokens are credited in Bought and not at the click.
    /// </summary>
    Column PackOffer(TokenPack pack, int place) => Offer(
        new Takings(tokens: true, place + 1, Hub.Kit), "coins", N(pack.Tokens), purchases.PriceOf(pack.Product),
        new Button(T("txtTakePack"), () => purchases.Buy(pack.Product, () => Bought(pack), reason => OnPurchaseFailed(pack, reason)))
            .Named(pack.Product));

    /// <summary>
    /// The lock is worked out when the offers are drawn, so it has to be redrawn when the balance
    /// changes. Holding exactly the price leaves the offer open.
    /// </summary>
    Column ExchangeOffer(TokenExchange exchange, int place) => Offer(
        new Takings(tokens: false, place + 1, Hub.Kit), "cash", Salaries.FormatDinero(exchange.Money), T("txtNeedsTokens", exchange.Tokens),
        new Button(T("txtExchange"), () => ComprarDinero(exchange))
        { Name = $"Exchange{exchange.Tokens}", IsLocked = Store.Tokens(Db) < exchange.Tokens });

    /// <summary>
    /// Runs as the row takes its offers. Both boards draw on the same list of brands, and the
    /// reward's number tells them apart.
    /// </summary>
    IEnumerable<Column> AdvertOffers()
    {
        var ads = new Ads(Hub, adverts);
        var brands = SponsorBoards.BrandsOf(Hub);
        Column Advert(AdvertReward reward, string icon, string amount, string key) => Offer(
            SponsorBoards.Board(Hub, brands, (int)reward), icon, amount, T(key),
            new Button(T("txtWatchAdvert"), () => ads.ShowRewardedZervaAd(reward), icon: "player-play").Named($"Advert{reward}"));

        yield return Advert(AdvertReward.Token, "coins", N(TokenTrade.AdvertTokens), "txtTokens");
        yield return Advert(AdvertReward.Money, "cash", Salaries.FormatDinero(TokenTrade.AdvertMoney), "txtCash");
    }

    void Bought(TokenPack pack)
    {
        // Credited before the counters are drawn again, so that the locks on the cash offers go by
        // the new balance.
        trade.GrantTokens(pack.Tokens);
        App.Log.Write($"You bought {N(pack.Tokens)}!");
        Notices.Good($"{T("txtTokens")} {Signed(pack.Tokens)}");
        Hub.ActualizarBarraSuperior();
        if (returnsToExchange)
            TurnTo(Window.MoneyShop);
        else
            Hub.Back();
    }

    /// <summary>
    /// A purchase that fails or is cancelled leaves a line in the log and the shop as it was.
    /// </summary>
    void OnPurchaseFailed(TokenPack pack, string reason) => App.Log.Write($"{pack.Product}   {reason}");

    void ComprarDinero(TokenExchange exchange)
    {
        // The trade itself decides, whatever the lock said. Bar and offers are redrawn for every
        // outcome, before the player is told of it.
        var result = trade.Exchange(exchange);
        Hub.ActualizarBarraSuperior();
        ShowOffers();
        if (result == TradeResult.Done)
            openCompraRealizada(exchange);
        else if (result == TradeResult.TokensShort)
            openErrorCompra(exchange);
        else
            Notices.Bad(T("txtCashIsFull"));
    }

    static void openCompraRealizada(TokenExchange exchange) => new Popup(T("txtExchangeDone"), Blocks.Ruled(
            Values.Fact(T("txtTokens"), Signed(-exchange.Tokens)),
            Values.Fact(T("txtCash"), "+" + Salaries.FormatDinero(exchange.Money), Colours.Green)))
        .Across(360).Named("CompraRealizadaPanel").Deciding(T("txtClose")).Open();

    /// <summary>
    /// Reads the tokens again to set what he has against the cost. Going on from here leads to the
    /// packs by way of TurnTo, so Bought returns to the cash counter instead of closing the shop.
    /// </summary>
    void openErrorCompra(TokenExchange exchange) => new Popup(T("txtTokensShort"), Blocks.Ruled(
            Values.Fact(T("txtCost"), N(exchange.Tokens)),
            Values.Fact(T("txtTokens"), N(Store.Tokens(Db)), Colours.Red)))
        .Named("CompraErrorPanel").Safe(T("txtClose")).Deciding(T("txtGetTokens"), () => TurnTo(Window.TokenShop)).Open();

    void TurnTo(Window next)
    {
        counter = next;
        // Set on the way to the packs and cleared on the way back, so a later purchase of a pack
        // closes the shop as usual.
        returnsToExchange = next == Window.TokenShop;
        Refresh();
    }
}
