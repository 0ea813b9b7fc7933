/*
 * Runs the import of races, riders and clubs against a test server and checks what arrives in the
 * store. A test calls Prepare first, or right after telling the server what to spoil, since
 * Prepare makes the game that Run, Scalar and Dispose work on. The usual course is to note the
 * delivered data, delete or alter it, let frames pass and compare. The other tests spoil the
 * reply, the address or the disk and check that nothing is written and that the failure is
 * reported.
 */
using System.Text.Json;
using Musette.Game.Common;
using Musette.Game.Start;
using Musette.StandIn;
using Musette.Tests.Store;

namespace Musette.Tests.Start;

public sealed class ImportTests : IDisposable
{
    /// <summary>
    /// Joins the distances of the first and the last race into one text, so a single comparison
    /// covers both. UNION ALL keeps equal distances, which UNION would merge.
    /// </summary>
    const string Distances = "SELECT group_concat(Km) FROM (SELECT Km FROM X1 UNION ALL SELECT Km FROM X74)";

    readonly TestServer server = new();
    TestGame game = null!;

    public void Dispose()
    {
        game.Dispose();
        server.Dispose();
    }

    [Fact]
    public void Races_are_fetched_one_a_tick_and_only_their_distances_are_written()
    {
        Prepare(ImportKind.Races);
        var delivered = Scalar(Distances);
        // The zeros can only be replaced by what the server sends, while Height = 7 is a mark that
        // the import must leave alone.
        Run("UPDATE X1 SET Km = 0, Height = 7; UPDATE X74 SET Km = 0");
        var races = game.Store.GetRaces(World).Select(race => $"{race.RaceCode}").ToList();

        // No request has gone out after 1.5 seconds and exactly one after 13.5; the long wait then
        // lets the rest follow.
        game.Wait(1.5f, 0.5f);
        Assert.Empty(server.Requests);
        game.Wait(12, 0.5f);
        Assert.Single(server.Requests);
        game.Wait(1000, 2);

        // Both lists are sorted, so the order of the requests is left open, but a race left out or
        // asked for twice would show.
        Assert.Equal(races.Order(), server.Requests.Select(request => request["CodigoCarrera"]).Order());
        Assert.Equal(delivered, Scalar(Distances));
        Assert.Equal("7", Scalar("SELECT group_concat(DISTINCT Height) FROM X1"));
        Assert.Equal(["End X74", "Finaliozado. 74 totales", "Iniciando volcado de 74"], game.Log.Lines[^3..]);
    }

    [Fact]
    public void A_reply_that_comes_after_the_next_tick_still_goes_to_its_own_race()
    {
        var release = new TaskCompletionSource();
        server.Spoil("Carreron", Spoiling.Until(release.Task));
        Prepare(ImportKind.Races);
        Run("UPDATE X1 SET Km = 0");

        // Not TestGame's waiting, which would not move the clock while the reply is out.
        foreach (var seconds in new[] { 0, 2, 12 })
            game.App.Frame(seconds);
        // Frames of 0, 2 and 12 seconds have passed with the reply still held back, enough for the
        // second race's turn to come. Only now does the first race get its answer.
        release.SetResult();
        game.Wait(1);

        Assert.Contains("Iniciando volcado de 2", game.Log.Lines);
        // The distance has to land in X1, though race 2 has begun meanwhile. The cast is there
        // because Scalar reads text, in which a zero distance is 0.0.
        Assert.NotEqual("0.0", Scalar("SELECT CAST(max(Km) AS TEXT) FROM X1"));
    }

    [Fact]
    public void Riders_come_back_whole_and_can_be_found_while_those_already_there_stay_as_they_are()
    {
        Prepare(ImportKind.Riders);
        // Turned into JSON, riders compare by content, their stats included, and not by reference.
        // The contract is left out of the comparison.
        static string Described(RiderItem rider) => JsonSerializer.Serialize(
            new { rider.RiderCode, rider.Name, rider.Surname, rider.Age, rider.Country, rider.Region, rider.Spec, rider.Stats });
        List<string> Squad() => [.. game.Store.GetRiderData(World, 3, free: false).Select(Described).Order()];
        var delivered = Squad();
        // Stats and contracts go first, because their subqueries find team 3 through Rider; with
        // the riders already gone they would match nothing. The salary of 7 marks a rider who
        // stays.
        Run("""
            DELETE FROM RiderStats WHERE RiderCode IN (SELECT RiderCode FROM Rider WHERE TeamCode = 3);
            DELETE FROM RiderContract WHERE RiderCode IN (SELECT RiderCode FROM Rider WHERE TeamCode = 3);
            DELETE FROM Rider WHERE TeamCode = 3;
            UPDATE RiderContract SET Salary = 7 WHERE RiderCode = 1
            """);
        // Counted after the deletion, this is the number of riders still there, and the import has
        // to refuse just as many.
        var others = Scalar("SELECT count(*) FROM Rider");

        game.Settle();

        Assert.Equal(delivered, Squad());
        Assert.Contains($"Riders: {delivered.Count} rows written, {others} refused", game.Log.Lines);
        Assert.Equal("7", Scalar("SELECT Salary FROM RiderContract WHERE RiderCode = 1"));
    }

    [Fact]
    public void A_rider_with_an_impossible_speciality_leaves_nothing_behind_and_the_next_keeps_his_odd_name()
    {
        // Holds an apostrophe, a backslash, quotes and brackets, which mean something in SQL or
        // JSON, and ends in a space that must survive too.
        const string Odd = """O'Hara \ "[x]" """;
        var riders = new[] { (5001, 0), (5002, 10), (5003, 9) }.Select(row => new { IdRider = row.Item1, Spec = row.Item2, SurName = Odd });
        // Serialised twice, because d holds the rows as JSON text within the JSON of the reply.
        server.Spoil("RiderData", Spoiling.Body(JsonSerializer.Serialize(new { d = JsonSerializer.Serialize(riders) })));
        Prepare(ImportKind.Riders).Settle();

        // Specialities 0 and 10 are refused and 9 is accepted. A rider refused only after his
        // first insert would show up in one of these three tables.
        foreach (var table in new[] { "Rider", "RiderStats", "RiderContract" })
            Assert.Equal("5003", Scalar($"SELECT group_concat(RiderCode) FROM {table} WHERE RiderCode > 5000"));
        Assert.Equal(Odd, Scalar("SELECT Surname FROM Rider WHERE RiderCode = 5003"));
        Assert.Contains("Riders: 1 rows written, 2 refused", game.Log.Lines);
    }

    [Fact]
    public void A_club_comes_back_without_its_kit_into_the_mens_world_whichever_is_current()
    {
        const string Club = "SELECT concat_ws('|', Name, Abb, Category, Level, Country, Region) FROM Team WHERE TeamCode = 3";
        Prepare(ImportKind.Teams);
        var delivered = Scalar(Club);
        Run("DELETE FROM Team WHERE TeamCode = 3");

        // A women's career becomes the current one while the import is due. Scalar goes on reading
        // defaultDBPath, and the club must turn up there.
        game.StartCareer(women: true);

        Assert.Equal(delivered, Scalar(Club));
        Assert.Equal("FFFFFF", Scalar("SELECT M1 FROM Team WHERE TeamCode = 3"));
        Assert.True(game.Shows("Teams: 1 rows written, 39 refused"));
    }

    /// <summary>
    /// With null the request itself fails. In the last reply the first row is readable and only the
    /// second has a word for its code, yet club 41 must not be stored either: the count stays at
    /// 40.
    /// </summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("""{"d":"[{\"TeamCode\":41},{\"TeamCode\":\"many\"}]"}""")]
    public void A_failed_request_or_an_unreadable_reply_writes_nothing_and_says_so(string? reply)
    {
        server.Spoil("TeamData", reply is null ? Spoiling.Error : Spoiling.Body(reply));
        Prepare(ImportKind.Teams).ExpectErrors("Error en TeamData").Settle();

        Assert.Single(game.Log.Errors);
        Assert.True(game.Shows("TeamData: "));
        Assert.Equal("40", Scalar("SELECT count(*) FROM Team"));
    }

    [Fact]
    public void A_reply_that_finds_the_disk_full_writes_nothing_and_says_so()
    {
        Prepare(ImportKind.Teams).ExpectErrors("DiskFull");
        Run("DELETE FROM Team");

        // Room for three writes gives out before the forty clubs are stored. The count of 0 below
        // shows that none of them stays behind.
        Assert.True(Disk.RunsOut(room: 3, () => game.Wait(1)));

        Assert.True(game.Shows("nothing was written"));
        Assert.Equal("0", Scalar("SELECT count(*) FROM Team"));
    }

    [Theory]
    [InlineData("http://data.example.org")]
    [InlineData("file:///etc")]
    public void An_address_that_anybody_could_answer_is_not_asked(string address)
    {
        // A single frame is enough, as the import begins with it. That nothing is waiting
        // afterwards shows that no request went out.
        Prepare(ImportKind.Teams, address).ExpectErrors("must be https").App.Frame(0);

        Assert.False(game.App.Web.IsWaiting);
        Assert.Single(game.Log.Errors);
    }

    string World => game.Store.defaultDBPath;

    /// <summary>The import begins with the game's first frame.</summary>
    TestGame Prepare(ImportKind kind, string? address = null)
    {
        // Without an address of its own a test gets the test server's.
        game = new(options: new() { Import = (kind, address ?? server.Address) });
        // Opens the store before the first frame, so that a test can read and change the data
        // ahead of the import.
        Initialization.OpenStore(game.App);
        return game;
    }

    void Run(string sql) => game.Store.EjecutarNonQuery(World, sql);

    string? Scalar(string sql) => game.Store.EjecutarScalar<string>(World, sql);
}
