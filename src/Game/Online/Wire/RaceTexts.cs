using System.Globalization;
using static System.FormattableString;

namespace Musette.Game.Online;

/// <summary>The race service's texts that are not JSON. One that can't be read throws a <see cref="FormatException"/>.</summary>
public static class RaceTexts
{
    /// <summary>Added to the time of a rider who did not finish. He is out of the race's later stages.</summary>
    public const int NotFinishedSeconds = 10_000_000;

    public static string Classification(IEnumerable<(int Code, float Seconds, int Mountain, int Points)> riders) =>
        string.Join('!', riders.Select(rider => Invariant($"{rider.Code}-{Whole(rider.Seconds)}-{rider.Mountain}-{rider.Points}")));

    public static string Changes(IEnumerable<(int Code, float Condition)> riders) =>
        string.Join('!', riders.Select(rider => Invariant($"{rider.Code}-{Whole(rider.Condition)}")));

    /// <summary>Here the last code has its "!" too.</summary>
    public static string RiderList(IEnumerable<int> codes) => string.Concat(codes.Select(code => Invariant($"{code}!")));

    /// <summary>The codes of those who did not finish the stage of that classification.</summary>
    public static List<int> NonFinishers(string classification) =>
    [
        .. from entry in classification.Split('!', StringSplitOptions.RemoveEmptyEntries)
           let fields = Numbers(string.Join('-', entry.Split('-').Take(2)), '-') is { Length: 2 } read
               ? read
               : throw new FormatException("An entry of the classification has no rider or no time.")
           where fields[1] >= NotFinishedSeconds
           select fields[0],
    ];

    /// <summary>Records such as 19!1,05!1!0!0!1, each ended by "$".</summary>
    public static List<Multiplicador> Multipliers(string text) =>
        [.. text.Replace(',', '.').Replace(" ", "").Split('$').SkipLast(1).Select(record => Multiplier(record.Split('!')))];

    /// <summary>Null if it is no whole number.</summary>
    public static int? Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    /// <summary>Null if one of them is no whole number.</summary>
    public static int[]? Numbers(string text, char separator)
    {
        var pieces = text.Split(separator);
        int[] numbers = [.. pieces.Select(Number).OfType<int>()];
        return numbers.Length == pieces.Length ? numbers : null;
    }

    static Multiplicador Multiplier(string[] fields)
    {
        if (fields.Length < 6 || Number(fields[0]) is not { } team)
            throw new FormatException("A team's multipliers are incomplete.");

        float Field(int place) => float.Parse(fields[place], CultureInfo.InvariantCulture);
        return new(team, Field(1), Field(2), Field(3), Field(4), Field(5));
    }

    static long Whole(float value) => (long)MathF.Round(value, MidpointRounding.ToEven);
}
