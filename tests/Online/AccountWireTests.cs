/*
 * Holds the account requests against their exact addresses and feeds them replies as text, so
 * nothing is sent. The first test passes nearly every request through Check, which compares the
 * address, its form for the log, the value read from a good reply and the refusals read from
 * codes. The second test covers a list that is too long and breaks off.
 */
using Musette.Game.Online;

namespace Musette.Tests.Online;

/// <summary>The account service's addresses and replies, letter by letter and without the stand-in.</summary>
public sealed class AccountWireTests : IDisposable
{
    const string Base = "https://game.example/Online/Main.svc/", Who = "userCode=17&user=a%2Bb%40c.d&Password=k1";

    /// <summary>
    /// Ana holds the same values and has to change with this text. ClanDate appears here alone, so
    /// reading it must not disturb the comparison.
    /// </summary>
    const string User = """
        {"UserCode":17,"UserName":"Ana Ruiz","TeamName":"Los Montes","Abb":"LMO","Clan":3,"ClanName":"Cumbres","Points":1240,
        "DailyPoints":5,"WeeklyPoints":85,"Maillot":2,"M1":"FFD100","M2":"000000","Culotte":1,"C1":"000001","C2":"FFD101",
        "OnlineTokens":60,"Races":14,"RacesWon":4,"ClanDate":"\/Date(1500000000000+0200)\/","Position":9}
        """;

    /// <summary>
    /// The brackets belong to the name and must not be taken for a list.
    /// </summary>
    const string Clan = """{"ClanCode":3,"ClanName":"Team [A]","Description":"Club","Members":2,"Admin":17,"Position":1,"Points":2100}""";

    static readonly UserData Ana = new()
    {
        UserCode = 17, UserName = "Ana Ruiz", TeamName = "Los Montes", Abb = "LMO", Clan = 3, ClanName = "Cumbres", Points = 1240,
        DailyPoints = 5, WeeklyPoints = 85, Maillot = 2, M1 = "FFD100", M2 = "000000", Culotte = 1, C1 = "000001", C2 = "FFD101",
        OnlineTokens = 60, Races = 14, RacesWon = 4, Position = 9,
    };

    static readonly ClanData TeamA = new(ClanCode: 3, Members: 2, Admin: 17, Position: 1, Points: 2100, "Team [A]", "Club");

    readonly TestGame game = new();
    readonly AccountService service = new(Service.At("https://game.example")!);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_request_has_its_address_its_reply_and_its_codes()
    {
        game.ExpectErrors("the reply makes no sense").ExpectErrors("Error Registro").ExpectErrors("Error Login").ExpectErrors("Error top");
        var link = new OnlineLink { userCode = 17, Login = new(new("a+b@c.d"), new("k1")) };
        // Lists arrive as JSON inside a JSON string, hence Quoted.
        var (teams, clans) = (Quoted($$"""{"teams":[{{User}}]}"""), Quoted($$"""{"clans":[{{Clan}}]}"""));

        Check(service.UserCheck(link.Login), "UserCheck?Mail=a%2Bb%40c.d&Pass=k1&Type=1", User, Ana, "NU", "E3");
        // The reply is a list of one, but the value is the single user. Accents and spaces are
        // escaped too: "Río Alto" becomes R%C3%ADo%20Alto.
        Check(service.RegisterTeam(link.Login, "Ana", "Río Alto", "r1o"),
            "RegisterTeam?Mail=a%2Bb%40c.d&Pass=k1&type=1&userName=Ana&teamName=R%C3%ADo%20Alto&abb=r1o",
            Quoted($"[{User}]"), Ana, "E-4", "E-5");
        Check(service.GetServerData(), "GetServerData?Server=1",
            """{"Code":7,"Status":1,"Message":"Hi","Total":2}""", new ServerData(Code: 7, Status: 1, Total: 2, "Hi"));
        Check(service.GetServerTop10(), "GetServerTop10", teams, [Ana]);
        // Here the code comes without quotation marks, a form that Check does not try.
        Assert.Equal("E6", service.GetServerTop10().Understand("E6", game.Log).Refusal?.Code);
        Check(service.GetClanBasic(3), "GetClanBasic?clanCode=3", Quoted(Clan), TeamA, "E10");
        Check(service.GetClanStats(3, isOwn: true), "GetClanStats?clanCode=3", teams, [Ana], "E9");
        Check(service.OpenClan(3), "OpenClan?Clan=3", Quoted(Clan), TeamA, "E18");
        Check(service.ListClas(17), "ListClas?Usercode=17", teams, [Ana], "E23");
        Check(service.ListTopClan(25), "ListTopClan?count=25", clans, [TeamA], "E22");
        // The good reply is itself a short code, and becomes the value instead of a refusal.
        Check(service.JoinClan(link, 3), $"JoinClan?{Who}&LoginType=1&clanCode=3", "\"CJ\"", "CJ", "E20", "HC", "NT");
        Check(service.KickFromClan(link, 18, 3), $"KickFromClan?{Who}&LoginType=1&userTokick=18&clan=3", "\"KS\"", "KS", "E14", "E15");
        Check(service.LeaveClan(link, 3), $"LeaveClan?{Who}&LoginType=1&clan=3", "\"CL\"", "CL", "E16", "E17");
        Check(service.OtherUserBasicData(18), "otherUserBasicData?userCode=18", User, Ana, "NU", "E19");
        // An empty list is a value, not a failure, and an empty query keeps its parameter.
        Check(service.FindClan(""), "FindClan?query=", Quoted("""{"clans":[]}"""), [], "E11");
        Check(service.CreateClan(link, "Ours", "a  b"), $"CreateClan?{Who}&loginType=1&clanName=Ours&description=a%20%20b",
            "\"CC\"", "CC", "E12", "E13");
        Check(service.EditBasicData(link, "Ana", "Alto", "ALT"), $"EditBasicData?{Who}&loginType=1&userName=Ana&teamName=Alto&abb=ALT",
            User, Ana, "NU", "E8", "E3");
        Check(service.FindUser("ana", byUserName: false), "FindUser?query=ana&user=False", teams, [Ana], "E21");
        Assert.Equal(Base + "FindUser?query=a&user=True", service.FindUser("a", byUserName: true).Call.ToString());
    }

    [Fact]
    public void A_list_without_end_is_neither_read_nor_logged_beyond_what_it_keeps()
    {
        // One record more than the limit and no closing bracket, so the reader has to stop by
        // itself and still return what it has.
        var reply = "{\"teams\":[" + string.Concat(Enumerable.Repeat("{},", Reply.MostRecords + 1));
        Assert.Equal(Reply.MostRecords, service.ListClas(17).Understand(reply, game.Log).Value?.Count);
        Assert.InRange(game.Log.Lines.Max(line => line.Length), Reply.MostRecords, 3_000_000);
    }

    /// <summary>
    /// Backslashes are doubled before the quotation marks are escaped; the other way round, the new
    /// backslashes would be doubled as well. {"a":1} becomes "{\"a\":1}".
    /// </summary>
    static string Quoted(string json) => $"\"{json.ReplaceLineEndings("").Replace("\\", "\\\\").Replace("\"", "\\\"")}\"";

    void Check<T>(AccountRequest<T> request, string address, string reply, T expected, params string[] codes) where T : class
    {
        Assert.Equal(Base + address, request.Call.Address.AbsoluteUri);
        // Written as text, the request keeps its parameter names but loses the mail address and
        // password: Mail=&Pass=.
        Assert.Equal(Base + address.Replace("a%2Bb%40c.d", "").Replace("k1", ""), request.Call.ToString());
        Assert.Equal(expected, request.Understand(reply, game.Log).Value);
        Assert.Equal(codes, codes.Select(code => request.Understand($"\"{code}\"", game.Log).Refusal?.Code));
        // An empty reply or an error page gives neither a value nor a refusal.
        Assert.All(["", $"not found: {address}"], text => Assert.Equal(new(), request.Understand(text, game.Log)));
        // Codes are matched by case, so "nu" is as unknown as "E99". An unknown code is a refusal
        // only for requests that list Refusal.Any.
        Assert.All(["\"nu\"", "\"E99\""], code => Assert.Equal(
            new(Refusal: request.Refusals.Contains(Refusal.Any) ? Refusal.Any : null), request.Understand(code, game.Log)));
        // Looks through all that has been logged so far, including the replies that failed.
        Assert.DoesNotContain(game.Log.Lines, line => line.Contains("k1", StringComparison.Ordinal));
    }
}
