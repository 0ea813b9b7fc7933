using System.Globalization;

namespace Musette.Game.Avatars;

/// <summary>What a club wears. Of each garment the first colour is the base, the second that of the pattern.</summary>
public readonly record struct Kit(
    int JerseyPattern, SKColor Jersey1, SKColor Jersey2, int ShortsPattern, SKColor Shorts1, SKColor Shorts2)
{
    public const int JerseyPatterns = 10, ShortsPatterns = 7;

    const int HexDigits = 6;

    /// <summary>Stands in for a colour that cannot be read.</summary>
    public static readonly SKColor Undyed = new(0xFFB5A888);

    /// <summary>For riders without a club.</summary>
    public static readonly Kit Neutral = FromStored(0, "FBF7EC", "625C51", 0, "1B2130", "625C51");

    /// <summary>Whoever has no club wears the neutral kit.</summary>
    public static Kit Of(TeamItem? club) => club is null or { TeamCode: 0 } ? Neutral : FromStored(club);

    public static Kit FromStored(ClubItem club) => FromStored(club.Maillot, club.M1, club.M2, club.Culotte, club.C1, club.C2);

    /// <summary>From the columns of a club or a saved career. A pattern that does not exist is the plain one.</summary>
    public static Kit FromStored(int maillot, string? m1, string? m2, int culotte, string? c1, string? c2) => new(
        maillot is >= 0 and < JerseyPatterns ? maillot : 0, Parse(m1), Parse(m2),
        culotte is >= 0 and < ShortsPatterns ? culotte : 0, Parse(c1), Parse(c2));

    /// <summary>Reads RRGGBB in either case, with or without "#" or "0x" before it.</summary>
    public static SKColor Parse(string? hexstring) => TryParse(hexstring, out var colour) ? colour : Undyed;

    public static bool TryParse(string? hexstring, out SKColor colour)
    {
        var digits = hexstring.AsSpan().Trim().TrimStart('#');
        if (digits.StartsWith("0x", StringComparison.OrdinalIgnoreCase))
            digits = digits[2..];
        var rgb = 0u;
        var readable = digits.Length >= HexDigits
            && uint.TryParse(digits[..HexDigits], NumberStyles.AllowHexSpecifier, CultureInfo.InvariantCulture, out rgb);
        colour = new SKColor(rgb).WithAlpha(byte.MaxValue);
        return readable;
    }

    /// <summary>The stored form of a colour: RRGGBB in upper case.</summary>
    public static string ColorToHexidecimal(SKColor color) => $"{color.Red:X2}{color.Green:X2}{color.Blue:X2}";
}
