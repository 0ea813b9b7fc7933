/*
 * Starts careers through TestGame and compares the hub, the open save database and the template it
 * came from. The first test runs once for the men's world and once for the women's, the second
 * looks at a club whose cash depends on its own costs.
 */
using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Career;

public sealed class CareerStartTests
{
    [Theory, InlineData(false), InlineData(true)]
    public void A_new_career_has_its_club_its_roles_and_its_first_wages(bool women)
    {
        using var game = new TestGame().StartCareer(team: 25, women);
        var (store, db) = (game.Store, game.Store.Db);

        Assert.Equal((SceneId.Hub, 1, 25, "Moreau"), (game.Scene, game.User.gameID, game.User.TeamID, game.User.managerSurname));
        Assert.Equal((store.SlotPath(1), 25, women), (db, store.PlayerTeamCode(db), store.IsWomensWorld(db)));
        Assert.Equal(store.ObtenerNombreEquipo(db, 25), store.GetUserBasicData()[0].TeamName);
        Assert.All(store.GetRiderData(db, 25, free: false),
            rider => Assert.InRange(rider.Contract.Role, ContractRole.Domestique, ContractRole.Lieutenant));
        Assert.NotEqual(0, store.EjecutarScalar<int>(db, "SELECT Dia FROM Finanzas WHERE Indice = @RiderWages", new { Cause.RiderWages }));
        // The women's template is number 1 and the men's 0; club 25 must keep its template cash
        // unchanged.
        Assert.Equal(store.Cash(store.TemplatePath(women ? 1 : 0)), store.Cash(db));
    }

    [Fact]
    public void A_squad_of_stars_comes_with_the_cash_to_pay_it_for_a_while()
    {
        using var game = new TestGame().StartCareer(team: 1);
        var club = game.Find<ManagerControl>().Survey;

        // DailyBalance is negative for a club that loses money, so the minus sign turns a balance
        // of -1,000 into 1,000 for each day covered.
        Assert.Equal(-club.DailyBalance * CareerStart.DaysOfWagesInTheBank, club.Cash);
    }
}
