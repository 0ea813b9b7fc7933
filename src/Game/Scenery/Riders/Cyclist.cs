/*
 * Moves a rider along the circuit and draws him. Ride stores his place on the road and eases
 * speed, lean, cadence and posture towards what pose, gradient and gesture ask for. Show reads
 * that state, so Ride must have run first; it skips a rider out of view and adds either one mesh
 * for the distance or separate parts. The parts take their joints from Posture and are laid out in
 * the bicycle's space, so one matrix carries lean and slope to them.
 */
using System.Numerics;
using Musette.Game.Avatars;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>What a rider does with an arm or his head, whatever his pose.</summary>
public enum Gesture { None, Fist, LookingRound }

/// <summary>A rider as he is drawn: he pedals as fast as he moves, leans into bends and eases from one pose into the next.</summary>
public sealed class Cyclist(Circuit circuit, Outfit outfit, Tint skin, Dice dice)
{
    public const float InSight = 420;

    /// <summary>Up to here he is put together from his parts; on a slow machine up to the second, times its range.</summary>
    const float InDetail = 42, InDetailWhenSlow = 22;

    const float ClimbingGradient = 0.06f, CoastingGradient = -0.055f;

    // Radians of the cranks: in a second, and at the most for a unit of road.
    const float EasyCadence = 6, Cadence = 9, RacingCadence = 11.5f, LowestGear = 2.2f;

    /// <summary>
    /// Rhythm scales the cadence and the spacing of the spells out of the saddle; restlessness
    /// shifts where they fall. On a climb the sine in Ride passes 0.72 for about a quarter of each
    /// wave.
    /// </summary>
    readonly float rhythm = dice.Between(0.9f, 1.05f), restlessness = dice.Between(0, MathF.Tau);
    Posture posture = new(dice.Between(0, MathF.Tau), Waiting: 1);
    float lean, pace, cadence;
    /// <summary>
    /// Before the first Ride there is no earlier place, and measuring from the default one would
    /// count as a leap along the road.
    /// </summary>
    bool placed;

    public RaceNumber? Number { get; init; }

    public Gesture Gesture { get; set; }

    public RoadPlace Place { get; private set; }

    public Vector3 Position { get; private set; }

    /// <summary>Just over the helmet, however he sits.</summary>
    public Vector3 Crown => circuit.At(Place.Distance).Beside(1.45f * lean - Place.Offset, 1.72f + 0.55f * posture.Saluting, 0.3f);

    /// <param name="seconds">Of the race since the last call: none while it is halted, more at the higher speeds.</param>
    public void Ride(RoadPlace place, FigurePose pose, float seconds)
    {
        var ridden = placed ? place.Distance - Place.Distance : 0;
        Place = place;
        placed = true;
        var road = circuit.At(place.Distance);
        Position = road.Beside(-place.Offset);
        if (seconds <= 0)
            return;

        // The share closed depends on time, not on the number of calls: two steps of 0.1 s leave
        // exp(-0.8) = 0.45 of the gap, just as one of 0.2 s does.
        var ease = 1 - MathF.Exp(-4 * seconds);
        pace = float.Lerp(pace, Math.Clamp(ridden / seconds, 0, 25), ease);
        // At a pace of 10 a curvature of 0.02 gives 2 / 7 = 0.29; at 15 it would give 0.64 and is
        // held at 0.4. Steering is added after that limit.
        lean = float.Lerp(lean, Math.Clamp(pace * pace * road.Curvature / 7, -0.4f, 0.4f) + place.Steering * 0.4f, ease);
        var racing = pose is FigurePose.Attack or FigurePose.Sprint;
        var (climbing, descending) = (road.Gradient > ClimbingGradient, road.Gradient < CoastingGradient);
        var coasting = pose is FigurePose.Salute || (descending && !racing);

        // On a climb everybody gets out of the saddle now and then.
        var dancing = climbing && pose == FigurePose.Riding && MathF.Sin(place.Distance / 22 * rhythm + restlessness) > 0.72f;
        var fastest = coasting ? 0 : racing ? RacingCadence : pose == FigurePose.EasingOff ? EasyCadence : Cadence;
        // The road drives the cranks until the ceiling is met: a pace of 3 gives 6.6, while 5
        // would give 11 and is held at the usual 9. Coasting has a ceiling of 0, so the legs come
        // to rest gradually.
        cadence = float.Lerp(cadence, MathF.Min(pace * LowestGear, fastest) * rhythm, ease);
        float Towards(float share, bool wanted) => float.Lerp(share, wanted ? 1 : 0, ease);
        // These are floats passed by position, so they must keep the order of Posture's
        // parameters.
        posture = new(
            (posture.Crank + cadence * seconds) % MathF.Tau,
            Towards(posture.Standing, racing || dancing),
            Towards(posture.Tucked, pose != FigurePose.Salute && (coasting || (pose == FigurePose.Sprint && !climbing))),
            Towards(posture.Upright, pose == FigurePose.EasingOff),
            Towards(posture.Saluting, pose == FigurePose.Salute),
            Towards(posture.Waiting, pace < 0.2f),
            Towards(posture.Punching, Gesture == Gesture.Fist),
            Towards(posture.Glancing, Gesture == Gesture.LookingRound));
    }

    public void Show(View3D view, in Frustum frustum)
    {
        const float withShadow = 4;
        var fromEye = Position - view.Camera.Eye;
        if (fromEye.Length() > InSight || !frustum.Touches(fromEye, withShadow))
            return;
        var road = circuit.At(Place.Distance);
        var bike = Matrix4x4.CreateFromYawPitchRoll(road.Heading + Place.Steering, -MathF.Atan(road.Gradient), -lean - posture.Rocking);
        bike.Translation = Position + Vector3.UnitY * Judder();
        // With range and magnification both 1 the parts are used up to 22; a magnification of 2
        // would make that 44, which is cut to 42.
        if (fromEye.Length() > MathF.Min(InDetail, InDetailWhenSlow * view.Detail.Range * view.Camera.Magnification))
            view.Add(Body.FromAfar(posture.Crank), new Instance(bike, outfit.Jersey, outfit.Shorts, outfit.Trim));
        else
            ShowInDetail(view, bike);
    }

    float Judder() => circuit.IsCobbled(Place.Distance) ? 0.022f * Noise.Smooth(Place.Distance * 1.6f, restlessness * 9) : 0;

    void ShowInDetail(View3D view, Matrix4x4 bike)
    {
        void Part(Mesh mesh, Matrix4x4 onBike) => view.Add(mesh, new Instance(onBike * bike, skin, outfit.Jersey, outfit.Trim));

        view.Add(Bicycle.Frame, new Instance(bike, outfit.Trim));
        var spin = Matrix4x4.CreateRotationX(Place.Distance / Bicycle.WheelRadius % MathF.Tau);
        foreach (var hub in Bicycle.Hubs)
            Part(Bicycle.Wheel, spin * Matrix4x4.CreateTranslation(hub));
        Part(outfit.Torso, Bone(posture.Hips, posture.Shoulders));
        // Reading Number.Mesh paints the number the first time, so the distance is tested before
        // it.
        if (Number is not null && Vector3.Distance(Position, view.Camera.Eye) < RaceNumber.Legible)
            Part(Number.Mesh, Bone(posture.Hips, posture.Shoulders));
        var glance = posture.Glancing * Math.Clamp(2 * MathF.Sin(Place.Distance / 5), -1.2f, 1.2f);
        var neck = Matrix4x4.CreateFromYawPitchRoll(glance, 0.15f - 0.45f * posture.Saluting, 0);
        Part(Body.Head, neck * Matrix4x4.CreateTranslation(posture.Head));
        foreach (var side in Sketching.Sides)
        {
            var (leg, arm) = (posture.Leg(side), posture.Arm(side));
            Part(outfit.Thigh, Matrix4x4.CreateScale(side, 1, 1) * Bone(leg.Root, leg.Joint));
            Part(Body.Shin, Bone(leg.Joint, leg.End));
            // Posture.Leg ends at the ankle, 0.1 above and 0.07 behind the pedal; this takes the
            // offset back.
            Part(Body.Shoe, Matrix4x4.CreateTranslation(leg.End + new Vector3(0, -0.1f, 0.07f)));
            Part(Body.UpperArm, Bone(arm.Root, arm.Joint));
            Part(Body.Forearm, Bone(arm.Joint, arm.End));
        }
    }

    /// <summary>
    /// Turns a part built along +Z so that it runs between two joints, with its +Y side upwards.
    /// Nothing is stretched, so the mesh must have the bone's length. The joints must differ and
    /// not lie along X, or normalizing gives NaN.
    /// </summary>
    static Matrix4x4 Bone(Vector3 from, Vector3 to)
    {
        var along = Vector3.Normalize(to - from);
        var over = Vector3.Normalize(Vector3.Cross(along, Vector3.UnitX));
        return Matrix4x4.Create(new(Vector3.Cross(over, along), 0), new(over, 0), new(along, 0), new(from, 1));
    }
}
