/*
 * Gives each road point the scenery beside it. Along pairs the points with an endless random
 * patchwork of valley scenery, At bends each pairing to height, surface and slope, and Settle then
 * paints towns over the result. The towns come last because they replace whatever stood there.
 */
namespace Musette.Worlds.Calendar;

/// <summary>What a rider sees beside the road.</summary>
public static class Countryside
{
    const int HighestCoast = 140, HighestVines = 650, TownSteps = 4, LongSlopeSteps = 5;
    const float VillageChance = 0.45f;

    public static Surroundings[] Along(List<RoadPoint> road, Landscape landscape, Dice dice)
    {
        var seen = road.Zip(Patchwork(landscape, dice), (point, patch) => At(point, patch, landscape)).ToArray();
        Settle(seen, 0, TownSteps);
        for (var index = 0; index < road.Count; index++)
        {
            // A sprint at index 30 turns points 28 to 31 into town.
            if (road[index].IsSprint)
                Settle(seen, index - TownSteps + 2, TownSteps);
        }
        // A finish on a climb of more than five steps keeps its slopes; otherwise the last five
        // points become town.
        if (road[^1].Leg is not Climb { Steps: > LongSlopeSteps })
            Settle(seen, seen.Length - TownSteps - 1, TownSteps + 1);
        return seen;
    }

    static void Settle(Surroundings[] seen, int from, int steps) => seen.AsSpan(from, steps).Fill(Surroundings.Town);

    static IEnumerable<Surroundings> Patchwork(Landscape landscape, Dice dice)
    {
        // Zip stops at the road's end, so this may go on forever.
        while (true)
        {
            var village = dice.Chance(VillageChance) ? dice.Between(2, 3) : 0;
            var patch = Enumerable.Repeat(dice.Pick(landscape.Valley), dice.Between(8, 18));
            foreach (var step in patch.Concat(Enumerable.Repeat(Surroundings.Town, village)))
                yield return step;
        }
    }

    static Surroundings At(RoadPoint point, Surroundings patch, Landscape landscape)
    {
        if (point.Height >= landscape.TreeLine)
            return Surroundings.Mountain;
        if (point.Surface == RoadSurface.Cobbles)
            return patch is Surroundings.Forest ? patch : Surroundings.Farmland;
        var inland = patch is Surroundings.Coast && point.Height > HighestCoast;
        // The start has no leg and so never counts as a long slope.
        var seen = inland || point.Leg is not OpenRoad and { Steps: > LongSlopeSteps } ? landscape.Slopes : patch;
        // Tested last, so that vineyards from Slopes are caught too.
        return seen is Surroundings.Vineyards && point.Height > HighestVines ? Surroundings.Forest : seen;
    }
}
