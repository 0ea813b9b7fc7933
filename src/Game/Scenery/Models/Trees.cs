using System.Numerics;

namespace Musette.Game.Scenery;

enum Tree { Round, Fir, Cypress, Poplar, Pine, Olive, Palm }

/// <summary>Trees about five units high, in detail and as seen from afar. The first tint is that of the leaves.</summary>
static class Trees
{
    static readonly Tint Bark = 0x8A6A4A;
    static readonly Mesh[] Far = [.. Enum.GetValues<Tree>().Select(tree => Grow(tree, near: false))];
    static readonly Mesh[] Near = [.. Enum.GetValues<Tree>().Select(tree => Grow(tree, near: true).Or(Far[(int)tree], from: 70))];
    static readonly Tint[] Broadleaves = [0x5F8A48, 0x6E9A4E, 0x4F7A45, 0x86A652];

    public static Mesh Model(Tree tree, bool near) => (near ? Near : Far)[(int)tree];

    public static Tint Leaves(Tree tree, Dice dice) => Green(tree, dice).Shaded(dice.Between(0.95f, 1.12f));

    static Tint Green(Tree tree, Dice dice) => tree switch
    {
        Tree.Fir => 0x436F4B,
        Tree.Cypress => 0x527B4A,
        Tree.Pine or Tree.Palm => 0x5B8749,
        Tree.Olive => 0x8A9C68,
        _ => dice.Pick(Broadleaves),
    };

    static Mesh Grow(Tree tree, bool near)
    {
        var mesh = new MeshBuilder { Mottle = 0.05f };
        var leaves = Tint.First.Shaded(0.95f);
        var sides = near ? 7 : 5;
        var rows = near ? 4 : 3;
        void Trunk(float height, float radius) => mesh.Cone(new(0, -1, 0), new(0, height * 2.2f, 0), radius * 1.3f, Bark, near ? 5 : 3);
        void Crown(float x, float y, float z, float width, float height) =>
            mesh.Ball(new(x, y, z), new(width, height, width), leaves, sides, rows);
        switch (tree)
        {
            case Tree.Round:
                Trunk(1.4f, 0.2f);
                Crown(0, 2.8f, 0, 1.5f, 1.65f);
                if (near)
                    Crown(0.85f, 2.15f, 0.3f, 1, 0.95f);
                break;
            case Tree.Fir:
                Trunk(1, 0.16f);
                for (var tier = 0; tier < (near ? 4 : 2); tier++)
                {
                    var rise = tier * (near ? 1f : 2f);
                    var tip = near ? 2.8f + rise * 0.95f : 4 + rise * 0.8f;
                    mesh.Cone(new(0, 0.7f + rise, 0), new(0, tip, 0), 1.4f - rise * 0.27f, leaves, sides);
                }
                break;
            case Tree.Cypress:
                Trunk(0.8f, 0.13f);
                mesh.Tube(new(0, 0.5f, 0), new(0, 2.3f, 0), 0.4f, 0.6f, leaves, sides);
                mesh.Cone(new(0, 2.3f, 0), new(0, 6, 0), 0.6f, leaves, sides);
                break;
            case Tree.Poplar:
                Trunk(1.5f, 0.15f);
                Crown(0, 3.9f, 0, 0.9f, 2.8f);
                break;
            case Tree.Pine:
                Trunk(2, 0.2f);
                Crown(0, 3.9f, 0, 2, 0.8f);
                if (near)
                    Crown(0.9f, 3.3f, 0.6f, 1.2f, 0.5f);
                break;
            case Tree.Olive:
                Trunk(0.8f, 0.24f);
                Crown(0, 1.7f, 0, 1.25f, 0.9f);
                break;
            case Tree.Palm:
                GrowPalm(mesh, leaves, near);
                break;
        }
        return mesh.Build();
    }

    static void GrowPalm(MeshBuilder mesh, Tint leaves, bool near)
    {
        var fronds = near ? 11 : 7;
        var top = new Vector3(0.3f, 4.4f, 0);
        if (near)
            mesh.Tube(new(0.08f, 2, 0), top, 0.14f, 0.12f, Bark, 6);
        mesh.Tube(new(0, -1, 0), near ? new(0.08f, 2, 0) : top, 0.2f, 0.14f, Bark, near ? 6 : 3);
        for (var frond = 0; frond < fronds; frond++)
        {
            var lift = frond % 2 * 0.55f;
            mesh.Place = Piece.Standing(top, MathF.Tau * frond / fronds);
            Vector3 spine = new(0, 0.4f + lift, 0.9f), tip = new(0, lift * 1.5f - 0.6f, 1.9f);
            Vector3 left = spine + new Vector3(-0.32f, -0.18f, 0), right = left with { X = -left.X };
            mesh.Quad(Vector3.Zero, left, tip, near ? spine : right + new Vector3(0.2f, 0.3f, 0), leaves);
            if (near)
                mesh.Quad(Vector3.Zero, right, tip, spine, leaves);
        }
    }
}
