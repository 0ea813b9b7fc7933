/*
 * Lays out texts as glyph blobs, and measures, shortens and wraps them. Line caches each result by
 * text and style, and the other methods measure through it, so a measured width is the width that
 * gets drawn. On a miss, Set splits the text into runs by the first face that has each letter and
 * lets Face shape them one after another.
 */
using System.Globalization;
using System.Text;

namespace Musette.Engine;

/// <summary>
/// Glyphs is null where there is nothing to draw, as for an empty text.
/// </summary>
public sealed record TextLine(SKTextBlob? Glyphs, float Width);

/// <summary>Turns texts into lines of glyphs, each letter from the first font that has it.</summary>
public sealed class Typesetter(string folder, ILog log)
{
    const int MostLinesKept = 8000;
    const string NeverBeginsALine = "、。，．！？：；）」』】”ー…・々ぁぃぅぇぉっゃゅょァィゥェォッャュョ,.!?:;)%";

    static readonly string[] Scripts = ["SC", "JP", "KR"];

    readonly Dictionary<string, Face?> faces = [];
    readonly Dictionary<(string, TextStyle), TextLine> lines = [];

    /// <summary>"SC", "JP" or "KR": whose shapes the characters take that Chinese, Japanese and Korean share.</summary>
    public string Script
    {
        get;
        set
        {
            field = value;
            // Cached lines may hold glyphs chosen under the old order of fonts.
            lines.Clear();
        }
    } = "SC";

    public float Width(string text, TextStyle style) => Line(text, style).Width;

    public TextLine Line(string text, TextStyle style)
    {
        if (lines.TryGetValue((text, style), out var known))
            return known;
        // Empties the whole cache at the limit; lines still in use are laid out again when next
        // asked for.
        if (lines.Count >= MostLinesKept)
            lines.Clear();
        return lines[(text, style)] = Set(text, style);
    }

    /// <summary>Whether some font of the game can draw this letter.</summary>
    public bool CanShow(Rune letter) => Faces(Styles.Body).Any(face => face.Has(letter.Value));

    /// <summary>The text, or as much of it as fits before a "…".</summary>
    public string Shorten(string text, TextStyle style, float width)
    {
        if (Width(text, style) <= width + 1)
            return text;
        // Cutting only where a text element starts keeps surrogate pairs and combining marks
        // whole.
        var starts = StringInfo.ParseCombiningCharacters(text);
        string Cut(int letters) => text[..starts[letters]].TrimEnd() + "…";
        // Binary search: a cut at fits is known to fit, or is 0, and one at tooMany is taken not
        // to. If 3 of 8 letters fit, it tries 4, 2 and 3 and ends with 3 and 4.
        var (fits, tooMany) = (0, starts.Length);
        while (tooMany - fits > 1)
        {
            var middle = (fits + tooMany) / 2;
            (fits, tooMany) = Width(Cut(middle), style) <= width ? (middle, tooMany) : (fits, middle);
        }
        return fits == 0 ? "" : Cut(fits);
    }

    /// <summary>Breaks at line ends, after blanks and hyphens, and between Chinese and Japanese characters.</summary>
    public List<string> Wrap(string text, TextStyle style, float width)
    {
        var wrapped = new List<string>();
        foreach (var paragraph in text.Split('\n'))
        {
            var line = "";
            var used = 0f;
            // Kerning can make a text narrower than the sum of its words.
            foreach (var word in Width(paragraph, style) <= width + 0.5f ? [paragraph] : Words(paragraph))
            {
                // Blanks at the end of a word do not count against the width. A word wider than
                // the whole line is not split but gets a line to itself.
                if (line.Length > 0 && used + Width(word.TrimEnd(), style) > width + 0.5f)
                {
                    wrapped.Add(line.TrimEnd());
                    line = "";
                    used = 0;
                }
                line += word;
                used += Width(word, style);
            }
            // An empty paragraph adds an empty line, so blank lines in the text survive.
            wrapped.Add(line.TrimEnd());
        }
        return wrapped;
    }

    static IEnumerable<string> Words(string text)
    {
        // Korean syllables lie outside these ranges, so Korean breaks at blanks like Latin text.
        static bool Ideographic(char letter) => letter is >= '\u3000' and <= '\u9FFF' or >= '\uFF00' and <= '\uFFEF';
        var start = 0;
        for (var i = 1; i < text.Length; i++)
        {
            var (before, next) = (text[i - 1], text[i]);
            // "well-known fact" gives "well-", "known " and "fact", while "3-4" stays whole
            // because no letter follows the hyphen. Blanks stay with the word before them.
            var mayBreak = before == ' ' || (before == '-' && char.IsLetter(next)) || Ideographic(before) || Ideographic(next);
            if (mayBreak && next != ' ' && !NeverBeginsALine.Contains(next) && !"（「『“".Contains(before))
            {
                yield return text[start..i];
                start = i;
            }
        }
        yield return text[start..];
    }

    TextLine Set(string text, TextStyle style)
    {
        // Reached only when none of the style's fonts could be opened.
        if (Faces(style).FirstOrDefault() is not { } first)
            return SetInSystemFont(text, style);

        using var line = new SKTextBlobBuilder();
        var x = 0f;
        var run = new StringBuilder();
        var runFace = first;
        foreach (var letter in text.EnumerateRunes())
        {
            var shown = Rune.IsControl(letter) ? new Rune(' ') : letter;
            // A letter that no font has stays with the first face, which draws its own sign for a
            // missing glyph.
            var face = first.Has(shown.Value) ? first : Faces(style).FirstOrDefault(other => other.Has(shown.Value)) ?? first;
            // A change of face ends the run. Kerning works only within a run, so letters are
            // gathered rather than set singly.
            if (face != runFace && run.Length > 0)
            {
                x = runFace.Set(run.ToString(), style, x, line);
                run.Clear();
            }
            runFace = face;
            run.Append(shown.ToString());
        }
        if (run.Length > 0)
            x = runFace.Set(run.ToString(), style, x, line);
        return new(line.Build(), x);
    }

    static TextLine SetInSystemFont(string text, TextStyle style)
    {
        using var font = new SKFont(SKTypeface.Default, style.Size);
        return new(SKTextBlob.Create(text, font), font.MeasureText(text));
    }

    // Lazy on purpose: the large fonts are opened only when a letter needs them.
    IEnumerable<Face> Faces(TextStyle style)
    {
        // The clamped weight becomes part of the file name: Display asks for
        // "BarlowCondensed-800.ttf".
        var own = style.Condensed
            ? ("BarlowCondensed", Math.Clamp(style.Weight, 600, 800))
            : ("Barlow", Math.Clamp(style.Weight, 500, 700));
        var weight = style.Weight < 600 ? 500 : 700;
        // With Script "JP" the order is the style's own font, NotoSans, then JP, SC, JP, KR. The
        // repeated entry costs only a lookup in faces.
        return Scripts.Prepend(Script).Prepend("").Select(script => ("NotoSans" + script, weight)).Prepend(own)
            .Select(font => Open(FormattableString.Invariant($"{font.Item1}-{font.Item2}.ttf"))).OfType<Face>();
    }

    Face? Open(string file)
    {
        if (!faces.TryGetValue(file, out var face))
        {
            log.Try("Font", () => face = Face.Load(Path.Combine(folder, file)));
            // A font that failed is stored as null, so it is not tried again for every letter.
            faces[file] = face;
        }
        return face;
    }
}
