namespace Musette.Game.Store;

/// <summary>What a result does to a rider's morale: a JSON array, from which the statement picks by his contract role, 0 to 6.</summary>
static class ResultMorale
{
    public const string BestYoungRider = "[1, 1, 1, 1, 1, 1, 0]";

    const int WeekLongStages = 5;

    // The winner, places two to five, the rest.
    static readonly string[] OneDay = ["[0, 1, 1, 1, 2, 2, 2]", "[0, 0.5, 0.5, 0.5, 1, 1, 1]", "[0, -0.5, -0.1, -0.1, -0.5, -0.5, -0.5]"];
    static readonly string[] WeekLong = ["[0, 10, 3, 5, 5, 5, 5]", "[0, 5, 1, 3, 3, 3, 3]", "[0, 0, -3, -3, 0, 0, 0]"];
    static readonly string[] GrandTour = ["[0, 50, 20, 30, 30, 30, 30]", "[0, 20, 5, 10, 10, 10, 10]", "[0, 0, -10, 0, 0, 0, 0]"];

    /// <summary>For a classification over that many stages; a single stage counts as a one-day race.</summary>
    public static string For(int stages, bool win, int place)
    {
        var table = stages switch { WeekLongStages => WeekLong, GrandTours.Stages => GrandTour, _ => OneDay };
        return table[win ? 0 : place is >= 2 and <= 5 ? 1 : 2];
    }
}
