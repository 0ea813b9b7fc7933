/*
 * Pins down salaries, bonuses and the ways of writing money with worked figures. The methods under
 * test are static and share no state, so each row stands alone.
 */
using Musette.Game.Rules;

namespace Musette.Tests.Rules;

public class SalariesTests
{
    /// <summary>
    /// The step falls exactly on the multiple of five: 54.9 earns 27,000 and 55 earns 30,000.
    /// </summary>
    [Theory]
    [InlineData(49.9f, 1, 15_000)]
    [InlineData(54.9f, 1, 27_000)]
    [InlineData(55f, 1, 30_000)]
    [InlineData(72.6f, 1, 105_000)]
    [InlineData(97.2f, 4, 2_808_000)]
    [InlineData(99f, 2, 5_160_000)]
    [InlineData(130f, 2, 5_400_000)]
    public void A_salary_rises_in_bands_of_five_points(float average, int speciality, int salary) =>
        Assert.Equal(salary, Salaries.ReturnSalary(average, speciality));

    /// <summary>
    /// The same role can pay differently by speciality: a domestique gets 20,000 with speciality 2
    /// but 5,000 with 9.
    /// </summary>
    [Theory]
    [InlineData(ContractRole.Domestique, 2, 20_000, 0.7f)]
    [InlineData(ContractRole.GrandTourLeader, 2, 500_000, 1f)]
    [InlineData(ContractRole.Lieutenant, 5, 10_000, 0.9f)]
    [InlineData(ContractRole.Domestique, 9, 5_000, 1f)]
    public void Bonus_and_satisfaction_follow_role_and_speciality(ContractRole role, int speciality, int bonus, float satisfaction) =>
        Assert.Equal((bonus, satisfaction), (Salaries.ReturnBonus(role, speciality), Salaries.ReturnSatisfaction(role, speciality)));

    /// <summary>
    /// A kind index of 6 yields 0 rather than an exception.
    /// </summary>
    [Theory]
    [InlineData(70, 0, 39_000)]
    [InlineData(80, 4, 170_000)]
    [InlineData(40, 5, 25_000)]
    [InlineData(90, 6, 0)]
    public void Staff_ask_by_kind_and_level(float level, int kindIndex, int salary) =>
        Assert.Equal(salary, Salaries.ReturnSalaryStaff(level, kindIndex));

    /// <summary>
    /// The brief form cuts off, so 999,999 stays "999 k", while the decimal form rounds and moves
    /// up to "1.0 M". The full form drops the minus sign.
    /// </summary>
    [Theory]
    [InlineData(0, "0", "0", "0")]
    [InlineData(-999, "-999", "-999", "999")]
    [InlineData(1_500, "1 k", "1.5 k", "1.500")]
    [InlineData(-12_300, "-12 k", "-12.3 k", "12.300")]
    [InlineData(999_999, "999 k", "1.0 M", "999.999")]
    [InlineData(-2_500_000, "-2.50 M", "-2.5 M", "2.500.000")]
    public void Money_is_written_short_with_a_decimal_or_in_full(int amount, string brief, string withDecimal, string full) =>
        Assert.Equal((brief, withDecimal, full),
            (Salaries.ParseDinero(amount), Salaries.ParseDineroDecimal(amount), Salaries.FormatDinero(amount)));

    [Fact]
    public void Money_in_full_is_read_back_and_nothing_else_is()
    {
        // Empty text reads as 0, and the dots between thousands are ignored.
        Assert.Equal([0, 999, 1_234_567], new[] { "", "999", "1.234.567" }.Select(Salaries.DeFormatDinero));
        Assert.Throws<FormatException>(() => Salaries.DeFormatDinero("-7"));
    }
}
