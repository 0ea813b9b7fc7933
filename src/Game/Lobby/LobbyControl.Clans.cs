/*
 * Draws the clan page in two halves, with the player's own clan or the ways into one on the left
 * and the best clans on the right. The data is kept in fields while the columns are made anew with
 * each showing of the page, so a reply updates its field first and then refills its own half. A
 * row in the top list or in the search opens that clan's card. Joining and founding go through
 * Change, which loads the user record again and, without a yes from the server, lets it decide.
 */
using Musette.Game.Look;
using Musette.Game.Online;
using Musette.Game.Rules;

namespace Musette.Game.Lobby;

// The clan page, and all clans: the best of them, the search, joining one and founding one.
public sealed partial class LobbyControl
{
    // A list of fewer lines would have no room to say that it is empty or has failed.
    const int FewestLines = 5;

    // Each half of the page is filled by its own replies, so that one doesn't scroll the other back.
    Column? ownClanView, topClansView;
    Listing<ClanData> topClans = new();
    Timer? loadingTopClans;

    /// <summary>
    /// Both columns must be set before the two Show methods run, since these fill whatever the
    /// fields hold. The page is drawn from kept data, so turning to the tab asks the server for
    /// nothing.
    /// </summary>
    Row ClanPage()
    {
        ownClanView = new();
        topClansView = new();
        ShowOwnClan();
        ShowTopClans();
        return new(0, ownClanView.Grow(), new Hairline(upright: true), topClansView.Wide(480)) { Items = Align.Stretch };
    }

    void ShowOwnClan()
    {
        // A reply can come before the page was first built (null) or after another tab took its
        // place (destroyed). Nothing is drawn then, and the next ClanPage shows the new data.
        if (ownClanView is { IsDestroyed: false })
            ownClanView.Fill((Me.HasClan ? OwnClan() : NoClan()).Grow());
    }

    void ShowTopClans()
    {
        if (topClansView is { IsDestroyed: false })
        {
            topClansView.Fill(
                Blocks.Heading(T("txtTopClans")).Pad(16, 16, 16, 0),
                Rankings.Clans(topClans, Me.Clan, isRanked: true, clan => OpenOtherClan(clan, search: null)).Named("TopClans").Grow());
        }
    }

    Column NoClan()
    {
        // Holding exactly TokensToFound is enough.
        var canFound = Me.OnlineTokens >= ClanData.TokensToFound;
        return new Column(16,
            Blocks.EmptyState(T("txtNotInClan"), T("txtNotInClanText", ClanData.MostMembers, ClanData.TokensToFound)).Grow(0),
            new Row(12,
                new Button(T("txtFindClan"), OpenSearch, icon: "search").Leading(true).Large().Named("FindClan"),
                new Button(T("txtFoundClan"), OpenCreate, icon: canFound ? "plus" : "lock").Large().Named("Create").EnabledIf(canFound)),
            canFound ? null : Blocks.Gate(T("txtTooFewTokens")))
        { Justify = Align.Centre, Items = Align.Centre };
    }

    void GetTopClans(int count)
    {
        // Only the newest request may write topClans, so one still on its way is dropped.
        loadingTopClans?.Cancel();
        loadingTopClans = accounts.ListTopClan(count).Send(this, answer =>
        {
            topClans = topClans.After(answer.OrNotice(), answer.Refusal);
            ShowTopClans();
        });
    }

    void OpenSearch()
    {
        // Declared ahead of the pop-up because the row's handler captures the variable; by the
        // time a row can be clicked it holds the pop-up.
        Popup? search = null;
        search = new SearchPopup<ClanData>(T("txtFindClan"), accounts.FindClan,
            clans => Rankings.Clans(clans, Me.Clan, isRanked: false, clan => OpenOtherClan(clan, search)));
        search.Open();
    }

    /// <param name="search">The search that found it, which joining closes too.</param>
    void OpenOtherClan(ClanData row, Popup? search) => OpenCard(accounts.OpenClan(row.ClanCode), clan =>
    {
        var members = Asked(accounts.GetClanStats(clan.ClanCode, isOwn: false),
            players => Rankings.Players(players, Me.UserCode, Places.None, OnOtherUserClick));
        // The list's height follows the member count within limits: a clan of 2 still gets 5
        // lines. Math.Clamp throws if its bounds cross, so MostMembers must not fall below
        // FewestLines.
        var card = new Popup(clan.ClanName,
            Blocks.Paragraph(clan.Description).Wrapped(3).Named("Description"),
            new Row(12,
                Values.Figure(N(clan.Position), T("txtOnlinePosition")).Grow(),
                Values.Figure(N(clan.Points), T("txtTablePoints")).Grow(),
                Values.Figure(Rankings.Seats(clan.Members), T("txtMembers")).Grow()).Named("ClanFigures"),
            members.Named("ClanMembers").High(Rankings.HeightOf(Math.Clamp(clan.Members, FewestLines, ClanData.MostMembers))).Grow())
            .Across(620).Named("ClanCard");
        if (!Me.HasClan)
        {
            var hasRoom = clan.Members < ClanData.MostMembers;
            var join = OnlineBlocks.Sending(T(hasRoom ? "txtJoinClan" : "txtClanFull"), ButtonKind.Primary,
                button => JoinClan(clan.ClanCode, button, card, search));
            card.WithButton(join.Named("Join").OnKey(Key.Enter).EnabledIf(hasRoom));
        }
        card.Open();
    });

    /// <summary>
    /// Success means being in this very clan, as membership of another would not show that the
    /// request was carried out. The button was locked when pressed; a failure unlocks it unless the
    /// refusal says that the player has a clan already.
    /// </summary>
    void JoinClan(int clanCode, Button button, Popup card, Popup? search) => Change(
        accounts.JoinClan(link, clanCode), () => Me.Clan == clanCode, () =>
        {
            card.Close();
            search?.Close();
            App.Log.Write("Clan Joined");
        }, refusal => button.Enabled = refusal?.Code != AccountService.HasClan);

    void OpenCreate() => new FormPopup(T("txtFoundClan"), T("txtFoundClan"), new(
        new("ClanNameInput", T("txtClanName"), NameRule.ClanName),
        new("DescriptionInput", T("txtClanDescription"), NameRule.ClanDescription)), SendNewClan).Open();

    /// <summary>
    /// Reads the fields by position, name then description, so their order in OpenCreate matters.
    /// Failure releases the form with its text still in it.
    /// </summary>
    void SendNewClan(FormPopup form) =>
        Change(accounts.CreateClan(link, form[0], form[1]), () => Me.HasClan, form.Close, _ => form.Release());
}
