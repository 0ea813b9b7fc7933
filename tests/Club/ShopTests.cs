/*
 * Plays the token shop, the exchange of tokens for cash, the adverts and the finances page through
 * the buttons a player would press. Most tests write balances into Finanzas, open a window and run
 * the presses inside Moved, whose result starts with the change in cash and in tokens and ends
 * with two figures of the named cause. Balances must be written before Moved is called, since it
 * measures a difference.
 */
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

public sealed class ShopTests : EquipmentTest
{
    /// <summary>
    /// Overwrites the season's figure alone; Dia, the day's figure of the same row, keeps its
    /// value.
    /// </summary>
    void Set(Cause cause, int amount) => Run("UPDATE Finanzas SET Temporada = @amount WHERE Indice = @cause", new { amount, cause });

    TestGame Open(Window counter)
    {
        Game.Find<ManagerControl>().Open(counter);
        return Game.Settle();
    }

    [Fact]
    public void A_club_long_in_the_red_finds_its_way_out()
    {
        Run("UPDATE Finanzas SET Temporada = -900000, Semana = 11 WHERE Indice = 16; UPDATE catalogue.GameData SET Day = 20");
        Game.Start(SceneId.Hub).Press("WarningMoneyShop").Press("Back");
        // Answers a dialog if one is open and otherwise ends the day. The limit of four presses
        // makes a block that never appears fail at a later step instead of looping for ever.
        for (var presses = 0; presses < 4 && !Game.Has("NegativoBlockPanel"); presses++)
            Game.Press(Game.Has("Confirm") ? "Confirm" : "DayButton");
        var day = Game.Find<ManagerControl>().Day;

        // The first exchange is short of tokens and leads to the packs. The second one brings
        // 1,500,000, more than the 900,000 the club was put in the red by, so the warning can go
        // and the day can move on.
        Game.Press("MendMoneyShop").Press("Exchange100").Press("Get tokens").Press("pack25").Press("Confirm");
        Game.Press("Exchange100").Press("Confirm").Press("Back");
        Assert.False(Game.Has("WarningMoneyShop"));
        for (var presses = 0; presses < 4 && Game.Find<ManagerControl>().Day == day; presses++)
            Game.Press(Game.Has("Confirm") ? "Confirm" : "DayButton");
        Assert.Equal((day + 1, 0), (Game.Find<ManagerControl>().Day, Store.DaysInTheRed(Db)));
    }

    [Fact]
    public void A_pack_is_granted_after_a_confirmation_and_the_shop_is_left()
    {
        Game.Press("IndexFinances").Press("ToMoneyShop").Press("Shop");
        Assert.Equal((0, 0, 0, 0), Moved(Cause.Tokens, () => Game.Press("pack50").Press("Cancel")));
        // The tokens alone move, by 250. With the 25 the club already had, the bar reads 275. The
        // player ends in the finances, two windows back, and not in the cash shop that led to the
        // packs.
        Assert.Equal((0, 250, 250, 250), Moved(Cause.Tokens, () => Game.Press("pack50").Press("Confirm")));
        Assert.Equal((Window.Finances, "275"), (OnShow, Game.Wait(1).Read("BarTokens")));
    }

    /// <summary>
    /// Tokens and money move together or not at all. With 101 tokens, an exchange of 100 leaves 1
    /// and brings 1,500,000; with 99 nothing moves. In the last row the cash stands 1,000,000 below
    /// the largest int, so 1,500,000 more would overflow and the exchange is refused although the
    /// tokens suffice.
    /// </summary>
    [Theory]
    [InlineData(10, 10, 0, 100_000, "Tokens exchanged")]
    [InlineData(50, 50, 0, 600_000, "Tokens exchanged")]
    [InlineData(100, 101, 0, 1_500_000, "Tokens exchanged")]
    [InlineData(100, 99, 0, 0, "Not enough tokens")]
    [InlineData(100, 100, int.MaxValue - 1_000_000, 0, "can't hold any more")]
    public void An_exchange_is_made_whole_or_refused(int price, int tokens, int cash, int money, string told)
    {
        Set(Cause.Tokens, tokens);
        Set(Cause.Cash, cash);
        Open(Window.MoneyShop);
        Assert.Equal((money, money > 0 ? -price : 0, money, money), Moved(Cause.Bought, () => Game.Press($"Exchange{price}")));
        Assert.True(Game.Shows(told));
    }

    [Fact]
    public void An_exchange_that_cannot_be_credited_takes_no_tokens()
    {
        // Makes one ledger update abort in the middle of the exchange. No change in tokens then
        // shows that the payment does not stand without its credit.
        Run("CREATE TRIGGER Jam BEFORE UPDATE ON Finanzas WHEN new.Indice = 6 BEGIN SELECT raise(ABORT, 'jammed'); END");
        Open(Window.MoneyShop).ExpectErrors("jammed");
        Assert.Equal((0, 0, 0, 0), Moved(Cause.Bought, () => Game.Press("Exchange10")));
    }

    [Theory]
    [InlineData("AdvertToken", 0, 1)]
    [InlineData("AdvertMoney", 10_000, 0)]
    public void An_advert_pays_only_when_it_is_watched_to_its_end(string advert, int money, int tokens)
    {
        TestGame Watch(float seconds) => Game.Wait(0.5f).Click(Game.Find(advert)).Wait(seconds);

        Open(Window.Videos);
        // Escape after 4.85 seconds forfeits the reward, and the 6 seconds that follow show that
        // none arrives late. The second viewing runs 12 seconds without a key and pays.
        Assert.Equal((0, 0, 0, 0), Moved(Cause.Bought, () => Watch(4.85f).Key(Key.Escape).Wait(6)));
        Assert.Equal((money, tokens, money, money), Moved(Cause.Bought, () => Watch(12)));
        Assert.False(Game.Has("Advert"));
    }

    [Fact]
    public void A_failed_advert_is_reported_and_pays_nothing()
    {
        Open(Window.Videos).ExpectErrors("no such table").ExpectErrors("The ad failed to be shown.");
        // The table vanishes after the window has opened, so the failure falls on the advert and
        // not on the opening. The expected errors are announced before anything can raise them.
        Run("ALTER TABLE Sponsors RENAME TO Lost");
        Assert.Equal((0, 0, 0, 0), Moved(Cause.Bought, () => Game.Press("AdvertMoney")));
        Assert.True(Game.Has("ErrorVideo"));
    }

    [Fact]
    public void The_finances_show_each_cause_and_count_it_once()
    {
        // Clears each row but 16, which the page shows as closing cash. The opening figure is
        // worked back from it: 2,000,000 less 1,240,000 income plus 150,000 expenses gives 910 k.
        // A cause counted twice would shift that sum.
        Run("UPDATE Finanzas SET Dia = 0, Temporada = iif(Indice = 16, 2000000, 0)");
        Run("UPDATE Finanzas SET Dia = -12300, Temporada = -150000 WHERE Indice = 11");
        Set(Cause.Sponsors, 1_240_000);
        Game.Press("IndexFinances");
        string[] lines = ["Opening", "Income", "Sponsors", "Expenses", "RaceStays", "Camps", "Closing"];
        Assert.Equal(
            [
                "Start of the season 910 k", "Income 0 1.24 M", "Sponsors 0 1.2 M", "Expenses -12 k -150 k",
                "Stays at races -12.3 k -150.0 k", "Training camps 0 0", "Cash 2.00 M",
            ],
            lines.Select(line => Game.Read($"Statement/{line}")));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_page_has_room_for_its_words(string language)
    {
        Begin(language).Press("IndexFinances");
        Look("finances-new");
        int[] season = [2_310_000, 240_000, 410_000, 190_000, 0, 0, -2_620_000, -60_000, -210_000, -880_000, -330_000, -70_000, -90_000];
        foreach (var (row, amount) in season.Index())
        {
            var today = row is 1 or 10 or 11 ? 0 : amount / 34;
            // Index counts from 0 and Indice from 1, hence the + 1. Today's figure is a 34th of
            // the season's, such as 67,941 for 2,310,000, with three rows left at zero so that the
            // page also shows empty days.
            Run("UPDATE Finanzas SET Temporada = @amount, Dia = @today WHERE Indice = @row + 1", new { amount, today, row });
        }
        Set(Cause.Cash, -212_000);
        Game.Press("IndexFinances");
        Look("finances");
        Open(Window.TokenShop);
        Look("shop-tokens");
        Open(Window.MoneyShop);
        Look("shop-cash");
        Open(Window.Videos);
        Look("shop-adverts");
        Game.Key(Key.Escape).Key(Key.Escape).SignSponsor();
        Open(Window.Videos).Click(Game.Find("AdvertToken")).Wait(2);
        Look("shop-advert");
    }
}
