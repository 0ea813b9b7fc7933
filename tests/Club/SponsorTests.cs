/*
 * Checks which sponsors are offered for a slot, what they pay and how a contract runs out. Rules
 * about the draw go straight to SponsorDeal with scripted dice, while signing goes through the
 * screens and is measured with Moved. AllOffer gives the sponsors equal terms first, so the
 * expected amounts hold whichever of them are drawn. Offers are kept in the store, so a later call
 * for the same slot finds them again.
 */
using Musette.Game.Club;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

public sealed class SponsorTests : EquipmentTest
{
    const int Level = 90, Partner = 3;

    /// <summary>Whichever sponsors are drawn, they offer the same.</summary>
    void AllOffer(int stage = 0, int race = 0, int grandTour = 0) => Run($"""
        UPDATE Sponsors SET TiempoContrato = 72, AportacionInicial = 10, AportacionDiaria = 50,
                            PrimaEtapa = {stage}, PrimaCarrera = {race}, PrimaGranVuelta = {grandTour}
        """);

    /// <summary>The one with tokens first.</summary>
    List<SponsorTerms> Offers(int slot, params int[] throws) =>
        [.. Cards(slot, throws).OrderByDescending(offer => offer.Sponsor.Tokens)];

    /// <summary>
    /// Keeps the order in which the deal returns the offers, which is the order of the cards on
    /// screen. Each call builds a new SponsorDeal, so whatever two calls share must come from the
    /// store.
    /// </summary>
    List<SponsorTerms> Cards(int slot, params int[] throws) => new SponsorDeal(Store).Offers(slot, Level, new Loaded(throws));

    void SetLevel(int level)
    {
        Run($"UPDATE Team SET Level = {level} WHERE Player = 1");
        // The hub holds the club in memory and would go on using the old level without this.
        Game.Find<ManagerControl>().ReloadClub();
    }

    /// <summary>
    /// A first throw of 40 still grants tokens and 41 does not; the second throw picks the bonus
    /// that pays for them. A race bonus of 45,000 drops to 25,000 in exchange for 2 tokens. In the
    /// last row both bonuses are zero, so even the luckiest throw has nothing to trade.
    /// </summary>
    [Theory]
    [InlineData(40, WinBonus.Race, 4, 2, 2, 25_000)]
    [InlineData(40, WinBonus.Stage, 4, 2, 2, 35_000)]
    [InlineData(41, WinBonus.Race, 4, 2, 0, 45_000)]
    [InlineData(0, WinBonus.Stage, 0, 0, 0, 0)]
    public void One_new_offer_may_trade_part_of_a_bonus_for_tokens(int luck, WinBonus from, int stage, int race, int tokens, int bonus)
    {
        AllOffer(stage, race, grandTour: 5);
        // The second call asks for the same slot again with a lucky throw. It must return the
        // first result, so a player cannot look again until tokens turn up.
        foreach (var offers in new[] { Offers(Partner, luck, (int)from - 1), Offers(Partner, 0, 1) })
        {
            Assert.Equal([tokens, 0, 0], offers.Select(offer => offer.Sponsor.Tokens));
            Assert.Equal(bonus, offers[0].Bonus(from));
        }
    }

    [Fact]
    public void Any_of_the_three_may_offer_the_tokens_and_their_cards_keep_their_places()
    {
        AllOffer(race: 2);
        var places = new SortedSet<int>();
        for (var draw = 0; draw < 40; draw++)
        {
            // Forgets the offers made and their tokens, so that each round is a new draw. If the
            // three places are equally likely, 40 rounds miss one of them less than once in three
            // million runs.
            Run("UPDATE Sponsors SET ApareceComoPatrocinador = 0, Tokens = 0");
            var cards = Cards(1, 0, 1);
            places.Add(cards.FindIndex(offer => offer.Sponsor.Tokens > 0));
            // Cards(1) is given no throws, and a throw would fail on the empty queue. The cards
            // therefore come back in their places without any dice.
            Assert.Equal(cards.Select(offer => offer.Sponsor.Nombre), Cards(1).Select(offer => offer.Sponsor.Nombre));
        }
        Assert.Equal([0, 1, 2], places);
    }

    [Fact]
    public void Signing_books_the_money_and_the_tokens_and_keeps_the_level()
    {
        AllOffer(race: 2);
        SetLevel(50);
        // FindIndex counts from 0 and the Offer buttons from 1.
        var withTokens = Cards(1, 0, 1).FindIndex(offer => offer.Sponsor.Tokens > 0) + 1;
        Game.Press("WarningSponsors").Key(Key.Enter).Press($"Offer{withTokens}");
        Assert.Equal("+427.8 k Now, day one included +27.8 k Then each day +7 Tokens, one-off", Game.Read("Figures"));
        // Cash grows by 400,000 on signing plus 27,777 for the first day. The raise to level 80
        // afterwards must leave both payments as they were agreed at level 50.
        Assert.Equal((427_777, 7, 27_777, 427_777), Moved(Cause.Sponsors, () => Game.Press("Accept")));

        SetLevel(80);
        Game.Press("Slot1");
        Assert.Equal(Window.Sponsors, OnShow);
        Assert.Equal("On signing 400.0 k Per day 27.8 k", Game.Read("Contract/Payments"));
        Assert.Equal("Stage win – Race win 10.0 k Grand tour win –", Game.Read("Contract/Bonuses"));
    }

    [Fact]
    public void Each_slot_shows_its_own_contract()
    {
        Game.SignSponsor(slot: 4).SignSponsor(slot: 2, offer: 3).Press("IndexSponsors");
        // Slot 4 is signed first, yet its sponsor is expected second in this list, after that of
        // slot 2.
        var names = Store.CargarPatrocinadoresContratados(Db).ConvertAll(sponsor => sponsor.Nombre);
        Assert.Equal([true, false, true, false, true], Enumerable.Range(1, 5).Select(slot => Game.Has($"Slot{slot}/Offers")));
        Assert.StartsWith(names[0], Game.Read("Contract"));
        Assert.StartsWith(names[1], Game.Press("Slot4").Read("Contract"));
    }

    [Fact]
    public void Offers_that_were_passed_over_return_with_their_tokens_which_may_eat_the_whole_bonus()
    {
        AllOffer(race: 2);
        var offers = Offers(1, 0, 1);
        new SponsorDeal(Store).Sign(offers[1]);
        Run("UPDATE Sponsors SET DiaFinContrato = 0");
        // Leaves two sponsors to draw from: the one passed over with tokens and the one whose
        // contract runs out in the next step. The throw of 99 then grants no new tokens, so a race
        // bonus of 0 against 45,000 comes from the tokens kept from the first draw.
        Run($"DELETE FROM Sponsors WHERE SponsorCode <> {offers[0].Sponsor.CodigoSponsor} AND Seleccionado = 0");
        Store.ActualizarContratoSponsors(Db, 2, 1);
        var bonuses = Offers(Partner, 99).ToDictionary(offer => offer.Sponsor.CodigoSponsor, offer => offer.Bonus(WinBonus.Race));
        Assert.Equal((0, 45_000), (bonuses[offers[0].Sponsor.CodigoSponsor], bonuses[offers[1].Sponsor.CodigoSponsor]));
    }

    [Fact]
    public void A_sponsor_whose_money_cannot_be_booked_is_not_signed()
    {
        JamLedger();
        // Signing and booking stand or fall together: when the ledger refuses the money, no
        // contract may remain.
        Game.ExpectErrors("jammed").Press("IndexSponsors").Press("Slot1").Press("Offer1").Press("Accept");
        Assert.Empty(Store.CargarPatrocinadoresContratados(Db));
    }

    [Fact]
    public void A_sponsor_still_pays_on_its_last_day()
    {
        Game.SignSponsor(slot: 1);
        // The days left double as the number of contracts expected after the update. With 1 left
        // the sponsor pays and stays; with 0 it pays once more and is gone.
        foreach (var (daysLeft, words) in new[] { (1, "Days left: 1"), (0, "Last day") })
        {
            Run($"UPDATE Sponsors SET DiaFinContrato = {daysLeft}, AportacionDiaria = 50 WHERE Seleccionado = 1");
            Assert.EndsWith(words, Game.Press("IndexSponsors").Read("Slot1"), StringComparison.Ordinal);
            Assert.True(Moved(Cause.Sponsors, () => Store.ActualizarContratoSponsors(Db, 2, 1)).Cash > 0);
            Assert.Equal(daysLeft, Store.CargarPatrocinadoresContratados(Db).Count);
            Game.Key(Key.Escape);
        }
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_sponsor_screen_has_room_for_its_texts(string language)
    {
        Begin(language).Press("IndexSponsors");
        Look("sponsors-empty");
        // A throw of 99 gives no sponsor tokens, so they are written in by hand to have a token
        // offer in the picture.
        Store.ActualizarSponsorsTokens(Db, Offers(1, 99)[0].Sponsor.CodigoSponsor, 3, (int)WinBonus.Race);
        Game.Press("Slot1").Press("Offer1");
        Look("sponsors-offers");
        Game.Press("Accept").SignSponsor(2).SignSponsor(3).SignSponsor(5);
        Run("UPDATE Sponsors SET DiaFinContrato = 9, Nombre = 'Transcontinental Assurances' WHERE ApareceComoPatrocinador = 2");
        Game.Press("IndexSponsors");
        Look("sponsors");
    }

    sealed class Loaded(int[] throws) : Dice(0)
    {
        readonly Queue<int> left = new(throws);

        /// <summary>
        /// Hands out the throws in order and ignores the bound, so a test must pass values that
        /// fit. One throw more than was given raises an InvalidOperationException.
        /// </summary>
        public override int Below(int bound) => left.Dequeue();
    }
}
