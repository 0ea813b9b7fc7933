using System.Text.RegularExpressions;

namespace Musette.Engine;

/// <summary>The delivered icons and images, read when first asked for. One that is missing costs a log line and stays blank.</summary>
public sealed partial class Pictures(string folder, ILog log)
{
    readonly Dictionary<string, SKPath?> icons = [];
    readonly Dictionary<string, SKImage?> images = [];

    /// <summary>The strokes of an icon in a box of 24 by 24.</summary>
    public SKPath? Icon(string name) => Load(icons, name, () =>
    {
        var strokes = new SKPath();
        foreach (Match data in PathData().Matches(File.ReadAllText(Path.Combine(folder, "icons", name + ".svg"))))
        {
            using var stroke = SKPath.ParseSvgPathData(data.Groups[1].Value);
            strokes.AddPath(stroke);
        }
        return strokes;
    });

    /// <param name="name">Its path among the assets, without ".png".</param>
    public SKImage? Image(string name) => Load(images, name, () =>
    {
        using var encoded = SKImage.FromEncodedData(File.ReadAllBytes(Path.Combine(folder, name + ".png")));
        return encoded?.ToRasterImage(ensurePixelData: true) ?? throw new InvalidDataException($"{name} is no picture.");
    });

    T? Load<T>(Dictionary<string, T?> known, string name, Func<T> read) where T : class
    {
        if (!known.TryGetValue(name, out var picture))
        {
            log.Try("Picture", () => picture = read());
            known[name] = picture;
        }
        return picture;
    }

    [GeneratedRegex("\\sd=\"([^\"]+)\"")]
    private static partial Regex PathData();
}
