using System.Numerics;

namespace Musette.Game.Scenery;

/// <summary>Three joints of an arm or a leg, from the body outwards.</summary>
readonly record struct Limb(Vector3 Root, Vector3 Joint, Vector3 End)
{
    /// <summary>Bends two bones of the same length towards a side, so that they reach a point or stretch out for it.</summary>
    public static Limb Reaching(Vector3 root, Vector3 target, float bone, Vector3 bend)
    {
        var direction = Vector3.Normalize(target - root);
        var half = MathF.Min(Vector3.Distance(root, target) / 2, bone);
        var aside = Vector3.Normalize(bend - direction * Vector3.Dot(bend, direction));
        return new(root, root + direction * half + aside * MathF.Sqrt(bone * bone - half * half), root + direction * 2 * half);
    }
}

/// <summary>How a rider sits on his bicycle, in the bicycle's own space. The shares run from 0 to 1 and mix freely.</summary>
/// <param name="Crank">Radians that the pedals have turned.</param>
/// <param name="Standing">Out of the saddle.</param>
/// <param name="Tucked">Low over the bars, hands in the drops.</param>
/// <param name="Upright">Sitting up.</param>
/// <param name="Saluting">Both arms in the air.</param>
/// <param name="Waiting">Astride the frame, the left foot on the ground.</param>
/// <param name="Punching">The right fist in the air.</param>
/// <param name="Glancing">The head turned aside.</param>
readonly record struct Posture(
    float Crank, float Standing = 0, float Tucked = 0, float Upright = 0, float Saluting = 0, float Waiting = 0,
    float Punching = 0, float Glancing = 0)
{
    public const float Spine = 0.54f, LegBone = 0.42f, ArmBone = 0.28f;

    /// <summary>Radians by which the bicycle is thrown from side to side. The rider's body stays over the middle.</summary>
    public float Rocking => MathF.Sin(Crank) * (0.012f + 0.15f * Standing);

    public Vector3 Hips => Vector3.Lerp(
        new(-Rocking * 0.75f, 1.02f + Standing * (0.07f + 0.015f * MathF.Cos(2 * Crank)), -0.23f + 0.2f * Standing),
        new(-0.05f, 0.95f, 0.02f),
        Waiting);

    public Vector3 Shoulders
    {
        get
        {
            var (up, ahead) = MathF.SinCos(0.6f + 0.05f * Standing - 0.36f * Tucked + 0.17f * Upright + 0.85f * Saluting + 0.5f * Waiting);
            return Hips + new Vector3(-Rocking * 0.3f + 0.012f * MathF.Cos(Crank), up * Spine, ahead * Spine);
        }
    }

    public Vector3 Head => Shoulders + Vector3.Lerp(new(0, 0.12f - 0.03f * Tucked, 0.13f), new(0, 0.2f, 0.02f), Saluting);

    public Vector3 Pedal(int side)
    {
        var (sin, cos) = MathF.SinCos(Crank);
        return Bicycle.BottomBracket + side * new Vector3(0.11f, -sin * Bicycle.Crank, cos * Bicycle.Crank);
    }

    public Limb Leg(int side)
    {
        var foot = Vector3.Lerp(Pedal(side), new(-0.32f, 0, 0.1f), side < 0 ? Waiting : 0);
        return Limb.Reaching(Hips + new Vector3(side * 0.09f, -0.04f, 0), foot + new Vector3(0, 0.1f, -0.07f), LegBone, new(0, 0.3f, 1));
    }

    public Limb Arm(int side)
    {
        var shoulder = Shoulders + new Vector3(side * 0.175f, -0.03f, -0.02f);
        var onBars = Vector3.Lerp(new(side * 0.2f, 0.955f, 0.54f - 0.08f * Upright), new(side * 0.2f, 0.82f, 0.52f), Tucked);
        var hand = Vector3.Lerp(onBars, shoulder + new Vector3(side * 0.27f, 0.48f, 0.06f), Saluting);
        hand = Vector3.Lerp(hand, shoulder + new Vector3(0.12f, 0.53f, 0.12f), side > 0 ? Punching : 0);
        return Limb.Reaching(shoulder, hand, ArmBone, new(side * (0.6f + Saluting), -0.5f, -0.6f));
    }
}
