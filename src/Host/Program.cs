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
new Thread(() =>
{
    // Not Console.In, which takes over the terminal while it waits.
    using var input = new StreamReader(Console.OpenStandardInput());
    while (input.ReadLine() is { } line)
        host.Command(line);
})
{ IsBackground = true }.Start();
return host.Run();

static TextWriter? OpenLog(string? file)
{
    try
    {
        return file is null ? TextWriter.Null : new StreamWriter(file, append: true) { AutoFlush = true };
    }
    catch (Exception failure) when (failure is IOException or UnauthorizedAccessException or ArgumentException)
    {
        Console.Error.WriteLine($"The log can't be written: {failure.Message}");
        return null;
    }
}

sealed class WriterLog(TextWriter lines) : ILog
{
    // A full disk must not cost a stage.
    public void Write(string line)
    {
        try
        {
            lines.WriteLine(line);
        }
        catch (IOException)
        {
            Console.Error.WriteLine(line);
        }
    }
}
