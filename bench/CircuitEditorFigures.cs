using Musette.Game.Common;
using Musette.Game.Race;
using Musette.Game.Showcase;

namespace Musette.Bench;

/// <summary>The circuit editor with 400 tiles laid.</summary>
public class CircuitEditorFigures
{
    const int Tiles = 400;

    TestGame game = null!;
    CircuitDraft draft = null!;
    DraftView scenery = null!;
    int race;

    [GlobalSetup]
    public void Open()
    {
        game = new TestGame(options: new() { Scene = SideScene.CircuitEditor }).StartCareer();
        race = Enumerable.Range(1, 200).First(code => game.Store.GetStageProfile(game.Store.Db, code, 1).Count > Tiles);
        draft = new(game.Store.GetStageProfile(game.Store.Db, race, 1));
        scenery = new(draft, game.App.Typesetter);
        for (var tile = 0; tile < Tiles; tile++)
        {
            draft.PreInstantiate((TileKind)(1 + tile % 15));
            draft.InstantiateTemp();
        }
        scenery.Update(10);
    }

    [GlobalCleanup]
    public void Remove() => game.Dispose();

    [Benchmark, AtMost(1000)]
    public void OpenAndLoadAStage() => game.Start(SceneId.Showcase).Type("Race", "1").Type("Stage", "1").Press("Load");

    [Benchmark, AtMost(50)]
    public void PreviewATile()
    {
        draft.PreInstantiate(draft.Previewed?.Mirrored ?? TileKind.RoadLeftHard);
        scenery.Update(0.02f);
    }

    [Benchmark, AtMost(100)]
    public bool Save() => draft.GuardarCircuito(game.Store, race);
}
