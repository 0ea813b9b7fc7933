/*
 * Lists the vehicle ranges for hire and puts the chosen one in the given slot. Refresh loads the
 * slot's present vehicle and builds an offer for each range; choosing one asks for confirmation
 * through ConfirmChange before ContratarTransportes hires it and goes back.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>The three ranges on offer for one of the club's two vehicles.</summary>
public sealed class TransportOffers(ManagerControl hub, int slot) : OfferScreen(hub)
{
    /// <summary>Room for the range with the most effects, so that the cards stay in line.</summary>
    const float EffectsHeight = 92;

    public override string Title => T("txtVehicleNumber", slot);

    public override void Refresh() => CargarContratos();

    void CargarContratos()
    {
        // Slots count from one and the array from zero. An empty slot gives null, so no range gets
        // the badge of the present deal.
        var present = Store.GetTransportesContratados(Db)[slot - 1];
        var note = $"{T("txtVehicleOfferNote")}\n{T("txtVehicleEffectNote")}";
        Present(note, T("txtHireVehicle"), Store.GetTransportesParaContratar(Db).Select(range => OfferOf(range, present)));
    }

    Offer OfferOf(TransporteItem range, TransporteItem? present)
    {
        var content = new Column(8,
            VehicleBlocks.Picture(Hub, range).Grow(),
            new Row(8, new Label(Vehicles.RangeName(range.Gama), Styles.Screen.Sized(24)).Squeezed().Grow(),
                present?.Gama == range.Gama ? Signs.Badge(T("txtCurrentDeal")) : null, BikeBlocks.Stars(range.Gama)),
            VehicleBlocks.Effects(range).High(EffectsHeight),
            new Hairline(),
            Costs.Daily(range.PrecioCompra));
        return new($"Range{range.Gama}", content, () => ShowConfirmarCambioFlota(range, present), CostFigures(range.PrecioCompra));
    }

    /// <summary>
    /// The present vehicle's price is passed along for comparison, with 0 for an empty slot.
    /// </summary>
    void ShowConfirmarCambioFlota(TransporteItem range, TransporteItem? present) => ConfirmChange(
        T("txtReplaceVehicle"), T("txtUpgradesAreLost"), present?.PrecioCompra ?? 0, range.PrecioCompra,
        () => ContratarTransportes(range.Gama));

    /// <summary>
    /// Hiring goes by the range's number, and the vehicle already in the slot is replaced.
    /// </summary>
    void ContratarTransportes(int range)
    {
        new Vehicles(Store).Hire(slot, range);
        Hub.Back();
    }
}
