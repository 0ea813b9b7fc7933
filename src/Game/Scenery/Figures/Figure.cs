using System.Numerics;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

public enum FigurePose { Attack = 1, EasingOff = 4, Riding = 5, Sprint = 6, Salute = 7 }

/// <summary>A rider as he is seen on the road. Lengths are the circuit's units, in which a figure is life size.</summary>
public sealed class Figure(RaceRiderItem rider, Circuit circuit)
{
    /// <summary>The room that a rider and his bike take: no two figures ever share any of it.</summary>
    public const float Length = 1.85f, Width = 0.55f;

    public RaceRiderItem Rider => rider;

    /// <summary>Along the road.</summary>
    public float Distance { get; set; }

    /// <summary>To the left of the middle of the road.</summary>
    public float offset { get; set; }

    /// <summary>Units a second at the slowest race speed, which is also the rider's metres a second.</summary>
    public float speed { get; set; }

    /// <summary>Radians by which he steers to the right of the road's heading.</summary>
    public float Steering { get; set; }

    public FigurePose Pose { get; set; } = FigurePose.Riding;

    /// <summary>False once he has finished and left the road.</summary>
    public bool Shown { get; set; } = true;

    public RoadPose Road => circuit.At(Distance);

    public Vector3 Place => circuit.Place(Distance, offset);

    /// <summary>Radians from +Z, growing to the right.</summary>
    public float Heading => Road.Heading + Steering;
}
