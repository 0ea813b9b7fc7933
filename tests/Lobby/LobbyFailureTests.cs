/*
 * Spoils one kind of request at a time and checks what the lobby shows and still lets the player
 * do. The ways are written as words that Play turns into presses and typing. A test first brings
 * the lobby to the point before the request, then spoils it with Server.Spoil and only then sends
 * it, so that the earlier steps get their normal answers. The first test goes through failures
 * that must leave everything usable; the later ones cover requests that were carried out though
 * their answer was lost.
 */
using Musette.StandIn;

namespace Musette.Tests.Lobby;

/// <summary>Each request of the lobby is refused, answered with nonsense or an error, or not at all.</summary>
public sealed class LobbyFailureTests : OnlineTest
{
    /// <param name="way">What is pressed, or typed as field=text; the last press sends the request. None: the lobby does by itself.</param>
    /// <param name="then">What is pressed afterwards; none of it may be locked.</param>
    /// <param name="absent">What may not be on show in the end.</param>
    [Theory]
    [InlineData("UserCheck", "E3", Veteran, "", "Retry Edit", "Retry")]
    [InlineData("GetServerData", "E1", Veteran, "", "Edit", "TotalPlayers")]
    [InlineData("GetClanStats", "E9", Veteran, "", "Tabs/Clan", "User35")]
    [InlineData("GetClanBasic", "E10", Veteran, "", "Tabs/Clan User35", "Kick")]
    [InlineData("ListTopClan", "E22", Veteran, "", "Tabs/Clan", "Clan1")]
    [InlineData("ListClas", "E23", Veteran, "Classification", "", "User2")]
    [InlineData("otherUserBasicData", "NU", Veteran, "Tabs/Clan Clan1 User26", "", "UserCard")]
    [InlineData("FindUser", "E21", Veteran, "FindPlayer Send Send", "Among/Team", "User2")]
    [InlineData("EditBasicData", "E8", Veteran, "Edit UserNameInput=Wrong Confirm", "FindPlayer", "Wrong")]
    [InlineData("KickFromClan", "E15", Veteran, "Tabs/Clan User35 Kick Confirm", "User35 Kick Cancel", "Confirm")]
    [InlineData("LeaveClan", "E16", Veteran, "Tabs/Clan Leave Confirm", "Leave", "FindClan")]
    [InlineData("OpenClan", "E18", Newcomer, "Tabs/Clan Clan3", "FindClan", "ClanCard")]
    [InlineData("FindClan", "E11", Newcomer, "Tabs/Clan FindClan Send", "Send", "Waiting")]
    [InlineData("JoinClan", "NT", Newcomer, "Tabs/Clan Clan3 Join", "Join Leave Confirm", "MyClanName")]
    [InlineData("CreateClan", "E13", Newcomer, "Tabs/Clan Create ClanNameInput=Echelon DescriptionInput=Taken Confirm", "Confirm", "Leave")]
    public void The_player_is_told_nothing_stays_locked_and_nothing_wrong_shows(
        string request, string code, int player, string way, string then, string absent)
    {
        RegisterNewcomer();
        Game.ExpectErrors($"Error en {request}");
        // An empty way gives no steps at all instead of one empty step. That is the case in which
        // entering the lobby sends the request.
        var steps = way.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        var refusal = Spoiling.Code(code);
        // The refusal, JSON of the wrong shape, a server error and no answer at all are tried in
        // turn, and the lobby is entered anew for each.
        foreach (var spoiling in new[] { refusal, Spoiling.Body("[1, 2]"), Spoiling.Error, Spoiling.Silence })
        {
            void Enter() => Game.LoadLobby(player == Veteran ? Person.Veteran : Person.Newcomer, player);
            if (steps.Length > 0)
            {
                Enter();
                // All but the last step are played before the spoiling is set. With "FindPlayer
                // Send Send" the first search succeeds and the second one fails.
                Play(steps[..^1]);
            }
            // A notice left from the steps before would be counted by the check for a single one
            // below.
            Game.App.Kept<Notices>()?.Destroy();
            // The server keeps the requests of earlier rounds, so the wait below looks for one
            // more than this and not for the first.
            var before = Server.Named(request).Count;
            Server.Spoil(request, spoiling);
            if (steps.Length > 0)
                Game.Wait(0.5f).Click(Game.Find(steps[^1]));
            else
                Enter();
            // The request must have reached the server before the time limit is cut short, or the
            // silence would not be what is tested.
            Game.Await(() => Server.Named(request).Count > before);
            if (spoiling == Spoiling.Silence)
                RunOutOfPatience();

            Game.Settle();
            Assert.Single(Notices);
            // A refusal is an answer, so it may not be reported as the server's silence. The other
            // three spoilings are not held to this.
            Assert.False(spoiling == refusal && Game.Shows("No word from the server"));
            Game.App.Kept<Notices>()!.Destroy();
            // With the notice out of the way, the steps that follow show that no button stayed
            // locked.
            Play(then.Split(' ', StringSplitOptions.RemoveEmptyEntries));
            Assert.False(Game.Has(absent));
        }
    }

    /// <param name="open">What can be pressed in the end, since nothing lies over it.</param>
    [Theory]
    [InlineData("CreateClan", Newcomer, "Tabs/Clan Create ClanNameInput=Bidon DescriptionInput=Ours Confirm", "Leave", "FindClan")]
    [InlineData("JoinClan", Newcomer, "Tabs/Clan FindClan Send Clan3 Join", "Leave", "FindClan")]
    [InlineData("LeaveClan", Veteran, "Tabs/Clan User35 Kick Confirm User59 Kick Confirm Leave Confirm", "FindClan", "Leave")]
    [InlineData("KickFromClan", Veteran, "Tabs/Clan User35 Kick Confirm", "Leave", "User35")]
    [InlineData("EditBasicData", Veteran, "Edit UserNameInput=Renamed Confirm", "Edit", "Marit Lindqvist")]
    public void What_the_server_did_without_an_answer_is_asked_once_and_shows(
        string request, int player, string way, string open, string gone)
    {
        // The server does what it is asked and then drops the connection. The lobby has to find
        // out by itself that it worked.
        Server.Spoil(request, Spoiling.HangUp);
        (player == Veteran ? AsVeteran() : AsNewcomer()).ExpectErrors($"Error en {request}");
        Play(way.Split(' '));
        Assert.False(Game.Has(gone));
        Game.Press(open);
        // One request in all means that the lobby did not simply send it again. The members kicked
        // before leaving are requests of another name and don't count here.
        Assert.Single(Server.Named(request));
    }

    /// <param name="last">What sends the request, and then sends it again.</param>
    [Theory]
    [InlineData("CreateClan", Newcomer, "Tabs/Clan Create ClanNameInput=Bidon DescriptionInput=Ours", "Confirm", "Leave", "FindClan")]
    [InlineData("JoinClan", Newcomer, "Tabs/Clan FindClan Send Clan3", "Join", "Leave", "FindClan")]
    [InlineData("LeaveClan", Veteran, "Tabs/Clan User35 Kick Confirm User59 Kick Confirm", "Leave Confirm", "FindClan", "Leave")]
    [InlineData("KickFromClan", Veteran, "Tabs/Clan", "User35 Kick Confirm", "Leave", "User35")]
    public void After_a_longer_outage_the_record_decides_and_not_the_refusal_of_another_try(
        string request, int player, string way, string last, string open, string gone)
    {
        (player == Veteran ? AsVeteran() : AsNewcomer()).ExpectErrors("Error en");
        Play(way.Split(' '));
        Server.Spoil(request, Spoiling.HangUp);
        // The first try is carried out but its answer is lost, and so is the check of the record.
        // The second try comes too late to be done again, and its check fails too. On the third
        // the check succeeds, and the record shows what the first try did.
        Server.Spoil("UserCheck", Spoiling.Error, times: 2);
        for (var lost = 0; lost < 2; lost++)
        {
            Play(last.Split(' '));
            Assert.Equal(["No usable answer from the server. Try again later."], Notices);
        }
        // The third try must bring no notice of its own, so the one from the second is removed
        // first.
        Game.App.Kept<Notices>()!.Destroy();
        Play(last.Split(' '));

        Assert.True(Notices.Count == 0 && !Game.Has(gone));
        Game.Press(open);
    }

    [Fact]
    public void The_members_of_a_clan_that_an_edit_brings_the_first_news_of_are_asked_for()
    {
        AsNewcomer().ExpectErrors("Error en").Press("Tabs/Clan").Press("Clan3");
        // Joining works, but both its answer and the check after it are lost, so the lobby doesn't
        // know of the new clan. The answer to the edit is what brings the news, and the list of
        // members must then be fetched.
        Server.Spoil("JoinClan", Spoiling.HangUp);
        Server.Spoil("UserCheck", Spoiling.Error);
        Play("Join ClosePopup Tabs/Profile Edit UserNameInput=Renamed Confirm Tabs/Clan".Split(' '));

        Assert.Contains("Renamed", Game.Read($"Members/User{Newcomer}"));
    }

    [Fact]
    public void Joining_stays_locked_for_one_who_has_a_clan_and_a_failed_reload_keeps_the_profile()
    {
        // The refusal leaves Join on show but disabled, so the same request can't be sent again
        // from this card.
        Server.Spoil("JoinClan", Spoiling.Code("HC"));
        Assert.False(AsNewcomer().ExpectErrors("UserCheck").Press("Tabs/Clan").Press("Clan3").Press("Join").Find("Join").IsEnabled);

        // An empty object is valid JSON but no usable record. The name shown before must survive
        // it.
        Server.Spoil("UserCheck", Spoiling.Body("{}"));
        Game.Key(Key.Escape).Press("Clan3").Press("Join").Press("Tabs/Profile");
        Assert.Equal("Ines", Game.Read("UserName"));
    }

    /// <summary>
    /// A step with exactly one "=" types the text after it into the field before it; any other step
    /// is pressed. A text that holds "=" itself would therefore be taken for a press.
    /// </summary>
    void Play(string[] steps)
    {
        Game.Settle();
        foreach (var step in steps)
            _ = step.Split('=') is [var field, var text] ? Game.Type(field, text) : Game.Press(step);
    }

    /// <summary>
    /// Makes the silent request time out at once instead of after the real wait. The old limit is
    /// put back at the end, because the requests that follow need time for their answers.
    /// </summary>
    void RunOutOfPatience()
    {
        var web = Game.App.Web;
        var patience = web.Timeout;
        // Whatever else the lobby asks is answered first.
        Game.Await(() => web.Pending == 1);
        web.Timeout = TimeSpan.Zero;
        web.AwaitReplies();
        web.Timeout = patience;
    }
}
