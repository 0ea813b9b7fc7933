/*
 * Models the counter with the club's name on its front, and the helmet, cap and bottle on top, as
 * one mesh with stickers. Build makes the counter and stands first, in the coordinates of the
 * whole group. Each of the three methods after that sets mesh.Place and leaves it set, so that it
 * can model its piece around its own origin. OnDome gives the curved places for the stickers.
 */
using System.Numerics;
using Musette.Game.Scenery;
using static Musette.Game.Showcase.CamPositionController;

namespace Musette.Game.Showcase;

/// <summary>Helmet, cap and bottle on their counter.</summary>
static class ShowProps
{
    const float Counter = 0.95f;

    /// <summary>
    /// Helmet and cap are placed by the foot of their dome, which a thin rod holds 0.09 above the
    /// counter; the bottle stands on it directly.
    /// </summary>
    public static readonly Vector3 Helmet = new(0.36f, Counter + 0.09f, 0), Cap = new(-0.03f, Counter + 0.09f, 0);
    public static readonly Vector3 Bottle = new(-0.38f, Counter, 0);

    public static Mesh Build(Livery livery) => livery.Make(mesh =>
    {
        mesh.Box(new(-0.56f, 0, -0.2f), new(0.56f, Counter - 0.04f, 0.2f), (uint)Colours.Ink);
        mesh.Box(new(-0.6f, Counter - 0.04f, -0.24f), new(0.6f, Counter, 0.24f), (uint)Colours.Card);
        // Held 0.004 in front of the counter's face at z 0.2. The minus makes the name read
        // correctly from +z.
        Livery.Stick(mesh, whereTo.initG, (x, up) => new(-x * 0.48f, 0.6f + up * 0.16f, 0.204f));
        foreach (var stand in new[] { Helmet, Cap })
        {
            mesh.Tube(stand with { Y = Counter }, stand with { Y = Counter + 0.01f }, 0.06f, 0.06f, Bicycle.Black, 20);
            mesh.Tube(stand with { Y = Counter }, stand, 0.008f, 0.008f, Bicycle.Black);
        }
        BuildHelmet(mesh, livery);
        BuildCap(mesh, livery);
        BuildBottle(mesh, livery);
    });

    /// <summary>A point just off a dome; both angles are 0 at the foot of its front.</summary>
    static Vector3 OnDome(Vector3 radii, float around, float up) =>
        1.012f * radii * new Vector3(-MathF.Sin(around) * MathF.Cos(up), MathF.Sin(up), MathF.Cos(around) * MathF.Cos(up));

    // It is shown from the side.
    static void BuildHelmet(MeshBuilder mesh, Livery livery)
    {
        Vector3 shell = new(0.145f, 0.115f, 0.105f);
        mesh.Place = Matrix4x4.CreateRotationZ(0.1f) * Matrix4x4.CreateTranslation(Helmet);
        mesh.Ball(Vector3.Zero, shell, livery.Paint, 32, 12, bottom: 0);
        Vector3[] Brim(float y, float scale) => MeshBuilder.Ring(new(0, y, 0), Vector3.UnitY, new Vector2(shell.X, shell.Z) * scale, 32);
        // Two bands around the foot of the dome, the second drawn in to 0.9 of its size to give
        // the edge some thickness.
        mesh.Band(Brim(0.008f, 1.02f), Brim(-0.006f, 1.02f), livery.Trim);
        mesh.Band(Brim(-0.006f, 1.02f), Brim(-0.022f, 0.9f), Bicycle.Black);
        foreach (var tilt in new[] { -0.85f, -0.45f, 0, 0.45f, 0.85f })
            foreach (var along in new[] { -0.8f, 0, 0.8f })
            {
                // Corners run around an oval of angles, 0.3 along the helmet and 0.09 across,
                // which is then laid on the dome. With tilt and along at 0 it sits on the very
                // top. The factor 1.045 keeps the flat patch above the curved shell.
                Vector3 Vent(int corner)
                {
                    var (sin, cos) = MathF.SinCos(corner * MathF.Tau / 14);
                    var (ahead, girth) = MathF.SinCos(along + 0.3f * cos);
                    var (aside, up) = MathF.SinCos(tilt + 0.09f * sin);
                    return 1.045f * shell * new Vector3(ahead, girth * up, girth * aside);
                }
                mesh.Cap([.. Enumerable.Range(0, 14).Select(Vent)], Bicycle.Black);
            }
        foreach (var x in new[] { -0.06f, 0.06f })
            mesh.Tube(new(x, -0.015f, 0.085f), new(0, -0.085f, 0.06f), 0.004f, 0.004f, Bicycle.Black, 4);
        // The top edge, at 0.31 + 0.19 = 0.5 radians, stays below the middle vent, which comes
        // down to about 0.63.
        Livery.Stick(mesh, whereTo.casco, (x, up) => OnDome(shell, x * 0.44f, 0.31f + up * 0.19f), cuts: 8);
    }

    static void BuildCap(MeshBuilder mesh, Livery livery)
    {
        Vector3 crown = new(0.092f, 0.09f, 0.098f);
        mesh.Place = Matrix4x4.CreateRotationY(-0.25f) * Matrix4x4.CreateTranslation(Cap);
        // The four gores form two stripes on opposite sides, as 31 and 0 are neighbours in a ring
        // of 32.
        mesh.Ball(Vector3.Zero, crown, gore => gore is 15 or 16 or 31 or 0 ? livery.Trim : livery.Paint, 32, 12, 0);
        mesh.Ball(new(0, crown.Y, 0), new(0.009f, 0.004f, 0.009f), livery.Trim, 8, 4);
        static Vector3 Peak(float around) => new(0, -0.012f * MathF.Cos(around), 0.065f * MathF.Cos(around));
        for (var step = -8; step < 8; step++)
        {
            float from = step * 0.16f, to = from + 0.16f;
            Vector3 one = OnDome(crown, from, 0), other = OnDome(crown, to, 0);
            // The 16 pieces span -1.28 to 1.28 radians. Peak gets 1.2 times the angle, so at the
            // ends the cosine of 1.54 is only 0.03 and the peak runs out into the crown, from
            // 0.065 deep in the middle.
            mesh.Quad(one, other, other + Peak(to * 1.2f), one + Peak(from * 1.2f), livery.Trim);
        }
        Livery.Stick(mesh, whereTo.gorra, (x, up) => OnDome(crown, x * 0.68f, 0.36f + up * 0.22f), cuts: 8);
    }

    static void BuildBottle(MeshBuilder mesh, Livery livery)
    {
        const float girth = 0.038f;
        mesh.Place = Matrix4x4.CreateTranslation(Bottle);
        (float Y, float Radius, Tint Tint)[] turns =
        [
            (0, 0.032f, livery.Paint), (0.008f, girth, livery.Paint), (0.15f, girth, livery.Trim), (0.163f, 0.031f, livery.Trim),
            (0.178f, girth, livery.Paint), (0.195f, 0.034f, Bicycle.Black), (0.215f, 0.032f, Bicycle.Black),
            (0.222f, 0.011f, Tint.White), (0.244f, 0.01f, Tint.White), (0.246f, 0, default),
        ];
        // A band takes the tint of its lower turn, so the tint of the last one is not used.
        foreach (var (low, high) in turns.Zip(turns.Skip(1)))
            mesh.Band(Circle(low.Y, low.Radius), Circle(high.Y, high.Radius), low.Tint);
        // The lettering runs up the bottle: x becomes the height, from 0.014 to 0.146, which stays
        // on the straight part between 0.008 and 0.15.
        Livery.Stick(mesh, whereTo.botella,
            (x, up) => OnDome(new(girth + 0.0005f), -up * 0.58f, 0) with { Y = 0.08f + x * 0.066f }, cuts: 8);

        static Vector3[] Circle(float y, float radius) => MeshBuilder.Ring(new(0, y, 0), Vector3.UnitY, new(radius), 28);
    }
}
