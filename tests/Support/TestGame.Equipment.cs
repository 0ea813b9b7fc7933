using Musette.Game.Hub;

namespace Musette.Tests.Support;

// A manager's errands in the hub, done through the screens. Each ends on the home screen.
public sealed partial class TestGame
{
    public TestGame SignMaterial(int quality = 1) => Errand(Window.Material, () => Press("Offers").Accept($"Quality{quality}"));

    public TestGame HireVehicle(int range = 1, int slot = 1) =>
        Errand(Window.Transport, () => Press($"Vehicle{slot}/Offers").Accept($"Range{range}"));

    /// <param name="offer">Which of the slot's three, from 1.</param>
    public TestGame SignSponsor(int slot = 1, int offer = 1) => Errand(Window.Sponsors, () => Press($"Slot{slot}").Accept($"Offer{offer}"));

    TestGame Errand(Window window, Action work)
    {
        Press($"Index{window}");
        work();
        return Key(Musette.Engine.Key.Escape);
    }

    public TestGame Accept(string offer) => Press(offer).Press("Accept").Has("Confirm") ? Press("Confirm") : this;
}
