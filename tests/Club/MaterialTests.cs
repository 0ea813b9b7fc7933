/*
 * Checks the bike supplier's contract and the research that mechanics do on bike components. Two
 * theories test the bare formulas; the others sign, research and change contracts on the screen
 * and then read the store. A contract has to be signed before there are bikes to work on, and
 * HireMechanics has to run before a research can start. The mechanics it adds, 901 and 902, need
 * six and ten days, and the season's end on day 72 decides which of them may begin.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Club;

public sealed class MaterialTests : EquipmentTest
{
    /// <summary>
    /// The rows fit a bonus of twice the distance from 50, and ten days less a tenth of the bonus,
    /// cut to a whole number and never under one day. For 72.5 that is 45, and 10 - 4 = 6; for 45.5
    /// it is -9, which cuts to 0 and leaves 10.
    /// </summary>
    [Theory]
    [InlineData(50, 0, 10)]
    [InlineData(72.5f, 45, 6)]
    [InlineData(45.5f, -9, 10)]
    [InlineData(30, -40, 14)]
    [InlineData(100, 100, 1)]
    [InlineData(106, 112, 1)]
    public void A_better_mechanic_is_quicker(float average, int bonus, int days) =>
        Assert.Equal((bonus, days), (MaterialDeal.ResearchBonus(average), MaterialDeal.ResearchDays(average)));

    /// <summary>
    /// The values stand in the order of ClubBike.Abilities, so reordering that list breaks each row
    /// even if no value changes.
    /// </summary>
    [Theory]
    [InlineData(1, 2, new[] { 3, 0, 5 }, new[] { 95, 85, 93, 85, 90, 90, 85 })]
    [InlineData(2, 1, new[] { 1, 2, 3 }, new[] { 80, 88, 70, 86, 80, 87, 65 })]
    [InlineData(3, 3, new[] { 2, 1, 0 }, new[] { 95, 85, 70, 70, 80, 85, 98 })]
    public void A_bike_is_its_quality_and_its_research(int code, int quality, int[] levels, int[] values) =>
        Assert.Equal(values, ClubBike.Abilities.Select(new ClubBike(code, quality, levels).Value));

    /// <summary>
    /// Each signing pays the whole first day of the new contract: 10,000, 15,000, then 20,000. The
    /// third figure moves only by the difference to the contract before, 15,000 - 10,000 = 5,000.
    /// The best quality also takes ten tokens.
    /// </summary>
    [Fact]
    public void Signing_pays_the_first_day_and_restates_the_daily_cost()
    {
        Assert.Equal((-10_000, 0, -10_000, -10_000), Moved(Cause.MaterialAndTransport, () => Game.SignMaterial(1)));
        Assert.Equal(2, Store.GetBikes(Db).Count);
        Assert.Equal((-15_000, 0, -5_000, -15_000), Moved(Cause.MaterialAndTransport, () => Game.SignMaterial(2)));
        Assert.Equal((-20_000, -10, -5_000, -20_000), Moved(Cause.MaterialAndTransport, () => Game.SignMaterial(3)));
        Assert.Equal(Window.Home, OnShow);
    }

    [Theory]
    [InlineData(9, 0)]
    [InlineData(10, 20_000)]
    public void The_best_quality_takes_ten_tokens(int tokens, int dailyCost)
    {
        // Adds the difference to the present balance, so the club holds exactly the number of
        // tokens in the row.
        Store.SumarPanoja(Db, tokens - Store.Tokens(Db), Cause.Tokens);
        Game.Press("IndexMaterial").Press("Offers").Press("Quality3").Press("Accept");
        Assert.Equal(dailyCost, Store.ApagarporMaterial(Db));
    }

    [Fact]
    public void A_contract_that_cannot_be_paid_is_not_signed()
    {
        // With the ledger jammed the payment fails. The signing must fail with it: no daily cost,
        // no bikes, and the offers still open.
        JamLedger();
        Game.ExpectErrors("jammed").Press("IndexMaterial").Press("Offers").Press("Quality1").Press("Accept");
        Assert.Equal((0, Window.MaterialSponsors), (Store.ApagarporMaterial(Db), OnShow));
        Assert.Empty(Store.GetBikes(Db));
    }

    [Fact]
    public void Research_binds_a_mechanic_and_a_bike_until_the_contract_changes()
    {
        HireMechanics();
        Game.SignMaterial().Press("IndexMaterial").Press("Bike2/Workshop").Press("Component3/Research").Press("Mechanic901/Start");

        var mechanic = Store.GetMechanics(free: false, Db).Single(one => one.Code == 901);
        // StatusType 23 joins bike 2 and component 3. The six days are those of a 72.5 mechanic in
        // the theory above.
        Assert.Equal((StaffStatus.Researching, 23, 6), (mechanic.Status, mechanic.StatusType, mechanic.StatusDays));
        Assert.Equal([3, 6], Store.Investigando(Db, 2));
        Assert.Equal(0.4f, Game.Find("Component3").Find<Bar>()!.Share, 3);
        // While one component is being researched the same bike offers no second research. Another
        // bike does, but the busy mechanic is missing from its list.
        Assert.False(Game.Has("Component1/Research"));
        Assert.False(Game.Key(Key.Escape).Press("Bike1/Workshop").Press("Component1/Research").Has("Mechanic901"));

        // A new contract would end the research, so it asks first. Cancel keeps component 3 with
        // its six days; only Confirm clears them.
        Game.Press("IndexMaterial").Press("Offers").Press("Quality2").Press("Accept").Press("Cancel");
        Assert.Equal([3, 6], Store.Investigando(Db, 2));
        Game.Press("Accept").Press("Confirm");
        Assert.Equal([0, 0], Store.Investigando(Db, 2));
    }

    // The quicker of the two mechanics takes six days, the other ten.
    [Theory]
    [InlineData(62, true, true)]
    [InlineData(63, true, false)]
    [InlineData(66, true, false)]
    [InlineData(67, false, false)]
    public void Research_that_the_seasons_end_would_cut_off_is_neither_proposed_nor_started(int day, bool quick, bool slow)
    {
        HireMechanics();
        Game.SignMaterial();
        // The day is changed in the database, so the hub is started again to read it.
        Run($"UPDATE catalogue.GameData SET Day = {day}, Status = {(int)DayState.PassDay}");
        Game.Start(SceneId.Hub);
        Assert.Equal(quick, Game.Has("WarningMaterial"));

        Game.Press("IndexMaterial").Press("Bike2/Workshop").Press("Component3/Research").Picture($"material-mechanics-day-{day}");

        Assert.Equal((quick, slow), (Game.Find("Mechanic901/Start").IsEnabled, Game.Find("Mechanic902/Start").IsEnabled));
        Assert.Equal(!quick, Game.Read("Mechanic901").Contains("After day 66 ", StringComparison.Ordinal));
        Assert.Equal(!slow, Game.Read("Mechanic902").Contains("After day 62 ", StringComparison.Ordinal));
        if (!quick)
            return;
        // Takes the slower mechanic whenever he is allowed, which is the tightest case: started on
        // day 62, he finishes only as day 72 arrives.
        Game.Press($"Mechanic{(slow ? 902 : 901)}/Start");
        var days = new PasoDia(Store, Game.Find<ManagerControl>().UserData);
        // CargarActual reads the stored day before the first test of the loop, which stops on
        // reaching the last day, before the season turns.
        for (days.CargarActual(); days.Day < PasoDia.LastDay;)
            days.siguienteEstado();
        Assert.Equal([0, 0], Store.Investigando(Db, 2));
        Assert.Contains(Store.ObtenerMensajes(Db), message => message.Title == "msgTMaterialInvestigado");
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_material_screen_has_room_for_its_texts(string language)
    {
        Begin(language).Press("IndexMaterial");
        Look("material-empty");
        Game.Press("Offers").Press("Quality3");
        Look("material-offers");
        Game.Press("Accept").Press("Bike3/Workshop").Press("Component1/Research");
        Look("material-no-mechanic");
        // Hired only now, because the picture before needs a club without mechanics.
        HireMechanics();
        Run("UPDATE SponsorsMaterial SET CuadroContra = 2, RuedasContra = 5, CambiosEstandar = 1 WHERE Seleccionado > 0");
        Assert.False(Game.Key(Key.Escape).Has("Component3/Research"));
        Game.Press("Component1/Research");
        Look("material-mechanics");
        Game.Press("Mechanic901/Start");
        Look("material-research");
        Game.Key(Key.Escape);
        Look("material");
        // The research is still running, so accepting another quality brings up the question that
        // is pictured next.
        Game.Press("Offers").Press("Quality1").Press("Accept");
        Look("material-change");
    }

    /// <summary>
    /// The averages fix the research times the tests rely on: 72.5 gives six days and 45.5 gives
    /// ten. The long name also gives the layout test a wide text.
    /// </summary>
    void HireMechanics() => Run("""
        INSERT INTO Mechanic (MechanicCode, Name, Surname, Country, Media, Seasons, Jugador)
        VALUES (901, 'Maximiliano', 'Etxeberria Goikoetxea', 5, 72.5, 1, 1), (902, 'Jo', 'Claes', 17, 45.5, 1, 1)
        """);
}
