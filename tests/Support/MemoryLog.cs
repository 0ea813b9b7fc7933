/*
 * Keeps log lines in memory in the order written; those beginning with "Error" count as errors.
 */
namespace Musette.Tests.Support;

public sealed class MemoryLog : ILog
{
    public List<string> Lines { get; } = [];
    public IEnumerable<string> Errors => Lines.Where(line => line.StartsWith("Error", StringComparison.Ordinal));

    public void Write(string line) => Lines.Add(line);
}
