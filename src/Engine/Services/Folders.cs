namespace Musette.Engine;

/// <param name="Persistent">Where the player's files are kept.</param>
/// <param name="ReadOnly">What the game was delivered with.</param>
public sealed record Folders(string Persistent, string ReadOnly)
{
    public static string Delivered => Path.Combine(AppContext.BaseDirectory, "assets");
}
