using System.Globalization;

namespace Musette.Game.Store;

/// <summary>What a rider did in one stage: his time and the points he won there.</summary>
public readonly record struct StageFinisher(int RiderCode, int TeamCode, int Seconds, int MountainPoints, int Points);

/// <summary>A stage's result as it is stored: rider-club-seconds-mountain-points for each finisher, winner first, joined by "!".</summary>
public static class ResultText
{
    public static string Write(IEnumerable<StageFinisher> finishers) => string.Join('!', finishers.Select(WriteEntry));

    public static List<StageFinisher> Parse(string text) => text.Length == 0 ? [] : [.. text.Split('!').Select(ParseEntry)];

    static string WriteEntry(StageFinisher finisher)
    {
        int[] numbers = [finisher.RiderCode, finisher.TeamCode, finisher.Seconds, finisher.MountainPoints, finisher.Points];
        // A minus sign would be read back as a separator.
        ArgumentOutOfRangeException.ThrowIfNegative(numbers.Min(), nameof(finisher));
        return string.Join('-', numbers.Select(number => number.ToString(CultureInfo.InvariantCulture)));
    }

    static StageFinisher ParseEntry(string entry) =>
        Array.ConvertAll(entry.Split('-'), part => int.Parse(part, CultureInfo.InvariantCulture))
            is [var rider, var team, var seconds, var mountain, var points, ..]
            ? new(rider, team, seconds, mountain, points)
            : throw new FormatException($"\"{entry}\" is not a finisher's result.");
}
