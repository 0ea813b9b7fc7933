/*
 * The server lasts for the whole class, a host for one iteration. RoadTick and SecondOf200Stages
 * get a host whose stages are already under way, and time only its frames. RoadStage and
 * RaceOf12Stages create theirs inside the measured time and run it to the end.
 */
using Musette.Game.Online;

namespace Musette.Bench;

/// <summary>Online stages of 160 riders, with the stand-in on this machine as their service.</summary>
public class RunnerFigures
{
    const int Seconds = 200, StagesAtOnce = 200;
    const long MostBytes = 300 << 20;

    TestServer server = null!;
    TestHost? host;

    [GlobalSetup]
    public void Serve() => server = new();

    [GlobalCleanup]
    public void Stop() => server.Dispose();

    [IterationSetup(Target = nameof(RoadTick))]
    public void StartOne() => Start(1);

    [IterationSetup(Target = nameof(SecondOf200Stages))]
    public void StartMany()
    {
        // Collecting before and after leaves only what is still referenced, so the difference is
        // what the 200 stages hold.
        var before = GC.GetTotalMemory(forceFullCollection: true);
        Start(StagesAtOnce);
        if (GC.GetTotalMemory(forceFullCollection: true) - before > MostBytes)
            throw new InvalidOperationException("The stages take more memory than they may.");
    }

    [IterationCleanup]
    public void EndHost()
    {
        host?.Dispose();
        host = null;
    }

    /// <summary>With the host's frame around it.</summary>
    [Benchmark(OperationsPerInvoke = Seconds), AtMost(0.1)]
    public void RoadTick() => Ride();

    [Benchmark(OperationsPerInvoke = Seconds), AtMost(20)]
    public void SecondOf200Stages() => Ride();

    [Benchmark, AtMost(100)]
    public void RoadStage() => RunRace(1);

    [Benchmark, AtMost(1500)]
    public void RaceOf12Stages() => RunRace(12);

    void Start(int stages)
    {
        host = new(server, Enumerable.Range(1, stages).Select(group => FormattableString.Invariant($"1-{group}-45-2")));
        // Every stage must be past 100 in denbora before measuring starts.
        host.RunUntil(() => host.Runners.Count(runner => runner is RaceInstance { denbora: > 100 }) == stages);
    }

    void Ride()
    {
        // One call makes 200 frames and the result is divided by as many: 4 seconds for the call
        // read as 20 ms.
        for (var second = 0; second < Seconds; second++)
            host!.Host.Frame();
    }

    void RunRace(int stages)
    {
        host = new(server, TestHost.Stages(45, stages));
        // A failed run would otherwise pass for a fast one.
        if (host.Host.Run() != 0)
            throw new InvalidOperationException(host.Trouble.ToString());
    }
}
