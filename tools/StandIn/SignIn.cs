/*
 * Plays an OpenID provider whose sign-in page lets a tester pick an invented person. The path runs
 * from authorize, which shows the page, to choose, which stores a grant under a new code and
 * redirects to the client, then to token, which swaps the code for an access token and a signed ID
 * token, and to userinfo, which reads the access token. Grants, tokens and the signing key live in
 * memory as long as the object. A planned fault is taken up by choose and travels in the grant
 * until the ID token is made. The dictionaries have no lock of their own, so callers must take
 * turns, as StandInServer makes them.
 */
using System.Buffers.Text;
using System.Net;
using System.Security.Cryptography;
using System.Text;
using Microsoft.AspNetCore.WebUtilities;

namespace Musette.StandIn;

/// <summary>What can be wrong with a sign-in: the token's iss, aud or exp, the state that comes back, or the person says no.</summary>
public enum SignInFault { None, Issuer, Audience, Expired, State, Refusal }

/// <summary>An OpenID provider for one desktop client: authorization code with PKCE, back to loopback.</summary>
sealed class SignIn(string authority) : IDisposable
{
    const int TokenSeconds = 3600;

    /// <summary>
    /// By authorization code. Token removes an entry at the first try to redeem it.
    /// </summary>
    readonly Dictionary<string, Grant> grants = [];
    readonly Dictionary<string, Person> accessTokens = [];
    /// <summary>
    /// New for each instance, so a client must fetch jwks from the running server: a key remembered
    /// from an earlier one verifies nothing.
    /// </summary>
    readonly ECDsa key = ECDsa.Create(ECCurve.NamedCurves.nistP256);

    public string ClientId { get; } = "musette-desktop";
    public string ClientSecret { get; } = Unguessable();
    /// <summary>
    /// Holds for one sign-in: Choose reads it and sets it back to None.
    /// </summary>
    public SignInFault NextFault { get; set; }

    public IResult Serve(Received asked, string authorization, IFormCollection form) => asked.Name switch
    {
        "openid-configuration" => Json(new
        {
            issuer = authority,
            authorization_endpoint = $"{authority}/authorize",
            token_endpoint = $"{authority}/token",
            userinfo_endpoint = $"{authority}/userinfo",
            jwks_uri = $"{authority}/jwks",
        }),
        "jwks" => PublicKey(),
        "authorize" => Page(Checked(asked)),
        "choose" => Choose(Checked(asked)),
        "token" => Token(authorization, form),
        "userinfo" => authorization.Split(' ') is ["Bearer", var token] && accessTokens.TryGetValue(token, out var person)
            ? Json(Claims(person))
            : Refusal("invalid_token", StatusCodes.Status401Unauthorized),
        _ => Results.NotFound(),
    };

    public void Dispose() => key.Dispose();

    /// <summary>
    /// Runs for authorize and again for choose, because no session links the two and the page's
    /// link brings the whole query back. A failure throws, which the server turns into a plain 400
    /// and not a redirect, since the redirect_uri itself may be what is wrong.
    /// </summary>
    Received Checked(Received asked)
    {
        Require(asked["client_id"] == ClientId, "this server's client_id");
        // The port is free to vary, as a desktop client listens on whichever it gets. An https
        // address or another host is refused.
        Require(Uri.TryCreate(asked["redirect_uri"], UriKind.Absolute, out var back) && back is { Scheme: "http", IsLoopback: true },
            "a redirect_uri on loopback");
        Require(asked["response_type"] == "code" && asked["scope"].Split(' ').Contains("openid"), "response_type code and scope openid");
        Require(asked["code_challenge_method"] == "S256" && asked["code_challenge"] != "", "a code_challenge by S256");
        return asked;
    }

    static void Require(bool holds, string what)
    {
        if (!holds)
            throw new BadHttpRequestException($"A sign-in needs {what}.");
    }

    static IResult Page(Received asked)
    {
        // The original query is already percent-encoded and only needs its ampersands made fit for
        // HTML. The address must be escaped: a bare plus sign would be decoded as a blank and
        // match nobody. An empty address matches nobody either, which is how the last link
        // refuses.
        string Link(string email, string text) =>
            $"""<a href="choose?{WebUtility.HtmlEncode(asked.Query)}&amp;person={Uri.EscapeDataString(email)}">{text}</a>""";
        var people = Person.All.Select(person => Link(person.Email, $"{person.Name}<small>{person.Email}</small>"));
        return Results.Text($$"""
            <!doctype html><html lang="en"><title>Sign in</title>
            <style>
              body { font: 18px sans-serif; max-width: 24em; margin: 4em auto; color: #14213d }
              a { display: block; margin: .6em 0; padding: .8em 1em; border-radius: 8px; background: #eef1f6 }
              a { color: inherit; text-decoration: none }
              a:hover, a:focus { background: #ffc61a }
              small { display: block; opacity: .7 }
            </style>
            <h1>Who are you today?</h1>
            <p>This is Musette's stand-in server. These people are invented, and nothing is kept.</p>
            {{string.Join('\n', people)}}
            {{Link("", "Nobody: refuse")}}
            """, "text/html; charset=utf-8");
    }

    IResult Choose(Received asked)
    {
        // Taken and cleared before anything else, so the fault is used up even when the person
        // refuses.
        var fault = NextFault;
        NextFault = SignInFault.None;
        var outcome = new Dictionary<string, string?> { ["state"] = fault == SignInFault.State ? Unguessable() : asked["state"] };
        // The new code is both the key of the grant and the code in the redirect. A planned
        // refusal wins over a chosen person.
        if (fault != SignInFault.Refusal && Person.All.FirstOrDefault(person => person.Email == asked["person"]) is { } chosen)
            grants[outcome["code"] = Unguessable()] = new(chosen, asked, fault);
        else
            outcome["error"] = "access_denied";
        return Results.Redirect(QueryHelpers.AddQueryString(asked["redirect_uri"], outcome));
    }

    IResult Token(string authorization, IFormCollection form)
    {
        // The client may identify itself by this header or by two form fields. This comes before
        // the code is touched, so a wrong secret doesn't use it up.
        var basic = "Basic " + Convert.ToBase64String(Encoding.UTF8.GetBytes($"{ClientId}:{ClientSecret}"));
        if (authorization != basic && (form["client_id"] != ClientId || form["client_secret"] != ClientSecret))
            return Refusal("invalid_client", StatusCodes.Status401Unauthorized);

        // A code is good for one try, by whoever knows what its challenge was made from.
        var proof = Base64Url.EncodeToString(SHA256.HashData(Encoding.ASCII.GetBytes(form["code_verifier"].ToString())));
        // The order matters: a wrong grant_type leaves the code valid, but once Remove has run it
        // is spent, even if the redirect_uri or the proof then fails.
        if (form["grant_type"] != "authorization_code" || !grants.Remove(form["code"].ToString(), out var grant)
            || form["redirect_uri"] != grant.Asked["redirect_uri"] || proof != grant.Asked["code_challenge"])
            return Refusal("invalid_grant", StatusCodes.Status400BadRequest);

        var access = Unguessable();
        accessTokens[access] = grant.Person;
        return Json(new
        {
            access_token = access,
            token_type = "Bearer",
            expires_in = TokenSeconds,
            scope = grant.Asked["scope"],
            id_token = Identity(grant),
        });
    }

    /// <summary>
    /// Builds the ID token as header, claims and signature, joined by dots. A fault spoils one
    /// claim before signing, so the signature stays valid and the client must notice the claim
    /// itself.
    /// </summary>
    string Identity(Grant grant)
    {
        // For an expired token the issue time moves back a day: exp is then 86400 - 3600 = 82800
        // seconds, or 23 hours, in the past, beyond any usual allowance for clock skew.
        var issued = DateTimeOffset.UtcNow.AddDays(grant.Fault == SignInFault.Expired ? -1 : 0).ToUnixTimeSeconds();
        var claims = Claims(grant.Person);
        claims["iss"] = grant.Fault == SignInFault.Issuer ? "https://elsewhere.example.org" : authority;
        claims["aud"] = grant.Fault == SignInFault.Audience ? "another-client" : ClientId;
        claims["iat"] = issued;
        claims["exp"] = issued + TokenSeconds;
        // Sent back only if the client gave one; a missing key reads as empty.
        if (grant.Asked["nonce"] != "")
            claims["nonce"] = grant.Asked["nonce"];

        static string Section(object value) => Base64Url.EncodeToString(Encoding.UTF8.GetBytes(Envelope.Json(value)));
        var signed = $"{Section(new { alg = "ES256", typ = "JWT" })}.{Section(claims)}";
        // Signs the very text that is sent. SignData returns the two numbers of the signature side
        // by side, 64 bytes, as ES256 wants, and not in DER form.
        return $"{signed}.{Base64Url.EncodeToString(key.SignData(Encoding.ASCII.GetBytes(signed), HashAlgorithmName.SHA256))}";
    }

    /// <summary>
    /// Exports the public point alone. The names x and y become the keys in the JSON, so renaming
    /// these variables would break the clients.
    /// </summary>
    IResult PublicKey()
    {
        var point = key.ExportParameters(includePrivateParameters: false).Q;
        var x = Base64Url.EncodeToString(point.X);
        var y = Base64Url.EncodeToString(point.Y);
        return Json(new { keys = new[] { new { kty = "EC", use = "sig", crv = "P-256", x, y } } });
    }

    /// <summary>
    /// A new dictionary at each call, so that Identity can add its claims without changing what
    /// userinfo returns.
    /// </summary>
    static Row Claims(Person person) => new() { ["sub"] = person.Id, ["email"] = person.Email, ["name"] = person.Name };

    static IResult Json(object value, int? status = null) => Results.Text(Envelope.Json(value), "application/json", statusCode: status);

    static IResult Refusal(string error, int status) => Json(new { error }, status);

    /// <summary>
    /// 32 hexadecimal digits, which is 128 random bits.
    /// </summary>
    static string Unguessable() => RandomNumberGenerator.GetHexString(32);

    /// <summary>
    /// Keeps the whole request of the sign-in, because Token must compare its redirect_uri and
    /// code_challenge and repeat its scope and nonce.
    /// </summary>
    sealed record Grant(Person Person, Received Asked, SignInFault Fault);
}
