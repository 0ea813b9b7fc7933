using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Start;

namespace Musette.Tests.Support;

public sealed partial class TestGame
{
    /// <summary>The running career, as the hub is handed it.</summary>
    public TempUserData User => App.Kept<TempUserData>() ?? throw Stuck("No career runs");

    /// <summary>Starts a career in the first free slot without the title screen, and lands in the hub.</summary>
    /// <param name="team">The club's code; 0 for the one in the middle of the second division.</param>
    /// <param name="prepare">Changes to the new career before the hub first sees it.</param>
    public TestGame StartCareer(int team = 0, bool women = false, Action<SQLiteControl>? prepare = null)
    {
        if (App.SceneIndex < 0)
            Initialization.OpenStore(App);
        var world = women ? CareerStart.WomensWorld : CareerStart.MensWorld;
        var division = Store.GetTeamData(Store.TemplatePath(world)).FindAll(club => club.Category == 2);
        var slot = Store.GetUserBasicData().First(entry => entry.Used == 0).Code;
        var career = new CareerStart(Store)
            .StartDelayedGame(slot, world, team == 0 ? division[division.Count / 2].Code : team, "Ines", "Moreau");
        App.Keep(TempUserData.Of(career));
        prepare?.Invoke(Store);
        return Start(SceneId.Hub);
    }

    /// <summary>Takes the career of the first slot up again without the title screen, as after <see cref="Restart"/>.</summary>
    public TestGame ContinueCareer()
    {
        App.Keep(TempUserData.Of(new CareerStart(Store).Continue(1)));
        return Start(SceneId.Hub);
    }
}
