/*
 * Builds the pieces that the transport screens show of a vehicle: its picture, its effects, its
 * upgrade track and its equipment. They work from the range and the upgrade level alone and keep
 * no state, so a screen must build them again when the vehicle changes.
 */
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>What the transport screens have in common.</summary>
static class VehicleBlocks
{
    public static VehiclePicture Picture(ManagerControl hub, TransporteItem vehicle, bool isGhost = false) =>
        new(vehicle.Gama, vehicle.NumeroMejora, hub.Kit, hub.clubItem.Name) { IsGhost = isGhost };

    public static Column Effects(TransporteItem vehicle) =>
        Blocks.Ruled(Vehicles.Effects(vehicle).Select(effect => Values.Fact(effect.Caption, effect.Value, Colours.Green))).Named("Effects");

    /// <summary>The five upgrades as stones along a road.</summary>
    public static Row Track(int level) => new Row(6, Enumerable.Range(1, Vehicles.HighestLevel).Select(step =>
        new Stone(N(step), step <= level ? Colours.Ink : Colours.LineStrong) { IsTicked = step <= level })).Named("Track");

    /// <summary>
    /// Lists what the vehicle has and what later upgrades unlock. The number of spare bikes follows
    /// the level in the caption, so that entry has no lock.
    /// </summary>
    public static Column Equipment(int level)
    {
        // Without a from, an entry counts as present from level 0. Otherwise it stays faded, with
        // a lock and the upgrade it needs, until the level reaches from: one level below
        // HighestLevel, satellite television is still locked.
        Row Entry(string icon, string caption, int from = 0) => new Row(8,
            new Icon(icon, 18, level >= from ? Colours.Ink : Colours.Faded),
            new Label(caption, Styles.Body, level >= from ? Colours.Ink : Colours.Ink3).Squeezed().Grow(),
            level >= from ? null : new Label(T("txtUpgradeN", from), Styles.Head, Colours.Ink3),
            level >= from ? new Icon("check", 16, Colours.Green) : new Icon("lock", 16, Colours.Ink3)).High(30);

        return Blocks.Ruled(
            Entry("armchair", T("txtTeamSeats")),
            Entry("bike", T("txtSpareBikes", Vehicles.SpareBikes(level))),
            Entry("air-conditioning", T("txtAirConditioning"), Vehicles.CoolingLevel),
            Entry("umbrella", T("txtAwning"), Vehicles.AwningLevel),
            Entry("device-tv", T("txtSatelliteTv"), Vehicles.HighestLevel)).Named("Equipment");
    }
}
