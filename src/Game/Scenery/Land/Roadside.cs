/*
 * Builds all that belongs to one tile of road: the surface, then for each side its houses,
 * mountainside or open country, its barriers and its spectators, and last what spans or marks the
 * road. The static Build asks the Terrain what the tile runs through, packs the answers in a
 * Wayside and runs the instance once. The methods add to one shared Piece and roll one shared
 * Dice, so their order is part of the result. Positions come from circuit.At and Beside, where
 * side is 1 or -1 and flips the offset from the middle of the road.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>What a tile of road runs through. A town lies in the country of its side.</summary>
/// <param name="SeaSide">1 or -1 for the side of the sea and the valley; 0 for neither.</param>
sealed record Wayside(Climate Climate, int Seed, int SeaSide, bool OnMountainside, Func<int, bool> InTown, Func<int, Surroundings> Country);

/// <summary>Builds a tile of road with all that lines it: houses or trees, stones, barriers, arches and spectators.</summary>
sealed class Roadside
{
    const float Edge = Circuit.HalfWidth;
    const int Rows = 3;

    static readonly Tint[] Blossoms = [0xFAF7EF, 0xF2C230, 0xD8452F];
    static readonly Tint[] Holiday = [0xC9242E, 0xF2C230, 0x2F6FA8, 0x2E7D4F, 0xE8762C];

    readonly Circuit circuit;
    readonly Wayside wayside;
    readonly Occasions occasions;
    readonly Signboards signs;
    readonly Piece piece;
    readonly Dice dice;
    readonly int tile;
    readonly float start, end;

    public Roadside(Circuit circuit, Wayside wayside, Occasions occasions, Signboards signs, int tile)
    {
        this.circuit = circuit;
        this.wayside = wayside;
        this.occasions = occasions;
        this.signs = signs;
        this.tile = tile;
        (start, end) = (tile * Circuit.TileLength, (tile + 1) * Circuit.TileLength);
        // Centred on the middle of the tile. The tile reaches half its length from there, so 0.7
        // leaves room for what stands beside the road.
        piece = new(circuit.At((start + end) / 2).Position, Circuit.TileLength * 0.7f);
        dice = new((int)(Noise.Hash(tile, wayside.Seed) * 1e7f));
    }

    public static Piece Build(Circuit circuit, Terrain land, Occasions occasions, Signboards signs, int tile, bool byDensity)
    {
        var start = tile * Circuit.TileLength;
        // Sampled 1 past the start, clear of the joint with the tile before, where rounding could
        // give the neighbour's answer. The one answer holds for both sides and the whole tile, so
        // town and country change only at a joint.
        var inTown = land.InTown(start + 1);
        var onMountainside = !inTown && land.BankAt(start + Circuit.TileLength / 2) > 0.5f;
        var wayside = new Wayside(land.Climate, land.Seed, land.SeaSide, onMountainside, _ => inTown, _ => land.CountryAt(start + 1));
        return new Roadside(circuit, wayside, occasions, signs, tile).Build(byDensity);
    }

    Climate Climate => wayside.Climate;

    /// <summary>
    /// The climate's warmth is taken off the altitude, so grass fades higher up in a warm climate.
    /// </summary>
    Tint Grass(int side) => Highland.Faded(Climate[wayside.Country(side)].Grass, circuit.AltitudeAt(start) - Climate.Warmth);

    public Piece Build(bool byDensity)
    {
        piece.Add(Roadway.Build(circuit, start, wayside.InTown, Grass));
        foreach (var side in Sketching.Sides)
        {
            if (wayside.InTown(side))
                LineWithHouses(side);
            else if (wayside.OnMountainside)
                LineWithMountainside(side);
            else
                LineWithCountry(side);
            Fence(side);
            // With byDensity, Gather follows the draw of the occasions alone and FillSpots adds
            // knots away from them. Without it, DrawOn also counts towns, cobbles and climbs.
            // Using both at once would crowd the same stretches twice.
            Gather(side, byDensity ? occasions.Draw : along => DrawOn(side, along));
            if (byDensity)
                FillSpots(side);
        }
        // Bunting hangs across the road, so both sides must be town, and neither may lie on the
        // coast.
        if (Sketching.Sides.All(side => wayside.InTown(side) && wayside.Country(side) != Surroundings.Coast))
            HangBunting();
        SetKilometreStone();
        foreach (var arch in occasions.ArchesBetween(start, end))
            piece.Add(arch);
        return piece;
    }

    /// <summary>
    /// Yields the start but not the end, which belongs to the next tile. The margin of 0.01 stops
    /// rounding in the running sum from yielding the end as well and doubling what stands on the
    /// joint.
    /// </summary>
    IEnumerable<float> Every(float spacing)
    {
        for (var along = start; along < end - 0.01f; along += spacing)
            yield return along;
    }

    /// <summary>
    /// A quarter turn from the road's heading, in opposite directions for the two sides, so that a
    /// model looks at the road from either one.
    /// </summary>
    static float Facing(RoadPose road, int side) => road.Heading - side * MathF.PI / 2;

    bool BySea(int side) => wayside.Country(side) == Surroundings.Coast && side == wayside.SeaSide;

    void LineWithHouses(int side)
    {
        // Half a house's depth behind the pavement's edge, less 0.3, so the front stands slightly
        // over the pavement and leaves no gap.
        const float plot = Circuit.TileLength / 6, setBack = Roadway.PavementEdge + Buildings.TownHouseDepth / 2 - 0.3f;
        foreach (var along in Every(plot))
        {
            var road = circuit.At(along + plot / 2);
            // On a bend the house line is shorter than the road on the inside and longer on the
            // outside. With side 1 and a curvature of 0.02 the plot shrinks by 0.02 * 10.5 to 79
            // percent; on the other side it grows to 121. Without this, houses would overlap or
            // gape.
            var frontage = plot * (1 - side * road.Curvature * Roadway.PavementEdge) / Buildings.TownHouseWidth;
            var size = new Vector3(frontage, dice.Between(0.92f, 1.1f), 1);
            var place = Piece.Standing(road.Beside(side * (setBack + dice.Between(0, 0.4f))), Facing(road, side), size);
            // Facing the sea each plot gets a tree and no house, which keeps the view open.
            // Elsewhere about one plot in seven does.
            if (BySea(side) || dice.Chance(0.14f))
                PlantTree(BySea(side) ? Climate.SeafrontTree : Climate.StreetTree,
                    road.Beside(side * 12.5f, -0.2f), dice.Between(1.3f, 1.7f));
            else
                piece.Add(dice.Pick(Climate.Houses.TownHouses), Climate.PaintHouse(place, Surroundings.Town, dice));
        }
        // Adds 11 on side 1 and 1 on side -1, so the lamps of the two sides stand staggered by 10.
        foreach (var road in Every(Circuit.TileLength / 2).Select(along => circuit.At(along + 6 + 5 * side)))
            piece.Add(Props.Lamp, new(Piece.Standing(road.Beside(side * (Edge + 3.6f)), Facing(road, side))));
    }

    void LineWithCountry(int side)
    {
        var surroundings = wayside.Country(side);
        var country = Climate[surroundings];
        // Three tiles in a row share one value, so avenues and fences run on over the joints.
        // Adding 100 keeps the division from rounding towards zero on the first tiles: -1, 0 and 1
        // all give 33, and 2 gives 34.
        var stretch = Noise.Hash((tile + 100) / 3, side, wayside.Seed);
        if (country.Avenue is { } tree && stretch < 0.3f)
            foreach (var along in Every(Circuit.TileLength / 5))
                PlantTree(tree, circuit.At(along).Beside(side * dice.Between(10f, 10.5f), -0.2f), dice.Between(1.3f, 1.6f));
        else if (stretch > 0.72f && Climate.HasMeadows
            && surroundings is Surroundings.Farmland or Surroundings.Forest or Surroundings.Vineyards)
            Run(Props.Fence, side * (Edge + 5), _ => true);
        else if (!BySea(side))
            Camp(side);

        // Leaving out the section at the start opens a gap in the parapet at each joint. Sections
        // also give way where the occasions put a barrier.
        if (stretch > 0.45f && (surroundings == Surroundings.Mountain || BySea(side)))
            Run(Props.Parapet, side * (Edge + 0.75f), along => along > start && !occasions.IsFenced(along));
        else if (!circuit.IsCobbled(start))
            foreach (var road in Every(Circuit.TileLength / 3).Where(along => !occasions.IsFenced(along)).Select(at => circuit.At(at + 4)))
                piece.Add(Props.MarkerPost, new(Piece.Standing(road.Beside(side * (Edge + 0.75f)), road.Heading)));
        SowVerge(side, reach: 10.5f);
    }

    /// <summary>A parapet over the valley. Under the slope a wall, whose level courses show how the road climbs.</summary>
    void LineWithMountainside(int side)
    {
        const float length = Circuit.TileLength / 10, foot = Edge + 4.4f;
        if (side == wayside.SeaSide)
            Run(Props.Parapet, side * (Edge + 0.75f), along => !occasions.IsFenced(along));
        else if (occasions.Draw(start) > 0.6f)
            Camp(side);
        else
            foreach (var along in Every(length))
            {
                Vector3 near = circuit.At(along).Beside(side * foot), far = circuit.At(along + length).Beside(side * foot);
                // Both ends take the height of the higher one, so the wall climbs in level steps
                // while the backfill behind follows the road's slope.
                var level = MathF.Max(near.Y, far.Y);
                piece.Add(Props.RetainingWall, new(Piece.Spanning(near with { Y = level }, far with { Y = level }), Climate.Rock));
                // Swapping the ends turns the model round, so the same flank of it points away
                // from the road on either side.
                piece.Add(Props.Backfill, new(side > 0 ? Piece.Spanning(near, far) : Piece.Spanning(far, near), Grass(side)));
            }
        SowVerge(side, reach: 8.5f);
    }

    /// <summary>Where the crowd is thick, some have come the night before.</summary>
    void Camp(int side)
    {
        const float pitch = Circuit.TileLength / 6;
        // A draw of 0.1, that of a flat open road, gives 0.6 * 0.1 - 0.06 = 0 and no camp; cobbles
        // with 0.55 give 0.27. The query is lazy, so each place's roll comes just before the rolls
        // that furnish it.
        foreach (var along in Every(pitch).Select(from => from + pitch / 2).Where(at => dice.Chance(0.6f * Draw(side, at) - 0.06f)))
        {
            var road = circuit.At(along + dice.Between(-1f, 1f));
            var isCamper = dice.Chance(0.6f);
            // A camper tilts with the road's slope, as its wheels would; a parasol stays upright.
            var place = Matrix4x4.CreateFromYawPitchRoll(road.Heading, isCamper ? -MathF.Atan(road.Gradient) : 0, 0);
            place.Translation = road.Beside(side * (Edge + 5.1f), -Terrain.UnderRoad);
            piece.Add(isCamper ? Props.Camper : Props.Parasol, new(place, dice.Pick(Holiday)));
        }
    }

    /// <summary>How strongly a place draws spectators, from 0 to 1: towns, cobbles and steep roads do so without an arch.</summary>
    float Draw(int side, float along) => MathF.Max(
        occasions.Draw(along),
        circuit.IsCobbled(along) ? 0.55f : wayside.InTown(side) ? 0.42f : 0.1f + 2.4f * MathF.Max(0, circuit.At(along).Gradient));

    void SowVerge(int side, float reach)
    {
        var grass = Grass(side);
        foreach (var along in Every(Climate.HasMeadows ? 1.1f : 2.2f))
        {
            var foot = circuit.At(along + dice.Fraction()).Beside(side * dice.Between(Edge + 1.4f, reach), -0.2f);
            var place = Piece.Standing(foot, dice.Between(0, MathF.Tau), dice.Between(0.7f, 1.3f));
            var plant = Climate.HasMeadows && dice.Chance(0.3f) ? Props.Flowers : Props.Tuft;
            // The first tint varies the local grass, the second is the blossom. Both are rolled
            // for tufts too, so the choice of plant does not shift later rolls.
            piece.Add(plant, new(place, grass.Shaded(dice.Between(1, 1.2f)), dice.Pick(Blossoms)));
        }
    }

    void PlantTree(Tree tree, Vector3 foot, float size) =>
        piece.Add(Trees.Model(tree, near: true), new(Piece.Standing(foot, dice.Between(0, MathF.Tau), size), Trees.Leaves(tree, dice)));

    void Fence(int side) => Run(signs.Barrier(side, tile), side * (Edge + 0.45f), occasions.IsFenced);

    /// <summary>
    /// Lays sections of a twentieth of a tile end to end. Each spans two points of the road, so the
    /// line follows bends and slopes. The test sees only the start of a section, which stands or
    /// falls whole.
    /// </summary>
    void Run(Mesh section, float right, Func<float, bool> stands)
    {
        const float length = Circuit.TileLength / 20;
        foreach (var along in Every(length).Where(stands))
            piece.Add(section, new(Piece.Spanning(circuit.At(along).Beside(right), circuit.At(along + length).Beside(right))));
    }

    /// <summary>Spectators stand in knots, which run together and deepen to three rows where there is something to see.</summary>
    void Gather(int side, Func<float, float> drawAt)
    {
        foreach (var along in Every(0.8f).Where(along => !occasions.HasArchWithin(1.3f, along)))
        {
            var road = circuit.At(along + dice.Between(-0.2f, 0.2f));
            var draw = drawAt(along);
            // Smooth noise along the road is taken from the draw, so people gather where the noise
            // is low. In town a draw of 0.42 gives 0.525, and places with noise above that stay
            // empty; a stronger draw fills those gaps and the knots merge.
            var thickness = Noise.Ramp(0, 0.35f, draw * 1.25f - Noise.Smooth(along / 7, side * 9, wayside.Seed));
            for (var row = 0; row < Rows; row++)
            {
                // Back rows need a strong draw. For the third row a draw of 1 leaves 0.92 - 2 *
                // 0.15 * 0.55 = 0.755 of the thickness, while a draw of 0.1 falls below zero and
                // leaves it empty.
                if (dice.Chance(thickness * (0.92f - row * (1.15f - draw) * 0.55f)))
                    StandSpectator(road, side, row);
            }
        }
    }

    /// <summary>Over the valley there is little room to stand, which leaves the view free.</summary>
    float DrawOn(int side, float along) =>
        wayside.OnMountainside && side == wayside.SeaSide ? MathF.Max(0.1f, occasions.Draw(along)) : Draw(side, along);

    /// <summary>Away from the arches, two spots in three have a knot of their own density. The big ones stand in town.</summary>
    void FillSpots(int side)
    {
        const float spot = Circuit.TileLength / 4, elbows = 0.8f;
        foreach (var from in Every(spot).Where(along => occasions.Draw(along) + occasions.Draw(along + spot) < 0.3f && dice.Below(3) > 0))
        {
            var crowd = Crowd.Knot(density: dice.Between(wayside.InTown(side) ? 1 : 0, 2), big: wayside.InTown(side), dice);
            // Up to 5 people stand in one row, 6 to 11 in two, and from 12 on in three.
            var deep = Math.Min(Rows, 1 + crowd / 6);
            // Keeps room for the columns, so a knot stays about within its spot. Seven people in
            // two rows need 7 / 2 + 1 = 4 columns, or 3.2 units.
            var first = from + dice.Between(0, spot - elbows * (crowd / deep + 1));
            // The division is between whole numbers and comes first: people who share a column get
            // the same place along the road, apart from the jitter, and differ in row.
            for (var person = 0; person < crowd; person++)
                StandSpectator(circuit.At(first + person / deep * elbows + dice.Between(-0.2f, 0.2f)), side, person % deep);
        }
    }

    void StandSpectator(RoadPose road, int side, int row)
    {
        // Outside town each row stands 0.07 lower, as the verge falls away from the road.
        var ground = wayside.InTown(side) ? Roadway.PavementHeight : -0.1f - 0.07f * row;
        var foot = road.Beside(side * (Edge + 1.25f + 0.8f * row + dice.Between(0, 0.4f)), ground);
        // The extra turn goes against the road's heading, so spectators look up to 0.8 radians
        // back along it, towards whoever is coming.
        piece.Crowd.Add(foot, Facing(road, side) - side * dice.Between(0, 0.8f), dice);
    }

    void HangBunting()
    {
        var places = Every(Circuit.TileLength / 2).Select(along => along + 12);
        foreach (var road in places.Where(along => !occasions.HasArchWithin(30, along) && !occasions.IsFenced(along)).Select(circuit.At))
            piece.Add(Props.Bunting, new(Piece.Standing(road.Position, road.Heading + dice.Between(-0.2f, 0.2f))));
    }

    void SetKilometreStone()
    {
        // A stone counts two tiles as one unit: with 6 tiles to go it shows 3, and odd counts get
        // none. A circuit without a finish gives 0 and so no stones.
        var tilesToGo = circuit.HasFinish ? circuit.FirstPoint + circuit.FinishWaypoint / Circuit.WaypointsPerTile - tile : 0;
        if (tile <= 0 || tilesToGo <= 0 || tilesToGo % 2 != 0 || occasions.IsFenced(start))
            return;
        var road = circuit.At(start);
        piece.Add(signs.KilometreStone(tilesToGo / 2), new(Piece.Standing(road.Beside(Edge + 0.65f, -0.05f), road.Heading, 1.3f)));
    }
}
