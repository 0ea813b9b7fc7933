namespace Musette.Desktop;

/// <summary>This run's log beside the careers. Where that can't be written, it goes to the terminal.</summary>
sealed class FileLog : ILog, IDisposable
{
    TextWriter lines = Console.Error;

    public FileLog(string path) => this.Try(nameof(FileLog), () =>
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        // Opened for this run alone, so that a second start of the game can't wipe it.
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write, Share = FileShare.None, BufferSize = 0 };
        lines = new StreamWriter(new FileStream(path, options))
        {
            AutoFlush = true,
        };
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
