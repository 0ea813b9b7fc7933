/*
 * Takes the six kinds of staff through candidacy, hiring, blocking and release. Jugador = 1 marks
 * a person as hired by the player, and the tests set it with SQL. The general calls choose the
 * table by kind, while the older-style lists per kind must give the same division into hired and
 * candidates. A block is counted down one day per DesbloquearStaff, as it is for riders.
 */
namespace Musette.Tests.Store;

public class StaffRecordTests : RiderWorld
{
    [Theory]
    [InlineData(typeof(EntrenadorItem), "Trainer", "12")]
    [InlineData(typeof(MechanicItem), "Mechanic", "21")]
    [InlineData(typeof(PhysioItem), "Physio", "12")]
    [InlineData(typeof(ScoutItem), "Scout", "1-4-20-0")]
    [InlineData(typeof(DoctorItem), "Doctor", "12")]
    [InlineData(typeof(PsychoItem), "Psycho", "12")]
    public void EveryKindIsOfferedHiredBlockedAndFreed(Type record, string table, string job)
    {
        var given = (StaffItem)Activator.CreateInstance(record)!;
        (given.Name, given.Surname, given.Age, given.Country) = ("Eva", "Roig", 44, 7);
        (given.Media, given.Spec, given.SpecAbility) = (63, 2, 1);
        var kind = given.Kind;
        var code = given.Code = Store.CreateStaffCandidate(Db, given);
        Assert.Equivalent(given, Assert.Single(Store.GetStaffCandidates(Db, kind)));

        World.Run($"UPDATE {table} SET Jugador = 1, Salary = 9000");
        // A second, unhired candidate gives the purge something to remove, so that the hired one
        // is seen to survive it.
        Store.CreateStaffCandidate(Db, given);
        Store.BorrarStaffNoContratado(Db);
        Assert.Empty(Store.GetStaffCandidates(Db, kind));
        Assert.Equal(("Eva", 9000), (Store.GetNombreStaff(Db, kind, code), Store.GetSalario(Db, kind, code)));

        // StatusType is read by reflection and compared as text, because the scout's job is a
        // composite such as 1-4-20-0 where others hold a plain number. Assert.Single also checks
        // that exactly one person is listed.
        string? Job(bool free) => record.GetProperty("StatusType")!.GetValue(Assert.Single(Store.GetStaff(Db, kind, free)))!.ToString();
        Store.BloquearStaff(Db, kind, code, 2, StaffStatus.AtRace, job);
        Store.DesbloquearStaff(Db);
        Assert.Equal((true, job), (Store.StaffOcupado(Db, kind, code), Job(free: false)));
        Assert.Empty(Store.GetStaff(Db, kind, free: true));

        // The block was for two days. This second countdown ends it and resets the job to 0, even
        // for the scout.
        Store.DesbloquearStaff(Db);
        Assert.Equal((false, "0"), (Store.StaffOcupado(Db, kind, code), Job(free: true)));
    }

    [Fact]
    public void EachKindsOwnListsTellItsHiredFromItsCandidates()
    {
        string[] tables = ["Trainer", "Mechanic", "Physio", "Scout", "Doctor", "Psycho"];
        foreach (var (index, table) in tables.Index())
            World.Run($"INSERT INTO {table} ({table}Code, Jugador) VALUES (10 + @index, 1), (20 + @index, 0)", new { index });

        int[] hired =
        [
            Store.GetEntrenadores(Db).Single().CodigoEntrenador, Store.GetMechanics(free: false, Db).Single().MechanicCode,
            Store.GetPhysios(free: false, Db).Single().PhysioCode, Store.GetScouts(Db).Single().ScoutCode,
            Store.GetDoctors(Db).Single().DoctorCode, Store.GetPsychos(Db).Single().PsychoCode,
        ];
        StaffItem[] candidates =
        [
            .. Store.GetTrainerSinFichar(Db), .. Store.GetMechanicsSinFichar(Db), .. Store.GetPhysiosSinFichar(Db),
            .. Store.GetScoutsSinFichar(Db), .. Store.GetDoctorsSinFichar(Db), .. Store.GetPsychosSinFichar(Db),
        ];

        Assert.Equal(Enumerable.Range(10, 6), hired);
        Assert.Equal(Enumerable.Range(20, 6), candidates.Select(candidate => candidate.Code));
    }

    [Fact]
    public void AnotherClubsTrainerIsNoCandidateAndStays()
    {
        // Working for another club rules him out as a candidate and also protects him from the
        // purge, though the player has not hired him.
        World.Run("INSERT INTO Trainer (Equipo) VALUES (5)");
        Assert.Empty(Store.GetTrainerSinFichar(Db));
        Store.BorrarStaffNoContratado(Db);
        Assert.Equal(1, World.Number("SELECT count(*) FROM Trainer"));
    }

    [Fact]
    public void NobodyIsBusyAndEarnsNothing()
    {
        Assert.Equal(50_000, Store.GetSalario(Db, StaffKind.Rider, AddRider(Own)));
        Assert.Equal((0, 0), (Store.GetSalario(Db, 7, 1), Store.GetRaceMechanics(0, Db).Media));
        // A code without a person counts as occupied, so a caller asking first will not assign
        // someone who does not exist.
        Assert.True(Store.StaffOcupado(Db, StaffKind.Physio, 99));
    }
}
