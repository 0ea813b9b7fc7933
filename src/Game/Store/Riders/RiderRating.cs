namespace Musette.Game.Store;

/// <summary>A rider's overall rating: each ability counts as much as it matters to the speciality.</summary>
public static class RiderRating
{
    // Per cent. A row for each speciality, a column for each ability, both in the order of their codes.
    static readonly int[,] Weights =
    {
        { 30,  5,  5,  5, 15,  5, 15, 10,  5,  5 },
        { 15, 10, 15, 10, 10,  5, 15,  5,  5, 10 },
        { 15, 15, 10, 10, 10,  5, 10, 10,  5, 10 },
        {  5, 20, 25, 10,  5,  5, 10, 10,  5,  5 },
        { 10,  5,  5,  5, 10, 30,  5, 20,  5,  5 },
        {  5, 10,  5,  5, 10, 10, 15, 15, 20,  5 },
        {  5, 15, 10, 10, 10, 10, 10, 20,  5,  5 },
        {  5, 15, 15, 15, 15,  5, 10, 10,  5,  5 },
        { 10, 10,  5, 10, 30,  5, 10, 10,  5,  5 },
    };

    public static float Of(int spec, StatItem stats) => Weighted(spec, ability => stats[ability]);

    public static float OfPotential(int spec, StatItem stats) => Weighted(spec, stats.Potential);

    /// <summary>Else the rating is still the plain mean of a new or edited rider.</summary>
    public static bool IsWeighted(RiderItem rider) =>
        Speciality.Exists(rider.Spec) && Math.Abs(rider.Average - Of(rider.Spec, rider.Stats)) < 0.001f;

    public static float Weighted(int spec, Func<int, float> valueOfAbility) =>
        (float)(Ability.All.Sum(ability => (double)valueOfAbility(ability) * Percent(spec, ability)) / 100);

    /// <summary>The rating of new and edited riders: every ability counts the same, and the fraction is dropped.</summary>
    public static int PlainMean(Func<int, float> valueOfAbility) => (int)Ability.All.Sum(valueOfAbility) / Ability.All.Count;

    /// <summary>Gives a new or edited rider the plain means of abilities and potentials.</summary>
    public static void RatePlainly(RiderItem rider)
    {
        rider.Average = PlainMean(ability => rider.Stats[ability]);
        rider.AveragePot = PlainMean(rider.Stats.Potential);
    }

    public static int Percent(int spec, int ability) => Weights[spec - 1, ability - 1];
}
