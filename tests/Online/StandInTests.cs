/*
 * Sends HTTP requests to a TestServer and compares the status, reply codes and records with what a
 * strict service would give. Each test has a server of its own, whose accounts, clans,
 * classifications and log of requests build up as it goes, so the order of calls within a test is
 * part of the check. Get and Records fetch and unpack replies, while SignInPage, SignIn and Redeem
 * take a sign-in through its code exchange.
 */
using System.Buffers.Text;
using System.Net;
using System.Text.Json.Nodes;
using Musette.StandIn;

namespace Musette.Tests.Online;

/// <summary>The stand-in by itself: a server that lets everything pass would prove nothing about the game.</summary>
public sealed class StandInTests : IDisposable
{
    // The pair from RFC 7636.
    const string Verifier = "dBjftJeZ4CVP-mB92K27uhbUJU1p1r_wW1gFWFOEjXk", Challenge = "E9Melhoa2OwvFrEMTJguCHaoeK1t8URWbuGJSstw-cM";

    readonly TestServer server = new();

    public void Dispose() => server.Dispose();

    /// <summary>
    /// The first request is accepted, and the next five each change one thing about it: the order
    /// of keys, the case of a key, a missing key, the case of the method, the service. The last two
    /// have the right keys but a value that is not a whole number.
    /// </summary>
    [Fact]
    public async Task Keys_must_come_in_their_order_and_case_and_to_their_own_service()
    {
        (string Address, int Status)[] cases =
        [
            (server.AccountBase + "UserCheck?Mail=a&Pass=b&Type=1", 200),
            (server.AccountBase + "UserCheck?Pass=b&Mail=a&Type=1", 400),
            (server.AccountBase + "UserCheck?Mail=a&Pass=b&type=1", 400),
            (server.AccountBase + "UserCheck?Mail=a&Pass=b", 400),
            (server.AccountBase + "usercheck?Mail=a&Pass=b&Type=1", 404),
            (server.RaceBase + "UserCheck?Mail=a&Pass=b&Type=1", 404),
            (server.RaceBase + "ObtenerInformacionCarreraCompleta?CodigoCarrera=1;DROP&Etapa=1", 400),
            (server.AltBase + "InsertarClasificacion?Division=1&Grupo=1&Carrera=1&Etapa=1&Clasificacion=7-980.5-0-0", 400),
        ];
        // The address stands in both tuples so that a failure names the request.
        foreach (var (address, status) in cases)
            Assert.Equal((address, status), (address, (int)(await TestServer.Browser.GetAsync(address)).StatusCode));
        // Refused requests are noted too, in the order in which they came.
        Assert.Equal(cases.Select(known => known.Address), server.Requests.Select(request => server.Address + request));
    }

    /// <summary>
    /// The lines form one story and cannot be reordered. The registrations hand out 81 and 82, and
    /// the new clan becomes 26. Ana cannot leave it while Bo is a member (E16); when she leaves
    /// alone, the clan is gone (E10). The last join gets NT where the same request got CJ two lines
    /// before.
    /// </summary>
    [Fact]
    public async Task Reply_codes_arise_from_the_state_of_accounts_and_clans()
    {
        // Thief has Ana's code and name but Bo's password, so only a check of the password can
        // tell the two apart.
        const string Ana = "userCode=81&user=a&Password=1", Bo = "userCode=82&user=b&Password=2", Thief = "userCode=81&user=a&Password=2";
        (string Request, string Reply)[] story =
        [
            ("UserCheck?Mail=a&Pass=1&Type=1", "\"NU\""),
            ("RegisterTeam?Mail=a&Pass=&type=1&userName=Ana&teamName=Montes&abb=MON", "\"E-5\""),
            ("RegisterTeam?Mail=a&Pass=1&type=1&userName=Ana&teamName=Montes&abb=MO", "\"E-4\""),
            ("RegisterTeam?Mail=a&Pass=1&type=1&userName=Ana&teamName=Montes&abb=MON", """\"OnlineTokens\":60"""),
            ("RegisterTeam?Mail=a&Pass=9&type=1&userName=Ana&teamName=Montes&abb=MON", "\"E-4\""),
            ("RegisterTeam?Mail=b&Pass=2&type=1&userName=Bo&teamName=%C3%89toile&abb=ETO", """\"UserCode\":82"""),
            ("UserCheck?Mail=a&Pass=9&Type=1", "\"E3\""),
            ("FindUser?query=%C3%A9toi&user=False", "Étoile"),
            ("FindUser?query=%C3%A9toi&user=True", "[]"),
            ($"EditBasicData?{Thief}&loginType=1&userName=X&teamName=Stolen&abb=STO", "\"E3\""),
            ($"EditBasicData?{Ana}&loginType=1&userName=X&teamName=abc&abb=STO", "\"E8\""),
            ($"CreateClan?{Thief}&loginType=1&clanName=Ours&description=Good", "\"E12\""),
            ($"CreateClan?{Ana}&loginType=1&clanName=cumbres&description=Good", "\"E13\""),
            ($"CreateClan?{Ana}&loginType=1&clanName=Ours&description=Good", "\"CC\""),
            ($"CreateClan?{Ana}&loginType=1&clanName=Ours&description=Good", "\"E12\""),
            ($"JoinClan?{Ana}&LoginType=1&clanCode=2", "\"HC\""),
            ($"JoinClan?{Bo}&LoginType=1&clanCode=1", "\"E20\""),
            ($"JoinClan?{Bo}&LoginType=1&clanCode=26", "\"CJ\""),
            ("OpenClan?Clan=26", """\"Members\":2,\"Admin\":81,\"Position\":26"""),
            ($"KickFromClan?{Bo}&LoginType=1&userTokick=81&clan=26", "\"E14\""),
            ($"KickFromClan?{Ana}&LoginType=1&userTokick=81&clan=26", "\"E15\""),
            ($"KickFromClan?{Ana}&LoginType=1&userTokick=2&clan=26", "\"E15\""),
            ($"LeaveClan?{Ana}&LoginType=1&clan=26", "\"E16\""),
            ($"KickFromClan?{Ana}&LoginType=1&userTokick=82&clan=26", "\"KS\""),
            ($"LeaveClan?{Bo}&LoginType=1&clan=26", "\"E17\""),
            ($"LeaveClan?{Ana}&LoginType=1&clan=26", "\"CL\""),
            ("GetClanBasic?clanCode=26", "\"E10\""),
            ($"JoinClan?{Ana}&LoginType=1&clanCode=3", "\"CJ\""),
            ($"LeaveClan?{Ana}&LoginType=1&clan=3", "\"CL\""),
            ($"JoinClan?{Ana}&LoginType=1&clanCode=3", "\"NT\""),
        ];
        foreach (var (request, expected) in story)
        {
            var reply = await Get(server.AccountBase + request);
            // The expected codes include their quotes, so a longer code cannot pass for a shorter
            // one. The backslashes belong to the reply, where records are JSON text inside a JSON
            // string.
            Assert.True(reply.Contains(expected, StringComparison.Ordinal), $"{request} gave {reply}");
        }
    }

    [Fact]
    public async Task The_field_is_twenty_clubs_of_eight_and_every_code_has_a_face_for_the_podium()
    {
        // Each club has a block of 30 codes and uses eight of them, so the last rider of club 20
        // is 19 * 30 + 8 = 578.
        var codes = from team in Enumerable.Range(1, 20) from n in Enumerable.Range(1, 8) select (team, (team - 1) * 30 + n);
        var riders = await Records(server.RaceBase + "GetCyclists?Codigo=45&Division=1&Grupo=1");
        Assert.Equal(codes, riders.Select(rider => ((int)rider!["Equipo"]!, (int)rider["Codigo"]!)));

        // Asked for 578, -1 and 1, the podium answers in the order of the codes, and -1 adds no
        // record.
        var podium = await Records(server.PodiumBase + "ObtenerPodio?Cod1=578&Cod2=-1&Cod3=1");
        Assert.Equal([$"{riders[0]!["Apellido"]}", $"{riders[^1]!["Apellido"]}"], podium.Select(rider => $"{rider!["Apellido"]}"));

        var factors = await Get(server.RaceBase + "ObtenerMultiplicadorGeneralEquipos?CodigoCarrera=45&TipoCarrera=1&Division=1&Grupo=1");
        Assert.Equal(20, factors.Count('$'));
        var roles = await Get(server.RaceBase + "ObtenerTodasEstrategiasDeCarrera?CodigoCarrera=45&Etapa=1&Grupo=1&Division=1");
        Assert.Contains("""\"PuntosMontaña\":""", roles);
        Assert.Equal(3, (int)(await Records(server.RaceBase + "GetRaceInfo?Codigo=3"))[0]!["Tipo"]!);
        Assert.Equal(0, (int)(await Records(server.RaceBase + "GetRaceInfo?Codigo=45"))[0]!["Tipo"]!);
    }

    [Fact]
    public async Task A_classification_that_arrives_twice_is_handed_on_once_and_to_its_own_group()
    {
        // The upload goes to one service and is read back from another, so both must share their
        // state. %21 is an encoded exclamation mark and has to come back decoded.
        for (var times = 0; times < 2; times++)
            await Get(server.AltBase + "InsertarClasificacion?Division=1&Grupo=2&Carrera=45&Etapa=1&Clasificacion=7-98-6-30%2112-98-0-25");

        var earlier = await Records(server.RaceBase + "CargarClasificacionCarreraActual?Division=1&Grupo=2&Carrera=45");
        Assert.Equal("7-98-6-30!12-98-0-25", $"{Assert.Single(earlier)!["Clasificacion"]}");
        Assert.Empty(await Records(server.RaceBase + "CargarClasificacionCarreraActual?Division=1&Grupo=1&Carrera=45"));
    }

    [Fact]
    public async Task Only_the_named_turn_is_spoiled_and_silence_does_not_hold_up_the_end()
    {
        var address = server.AccountBase + "GetClanBasic?clanCode=2";
        // With after at 1, the first request gets its normal reply and the second is spoiled; the
        // third shows that the spoiling does not last.
        server.Spoil("GetClanBasic", Spoiling.Code("E10"), after: 1);
        Assert.Contains("Cumbres", await Get(address));
        Assert.Equal("\"E10\"", await Get(address));
        Assert.Contains("Cumbres", await Get(address));

        server.Spoil("GetClanBasic", Spoiling.Silence, times: int.MaxValue);
        var unanswered = Get(address);
        // The request, the fourth, must have reached the server before it closes. Otherwise a
        // refused connection could raise the same exception and prove nothing about silence.
        Assert.True(SpinWait.SpinUntil(() => server.Requests.Count == 4, TimeSpan.FromMinutes(1)));
        // Dispose of the test class calls this again, so a second call must do no harm.
        server.Dispose();
        await Assert.ThrowsAsync<HttpRequestException>(() => unanswered);
    }

    [Fact]
    public async Task A_code_of_the_sign_in_is_good_once_and_only_with_its_verifier()
    {
        Assert.Equal("invalid_grant", $"{(await Redeem(await SignIn(), "guessed"))["error"]}");

        // A fresh code, so that the result does not depend on whether the failed attempt has used
        // up the first.
        var code = await SignIn();
        // A signed token has three parts divided by dots, and the middle one holds the claims in
        // the URL form of Base64.
        var claims = JsonNode.Parse(Base64Url.DecodeFromChars($"{(await Redeem(code, Verifier))["id_token"]}".Split('.')[1]))!;
        Assert.Equal($"{Person.Newcomer.Id} {server.Authority} {server.ClientId}", $"{claims["sub"]} {claims["iss"]} {claims["aud"]}");
        Assert.Equal("invalid_grant", $"{(await Redeem(code, Verifier))["error"]}");

        // A way back to a foreign host is refused at the page itself, before a code is given out.
        Assert.Equal(HttpStatusCode.BadRequest, (await TestServer.Browser.GetAsync(SignInPage("http://example.org/"))).StatusCode);
    }

    // The way back leads to the server itself, which notes the code like any other request.
    string Back => server.Address + "/back";

    /// <summary>
    /// Only the challenge, the SHA-256 hash of the verifier, is sent here. The verifier follows in
    /// Redeem, which ties the two steps together.
    /// </summary>
    string SignInPage(string back) => $"{server.Authority}/authorize?client_id={server.ClientId}&response_type=code&scope=openid&state=s"
        + $"&redirect_uri={Uri.EscapeDataString(back)}&code_challenge={Challenge}&code_challenge_method=S256";

    async Task<string> SignIn()
    {
        await TestServer.SignIn(SignInPage(Back), Person.Newcomer);
        // The last such request counts, since an earlier sign-in of the same test has left its own
        // code in the log.
        return server.Named("back")[^1]["code"];
    }

    async Task<JsonNode> Redeem(string code, string verifier)
    {
        using var form = new FormUrlEncodedContent(new Dictionary<string, string>
        {
            ["grant_type"] = "authorization_code", ["code"] = code, ["code_verifier"] = verifier, ["redirect_uri"] = Back,
            ["client_id"] = server.ClientId, ["client_secret"] = server.ClientSecret,
        });
        using var reply = await TestServer.Browser.PostAsync(server.Authority + "/token", form);
        // The status is not checked, because a refusal also carries a JSON body, whose error the
        // test reads.
        return JsonNode.Parse(await reply.Content.ReadAsStringAsync())!;
    }

    /// <summary>
    /// GetStringAsync throws unless the status reports success, so even the error codes of the
    /// story must arrive as successful replies.
    /// </summary>
    static Task<string> Get(string address) => TestServer.Browser.GetStringAsync(address);

    /// <summary>
    /// Parsed twice, because d holds the array as text.
    /// </summary>
    static async Task<JsonArray> Records(string address) => JsonNode.Parse($"{JsonNode.Parse(await Get(address))!["d"]}")!.AsArray();
}
