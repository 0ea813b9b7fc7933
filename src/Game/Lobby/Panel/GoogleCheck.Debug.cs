namespace Musette.Game.Lobby;

// The developer's operations. No control is bound to them, and they only report on the status line.
public sealed partial class GoogleCheck
{
    static readonly string[] DriveScopes =
        ["https://www.googleapis.com/auth/drive.readonly", "https://www.googleapis.com/auth/drive.photos.readonly"];

    // Set, it is the client that logs, and the status line no longer.
    bool logsEnabled;

    public void SignInNormal() => SignIn(silent: false, [], user =>
    {
        Report("Google Login", user);
        App.Log.Write(user is null ? "The user is not signed in" : "The user is signed in");
    });

    public void SignInSilent() => SignIn(silent: true, [], user => Report("Google Login", user));

    public void SignInDrive() => SignIn(silent: false, DriveScopes, user => Report("Google Login Drive", user));

    /// <summary>On a desktop it makes no difference whether a server is authorised too.</summary>
    public void SignInDriveNoServer() => SignInDrive();

    public void SignOut()
    {
        Client.SignOut();
        PrintMessage("Logout Done");
    }

    public void ChangeLogging(bool enable)
    {
        logsEnabled = Client.Logs = enable;
        PrintMessage($"ChangeLogging: {enable}");
    }

    public void UserName() => PrintMessage($"UserName: {Client.User?.Name}");

    public void UserEmail() => PrintMessage("UserEmail: ", unlogged: Client.User?.Email);

    public void PhotoUrl() => PrintMessage($"PhotoUrl: {Client.User?.PhotoUrl}");

    public void GrantedScopes() => PrintMessage(Client.User?.Scopes is { Count: > 0 } scopes
        ? $"GrantedScopes: {N(scopes.Count)} {string.Join(' ', scopes)}"
        : "GrantedScopes: None");

    public void UserID() => PrintPresence("UserID", Client.User?.Id);

    public void UserToken() => PrintPresence("UserToken", Client.User?.IdToken);

    public void AccessToken() => PrintPresence("AccessToken", Client.User?.AccessToken);

    public void RefreshToken() => PrintPresence("RefreshToken", Client.User?.RefreshToken);

    /// <summary>A desktop spends its code on its own tokens, so there never is one.</summary>
    public void ServerAuthCode() => PrintPresence("ServerAuthCode", null);

    void Report(string what, SignedInUser? user) => PrintMessage(user is null ? $"{what} Failed" : $"{what} Success> {user.Name}");

    void PrintPresence(string what, string? secret) => PrintMessage($"{what}: {(string.IsNullOrEmpty(secret) ? "(none)" : "(held)")}");

    void PrintMessage(string message, string? unlogged = null)
    {
        statusText = message + unlogged;
        if (!logsEnabled)
            App.Log.Write(message);
        changed?.Invoke();
    }
}
