/*
 * Fills a narrow card with the rider selected in a list. Squad makes it once and calls Show or
 * ShowNobody whenever the selection, the filters or the data change. Show compares the rider's
 * club with the hub's to choose his marks, and lists abilities only if that club may know them.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The selected rider, beside a list of riders.</summary>
public sealed class RiderSideCard : Card
{
    readonly ManagerControl hub;

    public RiderSideCard(ManagerControl hub) : base(0)
    {
        this.hub = hub;
        this.Named("SideCard").Wide(280).Pad(1).Clipped();
    }

    /// <param name="open">Leads to the rider's card.</param>
    public void Show(RiderItem rider, Kit kit, Action open) => Fill(
        RiderBlocks.Poster(rider, hub.IsWomens, kit, 172),
        new Column(4,
            Identity(rider),
            RiderMarks.Spelled(rider, rider.TeamCode == hub.TeamCode).High(20),
            rider.IsKnownTo(hub.TeamCode) ? Abilities(rider.Stats) : RiderBlocks.NotScouted(),
            new Button(T("txtOpenRiderCard"), open).Leading(true).Named("OpenRider")).Pad(15, 10, 15, 18).Grow());

    /// <summary>
    /// Squad calls this when the filters leave no rider to select.
    /// </summary>
    public void ShowNobody() => Fill(new Label(T("txtNoRiderSelected"), Styles.Body, Colours.Ink3).Centred().Wrapped().Grow());

    static Row Identity(RiderItem rider) => new(8, RiderBlocks.NamePlate(rider, Styles.Screen).Grow(), Signs.Speciality(rider.Spec, 34));

    /// <summary>
    /// Reveals exact values and potentials, so Show must test IsKnownTo before it calls this.
    /// </summary>
    static Column Abilities(StatItem stats) =>
        Blocks.Ruled(Ability.All.Select(ability =>
            Values.Line(T(Ability.TextKey(ability)), stats[ability], stats.Potential(ability), barWidth: 80)))
            .Named("AbilityList").Grow();
}
