using static Musette.Game.Store.Speciality;

namespace Musette.Game.Store;

/// <summary>How a computer club goes about a kind of race: which specialists it sends, and whom it rides for.</summary>
sealed record RacePlan((int Spec, int Riders)[] Quotas, int[] Leaders, int[] Sprinters)
{
    const int ThreeWeeks = Speciality.GrandTours;

    static readonly int[] TourLeaders = [TimeTrial, ThreeWeeks];
    static readonly int[] Launchers = [Climber, Sprinter, Classics];

    static readonly (int, int)[] ForMountains = [(ThreeWeeks, 1), (ShortTours, 1), (Climber, 2), (Classics, 1), (Attacker, 1)];
    static readonly (int, int)[] ForCobbles = [(TimeTrial, 1), (Cobbles, 4), (Classics, 1), (Attacker, 1), (Rouleur, 1)];

    static readonly RacePlan GrandTour =
        new(OneEach(TimeTrial, ThreeWeeks, ShortTours, Climber, Sprinter, Classics, Rouleur), [TimeTrial], [Classics]);

    // Both by race style, from 1.
    static readonly RacePlan[] StageRaces =
    [
        new(OneEach(TimeTrial, ThreeWeeks, ShortTours, Climber, Sprinter, Classics, Attacker, Rouleur), TourLeaders, [Classics]),
        new(ForMountains, TourLeaders, [Classics, Rouleur]),
        new([.. OneEach(TimeTrial, ShortTours, Sprinter, Cobbles, Classics, Attacker), (Rouleur, 2)], TourLeaders, [Classics]),
        new(ForCobbles, [Rouleur], [Classics, Rouleur]) { LeaderLeavesFreeRole = true },
    ];

    static readonly RacePlan[] OneDayRaces =
    [
        new([.. OneEach(Climber, Sprinter, Cobbles), (Classics, 2), (Attacker, 1), (Rouleur, 1)], [Rouleur], [Classics]),
        new(ForMountains, [TimeTrial], [Classics]),
        new([.. OneEach(TimeTrial, Sprinter, Cobbles), (Classics, 2), (Attacker, 1), (Rouleur, 2)], [Rouleur], [Classics]),
        new(ForCobbles, [Attacker], [Classics, Attacker]),
    ];

    /// <summary>A leader who is also a candidate for the sprint does not take the free role from another rider.</summary>
    bool LeaderLeavesFreeRole { get; init; }

    /// <summary>Null for a style that no club has a plan for.</summary>
    public static RacePlan? For(int race, int category, int stages, int style) =>
        category == RaceCategories.WC && GrandTours.Contains(race)
            ? GrandTour
            : (stages > 1 ? StageRaces : OneDayRaces).ElementAtOrDefault(style - 1);

    /// <summary>
    /// The race role of each rider of a line-up, in its order. A job goes to its best candidate; the best of those who came
    /// too late for theirs rides free. A rider who wins two jobs takes the more important one, and the other stays empty.
    /// </summary>
    public List<RaceRoles> Roles(List<(int Spec, int Rating)> riders)
    {
        const int Nobody = -1;
        int leader = Nobody, sprinter = Nobody, launcher = Nobody, free = Nobody;
        for (var i = 0; i < riders.Count; i++)
        {
            if (Leaders.Contains(riders[i].Spec))
                Compete(i, ref leader, mayOust: true, mayRideFree: true);
            if (Sprinters.Contains(riders[i].Spec))
                Compete(i, ref sprinter, mayOust: i != leader, mayRideFree: i != leader || !LeaderLeavesFreeRole);
            if (Launchers.Contains(riders[i].Spec))
                Compete(i, ref launcher, mayOust: i != sprinter, mayRideFree: true);
        }
        return [.. riders.Select((_, i) => RoleOf(i))];

        void Compete(int rider, ref int holder, bool mayOust, bool mayRideFree)
        {
            if (holder == Nobody || (mayOust && Beats(rider, holder)))
                holder = rider;
            else if (mayRideFree && (free == Nobody || Beats(rider, free)))
                free = rider;
        }

        bool Beats(int rider, int other) => riders[rider].Rating > riders[other].Rating;

        RaceRoles RoleOf(int rider) =>
            rider == leader ? RaceRoles.Leader
            : rider == sprinter ? RaceRoles.Sprinter
            : rider == free ? RaceRoles.Free
            : rider == launcher ? RaceRoles.Launcher
            : RaceRoles.Domestique;
    }

    static (int, int)[] OneEach(params int[] specialities) => Array.ConvertAll(specialities, spec => (spec, 1));
}
