using System.Numerics;
using Musette.Game.Avatars;
using static Musette.Engine.MeshBuilder;

namespace Musette.Game.Scenery;

/// <summary>The parts of a rider that every kit shares. Bones run from the origin along Z; the first tint is the skin.</summary>
static class Body
{
    /// <summary>On a slow machine the parts of rider and bicycle are plainer from this distance on.</summary>
    public const float PlainFrom = 7.5f;

    const int FarPhases = 6;

    static readonly Tint White = 0xF4F1E8;

    /// <summary>Second and third tint are the helmet and its stripes.</summary>
    public static readonly Mesh Head = Make(mesh =>
    {
        mesh.Tube(new(0, -0.14f, -0.13f), new(0, -0.03f, -0.02f), 0.055f, 0.048f, Tint.First, 5);
        mesh.Ball(Vector3.Zero, new(0.08f, 0.108f, 0.094f), Tint.First, 8, 4);
        static Tint Helmet(int stripe) => stripe % 5 is 0 or 2 or 4 ? Tint.Second : Tint.Third;
        mesh.Ball(new(0, 0.04f, -0.015f), new(0.102f, 0.1f, 0.14f), Helmet, 10, 3, -0.1f);
        Vector3[] Visor(float y) => Ring(new(0, y, 0.022f), Vector3.UnitY, new(0.082f, 0.082f), 8);
        mesh.Band(Visor(-0.014f), Visor(0.03f), Bicycle.Black);
    }).Or(Make(mesh =>
    {
        mesh.Ball(new(0, -0.02f, -0.01f), new(0.085f, 0.13f, 0.11f), Tint.First, 5, 2);
        mesh.Ball(new(0, 0.04f, -0.015f), new(0.108f, 0.105f, 0.145f), stripe => stripe % 3 == 1 ? Tint.Third : Tint.Second, 6, 2, -0.1f);
    }), PlainFrom);

    /// <summary>The second tint is the sleeve, the third its cuff.</summary>
    public static readonly Mesh UpperArm = Make(mesh =>
    {
        mesh.Tube(new(0, 0, -0.03f), new(0, 0, 0.14f), 0.058f, 0.051f, Tint.Second, 6);
        Taper(mesh, 0.14f, 0.051f, 0.17f, 0.048f, Tint.Third);
        Taper(mesh, 0.17f, 0.045f, Posture.ArmBone + 0.015f, 0.037f, Tint.First);
    }).Or(Plain((-0.03f, 0.066f, Tint.Second), (0.16f, 0.054f, Tint.First), (Posture.ArmBone + 0.015f, 0.043f, default)), PlainFrom);

    public static readonly Mesh Forearm = Make(mesh =>
    {
        mesh.Tube(new(0, 0, -0.015f), new(0, 0, Posture.ArmBone - 0.03f), 0.039f, 0.027f, Tint.First, 6);
        mesh.Ball(new(0, 0, Posture.ArmBone), new(0.036f, 0.036f, 0.05f), White, 5, 2);
    }).Or(Plain((-0.015f, 0.044f, Tint.First), (Posture.ArmBone + 0.03f, 0.032f, default)), PlainFrom);

    public static readonly Mesh Shin = Make(mesh =>
    {
        Taper(mesh, 0, 0.052f, 0.13f, 0.06f, Tint.First);
        Taper(mesh, 0.13f, 0.06f, 0.3f, 0.039f, Tint.First);
        Taper(mesh, 0.3f, 0.04f, Posture.LegBone + 0.03f, 0.034f, White);
    }).Or(Plain((0, 0.066f, Tint.First), (0.3f, 0.047f, White), (Posture.LegBone + 0.03f, 0.038f, default)), PlainFrom);

    /// <summary>On the pedal at the origin.</summary>
    public static readonly Mesh Shoe = Make(mesh => mesh.Tube(new(0, 0.065f, -0.13f), new(0, 0.02f, 0.11f), 0.047f, 0.031f, White, 5));

    static readonly Mesh[] Distant = [.. Enumerable.Range(0, FarPhases).Select(phase => Whole(new(MathF.Tau * phase / FarPhases)))];

    /// <summary>Rider and bicycle in one small mesh. Here the tints are jersey, shorts and helmet.</summary>
    public static Mesh FromAfar(float crank) => Distant[(int)(crank / MathF.Tau * FarPhases) % FarPhases];

    static Mesh Whole(Posture posture) => Make(mesh =>
    {
        Tint skin = 0xDDA780;
        void Stick(Vector3 from, Vector3 to, float radius, Tint tint) =>
            mesh.Band(Ring(from, to - from, new(radius), 3), Ring(to, to - from, new(radius * 0.75f), 3), tint);
        foreach (var hub in Bicycle.Hubs)
        {
            Bicycle.Tyre(mesh, hub, segments: 8, halfWidth: 0.025f, depth: 0.08f);
            Stick(hub, new(0, 0.88f, hub.Z * 0.6f), 0.03f, Tint.Third);
        }
        Stick(Bicycle.BottomBracket, new(0, 0.8f, 0.35f), 0.035f, Tint.Third);
        var waist = Vector3.Lerp(posture.Hips, posture.Shoulders, 0.18f);
        mesh.Tube(posture.Hips - new Vector3(0, 0.05f, 0.07f), waist, 0.13f, 0.155f, Tint.Second, 5);
        mesh.Tube(waist, posture.Shoulders, 0.155f, 0.175f, Tint.First, 5);
        mesh.Ball(posture.Head + new Vector3(0, 0.03f, 0), new(0.11f, 0.11f, 0.15f), Tint.Third, 5, 2);
        foreach (var side in Sketching.Sides)
        {
            var (leg, arm) = (posture.Leg(side), posture.Arm(side));
            Stick(leg.Root, leg.Joint, 0.11f, Tint.Second);
            Stick(leg.Joint, posture.Pedal(side), 0.07f, skin);
            Stick(arm.Root, arm.End, 0.055f, skin);
        }
    }, staysInSight: true);

    /// <summary>A limb of four sides. Each joint gives its tint to the stretch that follows it.</summary>
    static Mesh Plain(params (float Along, float Radius, Tint Tint)[] joints) => Make(mesh =>
    {
        Vector3[] Girth(int joint) => Ring(new(0, 0, joints[joint].Along), Vector3.UnitZ, new(joints[joint].Radius), 4);
        for (var joint = 1; joint < joints.Length; joint++)
            mesh.Band(Girth(joint - 1), Girth(joint), joints[joint - 1].Tint);
    });

    static void Taper(MeshBuilder mesh, float from, float fromRadius, float to, float toRadius, Tint tint) => mesh.Band(
        Ring(new(0, 0, from), Vector3.UnitZ, new(fromRadius), 6), Ring(new(0, 0, to), Vector3.UnitZ, new(toRadius), 6), tint);
}
