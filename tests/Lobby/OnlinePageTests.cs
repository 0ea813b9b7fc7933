/*
 * Covers the way from the hub's online page through the sign-in in the browser to registration and
 * the lobby. A sign-in runs through three parties: the game opens an address, the browser answers
 * on a local port, and the test server confirms the account. Tests put a fault into one of these
 * and check the page, the notices, the log and the requests made. AwaitBrowser, Visit and WayBack
 * split the sign-in into steps, so that a test can act between them; SignIn on Game goes all the
 * way.
 */
using System.Net.Sockets;
using System.Text;
using System.Web;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Lobby;
using Musette.Game.Online;
using Musette.StandIn;

namespace Musette.Tests.Lobby;

public sealed class OnlinePageTests : OnlineTest
{
    /// <summary>
    /// Looked up at each use, so it is the account of the hub that is on show now.
    /// </summary>
    GoogleCheck Account => Game.Find<ManagerControl>().Account;

    [Theory]
    [InlineData(null)]
    [InlineData("{ \"ClientSecret\": nonsense")]
    [InlineData("""{ "Server": "http://game.example", "ClientId": "a" }""")]
    [InlineData("""{ "Server": "https://game.example", "ClientId": "a", "Authority": "http://login.example" }""")]
    [InlineData("""{ "Server": "https://game.example" }""")]
    public void Without_sound_settings_there_is_no_server(string? settings)
    {
        // The settings must be gone before the page is opened, and in the case of null they stay
        // away. The other cases are broken JSON, a server or an authority without https, and a
        // missing client id.
        File.Delete(Game.Folder["online.json"]);
        if (settings is not null)
            File.WriteAllText(Game.Folder["online.json"], settings);
        Game.ExpectErrors("online.json");
        OnlinePage().Picture("online-no-server").Start(SceneId.Hub).Press("IndexOnline");

        Assert.True(Game.Shows("No server is set up") && !CanPress("SignIn"));
        // A missing file is no error. A bad one is reported once, although the page is opened
        // twice.
        Assert.Equal(settings is null ? 0 : 1, Game.Log.Errors.Count());
        // The log may name the file but not repeat what is in it.
        Assert.DoesNotContain(Game.Log.Lines, line => line.Contains("http:", StringComparison.Ordinal) || line.Contains("nonsense"));
        Assert.Equal("-1", Game.App.Preferences.GetString("Token"));
    }

    [Fact]
    public void A_player_signs_in_visits_the_lobby_and_needs_no_browser_the_second_time()
    {
        OnlinePage();
        // Before the sign-in there is no account to play with.
        Assert.False(CanPress("Play"));
        Game.SignIn(Person.Veteran);
        Assert.Equal("Marit Lindqvist  marit@example.org", Game.Read("Status"));
        Assert.Equal(("Marit Lindqvist", "Cumbres"), (Game.Read("UserName"), Game.Read("ClanName")));
        Assert.Equal(10, Game.Find("Top10").Descendants().Count(row => row.Name.StartsWith("User", StringComparison.Ordinal)));

        Game.Press("Back").Press("IndexOnline");
        // Coming back to the page checks the account again but doesn't ask the player to sign in.
        Assert.Equal(2, Server.Named("UserCheck").Count);
        // Enter alone is enough to go on to the lobby, so Play must have the focus or be the
        // default.
        Game.Key(Key.Enter);
        Assert.Equal((SceneId.Lobby, Veteran), (Game.Scene, Game.App.Kept<OnlineLink>()!.userCode));

        Game.Key(Key.Escape);
        // Leaving the lobby drops the link to the player. The sign-in itself is kept, and the
        // button offers to continue with it.
        Assert.Null(Game.App.Kept<OnlineLink>());
        Assert.Equal("Continue as Marit Lindqvist", Game.Press("IndexOnline").Read("SignIn"));
        Game.Press("SignIn").Press("Play");
        Assert.Equal("Marit Lindqvist", Game.Read("UserName"));
        // One visit to the browser has served for both sign-ins.
        Assert.Single(Game.Device.Browsed);
    }

    [Theory]
    [InlineData(SignInFault.Refusal)]
    [InlineData(SignInFault.Issuer)]
    [InlineData(SignInFault.Audience)]
    [InlineData(SignInFault.Expired)]
    public void A_doubtful_sign_in_lets_nobody_in_and_can_be_tried_again(SignInFault fault)
    {
        Server.Spoil(fault);
        OnlinePage().SignIn(Person.Veteran);

        Assert.Equal(("INCORRECT GOOGLE", "Signing in didn't work."), (Account.statusText, Notices.Single()));
        // The game's server is not asked about an account whose sign-in was turned down.
        Assert.Empty(Server.Named("UserCheck"));
        // The fault spoils one sign-in only, so the second proves that nothing of the first stands
        // in the way.
        Assert.True(Game.SignIn(Person.Veteran).Has("Top10"));
    }

    [Fact]
    public void Only_the_answer_to_this_sign_in_ends_it()
    {
        // The browser comes back with a state that is not the one sent out. Its page stays empty
        // and the game goes on waiting.
        Server.Spoil(SignInFault.State);
        var page = AwaitBrowser();
        Assert.Empty(Visit(() => TestServer.SignIn(page.AbsoluteUri, Person.Veteran)));

        (string Request, string Status)[] strangers =
        [
            ("GET /?error=access_denied", "404"), ("GET /?code=1&state=", "404"), ("GET /favicon.ico", "404"),
            ("POST /", "411"), ("GET /", ""),
        ];
        // Each caller speaks to the local port directly. A wrong path and a missing or wrong state
        // get 404, and a POST that gives no length gets 411.
        foreach (var (request, status) in strangers)
        {
            using var caller = new TcpClient("127.0.0.1", WayBack(page).Port);
            caller.Client.Send(Encoding.ASCII.GetBytes($"{request} HTTP/1.1\r\nHost: {WayBack(page).Authority}\r\n\r\n"));
            // The last one hangs up without waiting for its answer.
            if (status == "")
                caller.Client.Close(0);
            else
                Assert.StartsWith($"HTTP/1.1 {status}", new StreamReader(caller.GetStream()).ReadLine());
        }
        // None of the callers has ended the wait, and the true answer is still accepted
        // afterwards.
        Assert.True(Game.Wait(1).Has("Cancel"));
        Assert.True(Game.Browse(page.AbsoluteUri, Person.Veteran).Has("Top10"));
    }

    [Theory]
    [InlineData("access_denied", "refused (access_denied)")]
    [InlineData("no%0ASign-in: done", "refused")]
    [InlineData("4f1c9b", "refused")]
    [InlineData("", "refused")]
    public void The_log_tells_a_refusal_by_its_code_and_repeats_nothing_else(string error, string logged)
    {
        var page = AwaitBrowser();
        // The state is the right one, so the refusal counts as the answer to this sign-in.
        var state = HttpUtility.ParseQueryString(page.Query)["state"];
        Visit(() => TestServer.Browser.GetStringAsync($"{WayBack(page)}?error={error}&state={state}"));
        // The button to copy the address goes away when the wait is over, and by then the log has
        // its line.
        Game.Await(() => !Game.Has("CopyAddress"));
        // Only a known code is repeated in brackets. A text with an encoded line break, another
        // unknown one or an empty one leaves the bare word, and a single line must have been
        // written.
        Assert.Equal($"Sign-in: {logged}", Assert.Single(Game.Log.Lines, line => line.StartsWith("Sign-in: ", StringComparison.Ordinal)));
    }

    [Fact]
    public void A_wrong_client_secret_is_told_from_a_refusal()
    {
        // The settings are replaced before the page is opened, as they have to be in place when
        // the sign-in begins.
        File.WriteAllText(Game.Folder["online.json"], Server.Settings.Replace(Server.ClientSecret, "mistyped"));
        OnlinePage().SignIn(Person.Veteran);
        // This is the standard OAuth code for a client that could not prove itself, which tells a
        // wrong setup from a player who said no.
        Assert.Contains("Sign-in: refused (invalid_client)", Game.Log.Lines);
    }

    [Fact]
    public void A_server_that_gave_no_word_can_be_asked_again()
    {
        Game.ExpectErrors("GetServerData");
        Server.Spoil("GetServerData", Spoiling.Error);
        OnlinePage().SignIn(Person.Veteran).Picture("online-no-word");
        // The player is signed in, but without the server's status there is no way into the lobby.
        Assert.False(CanPress("Play"));
        Game.Press("Retry");
        Assert.True(CanPress("Play") && !Game.Has("Retry"));
    }

    [Fact]
    public void A_server_that_refused_is_not_said_to_be_silent()
    {
        // A refusal by code and a status of 3 are both answers, so the page must speak of a
        // refusal and not of silence.
        foreach (var reply in new[] { Spoiling.Code("E1"), Json(new { Status = 3 }) })
        {
            Server.Spoil("GetServerData", reply);
            Game.StartCareer().Press("IndexOnline").Picture("online-refused");
            Assert.True(Game.Shows("The server refused that.") && !Game.Shows("No word from the server"));
            // The next request is not spoiled, so Retry succeeds and goes away.
            Assert.False(Game.Press("Retry").Has("Retry"));
        }
    }

    [Fact]
    public void A_provider_out_of_order_fails_the_sign_in()
    {
        // The provider's description of itself is fetched first. Without it there is no address to
        // open, so the browser stays closed and the button can be pressed again.
        Server.Spoil("openid-configuration", Spoiling.Error);
        OnlinePage().Press("SignIn").Await(() => Notices.Count > 0);
        Assert.True(CanPress("SignIn") && Game.Device.Browsed.Count == 0);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void The_wait_for_the_browser_ends_when_cancelled_or_after_three_minutes_and_closes_its_port(bool cancels)
    {
        // After 170 seconds the page still waits. Ten more make the 180 at which it gives up.
        OnlinePage().Press("SignIn").Await(() => Game.Has("Cancel")).Wait(170, 10);
        Assert.True(Game.Has("Cancel"));
        (cancels ? Game.Press("Cancel") : Game.Wait(10, 10)).Await(() => !IsListening());

        // A player who cancels knows why the wait ended and gets no notice. One whose time ran out
        // gets one.
        Assert.Equal(("The sign-in was not completed", cancels ? 0 : 1), (Game.Read("Status"), Notices.Count));
        Assert.True(CanPress("SignIn"));
    }

    [Fact]
    public void Without_a_browser_the_address_can_be_copied()
    {
        // With no browser to open, the page shows the address, and the copy in the clipboard must
        // lead through the whole sign-in.
        Game.Device.HasBrowser = false;
        OnlinePage().Press("SignIn").Await(() => Game.Has("Address")).Picture("online-no-browser").Press("CopyAddress");
        Assert.True(Game.Browse(Game.Device.Clipboard, Person.Veteran).Has("Top10"));
    }

    [Fact]
    public void A_newcomer_registers_once_both_names_are_good_whatever_went_wrong_before()
    {
        // Goes from wrong entries through failed requests to a registration that works, all on the
        // same page.
        OnlinePage().ExpectErrors("Regist").SignIn(Person.Newcomer);
        Assert.Equal("Manager Inés Arrieta", Game.Read("RegisterUser"));
        // One field is wrong at a time: here the team with a good abbreviation, below the
        // abbreviation with a good team.
        Assert.False(Game.Type("TeamName", "abc").Type("Abbreviation", "lGt").Find("Register").IsEnabled);
        Assert.False(Game.Type("TeamName", "le GRAND tour! ").Type("Abbreviation", "AB-").Find("Register").IsEnabled);
        // The abbreviation is put right, and then leaving is begun and called off. The entries
        // must survive that, as they are not typed again.
        Game.Picture("online-register-wrong").Type("Abbreviation", "lGt").Press("Back").Press("Cancel");

        foreach (var spoiling in new[] { Spoiling.Code("E-4"), Spoiling.Empty, Spoiling.Error })
        {
            Server.Spoil("RegisterTeam", spoiling);
            Game.Press("Register");
            Assert.Single(Notices);
            // Waits until the notice has gone, so that the next round counts only its own.
            Game.Wait(7, 7).Settle();
        }
        // Clicked without settling: the button must be gone while the request is still out, or a
        // second press could register the team twice.
        Game.Click(Game.Find("Register"));
        Assert.False(Game.Has("Register"));
        // "le GRAND tour! " is registered as "Le Grand Tour", without the mark and the space at
        // its end.
        Assert.Equal(("Le Grand Tour (lGt)", "NO CLAN"), (Game.Settle().Read("Team"), Game.Read("ClanName")));
    }

    [Theory, InlineData(0), InlineData(1), InlineData(2)]
    public void A_registration_without_an_answer_may_have_worked_all_the_same(int lostChecks)
    {
        OnlinePage().ExpectErrors("Regist").ExpectErrors("UserCheck").SignIn(Person.Newcomer);
        // The server registers the team but drops the connection. Only a later check of the
        // account can tell the page that it worked.
        Server.Spoil("RegisterTeam", Spoiling.HangUp);
        Server.Spoil("UserCheck", Spoiling.Error, times: lostChecks);
        Game.Type("TeamName", "Los Montes").Type("Abbreviation", "LMO");
        // Each lost check costs one press and leaves one notice. With two of them, the third press
        // gets through to the record.
        for (var lost = 0; lost < lostChecks; lost++)
        {
            Game.Press("Register");
            Assert.Equal(["No usable answer from the server. Try again later."], Notices);
        }
        Game.App.Kept<Notices>()?.Destroy();
        Game.Press("Register");

        Assert.Equal(("Los Montes (LMO)", 0), (Game.Read("Team"), Notices.Count));
        // Every press sends the registration again: with two lost checks that makes three. The
        // refusal of a repeated one must not hide that the first succeeded.
        Assert.Equal(1 + lostChecks, Server.Named("RegisterTeam").Count);
    }

    [Fact]
    public void The_lamp_the_message_and_play_follow_the_status()
    {
        OnlinePage().ExpectErrors("GetServerData").SignIn(Person.Veteran);
        (Spoiling Reply, string? Lamp, string Message, bool CanPlay)[] cases =
        [
            (Json(new { Status = 0, Message = "Closed" }), "Lamp0", "Closed", false),
            (Json(new { Status = 2, Message = "Busy" }), "Lamp2", "Busy", true),
            (Spoiling.Error, "Lamp2", "Busy", true),
            (Json(new { Status = -1, Message = "Odd" }), null, "Busy", true),
        ];
        // The cases build on each other. The error keeps the lamp and message of the case before
        // it, and a status of -1 puts the lamp out but leaves "Busy" instead of showing "Odd".
        foreach (var (reply, lamp, message, canPlay) in cases)
        {
            Server.Spoil("GetServerData", reply);
            Game.Press("IndexOnline");
            // Finding two lamps at once would throw here, so this also proves that at most one is
            // lit.
            var lit = Game.All<Widget>().SingleOrDefault(widget => widget.Name.StartsWith("Lamp", StringComparison.Ordinal));
            Assert.Equal((lamp, message, canPlay), (lit?.Name, Game.Read("ServerMessage"), CanPress("Play")));
        }
    }

    [Fact]
    public void A_failed_check_or_top_ten_leaves_the_last_good_one()
    {
        Server.Spoil("UserCheck", Spoiling.Code("E3"));
        OnlinePage().ExpectErrors("UserCheck").ExpectErrors("top 10").SignIn(Person.Veteran);
        Assert.Single(Notices);
        // The second press gets a good answer, and the top ten read here is what the failures
        // below must leave in place.
        var top10 = Game.Press("SignIn").Read("Top10");

        Server.Spoil("GetServerTop10", Spoiling.Body("E6"));
        // Of the three visits below, the first gets a good check, the second an empty reply and
        // the third a record with the code 0.
        Server.Spoil("UserCheck", Spoiling.Empty, after: 1);
        Server.Spoil("UserCheck", Json(new { UserCode = 0 }), after: 2);
        for (var visit = 0; visit < 3; visit++)
            Assert.Equal((top10, "Marit Lindqvist"), (Game.Press("IndexOnline").Read("Top10"), Game.Read("UserName")));
        // Fewer requests than visits: coming back to the page doesn't always ask for the list.
        Assert.Equal(2, Server.Named("GetServerTop10").Count);
    }

    [Fact]
    public void A_top_ten_that_was_not_waited_for_is_asked_for_again_though_the_account_check_fails()
    {
        var release = new TaskCompletionSource();
        // The list is held back so that the page can be left before it comes.
        Server.Spoil("GetServerTop10", Spoiling.Until(release.Task));
        var page = AwaitBrowser();
        // Visit does only the browser's part, so the game stands still until Await lets it go on.
        Visit(() => TestServer.SignIn(page.AbsoluteUri, Person.Veteran));
        Game.Await(() => Server.Named("GetServerTop10").Count > 0).Click(Game.Find("Back")).ExpectErrors("UserCheck");
        release.SetResult();

        Server.Spoil("UserCheck", Spoiling.Error);
        // The first list arrived after the page was left and was not used. It must be asked for
        // again even though the check of the account fails this time.
        Assert.Contains("Points 1 ", Game.Settle().Press("IndexOnline").Read("Top10"));
    }

    [Fact]
    public void A_silent_server_does_not_follow_the_player_into_the_career()
    {
        Server.Spoil("GetServerData", Spoiling.Silence);
        Game.StartCareer().Click(Game.Find("IndexOnline")).Await(() => Server.Requests.Count > 0).Picture("online-waiting");
        // The page is left first and the limit cut afterwards, so the request fails when the
        // player is already at home.
        Game.Click(Game.Find("Back")).App.Web.Timeout = TimeSpan.Zero;

        Assert.Equal(Window.Home, Game.Settle().Find<ManagerControl>().currentWindow);
        Assert.Empty(Notices);
    }

    [Theory, InlineData(true), InlineData(false)]
    public void A_sign_in_that_fails_after_the_page_was_left_says_nothing_on_the_home(bool inBrowser)
    {
        // Covers two moments of leaving: with the browser still open, and with the sign-in done
        // but the check of the account unanswered.
        Server.Spoil("UserCheck", Spoiling.Silence);
        var page = AwaitBrowser();
        if (!inBrowser)
        {
            Visit(() => TestServer.SignIn(page.AbsoluteUri, Person.Veteran));
            Game.Await(() => Server.Named("UserCheck").Count > 0);
        }
        var patience = Game.App.Web.Timeout;
        // Back comes before the change of the limit, so the failure falls after the page was left.
        Game.Click(Game.Find("Back")).ExpectErrors("UserCheck").App.Web.Timeout = TimeSpan.Zero;
        // Without a person the sign-in is refused in the browser, which ends the wait from that
        // side.
        if (inBrowser)
            Visit(() => TestServer.SignIn(page.AbsoluteUri, person: null));

        // The account must have finished failing before the notices are counted, or there would be
        // none simply because it is too early.
        Game.Await(() => !Account.IsBusy);
        Assert.Empty(Notices);
        // The next visit needs the old limit, as its requests would otherwise time out at once.
        Game.App.Web.Timeout = patience;
        Assert.True(Game.Press("IndexOnline").Find("SignIn").IsEnabled);
    }

    [Fact]
    public void Signing_out_keeps_the_record_until_another_account_signs_in()
    {
        OnlinePage().SignIn(Person.Veteran);
        Account.SignOut();
        // Signing out changes the status but leaves the last record on show.
        Assert.Equal(("Logout Done", "Marit Lindqvist"), (Game.Read("Status"), Game.Read("UserName")));

        // The check of the new account fails, so there is no record to put in the old one's place.
        // It must be cleared all the same, or the friend would play as the veteran.
        Server.Spoil("UserCheck", Spoiling.Code("E3"));
        Account.SignInServerAuth();
        // The last address is taken, because the first belongs to the sign-in before.
        Game.Await(() => Game.Has("Cancel")).Browse(Game.Device.Browsed[^1].AbsoluteUri, Person.Friend);
        Assert.True(Account.userData is null && !CanPress("Play"));
    }

    [Fact]
    public void The_debug_operations_only_report_and_print_no_secret()
    {
        // Runs an operation that needs no browser, waits until the account is idle and gives the
        // status it left.
        string After(Action operation)
        {
            operation();
            return Game.Await(() => !Account.IsBusy).Read("Status");
        }
        // The same for an operation that opens the browser. Without a person the sign-in is
        // refused there.
        string InBrowser(Action operation, Person? person)
        {
            operation();
            return Game.Await(() => Game.Has("Cancel")).Browse(Game.Device.Browsed[^1].AbsoluteUri, person).Read("Status");
        }
        OnlinePage();

        // The operations run from left to right and each status is read before the next one
        // replaces it, so the order of the calls is part of the test.
        Assert.Equal(
            ["Google Login Failed", "UserID: (none)", "GrantedScopes: None"],
            [After(Account.SignInSilent), After(Account.UserID), After(Account.GrantedScopes)]);
        Assert.Equal("Google Login Success> Tom Okafor", InBrowser(Account.SignInNormal, Person.Friend));
        // Tokens and ids are told only as held or not. Name and address may be shown.
        Assert.Equal(
            ["Google Login Success> Tom Okafor", "UserID: (held)", "UserToken: (held)", "AccessToken: (held)", "RefreshToken: (none)",
                "UserEmail: tom@example.org", "GrantedScopes: 3 openid email profile"],
            [After(Account.SignInSilent), After(Account.UserID), After(Account.UserToken), After(Account.AccessToken),
                After(Account.RefreshToken), After(Account.UserEmail), After(Account.GrantedScopes)]);
        Assert.Equal(
            ["UserName: Tom Okafor", "PhotoUrl:", "ServerAuthCode: (none)"],
            [After(Account.UserName), After(Account.PhotoUrl).TrimEnd(), After(Account.ServerAuthCode)]);
        Assert.Equal("Google Login Drive Failed", InBrowser(Account.SignInDrive, null));
        Assert.Equal("Google Login Drive Success> Tom Okafor", InBrowser(Account.SignInDriveNoServer, Person.Friend));
        // The grant for the drive is added to the account by the sign-in just before.
        Assert.Contains("drive.photos.readonly", After(Account.GrantedScopes));
        Assert.DoesNotContain(After(() => Account.ChangeLogging(true)), Game.Log.Lines);
        // None of these operations makes the game's server check the account.
        Assert.Empty(Server.Named("UserCheck"));
    }

    /// <summary>
    /// Starts a sign-in and stops as soon as the address has been opened, with the answer still to
    /// be given.
    /// </summary>
    Uri AwaitBrowser() => OnlinePage().Press("SignIn").Await(() => Game.Device.Browsed.Count > 0).Device.Browsed[0];

    /// <summary>
    /// Runs off the test's thread and blocks until it is done. No frame of the game runs meanwhile,
    /// so the game notices the answer only when the test lets it go on.
    /// </summary>
    static string Visit(Func<Task<string>> way) => Task.Run(way).Result;

    /// <summary>
    /// The address for the browser carries the local one to return to, and with it the port the
    /// game listens on.
    /// </summary>
    static Uri WayBack(Uri page) => new(HttpUtility.ParseQueryString(page.Query)["redirect_uri"]!);

    /// <summary>
    /// Tries to connect to the port of the first sign-in. A refused connection throws, which means
    /// that the port has been closed.
    /// </summary>
    bool IsListening()
    {
        try
        {
            using var caller = new TcpClient("127.0.0.1", WayBack(Game.Device.Browsed[0]).Port);
            return true;
        }
        catch (SocketException)
        {
            return false;
        }
    }
}
