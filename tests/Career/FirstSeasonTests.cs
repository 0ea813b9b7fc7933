/*
 * Tests how SeasonPreparation sets contract roles, club levels and form plans. The test framework
 * builds the class anew for each test case, so each case has its own TestStore. The role tests
 * call Field to rebuild club 1 from chosen specialities and averages, then Roles to run the
 * assignment and read the outcome in the same rider order.
 */
using Musette.Game.Rules;

namespace Musette.Tests.Career;

public sealed class FirstSeasonTests : IDisposable
{
    readonly TestStore world = new();
    /// <summary>
    /// Rider codes of club 1 in rising order, read before a test empties the club. Field hands them
    /// out in this order and Roles sorts by them, so position n in a test's input matches position
    /// n in its expected roles.
    /// </summary>
    readonly List<int> squad;

    public FirstSeasonTests() => squad = world.Rows<int>("SELECT RiderCode FROM Rider WHERE TeamCode = 1 ORDER BY RiderCode");

    SeasonPreparation Preparation => SeasonPreparation.ForNewCareer(world.Store);

    public void Dispose() => world.Dispose();

    /// <summary>
    /// The first three attackers average 80, 79 and 78. A rouleur of 79.5 beats two of them, so he
    /// gets role 5 and the fourth attacker 6; at 77.5 he beats just the fourth, and the two roles
    /// change places.
    /// </summary>
    [Theory, InlineData(79.5, new[] { 5, 5, 5, 6, 5 }), InlineData(77.5, new[] { 5, 5, 5, 5, 6 })]
    public void A_rouleur_rides_free_only_if_he_beats_one_of_the_first_three_attackers(double rouleur, int[] roles)
    {
        Field([(8, 80), (8, 79), (8, 78), (8, 77), (9, rouleur)]);

        Assert.Equal(roles, Roles());
    }

    [Fact]
    public void The_best_three_of_a_kind_lead_and_five_of_the_rest_are_their_lieutenants()
    {
        Field([(2, 60), (2, 80), (2, 70), (2, 75), (3, 70), (5, 70), .. Enumerable.Repeat((4, 90.0), 6)]);

        // The riders of 80, 75 and 70 take role 2, which leaves the one of 60 as the first of five
        // with role 6. Four of the six riders of speciality 4 fill the other places, and the last
        // two get role 1 although they average 90.
        Assert.Equal([6, 2, 2, 2, 3, 4, 6, 6, 6, 6, 1, 1], Roles());
    }

    [Fact]
    public void A_level_is_the_mean_cut_to_a_whole_number_and_nought_without_riders()
    {
        // The mean is 74.9, which rounding would turn into 75 and cutting turns into 74.
        Field([(4, 74.8), (4, 75)]);
        world.Run("UPDATE Rider SET TeamCode = 0 WHERE TeamCode = 2");

        Preparation.CalcularMedias();

        Assert.Equal([74, 0], world.Rows<int>("SELECT Level FROM Team WHERE TeamCode IN (1, 2) ORDER BY TeamCode"));
    }

    [Fact]
    public void Each_speciality_draws_from_its_own_form_plans_each_with_its_tiredness()
    {
        // Both columns are blanked first, so the plans counted below can come from nothing but the
        // call under test.
        world.Run("UPDATE Rider SET Form = '', Tiredness = ''");

        Preparation.AsgnarRolesYFormas();

        const string Plans =
            "SELECT count(DISTINCT Form || Tiredness) FROM Rider WHERE TeamCode BETWEEN 1 AND 40 GROUP BY Spec ORDER BY Spec";
        Assert.Equal([4, 3, 3, 3, 2, 2, 2, 5, 5], world.Rows<int>(Plans));
        Assert.Equal(5, world.Number("SELECT count(DISTINCT Tiredness) FROM Rider WHERE TeamCode BETWEEN 1 AND 40"));
    }

    void Field((int Spec, double Average)[] riders)
    {
        // The club is emptied before it is filled, so riders beyond the given list don't stay in
        // it. Zip stops at the shorter sequence, so a list longer than the squad would lose its
        // tail.
        world.Run("UPDATE Rider SET TeamCode = 0 WHERE TeamCode = 1");
        foreach (var ((spec, average), code) in riders.Zip(squad))
            world.Run(
                "UPDATE Rider SET TeamCode = 1, Spec = @spec, Average = @average WHERE RiderCode = @code",
                new { spec, average, code });
    }

    List<int> Roles()
    {
        Preparation.AsgnarRolesYFormas();
        return [.. world.Store.GetRiderData(world.Db, 1, free: false)
            .OrderBy(rider => rider.RiderCode).Select(rider => (int)rider.Contract.Role)];
    }
}
