/*
 * Shows a card for each bike in the plan, beside today's profile and a card that explains the
 * choice. Pressing a card puts its bike into the plan through Apply, and the card whose bike
 * equals Plan.Bike is shown as chosen. With no bikes to offer, an empty state takes their place.
 */
using Musette.Game.Avatars;
using Musette.Game.Club;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>The bike that the whole team rides today.</summary>
sealed class BikeStep(RoadBook book) : WizardStep(book, T("txtBike"))
{
    protected override Widget Build() => Book.BesideProfile(
        Plan.bikeList.Count > 0
            ? new Row(16, Plan.bikeList.Select(Bike))
            : new Card(0, Blocks.EmptyState(T("txtNoBikes"), T("txtNoBikesText"))),
        new Card(12,
            Plan.Bike is { } bike ? new BrandLogo(MakerOf(bike), 56) { LogoAlign = Align.Centre }.Grow() : null,
            Blocks.Paragraph(T("txtBikeExplained")),
            Blocks.Paragraph(T("txtBikeDeciding"))));

    ChoiceCard Bike(BikeItem bike) => new ChoiceCard(
        T(BikeTextKey(bike.BikeCode)), bike.Model, bike == Plan.Bike, () => Apply(() => Plan.Bike = bike),
        new BikePicture(bike.BikeCode, MakerOf(bike), bike.Gama).Grow(),
        Blocks.Ruled(ClubBike.Abilities.Select(ability => Rating(ability, bike.RatingIn(ability))))).Named($"Bike{N(bike.BikeCode)}");

    static Brand MakerOf(BikeItem bike) => new(bike.ImageCode, bike.Name, MakesBikes: true);

    Row Rating(int ability, int value)
    {
        // Abilities that decide today's type of stage stand out in ink, the rest are greyed. A
        // value of 85 fills 0.85 of the bar, which is 72 wide instead of 160 once three or more
        // bikes share the row.
        var decides = Advice.Deciding(Plan.currentStageType).Contains(ability);
        var ink = decides ? Colours.Ink : Colours.Ink3;
        return new Row(8,
            new Label(T(Ability.TextKey(ability)), decides ? Styles.Body.Bold : Styles.Body, ink).Squeezed().Grow(),
            new Bar(value / 100f, decides ? Colours.Band(value) : Colours.LineStrong, 7).Wide(Plan.bikeList.Count > 2 ? 72 : 160),
            new Label($"{N(value)}%", Styles.Heading, ink).Right().Wide(40)).High(30);
    }
}
