/*
 * Opens font files through a table shared by the process and turns runs of text into placed
 * glyphs. HarfBuzz shapes on a fixed grid of 2048 units, and Set scales the result to the style's
 * size and appends it to the caller's blob builder. The x that Set returns goes into the next
 * call, so that runs of several faces join into one line.
 */
using System.Collections.Concurrent;
using System.Diagnostics.CodeAnalysis;
using HarfBuzzSharp;

namespace Musette.Engine;

/// <summary>One font file: Skia draws it, HarfBuzz spaces it. Loaded once for the whole program.</summary>
[SuppressMessage("Design", "CA1001", Justification = "A face lives as long as the program.")]
sealed class Face
{
    const int Units = 2048;

    static readonly ConcurrentDictionary<string, Face> Loaded = [];
    static readonly Feature[] Tabular = [Feature.Parse("tnum")];

    readonly Font shaper;

    Face(string path)
    {
        // A throw here leaves nothing in Loaded, so a later Load of the same path tries the file
        // again.
        Typeface = SKTypeface.FromFile(path) ?? throw new InvalidDataException($"{Path.GetFileName(path)} is missing or no font.");
        using var blob = Blob.FromFile(path);
        using var face = new HarfBuzzSharp.Face(blob, 0);
        shaper = new(face);
        shaper.SetScale(Units, Units);
    }

    public SKTypeface Typeface { get; }

    public static Face Load(string path) => Loaded.GetOrAdd(path, file => new(file));

    public bool Has(int codepoint) => shaper.TryGetNominalGlyph(codepoint, out _);

    /// <summary>Adds the text's glyphs at <paramref name="x"/> and returns where they end.</summary>
    public float Set(string text, TextStyle style, float x, SKTextBlobBuilder line)
    {
        using var buffer = new HarfBuzzSharp.Buffer();
        // Clusters count UTF-16 units after this call, which is why they can index the text
        // directly below.
        buffer.AddUtf16(text);
        buffer.GuessSegmentProperties();
        shaper.Shape(buffer, style.Tabular ? Tabular : []);

        var infos = buffer.GetGlyphInfoSpan();
        var places = buffer.GetGlyphPositionSpan();
        var glyphs = new ushort[infos.Length];
        var points = new SKPoint[infos.Length];
        // At size 16 the scale is 1/128, so an advance of 1024 units becomes 8.
        var scale = style.Size / Units;
        for (var i = 0; i < infos.Length; i++)
        {
            glyphs[i] = (ushort)infos[i].Codepoint;
            // HarfBuzz counts y upwards and Skia downwards, hence the minus.
            points[i] = new(x + places[i].XOffset * scale, -places[i].YOffset * scale);
            // The condensed font leaves a gap to the right of its Ø.
            var advance = text[(int)infos[i].Cluster] == 'Ø' && shaper.TryGetNominalGlyph('O', out var o)
                ? shaper.GetHorizontalGlyphAdvance(o)
                : places[i].XAdvance;
            // Spacing follows the last glyph too, so the returned end includes it.
            x += advance * scale + style.Spacing;
        }
        using var font = new SKFont(Typeface, style.Size)
        {
            Hinting = SKFontHinting.None,
            Subpixel = true,
            Edging = SKFontEdging.Antialias,
        };
        line.AddPositionedRun(glyphs, font, points);
        return x;
    }
}
