/*
 * Holds the fixed table that ties a trait's sign and text key to a getter and a setter on
 * StatItem. The delegates take the stats as an argument, so one table serves every rider.
 * TraitGrid makes a column of each kind and reads the same index from all three, so the inner
 * arrays must keep equal lengths: a shorter second or third one would throw there.
 */
namespace Musette.Game.Look;

/// <summary>One of a rider's nine traits: its sign, its name and its place among the stats.</summary>
public sealed record Trait(string Symbol, string Key, Func<StatItem, int> Of, Action<StatItem, int> Set)
{
    /// <summary>Character, health and weather, three of each.</summary>
    public static IReadOnlyList<Trait[]> Kinds { get; } =
    [
        [
            new("target-arrow", "txtTraitAmbition", stats => stats.Ambicion, (stats, value) => stats.Ambicion = value),
            new("heart-handshake", "txtTraitLoyalty", stats => stats.Lealtad, (stats, value) => stats.Lealtad = value),
            new("briefcase", "txtTraitProfessional", stats => stats.Profesionalidad, (stats, value) => stats.Profesionalidad = value),
        ],
        [
            new("bandage", "txtTraitCrashes", stats => stats.Caidas, (stats, value) => stats.Caidas = value),
            new("virus", "txtTraitIllness", stats => stats.Enfermedad, (stats, value) => stats.Enfermedad = value),
            new("ambulance", "txtTraitInjury", stats => stats.Lesion, (stats, value) => stats.Lesion = value),
        ],
        [
            new("cloud-rain", "txtTraitRain", stats => stats.Lluvia, (stats, value) => stats.Lluvia = value),
            new("temperature-sun", "txtTraitHeat", stats => stats.Calor, (stats, value) => stats.Calor = value),
            new("snowflake", "txtTraitCold", stats => stats.Frio, (stats, value) => stats.Frio = value),
        ],
    ];

    /// <summary>
    /// Looks the text up on each call, so the static table holds only keys.
    /// </summary>
    public Row Caption() => new(6, new Icon(Symbol, 18, Colours.Ink2), new Label(T(Key)).Squeezed().Grow());
}
