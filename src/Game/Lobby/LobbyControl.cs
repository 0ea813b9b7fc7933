using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;
using Musette.Game.Online;

namespace Musette.Game.Lobby;

/// <summary>The online lobby: the player's profile, the clans and the other players, all as the server tells them.</summary>
public sealed partial class LobbyControl : Column
{
    const int ProfileTab = 0, ClanTab = 1, TopClansWanted = 25;
    const float Impatience = 0.5f;

    readonly OnlineLink link = null!;
    readonly AccountService accounts = null!;
    readonly Row ownTeam = new(24);
    readonly Widget ribbon = new Widget().High(3).On(Colours.LineStrong);
    readonly Card sheet = new Card(0).Pad(0);
    readonly Tabs tabToggles = null!;
    UserData? userData;
    Refusal? userRefusal;
    ServerData? serverStatus;
    Timer? loadingUser, openingCard;
    Action<bool>? afterLoading;

    public LobbyControl()
    {
        App.Log.Write("Estamos en OTRO OS. Apaga panel");
        if (App.Kept<OnlineLink>() is not { } found || App.Kept<Holder<SQLiteControl>>() is null || OnlineSetup.Of(App) is not { } server)
        {
            LoadManager();
            return;
        }
        link = found;
        accounts = server.Accounts;
        tabToggles = new Tabs([T("txtProfile"), T("txtClan"), T("txtRaces")], ProfileTab, _ => OnTabChanged()).Named("Tabs");
        Fill(TopBar(), ribbon, new Desk(new TabbedCard(tabToggles, sheet)).Pad(16, 12, 16, 16).Grow());
        GetServerData();
        LoadUserData();
    }

    // Nothing that needs it can be reached before the record has come.
    UserData Me => userData!;

    int Players => serverStatus?.Total ?? 0;

    public void GoToManager()
    {
        App.Log.Write("Activando transition para ir a manager");
        App.GoTo(SceneId.Hub);
    }

    public void LoadManager() => App.LoadScene((int)SceneId.Hub);

    Row TopBar()
    {
        var waiting = OnlineBlocks.Waiting(Colours.BarText).With(sign => sign.Active = false);
        // Shown from the second look on, so that a prompt server doesn't make it flicker.
        var wasWaiting = false;
        Every(Impatience, () =>
        {
            waiting.Active = wasWaiting && App.Web.IsWaiting;
            wasWaiting = App.Web.IsWaiting;
        });
        return new Row(16,
            Blocks.BackOnInk(GoToManager).OnKey(Key.Escape),
            new Label(T("txtLobby"), Styles.Screen, Colours.Card).Named("Title"),
            new Spacer(),
            waiting,
            ownTeam).High(56).Pad(8, 0, 16, 0).On(Colours.Ink);
    }

    void GetServerData() => accounts.GetServerData().Send(this, answer =>
    {
        serverStatus = answer.OrNotice() ?? serverStatus;
        ShowTab(ProfileTab);
    });

    /// <param name="then">Called once the record and the clan's members have come, or with false once they have failed to.</param>
    void LoadUserData(Action<bool>? then = null)
    {
        afterLoading += then;
        loadingUser?.Cancel();
        loadingUser = (accounts.UserCheck(link.Login) with { Read = AccountService.User }).Send(this, answer =>
        {
            loadingUser = null;
            userRefusal = answer.Refusal;
            if (answer.OrNotice() is { } record)
            {
                FillPlayerData(record);
                if (record.HasClan)
                    GetClanData(record.Clan);
                GetTopClans(TopClansWanted);
            }
            else
                ShowTab();
            if (answer.Value is not { HasClan: true })
                Loaded(answer.Value is not null);
        });
        ShowTab();
    }

    void Loaded(bool isComplete)
    {
        // These were the members of an older record.
        if (loadingUser is not null)
            return;
        var waiting = afterLoading;
        afterLoading = null;
        waiting?.Invoke(isComplete);
    }

    /// <summary>
    /// A change may be made though its answer is lost, and the next try is refused then. So unless the server says yes its records
    /// decide, and the player hears of a failure only if they bear it out.
    /// </summary>
    void Change(AccountRequest<string> request, Func<bool> isMade, Action made, Action<Refusal?> notMade) => request.Send(this, answer =>
    {
        if (answer.Value is not null)
        {
            made();
            LoadUserData();
            return;
        }
        LoadUserData(isKnown =>
        {
            if (isMade())
                made();
            else if (isKnown)
            {
                answer.OrNotice();
                notMade(answer.Refusal);
            }
            else
                notMade(null);
        });
    });

    void FillPlayerData(UserData record)
    {
        if (record.Clan != userData?.Clan)
            ForgetClan();
        userData = record;
        ribbon.Ground = record.Kit.Jersey2;
        var teamName = new Label(record.TeamName, Styles.Button, Colours.Card) { MaxWidth = 320 };
        ownTeam.Fill(
            new Row(8, new JerseyBadge(record.Kit, 28) { OnInk = true }, teamName),
            new Row(8, new Icon("coins", 20, Colours.BarText), new Column(0,
                new Label(N(record.OnlineTokens), Styles.ListHeading with { LineHeight = 21 }, Colours.Card).Named("OnlineTokens"),
                new Label(T("txtOnlineTokens"), Styles.Tiny, Colours.BarText))));
        ShowTab();
    }

    void OnTabChanged()
    {
        openingCard?.Cancel();
        ShowTab();
        sheet.Shown[0].FadeIn();
    }

    /// <param name="only">The one tab that the news concerns.</param>
    void ShowTab(int? only = null)
    {
        if (only is not null && only != tabToggles.Index)
            return;
        sheet.Fill((userData is null ? Unknown() : tabToggles.Index switch
        {
            ProfileTab => ProfilePage(),
            ClanTab => ClanPage(),
            _ => Blocks.EmptyState(T("txtRaces"), T("txtOnlineRacesText")),
        }).Grow());
    }

    Widget Unknown() => loadingUser is not null
        ? new Column(0, OnlineBlocks.Waiting()) { Justify = Align.Centre }
        : OnlineBlocks.Missing(userRefusal, "txtProfileFailed", new Button(T("txtTryAgain"), () =>
        {
            GetServerData();
            LoadUserData();
        }, icon: "refresh").Leading(true).Named("Retry"));

    // Only the newest press opens its card, and only if the player has not gone on to something else meanwhile.
    void OpenCard<TRecord>(AccountRequest<TRecord> request, Action<TRecord> open) where TRecord : class
    {
        var pressedIn = App.Input.Scope;
        openingCard?.Cancel();
        openingCard = request.Send(this, answer =>
        {
            if (App.Input.Scope == pressedIn && answer.OrNotice() is { } record)
                open(record);
        });
    }

    // A list in a pop-up: it is asked for now, and forgotten with the pop-up.
    static Column Asked(AccountRequest<List<UserData>> request, Func<Listing<UserData>, Widget> list)
    {
        var place = new Column(0, list(new()).Grow());
        request.Send(place, answer => place.Fill(list(new Listing<UserData>().After(answer.OrNotice(), answer.Refusal)).Grow()));
        return place;
    }

    sealed class Desk(Widget content) : Stack(content)
    {
        public override bool IsTabbedFirst => true;
    }
}
