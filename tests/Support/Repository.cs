namespace Musette.Tests.Support;

public static class Repository
{
    public static string Root { get; } = Above(new(AppContext.BaseDirectory));

    static string Above(DirectoryInfo folder) =>
        File.Exists(Path.Combine(folder.FullName, "Musette.slnx")) ? folder.FullName : Above(folder.Parent!);
}
