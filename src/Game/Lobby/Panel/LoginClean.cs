using Musette.Game.Common;

namespace Musette.Game.Lobby;

/// <summary>Handlers for buttons that change the scene at once.</summary>
public sealed class LoginClean : SceneObject
{
    public void GoogleScene() => App.LoadScene((int)SceneId.Careers);

    public void FBScene() => App.LoadScene((int)SceneId.Hub);

    public void MenuScene() => App.LoadScene((int)SceneId.StartUp);
}
