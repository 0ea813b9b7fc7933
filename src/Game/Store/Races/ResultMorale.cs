namespace Musette.Game.Store;

/// <summary>What a result does to a rider's morale, by the role in his contract.</summary>
sealed record ResultMorale(double Role1, double Role2, double Role3, double Role4, double Role5, double Role6, double NoRole = 0)
{
    const int WeekLongStages = 5;

    // The winner, places two to five, the rest.
    static readonly ResultMorale[] OneDay = [new(1, 1, 1, 2, 2, 2), new(0.5, 0.5, 0.5, 1, 1, 1), new(-0.5, -0.1, -0.1, -0.5, -0.5, -0.5)];
    static readonly ResultMorale[] WeekLong = [new(10, 3, 5, 5, 5, 5), new(5, 1, 3, 3, 3, 3), new(0, -3, -3, 0, 0, 0)];
    static readonly ResultMorale[] GrandTour = [new(50, 20, 30, 30, 30, 30), new(20, 5, 10, 10, 10, 10), new(0, -10, 0, 0, 0, 0)];

    public static ResultMorale BestYoungRider { get; } = new(1, 1, 1, 1, 1, 0, NoRole: 1);

    /// <summary>For a classification over that many stages; a single stage counts as a one-day race.</summary>
    public static ResultMorale For(int stages, bool win, int place)
    {
        var table = stages switch { WeekLongStages => WeekLong, GrandTours.Stages => GrandTour, _ => OneDay };
        return table[win ? 0 : place is >= 2 and <= 5 ? 1 : 2];
    }
}
