/*
 * Draws what GoogleCheck knows about the sign-in, the account and the server, and turns clicks
 * into calls on it. Start hands Refresh to OpenPanel, so each change reported there rebuilds the
 * whole page from the account's present state. A button therefore draws nothing itself: it calls
 * the account, which calls Refresh in turn. The page keeps no state of its own between two
 * refreshes but the typed names in the NameForm. OnDestroy closes the panel, after which changes
 * no longer reach the page.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Online;
using Musette.Game.Rules;

namespace Musette.Game.Lobby;

/// <summary>The hub's door to the lobby: signing in, registering a team, the server's state and its ten best.</summary>
public sealed class OnlinePage(ManagerControl hub) : HubScreen(hub)
{
    const float AccountWidth = 400;

    /// <summary>
    /// Indexed by the lamp's number, so it needs GoogleCheck.Lamps entries; RefreshServerData lets
    /// only 0 to Lamps - 1 through as a Lamp.
    /// </summary>
    static readonly SKColor[] LampColours = [Colours.Red, Colours.Green, Colours.Orange];

    /// <summary>
    /// Belongs to the hub and outlives this page, so a sign-in begun here goes on when the page is
    /// left, and a page opened later finds its result.
    /// </summary>
    readonly GoogleCheck account = hub.Account;

    /// <summary>
    /// Typed names count only until they are sent: while the registration runs, IsBusy is true and
    /// nothing is reported as unsaved.
    /// </summary>
    public override bool HasUnsavedWork => account is { State: AccountState.Registering, IsBusy: false }
        && Find<NameForm>() is { IsChanged: true };

    public override void Refresh()
    {
        // Returns before OwnPart and ServerCard, which describe an account and a server that do
        // not exist in this state.
        if (account.State == AccountState.NoServer)
        {
            var why = new Card(0, Invitation("txtNoServer", "txtNoServerText").Grow()).Wide(AccountWidth);
            Fill(new Row(16, why, Poster().Grow()) { Items = Align.Stretch }.Grow());
            return;
        }
        // Top10 reads userData without a check of its own, so this condition must stay in front of
        // it.
        var own = new Card(12, OwnPart().Grow(), new Hairline(), StatusLine().Named("Status")).Wide(AccountWidth);
        Fill(new Row(16, own, new Column(16, (account.userData is null ? Poster() : Top10()).Grow(), ServerCard()).Grow()).Grow());
    }

    /// <summary>
    /// OpenPanel keeps Refresh for later changes and, where there is a server, also calls it once
    /// before it returns.
    /// </summary>
    protected override void Start() => account.OpenPanel(Refresh);

    /// <summary>
    /// Without this a late answer would call Refresh on a page that is gone.
    /// </summary>
    protected override void OnDestroy() => account.ClosePanel();

    static Label Headline(string key) => new Label(T(key), Styles.Screen).Wrapped(2);

    static Label Explanation(string key) => new Label(T(key), Styles.Text, Colours.Ink2).Wrapped();

    /// <summary>
    /// The order counts: SignedIn with a record must come before SignedIn alone. The latter arises
    /// when the check answers with a UserCode of 0, for which FillPlayerData sets the state but
    /// keeps no record. While a new login is still being checked the state is SignedOut, so the
    /// last arm shows the invitation with its waiting sign.
    /// </summary>
    Widget OwnPart() => account switch
    {
        { State: AccountState.InBrowser, SignInAddress: { } address } => InBrowser(address),
        { State: AccountState.Registering } => Registration(),
        { State: AccountState.SignedIn, userData: { } user } => Own(user),
        { State: AccountState.SignedIn } => Blocks.EmptyState(T("txtNoAnswer"), T("txtProfileFailed")),
        _ => Invitation("txtOnlineTitle", "txtOnlineText"),
    };

    // The sign-in's own words say nothing to a player.
    Label StatusLine() => new(account.statusText switch
    {
        GoogleCheck.Initialized => T("txtSignedOut"),
        GoogleCheck.Incorrect => T("txtSignInEnded"),
        var text => text,
    }, Styles.Small, Colours.Ink3);

    /// <summary>
    /// Serves the page without a server as well, where the button stays locked. It is also locked
    /// while busy, so that a second press cannot replace the running attempt.
    /// </summary>
    Column Invitation(string headlineKey, string explanationKey) => new(12,
        Headline(headlineKey),
        Explanation(explanationKey),
        Blocks.Ruled(Promise("shirt-sport", "txtOnlineTeamHint"), Promise("list-numbers", "txtOnlineRankHint"),
            Promise("users-group", "txtOnlineClanHint")),
        new Spacer(),
        account.IsBusy ? OnlineBlocks.Waiting() : null,
        new Button(account.KnownName is { Length: > 0 } name ? T("txtContinueAs", name) : T("txtSignIn"), account.SignInServerAuth,
            icon: "login").Leading(true).Large().Named("SignIn").EnabledIf(account is { IsBusy: false, State: not AccountState.NoServer }));

    static Row Promise(string icon, string key) =>
        new Row(16, Signs.Blue(icon, 34), new Label(T(key), Styles.Strong).Wrapped().Grow()).Pad(0, 16);

    /// <summary>
    /// If no browser could be opened the player has to carry the address over by hand: it is then
    /// shown in a locked field, and copying becomes the leading button.
    /// </summary>
    Column InBrowser(Uri address) => new(12,
        Headline(account.BrowserOpened ? "txtInBrowser" : "txtNoBrowser"),
        Explanation(account.BrowserOpened ? "txtInBrowserText" : "txtNoBrowserText"),
        account.BrowserOpened ? null : new TextField(address.AbsoluteUri) { Name = "Address", Enabled = false },
        new Button(T("txtCopyAddress"), () =>
        {
            App.Device.Clipboard = address.AbsoluteUri;
            Notices.Good(T("txtCopied"));
        }, icon: "copy").Named("CopyAddress").Leading(!account.BrowserOpened),
        // Not at the foot, where the second click of a double click on the sign-in would hit it.
        new Button(T("txtCancel"), account.CancelSignIn).Named("Cancel"),
        new Stack(new Icon("world", 160, Colours.Well).Pinned(Align.Centre, Align.Centre)).Grow());

    Column Registration()
    {
        // What is typed outlasts the server's news.
        var names = Find<NameForm>() ?? new(
            new("TeamName", T("txtTeamName"), NameRule.OnlineName), new("Abbreviation", T("txtAbbreviation"), NameRule.OnlineAbbreviation));
        // The names are read at the press, not when the button is built, so the latest text is
        // sent. The indices follow the order of the fields above: 0 is the team's name, 1 its
        // abbreviation.
        var register = new Button(T("txtRegister"), () => account.RegisterBtn(names[0], names[1])).Leading(true).Large().Named("Register");
        names.Guard(register);
        return new(12,
            Headline("txtRegisterTitle"),
            Explanation("txtRegisterText"),
            Blocks.Ruled(Values.Fact(T("txtStepManager"), account.userName).Named("RegisterUser"), new Spacer(0)),
            names.EnabledIf(!account.IsBusy),
            new Spacer(),
            account.IsBusy ? OnlineBlocks.Waiting() : register);
    }

    static Column Own(UserData user) => new(12,
        OnlineBlocks.Poster(user).Grow(),
        OnlineBlocks.Names(user),
        new Hairline(),
        OnlineBlocks.Figures(user, withRaces: false));

    // Three of the career's own clubs stand in for the teams that are to be met.
    Widget Poster()
    {
        var wardrobe = new Wardrobe(Store);
        // At least two codes remain, as many as the steps need. The own code 2 leaves 1 and 3; the
        // own code 20 leaves all three, and the third goes unused.
        var rivals = Enumerable.Range(1, 3).Where(code => code != Hub.TeamCode).Select(wardrobe.KitOf).ToList();
        Widget Step(Kit kit, int place) =>
            new Column(12, new JerseyBadge(kit, place == 1 ? 230 : 170), new Stone(N(place), Colours.Ink, 48))
            { Items = Align.Centre, Justify = Align.End };
        // Left to right as on a podium: second, first, third, with the player's own kit on the
        // highest step.
        var steps = new Row(24, Step(rivals[0], 2), Step(Hub.Kit, 1), Step(rivals[1], 3)) { Items = Align.End };
        return new Panorama(steps.Pinned(Align.Centre, Align.End, y: -48)) { Radius = 8 };
    }

    /// <summary>
    /// Call it only when userData is set; Refresh sees to that.
    /// </summary>
    Card Top10() => new Card(0,
        Blocks.Heading(T("txtTop10")).Pad(16, 12, 16, 0),
        Rankings.Players(account.top10, account.userData!.UserCode, Places.InOrder, rowHeight: 44).Named("Top10").Grow()).Pad(0);

    Card ServerCard()
    {
        // No lamp has three causes, told apart in this order: the question is still out, an answer
        // came but lit nothing, or no answer came. A status of 5 has no lamp and counts as
        // answered, so it reads like a refusal.
        var state = account.Lamp switch
        {
            null => account.IsAskingStatus ? "txtWaitingForServer" : account.HasStatusAnswer ? "txtServerRefused" : "txtNoAnswer",
            0 => "txtServerClosed",
            _ => "txtServerOpen",
        };
        var lamp = account.Lamp is { } lit ? Signs.Dot(LampColours[lit], 16).Named($"Lamp{N(lit)}") : Signs.Dot(Colours.LineStrong, 16);
        var message = Blocks.Paragraph(account.serverStatus?.Message ?? "").Wrapped(2).Named("ServerMessage");
        var play = new Button(T("txtEnterLobby"), account.GoToLobby).Onward().Leading(account.CanPlay).Large().Named("Play");
        // The retry button stands only where no lamp is lit and no question is out. It repeats the
        // whole opening, so a signed-in account is checked again along with the server.
        return new Card(0, new Row(12,
            lamp,
            new Column(2, new Label(T(state), Styles.Heading), message.Text.Length > 0 ? message : null).Grow(),
            account is { Lamp: null, IsAskingStatus: false }
                ? new Button(T("txtTryAgain"), () => account.OpenPanel(Refresh), icon: "refresh").Named("Retry")
                : null,
            play.EnabledIf(account.CanPlay)).Grow()).High(88);
    }
}
