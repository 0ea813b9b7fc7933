using System.Reflection;
using BenchmarkDotNet.Columns;
using BenchmarkDotNet.Reports;
using BenchmarkDotNet.Running;

namespace Musette.Bench;

/// <summary>The time that a benchmark may take, printed beside the time that it took.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class AtMostAttribute(double milliseconds) : Attribute
{
    public double Milliseconds => milliseconds;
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

    public string GetValue(Summary summary, BenchmarkCase benchmarkCase)
    {
        var budget = benchmarkCase.Descriptor.WorkloadMethod.GetCustomAttribute<AtMostAttribute>()?.Milliseconds;
        var mean = summary[benchmarkCase]?.ResultStatistics?.Mean / 1e6;
        return budget is null || mean is null ? "" : FormattableString.Invariant($"{budget} ms ({mean / budget:0%})");
    }

    public string GetValue(Summary summary, BenchmarkCase benchmarkCase, SummaryStyle style) => GetValue(summary, benchmarkCase);
    public bool IsAvailable(Summary summary) => true;
    public bool IsDefault(Summary summary, BenchmarkCase benchmarkCase) => false;
}
