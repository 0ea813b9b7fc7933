using System.Numerics;
using static Musette.Engine.Noise;

namespace Musette.Game.Scenery;

/// <summary>What altitude does to the land: the trees end, the grass pales, scree breaks through it, and snow lies in drifts.</summary>
static class Highland
{
    public const float TreeLine = 2150;

    const float SnowLine = 2450;

    /// <summary>From 0 in the valleys to 1 on the highest passes.</summary>
    public static float Harshness(float altitude) => Ramp(1500, 2700, altitude);

    public static Tint Faded(Tint grass, float altitude) => grass.Mixed(0xB3AC7C, 0.7f * Harshness(altitude));

    public static bool IsScree(Vector2 place, float altitude) => Rough(place.X / 26, place.Y / 26, 5) < 0.52f * Harshness(altitude);

    public static bool IsSnow(Vector2 place, float altitude) =>
        Rough(place.X / 34, place.Y / 34) < 0.62f * Ramp(SnowLine - 350, SnowLine + 500, altitude);
}
