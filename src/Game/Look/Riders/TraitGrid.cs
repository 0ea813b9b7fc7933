namespace Musette.Game.Look;

/// <summary>The nine traits under their heading: character, health and weather, a column each.</summary>
public sealed class TraitGrid : Column
{
    const int Good = 1, Bad = 2;

    /// <param name="stats">Null while no scout has reported.</param>
    public TraitGrid(StatItem? stats)
    {
        Name = "Traits";
        Fill(
            Blocks.Heading(T("txtTraits"), new Label(T("txtTraitsIdle"), Styles.Small, Colours.Ink3)).Pad(0, 0, 0, 2),
            Blocks.Ruled(
                Line(("target-arrow", "txtTraitAmbition", stats?.Ambicion), ("bandage", "txtTraitCrashes", stats?.Caidas),
                    ("cloud-rain", "txtTraitRain", stats?.Lluvia)),
                Line(("heart-handshake", "txtTraitLoyalty", stats?.Lealtad), ("virus", "txtTraitIllness", stats?.Enfermedad),
                    ("temperature-sun", "txtTraitHeat", stats?.Calor)),
                Line(("briefcase", "txtTraitProfessional", stats?.Profesionalidad), ("ambulance", "txtTraitInjury", stats?.Lesion),
                    ("snowflake", "txtTraitCold", stats?.Frio))));
    }

    static Row Line(params (string Icon, string Key, int? Value)[] traits) => new Row(12, traits.Select((trait, column) =>
        new Row(6, new Icon(trait.Icon, 18, Colours.Ink2), new Label(T(trait.Key)).Squeezed().Grow(), Mark(trait.Value))
            .Named(trait.Key).Grow(column == 2 ? 0.8f : 1))).High(34);

    static Widget Mark(int? value) => value switch
    {
        null => new Label("?", Styles.Value, Colours.Ink3).Centred().Wide(18),
        Good => new Icon("plus", 18, Colours.White).Pad(2).On(Colours.Green, 9).Named("Plus"),
        Bad => new Icon("minus", 18, Colours.White).Pad(2).On(Colours.Red, 9).Named("Minus"),
        _ => Signs.Dot(Colours.None, 18).Edged(Colours.LineStrong, 1.5f).Named("Neutral"),
    };
}
