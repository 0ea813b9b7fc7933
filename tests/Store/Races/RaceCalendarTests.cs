/*
 * Checks what the store reads from the race calendar: which races take entries, what an entry
 * state means, and the road of a stage. The fixture has emptied the calendar, so the races a test
 * adds are the only ones. The last test covers the point types by which those roads are marked.
 */
namespace Musette.Tests.Store;

public sealed class RaceCalendarTests : RaceFixture
{
    [Fact]
    public void Entries_close_two_days_before_the_start_for_one_race_of_each_category()
    {
        AddRace(1, RaceCategories.CC, start: 12);
        AddRace(2, RaceCategories.HC, start: 12);
        AddRace(3, RaceCategories.HC, start: 12);
        AddRace(4, RaceCategories.WC, start: 11);

        // On day 10 only races starting on day 12 count, which rules out race 4. Races 2 and 3
        // share a category, and the higher code stands for both.
        Assert.Equal([3, 1], Store.obtenerCarrerasParaInscribir(Db, 10).Select(race => race.RaceCode));
    }

    [Theory]
    [InlineData(EntryStates.Open, false, false)]
    [InlineData(EntryStates.Requested, true, false)]
    [InlineData(EntryStates.Accepted, true, true)]
    [InlineData(EntryStates.Closed, false, false)]
    [InlineData(EntryStates.Passed, false, false)]
    [InlineData(EntryStates.Running, true, true)]
    public void The_entry_state_tells_a_request_from_a_place(int state, bool asked, bool holds)
    {
        AddRace(1, stages: 5);
        Test.Run("UPDATE Races SET Estado = @state", new { state });

        Assert.Equal((asked, holds), (Store.EstoyInscrito(Db, 1), Store.Inscrito(Db, 1)));
        // Five stages from day 11 end on day 15; the days tried reach two beyond either end, and
        // only a running race shows up.
        Assert.Equal(state == EntryStates.Running ? Numbers("11-15") : [],
            Numbers("9-17").Where(day => Store.ObtenerCarrerasInscritasEnProgreso(Db, day).Count > 0));
    }

    [Fact]
    public void A_race_that_is_not_in_the_calendar_reads_as_empty_and_cannot_be_requested()
    {
        Assert.Equal((0, "", 0), (Store.GetRace(Db, 900).RaceCode, Store.GetRaceName(Db, 900), Store.NumeroEtapas(Db, 900)));
        Assert.Empty(Store.GetStageProfile(Db, 900, 1));
        Assert.Equal(CircuitRaceNotFound, Store.CircuitData(Db, 900, 1));
        // Reading an unknown race gives empty values, but requesting one throws, so a request
        // can't be lost unnoticed.
        Assert.Throws<KeyNotFoundException>(() => Store.solicitarCarrera(Db, 900));
    }

    [Fact]
    public void A_stage_is_read_from_its_races_road()
    {
        AddRace(900, stages: 3);
        // A race's road has a table of its own, X900 here, which must be created before it is
        // filled. The row of stage 1 must not turn up in what is read for stage 2.
        Test.Run(Schema.Profile(900) + """
            INSERT INTO X900 (Stage, Km, Height, Type, Name, Slope) VALUES
                (1, 0, 5, 1, 'Elsewhere', 0), (2, 0, 120, 1, 'Start', 2.9), (2, 0.5, 90, -1, '', -0.4), (2, 1, 160, 25, 'Top', -2)
            """);

        // Slopes are rounded down, not towards zero: 2.9 gives 2 and -0.4 gives -1.
        Assert.Equal([2, -1, -2], Store.GetStageProfile(Db, 900, 2).Select(point => point.Slope));
        Assert.Equal([(0f, 1, "Start"), (1f, 25, "Top")], Store.GetStageSpecialPoints(Db, 900, 2).Select(p => (p.Km, p.Type, p.Name)));
        Assert.Equivalent(new StageBasicItem { MinHeight = 90, MaxHeight = 160, Length = 1 }, Store.GetStageBasicData(Db, 900, 2));
        Assert.Equivalent(new StageBasicItem(), Store.GetStageBasicData(Db, 900, 3));
        // Stage 3 has no points but lies within the race's three stages, so it is found; 0 and 4
        // lie outside.
        Assert.Equal([CircuitStageNotFound, "Race 900 (3)", CircuitStageNotFound],
            Numbers("0 3 4").Select(s => Store.CircuitData(Db, 900, s)));
    }

    [Fact]
    public void Point_types_fall_into_finishes_and_climbs()
    {
        var types = Enumerable.Range(-1, 30).ToList();

        Assert.Equal(Numbers("2 21-28"), types.Where(PointTypes.IsFinish));
        Assert.Equal(Numbers("4-8"), types.Where(PointTypes.IsClimb));
        // A climb's category is its type less 3, a climbing finish's its type less 23, and 0 means
        // no climb: 7 gives 4, 24 gives 1, 23 gives 0.
        Assert.Equal([0, 1, 4, 5, 0, 0, 1, 5], Numbers("3 4 7 8 9 23 24 28").Select(PointTypes.ClimbCategory));
        Assert.Equal(4, PointTypes.ClimbCategory(PointTypes.Summit4));
    }
}
