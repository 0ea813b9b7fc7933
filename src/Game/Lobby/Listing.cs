using Musette.Game.Online;

namespace Musette.Game.Lobby;

/// <summary>A list that the server is asked for. A failure leaves the last good one.</summary>
/// <param name="Items">Null until one has come.</param>
/// <param name="Refusal">Null where it failed without one, too.</param>
public sealed record Listing<T>(IReadOnlyList<T>? Items = null, bool HasFailed = false, Refusal? Refusal = null)
{
    /// <param name="reply">Null for a failure.</param>
    public Listing<T> After(IReadOnlyList<T>? reply, Refusal? refusal) => new(reply ?? Items, reply is null, refusal);
}
