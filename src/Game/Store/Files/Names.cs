using System.Globalization;

namespace Musette.Game.Store;

// Where the database files lie.
public sealed partial class SQLiteControl
{
    public const string CatalogueFile = "Main.DB", MensWorld = "Default.DB", WomensWorld = "DefaultF.DB";
    const string SlotPrefix = "Slot";

    /// <summary>The copy of a world that the editor works on.</summary>
    public string WorkingCopyPath => Installed("CustomTemp.DB");

    /// <summary>The world that a career starts from: 1 the women's, 2 and 3 the custom ones, else the men's.</summary>
    public string TemplatePath(int dbValue) => dbValue switch
    {
        1 => Installed(WomensWorld),
        2 or 3 => CustomPath(dbValue - 1),
        _ => Installed(MensWorld),
    };

    public static string CustomFile(int number) => FormattableString.Invariant($"Custom{number}.DB");

    public string CustomPath(int number) => Installed(CustomFile(number));

    public string SlotPath(int slot) => Installed(FormattableString.Invariant($"{SlotPrefix}{slot}.DB"));

    /// <summary>The save slot that a file belongs to; null for any other world.</summary>
    public static int? SlotOf(string db) =>
        Path.GetFileNameWithoutExtension(db) is var name && name.StartsWith(SlotPrefix, StringComparison.Ordinal)
        && int.TryParse(name[SlotPrefix.Length..], CultureInfo.InvariantCulture, out var slot) ? slot : null;

    string Installed(string file) => Path.Combine(folders.Persistent, file);

    string Delivered(string file) => Path.Combine(folders.ReadOnly, file);
}
