namespace Musette.Tests.Store;

/// <summary>A career with an empty ledger and an empty inbox, on day 7 of season 2.</summary>
public abstract class EconomyTest : IDisposable
{
    protected TestStore Test { get; } = new();

    protected EconomyTest()
    {
        Test.Run("DELETE FROM Mensajes; UPDATE catalogue.GameData SET Day = 7, Season = 2");
        Test.Run("REPLACE INTO Finanzas (Indice) VALUES (@row)", Enumerable.Range(1, 17).Select(row => new { row }));
    }

    protected SQLiteControl Store => Test.Store;

    protected string Db => Test.Db;

    protected List<SQLiteControl.MessageItem> Inbox => Store.ObtenerMensajes(Db);

    public void Dispose() => Test.Dispose();

    protected (int Today, int Season) Booked(Cause cause)
    {
        var row = Store.ObtenerFinanzas(Db)[(int)cause - 1];
        Assert.Equal((int)cause, row.Index);
        return (row.Dia, row.Temporada);
    }
}
