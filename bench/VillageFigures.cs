/*
 * Times a start of the village, and a reload of the props in the scene that the setup found.
 */
using Musette.Game.Common;
using Musette.Game.Showcase;

namespace Musette.Bench;

public class VillageFigures
{
    TestGame game = null!;
    VillageScene scene = null!;

    [GlobalSetup]
    public void Enter()
    {
        game = new TestGame(options: new() { Scene = SideScene.Village }).StartCareer();
        scene = game.Start(SceneId.Showcase).Find<VillageScene>();
    }

    [GlobalCleanup]
    public void Remove() => game.Dispose();

    [Benchmark, AtMost(1000)]
    public void OpenTheVillage() => game.Start(SceneId.Showcase);

    [Benchmark, AtMost(50)]
    public void ReloadAllProps()
    {
        scene.Village.Props.ReloadAll();
        // Emptied before Show fills it, so that nothing from before the reload stays in the view.
        scene.View.Clear();
        scene.Village.Show(scene.View, time: 0);
    }
}
