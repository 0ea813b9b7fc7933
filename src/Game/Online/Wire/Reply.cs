using System.Text;
using System.Text.Json;
using System.Text.Json.Serialization;

namespace Musette.Game.Online;

/// <summary>
/// Reads what the services answer. They like to wrap their JSON in a JSON string, and a record in an array of one. The wrapping is
/// parsed, not cut off, so that no name inside can pass for a field. What can't be read throws a <see cref="JsonException"/>.
/// </summary>
public static class Reply
{
    /// <summary>A longer list is cut off here, since no screen and no stage needs more.</summary>
    public const int MostRecords = 10_000;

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

    /// <summary>The list of records under a key of the reply. What follows the first <see cref="MostRecords"/> isn't read.</summary>
    public static List<T> List<T>(string reply, string key = UsualKey) => Decoded(() =>
    {
        var reader = Unwrapped(Member(reply, key));
        if (reader.TokenType != JsonTokenType.StartArray)
            throw new JsonException($"\"{key}\" is no list.");
        List<T> records = [];
        while (records.Count < MostRecords && reader.Read() && reader.TokenType != JsonTokenType.EndArray)
            records.Add(Mapped<T>(JsonElement.ParseValue(ref reader)));
        return records;
    });

    /// <summary>The plain text that the reply holds.</summary>
    public static string Text(string reply) => Decoded(() =>
    {
        var reader = Member(reply, UsualKey);
        return reader.TokenType == JsonTokenType.String ? reader.GetString()! : throw new JsonException($"\"{UsualKey}\" is no text.");
    });

    // Stands on the value of that key.
    static Utf8JsonReader Member(string reply, string key)
    {
        var reader = Unwrapped(Opened(Encoding.UTF8.GetBytes(reply)));
        if (reader.TokenType == JsonTokenType.StartArray)
            reader.Read();
        while (reader.Read() && reader.TokenType == JsonTokenType.PropertyName)
        {
            var isWanted = reader.ValueTextEquals(key);
            reader.Read();
            if (isWanted)
                return reader;
            reader.Skip();
        }
        throw new JsonException($"The reply has no \"{key}\".");
    }

    static Utf8JsonReader Opened(ReadOnlySpan<byte> json)
    {
        var reader = new Utf8JsonReader(json);
        reader.Read();
        return reader;
    }

    static Utf8JsonReader Unwrapped(Utf8JsonReader reader)
    {
        if (reader.TokenType != JsonTokenType.String)
            return reader;
        var text = new byte[reader.ValueSpan.Length];
        return Opened(text.AsSpan(0, reader.CopyString(text)));
    }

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
