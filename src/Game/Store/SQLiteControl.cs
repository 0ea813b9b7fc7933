using Dapper;
using Microsoft.Data.Sqlite;

namespace Musette.Game.Store;

/// <summary>
/// All that a career remembers. This file holds the connections and transactions; the operations stand in a file per subject.
/// Every <c>db</c> is the path of a database file. An operation that could not do its work throws.
/// </summary>
public sealed partial class SQLiteControl(Folders folders, Preferences preferences, ILog log, Dice dice) : IDisposable
{
    public const string ObjectName = "PersistentSQLiteControl";

    readonly Dictionary<string, SqliteConnection> connections = [];
    Transaction? transaction;

    /// <summary>The catalogue. Statements name its tables <c>catalogue.GameData</c>, so that they can join a world's transaction.</summary>
    public string mainDBPath { get; } = Path.Combine(folders.Persistent, CatalogueFile);

    /// <summary>The first entry is the current world.</summary>
    public string[] paths { get; } = ["", "", "", ""];

    /// <summary>The current world: the <c>db</c> that screens pass.</summary>
    public string Db => paths[0];

    public Preferences Preferences => preferences;
    public ILog Log => log;
    public Dice Dice => dice;

    /// <summary>
    /// Runs <paramref name="work"/> as one transaction over the world and the catalogue: all of it is stored, or nothing.
    /// Inside another <c>Together</c> a failure undoes only this part, unless the file itself failed: that undoes everything.
    /// </summary>
    public T Together<T>(string db, Func<T> work)
    {
        var outermost = transaction is null;
        if (outermost)
            Use(db, _ => transaction = new(db));
        var batches = (Stage: StageBatch.ToArray(), Day: DayBatch.ToArray());
        try
        {
            Run(db, "SAVEPOINT together");
            var result = work();
            Run(db, "RELEASE together");
            return result;
        }
        catch
        {
            StageBatch = [.. batches.Stage];
            DayBatch = [.. batches.Day];
            Undo(outermost);
            throw;
        }
        finally
        {
            if (outermost)
                transaction = null;
        }
    }

    public void Together(string db, Action work) => Together(db, () =>
    {
        work();
        return true;
    });

    /// <summary>A step that the rest can do without: its failure is logged and undone. A failing file is not survived.</summary>
    public bool Guarded(string db, string step, Action work)
    {
        try
        {
            Together(db, work);
            return true;
        }
        catch (Exception failure) when (transaction?.Fault is null)
        {
            log.Error(step, failure);
            return false;
        }
    }

    /// <summary>Lets go of every file, so that it can be copied, replaced or deleted.</summary>
    public void ForzarcierresDDBB()
    {
        if (transaction is not null)
            throw new InvalidOperationException("Files can't be released in the middle of a transaction.");
        Dispose();
        log.Write("Cierres DB");
    }

    public void Dispose()
    {
        foreach (var connection in connections.Values)
            connection.Dispose();
        connections.Clear();
    }

    /// <summary>The one way to a connection; turns a failing file into a <see cref="StorageException"/>.</summary>
    T Use<T>(string db, Func<SqliteConnection, T> work)
    {
        if (transaction?.Fault is { } earlier)
            throw earlier;
        if (transaction is not null && db != transaction.Db && db != mainDBPath)
            throw new InvalidOperationException($"{Path.GetFileName(db)} is not part of the running transaction.");
        try
        {
            return work(Connection(transaction?.Db ?? db));
        }
        catch (SqliteException failure) when (StorageException.FaultOf(failure) is { } fault)
        {
            var storage = new StorageException(fault, db, failure);
            transaction?.Fault = storage;
            throw storage;
        }
    }

    SqliteConnection Connection(string db)
    {
        if (connections.TryGetValue(db, out var known))
            return known;
        if (db != mainDBPath)
            DatabaseFile.World.Admit(db);
        if (db == mainDBPath || File.Exists(mainDBPath))
            DatabaseFile.Catalogue.Admit(mainDBPath);

        var connection = DatabaseFile.Open(db == mainDBPath ? ":memory:" : db);
        try
        {
            // The game's dice instead of the engine's own, so that a seed repeats a career.
            connection.CreateFunction("random", () => dice.Below(int.MaxValue));
            if (File.Exists(mainDBPath))
                connection.Execute("ATTACH @mainDBPath AS catalogue", new { mainDBPath });
            return connections[db] = connection;
        }
        catch
        {
            connection.Dispose();
            throw;
        }
    }

    void Undo(bool outermost)
    {
        var connection = connections[transaction!.Db];
        // After some faults of the file the engine has already rolled back by itself.
        if (SQLitePCL.raw.sqlite3_get_autocommit(connection.Handle) == 0)
            connection.Execute(outermost ? "ROLLBACK" : "ROLLBACK TO together; RELEASE together");
    }

    sealed record Transaction(string Db)
    {
        public StorageException? Fault { get; set; }
    }
}
