/*
 * Builds place names from word parts kept by language. Invent picks a pattern for the kind of
 * place and fills its star with a word from FreshWord, which joins a dealt head to a random tail.
 * The instance remembers its used words and undealt heads, so one Gazetteer must serve the whole
 * race.
 */
namespace Musette.Worlds.Calendar;

public enum Place { Town, Hill, Pass, Summit }

/// <summary>Invents the places of one race, no two of them alike.</summary>
public sealed class Gazetteer(string language, Dice dice)
{
    const string Vowels = "AEIOU";

    static readonly Dictionary<(string Language, string Part), string[]> Parts =
        Table.Read("places.txt").ToDictionary(row => (row[0], row[1]), row => row.List(2));

    readonly HashSet<string> used = [];
    readonly Queue<string> heads = [];

    public string Invent(Place place)
    {
        var name = dice.Pick(Parts[(language, place.ToString())]).Replace("*", FreshWord(), StringComparison.Ordinal);
        return language == "French" ? Elided(name) : name;
    }

    string FreshWord()
    {
        var tails = Parts[(language, "Tails")];
        // Once every head has met every tail, the loop below would find nothing new and never end.
        if (used.Count >= Parts[(language, "Heads")].Length * tails.Length)
            throw new InvalidOperationException($"The {language} place names have run out.");
        while (true)
        {
            var word = NextHead() + dice.Pick(tails);
            if (used.Add(word))
                return word;
        }
    }

    // Dealt like cards, so that neighbouring places do not begin alike.
    string NextHead()
    {
        if (heads.Count == 0)
            dice.Shuffled(Parts[(language, "Heads")]).ForEach(heads.Enqueue);
        return heads.Dequeue();
    }

    /// <summary>
    /// Turns "Col de Arlan" into "Col d'Arlan"; only capital vowels without accents match.
    /// </summary>
    static string Elided(string name) => Vowels.Aggregate(name, (text, vowel) => text
        .Replace($"de {vowel}", $"d'{vowel}", StringComparison.Ordinal)
        .Replace($"de-{vowel}", $"d'{vowel}", StringComparison.Ordinal));
}
