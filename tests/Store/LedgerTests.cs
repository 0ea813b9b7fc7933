namespace Musette.Tests.Store;

public sealed class LedgerTests : EconomyTest
{
    [Fact]
    public void Money_moves_its_cause_and_the_cash_and_only_the_balances_outlast_the_season()
    {
        Store.SumarPanoja(Db, 500, Cause.Prizes);
        Store.RestarPanoja(Db, 120, Cause.Camps);
        Store.SumarPanoja(Db, 30, Cause.Tokens);
        Store.RestarPanoja(Db, 10, Cause.Tokens);
        Store.RestarPanojaCalculoDiario(Db, -35, Cause.JuniorWages);
        Cause[] causes = [Cause.Prizes, Cause.Camps, Cause.JuniorWages, Cause.Cash, Cause.Tokens];
        Assert.Equal([(500, 500), (-120, -120), (35, 0), (380, 380), (20, 20)], causes.Select(Booked));

        Store.ActualizarFinanzas(Db);
        Assert.Equal([(0, 500), (0, -120), (0, 0), (0, 380), (0, 20)], causes.Select(Booked));

        Store.ReiniciarFinanzas(Db);
        Assert.Equal([(0, 0), (0, 0), (0, 0), (0, 380), (0, 20)], causes.Select(Booked));
    }

    [Fact]
    public void The_board_warns_four_times_and_the_count_starts_again_after_sixteen_days()
    {
        Store.RestarPanoja(Db, 1, Cause.Camps);

        var counts = Enumerable.Range(0, 17).Select(_ =>
        {
            Store.ActulizarTiempoEnNegativo(Db);
            return Store.DaysInTheRed(Db);
        }).ToList();

        Assert.Equal([.. Enumerable.Range(1, 16), 1], counts);
        Assert.Equal(["1", "2", "5", "9"], Inbox.Select(message => message.Valor1));
        Assert.Equal(("msgTDiasNegativo", "txtDirectiva", "7/2"), (Inbox[0].Title, Inbox[0].Sender, Inbox[0].Date));
    }

    [Theory]
    [InlineData(99, 1, 2)]
    [InlineData(100, 1, 0)]
    [InlineData(101, 0, 0)]
    public void A_credit_ends_the_days_in_the_red_above_zero_and_a_night_at_zero(int credit, int atOnce, int nextDay)
    {
        Store.RestarPanoja(Db, 100, Cause.Camps);
        Store.ActulizarTiempoEnNegativo(Db);

        Store.SumarPanoja(Db, credit, Cause.Prizes);
        Assert.Equal(atOnce, Store.DaysInTheRed(Db));
        Store.ActulizarTiempoEnNegativo(Db);
        Assert.Equal(nextDay, Store.DaysInTheRed(Db));
    }

    [Fact]
    public void Wages_are_paid_to_the_players_own_people()
    {
        Test.Run("""
            DELETE FROM Rider; DELETE FROM Juvenil; UPDATE Team SET Player = 0;
            REPLACE INTO Team (TeamCode, Player) VALUES (3, 1), (4, 0);
            INSERT INTO Rider (RiderCode, TeamCode) VALUES (1, 3), (2, 3), (3, 4);
            REPLACE INTO RiderContract (RiderCode, Salary) VALUES (1, 7000000), (2, 299999), (3, 500000);
            INSERT INTO Juvenil (Age, Contratado) VALUES (18, 1), (19, 1), (19, 0);
            INSERT INTO Trainer (Salary, Jugador) VALUES (360000, 1), (999999, 0);
            INSERT INTO Mechanic (Salary, Jugador) VALUES (360000, 1);
            INSERT INTO Physio (Salary, Jugador) VALUES (144000, 1)
            """);

        Store.PagoDiaCiclistas(Db);
        Store.PagarStaff(Db, contratacion: true);
        Assert.Equal([(-99_999, 0), (-12_000, 0), (0, 0)], new[] { Cause.RiderWages, Cause.StaffWages, Cause.Cash }.Select(Booked));

        Store.PagarCiclistas(Db);
        Store.PagarJuveniles(Db);
        Store.PagarStaff(Db, contratacion: false);
        Assert.Equal((-1_458, -1_458), Booked(Cause.JuniorWages));
        Assert.Equal(-99_999 - 1_458 - 12_000, Store.Cash(Db));
    }

    [Fact]
    public void A_club_without_people_or_deals_pays_nothing()
    {
        Store.PagarCiclistas(Db);
        Store.PagarJuveniles(Db);
        Store.PagarStaff(Db, contratacion: false);
        Store.PagarMaterial(Db);
        Store.PagarFrentes(Db);

        Assert.Equal(0, Store.Cash(Db));
    }

    [Fact]
    public void Messages_carry_the_careers_date_and_last_a_season()
    {
        Store.PostMessage(Db, "title", "body", "O'Hara", "it's", 1.5f);
        Store.ChangeSeason(1);
        Store.PostMessage(Db, "later", "body", "Manager");

        Assert.Equal(["1/3", "7/2"], Inbox.Select(message => message.Date));
        var first = Store.ObtenerMensaje(Db, Inbox[1].MessageCode);
        Assert.Equal(("title", "body", "O'Hara"), (first.Title, first.Description, first.Sender));
        Assert.Equal(("it's", "1.5", ""), (first.Valor1, first.Valor2, first.Valor3));
        Store.LeerMensaje(Db, first.MessageCode);
        Assert.Equal(1, Store.ObtenerNumeroMensajes(Db));

        Store.ReiniciarMensajes(Db, 4);
        var greeting = Assert.Single(Inbox);
        Assert.Equal((1, 0, "InicioTemporadaT", "1/4"), (greeting.MessageCode, greeting.Leido, greeting.Title, greeting.Date));
    }

    [Fact]
    public void Each_slot_has_its_own_clock()
    {
        Store.setState(5, 1);
        Store.IncreaseStatus(1);
        Store.ChangeDay(1);

        Assert.Equal([8, 6], Store.GetDay(1));
        Assert.Equal([7, 0], Store.GetDay(2));
        Assert.Equal([1], Store.GetUserBasicData().Where(slot => slot.LastSave != "").Select(slot => slot.Code));
        Assert.Equal((2, 0), (Store.GetSeason(1), Store.GetSeason(99)));
    }
}
