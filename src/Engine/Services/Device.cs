namespace Musette.Engine;

/// <summary>What only the machine that the game runs on can provide.</summary>
public interface IDevice
{
    /// <summary>The system's language as two letters, such as "ca".</summary>
    string Language { get; }

    string Clipboard { get; set; }

    /// <summary>Whether the music plays. Where there is no music or no sound card, nothing comes of it.</summary>
    bool Music { get; set; }
}
