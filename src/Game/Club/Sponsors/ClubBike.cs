namespace Musette.Game.Club;

/// <summary>One of a maker's bikes at a quality, with the research done and under way on it.</summary>
/// <param name="Levels">Of frame, gears and wheels.</param>
/// <param name="Researched">The component under research, 0 for none.</param>
public sealed record ClubBike(int Code, int Quality, int[] Levels, int Researched = 0, int DaysLeft = 0)
{
    public const int HighestLevel = 5;

    static readonly string[] ComponentKeys = ["txtFrame", "txtGears", "txtWheels"];

    /// <summary>Standard, climbing and time-trial bike.</summary>
    public static IReadOnlyList<int> Codes { get; } = [1, 2, 3];

    public static IReadOnlyList<int> Components { get; } = [1, 2, 3];

    /// <summary>In the order in which the cards list them.</summary>
    public static IReadOnlyList<int> Abilities { get; } =
        [Ability.Flat, Ability.MidMountain, Ability.Cobbles, Ability.HighMountain, Ability.Sprint, Ability.Descending, Ability.TimeTrial];

    public string Name => T(BikeTextKey(Code));

    public bool IsSupplied => Quality > 0 && DeliveredBike(Code, Quality).Contract > 0;

    public float Progress => Math.Max(0, 1 - (float)DaysLeft / MaterialDeal.UsualResearchDays);

    public static string ComponentName(int component) => T(ComponentKeys[component - 1]);

    public static ClubBike New(int code, int quality) => new(code, quality, [0, 0, 0]);

    public static ClubBike Of(PatrocinadorMaterialItem maker, int code) => code switch
    {
        1 => new(code, maker.Seleccionado, [maker.CuadroEstandar, maker.CambiosEstandar, maker.RuedasEstandar],
            maker.InvestigandoEstandar, maker.DiasRestantesEstandar),
        2 => new(code, maker.Seleccionado, [maker.CuadroMontana, maker.CambiosMontana, maker.RuedasMontana],
            maker.InvestigandoMontana, maker.DiasRestantesMontana),
        _ => new(code, maker.Seleccionado, [maker.CuadroContra, maker.CambiosContra, maker.RuedasContra],
            maker.InvestigandoContra, maker.DiasRestantesContra),
    };

    public int Level(int component) => Levels[component - 1];

    public bool CanResearch(int component) => IsSupplied && Researched == 0 && Level(component) < HighestLevel;

    public bool IsBeingRaised(int ability) => Researched > 0 && ResearchGain(Code, Researched) == ability;

    /// <summary>What research has added to an ability.</summary>
    public int Gain(int ability) => Components.Where(component => ResearchGain(Code, component) == ability).Sum(Level);

    public int Value(int ability) => DeliveredBike(Code, Quality).RatingIn(ability) + Gain(ability);
}
