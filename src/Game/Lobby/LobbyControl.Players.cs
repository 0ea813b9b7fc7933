/*
 * Builds the profile page with its edit form, and opens the classification and the player search.
 * Both of those lists hand a clicked row to OnOtherUserClick, which asks for that player's record
 * and shows it in a UserCard. An edit is sent directly and not through Change, because its answer
 * is itself the new user record.
 */
using Musette.Game.Look;
using Musette.Game.Online;
using Musette.Game.Rules;

namespace Musette.Game.Lobby;

// The player's own profile, and the ways to the others: the classification and the search.
public sealed partial class LobbyControl
{
    const int Coach = 3;

    /// <summary>
    /// Reads Me, so ShowTab builds it only once a record is there. It is made anew each time, which
    /// is how a later server status brings in the total that Poster shows; until then Players is 0
    /// and the total is left out.
    /// </summary>
    Row ProfilePage() => new Row(24,
        new Column(16,
            OnlineBlocks.Poster(Me, Players).Grow(),
            OnlineBlocks.Names(Me),
            new Button(T("txtEditProfile"), OpenEditUser, icon: "pencil").Named("Edit")).Wide(400),
        new Column(16,
            new VehiclePicture(Coach, level: 0, Me.Kit, Me.TeamName).Grow(),
            OnlineBlocks.Figures(Me),
            new Hairline(),
            new Row(16,
                Signpost("list-numbers", "txtStandings", "txtOnlineRankHint", OpenClas).Named("Classification"),
                Signpost("search", "txtFindPlayer", "txtFindPlayerHint", OpenUserSearch).Named("FindPlayer"))).Grow())
    { Items = Align.Stretch }.Pad(16);

    static Pressable Signpost(string icon, string titleKey, string hintKey, Action pressed) => new Pressable(pressed,
        Signs.Blue(icon, 34),
        new Column(2, new Label(T(titleKey), Styles.ListHeading).Squeezed(), Blocks.Paragraph(T(hintKey)).Wrapped(2)).Grow(),
        new Icon("chevron-right", 20))
    { Gap = 12, Radius = 6, HoverGround = Colours.White }.High(84).Pad(16, 0).Edged(Colours.Ink, 1.5f).Grow();

    /// <summary>
    /// UpdateBasicData reads these fields by position, so their order must match there.
    /// </summary>
    void OpenEditUser() => new FormPopup(T("txtEditProfile"), T("txtSave"), new(
        new("UserNameInput", T("txtStepManager"), NameRule.OnlineName, Me.UserName),
        new("TeamNameInput", T("txtTeamName"), NameRule.OnlineName, Me.TeamName),
        new("AbbInput", T("txtAbbreviation"), NameRule.OnlineAbbreviation, Me.Abb)), UpdateBasicData).Open();

    /// <summary>
    /// There are three outcomes: a record is shown at once, a refusal only gives a notice, and a
    /// lost answer loads the record again, since the edit may have been made all the same.
    /// </summary>
    void UpdateBasicData(FormPopup form) => accounts.EditBasicData(link, form[0], form[1], form[2]).Send(this, answer =>
    {
        if (answer.OrNotice() is { } record)
        {
            /// <summary>
            /// Must come before the test below. If the record names another clan, this empties
            /// myClanData, and only then does the test see that members have to be asked for.
            /// </summary>
            FillPlayerData(record);
            // After lost answers this may be the first news of a clan.
            if (record.HasClan && myClanData.Items is null)
                GetClanData(record.Clan);
        }
        else if (answer.Refusal is null)
            LoadUserData();
        form.Close();
    });

    void OpenClas() => new Popup(T("txtStandings"), Asked(accounts.ListClas(Me.UserCode), Classification).High(540)).Across(720).Open();

    /// <summary>
    /// Asked calls this twice, first with an empty listing and then with the reply.
    /// </summary>
    Widget Classification(Listing<UserData> players)
    {
        var list = Rankings.Players(players, Me.UserCode, Places.AsSent, OnOtherUserClick);
        // Put off by a timer because the list isn't in the pop-up until this method has returned.
        // If the player has no row in it, Find gives null and nothing is scrolled.
        list.After(0, () => (list.Find(Rankings.RowOf(Me)) as Widget)?.Reveal());
        return list;
    }

    void OpenUserSearch()
    {
        // Its own handler does nothing; each query reads the index when it is made. Index 0
        // searches by user name, 1 by team.
        var among = new Choice([T("txtStepManager"), T("txtOnlineTeam")], 0, _ => { }).Named("Among");
        new SearchPopup<UserData>(T("txtFindPlayer"),
            query => accounts.FindUser(query, byUserName: among.Index == 0),
            players => Rankings.Players(players, Me.UserCode, Places.None, OnOtherUserClick), among).Open();
    }

    void OnOtherUserClick(UserData row) => OpenCard(accounts.OtherUserBasicData(row.UserCode), user => UserCard(user).Open());

    /// <summary>
    /// Returned unopened, so that OnClanMateClick can still add the Kick button.
    /// </summary>
    Popup UserCard(UserData user) => new Popup(T("txtProfile"),
        OnlineBlocks.Poster(user, Players).High(240),
        OnlineBlocks.Names(user),
        new Hairline(),
        OnlineBlocks.Figures(user)).Across(500).Named("UserCard");
}
