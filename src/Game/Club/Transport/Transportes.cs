/*
 * Shows the club's vehicle slots and leads to hiring, replacing or upgrading a vehicle.
 * CargarTransportes reads the store and builds a card for each slot, filled by RellenarF or,
 * without a vehicle, by Empty. Hiring and replacing open TransportOffers, while an upgrade is
 * confirmed in a popup here, after which the cards are built again.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The club's two vehicles, each with its upgrades.</summary>
public sealed class Transportes(ManagerControl hub) : HubScreen(hub)
{
    /// <summary>
    /// Shared by filled and empty cards, so that their pictures end at the same height side by
    /// side.
    /// </summary>
    const float DetailsHeight = 278;

    public override void Refresh() => CargarTransportes();

    void CargarTransportes()
    {
        // Both lists are indexed by slot - 1. A null in the first is an empty slot, and a null in
        // the second means that no upgrade is left.
        var (present, next) = (Store.GetTransportesContratados(Db), Store.GetSiguienteMejora(Db));
        var hasNone = present.All(vehicle => vehicle is null);
        // The first slot is marked as needed when the club has no vehicle at all. If slot 2 is
        // taken and slot 1 is empty, slot 1 gets the milder text for a second vehicle.
        Card CardOf(int slot) =>
            present[slot - 1] is { } vehicle ? RellenarF(slot, next[slot - 1], vehicle) : Empty(slot, hasNone && slot == 1);
        Fill(new Row(16, Enumerable.Range(1, present.Length).Select(slot => CardOf(slot).Named($"Vehicle{slot}").Grow())).Grow());
    }

    Card RellenarF(int slot, TransporteItem? next, TransporteItem vehicle)
    {
        // An empty status name means that the vehicle is not at a race, and the heading then shows
        // its number instead.
        var race = Store.FleetBasicData(Db)[slot - 1].StatusName;
        var effects = new Column(4, VehicleBlocks.Effects(vehicle), Blocks.Paragraph(T("txtVehicleEffectNote")));
        return new(12, VehicleBlocks.Picture(Hub, vehicle).Grow(), new Column(8,
            new Row(16,
                Heading(Vehicles.RangeName(vehicle.Gama), race.Length > 0 ? T("txtVehicleAtRace", race) : T("txtVehicleNumber", slot))
                    .Grow(),
                VehicleBlocks.Track(vehicle.NumeroMejora)),
            new Row(24, VehicleBlocks.Equipment(vehicle.NumeroMejora).Grow(), effects.Grow()) { Items = Align.Start }.Grow(),
            new Hairline(),
            new Row(12,
                new Column(0, Costs.Daily(vehicle.PrecioCompra), new Label(T("txtUntilSeasonEnds"), Styles.Small, Colours.Ink2).Squeezed())
                    .Grow(),
                new Button(T("txtReplace"), () => OpenContratarTransportes(slot), ButtonKind.Quiet).Named("Offers"),
                next is null
                    ? new Label(T("txtFullyEquipped"), Styles.Strong, Colours.Green)
                    : new Button(T("txtUpgrade"), () => CargarProximaMejora(slot, vehicle, next), icon: "tool").Named("Upgrade")).High(50))
            .High(DetailsHeight));
    }

    /// <summary>
    /// Needs at least one range in the list, as it takes the first and the last. The ghost picture
    /// differs by slot, but the price is that of the first range in both.
    /// </summary>
    Card Empty(int slot, bool isNeeded)
    {
        var ranges = Store.GetTransportesParaContratar(Db);
        var hire = new Button(T("txtSeeOffers"), () => OpenContratarTransportes(slot)).Leading(isNeeded);
        return new(12, VehicleBlocks.Picture(Hub, slot == 1 ? ranges[^1] : ranges[0], isGhost: true).Grow(), new Column(12,
            new Label(T(isNeeded ? "txtWarnVehicle" : "txtWarnSecondVehicle"), Styles.Screen).Squeezed(),
            isNeeded ? Blocks.Gate(T("txtWarnNeededToStart")) : Blocks.Paragraph(T("txtWarnSecondVehicleWhy")).Centred(),
            new Label(T("txtFromADay", Salaries.FormatDinero(ranges[0].PrecioCompra)), Styles.Body, Colours.Ink2),
            hire.Large().Onward().Named("Offers"))
        { Justify = Align.Centre, Items = Align.Centre }.High(DetailsHeight));
    }

    static Column Heading(string name, string state) =>
        new(0, new Label(name, Styles.Screen).Squeezed(), new Label(state, Styles.Small, Colours.Ink2).Squeezed());

    void OpenContratarTransportes(int slot) => Hub.Open(Window.TransportOffers, new TransportOffers(Hub, slot));

    /// <summary>
    /// Changes nothing until the player confirms; the popup then passes on the slot alone.
    /// </summary>
    void CargarProximaMejora(int slot, TransporteItem vehicle, TransporteItem next)
    {
        // Effects are paired by position, so Vehicles.Effects must list them in the same order at
        // every level.
        var gains = Vehicles.Effects(vehicle).Zip(Vehicles.Effects(next), (now, then) => Costs.Change(now.Caption, now.Value, then.Value));
        new Popup($"{Vehicles.RangeName(next.Gama)} · {T("txtUpgradeN", next.NumeroMejora)}",
            VehicleBlocks.Picture(Hub, next).High(200),
            Blocks.Ruled([.. gains, .. Costs.OfChange(vehicle.PrecioCompra, next.PrecioCompra)]),
            Blocks.Paragraph(T("txtUntilSeasonEnds")))
            .Across(480).Safe(T("txtCancel")).Deciding(T("txtUpgrade"), () => MejorarTransportes(slot)).Open();
    }

    /// <summary>
    /// The player stays on this screen, so the cards and the hub's top bar must be renewed after
    /// the upgrade, or they would keep showing the old state.
    /// </summary>
    void MejorarTransportes(int slot)
    {
        new Vehicles(Store).Upgrade(slot);
        CargarTransportes();
        Hub.ActualizarBarraSuperior();
    }
}
