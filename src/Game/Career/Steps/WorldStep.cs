/*
 * Offers each available world as a poster, and pressing one opens its template, records it in the
 * career and goes on. The posters are themselves the way on, so HasNext is false and the frame's
 * own button stays inactive.
 */
using Musette.Game.Common;

namespace Musette.Game.Career;

/// <summary>The worlds that a career can start from, each shown by its best riders.</summary>
sealed class WorldStep : CareerStep
{
    const int Stars = 3;

    public WorldStep(NewCareer career, Action next) : base(T("txtAskWorld"))
    {
        void DBSelected(int world)
        {
            App.Store.OpenTemplate(world);
            // A club is chosen within a world, so another world clears it; pressing the same one
            // again keeps it.
            if (world != career.OriginalDB)
            {
                career.OriginalDB = world;
                career.Club = 0;
            }
            next();
        }

        // Index comes before Where, so each world keeps its place in the full list: if only 0 and
        // 2 are available, the second poster opens 2.
        var worlds = App.Store.GetDBBasicData().Index().Where(world => world.Item.Available == 1).ToList();
        var isCrowded = worlds.Count > 2;
        Fill(worlds.Select(world =>
        {
            var cover = new WorldCover(world.Index, world.Item, isCrowded ? 1 : Stars);
            return new Poster(cover, cover.Title, cover.Sentence, () => DBSelected(world.Index), isCrowded)
                .Named($"World{N(world.Index)}").EnabledIf(cover.IsSound);
        }));
    }

    public override bool HasNext => false;
}
