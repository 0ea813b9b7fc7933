using Musette.Game.Avatars;

namespace Musette.Game.Look;

/// <summary>Who a rider or a junior is. On a card, beside it stand <see cref="AbilityList"/> and <see cref="TraitGrid"/>.</summary>
public static class RiderBlocks
{
    const float ShortCaption = 52;

    /// <summary>The card at the left of a screen about one rider: portrait, names, speciality and body.</summary>
    /// <param name="points">Null for a junior, who can't win any.</param>
    /// <param name="below">What follows, down to the buttons at its foot.</param>
    public static Card Person(RiderItem rider, bool woman, Kit kit, int? points, params IEnumerable<Widget?> below) => new Card(0,
        Poster(rider, woman, kit, 212),
        new Column(8, [
            NamePlate(rider, Styles.Title),
            new Row(8, Signs.Speciality(rider.Spec, 26), new Label(Signs.SpecialityName(rider.Spec), Styles.Strong).Squeezed()),
            new Hairline(),
            Figures(
                (N(rider.Age), T("txtAge")), (N(rider.Height), "cm"), (N(rider.Weight), "kg"),
                points is { } won ? (N(won), T("txtTablePoints")) : ("", "")).Named("Body"),
            .. below,
        ]).Pad(15, 10, 15, 15).Grow()).Named("Person").Wide(300).Pad(1).Clipped();

    /// <summary>The large portrait, with average and potential in its sky.</summary>
    public static Stack Poster(RiderItem rider, bool woman, Kit kit, float height) => new(
        Portrait.Large(new(rider.Face, woman), kit, height),
        new Column(0,
            Rating(rider.Average, Styles.Display).Named("Average"),
            new Label(T("txtAverage"), Styles.Small),
            Rating(rider.AveragePot, Styles.Screen).Pad(0, 8, 0, 0),
            new Label(T("txtPotential"), Styles.Small)).Pinned(Align.Start, Align.Start, 15, 12));

    /// <summary>Stands in for the abilities until a scout has reported.</summary>
    public static Widget NotScouted(Button? scout = null) =>
        Blocks.EmptyState(T("txtNotScouted"), T("txtNotScoutedText"), scout, stone: "?").Pad(0);

    public static Column NamePlate(RiderItem rider, TextStyle surname) => new(0,
        new Row(8, Signs.Flag(rider.Country), new Label(rider.Name, Styles.Body, Colours.Ink2).Grow()),
        new Label(rider.Surname, surname).Squeezed().Named("Surname"));

    /// <summary>Numbers over their captions, in columns that are equal unless a caption needs more.</summary>
    public static Row Figures(params IEnumerable<(string Value, string Caption)> figures) =>
        new(8, figures.Select(figure => Values.Figure(figure.Value, figure.Caption).Grow()
            .With(column => column.MinWidth = Math.Max(0, App.Current.Typesetter.Width(figure.Caption, Styles.Small) - ShortCaption))));

    /// <summary>Condition, morale and the like: a line of the person's card.</summary>
    public static Row Meter(string caption, float value) => Values.Line(caption, value, barWidth: 116).High(25);

    // Cut, as in the lists, and in its tooltip too: else 73.996 would show as 74.
    static Label Rating(float value, TextStyle style) => new(N((int)value), style)
    {
        Tooltip = N((double)decimal.Round((decimal)value, 2, MidpointRounding.ToZero), 2), TipsBeside = true,
    };
}
