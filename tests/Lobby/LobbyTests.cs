/*
 * Plays the lobby against a test server that keeps its state: clans, the classification, searches
 * and edits of the profile. Most steps press and type through Game, then compare what is shown
 * with the requests that Server recorded. Where the order of answers matters, a reply is held back
 * by a TaskCompletionSource until the test has looked at the moment in between. Other tests
 * replace a reply with a record made for the case.
 */
using Musette.Game.Common;
using Musette.Game.Lobby;
using Musette.Game.Online;
using Musette.StandIn;

namespace Musette.Tests.Lobby;

public sealed class LobbyTests : OnlineTest
{
    /// <summary>
    /// Two games talk to one server, so what one player does reaches the other. Each has to load
    /// the lobby again to see it.
    /// </summary>
    [Fact]
    public void One_player_founds_a_clan_and_a_second_finds_it_joins_and_is_removed()
    {
        // Brings a new player from the start of a career to the clan tab. The abbreviation is the
        // first three letters of the team, so "Okafor Racing" gives "Oka".
        static TestGame Register(TestGame game, Person person, string team) => game.StartCareer().Press("IndexOnline").SignIn(person)
            .Type("TeamName", team).Type("Abbreviation", team[..3]).Key(Key.Enter).Press("Play").Press("Tabs/Clan");

        Register(Game, Person.Newcomer, "Río Alto").Press("Create").Type("ClanNameInput", "la Vía");
        Game.Type("DescriptionInput", "Up  and away!").Key(Key.Enter);
        Assert.Equal(("la Vía", "10"), (Game.Read("MyClanName"), Game.Read("OnlineTokens")));
        Assert.True(Game.Shows("Up  and away"));

        using var second = Register(Server.Serve(new()), Person.Friend, "Okafor Racing");
        second.Press("FindClan").Type("Query", "vía").Key(Key.Enter);
        // A part of the name is enough to find the clan, and the founder is its one member of ten.
        Assert.Equal("la Vía 1/10 0", second.Read("Clan26"));
        second.Press("Clan26").Press("Join");
        Assert.Equal(("la Vía", false), (second.Read("MyClanName"), second.Has("Query")));
        // The second player sees the founder's card but may not remove anybody.
        Assert.False(second.Press("User81").Has("Kick"));

        Game.Start(SceneId.Lobby).Press("Tabs/Clan").Press("User82").Press("Kick").Press("Confirm");
        Assert.False(Game.Has("User82") || Game.Has("UserCard"));
        Assert.Equal("NO CLAN", second.Start(SceneId.Lobby).Read("ClanName"));

        Game.Press("Leave").Press("Confirm");
        // Founding left 10 tokens, too few for another clan, so Create stays locked while joining
        // one is open again.
        Assert.True(CanPress("FindClan") && !CanPress("Create"));
    }

    [Fact]
    public void Only_the_server_limits_how_long_a_name_or_a_description_is()
    {
        // The name has 191 characters. The description has 50 words of six letters and 49 spaces,
        // 349 in all.
        var (name, description) = ("N" + new string('a', 190), string.Join(' ', Enumerable.Repeat("uphill", 50)));
        RegisterNewcomer();
        AsNewcomer().Press("Edit").Type("TeamNameInput", name).Press("Confirm");
        Game.Press("Tabs/Clan").Press("Create").Type("ClanNameInput", name).Type("DescriptionInput", description);
        Assert.Equal(name, Game.Key(Key.Enter).Picture("lobby-longest-names").Read("MyClanName"));
        // The description closes the query, so comparing the end proves that nothing was cut off
        // before sending.
        Assert.EndsWith(Uri.EscapeDataString(description), Server.Named("CreateClan")[0].Query);
        Assert.Contains(name, Game.Press("Tabs/Profile").Picture("lobby-longest-profile").Read("Team"));
    }

    /// <summary>
    /// The lobby is entered directly, without signing in. It has to give up before it asks the
    /// server anything.
    /// </summary>
    [Fact]
    public void Without_an_identity_the_lobby_returns_to_the_hub()
    {
        Game.StartCareer().App.GoTo(SceneId.Lobby);
        Assert.Equal(SceneId.Hub, Game.Settle().Press("IndexSquad").Scene);
        Assert.Empty(Server.Requests);
    }

    [Fact]
    public void The_clean_logins_handlers_load_their_scenes()
    {
        var clean = Game.StartCareer().App.Keep(new LoginClean());
        // Runs a handler and then one frame, since the new scene is in place only after that.
        SceneId After(Action handler)
        {
            handler();
            Game.App.Frame(0);
            return Game.Scene;
        }
        Assert.Equal(
            [SceneId.Careers, SceneId.Hub, SceneId.StartUp], [After(clean.GoogleScene), After(clean.FBScene), After(clean.MenuScene)]);
    }

    [Fact]
    public void The_classification_opens_on_the_players_own_line()
    {
        var own = AsNewcomer().Press("Classification").Find("User81");
        // Asks what lies at the middle of the player's own line. Were the list not scrolled there,
        // the point would hit something else, though the line itself exists.
        Assert.Contains(own, Game.App.Root.At(own.Bounds.Middle)!.SelfAndAncestors());
    }

    [Fact]
    public void The_total_appears_when_it_arrives()
    {
        var release = new TaskCompletionSource();
        // The answer is held until release is set, so the page can be seen with the profile there
        // and the total still missing.
        Server.Spoil("GetServerData", Spoiling.Until(release.Task));
        Game.LoadLobby(Person.Veteran, Veteran).Await(() => Game.Has("Position"));
        Assert.False(Game.Has("TotalPlayers"));
        release.SetResult();
        Assert.Equal("/80", Game.Settle().Read("TotalPlayers"));
    }

    [Fact]
    public void An_edit_is_checked_sent_once_and_shown_everywhere()
    {
        AsVeteran().Press("Edit");
        Assert.True(CanPress("Confirm"));
        Assert.False(Game.Type("UserNameInput", "m.l.").Find("Confirm").IsEnabled);
        // After two presses of Escape and one of Stay the edit is still open, as the typing that
        // follows needs its fields.
        Game.Key(Key.Escape).Key(Key.Escape).Press("Stay").Type("UserNameInput", "ma li").Type("TeamNameInput", "north wind");
        // Clicked without settling, so that the next line sees the button while the request is on
        // its way. It must be locked by then, or a second press would send the edit twice.
        Game.Type("AbbInput", "nWi").Click(Game.Find("Confirm"));
        Assert.False(CanPress("Confirm"));

        // The first two names come back with capitals, "ma li" as "Ma Li", while the abbreviation
        // keeps its letters as typed.
        Assert.Equal(("Ma Li", "North Wind (nWi)"), (Game.Settle().Read("UserName"), Game.Read("Team")));
        Assert.Contains("North Wind", Game.Press("Tabs/Clan").Read("Members/User2"));
        // The new team name is in the members' list although the lists were asked for only once,
        // so the lobby changed it in the list it had.
        Assert.Equal((1, 1), (Server.Named("GetClanStats").Count, Server.Named("ListTopClan").Count));
    }

    [Theory]
    [InlineData("KickFromClan", "Tabs/Clan User35 Kick")]
    [InlineData("EditBasicData", "Edit")]
    public void What_is_on_its_way_to_the_server_cannot_be_cancelled(string request, string way)
    {
        var release = new TaskCompletionSource();
        Server.Spoil(request, Spoiling.Until(release.Task));
        AsVeteran();
        foreach (var step in way.Split(' '))
            Game.Press(step);
        // Waits until the server has the request. From here on, until release is set, it can no
        // longer be taken back.
        Game.Click(Game.Find("Confirm")).Await(() => Server.Named(request).Count == 1);

        // The key goes straight to the input, followed by a single frame, because the answer is
        // still held and the popup must outlast the key.
        Game.App.Input.Press(new(Key.Escape));
        Game.App.Frame(1);
        Assert.True(!CanPress("Cancel") && !CanPress("ClosePopup") && Game.Has("Confirm"));
        release.SetResult();
        // With the answer there, the popup closes by itself and the kicked member is gone.
        Assert.False(Game.Settle().Has("Confirm") || Game.Has("User35"));
    }

    [Fact]
    public void Players_are_found_by_their_own_name_or_their_teams()
    {
        // The registered newcomer is the one whom the search by team has to find.
        RegisterNewcomer();
        AsVeteran().Press("FindPlayer").Type("Query", "los mon!").Key(Key.Enter);
        Assert.True(Game.Has("NoResults"));
        Game.Press("Among/Team").Press("Send").Press("User81");

        // The "!" is left out of the query. The same words are sent both times, and only the flag
        // tells a search by player from one by team.
        Assert.Equal(["query=los%20mon&user=True", "query=los%20mon&user=False"], Server.Named("FindUser").Select(asked => asked.Query));
        Assert.Equal(("Los Montes (LMO)", false), (Game.Read("Team"), Game.Has("Kick")));
    }

    [Fact]
    public void The_classification_shows_places_as_sent_and_only_the_newest_press_opens_a_card()
    {
        // Two players share place 42, and the list starts at 41. Places counted from the rows
        // would come out differently.
        Server.Spoil("ListClas", Json(new { teams = new[] { User(7, 41), User(Veteran, 42), User(9, 42) } }));
        AsVeteran().Press("Classification").Press("User2");
        Assert.Equal("41 User 7 0", Game.Read("User7"));
        // A press on the player's own line asks the server for nothing.
        Assert.Empty(Server.Named("otherUserBasicData"));

        var release = new TaskCompletionSource();
        Server.Spoil("otherUserBasicData", Spoiling.Until(release.Task));
        // The first request for a card is held and the second answered at once, so the answers
        // arrive in reverse order.
        Server.Spoil("otherUserBasicData", Json(User(9, position: 0)), after: 1);
        // The first request must be at the server before the second is made, or the two replies
        // would be swapped.
        Game.Click(Game.Find("User7")).Await(() => Server.Named("otherUserBasicData").Count == 1);
        Game.Click(Game.Find("User9")).Await(() => Game.Has("UserCard"));
        release.SetResult();

        // The answer for User7 has arrived by now, but it is out of date and may not open a second
        // card or replace the first.
        Assert.Single(Game.Settle().All<Popup>(), popup => popup.Name == "UserCard");
        // A place of 0 means that there is none, so the card leaves it out.
        Assert.Equal(("User 9", false), (Game.Read("UserName"), Game.Has("UserCard/Position")));
    }

    [Fact]
    public void A_full_clan_cannot_be_joined_and_a_member_is_offered_none()
    {
        Assert.False(AsNewcomer().Press("Tabs/Clan").Press("Clan1").Find("Join").IsEnabled);
        Assert.Equal(25, Game.Find("TopClans").Descendants().Count(row => row.Name.StartsWith("Clan", StringComparison.Ordinal)));
        Assert.True(Game.Press("User26").Has("UserCard"));

        // A member of a clan gets no Join at all, whereas a full clan shows one that is disabled.
        Assert.False(AsVeteran().Press("Tabs/Clan").Press("Clan3").Has("Join"));
    }

    [Fact]
    public void Founding_follows_the_tokens_both_ways()
    {
        // The limit lies between 49 and 50 tokens. The reply to the edit brings the fiftieth, and
        // Create must open without the lobby being loaded again.
        Server.Spoil("UserCheck", Json(User(Newcomer, 1) with { OnlineTokens = 49 }));
        Server.Spoil("EditBasicData", Json(User(Newcomer, 1) with { OnlineTokens = 50 }));
        Assert.False(AsNewcomer().Press("Tabs/Clan").Picture("lobby-few-tokens").Find("Create").IsEnabled);

        Game.Press("Tabs/Profile").Press("Edit").Type("TeamNameInput", "Team").Type("AbbInput", "TEA").Press("Confirm");
        Game.Press("Tabs/Clan").Press("Create").Type("ClanNameInput", "ab").Type("DescriptionInput", "abc");
        // A clan's name of two letters is too short and one of three will do, with the same
        // description.
        Assert.False(CanPress("Confirm"));
        Assert.True(Game.Type("ClanNameInput", "abc").Find("Confirm").IsEnabled);
    }

    [Fact]
    public void A_clan_can_be_found_and_joined_by_the_keyboard()
    {
        // Looks at the focus before each press, so a widget that already has it is taken at once.
        // After 12 presses it gives up without a word, and the test fails at a later step.
        void TabTo(Func<Widget, bool> wanted)
        {
            for (var presses = 0; presses < 12 && !(Game.App.Input.Focused is { } focused && wanted(focused)); presses++)
                Game.Key(Key.Tab);
        }
        AsNewcomer().Key(Key.Tab).Key(Key.Right);
        TabTo(widget => widget.Name == "FindClan");
        // The text goes to whatever has the focus, so opening the search must have put it in the
        // query field.
        Game.Key(Key.Enter).App.Input.Type("cumb");
        Game.Key(Key.Enter);
        // Rows are named after the clan they show, so the parent tells that the focus is in the
        // results.
        TabTo(widget => widget.Parent?.Name == "Results");
        Game.Key(Key.Down).Key(Key.Enter);
        TabTo(widget => widget.Name == "Join");

        Assert.Equal("Cumbres", Game.Key(Key.Enter).Read("MyClanName"));
    }

    /// <summary>
    /// A clan of -1 marks a player without one.
    /// </summary>
    static UserData User(int code, int position) => new() { UserCode = code, UserName = $"User {code}", Position = position, Clan = -1 };
}
