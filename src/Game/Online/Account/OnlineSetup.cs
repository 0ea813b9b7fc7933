/*
 * Reads the settings file once and builds from it the account service and the sign-in that the
 * online part works with. Of makes the object on first use and has the app keep it; the
 * constructor reads the file and Connect checks the settings. A missing file, or a failure of the
 * kinds caught, leaves Server null, and that result is kept too.
 */
using System.Text.Json;

namespace Musette.Game.Online;

/// <summary>The server and the identity provider that <c>online.json</c> names. Read once, and kept until the program ends.</summary>
public sealed class OnlineSetup : SceneObject
{
    public const string FileName = "online.json";

    OnlineSetup()
    {
        var path = Path.Combine(App.Folders.Persistent, FileName);
        try
        {
            // A missing file leaves no line in the log; a setting that Connect rejects does,
            // through its FormatException.
            Server = File.Exists(path) ? Connect(Reply.Record<Settings>(File.ReadAllText(path))) : null;
        }
        catch (Exception failure) when (failure is JsonException or IOException or UnauthorizedAccessException or FormatException)
        {
            // The parser's own words may quote the client secret.
            App.Log.Write($"Error en {FileName}: {(failure is JsonException ? "it is no JSON object of texts" : failure.Message)}");
        }
    }

    OnlineServer? Server { get; }

    /// <summary>Null where no server is set up.</summary>
    public static OnlineServer? Of(App app) => (app.Kept<OnlineSetup>() ?? app.Keep(new OnlineSetup())).Server;

    /// <summary>
    /// An address that gives no service at all fails the pattern too. The message names the key but
    /// not the address, as it ends up in the log.
    /// </summary>
    static Service Private(string key, string address) => Service.At(address) is { IsPrivate: true } service
        ? service
        : throw new FormatException($"\"{key}\" must be an https address, or one on this machine");

    OnlineServer Connect(Settings settings)
    {
        var server = Private(nameof(settings.Server), settings.Server);
        // An empty authority means Google, and the default passes the same check.
        var authority = Private(nameof(settings.Authority), settings.Authority.Length > 0 ? settings.Authority : OidcSignIn.Google);
        if (settings.ClientId.Length == 0)
            throw new FormatException($"\"{nameof(settings.ClientId)}\" is missing");
        var secret = settings.ClientSecret.Length > 0 ? settings.ClientSecret : null;
        return new(new(server), new OidcSignIn(authority.ToString(), settings.ClientId, secret, App.Log));
    }

    /// <summary>
    /// The empty defaults stand in for keys that the file leaves out, so Connect can test lengths.
    /// </summary>
    sealed record Settings(string Server = "", string ClientId = "", string ClientSecret = "", string Authority = "");
}

public sealed record OnlineServer(AccountService Accounts, ISignIn SignIn);
