/*
 * Builds the mesh of one tile of road: its surface with markings or cobbles, and on each side a
 * verge or a raised pavement. The public Build makes the mesh at two levels of detail, and each is
 * cut into slices along the road that carry the pose at either end. A Slice turns offsets from the
 * middle of the road into quads. Neighbouring slices use the same pose where they meet, so no gap
 * opens on bends or slopes.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The surface of a tile of road, with its markings and its verges or pavements.</summary>
static class Roadway
{
    /// <summary>
    /// Roadside places houses and town spectators by these two values, so changing them moves both.
    /// </summary>
    public const float PavementHeight = 0.1f, PavementEdge = 10.5f;

    const float Edge = Circuit.HalfWidth;

    static readonly Tint[] Asphalt = [0x7E7B78, 0x827F7B];
    static readonly Tint Line = 0xF4EFE2, Verge = 0xCDBB8C, Pavement = 0xCBC3B2, Kerb = 0xDDD6C6;
    /// <summary>
    /// Painted when the first cobbled tile is built, then shared by all later ones.
    /// </summary>
    static readonly Lazy<Picture3D> Cobbles = new(PaintCobbles);

    /// <summary>
    /// The coarse mesh takes over from a distance of 160. Both follow the same road, but six slices
    /// cut its bends more roughly.
    /// </summary>
    public static Mesh Build(Circuit circuit, float start, Func<int, bool> inTown, Func<int, Tint> grass) =>
        Build(circuit, start, inTown, grass, slices: 24).Or(Build(circuit, start, inTown, grass, slices: 6), from: 160);

    static Mesh Build(Circuit circuit, float start, Func<int, bool> inTown, Func<int, Tint> grass, int slices)
    {
        var length = Circuit.TileLength / slices;
        var cobbled = circuit.IsCobbled(start);
        var mesh = new MeshBuilder();
        for (var index = 0; index < slices; index++)
        {
            var slice = new Slice(mesh, circuit.At(start + index * length), circuit.At(start + (index + 1) * length));
            // The surface gets no mottling, so its stripes and paint stay even; the borders do. It
            // must be set again for each slice, as the borders change it.
            mesh.Mottle = 0;
            if (cobbled)
                slice.Cobble();
            else
                slice.Tar(Asphalt[index % 2], dashed: index % 3 == 0);
            mesh.Mottle = 0.02f;
            foreach (var side in Sketching.Sides)
                slice.Border(side, inTown(side), grass(side));
        }
        return mesh.Build(cobbled ? Cobbles.Value : null, castsShadow: false);
    }

    static Picture3D PaintCobbles() => new(384, 384, canvas =>
    {
        // Twelve stones of 32 fill the 384 pixels exactly, which lets the picture repeat without a
        // seam.
        const int across = 12, rows = 12, size = 32;
        using var paint = new SKPaint { IsAntialias = true };
        canvas.Clear(0xFF5E584E);
        for (var row = 0; row < rows; row++)
            for (var column = -1; column < across; column++)
            {
                // Odd rows shift by half a stone, so column -1 fills the gap at the left. It wraps
                // to column 11 for its colour, because the two are halves of the same stone when
                // the picture repeats.
                paint.Color = new SKColor(0xFF7F7B75).Towards(0xFFA59E90, Noise.Hash((column + across) % across, row));
                canvas.DrawRoundRect(SKRect.Create((column + row % 2 * 0.5f) * size + 2, row * size + 2, size - 4, size - 4), 7, 7, paint);
            }
    });

    /// <summary>Markings are strips of the surface itself: laid over it they would flicker in the distance.</summary>
    readonly record struct Slice(MeshBuilder Mesh, RoadPose Near, RoadPose Far)
    {
        public void Tar(Tint asphalt, bool dashed)
        {
            const float dash = 0.07f;
            Strip(-dash, 0, dash, 0, dashed ? Line : asphalt);
            foreach (var side in Sketching.Sides)
            {
                Strip(side * dash, 0, side * (Edge - 0.32f), 0, asphalt);
                Strip(side * (Edge - 0.32f), 0, side * (Edge - 0.14f), 0, Line);
                Strip(side * (Edge - 0.14f), 0, side * Edge, 0, asphalt);
            }
        }

        public void Cobble()
        {
            // Four quads lie across the road, each with the whole picture.
            const float width = Edge / 2;
            for (var left = -Edge; left < Edge; left += width)
                Mesh.Quad(Far.Beside(left), Far.Beside(left + width), Near.Beside(left + width), Near.Beside(left),
                    Tint.White, Vector2.Zero, Vector2.One);
        }

        public void Border(int side, bool inTown, Tint grass)
        {
            if (inTown)
            {
                Strip(side * Edge, 0, side * Edge, PavementHeight, Kerb);
                Strip(side * Edge, PavementHeight, side * (Edge + 0.25f), PavementHeight, Kerb);
                Strip(side * (Edge + 0.25f), PavementHeight, side * PavementEdge, PavementHeight, Pavement);
                // The outer face goes down to 0.6 under the road, past the land, which lies only
                // UnderRoad below it. Otherwise one could see under the pavement.
                Strip(side * PavementEdge, PavementHeight, side * PavementEdge, -0.6f, Kerb);
                return;
            }
            Strip(side * Edge, 0, side * (Edge + 1.2f), -0.06f, Verge);
            // The outer edge ends 0.1 below the land beside the road, so it is buried and shows no
            // gap.
            Strip(side * (Edge + 1.2f), -0.06f, side * (Edge + 3.6f), -Terrain.UnderRoad - 0.1f, grass);
        }

        void Strip(float from, float fromHeight, float to, float toHeight, Tint tint) => Mesh.Quad(
            Near.Beside(from, fromHeight), Near.Beside(to, toHeight), Far.Beside(to, toHeight), Far.Beside(from, fromHeight), tint);
    }
}
