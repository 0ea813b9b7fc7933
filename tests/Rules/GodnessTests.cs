/*
 * Checks the riders, juniors and staff that Godness makes at random, using a small world with one
 * given name and one surname per culture, so that a name reveals the culture it was drawn from.
 * Riders and staff are read back from the store or from the returned object. Where chance decides,
 * 150 are made, enough for the ends of a range to turn up almost surely, and the tests compare the
 * lowest and highest values.
 */
using Musette.Game.Rules;

namespace Musette.Tests.Rules;

public sealed class GodnessTests : IDisposable
{
    const int Highland = 901, Island = 902, Valley = 9001, Club = 777;

    readonly TestStore world = new();
    readonly Godness godness;

    public GodnessTests()
    {
        godness = new(world.Store);
        // Both countries share culture 801, but the only region, 9001 in country 901, has culture
        // 802. A rider from 901 therefore gets the region's names and one from 902 the country's.
        // The doubled quote is SQL for O'Land.
        world.Run("""
            INSERT INTO Countries (CountryCode, Culture1, R1, R2, R3) VALUES (901, 801, 1, 4, 4), (902, 801, 1, 2, 2);
            INSERT INTO Regiones (Codigo, Nacion, Cultura2) VALUES (9001, 901, 802);
            INSERT INTO Nombres (Nombre, Cultura) VALUES ('Ian', 801), ('Val', 802);
            INSERT INTO Apellidos (Apellido, Cultura) VALUES ('O''Land', 801), ('Dale', 802);
            """);
    }

    public void Dispose() => world.Dispose();

    /// <summary>
    /// A given name that is passed in is kept, and only the missing surname is drawn. Without a
    /// region in the country, the rider's region is 0.
    /// </summary>
    [Theory]
    [InlineData(Highland, "", "Val Dale", Valley, '4')]
    [InlineData(Island, "", "Ian O'Land", 0, '2')]
    [InlineData(Island, "Zoë", "Zoë O'Land", 0, '2')]
    public void A_rider_has_the_names_and_looks_of_home(int country, string given, string name, int region, char group)
    {
        godness.CreateCyclist(country, 0, Speciality.Rouleur, given, "", Godness.Senior, 0, Club);

        var rider = Assert.Single(world.Store.GetRiderData(world.Db, Club, free: false));
        Assert.Equal((name, country, region, group), (rider.FullName, rider.Country, rider.Region, rider.Face[0]));
        Assert.Equal((Speciality.Rouleur, 79), (rider.Spec, rider.Weight));
        Assert.InRange(rider.Stats.Llano, 90, 94);
    }

    [Fact]
    public void Riders_left_to_chance_join_the_free_pool_and_are_never_rouleurs()
    {
        var riders = Many(() => godness.CreateCyclist(0, 0, 0, "", "", Godness.Senior, 0));

        // Comparing the whole ordered list demands each speciality from 1 to 8 and, below, each
        // age from 18 to 29, with no gaps and nothing outside.
        Assert.Equal(Enumerable.Range(1, 8), riders.Select(rider => rider.Spec).Distinct().Order());
        Assert.Equal(Enumerable.Range(18, 12), riders.Select(rider => rider.Age).Distinct().Order());
        Assert.All(riders, rider =>
        {
            Assert.Equal(TeamCodes.FreePool, world.Store.GetRiderTeam(world.Db, rider.RiderCode));
            Assert.Equal(MathF.Floor(Ability.All.Average(ability => rider.Stats[ability])), rider.Average);
            Assert.InRange(rider.Stats.Frio, 1, 4);
        });
    }

    /// <summary>
    /// The bonus is added to the ability: a sprinter's sprint of 90 to 94 becomes 110 to 114 with a
    /// bonus of 20. Potential stays at 100 or less even when the ability itself is higher.
    /// </summary>
    [Theory]
    [InlineData(Speciality.Sprinter, 0, Ability.Recovery, 50, 59, 50)]
    [InlineData(Speciality.Sprinter, 20, Ability.Sprint, 110, 114, 95)]
    [InlineData(Speciality.GrandTours, 10, Ability.TimeTrial, 80, 89, 80)]
    [InlineData(Speciality.GrandTours, 10, Ability.HighMountain, 100, 104, 85)]
    public void Abilities_follow_speciality_and_bonus(int spec, int bonus, int ability, float lowest, float highest, float floor)
    {
        var stats = Many(() => godness.CreateCyclist(Island, 0, spec, "", "", Godness.Senior, bonus).Stats);

        Assert.Equal((lowest, highest), (stats.Min(one => one[ability]), stats.Max(one => one[ability])));
        Assert.All(stats, one => Assert.InRange(one.Potential(ability), floor, 100));
    }

    [Theory]
    [InlineData(Godness.Under18, 16, 17)]
    [InlineData(Godness.Under21, 19, 21)]
    [InlineData(3, 99, 99)]
    public void Juniors_are_unsigned_and_as_good_as_their_age(int type, int youngest, int oldest)
    {
        var juniors = Many(() => godness.CreateCyclist(Island, 0, Speciality.Climber, "", "", type, 0));

        Assert.Equal((youngest, oldest), (juniors.Min(junior => junior.Age), juniors.Max(junior => junior.Age)));
        // A junior's mountain ability starts at five times his age less 40, plus 0 to 4: at 16
        // that is 40 to 44, at 21 it is 65 to 69.
        Assert.All(juniors, junior => Assert.InRange(junior.Stats.AltaMontana - (5 * junior.Age - 40), 0, 4));
        Assert.Equal(juniors.Count, world.Number("SELECT count(*) FROM Juvenil WHERE Country = 902 AND TeamCode = 0 AND Contratado = 0"));
    }

    [Fact]
    public void A_squad_can_be_given_another_country()
    {
        foreach (var club in new[] { Club, Club, Club + 1 })
            godness.CreateCyclist(Highland, 0, 0, "", "", Godness.Senior, 0, club);

        godness.CambiarNombresYPaisesACiclistas(Club, Island);

        // The new country brings new surnames, but the region stays 9001, which is why this query
        // still finds all three. The rider of the other club is untouched.
        Assert.Equal(
            [("O'Land", Island), ("O'Land", Island), ("Dale", Highland)],
            world.Rows<(string, int)>("SELECT Surname, Country FROM Rider WHERE Region = 9001 ORDER BY RiderCode"));
    }

    /// <summary>
    /// Ratings run from 15 below the club's level to 4 above it, but not below 1: level 70 gives 55
    /// to 74 and level 10 gives 1 to 14.
    /// </summary>
    [Theory]
    [InlineData(StaffKind.Trainer, 70, 55, 74, 1, 5)]
    [InlineData(StaffKind.Mechanic, 0, 1, 4, 1, 2)]
    [InlineData(StaffKind.Scout, 70, 55, 74, 1, 9)]
    [InlineData(StaffKind.Doctor, 10, 1, 14, 0, 0)]
    public void Staff_are_about_as_good_as_the_club(int kind, int level, float worst, float best, int firstSpec, int lastSpec)
    {
        world.Run("INSERT INTO Team (TeamCode, Player, Level) VALUES (@Club, 1, @level)", new { Club, level });
        // Must run before the new staff are made, since the checks below cover whatever candidates
        // the store returns.
        world.Store.BorrarStaffNoContratado(world.Db);

        world.Store.Together(world.Db, () =>
        {
            for (var i = 0; i < 150; i++)
                godness.createStaff(kind);
        });

        var candidates = world.Store.GetStaffCandidates(world.Db, kind);
        Assert.All(candidates, candidate => Assert.InRange(candidate.Media, worst, best));
        Assert.Equal(best, candidates.Max(candidate => candidate.Media));
        Assert.Equal((firstSpec, lastSpec), (candidates.Min(one => one.Spec), candidates.Max(one => one.Spec)));
        Assert.Equal(kind == StaffKind.Scout ? 2 : 1, candidates.Max(candidate => candidate.SpecAbility));
    }

    List<T> Many<T>(Func<T> create) => world.Store.Together(world.Db, () => Enumerable.Range(0, 150).Select(_ => create()).ToList());
}
