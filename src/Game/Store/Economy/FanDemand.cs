namespace Musette.Game.Store;

/// <summary>How much merchandise the fans buy in a day.</summary>
public static class FanDemand
{
    // Sales in per cent of the usual, from the cheapest band of prices to the dearest.
    static readonly int[] Fine = [160, 154, 148, 142, 136, 130, 124, 118, 112, 106, 100, 94, 88, 82, 76, 70, 64, 58, 52, 46, 40];
    static readonly int[] Coarse = [157, 148, 139, 130, 124, 115, 106, 100, 94, 85, 76, 70, 61, 52, 46, 40];

    static readonly Demand[] Demands =
    [
        new(70, 16, 30, Fine, [38, 41, 44, 48, 51, 55, 58, 62, 65, 69, 73, 76, 80, 83, 87, 90, 94, 97, 101, 104]),
        new(120, 8, 15, Fine, [47, 55, 63, 71, 79, 87, 95, 103, 111, 119, 127, 135, 143, 151, 159, 167, 175, 183, 191, 199]),
        new(25, 16, 29, Fine, [13, 14, 15, 16, 18, 19, 20, 21, 23, 24, 25, 27, 28, 29, 30, 32, 33, 34, 35, 37]),
        new(15, 25, 47, Coarse, [8, 9, 10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22]),
        new(20, 16, 30, Fine, [10, 11, 12, 13, 14, 15, 16, 17, 18, 19, 20, 21, 22, 23, 24, 25, 26, 27, 28, 29]),
        new(80, 16, 30, Fine, [43, 49, 51, 55, 59, 63, 67, 71, 75, 79, 83, 87, 91, 95, 99, 103, 107, 111, 115, 119]),
        new(90, 8, 15, Fine, [49, 53, 57, 62, 66, 71, 75, 80, 84, 89, 94, 98, 103, 107, 112, 116, 121, 125, 130, 134]),
        new(140, 8, 15, Fine, [72, 79, 86, 94, 101, 109, 116, 124, 131, 139, 147, 154, 162, 169, 177, 184, 192, 199, 207, 214]),
    ];

    /// <param name="BandTops">The highest price of each band; the last band has none.</param>
    sealed record Demand(int ReferencePrice, int Fewest, int Most, int[] Percents, int[] BandTops);

    /// <summary>By product: the price at which it sells as usual.</summary>
    public static IReadOnlyList<int> ReferencePrices { get; } = Array.ConvertAll(Demands, demand => demand.ReferencePrice);

    /// <summary>How a product sells at that price, in per cent of the usual.</summary>
    public static int Percent(int product, int price) => Demands[product].Percents[Demands[product].BandTops.Count(top => top < price)];

    /// <summary>The units of a product that the fans would buy today at that price, whatever the stock.</summary>
    public static int SumarVenta(int codigoProducto, int precioVenta, Dice dice)
    {
        if (Demands.ElementAtOrDefault(codigoProducto) is not { } demand)
            return 0;
        var factor = Percent(codigoProducto, precioVenta) / 100.0;
        return (int)MathF.Round((float)(dice.Between(demand.Fewest, demand.Most) * factor));
    }
}
