using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Musette.Engine;

/// <summary>Small settings by key, written through to one file. Keys differ by case.</summary>
public sealed class Preferences
{
    readonly Dictionary<string, string> values = [];
    readonly string path;
    readonly ILog log;
    bool isUnsaved;

    public Preferences(string path, ILog log)
    {
        this.path = path;
        this.log = log;
        if (File.Exists(path))
            log.Try("Preferences", Read);
    }

    /// <summary>The file could not be written. The values hold all the same, and the next change tries again.</summary>
    public event Action? NotSaved;

    public bool HasKey(string key) => values.ContainsKey(key);

    public string GetString(string key) => values.GetValueOrDefault(key, "");

    public int GetInt(string key, int fallback = 0) =>
        int.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : fallback;

    public float GetFloat(string key) => float.TryParse(GetString(key), CultureInfo.InvariantCulture, out var value) ? value : 0;

    public void SetInt(string key, int value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetFloat(string key, float value) => SetString(key, value.ToString(CultureInfo.InvariantCulture));

    public void SetString(string key, string value)
    {
        if (values.GetValueOrDefault(key) == value)
            return;
        values[key] = value;
        isUnsaved = !log.Try("Preferences", Write);
        if (isUnsaved)
            NotSaved?.Invoke();
    }

    /// <summary>A last try for what could not be written when it was set.</summary>
    public void CatchUp() => isUnsaved = isUnsaved && !log.Try("Preferences", Write);

    void Read()
    {
        foreach (var (key, value) in JsonNode.Parse(File.ReadAllText(path))!.AsObject())
            values[key] = value?.ToString() ?? "";
    }

    void Write()
    {
        using var buffer = new MemoryStream();
        using (var json = new Utf8JsonWriter(buffer, new() { Indented = true }))
        {
            json.WriteStartObject();
            foreach (var (key, value) in values)
                json.WriteString(key, value);
            json.WriteEndObject();
        }
        SafeFile.Write(path, buffer.ToArray());
    }
}
