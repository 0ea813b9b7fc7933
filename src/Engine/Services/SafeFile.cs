namespace Musette.Engine;

/// <summary>Files are replaced by writing beside them and renaming, so that none is ever found half written.</summary>
public static class SafeFile
{
    /// <summary>Ends the name of a file while it is being written.</summary>
    public const string Unfinished = ".new";

    /// <param name="check">Looks at the finished file before it takes the old one's place, and throws to refuse it.</param>
    public static void Write(string path, ReadOnlySpan<byte> content, Action<string>? check = null)
    {
        var aside = path + Unfinished;
        try
        {
            using (var stream = File.Create(aside))
            {
                stream.Write(content);
                stream.Flush(flushToDisk: true);
            }
            check?.Invoke(aside);
            File.Move(aside, path, overwrite: true);
        }
        finally
        {
            if (File.Exists(aside))
                File.Delete(aside);
        }
    }
}
