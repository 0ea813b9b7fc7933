using System.Globalization;

namespace Musette.Game.Store;

// Where the database files lie.
public sealed partial class SQLiteControl
{
    const string SlotPrefix = "Slot";

    public string SlotPath(int slot) => Installed(FormattableString.Invariant($"{SlotPrefix}{slot}.DB"));

    /// <summary>The save slot that a file belongs to; null for any other world.</summary>
    public static int? SlotOf(string db) =>
        Path.GetFileNameWithoutExtension(db) is var name && name.StartsWith(SlotPrefix, StringComparison.Ordinal)
        && int.TryParse(name[SlotPrefix.Length..], CultureInfo.InvariantCulture, out var slot) ? slot : null;

    string Installed(string file) => Path.Combine(folders.Persistent, file);
}
