/*
 * Times a new TestServer up to the answer to its first request, and disposes of it after each
 * iteration.
 */
namespace Musette.Bench;

public class StandInFigures
{
    TestServer? server;

    [IterationCleanup]
    public void Stop() => server?.Dispose();

    /// <summary>From nothing to its first reply.</summary>
    [Benchmark, AtMost(500)]
    public Task<string> StandInReady()
    {
        server = new();
        return TestServer.Browser.GetStringAsync(server.AccountBase + "GetServerTop10");
    }
}
