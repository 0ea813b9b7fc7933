namespace Musette.Desktop;

/// <summary>This run's log beside the careers, and that of the run before. Where it can't be written, it goes to the terminal.</summary>
sealed class FileLog : ILog, IDisposable
{
    TextWriter lines = Console.Error;

    public FileLog(string path) => this.Try(nameof(FileLog), () =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Opened for this run alone, so that a second start of the game can wipe neither of the two.
        var file = new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, bufferSize: 0);
        var before = new byte[file.Length];
        file.ReadExactly(before);
        file.SetLength(0);
        lines = new StreamWriter(file) { AutoFlush = true };
        if (before.Length > 0)
            SafeFile.Write(Path.ChangeExtension(path, "previous.txt"), before);
    });

    public void Write(string line)
    {
        try
        {
            lines.WriteLine(line);
        }
        catch (IOException)
        {
            (lines = Console.Error).WriteLine(line);
        }
    }

    public void Dispose() => lines.Dispose();
}
