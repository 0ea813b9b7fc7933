/*
 * Checks how abilities, tiredness, bike, mechanic and stage bonuses become the multipliers a race
 * works with, and where the simulations differ. Most theories build a rider with Rider() and pass
 * him straight to RiderFactors.Of or StageBonus.Apply, so they need no database. The tests that
 * are about loading change the tables of a PreparedRace with SQL and call Load afterwards, since a
 * change made after loading would not reach the riders or the equipment.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class RiderFactorsTests
{
    /// <summary>
    /// Good and bad ratings stand side by side, so a rating taken for the wrong terrain shows in
    /// the result.
    /// </summary>
    static readonly Equipment Uneven = new(
        new() { MediaMontana = 50, AltaMontana = 100, Llano = 50, Contra = 50, Paves = 100, Descenso = 100, Sprint = 100 }, 1.02f, []);

    /// <summary>
    /// The stage type touches only the last three classes, and only when watched. The background
    /// row is the watched flat row times 0.95, for example 0.78 × 0.95 = 0.741, and its last class
    /// is lowered twice: 0.84 × 0.95 × 0.95 = 0.7581.
    /// </summary>
    [Theory]
    [InlineData(Simulation.Watched, StageTypes.Flat, new[] { 0.78f, 0.81f, 0.8f, 0.85f, 0.8f, 0.84f, 0.84f })]
    [InlineData(Simulation.Watched, StageTypes.HighMountain, new[] { 0.78f, 0.81f, 0.8f, 0.85f, 0.79f, 0.875f, 0.875f })]
    [InlineData(Simulation.Background, StageTypes.HighMountain, new[] { 0.741f, 0.7695f, 0.76f, 0.8075f, 0.76f, 0.798f, 0.7581f })]
    [InlineData(Simulation.Earlier, StageTypes.HighMountain, new[] { 0.78f, 0.81f, 0.8f, 0.85f, 0.8f, 0.84f, 0.84f })]
    public void AbilitiesAreWeighedBySlope(Simulation simulation, int stageType, float[] expected) => Assert.Equal(
        expected, RiderFactors.Of(Rider(), 0, stageType, Equipment.Neutral, simulation).Multipliers, (a, b) => Math.Abs(a - b) < 1e-4);

    [Theory]
    [InlineData(Simulation.Watched, 0.7650f, 58.08f)]
    [InlineData(Simulation.Background, 0.5087f, 59.16f)]
    public void BikeAndMechanicCount(Simulation simulation, float hill, float sprint)
    {
        var factors = RiderFactors.Of(Rider(), 0, StageTypes.Flat, Uneven, simulation);
        Assert.Equal(hill, factors.Multipliers[SlopeClass.Hill], 1e-3f);
        Assert.Equal(sprint, factors.SprintMult, 1e-2f);
    }

    /// <summary>
    /// The rows fit straight lines. Shape loses a thousandth for each point of tiredness above 50
    /// and gains as much below it, so 150 gives 0.9. Watched wear gains 0.002 a point above 50 and
    /// stays at 1 below. Background wear is 0.8 + tiredness / 750, so 51 gives 0.868.
    /// </summary>
    [Theory]
    [InlineData(0, 1.05f, 1, 0.8f)]
    [InlineData(51, 0.999f, 1.002f, 0.868f)]
    [InlineData(150, 0.9f, 1.2f, 1)]
    public void TiredRidersAreWeakerAndWearMore(int tiredness, float shape, float watchedWear, float backgroundWear)
    {
        RiderFactors In(Simulation simulation) => RiderFactors.Of(Rider(tiredness), 0, StageTypes.Flat, Equipment.Neutral, simulation);
        // Shape counts twice in a multiplier: at 150 the wall falls from 0.84 to 0.84 × 0.81 =
        // 0.6804.
        Assert.Equal(0.84f * shape * shape, In(Simulation.Watched).Multipliers[SlopeClass.Wall], 1e-4f);
        Assert.Equal(watchedWear, In(Simulation.Watched).Tirednessmult, 1e-4f);
        Assert.Equal(backgroundWear, In(Simulation.Background).Tirednessmult, 1e-4f);
    }

    [Theory]
    [InlineData(Simulation.Earlier, 62)]
    [InlineData(Simulation.Simulator, 54)]
    public void InTheOtherSimulatorsTiredRidersWearLessAndEachHasItsOwnSprint(Simulation simulation, float sprint)
    {
        // Shape counts once in the sprint, so a tiredness of 150 turns 62 into 55.8 and 54 into
        // 48.6.
        var factors = RiderFactors.Of(Rider(tiredness: 150), 0, StageTypes.Flat, Equipment.Neutral, simulation);
        Assert.Equal(0.8f, factors.Tirednessmult, 1e-4f);
        Assert.Equal(0.9f * sprint, factors.SprintMult, 1e-2f);
    }

    [Fact]
    public void BonusesBikeAndMechanicAreThePlayersAlone()
    {
        using var prepared = new PreparedRace(clubs: 2);
        // No statement has a WHERE, so both clubs get the same rows and a difference between them
        // can only arise in loading. For the player's riders the bonuses make 60 × 1.03 = 61.8 and
        // 70 + 10 = 80.
        prepared.World.Run("""
            UPDATE Rider SET Condition = 70;
            UPDATE RiderStats SET Llano = 60;
            UPDATE StageStrategy SET Bonus1 = '2-3', Bonus2 = '7-10', Bike = 3;
            INSERT INTO Mechanic (MechanicCode, Media, Spec, SpecAbility) VALUES (9001, 70, 2, 3);
            UPDATE RaceRegister SET MechanicCode = 9001
            """);
        var field = prepared.Load();

        Assert.Equal((1.025f, 0.95f), (field.MyEquipment.mechMult, field.MyEquipment.fatigueBonus));
        Assert.All(field.riderList, rider => Assert.Equal(
            rider.TeamCode == PreparedRace.MyTeam ? (60 * 1.03f, 80, 3) : (60, 70, 0),
            (rider.Stats.Llano, rider.Status.Condition, field.EquipmentOf(rider).myBike.Code)));
    }

    /// <summary>
    /// The cap holds back the raise, not the ability: 99 stops at 100, while 110 is already above
    /// it and stays.
    /// </summary>
    [Theory]
    [InlineData(99, 100)]
    [InlineData(110, 110)]
    public void ABonusRaisesUpToAHundredAndNeverLowers(float ability, float raised)
    {
        var rider = Rider();
        rider.Stats.Llano = ability;
        StageBonus.Apply(StageBonus.Flat, rider);
        Assert.Equal(raised, rider.Stats.Llano);
    }

    /// <summary>
    /// A missing row, an empty bonus and one that can't be read must all still load, with the same
    /// bike.
    /// </summary>
    [Theory]
    [InlineData("DELETE FROM StageStrategy")]
    [InlineData("UPDATE StageStrategy SET Bonus1 = ''")]
    [InlineData("UPDATE StageStrategy SET Bonus1 = 'luck'")]
    public void NobodyIsLeftWithoutABike(string mishap)
    {
        using var prepared = new PreparedRace(clubs: 2);
        prepared.World.Run(mishap);
        Assert.Equal(90, prepared.Load().MyEquipment.myBike.Llano);
    }

    /// <summary>His morale and form, and a tiredness of 50, leave his abilities as they are.</summary>
    static RiderItem Rider(int tiredness = 50) => new()
    {
        Status = new() { Morale = 100, Condition = 50, FormArray = [80], TirednessArray = [tiredness] },
        Stats = new()
        {
            Llano = 80, Paves = 60, Resistencia = 70, Recuperacion = 80, MediaMontana = 50, AltaMontana = 90,
            Descenso = 70, Sprint = 60, Explosividad = 60,
        },
    };
}
