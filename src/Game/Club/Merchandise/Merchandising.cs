/*
 * Shows the products as a grid of tiles, each with its picture, price, sales figures and
 * production state. Every refresh reads the products and their runs from the store again and
 * builds new tiles; pressing one opens that product's ProductScreen.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The club's eight products at a glance.</summary>
public sealed class Merchandising(ManagerControl hub) : HubScreen(hub)
{
    public override void Refresh() => ObtenerResumen();

    void ObtenerResumen()
    {
        var products = Store.GetMerchProductDataList(Db);
        var low = Automatics.RunningLow(products, Hub.Day).ToList();
        // Zip pairs by position, so both store lists must come in the same product order, and the
        // shorter one sets the number of tiles.
        var tiles = products.Zip(Store.ObtenerProgresos(Db, Hub.Day), (product, run) => Tile(product, run, low.Contains(product)));
        Fill(new Grid(4, 16, tiles).Grow());
    }

    Card Tile(ProductItem product, ProductionProgress run, bool isLow)
    {
        var code = product.CodigoProducto;
        var facts = new Column(6,
            Blocks.Heading(ProductBlocks.NameOf(code),
                new Label(T("txtPrice"), Styles.Small, Colours.Ink2), new Label(N(product.Precio), Styles.Number)),
            ProductBlocks.Figures(product),
            new Hairline(),
            State(product, run, isLow).Named("State").High(26));
        var open = new Pressable(
            () => Hub.Open(Window.Product, new ProductScreen(Hub, code)),
            new Column(8, ProductBlocks.Picture(Hub, code).Grow(), facts.Pad(8, 0)).Grow())
        { Name = $"Product{code}", Radius = 8, HoverGround = Colours.White };
        return new Card(0, open.Pad(7).Grow()).Pad(1);
    }

    /// <summary>
    /// A current run comes first: a product that is low but in production shows its progress and no
    /// warning. Without a run, low stock of 4 reads as running low, and 0 as sold out.
    /// </summary>
    static Row State(ProductItem product, ProductionProgress run, bool isLow) => run.Producing
        ? new(8,
            new Label(Signed(run.Units), Styles.Value),
            ProductBlocks.Progress(run).Grow(),
            new Label(T("txtDaysShort", run.DaysLeft), Styles.Value, Colours.Ink2))
        : new(8,
            isLow ? new Icon("alert-triangle", 18, Colours.Red) : null,
            new Label(T(!isLow ? "txtNoProduction" : product.Stock > 0 ? "txtRunningLow" : "txtSoldOut"), Styles.Body,
                isLow ? Colours.Red : Colours.Ink3).Squeezed().Grow(),
            new Icon("chevron-right", 16, Colours.Ink3));
}
