/*
 * Runs the benchmarks of this assembly and answers with an exit code. Without arguments, two
 * classes are measured first, each in a child process, and the others follow in this one. With
 * arguments, these go straight to BenchmarkSwitcher and no child is started. Timing.Of then holds
 * each report against its budget.
 */
using System.Diagnostics;
using System.Globalization;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Configs;
using BenchmarkDotNet.Exporters;
using BenchmarkDotNet.Filters;
using BenchmarkDotNet.Jobs;
using BenchmarkDotNet.Loggers;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;
using BenchmarkDotNet.Toolchains.InProcess.Emit;
using Musette.Bench;
using Perfolizer.Horology;

var folder = Path.Combine(Repository.Root, "artifacts", "bench");
var config = ManualConfig.CreateEmpty()
    .AddJob(Job.ShortRun.WithToolchain(InProcessEmitToolchain.Instance))
    .AddLogger(NullLogger.Instance)
    .AddColumnProvider(DefaultColumnProviders.Instance)
    .AddColumn(new AtMostColumn())
    .HideColumns("Error", "Job", "InvocationCount", "UnrollFactor")
    .WithSummaryStyle(SummaryStyle.Default.WithTimeUnit(TimeUnit.Millisecond).WithCultureInfo(CultureInfo.InvariantCulture))
    .WithArtifactsPath(folder)
    .WithOptions(ConfigOptions.JoinSummary);

// These measure the memory of their process, which must not hold what the others have left behind.
Type[] alone = args.Length > 0 ? [] : [typeof(RacePicture), typeof(SimulatorFigures)];
var failedAlone = alone.Count(figures =>
{
    // The child is given arguments, so its own list of classes to run alone is empty and it starts
    // no further children.
    using var process = Process.Start("dotnet", [typeof(Program).Assembly.Location, "--filter", $"{figures.FullName}.*"]);
    process.WaitForExit();
    return process.ExitCode != 0;
});
config.AddFilter(new SimpleFilter(benchmark => !alone.Contains(benchmark.Descriptor.Type)));

Console.WriteLine($"Measuring takes a few minutes; every single run is logged in {folder}.");
var summaries = BenchmarkSwitcher.FromAssembly(typeof(Program).Assembly).Run(args.Length > 0 ? args : ["--filter", "*"], config).ToList();
summaries.ForEach(summary => MarkdownExporter.Console.ExportToLog(summary, ConsoleLogger.Default));

var reports = summaries.SelectMany(summary => summary.Reports).ToList();
// The pattern also matches null, so a benchmark without a budget or a result fails like a slow
// one. A mean equal to its budget passes.
var failed = reports.FindAll(report => Timing.Of(report) is not { IsMissed: false });
foreach (var report in failed)
{
    var why = Timing.Of(report) is { } timing ? $"is over its budget of {timing}" : "broke off or has no budget";
    Console.WriteLine($"{report.BenchmarkCase.Descriptor.DisplayInfo}{report.BenchmarkCase.Parameters.DisplayInfo} {why}");
}
// A child counts once however many of its benchmarks failed, as only its exit code is known here.
Console.WriteLine($"{reports.Count - failed.Count} passed, {failed.Count + failedAlone} failed");
return reports.Count > 0 && failed.Count + failedAlone == 0 ? 0 : 1;
