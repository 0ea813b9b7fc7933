/*
 * Checks the catalogue as delivered: save slots, worlds, version and player.
 */
using static Musette.Worlds.Checks.Demand;

namespace Musette.Worlds.Checks;

/// <summary>The game only ever updates the catalogue's rows, so all of them must be there.</summary>
public static class CatalogueDemands
{
    /// <summary>
    /// Each finds nothing wrong in an empty table, so Numbered or Count must stand beside it to
    /// catch missing rows. The worlds are compared as whole triples, so a right file name under the
    /// wrong code still offends.
    /// </summary>
    public static IReadOnlyList<Demand> All { get; } =
    [
        Numbered("GameData", 1, Delivery.SaveSlots),
        Each("Save slots are free", "GameData", "Used = 0"),
        Numbered("DBData", 1, 4),
        Each("The delivered worlds are available, the custom ones not yet", "DBData", $"""
            (Code, Available, FileName) IN
            (VALUES (1, 1, '{Delivery.Men}'), (2, 1, '{Delivery.Women}'),
                    (3, 0, '{SQLiteControl.CustomFile(1)}'), (4, 0, '{SQLiteControl.CustomFile(2)}'))
            """),
        Count("There is one version", "VersionDB", "= 1"),
        Count("There is one player", "UserData", "= 1"),
        Each("The player has unlocked nothing", "UserData", "Level = 0"),
    ];
}
