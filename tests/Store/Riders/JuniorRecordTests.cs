/*
 * Follows juniors from signing to dismissal or promotion, and scouting from its start to its
 * report. Juniors live in Juvenil and JuvenilStats, apart from the riders, so a promotion has to
 * carry the person over and empty both. Several calls are made twice on purpose, to show that
 * repeating them changes nothing more.
 */
namespace Musette.Tests.Store;

public class JuniorRecordTests : RiderWorld
{
    [Theory]
    [InlineData(18, 35_000)]
    [InlineData(19, 70_000)]
    public void OnlyASignedJuniorMovesTodaysWages(int age, int wage)
    {
        var (signed, turnedDown) = (AddJunior(age), AddJunior(age));

        Store.FicharJuvenil(Db, signed, Own);
        // A second signing must not count the wage again: at 18 the day's figure stays at -35,000
        // / 72 = -486.
        Store.FicharJuvenil(Db, signed, Own);
        Store.DescartarJuvenil(Db, turnedDown);
        Assert.Equal(-wage / 72, Ledger(Cause.JuniorWages).Dia);

        Store.DescartarJuvenil(Db, signed);
        Assert.Equal((0, 0), (Ledger(Cause.JuniorWages).Dia, World.Number("SELECT count(*) FROM JuvenilStats")));
    }

    [Fact]
    public void APromotedJuniorIsTheSamePersonWithANewCodeAndAContract()
    {
        // A rider already in the table keeps the promoted junior from receiving his old code by
        // chance.
        AddRider(Rival);
        var code = AddJunior(20);
        Store.FicharJuvenil(Db, code, Own);
        Store.UpdateTrainingJuvenil(Db, code, Ability.Sprint);
        var junior = Assert.Single(Store.GetJuvenilData(Db, Own, free: true));

        Store.AscenderJuvenil(Db, code, Game: 1);
        Store.AscenderJuvenil(Db, code, Game: 1);

        var rider = Assert.Single(Store.GetRiderData(Db, Own, free: true));
        // Code and contract are the two things promotion may change, so they are set to the
        // expected values before the whole record is compared.
        junior.RiderCode = rider.RiderCode;
        junior.Contract = new() { Role = ContractRole.Free, Seasons = 1, StartSeason = 3, Salary = 70_000 };
        Assert.Equivalent(junior, rider);
        // One contract is the rival's and one the promoted junior's; the repeated promotion added
        // none.
        Assert.Equal(2, World.Number("SELECT count(*) FROM RiderContract"));
        Assert.Equal(0, World.Number("SELECT (SELECT count(*) FROM Juvenil) + (SELECT count(*) FROM JuvenilStats)"));
    }

    [Fact]
    public void AScoutsFileCountsOnlyHisOwnRiders()
    {
        World.Run("INSERT INTO ScoutedRiders (ScoutCode) VALUES (4), (5), (4)");
        Assert.Equal(2, Store.ObtenerOjeos(Db, CodigoScout: 4).Count);
    }

    [Fact]
    public void ScoutingEndsInAReportAndIsForgottenWithTheSeason()
    {
        var (rider, signed) = (AddRider(Rival), AddJunior(17));
        AddJunior(17);
        Store.FicharJuvenil(Db, signed, Own);

        Store.Ojear(Db, rider, EnProgreso: true);
        // Ending the scouting returns the rider's code once; with nothing in progress any more the
        // next call returns 0.
        Assert.Equal((rider, 0), (Store.Ojear(Db, 0, EnProgreso: false), Store.Ojear(Db, 0, EnProgreso: false)));
        Assert.Equal(rider, Store.ObtenerOjeoCiclista(Db, ScoutingMark.ReportWaiting).RiderCode);

        Store.BorrarOjeos(Db);
        Assert.Equal(0, Store.ObtenerOjeoCiclista(Db, ScoutingMark.ReportWaiting).RiderCode);
        // Clearing the scouting also removes the junior nobody signed, while the signed one stays.
        Assert.Equal([signed], World.Rows<int>("SELECT RiderCode FROM JuvenilStats"));
    }
}
