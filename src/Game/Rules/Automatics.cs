namespace Musette.Game.Rules;

/// <summary>What the club sees to by itself, where the settings say so: once a day, and whenever the player comes home.</summary>
public static class Automatics
{
    public const string StaffKey = "AutoStaff", MerchandiseKey = "AutoMerch";

    const int WantedOfAKind = 3, RunWithoutSales = 100;

    // In the order in which they are looked at. Stock and runs are measured in days of the latest sales.
    static readonly Restocking[] Products =
    [
        new(Code: 1, LowBelowDays: 15, RunDays: 15, UnitCost: 60),
        new(6, 15, 15, 45),
        new(7, 15, 15, 70),
        new(0, 10, 10, 35),
        new(5, 10, 10, 45),
        new(2, 5, 10, 5),
        new(3, 5, 5, 5),
        new(4, 5, 15, 5),
    ];

    public static void Run(SQLiteControl store)
    {
        if (store.Preferences.GetInt(StaffKey) == 1)
            store.Together(store.Db, () => StockCandidates(store));
        if (store.Preferences.GetInt(MerchandiseKey) == 1)
            store.Together(store.Db, () => StartRuns(store));
    }

    /// <summary>The products that want a run and can still get one, the most pressing first.</summary>
    public static IEnumerable<ProductItem> RunningLow(List<ProductItem> products, int day) =>
        Needed(products, day).Select(need => need.Product);

    static IEnumerable<(ProductItem Product, Restocking Rule)> Needed(List<ProductItem> products, int day) =>
        from rule in Products
        join product in products on rule.Code equals product.CodigoProducto
        where product.Produciendo == 0 && (product.Stock == 0 || product.Stock < rule.LowBelowDays * product.Ventas1)
        where Production.IsInTime(product, day)
        orderby product.Stock > 0
        select (product, rule);

    static void StartRuns(SQLiteControl store)
    {
        var day = store.Today(store.Db).Day;
        foreach (var (product, rule) in Needed(store.GetMerchProductDataList(store.Db), day))
        {
            var units = product.Ventas1 > 0 ? rule.RunDays * product.Ventas1 : RunWithoutSales;
            store.ComenzarProduccion(store.Db, rule.Code, units, units * rule.UnitCost, day);
        }
    }

    static void StockCandidates(SQLiteControl store)
    {
        var generator = new Godness(store);
        foreach (var kind in StaffKind.All)
        {
            var hired = store.GetStaff(store.Db, kind).Count;
            var candidates = store.GetStaffCandidates(store.Db, kind).Count;
            var vacant = WantedOfAKind - hired;
            if (candidates >= vacant)
                continue;
            for (var more = kind == StaffKind.Trainer ? vacant - candidates : vacant - hired + 1; more > 0; more--)
                generator.createStaff(kind);
        }
    }

    sealed record Restocking(int Code, int LowBelowDays, int RunDays, int UnitCost);
}
