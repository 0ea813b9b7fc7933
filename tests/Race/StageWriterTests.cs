/*
 * Checks what a finished stage leaves in the database: points, wins, jerseys, condition and
 * standings. xUnit builds the class anew for each test, so each starts from its own two-club race.
 * A test shapes the race row with SetRace, then Write loads the field, makes a finishing list and
 * hands it to StageWriter, and Column or a reloaded field shows the outcome. SetRace has to come
 * before Write, because the field is read from the database at that moment.
 */
using Musette.Game.Race;
using Musette.Game.Season;

namespace Musette.Tests.Race;

public sealed class StageWriterTests : IDisposable
{
    readonly PreparedRace prepared = new(clubs: 2);
    readonly List<int> codes;

    /// <summary>
    /// The loaded order fixes who rider 0, 1, 2 and so on are. Column reads back in this order, so
    /// an index means the same rider even after a test has re-sorted its finishing list.
    /// </summary>
    public StageWriterTests() => codes = prepared.Load().riderList.ConvertAll(rider => rider.RiderCode);

    TestStore World => prepared.World;

    public void Dispose() => prepared.Dispose();

    [Fact]
    public void AOneDayRaceGivesItsPlacesAndBothJerseys()
    {
        SetRace(stages: 1, RaceCategories.WC);
        // Neither prize goes to the winner, so the jersey wins can be told apart from the race
        // win.
        Write(1, riders => (riders[9].MountainPoints, riders[1].Points) = (5, 30));

        // Places eight and nine bring nothing, so the tenth rider's 3 comes from his mountain
        // prize; the same 3 on top of 30 for second place makes 33.
        Assert.Equal([40, 33, 25, 20, 15, 10, 5, 0, 0, 3], Column("Points")[..10]);
        Assert.Equal((1, 1, 1, 1), (Column("RaceWins")[0], Column("StageWins")[0], Column("PointWins")[1], Column("MountainWins")[9]));
        Assert.All(Column("Races").Concat(Column("Stages")), count => Assert.Equal(1, count));
    }

    [Theory]
    [InlineData(1, RaceCategories.WC)]
    [InlineData(5, RaceCategories.WC)]
    [InlineData(5, RaceCategories.HC)]
    [InlineData(5, RaceCategories.CC)]
    [InlineData(GrandTours.Stages, RaceCategories.WC)]
    public void EveryPlaceIsWorthMoreThanTheNext(int stages, int category)
    {
        var places = RaceTables.Ranking(new() { Stages = stages, Category = category }).Final;
        // Distinct drops equal values and the sort puts the rest in falling order, so only a
        // strictly falling table equals the outcome: 30, 20, 20 would shrink to 30, 20 and fail.
        Assert.Equal(places.Distinct().OrderDescending(), places);
    }

    /// <summary>
    /// Rider 0 keeps his 3600 seconds. Rider 1 wins the tie only with mountain points that count
    /// and an equal time; one second more, or a race without a mountain prize, gives it to rider 0.
    /// </summary>
    [Theory]
    [InlineData(1, 3600, 1)]
    [InlineData(0, 3600, 0)]
    [InlineData(1, 3601, 0)]
    public void OfTwoWithEqualPointsAndTimeTheBetterClimberHasThePrizeAndHeadsTheTable(int hasMountain, int secondsTime, int winner)
    {
        SetRace(stages: 1, RaceCategories.WC);
        // Must follow SetRace, which sets Mountain to 1.
        World.Run("UPDATE Races SET Mountain = @hasMountain", new { hasMountain });
        Write(1, riders =>
        {
            riders[0].Points = riders[1].Points = 42;
            riders[1].MountainPoints = 2;
            riders[1].TotalTime = secondsTime;
        });

        Assert.Equal(winner, Column("PointWins").IndexOf(1));
        // The table shown to the player has to break the tie the same way as the stored prize.
        var table = ResultTables.CargarClasificacionCarrera(prepared.Store, prepared.RaceCode).RellenarDatos(ResultTable.Points, 1);
        Assert.Equal(codes[winner], table[0].Rider.RiderCode);
    }

    [Fact]
    public void TheLastStageSettlesAStageRaceAmongThoseWhoRodeItAll()
    {
        SetRace(stages: 2, RaceCategories.HC);
        // Riders 5 and 6 are the young ones; the better placed of them should take the prize.
        World.Run("UPDATE Rider SET Age = CASE WHEN RiderCode IN @young THEN 23 ELSE 24 END", new { young = codes[5..7] });
        Write(1, riders => riders[7].MountainPoints = 4);
        Assert.Equal([10, 5, 0], Column("Points")[..3]);

        // The leader goes home, and the third of yesterday wins by enough to take the race.
        Write(2, riders =>
        {
            (riders[2].TotalTime, riders[8].Points) = (3000, 9);
            // The places follow the order of the list, so after the new time rider 2 has to be
            // moved to the front by hand.
            riders.Sort((one, other) => one.TotalTime - other.TotalTime);
            riders.RemoveAll(rider => rider.RiderCode == codes[0]);
        });

        // Rider 0 keeps the 10 of his stage win but has no final place. Rider 1 has two second
        // places and the 20 for second overall, rider 2 a stage win and the race. Riders 7 and 8
        // get 10 each for the mountain and points prizes.
        Assert.Equal([10, 5 + 5 + 20, 10 + 30, 15, 10, 5, 0, 10, 10, 0], Column("Points")[..10]);
        Assert.Equal((2, 5), (Column("RaceWins").IndexOf(1), Column("YoungWins").IndexOf(1)));
        Assert.Equal(1, Column("YoungWins").Sum());
    }

    [Fact]
    public void StandingsAddUpAndHandOutTheJerseys()
    {
        SetRace(stages: 3, RaceCategories.HC);
        World.Run("UPDATE Rider SET Age = CASE RiderCode WHEN @young THEN 23 ELSE 24 END", new { young = codes[4] });
        Write(1, riders => (riders[3].Points, riders[2].MountainPoints) = (20, 6));
        Write(2, riders =>
        {
            (riders[0].TotalTime, riders[1].TotalTime, riders[3].Points) = (3610, 3600, 5);
            // The second stage now ends 2, 1, 0, so each of the three has places adding up to 4
            // and they tie on pointMeter. Riders 0 and 1 also tie on time, 3600 + 3610 against
            // 3610 + 3600, and rider 0 stays ahead.
            riders.Reverse(0, 3);
        });

        var standings = Field(3).Standings;
        Assert.Equal(
            [(7210, 2, 1), (7210, 2, 2), (7240, 2, 3)], standings.globalClas[..3].Select(line => (line.time, line.pointMeter, line.pos)));
        Assert.Equal(25, standings.Of(codes[3])!.points);
        Func<ClasItem, bool>[] jerseys = [line => line.isLead, line => line.isMount, line => line.isPoints, line => line.isYoung];
        // Single fails if a jersey has no wearer or more than one. The expected wearers are riders
        // 0, 2, 3 and 4, in the order of the list above.
        Assert.Equal([codes[0], .. codes[2..5]], jerseys.Select(jersey => standings.globalClas.Single(jersey).riderCode));
    }

    /// <summary>
    /// Halves go to the even number, so 72.5 becomes 72 but 73.5 becomes 74, and a value below zero
    /// is stored as 0.
    /// </summary>
    [Theory]
    [InlineData(72.5f, 72)]
    [InlineData(73.5f, 74)]
    [InlineData(-8, 0)]
    public void OnlyThePlayersRidersKeepTheirCondition(float ridden, int stored)
    {
        Write(1, riders => riders.ForEach(rider => rider.Condition = ridden));
        Assert.All(prepared.Load().riderList,
            rider => Assert.Equal(rider.TeamCode == PreparedRace.MyTeam ? stored : 100, rider.Status.Condition));
    }

    [Fact]
    public void AStageIsStoredWholeOrNotAtAllAndOnlyOnce()
    {
        SetRace(stages: 1, RaceCategories.CC);
        // Makes the write fail at the riders' condition, so that anything stored before that point
        // has to be rolled back.
        World.Run("CREATE TRIGGER Mishap BEFORE UPDATE OF Condition ON Rider BEGIN SELECT RAISE(ABORT, 'no'); END");
        var cash = World.Number("SELECT sum(Temporada) FROM Finanzas");
        Assert.ThrowsAny<Exception>(() => Write(1));
        Assert.Equal(
            (0, cash), (World.Number("SELECT count(*) FROM RaceStageResults"), World.Number("SELECT sum(Temporada) FROM Finanzas")));

        World.Run("DROP TRIGGER Mishap");
        Assert.True(Write(1));
        // The second call reports false and must add nothing: the win count below stays at 1.
        Assert.False(Write(1));
        Assert.Equal((1, 1), (World.Number("SELECT count(*) FROM RaceStageResults"), Column("RaceWins")[0]));
    }

    /// <summary>
    /// All three prizes are on offer, and the profile text has a character for each of the up to
    /// three stages used here.
    /// </summary>
    void SetRace(int stages, int category) => World.Run("""
        UPDATE Races SET Stages = @stages, Category = @category, StageProfiles = '444', Points = 1, Mountain = 1, Young = 1
        WHERE RaceCode = @RaceCode
        """, new { stages, category, prepared.RaceCode });

    StageField Field(int stage) => StageField.Load(prepared.Store, PreparedRace.GameID, PreparedRace.MyTeam, prepared.RaceCode, stage);

    /// <summary>The riders finish in the order of <see cref="codes"/>, ten seconds apart, unless told otherwise.</summary>
    bool Write(int stage, Action<List<StageRider>>? change = null)
    {
        var field = Field(stage);
        var riders = field.riderList
            .Select((rider, i) => new StageRider(field, rider, Simulation.Watched, new(1)) { TotalTime = 3600 + 10 * i })
            .ToList();
        // Runs after the default times are set, so a test can override them. Nothing is sorted
        // afterwards.
        change?.Invoke(riders);
        return new StageWriter(prepared.Store, field).Write(riders);
    }

    /// <summary>
    /// The column name is put into the SQL text because a parameter can only carry a value.
    /// </summary>
    List<int> Column(string column) =>
        codes.ConvertAll(code => World.Number($"SELECT {column} FROM Rider WHERE RiderCode = @code", new { code }));
}
