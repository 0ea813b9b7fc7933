using System.Globalization;

namespace Musette.Game.Store;

// Where the database files lie.
public sealed partial class SQLiteControl
{
    const string CatalogueFile = "Main.DB";
    const string SlotPrefix = "Slot";
    const string MensWorld = "Default.DB";
    const string WomensWorld = "DefaultF.DB";

    /// <summary>The copy of a world that the editor works on.</summary>
    public string WorkingCopyPath => Installed("CustomTemp.DB");

    /// <summary>The world that a career starts from: 1 the women's, 2 and 3 the custom ones, else the men's.</summary>
    public string TemplatePath(int dbValue) => dbValue switch
    {
        1 => Installed(WomensWorld),
        2 or 3 => CustomPath(dbValue - 1),
        _ => Installed(MensWorld),
    };

    public string CustomPath(int number) => Installed(FormattableString.Invariant($"Custom{number}.DB"));

    public string SlotPath(int slot) => Installed(FormattableString.Invariant($"{SlotPrefix}{slot}.DB"));

    /// <summary>The save slot that a file belongs to; null for any other world.</summary>
    public static int? SlotOf(string db) =>
        Path.GetFileNameWithoutExtension(db) is var name && name.StartsWith(SlotPrefix, StringComparison.Ordinal)
        && int.TryParse(name[SlotPrefix.Length..], CultureInfo.InvariantCulture, out var slot) ? slot : null;

    string Installed(string file) => Path.Combine(folders.Persistent, file);

    string Delivered(string file) => Path.Combine(folders.ReadOnly, file);
}
