/*
 * Starts a fresh career before each test and picks two riders to work on: the first of the
 * player's squad and the first of the last club in the team list. Helpers rewrite riders,
 * contracts, balances and the day by SQL in the database of the running game, and tests then look
 * at the stored row or the rider's card.
 */
using Musette.Game.Club;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

/// <summary>A career with one own rider and one of another club, whom a test shapes as it needs them.</summary>
public abstract class RiderTest : IDisposable
{
    protected RiderTest()
    {
        // Both riders are read from what this call sets up, so it has to come first.
        Game.StartCareer();
        Own = Hub.squadList[0].RiderCode;
        Stranger = Store.GetRiderData(Db, Store.GetTeamData(Db)[^1].Code, free: false)[0].RiderCode;
    }

    protected TestGame Game { get; } = new();
    protected int Own { get; }
    protected int Stranger { get; }
    protected ManagerControl Hub => Game.Find<ManagerControl>();
    protected SQLiteControl Store => Game.Store;
    protected string Db => Store.Db;

    public void Dispose() => Game.Dispose();

    protected RiderItem Stored(int rider) => Store.GetOneRiderData(Db, rider, free: false);

    protected void Run(string sql) => Store.EjecutarNonQuery(Db, sql);

    protected void Change(int rider, string changes, string table = "Rider") =>
        Run($"UPDATE {table} SET {changes} WHERE RiderCode = {rider}");

    protected void Contract(int rider, string changes) => Change(rider, changes, "RiderContract");

    protected void Hold(Cause balance, int amount) => Run($"UPDATE Finanzas SET Temporada = {amount} WHERE Indice = {(int)balance}");

    protected void GoToDay(int day)
    {
        // The hub keeps its own idea of the day, hence the ReadClock that follows.
        Run($"UPDATE catalogue.GameData SET Day = {day}");
        Hub.ReadClock();
    }

    protected TestGame OpenCard(int rider)
    {
        RiderScreen.OpenRider(Hub, rider);
        return Game.Settle();
    }
}
