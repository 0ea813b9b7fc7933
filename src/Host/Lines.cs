namespace Musette.Host;

static class Lines
{
    /// <summary>Writes a line to the first that takes it. A full disk or a closed terminal must not cost a stage.</summary>
    public static void Write(string line, params ReadOnlySpan<TextWriter> writers)
    {
        foreach (var writer in writers)
        {
            try
            {
                writer.WriteLine(line);
                return;
            }
            catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
            {
                // The next one may take it.
            }
        }
    }
}
