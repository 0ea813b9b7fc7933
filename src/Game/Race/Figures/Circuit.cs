using System.Numerics;

namespace Musette.Game.Race;

/// <param name="Distance">Units along the road.</param>
/// <param name="Metres">The stage distance that a figure has reached when it rides to this waypoint.</param>
public readonly record struct Waypoint(float Distance, int Metres);

/// <summary>A line across the road that riders race for: a sprint, the top of a climb or the finish.</summary>
/// <param name="Point">Index of the profile point.</param>
/// <param name="Waypoint">Index of the waypoint on the line.</param>
public readonly record struct Goal(int Point, int Waypoint);

/// <summary>
/// The road of a stage: a tile for every profile point and three more to roll out on, with bends drawn by chance.
/// X is right, Y up and Z ahead at the start. Riders are life size, but the road is ten times shorter than the stage:
/// a unit along it stands for ten metres. Distances count from the first profile point; before it and after the
/// last tile the road runs straight on.
/// </summary>
public sealed class Circuit
{
    public const float TileLength = 50;
    public const int WaypointsPerTile = 12;
    public const float WaypointSpacing = TileLength / WaypointsPerTile;
    public const float MetresPerUnit = 10;
    public const float HalfWidth = 5;

    /// <summary>The riders line up behind this waypoint.</summary>
    public const int StartWaypoint = 8;

    const int RunOutTiles = 3;
    const double KmPerWaypoint = 0.0416;
    const int Straight = 1;

    /// <summary>Heights shrink less than lengths: true gradients look tame on a screen.</summary>
    public const float MetresPerHeight = 8;

    // A road that never turns back on its first direction cannot meet itself.
    const int WidestBearing = 90;
    const int TurnBackFrom = 80;

    /// <summary>Degrees to the right, by tile type.</summary>
    static readonly int[] Bends = [0, 0, 8, -8, 15, -15, 25, -25, 33, -33, 45, -45, 0, 0];

    readonly List<Tile> tiles = [];
    readonly float[] heights;

    public Circuit(IReadOnlyList<RaceItem> profile, Dice dice)
    {
        Profile = profile;
        heights = [.. profile.Select(point => (point.Height - profile[0].Height) / MetresPerHeight)];
        CreateCircuit(dice);
    }

    public IReadOnlyList<RaceItem> Profile { get; }

    public List<Waypoint> Waypoints { get; } = [];

    /// <summary>In road order; the last one is the finish.</summary>
    public List<Goal> Goals { get; } = [];

    public float Length => tiles.Count * TileLength;

    public int FinishWaypoint => Goals[^1].Waypoint;

    /// <summary>The waypoint of the goal at a profile point, or -1 where there is none.</summary>
    public int GoalWaypoint(int point) => Goals.FindIndex(goal => goal.Point == point) is >= 0 and var found ? Goals[found].Waypoint : -1;

    public RaceItem PointAt(float distance) => Profile[Math.Clamp((int)(distance / TileLength), 0, Profile.Count - 1)];

    public bool IsCobbled(float distance) => PointAt(distance).Extra1 == (int)RoadSurface.Cobbles;

    /// <summary>Metres above the sea.</summary>
    public float AltitudeAt(float distance) => Profile[0].Height + Rise(distance).Height * MetresPerHeight;

    /// <summary>Where a figure stands. Its lateral offset counts to the left.</summary>
    public Vector3 Place(float distance, float offset) => At(distance).Beside(-offset);

    public RoadPose At(float distance)
    {
        var index = Math.Clamp((int)(distance / TileLength), 0, tiles.Count - 1);
        var tile = tiles[index];
        var (ground, heading) = tile.Follow(distance - index * TileLength);
        var (height, gradient) = Rise(distance);
        return new(new(ground.X, height, ground.Y), heading, gradient, tile.Curvature);
    }

    void CreateCircuit(Dice dice)
    {
        var last = Profile.Count - 1;
        var bearing = 0;
        for (var point = 0; point <= last; point++)
        {
            var between = point > 0 && point < last;
            var type = between ? dice.Pick(Candidates(bearing)) : Straight;
            bearing += Bends[type];
            if (between && (Profile[point].Type == PointTypes.Sprint || PointTypes.HasClimbBanner(Profile[point].Type)))
                Goals.Add(new(point, Waypoints.Count));
            CreateTile(type, Profile[point].Km);
        }
        Goals.Add(new(last, Waypoints.Count));
        for (var extra = 0; extra < RunOutTiles; extra++)
            CreateTile(Straight, (last + extra) * 0.5);
    }

    static int[] Candidates(int bearing) =>
    [
        .. Enumerable.Range(Straight, Bends.Length - 1).Where(type => Math.Abs(bearing) > TurnBackFrom
            ? type == Straight || Bends[type] * bearing < 0
            : Math.Abs(bearing + Bends[type]) <= WidestBearing)
    ];

    void CreateTile(int type, double km)
    {
        var (start, heading) = tiles.Count == 0 ? default : tiles[^1].Follow(TileLength);
        tiles.Add(new(start, heading, float.DegreesToRadians(Bends[type]) / TileLength));
        for (var step = 0; step < WaypointsPerTile; step++)
            Waypoints.Add(new(Waypoints.Count * WaypointSpacing, (int)((km + step * KmPerWaypoint) * 1000)));
    }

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

    float HeightOf(int point) => heights[Math.Clamp(point, 0, heights.Length - 1)];

    /// <summary>An arc on the map.</summary>
    readonly record struct Tile(Vector2 Start, float Heading, float Curvature)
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
