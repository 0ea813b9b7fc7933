/*
 * Drives the standings window, the race tables and the result panel through a running TestGame.
 * The result tests first write races into the game's own store with RunRace, then open a window
 * and compare what it shows with the stored text, parsed by ResultText, or with lines from
 * ResultTables. The two zone tests set the clubs' points through the prepare callback of
 * StartCareer instead. Data has to be in the store before a window opens, and Settle follows each
 * opening before anything is read.
 */
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public class StandingsScreenTests
{
    const int MyTeam = 8;

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Standings_and_results_can_be_read(string language)
    {
        using var game = new TestGame(language).StartCareer(MyTeam);
        game.Find<ManagerControl>().Open(Window.Standings);
        game.Settle().Picture("standings-empty");

        var tour = game.Store.GetRace(game.Store.Db, GrandTours.First);
        // Four one-day races give the tables something to rank; WC races are led by club 1 and the
        // others by club 20, so the points do not all go to the same club.
        foreach (var race in game.Store.GetRaces(game.Store.Db).Where(race => race.Stages == 1).Take(4))
            game.Store.RunRace(race, 1, firstClub: race.Category == RaceCategories.WC ? 1 : 20);
        game.Store.RunRace(tour, 5);
        game.Find<ManagerControl>().Open(Window.Standings);
        game.Settle().Picture("standings-clubs");
        game.Press(game.Find("Classes").Shown[1]).Picture("standings-riders");
        game.Press($"Race{tour.RaceCode}").Press("botonGeneral").Picture("standings-race");
        // Five stages have been run, so the next arrow leads to the sixth, which has no result
        // yet.
        game.Press("nextStageBtn").Picture("standings-race-to-come");

        ResultPanel.Open(tour.RaceCode, 5);
        game.Settle().Picture("result-panel");
        Assert.Empty(game.CutTexts);
    }

    [Fact]
    public void The_result_panel_shows_the_stored_stage_and_hands_back_once()
    {
        using var game = new TestGame().StartCareer(MyTeam);
        game.Store.RunRace(game.Store.GetRace(game.Store.Db, GrandTours.First), 2);
        // The last stored classification belongs to stage 2, the stage the panel is opened on
        // below.
        var stored = ResultText.Parse(game.Store.GetRaceClasification(game.Store.Db, GrandTours.First)[^1].Result);
        var closings = 0;

        ResultPanel.Open(GrandTours.First, 2, () => closings++);
        game.Settle();

        Assert.Equal(stored.Select(finisher => finisher.RiderCode), game.Find<ResultTabs>().Lines.Select(line => line.Rider.RiderCode));
        Assert.Contains(game.Store.GetOneRiderData(game.Store.Db, stored[0].RiderCode, false).Surname, game.Read("Podium1"));
        // Checked in both directions: a row has the selection colour exactly when its finisher
        // rode for the player's club.
        Assert.All(stored, finisher =>
            Assert.Equal(finisher.TeamCode == MyTeam, game.Find($"Result{finisher.RiderCode}").Ground == Colours.Select));
        // Two closing keys are sent in a row; the callback must still be counted once, and no
        // panel may remain.
        game.Key(Key.Enter).Key(Key.Escape).Settle();
        Assert.Equal(1, closings);
        Assert.Empty(game.All<ResultPanel>());
    }

    [Fact]
    public void The_club_that_won_the_tour_reads_so_beside_its_best_of_the_last_stage()
    {
        using var game = new TestGame().StartCareer(MyTeam);
        var (store, db) = (game.Store, game.Store.Db);
        // The race needs several stages, so that Stage and General are different tables, and a
        // flat last stage.
        var tour = store.GetRaces(db).First(race => race.Stages > 1 && race.StageType(race.Stages) == StageTypes.Flat);
        store.RunRace(tour, tour.Stages);
        var tables = ResultTables.CargarClasificacionCarrera(store, tour.RaceCode);
        var winner = tables.RellenarDatos(ResultTable.General, tour.Stages)[0].Rider;
        // Taking the first line of the winner's club gives its best of the day, who may be another
        // rider than the tour winner.
        var today = tables.RellenarDatos(ResultTable.Stage, tour.Stages).First(line => line.Rider.TeamCode == winner.TeamCode);
        // The player is moved to the winning club only after the race, which makes the winner
        // "ours" whoever it turned out to be.
        store.SeleccionarEquipo(db, winner.TeamCode);

        ResultPanel.Open(tour.RaceCode, tour.Stages);
        game.Settle().Picture("result-panel-tour-won");

        var (best, stage) = ($"{winner.RiderName} 1", $"{today.Rider.RiderName} {today.Place}");
        // The panel opens on the stage table, so the stage placing comes first and General second;
        // pressing botonGeneral swaps the two.
        Assert.Equal($"Our best placing {stage} General {best}", game.Read("OurBest"));
        Assert.Equal($"Our best placing {best} Stage {stage}", game.Press("botonGeneral").Read("OurBest"));
    }

    /// <summary>
    /// Gaps are seconds behind the winner. In the first case 343 is 5 minutes 43, and the third
    /// rider shows it too, although he finished level with the second; "same time" is kept for a
    /// gap of zero to the winner.
    /// </summary>
    [Theory]
    [InlineData("0 343 343", "1h 00'' | +5' 43'' | +5' 43''")]
    [InlineData("0 0 9", "1h 00'' | same time | +09''")]
    [InlineData("0 0 0", "1h 00'' | same time | same time")]
    public void On_the_podium_everybodys_gap_is_that_to_the_winner(string gaps, string podium)
    {
        using var game = new TestGame().StartCareer(MyTeam);
        var (store, db) = (game.Store, game.Store.Db);
        store.RunRace(store.GetRace(db, GrandTours.First), 1);
        // Zip stops at the shorter sequence, so only the first three finishers are kept, with 3600
        // seconds plus their gap: 3600, 3609 and so on.
        var finishers = ResultText.Parse(store.GetRaceClasification(db, GrandTours.First)[0].Result)
            .Zip(gaps.Split(' '), (finisher, gap) => finisher with { Seconds = 3600 + int.Parse(gap) });
        // The update has no WHERE clause; that is enough here because a single stage has been run
        // in this store.
        store.EjecutarNonQuery(db, "UPDATE RaceStageResults SET Result = @result", new { result = ResultText.Write(finishers) });

        ResultPanel.Open(GrandTours.First, 1);
        game.Settle().Picture("result-panel-gaps");

        // The text behind the last " 1 ", " 2 " or " 3 " is the time, which cuts off the club and
        // name before the place number.
        var steps = Enumerable.Range(1, 3).Select(place => game.Read($"Podium{place}").Split($" {place} ")[^1]);
        Assert.Equal(podium, string.Join(" | ", steps));
    }

    [Fact]
    public void Riders_who_have_left_since_are_shown_with_the_club_they_rode_for()
    {
        using var game = new TestGame().StartCareer(MyTeam);
        var (store, db) = (game.Store, game.Store.Db);
        store.RunRace(store.GetRace(db, GrandTours.First), 1);
        var stored = ResultText.Parse(store.GetRaceClasification(db, GrandTours.First)[0].Result);
        var (first, second) = (stored[0], stored[1]);
        // The winner is dismissed and the second is moved to the player's club, so both now differ
        // from the club written in the stored result.
        store.Despedir(db, first.RiderCode);
        store.EjecutarNonQuery(db, "UPDATE Rider SET TeamCode = @MyTeam WHERE RiderCode = @RiderCode", new { MyTeam, second.RiderCode });

        ResultPanel.Open(GrandTours.First, 1);
        game.Settle().Picture("result-panel-riders-left");

        // The club must come from the stored result and not from the rider's present row, or the
        // second would be listed under MyTeam.
        Assert.Equal(
            stored.Select(finisher => (finisher.RiderCode, finisher.TeamCode)),
            game.Find<ResultTabs>().Lines.Select(line => (line.Rider.RiderCode, line.Rider.TeamCode)));
        Assert.Contains($" {store.GetClubData(db, first.TeamCode).Abb} 1 ", game.Read("Podium1"));
        Assert.Contains($" {store.GetClubData(db, second.TeamCode).Abb} 2 ", game.Read("Podium2"));
    }

    [Fact]
    public void The_arrows_keep_the_table_and_stop_at_the_first_stage()
    {
        using var game = new TestGame().StartCareer(MyTeam);
        game.Store.RunRace(game.Store.GetRace(game.Store.Db, GrandTours.First), 2);
        RaceClasification.Open(game.Find<ManagerControl>(), GrandTours.First, 2);

        // The mountain table is chosen on stage 2 before stepping back, so the assertion can tell
        // a kept table from one reset by the arrow.
        var tabs = game.Settle().Press("botonMontana").Press("prevStageBtn").Find<ResultTabs>();

        Assert.Equal((ResultTable.Mountain, 1), (tabs.Table, tabs.Stage));
        Assert.True(game.Shows("Stage 1 of 12"));
        Assert.False(game.Find("prevStageBtn").Enabled);
    }

    [Fact]
    public void While_clubs_are_level_the_zones_are_the_tables_own_ends()
    {
        // The SQL condition yields 1 for clubs 1 and 40 and 0 for the rest, leaving nearly
        // everybody level.
        using var game = new TestGame().StartCareer(MyTeam, prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE Team SET Points = TeamCode IN (1, 40)"));
        game.Find<ManagerControl>().Open(Window.Standings);

        string Marked(int division)
        {
            // Divisions count from 1 but the buttons from 0, hence the subtraction.
            game.Settle().Press(game.Find("Divisions").Shown[division - 1]).Picture("standings-level");
            return string.Join(' ', game.Find<Table<SQLiteControl.ClasificationItem>>().Ordered.Select(line =>
                game.Has($"Club{line.TeamCode}/Promoted") ? '+' : game.Has($"Club{line.TeamCode}/Relegated") ? '-' : '.'));
        }

        // With level points the marks must follow the order of the rows: the last four of the
        // first division go down and the first four of the second go up.
        Assert.Equal((". . . . . . . . . . . . . . - - - -", "+ + + + . . . . . . . . . . . . . . . . . ."), (Marked(1), Marked(2)));
    }

    [Fact]
    public void The_zones_mark_the_clubs_that_would_change_division_and_a_row_opens_its_club()
    {
        // Points fall as the code rises, so club 1 has 99 and club 40 has 60, and clubs rank by
        // code. With 18 clubs in the first division, codes 15 to 18 are its last four and 19 to 22
        // the top four of the second.
        using var game = new TestGame().StartCareer(MyTeam, prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE Team SET Points = 100 - TeamCode, Category = iif(TeamCode <= 18, 1, 2)"));
        var hub = game.Find<ManagerControl>().With(hub => hub.Open(Window.Standings));
        int[] Marked(string zone) => [.. Enumerable.Range(1, 40).Where(club => game.Has($"Club{club}/{zone}"))];

        game.Settle();
        // Both zones are looked up before a division is pressed, so the opening view has to hold
        // rows of both.
        Assert.Equal([15, 16, 17, 18], Marked("Relegated"));
        Assert.Equal([19, 20, 21, 22], Marked("Promoted"));
        // The player's own row does not react, while Club19 below opens the club window.
        Assert.False(game.Find($"Club{MyTeam}").IsInteractive);

        game.Press(game.Find("Divisions").Shown[1]);
        Assert.False(game.Has("Club1"));
        game.Press("Club19");
        Assert.Equal(Window.Club, hub.currentWindow);
    }
}
