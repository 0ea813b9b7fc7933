/*
 * Answers the account, classification and clan requests of the game from the tables and records in
 * the ledger. Operations binds a request's name and keys to a handler, which takes the decoded
 * request and returns either a short reply code or rows as JSON. Reads go through UserRecord and
 * ClanRecord, while writes go to Account and Clan, so a handler that changes something reads the
 * record again to show the result. The checks and the write after them are separate statements:
 * they rely on StandInServer, which answers one request at a time.
 */
using static Musette.StandIn.Envelope;

namespace Musette.StandIn;

/// <summary>Accounts, the classification and clans.</summary>
sealed class AccountService
{
    const int ClanSize = 10;
    const int FoundingPrice = 50;
    const int JoiningPrice = 10;
    const int ClassificationRows = 25;
    /// <summary>
    /// A long, because SQLite's integers come back as boxed longs: the pattern "is not NoClan"
    /// compares type as well as value, and an int constant would match no row.
    /// </summary>
    const long NoClan = -1;

    readonly Ledger ledger;

    /// <summary>
    /// Gives the existing user 2 the veteran's address, password and name, so that a person from
    /// the sign-in page finds an account with a clan. The ledger must have been seeded by then.
    /// </summary>
    public AccountService(Ledger ledger)
    {
        this.ledger = ledger;
        var veteran = Person.Veteran;
        ledger.Run("UPDATE Account SET Mail = $1, Pass = $2, UserName = $3 WHERE UserCode = 2", veteran.Email, veteran.Id, veteran.Name);
    }

    // A single user goes out bare in one reply and as a quoted list of one in the others: a client must read both.
    public Operation[] Operations =>
    [
        new("UserCheck", "Mail Pass Type", Check),
        new("RegisterTeam", "Mail Pass type userName teamName abb", Register),
        new("GetServerData", "Server", _ => Json(ledger.First(
            "SELECT 1 AS Code, 1 AS Status, 'Stand-in server: nothing is kept' AS Message, count(*) AS Total FROM Account")!)),
        new("GetServerTop10", "", _ => Quoted(new { teams = Users("Position <= 10") })),
        new("GetClanBasic", "clanCode", asked => Clan(asked.Number("clanCode")) is { } clan ? Quoted(clan) : Json("E10")),
        new("GetClanStats", "clanCode", asked =>
            Clan(asked.Number("clanCode")) is { } clan ? Quoted(new { teams = Users("Clan = $1", clan["ClanCode"]) }) : Json("E9")),
        new("OpenClan", "Clan", asked => Clan(asked.Number("Clan")) is { } clan ? Quoted(clan) : Json("E18")),
        new("ListClas", "Usercode", Classification),
        new("ListTopClan", "count", asked =>
            asked.Number("count") is > 0 and var count ? Quoted(new { clans = Clans("Position <= $1", count) }) : Json("E22")),
        new("JoinClan", "userCode user Password LoginType clanCode", asked => Json(Join(asked))),
        new("KickFromClan", "userCode user Password LoginType userTokick clan", asked => Json(Kick(asked))),
        new("LeaveClan", "userCode user Password LoginType clan", asked => Json(Leave(asked))),
        new("otherUserBasicData", "userCode", asked => asked.Number("userCode") is > 0 and var code ? Listed(code) : Json("E19")),
        new("FindClan", "query", asked => Quoted(new { clans = Holding(Clans("TRUE"), "ClanName", asked["query"]) })),
        new("CreateClan", "userCode user Password loginType clanName description", asked => Json(Found(asked))),
        new("EditBasicData", "userCode user Password loginType userName teamName abb", Edit),
        new("FindUser", "query user", FindUser),
    ];

    /// <summary>
    /// An unknown address gives NU, a wrong password or another type E3. Equals is needed because
    /// the column is an object, on which == would compare references.
    /// </summary>
    string Check(Received asked) => ledger.First("SELECT UserCode, Pass FROM Account WHERE Mail = $1", asked["Mail"]) switch
    {
        null => Json("NU"),
        var account when account["Pass"].Equals(asked["Pass"]) && asked.Number("Type") == 1 => Json(User(account["UserCode"])!),
        _ => Json("E3"),
    };

    string Register(Received asked)
    {
        if (asked["Mail"] == "" || asked["Pass"] == "" || asked.Number("type") != 1)
            return Json("E-5");
        // OR IGNORE skips a row that breaks a uniqueness rule and RETURNING then yields nothing,
        // so a refused insert and bad names both end as null, hence E-4.
        var account = !HasGoodNames(asked) ? null : ledger.First(
            "INSERT OR IGNORE INTO Account (Mail, Pass, UserName, TeamName, Abb) VALUES ($1, $2, $3, $4, $5) RETURNING UserCode",
            asked["Mail"], asked["Pass"], asked["userName"], asked["teamName"], asked["abb"]);
        return account is null ? Json("E-4") : Listed(account["UserCode"]);
    }

    string Edit(Received asked)
    {
        var code = asked.Number("userCode");
        // Comes before the identity check, so that an unknown code gives NU and a known one with
        // wrong credentials E3.
        if (User(code) is null)
            return Json("NU");
        if (Caller(asked, "loginType") is null)
            return Json("E3");
        if (!HasGoodNames(asked))
            return Json("E8");
        ledger.Run("UPDATE Account SET UserName = $2, TeamName = $3, Abb = $4 WHERE UserCode = $1",
            code, asked["userName"], asked["teamName"], asked["abb"]);
        return Listed(code);
    }

    // The rows round the player's own.
    string Classification(Received asked)
    {
        if (User(asked.Number("Usercode")) is not { } user)
            return Json("E23");
        // Half a window below the player, but at least a full one from the top. With consecutive
        // positions, position 40 gives last = 40 + 12 = 52 and rows 28 to 52; position 5 gives 25
        // and rows 1 to 25.
        var last = Math.Max(ClassificationRows, (long)user["Position"] + ClassificationRows / 2);
        return Quoted(new { teams = Users("Position <= $1", last).TakeLast(ClassificationRows) });
    }

    /// <summary>
    /// The flag picks the column to search and must be spelled exactly so: "true" gives E21. An
    /// empty query matches all rows.
    /// </summary>
    string FindUser(Received asked) => asked["user"] is "True" or "False"
        ? Quoted(new { teams = Holding(Users("TRUE"), asked["user"] == "True" ? "UserName" : "TeamName", asked["query"]) })
        : Json("E21");

    /// <summary>
    /// Checks all conditions before it writes, and their order decides which code a client sees: a
    /// member of some clan gets HC even if the clan asked for is full.
    /// </summary>
    string Join(Received asked)
    {
        if (Caller(asked, "LoginType") is not { } user || Clan(asked.Number("clanCode")) is not { } clan)
            return "E20";
        if (user["Clan"] is not NoClan)
            return "HC";
        // A clan of 9 takes one more, a clan of 10 does not. The cast must be to long, since a
        // boxed long can't be unboxed as an int.
        if ((long)clan["Members"] >= ClanSize)
            return "E20";
        if ((long)user["OnlineTokens"] < JoiningPrice)
            return "NT";
        Enter(user, clan, JoiningPrice);
        return "CJ";
    }

    string Found(Received asked)
    {
        if (Caller(asked, "loginType") is not { } user || (long)user["OnlineTokens"] < FoundingPrice)
            return "E12";
        var name = asked["clanName"];
        // Compared here and not in SQL, so that case is ignored beyond ASCII too: "CUMBRES" is
        // taken if "Cumbres" exists.
        var isTaken = Clans("TRUE").Exists(clan => name.Equals((string)clan["ClanName"], StringComparison.OrdinalIgnoreCase));
        if (user["Clan"] is not NoClan || isTaken || name.Length < 3 || asked["description"].Length < 3)
            return "E13";
        // The clan must exist before the founder can enter it. The returned row holds nothing but
        // ClanCode, which is all that Enter reads from it.
        var founded = ledger.First("INSERT INTO Clan (ClanName, Description, Admin) VALUES ($1, $2, $3) RETURNING ClanCode",
            name, asked["description"], user["UserCode"]);
        Enter(user, founded!, FoundingPrice);
        return "CC";
    }

    string Kick(Received asked)
    {
        if (Caller(asked, "LoginType") is not { } user || Clan(asked.Number("clan")) is not { } clan || !Leads(user, clan))
            return "E14";
        var member = asked.Number("userTokick");
        // A leader can't kick himself, which would leave the clan without its administrator.
        // Remove is false for somebody who isn't in this clan, and that gives E15 too.
        return !user["UserCode"].Equals(member) && Remove(member, clan) ? "KS" : "E15";
    }

    // The administrator goes last, and the clan with him.
    string Leave(Received asked)
    {
        if (Caller(asked, "LoginType") is not { } user || Clan(asked.Number("clan")) is not { } clan)
            return "E17";
        if (Leads(user, clan) && (long)clan["Members"] > 1)
            return "E16";
        // Membership is tested by the update itself: a caller who names a clan that he isn't in
        // changes no row and gets E17.
        return Remove(user["UserCode"], clan) ? "CL" : "E17";
    }

    /// <summary>
    /// Sets the clan and takes the price in one statement, so neither happens alone. It doesn't
    /// look at the balance or at an earlier clan: the caller must have done so.
    /// </summary>
    void Enter(Row user, Row clan, int price) => ledger.Run(
        "UPDATE Account SET Clan = $2, OnlineTokens = OnlineTokens - $3 WHERE UserCode = $1", user["UserCode"], clan["ClanCode"], price);

    /// <summary>
    /// True only if the user was in that clan. Tokens paid on entry are not returned.
    /// </summary>
    bool Remove(object user, Row clan) =>
        ledger.Run("UPDATE Account SET Clan = $3 WHERE UserCode = $1 AND Clan = $2", user, clan["ClanCode"], NoClan);

    /// <summary>The account that asks, if all four parts of its identity agree.</summary>
    Row? Caller(Received asked, string typeKey) => ledger.First(
        "SELECT * FROM Account WHERE UserCode = $1 AND Mail = $2 AND Pass = $3 AND $4 = 1",
        asked.Number("userCode"), asked["user"], asked["Password"], asked.Number(typeKey));

    string Listed(object code) => User(code) is { } user ? Quoted(new[] { user }) : Json("NU");

    Row? User(object code) => Users("UserCode = $1", code).FirstOrDefault();

    Row? Clan(long code) => Clans("ClanCode = $1", code).FirstOrDefault();

    /// <summary>
    /// The condition becomes part of the SQL text, so it must be a constant of this class; what a
    /// request brings goes into values as $1, $2 and so on. Classification needs the order by
    /// Position for its TakeLast.
    /// </summary>
    List<Row> Users(string condition, params object[] values) =>
        ledger.Rows($"SELECT * FROM UserRecord WHERE {condition} ORDER BY Position", values);

    List<Row> Clans(string condition, params object[] values) =>
        ledger.Rows($"SELECT * FROM ClanRecord WHERE {condition} ORDER BY Position", values);

    static bool Leads(Row user, Row clan) => clan["Admin"].Equals(user["UserCode"]);

    /// <summary>
    /// The user name must not be empty, the team name needs at least 4 characters and the
    /// abbreviation exactly 3: "Velo" with "VEL" passes, "Vel" with "VE" does not.
    /// </summary>
    static bool HasGoodNames(Received asked) => asked["userName"] != "" && asked["teamName"].Length >= 4 && asked["abb"].Length == 3;

    // Not LIKE, which tells É from é.
    static List<Row> Holding(List<Row> rows, string column, string words) =>
        rows.FindAll(row => ((string)row[column]).Contains(words, StringComparison.OrdinalIgnoreCase));
}
