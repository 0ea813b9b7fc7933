using Musette.Game.Avatars;

namespace Musette.Game.Club;

/// <summary>What a sponsor pays a club of some level for one of its slots.</summary>
public sealed record SponsorTerms(PatrocinadorItem Sponsor, int Level, int Slot)
{
    public Brand Brand => new(Sponsor.CodigoSponsor, Sponsor.Nombre);

    public int Initial => OverTheContract(Sponsor.AportacionInicial);

    public int Daily => (int)SponsorDayAmount(Sponsor.AportacionDiaria, Level, Slot);

    /// <summary>A signed contract keeps the level that the club had then.</summary>
    public static SponsorTerms OfSigned(PatrocinadorItem sponsor) => new(sponsor, sponsor.Nivel, sponsor.TipoPatrocinador);

    public bool Pays(WinBonus win) => Share(win) > 0;

    /// <summary>Less what was given up for the tokens.</summary>
    public int Bonus(WinBonus win)
    {
        var givenUp = Sponsor.TokenDePrima == (int)win ? Sponsor.Tokens * BonusGivenUpPerToken : 0;
        return Math.Max(0, OverTheContract(Share(win)) - givenUp) / (win == WinBonus.Stage ? 2 : 1);
    }

    int Share(WinBonus win) =>
        win switch { WinBonus.Stage => Sponsor.PrimaEtapa, WinBonus.Race => Sponsor.PrimaCarrera, _ => Sponsor.PrimaGranVuelta };

    int OverTheContract(int share) => (int)(SponsorDayAmount(share, Level, Slot) * Sponsor.TiempoContrato);
}

/// <summary>The offers for a sponsor's slot, and signing one.</summary>
public sealed class SponsorDeal(SQLiteControl store)
{
    const int TokenOffersInHundred = 41, BonusPerToken = 20_000;

    /// <summary>Of the sponsors that are newly drawn, one at most trades part of a bonus for tokens.</summary>
    public List<SponsorTerms> Offers(int slot, int level, Dice dice) => store.Together(store.Db, () =>
    {
        var offers = store.GetPatrocinadores(store.Db, slot).ConvertAll(sponsor => new SponsorTerms(sponsor, level, slot));
        if (offers.Find(MayOfferTokens) is { } offer && dice.Below(100) < TokenOffersInHundred)
            AddTokens(offer, dice.Pick([WinBonus.Stage, WinBonus.Race]));
        // Sorted only now: the draw decides who offers tokens, and the cards keep their places on a second visit.
        return offers.OrderBy(terms => terms.Sponsor.CodigoSponsor).ToList();
    });

    /// <summary>Books the signing money, the first day and the tokens.</summary>
    public void Sign(SponsorTerms offer) => store.Together(store.Db, () =>
    {
        store.CerrarTratoPatrocinador(store.Db, offer.Sponsor.CodigoSponsor, offer.Level);
        store.SumarPanoja(store.Db, offer.Initial + offer.Daily, Cause.Sponsors);
        // Today's figure is what comes in every day.
        store.RestarPanojaCalculoDiario(store.Db, offer.Initial, Cause.Sponsors);
        store.SumarPanoja(store.Db, offer.Sponsor.Tokens, Cause.Tokens);
    });

    static bool MayOfferTokens(SponsorTerms offer) =>
        offer.Sponsor is { TipoPatrocinador: 0, Tokens: < 1 } && Enum.GetValues<WinBonus>().Any(offer.Pays);

    void AddTokens(SponsorTerms offer, WinBonus from)
    {
        var sponsor = offer.Sponsor;
        sponsor.Tokens = offer.Bonus(from) / BonusPerToken;
        sponsor.TokenDePrima = (int)from;
        store.ActualizarSponsorsTokens(store.Db, sponsor.CodigoSponsor, sponsor.Tokens, sponsor.TokenDePrima);
    }
}
