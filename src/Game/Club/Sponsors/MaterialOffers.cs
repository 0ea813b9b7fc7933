/*
 * Shows one bike maker's contract at each quality as cards to choose from, and signs the chosen
 * one. Refresh reads the maker and turns each quality into an Offer, which the base class lays out
 * and whose action it hands to the accept button. That action goes through ConfirmChange to
 * CerrarTratoPatrocinadorMaterial, which has MaterialDeal sign and then leaves the screen.
 */
using Musette.Game.Avatars;
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>One maker's offer in its three qualities.</summary>
public sealed class MaterialOffers(ManagerControl hub) : OfferScreen(hub)
{
    const float BikeColumn = 72;

    /// <summary>
    /// Indexed by bike code minus 1, so the order must follow ClubBike.Codes.
    /// </summary>
    static readonly string[] BikeHeadKeys = ["txtBikeStandardShort", "txtBikeClimbingShort", "txtBikeTimeTrialShort"];

    public override void Refresh() => MostrarPatrocinadoresMaterial();

    void MostrarPatrocinadoresMaterial()
    {
        var maker = new MaterialDeal(Store).Maker();
        var note = $"{T("txtMaterialOfferNote")}\n{T("txtRivalsBikesNote")}";
        Present(note, T("txtSignContract"), MaterialDeal.Qualities.Select(quality => OfferOf(maker, quality)));
    }

    Offer OfferOf(PatrocinadorMaterialItem maker, int quality)
    {
        var brand = MaterialDeal.BrandOf(maker);
        var tokens = MaterialDeal.TokenPrice(quality);
        // Only a quality with a token price can be locked: the best one costs 10, so 9 tokens lock
        // it and 10 open it. A locked offer gets no accept action below, which keeps its card from
        // being chosen.
        var isLocked = tokens > 0 && Store.Tokens(Db) < tokens;
        var content = new Column(8,
            new Stack(new BikePicture(1, brand, quality), BrandLogo.Mark(brand).Pinned(Align.Start, Align.Start, 8, 8)).Grow(),
            new Row(8, new Label($"{brand.Name} {MaterialDeal.ModelOf(maker, quality)}", Styles.Screen.Sized(24)).Squeezed().Grow(),
                maker.Seleccionado == quality ? Signs.Badge(T("txtCurrentDeal")) : null, BikeBlocks.Stars(quality)),
            Comparison([.. ClubBike.Codes.Select(code => ClubBike.New(code, quality))]),
            new Row(8, Costs.Daily(MaterialCost(quality)).Grow(), tokens > 0 ? TokenPrice(tokens, isLocked) : null));
        return new($"Quality{quality}", content, isLocked ? null : () => ShowConfirmarCambioSponsor(maker, quality),
            [.. CostFigures(MaterialCost(quality)), .. tokens > 0 ? [(N(tokens), T("txtTokensOnce"))] : Array.Empty<(string, string)>()]);
    }

    static Row TokenPrice(int tokens, bool isLocked) => new(6,
        new Icon(isLocked ? "lock" : "coins", 18, isLocked ? Colours.Red : Colours.Ink),
        new Label(T("txtNeedsTokens", tokens), Styles.Strong.Sized(14), isLocked ? Colours.Red : Colours.Ink));

    /// <summary>
    /// The bikes come from ClubBike.New with their levels at 0, so the table compares them as
    /// delivered, without the research done under the present contract.
    /// </summary>
    static Column Comparison(List<ClubBike> bikes)
    {
        static Row Line(string caption, IEnumerable<Label> cells) =>
            new Row(0, cells.Select(cell => cell.Squeezed().Right().Wide(BikeColumn)).Prepend(new Label(caption).Squeezed().Grow()))
                .High(25);
        static Label Cell(ClubBike bike, int ability) =>
            bike.IsSupplied ? new(N(bike.Value(ability)), Styles.Value) : new("–", Styles.Value, Colours.Faded);

        return Blocks.Ruled([
            Line("", bikes.Select(bike => new Label(T(BikeHeadKeys[bike.Code - 1]), Styles.Head, Colours.Ink3))),
            .. ClubBike.Abilities.Select(ability => Line(T(Ability.TextKey(ability)), bikes.Select(bike => Cell(bike, ability)))),
            new Spacer(0)]);
    }

    /// <summary>
    /// The question is skipped when the present quality costs 0 a day. Otherwise the popup compares
    /// both daily costs and, for a quality with a token price, adds the tokens as a further line.
    /// </summary>
    void ShowConfirmarCambioSponsor(PatrocinadorMaterialItem maker, int quality) => ConfirmChange(
        T("txtChangeContract"), T("txtResearchIsLost"), MaterialCost(maker.Seleccionado), MaterialCost(quality),
        () => CerrarTratoPatrocinadorMaterial(maker, quality),
        MaterialDeal.TokenPrice(quality) is > 0 and var tokens ? Values.Fact(T("txtTokensOnce"), N(tokens), Colours.Red) : null);

    void CerrarTratoPatrocinadorMaterial(PatrocinadorMaterialItem maker, int quality)
    {
        new MaterialDeal(Store).Sign(maker.CodigoSponsorMaterial, quality);
        Hub.Back();
    }
}
