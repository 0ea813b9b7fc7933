using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Musette.Tests.Support;

public static class Repository
{
    public static string Root { get; } = Above(new(AppContext.BaseDirectory));

    static string Above(DirectoryInfo folder) =>
        File.Exists(Path.Combine(folder.FullName, "Musette.slnx")) ? folder.FullName : Above(folder.Parent!);

    /// <summary>Runs one of the scripts at the top to its end, and answers what it printed.</summary>
    public static string Run(string script, params string[] arguments)
    {
        var start = new ProcessStartInfo(Path.Combine(Root, script), arguments) { RedirectStandardOutput = true };
        // Build servers that stayed behind would hold the output open.
        start.Environment["MSBUILDDISABLENODEREUSE"] = "1";
        using var process = Process.Start(start)!;
        var printed = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        return process.ExitCode == 0 ? printed : throw new InvalidOperationException($"./{script} failed:\n{printed}");
    }

    /// <summary>Publishes the game for this system, and answers where its program is.</summary>
    public static string Publish()
    {
        var system = RuntimeInformation.RuntimeIdentifier;
        Run("publish", system);
        return Path.Combine(Root, "artifacts", "players", $"Musette-{system}", "Musette");
    }
}
