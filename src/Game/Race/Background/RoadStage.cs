/*
 * Ranks a road stage by drawn strength instead of moving the whole field along the road. Each
 * starter gets one level and one sprint value for the day, and sorting by level gives the order
 * that the groups, times and finish are cut from. Only the strongest rider covers the road, to set
 * the winning time; later groups get theirs by multiplying it. Times, groups and points are
 * written straight into the StageRider objects.
 */
using System.Collections.Immutable;

namespace Musette.Game.Race;

/// <summary>A road stage in one pass: the strongest of the day arrive together, and the fastest of them wins.</summary>
sealed class RoadStage(StageField field, List<StageRider> starters, Dice dice)
{
    const float MostExplosiveness = 0.05f;

    public List<StageRider> StartSimulation(int groups)
    {
        var ridersPerGroup = RoadGroups.DrawSizes(groups, starters.Count, field.currentStageType, dice);
        List<Contender> raceRiders = [.. starters.ConvertAll(OnTheDay).OrderByDescending(one => one.SimulatedLevel)];
        // Needs at least one starter, since the first in the sorted list sets the time.
        SplitIntoGroups(raceRiders, ridersPerGroup, WinningTime(raceRiders[0]));

        // The last special point counts as the finish, so its points wait until the final order is
        // known.
        foreach (var point in field.specialPoints.SkipLast(1))
            Contest(point.Type, raceRiders);

        // Takes the same count that SplitIntoGroups gave group 1, so the re-sorting by sprint
        // never mixes riders with different times. Later groups stay in order of level.
        var leaders = raceRiders.Take(ridersPerGroup[0]).OrderByDescending(one => one.SprintMult);
        List<StageRider> finishedRiders = [.. leaders.Concat(raceRiders.Skip(ridersPerGroup[0])).Select(one => one.Rider)];
        var finish = field.specialPoints.LastOrDefault()?.Type ?? PointTypes.Finish;
        Award(finishedRiders, RaceTables.SF, RaceTables.MountainScale(finish));
        return finishedRiders;
    }

    Contender OnTheDay(StageRider rider) => new(
        rider,
        Level(rider.Factors) * dice.Between(0.975f, rider.isPlayer ? 1.026f : 1.036f),
        rider.Factors.SprintMult * dice.Between(0.96f, rider.isPlayer ? 1.036f : 1.026f));

    /// <summary>
    /// The weights of each stage type add up to 1, as in 0.1 + 0.2 + 0.35 + 0.35, which keeps
    /// levels on the scale of the multipliers. SprintMult is divided by 100 to fit it.
    /// </summary>
    float Level(RiderFactors rider)
    {
        var on = rider.Multipliers;
        var (descent, flat, drag, hill) = (on[SlopeClass.Descent], on[SlopeClass.Flat], on[SlopeClass.Drag], on[SlopeClass.Hill]);
        return field.currentStageType switch
        {
            StageTypes.MidMountain => 0.1f * descent + 0.2f * flat + 0.35f * drag + 0.35f * hill,
            StageTypes.HighMountain =>
                0.1f * on[SlopeClass.SteepDescent] + 0.1f * descent + 0.1f * drag + 0.3f * hill + 0.4f * on[SlopeClass.Climb],
            StageTypes.Cobbles => 0.1f * descent + 0.4f * flat + 0.1f * drag + 0.4f * rider.Pavos,
            StageTypes.Flat => 0.6f * descent + 0.2f * drag + 0.2f * rider.SprintMult / 100,
            var other => throw new InvalidOperationException($"{other} is not a kind of road stage."),
        };
    }

    int WinningTime(Contender leader)
    {
        // One pace serves for all slopes; ToTheFinish scales it by the top speed of each. The ride
        // also changes the leader's position and condition.
        var pace = dice.Between(0.81f, 0.9f) * leader.SimulatedLevel;
        SoloRide.ToTheFinish(field, leader.Rider, _ => pace, effort: 1, fatigueBonus: 1, dice);
        return leader.Rider.TotalTime;
    }

    void SplitIntoGroups(List<Contender> raceRiders, int[] ridersPerGroup, int time)
    {
        var ahead = 0;
        foreach (var (group, size) in ridersPerGroup.Index())
        {
            foreach (var one in raceRiders.Skip(ahead).Take(size))
            {
                one.Rider.Group = group + 1;
                one.Rider.TotalTime = time;
            }
            ahead += size;
            // Gaps build up from group to group: after 10000 s the next group gets about 10010 to
            // 10300.
            time = RoadGroups.NextTime(time, dice);
        }
    }

    // The harder the climb, the more it is a climber's affair and the less the day's strength counts.
    void Contest(int pointType, List<Contender> raceRiders)
    {
        var sprint = pointType == PointTypes.Sprint;
        var ofLevel = pointType switch
        {
            PointTypes.ClimbSpecial => 0.2f,
            PointTypes.Climb1 => 0.3f,
            PointTypes.Climb2 => 0.4f,
            PointTypes.Climb4 => 0.6f,
            _ => 0.5f,
        };
        // OrderByDescending works out each key once, so a rider has one draw per contest. On a
        // ClimbSpecial, level 0.8 and MountMult 90 give 0.16 + 0.72 = 0.88, plus at most 0.05.
        float Strength(Contender one) => dice.Between(0, MostExplosiveness)
            + ofLevel * one.SimulatedLevel + (1 - ofLevel) * (sprint ? one.SprintMult : one.Rider.Factors.MountMult) / 100;

        if (sprint || PointTypes.IsClimb(pointType))
        {
            List<StageRider> order = [.. raceRiders.OrderByDescending(Strength).Select(one => one.Rider)];
            Award(order, sprint ? RaceTables.SS : [], RaceTables.MountainScale(pointType));
        }
    }

    static void Award(List<StageRider> order, ImmutableArray<int> points, ImmutableArray<int> mountainPoints)
    {
        // Zip stops at the shorter list, so riders beyond the scale win nothing and an empty scale
        // awards nothing.
        foreach (var (rider, won) in order.Zip(points))
            rider.Points += won;
        foreach (var (rider, won) in order.Zip(mountainPoints))
            rider.MountainPoints += won;
    }

    /// <summary>A rider with today's luck in his legs.</summary>
    sealed record Contender(StageRider Rider, float SimulatedLevel, float SprintMult);
}
