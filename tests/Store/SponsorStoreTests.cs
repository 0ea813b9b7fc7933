/*
 * Tests the life of sponsor and bike maker deals against a real store: offers are drawn for a
 * slot, one is signed, and daily updates pay it, end it and free the slot. Maker deals set the
 * bikes' abilities and cost, and research raises single abilities day by day. The constructor
 * replaces the delivered sponsors with eight alike, so amounts can be foretold although the draw
 * can't. Results are read from the booked finances, the inbox and the tables.
 */
namespace Musette.Tests.Store;

public sealed class SponsorStoreTests : EconomyTest
{
    /// <summary>
    /// The old rows must go first, since the tests count on exactly eight sponsors and eight
    /// makers. All sponsors have the same terms, so it doesn't matter which one a slot draws.
    /// </summary>
    public SponsorStoreTests()
    {
        Test.Run("""
            DELETE FROM Sponsors; DELETE FROM SponsorsMaterial; DELETE FROM Mechanic;
            REPLACE INTO Bike (BikeCode) VALUES (1), (2), (3)
            """);
        Test.Run("""
            INSERT INTO Sponsors (SponsorCode, Nombre, TiempoContrato, AportacionDiaria) VALUES (@code, 'Sponsor ' || @code, 2, 50);
            INSERT INTO SponsorsMaterial (CodigoSponsorMaterial, Nombre, TipoMaterial, Modelo1, Modelo2, Modelo3)
            VALUES (@code, 'Maker ' || @code, 1, 'Steel', 'Alloy', 'Carbon')
            """, Enumerable.Range(1, 8).Select(code => new { code }));
    }

    /// <summary>
    /// Asking for offers also ties them to the slot, so the order of calls decides who is left for
    /// the next one. The codes are sorted to make two answers comparable.
    /// </summary>
    int[] Offers(int slot) => [.. Store.GetPatrocinadores(Db, slot).Select(offer => offer.CodigoSponsor).Order()];

    /// <summary>
    /// The expected rows of numbers in the tests below follow this order.
    /// </summary>
    static int[] Abilities(SQLiteControl.BikeItem bike) =>
        [bike.MediaMontana, bike.AltaMontana, bike.Llano, bike.Contra, bike.Paves, bike.Descenso, bike.Sprint];

    /// <summary>
    /// The cast cuts off the fraction: the second slot gets half of the first, 16,666. Two per cent
    /// give 599, more than twice 299, so the share must not be rounded before it is multiplied.
    /// </summary>
    [Theory]
    [InlineData(50, 60, 1, 33_333)]
    [InlineData(1, 27, 1, 299)]
    [InlineData(2, 27, 1, 599)]
    [InlineData(50, 60, 2, 16_666)]
    [InlineData(50, 60, 5, 10_416)]
    public void A_days_share(int percent, int level, int slot, int paid) =>
        Assert.Equal(paid, (int)SQLiteControl.SponsorDayAmount(percent, level, slot));

    [Fact]
    public void Offers_stay_with_their_slot()
    {
        int[][] offers = [Offers(1), Offers(2), Offers(3)];

        // Three offers each for the first two slots leave two of the eight for the third.
        Assert.Equal([3, 3, 2], offers.Select(slot => slot.Length));
        Assert.Distinct(offers.SelectMany(slot => slot));
        Assert.Equal(offers[0], Offers(1));
        // A sponsor that is only on offer loads as code 0, which stands for no contract.
        Assert.Equal(0, Store.CargarPatrocinadorSeleccionado(Db, offers[0][0]).CodigoSponsor);
        Assert.Throws<KeyNotFoundException>(() => Store.CerrarTratoPatrocinador(Db, 99, 60));
    }

    [Fact]
    public void A_contract_pays_one_day_more_than_it_lasts_and_then_frees_its_slot()
    {
        var (code, others) = (Offers(1)[0], Offers(2));
        // The tokens are set while the sponsor is still an offer, and signing must keep them.
        Store.ActualizarSponsorsTokens(Db, code, 5, 2);
        Store.CerrarTratoPatrocinador(Db, code, 60);
        var signed = Store.CargarPatrocinadorSeleccionado(Db, code);
        Assert.Equal((1, 2, 5, 2), (signed.TipoPatrocinador, signed.DiaFinContrato, signed.Tokens, signed.TokenDePrima));

        for (var day = 1; day <= 5; day++)
            Store.ActualizarContratoSponsors(Db, day, 2);

        // The contract ends on day 2 but is paid on days 1, 2 and 3, which makes 99,999. Days 4
        // and 5 show that nothing follows.
        Assert.Equal(3 * 33_333, Booked(Cause.Sponsors).Season);
        // A sum of zero means neither offered nor signed and without tokens, so only the offers of
        // slot 2 may be left.
        Assert.Equal(others, Test.Rows<int>("SELECT SponsorCode FROM Sponsors WHERE ApareceComoPatrocinador + Seleccionado + Tokens > 0"));
        var message = Assert.Single(Inbox);
        Assert.Equal(("msgTFinContratoPatrocinador", "3/2", $"Sponsor {code}"), (message.Title, message.Date, message.Valor1));
    }

    [Fact]
    public void An_offer_that_was_passed_over_returns_to_the_pool_with_its_token_prize()
    {
        var (signed, passedOver) = (Offers(1)[0], Offers(1)[1]);
        Store.ActualizarSponsorsTokens(Db, passedOver, 5, 2);
        Store.CerrarTratoPatrocinador(Db, signed, 60);

        for (var day = 1; day <= 5; day++)
            Store.ActualizarContratoSponsors(Db, day, 2);

        // Unlike a sponsor whose contract has run out, this one keeps its 5 and 2; only the mark
        // of being on offer is cleared.
        Assert.Equal([(0, 5, 2)], Test.Rows<(int, int, int)>(
            "SELECT ApareceComoPatrocinador, Tokens, TokenDePrima FROM Sponsors WHERE SponsorCode = @passedOver", new { passedOver }));
    }

    [Fact]
    public void One_maker_is_on_offer_and_the_quality_decides_bikes_and_cost()
    {
        var maker = Store.GetPatrocinadoresMaterial(Db)[0].CodigoSponsorMaterial;
        Assert.Equal(maker, Store.GetPatrocinadoresMaterial(Db)[0].CodigoSponsorMaterial);
        // Before the first deal the chosen quality is -1 and nothing is owed.
        Assert.Equal((-1, 0), (Store.CargarPatrocinadoresMaterialContratados(Db).Seleccionado, Store.ApagarporMaterial(Db)));

        Store.CerrarTratoPatrocinadorMaterial(Db, maker, 1);
        // The lowest quality brings two bikes; the deal for quality 3 below replaces it and brings
        // a third.
        Assert.Equal([[80, 80, 85, 80, 85, 85, 85], [85, 85, 80, 65, 70, 85, 80]], Store.GetBikes(Db).Select(Abilities));

        Store.CerrarTratoPatrocinadorMaterial(Db, maker, 3);
        // Payment has to come before the reset, which drops the maker and with it the cost. The
        // bikes outlast the reset and still carry the maker's code, quality and model.
        Store.PagarMaterial(Db);
        Store.ReiniciarPatrocinadores(Db);

        var bike = Store.GetBikes(Db)[2];
        Assert.Equal([85, 70, 95, 95, 70, 85, 80], Abilities(bike));
        Assert.Equal((maker, 3, $"Maker {maker}", "Carbon"), (bike.ImageCode, bike.Gama, bike.Name, bike.Model));
        Assert.Equal(-20_000, Booked(Cause.MaterialAndTransport).Season);
        Assert.Equal(0, Store.CargarPatrocinadoresMaterialContratados(Db).CodigoSponsorMaterial);
    }

    [Fact]
    public void Research_ends_on_its_last_day_and_is_lost_with_a_new_deal()
    {
        Store.CerrarTratoPatrocinadorMaterial(Db, 4, 2);
        Store.InvestigarComponente(Db, 2, 1, 2, 7);
        Store.InvestigarComponente(Db, 3, 2, 2, 8);
        // Nine days are too long to finish here: after three updates 6 remain, and the new deal
        // then breaks the research off.
        Store.InvestigarComponente(Db, 1, 3, 9, 9);
        Test.Run("INSERT INTO Mechanic (MechanicCode, Status) VALUES (9, 2), (10, 1)");

        Store.ActualizarInvestigaciones(Db);
        Assert.Equal([1, 1], Store.Investigando(Db, 2));
        Assert.Empty(Inbox);
        Store.ActualizarInvestigaciones(Db);
        Assert.Equal([0, 0], Store.Investigando(Db, 2));
        // This third update must neither raise the finished parts again nor send their messages
        // twice.
        Store.ActualizarInvestigaciones(Db);

        var maker = Store.CargarPatrocinadoresMaterialContratados(Db);
        Assert.Equal((1, 1, 0, 6), (maker.CuadroMontana, maker.CambiosContra, maker.RuedasEstandar, maker.DiasRestantesEstandar));
        Assert.Equal((91, 91), (Store.GetBikes(Db)[1].AltaMontana, Store.GetBikes(Db)[2].Contra));
        Assert.Equal(
            [("txtBiciEspecialidadMontana", "txtHighMountain"), ("txtBiciEspecialidadContra", "txtContra")],
            Inbox.Select(message => (message.Valor1, message.Valor2)));

        // Even the same maker and quality count as a new deal: the finished frame falls from 1 to
        // 0 and the ability from 91 to 90. Mechanic 9 is freed from the broken research, while 10,
        // who had no part in it, keeps his status.
        Store.CerrarTratoPatrocinadorMaterial(Db, 4, 2);
        Assert.Equal((0, 90), (Store.CargarPatrocinadoresMaterialContratados(Db).CuadroMontana, Store.GetBikes(Db)[1].AltaMontana));
        Assert.Equal([0, 0], Store.Investigando(Db, 1));
        Assert.Equal([0, 1], Test.Rows<int>("SELECT Status FROM Mechanic"));
    }
}
