/*
 * Builds the houses, landmarks and stackable storeys once, as static meshes that are tinted by
 * their place in a list of tints. Style makes a set of cottages and town houses around one Shell
 * (Hall, Pavilion or Block), which gives House its walls and roof. House then goes round the four
 * walls and adds windows, a door or a shop front as flat panels. Those helpers draw on a wall at z
 * = 0 facing +Z, and rely on the caller to set the mesh's Place first.
 */
using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>The buildings of one part of the world. The landmark is what a village gathers around.</summary>
sealed record Architecture(Mesh[] Cottages, Mesh[] TownHouses, Mesh Landmark);

/// <summary>Houses with their fronts to +Z and cellars for sloping ground. The three tints are walls, roof and shutters.</summary>
static class Buildings
{
    public const float TownHouseWidth = 8, TownHouseDepth = 9, QuarterHeight = 3;

    const float Storey = 2.9f, Cellar = 4;

    /// <summary>
    /// Static fields are set in the order they are written, and the meshes below use these tints
    /// while they are built, so they have to stay above them.
    /// </summary>
    static readonly Tint Glass = 0x56707E, Stone = 0xE6DCC6;

    public static readonly Architecture Gabled = Style(Hall, BuildChurch(), townStoreys: 2);
    public static readonly Architecture Hipped = Style(Pavilion, MeshBuilder.Make(BuildMarketHall), townStoreys: 1);
    public static readonly Architecture Flat = Style(Block, MeshBuilder.Make(BuildDomedHall), townStoreys: 1);

    public static readonly Mesh[] Bungalows = [House(Pavilion, 7, 5, storeys: 1), House(Hall, 7.5f, 4.5f, storeys: 1)];

    public static readonly Mesh Pagoda = MeshBuilder.Make(mesh =>
    {
        // The tiers are 8, 6.6, 5.2 and 3.8 wide, with eaves at 4, 7.8, 11.6 and 15.4. The walls
        // of each go down to the cellar, so the upper ones rise through the roofs below without a
        // gap.
        for (var tier = 0; tier < 4; tier++)
            Pavilion(mesh, 8 - 1.4f * tier, 8 - 1.4f * tier, 4 + 3.8f * tier);
        // Starts inside the top roof, whose ridge is at about 16.65.
        mesh.Cone(new(0, 16, 0), new(0, 21, 0), 0.25f, Tint.Third, 4);
    });

    /// <summary>A quarter of a storey: mirrored along X and along Z, four close it.</summary>
    public static readonly Mesh GroundQuarter = Quarter(isGround: true), FloorQuarter = Quarter(isGround: false);

    /// <summary>
    /// Has its eaves at 0, to be set on top of a stack of quarters, however many storeys it has.
    /// </summary>
    public static readonly Mesh RoofOverQuarters = MeshBuilder.Make(mesh => HippedRoof(mesh, TownHouseWidth, TownHouseDepth, eaves: 0));

    /// <summary>Adds four walls and a roof.</summary>
    delegate void Shell(MeshBuilder mesh, float width, float depth, float eaves);

    /// <param name="townStoreys">Of the lower houses in a town; the others have one more.</param>
    static Architecture Style(Shell shell, Mesh landmark, int townStoreys) => new(
        [House(shell, 9, 6.5f, storeys: 1), House(shell, 8, 7, storeys: 2), House(shell, 11, 6.5f, townStoreys)],
        [.. Enumerable.Range(0, 4).Select(kind => House(shell, TownHouseWidth, TownHouseDepth, townStoreys + kind % 2, shop: kind >= 2))],
        landmark);

    static Mesh House(Shell shell, float width, float depth, int storeys, bool shop = false)
    {
        var mesh = new MeshBuilder();
        var eaves = storeys * Storey + 0.4f;
        shell(mesh, width, depth, eaves);
        // Built before the panels are added, this holds only the shell and serves as the plainer
        // mesh passed to Or. Taken after the loop, it would carry all the windows too.
        var bare = mesh.Build();
        for (var wall = 0; wall < 4; wall++)
        {
            var (isFront, isGable) = (wall == 0, wall % 2 == 1);
            // Moves out to the wall's distance first and then turns, so wall 0 faces +Z, 1 faces
            // +X, 2 the back and 3 faces -X. The gable walls lie half a width from the middle and
            // are as wide as the house is deep.
            mesh.Place = Matrix4x4.CreateTranslation(0, 0, (isGable ? width : depth) / 2) * Matrix4x4.CreateRotationY(wall * MathF.PI / 2);
            // A shop has no windows or door on the ground floor of its front, since ShopFront
            // fills it.
            for (var storey = isFront && shop ? 1 : 0; storey < storeys; storey++)
                foreach (var x in isGable ? [-depth * 0.2f, depth * 0.2f] : new[] { -width * 0.31f, 0, width * 0.31f })
                {
                    if (isFront && storey == 0 && x == 0)
                        Panel(mesh, 0, 1.15f, -0.5f, 2.3f, Tint.Third);
                    else
                        Window(mesh, x, storey * Storey + 1);
                }
            if (isFront && shop)
                ShopFront(mesh, width - 1.6f);
        }
        return mesh.Build().Or(bare, from: 130);
    }

    static Mesh Quarter(bool isGround) => MeshBuilder.Make(mesh =>
    {
        const float x = TownHouseWidth / 2, z = TownHouseDepth / 2;
        // After this turn the panel's x runs along -Z, so a centre of -z / 2 covers the wall from
        // the middle of the side to the front corner.
        mesh.Place = Matrix4x4.CreateRotationY(MathF.PI / 2) * Matrix4x4.CreateTranslation(x, 0, 0);
        Panel(mesh, -z / 2, z, 0, QuarterHeight, Tint.First, proud: 0);
        Panel(mesh, -z / 2, z, QuarterHeight - 0.2f, QuarterHeight, Stone);
        Window(mesh, -z / 2, 0.9f);
        mesh.Place = Matrix4x4.CreateTranslation(0, 0, z);
        Panel(mesh, x / 2, x, 0, QuarterHeight, Tint.First, proud: 0);
        Panel(mesh, x / 2, x, QuarterHeight - 0.2f, QuarterHeight, Stone);
        Window(mesh, x * 0.62f, 0.9f);
        // Half a door, from x = 0 to 0.6; the mirrored quarter brings the other half and makes it
        // 1.2 wide. The box below is half a balcony in the same way, and both have to touch x = 0.
        Panel(mesh, 0.3f, 0.6f, 0, 2.3f, isGround ? Tint.Third : Glass);
        if (!isGround)
            mesh.Box(Vector3.Zero, new(1.1f, 0.85f, 0.6f), Tint.Third);
    });

    /// <summary>Under a roof with a chimney, whose ridge runs along X.</summary>
    static void Hall(MeshBuilder mesh, float width, float depth, float eaves)
    {
        const float overhang = 0.4f;
        float x = width / 2, z = depth / 2, ridge = eaves + depth * 0.3f;
        Walls(mesh, width, depth, eaves);
        mesh.Box(new(x / 2, eaves, -1.2f), new(x / 2 + 0.8f, ridge + 0.6f, -0.5f), Tint.First.Shaded(0.9f));
        foreach (var side in Sketching.Sides)
        {
            mesh.Triangle(new(side * x, eaves, -z), new(side * x, eaves, z), new(side * x, ridge, 0), Tint.First);
            // The roof lies 0.12 above the gable all the way. Both rise 0.6 for each unit inwards,
            // and over the overhang of 0.4 the roof climbs 0.24, from 0.12 below the eaves to 0.12
            // above. Another overhang or pitch needs another 0.12, or the walls may show through.
            Vector3 gutter = new(x + overhang / 2, eaves - 0.12f, side * (z + overhang)), top = new(gutter.X, ridge + 0.12f, 0);
            mesh.Quad(gutter, top, top with { X = -top.X }, gutter with { X = -top.X }, Tint.Second);
        }
    }

    /// <summary>Under a wide roof that slopes to all four sides.</summary>
    static void Pavilion(MeshBuilder mesh, float width, float depth, float eaves)
    {
        Walls(mesh, width, depth, eaves);
        HippedRoof(mesh, width, depth, eaves);
    }

    static void HippedRoof(MeshBuilder mesh, float width, float depth, float eaves)
    {
        static Vector3[] Level(float x, float y, float z) => MeshBuilder.Level(x, y, -z, z);
        // The knee breaks the slope, flatter towards the eaves and steeper above.
        var knee = Level(width * 0.36f, eaves + 0.7f, depth * 0.36f);
        mesh.Band(Level(width / 2 + 1, eaves - 0.05f, depth / 2 + 1), knee, Tint.Second);
        // The depth of 0 draws the ring together into a ridge. A house of 9 by 6.5 gets one 3.5
        // long; one that is deeper than wide, such as 8 by 9, keeps the least length of 1.
        mesh.Band(knee, Level(MathF.Max(0, width - depth) / 2 + 0.5f, eaves + depth * 0.33f, 0), Tint.Second);
    }

    /// <summary>Under a flat roof, with a stairhead and raised corners.</summary>
    static void Block(MeshBuilder mesh, float width, float depth, float eaves)
    {
        // The top of this box is the roof itself, half a unit above the eaves.
        Walls(mesh, width, depth, eaves + 0.5f);
        mesh.Box(new(-width * 0.4f, eaves, -depth * 0.4f), new(0, eaves + 2.3f, 0), Tint.First.Shaded(0.95f));
        // Only the two front corners, with z at +depth / 2. The blocks stand on the roof at eaves
        // + 0.5, flush with the walls.
        foreach (var corner in Sketching.Sides.Select(side => new Vector3(side * (width / 2 - 0.4f), eaves + 0.8f, depth / 2 - 0.4f)))
            mesh.Box(corner - new Vector3(0.4f, 0.3f, 0.4f), corner + new Vector3(0.4f, 0.3f, 0.4f), Tint.First);
    }

    static void Walls(MeshBuilder mesh, float width, float depth, float top) =>
        mesh.Box(new(-width / 2, -Cellar, -depth / 2), new(width / 2, top, depth / 2), Tint.First);

    static void Window(MeshBuilder mesh, float x, float sill)
    {
        // The glass lies in front of the shutters and leaves 0.425 of them showing on either side.
        Panel(mesh, x, 1.7f, sill, sill + 1.4f, Tint.Third);
        Panel(mesh, x, 0.85f, sill, sill + 1.4f, Glass, proud: 0.08f);
    }

    static void ShopFront(MeshBuilder mesh, float width)
    {
        const int stripes = 8;
        Panel(mesh, 0, width, -0.5f, 2.6f, Tint.Third);
        Panel(mesh, 0, width - 0.6f, 0.7f, 2.3f, Glass, proud: 0.08f);
        for (var stripe = 0; stripe < stripes; stripe++)
        {
            // The cast keeps the division from being a whole one, which would give 0 for every
            // stripe. At a width of 6.4 the first stripe runs from -3.2 to -2.4.
            float left = width * ((float)stripe / stripes - 0.5f), right = left + width / stripes;
            var cloth = stripe % 2 == 0 ? Tint.Third : Tint.White;
            mesh.Quad(new(left, 3.2f, 0), new(right, 3.2f, 0), new(right, 2.45f, 1.3f), new(left, 2.45f, 1.3f), cloth);
        }
    }

    /// <summary>
    /// Proud is the distance in front of the wall. A panel in the same plane as the wall would
    /// flicker against it, and panels laid over each other need different values.
    /// </summary>
    static void Panel(MeshBuilder mesh, float x, float width, float bottom, float top, Tint tint, float proud = 0.04f) => mesh.Quad(
        new(x - width / 2, bottom, proud), new(x + width / 2, bottom, proud),
        new(x + width / 2, top, proud), new(x - width / 2, top, proud), tint);

    static void BuildMarketHall(MeshBuilder mesh)
    {
        Pavilion(mesh, 13, 9, 4.5f);
        // A turret through the middle of the larger roof, which ends below 7.5.
        Pavilion(mesh, 4, 4, 10);
    }

    static void BuildDomedHall(MeshBuilder mesh)
    {
        Walls(mesh, 11, 11, 6);
        mesh.Ball(new(0, 7, 0), new(4, 4.4f, 4), Tint.Third, 10, 4, -0.3f);
        // Stands 0.2 clear of the hall, whose wall is at 5.5.
        mesh.Tube(new(7, -Cellar, 4), new(7, 18, 4), 1.3f, 0.9f, Stone, 8);
        mesh.Tube(new(7, 14, 4), new(7, 15, 4), 1.3f, 1.7f, Stone, 8);
        mesh.Cone(new(7, 18, 4), new(7, 21, 4), 1.1f, Tint.Third, 8);
    }

    static Mesh BuildChurch()
    {
        const float tower = 2.2f, belfry = 15;
        var mesh = new MeshBuilder();
        Hall(mesh, 13, 7.5f, 7);
        var foot = new Vector3(6, 0, 0);
        mesh.Box(foot - new Vector3(tower, Cellar, tower), foot + new Vector3(tower, belfry, tower), Stone);
        for (var wall = 0; wall < 4; wall++)
        {
            mesh.Place = Matrix4x4.CreateTranslation(0, 0, tower) * Piece.Standing(foot, wall * MathF.PI / 2);
            Panel(mesh, 0, 1.3f, belfry - 3.4f, belfry - 1, Glass);
            var eave = new Vector3(tower + 0.3f, belfry, 0.3f);
            // Seen from the wall, -tower is the axis of the tower, so the four triangles meet in
            // one point, 7 above the belfry.
            mesh.Triangle(eave with { X = -eave.X }, eave, new(0, belfry + 7, -tower), Tint.Second.Shaded(0.8f));
        }
        return mesh.Build();
    }
}
