namespace Musette.Worlds.Calendar;

/// <summary>How long a stage keeps the player in front of the screen at normal speed.</summary>
public static class Viewing
{
    public const float FewestMinutes = 10, MostMinutes = 25;

    const float RaceSecondsPerMinute = 600, StepMetres = 500;

    // A bunch rides at about three quarters of the terrain's top speed, and a quarter of that figure is its metres a second.
    const float BunchPace = 0.75f * 0.25f;

    public static float Minutes(IEnumerable<double> slopes) =>
        slopes.SkipLast(1).Sum(slope => StepMetres / (BunchPace * TopSpeed((int)Math.Floor(slope)))) / RaceSecondsPerMinute;

    static int TopSpeed(int slope) => slope switch { < -5 => 75, < -1 => 70, < 2 => 56, < 4 => 42, < 6 => 32, < 11 => 22, _ => 13 };
}
