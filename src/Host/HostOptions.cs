/*
 * Turns the command line into one immutable record, or into null, on which Program prints Usage
 * and ends without running a stage. Parse takes arguments off the front until none are left, and
 * each one understood yields a changed copy of the options so far. StageHost and HostedRace then
 * read the finished record.
 */
namespace Musette.Host;

/// <summary>What the command line asks of the host.</summary>
public sealed record HostOptions
{
    /// <summary>
    /// The 20 is typed in by hand while Speed starts from RaceInstance.UsualSpeed, so the two must
    /// be changed together.
    /// </summary>
    public const string Usage = """
        Usage: Musette.Host --main URL [options] STAGE...

        Runs stages of online races. A STAGE is division-group-race-stage, such as 1-1-45-2. Those of one race and group follow each
        other, all others run side by side. The exit code is 1 if anything failed.

          --main URL    where the race service is read
          --alt URL     where it has the orders and takes the results, if not there too
          --speed N     race seconds in a second of a road stage: 20
          --day N       the day of the season, which chooses the riders' form
          --seed N      the same seed rides the same race
          --fast        wait for nothing but the service
          --log FILE    add the runners' log to this file

        After its result a stage is still being closed for 8 to 13 minutes, or at once with --fast. Stopping the host before it ends
        loses three requests.

        While it runs, a line such as "1-1-45-2 Button_5X" presses a control of that stage:
        Button_1X, Button_5X, Button_20X, Button_200X or Button_Pause. A pause stops a time trial; a road stage rides on.
        """;

    public Service? Main { get; init; }
    /// <summary>
    /// HostedRace uses Main where this is null.
    /// </summary>
    public Service? Alt { get; init; }
    public int Speed { get; init; } = RaceInstance.UsualSpeed;
    public int Day { get; init; }
    /// <summary>
    /// Without --seed it varies from start to start. HostedRace mixes it with the stage's name to
    /// make the dice of each stage.
    /// </summary>
    public int Seed { get; init; } = Environment.TickCount;
    public bool Fast { get; init; }
    public string? LogFile { get; init; }
    public IReadOnlyList<StageName> Stages { get; init; } = [];

    /// <summary>Null if an argument is unknown or incomplete, or the service or the stages are missing.</summary>
    public static HostOptions? Parse(params ReadOnlySpan<string> arguments)
    {
        HostOptions options = new();
        // For --day 3 1-1-45-2 the first pass takes two arguments and the second one. A value that
        // fails its guard, such as 0 for --speed, does not count as that option, and a repeated
        // option keeps its last value.
        while (!arguments.IsEmpty)
        {
            (options, var used) = arguments switch
            {
                ["--main", var text, ..] when Service.At(text) is { } service => (options with { Main = service }, 2),
                ["--alt", var text, ..] when Service.At(text) is { } service => (options with { Alt = service }, 2),
                ["--speed", var text, ..] when RaceTexts.Number(text) is > 0 and int speed => (options with { Speed = speed }, 2),
                ["--day", var text, ..] when RaceTexts.Number(text) is >= 0 and int day => (options with { Day = day }, 2),
                ["--seed", var text, ..] when RaceTexts.Number(text) is { } seed => (options with { Seed = seed }, 2),
                ["--log", var file, ..] => (options with { LogFile = file }, 2),
                ["--fast", ..] => (options with { Fast = true }, 1),
                [var text, ..] when StageName.Parse(text) is { } stage => (options with { Stages = [.. options.Stages, stage] }, 1),
                _ => (options, 0),
            };
            // Besides rejecting the argument, this ends the loop, which would otherwise cut off
            // nothing and go round forever.
            if (used == 0)
                return null;
            arguments = arguments[used..];
        }
        return options is { Main: not null, Stages.Count: > 0 } ? options : null;
    }
}
