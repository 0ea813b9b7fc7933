/*
 * Turns a sponsor's terms into the texts and rows that the sponsor screens show, with sums
 * formatted by Salaries and a dash for what is not paid.
 */
using Musette.Game.Look;
using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>What the sponsors' screens have in common.</summary>
static class SponsorBlocks
{
    /// <summary>
    /// Indexed by the WinBonus value minus 1, so the order must follow the enum, whose values have
    /// to start at 1.
    /// </summary>
    static readonly string[] BonusKeys = ["txtBonusStageWin", "txtBonusRaceWin", "txtBonusGrandTourWin"];

    /// <summary>
    /// Slots from 3 on are partners, counted from 1: slot 4 is partner 2.
    /// </summary>
    public static string SlotName(int slot) =>
        slot switch { 1 => T("txtMainSponsor"), 2 => T("txtSecondSponsor"), _ => T("txtPartnerN", slot - 2) };

    public static string Income(long amount) => (amount > 0 ? "+" : "") + Salaries.ParseDineroDecimal(amount);

    /// <summary>Every line stands in every contract, with a dash for what is not paid, so that offers can be read across.</summary>
    public static Column Terms(SponsorTerms terms) => new(8,
        new Hoarding(terms.Brand).Grow(),
        new Row(8, new Label(terms.Sponsor.Nombre, Styles.Screen.Sized(24)).Squeezed().Grow(), Tokens(terms.Sponsor.Tokens)),
        Blocks.Ruled(
            Values.Fact(T("txtContractLength"), T("txtNDays", terms.Sponsor.TiempoContrato)),
            Values.Line(T("txtClubLevel"), terms.Level)),
        Blocks.GroupLabel(T("txtPayments")),
        Blocks.Ruled(
            Amount(T("txtOnSigning"), terms.Initial, terms.Sponsor.AportacionInicial > 0),
            Amount(T("txtPerDay"), terms.Daily, terms.Sponsor.AportacionDiaria > 0)).Named("Payments"),
        Blocks.GroupLabel(T("txtWinBonuses")),
        Blocks.Ruled(Enum.GetValues<WinBonus>().Select(win => Amount(T(BonusKeys[(int)win - 1]), terms.Bonus(win), terms.Pays(win))))
            .Named("Bonuses"));

    /// <summary>
    /// For the bonuses isPaid comes from the sponsor's share, not from the amount: a bonus wholly
    /// given up for tokens still shows as a sum of 0 and not as a dash.
    /// </summary>
    static Row Amount(string caption, int amount, bool isPaid) =>
        isPaid ? Values.Fact(caption, Salaries.ParseDineroDecimal(amount), Colours.Green) : Values.Fact(caption, "–", Colours.Faded);

    static Row? Tokens(int tokens) => tokens < 1 ? null
        : new Row(4, new Icon("coins", 18), new Label(Signed(tokens), Styles.Number))
            .Tip($"{T("txtTokensOnce")}\n{T("txtAboutTokens")}").Named("TokenPrize");
}
