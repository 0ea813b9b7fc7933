/*
 * Covers the figures that change from day to day: tiredness, status countdowns, satisfaction,
 * abilities with the ratings derived from them, and training camps. Each test staffs the empty
 * career of RiderWorld, makes one or more store calls and reads the rider, the messages or the
 * ledger back. Ratings are weighted means of the abilities by speciality, so a gain in one ability
 * moves the rating by that ability's weight alone.
 */
namespace Musette.Tests.Store;

public class FitnessTests : RiderWorld
{
    /// <summary>
    /// Block 0 holds days 1 to 7 and 13 blocks of five days follow, which fills 72 days: 7 + 13 *
    /// 5. Day 13 is the first of block 2, day 68 the first of block 13.
    /// </summary>
    [Fact]
    public void FormBlocksAreAWeekAndThenFiveDaysEach() =>
        Assert.Equal([0, 0, 1, 1, 2, 12, 13, 13], new[] { 1, 7, 8, 12, 13, 67, 68, 72 }.Select(FormBlock.Of));

    /// <summary>
    /// Racing adds 5 up to a ceiling of 150 (147 gives 150), while a free day or a camp takes 5 off
    /// down to 0 (4 gives 0). The blocks written are those covering the next six days: after day 6
    /// they are days 7 to 12, blocks 0 and 1, and after day 71 just day 72 is left, in block 13.
    /// </summary>
    [Theory]
    [InlineData(1, RiderStatus.AtRace, 144, 149, new[] { 0 })]
    [InlineData(6, RiderStatus.AtRace, 147, 150, new[] { 0, 1 })]
    [InlineData(7, RiderStatus.Free, 4, 0, new[] { 1, 2 })]
    [InlineData(62, RiderStatus.AtCamp, 6, 1, new[] { 12, 13 })]
    [InlineData(71, RiderStatus.AtRace, 20, 25, new[] { 13 })]
    public void RacingTiresAndRestRefreshes(int day, int status, int before, int after, int[] blocksWritten)
    {
        // The second rider has no club and must keep his plan, although the update below gives him
        // the same tiredness and status.
        var (rider, clubless) = (AddRider(Other), AddRider(TeamCodes.FreePool));
        var planned = EncodeRiders(Enumerable.Repeat(before, 14));
        World.Run("UPDATE Rider SET Tiredness = @planned, Status = @status", new { planned, status });

        Store.ActualizarCansancio(Db, day);

        var expected = Enumerable.Range(0, 14).Select(block => blocksWritten.Contains(block) ? after : before);
        Assert.Equal(expected, Rider(rider).Status.TirednessArray);
        Assert.Equal(planned, Rider(clubless).Status.Tiredness);
    }

    [Fact]
    public void ARiderIsFreeAfterAsManyCountdownsAsDays()
    {
        var rider = AddRider(Own);
        Store.BlockRider(Db, rider, 12, 2, RiderStatus.AtRace);

        // The first countdown leaves one day and keeps the race code 12; the second reaches zero,
        // which frees the rider and clears the code as well.
        Store.DesbloquearCiclistas(Db);
        Assert.True(Rider(rider).Status is { Status: RiderStatus.AtRace, StatusType: 12, StatusDays: 1 });
        Store.DesbloquearCiclistas(Db);
        Assert.True(Rider(rider).Status is { Status: RiderStatus.Free, StatusType: 0, StatusDays: 0 });
    }

    /// <summary>
    /// The sum is cut off at 0 and 100, so 99.5 + 1 gives 100. Within the scale a change keeps its
    /// fraction, unlike UpdateSatisfaction in the next test.
    /// </summary>
    [Theory, InlineData(99.5f, 1, 100), InlineData(0.5f, -1, 0), InlineData(50, 0.5f, 50.5f)]
    public void SatisfactionStaysOnItsScale(float before, float change, float after)
    {
        var rider = AddRider(Own);
        Store.EjecutarNonQuery(Db, "UPDATE Rider SET Satisfaction = @before", new { before });
        Store.ChangeSatisfaction(Db, rider, change);
        Assert.Equal(after, Rider(rider).Status.Satisfaction);
    }

    [Fact]
    public void SatisfactionIsStoredWholeWithHalvesGoingToEven()
    {
        int[] riders = [AddRider(Own), AddRider(Own)];
        // Both values lie exactly between two whole numbers, so ordinary rounding up would give 85
        // and 86 instead of 84 and 86.
        Store.UpdateSatisfaction(Db, riders[0], 84.5f);
        Store.UpdateSatisfaction(Db, riders[1], 85.5f);
        Assert.Equal([84, 86], riders.Select(rider => Rider(rider).Status.Satisfaction));
    }

    /// <summary>
    /// A message needs both a training day and a whole point reached: 56.87 + 0.13 arrives at 57,
    /// whereas 56.5 + 0.13 stops at 56.63. With training 0 the ability still grows, but silently.
    /// </summary>
    [Theory]
    [InlineData(56.87, 1, 1)]
    [InlineData(56.5, 1, 0)]
    [InlineData(56.87, 0, 0)]
    public void DailyTrainingReportsAWholePoint(double before, int training, int messages)
    {
        var rider = AddRider(Own);
        World.Run("UPDATE RiderStats SET Recuperacion = @before", new { before });

        Store.MejorarHabilidadCiclista(Db, rider, 9, 0.13f, training);

        // The gain is passed as a float, which is not exactly 0.13, hence the comparison to four
        // decimals.
        Assert.Equal(before + 0.13, Rider(rider).Stats.Recuperacion, 4);
        Assert.Equal(
            Enumerable.Repeat(("Tom Lee", "txtRecovery", "20/3"), messages),
            Store.ObtenerMensajes(Db).Select(message => (message.Valor1, message.Valor2, message.Date)));
    }

    [Fact]
    public void GrowthRatesOnlyThatRiderOrJuniorAnew()
    {
        var (climber, mate, unrated, junior) = (AddRider(Own), AddRider(Own, 50), AddRider(Own, spec: 0), AddJunior(17));
        // The false rating of 1 is a marker: it would jump back to about 50 if the store rated the
        // whole squad instead of the one rider.
        World.Run("UPDATE Rider SET Average = 1 WHERE RiderCode = @mate", new { mate });

        Store.MejorarHabilidadCiclista(Db, climber, 2, 1, 0);
        Store.MejorarHabilidadCiclista(Db, unrated, 2, 1, 0);
        Store.MejorarHabilidadJuvenil(Db, junior, 5, 2);

        // One point in ability 2 lifts the climber by its weight of 0.25, and the rider without a
        // speciality keeps his 60. The junior sprinter gains 2 points in Sprint at a weight of
        // 0.3, hence 60.6.
        Assert.Equal([60.25f, 1, 60], Store.GetRiderData(Db, Own, free: false).Select(rider => rider.Average));
        Assert.True(Assert.Single(Store.ObtenerJuvenilesOjeados(Db)) is { Average: 60.6f, Stats.Sprint: 62 });
    }

    [Fact]
    public void EachSpecialityWeighsTheAbilitiesItsOwnWay()
    {
        foreach (var spec in Speciality.All)
            AddRider(Own, spec: spec);
        // Ten different values make a wrong or swapped weight visible in the sums. Each potential
        // is one above its ability, so with weights that add up to 1 the potential rating must be
        // exactly one above the rating.
        World.Run("""
            UPDATE RiderStats SET Resistencia = 10, Recuperacion = 20, MediaMontana = 30, Llano = 40, Contra = 50,
              AltaMontana = 60, Paves = 70, Descenso = 80, Sprint = 90, Explosividad = 100;
            UPDATE RiderStats SET ResistenciaPot = 11, RecuperacionPot = 21, MediaMontanaPot = 31, LlanoPot = 41, ContraPot = 51,
              AltaMontanaPot = 61, PavesPot = 71, DescensoPot = 81, SprintPot = 91, ExplosividadPot = 101
            """);

        Store.RefreshRatings(Db);

        float[] expected = [50, 48, 51, 53.5f, 69.5f, 57, 59.5f, 54, 51];
        var riders = Store.GetRiderData(Db, Own, free: false);
        Assert.Equal(expected, riders.Select(rider => rider.Average));
        // The rating exists in two forms, the stored column and RiderRating.Of, and a change of
        // weights has to reach both.
        Assert.Equal(expected, riders.Select(rider => RiderRating.Of(rider.Spec, rider.Stats)));
        Assert.Equal(expected, Store.Rows<float>(Db, "SELECT AveragePot - 1 FROM Rider ORDER BY RiderCode"));
    }

    /// <summary>Careers of earlier versions hold the plain mean of the potentials, here 64, beside every rating.</summary>
    [Theory]
    [InlineData(61, 64, 70)]
    [InlineData(60, 64, 64)]
    [InlineData(60, 58, 60)]
    public void APotentialIsWeightedAsTheRatingIsAndNeverBelowIt(int rating, int stored, int shown)
    {
        var climber = AddRider(Own);
        // AltaMontana weighs 0.25 for a climber, so these abilities rate 61 and the potentials 60
        // + 40 * 0.25 = 70. Where the stored rating is that 61, the plain mean 64 gives way to 70.
        // A rating of 60 does not match the weights and the stored 64 stands, while a stored 58 is
        // lifted to the rating.
        World.Run("""
            UPDATE RiderStats SET AltaMontana = 64, ResistenciaPot = 60, RecuperacionPot = 60, MediaMontanaPot = 60, LlanoPot = 60,
              ContraPot = 60, AltaMontanaPot = 100, PavesPot = 60, DescensoPot = 60, SprintPot = 60, ExplosividadPot = 60;
            UPDATE Rider SET Average = @rating, AveragePot = @stored
            """, new { rating, stored });

        Assert.Equal(shown, Rider(climber).AveragePot, 0.001f);
    }

    [Fact]
    public void ACampBlocksItsPeopleAndIsPaidOnlyIfItStarts()
    {
        int[] riders = [AddRider(Own), AddRider(Own)];
        World.Run("INSERT INTO Stage (CodigoStage, Tipo) VALUES (3, 2); INSERT INTO Trainer (TrainerCode, Jugador) VALUES (5, 1)");

        // Camp 99 does not exist. The failed start must leave no trace, neither a payment nor a
        // blocked rider.
        Assert.ThrowsAny<Exception>(() => Store.ComenzarStage(Db, riders, 99, 7, 5, 800, 20));
        Assert.Equal((0, 2), (Store.Cash(Db), Store.GetRiderData(Db, Own, free: true).Count));

        // The riders are passed in reverse because the camp keeps the order given, joined by
        // exclamation marks. It ends on day 20 + 7 = 27.
        Store.ComenzarStage(Db, [riders[1], riders[0]], 3, 7, 5, 800, 20);
        var camp = Store.GetStageEnCurso(Db);
        Assert.True(camp is { CodigoStage: 3, NumeroDias: 7, DiaInicio: 20, DiaFin: 27, Entrenador: 5, Coste: 800, Tipo: 2 });
        Assert.Equal($"{riders[1]}!{riders[0]}", camp.Ciclistas);
        Assert.All(riders, rider => Assert.True(Rider(rider).Status is { Status: RiderStatus.AtCamp, StatusDays: 7 }));
        Assert.Empty(Store.GetFreeTrainers(Db));
        Assert.Equal((-800, -800), (Store.Cash(Db), Ledger(Cause.Camps).Temporada));

        Store.TerminarStages(Db);
        Assert.Equal(0, Store.GetStageEnCurso(Db).CodigoStage);
    }
}
