/*
 * Turns what happens to the stages into lines of text on two writers. HostedRace reports each
 * stage's start, progress, result and failures here, and StageHost adds the commands it has
 * handled and its own failures. News goes through Tell and trouble through Warn, each with the
 * other writer as its fallback. The one state kept is the failure flag, from which StageHost.Run
 * makes the exit code.
 */
using Musette.Game.Race;

namespace Musette.Host;

/// <summary>What the host tells whoever watches the terminal.</summary>
public sealed class Bulletin(TextWriter news, TextWriter trouble)
{
    const int PlacesShown = 10;

    /// <summary>
    /// Set by Failure alone and never cleared; a skipped stage or a misunderstood command leaves it
    /// as it is.
    /// </summary>
    public bool HasFailures { get; private set; }

    internal void Start(StageRunner runner)
    {
        var kind = runner is RaceInstance ? "road stage" : "time trial";
        Tell(runner, $"{kind} of {runner._raceDistance / 1000f} km, {runner.cyclistStatus.Count} riders");
    }

    internal void Progress(StageRunner runner)
    {
        // Kilometres are cut, not rounded, as the cast comes before an integer division: 12999.7 m
        // shows as 12.
        var leader = runner.cyclistStatus[0];
        var lead = runner is RaceInstance road ? Situation(road) : $"{NameOf(leader)} leads";
        Tell(runner, $"km {(int)leader.Position / 1000,3}  {lead}");
    }

    internal void Result(StageRunner runner)
    {
        var finishers = runner.cyclistClas.FindAll(rider => rider.HasFinished);
        Tell(runner, $"{finishers.Count} of {runner.cyclistClas.Count} finished");
        foreach (var (place, rider) in finishers.Take(PlacesShown).Index())
        {
            // Gaps count in whole seconds behind the first finisher: 0.9 s is cut to 0 and reads
            // as the same time.
            var gap = (int)(rider.TotalTime - finishers[0].TotalTime);
            var time = place == 0 ? RaceTime.ReturnTime((int)rider.TotalTime) : gap == 0 ? "same time" : $"+ {RaceTime.ReturnTime(gap)}";
            Tell(Printable($"{place + 1,6}  {NameOf(rider),-30} team {rider.CodigoEquipo,-4} {time,14}"));
        }
        Tell("");
    }

    internal void Closing(StageRunner runner) =>
        Tell(runner, $"being closed, which takes 8 to 13 minutes: stopping the host before it ends loses three requests");

    // The log is not always kept, and this is all that is left of the stage.
    internal void NotStored(StageRunner runner) => Failure(runner.Name, runner.LostResult!);

    internal void Pressed(StageRunner runner) => Tell(runner, $"speed {runner._raceCurrentSpeed}{(runner.paused ? ", paused" : "")}");

    internal void NotUnderstood(string line) => Warn($"No running stage has such a control: {line}");

    internal void Failure(string stage, string reason)
    {
        HasFailures = true;
        Warn($"{stage}  failed: {reason}");
    }

    internal void Skipped(IEnumerable<StageName> stages) => Warn($"Skipped after the failure: {string.Join(' ', stages)}");

    void Tell(StageRunner runner, FormattableString line) => Tell($"{runner.Name}  {Printable(line)}");

    void Tell(string line) => Lines.Write(line, news, trouble);

    void Warn(FormattableString line) => Lines.Write(Printable(line), trouble, news);

    static string Situation(RaceInstance road)
    {
        // On equal sizes MaxBy keeps the earlier group, so a front group as large as the next
        // counts as the bunch. Groups of 3, 120 and 40 give 3 in front of a bunch of 120.
        var (first, bunch) = (road.groupData[0], road.groupData.MaxBy(group => group.NumeroCiclistas)!);
        if (first == bunch)
            return $"the bunch of {bunch.NumeroCiclistas} leads";
        var front = first.NumeroCiclistas == 1 ? $"{NameOf(road.cyclistStatus[0])} alone" : $"{first.NumeroCiclistas} in front";
        return $"{front}, {Distance(first.posLider - bunch.posLider)} ahead of the bunch of {bunch.NumeroCiclistas}";
    }

    /// <summary>
    /// Metres are cut and kilometres rounded to a tenth: 999.6 becomes 999 m, 2340 becomes 2.3 km.
    /// </summary>
    static string Distance(float metres) => metres < 1000 ? $"{(int)metres} m" : Printable($"{metres / 1000:0.0} km");

    static string NameOf(CyclistStatus rider) => $"{rider.Nombre} {rider.Apellido}";

    // Names and reasons come from the service, and must not be able to steer the terminal.
    static string Printable(FormattableString line) =>
        string.Concat(FormattableString.Invariant(line).Select(sign => char.IsControl(sign) ? ' ' : sign));
}
