/*
 * Checks the simulator that decides a stage without a watched race. PreparedRace supplies a
 * database with riders and a road. Decide runs the whole path from loading to storing and returns
 * false when a result exists, while the tests of points, groups and effort call MegaSimulator.Ride
 * on the loaded field and look at the riders it returns. The dice are seeded, so exact
 * expectations depend on the order in which rolls are drawn.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class MegaSimulatorTests
{
    [Theory]
    [InlineData(StageTypes.MidMountain)]
    [InlineData(StageTypes.HighMountain)]
    [InlineData(StageTypes.Cobbles)]
    [InlineData(StageTypes.Flat)]
    [InlineData(StageTypes.TimeTrial)]
    public void A_stage_is_decided_once_with_every_starter_placed(int stageType)
    {
        using var race = new PreparedRace(stageType);
        var starters = race.Load().riderList.Select(rider => rider.RiderCode).Order();

        Assert.True(Decide(race));
        var points = race.World.Number("SELECT sum(Points) FROM Rider");
        Assert.False(Decide(race));

        var result = ResultText.Parse(Assert.Single(race.Store.GetRaceClasification(race.World.Db, race.RaceCode)).Result);
        Assert.Equal(starters, result.Select(finisher => finisher.RiderCode).Order());
        Assert.Equal(result.Select(finisher => finisher.Seconds).Order(), result.Select(finisher => finisher.Seconds));
        Assert.True(points > 0);
        Assert.Equal(points, race.World.Number("SELECT sum(Points) FROM Rider"));
    }

    [Fact]
    public void A_stage_that_cannot_be_stored_leaves_no_trace_and_can_be_decided_later()
    {
        using var race = new PreparedRace();
        // Failing at the update of Condition strikes while riders are being written, so result,
        // points and stages must all be absent afterwards. Once the trigger is gone the same stage
        // can be decided, and it counts once.
        race.World.Run("CREATE TRIGGER Mishap BEFORE UPDATE OF Condition ON Rider BEGIN SELECT RAISE(ABORT, 'mishap'); END");

        Assert.ThrowsAny<Exception>(() => Decide(race));
        Assert.False(race.Store.StageHasResult(race.World.Db, race.RaceCode, race.Stage));
        Assert.Equal(0, race.World.Number("SELECT sum(Points) + sum(Stages) FROM Rider"));

        race.World.Run("DROP TRIGGER Mishap");
        Assert.True(Decide(race));
        Assert.Equal(1, race.World.Number("SELECT max(Stages) FROM Rider"));
    }

    [Theory]
    [InlineData(PointTypes.Finish, 10 + 8 + 6 + 4 + 2 + 1)]
    [InlineData(PointTypes.Summit3, 10 + 8 + 6 + 4 + 2 + 1 + 2 + 1)]
    public void Sprints_climbs_and_the_finish_hand_out_their_scales(int finish, int mountainPoints)
    {
        using var race = new PreparedRace(StageTypes.MidMountain);
        race.LayRoad(40, 0, (10, PointTypes.Sprint), (20, PointTypes.Climb1), (40, finish));

        var order = MegaSimulator.Ride(race.Load(), new(1));

        Assert.Equal(RaceTables.SS.Sum() + RaceTables.SF.Sum(), order.Sum(rider => rider.Points));
        // The climb pays 10 + 8 + 6 + 4 + 2 + 1 = 31; a Summit3 finish adds 2 + 1, making 34,
        // while the sprint points stay the same.
        Assert.Equal(mountainPoints, order.Sum(rider => rider.MountainPoints));
        Assert.True(order[0].Points >= RaceTables.SF[0]);
    }

    [Theory]
    [InlineData(StageTypes.HighMountain, 7)]
    [InlineData(StageTypes.MidMountain, 16)]
    public void In_the_mountains_only_a_few_arrive_with_the_winner(int stageType, int atMost)
    {
        using var race = new PreparedRace(stageType);
        var (field, dice) = (race.Load(), new Dice(1));

        // The sixty rides share one Dice, so each continues its sequence. The largest group is
        // compared for equality, so a change in the rolls can break this even if fewer riders
        // arrive together.
        var leadingGroups = Enumerable.Range(0, 60).Select(_ => MegaSimulator.Ride(field, dice).Count(rider => rider.Group == 1));

        Assert.Equal(atMost, leadingGroups.Max());
    }

    [Theory]
    [InlineData(RaceRoles.FlatOut, 1f)]
    [InlineData(RaceRoles.None, 0.9f)]
    public void A_time_trial_is_ridden_at_the_effort_asked_for_and_paid_for_in_condition(RaceRoles role, float effort)
    {
        const int Km = 20;
        using var race = new PreparedRace(StageTypes.TimeTrial, clubs: 1);
        race.LayRoad(Km);
        race.World.Run("UPDATE StageStrategy SET Role = @role; UPDATE Rider SET Condition = 100", new { role });

        Assert.All(MegaSimulator.Ride(race.Load(), new(1)), rider =>
        {
            // With both rider factors at 1 and full effort, speed is 0.25 × 56 = 14 metres a
            // second, so 20,500 metres take about 1464 seconds. That distance is 500 metres more
            // than the 20 km laid.
            var speed = (effort * 0.45f * rider.Multipliers[SlopeClass.Flat] + 0.55f * rider.Factors.TT) * 0.25f * 56;
            Assert.InRange(rider.TotalTime - 20_500 / speed, 0, 6);
            var wear = (effort - 0.5f) * 2.5f * rider.Factors.Tirednessmult * 20.5f + 0.3f * Km;
            Assert.InRange(100 - wear - rider.Condition, 12.9f, 20);
        });
    }

    [Fact]
    public void A_stage_without_a_road_is_refused_and_one_without_riders_is_over()
    {
        using var race = new PreparedRace(clubs: 0);
        race.World.Run($"DELETE FROM X{race.RaceCode}");
        Assert.Throws<InvalidOperationException>(() => Decide(race));

        race.LayRoad(10);
        // A stage without starters counts as decided and is no error, unlike the missing road
        // above.
        Assert.True(Decide(race));
    }

    static bool Decide(PreparedRace race) =>
        new MegaSimulator(race.Store, new(1)).Decide(PreparedRace.GameID, PreparedRace.MyTeam, race.RaceCode, race.Stage);
}
