/*
 * Walks through the online page and the lobby to see how they cope with long texts. The first test
 * goes the same way in each language, collecting cut texts and taking pictures in three of the
 * languages. The second fills the server's answers with very long names and extreme numbers, then
 * presses the buttons that must still be in reach.
 */
using Musette.Game.Common;
using Musette.Game.Online;
using Musette.StandIn;

namespace Musette.Tests.Lobby;

public sealed class LobbyLookTests : OnlineTest
{
    [Fact]
    public void Every_page_has_room_for_its_words_in_every_language()
    {
        // The second half of each round enters the lobby as the newcomer, who must be registered
        // for that.
        RegisterNewcomer();
        Game.StartCareer();
        var cut = new List<string>();
        foreach (var language in Language.All)
        {
            // Notes what is cut on the page now shown, after a press if one is given, and returns
            // the game so that the way to the next page can follow in the same line.
            TestGame See(string name, string? press = null)
            {
                if (press is not null)
                    Game.Press(press);
                cut.AddRange(Game.CutTexts.Select(text => $"{language.Tag} {name}: {text}"));
                return language.Tag is "EN" or "ES" or "JP" ? Game.Picture(name) : Game;
            }
            Game.App.Texts.ChangeLang(language.Number);
            Game.Start(SceneId.Hub);
            See("online-signed-out", "IndexOnline");
            // Only the next check is answered so, which brings up the registration. The sign-in
            // further down gets the true record again.
            Server.Spoil("UserCheck", Spoiling.Code("NU"));
            Game.Press("SignIn");
            // The browser is visited in the English round alone. The others press SignIn and go on
            // with the account held since then.
            if (language == Language.English)
            {
                Game.Await(() => Game.Has("Cancel"));
                See("online-in-browser").Browse(Game.Device.Browsed[0].AbsoluteUri, Person.Veteran);
            }
            See("online-register").Start(SceneId.Hub).Press("IndexOnline");
            See("online-signed-in", "SignIn");

            See("lobby-profile", "Play");
            See("lobby-edit", "Edit").Press("Cancel");
            See("lobby-classification", "Classification").Key(Key.Escape);
            See("lobby-search-empty", "FindPlayer").Key(Key.Enter);
            See("lobby-search").Press("ClosePopup");
            // The tabs are named by translated words, so the name is looked up after the change of
            // language.
            See("lobby-races", $"Tabs/{Words.T("txtRaces")}");
            See("lobby-own-clan", $"Tabs/{Words.T("txtClan")}");
            See("lobby-clan-mate", "User35");
            // The kick is never confirmed, so the member is still there in the next language's
            // round.
            See("lobby-kick", "Kick").LoadLobby(Person.Newcomer, Newcomer).Settle();
            See("lobby-no-clan", $"Tabs/{Words.T("txtClan")}");
            See("lobby-full-clan", "Clan1").Key(Key.Escape);
            See("lobby-clan-card", "Clan2").Key(Key.Escape);
            See("lobby-found-clan", "Create").Press("Cancel").Press("FindClan").Key(Key.Enter);
            See("lobby-clan-search");
        }
        Assert.Empty(cut);
    }

    [Fact]
    public void Long_names_and_large_numbers_leave_the_buttons_in_reach()
    {
        // Eight words of 20 letters with seven spaces between them make 167 characters.
        var name = string.Join(' ', Enumerable.Repeat("Wolkenkuckucksheimer", 8));
        var user = new UserData
        {
            UserCode = Veteran, UserName = name, TeamName = name, Abb = "WWW", Clan = 2, ClanName = name,
            Points = int.MaxValue, WeeklyPoints = -5, OnlineTokens = 1_000_000, Position = 123_456,
        };
        Server.Spoil("UserCheck", Json(user));
        // The codes run from 2 to 11, which is why User11 can be pressed below.
        Server.Spoil("GetClanStats", Json(new { teams = Enumerable.Range(2, 10).Select(code => user with { UserCode = code }) }), times: 2);
        Server.Spoil("OpenClan", Json(new ClanData(3, 10, 3, 1, int.MaxValue, name, name + name + name)));

        // There is no assertion at the end: a button that is covered or pushed out of reach makes
        // its press fail.
        AsVeteran().Picture("lobby-long-profile").Press("Tabs/Clan").Picture("lobby-long-clan").Press("Leave").Press("Cancel");
        Game.Press("User11").Picture("lobby-long-card").Press("Kick").Press("Cancel").Press("ClosePopup");
        Game.Press("Clan3").Picture("lobby-long-clan-card").Press("ClosePopup").Press("Tabs/Profile").Press("Edit");
    }
}
