namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    public const int FirstStockPerProductionDay = 20;

    public sealed class ProductItem
    {
        public int CodigoProducto { get; set; }
        public int Precio { get; set; }
        public int CosteUnidad { get; set; }
        public int TiempoProduccion { get; set; }
        public int Stock { get; set; }
        public int Produciendo { get; set; }
        public int Produccion { get; set; }
        public int FechaFinalizacion { get; set; }

        /// <summary>Units sold on the latest day; the others go back a day each.</summary>
        public int Ventas1 { get; set; }
        public int Ventas2 { get; set; }
        public int Ventas3 { get; set; }
        public int Ventas4 { get; set; }
        public int Ventas5 { get; set; }
    }

    /// <summary>How far a product's run has come. Units and days left mean something only while it is producing.</summary>
    public sealed record ProductionProgress(int Units, int Days, int DaysLeft, bool Producing);

    /// <summary>Every product, by code.</summary>
    public List<ProductItem> GetMerchProductDataList(string db) =>
        Rows<ProductItem>(db, "SELECT * FROM Merchandising ORDER BY CodigoProducto");

    public ProductItem GetMerchProductData(string db, int productCode) =>
        Row<ProductItem>(db, "SELECT * FROM Merchandising WHERE CodigoProducto = @productCode", new { productCode }) ?? new();

    /// <summary>Starts a run and pays for it. Returns the days that it takes.</summary>
    public int ComenzarProduccion(string db, int codigoProducto, int cantidad, int gasto, int dia) => Together(db, () =>
    {
        ChangeExisting(db, """
            UPDATE Merchandising SET Produciendo = 1, Produccion = @cantidad, FechaFinalizacion = @dia + TiempoProduccion
            WHERE CodigoProducto = @codigoProducto
            """, new { codigoProducto, cantidad, dia });
        RestarPanoja(db, gasto, Cause.MerchandiseProduction);
        return GetMerchProductData(db, codigoProducto).TiempoProduccion;
    });

    /// <summary>How far a product's run has come on that day.</summary>
    public ProductionProgress ObtenerProgreso(string db, int codigoProducto, int dia) =>
        ProgressOf(GetMerchProductData(db, codigoProducto), dia);

    /// <summary>How far every product's run has come on that day, by product code.</summary>
    public List<ProductionProgress> ObtenerProgresos(string db, int dia) =>
        GetMerchProductDataList(db).ConvertAll(item => ProgressOf(item, dia));

    /// <summary>Sets a product's selling price.</summary>
    public void ModificarPrecio(string db, int codigoProducto, int precio) => ChangeExisting(
        db, "UPDATE Merchandising SET Precio = @precio WHERE CodigoProducto = @codigoProducto", new { codigoProducto, precio });

    /// <summary>The day's sales, then its deliveries: what arrives today is sold from tomorrow.</summary>
    public void ActualizarMerchandising(string db) => Together(db, () =>
    {
        var sales = GetMerchProductDataList(db).ConvertAll(product => new
        {
            product.CodigoProducto,
            product.Precio,
            Sold = Math.Min(FanDemand.SumarVenta(product.CodigoProducto, product.Precio, dice), product.Stock),
        });
        Run(db, """
            UPDATE Merchandising
            SET Stock = Stock - @Sold, Ventas1 = @Sold, Ventas2 = Ventas1, Ventas3 = Ventas2, Ventas4 = Ventas3, Ventas5 = Ventas4
            WHERE CodigoProducto = @CodigoProducto
            """, sales);
        Run(db, """
            UPDATE Merchandising SET Stock = Stock + Produccion, Produciendo = 0, Produccion = 0, FechaFinalizacion = 0
            WHERE FechaFinalizacion <= @Day
            """, new { Today(db).Day });
        SumarPanoja(db, sales.Sum(sale => sale.Sold * sale.Precio), Cause.MerchandiseSales);
    });

    /// <summary>A new season's shop: usual prices, a first stock, no history, and runs under way dropped.</summary>
    public void ReiniciarMerchandising(string db) => EjecutarNonQuery(db, """
        UPDATE Merchandising
        SET Precio = @price, Stock = @FirstStockPerProductionDay * TiempoProduccion, Produciendo = 0, Produccion = 0,
            FechaFinalizacion = 0, Ventas1 = 0, Ventas2 = 0, Ventas3 = 0, Ventas4 = 0, Ventas5 = 0
        WHERE CodigoProducto = @code
        """, FanDemand.ReferencePrices.Select((price, code) => new { price, code, FirstStockPerProductionDay }));

    static ProductionProgress ProgressOf(ProductItem product, int day) =>
        new(product.Produccion, product.TiempoProduccion, product.FechaFinalizacion - day, product.Produciendo == 1);
}
