/*
 * Works the transport pages as a player would, through hiring, upgrading and replacing a vehicle,
 * and checks what they show against what was booked. Game presses and reads, while Store tells
 * what was really kept. Booked wraps the step under test and yields the four figures that Moved
 * reports for material and transport, so steps that only prepare a test have to stay outside it.
 */
using Musette.Game.Hub;
using Musette.Game.Rules;

namespace Musette.Tests.Club;

public sealed class TransportTests : EquipmentTest
{
    (int, int, int, int) Booked(Action work) => Moved(Cause.MaterialAndTransport, work);

    TestGame Upgrade(int slot) => Game.Press($"Vehicle{slot}/Upgrade").Press("Confirm");

    [Fact]
    public void The_warning_leads_to_a_vehicle()
    {
        Game.Press("WarningTransport").Key(Key.Enter).Press("Range2");
        Assert.Equal("15.000 To pay now 15.000 Then each day", Game.Read("Figures"));
        Assert.Equal((-15_000, 0, -15_000, -15_000), Booked(() => Game.Press("Accept")));
        Assert.Equal(Window.Transport, OnShow);
        // Range 2 was accepted for the first vehicle; the second was never hired and reads 0.
        Assert.Equal([2, 0], Store.FleetBasicData(Db).Select(vehicle => vehicle.Contract));
    }

    [Fact]
    public void An_upgrade_pays_its_first_day_and_restates_the_daily_cost()
    {
        Game.HireVehicle(range: 3, slot: 2).Press("IndexTransport");
        const string Term = "Under contract until the season ends";
        Assert.Contains(Term, Game.Read("Vehicle2"));
        Assert.Contains(Term, Game.Press("Vehicle2/Upgrade").Read("Popup"));
        Game.Press("Cancel");
        // The third figure moves by the daily 1,600 alone. The 21,600 paid at once is that first
        // day plus 20,000 for the upgrade.
        Assert.Equal((-21_600, 0, -1_600, -21_600), Booked(() => Upgrade(2)));
        Assert.Equal("Recovery +13 Tiredness −7% Satisfaction +4", Game.Read("Vehicle2/Effects"));
        Assert.Contains("Spare bikes: 3", Game.Read("Vehicle2/Equipment"));
    }

    [Fact]
    public void Upgrades_end_at_five_and_go_with_the_vehicle()
    {
        Game.HireVehicle().Press("IndexTransport");
        for (var level = 1; level <= Vehicles.HighestLevel; level++)
            Upgrade(1);
        Assert.False(Game.Has("Vehicle1/Upgrade"));
        Assert.DoesNotContain("Upgrade", Game.Read("Vehicle1/Equipment"));
        // This goes past the page, whose button is gone, so Vehicles itself has to refuse a level
        // above the highest.
        Assert.Equal((0, 0, 0, 0), Booked(() => new Vehicles(Store).Upgrade(1)));

        Assert.Equal((0, 0, 0, 0), Booked(() => Game.Press("Vehicle1/Offers").Press("Range1").Press("Accept").Press("Cancel")));
        // Cancel left the offer chosen, so Accept can be pressed again without going back through
        // the ranges.
        Assert.Equal((-10_000, 0, 4_000, -10_000), Booked(() => Game.Press("Accept").Press("Confirm")));
        Assert.Contains("Upgrade 3", Game.Read("Vehicle1/Equipment"));
    }

    [Fact]
    public void A_vehicle_that_cannot_be_paid_is_not_hired()
    {
        JamLedger();
        Game.ExpectErrors("jammed").Press("IndexTransport").Press("Vehicle1/Offers").Press("Range1").Press("Accept");
        Assert.Equal((0, Window.TransportOffers), (Store.obtenerPrecioMejora(Db, 1), OnShow));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_transport_screen_has_room_for_its_texts(string language)
    {
        Begin(language).Press("IndexTransport");
        Look("transport-empty");
        Game.Press("Vehicle1/Offers").Press("Range3");
        Look("transport-offers");
        Game.Press("Accept").Press("Vehicle2/Offers").Press("Range1").Press("Accept");
        // In SQLite only the first = assigns; the rest is a comparison worth 0 or 1. A row with
        // Gama 3 and NumeroMejora 2 gets 1 and 0, one with Gama 1 gets 0 and 1.
        Run("UPDATE Transporte SET MejorasRealizadas1 = Gama = 3 AND NumeroMejora < 4, MejorasRealizadas2 = Gama = 1");
        Run("UPDATE Fleet SET Status = 1, StatusType = 1 WHERE FleetCode = 2");
        Upgrade(1);
        Look("transport");
        Game.Press("Vehicle1/Upgrade");
        Look("transport-upgrade");
    }
}
