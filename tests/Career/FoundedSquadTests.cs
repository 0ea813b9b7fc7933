/*
 * Renames the founded club's squad for a sample of countries and checks that no two riders end up
 * with the same short name. The passes share one store, so each starts from the names the last one
 * left.
 */
using Musette.Game.Career;
using Musette.Game.Rules;

namespace Musette.Tests.Career;

public sealed class FoundedSquadTests
{
    [Fact]
    public void No_two_riders_of_a_club_share_a_name_whatever_country_it_is_founded_in()
    {
        using var world = new TestStore();
        var (store, club) = (world.Store, CareerStart.CreatedClub);
        var people = new Godness(store);
        // The template itself must start without namesakes in a club.
        Assert.Equal(0, world.Number("SELECT count(*) FROM (SELECT 1 FROM Rider JOIN Team USING (TeamCode) "
            + "GROUP BY TeamCode, Rider.Name, Surname HAVING count(*) > 1)"));

        // Steps of five give countries 1, 6, 11 and so on, a sample instead of the full list.
        for (var country = 1; country <= CountryCount; country += 5)
        {
            var first = store.GetRiderData(world.Db, club, free: false)[0];
            people.CambiarNombresYPaisesACiclistas(club, country, keeps: first);
            var names = store.GetRiderData(world.Db, club, free: false).ConvertAll(rider => rider.ShortName);
            // Distinct keeps the order of first appearance, so the two sequences are equal exactly
            // when no name repeats.
            Assert.Equal(names.Distinct(), names);
            Assert.Contains(first.ShortName, names);
        }
    }
}
