namespace Musette.Tests.Store;

/// <summary>A career with an empty ledger and an empty inbox, on day 7 of season 2.</summary>
public abstract class EconomyTest : IDisposable
{
    protected readonly TestStore test = new();

    protected EconomyTest()
    {
        test.Run("DELETE FROM Mensajes; UPDATE catalogue.GameData SET Day = 7, Season = 2");
        test.Run("REPLACE INTO Finanzas (Indice) VALUES (@row)", Enumerable.Range(1, 17).Select(row => new { row }));
    }

    protected SQLiteControl Store => test.Store;

    protected string Db => test.Db;

    protected List<SQLiteControl.MessageItem> Inbox => Store.ObtenerMensajes(Db);

    public void Dispose() => test.Dispose();

    protected (int Today, int Season) Booked(Cause cause)
    {
        var row = Store.ObtenerFinanzas(Db)[(int)cause - 1];
        Assert.Equal((int)cause, row.Index);
        return (row.Dia, row.Temporada);
    }
}
