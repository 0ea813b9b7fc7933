namespace Musette.Tests.Store;

public sealed class FleetStoreTests : EconomyTest
{
    public FleetStoreTests() => Test.Run("""
        REPLACE INTO Fleet (FleetCode) VALUES (1), (2);
        REPLACE INTO Races (RaceCode, Name) VALUES (5, 'Ronde');
        DELETE FROM Transporte;
        INSERT INTO Transporte (Gama, NumeroMejora, PrecioCompra, Recuperacion)
        VALUES (1, 0, 100, 1), (1, 1, 110, 2), (2, 0, 200, 3), (2, 1, 210, 4), (2, 2, 220, 5)
        """);

    [Fact]
    public void A_vehicle_is_upgraded_step_by_step_until_another_replaces_it()
    {
        Assert.False(Store.MejorarTransporte(Db, 2));
        Store.CerrarTratoTransporte(Db, 2, 2);
        Assert.Equal([null, 200], Store.GetTransportesContratados(Db).Select(step => step?.PrecioCompra));
        Assert.Equal([null, 210], Store.GetSiguienteMejora(Db).Select(step => step?.PrecioCompra));

        Store.CerrarTratoTransporte(Db, 1, 2);
        Assert.Equal([true, true, false], Enumerable.Range(0, 3).Select(_ => Store.MejorarTransporte(Db, 2)).ToList());
        Store.PagarFrentes(Db);
        Assert.Equal(-200 - 220, Booked(Cause.MaterialAndTransport).Season);

        Store.CerrarTratoTransporte(Db, 2, 1);
        Assert.Equal([(2, 3), (1, 1)], Store.FleetBasicData(Db).Select(vehicle => (vehicle.Contract, vehicle.Recovery)));

        Store.ReiniciarFrentes(Db);
        Assert.Equal([0, 0], Store.FleetBasicData(Db).Select(vehicle => vehicle.FleetCode));
        Assert.Equal([(1, 0), (2, 0)], Store.GetTransportesParaContratar(Db).Select(offer => (offer.Gama, offer.Transporte2)));
    }

    [Fact]
    public void A_vehicle_helps_at_its_race_until_its_days_are_counted_down()
    {
        Store.CerrarTratoTransporte(Db, 2, 2);
        Store.MejorarTransporte(Db, 2);
        Test.Run("UPDATE Fleet SET Status = 1, StatusType = 5, StatusDays = 2 WHERE FleetCode = 2");

        Store.ActualizarDisponibilidadFrentes(Db);
        Assert.Equal([[5, 4]], Store.ObtenerRepercusionesFrentes(Db));
        Assert.Equal("Ronde", Store.FleetBasicData(Db)[1].StatusName);

        Store.ActualizarDisponibilidadFrentes(Db);
        Assert.Empty(Store.ObtenerRepercusionesFrentes(Db));
        Assert.Equal((0, ""), (Store.FleetBasicData(Db)[1].Status, Store.FleetBasicData(Db)[1].StatusName));
    }
}
