/*
 * Grows a fixed set of tree meshes when the class is first used, and picks leaf colours for them
 * by chance. Grow draws each kind twice from the same switch, with fewer sides and parts for the
 * far version, and Model looks the result up by the enum value. Leaves are built in the first tint
 * only, so that one mesh serves trees of many greens, the colour coming from Leaves.
 */
using System.Numerics;

namespace Musette.Game.Scenery;

/// <summary>
/// The values are used as array indices, so they must run from zero without gaps.
/// </summary>
enum Tree { Round, Fir, Cypress, Poplar, Pine, Olive, Palm, Birch, Gum, Acacia, Giant, Banana, Cherry }

/// <summary>Trees about five units high, in detail and as seen from afar. The first tint is that of the leaves.</summary>
static class Trees
{
    static readonly Tint Bark = 0x8A6A4A, PaleBark = 0xE6E0D0;
    /// <summary>
    /// Must stay below the bark tints, which Grow reads, and above Near, whose meshes fall back on
    /// these.
    /// </summary>
    static readonly Mesh[] Far = [.. Enum.GetValues<Tree>().Select(tree => Grow(tree, near: false))];
    static readonly Mesh[] Near = [.. Enum.GetValues<Tree>().Select(tree => Grow(tree, near: true).Or(Far[(int)tree], from: 70))];
    static readonly Tint[] Broadleaves = [0x5F8A48, 0x6E9A4E, 0x4F7A45, 0x86A652];

    /// <summary>
    /// A near model changes to the far one by itself from 70 on; a far model has no detail at any
    /// distance.
    /// </summary>
    public static Mesh Model(Tree tree, bool near) => (near ? Near : Far)[(int)tree];

    /// <summary>
    /// Green is asked first. For Round and Poplar, which fall to its default, it also uses the
    /// dice, so changing a kind's colour rule can shift what later draws from the same dice give.
    /// </summary>
    public static Tint Leaves(Tree tree, Dice dice) => Green(tree, dice).Shaded(dice.Between(0.95f, 1.12f));

    static Tint Green(Tree tree, Dice dice) => tree switch
    {
        Tree.Fir => 0x436F4B,
        Tree.Cypress => 0x527B4A,
        Tree.Pine or Tree.Palm => 0x5B8749,
        Tree.Olive or Tree.Gum => 0x8A9C68,
        Tree.Acacia => 0x7F9152,
        Tree.Birch or Tree.Banana => 0x86B050,
        Tree.Giant => 0x3F7A40,
        Tree.Cherry => 0xE8B8C4,
        _ => dice.Pick(Broadleaves),
    };

    static Mesh Grow(Tree tree, bool near)
    {
        var mesh = new MeshBuilder { Mottle = 0.05f };
        var leaves = Tint.First.Shaded(0.95f);
        var sides = near ? 7 : 5;
        var rows = near ? 4 : 3;
        var bark = tree is Tree.Birch or Tree.Gum ? PaleBark : Bark;
        // The cone starts one unit below the ground and ends far above the given height, hidden in
        // the crown. For height 1.4 and radius 0.2 it narrows from 0.26 at -1 to a point at 3.08,
        // which leaves about 0.2 at the ground.
        void Trunk(float height, float radius) => mesh.Cone(new(0, -1, 0), new(0, height * 2.2f, 0), radius * 1.3f, bark, near ? 5 : 3);
        void Bough(float fork, Vector3 tip) => mesh.Cone(new(0, fork, 0), tip, 0.1f, bark, 3);
        // Width and height are measured from the centre: the round tree's main crown, 1.65 about
        // 2.8, reaches from 1.15 to 4.45.
        void Crown(float x, float y, float z, float width, float height) =>
            mesh.Ball(new(x, y, z), new(width, height, width), leaves, sides, rows);
        switch (tree)
        {
            case Tree.Round or Tree.Cherry:
                Trunk(1.4f, 0.2f);
                Crown(0, 2.8f, 0, 1.5f, 1.65f);
                if (near)
                    Crown(0.85f, 2.15f, 0.3f, 1, 0.95f);
                break;
            case Tree.Fir:
                Trunk(1, 0.16f);
                for (var tier = 0; tier < (near ? 4 : 2); tier++)
                {
                    // Two far tiers cover the height of four near ones. Near, the bases rise from
                    // 0.7 to 3.7 and the last tip is at 5.65; from afar they are at 0.7 and 2.7
                    // and the last tip is at 5.6, so the outline hardly changes at the switch.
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
                // Near, the trunk bends at (0.08, 2, 0), where both pieces have radius 0.14. From
                // afar one straight piece runs to the same top, where the fronds sit.
                if (near)
                    mesh.Tube(new(0.08f, 2, 0), new(0.3f, 4.4f, 0), 0.14f, 0.12f, Bark, 6);
                mesh.Tube(new(0, -1, 0), near ? new(0.08f, 2, 0) : new(0.3f, 4.4f, 0), 0.2f, 0.14f, Bark, near ? 6 : 3);
                Fronds(mesh, new(0.3f, 4.4f, 0), Vector3.One, near ? 11 : 7, leaves, folded: near);
                break;
            case Tree.Banana:
                mesh.Cone(new(0, -1, 0), new(0, 1.9f, 0), 0.2f, leaves.Shaded(0.85f), 4);
                Fronds(mesh, new(0, 1.2f, 0), new(1, 1.3f, 0.7f), near ? 8 : 5, leaves, folded: near);
                break;
            case Tree.Birch:
                Trunk(2, 0.11f);
                Crown(0, 3.5f, 0, 0.95f, 1.7f);
                break;
            case Tree.Gum:
                Trunk(2.2f, 0.17f);
                Crown(-0.2f, 4.6f, 0, 1.2f, 0.95f);
                Bough(1.6f, new(1.2f, 3.7f, 0.3f));
                Crown(1.1f, 3.6f, 0.3f, 0.9f, 0.65f);
                break;
            case Tree.Acacia:
                Trunk(1.2f, 0.14f);
                Bough(0.6f, new(1.1f, 2.6f, 0.2f));
                Bough(0.8f, new(-1, 2.6f, -0.3f));
                Crown(0, 2.6f, 0, 2, 0.35f);
                break;
            case Tree.Giant:
                Trunk(2.6f, 0.26f);
                Crown(0, 5.2f, 0, 2.3f, 1.3f);
                if (near)
                    Crown(1.2f, 3.9f, 0.7f, 1.5f, 0.9f);
                break;
        }
        return mesh.Build();
    }

    static void Fronds(MeshBuilder mesh, Vector3 top, Vector3 size, int fronds, Tint leaves, bool folded)
    {
        for (var frond = 0; frond < fronds; frond++)
        {
            var lift = frond % 2 * 0.55f;
            // Place stays at the last frond after the loop, so the trunk has to be added before
            // Fronds is called.
            mesh.Place = Piece.Standing(top, MathF.Tau * frond / fronds, size);
            Vector3 spine = new(0, 0.4f + lift, 0.9f), tip = new(0, lift * 1.5f - 0.6f, 1.9f);
            Vector3 left = spine + new Vector3(-0.32f, -0.18f, 0), right = left with { X = -left.X };
            // A folded frond is two quads sharing the line from root to tip by way of the raised
            // spine. An unfolded one is a single quad, its right corner moved out and up so that
            // the blade is tilted.
            mesh.Quad(Vector3.Zero, left, tip, folded ? spine : right + new Vector3(0.2f, 0.3f, 0), leaves);
            if (folded)
                mesh.Quad(Vector3.Zero, right, tip, spine, leaves);
        }
    }
}
