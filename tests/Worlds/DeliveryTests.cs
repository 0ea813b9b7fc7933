/*
 * Checks the delivered databases, texts and flags as they lie in Folders.Delivered. Some tests
 * inspect or rebuild those files directly; others work on copies, harming them to see that each
 * demand reports its row, or querying them for index use, ratings, salaries and surname endings.
 * Harm is done only to copies, so the tests don't disturb one another.
 */
using Musette.Game.Rules;
using Musette.Worlds;
using Musette.Worlds.Checks;
using SkiaSharp;
using static Musette.Tests.Worlds.Damaged;

namespace Musette.Tests.Worlds;

public class DeliveryTests
{
    [Fact]
    public void The_delivered_files_meet_every_demand() => Assert.Empty(Inspection.Faults(Folders.Delivered));

    [Fact]
    public void The_same_tables_give_the_same_bytes()
    {
        using var folder = new Scratch();
        Delivery.Write(folder.Path);

        // Compares byte by byte and passes the file's name as the message, so a failure tells
        // which file differs.
        Assert.All(Delivery.Files, file =>
            Assert.True(File.ReadAllBytes(folder[file]).SequenceEqual(File.ReadAllBytes(Path.Combine(Folders.Delivered, file))), file));
    }

    [Theory]
    [InlineData(Delivery.Men)]
    [InlineData(Delivery.Women)]
    public void The_catalogue_has_the_version_of_the_worlds_which_changes_with_either(string world)
    {
        using var game = new Installation();
        // Read once before the change and compared twice: it must equal the version worked out
        // from the untouched worlds, and differ from the one worked out after a single rider has
        // aged. Running this for both worlds shows that each counts.
        var version = Obtenerversion(game.Delivery[Delivery.Catalogue]);
        Assert.Equal(version, Delivery.VersionOfWorlds(game.Delivery.Path));

        Store.Mishaps.Alter(game.Delivery[world], "UPDATE Rider SET Age = Age + 1 WHERE RiderCode = 1");

        Assert.NotEqual(version, Delivery.VersionOfWorlds(game.Delivery.Path));
    }

    /// <summary>
    /// In the last row, hex writes two digits for each of six million zero bytes, so every message
    /// swells to 12 million characters.
    /// </summary>
    [Theory]
    [InlineData("DELETE FROM Countries WHERE CountryCode = 77", "Countries lacks 77")]
    [InlineData("UPDATE Countries SET Name = 'Guinea-Bissau' WHERE CountryCode = 3", "no hyphen: Countries 3")]
    [InlineData("DELETE FROM Regiones WHERE Nacion = 195", "Regiones lacks 195")]
    [InlineData("DELETE FROM Apellidos WHERE Cultura = 95", "Apellidos lacks 95")]
    [InlineData("UPDATE Nombres SET Nombre = 'Иван' WHERE Codigo = 9", "no separator: Nombres 9")]
    [InlineData($"UPDATE Nombres SET Nombre = '{WomensProbeName}' WHERE Codigo = 1", "women's world: Nombres has 1")]
    [InlineData("UPDATE Team SET TeamCode = 41 WHERE TeamCode = 40", "Team has 41")]
    [InlineData("UPDATE Team SET Abb = 'TWO' WHERE TeamCode IN (4, 5)", "abbreviation: Team 4 and 5")]
    [InlineData("UPDATE Team SET C2 = 'ffcc00' WHERE TeamCode = 6", "readable colours: Team 6")]
    [InlineData("UPDATE Rider SET TeamCode = 1000 WHERE TeamCode = 7", "21 to 30 riders: Team 7")]
    [InlineData("UPDATE Rider SET Spec = 9 WHERE TeamCode = 8 AND Spec = 5", "every contract role: Team 8")]
    [InlineData("DELETE FROM RiderContract WHERE RiderCode = 12", "abilities and a contract: Rider 12")]
    [InlineData("UPDATE Rider SET Face = '1234' WHERE RiderCode = 13", "27 digits and a group: Rider 13")]
    [InlineData("UPDATE RiderStats SET PavesPot = 0 WHERE RiderCode = 14", "its potential: RiderStats 14")]
    [InlineData("UPDATE Finanzas SET Temporada = 0", "bikes and a vehicle: Finanzas 16")]
    [InlineData("DELETE FROM Sponsors WHERE SponsorCode > 14", "five slots: Sponsors has 14")]
    [InlineData("UPDATE Transporte SET PrecioCompra = 1 WHERE rowid = 9", "gives more: Transporte 9")]
    [InlineData("DELETE FROM Stage WHERE CodigoStage < 3 OR CodigoStage > 4", "without gaps: Stage 3")]
    [InlineData("INSERT INTO Scout DEFAULT VALUES", "is left: Scout has 1")]
    [InlineData("ALTER TABLE Fleet ADD Driver TEXT", "NULL: Fleet.Driver")]
    [InlineData("UPDATE Mensajes SET valor1 = hex(zeroblob(6000000))", "under 12 MB")]
    public void A_broken_world_is_reported_with_its_row(string damage, string fault)
    {
        // The demands for men are chosen because FaultsAfter harms a copy of the men's world. All
        // of them run on each damage, and one line with the expected words is enough.
        Demand[] demands = [.. OriginDemands.All(women: false), .. LeagueDemands.All, .. EconomyDemands.All, .. FileDemands.All];

        Assert.Contains(FaultsAfter(damage, db => Inspection.Broken(db, demands)), line => line.Contains(fault));
    }

    [Fact]
    public void A_fault_names_its_file()
    {
        using var world = new TestStore();
        // The men's world goes in under both names, so the women's file has the wrong first names,
        // which is the second fault expected below.
        foreach (var file in new[] { Delivery.Men, Delivery.Women })
            File.Copy(world.Db, world.Folder[file]);
        world.Run("DELETE FROM catalogue.GameData WHERE Code = 2");

        // The whole list is compared, so the order of the files counts and any further fault fails
        // the test.
        Assert.Equal(
            ["Main.DB: Codes run from 1 to 6: GameData lacks 2",
             "DefaultF.DB: The first of the first names tells the women's world: Nombres has 0"],
            Inspection.Faults(world.Folder.Path));
    }

    [Theory]
    [InlineData("Rider JOIN RiderStats USING (RiderCode) JOIN RiderContract USING (RiderCode) WHERE TeamCode = 3")]
    [InlineData("Rider WHERE Status = 1 AND StatusType = 45")]
    [InlineData("RaceRegister JOIN Team USING (TeamCode) WHERE RaceCode = 45")]
    [InlineData("X45 WHERE Stage = 2")]
    public void A_squad_a_field_and_a_road_are_found_by_an_index(string source)
    {
        using var world = new TestStore();
        // The tuple follows the order of the four columns that SQLite returns for a query plan;
        // only the last, the step in words, is used.
        var plan = world.Rows<(int Id, int Parent, int Unused, string Step)>($"EXPLAIN QUERY PLAN SELECT * FROM {source}");

        // Assert.All passes on an empty list, so an empty plan has to be ruled out first.
        Assert.NotEmpty(plan);
        // A step that reads a whole table begins with SCAN and fails. So does an index that SQLite
        // builds just for the query, which it reports as USING AUTOMATIC.
        Assert.All(plan, line => Assert.Matches("^SEARCH .* USING (INDEX|INTEGER PRIMARY KEY)", line.Step));
    }

    [Theory]
    [InlineData(Delivery.Men)]
    [InlineData(Delivery.Women)]
    public void Riders_are_rated_and_paid_by_the_rules_of_the_game(string file)
    {
        using var world = new TestStore(file);
        // Takes in teams 1 to 40 and the pool of free riders.
        var riders = Enumerable.Range(1, 40).Append(TeamCodes.FreePool)
            .SelectMany(team => world.Store.GetRiderData(world.Db, team, free: false));

        Assert.All(riders, rider =>
        {
            Assert.Equal(RiderRating.Of(rider.Spec, rider.Stats), rider.Average, tolerance: 0.01f);
            // The salary is worked out from the stored average and must match exactly, while the
            // average itself may be off by a hundredth.
            Assert.Equal(Salaries.ReturnSalary(rider.Average, rider.Spec), rider.Contract.Salary);
        });
        // Both bounds are inclusive: 5 to 20 riders are at 88 or more already, and 5 to 60 aged 21
        // or less can get there.
        Assert.InRange(world.Number("SELECT count(*) FROM Rider WHERE Average >= 88"), 5, 20);
        Assert.InRange(world.Number("SELECT count(*) FROM Rider WHERE Age <= 21 AND AveragePot >= 88"), 5, 60);
    }

    [Theory]
    [InlineData(Delivery.Men, "Russia", "*[vn]")]
    [InlineData(Delivery.Women, "Russia", "*[vn]a")]
    [InlineData(Delivery.Women, "Iceland", "*dóttir")]
    [InlineData(Delivery.Women, "Lithuania", "*tė")]
    [InlineData(Delivery.Women, "Czechia", "*[áíů]")]
    public void Surnames_end_as_their_culture_has_it(string file, string country, string pattern)
    {
        using var world = new TestStore(file);

        // GLOB gives 1 for a name that fits and 0 for one that doesn't, and DISTINCT folds them
        // together. A lone 1 thus means that every surname fits and that there is at least one; a
        // misfit adds a 0, and a country without surnames gives an empty list.
        Assert.Equal([1], world.Rows<int>(
            "SELECT DISTINCT Apellido GLOB @pattern FROM Apellidos JOIN Countries ON Cultura = Culture1 WHERE Name = @country",
            new { country, pattern }));
    }

    [Fact]
    public void Every_camp_has_its_text()
    {
        using var world = new TestStore();
        var texts = File.ReadAllText(Path.Combine(Folders.Delivered, "texts.xml"));

        // The word boundaries keep a longer key from standing in for a shorter one: txtCamp10
        // would not satisfy Camp1.
        Assert.All(world.Rows<string>("SELECT NombreStage FROM Stage"), name => Assert.Matches($@"\btxt{name}\b", texts));
    }

    /// <summary>
    /// DecodeBounds gets the size from the image's header without decoding its pixels, which keeps
    /// a pass over all countries cheap.
    /// </summary>
    [Fact]
    public void Every_country_has_its_flag() => Assert.All(Country.All, country =>
        Assert.Equal(new(128, 96), SKBitmap.DecodeBounds(Path.Combine(Folders.Delivered, "flags", $"{country.Code}.png")).Size));
}
