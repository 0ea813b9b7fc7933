/*
 * Pins down how typed names are tidied, and when Check and CheckTeamAbbr refuse them by returning
 * null.
 */
using Musette.Game.Rules;

namespace Musette.Tests.Rules;

public sealed class NameRuleTests
{
    /// <summary>
    /// Spaces beyond the second word are dropped and the letters joined on, so "ab cd ef" becomes
    /// two words. Signs that are not letters vanish, and a text with no letters left is refused. A
    /// single Korean syllable is enough, while 21 letters are too many.
    /// </summary>
    [Theory]
    [InlineData("ABCDE", "Abcde")]
    [InlineData("  ana \t maría ", "Ana María")]
    [InlineData("ab cd ef", "Ab Cdef")]
    [InlineData("łukasz ØSTBY", "Łukasz Østby")]
    [InlineData("İlker", "İlker")]
    [InlineData("太郎", "太郎")]
    [InlineData("김", "김")]
    [InlineData("x'); --y", "X Y")]
    [InlineData("Jo🚴‍♀️e", "Joe")]
    [InlineData("🚴🚴🚴", null)]
    [InlineData("     ", null)]
    [InlineData("e\u0301", null)]
    [InlineData("Abcdefghijklmnopqrstu", null)]
    public void A_first_name_is_tidied_or_refused(string typed, string? stored) => Assert.Equal(stored, NameRule.FirstName.Check(typed));

    [Theory, InlineData("van aa", "Vanaa", "Van Aa"), InlineData("ab cd ef gh", "Abcdefgh", "Ab Cd Efgh"), InlineData("abc ", "Abc", null)]
    public void A_surname_is_one_word_and_a_club_has_up_to_three(string typed, string surname, string? club) =>
        Assert.Equal((surname, club), (NameRule.Surname.Check(typed), NameRule.TeamName.Check(typed)));

    /// <summary>
    /// Digits and hyphens count as signs, but three spaces do not make an abbreviation.
    /// </summary>
    [Theory, InlineData("ab1", "AB1"), InlineData("a-b", "A-B"), InlineData("AB", null), InlineData("ABCD", null), InlineData("   ", null)]
    public void An_abbreviation_is_three_signs(string typed, string? stored) => Assert.Equal(stored, NameRule.CheckTeamAbbr(typed));
}
