/*
 * Holds the kit being edited apart from the hub's: the editor hands back a new one at each change,
 * IsChanged compares the two, and the store is written when Save runs.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using static Musette.Game.Avatars.Kit;

namespace Musette.Game.Club;

/// <summary>Changes the kit of the player's club.</summary>
public sealed class TeamOutfit(ManagerControl hub) : ClubForm(hub)
{
    Kit kit = hub.Kit;

    protected override bool IsChanged => kit != Hub.Kit;

    protected override Widget Content() => new KitEditor(Store, Hub.clubItem, kit, next => kit = next, previewWidth: 300);

    protected override bool Save()
    {
        AceptarCambiosEquipacion();
        return true;
    }

    /// <summary>
    /// The store takes the four colours as hexadecimal text.
    /// </summary>
    void AceptarCambiosEquipacion() => Store.CambiarEquipacion(Db, kit.JerseyPattern, kit.ShortsPattern,
        ColorToHexidecimal(kit.Jersey1), ColorToHexidecimal(kit.Jersey2), ColorToHexidecimal(kit.Shorts1), ColorToHexidecimal(kit.Shorts2));
}
