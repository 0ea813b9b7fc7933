namespace Musette.Engine;

/// <summary>Tells a stall, after which the game goes on where it was, from a slow machine, on which it keeps the wall's time.</summary>
public sealed class WallClock
{
    const float AlwaysCounted = 0.1f, LongestFrame = 0.5f;

    /// <summary>A frame that takes so many times as long as the one before is a stall.</summary>
    const float Stall = 3;

    float before;

    /// <summary>How much of a frame's seconds pass in the game.</summary>
    public float Count(float seconds)
    {
        var most = Math.Clamp(Stall * before, AlwaysCounted, LongestFrame);
        before = seconds;
        return Math.Min(seconds, most);
    }
}
