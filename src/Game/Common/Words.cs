using System.Globalization;
using System.Text.RegularExpressions;

namespace Musette.Game.Common;

/// <summary>Texts and numbers as the player reads them.</summary>
public static partial class Words
{
    public const string GameTitle = "Musette";

    /// <summary>The text of a key in the current language, with {0}, {1} and so on replaced by the values.</summary>
    public static string T(string key, params object[] values)
    {
        var word = Labelizator2000.Obtain(key);
        return values.Length == 0 ? word : Placeholder().Replace(word, place =>
            Convert.ToString(values.ElementAtOrDefault(place.Value[1] - '0'), CultureInfo.InvariantCulture) ?? "");
    }

    /// <summary>What the player calls the country that has this name in the world.</summary>
    public static string CountryName(string name) => App.Current.Texts.GetCountry(name);

    /// <summary>Whether a name holds every word of a search, whatever their capitals, accents and kind of kana.</summary>
    public static bool Answers(string name, string search) => search.Split(' ').All(word =>
        CultureInfo.InvariantCulture.CompareInfo.IndexOf(
            name, word, CompareOptions.IgnoreCase | CompareOptions.IgnoreNonSpace | CompareOptions.IgnoreKanaType) >= 0);

    /// <summary>A whole number. Its digits are not grouped, since a comma means decimals to half of our readers.</summary>
    public static string N(long number) => number.ToString("0;−0", CultureInfo.InvariantCulture);

    public static string N(double number, int decimals) =>
        number.ToString($"N{(char)('0' + decimals)}", CultureInfo.InvariantCulture).Replace('-', '−');

    /// <summary>A distance, as it is written everywhere.</summary>
    public static string InKm(double km, int decimals = 0) => N(km, decimals) + " Km";

    /// <summary>A change, with its sign: +12.</summary>
    public static string Signed(long number) => number > 0 ? "+" + N(number) : N(number);

    /// <summary>A gain with its decimals. It has its sign even where it rounds to nothing: +0.00.</summary>
    public static string Gained(double gain, int decimals = 2) => "+" + N(gain, decimals);

    /// <summary>Points won in a race or in the ranking.</summary>
    public static string InPoints(int points) => points == 1 ? T("txtOnePoint") : T("txtPointsShort", points);

    /// <summary>What went wrong, in the player's words.</summary>
    public static string Explain(Exception failure) => T((failure as StorageException)?.Fault switch
    {
        StorageFault.DiskFull => "txtFaultDiskFull",
        StorageFault.ReadOnly => "txtFaultReadOnly",
        StorageFault.Damaged or StorageFault.Foreign => "txtFaultDamaged",
        StorageFault.TooNew => "txtFaultTooNew",
        StorageFault.InUse => "txtFaultInUse",
        StorageFault.AlreadyRunning => "txtFaultAlreadyRunning",
        StorageFault.Missing => "txtFaultMissing",
        null => "txtFaultOther",
        _ => "txtFaultUnreadable",
    });

    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Placeholder();
}

public static class DynamicLabelizator2000
{
    /// <summary>The word as it is stored, with its line-break marks.</summary>
    public static string Obtain(string word) => App.Current.Texts.GetWord(word);
}

/// <summary>A label that is named after its key, and follows the language each time it becomes active.</summary>
public sealed class Labelizator2000 : Label
{
    readonly bool upper;

    public Labelizator2000(string key, bool upper = false) : base("")
    {
        Name = key;
        this.upper = upper;
        OnEnable();
    }

    public static string Obtain(string word) => DynamicLabelizator2000.Obtain(word).Replace('¬', '\n');

    protected override void OnEnable() => Text = upper ? Obtain(Name).ToUpperInvariant() : Obtain(Name);
}
