/*
 * Lends derived tests one game in a new career, started in English when Game is first read, unless
 * Begin has set up another language before; Store, Db and OnShow all go through it.
 */
using Musette.Game.Hub;

namespace Musette.Tests.Club;

/// <summary>A new career in the hub, and its ledger.</summary>
public abstract class EquipmentTest : IDisposable
{
    TestGame? game;

    protected TestGame Game => game ?? Begin("EN");
    protected SQLiteControl Store => Game.Store;
    protected string Db => Store.Db;
    protected Window OnShow => Game.Find<ManagerControl>().currentWindow;

    public void Dispose()
    {
        game?.Dispose();
        GC.SuppressFinalize(this);
    }

    protected TestGame Begin(string language) => game = new TestGame(language).StartCareer();

    protected void Run(string sql, object? values = null) => Store.EjecutarNonQuery(Db, sql, values);

    /// <summary>By how much the work moves the cash, the tokens and a cause's figures.</summary>
    protected (int Cash, int Tokens, int Today, int Season) Moved(Cause cause, Action work)
    {
        // Causes count from 1 and the list from 0, so cause 1 is read at index 0.
        var (cash, tokens, before) = (Store.Cash(Db), Store.Tokens(Db), Store.ObtenerFinanzas(Db)[(int)cause - 1]);
        work();
        var after = Store.ObtenerFinanzas(Db)[(int)cause - 1];
        return (Store.Cash(Db) - cash, Store.Tokens(Db) - tokens, after.Dia - before.Dia, after.Temporada - before.Temporada);
    }

    /// <summary>
    /// From here on an update of a row in Finanzas fails with 'jammed', so a test can see what
    /// remains of work whose booking breaks.
    /// </summary>
    protected void JamLedger() => Run("CREATE TRIGGER Jam BEFORE UPDATE ON Finanzas BEGIN SELECT raise(ABORT, 'jammed'); END");

    protected void Look(string picture) => Assert.Empty(Game.Picture(picture).CutTexts);
}
