/*
 * Drives the host of online stages by hand: the constructor turns a test server's addresses and a
 * few fixed switches into options, and RunUntil steps the host frame by frame until a test's
 * condition holds.
 */
using Musette.Game.Online;
using Musette.Host;

namespace Musette.Tests.Support;

/// <summary>The host of online stages in this process, on its fast clock and with a seed, asking the stand-in.</summary>
public sealed class TestHost : IDisposable
{
    public TestHost(TestServer server, params IEnumerable<string> arguments)
    {
        var options = HostOptions.Parse([.. Arguments(server), .. arguments])!;
        Host = new(options, new(News, Trouble), Log);
    }

    public StageHost Host { get; }
    public StringWriter News { get; } = new();
    public StringWriter Trouble { get; } = new();
    public MemoryLog Log { get; } = new();

    public IEnumerable<StageRunner> Runners => Host.App.Root.Descendants().OfType<StageRunner>();

    public static string[] Arguments(TestServer server) => ["--main", server.RaceBase, "--alt", server.AltBase, "--fast", "--seed", "1"];

    /// <summary>
    /// Stages(45, 2) gives 1-1-45-1 and 1-1-45-2; a count of zero gives none.
    /// </summary>
    public static string[] Stages(int race, int count) => [.. Enumerable.Range(1, count).Select(stage => $"1-1-{race}-{stage}")];

    public void RunUntil(Func<bool> happened)
    {
        while (!happened())
        {
            // Checked after the condition, so a host that is done by the very frame that fulfils
            // it still counts as success.
            if (Host.IsDone)
                throw new InvalidOperationException($"It never happened. {Trouble}");
            Host.Frame();
            Host.App.Web.AwaitReplies();
        }
    }

    public void Dispose() => Host.Dispose();
}
