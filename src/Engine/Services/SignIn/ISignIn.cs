namespace Musette.Engine;

/// <summary>Asks an identity provider who the player is. What it learns stays in memory, until the program ends.</summary>
public interface ISignIn
{
    SignedInUser? User { get; }

    /// <summary>Whether it writes its steps to the log.</summary>
    bool Logs { get; set; }

    /// <summary>Succeeds without a browser where somebody is signed in already, with all those scopes.</summary>
    /// <param name="silent">Fails rather than ask the player.</param>
    /// <param name="farewell">What the browser says once its part is done.</param>
    ISignInAttempt SignIn(bool silent, string farewell, params string[] extraScopes);

    void SignOut();
}

/// <summary>No record, since a record would print its secrets.</summary>
public sealed class SignedInUser
{
    public required string Id { get; init; }
    public required string Name { get; init; }
    public required string Email { get; init; }
    public string? PhotoUrl { get; init; }
    public string? IdToken { get; init; }
    public string? AccessToken { get; init; }
    public string? RefreshToken { get; init; }
    public IReadOnlyList<string> Scopes { get; init; } = [];
}

/// <summary>A sign-in under way, for the game to look at from frame to frame. Disposing of it gives it up.</summary>
public interface ISignInAttempt : IDisposable
{
    /// <summary>The page on which the player signs in, as soon as it is known.</summary>
    Uri? Address { get; }

    /// <summary>False while it goes on; then <paramref name="user"/> is null if it failed.</summary>
    bool HasEnded(out SignedInUser? user);
}
