using static Musette.Game.Race.TileKind;

namespace Musette.Game.Race;

/// <summary>The roads of the streamed view: a stretch from a group to the finish, a zone before a line, a whole stage by chance.</summary>
public static class StreamedRoad
{
    /// <summary>A zone's line lies at this waypoint, and its riders start behind that one.</summary>
    public const int ZoneGoal = 60, ZoneStart = 25;

    const int PointsBehind = 2, ZoneTiles = 7, LeadIn = 5;

    /// <summary>From a little behind a point to beyond the finish. Bends grow sharper with the slope.</summary>
    public static Circuit Stretch(IReadOnlyList<RaceItem> profile, int point, Dice dice)
    {
        var last = profile.Count - 1;
        point = Math.Min(point, last - 1);
        var first = point == 0 ? 0 : point - PointsBehind;
        List<TileKind> kinds = point == 0 ? [TileKind.Start, RoadStraight, RoadStraight] : Opening(profile, point, dice);
        for (var next = first + kinds.Count; next < last; next++)
            kinds.Add(Streamed(profile[next - 1].Slope, profile[next].Slope, dice));
        TileKind[] beyondTheLine = [TileKind.Start, RoadStraight, Draw(3, 8, dice), Draw(3, 8, dice)];
        return ToFinish(profile, [.. kinds.Take(last - first), .. beyondTheLine], first);
    }

    /// <summary>The way to one line, by its slope and all in its surroundings.</summary>
    public static Circuit MakeSpecial(IReadOnlyList<RaceItem> profile, int point)
    {
        int[] kinds = profile[point].Slope switch
        {
            <= -3 => [13, 1, 1, 2, 3, 2, 1],
            <= 1 => [1, 1, 1, 2, 3, 4, 5],
            <= 5 => [12, 1, 1, 4, 5, 4, 4],
            <= 9 => [12, 12, 1, 8, 8, 9, 9],
            _ => [12, 8, 9, 10, 10, 11, 11],
        };
        var first = point - ZoneGoal / Circuit.WaypointsPerTile;
        var set = profile.Select((other, at) => at >= first && at < first + ZoneTiles ? other.In(profile[point].Environment) : other);
        return new([.. set], kinds.Cast<TileKind>(), first, [new(point, ZoneGoal)]);
    }

    /// <summary>The whole stage: it keeps its heights, but every tile and what lies beside it are drawn.</summary>
    public static Circuit MakeRoadXP(IReadOnlyList<RaceItem> profile, Dice dice)
    {
        var last = profile.Count - 1;
        List<RaceItem> drawn = [.. profile.Select((point, at) => point.In(at == 0 || at == last ? 1 : dice.Between(1, 5)))];
        IEnumerable<TileKind> Any(int tiles) => Enumerable.Range(0, tiles).Select(_ => Draw(1, 14, dice));
        return ToFinish(drawn, [.. Any(LeadIn), TileKind.Start, .. Any(last - 1), TileKind.Start], first: -LeadIn);
    }

    /// <summary>Two straights behind the point, and three tiles by the way the slope changes from it on.</summary>
    static List<TileKind> Opening(IReadOnlyList<RaceItem> profile, int point, Dice dice)
    {
        int SlopeAt(int at) => profile[Math.Clamp(at, 0, profile.Count - 1)].Slope;
        List<TileKind> kinds = [];
        for (var at = point - PointsBehind; at <= point + PointsBehind; at++)
        {
            var balance = kinds.Count(kind => kind == RoadUp) - kinds.Count(kind => kind == RoadDown);
            kinds.Add(at < point
                ? SlopeAt(at) switch { >= 2 => RoadUp, <= -2 => RoadDown, _ => RoadStraight }
                : (SlopeAt(at) - SlopeAt(at - 1)) switch
                {
                    > 0 => balance < 1 ? RoadUp : Draw(3, 11, dice),
                    < 0 => balance >= 0 ? RoadDown : Draw(3, 8, dice),
                    _ => Draw(1, 8, dice),
                });
        }
        return kinds;
    }

    static TileKind Streamed(int before, int slope, Dice dice) => (slope - before, slope) switch
    {
        ( >= 2, _) => RoadUp,
        ( <= -2, _) => RoadDown,
        (_, <= -6) => Draw(4, 10, dice),
        (_, <= 2) => Draw(1, 8, dice),
        (_, <= 5) => Draw(3, 8, dice),
        _ => Draw(8, 10, dice),
    };

    static TileKind Draw(int lowest, int highest, Dice dice) => (TileKind)dice.Between(lowest, highest);

    /// <summary>A bend that would turn the road back on itself is laid as its mirror.</summary>
    static Circuit ToFinish(IReadOnlyList<RaceItem> profile, List<TileKind> kinds, int first)
    {
        var last = profile.Count - 1;
        var road = new Circuit(profile, [], first, [new(last, (last - first) * Circuit.WaypointsPerTile)]);
        var bearing = 0;
        foreach (var drawn in kinds)
        {
            var kind = Math.Abs(bearing + drawn.Bend) > Circuit.WidestBearing ? drawn.Mirrored : drawn;
            bearing += kind.Bend;
            road.CreateTile(kind);
        }
        return road;
    }
}
