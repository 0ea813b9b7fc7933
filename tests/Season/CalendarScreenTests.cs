/*
 * Checks that the calendar, the home page and the organisers agree on which races a club may
 * enter. The tests start a career, bend its stored state with SQL where needed, press buttons and
 * read the texts; several then call ActualizarInscripciones to get the answer that the screen
 * foretold. EntryOutlook makes that forecast from the hub and a list of races, so both must match
 * the store before it is asked. Races reads a new list on each call, and a list read earlier does
 * not follow later changes in the store.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public sealed class CalendarScreenTests
{
    /// <summary>
    /// Passed to StartCareer. Without it the club starts outside the first division, where a WC
    /// race is out of its reach.
    /// </summary>
    const int OfTheFirstDivision = 1;

    [Fact]
    public void A_new_managers_first_request_is_for_a_race_that_takes_the_club()
    {
        // No race is pressed here, so the name read next is that of the race the calendar picks by
        // itself.
        using var game = new TestGame().StartCareer().Press("IndexCalendar").Picture("calendar-new");
        var name = game.Read("RaceName");

        game.Press("RequestEntry");

        // Single also proves that the press requested no other race.
        var race = Assert.Single(Races(game), race => race.Estado == EntryStates.Requested);
        Assert.Equal(name, race.Name);
        Assert.Equal($"Requested: the answer comes on day {race.StartDate - 1}", game.Read("EntryState"));
        Assert.False(game.Has("RequestEntry"));
        // Asks for the answer directly with the day before the start, the day promised on screen,
        // instead of living through the days up to it.
        game.Store.ActualizarInscripciones(game.Store.Db, game.Find<ManagerControl>().clubItem, race.StartDate - 1, game.User.gameID);
        Assert.Equal(EntryStates.Accepted, game.Store.GetRace(game.Store.Db, race.RaceCode).Estado);
    }

    /// <summary>
    /// For an HC race on day 12, a place is offered on day 10, entries are closed on day 11, and on
    /// day 12 it starts without the team. The WC row is also one day ahead but must name the
    /// division: that reason goes before the closed entry.
    /// </summary>
    [Theory]
    [InlineData(RaceCategories.HC, 2, null)]
    [InlineData(RaceCategories.HC, 1, "txtEntryClosed")]
    [InlineData(RaceCategories.HC, 0, "txtWithoutYourTeam")]
    [InlineData(RaceCategories.WC, 1, "txtFirstDivisionOnly")]
    public void A_place_is_offered_only_while_one_can_be_had(int category, int daysAhead, string? refusal)
    {
        using var game = new TestGame().StartCareer();
        // A start after day 10 leaves room to go back by daysAhead and still be on a day of the
        // season.
        var race = Races(game).First(race => race.Category == category && race.StartDate > 10);
        OpenOn(game, race.StartDate - daysAhead).Press($"Race{race.RaceCode}");

        Assert.Equal(refusal is null, game.Has("RequestEntry"));
        if (refusal is not null)
            Assert.Equal(Words.T(refusal), game.Read("EntryState"));
    }

    [Fact]
    public void A_race_of_the_other_division_may_be_asked_for_after_a_warning_and_says_no()
    {
        using var game = new TestGame().StartCareer().Press("IndexCalendar");
        var race = Races(game).First(race => race.Category == RaceCategories.WC);
        // Reads the store on each call, since the race found above keeps the state it had when it
        // was loaded.
        int State() => game.Store.GetRace(game.Store.Db, race.RaceCode).Estado;
        Assert.Equal(Words.T("txtFirstDivisionOnly"), game.Press($"Race{race.RaceCode}").Picture("calendar-out-of-reach").Read("Needs"));

        game.Press("RequestEntry");
        Assert.Equal(EntryStates.Requested, State());
        game.Store.ActualizarInscripciones(game.Store.Db, game.Find<ManagerControl>().clubItem, race.StartDate - 1, game.User.gameID);
        Assert.Equal(EntryStates.Closed, State());
    }

    /// <summary>
    /// Plays the organisers' part for each day on which entries can close, and compares their
    /// answers with what EntryOutlook said just before. The club's place changes daily, so that the
    /// same season brings both acceptances and refusals.
    /// </summary>
    [Theory, InlineData(false), InlineData(true)]
    public void What_the_calendar_says_of_a_first_division_clubs_chances_is_what_the_organisers_answer(bool women)
    {
        using var game = new TestGame().StartCareer(OfTheFirstDivision, women);
        var (store, hub, dice) = (game.Store, game.Find<ManagerControl>(), new Dice(1));
        List<(int Category, bool Refused)> answers = [];
        for (var day = 1; day <= PasoDia.LastDay - DaysToRequest; day++)
        {
            // 16 and 17 lie on either side of the last place admitted to the top races, the 16
            // that the test of the promoted club expects in its message.
            var place = dice.Pick([1, 8, 9, 16, 17]);
            // The club's points are odd and the others' even, so there are no ties. Place 8 gives
            // -17: codes 2 to 8, with -4 to -16, are ahead and code 9, with -18, is behind, which
            // makes a club with code 1 the eighth. The hub must then be refreshed, or it would
            // judge by the old place.
            RankAt(store, place);
            hub.ActualizarBarraSuperior();
            // Leaves out some of the races at random, so that the forecast also meets days on
            // which not all were asked for.
            var closing = store.obtenerCarrerasParaInscribir(store.Db, day).FindAll(race => dice.Below(4) > 0);
            closing.ForEach(race => store.solicitarCarrera(store.Db, race.RaceCode));
            // Read after the requests are stored, so that the forecast knows of the other races
            // asked for on the same day.
            var calendar = Races(game);
            // ConvertAll works at once. A lazy Select would ask for the forecast only after the
            // organisers had answered.
            var said = closing.ConvertAll(race =>
                new EntryOutlook(hub, calendar, calendar.Single(known => known.RaceCode == race.RaceCode)).Refusal);

            store.ActualizarInscripciones(store.Db, hub.clubItem, day + 1, game.User.gameID);

            var refused = closing.ConvertAll(race => store.GetRace(store.Db, race.RaceCode).Estado == EntryStates.Closed);
            Assert.Equal(refused, said.ConvertAll(refusal => refusal is not null));
            answers.AddRange(closing.Select(race => race.Category).Zip(refused));
        }
        // Guards against a season that proves little: categories 1 and 2 must each have seen a yes
        // and a no, and category 3 at least one no.
        Assert.Superset(new HashSet<(int, bool)> { (1, true), (1, false), (2, true), (2, false), (3, true) }, answers.ToHashSet());
    }

    [Theory]
    [InlineData(8)]
    [InlineData(9)]
    [InlineData(17)]
    public void The_home_proposes_the_races_that_the_calendar_offers_a_first_division_club(int place)
    {
        // Requests for the races of category 1 are in place from the start, so both sides must
        // allow for what is already promised.
        using var game = new TestGame().StartCareer(OfTheFirstDivision, prepare: store =>
        {
            RankAt(store, place);
            store.EjecutarNonQuery(
                store.Db, "UPDATE Races SET Estado = @Requested WHERE Category = 1 AND StartDate < @LastDay",
                new { EntryStates.Requested, PasoDia.LastDay });
        });
        var (hub, calendar) = (game.Find<ManagerControl>(), Races(game));
        for (var day = 1; day <= PasoDia.LastDay; day++)
        {
            // The home must find the same races as the outlook. Near the end of the season no
            // start lies far enough ahead, and both must then say that nothing can be entered.
            var home = ClubSurvey.Read(game.Store, hub.clubItem, day, riders: 0, juniors: 0);
            var offered = calendar.FindAll(race => race.StartDate >= day + DaysToRequest
                && new EntryOutlook(hub, calendar, race) is { CanRequest: true, Refusal: null });

            // The day stands on both sides only so that a failure names it.
            Assert.Equal((day, offered.Count > 0), (day, home.CanStillEnter));
            Assert.Equal(
                offered.FindAll(race => race.StartDate == day + DaysToRequest).ConvertAll(race => race.Name),
                home.ClosingToday.ConvertAll(race => race.Name));
        }
    }

    [Fact]
    public void A_promoted_club_below_the_places_of_the_top_races_is_told_so_before_it_asks()
    {
        using var game = new TestGame().StartCareer(OfTheFirstDivision, prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE Team SET Level = 1 WHERE Player = 1")).HireVehicle();
        var race = Races(game).First(race => race.Category == RaceCategories.WC);
        // The club's place, 18, and the last one admitted, 16.
        var reason = Words.T("txtPlaceTooLow", 18, 16);

        game.Press("IndexCalendar");
        // The calendar must not open on a race that would refuse the club, though it can still be
        // pressed.
        Assert.NotEqual(race.Name, game.Read("RaceName"));
        Assert.StartsWith(reason, game.Press($"Race{race.RaceCode}").Picture("calendar-ranked-too-low").Read("Needs"));

        game.Press("IndexHome").Press("DayButton").Press("DayButton").Picture("day-entries-ranked-too-low");
        Assert.Equal(reason, game.Read($"Lack{race.RaceCode}"));
        Assert.DoesNotContain(race.Name, game.Press("Back").Read("Checklist"), StringComparison.Ordinal);
    }

    /// <summary>
    /// One stage of the five is simulated. After the fourth the race is still under way; a result
    /// for the fifth makes it ridden without a day having to pass.
    /// </summary>
    [Theory]
    [InlineData(4, "Under way")]
    [InlineData(5, "Ridden")]
    public void A_race_is_ridden_as_soon_as_its_last_stage_has_a_result(int stage, string state)
    {
        using var game = new TestGame().StartCareer();
        var race = Races(game).First(race => race.Stages == 5);
        game.OpenPreparation(race.RaceCode, stage).SimulateStage();

        game.Press("IndexCalendar").Press($"Race{race.RaceCode}").Picture("calendar-ridden");

        Assert.Equal((state, $"{race.Name} · {state}"), (game.Read("EntryState"), game.Find($"Race{race.RaceCode}").Tooltip));
    }

    [Fact]
    public void A_request_that_cannot_be_stored_is_reported_and_can_be_made_again()
    {
        using var game = new TestGame().StartCareer().Press("IndexCalendar").ExpectErrors("Error al solicitar la carrera: ");
        // ABORT undoes the update, so the race remains open and the button must still be there
        // after the press.
        game.Store.EjecutarNonQuery(game.Store.Db, "CREATE TRIGGER Mishap BEFORE UPDATE ON Races BEGIN SELECT raise(ABORT, 'mishap'); END");

        Assert.True(game.Press("RequestEntry").Has("RequestEntry"));
        Assert.Single(game.Log.Errors);
        Assert.True(game.Shows(Words.Explain(new InvalidOperationException())));
    }

    [Fact]
    public void A_race_is_leafed_through_from_its_first_stage_to_its_last()
    {
        using var game = new TestGame().StartCareer().Press("IndexCalendar");
        var race = Races(game).First(race => race.Stages == 5);
        // Four steps back are enough from any of five stages; the fifth shows that the first stage
        // is a stop and not a way round to the last.
        game.Press($"Race{race.RaceCode}").Key(Key.Left).Key(Key.Left).Key(Key.Left).Key(Key.Left).Key(Key.Left);
        Assert.Equal($"Stage 1 of 5 · Day {race.StartDate}", game.Read("StageHead"));

        Assert.StartsWith("Stage 3 of 5", game.DoublePress("NextStage").Read("StageHead"));
        // From stage 3 two steps reach stage 5, and the third must change nothing.
        game.Key(Key.Right).Key(Key.Right).Key(Key.Right);

        Assert.Equal($"Stage 5 of 5 · Day {race.EndDate}", game.Read("StageHead"));
        Assert.True(game.Shows(game.Store.GetStageSpecialPoints(game.Store.Db, race.RaceCode, 5)[^1].Name));
    }

    [Fact]
    public void Riders_and_vehicles_promised_to_another_race_are_not_counted_as_free()
    {
        using var game = new TestGame().StartCareer(prepare: store => store.CerrarTratoTransporte(store.Db, 1, 1));
        var (hub, races) = (game.Find<ManagerControl>(), Races(game));
        // The second race starts while the first is still being ridden, so the two compete for the
        // same riders and vehicles.
        var (first, second) = (from one in races
                               from other in races
                               where (one.Category, other.Category) == (RaceCategories.HC, RaceCategories.CC)
                               where one.StartDate < other.StartDate && other.StartDate <= one.EndDate
                               select (one, other)).First();
        var outlook = new EntryOutlook(hub, races, second);
        Assert.Equal((1, hub.squadList.Count), (outlook.FreeVehicles, outlook.FreeRiders));

        // Changes only the object in the list that the outlook holds, not the store. The figures
        // must therefore be worked out on each reading: the one vehicle and 8 riders are now
        // taken.
        first.Estado = EntryStates.Requested;

        Assert.Equal((0, hub.squadList.Count - 8), (outlook.FreeVehicles, outlook.FreeRiders));
    }

    [Theory, InlineData("EN"), InlineData("ES"), InlineData("JP")]
    public void Nothing_is_cut_in_the_middle_of_a_season(string language)
    {
        using var game = new TestGame(language).StartCareer().SignMaterial();
        // Fills the calendar with different states around day 34: even-numbered races of category
        // 2 run up to day 34, are accepted from 35 to 41 and requested from 42 on.
        game.Store.EjecutarNonQuery(game.Store.Db, """
            UPDATE Races SET Estado = CASE WHEN StartDate <= 34 THEN @Running WHEN StartDate < 42 THEN @Accepted ELSE @Requested END
            WHERE Category = 2 AND RaceCode % 2 = 0
            """, new { EntryStates.Running, EntryStates.Accepted, EntryStates.Requested });
        OpenOn(game, 34).Press($"Race{Races(game).Last(race => race.Category == RaceCategories.CC && race.Stages > 3).RaceCode}");

        Assert.Empty(game.Picture("calendar").CutTexts);
    }

    static List<FullRaceItem> Races(TestGame game) => game.Store.GetRaces(game.Store.Db);

    /// <summary>In the first division, as its first club.</summary>
    static void RankAt(SQLiteControl store, int place) => store.EjecutarNonQuery(
        store.Db, "UPDATE Team SET Points = iif(Player = 1, @points, -2 * TeamCode)", new { points = -2 * place - 1 });

    /// <summary>
    /// Jumps to a day without living through those before it, so it must itself close what would
    /// have closed: on day 34, open races that start by day 35. Races in other states keep them.
    /// The new start makes the hub read the changed day.
    /// </summary>
    static TestGame OpenOn(TestGame game, int day)
    {
        game.Store.EjecutarNonQuery(game.Store.Db, """
            UPDATE catalogue.GameData SET Day = @day, Status = @PassDay WHERE Code = @gameID;
            UPDATE Races SET Estado = @Closed WHERE Estado = @Open AND StartDate <= @day + 1
            """, new { day, DayState.PassDay, game.User.gameID, EntryStates.Open, EntryStates.Closed });
        return game.Start(SceneId.Hub).Press("IndexCalendar");
    }
}
