using Musette.Game.Common;
using Musette.Game.Online;

namespace Musette.Game.Lobby;

public enum AccountState { NoServer, SignedOut, InBrowser, Registering, SignedIn }

/// <summary>The way from signing in to the lobby. It lives as long as the hub; <see cref="OnlinePage"/> shows it.</summary>
public sealed partial class GoogleCheck : SceneObject
{
    public const int Lamps = 3;

    /// <summary>What the status line holds before a sign-in, and after one that came to nothing.</summary>
    public const string Initialized = "Google Login Initialized", Incorrect = "INCORRECT GOOGLE";

    const float SignInSeconds = 180;

    static readonly string[] Placeholders = ["ID", "Token", "LoginType"];

    readonly OnlineServer? server;
    Action? changed;
    Login? login;
    Timer? checking, askingStatus, askingTop10;
    BrowserVisit? visit;

    public GoogleCheck()
    {
        server = OnlineSetup.Of(App);
        State = server is null ? AccountState.NoServer : AccountState.SignedOut;
        foreach (var key in Placeholders.Where(key => !App.Preferences.HasKey(key)))
            App.Preferences.SetString(key, "-1");
        App.Kept<OnlineLink>()?.Destroy();
        if (server is not null)
            ManualInit();
    }

    public AccountState State { get => visit?.Address is null ? field : AccountState.InBrowser; private set; }
    public string statusText { get; private set; } = "";

    /// <summary>The name that the provider knows the player by.</summary>
    public string userName { get; private set; } = "";

    public UserData? userData { get; private set; }

    /// <summary>The last status for which there is a lamp.</summary>
    public ServerData? serverStatus { get; private set; }

    /// <summary>Null while none is lit.</summary>
    public int? Lamp { get; private set; }

    public Listing<UserData> top10 { get; private set; } = new();

    /// <summary>A sign-in, a check or a registration is on its way.</summary>
    public bool IsBusy => visit is not null || checking is not null;

    public bool IsAskingStatus => askingStatus is not null;

    /// <summary>Whether the last question for the status was answered, be it with a refusal.</summary>
    public bool HasStatusAnswer { get; private set; }

    public bool CanPlay => State == AccountState.SignedIn && userData is not null && serverStatus is { Status: >= 1 };

    /// <summary>Where the player is to sign in, while the game waits for that.</summary>
    public Uri? SignInAddress => visit?.Address;

    public bool BrowserOpened => visit?.BrowserOpened ?? false;

    /// <summary>Who has signed in since the program started, and so needs no browser to do it again.</summary>
    public string? KnownName => server?.SignIn.User?.Name;

    ISignIn Client => Server.SignIn;
    AccountService Accounts => Server.Accounts;
    OnlineServer Server => server ?? throw new InvalidOperationException("No server is set up.");

    /// <param name="show">Called after every change, until the panel closes.</param>
    public void OpenPanel(Action show)
    {
        changed = show;
        if (server is null)
            return;
        GetServerData();
        if (State == AccountState.SignedIn)
            CheckLogin();
        // Whoever left the page before it came would wait for ever if the check fails.
        if (userData is not null && top10.Items is null)
            GetTop10();
        show();
    }

    /// <summary>What was only asked in order to be shown is dropped. A sign-in or a registration goes on.</summary>
    public void ClosePanel()
    {
        changed = null;
        askingStatus?.Cancel();
        askingTop10?.Cancel();
        if (State != AccountState.SignedIn)
            return;
        checking?.Cancel();
        checking = null;
    }

    public void SignInServerAuth()
    {
        App.Log.Write("checkloginGoogle");
        SignIn(silent: false, [], user =>
        {
            if (user is null)
                SignInFailed();
            else
                Welcome(user);
        });
    }

    public void CancelSignIn() => visit?.Cancel();

    public void RegisterBtn(string teamName, string abb)
    {
        if (checking is not null)
            return;
        checking = Accounts.RegisterTeam(login!, userName, teamName, abb).Send(this, answer =>
        {
            // The team may be registered though the answer was lost, and the next try is refused then. So only the account tells.
            if (answer.Value is null)
                CheckLogin(() => Told(answer));
            else
                Checked(answer.Value);
        });
        changed?.Invoke();
    }

    public void GoToLobby()
    {
        if (userData is null)
            return;
        App.Keep(new OnlineLink { userCode = userData.UserCode, Login = login! });
        App.Log.Write("Activando transition para ir a lobby");
        App.GoTo(SceneId.Lobby);
    }

    void ManualInit()
    {
        App.Log.Write("Initializing the sign-in");
        Client.Logs = true;
        App.Log.Write("The sign-in is initialized");
        PrintMessage(Initialized);
    }

    void SignIn(bool silent, string[] extraScopes, Action<SignedInUser?> ended)
    {
        visit?.Destroy();
        var attempt = Client.SignIn(silent, T("txtBackToGame"), extraScopes);
        visit = Add(new BrowserVisit(attempt, SignInSeconds, () => changed?.Invoke(), Failed, user =>
        {
            visit = null;
            ended(user);
            changed?.Invoke();
        }));
        changed?.Invoke();

        void Failed()
        {
            if (changed is not null)
                Notices.Bad(T("txtSignInFailed"));
        }
    }

    // Only the open page tells of a failure: the career has nothing to do with it.
    TValue? Told<TValue>(Answer<TValue> answer) where TValue : class => changed is null ? answer.Value : answer.OrNotice();

    void SignInFailed()
    {
        PrintMessage("Google Login Failed");
        statusText = Incorrect;
        State = AccountState.SignedOut;
    }

    void Welcome(SignedInUser user)
    {
        PrintMessage($"Google Login Success> {user.Name}");
        var next = new Login(new(user.Email), new(user.Id));
        if (next != login)
        {
            userData = null;
            State = AccountState.SignedOut;
        }
        login = next;
        userName = user.Name;
        statusText = $"{user.Name}  {user.Email}";
        CheckLogin();
    }

    void CheckLogin(Action? noAccount = null)
    {
        checking?.Cancel();
        checking = Accounts.UserCheck(login!).Send(this, answer =>
        {
            var isNew = answer.Refusal?.Code == AccountService.NoUser;
            if (isNew)
            {
                userData = null;
                State = AccountState.Registering;
                noAccount?.Invoke();
            }
            Checked(isNew ? null : Told(answer));
        });
    }

    void Checked(UserData? record)
    {
        checking = null;
        if (record is not null)
            FillPlayerData(record);
        changed?.Invoke();
    }

    void FillPlayerData(UserData record)
    {
        App.Log.Write("DATOOOS");
        State = AccountState.SignedIn;
        if (record.UserCode == 0)
            return;
        userData = record;
        GetTop10();
    }

    void GetTop10()
    {
        askingTop10?.Cancel();
        askingTop10 = Accounts.GetServerTop10().Send(this, answer =>
        {
            top10 = top10.After(Told(answer)?.Take(10).ToList(), answer.Refusal);
            changed?.Invoke();
        });
    }

    void GetServerData() => askingStatus = Accounts.GetServerData().Send(this, answer =>
    {
        askingStatus = null;
        HasStatusAnswer = answer is not { Value: null, Refusal: null };
        // While no lamp is lit the page says so itself, right where a notice would lie.
        if ((Lamp is null ? answer.Value : answer.OrNotice()) is { } status)
            RefreshServerData(status);
        changed?.Invoke();
    });

    void RefreshServerData(ServerData status)
    {
        Lamp = status.Status is >= 0 and < Lamps ? status.Status : null;
        if (Lamp is not null)
            serverStatus = status;
    }
}
