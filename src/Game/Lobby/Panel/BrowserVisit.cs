namespace Musette.Game.Lobby;

/// <summary>Sees one sign-in through: sends the player to the browser, and waits for the outcome as long as the patience lasts.</summary>
sealed class BrowserVisit : SceneObject
{
    readonly ISignInAttempt attempt;
    readonly Action failed;
    readonly Action<SignedInUser?> ended;

    /// <param name="sent">The player has been sent to the browser, or should have been.</param>
    /// <param name="failed">Called before <paramref name="ended"/>, unless the player cancelled it himself.</param>
    /// <param name="ended">Receives null where it failed or was cancelled.</param>
    public BrowserVisit(ISignInAttempt attempt, float patience, Action sent, Action failed, Action<SignedInUser?> ended)
    {
        this.attempt = attempt;
        this.failed = failed;
        this.ended = ended;
        After(patience, () => End(null));
        EveryFrame(_ =>
        {
            if (attempt.HasEnded(out var user))
                End(user);
            else if (Address is null && attempt.Address is { } page)
            {
                Address = page;
                BrowserOpened = App.Device.OpenBrowser(page);
                sent();
            }
        });
    }

    public Uri? Address { get; private set; }
    public bool BrowserOpened { get; private set; }

    public void Cancel()
    {
        Destroy();
        ended(null);
    }

    protected override void OnDestroy() => attempt.Dispose();

    void End(SignedInUser? user)
    {
        Destroy();
        if (user is null)
            failed();
        ended(user);
    }
}
