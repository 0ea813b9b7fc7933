/*
 * Tests that Together makes all work of its action one unit, and that Guarded undoes a failed step
 * without harming the rest. Each test posts marked messages inside the unit, provokes a failure
 * and then looks at which messages are left.
 */
namespace Musette.Tests.Store;

public sealed class TogetherTests : IDisposable
{
    readonly TestStore test = new();

    public void Dispose() => test.Dispose();

    SQLiteControl Store => test.Store;

    /// <summary>
    /// The 7 marks the tests' own messages, and Posted selects by it, so others in the table don't
    /// count.
    /// </summary>
    void Post(string sender) => test.Run("INSERT INTO Mensajes (Sender, Leido) VALUES (@sender, 7)", new { sender });

    List<string> Posted => test.Rows<string>("SELECT Sender FROM Mensajes WHERE Leido = 7");

    [Fact]
    public void A_failure_undoes_the_world_the_catalogue_and_the_batches()
    {
        Assert.Throws<InvalidDataException>(() => Store.Together(test.Db, () =>
        {
            Post("a");
            Store.EjecutarNonQuery(Store.mainDBPath, "INSERT INTO catalogue.VersionDB VALUES (99)");
            // The batch is a list in memory that no database rollback reaches, so Together has to
            // empty it itself.
            Store.DayBatch.Add(new("SELECT 1"));
            throw new InvalidDataException();
        }));

        Assert.Empty(Posted);
        Assert.Equal(0, Store.EjecutarScalar<int>(Store.mainDBPath, "SELECT count(*) FROM catalogue.VersionDB WHERE Version = 99"));
        Assert.Empty(Store.DayBatch);
    }

    [Fact]
    public void A_guarded_step_that_fails_is_undone_alone()
    {
        Store.Together(test.Db, () =>
        {
            Post("before");
            Assert.False(Store.Guarded(test.Db, "Step", () =>
            {
                Post("lost");
                test.Run("DELETE FROM Nowhere");
            }));
            Post("after");
        });

        Assert.Equal(["before", "after"], Posted);
        // The log must hold one error, with the step and the message on its first line and the
        // exception with its stack below.
        Assert.Matches(@"^Error en Step: .*Nowhere.*\n.*SqliteException(?s:.*) at .*TogetherTests", Assert.Single(test.Log.Errors));
    }

    [Fact]
    public void A_full_disk_undoes_everything_even_where_a_step_swallows_the_failure()
    {
        // SQLite doesn't set this limit below the present size, so 1 means that the file can't
        // grow and the long text finds no room.
        test.Number("PRAGMA max_page_count = 1");

        var failure = Assert.Throws<StorageException>(() => Store.Together(test.Db, () =>
        {
            Post("before");
            // Try keeps the failure from leaving the action, which ends normally; Together must
            // throw all the same, or half a day would be stored.
            test.Log.Try("Step", () => Post(new string('x', 2_000_000)));
        }));

        Assert.Equal(StorageFault.DiskFull, failure.Fault);
        Assert.Empty(Posted);
    }
}
