using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>What is wrong with a file, as opposed to one statement.</summary>
public enum StorageFault
{
    Missing,
    DiskFull,
    ReadOnly,
    Damaged,
    InUse,
    Unreadable,
}

public sealed class StorageException(StorageFault fault, string path, Exception? cause = null)
    : Exception($"{Path.GetFileName(path)}: {fault}{(cause is null ? "" : $" ({cause.Message})")}", cause)
{
    public StorageFault Fault => fault;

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
