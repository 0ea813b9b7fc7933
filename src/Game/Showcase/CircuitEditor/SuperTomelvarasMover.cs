using Musette.Game.Race;

namespace Musette.Game.Showcase;

/// <summary>The rider who tries out the confirmed road. He halts at the third waypoint from its end.</summary>
public sealed class SuperTomelvarasMover
{
    const float speed = 12;

    /// <summary>Share of the way to the road's end that he makes up in a second, when tiles are laid faster than he rides.</summary>
    const float CatchingUp = 0.7f;

    /// <summary>How far along the road he is.</summary>
    public float Distance { get; private set; }

    /// <param name="end">The distance at which the confirmed road ends.</param>
    public void Ride(float end, float seconds)
    {
        var ahead = Math.Max(0, end - 3 * Circuit.WaypointSpacing - Distance);
        Distance += Math.Min(ahead, Math.Max(speed, ahead * CatchingUp) * seconds);
    }

    /// <summary>Puts him on the last waypoint that a step back has left.</summary>
    public void StepBack(float end) => Distance = Math.Max(0, end - Circuit.WaypointSpacing);
}
