using Musette.Game.Race;

namespace Musette.Bench;

/// <summary>A watched race of 128 riders, thirty kilometres into a long flat stage.</summary>
public class RaceFigures
{
    const int Ticks = 300;

    PreparedRace prepared = null!;
    RaceControllerV2 race = null!;

    [GlobalSetup]
    public void Prepare()
    {
        prepared = new();
        prepared.LayRoad(250);
    }

    [IterationSetup]
    public void RideOut()
    {
        race = prepared.Open();
        race.RaceUntil(() => race.groupData[0].LeaderPos > 30_000);
    }

    [GlobalCleanup]
    public void Remove() => prepared.Dispose();

    [Benchmark(OperationsPerInvoke = Ticks), AtMost(0.1)]
    public void RaceTick()
    {
        for (var tick = 0; tick < Ticks; tick++)
            race.MainLoop();
    }

    /// <summary>The figures' step, with its share of the ticks. A picture at 60 a second waits for one at the most.</summary>
    [Benchmark(OperationsPerInvoke = Ticks * RaceCore.StepsPerTick), AtMost(0.1)]
    public void RaceStep() => race.Watch(Ticks);
}
