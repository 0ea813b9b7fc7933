using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>Rides round a loop, senses the riders ahead and beside him, and changes lane and speed to get past them.</summary>
public sealed class MoveWaypoints(float lap, Dice dice) : FreeRider
{
    public const float Lanes = 2.4f, Slowest = 7, Fastest = 12;

    const float SprintFrom = 8, LaneChange = 0.8f, Acceleration = 2, DetectEvery = 0.5f;

    /// <summary>About as far as a straight look stays on the road in a bend.</summary>
    const float Sight = 20;

    readonly HashSet<MoveWaypoints> touched = [];
    float untilDetect = dice.Between(0.5f, 1);

    public override (FigurePose Pose, Gesture Gesture) Bearing =>
        (speed < SprintFrom ? FigurePose.Riding : FigurePose.Sprint, Gesture.None);

    /// <summary>How far the other is ahead, the short way round the loop.</summary>
    public float GapTo(FreeRider other) => MathF.IEEERemainder(other.Distance - Distance, lap);

    public void Ride(float seconds, IReadOnlyList<MoveWaypoints> bunch)
    {
        static float Towards(float value, float target, float step) => Math.Clamp(target, value - step, value + step);
        rotationSpeed = speed / 2.5f;
        Move(Towards(speed, nextSpeed, Acceleration * seconds), Towards(offset, nextOffset, LaneChange * seconds), seconds);
        foreach (var other in bunch)
            if (other == this || !IsLevelWith(other) || !SharesLaneWith(other))
                touched.Remove(other);
            else if (touched.Add(other))
                nextOffset = other.nextOffset;
        for (untilDetect -= seconds; untilDetect <= 0; untilDetect += DetectEvery)
            Detect(bunch);
    }

    public void Detect(IReadOnlyList<MoveWaypoints> bunch)
    {
        var ahead = bunch.Where(other => SharesLaneWith(other) && GapTo(other) is > 0 and < Sight).MinBy(GapTo);
        bool Sees(int side) => bunch.Any(other => IsLevelWith(other) && side * (other.offset - offset) >= Figure.Width);
        nextSpeed = ahead?.nextSpeed ?? nextSpeed;
        Recalculate(forward: ahead is not null, left: Sees(-1), right: Sees(1));
    }

    void Recalculate(bool forward, bool left, bool right)
    {
        if (forward)
        {
            if (left != right)
                nextOffset = dice.Between(offset, left ? Lanes : -Lanes);
        }
        else if (left || right)
            nextSpeed = dice.Between(nextSpeed, Fastest);
        else
        {
            nextOffset = dice.Between(-Lanes, Lanes);
            nextSpeed = dice.Between(Slowest, Fastest);
        }
    }

    bool IsLevelWith(FreeRider other) => MathF.Abs(GapTo(other)) < Figure.Length;

    bool SharesLaneWith(FreeRider other) => MathF.Abs(other.offset - offset) < Figure.Width;
}
