/*
 * Times a start of the showroom up to its first painted picture, and a switch in the kit designer
 * that the setup takes from an earlier start of the same game.
 */
using Musette.Game.Common;
using Musette.Game.Showcase;

namespace Musette.Bench;

public class ShowroomFigures
{
    TestGame game = null!;
    KitDesigner designer = null!;

    [GlobalSetup]
    public void Open()
    {
        game = new TestGame(options: new() { Scene = SideScene.Showroom }).StartCareer().SignSponsor();
        designer = game.Start(SceneId.Showcase).Find<ShowroomScene>().Designer;
    }

    [GlobalCleanup]
    public void Close() => game.Dispose();

    [Benchmark, AtMost(1000)]
    public void OpenTheShowroom() => game.Start(SceneId.Showcase).App.Display.Paint();

    /// <summary>
    /// Each call turns the first area's state around, so showing and hiding it alternate.
    /// </summary>
    [Benchmark, AtMost(50)]
    public void AToggleOfTheKit() => designer.Switch(KitDesigner.Areas[0], !designer.Shows(KitDesigner.Areas[0]));
}
