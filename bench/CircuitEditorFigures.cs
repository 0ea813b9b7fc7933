/*
 * Setup starts a career in the editor scene and lays 400 tiles on a CircuitDraft of its own.
 * PreviewATile and Save work directly on that shared draft. OpenAndLoadAStage goes through the
 * fields and the button of the scene instead.
 */
using Musette.Game.Common;
using Musette.Game.Race;
using Musette.Game.Showcase;

namespace Musette.Bench;

/// <summary>The circuit editor with 400 tiles laid.</summary>
public class CircuitEditorFigures
{
    const int Tiles = 400, Race = 1;

    TestGame game = null!;
    CircuitDraft draft = null!;
    DraftView scenery = null!;

    [GlobalSetup]
    public void Open()
    {
        game = new TestGame(options: new() { Scene = SideScene.CircuitEditor }).StartCareer();
        // No delivered stage is so long: two are joined.
        game.Store.EjecutarScalar<int>(game.Store.Db, $"UPDATE X{Race} SET Stage = 1 WHERE Stage = 2");
        draft = new(game.Store.GetStageProfile(game.Store.Db, Race, 1));
        scenery = new(draft, game.App.Typesetter);
        for (var tile = 0; tile < Tiles; tile++)
        {
            // The kinds run from 1 to 15 and start over: tile 14 gets kind 15, tile 15 gets kind 1
            // again.
            draft.PreInstantiate((TileKind)(1 + tile % 15));
            draft.InstantiateTemp();
        }
        if (!draft.CanLay)
            throw new InvalidOperationException("The stage is too short.");
        scenery.Update(10);
    }

    [GlobalCleanup]
    public void Remove() => game.Dispose();

    [Benchmark, AtMost(1000)]
    public void OpenAndLoadAStage() => game.Start(SceneId.Showcase).Type("Race", "1").Type("Stage", "1").Press("Load");

    [Benchmark, AtMost(50)]
    public void PreviewATile()
    {
        // Asks for the mirror of the present preview, and starts from RoadLeftHard when there is
        // none.
        draft.PreInstantiate(draft.Previewed?.Mirrored ?? TileKind.RoadLeftHard);
        scenery.Update(0.02f);
    }

    [Benchmark, AtMost(100)]
    public bool Save()
    {
        // Rows that are stored as they were cost no writing.
        foreach (var point in draft.Road.Profile)
            point.Environment = (point.Environment + 1) % 7;
        return draft.GuardarCircuito(game.Store, Race);
    }
}
