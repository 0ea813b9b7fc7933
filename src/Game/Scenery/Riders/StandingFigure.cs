/*
 * Builds a standing rider from stacked cross-sections and shows him with his arms raised as asked.
 * The constructor paints one picture from the kit and wraps the pieces laid out in Cloth around
 * the body. Neck, torso, legs and shoes form one rigid mesh, while upper arms and forearms are
 * separate so that Show can pose them with the joints from Arm. Hand uses the same joints, so an
 * object placed there stays with the arm.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Section = (float Down, float Width, float Depth);

namespace Musette.Game.Scenery;

/// <summary>A rider in his kit, to be seen from close by. He stands on the origin and faces +Z; side -1 is his left, 1 his right.</summary>
public sealed class StandingFigure
{
    /// <summary>Where the origin of a head's mesh comes to lie. The neck reaches up into it.</summary>
    public static readonly Vector3 HeadCentre = new(0, 1.685f, 0.012f);

    const int Corners = 20;

    /// <summary>
    /// Sections run from the crown down to the chin. The first and last have no width, which closes
    /// the shape.
    /// </summary>
    static readonly Mesh PlainHead = MeshBuilder.Make(mesh => Loft(mesh, Tint.First,
        (-0.115f, 0, 0), (-0.104f, 0.036f, 0.044f), (-0.075f, 0.064f, 0.077f), (-0.03f, 0.078f, 0.094f), (0.02f, 0.076f, 0.093f),
        (0.07f, 0.06f, 0.078f), (0.105f, 0.035f, 0.052f), (0.118f, 0, 0)));

    readonly Mesh trunk;
    readonly Mesh[] upperArms, forearms;

    /// <param name="print">Adds to the dyed cloth; see <see cref="Cloth.Print"/>.</param>
    public StandingFigure(Kit kit, bool isWoman = false, Action<SKCanvas>? print = null)
    {
        // Must come before the meshes, because Dressed hands Picture to each of them. The print
        // goes on after the dye and so lies over it.
        Picture = new(Cloth.Pixels, Cloth.Pixels, canvas =>
        {
            Cloth.Dye(canvas, kit);
            print?.Invoke(canvas);
        });
        trunk = Dressed(mesh => Trunk(mesh, isWoman));
        upperArms = Array.ConvertAll(Cloth.Sleeves, sleeve => Dressed(mesh => UpperArm(mesh, sleeve)));
        forearms = Array.ConvertAll(Cloth.Gloves, glove => Dressed(mesh => Forearm(mesh, glove)));
    }

    public Picture3D Picture { get; }

    /// <summary>The middle of a hand, for what it holds.</summary>
    /// <param name="raised">From 0 for a hanging arm, by one held out in front, to 1 for one high in the air.</param>
    public static Vector3 Hand(int side, float raised) => Arm(side, raised).End;

    /// <param name="head">Around its own origin, facing +Z, with the skin for its first tint. Without one he is a mannequin.</param>
    public void Show(View3D view, Matrix4x4 place, Tint skin, Mesh? head = null, float leftRaised = 0, float rightRaised = 0)
    {
        void Part(Mesh mesh, Matrix4x4 onFigure) => view.Add(mesh, new Instance(onFigure * place, skin));

        Part(trunk, Matrix4x4.Identity);
        Part(head ?? PlainHead, Matrix4x4.CreateTranslation(HeadCentre));
        // Sorting puts side -1 first, so index 0 is the left arm, matching the left-first pairs in
        // Cloth.
        foreach (var (index, side) in Sketching.Sides.Order().Index())
        {
            var arm = Arm(side, side < 0 ? leftRaised : rightRaised);
            Part(upperArms[index], Hanging(arm.Root, arm.Joint));
            Part(forearms[index], Hanging(arm.Joint, arm.End));
        }
    }

    static Limb Arm(int side, float raised)
    {
        const float bone = 0.31f;
        var shoulder = new Vector3(side * 0.178f, 1.435f, 0);
        // The angle swings the hand from low through the front to high: raised 0 puts it 0.59
        // below the shoulder, 0.5 about 0.42 ahead, 1 about 0.57 above. At 1 the target is 0.622
        // away, just over the two bones' 0.62, so the arm is straight; lower down the elbow bends.
        var (ahead, down) = MathF.SinCos(float.Lerp(0.1f, 2.9f, raised));
        var reach = new Vector3(side * float.Lerp(0.15f, 0.22f, raised), -0.59f * down, 0.42f * ahead);
        return Limb.Reaching(shoulder, shoulder + reach, bone, new(side * 0.7f, -0.4f, -0.6f));
    }

    /// <summary>For a part that is built downwards from its origin.</summary>
    static Matrix4x4 Hanging(Vector3 from, Vector3 to)
    {
        // The part's +Y points back to the upper joint, so whatever was built towards -Y reaches
        // for the lower one. The limb must not lie along X, or the cross product vanishes.
        var up = Vector3.Normalize(from - to);
        var ahead = Vector3.Normalize(Vector3.Cross(Vector3.UnitX, up));
        return Matrix4x4.Create(new(Vector3.Cross(up, ahead), 0), new(up, 0), new(ahead, 0), new(from, 1));
    }

    static void Trunk(MeshBuilder mesh, bool isWoman)
    {
        // Chest is a depth and waist a half-width; both go into the torso's sections below.
        var (chest, waist) = isWoman ? (0.128f, 0.128f) : (0.116f, 0.145f);
        // Place applies to what is added after it, so each group sets its own. Here a section's
        // Down counts from a height of 1.52, and a negative one lies above that.
        mesh.Place = Matrix4x4.CreateTranslation(0, 1.52f, 0);
        Loft(mesh, Tint.First, (-0.13f, 0.046f, 0.05f), (0, 0.052f, 0.054f));
        Loft(mesh, Cloth.Collar, (-0.04f, 0.056f, 0.058f), (0.005f, 0.064f, 0.064f));
        Loft(mesh, Cloth.Torso, (0, 0.062f, 0.062f), (0.02f, 0.125f, 0.078f), (0.05f, 0.18f, 0.092f), (0.11f, 0.182f, 0.11f),
            (0.18f, 0.172f, chest), (0.28f, waist + 0.012f, 0.11f), (0.39f, waist, 0.102f), (0.5f, 0.158f, 0.11f));
        Loft(mesh, Cloth.Seat, (0.5f, 0.156f, 0.108f), (0.56f, 0.172f, 0.118f), (0.62f, 0.174f, 0.112f), (0.66f, 0.12f, 0.06f));
        foreach (var (index, side) in Sketching.Sides.Order().Index())
        {
            Vector3 hip = new(side * 0.086f, 0.93f, 0), ankle = new(side * 0.14f, 0.07f, 0);
            mesh.Place = Hanging(hip, ankle);
            // From here Down is measured from the hip along the leg. Shorts, skin and sock overlap
            // by 0.01, and the skin is thinner at both joins, so no gap opens and the cloth stays
            // outside.
            Loft(mesh, Cloth.Legs[index], (0, 0.087f, 0.096f), (0.1f, 0.088f, 0.096f), (0.22f, 0.078f, 0.085f), (0.32f, 0.066f, 0.072f));
            Loft(mesh, Tint.First, (0.31f, 0.064f, 0.07f), (0.39f, 0.053f, 0.059f), (0.45f, 0.049f, 0.053f), (0.54f, 0.058f, 0.064f),
                (0.62f, 0.05f, 0.055f), (0.71f, 0.037f, 0.04f));
            Loft(mesh, Tint.White, (0.7f, 0.04f, 0.043f), (0.8f, 0.032f, 0.036f), (0.87f, 0.034f, 0.042f));

            // The shoe runs from heel to toe, with its front on top.
            mesh.Place = Matrix4x4.CreateRotationX(-1.49f) * Matrix4x4.CreateRotationY(side * 0.2f)
                * Matrix4x4.CreateTranslation(ankle + new Vector3(side * -0.014f, -0.02f, -0.07f));
            // The turn of 1.49 falls just short of a quarter, so the toe ends about 0.02 lower
            // than the heel. The sideways turn points the toes outwards.
            Loft(mesh, Cloth.Shoes[index], (0, 0, 0), (0.012f, 0.03f, 0.038f), (0.06f, 0.041f, 0.048f), (0.13f, 0.044f, 0.043f),
                (0.2f, 0.046f, 0.033f), (0.26f, 0.03f, 0.022f), (0.28f, 0, 0));
        }
    }

    static void UpperArm(MeshBuilder mesh, Cloth sleeve)
    {
        Loft(mesh, sleeve, (-0.042f, 0, 0), (-0.03f, 0.032f, 0.04f), (0, 0.052f, 0.06f), (0.07f, 0.054f, 0.058f), (0.17f, 0.048f, 0.052f));
        // The bone ends at 0.31. The skin runs on to a closed tip at 0.34, and the forearm starts
        // 0.03 early, so the elbow stays filled when it bends.
        Loft(mesh, Tint.First, (0.16f, 0.045f, 0.049f), (0.25f, 0.04f, 0.043f), (0.31f, 0.036f, 0.037f), (0.34f, 0, 0));
    }

    static void Forearm(MeshBuilder mesh, Cloth glove)
    {
        Loft(mesh, Tint.First, (-0.03f, 0, 0), (0, 0.036f, 0.037f), (0.07f, 0.039f, 0.041f), (0.25f, 0.023f, 0.027f));
        Loft(mesh, glove, (0.24f, 0.026f, 0.03f), (0.28f, 0.025f, 0.042f), (0.34f, 0.021f, 0.045f));
        // The four fingers lie at -0.03, -0.01, 0.01 and 0.03 from back to front, with the thumb
        // ahead of them.
        for (var finger = 0; finger < 4; finger++)
            mesh.Ball(new(0, -0.35f, (finger - 1.5f) * 0.02f), new(0.013f, 0.05f, 0.011f), Tint.First, 6, 4);
        mesh.Ball(new(0, -0.315f, 0.046f), new(0.012f, 0.038f, 0.012f), Tint.First, 6, 4);
    }

    /// <summary>
    /// Corner 0 is on his right (+X), 5 in front, 10 on his left and 15 behind. These are the
    /// shares 0, 0.25, 0.5 and 0.75 that Cloth names, so a print lands where it is meant to.
    /// </summary>
    static Vector3 Corner(Section section, int corner)
    {
        var (sin, cos) = MathF.SinCos(MathF.Tau * corner / Corners);
        return new(cos * section.Width, -section.Down, sin * section.Depth);
    }

    /// <summary>
    /// For bare or plainly coloured parts. Sections must go from top to bottom, as in the other
    /// Loft, so that the faces turn the same way.
    /// </summary>
    static void Loft(MeshBuilder mesh, Tint tint, params Section[] sections)
    {
        var rings = Array.ConvertAll(sections, section => Enumerable.Range(0, Corners).Select(at => Corner(section, at)).ToArray());
        for (var ring = 1; ring < rings.Length; ring++)
            mesh.Band(rings[ring - 1], rings[ring], tint);
    }

    static void Loft(MeshBuilder mesh, Cloth piece, params Section[] sections)
    {
        // Clear of the edge, where the neighbouring piece would bleed in.
        var place = piece.Place.Inset(2);
        // Down is taken as a share of the whole piece: on the torso, from 0 to 0.5, a section at
        // 0.28 falls at 0.56 of the cloth. The first and last section must therefore differ in
        // Down.
        Vector2 OnCloth(Section section, int corner) => new Vector2(
            place.Left + place.Width * corner / Corners,
            place.Top + place.Height * (section.Down - sections[0].Down) / (sections[^1].Down - sections[0].Down)) / Cloth.Pixels;

        // The last step uses corner 20, not 0. It is the same point on the body but the far edge
        // of the cloth; wrapping to 0 would squeeze the whole piece backwards into one strip.
        foreach (var (upper, lower) in sections.Zip(sections.Skip(1)))
            for (var at = 0; at < Corners; at++)
                mesh.Quad(Corner(upper, at), Corner(upper, at + 1), Corner(lower, at + 1), Corner(lower, at), Tint.White,
                    OnCloth(upper, at), OnCloth(lower, at + 1));
    }

    /// <summary>
    /// Shapes keep their own tints, but each mesh is built over the one shared Picture.
    /// </summary>
    Mesh Dressed(Action<MeshBuilder> shape)
    {
        var mesh = new MeshBuilder();
        shape(mesh);
        return mesh.Build(Picture);
    }
}
