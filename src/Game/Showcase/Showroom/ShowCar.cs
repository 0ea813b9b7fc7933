/*
 * Models the estate car as one mesh that carries the sponsors' stickers. Shell sweeps a
 * cross-section along z for the body, Cabin stacks the glass and roof on it, and Ends adds grille,
 * lights, bumpers and plates. Build then goes over both sides for wheels, stickers, door seams,
 * handles and mirrors. The parts are separate surfaces that fit only through the shared constants
 * and Belt, so a change of one measure has to be followed through the others.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Scenery;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>The club's estate car, standing on the origin and facing +Z.</summary>
static class ShowCar
{
    public const float Rack = 1.56f;

    /// <summary>
    /// End and Flank are half the length and half the width, as the body is centred on the origin.
    /// Arch leaves a gap of 0.05 around the tyre. Proud lifts a sticker off the paint, since two
    /// surfaces in one plane would flicker.
    /// </summary>
    const float End = 2.3f, Flank = 0.89f, Waist = 0.98f, Roof = 1.44f, Tyre = 0.34f, Arch = 0.39f, Proud = 0.004f;

    static readonly float[] Axles = [-1.3f, 1.42f];
    static readonly Tint Glass = 0x2B3B4E, Chrome = 0xCDD1D8, Black = Bicycle.Black;

    public static Mesh Build(Livery livery) => livery.Make(mesh =>
    {
        Shell(mesh, livery);
        Cabin(mesh, livery);
        Ends(mesh);
        foreach (var side in Sketching.Sides)
        {
            foreach (var axle in Axles)
                Wheel(mesh, side, axle);
            // The height is a third of the width because a row of the sticker picture is 768 by
            // 256. The factor side reverses x on one flank, where the lettering would otherwise be
            // mirrored.
            void OnFlank(whereTo part, float z, float y, float halfWidth) =>
                Livery.Stick(mesh, part, (x, up) => new(side * (Flank + Proud), y + up * halfWidth / 3, z + side * x * halfWidth));
            // The places are tight. This one spans z -0.66 to 0.46, between the seams at -0.85 and
            // 0.56, and ends at y 0.78, under the handles. The next ends at z 1.01, just before
            // the front arch begins at 1.03.
            OnFlank(whereTo.puertas, -0.1f, 0.59f, 0.56f);
            OnFlank(whereTo.aletaD, 0.81f, 0.68f, 0.2f);
            OnFlank(whereTo.aletaT, -1.9f, 0.7f, 0.2f);
            foreach (var z in new[] { -0.85f, 0.56f })
                mesh.Tube(new(side * Flank, 0.35f, z), new(side * Flank, 0.86f, z), 0.005f, 0.005f, livery.Paint.Shaded(0.45f), 4);
            foreach (var z in new[] { -0.76f, -0.02f })
                mesh.Tube(new(side * Flank, 0.82f, z), new(side * Flank, 0.82f, z + 0.15f), 0.015f, 0.015f, Chrome, 6);
            mesh.Ball(new(side * 0.92f, 1.04f, 0.62f), new(0.11f, 0.06f, 0.05f), livery.Trim, 10, 6);
        }
        // A single flat piece is enough, because Belt is a straight slope between z 0.9 and 2.08
        // and the sticker covers 1.37 to 1.73. The 0.035 is the rise of the bonnet's middle in
        // Section.
        Livery.Stick(mesh, whereTo.capo, (x, up) => new(-x * 0.52f, Belt(1.55f - up * 0.18f) + 0.035f + Proud, 1.55f - up * 0.18f));
        Livery.Stick(mesh, whereTo.maletero, (x, up) => new(x * 0.39f, 0.72f + up * 0.13f, -End - Proud));
    });

    /// <summary>The upper edge of the body, which falls away along the bonnet.</summary>
    static float Belt(float z) => Waist - 0.14f * MathF.Max(0, z - 0.9f) - 2.2f * MathF.Pow(MathF.Max(0, z - 2.08f), 2);

    static void Shell(MeshBuilder mesh, Livery livery)
    {
        const int slices = 115;
        // One tint for each strip between neighbouring points of the outline, so there must be one
        // fewer than the 7 points.
        Tint[] strakes = [Black, livery.Paint, livery.Trim, livery.Paint, livery.Paint, livery.Paint];
        static Vector3[] Section(int slice, int side)
        {
            var z = float.Lerp(-End, End, (float)slice / slices);
            var width = Flank - 3.4f * MathF.Pow(MathF.Max(0, MathF.Abs(z) - 2.1f), 2);
            var fromAxle = Axles.Min(axle => MathF.Abs(z - axle));
            // Near an axle the lower edge follows a circle about the wheel's centre: 0.34 + 0.39 =
            // 0.73 right above it, and 0.34 where the arch ends. Elsewhere it is 0.2.
            var sill = fromAxle < Arch ? Tyre + MathF.Sqrt(Arch * Arch - fromAxle * fromAxle) : 0.2f;
            var belt = Belt(z);
            (float X, float Y)[] outline =
            [
                (width, sill), (width, MathF.Max(sill, 0.32f)), (width, belt - 0.12f), (width - 0.025f, belt - 0.05f),
                (width - 0.1f, belt), (width * 0.62f, belt + 0.035f), (0, belt + 0.035f),
            ];
            return Array.ConvertAll(outline, point => new Vector3(side * point.X, point.Y, z));
        }

        foreach (var side in Sketching.Sides)
        {
            for (var slice = 0; slice < slices; slice++)
            {
                Vector3[] behind = Section(slice, side), ahead = Section(slice + 1, side);
                foreach (var (at, tint) in strakes.Index())
                    mesh.Quad(behind[at], behind[at + 1], ahead[at + 1], ahead[at], tint);
            }
            // The extra point on the centre line closes each half of the outline down to the sill.
            foreach (var end in new[] { Section(0, side), Section(slices, side) })
                mesh.Cap([end[0] with { X = 0 }, .. end], livery.Paint);
        }
        // The shell is only a skin, so this block darkens what shows through the arches. Its top
        // at 0.74 just covers their highest point.
        mesh.Box(new(-0.7f, 0.17f, -2.1f), new(0.7f, 0.74f, 1.95f), Black);
    }

    static void Cabin(MeshBuilder mesh, Livery livery)
    {
        // Each level has the same 12 points in the same order, so that the bands and pillars can
        // join them by index. The order along the side holds only while front is above 0 and back
        // below -1.2.
        static Vector3[] Level(float y, float width, float back, float front) =>
        [
            new(width, y, front - 0.16f), new(width, y, -0.16f), new(width, y, -1.1f), new(width, y, back + 0.1f),
            new(width - 0.14f, y, back), new(0.14f - width, y, back),
            new(-width, y, back + 0.1f), new(-width, y, -1.1f), new(-width, y, -0.16f), new(-width, y, front - 0.16f),
            new(-width / 2, y, front), new(width / 2, y, front),
        ];
        Vector3[] foot = Level(Waist, 0.78f, -2.24f, 1.05f), eaves = Level(Roof - 0.04f, 0.65f, -1.95f, 0.3f);
        var top = Level(Roof + 0.02f, 0.54f, -1.88f, 0.1f);
        mesh.Band(foot, eaves, Glass);
        mesh.Band(eaves, top, livery.Paint);
        mesh.Cap(top, livery.Paint);
        foreach (var pillar in new[] { 0, 1, 2, 3, 6, 7, 8, 9 })
            mesh.Tube(foot[pillar], eaves[pillar], 0.042f, 0.03f, pillar is 1 or 8 ? Black : livery.Paint, 8);
        foreach (var z in new[] { -1.35f, -0.35f })
        {
            mesh.Box(new(-0.66f, Rack - 0.03f, z - 0.03f), new(0.66f, Rack, z + 0.03f), Chrome);
            foreach (var side in Sketching.Sides)
                mesh.Tube(new(side * 0.6f, Roof - 0.04f, z), new(side * 0.58f, Rack - 0.02f, z), 0.03f, 0.02f, Black);
        }
    }

    static void Ends(MeshBuilder mesh)
    {
        mesh.Box(new(-0.36f, 0.47f, End - 0.1f), new(0.36f, 0.62f, End + 0.012f), Black);
        for (var bar = 0; bar < 3; bar++)
            mesh.Box(new(-0.34f, 0.495f + bar * 0.044f, End), new(0.34f, 0.505f + bar * 0.044f, End + 0.018f), Chrome);
        foreach (var side in Sketching.Sides)
        {
            mesh.Box(new(-0.76f, 0.19f, side * (End - 0.1f)), new(0.76f, 0.35f, side * (End + 0.03f)), Black);
            mesh.Box(new(-0.24f, 0.29f, side * End), new(0.24f, 0.4f, side * (End + 0.04f)), Tint.White);
            mesh.Ball(new(side * 0.6f, 0.57f, End - 0.03f), new(0.2f, 0.065f, 0.07f), Tint.Glowing, 14, 6);
            mesh.Ball(new(side * 0.63f, 0.8f, 0.03f - End), new(0.19f, 0.065f, 0.07f), 0xC9242E, 14, 6);
        }
    }

    static void Wheel(MeshBuilder mesh, int side, float axle)
    {
        // The centre lies one tyre radius up, so the wheel touches the ground at y 0.
        Vector3 Hub(float x) => new(side * x, Tyre, axle);
        Vector3[] Circle(float x, float radius) => MeshBuilder.Ring(Hub(x), Vector3.UnitX, new(radius), 30);
        mesh.Band(Circle(0.66f, Tyre), Circle(0.87f, Tyre), Black);
        mesh.Band(Circle(0.87f, Tyre), Circle(0.9f, 0.3f), Black);
        mesh.Band(Circle(0.9f, 0.3f), Circle(0.9f, 0.25f), 0x33343B);
        mesh.Band(Circle(0.9f, 0.25f), Circle(0.88f, 0.225f), Chrome);
        mesh.Cap(Circle(0.84f, 0.3f), Black);
        // Every third of the 30 points makes 10 spokes, in front of the black disc at 0.84.
        foreach (var tip in Circle(0.875f, 0.235f).Where((_, at) => at % 3 == 0))
            mesh.Tube(Hub(0.89f), tip, 0.02f, 0.013f, Chrome, 4);
        mesh.Tube(Hub(0.85f), Hub(0.912f), 0.06f, 0.05f, Chrome, 12);
    }
}
