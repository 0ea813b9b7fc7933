/*
 * Reads the C# files of four folders line by line and fails with the path and number of each line
 * longer than the limit.
 */
namespace Musette.Tests;

public sealed class LayoutTests
{
    // As .editorconfig sets it; no formatter enforces it.
    const int LongestLine = 140;

    [Theory]
    [InlineData("src")]
    [InlineData("tests")]
    [InlineData("bench")]
    [InlineData("tools")]
    public void No_line_is_too_long(string folder)
    {
        // The query is lazy and runs twice, for Any and for the message. Index counts from 0,
        // hence the 1 added.
        var tooLong =
            from file in Directory.EnumerateFiles(Path.Combine(Repository.Root, folder), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file).Index()
            where line.Item.Length > LongestLine
            select $"{Path.GetRelativePath(Repository.Root, file)}:{line.Index + 1}";

        Assert.True(!tooLong.Any(), string.Join('\n', tooLong));
    }
}
