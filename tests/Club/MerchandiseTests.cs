/*
 * Tests the sale of club merchandise: ordering a run, setting a price, the sales trend and the
 * layout of the pages. Most tests write stock, cost or sales straight into the Merchandising table
 * and then call OpenCap, which restarts the hub on a given day and opens one product. What the
 * screen allows is compared with Production.Order, which applies the same limits without a screen.
 */
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Tests.Club;

public sealed class MerchandiseTests : EquipmentTest
{
    const int Cap = 2;

    ProductItem Stored => Store.GetMerchProductData(Db, Cap);

    /// <summary>
    /// The day is written before the hub starts, because an open hub would not have read it. Every
    /// call therefore begins a new scene.
    /// </summary>
    TestGame OpenCap(int day = 1)
    {
        Run($"UPDATE catalogue.GameData SET Day = {day}");
        return Game.Start(SceneId.Hub).Press("IndexMerchandising").Press($"Product{Cap}");
    }

    /// <summary>
    /// 200 units at 10 make 2,000, and the discount brings that to 1,867. Plus and minus return to
    /// 200, so both rows must cost the same, whether the amount is the opening one or was set by
    /// hand.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_run_gets_its_discount_whether_or_not_the_slider_moved(bool moved)
    {
        Run("UPDATE Merchandising SET CosteUnidad = 10");
        OpenCap();
        if (moved)
            Game.Press("Units/plus").Press("Units/minus");
        Assert.Equal(("200", "To pay now 1.867"), (Game.Read("Units/Value"), Game.Read("Cost")));
        Assert.Equal((-1867, 0, -1867, -1867), Moved(Cause.MerchandiseProduction, () => Game.Press("Produce")));
        Assert.Contains("+200 Days left: 5", Game.Read("Production"));
        // A product takes one run at a time, so a second order is refused while the first is in
        // production.
        Assert.False(Production.Order(Store, Cap, 10));
        Assert.Equal("+200 5 d", Game.Press("Back").Read($"Product{Cap}/State"));
    }

    /// <summary>
    /// A run takes five days and must end by day 72: 67 + 5 = 72 is taken, 68 + 5 = 73 is not. An
    /// order of 0 units is refused on any day, and a refused order moves no cash.
    /// </summary>
    [Theory]
    [InlineData(67, 1000, true)]
    [InlineData(68, 1000, false)]
    [InlineData(72, 1000, false)]
    [InlineData(1, 0, false)]
    public void Only_a_run_that_ends_within_the_season_is_taken(int day, int units, bool taken)
    {
        OpenCap(day).Slide("Units/Slider", units);
        Assert.Equal(taken, Game.Find("Produce").IsEnabled);
        Assert.Equal(taken ? -3335 : 0, Moved(Cause.MerchandiseProduction, () => Production.Order(Store, Cap, units)).Cash);
    }

    [Fact]
    public void Late_in_the_season_neither_the_warning_nor_the_automatic_order_asks_for_what_comes_too_late()
    {
        // Nothing is in stock with nine days to go. The automatic order starts runs for the third,
        // fourth and fifth product only, and the warning must then go although the other five have
        // none.
        Run("UPDATE Merchandising SET Stock = 0; UPDATE catalogue.GameData SET Day = 63");
        Assert.Contains("Sold out Cap", Game.Start(SceneId.Hub).Read("WarningMerchandising"));
        Game.Press("Settings").Press("AutoMerch").Press("Back");
        Assert.Equal([0, 0, 1, 1, 1, 0, 0, 0], Store.GetMerchProductDataList(Db).Select(product => product.Produciendo));
        Assert.False(Game.Has("WarningMerchandising"));
    }

    [Fact]
    public void A_price_holds_once_it_is_set_and_is_not_dropped_unasked()
    {
        // 500 is the top of the slider, so plus changes nothing and minus gives 499. Cancel keeps
        // the page open with the new price unsaved: the demand already follows it while the store
        // still has 25.
        OpenCap().Slide("Price/Slider", 500).Press("Price/plus").Press("Price/minus").Key(Key.Escape).Press("Cancel");
        Assert.Equal((25, "Demand at this price 40%"), (Stored.Precio, Game.Read("Demand")));
        Game.Press("SetPrice").Key(Key.Escape);
        Assert.Equal((499, Window.Merchandising), (Stored.Precio, OnShow));
    }

    /// <summary>
    /// Ventas1 holds the latest day and Ventas2 the one before, so 26 after 30 is down 4 and equal
    /// sales show no trend. The chart runs from old to new; on day 2 its first three columns stay
    /// blank.
    /// </summary>
    [Theory]
    [InlineData(30, "Down", "4")]
    [InlineData(26, null, null)]
    [InlineData(25, "Up", "1")]
    public void Sales_show_their_trend_and_only_the_days_that_the_season_has_had(int yesterday, string? marker, string? change)
    {
        Run($"UPDATE Merchandising SET Ventas1 = 26, Ventas2 = {yesterday}");
        Assert.Equal(change, OpenCap(day: 2).Has("Trend") ? Game.Read("Trend") : null);
        Assert.Equal((marker == "Up", marker == "Down"), (Game.Has("Trend/Up"), Game.Has("Trend/Down")));
        Assert.Equal(
            [("", 0), ("", 0), ("", 0), ("Day 1", yesterday), ("Day 2", 26L)],
            Game.Find<ColumnChart>().Columns.Select(column => (column.Caption, column.Value)));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_page_has_room_for_its_words(string language)
    {
        Begin(language);
        // The run is ordered on the first day and five daily updates follow, which agrees with day
        // 6 opened next.
        Production.Order(Store, productCode: 1, units: 240);
        for (var day = 0; day < 5; day++)
            Store.ActualizarMerchandising(Db);
        OpenCap(day: 6);
        Look("product");
        Game.Press("Back");
        Look("merchandise");
        Game.Press("Product1");
        Look("product-run");
        OpenCap(day: 70);
        Look("product-late");
    }
}
