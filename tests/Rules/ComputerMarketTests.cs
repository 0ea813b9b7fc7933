/*
 * Checks which contracts the computer clubs extend and whom they sign for next season. The
 * constructor leaves no contract ending and no clubless rider outside Retired. Each test then
 * alters the riders it needs through Pick, directly or by way of FreeClimbers, calls Trade for one
 * kind of day, and reads the outcome from RiderContract or, through SignedBy, from
 * RiderFutureContract.
 */
using Musette.Game.Rules;
using static Musette.Tests.Support.IdleCareer;

namespace Musette.Tests.Rules;

/// <summary>Every club is full for next season, and nobody is on offer until a test says so.</summary>
public sealed class ComputerMarketTests : IDisposable
{
    const int Rival = 2, RenewalDay = 4;

    readonly IdleCareer career = new();
    readonly ComputerMarket market;

    public ComputerMarketTests()
    {
        market = new(career.Store, OwnClub);
        career.Run($"""
            UPDATE RiderContract SET Seasons = 3;
            UPDATE Rider SET Age = 25;
            UPDATE Rider SET TeamCode = {TeamCodes.Retired} WHERE TeamCode NOT IN (SELECT TeamCode FROM Team)
            """);
    }

    public void Dispose() => career.Dispose();

    /// <summary>
    /// Club 2 extends 9 of its 20 ending contracts and club 3 extends 2 of 8, while a lone time
    /// trialist is too few for a share. The ten riders of the player's own club stay at one season.
    /// The loop stops at the first day that extends anything, so shares of two days never add up.
    /// </summary>
    [Fact]
    public void A_renewal_day_extends_each_specialitys_share_of_the_ending_contracts()
    {
        Pick(20, "TeamCode = 2", $"Spec = {Speciality.GrandTours}", seasons: 1);
        Pick(8, "TeamCode = 3", $"Spec = {Speciality.Attacker}", seasons: 1);
        Pick(1, "TeamCode = 4", $"Spec = {Speciality.TimeTrial}", seasons: 1);
        Pick(10, $"TeamCode = {OwnClub}", $"Spec = {Speciality.GrandTours}", seasons: 1);
        List<(int Club, int Riders)> Extended() => career.Rows<(int, int)>(
            "SELECT TeamCode, count(*) FROM Rider JOIN RiderContract USING (RiderCode) WHERE Seasons = 2 GROUP BY TeamCode");

        // Only every other renewal day takes place.
        for (var tries = 0; tries < 30 && Extended() is []; tries++)
            market.Trade(RenewalDay, season: 1);

        Assert.Equal([(2, 9), (3, 2)], Extended());
    }

    [Theory]
    [InlineData(TeamCodes.Released, 0)]
    [InlineData(TeamCodes.FreePool, 2)]
    public void Riders_without_a_club_are_on_offer_unless_they_wait_in_the_players_reserve(int team, int seasons)
    {
        // At 37 these riders leave in the winter, which gives the rival room to sign.
        Pick(SquadLimit, $"TeamCode = {Rival}", "Age = 37", seasons: 3);
        var free = FreeClimbers(15, team, seasons);
        free[..5].ForEach(rider => career.Store.SignOnSameTerms(career.Db, rider, OwnClub, seasons: 1, startSeason: 1));

        market.Trade(ComputerMarket.OpeningDay, season: 1);

        // The five reserved riders keep their contracts with the player, and the rival takes four
        // of the whole free group.
        Assert.Equal(free[..5], SignedBy(OwnClub));
        Assert.Equal(4, SignedBy(Rival).Intersect(free).Count());
    }

    [Theory]
    [InlineData(36, 0)]
    [InlineData(37, 1)]
    public void A_rider_who_retires_in_the_winter_leaves_a_place_to_fill(int age, int signings)
    {
        // SQLite accepts OFFSET only after LIMIT, and -1 means no limit, so all riders beyond the
        // smallest squad go. One more departure then forces a signing.
        career.Run($"""
            UPDATE Rider SET TeamCode = {TeamCodes.Retired}
            WHERE RiderCode IN (SELECT RiderCode FROM Rider WHERE TeamCode = {Rival} LIMIT -1 OFFSET {SmallestComputerSquad})
            """);
        Pick(1, $"TeamCode = {Rival}", $"Age = {age}", seasons: 3);
        FreeClimbers(10, TeamCodes.FreePool, seasons: 1);

        market.Trade(ComputerMarket.OpeningDay, season: 1);

        Assert.Equal(signings, SignedBy(Rival).Count);
    }

    List<int> FreeClimbers(int count, int team, int seasons) =>
        Pick(count, $"TeamCode = {TeamCodes.Retired}", $"TeamCode = {team}, Spec = {Speciality.Climber}", seasons);

    List<int> Pick(int count, string condition, string changes, int seasons)
    {
        // The codes are read before the updates, because the changes may stop the condition from
        // matching. Their ascending order lets a slice of them be compared with SignedBy.
        var riders = career.Rows<int>($"SELECT RiderCode FROM Rider WHERE {condition} ORDER BY RiderCode LIMIT {count}");
        career.Run($"""
            UPDATE Rider SET {changes} WHERE RiderCode IN @riders;
            UPDATE RiderContract SET Seasons = @seasons WHERE RiderCode IN @riders
            """, new { riders, seasons });
        return riders;
    }

    List<int> SignedBy(int club) =>
        career.Rows<int>("SELECT RiderCode FROM RiderFutureContract WHERE NewTeam = @club ORDER BY RiderCode", new { club });
}
