using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Scenery;

/// <summary>Houses with their fronts to +Z and cellars for sloping ground. The three tints are walls, roof and shutters.</summary>
static class Buildings
{
    public const float TownHouseWidth = 8, TownHouseDepth = 9;

    const float Storey = 2.9f, Cellar = 4;

    static readonly Tint Glass = 0x56707E, Stone = 0xE6DCC6;
    static readonly Tint[] Limewash = [0xF1E4C8, 0xF5ECD8, 0xE9D7B2, 0xEFD9BC];
    static readonly Tint[] TownWalls = [.. Limewash, 0xEBC98E, 0xE2AE94, 0xCBD6CC, 0xD9C4A4, 0xF2D9A0];
    static readonly Tint[] Tiles = [0xC4693F, 0xB95F3A, 0xCF7B4C], Slates = [0x6B7079, 0x7B6A5C];
    static readonly Tint[] Shutters = [0x4F7F6B, 0x5B84A8, 0x9B4A3A, 0x7C6248, 0x8FA9A5];

    public static readonly Mesh[] Cottages = [House(9, 6.5f, storeys: 1), House(8, 7, storeys: 2), House(11, 6.5f, storeys: 2)];

    public static readonly Mesh[] TownHouses =
    [
        House(TownHouseWidth, TownHouseDepth, storeys: 2),
        House(TownHouseWidth, TownHouseDepth, storeys: 3),
        House(TownHouseWidth, TownHouseDepth, storeys: 2, shop: true),
        House(TownHouseWidth, TownHouseDepth, storeys: 3, shop: true),
    ];

    public static readonly Mesh Church = BuildChurch();

    public static Instance Painted(Matrix4x4 place, Surroundings around, Dice dice) => new(
        place,
        dice.Pick(around == Surroundings.Town ? TownWalls : Limewash),
        dice.Pick(around is Surroundings.Mountain or Surroundings.Forest ? Slates : Tiles),
        dice.Pick(Shutters));

    static Mesh House(float width, float depth, int storeys, bool shop = false)
    {
        var mesh = new MeshBuilder();
        var eaves = storeys * Storey + 0.4f;
        Hall(mesh, width, depth, eaves);
        var bare = mesh.Build();
        mesh.Box(new(width * 0.25f, eaves, -1.2f), new(width * 0.25f + 0.8f, eaves + depth * 0.3f + 0.6f, -0.5f), Tint.First.Shaded(0.9f));
        for (var wall = 0; wall < 4; wall++)
        {
            var (isFront, isGable) = (wall == 0, wall % 2 == 1);
            mesh.Place = Matrix4x4.CreateTranslation(0, 0, (isGable ? width : depth) / 2) * Matrix4x4.CreateRotationY(wall * MathF.PI / 2);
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

    /// <summary>Four walls under a roof whose ridge runs along X.</summary>
    static void Hall(MeshBuilder mesh, float width, float depth, float eaves)
    {
        const float overhang = 0.4f;
        float x = width / 2, z = depth / 2, ridge = eaves + depth * 0.3f;
        mesh.Box(new(-x, -Cellar, -z), new(x, eaves, z), Tint.First);
        foreach (var side in Sketching.Sides)
        {
            mesh.Triangle(new(side * x, eaves, -z), new(side * x, eaves, z), new(side * x, ridge, 0), Tint.First);
            Vector3 gutter = new(x + overhang / 2, eaves - 0.12f, side * (z + overhang)), top = new(gutter.X, ridge + 0.12f, 0);
            mesh.Quad(gutter, top, top with { X = -top.X }, gutter with { X = -top.X }, Tint.Second);
        }
    }

    static void Window(MeshBuilder mesh, float x, float sill)
    {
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
            float left = width * ((float)stripe / stripes - 0.5f), right = left + width / stripes;
            var cloth = stripe % 2 == 0 ? Tint.Third : Tint.White;
            mesh.Quad(new(left, 3.2f, 0), new(right, 3.2f, 0), new(right, 2.45f, 1.3f), new(left, 2.45f, 1.3f), cloth);
        }
    }

    static void Panel(MeshBuilder mesh, float x, float width, float bottom, float top, Tint tint, float proud = 0.04f) => mesh.Quad(
        new(x - width / 2, bottom, proud), new(x + width / 2, bottom, proud),
        new(x + width / 2, top, proud), new(x - width / 2, top, proud), tint);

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
            mesh.Triangle(eave with { X = -eave.X }, eave, new(0, belfry + 7, -tower), Tint.Second.Shaded(0.8f));
        }
        return mesh.Build();
    }
}
