/*
 * Rides many stages without a viewer and judges the winners by their speciality and the speed by
 * the kind of stage. The first test rides single stages with MegaSimulator and stores nothing of
 * them itself; the second runs a whole grand tour through the store and reads the winner from the
 * database.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

/// <summary>The background races as a fan would judge them.</summary>
public class WhoWinsTests
{
    /// <summary>
    /// At most 5 × 12 = 60 winners per kind of stage.
    /// </summary>
    const int Stages = 5, Runs = 12;

    [Theory]
    [InlineData(StageTypes.Flat, 33, 48, new[] { Speciality.Sprinter })]
    [InlineData(StageTypes.MidMountain, 27, 45, new[] { Speciality.Classics, Speciality.Sprinter, Speciality.Climber })]
    [InlineData(StageTypes.HighMountain, 24, 41, new[] { Speciality.Climber, Speciality.GrandTours })]
    [InlineData(StageTypes.Cobbles, 32, 47, new[] { Speciality.Cobbles, Speciality.Classics, Speciality.Sprinter })]
    [InlineData(StageTypes.TimeTrial, 22, 52, new[] { Speciality.TimeTrial, Speciality.GrandTours })]
    public void Specialists_win_on_their_terrain_at_a_racing_speed(int stageType, int slowest, int fastest, int[] specialists)
    {
        using var career = new IdleCareer();
        var store = career.Store;
        var stages = store.GetRaces(career.Db)
            .Select(race => (Race: race, Stage: race.StageProfiles.IndexOf((char)('0' + stageType), StringComparison.Ordinal) + 1))
            .Where(found => found.Stage > 0).Take(Stages);
        List<RiderItem> winners = [];
        foreach (var (race, stage) in stages)
        {
            // The clubs must be entered before the field is loaded.
            store.EnterClubs(race, firstClub: IdleCareer.OwnClub + 1);
            var field = StageField.Load(store, IdleCareer.Slot, IdleCareer.OwnClub, race.RaceCode, stage);
            foreach (var order in Enumerable.Range(0, Runs).Select(_ => MegaSimulator.Ride(field, store.Dice)))
            {
                winners.Add(order[0].Record);
                // Kilometres per hour: 200 kilometres in 18,000 seconds give 40.
                Assert.InRange(field.stageBasic.Length * 3600 / order[0].TotalTime, slowest, fastest);
                Assert.InRange(order[9].TotalTime - order[0].TotalTime, 0, 30 * 60);
            }
        }

        // Of 60 winners at least 42 must be specialists, which leaves room for surprises.
        Assert.InRange(winners.Count(winner => specialists.Contains(winner.Spec)), 0.7 * winners.Count, winners.Count);
        Assert.InRange(winners.DistinctBy(winner => winner.RiderCode).Count(), stageType == StageTypes.TimeTrial ? 2 : 4, 40);
    }

    [Theory]
    [InlineData(GrandTours.First)]
    [InlineData(GrandTours.Second)]
    [InlineData(GrandTours.Third)]
    public void Grand_tours_go_to_stage_racers(int race)
    {
        using var career = new IdleCareer();
        career.Store.RunRace(career.Store.GetRace(career.Db, race), GrandTours.Stages, firstClub: IdleCareer.OwnClub + 1);

        // Only this race has been run in the career, so one win marks its winner.
        var winner = career.Number("SELECT Spec FROM Rider WHERE RaceWins = 1");

        Assert.Contains((int)winner, (int[])[Speciality.GrandTours, Speciality.ShortTours]);
    }
}
