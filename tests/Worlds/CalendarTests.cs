/*
 * Tests the calendar and its roads from two sides. The first two theories harm a copy of the men's
 * world with one SQL statement and expect the matching demand to name the race, stage or
 * kilometre. The facts generate roads and place names from seeded dice and check how stages join,
 * that a seed repeats its result, and how French names are formed.
 */
using Musette.Worlds.Calendar;
using Musette.Worlds.Checks;
using static Musette.Tests.Worlds.Damaged;

namespace Musette.Tests.Worlds;

public class CalendarTests
{
    const string GrandTourStage = "race 45, stage 1";

    /// <summary>
    /// Each fault is a fragment that some reported line must contain; one statement may break other
    /// demands as well, and those lines are ignored.
    /// </summary>
    [Theory]
    [InlineData("DELETE FROM Races WHERE RaceCode = 74", "Every race code has its race: race 74")]
    [InlineData("UPDATE Races SET RaceCode = 2 WHERE RaceCode = 1", "No race has a code that the calendar hides: race 2")]
    [InlineData("UPDATE Races SET StartDate = 20, EndDate = 31 WHERE RaceCode IN (32, 45)", "category: races 32 and 45")]
    [InlineData("UPDATE Races SET StartDate = 62, EndDate = 73 WHERE RaceCode = 58", "days of its category: race 58")]
    [InlineData("UPDATE Races SET Category = 2 WHERE RaceCode = 32", "1 or 5 stages: race 32")]
    [InlineData("UPDATE Races SET StageProfiles = '444444444446' WHERE RaceCode = 32", "a type for each stage: race 32")]
    [InlineData("UPDATE Races SET Country = 999 WHERE RaceCode = 32", "on its continent: race 32")]
    [InlineData("DELETE FROM Races WHERE Category > 1 AND StartDate BETWEEN 20 AND 40", "The second division never waits")]
    [InlineData("DROP TABLE X45", "A race has its road: race 45")]
    public void A_broken_calendar_is_reported_with_its_race(string damage, string fault) =>
        Assert.Contains(FaultsAfter(damage, db => Inspection.Broken(db, CalendarDemands.All)), line => line.Contains(fault));

    /// <summary>
    /// The other races are deleted first, so that only race 45 is left to report. The place must
    /// end the line: a mere search for "km 4" would also accept "km 40". A fault may show at the
    /// next point, as when the missing km 10 is reported at km 10.5, where the gap is noticed.
    /// </summary>
    [Theory]
    [InlineData("DELETE FROM X45 WHERE Km = 10", $"A point every 500 m: {GrandTourStage}, km 10.5")]
    [InlineData("DELETE FROM X45 WHERE Stage = 1", $"Stages and roads match: {GrandTourStage}")]
    [InlineData("DELETE FROM X45 WHERE Km > 50", $"a time trial 45 or fewer: {GrandTourStage}")]
    [InlineData("UPDATE X45 SET Type = 9, Name = 'Banner' WHERE Km = 4", $"then a finish: {GrandTourStage}, km 4")]
    [InlineData("UPDATE X45 SET Name = '' WHERE Km = 0", $"others none: {GrandTourStage}, km 0")]
    [InlineData("UPDATE X45 SET Type = 3, Name = 'Early' WHERE Km = 2", $"3 km apart: {GrandTourStage}, km 2")]
    [InlineData("UPDATE X45 SET Slope = Slope + 1 WHERE Km = 3", $"fits the heights: {GrandTourStage}, km 3")]
    [InlineData("UPDATE X45 SET Environment = 7 WHERE Km = 3", $"are known: {GrandTourStage}, km 3")]
    [InlineData("UPDATE X45 SET Type = 8, Name = 'Molehill' WHERE Km = 4", $"its category: {GrandTourStage}, km 4")]
    [InlineData("UPDATE X45 SET Slope = 7", $"minutes to watch: {GrandTourStage}")]
    [InlineData("UPDATE Races SET StageProfiles = '555555555555'", $"The terrain fits the stage's type: {GrandTourStage}")]
    public void A_broken_road_is_reported_with_its_place(string damage, string fault) =>
        Assert.Contains(FaultsAfter($"DELETE FROM Races WHERE RaceCode <> 45; {damage}", RoadDemands.Faults),
            line => line.EndsWith(fault, StringComparison.Ordinal));

    [Fact]
    public void A_tour_goes_on_from_where_the_last_stage_ended()
    {
        // Pairs the last point of each stage with the first point of the next: 5 stages give 4
        // pairs, a one-day race gives none. Seeding with the race's code makes each run see the
        // same roads.
        var transfers = RacePlan.All.Select(race => Itinerary.Of(race, new(race.Code)))
            .SelectMany(stages => stages.Zip(stages.Skip(1), (last, next) => (Finish: last.Profile[^1], Start: next.Profile[0])))
            .ToList();

        // After a finish at 1000 m the next start may lie no higher than 1051 m.
        Assert.All(transfers, transfer => Assert.InRange(transfer.Start.Height, 0, transfer.Finish.Height * 1.05 + 1));
        // A finish on a slope under 2 also sets a lower bound: after 1000 m, at least 899 m.
        Assert.All(transfers.Where(transfer => transfer.Finish.Slope < 2),
            transfer => Assert.True(transfer.Start.Height >= transfer.Finish.Height * 0.9 - 1));
        // From a summit of the Special category the race moves down: after 2000 m it must start
        // below 1200 m.
        Assert.All(transfers.Where(transfer => transfer.Finish.Summit is ClimbCategory.Special),
            transfer => Assert.True(transfer.Start.Height < transfer.Finish.Height - 800));
        Assert.Contains(transfers, transfer => transfer.Start.Name == transfer.Finish.Name);
    }

    [Fact]
    public void The_same_dice_lay_the_same_roads()
    {
        var tour = RacePlan.All.First(race => race.Stages.Count > 1);
        // Makes new dice on each call, since dice used twice would go on from where they stopped.
        // The stages are joined into one list, so they are compared row by row.
        List<ProfileRow> Roads(int seed) => [.. Itinerary.Of(tour, new(seed)).SelectMany(stage => stage.Profile)];

        Assert.Equal(Roads(1), Roads(1));
        // Shows that the seed really matters; roads that ignored it would pass the line above.
        Assert.NotEqual(Roads(1), Roads(2));
    }

    [Fact]
    public void Places_do_not_repeat_and_French_drops_its_vowel()
    {
        var places = new Gazetteer("French", new(1));
        // All 200 names come from one Gazetteer, because it is within one that names must not
        // repeat.
        var passes = Enumerable.Range(0, 200).Select(_ => places.Invent(Place.Pass)).ToList();

        Assert.Distinct(passes);
        // Proves that names with an A after the preposition occur at all; without it, the next
        // check could pass on a sample that has none.
        Assert.Contains(passes, pass => pass.Contains(" d'A"));
        Assert.DoesNotContain(passes, pass => pass.Contains(" de A"));
    }
}
