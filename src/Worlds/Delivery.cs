/*
 * Writes the two worlds and the catalogue that lists them, and derives the version number that the
 * catalogue carries. Write clears old files, makes both worlds side by side and only then the
 * catalogue, because its version is a hash of the finished worlds. If a world fails, the exception
 * stops Write before the catalogue exists.
 */
using System.Buffers.Binary;
using System.Security.Cryptography;
using Dapper;

namespace Musette.Worlds;

/// <summary>The three databases that the game is delivered with.</summary>
public static class Delivery
{
    public const string Catalogue = SQLiteControl.CatalogueFile, Men = SQLiteControl.MensWorld, Women = SQLiteControl.WomensWorld;
    public const int SaveSlots = 6;

    public static IReadOnlyList<string> Files { get; } = [Catalogue, Men, Women];

    public static void Write(string folder)
    {
        Directory.CreateDirectory(folder);
        Remove(folder);
        Parallel.Invoke(
            () => World.Write(Path.Combine(folder, Men), women: false),
            () => World.Write(Path.Combine(folder, Women), women: true));
        WriteCatalogue(Path.Combine(folder, Catalogue), VersionOfWorlds(folder));
    }

    /// <summary>Made from their bytes, so that any change to the worlds reaches those who have already installed.</summary>
    public static int VersionOfWorlds(string folder)
    {
        byte[] worlds = [.. File.ReadAllBytes(Path.Combine(folder, Men)), .. File.ReadAllBytes(Path.Combine(folder, Women))];
        // Clearing the sign bit keeps the version from being negative: 0xFFFFFFFF would become
        // 2,147,483,647. The order of the files counts, as swapped bytes give another hash.
        return BinaryPrimitives.ReadInt32BigEndian(SHA256.HashData(worlds)) & int.MaxValue;
    }

    public static void Remove(string folder)
    {
        // File.Delete ignores a missing file but throws if the folder is missing, so Write creates
        // the folder first.
        foreach (var file in Files)
            File.Delete(Path.Combine(folder, file));
    }

    static void WriteCatalogue(string path, int version)
    {
        using var db = Schema.Catalogue.Create(path);
        // The transaction spans the separate commands on this connection and ends with the COMMIT
        // in the last one, so a failure in between leaves no rows stored.
        db.Execute("BEGIN TRANSACTION");
        db.Execute("INSERT INTO GameData (Code) VALUES (@code)", Enumerable.Range(1, SaveSlots).Select(code => new { code }));
        db.Execute("""
            INSERT INTO DBData (Code, Available, Name, User, FileName) VALUES
              (1, 1, 'Men', 'Musette', @Men), (2, 1, 'Women', 'Musette', @Women),
              (3, 0, '', '', @first), (4, 0, '', '', @second);
            INSERT INTO VersionDB (Version) VALUES (@version);
            INSERT INTO UserData DEFAULT VALUES;
            COMMIT;
            """, new { Men, Women, first = SQLiteControl.CustomFile(1), second = SQLiteControl.CustomFile(2), version });
    }
}
