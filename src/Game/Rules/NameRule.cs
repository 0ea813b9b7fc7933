using System.Globalization;
using System.Text.RegularExpressions;

namespace Musette.Game.Rules;

/// <summary>What a typed name may be: letters and digits, in a few words that each begin with a capital.</summary>
/// <param name="Blanks">Null leaves them as they are typed.</param>
public sealed partial record NameRule(int? Blanks, int Shortest, int Longest)
{
    public const int AbbreviationLength = 3;

    public static readonly NameRule FirstName = new(Blanks: 1, Shortest: 2, Longest: 20);
    public static readonly NameRule Surname = new(Blanks: 0, Shortest: 2, Longest: 20);
    public static readonly NameRule TeamName = new(Blanks: 2, Shortest: 4, Longest: 26);

    public static readonly NameRule EditorSurname = Surname with { Blanks = 1 };

    public static readonly NameRule EditorTeamName = new(Blanks: null, Shortest: 1, Longest: 60) { KeepsCase = true, KeepsSigns = true };
    public static readonly NameRule EditorAbbreviation =
        EditorTeamName with { Shortest = AbbreviationLength, Longest = AbbreviationLength };

    public static readonly NameRule OnlineName = TeamName with { Longest = int.MaxValue };
    public static readonly NameRule OnlineAbbreviation = new(Blanks: 0, AbbreviationLength, AbbreviationLength) { KeepsCase = true };
    public static readonly NameRule ClanName = OnlineName with { Shortest = 3, KeepsCase = true };
    public static readonly NameRule ClanDescription = ClanName with { Blanks = null };
    public static readonly NameRule Search = ClanName with { Shortest = 0 };

    public bool KeepsCase { get; init; }

    public bool KeepsSigns { get; init; }
    public bool HasOneLength => Shortest == Longest;

    /// <summary>The text as its field shows it. A blank may stand at the end, where the next word is about to be typed.</summary>
    public string Tidy(string typed)
    {
        var kept = (KeepsSigns ? typed : Foreign().Replace(typed, "")).TrimStart();
        if (Blanks is { } blanks)
        {
            var words = Blank().Split(kept);
            kept = string.Join(' ', words.Take(blanks + 1)) + string.Concat(words.Skip(blanks + 1));
        }
        return KeepsCase ? kept : CultureInfo.InvariantCulture.TextInfo.ToTitleCase(kept.ToLowerInvariant());
    }

    /// <summary>The name to store; null where it is refused.</summary>
    public string? Check(string typed)
    {
        var name = Tidy(typed).TrimEnd();
        var weight = Letters(name) + (HasOneLength ? 0 : WholeWord().Count(name));
        return weight >= Shortest && Letters(name) <= Longest ? name : null;
    }

    /// <summary>Any three signs, in capitals; null where it is refused.</summary>
    public static string? CheckTeamAbbr(string typed) =>
        Letters(typed.Trim()) == AbbreviationLength ? typed.Trim().ToUpperInvariant() : null;

    static int Letters(string text) => new StringInfo(text).LengthInTextElements;

    // The marks that make a sign an emoji count as parts of a word, so they are named apart.
    [GeneratedRegex(@"[^\w\s]|[\uFE00-\uFE0F]")]
    private static partial Regex Foreign();

    // One Chinese or Korean sign is a whole surname, so it counts twice towards the shortest.
    [GeneratedRegex(@"[\p{IsCJKUnifiedIdeographs}\p{IsHangulSyllables}]")]
    private static partial Regex WholeWord();

    [GeneratedRegex(@"\s+")]
    private static partial Regex Blank();
}

/// <summary>What stands in a field for a name, or without a rule in the one for the abbreviation.</summary>
/// <param name="stored">The name so far. As long as it is left alone, no rule applies to it.</param>
public sealed class TypedName(NameRule? rule, string? stored = null)
{
    public NameRule? Rule => rule;
    public string Text { get; set; } = stored ?? "";
    public bool IsChanged => Text != stored;
    public bool IsAccepted => Checked is not null;
    public string Value => Checked ?? throw new InvalidOperationException("A refused name can't be stored.");

    string? Checked => !IsChanged ? Text : rule is null ? NameRule.CheckTeamAbbr(Text) : rule.Check(Text);
}
