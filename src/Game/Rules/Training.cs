namespace Musette.Game.Rules;

/// <summary>How fast riders learn. Rows count from 0, and an ability's index is its training code less one.</summary>
public static class Training
{
    const int YoungestAge = 16;
    const float MostPerCampDay = 0.3f, CampDaysPerGain = 3;

    /// <summary>A row for each speciality, a column for each ability.</summary>
    static readonly float[,] specTrain =
    {
        { 1.0f, 0.8f, 0.6f, 0.8f, 1.0f, 0.6f, 0.8f, 0.8f, 0.6f, 0.8f },
        { 1.0f, 0.8f, 1.0f, 0.8f, 0.8f, 0.6f, 1.0f, 0.8f, 0.6f, 1.0f },
        { 0.8f, 1.0f, 0.8f, 0.8f, 0.8f, 0.6f, 0.8f, 0.8f, 0.6f, 0.8f },
        { 0.6f, 1.0f, 1.0f, 0.8f, 0.6f, 0.6f, 0.8f, 0.8f, 0.6f, 0.8f },
        { 0.8f, 0.6f, 0.6f, 0.8f, 0.8f, 1.0f, 0.8f, 1.0f, 0.8f, 0.6f },
        { 0.6f, 0.6f, 0.6f, 0.6f, 0.8f, 0.8f, 1.0f, 1.0f, 1.0f, 0.6f },
        { 0.6f, 0.8f, 0.6f, 0.8f, 0.8f, 0.8f, 1.0f, 1.0f, 0.6f, 0.6f },
        { 0.6f, 0.8f, 0.6f, 0.8f, 0.8f, 0.8f, 0.8f, 0.8f, 0.6f, 0.8f },
        { 0.8f, 0.8f, 0.6f, 0.8f, 1.0f, 0.6f, 0.8f, 0.8f, 0.6f, 0.8f },
    };

    /// <summary>Year by year from <see cref="YoungestAge"/>; the first and the last also hold beyond the table.</summary>
    static readonly float[] ageEffect =
        [1.5f, 1.5f, 1.5f, 1.2f, 1.2f, 1.2f, 1, 1, 1, 0.95f, 0.9f, 0.85f, 0.8f, 0.7f, 0.6f, 0.5f, 0.4f, 0.3f, 0.2f, 0.1f, 0.05f];

    public static float AgeMultiplier(int age) => ageEffect[Math.Clamp(age - YoungestAge, 0, ageEffect.Length - 1)];

    /// <summary>An ability far below its potential grows fastest; one above it still grows, ever more slowly.</summary>
    public static float Potential(float current, float max) => (current * 100 / max) switch
    {
        < 80 => 1.5f,
        < 90 => 1.2f,
        < 95 => 1,
        < 100 => 0.9f,
        < 105 => 0.8f,
        < 110 => 0.6f,
        < 115 => 0.4f,
        < 120 => 0.2f,
        _ => 0.1f,
    };

    /// <summary>The gain of one day's training.</summary>
    public static float IndividualTrain(int spec, int ability, float baseAbility, float potential, float baseValue, int age) =>
        AgeMultiplier(age) * baseValue * Potential(baseAbility, potential) * specTrain[spec, ability];

    /// <summary>The gain of a whole camp.</summary>
    public static float StageTrain(int spec, int ability, float baseAbility, float potential, float baseValue, int age, int dayNumber) =>
        Math.Min(IndividualTrain(spec, ability, baseAbility, potential, baseValue, age), MostPerCampDay) * dayNumber / CampDaysPerGain;

    /// <summary>The training codes of the abilities that a row learns at full speed.</summary>
    public static IEnumerable<int> Strengths(int spec) => Ability.All.Where(ability => specTrain[spec, ability - 1] >= 1);

    /// <summary>A gain as it is stored: two decimals, halves to the even neighbour.</summary>
    public static float Rounded(float gain) => MathF.Round(gain * 100) / 100;

    /// <summary>The way gone towards the next whole point. In decimals, so that 67.1 is a tenth and not just short.</summary>
    public static decimal Progress(float ability) => (decimal)ability % 1;

    /// <summary>An ability, its potential, and how far it has come towards its next whole point.</summary>
    public static (float Value, float Potential, float Fraction) ReturnAbilitie(int index, RiderItem rider) =>
        Ability.Exists(index + 1) ? (rider.Stats[index + 1], rider.Stats.Potential(index + 1), rider.Stats[index + 1] % 1) : default;
}
