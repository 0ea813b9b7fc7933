using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The ground under a tile of road, and what lines it on either hand.</summary>
public readonly record struct TileSetting(Surroundings Ground, Surroundings Left, Surroundings Right)
{
    public TileSetting(Surroundings all) : this(all, all, all)
    {
    }

    public Surroundings On(int side) => side < 0 ? Left : Right;
}

/// <summary>The scenery of a road that may turn as it likes: its tiles with what lines them, on a bank over a plain.</summary>
/// <param name="settingOf">Of the tile at a profile point. A tile is built anew when its setting, place or surface changes.</param>
public sealed class PlainLand(Circuit circuit, Typesetter type, Func<int, TileSetting> settingOf)
{
    /// <summary>Of the ground beside the road, which is level with it as far as <see cref="LevelWidth"/> from its middle.</summary>
    public const float GroundHeight = -Terrain.UnderRoad, LevelWidth = 34;

    const int TilesInSight = 10, Seed = 5;
    const float Field = 60;

    static readonly Mesh Plain = MeshBuilder.Make(LayFields, castsShadow: false);

    /// <summary>Across the bank, from the middle of the road outwards.</summary>
    static readonly (float Out, float Up)[] Bank =
        [(0, GroundHeight), (16, GroundHeight), (LevelWidth, GroundHeight), (60, -6), (150, -60)];

    readonly Occasions occasions = new(circuit, type);
    readonly Signboards signs = new(type);
    readonly Dictionary<int, (Look Look, Piece Roadside, Mesh Bank)> tiles = [];

    public static Climate Climate => Climate.Temperate;

    /// <summary>Trees on the bank, as thick as the surroundings of each side have them.</summary>
    public bool HasWoods { get; init; } = true;

    /// <summary>Adds what the view's camera sees: the whole of a loop, or else the tiles around <paramref name="along"/>.</summary>
    public void Show(View3D view, float along, float time)
    {
        var frustum = view.Frustum;
        int here = (int)(along / Circuit.TileLength), first = circuit.FirstPoint, end = (int)(circuit.Length / Circuit.TileLength);
        if (!circuit.IsLoop)
        {
            first = Math.Max(first, here - TilesInSight);
            end = Math.Min(end, here + TilesInSight);
        }
        foreach (var gone in tiles.Keys.Where(tile => tile < first || tile >= end))
            tiles.Remove(gone);
        var lowest = circuit.At(along).Position.Y;
        for (var tile = first; tile < end; tile++)
        {
            var halfway = (tile + 0.5f) * Circuit.TileLength;
            var look = new Look(settingOf(tile), circuit.At(halfway), circuit.IsCobbled(halfway));
            if (!tiles.TryGetValue(tile, out var built) || built.Look != look)
                tiles[tile] = built = (look, BuildRoadside(tile, look.Setting), BuildBank(tile, look.Setting.Ground));
            built.Roadside.Show(view, frustum, time, withCrowd: true);
            view.Add(built.Bank, new Instance(Matrix4x4.Identity));
            lowest = Math.Min(lowest, Math.Min(HeightAt(tile), Math.Min(HeightAt(tile + 0.5f), HeightAt(tile + 1))));
        }
        var eye = view.Camera.Eye;
        var middle = new Vector3(MathF.Round(eye.X / Field) * Field, lowest + GroundHeight - 0.1f, MathF.Round(eye.Z / Field) * Field);
        var ground = first < end ? settingOf(Math.Clamp(here, first, end - 1)).Ground : default;
        view.Add(Plain, new Instance(Matrix4x4.CreateTranslation(middle), Grass(ground)));
    }

    // Many small faces, because haze is worked out at their corners.
    static void LayFields(MeshBuilder mesh)
    {
        const float reach = 16 * Field;
        for (var x = -reach; x < reach; x += Field)
            for (var z = -reach; z < reach; z += Field)
                mesh.Quad(new(x, 0, z), new(x + Field, 0, z), new(x + Field, 0, z + Field), new(x, 0, z + Field), Tint.First);
    }

    float HeightAt(float tile) => circuit.At(tile * Circuit.TileLength).Position.Y;

    static Tint Grass(Surroundings ground) => ground == Surroundings.Town ? 0xBDB7A4 : Climate[ground].Grass;

    Piece BuildRoadside(int tile, TileSetting setting)
    {
        var wayside = new Wayside(Climate, Seed, SeaSide: 0, OnMountainside: false,
            side => setting.On(side) == Surroundings.Town, setting.On);
        var piece = new Roadside(circuit, wayside, occasions, signs, tile).Build(byDensity: false);
        var dice = new Dice(tile);
        foreach (var side in Sketching.Sides.Where(side => HasWoods && !wayside.InTown(side)))
        {
            var country = Climate[setting.On(side)];
            for (var count = 0; count < 45 * country.Woods; count++)
            {
                var tree = dice.Pick(country.Trees);
                var foot = circuit.At((tile + dice.Fraction()) * Circuit.TileLength)
                    .Beside(side * dice.Between(14, LevelWidth), GroundHeight);
                var place = Piece.Standing(foot, dice.Between(0, MathF.Tau), dice.Between(1.1f, 1.7f));
                piece.Add(Trees.Model(tree, near: true), new(place, Trees.Leaves(tree, dice)));
            }
        }
        return piece;
    }

    Mesh BuildBank(int tile, Surroundings ground) => MeshBuilder.Make(mesh =>
    {
        const float slices = 6;
        for (var slice = 0; slice < slices; slice++)
        {
            var near = circuit.At((tile + slice / slices) * Circuit.TileLength);
            var far = circuit.At((tile + (slice + 1) / slices) * Circuit.TileLength);
            foreach (var side in Sketching.Sides)
                foreach (var (inner, outer) in Bank.Zip(Bank.Skip(1)))
                    mesh.Quad(near.Beside(side * inner.Out, inner.Up), near.Beside(side * outer.Out, outer.Up),
                        far.Beside(side * outer.Out, outer.Up), far.Beside(side * inner.Out, inner.Up), Grass(ground));
        }
    }, mottle: 0.015f, castsShadow: false);

    readonly record struct Look(TileSetting Setting, RoadPose Middle, bool IsCobbled);
}
