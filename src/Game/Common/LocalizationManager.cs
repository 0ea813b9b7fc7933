using System.Xml;

namespace Musette.Game.Common;

/// <summary>The words of all languages, read once and kept across scenes.</summary>
public sealed class LocalizationManager : SceneObject
{
    readonly Dictionary<string, Dictionary<string, string>> languages =
        Language.All.ToDictionary(l => l.Tag, _ => new Dictionary<string, string>());
    readonly HashSet<(string, string)> missed = [];
    Dictionary<string, string[]>? countries;

    public LocalizationManager() => App.Log.Try(nameof(LocalizationManager), () => Load(Path.Combine(App.Folders.ReadOnly, "texts.xml")));

    public Language Current { get; private set; } = Language.English;

    public string Lang => Current.Tag;

    /// <summary>Switches the language, for this run and the next. Screens show it once they are built again.</summary>
    public void ChangeLang(int lang)
    {
        Current = Language.Numbered(lang);
        App.Typesetter.Script = Current.Script;
        App.Preferences.SetInt("LANG", Current.Number);
        App.Preferences.SetInt("Lang", Current.Number);
        App.Preferences.SetString("SLanguageL", Lang);
    }

    public string GetWord(string key) => GetWord(Lang, key);

    /// <summary>A missing word falls back to English, then to its key.</summary>
    public string GetWord(string lan, string key)
    {
        if (languages.GetValueOrDefault(lan)?.GetValueOrDefault(key) is { } word)
            return word;
        if (missed.Add((lan, key)))
            App.Log.Write($"Error en GetWord: no {lan} text for {key}");
        return languages[Language.English.Tag].GetValueOrDefault(key, key);
    }

    /// <summary>A country in the current language, by the name that its world gives it. One that the table lacks keeps that name.</summary>
    public string GetCountry(string name) => Current == Language.English
        ? name
        : (countries ??= LoadCountries()).GetValueOrDefault(name)?.ElementAtOrDefault(Current.Number) ?? name;

    // A line for each country, with a column for each language in the order of their numbers.
    Dictionary<string, string[]> LoadCountries()
    {
        var table = new Dictionary<string, string[]>();
        App.Log.Try(nameof(LocalizationManager), () =>
        {
            foreach (var line in File.ReadLines(Path.Combine(App.Folders.ReadOnly, "countries.txt")).Where(line => !line.StartsWith('#')))
            {
                var names = line.Split('|', StringSplitOptions.TrimEntries);
                table[names[0]] = names;
            }
        });
        return table;
    }

    void Load(string path)
    {
        try
        {
            using var file = File.OpenText(path);
            Read(file);
        }
        catch (XmlException damage)
        {
            // Entries stand a line each, so all but the damaged ones can still be had.
            App.Log.Error(nameof(LocalizationManager), damage);
            foreach (var words in languages.Values)
                words.Clear();
            foreach (var line in File.ReadLines(path).Where(line => line.Contains("Key=", StringComparison.Ordinal)))
                App.Log.Try(nameof(LocalizationManager), () => Read(new StringReader(line)));
        }
    }

    void Read(TextReader text)
    {
        using var xml = XmlReader.Create(text);
        while (xml.Read())
        {
            if (xml.NodeType != XmlNodeType.Element || !languages.TryGetValue(xml.Name, out var words))
                continue;
            var (key, word) = (xml.GetAttribute("Key"), xml.GetAttribute("Word"));
            if (key is null || word is null || !words.TryAdd(key, word))
                App.Log.Write($"Error en LocalizationManager: skipped an incomplete or repeated {xml.Name} entry {key}");
        }
    }
}
