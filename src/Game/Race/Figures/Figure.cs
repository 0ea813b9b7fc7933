
namespace Musette.Game.Race;

public enum FigurePose { Attack = 1, EasingOff = 4, Riding = 5, Sprint = 6, Salute = 7 }

/// <summary>A figure's race for a line.</summary>
/// <param name="Line">Units along the road.</param>
/// <param name="specialSpeed">Units a second, all the way there.</param>
/// <param name="Scene">The player's scene that he is part of, if any.</param>
public sealed record Run(SpecialItem Point, float Line, float specialSpeed, FigurePose Pose, SpecialScene? Scene = null);

/// <summary>A rider as he is seen on the road. Lengths are the circuit's units, in which a figure is life size.</summary>
public sealed class Figure(RaceRiderItem rider)
{
    /// <summary>The room that a rider and his bike take: two figures share some of it only in a race for a line.</summary>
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

    /// <summary>He is on the road: not before he is put there, nor once he has finished and left it.</summary>
    public bool Shown { get; set; }

    /// <summary>The lines that he is racing for, the nearest first.</summary>
    public Queue<Run> Runs { get; } = [];

    public bool Sprinting => Runs.Count > 0;

    /// <summary>The first of his group has finished, and he is still on his way to the line.</summary>
    internal bool HasTime => Sprinting && rider.Finished;

    /// <summary>Where the race says he should be; it moves on at <see cref="Pace"/>.</summary>
    internal float Mark { get; set; }
    internal float Pace { get; set; }

    /// <summary>How far he is behind his place. Whoever races for a line is in a greater hurry than all who don't.</summary>
    internal float Urgency => Sprinting ? float.PositiveInfinity : Mark - Distance;

    /// <summary>Units a second by which he is pressed to the left, to let somebody through.</summary>
    internal float Shove { get; set; }

    /// <summary>The side of his group that he likes for now, -1 to 1, and half the width of the group where he rides.</summary>
    internal float Lane { get; set; }
    internal float Room { get; set; }
    internal int StepsToDrift { get; set; }

    /// <summary>Counts down once he has finished.</summary>
    internal int? StepsToLeave { get; set; }

    public RoadPlace Now => new(Distance, offset, Steering);

    /// <summary>Where he was a step ago: pictures fall between two steps.</summary>
    public RoadPlace Before { get; internal set; }
}
