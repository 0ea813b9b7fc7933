/*
 * Builds the names, pictures, sales figures and progress bars that Merchandising and ProductScreen
 * both show, so that a product looks alike on either.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>What the merchandise screens have in common.</summary>
static class ProductBlocks
{
    // By Article.
    static readonly string[] NameKeys =
        ["txtJersey", "txtHelmet", "txtCap", "txtBottle", "txtFeedBag", "txtShorts", "txtGlasses", "txtShoes"];

    /// <summary>
    /// The code is the index into NameKeys, so it must lie between 0 and 7.
    /// </summary>
    public static string NameOf(int productCode) => T(NameKeys[productCode]);

    public static ProductPicture Picture(ManagerControl hub, int productCode) =>
        new((Article)productCode, hub.Kit, hub.clubItem.Abb) { Radius = 4 };

    /// <summary>The stock, the latest sales, and how those differ from the day before.</summary>
    public static Row Figures(ProductItem product)
    {
        // Sales of 12 after 9 give 3 with an upward arrow. Equal sales give no trend at all, and
        // the row is passed null in its place.
        var change = product.Ventas1 - product.Ventas2;
        var colour = Values.ColourOf(change);
        var trend = change == 0 ? null : new Row(0,
            new Icon(change > 0 ? "chevron-up" : "chevron-down", 18, colour).Named(change > 0 ? "Up" : "Down"),
            new Label(N(Math.Abs(change)), Styles.Value, colour)).Named("Trend").Tip(T("txtSalesTrend"));
        return new Row(8,
            Values.Figure(N(product.Stock), T("txtStock"), product.Stock == 0 ? Colours.Red : null).Grow(),
            new Column(0,
                new Row(8, new Label(N(product.Ventas1), Styles.Number), trend),
                new Label(T("txtSoldToday"), Styles.Small, Colours.Ink2).Squeezed()).Grow()).Named("Figures");
    }

    /// <summary>
    /// The cast comes before the division and keeps the fraction: 10 days with 4 left fill 0.6 of
    /// the bar, where whole numbers would give 0.
    /// </summary>
    public static Bar Progress(ProductionProgress run, float height = 6) =>
        new((float)(run.Days - run.DaysLeft) / run.Days, height: height);
}
