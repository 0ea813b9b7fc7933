namespace Musette.Game.Rules;

/// <summary>What a run of merchandise costs, and whether it may start.</summary>
public static class Production
{
    public const int HighestPrice = 500, LargestRun = 1000;

    const int AssumedDailySales = 40;

    /// <summary>What the latest sales would take in the time of one run.</summary>
    public static int Suggested(ProductItem product) =>
        Math.Min(LargestRun, (product.Ventas1 > 0 ? product.Ventas1 : AssumedDailySales) * product.TiempoProduccion);

    /// <summary>The share of the usual cost that a unit has in a run of that size: all for one unit, two thirds for the largest.</summary>
    public static double CostShare(int units) => 1 - Math.Max(0, units - 1) / (3.0 * LargestRun);

    public static int Cost(ProductItem product, int units) => (int)Math.Round(units * product.CosteUnidad * CostShare(units));

    /// <summary>A run that is unfinished when the season ends would be paid for and dropped.</summary>
    public static bool IsInTime(ProductItem product, int day) => day + product.TiempoProduccion <= SeasonDays;

    /// <summary>False, and nothing is paid, for no units, a product that is being made, or a run that would come too late.</summary>
    public static bool Order(SQLiteControl store, int productCode, int units) => store.Together(store.Db, () =>
    {
        var product = store.GetMerchProductData(store.Db, productCode);
        var day = store.Today(store.Db).Day;
        if (units is < 1 or > LargestRun || product.Produciendo == 1 || !IsInTime(product, day))
            return false;
        store.ComenzarProduccion(store.Db, productCode, units, Cost(product, units), day);
        return true;
    });
}
