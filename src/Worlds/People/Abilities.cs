using Musette.Game.Rules;
using static Musette.Game.Store.SQLiteControl;

namespace Musette.Worlds.People;

/// <summary>Takes a rider as the game draws new ones and moves all abilities together until the rating is the wanted one.</summary>
static class Abilities
{
    /// <summary>Above this an ability rises half as fast, so that even the stars stay below the end of the scale.</summary>
    const float Knee = 88, Highest = 99, HighestPotential = 100;
    const int PeakAge = 30, Refinements = 6;
    const float RoomPerYear = 1.1f;

    public static StatItem For(Place place, Dice dice)
    {
        var stats = Talent.Draw(dice, place.Spec, Talent.SeniorLevel, bonus: 0);
        var shift = 0f;
        for (var i = 0; i < Refinements; i++)
            shift += place.Rating - RiderRating.Weighted(place.Spec, ability => Softened(stats[ability] + shift));

        var room = Math.Max(0, PeakAge - place.Age) * RoomPerYear * place.Promise * dice.Between(0.7f, 1.2f);
        foreach (var ability in Ability.All)
        {
            var value = stats[ability] + shift;
            stats[ability] = MathF.Round(Math.Min(Highest, Softened(value)));
            stats.SetPotential(ability, MathF.Round(Math.Min(HighestPotential, Softened(value + room + dice.Between(0f, 3f)))));
        }
        return stats;
    }

    static float Softened(float value) => value <= Knee ? value : Knee + (value - Knee) / 2;
}
