using System.Text;
using System.Text.RegularExpressions;

namespace Musette.Tests.Store;

public static partial class Contents
{
    /// <summary>A checksum of each database that the player changes. The times of saving in the catalogue don't count.</summary>
    public static List<string> Of(Scratch folder) =>
    [
        .. from file in Directory.GetFiles(folder.Path, "*.DB").Except(Directory.GetFiles(folder.Path, "Default*")).Order()
           let bytes = File.ReadAllBytes(file)
           select $"{Path.GetFileName(file)} {Checksum(file == folder["Main.DB"] ? Timeless(bytes) : bytes)}",
    ];

    static byte[] Timeless(byte[] catalogue) => Encoding.Latin1.GetBytes(SaveTime().Replace(Encoding.Latin1.GetString(catalogue), ""));

    static int Checksum(byte[] bytes)
    {
        var checksum = new HashCode();
        checksum.AddBytes(bytes);
        return checksum.ToHashCode();
    }

    [GeneratedRegex(@"\d{4}/\d\d/\d\d-\d\d:\d\d")]
    private static partial Regex SaveTime();
}
