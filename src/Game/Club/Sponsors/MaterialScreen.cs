/*
 * Shows the state of the material contract above a card for each bike. Refresh reads the maker
 * once and builds everything from it: the contract strip depends on whether a quality is selected,
 * and each card on whether that quality supplies the bike. From here the player goes on to the
 * offers or to a bike's workshop; the screen itself signs and stores nothing.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The material contract and the three bikes that it supplies.</summary>
public sealed class MaterialScreen(ManagerControl hub) : HubScreen(hub)
{
    static readonly string[] PurposeKeys = ["txtStandardBikeUse", "txtClimbingBikeUse", "txtTimeTrialBikeUse"];

    public override void Refresh() => CargarSponsorsMaterial();

    void CargarSponsorsMaterial()
    {
        var maker = new MaterialDeal(Store).Maker();
        var brand = MaterialDeal.BrandOf(maker);
        // A selected quality of 0 means that no contract is signed; the strip then warns and leads
        // to the offers.
        var contract = new Row(24,
            new BrandLogo(brand, 48), new Hairline(upright: true), maker.Seleccionado > 0 ? Terms(maker) : NoContract());
        Fill(new Card(0, contract.Grow()).High(84),
            new Row(16, ClubBike.Codes.Select(code => RellenarDatos(ClubBike.Of(maker, code), brand).Named($"Bike{code}").Grow())).Grow());
    }

    Row Terms(PatrocinadorMaterialItem maker) => new Row(32,
        new Column(0,
            new Row(8, new Label(MaterialDeal.ModelOf(maker, maker.Seleccionado), Styles.Screen), BikeBlocks.Stars(maker.Seleccionado)),
            new Label(T("txtUntilSeasonEnds"), Styles.Small, Colours.Ink2)).Grow(),
        Costs.Daily(MaterialCost(maker.Seleccionado)),
        new Button(T("txtChangeContract"), OpenOffers).Named("Offers")).Grow();

    Row NoContract() => new Row(24,
        new Column(2, new Label(T("txtNoMaterialContract"), Styles.ListHeading), Blocks.Gate(T("txtNoRaceWithoutBikes"))).Grow(),
        new Button(T("txtSeeOffers"), OpenOffers, ButtonKind.Primary).Large().Onward().Named("Offers").OnKey(Key.Enter)).Grow();

    void OpenOffers() => Hub.Open(Window.MaterialSponsors, new MaterialOffers(Hub));

    Card RellenarDatos(ClubBike bike, Brand maker)
    {
        // Without a contract the quality is 0, so the picture falls back to quality 1, drawn as a
        // ghost because the bike is not supplied.
        var picture = new BikePicture(bike.Code, maker, Math.Max(1, bike.Quality)) { IsGhost = !bike.IsSupplied }.Grow();
        var heading = new Column(0,
            Blocks.Heading(bike.Name),
            new Label(T(PurposeKeys[bike.Code - 1]), Styles.Small, Colours.Ink2).Squeezed());
        if (bike.IsSupplied)
            return new(8, picture, heading, BikeBlocks.AbilityRows(bike, 120), new Hairline(), ResearchLine(bike).High(44));
        // First throws when nothing matches, so each bike code must be supplied at one quality at
        // least. The search goes upwards through 1, 2 and 3 whatever the present contract is, so
        // the card names the lowest quality that brings the bike.
        var lowestQuality = MaterialDeal.Qualities.First(quality => ClubBike.New(bike.Code, quality).IsSupplied);
        return new(8, picture, heading, new Column(8,
            new Icon("lock", 32, Colours.Ink3),
            Blocks.Paragraph(T("txtFromQuality", lowestQuality)).Centred(),
            BikeBlocks.Stars(lowestQuality))
        { Justify = Align.Centre, Items = Align.Centre }.High(250));
    }

    /// <summary>
    /// The figure counts finished steps over the bike's components: levels 2, 1 and 0 give 3/15.
    /// While a job runs, the job takes the free width and the button shrinks to its icon, with the
    /// caption moved to the tip.
    /// </summary>
    Row ResearchLine(ClubBike bike) => new(16,
        bike.Researched > 0 ? BikeBlocks.Job(bike, ClubBike.ComponentName(bike.Researched)).Grow() : null,
        Values.Figure($"{N(bike.Levels.Sum())}/{N(ClubBike.HighestLevel * bike.Levels.Length)}", T("txtInvestigation"))
            .With(steps => steps.Grow = bike.Researched > 0 ? 0 : 1),
        new Button(
            bike.Researched > 0 ? "" : T("txtWorkshop"),
            () => Hub.Open(Window.Research, new ResearchScreen(Hub, bike.Code)),
            icon: "tool")
            .Tip(bike.Researched > 0 ? T("txtWorkshop") : null).Named("Workshop"));
}
