using System.Globalization;
using System.Net;

namespace Musette.StandIn;

/// <summary>A request as it arrived.</summary>
/// <param name="Base">Its path up to the name, such as "/Race/".</param>
/// <param name="Query">Still encoded, without the question mark.</param>
public sealed record Received(string Base, string Name, string Query)
{
    /// <summary>In their order and case, which the framework's own reading ignores.</summary>
    public IEnumerable<string> Keys => Pairs.Select(pair => pair[0]);

    IEnumerable<string[]> Pairs => Query.Length == 0 ? [] : Query.Split('&').Select(pair => pair.Split('=', 2));

    /// <summary>The decoded value; empty if the key is missing.</summary>
    public string this[string key] => Pairs.FirstOrDefault(pair => pair[0] == key) is [_, var value] ? WebUtility.UrlDecode(value) : "";

    public override string ToString() => Query.Length == 0 ? Base + Name : $"{Base}{Name}?{Query}";

    internal long Number(string key) =>
        int.TryParse(this[key], NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out var number)
            ? number
            : throw new BadHttpRequestException($"{key} is no whole number.");
}
