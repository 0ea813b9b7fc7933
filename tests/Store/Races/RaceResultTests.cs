/*
 * Checks what follows from a stage or race result: the text it is stored as, the sums per rider,
 * and the points, morale, bonuses, levels and prizes it brings. Points and win counters wait in
 * memory until FlushStageBatch; morale is stored with them but reaches the rider only with
 * FlushDayBatch, so tests must flush in that order before they read. Sponsor bonuses, prizes and
 * the manager's level are read without a flush.
 */
namespace Musette.Tests.Store;

public sealed class RaceResultTests : RaceFixture
{
    [Fact]
    public void A_result_text_reads_back_as_it_was_written()
    {
        StageFinisher[] finishers = [new(101, 4, 14400, 10, 25), new(7, 40, 14412, 0, 0)];

        // Dashes part a rider's numbers (rider, club, time, mountain points, regularity points)
        // and exclamation marks part the riders.
        Assert.Equal("101-4-14400-10-25!7-40-14412-0-0", ResultText.Write(finishers));
        Assert.Equal(finishers, ResultText.Parse(ResultText.Write(finishers)));
        Assert.Empty(ResultText.Parse(ResultText.Write([])));
        // A minus sign would read as a separator, so negative numbers are refused when written.
        Assert.Throws<ArgumentOutOfRangeException>(() => ResultText.Write([new(1, 1, -5, 0, 0)]));
        Assert.Throws<FormatException>(() => ResultText.Parse("1-2-3-4"));
    }

    [Fact]
    public void Stages_add_up_for_the_riders_who_started()
    {
        AddRace(7, RaceCategories.HC, stages: 3);
        Store.InsertStageResults(Db, 7, 1, Slot, "2-1-100-5-20!1-4-110-0-10");
        // Rider 9 is missing from the first stage, so he appears in no sum although he finishes
        // this one.
        Store.InsertStageResults(Db, 7, 2, Slot, "9-1-190-0-0!1-4-200-3-15!2-1-230-1-0");
        Store.InsertStageResults(Db, 7, 3, Slot, "1-4-50-0-1");

        var riders = Store.ObtenerResultadosCiclistas(Db, 7, Season);

        Assert.Equal([(2, 1, 3, 3), (1, 4, 1, 4)], riders.Select(r => (r.RiderCode, r.TeamCode, r.puntoMetro, r.Resultados.Count)));
        // The first entry is the sum and the stages follow: 110 + 200 + 50 = 360 in time, 0 + 3 +
        // 0 = 3 and 10 + 15 + 1 = 26 in points. That is why rider 1 has four entries for three
        // stages.
        Assert.Equal([(1, 360, 3, 26, 2), (1, 110, 0, 10, 2), (2, 200, 3, 15, 2), (3, 50, 0, 1, 1)],
            riders[1].Resultados.Select(s => (s.etapa, s.tiempo, s.PuntosMontana, s.PuntosRegularidad, s.puntometro)));
        Assert.Equivalent(riders[1].Resultados[0], new EtapaItem(riders[1].Resultados[0]));
        Assert.Empty(Store.ObtenerResultadosCiclistas(Db, 7, Season + 1));
        Assert.Equal([1, 2, 3], Store.GetRaceClasification(Db, 7).Select(stage => stage.Stage));
    }

    [Fact]
    public void Riders_are_named_once_with_a_club_or_without()
    {
        AddRider(5, club: 3);
        AddRider(6, club: 1000);

        var riders = Store.ObtenerDatosCiclistas(Db, [6, 5, 5]);

        // Club 1000 doesn't exist, yet its rider is still returned; the doubled 5 comes back once,
        // and the order is by code.
        Assert.Equal([(5, "T. Lee"), (6, "T. Lee")], riders.Select(rider => (rider.RiderCode, rider.RiderName)));
        Assert.Empty(Store.ObtenerDatosCiclistas(Db, []));
    }

    [Fact]
    public void Counters_are_stored_with_the_stage_batch()
    {
        AddRace(7, stages: 5);
        AddRider(1, club: 3);
        Array.ForEach([3, 4], club => Store.PreRegisterInRace(Db, club, 1, Season, 7));
        Test.Run("UPDATE RaceRegister SET Exterminated = 1 WHERE TeamCode = 4");

        Array.ForEach([ForPlace, ForMountainWin, ForPointsWin, ForPointsWin, 4], type => Store.UCIPoints(Db, 1, 3, 10, type));
        Array.ForEach([true, false, false], race => Store.UCIStats(Db, 1, 3, race, win: true, 7, Player: false));
        Array.ForEach([true, false], race => Store.UCIStats(Db, 1, 3, race, win: false, 7, Player: false));
        Array.ForEach([true, false], race => Store.UCITeam(Db, race, 7));
        Store.UCIYoung(Db, 1, 3);
        // Nothing may reach the tables before the batch is flushed.
        Assert.Equal(0, Test.Number("SELECT Points FROM Rider"));
        Store.FlushStageBatch(Db);

        // The five calls with 10 points each come to 40, not 50. Rider and club must show the same
        // wins.
        var wins = new { Points = 40, RaceWins = 1, StageWins = 2, MountainWins = 1, PointWins = 2, YoungWins = 1 };
        var (rider, club) = (Test.Rows<ResultsItem>("SELECT * FROM Rider")[0], Store.GetClubData(Db, 3).Results);
        Assert.All([rider, club], results => Assert.Equivalent(wins, results));
        Assert.Equal((2, 3, 1, 2), (rider.Races, rider.Stages, club.Races, club.Stages));
        // Club 4 was marked as out of the race, so it is credited with nothing.
        Assert.Equivalent(new ResultsItem(), Store.GetClubData(Db, 4).Results);
    }

    [Theory]
    [InlineData(false, 5, 3, 1, 0.5, -0.1)]
    [InlineData(true, 1, 4, 2, 1, -0.5)]
    [InlineData(true, 5, 1, 10, 5, 0)]
    [InlineData(true, 5, 3, 5, 3, -3)]
    [InlineData(true, 12, 2, 20, 5, -10)]
    [InlineData(true, 12, 0, 0, 0, 0)]
    public void Morale_follows_place_and_role(bool race, int stages, int role, double winner, double placed, double rest)
    {
        AddRace(7, stages: stages);
        foreach (var rider in Numbers("1-6"))
        {
            AddRider(rider, role: role);
            // No place is passed in, so the order of the calls decides it: rider 1 wins, 2 to 5
            // are placed and 6 is among the rest.
            Store.UCIStats(Db, rider, 1, race, win: rider == 1, 7, Player: false);
        }
        // From 50 even the largest changes, +20 and -10, stay well clear of 0 and 100.
        Store.EjecutarNonQuery(Db, "UPDATE Rider SET Morale = 50");

        Store.FlushStageBatch(Db);
        Store.FlushDayBatch();

        Assert.Equal([winner, placed, placed, placed, placed, rest], Test.Rows<double>("SELECT round(Morale - 50, 2) FROM Rider"));
    }

    [Fact]
    public void Morale_waits_for_the_next_day_and_outlives_the_program()
    {
        AddRider(1);
        Store.UCIStats(Db, 1, 1, race: false, win: true, 7, Player: false);
        Store.UCIYoung(Db, 1, 1);
        Store.FlushStageBatch(Db);
        Store.LeaveCareer();
        Assert.Equal(0, Test.Number("SELECT Morale FROM Rider"));

        // A second store on the same files stands for the restarted program, so the pending morale
        // can only come from disk.
        using var restarted = Test.OpenAnother(new(2));
        restarted.paths[0] = Db;
        restarted.FlushDayBatch();
        // The second flush must find nothing pending, or the 2 points would be credited twice.
        restarted.FlushDayBatch();

        Assert.Equal(2, Test.Number("SELECT Morale FROM Rider"));
    }

    // The first deal is worth 2,000,000 over its days, the second 1,250,000.
    [Theory]
    [InlineData(7, RaceCategories.WC, 5, false, (20_000 + 12_500) / 2)]
    [InlineData(7, RaceCategories.CC, 5, false, (20_000 + 12_500) / 2 / 4)]
    [InlineData(7, RaceCategories.WC, 1, false, 0)]
    [InlineData(7, RaceCategories.HC, 1, true, (40_000 - 30_000) / 2)]
    [InlineData(45, RaceCategories.HC, 12, true, 100_000 + 125_000 - 10_000)]
    public void Sponsors_pay_for_the_players_wins(int code, int category, int stages, bool race, int bonus)
    {
        AddRace(code, category, stages);
        // The bonuses are percentages of a deal's worth: 1 gives 20,000 of the first deal and
        // 12,500 of the second, 5 and 10 give 100,000 and 125,000 in the long race. The third deal
        // is not selected, so its nines must not show.
        Test.Run("""
            INSERT INTO Sponsors (Seleccionado, ApareceComoPatrocinador, Nivel, TiempoContrato,
                                  PrimaEtapa, PrimaCarrera, PrimaGranVuelta, TokenDePrima, Tokens)
            VALUES (1, 1, 50, 36, 1, 2, 5, 2, 3), (1, 4, 50, 72, 1, 0, 10, 3, 1), (0, 2, 50, 72, 9, 9, 9, 0, 0)
            """);

        // Only this call pays: the second isn't a win and the third isn't the player's.
        Store.UCIStats(Db, 1, 1, race, win: true, code, Player: true);
        Store.UCIStats(Db, 2, 1, race, win: false, code, Player: true);
        Store.UCIStats(Db, 3, 2, race, win: true, code, Player: false);

        Assert.Equal((bonus, bonus), (Booked(Cause.SponsorBonuses), Store.Cash(Db)));
    }

    [Theory]
    [InlineData(0, RaceCategories.CC, 1, false)]
    [InlineData(0, RaceCategories.HC, 2, true)]
    [InlineData(2, RaceCategories.CC, 2, false)]
    [InlineData(2, RaceCategories.HC, 2, false)]
    [InlineData(2, RaceCategories.WC, 3, true)]
    public void A_race_win_raises_the_managers_level(int before, int category, int after, bool announced)
    {
        AddRace(7, category);
        Test.Run("UPDATE catalogue.UserData SET Level = @before", new { before });

        Store.Premios(Db, race: true, win: true, 7);

        // A win lifts the level to 1, 2 or 3 for CC, HC or WC and doesn't lower it: at level 2 a
        // CC win changes nothing. Reaching 1 sends no mail.
        Assert.Equal(after, Test.Number("SELECT Level FROM catalogue.UserData"));
        Assert.Equal(announced ? [$"10/3 Race 7 {after}"] : [], Store.ObtenerMensajes(Db).Select(m => $"{m.Date} {m.Valor1} {m.Valor2}"));
    }

    [Theory]
    [InlineData(RaceCategories.WC, 1, 5000)]
    [InlineData(RaceCategories.WC, 12, 40000)]
    [InlineData(RaceCategories.HC, 12, 12000)]
    [InlineData(RaceCategories.CC, 5, 8000)]
    public void Finishing_a_race_pays_the_player_up_to_twice_its_prize(int category, int stages, int prize)
    {
        using var lucky = Test.OpenAnother(new HighestThrows());
        AddRace(7, category, stages);
        Manage(1);
        // Comes before the club is registered, so it must pay nothing.
        lucky.UCITeam(Db, race: true, 7);
        Store.PreRegisterInRace(Db, 1, 1, Season, 7);

        lucky.UCITeam(Db, race: false, 7);
        lucky.UCITeam(Db, race: true, 7);

        // Just one payment is expected from the three calls, and the highest throw makes it
        // exactly twice the prize.
        Assert.Equal(2 * prize, Booked(Cause.Prizes));
    }

    /// <summary>
    /// Returns the largest number under the bound, so a random amount becomes its maximum and can
    /// be compared exactly.
    /// </summary>
    sealed class HighestThrows() : Dice(0)
    {
        public override int Below(int bound) => bound - 1;
    }
}
