using System.Numerics;

namespace Musette.Game.Race;

/// <param name="Distance">Units along the road.</param>
/// <param name="Metres">The stage distance that a figure has reached when it rides to this waypoint.</param>
public readonly record struct Waypoint(float Distance, int Metres);

/// <summary>A line across the road that riders race for: a sprint, the top of a climb or the finish.</summary>
/// <param name="Point">Index of the profile point.</param>
/// <param name="Waypoint">Index of the waypoint on the line.</param>
public readonly record struct Goal(int Point, int Waypoint);

/// <summary>Some tiles in a row, by their profile points. Both ends belong to it.</summary>
public readonly record struct TileWindow(int First, int Last)
{
    public bool Holds(int tile) => tile >= First && tile <= Last;
}

/// <summary>
/// A road laid tile by tile, one for each point of a profile, which gives it its heights and surroundings.
/// X is right, Y up and Z ahead at the first tile. Riders are life size, but the road is ten times shorter than the stage:
/// a unit along it stands for ten metres. Distances count from the profile's first point, wherever the tiles begin; before the
/// first tile and after the last the road runs straight on.
/// </summary>
public sealed class Circuit
{
    public const float TileLength = 50;
    public const int WaypointsPerTile = 12;
    public const float WaypointSpacing = TileLength / WaypointsPerTile;
    public const float MetresPerUnit = 10;
    public const float HalfWidth = 5;

    /// <summary>The riders line up behind this distance.</summary>
    public const float StartLine = 8 * WaypointSpacing;

    /// <summary>Heights shrink less than lengths: true gradients look tame on a screen.</summary>
    public const float MetresPerHeight = 8;

    /// <summary>Degrees. A road that never turns back on its first direction cannot meet itself. Only such a one has land.</summary>
    public const int WidestBearing = 90;

    const int TurnBackFrom = 80;
    const int RunOutTiles = 3;
    const double KmPerWaypoint = 0.0416;

    readonly List<Tile> tiles = [];
    readonly float[] heights;

    /// <summary>The road of these tiles, however they turn. The first lies at the profile's point <paramref name="firstPoint"/>.</summary>
    public Circuit(IReadOnlyList<RaceItem> profile, IEnumerable<TileKind> kinds, int firstPoint = 0, IEnumerable<Goal>? goals = null)
    {
        Profile = profile;
        FirstPoint = firstPoint;
        Goals = [.. goals ?? []];
        heights = [.. profile.Select(point => (point.Height - profile[0].Height) / MetresPerHeight)];
        foreach (var kind in kinds)
            CreateTile(kind);
    }

    /// <summary>A whole stage with bends drawn by chance, its finish after the last point, and three tiles to roll out on.</summary>
    public Circuit(IReadOnlyList<RaceItem> profile, Dice dice) : this(profile, CreateCircuit(profile.Count, dice), 0,
        [.. Banners(profile, firstPoint: 0), new(profile.Count - 1, profile.Count * WaypointsPerTile)])
    {
        // A climb goes on to the line, or the riders would come to it hidden behind a crest.
        if (heights is [.., var before, var last] && last > before)
            heights = [.. heights, 2 * last - before];
    }

    public IReadOnlyList<RaceItem> Profile { get; }

    public int FirstPoint { get; }

    public IEnumerable<TileKind> Kinds => tiles.Select(tile => tile.Kind);

    /// <summary>Of the tiles, from the first.</summary>
    public List<Waypoint> Waypoints { get; } = [];

    /// <summary>In road order. One at the profile's last point is the finish.</summary>
    public IReadOnlyList<Goal> Goals { get; }

    /// <summary>A distance beyond the last tile is one on a later lap.</summary>
    public bool IsLoop { get; private set; }

    /// <summary>The distance at which the last tile ends.</summary>
    public float Length => (FirstPoint + tiles.Count) * TileLength;

    public bool HasStart => tiles.ElementAtOrDefault(-FirstPoint).Kind == TileKind.Start;

    public bool HasFinish => Goals is [.., var last] && IsFinish(last);

    public int FinishWaypoint => Goals[^1].Waypoint;

    float Beginning => FirstPoint * TileLength;

    /// <summary>The sprints and tops from a point on, each where its own tile begins.</summary>
    public static IEnumerable<Goal> Banners(IReadOnlyList<RaceItem> profile, int firstPoint) => profile.Index().SkipLast(1)
        .Where(point => point.Index > firstPoint && (point.Item.Type == PointTypes.Sprint || PointTypes.HasClimbBanner(point.Item.Type)))
        .Select(point => new Goal(point.Index, (point.Index - firstPoint) * WaypointsPerTile));

    public bool IsFinish(Goal goal) => goal.Point == Profile.Count - 1;

    /// <summary>The waypoint of the goal at a profile point, or -1 where there is none.</summary>
    public int GoalWaypoint(int point) => Goals.Where(goal => goal.Point == point).Select(goal => goal.Waypoint).FirstOrDefault(-1);

    public RaceItem PointAt(float distance) => Profile[Math.Clamp((int)(OnFirstLap(distance) / TileLength), 0, Profile.Count - 1)];

    public bool IsCobbled(float distance) => PointAt(distance).Extra1 == (int)RoadSurface.Cobbles;

    /// <summary>Metres above the sea.</summary>
    public float AltitudeAt(float distance) => Profile[0].Height + Rise(distance).Height * MetresPerHeight;

    public RoadPose At(float distance)
    {
        var along = OnFirstLap(distance) - Beginning;
        var index = Math.Clamp((int)(along / TileLength), 0, tiles.Count);
        var tile = along < 0 ? default : index < tiles.Count ? tiles[index] : Next(TileKind.RoadStraight);
        var (ground, heading) = tile.Follow(along - index * TileLength);
        var (height, gradient) = Rise(distance);
        return new(new(ground.X, height, ground.Y), heading, gradient, tile.Curvature);
    }

    /// <summary>Lays one more tile at the end, which opens a loop.</summary>
    public void CreateTile(TileKind kind)
    {
        var point = FirstPoint + tiles.Count;
        var km = point < 0 ? point * 0.5 : point < Profile.Count ? Profile[point].Km : (point - 1) * 0.5;
        IsLoop = false;
        tiles.Add(Next(kind));
        for (var step = 0; step < WaypointsPerTile; step++)
            Waypoints.Add(new((point * WaypointsPerTile + step) * WaypointSpacing, (int)((km + step * KmPerWaypoint) * 1000)));
    }

    /// <summary>Takes the last tile away, if there is one.</summary>
    public void RemoveTile()
    {
        if (tiles.Count == 0)
            return;
        IsLoop = false;
        tiles.RemoveAt(tiles.Count - 1);
        Waypoints.RemoveRange(Waypoints.Count - WaypointsPerTile, WaypointsPerTile);
    }

    /// <summary>Joins the end to the beginning. They must meet, as they do when tiles that turn by 180° are laid twice.</summary>
    public Circuit CloseLoop()
    {
        var end = Next(TileKind.RoadStraight);
        if (tiles.Count == 0 || end.Start.Length() > 0.1f || tiles.Sum(tile => tile.Kind.Bend) % 360 != 0)
            throw new InvalidOperationException("The road does not come back to its beginning.");
        IsLoop = true;
        return this;
    }

    static IEnumerable<TileKind> CreateCircuit(int points, Dice dice)
    {
        yield return TileKind.Start;
        var bearing = 0;
        for (var point = 1; point < points + RunOutTiles; point++)
        {
            var kind = point < points - 1 ? dice.Pick(Candidates(bearing)) : TileKind.RoadStraight;
            bearing += kind.Bend;
            yield return kind;
        }
    }

    static TileKind[] Candidates(int bearing) =>
    [
        .. Enum.GetValues<TileKind>().Where(kind => kind <= TileKind.RoadDown && (Math.Abs(bearing) > TurnBackFrom
            ? kind == TileKind.RoadStraight || kind.Bend * bearing < 0
            : Math.Abs(bearing + kind.Bend) <= WidestBearing))
    ];

    Tile Next(TileKind kind)
    {
        var (start, heading) = tiles.Count == 0 ? default : tiles[^1].Follow(TileLength);
        return new(kind, start, heading, float.DegreesToRadians(kind.Bend) / TileLength);
    }

    float OnFirstLap(float distance) =>
        IsLoop ? distance - MathF.Floor((distance - Beginning) / (Length - Beginning)) * (Length - Beginning) : distance;

    /// <summary>A quadratic spline over the profile's heights, so that the gradient changes without a kink.</summary>
    (float Height, float Gradient) Rise(float distance)
    {
        var along = distance / TileLength + 0.5f;
        var point = (int)MathF.Floor(along);
        var share = along - point;
        float before = HeightOf(point - 1), here = HeightOf(point), after = HeightOf(point + 1);
        var height = float.Lerp(float.Lerp((before + here) / 2, here, share), float.Lerp(here, (here + after) / 2, share), share);
        return (height, float.Lerp(here - before, after - here, share) / TileLength);
    }

    float HeightOf(int point) => heights[Math.Clamp((int)(OnFirstLap((point + 0.5f) * TileLength) / TileLength), 0, heights.Length - 1)];

    /// <summary>An arc on the map.</summary>
    readonly record struct Tile(TileKind Kind, Vector2 Start, float Heading, float Curvature)
    {
        public (Vector2 Ground, float Heading) Follow(float length)
        {
            var turn = Curvature * length;
            var chord = Curvature == 0 ? length : 2 * MathF.Sin(turn / 2) / Curvature;
            var (sin, cos) = MathF.SinCos(Heading + turn / 2);
            return (Start + new Vector2(sin, cos) * chord, Heading + turn);
        }
    }
}
