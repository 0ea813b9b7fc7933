/*
 * Checks the result tables of a tour: order, times shown, and who wears which jersey. The first
 * tests build riders by hand with Rider and Entry, so times and points can be added up on paper.
 * The last two ride tours in a TestStore and compare the tables with what the rest of the game
 * holds, the prizes and the jerseys at the start. Both sides must break ties alike, so those tours
 * are chosen to finish close.
 */
using Musette.Game.Look;
using Musette.Game.Race;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public class ResultTablesTests
{
    // Rider 4 gives up after the first stage; riders 1 and 2 are level on time.
    static ResultTables TwoStagesOf(int stages) => new(new() { Stages = stages },
    [
        Rider(1, age: 25, (1, 3600, 0, 30), (3, 1065, 2, 0)),
        Rider(2, age: 30, (2, 3600, 2, 25), (2, 1065, 0, 25)),
        Rider(3, age: 23, (4, 3700, 0, 0), (1, 1000, 0, 30)),
        Rider(4, age: 20, (3, 3610, 9, 0)),
    ]);

    /// <summary>
    /// A gap is measured from the winner, and "-" means the same time as the rider above: in stage
    /// 2, rider 3 has 1000 seconds, 16' 40'', and riders 2 and 1 both have 1065. The general table
    /// holds the totals whatever stage is asked for, 3600 + 1065 = 4665 or 1h 17' 45'', and leaves
    /// out rider 4. Mountain and points show full times instead of gaps. At 25, rider 1 is no
    /// longer young. Stage 3 is not ridden yet, so it has no lines.
    /// </summary>
    [Theory]
    [InlineData(ResultTable.Stage, 1, "1 1h 00''|2 -|4 +10''|3 +1' 40''")]
    [InlineData(ResultTable.Stage, 2, "3 16' 40''|2 +1' 05''|1 -")]
    [InlineData(ResultTable.General, 1, "1 1h 17' 45''|2 -|3 +35''")]
    [InlineData(ResultTable.General, 2, "1 1h 17' 45''|2 -|3 +35''")]
    [InlineData(ResultTable.Young, 2, "3 1h 18' 20''")]
    [InlineData(ResultTable.Mountain, 2, "2 1h 17' 45''|1 1h 17' 45''|3 1h 18' 20''")]
    [InlineData(ResultTable.Points, 2, "2 1h 17' 45''|1 1h 17' 45''|3 1h 18' 20''")]
    [InlineData(ResultTable.General, 3, "")]
    public void Tables_have_their_order_and_times(ResultTable table, int stage, string rows) => Assert.Equal(rows,
        string.Join('|', TwoStagesOf(5).RellenarDatos(table, stage).Select(line => $"{line.Rider.RiderCode} {line.Time}")));

    /// <summary>
    /// The lines follow stage 2, riders 3, 2 and 1, but the jerseys follow the totals: rider 3 is
    /// the only young one, rider 2 leads on points with 25 + 25 = 50 and on the mountain, and rider
    /// 1 leads overall.
    /// </summary>
    [Fact]
    public void Every_table_shows_who_leads_what() => Assert.Equal(
        [[Jersey.Young], [Jersey.Mountain, Jersey.Points], [Jersey.Leader]],
        TwoStagesOf(5).RellenarDatos(ResultTable.Stage, 2).Select(line => line.Jerseys.ToArray()));

    [Fact]
    public void The_first_of_a_table_wears_its_jersey_even_without_points_but_the_white_one_needs_a_young_rider() => Assert.Equal(
        [Jersey.Leader, Jersey.Mountain, Jersey.Points],
        new ResultTables(new() { Stages = 5 }, [Rider(1, age: 30, (1, 900, 0, 0))]).RellenarDatos(ResultTable.General, 1)[0].Jerseys);

    [Theory]
    [InlineData(ResultTable.Mountain)]
    [InlineData(ResultTable.Points)]
    public void Level_on_points_and_places_the_faster_rider_wins_the_jersey_not_the_younger(ResultTable table)
    {
        // Both riders have 5 + 3 = 8 on the mountain and 30 + 25 = 55 points. The third stage adds
        // none but separates the times, 2760 seconds against 2700. Rider 1 is younger and comes
        // first in the list, so neither of these may decide.
        var tables = new ResultTables(new() { Stages = 3 },
        [
            Rider(1, age: 22, (1, 900, 5, 30), (2, 900, 3, 25), (2, 960, 0, 0)),
            Rider(2, age: 30, (2, 900, 3, 25), (1, 900, 5, 30), (1, 900, 0, 0)),
        ]);

        Assert.Equal(2, tables.RellenarDatos(table, 3)[0].Rider.RiderCode);
    }

    [Fact]
    public void The_final_tables_crown_the_riders_who_got_the_prizes()
    {
        using var world = new TestStore();
        var store = world.Store;
        foreach (var tour in CloseTours(store))
        {
            // The wins of the tour before are wiped, so that a count of 1 points to the winner of
            // this tour alone.
            store.ReiniciarClasificaciones(world.Db);
            store.RunRace(tour, tour.Stages);
            var tables = ResultTables.CargarClasificacionCarrera(store, tour.RaceCode);
            int First(ResultTable table) => tables.RellenarDatos(table, tour.Stages)[0].Rider.RiderCode;

            Assert.Equal(world.Number("SELECT RiderCode FROM Rider WHERE RaceWins = 1"), First(ResultTable.General));
            // Not every tour gives these prizes; without one there is no winner in the database to
            // compare with.
            if (tour.Mountain == 1)
                Assert.Equal(world.Number("SELECT RiderCode FROM Rider WHERE MountainWins = 1"), First(ResultTable.Mountain));
            if (tour.Young == 1)
                Assert.Equal(world.Number("SELECT RiderCode FROM Rider WHERE YoungWins = 1"), First(ResultTable.Young));
        }
    }

    [Fact]
    public void Whatever_stage_is_shown_a_running_tour_has_the_leaders_who_start_the_next_one_in_their_jerseys()
    {
        using var world = new TestStore();
        var store = world.Store;
        foreach (var tour in CloseTours(store))
        {
            // The last stage is left out so that the tour is still running and its standings can
            // be loaded for a next start.
            store.RunRace(tour, tour.Stages - 1);
            var standings = StageField.Load(store, gameID: 1, myTeam: 0, tour.RaceCode, tour.Stages).Standings;
            // The order must match the values of Jersey, because the two lists are compared
            // position by position below.
            Func<ClasItem, bool>[] jerseys = [line => line.isLead, line => line.isMount, line => line.isPoints, line => line.isYoung];
            // Single also demands that exactly one rider starts in each jersey.
            var starting = jerseys.Select(jersey => standings.globalClas.Single(jersey).riderCode);
            var tables = ResultTables.CargarClasificacionCarrera(store, tour.RaceCode);

            // The stage asked for changes, but the expected leaders do not: they come from the
            // totals so far.
            for (var stage = 1; stage < tour.Stages; stage++)
            {
                var lines = tables.RellenarDatos(ResultTable.General, stage);
                Assert.Equal(starting, Enum.GetValues<Jersey>().Select(
                    jersey => lines.Single(line => line.Jerseys.Contains(jersey)).Rider.RiderCode));
            }
        }
    }

    // Without a time trial, the first of a tour are often level on time.
    static IEnumerable<FullRaceItem> CloseTours(SQLiteControl store) =>
        store.GetRaces(store.Db).Where(race => race.Stages > 1 && !race.StageProfiles.Contains('5')).Take(6);

    /// <summary>
    /// The first entry holds the totals and the stages follow it, so stage n stands at index n.
    /// Rider 1 of the two-stage tour starts with 4665 seconds, 2 for the mountain and 30 points. At
    /// least one stage is needed, since the totals borrow the place of the first.
    /// </summary>
    static CiclistaResult Rider(int code, int age, params (int Place, int Seconds, int Mountain, int Points)[] stages) => new()
    {
        RiderCode = code,
        RiderName = $"R. {code}",
        Age = age,
        Resultados =
        [
            Entry(1, (stages[0].Place, stages.Sum(one => one.Seconds), stages.Sum(one => one.Mountain), stages.Sum(one => one.Points))),
            .. stages.Select((stage, before) => Entry(before + 1, stage)),
        ],
    };

    static EtapaItem Entry(int stage, (int Place, int Seconds, int Mountain, int Points) did) =>
        new() { etapa = stage, puntometro = did.Place, tiempo = did.Seconds, PuntosMontana = did.Mountain, PuntosRegularidad = did.Points };
}
