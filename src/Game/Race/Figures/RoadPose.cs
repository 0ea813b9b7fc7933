using System.Numerics;

namespace Musette.Game.Race;

/// <summary>A place on the middle of the road and the way the road runs there.</summary>
/// <param name="Heading">Radians from +Z, growing in a right-hand bend.</param>
/// <param name="Gradient">Rise per unit of road.</param>
/// <param name="Curvature">Change of heading per unit of road.</param>
public readonly record struct RoadPose(Vector3 Position, float Heading, float Gradient, float Curvature)
{
    /// <summary>Level, whatever the gradient.</summary>
    public Vector3 Forward => new(MathF.Sin(Heading), 0, MathF.Cos(Heading));

    public Vector3 Right => new(MathF.Cos(Heading), 0, -MathF.Sin(Heading));

    /// <summary>The point so far to the right, above and ahead of this one.</summary>
    public Vector3 Beside(float right, float up = 0, float ahead = 0) =>
        Position + Right * right + Forward * ahead + Vector3.UnitY * (up + Gradient * ahead);
}

/// <summary>Where a rider is on the road at the moment of a picture.</summary>
/// <param name="Offset">To the left of the middle.</param>
/// <param name="Steering">Radians to the right of the road's heading.</param>
public readonly record struct RoadPlace(float Distance, float Offset, float Steering = 0)
{
    public static RoadPlace Between(RoadPlace from, RoadPlace to, float share) => new(
        float.Lerp(from.Distance, to.Distance, share),
        float.Lerp(from.Offset, to.Offset, share),
        float.Lerp(from.Steering, to.Steering, share));
}
