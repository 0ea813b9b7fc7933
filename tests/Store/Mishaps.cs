using System.Text;
using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Tests.Store;

/// <summary>What can happen to a database file behind the game's back.</summary>
public static class Mishaps
{
    const int Page = 4096;

    public static void Spoil(string path, string how)
    {
        var bytes = File.ReadAllBytes(path);
        switch (how)
        {
            case "gone":
                File.Delete(path);
                break;
            case "empty":
                File.WriteAllBytes(path, []);
                break;
            case "no database":
                File.WriteAllText(path, new string('?', Page));
                break;
            case "cut short":
                File.WriteAllBytes(path, bytes[..(bytes.Length / 2)]);
                break;
            case "a page overwritten":
                bytes.AsSpan(Page, Page).Fill(0xAB);
                File.WriteAllBytes(path, bytes);
                break;
            case "another program's":
                Alter(path, "PRAGMA application_id = 0");
                break;
            case "of a later version":
                Alter(path, $"PRAGMA user_version = {int.MaxValue}");
                break;
            case "read-only":
                // File rights don't bind an administrator; a write version in the header that the engine doesn't know binds everyone.
                bytes[18] = 3;
                File.WriteAllBytes(path, bytes);
                break;
            default:
                throw new ArgumentException(how);
        }
    }

    public static void Alter(string path, string sql)
    {
        using var connection = new SqliteConnection($"Data Source={path};Pooling=False");
        connection.Execute(sql);
    }

    /// <summary>The next replacement of this file finds no room.</summary>
    public static void FillDiskUnder(string path)
    {
        Assert.SkipUnless(File.Exists("/dev/full"), "Needs a device that is always full.");
        File.CreateSymbolicLink(path + ".new", "/dev/full");
    }

    /// <summary>As a commit over several files begins: a shared journal lists theirs, and each of them ends with its name.</summary>
    public static void TieJournals(string shared, params string[] journals)
    {
        File.WriteAllText(shared, string.Concat(journals.Select(journal => journal + '\0')));
        var name = Encoding.UTF8.GetBytes(shared);
        var lengthChecksumAndMagic = Convert.FromHexString($"{name.Length:X8}{name.Sum(letter => (sbyte)letter):X8}D9D505F920A163D7");
        foreach (var journal in journals)
            File.AppendAllBytes(journal, [.. name, .. lengthChecksumAndMagic]);
    }

    public static StorageFault FaultOf(Action work) => Assert.Throws<StorageException>(work).Fault;
}
