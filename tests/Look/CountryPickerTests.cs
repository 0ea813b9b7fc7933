/*
 * Runs the country picker through one visit in each of six languages: the sorted list, a search
 * without results, two continents, a search with one result and the choice by Enter.
 */
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Tests.Look;

public sealed class CountryPickerTests
{
    const int Austria = 10, Belgium = 17;

    /// <summary>
    /// The search terms differ from the names on purpose: "oster" must find Österreich, "austria"
    /// Autriche, and hiragana a name in katakana.
    /// </summary>
    [Theory]
    [InlineData("EN", "Albania Andorra Austria", "Austria", "AUSTRI")]
    [InlineData("DE", "Albanien Andorra Belarus", "Österreich", "oster")]
    [InlineData("ES", "Albania Alemania Andorra", "Austria", "austri")]
    [InlineData("FR", "Albanie Allemagne Andorre", "Autriche", "austria")]
    [InlineData("CH", "阿尔巴尼亚 爱尔兰 爱沙尼亚", "奥地利", "奥地")]
    [InlineData("JP", "アイスランド アイルランド アルバニア", "オーストリア", "おーすとり")]
    public void Countries_are_named_sorted_and_found_in_the_players_language(string language, string first, string austria, string search)
    {
        using var game = new TestGame(language).StartCareer();
        game.Store.EjecutarNonQuery(game.Store.Db, $"UPDATE Countries SET Name = 'Mordavia' WHERE CountryCode = {Belgium}");
        var chosen = 0;
        new CountryPicker(Belgium, country => chosen = country).Open();
        // Takes cells such as Country17, whose names end in a digit. Each call reads the screen
        // anew.
        IEnumerable<string> Listed() => game.All<Pressable>().Where(cell => cell.Name is ['C', 'o', .., >= '0' and <= '9'])
            .Select(cell => game.Read(cell.Name));

        game.Settle();
        // The renamed country is left out, so its place in the sorting does not matter.
        Assert.Equal(first, string.Join(' ', Listed().Except(["Mordavia"]).Take(3)));
        Assert.Equal("Mordavia", game.Read($"Country{Belgium}"));

        Assert.True(game.Type("CountrySearch", "zzz").Key(Key.Enter).Has(Words.T("txtNoResults")));
        game.Press($"Continents/{Words.T("txtEurope")}");
        Assert.Contains(austria, Listed());

        // Asia is chosen, yet Austria must be found: the search reaches past the continent.
        game.Press($"Continents/{Words.T("txtAsia")}").Type("CountrySearch", search);
        Assert.Equal([austria], Listed());
        game.Key(Key.Enter);
        Assert.Equal(Austria, chosen);
    }
}
