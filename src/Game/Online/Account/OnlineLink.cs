namespace Musette.Game.Online;

/// <summary>Who the player is to the account service. The hub keeps it for the lobby, and destroys it when it starts again.</summary>
public sealed class OnlineLink : SceneObject
{
    public int userCode { get; init; }
    public required Login Login { get; init; }
}

/// <param name="ID">The provider's identifier of the player, which the service takes for a password.</param>
public sealed record Login(Secret userEmail, Secret ID, int loginType = 1);
