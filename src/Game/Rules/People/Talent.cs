namespace Musette.Game.Rules;

/// <summary>Draws what a new rider can do, and might one day.</summary>
public static class Talent
{
    public const int SeniorLevel = 90;

    const int Best = 100, PotentialSpread = 34, StrongestTrait = 4;

    /// <summary>Where an ability lies against the level of the rider's age.</summary>
    static readonly (int Lowest, int Highest)
        Top = (0, 4), High = (-10, -1), Good = (-20, -11), Fair = (-25, -16), Weak = (-30, -21), Poor = (-40, -31);

    /// <summary>For each ability, its window and the floor of its potential in the specialities 1 to 9.</summary>
    static readonly (int Ability, (int Lowest, int Highest)[] Windows, int[] Floors)[] Profiles =
    [
        (Ability.Endurance, [High, High, High, High, Weak, High, Good, Weak, High], [70, 70, 70, 70, 55, 70, 60, 55, 70]),
        (Ability.Recovery, [Fair, High, High, Weak, Poor, Poor, Poor, Poor, Weak], [55, 70, 70, 55, 50, 50, 50, 50, 55]),
        (Ability.MidMountain, [Fair, Good, Top, High, Poor, Weak, Fair, Fair, Weak], [55, 60, 75, 70, 50, 55, 60, 60, 55]),
        (Ability.Flat, [Top, Good, Good, Weak, Good, Fair, Fair, Fair, Top], [70, 60, 60, 55, 60, 60, 60, 60, 75]),
        (Ability.TimeTrial, [Top, High, High, Poor, Poor, Poor, Poor, Poor, Weak], [75, 70, 70, 50, 50, 50, 50, 50, 55]),
        (Ability.HighMountain, [Poor, Top, Good, Top, Poor, Weak, Weak, Poor, Poor], [50, 75, 60, 75, 50, 55, 55, 50, 50]),
        (Ability.Cobbles, [Fair, Poor, Poor, Poor, Poor, Top, Weak, Poor, Weak], [60, 50, 50, 50, 50, 75, 55, 50, 55]),
        (Ability.Descending, [Weak, Good, Good, Poor, Weak, Weak, Good, Good, Weak], [55, 60, 60, 50, 55, 55, 60, 60, 55]),
        (Ability.Sprint, [Poor, Poor, Poor, Poor, Top, High, High, Poor, Poor], [50, 50, 50, 50, 75, 70, 70, 50, 50]),
        (Ability.Explosiveness, [High, Poor, Poor, High, High, High, High, Good, High], [70, 50, 50, 70, 70, 70, 70, 60, 70]),
    ];

    /// <summary>Fills abilities, potentials, traits and both averages of a rider whose age and speciality are known.</summary>
    public static void calcularAtributos(Dice dice, RiderItem rider, int tipo, int bonus)
    {
        var level = tipo == Godness.Senior ? SeniorLevel : 5 * rider.Age - 40;
        rider.Stats = Speciality.Exists(rider.Spec) ? Draw(dice, rider.Spec, level, bonus) : new();
        RiderRating.RatePlainly(rider);
    }

    /// <summary>A rider of the speciality whose best abilities lie at <paramref name="level"/>.</summary>
    public static StatItem Draw(Dice dice, int spec, int level, int bonus)
    {
        var stats = Traits(dice);
        foreach (var (ability, windows, floors) in Profiles)
        {
            var window = windows[spec - 1];
            var floor = floors[spec - 1];
            var withoutBonus = (spec, ability) is (Speciality.GrandTours, Ability.TimeTrial);
            stats[ability] = level + dice.Between(window.Lowest, window.Highest) + (withoutBonus ? 0 : bonus);

            // A rider already above the drawn ceiling has peaked: the potential then lies below the ability.
            var ceiling = Math.Min(Best, floor + dice.Between(0, PotentialSpread));
            var potential = (int)dice.Between(Math.Max(floor, stats[ability]), ceiling);
            stats.SetPotential(ability, Math.Min(Best, potential + bonus));
        }
        return stats;
    }

    static StatItem Traits(Dice dice) => new()
    {
        Lealtad = dice.Between(1, StrongestTrait),
        Profesionalidad = dice.Between(1, StrongestTrait),
        Ambicion = dice.Between(1, StrongestTrait),
        Caidas = dice.Between(1, StrongestTrait),
        Enfermedad = dice.Between(1, StrongestTrait),
        Lesion = dice.Between(1, StrongestTrait),
        Calor = dice.Between(1, StrongestTrait),
        Lluvia = dice.Between(1, StrongestTrait),
        Frio = dice.Between(1, StrongestTrait),
    };
}
