/*
 * Signs the player in through the browser and turns the provider's reply into a SignedInUser.
 * SignIn returns an Attempt, whose task either is complete at once or runs ThroughBrowser on the
 * thread pool, where the loopback listener, the OIDC client and CheckToken take their turns.
 * Failures travel as exceptions inside that task. Nothing reaches User until the game polls
 * HasEnded and finds the task complete: Conclude then stores the user and logs the result, on the
 * thread that polls.
 */
using System.Buffers.Text;
using System.Net;
using System.Security.Authentication;
using System.Text.Json;
using System.Text.RegularExpressions;
using Duende.IdentityModel.OidcClient;

namespace Musette.Engine;

/// <summary>OpenID Connect as desktops do it: an authorization code with PKCE, the player's own browser, a redirect to loopback.</summary>
public sealed partial class OidcSignIn(string authority, string clientId, string? clientSecret, ILog log) : ISignIn
{
    public const string Google = "https://accounts.google.com";

    /// <summary>
    /// The openid scope is what makes the provider send an identity token; the other two bring the
    /// claims for address, name and picture.
    /// </summary>
    static readonly string[] Scopes = ["openid", "email", "profile"];

    // An endpoint on another host than the authority's is refused, unless it is named.
    static readonly string[] GoogleHosts =
        ["https://oauth2.googleapis.com", "https://openidconnect.googleapis.com", "https://www.googleapis.com"];

    /// <summary>
    /// ReplyTime limits each request to the provider, not the time that the player spends in the
    /// browser.
    /// </summary>
    static readonly TimeSpan ClockSlack = TimeSpan.FromMinutes(1), ReplyTime = TimeSpan.FromSeconds(15);

    /// <summary>
    /// Without its last slash, so that it compares equal to the Google constant and to the trimmed
    /// iss claim.
    /// </summary>
    readonly string issuer = authority.TrimEnd('/');

    public SignedInUser? User { get; private set; }
    public bool Logs { get; set; }

    /// <summary>
    /// The first two cases give a finished task, so the first HasEnded already returns true. Only
    /// extraScopes are compared with what the known user was granted: one new scope is enough to
    /// need the browser, or to fail if silent.
    /// </summary>
    public ISignInAttempt SignIn(bool silent, string farewell, params string[] extraScopes) => new Attempt(this, (show, stop) =>
        User is { } known && !extraScopes.Except(known.Scopes).Any() ? Task.FromResult(known)
        : silent ? Task.FromException<SignedInUser>(new AuthenticationException("nobody is signed in"))
        : Task.Run(() => ThroughBrowser([.. Scopes, .. extraScopes], farewell, show, stop), stop));

    public void SignOut() => User = null;

    async Task<SignedInUser> ThroughBrowser(string[] scopes, string farewell, Action<Uri> show, CancellationToken stop)
    {
        // Opened before the options are made, since RedirectUri needs its port, and closed however
        // the method ends.
        using var browser = new LoopbackBrowser(farewell, show);
        var options = new OidcClientOptions
        {
            Authority = issuer,
            ClientId = clientId,
            ClientSecret = clientSecret,
            Scope = string.Join(' ', scopes),
            RedirectUri = browser.Address,
            Browser = browser,
            HttpClientFactory = _ => new Backchannel(Web.NewClient(ReplyTime)),
        };
        options.Policy.RequireIdentityTokenSignature = false;
        options.Policy.Discovery.AdditionalEndpointBaseAddresses = issuer == Google ? GoogleHosts : [];

        var result = await new OidcClient(options).LoginAsync(new(), stop);
        // An error such as "Error redeeming code: invalid_grant / expired" is logged as "refused
        // (invalid_grant)"; one that doesn't fit the pattern only as "refused".
        if (result.IsError)
            throw new AuthenticationException(ErrorCode().Match(result.Error) is { Success: true } known
                ? $"refused ({known.Groups[1]})"
                : "refused");
        CheckToken(result.IdentityToken);

        // An empty claim counts as a missing one.
        string? Claim(string type) => result.User.FindFirst(type)?.Value is { Length: > 0 } value ? value : null;
        // Scopes holds what the provider says it granted, or what was asked for if it says
        // nothing; the next SignIn decides by it.
        return new()
        {
            Id = Claim("sub") ?? throw new AuthenticationException("no identifier"),
            Email = Claim("email") ?? throw new AuthenticationException("no e-mail"),
            Name = Claim("name") ?? "",
            PhotoUrl = Claim("picture"),
            IdToken = result.IdentityToken,
            AccessToken = result.AccessToken,
            RefreshToken = result.RefreshToken,
            Scopes = result.TokenResponse.Scope?.Split(' ') ?? scopes,
        };
    }

    // The library checks none of these. The signature needs no check: the token came straight from the provider, over TLS.
    void CheckToken(string token)
    {
        // The middle one of the token's three parts holds the claims.
        var claims = JsonElement.Parse(Base64Url.DecodeFromChars(token.Split('.')[1]));
        // The standard allows one audience as a string or several as an array.
        var audience = claims.GetProperty("aud");
        JsonElement[] audiences = audience.ValueKind == JsonValueKind.Array ? [.. audience.EnumerateArray()] : [audience];

        if (claims.GetProperty("iss").GetString()?.TrimEnd('/') != issuer)
            throw new AuthenticationException("the token is of another issuer");
        if (!audiences.Any(one => one.ValueEquals(clientId)))
            throw new AuthenticationException("the token is for another client");
        // With a minute's slack, a token that ends at 12:00:00 still passes at 12:01:00.
        if (DateTimeOffset.FromUnixTimeSeconds(claims.GetProperty("exp").GetInt64()) + ClockSlack < DateTimeOffset.UtcNow)
            throw new AuthenticationException("the token has expired");
    }

    SignedInUser? Conclude(Task<SignedInUser> outcome)
    {
        if (outcome.IsCompletedSuccessfully)
        {
            Note("done");
            return User = outcome.Result;
        }
        // Only our own words are logged: those of the library may quote the provider.
        var failure = outcome.Exception?.InnerException;
        // A cancelled task has no exception, which leaves the brackets empty.
        Note(failure is AuthenticationException ? failure.Message : $"the provider is out of reach or order ({failure?.GetType().Name})");
        return null;
    }

    void Note(string step)
    {
        if (Logs)
            log.Write($"Sign-in: {step}");
    }

    // The library may put its own words before the provider's code, and the provider's behind it. What looks otherwise is not logged.
    [GeneratedRegex(@"^(?:Error [a-z ]+: )?([a-z_]{1,40})(?: / .*)?$")]
    private static partial Regex ErrorCode();

    // The library reads the error's code only where the status is 400, but a wrong client secret may be refused with 401.
    sealed class Backchannel(HttpClient web) : HttpClient
    {
        /// <summary>
        /// Sending through the inner client keeps its timeout, proxy and ban on redirects.
        /// </summary>
        public override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
        {
            var reply = await web.SendAsync(request, cancellationToken);
            if (reply.StatusCode == HttpStatusCode.Unauthorized)
                reply.StatusCode = HttpStatusCode.BadRequest;
            return reply;
        }
    }

    sealed class Attempt : ISignInAttempt
    {
        readonly OidcSignIn client;
        readonly CancellationTokenSource stop = new();
        readonly Task<SignedInUser> outcome;
        /// <summary>
        /// Written by the sign-in's thread and read by the game's.
        /// </summary>
        volatile Uri? address;

        public Attempt(OidcSignIn client, Func<Action<Uri>, CancellationToken, Task<SignedInUser>> start)
        {
            this.client = client;
            outcome = start(page => address = page, stop.Token);
        }

        public Uri? Address => address;

        public bool HasEnded(out SignedInUser? user)
        {
            var hasEnded = outcome.IsCompleted;
            user = hasEnded ? client.Conclude(outcome) : null;
            return hasEnded;
        }

        /// <summary>
        /// Cancelling ends the wait for the browser, which in turn closes the listener. User stays
        /// as it was unless HasEnded has already seen the result.
        /// </summary>
        public void Dispose()
        {
            stop.Cancel();
            stop.Dispose();
        }
    }
}
