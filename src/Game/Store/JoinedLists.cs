/*
 * Writes numbers and reads them back in the invariant culture and in their order: 3, -1 and 12
 * become "3!-1!12".
 */
using System.Globalization;

namespace Musette.Game.Store;

// Whole numbers kept in one text column, joined by "!".
public sealed partial class SQLiteControl
{
    public static string EncodeForm(int[] introArray) => EncodeRiders(introArray);

    /// <summary>
    /// The text must hold at least one number, because splitting an empty one gives one empty
    /// piece, which int.Parse rejects.
    /// </summary>
    public static int[] DecodeForm(string introString) =>
        Array.ConvertAll(introString.Split('!'), piece => int.Parse(piece, CultureInfo.InvariantCulture));

    public static string EncodeRiders(IEnumerable<int> introList) =>
        string.Join('!', introList.Select(value => value.ToString(CultureInfo.InvariantCulture)));

    public static List<int> DecodeRiders(string introString) => [.. DecodeForm(introString)];
}
