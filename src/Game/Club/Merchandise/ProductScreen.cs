/*
 * Lets the player follow a product's sales, set its price and order a new run. SetProductValues
 * reads the product from the store and builds the whole screen, with either the running production
 * or the order form. Slider positions are kept in chosenPrice and chosenUnits, outside the
 * widgets, so they outlast such a rebuild. Saving a price or ordering writes to the store first
 * and then builds the screen again from what is stored.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>One product: its sales, its price, and the next run of it.</summary>
public sealed class ProductScreen(ManagerControl hub, int productCode) : HubScreen(hub)
{
    const int FullBar = 80;

    ProductItem Product = new();
    /// <summary>
    /// Null until the player moves the slider concerned; until then Price follows the stored price
    /// and Units the suggestion.
    /// </summary>
    int? chosenPrice, chosenUnits;

    public override string Title => ProductBlocks.NameOf(productCode);

    /// <summary>
    /// Only a changed price counts; chosen units that were not ordered do not.
    /// </summary>
    public override bool HasUnsavedWork => Price != Product.Precio;

    int Price => chosenPrice ?? Product.Precio;
    int Units => chosenUnits ?? Production.Suggested(Product);

    public override void Refresh() => SetProductValues();

    /// <summary>A slider has fewer places than values: the buttons beside it reach the others.</summary>
    static Column Dial(string name, string caption, int max, int value, Action<int> changed)
    {
        var shown = new Label(N(value), Styles.Title).Named("Value");
        void Show(int next)
        {
            shown.Text = N(next);
            changed(next);
        }

        var slider = new Slider(0, max, value, Show).Named("Slider");
        Button Step(string icon, int by) => new Button("", () =>
        {
            // The value is read back from the slider after the step, so the label and the choice
            // follow what the slider holds.
            slider.Value += by;
            Show(slider.Value);
        }, icon: icon)
        { Name = icon, CountsEveryClick = true }.Small().Tip(Signed(by));

        return new Column(4, Blocks.Heading(caption, shown), new Row(8, Step("minus", -1), slider.Grow(), Step("plus", 1))).Named(name);
    }

    void SetProductValues()
    {
        Product = Store.GetMerchProductData(Db, productCode);
        var run = Store.ObtenerProgreso(Db, productCode, Hub.Day);
        var shelf = new Card(8, ProductBlocks.Picture(Hub, productCode).Grow(), ProductBlocks.Figures(Product).Pad(8, 0, 8, 4)).Pad(8);
        Fill(
            new Row(16, shelf.Wide(428), Sales().Grow()).Grow(),
            new Row(16, PriceCard().Wide(428), (run.Producing ? RunCard(run) : OrderCard()).Named("Production").Grow()).High(272));
    }

    Card Sales()
    {
        // Newest first, so the index tells how many days ago the units were sold.
        int[] sales = [Product.Ventas1, Product.Ventas2, Product.Ventas3, Product.Ventas4, Product.Ventas5];
        // Days before the first become blank columns, which keeps the chart five wide. On day 3
        // the columns for days 3, 2 and 1 are filled and the other two are blank; the reversal
        // below puts the latest day, in yellow, on the right.
        var days = sales.Select((sold, ago) => Hub.Day - ago is > 0 and var day
            ? new ChartColumn(T("txtDayNumber", day), sold, N(sold), ago == 0 ? Colours.Yellow : Colours.Ink)
            : new("", 0, "", Colours.None));
        return new Card(0, Blocks.Heading(T("txtUnitsSold")), new ColumnChart([.. days.Reverse()], FullBar).Grow()).Pad(16, 12, 16, 8);
    }

    Card PriceCard()
    {
        var facts = new Stack();
        var apply = new Button(T("txtSetPrice"), ActualizarPrecio, icon: "check").Named("SetPrice");
        // Runs at each move of the price slider: keeps the choice, enables the button only if the
        // price differs from the stored one, and works out the demand anew. A price below the unit
        // cost turns that cost red.
        void PriceChange(int price)
        {
            chosenPrice = price;
            apply.Enabled = HasUnsavedWork;
            facts.Fill(Blocks.Ruled(
                Values.Fact(T("txtUsualPrice"), N(FanDemand.ReferencePrices[productCode])),
                Values.Fact(T("txtDemand"), $"{N(FanDemand.Percent(productCode, price))}%").Named("Demand"),
                Values.Fact(T("txtUnitCost"), N(Product.CosteUnidad), price < Product.CosteUnidad ? Colours.Red : null)));
        }

        PriceChange(Price);
        return new(12, Dial("Price", T("txtPrice"), Production.HighestPrice, Price, PriceChange), facts.Grow(), apply.AlignX(Align.End));
    }

    Card OrderCard()
    {
        var facts = new Stack();
        // Two separate limits: inTime decides whether the run can be ordered, while sells decides
        // only the colour of the delivery day and the note.
        var inTime = Production.IsInTime(Product, Hub.Day);
        // A delivery is sold from the day after.
        var sells = Hub.Day + Product.TiempoProduccion < SeasonDays;
        var produce = new Button(T("txtProduce"), Producir, ButtonKind.Primary).Named("Produce");
        // Runs at each move of the units slider and refills the facts, since cost and discount
        // depend on the size of the run. With a share of 0.85 the discount reads 15% and a unit
        // cost of 200 becomes 170.
        void ProductionChange(int units)
        {
            chosenUnits = units;
            produce.Enabled = inTime && units > 0;
            var (cost, share) = (Production.Cost(Product, units), Production.CostShare(units));
            // A cost above the cash in hand is only coloured red here; the button depends on time
            // and units alone.
            facts.Fill(new Row(32,
                Blocks.Ruled(
                    Values.Fact(T("txtProductionTime"), T("txtNDays", Product.TiempoProduccion)),
                    Values.Fact(T("txtDelivery"), T("txtDayNumber", Hub.Day + Product.TiempoProduccion), sells ? null : Colours.Red),
                    Values.Fact(T("txtSuggestedUnits"), N(Production.Suggested(Product)))).Grow(),
                Blocks.Ruled(
                    Values.Fact(T("txtDiscount"), $"{N(100 * (1 - share), 1)}%", Colours.Green),
                    Values.Fact(T("txtUnitCost"), N((long)Math.Round(share * Product.CosteUnidad))),
                    Values.Fact(T("txtPayNow"), Salaries.FormatDinero(cost), cost > Hub.Survey.Cash ? Colours.Red : null)
                        .Named("Cost")).Grow())
            { Items = Align.Start });
        }

        // Called once by hand, because the facts and the button's state are otherwise set only
        // when the slider moves.
        ProductionChange(Units);
        Widget note = sells ? Blocks.Paragraph(T("txtStockIsLost")) : Blocks.Gate(T("txtRunTooLate"));
        return new(12,
            Dial("Units", T("txtUnitsToProduce"), Production.LargestRun, Units, ProductionChange),
            facts.Grow(),
            new Row(16, note.Grow(), produce));
    }

    Card RunCard(ProductionProgress run) => new(12,
        Blocks.Heading(T("txtInProduction")),
        new Spacer(),
        new Label(Signed(run.Units), Styles.Display),
        ProductBlocks.Progress(run, 9),
        new Row(8,
            new Label(T("txtDaysToGo", run.DaysLeft), Styles.Strong).Grow(),
            new Label($"{T("txtDelivery")} · {T("txtDayNumber", Product.FechaFinalizacion)}", Styles.Text, Colours.Ink2)),
        new Spacer(),
        Blocks.Paragraph(T("txtStockIsLost")));

    void ActualizarPrecio()
    {
        Store.ModificarPrecio(Db, productCode, Price);
        SetProductValues();
    }

    void Producir()
    {
        // The order comes first, so that the rebuilt screen finds the new run in the store; the
        // top bar is renewed last.
        Production.Order(Store, productCode, Units);
        SetProductValues();
        Hub.ActualizarBarraSuperior();
    }
}
