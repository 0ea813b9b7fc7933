/*
 * Reads a cell such as "5.5-7.5" as a range, throws a FormatException naming the row's place
 * unless it has two parts, and leaves the draw to the dice.
 */
using System.Globalization;

namespace Musette.Worlds.Calendar;

/// <summary>A table's "5.5-7.5": a value is drawn from between the two.</summary>
public readonly record struct Bounds(float Lowest, float Highest)
{
    public static Bounds Of(Row row, int column) =>
        row.List(column, '-') is [var lowest, var highest]
            ? new(float.Parse(lowest, CultureInfo.InvariantCulture), float.Parse(highest, CultureInfo.InvariantCulture))
            : throw new FormatException($"{row.Place}: \"{row[column]}\" is no range.");

    public float Draw(Dice dice) => dice.Between(Lowest, Highest);
}
