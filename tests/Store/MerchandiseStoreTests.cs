namespace Musette.Tests.Store;

public sealed class MerchandiseStoreTests : EconomyTest
{
    public MerchandiseStoreTests() => Test.Run("""
        DELETE FROM Merchandising;
        INSERT INTO Merchandising (CodigoProducto, Precio, TiempoProduccion, Stock, Ventas1, Ventas4)
        VALUES (0, 70, 2, 5, 11, 44), (3, 9, 4, 0, 0, 0)
        """);

    sealed class Loaded(int aboveLowest) : Dice(0)
    {
        public override int Below(int bound) => Math.Min(aboveLowest, bound - 1);
    }

    [Theory]
    [InlineData(0, 69, 9, 26)]
    [InlineData(0, 70, 9, 25)]
    [InlineData(0, 73, 99, 30)]
    [InlineData(0, 95, 9, 14)]
    [InlineData(0, 104, 9, 12)]
    [InlineData(0, 105, 0, 6)]
    [InlineData(3, 20, 99, 29)]
    [InlineData(5, 49, 9, 38)]
    [InlineData(5, 50, 9, 37)]
    [InlineData(7, 1, 99, 24)]
    [InlineData(8, 50, 0, 0)]
    [InlineData(-1, 50, 0, 0)]
    public void The_price_decides_the_sales(int product, int price, int luck, int sold) =>
        Assert.Equal(sold, FanDemand.SumarVenta(product, price, new Loaded(luck)));

    [Fact]
    public void A_run_is_paid_at_once_and_sold_from_the_day_after_it_arrives()
    {
        Assert.Equal(2, Store.ComenzarProduccion(Db, 0, 100, 900, dia: 7));
        Assert.Equal(-900, Booked(Cause.MerchandiseProduction).Season);

        NextDay();
        var product = Store.GetMerchProductData(Db, 0);
        Assert.Equal((0, 5, 11, 44), (product.Stock, product.Ventas1, product.Ventas2, product.Ventas5));
        Assert.Equal(new(100, 2, 1, true), Store.ObtenerProgreso(Db, 0, dia: 8));

        NextDay();
        Assert.Equal((100, 0), (Store.GetMerchProductData(Db, 0).Stock, Store.GetMerchProductData(Db, 0).Produciendo));
        Assert.Equal(5 * 70, Booked(Cause.MerchandiseSales).Season);
    }

    [Fact]
    public void A_run_that_is_not_stored_costs_nothing()
    {
        Assert.Throws<KeyNotFoundException>(() => Store.ComenzarProduccion(Db, 8, 100, 900, dia: 7));
        Assert.Equal(0, Store.Cash(Db));
    }

    [Fact]
    public void A_new_season_resets_prices_stock_and_runs()
    {
        Store.ModificarPrecio(Db, 0, 99);
        Store.ComenzarProduccion(Db, 3, 100, 900, dia: 71);
        Assert.Equal(99, Store.GetMerchProductData(Db, 0).Precio);

        Store.ReiniciarMerchandising(Db);

        Assert.Equal(
            [(70, 40, 0, 0), (15, 80, 0, 0)],
            Store.GetMerchProductDataList(Db).Select(product => (product.Precio, product.Stock, product.Produccion, product.Ventas1)));
    }

    void NextDay()
    {
        Store.ChangeDay(1);
        Store.ActualizarMerchandising(Db);
    }
}
