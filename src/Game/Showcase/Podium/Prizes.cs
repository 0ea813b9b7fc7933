using System.Numerics;
using Musette.Game.Avatars;

namespace Musette.Game.Showcase;

/// <summary>What the first three are handed. Each stands upright, with the place where it is held at the origin.</summary>
public static class Prizes
{
    public static readonly Mesh Cup = MeshBuilder.Make(mesh =>
    {
        Tint gold = 0xF5C23A;
        (float Y, float Radius)[] turned =
            [(-0.07f, 0.05f), (-0.04f, 0.016f), (0.06f, 0.016f), (0.09f, 0.06f), (0.16f, 0.095f), (0.27f, 0.105f), (0.29f, 0.12f)];
        var rings = Array.ConvertAll(turned, ring => MeshBuilder.Ring(new(0, ring.Y, 0), Vector3.UnitY, new(ring.Radius), 10));
        foreach (var (lower, upper) in rings.Zip(rings.Skip(1)))
            mesh.Band(lower, upper, gold);
        mesh.Tube(new(0, -0.11f, 0), new(0, -0.07f, 0), 0.07f, 0.065f, 0x3A2A20, 8);
        foreach (var side in Sketching.Sides)
        {
            Vector3[] handle =
                [new(side * 0.1f, 0.25f, 0), new(side * 0.17f, 0.26f, 0), new(side * 0.16f, 0.17f, 0), new(side * 0.07f, 0.11f, 0)];
            foreach (var (from, to) in handle.Zip(handle.Skip(1)))
                mesh.Tube(from, to, 0.011f, 0.011f, gold, 5);
        }
    }, mottle: 0.1f);

    public static readonly Mesh Flowers = MeshBuilder.Make(mesh =>
    {
        Tint leaf = 0x4F8A45;
        Tint[] petals = [0xD8323C, 0xFFCE1F, 0xF2A7C3, 0xEE7623];
        mesh.Tube(new(0, -0.12f, 0), Vector3.Zero, 0.024f, 0.016f, leaf, 5);
        mesh.Cone(new(0, 0.2f, 0), new(0, -0.03f, 0), 0.11f, 0xFAF7EF, 8);
        foreach (var tip in MeshBuilder.Ring(new(0, 0.28f, 0), Vector3.UnitY, new(0.2f), 7))
            mesh.Cone(tip * new Vector3(0.35f, 0.68f, 0.35f), tip, 0.035f, leaf, 4);
        Vector3[] blooms =
        [
            .. MeshBuilder.Ring(new(0, 0.24f, 0), Vector3.UnitY, new(0.1f), 9),
            .. MeshBuilder.Ring(new(0, 0.31f, 0), Vector3.UnitY, new(0.06f), 5), new(0, 0.36f, 0),
        ];
        foreach (var (index, bloom) in blooms.Index())
            mesh.Ball(bloom, new(0.043f), petals[index % petals.Length], 6, 3);
    }, mottle: 0.06f);
}
