using System.Globalization;

namespace Musette.Game.Online;

/// <summary>The value of a query that no log may show.</summary>
public readonly record struct Secret(string Value)
{
    public override string ToString() => "";
}

/// <summary>One request to a service. As a text it is the address without its secrets, fit for the log.</summary>
public sealed class Call(string name, Uri address, string logged)
{
    public string Name => name;
    public Uri Address => address;

    public override string ToString() => logged;
}

/// <summary>A service of the game's server, by the start that all its addresses share.</summary>
public sealed class Service
{
    readonly Uri start;

    Service(Uri start) => this.start = start;

    /// <summary>Whether nobody on the way can read or change what is sent: by https, or without leaving this machine.</summary>
    public bool IsPrivate => start.Scheme == Uri.UriSchemeHttps || start.IsLoopback;

    /// <summary>Null unless the text is an absolute http or https address without a login, a query or a fragment.</summary>
    public static Service? At(string? address) =>
        Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri is { Scheme: "http" or "https", UserInfo: "", Query: "", Fragment: "" }
            ? new(new(uri.AbsoluteUri.TrimEnd('/') + "/"))
            : null;

    /// <param name="query">In the order in which it is sent.</param>
    public Call Call(string name, params (string Key, object Value)[] query)
    {
        if (!IsPrivate && query.Any(pair => pair.Value is Secret))
            throw new InvalidOperationException($"{name} carries a secret, and {start} is not private.");

        var sent = query.Select(pair => (pair.Key, pair.Value is Secret secret ? secret.Value : pair.Value));
        return new(name, new(Address(name, sent)), Address(name, query));
    }

    public override string ToString() => start.AbsoluteUri;

    static string Encoded(object value) => Uri.EscapeDataString(Convert.ToString(value, CultureInfo.InvariantCulture) ?? "");

    string Address(string name, IEnumerable<(string Key, object Value)> query) =>
        this + name + string.Concat(query.Select((pair, place) => $"{(place == 0 ? '?' : '&')}{pair.Key}={Encoded(pair.Value)}"));
}
