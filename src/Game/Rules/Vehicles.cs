namespace Musette.Game.Rules;

/// <summary>Hiring and upgrading the club's vehicles, and what a vehicle has on board.</summary>
public sealed class Vehicles(SQLiteControl store)
{
    public const int CoolingLevel = 3, AwningLevel = 4, HighestLevel = 5;

    const int Motorhome = 2, Coach = 3;

    static readonly string[] RangeKeys = ["txtVan", "txtMotorhome", "txtTeamBus"];

    public static string RangeName(int range) => T(RangeKeys[range - 1]);

    public static int SpareBikes(int level) => Math.Min(2 + level, 4);

    /// <summary>The ratings that the vehicle's range has, as the player reads them.</summary>
    public static IEnumerable<(string Caption, string Value)> Effects(TransporteItem vehicle)
    {
        yield return (T("txtRecovery"), Signed(vehicle.Recuperacion));
        if (vehicle.Gama == Motorhome)
            yield return (T("txtMorale"), Signed(vehicle.Moral));
        if (vehicle.Gama != Coach)
            yield break;
        yield return (T("txtTiredness"), $"{N(-vehicle.Fatiga)}%");
        yield return (T("txtSatisfaction"), Signed(vehicle.Satisfaccion));
    }

    /// <summary>Hires a range in place of whatever the slot held, and pays the first day.</summary>
    public void Hire(int slot, int range) => Paying(slot, () =>
    {
        store.CerrarTratoTransporte(store.Db, slot, range);
        return true;
    });

    public void Upgrade(int slot) => Paying(slot, () => store.MejorarTransporte(store.Db, slot));

    void Paying(int slot, Func<bool> change) => store.Together(store.Db, () =>
    {
        var costBefore = store.obtenerPrecioMejora(store.Db, slot);
        if (change())
            store.PayFirstDay(store.Db, store.obtenerPrecioMejora(store.Db, slot), costBefore, Cause.MaterialAndTransport);
    });
}
