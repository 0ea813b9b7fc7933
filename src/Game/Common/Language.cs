using System.Globalization;

namespace Musette.Game.Common;

/// <param name="Tag">Names the language's entries among the texts.</param>
/// <param name="Name">As its speakers write it.</param>
/// <param name="Device">The system language that suggests it at the first start.</param>
public sealed record Language(int Number, string Tag, string Name, string Device)
{
    public static IReadOnlyList<Language> All { get; } =
    [
        new(0, "EN", "English", "en"),
        new(1, "ES", "Español", "es"),
        new(2, "EU", "Euskara", "eu"),
        new(3, "FR", "Français", "fr"),
        new(4, "DE", "Deutsch", "de"),
        new(5, "IT", "Italiano", "it"),
        new(6, "PT", "Português", "pt"),
        new(7, "CA", "Català", "ca"),
        new(8, "CH", "简体中文", "zh"),
        new(9, "PO", "Polski", "pl"),
        new(10, "NE", "Nederlands", "nl"),
        new(11, "JP", "日本語", "ja"),
        new(12, "CO", "한국어", "ko"),
    ];

    public static Language English => All[0];

    public string Script => Tag switch { "JP" => "JP", "CO" => "KR", _ => "SC" };

    /// <summary>The order of its dictionaries.</summary>
    public StringComparer Order => StringComparer.Create(CultureInfo.GetCultureInfo(Device), ignoreCase: true);

    public static Language Numbered(int number) => All.ElementAtOrDefault(number) ?? English;

    public static Language OfDevice(string device) => All.FirstOrDefault(language => language.Device == device) ?? English;
}
