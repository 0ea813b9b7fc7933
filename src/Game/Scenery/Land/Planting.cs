/*
 * Fills one land patch with buildings, plants and small props, gathered in a single Piece that
 * starts with the ground itself. Build runs the steps in a fixed order: Settle and the town houses
 * come first, because Raise notes each building in yards, and Grow and PlantRows later keep clear
 * of those places. Scatter walks a jittered grid and hands each place, with its Spot, to the step
 * it was given. One Dice serves all steps, so adding, dropping or reordering a roll changes
 * whatever is placed after it.
 */
using System.Numerics;
using static Musette.Engine.Noise;

namespace Musette.Game.Scenery;

/// <summary>Fills a patch of land with what grows and stands on it.</summary>
sealed class Planting
{
    /// <summary>Nothing of the open land stands nearer to the middle of the road.</summary>
    const float Clearance = 12.5f;

    readonly LandPatch patch;
    readonly Piece piece;
    readonly Dice dice;
    readonly int seed;
    /// <summary>
    /// Centres of the buildings raised so far. Raise refuses a place less than 11 from one of them,
    /// so they stand at least that far apart.
    /// </summary>
    readonly List<Vector2> yards = [];

    Planting(LandPatch patch, int seed)
    {
        this.patch = patch;
        this.seed = seed;
        var ground = patch.Ground();
        piece = new(ground.Centre, ground.Radius);
        piece.Add(ground);
        // The seed depends only on the patch's corner and the map's seed, so a patch that is built
        // again gets the same rolls in the same order.
        dice = new((int)(Hash((int)patch.Corner.X, (int)patch.Corner.Y, seed) * 1e7f));
    }

    public static Piece Build(LandPatch patch, int seed)
    {
        var planting = new Planting(patch, seed);
        planting.Settle();
        planting.Scatter(spacing: 16, planting.PlaceTownHouse);
        // Each step in spacing about doubles the ground per try: 6.4 gives 41 square units, 9.1
        // gives 83 and 12.8 gives 164. Plants thin out with distance in that proportion.
        planting.Scatter(spacing: patch.IsByTheRoad ? 6.4f : patch.IsFarOff ? 12.8f : 9.1f, planting.Grow);
        if (patch.IsByTheRoad)
            planting.PlantRows();
        return planting.piece;
    }

    Architecture Houses => patch.Climate.Houses;

    void Scatter(float spacing, Action<Vector2, Spot> put)
    {
        for (var x = 0f; x < LandPatch.Size - 1; x += spacing)
            for (var z = 0f; z < LandPatch.Size - 1; z += spacing)
            {
                // The place keeps to the middle 60 percent of its cell, so neighbours in a row
                // stay at least 0.4 of the spacing apart: 6.4 for town houses at spacing 16.
                var place = patch.Corner + new Vector2(x, z) + new Vector2(dice.Between(0.2f, 0.8f), dice.Between(0.2f, 0.8f)) * spacing;
                put(place, patch.At(place));
            }
    }

    /// <summary>A farm, a village around its church, or a boat where the patch is sea.</summary>
    void Settle()
    {
        const float villageShare = 0.35f;
        var middle = patch.Corner + new Vector2(dice.Between(36f, 92f), dice.Between(36f, 92f));
        var spot = patch.At(middle);
        if (spot.IsWater && dice.Chance(0.6f))
            Put(Props.Boat, middle, dice.Between(1f, 1.6f));
        // A boat does not end the method: the roll for a farm follows all the same, and Raise then
        // turns down whatever would stand on the seaward side.
        if (!dice.Chance(Countryside.Of(patch.CountryAt(middle, spot)).Farms))
            return;
        var isVillage = dice.Chance(villageShare);
        var heading = dice.Between(0, MathF.Tau);
        if (isVillage)
            Raise(Houses.Landmark, middle, heading);
        // These are tries, not houses. Raise drops those too near the road, the sea, a steep slope
        // or another building, so a village often ends with fewer than 22.
        for (var house = 0; house < (isVillage ? 22 : 3); house++)
        {
            var place = middle + new Vector2(dice.Between(-1f, 1f), dice.Between(-1f, 1f)) * (isVillage ? 34 : 13);
            // Quarter turns from a shared heading, with up to 0.2 radians of play, keep the houses
            // roughly square to each other.
            Raise(dice.Pick(Houses.Cottages), place, heading + dice.Below(4) * MathF.PI / 2 + dice.Between(-0.2f, 0.2f));
        }
    }

    void PlaceTownHouse(Vector2 place, Spot spot)
    {
        if (patch.InTown(spot) && dice.Chance(0.8f))
            Raise(dice.Chance(0.03f) ? Houses.Landmark : dice.Pick(Houses.TownHouses), place, dice.Below(4) * MathF.PI / 2);
    }

    void Raise(Mesh building, Vector2 place, float heading)
    {
        var spot = patch.At(place);
        // Tests the final place, since the callers check at most the spot they started from. A
        // refused building leaves no yard behind, so plants may still grow there.
        if (spot.FromRoad < 28 || spot.IsSeaward || InYard(place, 11) || IsSteep(place))
            return;
        yards.Add(place);
        piece.Add(building, patch.Climate.PaintHouse(Piece.Standing(OnGround(place), heading), patch.CountryAt(place, spot), dice));
    }

    bool IsSteep(Vector2 place)
    {
        // Compares the ground 5 units to either side, along x and then along z, and adds both
        // differences. A slope that rises 4 over one span of 10 and 3 over the other gives 7,
        // which is too steep.
        float Rise(Vector2 half) => MathF.Abs(patch.At(place + half).Height - patch.At(place - half).Height);
        return Rise(new(5, 0)) + Rise(new(0, 5)) > 6;
    }

    bool InYard(Vector2 place, float reach)
    {
        foreach (var yard in yards)
            if (Vector2.DistanceSquared(yard, place) < reach * reach)
                return true;
        return false;
    }

    void Grow(Vector2 place, Spot spot)
    {
        var inTown = patch.InTown(spot);
        // In town the limit of 23 keeps plants behind the house fronts and pavement that line the
        // road. The limit over the sea also keeps them off the beach just above the water.
        if (spot.FromRoad < (inTown ? 23 : Clearance) || spot.OverSea < 1.8f || InYard(place, 7.5f))
            return;
        var surroundings = patch.CountryAt(place, spot);
        var country = patch.Climate[surroundings];
        var field = Field.At(place.X, place.Y, seed);
        // The inside of a planted field is left to PlantRows. Its rim, up to 1.5 from the edge,
        // goes on below and may become a hedge.
        if (field.IsPlanted(country) && field.ToEdge > 1.5f)
            return;
        // Slow noise, with features about 75 units wide, is held against the country's share of
        // woods, so trees gather in woods with open land between them.
        var wooded = !spot.IsSeaward && Ramp(0.25f, 0.75f, Rough(place.X / 75, place.Y / 75, seed + 3)) < country.Woods;
        var inHedge = field.ToEdge < 1.5f && country.Crops > 0;
        var altitude = patch.Altitude(spot);
        if (!inTown && (Highland.IsScree(place, altitude) || Highland.IsSnow(place, altitude)))
            Strew(place, spot);
        else if (altitude < Highland.TreeLine && dice.Chance(wooded ? 0.8f : inTown ? 0.2f : inHedge ? 0.16f : 0.012f)
            && !patch.HidesValley(spot, tall: 7))
            PlantTree(dice.Pick(country.Trees), place, spot);
        else if (!patch.IsFarOff)
            Dot(surroundings, place, field, inHedge);
    }

    void PlantTree(Tree tree, Vector2 place, Spot spot)
    {
        var size = dice.Between(1.1f, 1.9f) * (patch.IsFarOff ? 1.3f : 1);
        Put(Trees.Model(tree, near: spot.FromRoad < 70), place, size, Trees.Leaves(tree, dice));
    }

    /// <summary>Nothing grows on scree and snow.</summary>
    void Strew(Vector2 place, Spot spot)
    {
        var stone = patch.Climate.Rock.Shaded(dice.Between(0.8f, 1.05f));
        // Crags keep 7 units beyond the usual clearance, and their size is bounded by the
        // distance: at 27 from the road at most 3, from 45 on at most 5.
        if (spot.FromRoad > Clearance + 7 && dice.Chance(0.07f))
            Put(Props.Crag, place, dice.Between(1.2f, MathF.Min(5, spot.FromRoad / 9)), stone);
        else if (!patch.IsFarOff && dice.Chance(0.45f))
            Put(Props.Boulder, place, 0.4f + 1.8f * dice.Fraction() * dice.Fraction(), stone);
    }

    /// <summary>The small things of open ground.</summary>
    void Dot(Surroundings surroundings, Vector2 place, Field field, bool inHedge)
    {
        var stony = surroundings is Surroundings.Mountain or Surroundings.Dryland;
        var stone = patch.Climate.Rock.Mixed(0xBFA47E, surroundings == Surroundings.Dryland ? 0.7f : 0);
        var grazed = patch.Climate.HasMeadows && surroundings is Surroundings.Mountain or Surroundings.Farmland && field.Luck < 0.14f;
        // Bales lie only where the colour picked for the field has a strong red part, so they
        // match the ground drawn under them.
        var mown = surroundings == Surroundings.Farmland && patch.Climate.HasMeadows
            && field.Pick(patch.Climate[surroundings].Fields).Red > 0xD0;
        var scrub = patch.Climate == Climate.Desert ? 0.02f : stony || surroundings == Surroundings.Coast ? 0.14f : 0.04f;
        if (dice.Chance(inHedge ? 0.55f : scrub))
            Put(Props.Bush, place, dice.Between(0.7f, 1.7f), Trees.Leaves(stony ? Tree.Olive : Tree.Round, dice));
        else if (stony && dice.Chance(0.1f))
            Put(Props.Boulder, place, 0.5f + 2.6f * dice.Fraction() * dice.Fraction(), stone);
        else if (grazed && patch.IsByTheRoad && dice.Chance(0.25f))
            Put(Props.Cow, place, 1, dice.Pick<Tint>([0x8A5A3C, 0xB07A4A, 0x3A3632]));
        else if (mown && dice.Chance(0.16f))
            Put(Props.Bale, place, 1);
    }

    /// <summary>Vines, maize or lavender: each field's rows run along or across the map.</summary>
    void PlantRows()
    {
        const float length = 4, apart = 3.2f;
        // Both directions are tried over the whole patch. PlantRow keeps a piece only if its field
        // runs that way, so no field gets crossing rows.
        foreach (var turned in new[] { false, true })
            for (var row = apart / 2; row < LandPatch.Size; row += apart)
                for (var from = 0f; from < LandPatch.Size; from += length)
                {
                    var start = patch.Corner + (turned ? new Vector2(from, row) : new Vector2(row, from));
                    PlantRow(start, start + (turned ? Vector2.UnitX : Vector2.UnitY) * length, turned);
                }
    }

    void PlantRow(Vector2 from, Vector2 to, bool turned)
    {
        // The middle decides for the whole piece of 4 units, so a row ends in whole pieces at a
        // field's edge.
        var middle = (from + to) / 2;
        var spot = patch.At(middle);
        var country = patch.Climate[patch.CountryAt(middle, spot)];
        if (country.Crops == 0 || spot.FromRoad < Clearance + 1 || spot.OverSea < 2 || patch.InTown(spot))
            return;
        var field = Field.At(middle.X, middle.Y, seed);
        if (!field.IsPlanted(country) || field.RowsRunAcross != turned || field.ToEdge <= 1.5f || InYard(middle, 9))
            return;
        var crop = field.Pick(country.Rows).Shaded(dice.Between(0.95f, 1.05f));
        piece.Add(Props.CropRow, new(Piece.Spanning(OnGround(from), OnGround(to)), crop));
    }

    /// <summary>
    /// Uses the surface and not the height, which puts a boat on the water instead of on the sea
    /// bed.
    /// </summary>
    Vector3 OnGround(Vector2 place) => new(place.X, patch.At(place).Surface, place.Y);

    void Put(Mesh mesh, Vector2 place, float size, Tint tint = default) =>
        piece.Add(mesh, new(Piece.Standing(OnGround(place), dice.Between(0, MathF.Tau), size), tint));
}
