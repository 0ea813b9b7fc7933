using Musette.Game.Look;
using Musette.Game.Race;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>What a member of staff can do, and what the club really gets from it.</summary>
public sealed record StaffSkills(int Kind, float Average, int Spec, int Level)
{
    /// <summary>The level that fills a speciality's bar.</summary>
    public const int FullLevel = 5;

    const int JuniorPointsPerLevel = 2;

    static readonly string[] PurposeKeys =
        ["txtStaffUseTrainer", "txtStaffUseMechanic", "txtStaffUsePhysio", "txtStaffUseScout", "txtStaffUseDoctor", "txtStaffUsePsycho"];

    public bool HasSpeciality => Kind is StaffKind.Trainer or StaffKind.Mechanic or StaffKind.Scout;

    public string SpecialityName => Kind switch
    {
        StaffKind.Trainer => Signs.StageTypeName(Spec),
        StaffKind.Mechanic => T(Spec == MechanicSpec.Research ? "txtInvestigation" : "txtMechanics"),
        StaffKind.Scout => Signs.SpecialityName(Spec),
        _ => "",
    };

    /// <summary>What a scout adds to the juniors of a mission that asks for the scout's own speciality.</summary>
    public int JuniorBonus => JuniorPointsPerLevel * Level;

    /// <summary>What a mechanic adds to the riders' strength in a race.</summary>
    public float RacePercent => 100 * (Equipment.MechanicFactor(new() { Media = Average, Spec = Spec, SpecAbility = Level }) - 1);

    /// <summary>The abilities that a trainer's speciality lets riders learn fastest.</summary>
    public string TeachesBest => string.Join(", ", Training.Strengths(Spec).Select(ability => T(Ability.TextKey(ability))));

    public string AverageUse =>
        T(Kind is StaffKind.Mechanic or StaffKind.Physio or StaffKind.Psycho ? "txtStaffAverageCounts" : "txtStaffAverageIdle");

    public string SpecialityUse => T(Kind switch
    {
        StaffKind.Trainer => "txtStaffSpecTrainer",
        StaffKind.Mechanic => Spec == MechanicSpec.Races ? "txtStaffSpecRaces" : "txtStaffSpecResearch",
        _ => "txtStaffSpecScout",
    });

    public (string Caption, string Value)[] Effects => Kind switch
    {
        StaffKind.Trainer => [(T("txtStaffTeachesBest"), TeachesBest)],
        StaffKind.Mechanic =>
            [(T("txtStaffRaceStrength"), RaceGain()), (T("txtStaffResearchDays"), N(MaterialDeal.ResearchDays(Average)))],
        StaffKind.Physio => [(T("txtStaffNightCare"), Gained(PhysioCare(Average), 1))],
        StaffKind.Scout => [(T("txtStaffJuniorBonus", SpecialityName), Signed(JuniorBonus))],
        StaffKind.Psycho => [(T("txtStaffMoralePrice"), $"{N(-RiderCare.DiscountBy(Average))}%")],
        _ => [(T("txtStaffEffectOnRiders"), T("txtStaffNoEffect"))],
    };

    public static StaffSkills Of(StaffItem person) => new(person.Kind, person.Media, person.Spec, person.SpecAbility);

    public static string Purpose(int kind) => T(PurposeKeys[kind - 1]);

    public StaffSkills After(StaffUpgrade upgrade) => this with
    {
        Average = Math.Max(Average, Math.Min(Average + upgrade.Points, BestStaffAverage)),
        Level = Level + upgrade.Levels,
    };

    string RaceGain() => $"{(RacePercent > 0 ? "+" : "")}{N(RacePercent, 2)}%";
}
