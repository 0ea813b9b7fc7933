/*
 * Pins down the training gains for single days and for camps, with exact figures per age and
 * potential.
 */
using Musette.Game.Rules;

namespace Musette.Tests.Rules;

public sealed class TrainingTests
{
    /// <summary>
    /// Reaching the potential slows the gain without ending it: at 30, with both at 70, 0.048
    /// remains. Speciality and ability are passed counting from zero, hence the minus one.
    /// </summary>
    [Theory]
    [InlineData(24, 70, 80, 0.12f)]
    [InlineData(16, 79.9f, 100, 0.225f)]
    [InlineData(19, 80, 100, 0.144f)]
    [InlineData(30, 70, 70, 0.048f)]
    [InlineData(35, 119, 100, 0.002f)]
    [InlineData(40, 120, 100, 0.0005f)]
    public void A_sprinters_daily_gain_follows_age_and_potential(int age, float sprint, float potential, float gain) =>
        Assert.Equal(gain, Training.IndividualTrain(Speciality.Sprinter - 1, Ability.Sprint - 1, sprint, potential, 0.1f, age), 1e-6f);

    [Theory]
    [InlineData(30, 0.72f)]
    [InlineData(18, 1)]
    public void A_camps_gain_is_capped_before_its_days_count(int age, float gain) =>
        Assert.Equal(gain, Training.StageTrain(2, Ability.MidMountain - 1, 60, 70, 0.3f, age, dayNumber: 10), 1e-5f);
}
