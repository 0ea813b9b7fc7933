namespace Musette.Game.Store;

/// <summary>The fourteen periods of a season that index a rider's form and tiredness: days 1 to 7, then five days each.</summary>
public static class FormBlock
{
    public const int Count = 14;

    public static int Of(int day) => day < 3 ? 0 : (int)((day - 2) / 5.001f);
}
