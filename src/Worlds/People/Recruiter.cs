/*
 * Turns the places that Squads lays out into riders, for one club at a time or for the free pool.
 * Fill and FillFreePool choose a country and a contract, and Add then draws region, name, build,
 * abilities and face and appends the rider. The lists of bearers, full names and riders grow over
 * the whole life of the object, so one Recruiter has to serve a whole world if names are to stay
 * unique and codes to run on.
 */
using Musette.Game.Rules;
using static Musette.Game.Store.SQLiteControl;

namespace Musette.Worlds.People;

/// <summary>Finds a person for each place: a home, a name that nobody else has, a build and a face.</summary>
sealed class Recruiter(bool women, Dice dice)
{
    /// <summary>
    /// For a leader the chance is multiplied: 0.4 × 1.8 = 0.72 in the first division and 0.55 × 1.8
    /// = 0.99 in the second.
    /// </summary>
    const float FromHome = 0.4f, FromHomeInSecondDivision = 0.55f, LeaderIsLikelierFromHome = 1.8f;
    const int LongestContract = 4, RetirementAge = 38, WomenAreShorterBy = 12, TriesForASurname = 30;
    const float WomenAreLighterBy = 0.5f;

    /// <summary>Mean height in cm and body-mass index of the men, by speciality.</summary>
    static readonly (int Height, float BodyMass)[] Builds =
        [(186, 22.0f), (179, 20.2f), (179, 20.8f), (173, 19.6f), (181, 23.0f), (185, 22.6f), (178, 21.4f), (180, 21.0f), (186, 22.2f)];

    /// <summary>
    /// A country stands here as many times as its row says, so an even pick from the list is a
    /// weighted one. A weight of 0 keeps the country out.
    /// </summary>
    readonly List<Country> nations =
    [
        .. Table.Read("nations.txt")
            .SelectMany(row => row.List(0).SelectMany(iso => Enumerable.Repeat(Country.Of(iso), row.Whole(women ? 2 : 1)))),
    ];

    /// <summary>For each surname, the clubs of those who bear it.</summary>
    readonly Dictionary<string, List<int>> bearers = [];
    /// <summary>
    /// Holds "name surname" in one string. Adding doubles as the test whether a full name is still
    /// free.
    /// </summary>
    readonly HashSet<string> fullNames = [];
    readonly List<RiderItem> riders = [];

    public IReadOnlyList<RiderItem> Riders => riders;

    public void Fill(Club club)
    {
        var fromHome = club.Division == 1 ? FromHome : FromHomeInSecondDivision;
        // A club whose country has next to no professionals buys abroad.
        if (club.Division == 1 && !nations.Contains(club.Country))
            fromHome /= 4;
        foreach (var (rank, place) in Squads.Of(club, dice).Index())
        {
            // Nobody's contract runs past the age of 38: at 36 it lasts two seasons at most, at 37
            // one.
            var seasons = Math.Min(dice.Between(1, LongestContract), RetirementAge - place.Age);
            var local = dice.Chance(rank == 0 ? fromHome * LeaderIsLikelierFromHome : fromHome);
            // A rider who is not local is picked from the whole list, which may still give the
            // club's own country.
            Add(place, club.Code, local ? club.Country : dice.Pick(nations), seasons);
        }
    }

    public void FillFreePool()
    {
        foreach (var place in Squads.FreePool(dice))
            Add(place, TeamCodes.FreePool, dice.Pick(nations), seasons: 1);
    }

    /// <summary>
    /// Abilities come before the rating, and the rating before the salary, as each is worked out
    /// from the one before. Codes count up from 1 in the order of the calls.
    /// </summary>
    void Add(Place place, int team, Country country, int seasons)
    {
        var region = dice.Pick(Region.Of(country));
        var (name, surname) = NewName(region.Culture.Pool(women), team);
        var (height, weight) = Build(place.Spec);
        var stats = Abilities.For(place, dice);
        var rating = RiderRating.Of(place.Spec, stats);
        riders.Add(new()
        {
            RiderCode = riders.Count + 1,
            Name = name,
            Surname = surname,
            Age = place.Age,
            Country = country.Code,
            Region = region.Code,
            TeamCode = team,
            Height = height,
            Weight = weight,
            Face = FaceString.Draw(dice, (int)country.RarerLooks, (int)country.UsualLooks),
            Spec = place.Spec,
            Stats = stats,
            Average = rating,
            AveragePot = RiderRating.OfPotential(place.Spec, stats),
            Contract = new() { Seasons = seasons, Salary = Salaries.ReturnSalary(rating, place.Spec) },
        });
    }

    /// <summary>Results show little more than surnames, so the rarest are used first and none twice in a club.</summary>
    (string Name, string Surname) NewName(NamePool pool, int team)
    {
        // False sorts before true, so surnames new to the club come first, then those with the
        // fewest bearers. The sort is stable and leaves ties in shuffled order. If the club has
        // all 30 candidates already, one is repeated.
        var surname = dice.Shuffled(pool.Surnames).Take(TriesForASurname)
            .OrderBy(candidate => bearers.GetValueOrDefault(candidate)?.Contains(team) ?? false)
            .ThenBy(candidate => bearers.GetValueOrDefault(candidate)?.Count ?? 0)
            .First();
        bearers[surname] = [.. bearers.GetValueOrDefault(surname, []), team];
        // Add returns false for a full name that is taken, so First moves on to the next first
        // name. It throws if the pool has none left for this surname.
        return (dice.Shuffled(pool.FirstNames).First(name => fullNames.Add($"{name} {surname}")), surname);
    }

    (int Height, int Weight) Build(int spec)
    {
        // Specialities count from 1, the array from 0.
        var (mean, bodyMass) = Builds[spec - 1];
        // The sum of two draws makes heights near the mean likelier than extreme ones.
        var height = mean + dice.Between(-4, 4) + dice.Between(-4, 4) - (women ? WomenAreShorterBy : 0);
        bodyMass += dice.Between(-0.6f, 0.6f) - (women ? WomenAreLighterBy : 0);
        // Body mass is kg per square metre and height is in cm, hence the 10,000: 180 cm at 21.0
        // gives 68 kg.
        return (height, (int)MathF.Round(bodyMass * height * height / 10_000));
    }
}
