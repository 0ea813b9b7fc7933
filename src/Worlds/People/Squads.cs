using static Musette.Game.Store.Speciality;

namespace Musette.Worlds.People;

/// <summary>A rider that a squad or the free pool is to have.</summary>
/// <param name="Promise">How much more than others of the same age the rider can still learn.</param>
sealed record Place(int Spec, float Rating, int Age, float Promise = 1);

/// <summary>Who makes up a club: a leader, lieutenants for the same ground, helpers for every other, a talent and a veteran.</summary>
static class Squads
{
    const int GrandTours = Speciality.GrandTours;
    const int FirstDivisionSize = 25, SecondDivisionSize = 23, PoolSize = 120;
    const int Lieutenants = 4, TalentsRank = 12, VeteransRank = 7;
    const float TalentsPromise = 1.6f;

    /// <summary>The best riders' lead over a helper in the middle of the squad. Below them each rank costs <see cref="Step"/>.</summary>
    static readonly float[] Leads = [11, 7.5f, 5.5f, 4, 3, 2.5f];
    const float Step = 0.42f;

    /// <summary>Enough of each kind to give out all contract roles and to ride two races at once.</summary>
    static readonly int[] Backbone =
    [
        GrandTours, GrandTours, GrandTours, ShortTours, ShortTours, ShortTours, Sprinter, Sprinter, Sprinter,
        Climber, Climber, Cobbles, Cobbles, Classics, Classics, TimeTrial, Attacker, Attacker, Rouleur, Rouleur, Rouleur,
    ];

    /// <summary>The best riders from the leader down, and the riders signed on top of the backbone.</summary>
    static readonly Dictionary<Strength, (int[] Best, int[] Extra)> Plans = new()
    {
        [Strength.Tours] = ([GrandTours, ShortTours, Climber, TimeTrial, Classics], [Climber, TimeTrial, Climber, Rouleur]),
        [Strength.Mountains] = ([Climber, GrandTours, Climber, ShortTours, Attacker], [Climber, Climber, Attacker, Climber]),
        [Strength.Sprints] = ([Sprinter, Cobbles, Sprinter, Rouleur, ShortTours], [Rouleur, TimeTrial, Sprinter, Rouleur]),
        [Strength.Classics] = ([Cobbles, Classics, Classics, Sprinter, Rouleur], [Cobbles, Classics, Cobbles, Classics]),
        [Strength.Clock] = ([TimeTrial, ShortTours, GrandTours, Rouleur, Cobbles], [TimeTrial, TimeTrial, Rouleur, Climber]),
        [Strength.Attacks] = ([Classics, Attacker, Climber, ShortTours, Attacker], [Attacker, Classics, Attacker, Climber]),
    };

    public static List<Place> Of(Club club, Dice dice)
    {
        var specialities = Specialities(club, dice);
        var leads = specialities.Select((_, rank) => Lead(rank) + dice.Between(-1f, 1f)).ToList();

        // Half a point over the level, which the game cuts to a whole number.
        var middle = club.Level + 0.5f - leads.Average();
        return [.. specialities.Select((spec, rank) =>
            new Place(spec, middle + leads[rank], Age(club, rank, specialities.Count, dice), rank == TalentsRank ? TalentsPromise : 1))];
    }

    /// <summary>Mostly helpers that no club had room for, and a few worth a look.</summary>
    public static List<Place> FreePool(Dice dice) =>
    [
        .. Enumerable.Range(0, PoolSize).Select(index => new Place(
            Spec: TimeTrial + index % Rouleur,
            Rating: 62 + 18 * dice.Fraction() * dice.Fraction(),
            Age: dice.Between(18, 34),
            Promise: dice.Between(0.7f, TalentsPromise))),
    ];

    static List<int> Specialities(Club club, Dice dice)
    {
        var (best, extra) = Plans[club.Strength];
        var rest = Backbone.Concat(extra).Take(club.Division == 1 ? FirstDivisionSize : SecondDivisionSize).ToList();
        foreach (var spec in best)
            rest.Remove(spec);

        // A spare leader for three weeks is an apprentice: a good one would cost as much as three helpers.
        return [.. best, .. dice.Shuffled(rest).OrderBy(spec => dice.Fraction() + (spec == GrandTours ? 0.6f : 0))];
    }

    static float Lead(int rank) => rank < Leads.Length ? Leads[rank] : Leads[^1] - Step * (rank + 1 - Leads.Length);

    static int Age(Club club, int rank, int size, Dice dice) => rank switch
    {
        0 => club.LeadersAge,
        <= Lieutenants => dice.Between(24, 32),
        VeteransRank => dice.Between(32, 35),
        TalentsRank => dice.Between(19, 21),
        _ when rank == size - 1 => dice.Between(35, 37),
        _ when rank >= size - 5 => dice.Between(19, 23),
        _ => dice.Between(22, 33),
    };
}
