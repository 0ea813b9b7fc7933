using System.Text.Json;
using Musette.Game.Store;

namespace Musette.Host;

/// <summary>
/// The stages of one race and group. Each starts once the service has the result of the one before, which is then still being closed.
/// After a failure none starts.
/// </summary>
sealed class HostedRace(List<StageName> stages, HostOptions options, Bulletin bulletin) : SceneObject
{
    /// <summary>The race seconds that a time trial stays open after its first arrival.</summary>
    const int TimeLimit = 5400;

    const int ProgressLines = 5;

    Engine.Timer? programme;
    bool hasFailed;

    public bool IsDone => programme is { IsRunning: false } && Children.Count == 0;

    protected override void Start() => programme = Run(RunStages());

    IEnumerable<float> RunStages()
    {
        Queue<StageName> ahead = new(stages);
        while (!hasFailed && ahead.TryPeek(out var stage))
        {
            var service = new RaceService(options.Main!, options.Alt ?? options.Main!, stage);
            var race = App.Web.Get(this, service.GetRaceInfo().Address);
            foreach (var wait in race.Wait())
                yield return wait;
            // The closing of the stage before may have failed meanwhile.
            if (hasFailed)
                break;

            ahead.Dequeue();
            if (TypeOf(service, race) is not { } type)
                break;

            StageRunner runner = type == StageTypes.TimeTrial
                ? new ContrarrelojInstance(service, DiceOf(stage)) { dia = options.Day }
                : new RaceInstance(service, DiceOf(stage)) { dia = options.Day };
            Add(runner).Run(Attend(runner));
            while (!runner.IsDestroyed && runner.status != StageRunner.Uploaded)
                yield return 0;
        }
        if (ahead.Count > 0)
            bulletin.Skipped(ahead);
    }

    int? TypeOf(RaceService service, WebRequest race)
    {
        var reason = race.Failure;
        try
        {
            if (race.Text is { } reply)
                return service.StageTypeIn(RaceService.RaceIn(reply));
        }
        catch (Exception unreadable) when (unreadable is JsonException or FormatException)
        {
            reason = unreadable.Message;
        }
        Fail(service.Name.ToString(), $"GetRaceInfo: {reason}");
        return null;
    }

    // Its own, and the same for the same seed on every machine.
    Dice DiceOf(StageName stage) => new(stage.ToString().Aggregate(options.Seed, (seed, sign) => unchecked(seed * 1_000_003 + sign)));

    /// <summary>Sees one runner through, from its reading to its removal.</summary>
    IEnumerable<float> Attend(StageRunner runner)
    {
        var reported = 0;
        foreach (var wait in Stage(runner).Append(0))
        {
            while (reported < runner.Failures.Count)
                Fail(runner.Name, runner.Failures[reported++]);
            yield return wait;
        }
        runner.Destroy();
    }

    IEnumerable<float> Stage(StageRunner runner)
    {
        while (runner.State == RunnerState.Loading)
            yield return 0;
        if (runner.State == RunnerState.Failed)
            yield break;

        StartRace(runner);
        for (var told = 0; !runner.done;)
        {
            if (runner.cyclistClas.Count == 0 && (int)(runner.cyclistStatus[0].Position * ProgressLines / runner._raceDistance) > told)
            {
                told++;
                bulletin.Progress(runner);
            }
            if (runner is ContrarrelojInstance { cyclistClas: [var first, ..] }
                && runner.cyclistStatus.Exists(rider => rider.TotalTime - first.TotalTime >= TimeLimit))
                runner.EndOfRace();
            yield return 0;
        }

        while (runner is { State: RunnerState.Loaded, status: StageRunner.Started })
            yield return 0;
        if (runner.State == RunnerState.Failed)
        {
            bulletin.NotStored(runner);
            yield break;
        }
        bulletin.Result(runner);
        if (!options.Fast)
            bulletin.Closing(runner);
        while (runner.State == RunnerState.Loaded)
            yield return 0;
    }

    void StartRace(StageRunner runner)
    {
        var road = runner as RaceInstance;
        var humanTeams = runner.cyclistStatus.Where(rider => rider.IsHuman).Select(rider => rider.CodigoEquipo).Distinct();
        road?.CreateUsers(string.Join('-', humanTeams));
        // A control that was pressed during the reading has set the speed already.
        if (runner._raceCurrentSpeed == 0)
            runner.changeServerSpeed(road is null ? runner._raceNominalSpeed : options.Speed);
        runner.StartRace();
        bulletin.Start(runner);
    }

    void Fail(string stage, string reason)
    {
        hasFailed = true;
        bulletin.Failure(stage, reason);
    }
}
