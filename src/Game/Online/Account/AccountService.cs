/*
 * Turns each question to the account service into an AccountRequest: a name for the log, the call
 * with its query, a reader for the reply and the refusals it may meet. Nothing is sent here; that
 * happens when the caller runs Send on what it gets back. Understand then compares the reply with
 * the refusals first, and only an unmatched reply reaches the reader, whose null means a reply
 * that makes no sense. Questions that only look something up go straight to mainPath, while those
 * that act for a signed-in player take an OnlineLink and go through Signed.
 */
namespace Musette.Game.Online;

/// <summary>All that can be asked of the account service. The keys are spelt as it wants them, which differs from call to call.</summary>
public sealed class AccountService(Service server)
{
    public const string NoUser = "NU", HasClan = "HC";

    const string LoginRefused = "txtLoginRefused", TooFewTokens = "txtTooFewTokens";

    /// <summary>
    /// NoAccount has no words for the log, so only its code is written there. Both tell the player
    /// the same.
    /// </summary>
    static readonly Refusal NoAccount = new(NoUser, null, LoginRefused), BadLogin = new("E3", "error de login", LoginRefused);

    readonly Service mainPath = Service.At(server + "Online/Main.svc/")!;

    /// <summary>
    /// Read without User, so a record with user code 0 comes through as a value.
    /// </summary>
    public AccountRequest<UserData> UserCheck(Login login) => new("CheckLogin",
        mainPath.Call("UserCheck", ("Mail", login.userEmail), ("Pass", login.ID), ("Type", login.loginType)),
        Reply.Record<UserData>, NoAccount, BadLogin);

    public AccountRequest<UserData> RegisterTeam(Login login, string userName, string teamName, string abb) => new("Register",
        mainPath.Call("RegisterTeam",
            ("Mail", login.userEmail), ("Pass", login.ID), ("type", login.loginType),
            ("userName", userName), ("teamName", teamName), ("abb", abb)),
        Reply.Record<UserData>, new("E-4", "Error Registro", "txtNamesRefused"), new("E-5", "Error Login", LoginRefused));

    /// <summary>
    /// Any reply that carries a code is a refusal here, and the log shows "refused" in place of
    /// that code.
    /// </summary>
    public AccountRequest<ServerData> GetServerData() =>
        new("Get server Data", mainPath.Call("GetServerData", ("Server", 1)), Reply.Record<ServerData>, Refusal.Any);

    public AccountRequest<List<UserData>> GetServerTop10() =>
        new("Get Top 10", mainPath.Call("GetServerTop10"), Users, new Refusal("E6", "Error top 10"));

    public AccountRequest<ClanData> GetClanBasic(int clan) => new("GetClanBasic",
        mainPath.Call("GetClanBasic", ("clanCode", clan)), Reply.Record<ClanData>, new Refusal("E10", "error de datos basicos de clan"));

    /// <summary>
    /// isOwn changes only the name in the log; the call is the same.
    /// </summary>
    public AccountRequest<List<UserData>> GetClanStats(int clan, bool isOwn) => new(isOwn ? "GetClanStats" : "GetOtherClanStats",
        mainPath.Call("GetClanStats", ("clanCode", clan)), Users, new Refusal("E9", "error de datos de clan"));

    /// <summary>
    /// Read by Clan, so a record with clan code 0 gives no value, whereas GetClanBasic passes it
    /// on.
    /// </summary>
    public AccountRequest<ClanData> OpenClan(int clan) =>
        new("ClanInfo", mainPath.Call("OpenClan", ("Clan", clan)), Clan, new Refusal("E18", "error datos de clan"));

    public AccountRequest<List<UserData>> ListClas(int user) =>
        new("Clas", mainPath.Call("ListClas", ("Usercode", user)), Users, new Refusal("E23", "error Clasificacion"));

    public AccountRequest<List<ClanData>> ListTopClan(int count) => new($"Listing {N(count)} clans",
        mainPath.Call("ListTopClan", ("count", count)), Clans, new Refusal("E22", "error listando clanes"));

    /// <summary>
    /// Success is a code as well. "CJ" matches none of the refusals, so it gets as far as Only and
    /// becomes the answer's value.
    /// </summary>
    public AccountRequest<string> JoinClan(OnlineLink link, int clan) => new("JoinClan",
        Signed("JoinClan", link, "LoginType", ("clanCode", clan)), Only("CJ"),
        new("E20", "DATA ERROR"), new(HasClan, "User Has Clan", "txtAlreadyInClan"), new("NT", "User Has not enough tokens", TooFewTokens));

    public AccountRequest<string> KickFromClan(OnlineLink link, int member, int clan) => new("KickingUser",
        Signed("KickFromClan", link, "LoginType", ("userTokick", member), ("clan", clan)), Only("KS"),
        new("E14", "Admin Error"), new("E15", "KickError"));

    public AccountRequest<string> LeaveClan(OnlineLink link, int clan) => new("leaving Clan",
        Signed("LeaveClan", link, "LoginType", ("clan", clan)), Only("CL"),
        new("E16", "Admin Error", "txtAdminCannotLeave"), new("E17", "LeaveError"));

    public AccountRequest<UserData> OtherUserBasicData(int user) => new("OtherUseer",
        mainPath.Call("otherUserBasicData", ("userCode", user)), User, new(NoUser, $"No user {N(user)}"), new("E19", "error de login"));

    public AccountRequest<List<ClanData>> FindClan(string query) =>
        new("SearchClan", mainPath.Call("FindClan", ("query", query)), Clans, new Refusal("E11", "error buscando clanes"));

    public AccountRequest<string> CreateClan(OnlineLink link, string name, string description) => new("CreateClan",
        Signed("CreateClan", link, "loginType", ("clanName", name), ("description", description)), Only("CC"),
        new("E12", "error de tokens", TooFewTokens), new("E13", "error de datos de clan", "txtNamesRefused"));

    /// <summary>
    /// The link proves who asks; the three names are the new data. The answer is the user record
    /// from the reply, or no value if its user code is 0.
    /// </summary>
    public AccountRequest<UserData> EditBasicData(OnlineLink link, string userName, string teamName, string abb) => new("UpdateBasicData",
        Signed("EditBasicData", link, "loginType", ("userName", userName), ("teamName", teamName), ("abb", abb)), User,
        NoAccount, new("E8", "error de update", "txtNamesRefused"), BadLogin);

    public AccountRequest<List<UserData>> FindUser(string query, bool byUserName) => new("Search user",
        mainPath.Call("FindUser", ("query", query), ("user", byUserName)), Users, new Refusal("E21", "error buscando users"));

    /// <summary>The reply's user record, unless it is of no account.</summary>
    public static UserData? User(string reply) => Reply.Record<UserData>(reply) is { UserCode: not 0 } user ? user : null;

    /// <summary>
    /// A clan code of 0 becomes null, which Understand reports as a reply that makes no sense.
    /// </summary>
    static ClanData? Clan(string reply) => Reply.Record<ClanData>(reply) is { ClanCode: not 0 } clan ? clan : null;

    static List<UserData> Users(string reply) => Reply.List<UserData>(reply, "teams");

    static List<ClanData> Clans(string reply) => Reply.List<ClanData>(reply, "clans");

    /// <summary>
    /// Gives the code back as the value if it is the expected one, otherwise null. Refusal.Any
    /// can't be combined with this: it would catch the success code before the reader sees it.
    /// </summary>
    static Func<string, string?> Only(string success) => reply => Reply.Code(reply) == success ? success : null;

    /// <summary>
    /// Puts the player's four credentials before the call's own pairs. The key of the login type is
    /// a parameter because the calls spell it differently: JoinClan wants "LoginType", CreateClan
    /// "loginType".
    /// </summary>
    Call Signed(string name, OnlineLink link, string loginTypeKey, params (string, object)[] query) => mainPath.Call(name,
        [("userCode", link.userCode), ("user", link.Login.userEmail), ("Password", link.Login.ID), (loginTypeKey, link.Login.loginType),
        .. query]);
}
