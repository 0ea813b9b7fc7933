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
            Heading().Pad(0, 0, 0, 2),
            Blocks.Ruled(Trait.Kinds[0].Select((_, row) => Line(Trait.Kinds.Select(kind => kind[row]), stats))));
    }

    public static Row Heading() => Blocks.Heading(T("txtTraits"), new Label(T("txtTraitsIdle"), Styles.Small, Colours.Ink3));

    // Without the rule a mark would seem to belong to the next trait, which stands nearer to it than its own.
    static Row Line(IEnumerable<Trait> traits, StatItem? stats) => new Row(6, traits.SelectMany((trait, column) => new[]
    {
        column == 0 ? null : new Widget().Sized(1, 22).On(Colours.Line),
        new Row(6, trait.Caption().Grow(), Mark(stats is null ? null : trait.Of(stats))).Named(trait.Key).Grow(column == 2 ? 0.8f : 1),
    })).High(34);

    public static Widget Mark(int? value) => value switch
    {
        null => new Label("?", Styles.Value, Colours.Ink3).Centred().Wide(18),
        Good => new Icon("plus", 18, Colours.White).Pad(2).On(Colours.Green, 9).Named("Plus"),
        Bad => new Icon("minus", 18, Colours.White).Pad(2).On(Colours.Red, 9).Named("Minus"),
        _ => Signs.Dot(Colours.None, 18).Edged(Colours.LineStrong, 1.5f).Named("Neutral"),
    };
}
