using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>What is wrong with a file, as opposed to one statement.</summary>
public enum StorageFault
{
    Missing,
    DiskFull,
    ReadOnly,
    Damaged,

    /// <summary>A database, but not one of this game, or not of the kind expected.</summary>
    Foreign,

    /// <summary>Written by a later version of the game.</summary>
    TooNew,
    InUse,

    /// <summary>Another start of the game has the player's files.</summary>
    AlreadyRunning,
    Unreadable,
}

public sealed class StorageException(StorageFault fault, string path, Exception? cause = null)
    : Exception($"{Path.GetFileName(path)}: {fault}{(cause is null ? "" : $" ({cause.Message})")}", cause)
{
    const int UnixDiskFull = 28;
    const int WindowsDiskFull = unchecked((int)0x80070070);

    public StorageFault Fault => fault;

    /// <summary>Does work on a file and names that file in its failure.</summary>
    internal static void Translate(string path, Action work)
    {
        try
        {
            work();
        }
        catch (Exception failure) when (FaultOf(failure) is { } fault)
        {
            throw new StorageException(fault, path, failure);
        }
    }

    static StorageFault? FaultOf(Exception failure) => failure switch
    {
        SqliteException engine => FaultOf(engine),
        FileNotFoundException or DirectoryNotFoundException => StorageFault.Missing,
        UnauthorizedAccessException => StorageFault.ReadOnly,
        IOException { HResult: UnixDiskFull or WindowsDiskFull } => StorageFault.DiskFull,
        IOException => StorageFault.Unreadable,
        _ => null,
    };

    internal static StorageFault? FaultOf(SqliteException failure) => failure.SqliteErrorCode switch
    {
        SQLitePCL.raw.SQLITE_FULL => StorageFault.DiskFull,
        SQLitePCL.raw.SQLITE_READONLY or SQLitePCL.raw.SQLITE_PERM => StorageFault.ReadOnly,
        SQLitePCL.raw.SQLITE_CORRUPT or SQLitePCL.raw.SQLITE_NOTADB => StorageFault.Damaged,
        SQLitePCL.raw.SQLITE_BUSY => StorageFault.InUse,
        SQLitePCL.raw.SQLITE_IOERR or SQLitePCL.raw.SQLITE_CANTOPEN => StorageFault.Unreadable,
        _ => null,
    };
}
