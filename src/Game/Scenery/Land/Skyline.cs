/*
 * Draws the mountains on the horizon as two rings around the camera, so they are never reached.
 * Show runs per view: it asks CountryAround for the mean of the land near this stretch of road,
 * then sizes, tints and places each mountain from that. The shapes are a few static meshes shared
 * by all mountains, told apart by size, bearing and tint. Differences between mountains come from
 * hashes of their index and the terrain's seed, so they hold still from one call to the next.
 */
using System.Numerics;
using Musette.Game.Race;
using static Musette.Engine.Noise;

namespace Musette.Game.Scenery;

/// <summary>Two rings of mountains that travel with the camera. They rise and fall with the country, and leave the sea open.</summary>
sealed class Skyline(Circuit circuit, Terrain terrain)
{
    const int Massifs = 15;
    const float Foot = 170;

    static readonly Mesh[] Shapes = [.. Enumerable.Range(0, 4).Select(shape => Massif(shape, snowy: false))];
    static readonly Mesh[] SnowyShapes = [.. Enumerable.Range(4, 4).Select(shape => Massif(shape, snowy: true))];

    /// <summary>A stage that never leaves the plain has only low hills around it.</summary>
    readonly float grandeur = float.Lerp(0.2f, 1, Ramp(100, 600, circuit.Profile.Max(point => point.Height)));

    public void Show(View3D view, float along)
    {
        var (peaks, coast) = CountryAround(along);
        var (near, far) = terrain.Climate.Ranges;
        // The caps turn whiter where the peaks are high and the climate is cold.
        var cap = far.Mixed(0xB8B8AA, 0.4f).Mixed(0xFFFFFF, Ramp(0.55f, 0.8f, peaks - terrain.Climate.Warmth / 3000));
        for (var index = 0; index < 2 * Massifs; index++)
        {
            var outer = index % 2 == 1;
            // Thirty mountains stand 12 degrees apart, each shifted by up to 6 either way. Even
            // ones form the inner ring, odd ones the outer.
            var bearing = MathF.PI * (index + Hash(index, 1, terrain.Seed) - 0.5f) / Massifs;
            var (east, north) = MathF.SinCos(bearing);
            // With a full coast the half towards the sea drops to 0, and the mountains next to it
            // shrink step by step instead of ending abruptly.
            var dry = 1 - coast * Ramp(-0.35f, 0, east * terrain.SeaSide);
            // Foot is added because the mountain starts that far below the eye. Without peaks the
            // height is 170 + 45, so a hill of about 45 still shows above eye level.
            var height = (Foot + (outer ? 440 : 130) * peaks * (0.55f + 0.6f * Hash(index, 2, terrain.Seed)) + 45) * dry;
            var size = outer ? new Vector3(760, height, 420) : new Vector3(520, height, 260);
            var foot = view.Camera.Eye + new Vector3(east, 0, north) * (outer ? 1750 : 1150) - Vector3.UnitY * Foot;
            // The sum is taken before the mask, which clears the sign: a negative seed would
            // otherwise give a negative index.
            var shape = (outer ? SnowyShapes : Shapes)[(index / 2 + terrain.Seed & int.MaxValue) % Shapes.Length];
            if (dry > 0.05f)
                view.Add(shape, new Instance(Piece.Standing(foot, bearing, size), outer ? far : near, cap));
        }
    }

    /// <summary>Means over a long stretch of road, so that the horizon changes too slowly to be noticed.</summary>
    (float Peaks, float Coast) CountryAround(float along)
    {
        const float reach = 600;
        float peaks = 0, coast = 0, total = 0;
        // Samples sit on whole tiles, not at steps from the camera, so they stay put as it moves.
        // Their weight falls to 0 at the ends of the reach, so a tile enters or leaves the mean
        // without a jump.
        for (var at = MathF.Floor((along - reach) / Circuit.TileLength) * Circuit.TileLength; at < along + reach; at += Circuit.TileLength)
        {
            var weight = MathF.Max(0, reach - MathF.Abs(at - along));
            var country = terrain.CountryAt(at);
            // High ground counts as mountainous whatever its country, and grandeur does not damp
            // it.
            peaks += weight * MathF.Max(Countryside.Of(country).Peaks * grandeur, Ramp(0, 1700, circuit.PointAt(at).Height));
            coast += country == Surroundings.Coast ? weight : 0;
            total += weight;
        }
        return (peaks / total, Ramp(0.1f, 0.55f, coast / total));
    }

    static Mesh Massif(int shape, bool snowy) => Massif(shape, snowy, 26, 14).Or(Massif(shape, snowy, 18, 8), from: 1);

    static Mesh Massif(int shape, bool snowy, int columns, int rows)
    {
        Vector3 Point(int column, int row)
        {
            // The jitter is at most 0.35 of a cell each way, so neighbouring points cannot change
            // places and fold the mesh.
            var x = 2f * (column + 0.7f * Hash(column, row, shape) - 0.35f) / columns - 1;
            var z = 2f * (row + 0.7f * Hash(row, column, shape + 9) - 0.35f) / rows - 1;

            // The rim hangs down, so that no sky shows under a mountain from a high pass.
            if (column % columns == 0 || row % rows == 0)
                return new(x, -1, z);
            // Noise near 0.5 gives 1, and falls to 0 towards either extreme, which draws crests
            // along the middle values. Squaring narrows them; the height factor below runs from
            // 0.42 to 1.1.
            var ridge = 1 - MathF.Abs(2 * Rough(x * 2.6f + 9, z * 1.6f + 9, shape) - 1);
            return new(x, Ramp(1.15f, -0.1f, MathF.Sqrt(x * x + z * z)) * (0.42f + 0.68f * ridge * ridge), z);
        }

        // Faces use the instance's two tints instead of fixed colours: rock first, cap second. The
        // snow line wavers with noise between about 0.6 and 0.7 of the height.
        var mesh = new MeshBuilder { Mottle = 0.03f };
        void Face(Vector3 a, Vector3 b, Vector3 c) =>
            mesh.Triangle(a, b, c, snowy && (a.Y + b.Y + c.Y) / 3 > 0.6f + 0.1f * Smooth(a.X * 9, a.Z * 9) ? Tint.Second : Tint.First);
        // Each corner is worked out anew for every face that uses it. This closes without cracks
        // only because Point gives the same result for the same column and row.
        for (var column = 0; column < columns; column++)
            for (var row = 0; row < rows; row++)
            {
                Face(Point(column, row), Point(column + 1, row), Point(column + 1, row + 1));
                Face(Point(column, row), Point(column + 1, row + 1), Point(column, row + 1));
            }
        return mesh.Build(castsShadow: false, isBackdrop: true);
    }
}
