namespace Musette.Game.Race;

/// <summary>One rider alone over the whole road, second by second.</summary>
static class SoloRide
{
    const int LongestRide = 24 * 3600, MostSecondsLost = 4;
    const float FreeEffort = 0.5f, WearPerKm = 2.5f;

    /// <summary>Sets his time and takes the ride out of his condition.</summary>
    /// <param name="pace">The share of the top speed that he holds, by slope class.</param>
    public static void ToTheFinish(StageField field, StageRider rider, Func<int, float> pace, float effort, float fatigueBonus, Dice dice)
    {
        var road = field.stageData;
        float[] speeds = [.. Enumerable.Range(0, SlopeClass.Count).Select(slope => pace(slope) * RaceTables.TopSpeed(slope))];
        var start = rider.Position;
        var seconds = 1;
        for (; rider.Position < road.Count * RaceItem.MetresApart; seconds++)
        {
            if (seconds > LongestRide)
                throw new InvalidOperationException($"{rider.Record.ShortName} is too slow ever to finish.");
            rider.OldPosition = rider.Position;
            rider.Position += speeds[SlopeClass.Of(field.PointAt(rider.Position).Slope)];
        }
        rider.TotalTime = seconds + dice.Between(0, MostSecondsLost);
        rider.Condition -=
            fatigueBonus * (effort - FreeEffort) * WearPerKm * rider.Factors.Tirednessmult * (rider.OldPosition - start) / 1000;
    }
}
