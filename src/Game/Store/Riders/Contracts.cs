namespace Musette.Game.Store;

// How contracts run down and end.
public sealed partial class SQLiteControl
{
    /// <summary>A junior who has not been promoted by this age leaves.</summary>
    public const int JuniorLeavingAge = 23;

    /// <summary>Releases a rider, from a renewal that he has signed too. The severance is the caller's to pay.</summary>
    public void Despedir(string db, int RiderCode) => ChangingWages(db, () =>
    {
        Run(db, "UPDATE Rider SET TeamCode = @Released WHERE RiderCode = @RiderCode", new { RiderCode, TeamCodes.Released });
        DespedirDeReserva(db, RiderCode);
    });

    /// <summary>Takes a season off every contract of staff and riders.</summary>
    public void RestarTemporadasContratos(string db) => EjecutarNonQuery(db, $"""
        {StaffTable.Each(staff => $"UPDATE {staff.Table} SET Seasons = Seasons - 1")}
        -- The contracts of riders without a club have run out already.
        UPDATE RiderContract SET Seasons = max(0, Seasons - 1)
        """);

    /// <summary>Lets go of everybody whose time is up. Returns the names of the player's riders among them, then of the juniors.</summary>
    public string[] DespedirFinContrato(string db) => Together<string[]>(db, () =>
    {
        // Who has renewed stays, and keeps his place in the squad.
        const string Ended = """
            RiderCode IN (SELECT RiderCode FROM RiderContract WHERE Seasons <= 0)
            AND (RiderCode, TeamCode) NOT IN (SELECT RiderCode, NewTeam FROM RiderFutureContract)
            """;
        const string TooOld = "Age >= @JuniorLeavingAge";
        var values = new { JuniorLeavingAge, TeamCodes.Released, TeamCodes.Retired };
        var riders = NameList(
            db, $"SELECT Name, Surname FROM Rider WHERE {Ended} AND TeamCode = (SELECT TeamCode FROM Team WHERE Player = 1)", values);
        var juniors = NameList(db, $"SELECT Name, Surname FROM Juvenil WHERE {TooOld}", values);
        DeleteJuniors(db, TooOld, values);
        Run(db, $"UPDATE Rider SET TeamCode = @Released WHERE {Ended} AND TeamCode <> @Retired", values);
        Run(db, StaffTable.Each(staff => $"DELETE FROM {staff.Table} WHERE Seasons <= 0"));
        return [riders, juniors];
    });

    /// <summary>The first two columns of each row as "Name Surname, ", one after the other.</summary>
    public string ObtenerNombresJuvilados(string db, string sql, object? values = null) =>
        string.Concat(Rows<(string Name, string Surname)>(db, sql, values).Select(row => $"{row.Name} {row.Surname}, "));

    /// <summary>Rows of nine whole numbers, in the order of a contract's fields.</summary>
    public List<ContractItem> ContratosARealizar(string db, string sql) => ReadEach(db, sql, values: null, (row, _) => row.ToContract());

    /// <summary>Oldest first.</summary>
    public List<Historical> ObtenerHistoricoRider(string db, int RiderCode) => Rows<Historical>(
        db, "SELECT *, Team AS Teamname FROM RiderHistorico WHERE RiderCode = @RiderCode ORDER BY IndexCode", new { RiderCode });

    string NameList(string db, string sql, object? values) => ObtenerNombresJuvilados(db, sql, values).TrimEnd(' ');
}
