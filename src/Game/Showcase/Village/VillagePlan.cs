using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;
using Musette.Game.Scenery;
using static Musette.Game.Race.TileKind;

namespace Musette.Game.Showcase;

/// <summary>
/// What lies where. The loop runs clockwise: the old street with its arch, the tall houses, cottages, the campsite, and cottages again.
/// </summary>
public sealed class VillagePlan
{
    static readonly TileKind[] Bend = [.. Enumerable.Repeat(RoadRightExtreme, 4)];
    static readonly TileKind[] Tiles = [TileKind.Start, RoadStraight, .. Bend, RoadStraight, RoadStraight, .. Bend];

    public Circuit Road { get; } =
        new Circuit([.. Tiles.Select((_, tile) => new RaceItem { Km = tile * 0.5f, Name = GameTitle })], Tiles).CloseLoop();

    public Surroundings Ground { get; set; }

    /// <summary>Of the green inside the loop.</summary>
    public Vector3 Middle => (Road.At(50).Position + Road.At(350).Position) / 2;

    public IEnumerable<Matrix4x4> Plots => BothSides(56, 96, 9.6f, 16);

    public IEnumerable<Matrix4x4> Rows => BothSides(62, 540, 28, Circuit.HalfWidth + 1.6f, up: -0.1f);

    /// <summary>The first is the one to start with.</summary>
    public Camera3D[] Cameras =>
    [
        Camera(from: (150, -32, 34), at: (78, 10)), Camera(from: (112, -2, 4), at: (70, -3)), Camera(from: (4, 1, 3.2f), at: (40, -2)),
        Camera(from: (290, -3, 13), at: (335, 2)), Camera(from: (425, -2, 9), at: (462, -6)), Camera(from: (330, -75, 85), at: (345, 35)),
    ];

    public void Pave(RoadSurface surface)
    {
        foreach (var point in Road.Profile)
            point.Extra1 = (int)surface;
    }

    public TileSetting SettingOf(int tile) =>
        tile == 0 || tile == Tiles.Length - 1 ? new(Ground, Surroundings.Town, Surroundings.Town) : new(Ground);

    public IEnumerable<Matrix4x4> SpawnPoints(PropKind kind) => kind switch
    {
        PropKind.CasasCampo => [.. BothSides(118, 250, 26, 21), .. BothSides(440, 540, 24, 21)],
        PropKind.VallasPubli => [.. BothSides(264, 295, 26, 15, turn: 0.9f), .. BothSides(404, 425, 20, 15, turn: 0.9f)],
        PropKind.Coches => [.. BothSides(130, 250, 26, 16), .. BothSides(451, 530, 24, 16), .. Along(312, 390, 14, -15)],
        PropKind.Personas => [.. BothSides(58, 250, 9.6f, 11.2f), .. BothSides(302, 396, 4.7f, 12.2f), .. Along(304, 396, 5, 20)],
        PropKind.Arboles => [.. BothSides(0, 599, 9, 31), .. Along(4, 599, 13, -41), .. Along(0, 599, 30, 42)],
        PropKind.Bungalows => Along(305, 395, 14, -20),
        _ => [.. Along(304, 398, 7, 16), .. Along(307, 398, 7, 24)],
    };

    IEnumerable<Matrix4x4> BothSides(float from, float to, float spacing, float aside, float turn = 0, float up = PlainLand.GroundHeight) =>
        Sketching.Sides.SelectMany(side => Along(from, to, spacing, side * aside, turn, up));

    /// <summary>Places that face the road, or are turned from it towards the riders who come.</summary>
    IEnumerable<Matrix4x4> Along(float from, float to, float spacing, float right, float turn = 0, float up = PlainLand.GroundHeight)
    {
        for (var along = from; along <= to; along += spacing)
        {
            var road = Road.At(along);
            yield return Piece.Standing(road.Beside(right, up), road.Heading - MathF.Sign(right) * (MathF.PI / 2 + turn));
        }
    }

    Camera3D Camera((float Along, float Right, float Up) from, (float Along, float Right) at) =>
        new(Road.At(from.Along).Beside(from.Right, from.Up), Road.At(at.Along).Beside(at.Right, 3), 55);
}
