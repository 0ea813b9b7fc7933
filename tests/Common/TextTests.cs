/*
 * Checks the delivered texts, country names, fonts and icons against the source code and the
 * worlds, and then how the game copes with a damaged text file. The checks of delivered data
 * gather their faults in a list and hand it to None, so one run names them all. Delivered and Code
 * are read once and shared by the tests, which only read them. The last two tests start a game and
 * look at the words it really shows.
 */
using System.Text;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Musette.Game.Common;

namespace Musette.Tests.Common;

public sealed partial class TextTests
{
    /// <summary>
    /// A lookup, because a key returns once for each language. An entry without a Word is kept with
    /// null in spite of the exclamation mark, and an unknown key yields an empty group instead of
    /// an exception.
    /// </summary>
    static readonly ILookup<string, (string Tag, string Word)> Delivered =
        XDocument.Load(Path.Combine(Folders.Delivered, "texts.xml")).Descendants()
            .Where(entry => entry.Attribute("Key") is not null)
            .ToLookup(entry => (string)entry.Attribute("Key")!, entry => (entry.Name.LocalName, (string)entry.Attribute("Word")!));

    /// <summary>
    /// Keys and icons are sought in this as plain text, so a name counts as used only if it stands
    /// whole between quotes somewhere under src.
    /// </summary>
    static readonly string Code = string.Concat(
        Directory.EnumerateFiles(Path.Combine(Repository.Root, "src"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText));

    [Fact]
    public void The_keys_of_the_code_and_the_keys_of_the_texts_are_the_same()
    {
        using var world = new TestStore();
        var used = KeyLiteral().Matches(Code).Select(match => match.Groups[1].Value).ToHashSet();
        // These keys are put together from the stage names while the game runs, so no literal in
        // the code would show them.
        used.UnionWith(world.Rows<string>("SELECT 'txt' || NombreStage FROM Stage"));
        // A message's body may be derived from its title.
        var bodies = used.Where(key => key.StartsWith("msgT", StringComparison.Ordinal)).Select(key => "msgC" + key[4..]).ToList();
        var keys = Delivered.Select(entries => entries.Key).ToList();

        // A derived body such as msgCSave for msgTSave is only spared from being called unused. It
        // is not added to the used keys, so a title without a body is no fault.
        None([.. used.Except(keys).Select(key => $"missing: {key}"), .. keys.Except(used).Except(bodies).Select(key => $"unused: {key}")]);
    }

    [Fact]
    public void Every_key_has_thirteen_words_with_the_same_placeholders()
    {
        // Sorted and without repeats, so a translation may move or repeat a placeholder: "{1} {0}
        // {1}" and "{0} {1}" both give "{0}{1}".
        static string Places(string key, string word) =>
            string.Concat((key.StartsWith("msgC", StringComparison.Ordinal) ? MessagePlace() : Place())
                .Matches(word).Select(match => match.Value).Distinct().Order());

        // The list pattern accepts exactly one word that is neither null nor empty, so a missing,
        // doubled or blank translation is reported before placeholders are compared. The key's
        // first entry is the measure for the others.
        None([.. from entries in Delivered
                 from language in Language.All
                 let words = entries.Where(entry => entry.Tag == language.Tag).Select(entry => entry.Word).ToList()
                 where words is not [{ Length: > 0 } word] || Places(entries.Key, word) != Places(entries.Key, entries.First().Word)
                 select $"{language.Tag} {entries.Key}"]);
    }

    [Fact]
    public void The_fonts_have_every_letter_of_the_texts_and_of_the_worlds()
    {
        using var game = new TestGame();
        var words = Delivered.SelectMany(entries => entries.Select(entry => entry.Word)).ToList();
        foreach (var file in new[] { "Default.DB", "DefaultF.DB" })
        {
            using var world = new TestStore(file);
            words.AddRange(world.Rows<string>(
                "SELECT Nombre FROM Nombres UNION SELECT Apellido FROM Apellidos "
                + "UNION SELECT Name FROM Team UNION SELECT Name FROM Races"));
        }

        // Runes and not chars, because a letter outside the basic plane would fall into two halves
        // that no font can show.
        None([.. words.SelectMany(word => word.EnumerateRunes()).Distinct()
            .Where(letter => !game.App.Typesetter.CanShow(letter))
            .Select(letter => $"{letter}")]);
    }

    [Fact]
    public void Every_country_has_a_name_in_every_language_whose_letters_the_fonts_have()
    {
        using var game = new TestGame();
        using var world = new TestStore();
        // The first name on a line is the key and has to match Countries.Name; a language's Number
        // is the position of its name. A repeated country throws here, while an absent one or a
        // short line ends as null and is reported below.
        var table = File.ReadLines(Path.Combine(Folders.Delivered, "countries.txt")).Select(line => line.Split(" | "))
            .ToDictionary(names => names[0]);

        None([.. from country in world.Rows<string>("SELECT Name FROM Countries")
                 from language in Language.All
                 let name = table.GetValueOrDefault(country)?.ElementAtOrDefault(language.Number)
                 where string.IsNullOrWhiteSpace(name) || !name.EnumerateRunes().All(game.App.Typesetter.CanShow)
                 select $"{language.Tag} {country}: {name}"]);
    }

    [Fact]
    public void Every_icon_is_used() => None([.. Directory.GetFiles(Path.Combine(Repository.Root, "assets", "icons"))
        .Select(file => Path.GetFileNameWithoutExtension(file)).Where(icon => !Code.Contains($"\"{icon}\""))]);

    /// <summary>
    /// The three cases are a second word for the same key and language, an entry without a word,
    /// and a quote that is never closed. The last breaks the XML for a strict parser, yet the
    /// entries after it must still be found.
    /// </summary>
    [Theory]
    [InlineData("""<FR Key="a" Word="again" />""")]
    [InlineData("""<FR Key="b" />""")]
    [InlineData("""<FR Key="b" Word="torn""")]
    public void A_bad_entry_costs_only_itself_and_a_missing_word_falls_back(string bad)
    {
        using var assets = new Scratch();
        File.WriteAllText(assets["texts.xml"], $$"""
            <Data>
              <FR Key="a" Word="un¬{0}" />
              {{bad}}
              <Deeper>
                <FR Key="c" Word="trois" />
              </Deeper>
              <EN Key="b" Word="two" />
            </Data>
            """, Encoding.UTF8);
        using var game = new TestGame("FR", assets: assets.Path).ExpectErrors("Error en LocalizationManager:");
        game.ExpectErrors("Error en GetWord:");

        Assert.NotEmpty(game.Log.Errors);
        // The ¬ becomes a line break and 1.5 keeps its point in French; "b" falls back to the
        // English word, "c" is found one level deeper, and "d", which has no entry, is answered
        // with the key itself.
        Assert.Equal(["un\n1.5", "two", "trois", "d"], [Words.T("a", 1.5), Words.T("b"), Words.T("c"), Words.T("d")]);
        Assert.Equal("un¬{0}", DynamicLabelizator2000.Obtain("a"));
    }

    [Fact]
    public void A_static_label_follows_the_language_when_it_becomes_active()
    {
        using var game = new TestGame();
        var label = game.Show(new Labelizator2000("txtBack", upper: true));
        // The label sleeps while the language changes, so it has to fetch its word anew on waking,
        // and put it in capitals again.
        label.Active = false;
        game.App.Texts.ChangeLang(10);
        label.Active = true;
        Assert.Equal("TERUG", label.Text);
    }

    static void None(List<string> faults) => Assert.True(faults.Count == 0, string.Join('\n', faults));

    [GeneratedRegex("\"((?:txt|msg[TC]|InicioTemporada)[A-Z]\\w*)\"")]
    private static partial Regex KeyLiteral();

    /// <summary>
    /// Only a single digit between braces counts, so a placeholder with a format, such as {0:N},
    /// would go unseen.
    /// </summary>
    [GeneratedRegex(@"\{\d\}")]
    private static partial Regex Place();

    [GeneratedRegex("[|@#~€]")]
    private static partial Regex MessagePlace();
}
