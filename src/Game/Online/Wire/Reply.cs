using System.Text.Json;
using System.Text.Json.Serialization;

namespace Musette.Game.Online;

/// <summary>
/// Reads what the services answer. They like to wrap their JSON in a JSON string, and a record in an array of one. The wrapping is
/// parsed, not cut off, so that no name inside can pass for a field. What can't be read throws a <see cref="JsonException"/>.
/// </summary>
public static class Reply
{
    const string UsualKey = "d";

    static readonly JsonSerializerOptions Mapping = new()
    {
        IncludeFields = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Converters = { new NeverNull() },
    };

    /// <summary>The reply's code, such as NU, where the whole reply is a short string of letters, digits and hyphens.</summary>
    public static string? Code(string reply) =>
        reply.Trim() is ['"', .. { Length: > 0 and <= 8 } code, '"'] && code.All(sign => char.IsAsciiLetterOrDigit(sign) || sign == '-')
            ? code
            : null;

    /// <summary>The one record that the reply is, however it is wrapped.</summary>
    public static T Record<T>(string reply)
    {
        var record = Unwrapped(JsonElement.Parse(reply));
        return Mapped<T>(record.ValueKind == JsonValueKind.Array && record.GetArrayLength() == 1 ? record[0] : record);
    }

    /// <summary>The list of records under a key of the reply.</summary>
    public static List<T> List<T>(string reply, string key = UsualKey) =>
        Unwrapped(Member(reply, key)) is { ValueKind: JsonValueKind.Array } list
            ? [.. list.EnumerateArray().Select(Mapped<T>)]
            : throw new JsonException($"\"{key}\" is no list.");

    /// <summary>The plain text that the reply holds.</summary>
    public static string Text(string reply) =>
        Member(reply, UsualKey) is { ValueKind: JsonValueKind.String } text
            ? Decoded(text.GetString)!
            : throw new JsonException($"\"{UsualKey}\" is no text.");

    static JsonElement Member(string reply, string key) =>
        Decoded(() => Record<JsonElement>(reply).TryGetProperty(key, out var member)
            ? member
            : throw new JsonException($"The reply has no \"{key}\"."));

    static JsonElement Unwrapped(JsonElement value) =>
        value.ValueKind == JsonValueKind.String ? JsonElement.Parse(Decoded(value.GetString)!) : value;

    // Half an emoji, as a name that was cut short leaves it, passes the parser and fails only when its text is read.
    static T Decoded<T>(Func<T> read)
    {
        try
        {
            return read();
        }
        catch (InvalidOperationException failure)
        {
            throw new JsonException("The reply holds a broken text.", failure);
        }
    }

    static T Mapped<T>(JsonElement record) =>
        record.ValueKind == JsonValueKind.Object ? record.Deserialize<T>(Mapping)! : throw new JsonException("The reply holds no record.");

    // A text that the server has not filled is an empty one.
    sealed class NeverNull : JsonConverter<string>
    {
        public override bool HandleNull => true;

        public override string Read(ref Utf8JsonReader reader, Type typeToConvert, JsonSerializerOptions options) =>
            reader.GetString() ?? "";

        public override void Write(Utf8JsonWriter writer, string value, JsonSerializerOptions options) => writer.WriteStringValue(value);
    }
}
