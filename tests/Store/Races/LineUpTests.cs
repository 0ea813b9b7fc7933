/*
 * Checks whom a club sends to a race and which role each rider gets there. GetRidersToRace returns
 * rows of rider, speciality and rating; AsignarRolACarrera takes such rows and queues a strategy
 * that GetStrategy can read after FlushDayBatch. ActualizaRolesCarrera then carries the strategies
 * from stage to stage.
 */
namespace Musette.Tests.Store;

public sealed class LineUpTests : RaceFixture
{
    // Rider 63 is the third of speciality 6; the higher the last digit, the better.
    [Theory]
    [InlineData(45, RaceCategories.WC, 12, 4, "14 24 34 44 54 74 94 11")]
    [InlineData(45, RaceCategories.HC, 12, 4, "14 64 63 62 61 74 84 94")]
    [InlineData(1, RaceCategories.WC, 5, 1, "14 24 34 44 54 74 84 94")]
    [InlineData(1, RaceCategories.WC, 5, 2, "24 34 44 43 74 84 11 12")]
    [InlineData(1, RaceCategories.WC, 5, 3, "14 34 54 64 74 84 94 93")]
    [InlineData(1, RaceCategories.WC, 1, 1, "44 54 64 74 73 84 94 11")]
    [InlineData(1, RaceCategories.WC, 1, 3, "14 54 64 74 73 84 94 93")]
    [InlineData(1, RaceCategories.WC, 1, 0, "11-14 21-24")]
    public void A_club_sends_its_best_specialists_and_fills_up(int race, int category, int stages, int style, string lineUp)
    {
        AddRace(race, category, stages, style: style);
        Store.Together(Db, () =>
        {
            // Four riders per speciality, rated 61 to 64 by their last digit, so 63 has speciality
            // 6 and rating 63.
            foreach (var rider in Speciality.All.SelectMany(spec => Enumerable.Range(spec * 10 + 1, 4)))
                AddRider(rider, spec: rider / 10, rating: 60 + rider % 10);
        });

        Assert.Equal(Numbers(lineUp), Store.GetRidersToRace(Db, 1, race).Select(rider => rider[0]));
    }

    [Fact]
    public void Only_free_riders_of_the_club_go()
    {
        AddRace(1);
        AddRider(1, spec: Speciality.TimeTrial, rating: 66.5);
        AddRider(2, rating: 67.5);
        AddRider(3, rating: 80);
        AddRider(4, club: 2);
        Test.Run("UPDATE Rider SET Status = @AtCamp WHERE RiderCode = 3", new { RiderStatus.AtCamp });

        // Ratings are rounded half to even, 67.5 to 68 but 66.5 to 66. Rider 3 would lead with 80
        // but is at camp, and rider 4 belongs to club 2.
        Assert.Equal([[2, 9, 68], [1, 1, 66]], Store.GetRidersToRace(Db, 1, 1));
    }

    // Each rider is his speciality followed by his rating.
    [Theory]
    [InlineData(5, 1, "170 275 770 470 570", "3 1 2 4 3")]
    [InlineData(5, 1, "175 270 460 565 768", "1 4 3 5 2")]
    [InlineData(5, 1, "175 270 460 565 780", "1 3 3 5 2")]
    [InlineData(5, 4, "970 980", "2 1")]
    [InlineData(5, 4, "970 965", "1 4")]
    [InlineData(5, 4, "970 960 980", "2 4 1")]
    [InlineData(1, 4, "870 860 880", "2 3 1")]
    [InlineData(1, 1, "170 270 970", "3 3 1")]
    [InlineData(1, 5, "970 770", "3 3")]
    public void Roles_go_to_the_best_candidates(int stages, int style, string riders, string roles)
    {
        // "275" in second place becomes rider 2 with speciality 2 and rating 75.
        List<int[]> lineUp = [.. Numbers(riders).Select((rider, i) => new[] { i + 1, rider / 100, rider % 100 })];

        Store.AsignarRolACarrera(Db, 1, lineUp, 7, RaceCategories.HC, stages, style);
        Store.FlushDayBatch();

        // Roles come back in line-up order: "2 1" for "970 980" means that the second rider, rated
        // 80, got role 1.
        Assert.Equal(Numbers(roles), Store.GetStrategy(Db, 7, 1).Select(row => (int)row.Role));
    }

    [Fact]
    public void Computer_clubs_keep_their_roles_to_the_last_stage_and_the_player_plans_anew()
    {
        AddRace(7, stages: 2);
        // Both rows are for stage 1, this one for club 2 and the next for club 1, whose row is
        // read first although it was stored last.
        Store.InsertRiderStrategy(Db, 7, 1, 1, 2, 20, RaceRoles.Free, 0, 0, 0, 0, 0, "0", "0");
        Store.InsertRiderStrategy(Db, 7, 1, 3, 1, 10, RaceRoles.Launcher, 6, 7, 8, 9, 2, "3-10", "");
        Assert.Equivalent(
            new { Category = 3, RiderCode = 10, Role = 5, Mountain = 6, Points = 7, Attacks = 8, Escapes = 9, Bike = 2, Bonus1 = "3-10" },
            Store.GetStrategy(Db, 7, 1)[0]);

        // Moves club 2's rider 20 on to stage 2 and drops club 1's rider 10, as 1 is the club
        // passed in.
        Store.ActualizaRolesCarrera(Db, 1);
        Assert.Equal(20, Assert.Single(Store.GetStrategy(Db, 7, 2)).RiderCode);

        // Stage 2 is the last, so nothing is left to move on and the rows go.
        Store.ActualizaRolesCarrera(Db, 1);
        Assert.Equal(0, Test.Number("SELECT count(*) FROM StageStrategy"));
    }
}
