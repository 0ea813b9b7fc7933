namespace Musette.Game.Common;

public enum SceneId
{
    StartUp = 0,
    Careers = 1,
    Hub = 2,
    PreRace = 3,
    Race = 4,
    Editor = 5,
    Lobby = 6,
    Gallery = 7,

    /// <summary>Whichever of the 3D scenes beside the career the command line names.</summary>
    Showcase = 8,
}
