using System.Numerics;
using Musette.Game.Race;
using static Musette.Engine.Noise;

namespace Musette.Game.Scenery;

/// <summary>The ground at one point of the map.</summary>
/// <param name="FromRoad">Distance to the middle of the road.</param>
/// <param name="Along">Distance along the road of its nearest point.</param>
/// <param name="OverSea">Height above the water: negative under it, very large inland.</param>
readonly record struct Spot(float Height, float FromRoad, float Along, float OverSea)
{
    public const float Inland = 1000;

    public bool IsWater => OverSea <= 0;

    /// <summary>Of the ground, or of the water over it.</summary>
    public float Surface => Height - MathF.Min(0, OverSea);

    /// <summary>Between the road and the sea, where nothing is built that would take the view.</summary>
    public bool IsSeaward => OverSea < Inland / 2;
}

/// <summary>The lie of the land around a circuit: level beside the road, hills and sea farther off, a mountainside on a climb.</summary>
sealed class Terrain
{
    /// <summary>How far the road is drawn before the start and after the last tile.</summary>
    public const float Overhang = 900;

    /// <summary>The ground lies this much under the road, so that its coarser faces never show through.</summary>
    public const float UnderRoad = 0.22f;

    public const float SeaDepth = 5;

    const float PostSpacing = 25, Influence = 520;

    /// <summary>How high the slope rises over a steep road, how deep the valley lies under it, and how wide each of them is.</summary>
    const float SlopeHeight = 90, SlopeWidth = 190, ValleyDepth = 60, ValleyWidth = 105;

    readonly Circuit circuit;
    readonly Surroundings[] country;
    readonly Post[] posts;
    readonly float[] postDepths;

    public Terrain(Circuit circuit, Climate climate)
    {
        Climate = climate;
        this.circuit = circuit;
        country = CountryAroundTowns(circuit.Profile);
        Seed = circuit.Profile.Sum(point => point.Height % 7) + circuit.Profile.Count;
        SeaSide = Seed % 2 == 0 ? 1 : -1;
        posts = [.. Enumerable.Range(0, (int)((circuit.Length + 2 * Overhang) / PostSpacing) + 1).Select(MakePost)];
        postDepths = [.. posts.Select(post => post.Place.Z)];
    }

    public Climate Climate { get; }

    /// <summary>Gives each stage hills and fields of its own.</summary>
    public int Seed { get; }

    /// <summary>1 if a coast has the sea on the right, and a climb its valley; else -1.</summary>
    public int SeaSide { get; }

    public static Surroundings SurroundingsOf(RaceItem point) => (Surroundings)(point.Environment switch
    {
        7 or < 0 => 0,
        > 7 => 6,
        var kind => kind,
    });

    public bool InTown(float along) => along > -4 * Circuit.TileLength && along < circuit.Length + 2 * Circuit.TileLength
        && SurroundingsOf(circuit.PointAt(along)) == Surroundings.Town;

    /// <summary>Never a town: a town lies in the country that is nearest to it.</summary>
    public Surroundings CountryAt(float along) => country[Math.Clamp((int)(along / Circuit.TileLength), 0, country.Length - 1)];

    /// <summary>From 0 to 1: how much the road runs along a mountainside. It takes a long climb or descent, and open country.</summary>
    public float BankAt(float along)
    {
        const int reach = 2;
        var steepness = 0f;
        for (var tile = -reach; tile <= reach; tile++)
            steepness += MathF.Abs(circuit.At(along + tile * Circuit.TileLength * 0.7f).Gradient);
        return InTown(along) ? 0 : Ramp(0.02f, 0.075f, steepness / (2 * reach + 1));
    }

    /// <summary>Something so tall would stand between a mountain road and its valley.</summary>
    public bool HidesValley(Spot spot, float tall)
    {
        if (spot.FromRoad > ValleyWidth)
            return false;
        var underRoad = circuit.At(spot.Along).Position.Y - spot.Height;
        return underRoad > UnderRoad && underRoad < tall + 0.2f * spot.FromRoad && BankAt(spot.Along) > 0.5f;
    }

    /// <summary>The stretch of road whose depth on the map lies between two values. The road never loses depth.</summary>
    public (float From, float To) RoadBetween(float nearZ, float farZ) => (AlongOf(PostAt(nearZ) - 1), AlongOf(PostAt(farZ)));

    public Spot At(float x, float z)
    {
        var (nearest, around) = Survey(x, z);
        var (along, right, roadHeight) = Project(nearest, x, z);
        var fromRoad = MathF.Abs(right);
        var level = 10 + 16 * around.Town;
        var inValley = right * SeaSide > 0;
        var flank = inValley ? -ValleyDepth * Flank(fromRoad - level, ValleyWidth) : SlopeHeight * Flank(fromRoad - level, SlopeWidth);
        var land = around.Height + Hills(x, z, right, around.Relief) * (1 - around.Bank * (inValley ? 0.8f : 0.55f));
        var height = float.Lerp(roadHeight - UnderRoad, land, Ramp(level, level + 55, fromRoad))
            + (Smooth(x / 13, z / 13, Seed) - 0.4f) * around.Relief * 0.06f * Ramp(level, level + 14, fromRoad)
            + around.Bank * flank;

        var beach = 30 + 50 * Smooth(x / 70, z / 70, Seed + 1);
        var shore = Ramp(11, 11 + beach, right * SeaSide) * Ramp(0.2f, 0.6f, around.Coast);
        if (shore == 0)
            return new(height, fromRoad, along, Spot.Inland);
        height = float.Lerp(height, around.SeaLevel - SeaDepth, shore);
        return new(height, fromRoad, along, height - around.SeaLevel);
    }

    /// <summary>From 0 to 1: steep from the start, and levelling out far from the road.</summary>
    static float Flank(float away, float width) => Ramp(0, 5, away) * (1 - MathF.Exp(-1.25f * away / width));

    float Hills(float x, float z, float right, float relief)
    {
        var away = MathF.Abs(right);
        var rolling = (Rough(x / 150, z / 150, Seed) - 0.45f) * (1.1f + 1.7f * Ramp(40, 380, away));
        var hillside = Math.Clamp(right / 130, -1, 1) * (Smooth(0, z / 520, Seed + 2) - 0.5f) * 1.5f;
        return relief * (rolling + hillside + 0.55f * Ramp(140, 560, away));
    }

    /// <summary>The nearest post, and the mean of all posts around in which the near ones weigh most.</summary>
    (int Nearest, Post Around) Survey(float x, float z)
    {
        var depth = Math.Clamp(z, postDepths[0], postDepths[^1]);
        var (nearest, least) = (0, float.MaxValue);
        float total = 0, seaLevel = 0, bank = 0;
        var sum = Vector4.Zero;
        for (var i = PostAt(depth - Influence); i < posts.Length && postDepths[i] < depth + Influence; i++)
        {
            ref readonly var post = ref posts[i];
            var squared = (post.Place.X - x) * (post.Place.X - x) + (post.Place.Z - z) * (post.Place.Z - z);
            if (squared < least)
                (nearest, least) = (i, squared);
            var weight = (Influence - MathF.Abs(post.Place.Z - depth)) / ((squared + 500) * (squared + 500));
            total += weight;
            sum += new Vector4(post.Height, post.Relief, post.Town, post.Coast) * weight;
            seaLevel += post.SeaLevel * post.Coast * weight;
            bank += post.Bank * weight;
        }
        var mean = sum / total;
        return (nearest, new(new(x, mean.X, z), mean.Y, mean.Z, mean.W, sum.W > 0 ? seaLevel / sum.W : 0, bank / total));
    }

    (float Along, float Right, float RoadHeight) Project(int post, float x, float z)
    {
        var along = AlongOf(post);
        var road = circuit.At(along);
        along += Math.Clamp(Vector3.Dot(new Vector3(x, 0, z) - road.Position, road.Forward), -PostSpacing / 2, PostSpacing / 2);
        road = circuit.At(along);
        var away = new Vector3(x, road.Position.Y, z) - road.Position;
        var height = road.Position.Y + road.Gradient * Math.Clamp(Vector3.Dot(away, road.Forward), -PostSpacing, PostSpacing);
        return (along, MathF.CopySign(away.Length(), Vector3.Dot(away, road.Right)), height);
    }

    static float AlongOf(int post) => post * PostSpacing - Overhang;

    int PostAt(float z) => Array.BinarySearch(postDepths, z) is var found && found < 0 ? ~found : found;

    Post MakePost(int index)
    {
        var along = AlongOf(index);
        var road = circuit.At(along);
        var onCoast = CountryAt(along) == Surroundings.Coast;
        var relief = Countryside.Of(CountryAt(along)).Relief + 130 * MathF.Abs(road.Gradient);
        return new(road.Position, relief, InTown(along) ? 1 : 0, onCoast ? 1 : 0, onCoast ? SeaLevelAt(along) : 0, BankAt(along));
    }

    /// <summary>A little under the lowest point of this stretch of coast road.</summary>
    float SeaLevelAt(float along)
    {
        const float quay = 4.5f;
        var lowest = float.MaxValue;
        foreach (var step in new[] { -Circuit.TileLength, Circuit.TileLength })
            for (var at = along; MathF.Abs(at - circuit.Length / 2) <= circuit.Length / 2 + Overhang; at += step)
            {
                lowest = MathF.Min(lowest, circuit.At(at).Position.Y);
                if (CountryAt(at) != Surroundings.Coast)
                    break;
            }
        return lowest - quay;
    }

    static Surroundings[] CountryAroundTowns(IReadOnlyList<RaceItem> profile)
    {
        var open = Enumerable.Range(0, profile.Count).Where(point => SurroundingsOf(profile[point]) != Surroundings.Town).ToArray();
        return open.Length == 0
            ? [Surroundings.Farmland]
            : [.. profile.Select((_, point) => SurroundingsOf(profile[open.MinBy(other => Math.Abs(other - point))]))];
    }

    /// <summary>What the road tells the land around it, at regular steps along it.</summary>
    readonly record struct Post(Vector3 Place, float Relief, float Town, float Coast, float SeaLevel, float Bank)
    {
        public float Height => Place.Y;
    }
}
