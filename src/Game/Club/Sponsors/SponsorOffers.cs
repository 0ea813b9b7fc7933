/*
 * Shows the offers that SponsorDeal draws for one slot, or an empty state when there are none, and
 * leaves the choice to the base class until accepting one signs it and goes back.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The three sponsors that would take an empty slot.</summary>
public sealed class SponsorOffers(ManagerControl hub, int slot) : OfferScreen(hub)
{
    public override string Title => SponsorBlocks.SlotName(slot);

    public override void Refresh() => MostrarPatrocinadores();

    void MostrarPatrocinadores()
    {
        // Asking for offers can write to the store, because the draw may give one of them tokens
        // and saves that at once.
        var offers = new SponsorDeal(Store).Offers(slot, Hub.clubItem.Level, App.Dice);
        if (offers.Count == 0)
            Fill(new Card(0, Blocks.EmptyState(Title, T("txtNoSponsorOffers"))).Grow());
        else
            Present($"{T("txtSponsorOfferNote")}\n{T("txtSponsorBonusNote")}", T("txtSignContract"), offers.Select(OfferOf));
    }

    Offer OfferOf(SponsorTerms terms, int index) =>
        new($"Offer{index + 1}", SponsorBlocks.Terms(terms), () => CerrarTratoPatrocinador(terms), Figures(terms));

    static IEnumerable<(string, string)> Figures(SponsorTerms terms)
    {
        // This is the sum that SponsorDeal.Sign books as sponsor income on signing, so the two
        // must change together.
        yield return (SponsorBlocks.Income(terms.Initial + terms.Daily), T("txtNowWithFirstDay"));
        yield return (SponsorBlocks.Income(terms.Daily), T("txtThenEachDay"));
        if (terms.Sponsor.Tokens > 0)
            yield return (Signed(terms.Sponsor.Tokens), T("txtTokensOnce"));
    }

    void CerrarTratoPatrocinador(SponsorTerms terms)
    {
        new SponsorDeal(Store).Sign(terms);
        Hub.Back();
    }
}
