using Musette.Game.Hub;

namespace Musette.Tests.Support;

public sealed partial class TestGame
{
    /// <summary>From the home screen and back: hires the first candidate for each <see cref="StaffKind"/>, for one season.</summary>
    public TestGame HireStaff(params int[] kinds) =>
        Errand(Window.Staff, () => Array.ForEach(kinds, kind => Press($"Hire{kind}").Accept("Candidate0")));
}
