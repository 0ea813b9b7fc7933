/*
 * Turns the terrain into squares of ground with a mesh, and answers what lies at a place within
 * one. A patch samples the terrain at the corners of a grid, finer near the road, then bends its
 * edges to meet coarser neighbours; the mesh and later lookups read that grid. Colours are chosen
 * triangle by triangle from climate, height, slope and the irregular fields, which depend on
 * coordinates and seed alone and so run on across patch borders. In two-dimensional places, Y
 * holds the world's Z.
 */
using System.Numerics;
using Musette.Game.Race;
using static Musette.Engine.Noise;

namespace Musette.Game.Scenery;

/// <summary>One of the fields that the map is divided into.</summary>
/// <param name="Luck">The same all over the field.</param>
/// <param name="ToEdge">Roughly how far it is to the next field.</param>
readonly record struct Field(float Luck, float ToEdge)
{
    const float Width = 44;

    /// <summary>
    /// Each grid square holds one middle, shifted within it by digits of its luck, and a place
    /// belongs to the nearest middle. That may lie over a border, so the eight squares around are
    /// searched too.
    /// </summary>
    public static Field At(float x, float z, int seed)
    {
        int column = (int)MathF.Floor(x / Width), row = (int)MathF.Floor(z / Width);
        var best = default(Field);
        var least = float.MaxValue;
        var second = float.MaxValue;
        for (var i = column - 1; i <= column + 1; i++)
            for (var j = row - 1; j <= row + 1; j++)
            {
                var luck = Hash(i, j, seed);
                var middle = new Vector2(i + luck * 61 % 1, j + luck * 997 % 1) * Width;
                var squared = Vector2.DistanceSquared(middle, new(x, z));
                // Must come before least changes, as a new nearest pushes the old one into second
                // place. With least 100 and second 400, a squared distance of 50 makes second 100,
                // then least 50.
                second = MathF.Min(second, MathF.Max(least, squared));
                if (squared < least)
                    (best, least) = (new(luck, 0), squared);
            }
        return best with { ToEdge = (MathF.Sqrt(second) - MathF.Sqrt(least)) / 2 };
    }

    // Further draws are taken from the lower digits of the same luck.
    public bool RowsRunAcross => Luck * 29 % 1 < 0.5f;

    /// <summary>
    /// With Crops at 0 this is false, which keeps Pick away from the empty Rows of such country.
    /// </summary>
    public bool IsPlanted(Countryside country) => Luck * 13 % 1 < country.Crops;

    public Tint Pick(Tint[] tints) => tints[(int)(Luck * tints.Length)];
}

/// <summary>A square of ground. It is finer the nearer it lies to the road, which is where the camera always is.</summary>
sealed class LandPatch
{
    public const int Size = 128;

    const int Fine = 4, Medium = 8, Coarse = 16;
    const float TownWidth = 75;

    static readonly Tint Snow = 0xF3F1EA, Sand = 0xE6D6A4, Shallows = 0x6FB9BC, Sea = 0x3F8DB0, Soil = 0xBBA06E;

    readonly Terrain terrain;
    readonly Spot[,] spots;
    readonly int step, cells;
    readonly float startAltitude;

    public LandPatch(Terrain terrain, int column, int row, float startAltitude)
    {
        this.terrain = terrain;
        this.startAltitude = startAltitude;
        Corner = new(column * Size, row * Size);
        step = StepOf(column, row);
        cells = Size / step;
        spots = new Spot[cells + 1, cells + 1];
        for (var i = 0; i <= cells; i++)
            for (var j = 0; j <= cells; j++)
                spots[i, j] = terrain.At(Corner.X + i * step, Corner.Y + j * step);
        Join(StepOf(column - 1, row), k => (0, k));
        Join(StepOf(column + 1, row), k => (cells, k));
        Join(StepOf(column, row - 1), k => (k, 0));
        Join(StepOf(column, row + 1), k => (k, cells));
    }

    public Vector2 Corner { get; }

    public Climate Climate => terrain.Climate;

    public bool IsByTheRoad => step == Fine;

    public bool IsFarOff => step == Coarse;

    public Spot At(Vector2 place)
    {
        // Stopping just short of the last corner keeps i + 1 and j + 1 inside the array. A place
        // outside the patch gets the values of the nearest edge.
        var within = Vector2.Clamp((place - Corner) / step, Vector2.Zero, new(cells - 0.001f));
        int i = (int)within.X, j = (int)within.Y;
        var (u, v) = (within.X - i, within.Y - j);
        float Mean(Func<Spot, float> of) =>
            float.Lerp(float.Lerp(of(spots[i, j]), of(spots[i + 1, j]), u), float.Lerp(of(spots[i, j + 1]), of(spots[i + 1, j + 1]), u), v);
        return new(Mean(spot => spot.Height), Mean(spot => spot.FromRoad), spots[i, j].Along, Mean(spot => spot.OverSea));
    }

    /// <summary>One kind of country gives way to the next along a ragged line.</summary>
    public Surroundings CountryAt(Vector2 place, Spot spot) =>
        terrain.CountryAt(spot.Along + (Smooth(place.X / 40, place.Y / 40) - 0.5f) * MathF.Min(160, 3 * spot.FromRoad));

    public bool InTown(Spot spot) => spot.FromRoad < TownWidth && !spot.IsSeaward && terrain.InTown(spot.Along);

    public bool HidesValley(Spot spot, float tall) => terrain.HidesValley(spot, tall);

    /// <summary>Metres above the sea at which it is as cold in the Alps.</summary>
    public float Altitude(Spot spot) => startAltitude + spot.Height * Circuit.MetresPerHeight - Climate.Warmth;

    public Mesh Ground()
    {
        var mesh = new MeshBuilder(2 * cells * cells) { Mottle = 0.022f };
        for (var i = 0; i < cells; i++)
            for (var j = 0; j < cells; j++)
            {
                (int, int) a = (i, j), b = (i + 1, j), c = (i + 1, j + 1), d = (i, j + 1);
                // Alternate cells are cut along the other diagonal, so the slant does not run one
                // way over the ground. The corners keep their turning order, so the faces still
                // look the same way.
                if ((i + j) % 2 == 0)
                    (a, b, c, d) = (b, c, d, a);
                Face(mesh, a, b, c);
                Face(mesh, a, c, d);
            }
        return mesh.Build(castsShadow: false);
    }

    /// <summary>
    /// Judged at the middle of the patch from the terrain alone, so a neighbour's step is known
    /// before that neighbour is built.
    /// </summary>
    int StepOf(int column, int row) => terrain.At((column + 0.5f) * Size, (row + 0.5f) * Size).FromRoad switch
    {
        < 115 => Fine,
        < 330 => Medium,
        _ => Coarse,
    };

    /// <summary>Lays an edge onto that of a coarser neighbour, so that no crack opens between them.</summary>
    void Join(int neighbourStep, Func<int, (int I, int J)> edge)
    {
        // A finer or equal neighbour gives 0 or 1, and nothing moves. A fine patch beside a coarse
        // one has ratio 4, so corner 6 is set halfway between corners 4 and 8. Multiples of the
        // ratio stay put, the ends of the edge among them, so the four joins do not disturb each
        // other.
        var ratio = neighbourStep / step;
        ref Spot Nth(int k) => ref spots[edge(k).I, edge(k).J];
        for (var k = 0; k < cells && ratio > 1; k++)
        {
            var from = k - k % ratio;
            var lift = float.Lerp(Nth(from).Height, Nth(from + ratio).Height, (float)(k - from) / ratio) - Nth(k).Height;
            Nth(k) = Nth(k) with { Height = Nth(k).Height + lift, OverSea = Nth(k).OverSea + lift };
        }
    }

    void Face(MeshBuilder mesh, (int I, int J) first, (int I, int J) second, (int I, int J) third)
    {
        Vector3 a = Point(first), b = Point(second), c = Point(third);
        var middle = (a + b + c) / 3;
        Spot one = spots[first.I, first.J], two = spots[second.I, second.J], three = spots[third.I, third.J];
        var spot = new Spot(
            middle.Y, (one.FromRoad + two.FromRoad + three.FromRoad) / 3, one.Along, (one.OverSea + two.OverSea + three.OverSea) / 3);
        // 1 for level ground, 0 for a sheer face, about 0.71 at 45 degrees.
        var levelness = MathF.Abs(Vector3.Normalize(Vector3.Cross(b - a, c - a)).Y);
        if (!one.IsWater || !two.IsWater || !three.IsWater)
            mesh.Triangle(a, b, c, Colour(new(middle.X, middle.Z), spot, levelness));

        // Where the water lies under the land it does not show: the shore is the line on which the two cut each other.
        var wet = one.IsWater ? one : two.IsWater ? two : three;
        // Dry corners borrow the level of a wet one, so a triangle across the shore gets a flat of
        // water besides its land.
        Vector3 Flooded(Vector3 corner, Spot at) => corner with { Y = at.IsWater ? at.Surface : wet.Surface };
        if (wet.IsWater)
            mesh.Triangle(Flooded(a, one), Flooded(b, two), Flooded(c, three), Shallows.Mixed(Sea, Ramp(45, 150, spot.FromRoad)));
    }

    Vector3 Point((int I, int J) corner) => new(Corner.X + corner.I * step, spots[corner.I, corner.J].Height, Corner.Y + corner.J * step);

    Tint Colour(Vector2 place, Spot spot, float levelness)
    {
        var country = Climate[CountryAt(place, spot)];
        var altitude = Altitude(spot);
        // The order decides: near the road and in town there is no snow, scree or field, and snow
        // goes before scree except on slopes steeper than about 44 degrees.
        if (spot.FromRoad < 12 || InTown(spot))
            return Highland.Faded(country.Grass, altitude);
        if (Highland.IsSnow(place, altitude) && levelness > 0.72f)
            return Snow;
        if (Highland.IsScree(place, altitude))
            return Climate.Rock.Shaded(0.92f + 0.16f * Hash((int)place.X, (int)place.Y));
        var field = Field.At(place.X, place.Y, terrain.Seed);
        var cover = field.IsPlanted(country) ? Soil.Mixed(field.Pick(country.Rows), IsByTheRoad ? 0 : 0.6f) : field.Pick(country.Fields);
        // Sand begins below 2.8 over the sea and is full at 0.8. Rock is mixed in last and so
        // covers it, from about 31 degrees of slope and wholly from about 41.
        return Highland.Faded(cover, altitude).Mixed(Sand, Ramp(2.8f, 0.8f, spot.OverSea))
            .Mixed(Climate.Rock, Ramp(0.86f, 0.76f, levelness));
    }
}
