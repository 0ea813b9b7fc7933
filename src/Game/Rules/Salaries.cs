using System.Globalization;

namespace Musette.Game.Rules;

/// <summary>What riders and staff ask for, and how amounts of money are written.</summary>
public static class Salaries
{
    const int LowestRating = 50, HighestRating = 100, Band = 5;
    const int DoctorIndex = 4, StaffKinds = 6;
    const int Thousand = 1_000, Million = 1_000_000;

    /// <summary>The share of the base salary asked at the ratings 50, 55, ... 100.</summary>
    static readonly float[] multipliers = [0.01f, 0.02f, 0.03f, 0.04f, 0.05f, 0.1f, 0.2f, 0.5f, 1f, 1.4f, 1.8f];

    static readonly Demands[] BySpeciality =
    [
        new(1_500_000, 10_000, 20_000, [0.75f, 1.25f, 1.1f, 0.5f, 1f, 1f]),         // time trial
        new(3_000_000, 500_000, 20_000, [0.7f, 1f, 0.85f, 0.5f, 0.75f, 0.75f]),     // three-week leader
        new(2_000_000, 30_000, 20_000, [0.7f, 1.25f, 1f, 0.5f, 0.75f, 0.75f]),      // one-week leader
        new(1_800_000, 15_000, 20_000, [0.85f, 1.25f, 1.1f, 0.5f, 1f, 1f]),         // climber
        new(2_000_000, 10_000, 5_000, [0.85f, 0.75f, 0.75f, 1f, 1f, 0.9f]),         // sprinter
        new(2_500_000, 15_000, 5_000, [0.8f, 1.1f, 1f, 1f, 1f, 0.85f]),             // cobbles
        new(2_500_000, 15_000, 5_000, [0.8f, 1.15f, 1f, 1f, 1f, 0.85f]),            // classics
        new(1_200_000, 10_000, 5_000, [0.95f, 1.25f, 1.25f, 0.75f, 1.25f, 1f]),     // fighter
        new(1_200_000, 10_000, 5_000, [1f, 1.25f, 1f, 0.75f, 1.25f, 1.25f]),        // rouleur
    ];

    static readonly NumberFormatInfo DottedThousands = new() { NumberGroupSeparator = "." };

    /// <summary>The salary per season that a rider of this rating and speciality (1 to 9) asks for.</summary>
    public static int ReturnSalary(float average, int special)
    {
        var demands = BySpeciality[special - 1];
        var (band, points) = Math.DivRem(Math.Clamp((int)average, LowestRating, HighestRating) - LowestRating, Band);
        var start = demands.SalaryAt(band);
        return points == 0 ? start : start + (demands.SalaryAt(band + 1) - start) / Band * points;
    }

    public static int ReturnBonus(ContractRole role, int special) =>
        role == ContractRole.Domestique ? BySpeciality[special - 1].gregoryBonus : BySpeciality[special - 1].specBonus;

    /// <summary>How much a contract role pleases a rider of this speciality; 1 is neutral.</summary>
    public static float ReturnSatisfaction(ContractRole role, int special) => BySpeciality[special - 1].roleMultiplier[(int)role - 1];

    /// <summary>The salary per season of a member of staff; <paramref name="type"/> is the kind less one, 0 to 5.</summary>
    public static int ReturnSalaryStaff(float average, int type)
    {
        if (type is < 0 or >= StaffKinds)
            return 0;
        var (lowest, rise) = type == DoctorIndex ? (50_000, 200_000) : (25_000, 35_000);
        return (int)(lowest + (Math.Max(average, LowestRating) - LowestRating) * rise / (HighestRating - LowestRating));
    }

    /// <summary>"999", "12 k", "1.50 M".</summary>
    public static string ParseDinero(long dinero) => Math.Abs(dinero) switch
    {
        >= Million => Write((decimal)dinero / Million, "0.00 M"),
        >= Thousand => Write(dinero / Thousand, "0 k"),
        _ => Write(dinero, "0"),
    };

    /// <summary>"999", "12.3 k", "1.5 M".</summary>
    public static string ParseDineroDecimal(long dinero) => Math.Abs(dinero) switch
    {
        >= Million - 50 => Write((decimal)dinero / Million, "0.0 M"), // what would round to "1000.0 k" is a million too
        >= Thousand => Write((decimal)dinero / Thousand, "0.0 k"),
        _ => Write(dinero, "0"),
    };

    /// <summary>"1.234.567", without a sign.</summary>
    public static string FormatDinero(long dinero) => Math.Abs(dinero).ToString("N0", DottedThousands);

    /// <summary>Reads what <see cref="FormatDinero"/> wrote; 0 for an empty text.</summary>
    public static int DeFormatDinero(string dinero) =>
        int.Parse("0" + dinero.Replace(".", ""), NumberStyles.None, CultureInfo.InvariantCulture);

    static string Write(decimal amount, string format) => amount.ToString(format, CultureInfo.InvariantCulture);

    sealed record Demands(int BaseSalary, int specBonus, int gregoryBonus, float[] roleMultiplier)
    {
        public int SalaryAt(int band) => (int)MathF.Floor(multipliers[band] * BaseSalary);
    }
}
