namespace Musette.Engine;

/// <summary>What only the machine that the game runs on can provide.</summary>
public interface IDevice
{
    /// <summary>The system's language as two letters, such as "ca".</summary>
    string Language { get; }

    string Clipboard { get; set; }

    /// <summary>False where no track is installed, or it turned out that it can't be played.</summary>
    bool HasMusic { get; }

    /// <summary>Whether the music plays, if there is any.</summary>
    bool Music { get; set; }

    /// <summary>Shows a web page in the player's own browser; false where none could be started.</summary>
    bool OpenBrowser(Uri address);
}
