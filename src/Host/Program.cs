using Musette.Host;

if (HostOptions.Parse(args) is not { } options)
{
    var isAsked = args.Any(argument => argument is "--help" or "-h");
    (isAsked ? Console.Out : Console.Error).WriteLine(HostOptions.Usage);
    return isAsked ? 0 : 2;
}

using var log = OpenLog(options.LogFile);
if (log is null)
    return 2;

using var host = new StageHost(options, new(Console.Out, Console.Error), new WriterLog(log));
new Thread(ReadCommands) { IsBackground = true }.Start();
return host.Run();

void ReadCommands()
{
    try
    {
        // Not Console.In, which takes over the terminal while it waits.
        using var input = new StreamReader(Console.OpenStandardInput());
        while (input.ReadLine() is { } line)
            host.Command(line);
    }
    catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
    {
        // Under nohup, for instance. It is the end of the commands, no more.
    }
}

static TextWriter? OpenLog(string? file)
{
    try
    {
        // A buffer would keep what a full disk has refused, and fail over it again when the log is closed.
        FileStreamOptions unbuffered = new() { Mode = FileMode.Append, Access = FileAccess.Write, BufferSize = 0 };
        return file is null ? TextWriter.Null : new StreamWriter(file, unbuffered) { AutoFlush = true };
    }
    catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
    {
        Console.Error.WriteLine($"The log can't be written: {failure.Message}");
        return null;
    }
}

sealed class WriterLog(TextWriter lines) : ILog
{
    public void Write(string line) => Lines.Write(line, lines, Console.Error);
}
