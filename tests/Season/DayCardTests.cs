/*
 * Plays the hub's day button and its cards through the running game, by clicks and keys, and
 * compares what is on screen with the stored clock. Careers start either from the three-race
 * calendar of DayStepTests or from an evening written straight into the database by SetEvening.
 * The tests follow the button through entries, results, preparation, withdrawal, debt, a full disk
 * and the change of season. Many steps also take a named picture, and some check that no text is
 * cut off in it.
 */
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public sealed class DayCardTests
{
    const string DayButton = "DayButton";

    /// <summary>
    /// Gives day and state, in that order, from the stored career and not from the screen.
    /// </summary>
    static int[] Clock(TestGame game) => game.Store.GetDay(game.User.gameID);

    static void SetEvening(SQLiteControl store, int day, string more = "") =>
        store.EjecutarNonQuery(store.Db, $"UPDATE catalogue.GameData SET Day = @day, Status = 6 WHERE Used = 1; {more}", new { day });

    /// <summary>Day 3, with the player's race next.</summary>
    static TestGame BeforeOwnRace(TestGame game)
    {
        // The game must not have been started yet, because the calendar has to be in place when
        // the career begins. The caller keeps ownership and disposes of it.
        game.StartCareer(prepare: store => DayStepTests.ThreeRacesFromDayThree(store, enter: true));
        // The presses match this calendar one by one: they lead through the first two days and the
        // result of the race that comes before the player's. A new dialog on the way would need a
        // press of its own here.
        return game.Press(DayButton).Press(DayButton).Press("Confirm").Press(DayButton).Press(DayButton).Press("okButton");
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void The_first_days_lead_through_entries_results_and_a_withdrawal(string language)
    {
        using var game = new TestGame(language).StartCareer(prepare: store => DayStepTests.ThreeRacesFromDayThree(store, enter: false));
        var race = game.Store.GetRaces(game.Store.Db).Single(race => race.Category == RaceCategories.HC).RaceCode;

        Assert.Empty(game.Picture("day-welcome").CutTexts);
        game.Key(Key.Enter).Picture("day-rest").Key(Key.Enter).Press($"Request{race}").Picture("day-entries");
        // Once the entry is asked for, its button is gone, so the same race cannot be requested
        // twice.
        Assert.False(game.Has($"Request{race}"));
        game.Key(Key.Enter).Key(Key.Enter).Picture("day-others-race");
        Assert.Empty(game.CutTexts);
        Assert.Equal([3, (int)DayState.FindCC], Clock(game));

        // The club has neither vehicle nor bikes at this point, so trying to start its own race
        // brings up the list of what is missing. Confirming there withdraws the club.
        game.Key(Key.Enter).Press("okButton").Picture("day-own-race").Key(Key.Enter).Picture("day-not-ready");
        Assert.Empty(game.CutTexts);
        game.Press("Confirm").Press("okButton").Key(Key.Enter).Press("okButton").Picture("day-evening");

        // The withdrawal must show in four places: the register, the clock, the hub's survey and
        // the calendar entry.
        Assert.False(game.Store.AmIRegistered(game.Store.Db, race));
        Assert.Equal([3, (int)DayState.PassDay], Clock(game));
        Assert.Empty(game.Find<ManagerControl>().Survey.OwnRaces);
        Assert.Equal(Words.T("txtWithoutYourTeam"), game.Press("IndexCalendar").Press($"Race{race}").Read("EntryState"));
    }

    [Fact]
    public void A_race_of_the_other_division_can_be_asked_for_against_a_warning_and_refuses()
    {
        using var game = new TestGame().StartCareer(prepare: store => DayStepTests.ThreeRacesFromDayThree(store, enter: false));
        var division = game.Find<ManagerControl>().clubItem.Category;
        // Single also checks the set-up: just one of the three categories may be closed to the
        // club's division.
        var race = game.Store.GetRaces(game.Store.Db).Single(race => !RaceCategories.Admits(race.Category, division)).RaceCode;

        Assert.Contains("division", game.Key(Key.Enter).Key(Key.Enter).Read($"Lack{race}"), StringComparison.OrdinalIgnoreCase);
        game.Press($"Request{race}").Press("Confirm");

        // The warning does not block the request. It is sent, and the refusal arrives as the
        // newest message.
        Assert.Equal("msgTRechazadoEnCarrera", game.Store.ObtenerMensajes(game.Store.Db)[0].Title);
    }

    [Fact]
    public void What_the_club_lacks_leads_to_its_screen_and_once_mended_to_the_preparation()
    {
        using var game = BeforeOwnRace(new());

        game.Press(DayButton).Press("MendTransport");
        Assert.Equal(Window.Transport, game.Find<ManagerControl>().currentWindow);
        // The needs are met directly in the store, not on the transport screen, so the next press
        // must read them afresh to reach the preparation.
        DayStepTests.Equip(game.Store);
        game.Key(Key.Escape).Press(DayButton);

        Assert.Equal(SceneId.PreRace, game.Scene);
        var launched = game.App.Kept<RunRace>()!;
        Assert.Equal((true, 1), (game.Store.AmIRegistered(game.Store.Db, launched.race), launched.stage));
    }

    [Fact]
    public void A_stage_can_be_handed_straight_to_the_race_screen_but_not_that_of_no_race()
    {
        // The call for race 0 is expected to log an error under this name, so the game is told
        // beforehand.
        using var game = BeforeOwnRace(new TestGame().ExpectErrors("StartSelectedRace"));
        var hub = game.Find<ManagerControl>();
        var race = Assert.IsType<DayStop.AtStage>(game.Find<DayCard>().Stop).Today.Race.RaceCode;

        hub.StartSelectedRace(0, 0);
        // After the refused call the hub is still showing and no race is kept for the next scene.
        Assert.Equal((SceneId.Hub, null), (game.Settle().Scene, game.App.Kept<RunRace>()));

        hub.StartSelectedRace(race, 1);
        Assert.Equal((SceneId.Race, race), (game.Wait(1).Scene, game.App.Kept<RunRace>()!.race));
    }

    [Fact]
    public void A_stage_left_half_way_shows_its_result_when_the_career_is_taken_up_again()
    {
        using var game = BeforeOwnRace(new());
        // Moves the stored state on without riding the stage, as if the game had been closed in
        // the middle of it. Taking up the career then decides the stage, and okButton closes its
        // result.
        game.Store.IncreaseStatus(game.User.gameID);

        game.Restart().ContinueCareer().Press("okButton");

        Assert.Equal([3, (int)DayState.FindWC], Clock(game));
    }

    [Fact]
    public void A_double_click_passes_one_day_and_draws_no_curtain()
    {
        using var game = new TestGame().StartCareer(prepare: store => SetEvening(store, 20, "DELETE FROM Races")).Wait(1);

        game.Click(game.Find(DayButton)).Wait(0.1f);
        Assert.False(game.App.Curtain.IsShut);
        // The second click comes a tenth of a second after the first. Day 21 instead of 22 shows
        // that it was not counted as another day.
        game.Click(game.Find(DayButton)).Settle();

        Assert.Equal(21, Clock(game)[0]);
    }

    [Theory]
    [InlineData(20, "Next day")]
    [InlineData(PasoDia.LastDay, "On to next season")]
    public void A_full_disk_is_explained_and_the_button_works_again(int day, string caption)
    {
        using var game = new TestGame().ExpectErrors("DiskFull").StartCareer(prepare: store => SetEvening(store, day, "DELETE FROM Races"));
        BrokenOffTests.FillDiskAtPayDay(game.Store);

        game.Press(DayButton).Picture($"day-full-disk-{day}");

        Assert.True(game.Shows("The disk is full"));
        // The failed night must leave the day as it was and the button with its usual caption,
        // ready for another try.
        Assert.Equal((day, caption), (Clock(game)[0], game.Read(DayButton)));
        BrokenOffTests.FreeDisk(game.Store);
        // The remainder covers both cases: 20 leads to 21, and the last day leads to day 1.
        Assert.Equal(day % PasoDia.LastDay + 1, Clock(game.Press(DayButton))[0]);
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void The_change_of_season_is_announced_before_its_work_begins(string language)
    {
        using var game = new TestGame(language).StartCareer(prepare: store => SetEvening(store, PasoDia.LastDay)).Wait(1);

        // The picture and the clock check follow the click at once, so they catch the announcement
        // while the old day is still stored. The work gets its time only with the later wait.
        game.Picture("day-season-over").Click(game.Find(DayButton)).Picture("day-season-changing");
        Assert.True(game.Has("SeasonChanging"));
        Assert.Equal(PasoDia.LastDay, Clock(game)[0]);

        game.Wait(1).Picture("day-new-season");
        Assert.Equal((2, 1), (game.Store.GetSeason(game.User.gameID), Clock(game)[0]));
    }

    [Fact]
    public void The_board_locks_the_button_and_says_why_at_every_press()
    {
        // Row 16 holds the debt and the days spent in the red. Eleven is the first count that
        // stops the clock, as ten are still allowed.
        const string Overdrawn = "UPDATE Finanzas SET Temporada = -84000, Semana = 11 WHERE Indice = 16";
        using var game = new TestGame().StartCareer(prepare: store => SetEvening(store, 20, Overdrawn));

        // Escape closes the explanation and the second press must bring it back, although the
        // button is locked.
        game.Press(DayButton).Picture("day-in-the-red").Key(Key.Escape).Press(DayButton);

        Assert.True(game.Has("NegativoBlockPanel") && game.Find<Button>(DayButton).IsLocked);
        Assert.Equal(20, Clock(game)[0]);
    }
}
