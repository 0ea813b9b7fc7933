using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Game.Showcase;

/// <summary>A rider without a race behind him: a distance and a lane on the road, and a speed and a lane that he eases towards.</summary>
public abstract class FreeRider
{
    float drift;

    public float Distance { get; set; }

    /// <summary>To the right of the middle.</summary>
    public float offset { get; set; }

    public float nextOffset { get; set; }

    public float speed { get; set; }

    public float nextSpeed { get; set; }

    /// <summary>The share of the way to his new line by which he turns in a second.</summary>
    public float rotationSpeed { get; protected set; }

    public RoadPlace Place => new(Distance, -offset, MathF.Atan2(drift, speed));

    public abstract (FigurePose Pose, Gesture Gesture) Bearing { get; }

    protected void Move(float newSpeed, float newOffset, float seconds)
    {
        if (seconds > 0)
            drift = float.Lerp(drift, (newOffset - offset) / seconds, MathF.Min(1, rotationSpeed * seconds));
        speed = newSpeed;
        offset = newOffset;
        Distance += speed * seconds;
    }
}
