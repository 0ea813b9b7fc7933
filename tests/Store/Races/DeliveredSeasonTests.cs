/*
 * Runs the daily entry step over both delivered worlds from day 2 to 72 as club 40, which requests
 * nothing, and then expects sixteen different clubs in each race.
 */
namespace Musette.Tests.Store;

public sealed class DeliveredSeasonTests
{
    [Theory]
    [InlineData("Default.DB")]
    [InlineData("DefaultF.DB")]
    public void Every_race_of_the_calendar_gets_sixteen_clubs_and_starts(string world)
    {
        using var test = new TestStore(world);
        var (store, db) = (test.Store, test.Db);

        store.Together(db, () =>
        {
            // Days must ascend: one call draws a field, the next day's marks the start.
            for (var day = 2; day <= 72; day++)
                store.ActualizarInscripciones(db, store.GetClubData(db, 40), day, 1);
        });

        var races = store.GetRaces(db);
        Assert.NotEmpty(races);
        Assert.All(races, race =>
            Assert.Equal((16, EntryStates.Passed), (store.GetRegisteredTeams(db, race.RaceCode, 1).Distinct().Count(), race.Estado)));
    }
}
