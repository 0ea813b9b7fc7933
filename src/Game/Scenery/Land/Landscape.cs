using System.Numerics;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>
/// All the scenery of a circuit. It is built a piece a frame ahead of the race and dropped behind it,
/// so that the camera finds it standing at whichever group it jumps to.
/// </summary>
public sealed class Landscape
{
    const float Lead = View3D.Reach + LandPatch.Size;

    /// <summary>At its largest it still keeps clear of the road.</summary>
    static readonly Vector3 SideHill = new(18, 14, 18);

    readonly Circuit circuit;
    readonly Terrain terrain;
    readonly Occasions occasions;
    readonly Signboards signs;
    readonly Skyline skyline;
    readonly Dictionary<(int Column, int Row), Piece> patches = [];
    readonly Dictionary<int, Piece> tiles = [];
    readonly Queue<Action> toBuild = [];
    int? plannedRow;

    public Landscape(Circuit circuit, Typesetter type, Climate? climate = null)
    {
        this.circuit = circuit;
        terrain = new(circuit, climate ?? Climate.Temperate);
        occasions = new(circuit, type);
        signs = new(type);
        skyline = new(circuit, terrain);
    }

    public Climate Climate => terrain.Climate;

    public bool HasAudience { get; set; } = true;

    /// <summary>Away from the arches, spectators stand in knots of drawn sizes instead of wherever the road attracts them.</summary>
    public bool CrowdsByDensity { get; init; }

    /// <summary>The only tiles of road to be shown; null for all.</summary>
    public TileWindow? ActiveTiles { get; set; }

    /// <summary>Pieces that stand at present.</summary>
    public int Pieces => patches.Count + tiles.Count;

    /// <summary>Pieces that the camera needed before they had been prepared, each a moment's wait.</summary>
    public int BuiltOnSight { get; private set; }

    /// <summary>Once a frame, with the distances along the road between which the camera may turn up.</summary>
    public void Prepare(float tail, float head)
    {
        if (toBuild.TryDequeue(out var build))
        {
            build();
            return;
        }
        var firstRow = RowOf(circuit.At(tail).Position.Z - Lead);
        var row = Math.Max(firstRow, plannedRow + 1 ?? firstRow);
        if (row > RowOf(circuit.At(head).Position.Z + Lead))
            return;
        plannedRow = row;
        Plan(row);
        DropBefore(firstRow);
    }

    /// <summary>Adds what the view's camera sees. <paramref name="along"/> is about where on the road it is.</summary>
    public void Show(View3D view, float along, float time)
    {
        var eye = view.Camera.Eye;
        var frustum = view.Frustum;
        var before = Pieces;
        foreach (var tile in TilesBetween(eye.Z - View3D.Reach, eye.Z + View3D.Reach).Where(tile => ActiveTiles?.Holds(tile) ?? true))
            if (MayBeSeen(frustum, circuit.At((tile + 0.5f) * Circuit.TileLength).Position - eye, Circuit.TileLength))
                Tile(tile).Show(view, frustum, time, HasAudience);
        for (var row = RowOf(eye.Z - View3D.Reach); row <= RowOf(eye.Z + View3D.Reach); row++)
            for (var column = RowOf(eye.X - View3D.Reach); column <= RowOf(eye.X + View3D.Reach); column++)
                if (MayBeSeen(frustum, new Vector3(column + 0.5f, 0, row + 0.5f) * LandPatch.Size - eye with { Y = 0 }, LandPatch.Size))
                    Patch(column, row).Show(view, frustum, time, HasAudience);
        BuiltOnSight += Pieces - before;
        skyline.Show(view, along);
    }

    /// <summary>Raises a hill to the right of a tile's end and, six times in ten, one to its left. They go with the tile.</summary>
    public void makeSideHills(int tile, Dice dice)
    {
        void Raise(float along, int side)
        {
            var foot = circuit.At(along).Beside(side * dice.Between(40, 79));
            var size = SideHill * new Vector3(dice.Between(0.7f, 1.2f), dice.Between(0.7f, 1.2f), dice.Between(0.7f, 1.2f));
            var place = Piece.Standing(foot, float.DegreesToRadians(dice.Below(360)), size);
            Tile(tile).Add(Props.Hill, new(place, Climate[terrain.CountryAt(along)].Grass));
        }

        Raise((tile + 1) * Circuit.TileLength - Circuit.WaypointSpacing, side: 1);
        if (dice.Below(10) < 6)
            Raise((tile + 0.5f) * Circuit.TileLength, side: -1);
    }

    /// <summary>A generous guess that needs no piece built: land far off may lie well above or below the eye.</summary>
    static bool MayBeSeen(in Frustum frustum, Vector3 fromEye, float size) =>
        fromEye.Length() < View3D.Reach && frustum.Touches(fromEye, size + 0.15f * fromEye.Length());

    static int RowOf(float coordinate) => (int)MathF.Floor(coordinate / LandPatch.Size);

    IEnumerable<int> TilesBetween(float nearZ, float farZ)
    {
        var (from, to) = terrain.RoadBetween(nearZ, farZ);
        var first = (int)MathF.Floor(from / Circuit.TileLength);
        return Enumerable.Range(first, (int)MathF.Floor(to / Circuit.TileLength) - first + 1);
    }

    void Plan(int row)
    {
        float nearZ = row * LandPatch.Size, farZ = nearZ + LandPatch.Size;
        foreach (var tile in TilesBetween(nearZ, farZ))
            toBuild.Enqueue(() => Tile(tile));
        var road = TilesBetween(nearZ - View3D.Reach, farZ + View3D.Reach)
            .Select(tile => circuit.At(tile * Circuit.TileLength).Position.X).ToList();
        foreach (var column in Enumerable.Range(RowOf(road.Min() - Lead), RowOf(road.Max() + Lead) - RowOf(road.Min() - Lead) + 1))
            toBuild.Enqueue(() => Patch(column, row));
    }

    void DropBefore(int firstRow)
    {
        var firstTile = TilesBetween(firstRow * LandPatch.Size, firstRow * LandPatch.Size).First();
        foreach (var behind in patches.Keys.Where(patch => patch.Row < firstRow))
            patches.Remove(behind);
        foreach (var behind in tiles.Keys.Where(tile => tile < firstTile))
            tiles.Remove(behind);
    }

    Piece Tile(int tile) => tiles.TryGetValue(tile, out var piece)
        ? piece
        : tiles[tile] = Roadside.Build(circuit, terrain, occasions, signs, tile, CrowdsByDensity);

    Piece Patch(int column, int row) => patches.TryGetValue((column, row), out var piece)
        ? piece
        : patches[(column, row)] = Planting.Build(new(terrain, column, row, circuit.Profile[0].Height), terrain.Seed);
}
