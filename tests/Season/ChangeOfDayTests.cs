/*
 * Passes nights in an idle career and checks what they leave in the database: money, training,
 * recovery, the rider market and the turn of the season. The constructor clears the race dates and
 * goes to day 20, so a test meets races only if it dates them itself. Each test prepares rows by
 * SQL or through the store, calls PassDays, then reads back the store, the clock or the log. A
 * failing night step is logged instead of thrown, so tests inspect the log. Those about the new
 * season jump to PasoDia.LastDay first, because the following night does the yearly work.
 */
using Musette.Game.Club;
using Musette.Game.Rules;
using Musette.Game.Season;
using static Musette.Tests.Support.IdleCareer;

namespace Musette.Tests.Season;

public sealed class ChangeOfDayTests : IDisposable
{
    readonly IdleCareer career = new();
    /// <summary>
    /// Rider codes of the player's club as read on day 20. The list is not refreshed, so a rider
    /// who leaves or retires can still be looked up by his index afterwards.
    /// </summary>
    readonly List<int> squad;

    public ChangeOfDayTests()
    {
        career.Run("UPDATE Races SET StartDate = 0, EndDate = 0");
        career.JumpTo(20);
        squad = career.Rows<int>("SELECT RiderCode FROM Rider WHERE TeamCode = @OwnClub", new { OwnClub });
    }

    public void Dispose() => career.Dispose();

    SQLiteControl Store => career.Store;
    string Db => career.Db;

    RiderItem Rider(int index) => Store.GetOneRiderData(Db, squad[index], free: false);

    (int Today, int Season) Booked(Cause cause)
    {
        // The rows are taken by position, cause 1 being row 0. Dia holds the latest day's amount
        // and Temporada the running total of the season, so two equal nights give x and 2x.
        var row = Store.ObtenerFinanzas(Db)[(int)cause - 1];
        return (row.Dia, row.Temporada);
    }

    /// <summary>
    /// The fragments are spliced into the SQL as they stand, so they must be valid SET lists. The
    /// default for stats only gives the second UPDATE something to set when a test has no interest
    /// in abilities.
    /// </summary>
    void Set(int index, string rider, string stats = "Calor = 1") => career.Run(
        $"UPDATE Rider SET {rider} WHERE RiderCode = @code; UPDATE RiderStats SET {stats} WHERE RiderCode = @code",
        new { code = squad[index] });

    [Fact]
    public void A_failing_step_is_logged_and_the_wages_are_still_paid()
    {
        var cash = Store.Cash(Db);
        // Without its table the merchandising step has to fail, while the steps around it still
        // have what they need.
        career.Run("DROP TABLE Merchandising");

        career.PassDays();

        Assert.StartsWith("Error en ActualizarMerchandising: ", Assert.Single(career.Log.Errors));
        var wages = Store.ObtenerFinanzas(Db)[(int)Cause.RiderWages - 1].Dia;
        Assert.True(wages < 0);
        // Cash may differ from the evening before by the wages alone, and the day still moves from
        // 20 to 21 despite the logged error.
        Assert.Equal((21, cash + wages), (career.Clock.Day, Store.Cash(Db)));
    }

    [Fact]
    public void The_vehicles_are_paid_for_every_day()
    {
        career.Run("UPDATE Transporte SET PrecioCompra = 700");
        Store.CerrarTratoTransporte(Db, transporte: 1, calidad: 1);
        career.PassDays(2);
        Assert.Equal((-700, -1_400), Booked(Cause.MaterialAndTransport));
    }

    [Fact]
    public void The_juniors_are_paid_every_day()
    {
        career.Run("INSERT INTO Juvenil (Age, Contratado) VALUES (19, 1)");
        career.PassDays(2);
        Assert.Equal((-972, -1_944), Booked(Cause.JuniorWages));
    }

    /// <summary>
    /// Each deed changes the club's regular income or costs, and the night after it must move just
    /// the balance that the survey foretold. The list is one continuous story: scouts and doctors
    /// must be hired before they are renewed or dismissed, and the jump to the last day comes near
    /// the end.
    /// </summary>
    [Fact]
    public void Each_evening_the_money_per_day_is_what_the_night_moves()
    {
        var (audit, staff, deal) = (new Audit(Store), new StaffContracts(Store), new SponsorDeal(Store));
        var newcomer = Store.GetRiderData(Db, 2, free: false)[0].RiderCode;
        // The sponsor contract is cut to one season and the newcomer is put one day from coming
        // free, so both changes fall within the nights under audit.
        career.Run("""
            UPDATE Sponsors SET TiempoContrato = 1, AportacionDiaria = 50;
            UPDATE Rider SET Status = 1, StatusDays = 1 WHERE RiderCode = @newcomer;
            INSERT INTO Juvenil (RiderCode, Age) VALUES (1, 18), (2, 22)
            """, new { newcomer });
        void SellTheJersey() => deal.Sign(deal.Offers(slot: 1, level: 60, new(1))[0]);
        void Hire(int kind) => staff.Hire(staff.Candidates(kind)[0], seasons: 1);
        foreach (var deed in new[]
        {
            SellTheJersey,
            () => Store.SignOnSameTerms(Db, newcomer, OwnClub, seasons: 2, startSeason: 1),
            () => Hire(StaffKind.Scout),
            SellTheJersey,
            () => staff.Renew(Store.GetScouts(Db)[0], seasons: 2),
            () => Hire(StaffKind.Doctor),
            () => staff.Dismiss(Store.GetDoctors(Db)[0], severance: 100),
            () => Hire(StaffKind.Doctor),
            () => Store.FicharJuvenil(Db, 1, OwnClub),
            () => Store.FicharJuvenil(Db, 2, OwnClub),
            () => new Vehicles(Store).Hire(slot: 1, range: 1),
            () => career.JumpTo(PasoDia.LastDay),
            () => { },
        })
        {
            deed();
            // The survey is read after the deed and before the night, so it describes the club as
            // the night will find it.
            var club = ClubSurvey.Read(Store, Store.GetClubData(Db, OwnClub), career.Days.Day, riders: 0, juniors: 0);
            audit.EveryNight(club.DailyBalance, () => career.PassDays());
        }
        Assert.Equal(OwnClub, Store.GetRiderTeam(Db, newcomer));
    }

    [Fact]
    public void Research_comes_a_day_nearer_to_its_end()
    {
        Store.CerrarTratoPatrocinadorMaterial(Db, 4, 2);
        Store.InvestigarComponente(Db, tipoBici: 1, componente: 3, dias: 5, codigoInvestigador: 1);
        career.PassDays();
        // Five days were ordered for component 3, and one night leaves four.
        Assert.Equal([3, 4], Store.Investigando(Db, tipoBici: 1));
    }

    /// <summary>
    /// Three riders and a junior start with Sprint 70. Rider 0 is at home and gains 0.12, rider 1
    /// is away on his last day, and rider 2 has Training 0. The junior has rider 0's profile and
    /// gains the same.
    /// </summary>
    [Fact]
    public void Only_riders_who_spent_the_day_at_home_train()
    {
        const string Sprinter = "Spec = 5, Age = 24, Training = 6", Sprint = "Sprint = 70, SprintPot = 80";
        Set(0, Sprinter, Sprint);
        Set(1, $"{Sprinter}, Status = 1, StatusDays = 1", Sprint);
        Set(2, "Training = 0", Sprint);
        career.Run($"""
            INSERT INTO Juvenil (RiderCode, TeamCode, Contratado) VALUES (1, {OwnClub}, 1);
            INSERT INTO JuvenilStats (RiderCode) VALUES (1);
            UPDATE Juvenil SET {Sprinter};
            UPDATE JuvenilStats SET {Sprint}
            """);

        career.PassDays();

        Assert.Equal([70.12f, 70, 70], Enumerable.Range(0, 3).Select(index => Rider(index).Stats.Sprint));
        Assert.Equal(70.12, career.Number("SELECT Sprint FROM JuvenilStats"), 0.01);
        // Rider 1 came free during this same night and still gained nothing, so training must go
        // by the status he had during the day, before it is counted down.
        Assert.Equal(RiderStatus.Free, Rider(1).Status.Status);
    }

    /// <summary>
    /// With Recuperacion 50 a free rider gains 80, capped at 100: 5 becomes 85 and 40 becomes 100.
    /// At a race, 40 gains 30 but 80 gains only 10.
    /// </summary>
    [Theory]
    [InlineData(RiderStatus.Free, 5, 85)]
    [InlineData(RiderStatus.Free, 40, 100)]
    [InlineData(RiderStatus.AtRace, 40, 70)]
    [InlineData(RiderStatus.AtRace, 80, 90)]
    public void Riders_recover_overnight(int status, int condition, int rested)
    {
        Set(0, $"Status = {status}, StatusDays = {3 * status}, Condition = {condition}", "Recuperacion = 50");
        career.PassDays();
        Assert.Equal(rested, Rider(0).Status.Condition);
    }

    [Fact]
    public void At_the_players_races_riders_gain_from_the_physio_and_the_vehicle_that_are_with_them_and_lose_nothing()
    {
        var (race, unattended) = (Store.GetRaces(Db)[0].RaceCode, Store.GetRaces(Db)[1].RaceCode);
        career.Run("""
            UPDATE Races SET StartDate = 19, EndDate = 23, Estado = 5 WHERE RaceCode IN (@race, @unattended);
            INSERT INTO Physio (Media, Jugador, Status, StatusType, StatusDays, Seasons) VALUES (80, 1, 1, @race, 4, 1);
            UPDATE Transporte SET Recuperacion = 3
            """, new { race, unattended });
        Store.CerrarTratoTransporte(Db, transporte: 1, calidad: 1);
        Store.BlockFleet(Db, 1, race, Days: 4, VehicleStatus.AtRace);
        // Two riders are at the race that has the physio and the blocked vehicle, the third is at
        // a race with neither. Comparing the two who start at 30 isolates the help: 81 against 70,
        // made up of 8 from the physio and 3 from the vehicle.
        foreach (var (index, (at, condition)) in new[] { (race, 30), (race, 84), (unattended, 30) }.Index())
            Set(index, $"Status = 1, StatusType = {at}, StatusDays = 4, Condition = {condition}", "Recuperacion = 50");

        career.PassDays();

        Assert.Equal([60 + 10 + 8 + 3, 84 + 14, 60 + 10], Enumerable.Range(0, 3).Select(index => Rider(index).Status.Condition));
    }

    [Fact]
    public void A_day_batch_that_fails_is_dropped_whole_and_the_next_one_is_stored()
    {
        Store.FlushStageBatch(Db);
        // The first statement is valid and the second names a missing table. Were the batch not
        // undone as a whole, the abbreviation LOST would survive.
        Store.DayBatch.AddRange([new("UPDATE Team SET Abb = 'LOST'"), new("DELETE FROM Nowhere")]);
        career.PassDays();
        Store.DayBatch.Add(new("UPDATE Team SET Abb = Abb || '+'"));
        career.PassDays();

        // One count covers both halves: no team may keep LOST, and each must carry the plus sign
        // from the second batch.
        Assert.Equal(0, career.Number("SELECT count(*) FROM Team WHERE Abb LIKE 'LOST%' OR Abb NOT LIKE '%+'"));
        Assert.StartsWith("Error en FlushDayBatch", Assert.Single(career.Log.Errors), StringComparison.Ordinal);
    }

    [Fact]
    public void The_market_is_announced_opens_on_day_thirty_and_leaves_the_players_riders_alone()
    {
        // The squad's own contracts are made to run out as well, otherwise leaving those riders
        // alone would prove nothing.
        career.Run("UPDATE RiderContract SET Seasons = 1 WHERE RiderCode % 2 = 0 OR RiderCode IN @squad", new { squad });
        career.JumpTo(ComputerMarket.OpeningDay - 2);
        career.PassDays();
        var news = Store.ObtenerMensajes(Db)[0];
        Assert.Equal(("msgTComienzoFichajes", "msgCComienzoFichajes", "29/1"), (news.Title, news.Description, news.Date));
        Assert.Equal(0, career.Number("SELECT count(*) FROM RiderFutureContract"));
        // Counted on the evening before the opening, since the signings of the coming night are
        // measured against this number.
        var onOffer = Store.GetMarketRiders(Db)
            .Count(rider => (rider.Seasons == 1 || TeamCodes.IsFree(rider.TeamCode)) && !squad.Contains(rider.RiderCode));

        career.PassDays();
        var signed = career.Rows<(int Rider, int Club)>("SELECT RiderCode, NewTeam FROM RiderFutureContract");
        // No speciality's share is above 45 %, and a rider for whom no club has room stays unsigned.
        Assert.InRange(signed.Count, 0.25 * onOffer, 0.45 * onOffer);
        Assert.DoesNotContain(signed, signing => squad.Contains(signing.Rider) || signing.Club == OwnClub);

        // Signings are only promises on the opening night; one night later the riders must be in
        // their new clubs, with 20 to 30 riders in each.
        career.PassDays();
        Assert.All(signed, signing => Assert.Equal(signing.Club, Store.GetRiderTeam(Db, signing.Rider)));
        Assert.All(
            career.Rows<int>("SELECT count(*) FROM Rider JOIN Team USING (TeamCode) GROUP BY TeamCode"),
            size => Assert.InRange(size, 20, 30));
        Assert.Empty(career.Log.Errors);
    }

    [Fact]
    public void A_new_season_lets_the_young_grow_the_old_decline_and_the_oldest_retire()
    {
        const string Abilities = "Llano = 60, LlanoPot = 80, Recuperacion = 60";
        int[] ages = [24, 32, 35, 37];
        foreach (var (index, age) in ages.Index())
            Set(index, $"Age = {age}", Abilities);
        // The rest of the squad is made 25 with three seasons left, so only the rider of 37
        // retires and only the last one in the list leaves at the end of his contract.
        career.Run("""
            UPDATE Rider SET Age = 25 WHERE RiderCode IN @others;
            UPDATE RiderContract SET Seasons = iif(RiderCode = @leaver, 1, 3) WHERE RiderCode IN @squad
            """, new { squad, others = squad[ages.Length..], leaver = squad[^1] });
        career.JumpTo(PasoDia.LastDay);

        career.PassDays();

        Assert.Equal((2, 1, DayState.PassDay), career.Clock);
        // From 60, the rider of 24 grows towards his potential of 80, the one of 32 keeps nine
        // tenths (54), and those of 35 and 37 keep eight tenths (48). Recuperacion stays at 60.
        Assert.Equal([61.7955, 54, 48, 48], ages.Select((_, index) => Math.Round(Rider(index).Stats.Llano, 4)));
        Assert.Equal((60, TeamCodes.Retired), (Rider(3).Stats.Recuperacion, Rider(3).TeamCode));
        Assert.Equal(RiderRating.Of(Rider(1).Spec, Rider(1).Stats), Rider(1).Average, 0.001f);
        var report = Store.ObtenerMensajes(Db)[0];
        Assert.Equal(("msgCMovimientosCiclistas", "1/2", Rider(3).FullName, Rider(squad.Count - 1).FullName, " "),
            (report.Description, report.Date, report.Valor1, report.Valor2, report.Valor3));
        Assert.Empty(career.Log.Errors);
    }

    [Fact]
    public void Morale_is_carried_over_the_winter_but_not_what_the_scouts_knew_nor_the_shops_prices()
    {
        career.Run("UPDATE Rider SET Morale = 40, Scouted = @Seen; UPDATE Merchandising SET Precio = 1", new { ScoutingMark.Seen });
        career.JumpTo(PasoDia.LastDay);

        // The first night turns the season and the second is an ordinary one, so the values must
        // also outlast a normal day.
        career.PassDays(2);

        Assert.All(squad.Index(), rider => Assert.Equal(40, Rider(rider.Index).Status.Morale));
        // Rider code 0 means that no rider marked as seen was found.
        Assert.Equal(0, Store.ObtenerOjeoCiclista(Db, ScoutingMark.Seen).RiderCode);
        Assert.Equal(FanDemand.ReferencePrices, Store.GetMerchProductDataList(Db).Select(product => product.Precio));
    }

    [Fact]
    public void A_signing_for_the_new_season_who_finds_the_squad_full_is_announced()
    {
        var newcomer = Store.GetRiderData(Db, 2, free: false)[0];
        // Nobody is old enough to retire or near the end of his contract, and free riders fill the
        // squad up to its limit, so no place can open before the newcomer arrives.
        career.Run("""
            UPDATE Rider SET Age = 25;
            UPDATE RiderContract SET Seasons = 3;
            UPDATE Rider SET TeamCode = @OwnClub WHERE RiderCode IN (SELECT RiderCode FROM Rider WHERE TeamCode = @FreePool LIMIT @places)
            """, new { OwnClub, TeamCodes.FreePool, places = SquadLimit - squad.Count });
        Store.SignOnSameTerms(Db, newcomer.RiderCode, OwnClub, seasons: 2, startSeason: 2);
        career.JumpTo(PasoDia.LastDay);

        career.PassDays();

        var news = Assert.Single(Store.ObtenerMensajes(Db), message => message.Description == "txtCiclistasEnReserva");
        Assert.Equal(("1/2", $": {newcomer.ShortName}"), (news.Date, news.Valor1));
        // He stays with club 2, where he was picked from, instead of pushing the squad over its
        // limit.
        Assert.Equal(2, Store.GetRiderTeam(Db, newcomer.RiderCode));
    }

    [Fact]
    public void New_riders_fill_the_places_that_no_free_rider_can()
    {
        // At 37 riders retire, so clubs 31 to 40 lose their whole squads at once. Ten clubs of 20
        // then give the expected 200.
        career.Run("UPDATE Rider SET Age = 37 WHERE TeamCode > 30; UPDATE RiderContract SET Seasons = 3");
        career.JumpTo(PasoDia.LastDay);

        career.PassDays();

        Assert.Equal(10 * 20, career.Number("SELECT count(*) FROM Rider WHERE TeamCode BETWEEN 31 AND 40"));
        Assert.Empty(career.Log.Errors);
    }
}
