/*
 * Books the club's tokens and money through the store's ledger. Exchange checks first that the
 * season's tokens cover the price and then that the money fits, and it books the two sides only
 * when both checks pass. GrantMoney takes the same path at a price of nothing, while GrantTokens
 * books directly.
 */
namespace Musette.Game.Rules;

public sealed record TokenPack(string Product, int Tokens);

public sealed record TokenExchange(int Tokens, int Money);

public enum TradeResult
{
    Done,
    TokensShort,
    CashFull,
}

/// <summary>What the shop has, and how it is booked.</summary>
public sealed class TokenTrade(SQLiteControl store)
{
    public const int AdvertTokens = 1, AdvertMoney = 10_000;

    /// <summary>Short of what a figure of the ledger can hold, to leave room for the club's other income.</summary>
    const int MostMoney = 2_000_000_000;

    public static IReadOnlyList<TokenPack> Packs { get; } = [new("pack25", 100), new("pack50", 250), new("pack100", 500)];

    public static IReadOnlyList<TokenExchange> Exchanges { get; } = [new(10, 100_000), new(50, 600_000), new(100, 1_500_000)];

    public void GrantTokens(int tokens) => store.SumarPanoja(store.Db, tokens, Cause.Tokens);

    /// <summary>
    /// With a price of 0 the token check stops only a negative balance, so callers must still
    /// handle CashFull.
    /// </summary>
    public TradeResult GrantMoney(int money) => Exchange(new(Tokens: 0, money));

    public TradeResult Exchange(TokenExchange exchange) => store.Together(store.Db, () =>
    {
        var accounts = new Accounts(store.ObtenerFinanzas(store.Db));
        if (accounts.Season(Cause.Tokens) < exchange.Tokens)
            return TradeResult.TokensShort;
        // The larger of the two figures decides. A sum of exactly MostMoney passes: 1,999,000,000
        // plus 600,000 is booked, plus 1,500,000 is CashFull.
        if (Math.Max(accounts.Cash, accounts.Season(Cause.Bought)) + exchange.Money > MostMoney)
            return TradeResult.CashFull;
        store.RestarPanoja(store.Db, exchange.Tokens, Cause.Tokens);
        store.SumarPanoja(store.Db, exchange.Money, Cause.Bought);
        return TradeResult.Done;
    });
}
