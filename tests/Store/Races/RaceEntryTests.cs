/*
 * Follows a race entry from request to start. A test adds races and requests some, Manage names
 * the player's club, and ActualizarInscripciones for day 10 draws the fields, sets the states,
 * sends the answers and books the stay; the call for day 11 starts the races. RaceFields, the
 * stay's cost and the storing of a line-up are also tried on their own. The last test covers the
 * statement batches of the store.
 */
namespace Musette.Tests.Store;

public sealed class RaceEntryTests : RaceFixture
{
    // The player's club, the categories it asks for, and the fields of the day's three races.
    [Theory]
    [InlineData(5, "", "1-4 6-17", "1-4 6-9 19-26", "24-39")]
    [InlineData(5, "1 2 3", "1-16", "1-8 19-26", "24-39")]
    [InlineData(12, "1 2", "1-16", "1-8 19-26", "24-39")]
    [InlineData(12, "2", "1-11 13-17", "1-7 12 19-26", "24-39")]
    [InlineData(18, "1 2", "1-16", "1-7 18 19-26", "24-39")]
    [InlineData(25, "", "1-16", "1-8 19-24 26-27", "23-24 26-39")]
    [InlineData(20, "1 3", "1-16", "1-8 19 21-27", "20 25-39")]
    [InlineData(40, "2", "1-16", "1-8 19-25 40", "23-38")]
    public void Fields_follow_the_rankings_and_the_requests(int club, string requests, string wc, string hc, string cc)
    {
        OpenThreeRaces(requests);

        Store.ActualizarInscripciones(Db, Manage(club), 10, Slot);

        // Each race has its category as its code, so the same number picks the race, its expected
        // field and the request.
        foreach (var (race, field) in RaceCategories.All.Zip([Numbers(wc), Numbers(hc), Numbers(cc)]))
        {
            var accepted = field.Contains(club);
            // Only a requested race is answered. A club that didn't ask is passed over and the
            // next one moves up: with club 5 silent, the first field is 1-4 and 6-17, still
            // sixteen clubs.
            string[] answers = !Numbers(requests).Contains(race) ? [] : [accepted ? "msgTAceptadoEnCarrera" : "msgTRechazadoEnCarrera"];
            Assert.Equal(field, Store.GetRegisteredTeams(Db, race, Season).Order());
            Assert.Equal(accepted ? EntryStates.Accepted : EntryStates.Closed, Store.GetRace(Db, race).Estado);
            Assert.Equal(answers, Store.ObtenerMensajes(Db).Where(mail => mail.Valor1 == $"Race {race}").Select(mail => mail.Title));
        }
    }

    [Fact]
    public void A_second_race_on_one_day_is_a_lottery()
    {
        var (first, second) = (Numbers("1-18").ToList(), Numbers("19-40").ToList());
        var fields = Enumerable.Range(0, 200).Select(seed =>
        {
            var picker = new RaceFields(first, second, new() { TeamCode = 40, Category = 2 }, new(seed));
            // The first pick matters only for what it leaves in the picker: it makes the next race
            // the club's second of the day.
            picker.Pick(RaceCategories.HC, requested: true);
            return picker.Pick(RaceCategories.CC, requested: true);
        }).ToList();

        Assert.All(fields, field => Assert.Equal(16, field.Intersect(second).Count()));
        // Drawing 16 of the 22 second-division clubs evenly gives club 40 a place in about 145 of
        // 200 fields. The seeds are fixed, so the count is the same on each run.
        Assert.InRange(fields.Count(field => field.Contains(40)), 120, 170);
    }

    [Fact]
    public void An_accepted_club_pays_the_stay_it_is_told_and_starts_the_next_day()
    {
        OpenThreeRaces("1");

        Store.ActualizarInscripciones(Db, Manage(1), 10, Slot);
        Store.ActualizarInscripciones(Db, Manage(1), 11, Slot);

        var mail = Assert.Single(Store.ObtenerMensajes(Db));
        // Costs are booked as negative amounts, hence the sign. The mail must name the very sum
        // that left the cash, which starts at 0.
        Assert.InRange(-Booked(Cause.RaceStays), 4800, 7200);
        Assert.Equal(("10/3", $"{-Store.Cash(Db)}"), (mail.Date, mail.Valor2));
        Assert.Equal([EntryStates.Running, EntryStates.Passed, EntryStates.Passed], Store.GetRaces(Db).Select(race => race.Estado));
    }

    [Fact]
    public void Two_requests_of_one_category_and_day_share_their_answer_and_the_higher_code_gets_the_field()
    {
        Array.ForEach(Numbers("1-3"), race => AddRace(race));
        Array.ForEach(Numbers("2 3"), race => Store.solicitarCarrera(Db, race));

        Store.ActualizarInscripciones(Db, Manage(1), 10, Slot);

        // Races 2 and 3 are both accepted, but only 3 gets the sixteen clubs; race 1 was not
        // requested and closes.
        Assert.Equal([(EntryStates.Closed, 0), (EntryStates.Accepted, 0), (EntryStates.Accepted, 16)],
            Store.GetRaces(Db).Select(race => (race.Estado, Store.GetRegisteredTeams(Db, race.RaceCode, Season).Count)));
    }

    [Fact]
    public void Entries_that_break_off_cost_nothing()
    {
        OpenThreeRaces("1");
        // Leaves twelve clubs in the second division, too few for the third race's sixteen. Race 1
        // could still be filled, so the checks below show that its entries, mail and payment are
        // undone with the rest.
        Test.Run("DELETE FROM Team WHERE TeamCode > 30");

        Assert.ThrowsAny<ArgumentException>(() => Store.ActualizarInscripciones(Db, Manage(1), 10, Slot));

        Assert.Equal((0, EntryStates.Requested), (Store.Cash(Db), Store.GetRace(Db, 1).Estado));
        Assert.Empty(Store.GetRegisteredTeams(Db, 1, Season));
        Assert.Empty(Store.ObtenerMensajes(Db));
    }

    [Theory]
    [InlineData(RaceCategories.WC, 12, 8000, 12000)]
    [InlineData(RaceCategories.CC, 5, 8000, 12000)]
    [InlineData(RaceCategories.CC, 12, 24000, 36000)]
    [InlineData(4, 5, 0, 0)]
    public void The_stay_depends_on_the_race(int category, int stages, int least, int most)
    {
        AddRace(1, category, stages);

        // The checks want both limits hit exactly, so it takes many throws. Together they must
        // also add up to what the cash has lost.
        var costs = Store.Together(Db, () => Numbers("1-400").Select(_ => Store.GastoEstancia(Db, category, 1)).ToList());

        Assert.Equal((least, most, -costs.Sum()), (costs.Min(), costs.Max(), Store.Cash(Db)));
    }

    [Fact]
    public void A_line_up_is_stored_and_blocks_its_riders_even_behind_a_club_without_one()
    {
        AddRace(7, stages: 5);
        Manage(2);
        Array.ForEach(Numbers("101-103"), rider => AddRider(rider, club: 2));
        // Club 9 is registered first and never names riders; its empty line-up must not hide that
        // of club 2.
        Store.PreRegisterInRace(Db, 9, 1, Season, 7);
        Store.PreRegisterInRace(Db, 2, 1, Season, 7);

        Store.RegisterInRace1(Db, 2, Season, 7, "102!101", [102, 101], Fleet: 1, TrainerCode: 11, MechanicCode: 12, PhysioCode: 13);

        Assert.Equal([102, 101], Store.ObtenerCorredoresCarrera(Db, 7, Season));
        // Riders 101 and 102 are taken for the race's five stages. Rider 103 is in the club but
        // not in the line-up and stays free.
        Assert.Equal([(1, 7, 5), (1, 7, 5), (0, 0, 0)], Test.Rows<(int, int, int)>("SELECT Status, StatusType, StatusDays FROM Rider"));
        Assert.Equal([("C9", false, 0, 0, 0, 0), ("C2", true, 1, 11, 12, 13)],
            Store.GetRaceTeamData(Db, 7).Select(club => (club.Abb, club.isPlayer, club.Fleet, club.Trainer, club.Mechanic, club.Physio)));
        Assert.True(Store.AmIRegistered(Db, 7));

        // A club marked this way no longer counts as registered, though its row is still listed.
        Test.Run("UPDATE RaceRegister SET Exterminated = 1 WHERE TeamCode = 2");
        Assert.False(Store.AmIRegistered(Db, 7));
        Assert.True(Store.GetRaceTeamData(Db, 7)[1].Exterminated);
    }

    [Fact]
    public void Statements_that_repeat_in_a_batch_each_keep_their_values_and_their_turn()
    {
        Array.ForEach(Numbers("1-3"), rider => AddRider(rider));
        const string Sql = "UPDATE Rider SET Points = Points * 10 + @digit WHERE RiderCode IN @codes";
        Statement Append(int digit, params int[] codes) => new(Sql, new { digit, codes });
        Statement twice = new("UPDATE Rider SET Points = Points * 2");

        var changed = Store.EjecutarNonQuery(Db, [Append(1, 1, 2), Append(2, 3), Append(3, 1, 2, 3), twice, twice, Append(4, 2)]);

        // Order shows in the digits: rider 2 goes 1, 13, 26, 52, 524, while rider 3 goes 2, 23,
        // 46, 92. Merging or reordering the equal statements would change these numbers.
        Assert.Equal([52, 524, 92], Test.Rows<int>("SELECT Points FROM Rider"));
        // Rows changed per statement: 2 + 1 + 3 + 3 + 3 + 1.
        Assert.Equal(13, changed);
    }

    /// <summary>
    /// Races come first, since requesting one that isn't there throws.
    /// </summary>
    void OpenThreeRaces(string requests)
    {
        foreach (var category in RaceCategories.All)
            AddRace(category, category);
        foreach (var race in Numbers(requests))
            Store.solicitarCarrera(Db, race);
    }
}
