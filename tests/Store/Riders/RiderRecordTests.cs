/*
 * Checks that rider records survive the trip to the database and back, and that the loaders select
 * the right ones. The first test takes its columns from the schema itself, so a column added later
 * is covered without a change here. The others compare whole records, lists of codes or the values
 * read from a caller's own query. Creating a rider fills several tables and has to succeed or fail
 * as a whole.
 */
namespace Musette.Tests.Store;

public class RiderRecordTests : RiderWorld
{
    [Fact]
    public void EveryColumnLandsInTheFieldOfItsName()
    {
        var code = AddRider(Own, surname: "O'Neill");
        // Numbers from 100 up, no two alike, reveal two columns read into each other's fields. The
        // primary key is left alone because it links the three tables.
        var next = 100;
        var written = new Dictionary<(string Table, string Column), int>();
        foreach (var table in new[] { "Rider", "RiderStats", "RiderContract" })
            foreach (var column in World.Rows<string>("SELECT name FROM pragma_table_info(@table) WHERE pk = 0", new { table }))
                World.Run($"UPDATE {table} SET {column} = @value", new { value = written[(table, column)] = next++ });

        var rider = Rider(code);

        foreach (var ((table, column), value) in written)
        {
            // The rider himself comes last: his own Status property is an object and would
            // otherwise be found for the Status column before the number inside it.
            object[] parts = table switch
            {
                "Rider" => [rider.Status, rider.Results, rider],
                "RiderStats" => [rider.Stats],
                _ => [rider.Contract],
            };
            var field = column switch { "Training" => "CurrentTraining", "Bonuses" => "Bonus", _ => column };
            // First throws when no part has a property of that name, so a column without a field
            // fails the test.
            var read = parts.Select(part => part.GetType().GetProperty(field)?.GetValue(part)).First(found => found is not null);
            Assert.Equal((column, value), (column, Convert.ToInt32(read)));
        }
    }

    [Fact]
    public void ANewRiderComesBackAsGivenAndReadyToRace()
    {
        var given = new RiderItem
        {
            Name = "Seán", Surname = "O'Neill", Alias = "Red", Age = 22, Country = 4, Region = 5, TeamCode = Rival,
            Height = 180, Weight = 66, Face = "123", Spec = 6, Average = 61.5f, AveragePot = 77.25f,
            Stats = { Paves = 70, PavesPot = 88, Lealtad = 2, Frio = 4 },
        };

        var stored = Rider(Store.CreateCyclist(Db, given, type: 0));

        // What the caller did not give is filled in by the store: a code, full condition, morale
        // and satisfaction, form 100 in 14 blocks and a one-season contract at 50,000.
        given.RiderCode = stored.RiderCode;
        given.Status = new() { Condition = 100, Morale = 100, Satisfaction = 100, FormArray = [.. Enumerable.Repeat(100, 14)] };
        given.Contract = new() { Seasons = 1, StartSeason = 1, Salary = 50_000 };
        Assert.Equivalent(given, stored);
    }

    [Fact]
    public void ARiderWhoCannotBeStoredLeavesNothingBehind()
    {
        // The missing name makes the insert fail, and no row of abilities may remain without its
        // rider.
        Assert.ThrowsAny<Exception>(() => Store.CreateCyclist(Db, new() { Name = null! }, type: 0));
        Assert.Equal(0, World.Number("SELECT count(*) FROM RiderStats"));
    }

    [Fact]
    public void LoadersTellFreeRidersFromThoseAtARace()
    {
        var (free, racing, camping, rival) = (AddRider(Own), AddRider(Own), AddRider(Own), AddRider(Rival));
        Store.BlockRider(Db, racing, 12, 3, RiderStatus.AtRace);
        Store.BlockRider(Db, rival, 12, 3, RiderStatus.AtRace);
        // The camp carries the same code 12 as the race, so the race loader has to look at the
        // status too and not just the code.
        Store.BlockRider(Db, camping, 12, 3, RiderStatus.AtCamp);

        Assert.Equal([0, 1, 2], Store.GetRiderData(Db, Own, free: false).Select(rider => rider.IndexUMA));
        Assert.Equal([free], Codes(Store.GetRiderData(Db, Own, free: true)));
        Assert.Equal([racing], Codes(Store.GetRaceRiders(Db, Own, 12, all: false)));
        Assert.Equal([racing, rival], Codes(Store.GetRaceRiders(Db, Own, 12, all: true)));
        // A rider filtered out comes back as a blank record with code 0, not as null or an
        // exception.
        Assert.Equal(0, Store.GetOneRiderData(Db, racing, free: true).RiderCode);
    }

    [Fact]
    public void ACallersOwnQueryIsReadAsRatingsOrAsContracts()
    {
        var (weak, strong) = (AddRider(Own, 55.5f), AddRider(Own, 70));

        Assert.Equal([[strong, 70], [weak, 55.5f]], Store.GetRiderDatabySQL(Db, "SELECT RiderCode, Average FROM Rider ORDER BY 2 DESC"));
        // The nine columns are read by position: role, seasons, start season, salary, bonus,
        // status and three objectives. The query has to deliver them in this order.
        Assert.Equal([Offer(Rival, startSeason: 4)], Store.ContratosARealizar(Db, "SELECT 2, 3, 4, 90000, 700, 2, 7, 8, 9"));
    }

    [Fact]
    public void NamesComeFromTheCultureAskedForOrFallBack()
    {
        World.Run("""
            DELETE FROM Nombres; DELETE FROM Apellidos; DELETE FROM Regiones;
            INSERT INTO Nombres (Nombre, Cultura) VALUES ('Ane', 3), ('Iker', 3), ('Jan', 4);
            INSERT INTO Regiones VALUES (50, 9, 3)
            """);

        var culture = Store.ObtenerCulturaRegion(Db, Store.ObtenerRegion(Db, 9));

        // Thirty draws make it practically certain that both names of culture 3 turn up, while Jan
        // of culture 4 must not.
        Assert.Equal(["Ane", "Iker"], Enumerable.Range(0, 30).Select(_ => Store.ObtenerNombre(Db, culture)).Distinct().Order());
        // Culture 7 has no names and country 8 no region, so fixed names and region 0 are
        // returned.
        Assert.Equal(("Derikvan", "Tomelvaras", 0), (Store.ObtenerNombre(Db, 7), Store.ObtenerApellido(Db, 7), Store.ObtenerRegion(Db, 8)));
    }
}
