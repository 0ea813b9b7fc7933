using Musette.Game.Club;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

public sealed class RiderCardTests : IDisposable
{
    readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Card()
    {
        game.StartCareer().Press("IndexSquad").Press("OpenRider").Press("Ability3").Picture("rider-card");
    }
}
