using System.Numerics;
using Musette.Game.Race;

namespace Musette.Game.Scenery;

/// <summary>The follow camera. It glides to a new subject nearby, cuts to one far off, and never rolls.</summary>
public sealed class CamController(Circuit circuit)
{
    const float JumpFrom = 40 * Circuit.WaypointSpacing;

    // Shares of the way made up in a second: along the road to a new subject, and across it as he changes his line.
    const float diffY = 2, diffX = 0.7f;

    object? target;
    float behind, right;

    /// <summary>The place on the road that the shot is measured from.</summary>
    public float Along { get; private set; }

    /// <summary>While this is off the camera keeps its pose, whatever its subject does.</summary>
    public bool mugi { get; set; } = true;

    /// <summary>The field of view: wider on a squarish screen.</summary>
    public static float CalculateRatio(float aspect) => aspect < 1.4f ? 72 : 60;

    /// <summary>The next subject is cut to, however near it is.</summary>
    public void Cut() => target = null;

    /// <param name="subject">Tells one subject from another.</param>
    public void Follow(View3D view, object subject, RoadPlace place, Shot shot, float seconds)
    {
        if (!mugi)
            return;
        if (subject != target)
        {
            var jumps = target is null || MathF.Abs(place.Distance - Along) >= JumpFrom;
            (behind, right) = jumps ? (0, -place.Offset) : (place.Distance - Along, right);
            target = subject;
        }
        behind *= MathF.Exp(-diffY * seconds);
        right = float.Lerp(-place.Offset, right, MathF.Exp(-(diffX + diffY * MathF.Min(1, MathF.Abs(behind))) * seconds));
        Along = place.Distance - behind;
        Frame(view, shot);
    }

    void Frame(View3D view, Shot shot)
    {
        const float edge = Circuit.HalfWidth;
        var eye = circuit.At(Along + shot.Ahead).Beside(Math.Clamp(shot.Right + right * shot.Tracking, -edge, edge), shot.Height);
        var road = circuit.At(Along + shot.LookAhead);
        var aim = road.Beside(right * shot.Aiming, shot.LookHeight);

        // The camera hardly tilts with the road, so that a climb is seen to rise over the horizon. A long lens must tilt more.
        aim.Y -= road.Gradient * (shot.LookAhead - shot.Ahead) * 0.5f / shot.Zoom;
        view.Camera = new(eye, aim, CalculateRatio(view.Aspect) / shot.Zoom);
        view.Focus = road.Position + Vector3.Normalize((aim - eye) with { Y = 0 }) * 4;
        view.FocusRadius = shot.Patch;
    }
}
