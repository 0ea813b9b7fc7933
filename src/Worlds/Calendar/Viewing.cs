using Musette.Game.Race;

namespace Musette.Worlds.Calendar;

/// <summary>How long a stage keeps the player in front of the screen at normal speed.</summary>
public static class Viewing
{
    public const float FewestMinutes = 10, MostMinutes = 25;

    const float RaceSecondsPerMinute = 600, StepMetres = 500;

    // The share of the terrain's top speed that the winner keeps up on a slow day; most stages are a little quicker.
    const float BunchPace = 0.82f;

    public static float Minutes(IEnumerable<double> slopes) => slopes.SkipLast(1).Sum(Seconds) / RaceSecondsPerMinute;

    static float Seconds(double slope) => StepMetres / (BunchPace * RaceTables.TopSpeed(SlopeClass.Of((int)Math.Floor(slope))));
}
