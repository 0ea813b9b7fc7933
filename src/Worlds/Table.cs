using System.Globalization;

namespace Musette.Worlds;

/// <summary>Reads the files in Tables: a row per line, cells parted by |, lines that start with # are comments.</summary>
public static class Table
{
    /// <param name="file">The file's name with its extension, without a folder.</param>
    public static List<Row> Read(string file)
    {
        var stream = typeof(Table).Assembly.GetManifestResourceStream(file) ?? throw new FileNotFoundException($"No table {file}.");
        using var reader = new StreamReader(stream);
        return [.. reader.ReadToEnd().Split('\n', StringSplitOptions.TrimEntries)
            .Select((line, index) => new Row($"{file}, line {index + 1}", line.Split('|', StringSplitOptions.TrimEntries)))
            .Where(row => row.Cells is not [""] && !row[0].StartsWith('#'))];
    }
}

public sealed record Row(string Place, string[] Cells)
{
    /// <summary>Cells left out at the end of a line are empty.</summary>
    public string this[int column] => column < Cells.Length ? Cells[column] : "";

    public int Whole(int column) => Parsed<int>(column);

    public float Number(int column) => Parsed<float>(column);

    public T Named<T>(int column) where T : struct, Enum =>
        Enum.TryParse<T>(this[column], ignoreCase: true, out var value) ? value : throw Unreadable(column, typeof(T));

    public string[] List(int column, char separator = ',') =>
        this[column].Split(separator, StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries);

    T Parsed<T>(int column) where T : IParsable<T> =>
        T.TryParse(this[column], CultureInfo.InvariantCulture, out var value) ? value : throw Unreadable(column, typeof(T));

    FormatException Unreadable(int column, Type wanted) => new($"{Place}: \"{this[column]}\" is no {wanted.Name}.");
}
