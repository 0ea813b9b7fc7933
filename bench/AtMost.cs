using System.Reflection;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;

namespace Musette.Bench;

/// <summary>The time that a benchmark may take on average. A slower one fails the run.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AtMostAttribute(double milliseconds) : Attribute
{
    public double Milliseconds => milliseconds;
}

/// <summary>A benchmark's mean beside its budget, both in milliseconds.</summary>
public sealed record Timing(double Mean, double Budget)
{
    /// <summary>Null for a benchmark that broke off, or has no budget.</summary>
    public static Timing? Of(BenchmarkReport? report) =>
        report is { Success: true, ResultStatistics.Mean: var nanoseconds }
        && report.BenchmarkCase.Descriptor.WorkloadMethod.GetCustomAttribute<AtMostAttribute>() is { } budget
            ? new(nanoseconds / 1e6, budget.Milliseconds)
            : null;

    public bool IsMissed => Mean > Budget;

    public override string ToString() => FormattableString.Invariant($"{Budget} ms ({Mean / Budget:0%})");
}

public sealed class AtMostColumn : IColumn
{
    public string Id => nameof(AtMostColumn);
    public string ColumnName => "At most";
    public string Legend => "The budget, and how much of it the mean uses";
    public bool AlwaysShow => true;
    public ColumnCategory Category => ColumnCategory.Custom;
    public int PriorityInCategory => 0;
    public bool IsNumeric => true;
    public UnitType UnitType => UnitType.Dimensionless;

    public string GetValue(Summary summary, BenchmarkCase benchmarkCase) => Timing.Of(summary[benchmarkCase])?.ToString() ?? "";

    public string GetValue(Summary summary, BenchmarkCase benchmarkCase, SummaryStyle style) => GetValue(summary, benchmarkCase);
    public bool IsAvailable(Summary summary) => true;
    public bool IsDefault(Summary summary, BenchmarkCase benchmarkCase) => false;
}
