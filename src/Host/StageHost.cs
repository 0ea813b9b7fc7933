using System.Collections.Concurrent;

namespace Musette.Host;

/// <summary>Runs the stages that it was given on one thread, a second at a time, and tells how they go.</summary>
public sealed class StageHost : IDisposable
{
    readonly ConcurrentQueue<string> commands = [];
    readonly List<HostedRace> races;
    readonly HostOptions options;
    readonly Bulletin bulletin;

    public StageHost(HostOptions options, Bulletin bulletin, ILog log)
    {
        this.options = options;
        this.bulletin = bulletin;
        App = new(new(AppContext.BaseDirectory, AppContext.BaseDirectory), log, new(options.Seed), new NoDevice());
        App.Failed += failure => bulletin.Failure("host", failure.ToString());
        races =
        [
            .. from stage in options.Stages.Distinct()
               orderby stage._stage
               group stage by stage with { _stage = 0 } into race
               select App.Root.Add(new HostedRace([.. race], options, bulletin)),
        ];
    }

    public App App { get; }

    public bool IsDone => races.TrueForAll(race => race.IsDone);

    /// <summary>Takes a line such as "1-1-45-2 Button_5X" from any thread, for the next frame.</summary>
    public void Command(string line) => commands.Enqueue(line);

    /// <summary>Until every stage is closed or has failed. Returns the exit code.</summary>
    public int Run()
    {
        using var seconds = new PeriodicTimer(TimeSpan.FromSeconds(1));
        while (!IsDone)
        {
            Frame();
            if (options.Fast)
                App.Web.AwaitReplies();
            else
                seconds.WaitForNextTickAsync().AsTask().Wait();
        }
        return bulletin.HasFailures ? 1 : 0;
    }

    // Always one second, however long it really took: a runner's timer fires at most once in a frame.
    public void Frame()
    {
        while (commands.TryDequeue(out var line))
            Obey(line);
        App.Frame(1);
    }

    public void Dispose() => App.Dispose();

    void Obey(string line)
    {
        var words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        if (words is [var stage, var control] && App.Root.Find(stage) is StageRunner runner && runner.Press(control))
            bulletin.Pressed(runner);
        else if (words.Length > 0)
            bulletin.NotUnderstood(line);
    }

    sealed class NoDevice : IDevice
    {
        public string Language => "en";
        public string Clipboard { get; set; } = "";
        public bool HasMusic => false;
        public bool Music { get; set; }

        public bool OpenBrowser(Uri address) => false;
    }
}
