namespace Musette.Game.Scenery;

/// <summary>The cameras that the player chooses between: behind the rider, in the helicopter, on the motorbike.</summary>
public enum RaceCamera { Cam, CamHeli, CamMoto }

/// <summary>
/// Where a camera stands and what it looks at, measured along the road from its subject.
/// A camera that keeps to the road cannot end up in a tree or a house.
/// </summary>
/// <param name="Tracking">How much it moves across the road with its subject.</param>
/// <param name="Aiming">How much its aim does. With all of it, a rider at the edge makes half the picture pavement.</param>
/// <param name="Zoom">1 for the plain lens, more for a longer one.</param>
/// <param name="Patch">Radius of the patch around what it looks at that needs sharp shadows.</param>
public readonly record struct Shot(
    float Ahead, float Right, float Height, float LookAhead, float LookHeight,
    float Tracking = 1, float Aiming = 0.45f, float Zoom = 1, float Patch = 20)
{
    public static readonly Shot Rear = new(Ahead: -5.2f, Right: -0.45f, Height: 2.75f, LookAhead: 7, LookHeight: 0.45f, Tracking: 0.8f);

    public static readonly Shot Front =
        new(Ahead: 7, Right: 0.5f, Height: 2.55f, LookAhead: -3, LookHeight: 0.9f, Tracking: 0.7f, Aiming: 0.6f, Zoom: 1.5f);

    public static readonly Shot Helicopter =
        new(Ahead: -19, Right: -5, Height: 11.5f, LookAhead: 6, LookHeight: 0, Tracking: 0, Zoom: 1.3f, Patch: 34);

    /// <summary>From behind, the finish arch would hide the line.</summary>
    public static readonly Shot HelicopterInFront = Helicopter with { Ahead = 14, Height = 9, LookAhead = -6, LookHeight = 2 };

    /// <summary>Just high enough for the helmets to pass under it.</summary>
    public static readonly Shot Motorbike =
        new(Ahead: 4.4f, Right: -3.4f, Height: 2.35f, LookAhead: -0.4f, LookHeight: 1.2f, Aiming: 1, Zoom: 1.2f);

    public static Shot Of(RaceCamera camera) => camera switch
    {
        RaceCamera.CamHeli => Helicopter,
        RaceCamera.CamMoto => Motorbike,
        _ => Rear,
    };

    /// <summary>Opens up, by a share from 0 to 1, to take in an arch behind the subject.</summary>
    public Shot Widened(float share) => this with { LookHeight = LookHeight + 1.2f * share, Zoom = float.Lerp(Zoom, 1.1f, share) };

    /// <summary>Takes a long lens, by a share from 0 to 1, for riders who are still far down the road.</summary>
    public Shot Closer(float share) =>
        this with { LookAhead = LookAhead - 20 * share, LookHeight = LookHeight - share, Zoom = float.Lerp(Zoom, 3, share) };

    /// <summary>Draws back and up, to take in those who are so far ahead of the subject.</summary>
    public Shot DrawnBack(float lead) => this with { Ahead = Ahead + lead, LookAhead = LookAhead + lead / 2, Height = Height + lead / 12 };

    /// <summary>The flight before the start: down from over the street to face the front row, then slowly from side to side.</summary>
    public static Shot CamaraMovement(float seconds)
    {
        var landed = Noise.Ramp(0, 7, seconds);
        return new(float.Lerp(24, 11.5f, landed), 2 * MathF.Sin(seconds / 5), float.Lerp(4.8f, 2.4f, landed), -4, 2, Tracking: 0);
    }

    /// <summary>The flight behind the first screen: alongside the riders, drawing up to them and falling back.</summary>
    public static Shot CamAnim2(float seconds) => new(
        Ahead: MathF.Sin(seconds / 6) - 5.5f, Right: 2.9f, Height: 2.3f + 0.3f * MathF.Sin(seconds / 4),
        LookAhead: 14, LookHeight: 1.1f, Tracking: 0, Zoom: 1.1f);
}
