using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>A kind of database file: how one is recognised, brought up to date, copied and removed.</summary>
sealed class DatabaseFile(FileSchema schema)
{
    public static DatabaseFile Catalogue { get; } = new(Schema.Catalogue);
    public static DatabaseFile World { get; } = new(Schema.World);

    /// <summary>Throws unless the header is of this kind. Undoes a write that broke off, and upgrades an older file.</summary>
    public void Admit(string path) => Using(path, connection => Admit(path, connection));

    /// <summary>Like <see cref="Admit(string)"/>, but looks at every page.</summary>
    public void Examine(string path) => Using(path, connection =>
    {
        Admit(path, connection);
        if (Scalar(connection, "PRAGMA quick_check(1)") is not "ok")
            throw new StorageException(StorageFault.Damaged, path);
    });

    /// <summary>The target is replaced in one step, and only by a whole file of this kind.</summary>
    /// <param name="finish">Work on the copy before it takes the target's place.</param>
    public void Copy(string source, string target, Action<string>? finish = null)
    {
        // The bytes of a file whose last write broke off are whole only after its journal has been played back.
        if (Array.Exists(Journals(source), File.Exists))
            Admit(source);
        byte[] content = [];
        StorageException.Translate(source, () => content = File.ReadAllBytes(source));
        StorageException.Translate(target, () => SafeFile.Write(target, content, copy =>
        {
            Array.ForEach(Journals(copy), File.Delete);
            ExamineCopy(copy, source);
            finish?.Invoke(copy);
            Array.ForEach(Journals(target), File.Delete);
        }));
    }

    /// <summary>Takes the journals along: left behind, they would be played back into the next file of that name.</summary>
    public static void Delete(string path) => StorageException.Translate(path, () =>
    {
        File.Delete(path);
        Array.ForEach(Journals(path), File.Delete);
    });

    /// <summary>Works on one file alone, outside the store's connections.</summary>
    public static void Using(string path, Action<SqliteConnection> work, SqliteOpenMode mode = SqliteOpenMode.ReadWrite)
    {
        if (!File.Exists(path))
            throw new StorageException(StorageFault.Missing, path);
        StorageException.Translate(path, () =>
        {
            using var connection = Open(path, mode);
            work(connection);
        });
    }

    public static SqliteConnection Open(string source, SqliteOpenMode mode = SqliteOpenMode.ReadWrite)
    {
        var settings = new SqliteConnectionStringBuilder { DataSource = source, Mode = mode, Pooling = false, DefaultTimeout = 1 };
        var connection = new SqliteConnection(settings.ToString());
        connection.Open();
        // What undoes a nested step is of no use after a crash, and would else be written to a scratch file at every step.
        Scalar(connection, "PRAGMA temp_store = MEMORY");
        return connection;
    }

    /// <summary>Without the row mapper, which takes longer to warm up than all the checks of a program start.</summary>
    public static object? Scalar(SqliteConnection connection, string sql)
    {
        using var command = new SqliteCommand(sql, connection);
        return command.ExecuteScalar();
    }

    // The game itself writes the first kind only, but other programs can switch a file to the second.
    static string[] Journals(string path) => [path + "-journal", path + "-wal"];

    void ExamineCopy(string copy, string source)
    {
        try
        {
            Examine(copy);
        }
        catch (StorageException failure) when (failure.Fault is StorageFault.Damaged or StorageFault.Foreign or StorageFault.TooNew)
        {
            throw new StorageException(failure.Fault, source, failure.InnerException);
        }
    }

    void Admit(string path, SqliteConnection connection)
    {
        if ((long)Scalar(connection, "PRAGMA application_id")! != schema.ApplicationId)
            throw new StorageException(new FileInfo(path).Length == 0 ? StorageFault.Damaged : StorageFault.Foreign, path);
        var version = (long)Scalar(connection, "PRAGMA user_version")!;
        if (schema.IsOlderThan(version))
            throw new StorageException(StorageFault.TooNew, path);
        if (version != schema.Version)
            schema.Upgrade(connection);
    }
}
