using System.Text.Encodings.Web;
using System.Text.Json;

namespace Musette.StandIn;

/// <summary>One request of a service.</summary>
/// <param name="Keys">Those of its query, in their order, with blanks between them.</param>
sealed record Operation(string Name, string Keys, Func<Received, string> Answer)
{
    public IResult Serve(Received request) => string.Join(' ', request.Keys) == Keys
        ? Results.Text(Answer(request), "text/plain; charset=utf-8")
        : throw new BadHttpRequestException($"{Name} takes the keys \"{Keys}\", in this order and case.");
}

/// <summary>How the services wrap their replies.</summary>
static class Envelope
{
    // The default would write inner quotes and the ñ of a key as \u escapes.
    static readonly JsonSerializerOptions Relaxed = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public static string Json(object value) => JsonSerializer.Serialize(value, Relaxed);

    /// <summary>JSON inside a JSON string.</summary>
    public static string Quoted(object value) => Json(Json(value));

    public static string Text(string text) => Json(new { d = text });

    public static string Records(IEnumerable<object> records) => Text(Json(records));
}
