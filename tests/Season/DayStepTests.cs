/*
 * Steps PasoDia through its states without any screen and checks where it stops and what it
 * stores. siguienteEstado moves on to the next stop, Stop tells where the clock stands and Decided
 * names the race just settled. Reopen takes the career up again from the database, which shows
 * whether a state was stored and is not acted on twice. Races come from a calendar cut down to
 * three, all starting on day 3, and RaceDay or OwnRace bring a test to them.
 */
using Musette.Game.Season;
using static Musette.Tests.Support.IdleCareer;

namespace Musette.Tests.Season;

public sealed class DayStepTests : IDisposable
{
    readonly IdleCareer career = new();

    public void Dispose()
    {
        // Runs after each test, so a step that only logs its failure still makes the test fail.
        Assert.Empty(career.Log.Errors);
        career.Dispose();
    }

    SQLiteControl Store => career.Store;
    PasoDia Days => career.Days;
    string Db => career.Db;

    [Fact]
    public void A_new_career_waits_and_a_day_without_races_goes_straight_to_its_evening()
    {
        Assert.IsType<DayStop.Welcome>(career.Reopen());
        // With no race on day 1 a single step passes over all the race states to the evening; the
        // day itself has not changed yet.
        Assert.IsType<DayStop.Evening>(Days.siguienteEstado());
        Assert.Equal((1, 1, DayState.PassDay), career.Clock);

        career.PassDays();
        Assert.Equal((1, 2, DayState.PassDay), career.Clock);
    }

    [Fact]
    public void The_races_of_a_day_are_decided_one_press_each_from_the_lowest_category_up()
    {
        RaceDay(career, enter: false);

        // The list runs from the highest category down, so it is reversed to match the order in
        // which the day settles its races.
        foreach (var category in RaceCategories.All.Reverse())
        {
            var (today, riding) = Assert.IsType<DayStop.AtStage>(Days.Stop);
            Assert.Equal((category, false), (today.Race.Category, riding));
            Days.siguienteEstado();
            Assert.Equal(today.Race.RaceCode, Days.Decided?.Race.RaceCode);
            Assert.Equal(128, ResultText.Parse(Store.GetRaceClasification(Db, today.Race.RaceCode).Single().Result).Count);
        }
        Assert.IsType<DayStop.Evening>(Days.Stop);
    }

    [Fact]
    public void The_players_race_is_launched_once_the_club_is_ready_and_the_clock_stays_for_the_preparation()
    {
        var race = OwnRace();

        // The number of free riders depends on the squad, so it is overwritten with 25 on the
        // actual side and drops out of the comparison.
        Assert.Equal(new(25, 0, 0, false), Assert.IsType<DayStop.NotReady>(Days.siguienteEstado()).Requirements with { FreeRiders = 25 });
        Equip(Store);

        Assert.Equal(race, Assert.IsType<DayStop.Launch>(Days.siguienteEstado()).Today.Race.RaceCode);
        // Launching neither moves the state on nor writes a result, so the player can come back
        // from the preparation to the same stage.
        Assert.Equal(DayState.FindHC, career.Clock.State);
        Assert.False(Store.StageHasResult(Db, race, 1));
    }

    /// <summary>
    /// The first row just meets the terms; each of the others breaks one of them. The third has two
    /// vehicles but none free.
    /// </summary>
    [Theory]
    [InlineData(6, 1, true, true)]
    [InlineData(5, 1, true, false)]
    [InlineData(8, 0, true, false)]
    [InlineData(8, 2, false, false)]
    public void A_start_takes_six_riders_a_free_vehicle_and_bikes(int riders, int freeVehicles, bool bikes, bool met) =>
        Assert.Equal(met, new RaceRequirements(riders, 2, freeVehicles, bikes).Met);

    [Fact]
    public void A_club_that_withdraws_stays_out_of_the_later_stages_too()
    {
        var race = OwnRace();
        Days.siguienteEstado();

        Days.Renunciar();

        Assert.Equal(DayState.FindWC, career.Clock.State);
        // Two nights lead from day 3 to day 5, so the stages of days 3 and 4 are settled. That
        // makes two results, neither with a rider of the player's club.
        career.PassDays(2);
        var results = Store.GetRaceClasification(Db, race);
        Assert.Equal(2, results.Count);
        Assert.DoesNotContain(results.SelectMany(stage => ResultText.Parse(stage.Result)), rider => rider.TeamCode == OwnClub);
    }

    [Fact]
    public void A_stage_left_half_way_is_decided_at_the_next_start_and_never_again()
    {
        var race = OwnRace();
        // Stores the following state with no stage ridden; reopening must then settle the player's
        // race by itself.
        Store.IncreaseStatus(Slot);
        career.Reopen();
        Assert.Equal(race, Days.Decided?.Race.RaceCode);
        var points = career.Number("SELECT sum(Points) FROM Rider");

        // Both states lie before the end of a race that already has its result. Reopening must
        // pass on to FindWC, and the sum of points shows that nothing was awarded twice.
        foreach (var state in (DayState[])[DayState.DecideHC, DayState.FindCC])
        {
            Store.setState((int)state, Slot);
            career.Reopen();
            Assert.Equal((null, DayState.FindWC), (Days.Decided, career.Clock.State));
        }
        Assert.Equal(points, career.Number("SELECT sum(Points) FROM Rider"));
    }

    [Fact]
    public void Catching_up_decides_what_is_left_of_today_and_names_missing_line_ups()
    {
        RaceDay(career, enter: false);
        Days.siguienteEstado();
        // Line-ups and strategies are wiped after the first race is settled, so the remaining two
        // can reach 128 finishers only if new line-ups are named.
        career.Run("UPDATE RaceRegister SET Riders = '0'; DELETE FROM StageStrategy");
        Store.LiberarCiclistas(Db);

        Assert.IsType<DayStop.Evening>(Days.SimularCarrerasNoDisputadas());

        Assert.Equal(
            [128, 128, 128],
            career.Rows<string>("SELECT Result FROM RaceStageResults").Select(text => ResultText.Parse(text).Count));
    }

    [Theory]
    [InlineData(10, false)]
    [InlineData(11, true)]
    public void More_than_ten_days_in_the_red_stop_the_clock_until_there_is_cash_again(int days, bool stopped)
    {
        // Semana holds the days in the red: with 10 the step still leads to day 21, with 11 the
        // clock stays at 20.
        career.Run("DELETE FROM Races; UPDATE Finanzas SET Temporada = -5, Semana = @days WHERE Indice = 16", new { days });
        career.JumpTo(20);

        Days.siguienteEstado();
        Assert.Equal(stopped ? 20 : 21, career.Clock.Day);
        if (!stopped)
            return;

        // Reopening does not lift the stop. Only the 10 added below, against a debt of 5, lets the
        // day pass.
        career.Reopen();
        Assert.Equal(new DayStop.InTheRed(11), Days.siguienteEstado());
        Store.SumarPanoja(Db, 10, Cause.Bought);
        Assert.IsType<DayStop.Evening>(career.Reopen());
        Days.siguienteEstado();
        Assert.Equal(21, career.Clock.Day);
    }

    [Fact]
    public void A_club_that_gets_out_of_the_red_is_still_told_of_the_entries_that_close()
    {
        ThreeRacesFromDayThree(Store, enter: false);
        career.Run("UPDATE Finanzas SET Temporada = -5, Semana = 11 WHERE Indice = 16");
        career.JumpTo(1);
        Assert.IsType<DayStop.InTheRed>(Days.siguienteEstado());

        Store.SumarPanoja(Db, 10, Cause.Bought);
        // Loaded twice on purpose: reading the current state again must not use up the notice that
        // entries are closing.
        Days.CargarActual();
        Days.CargarActual();

        Assert.IsType<DayStop.EntriesClosing>(Days.siguienteEstado());
        Assert.Equal(1, career.Clock.Day);
    }

    /// <summary>
    /// FindCC is the first race state of the day and stays put, while a state that decides goes
    /// back to the one that finds the same race.
    /// </summary>
    [Theory]
    [InlineData(DayState.EntriesClosing, DayState.PassDay)]
    [InlineData(DayState.DecideHC, DayState.FindHC)]
    [InlineData(DayState.FindCC, DayState.FindCC)]
    public void A_step_back_stays_within_the_day_and_decides_nothing(DayState from, DayState to)
    {
        RaceDay(career, enter: false);
        Store.setState((int)from, Slot);

        Days.RevertirEstado();

        Assert.Equal(((1, 3, to), null), (career.Clock, Days.Decided));
    }

    [Fact]
    public void A_change_of_day_that_was_stored_as_due_happens_once()
    {
        Store.setState((int)DayState.ChangeDay, Slot);
        // The first reopening carries out the change that was due, and the second must find
        // nothing left to do.
        career.Reopen();
        career.Reopen();
        Assert.Equal(2, career.Clock.Day);
    }

    /// <summary>Leaves one race of each category in the calendar, all from day 3, and goes there.</summary>
    static void RaceDay(IdleCareer career, bool enter)
    {
        ThreeRacesFromDayThree(career.Store, enter);
        // Counts on a career still at day 1, from which two nights lead to day 3.
        career.PassDays(2);
    }

    /// <param name="enter">The player asks for a place in the HC race.</param>
    internal static void ThreeRacesFromDayThree(SQLiteControl store, bool enter) => store.EjecutarNonQuery(store.Db, """
        DELETE FROM Races WHERE RaceCode NOT IN (SELECT min(RaceCode) FROM Races WHERE Stages > 1 GROUP BY Category);
        UPDATE Races SET StartDate = 3, EndDate = 2 + Stages, Estado = (@enter AND Category = 2)
        """, new { enter });

    /// <summary>
    /// Supplies the vehicle and the bikes a start requires; the riders must already be free.
    /// </summary>
    internal static void Equip(SQLiteControl store)
    {
        store.CerrarTratoTransporte(store.Db, transporte: 2, calidad: 1);
        store.CerrarTratoPatrocinadorMaterial(store.Db, store.GetPatrocinadoresMaterial(store.Db)[0].CodigoSponsorMaterial, calidad: 1);
    }

    int OwnRace()
    {
        RaceDay(career, enter: true);
        // The CC race comes first, so one step settles it and stops at the player's HC race, which
        // is returned undecided.
        var (today, riding) = Assert.IsType<DayStop.AtStage>(Days.siguienteEstado());
        Assert.True(riding);
        return today.Race.RaceCode;
    }
}
