namespace Musette.Game.Store;

// The contracts that are extended and signed without the player.
public sealed partial class SQLiteControl
{
    /// <summary>A rider as the computer clubs see him when they renew and sign.</summary>
    public sealed class MarketRiderItem
    {
        public int RiderCode { get; set; }
        public string FullName { get; set; } = "";
        public int TeamCode { get; set; }
        public int Spec { get; set; }
        public int Age { get; set; }
        public float Average { get; set; }

        /// <summary>A <see cref="RiderStatus"/>.</summary>
        public int Status { get; set; }

        /// <summary>Left on the present contract, this one included.</summary>
        public int Seasons { get; set; }

        /// <summary>The club that the rider has signed for, if any.</summary>
        public int? NewTeam { get; set; }
    }

    public List<MarketRiderItem> GetMarketRiders(string db) => Rows<MarketRiderItem>(db, """
        SELECT RiderCode, Name || ' ' || Surname AS FullName, TeamCode, Spec, Age, Average, Rider.Status, RiderContract.Seasons, NewTeam
        FROM Rider JOIN RiderContract USING (RiderCode) LEFT JOIN RiderFutureContract USING (RiderCode)
        ORDER BY RiderCode
        """);

    public List<int> ComputerClubs(string db) =>
        ObtenerEnterosPorLineas(db, "SELECT TeamCode FROM Team WHERE Player <> 1 ORDER BY TeamCode");

    public void ExtendContracts(string db, IEnumerable<int> riders) => EjecutarNonQuery(
        db, "UPDATE RiderContract SET Seasons = Seasons + 1 WHERE RiderCode = @rider", riders.Select(rider => new { rider }).ToList());

    /// <summary>Signs a rider for a club on the terms of the present contract.</summary>
    public void SignOnSameTerms(string db, int rider, int club, int seasons, int startSeason) => EjecutarNonQuery(db, """
        INSERT INTO RiderFutureContract (RiderCode, Role, Seasons, StartSeason, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3, NewTeam)
        SELECT RiderCode, Role, @seasons, @startSeason, Salary, Bonuses, Objetivo1, Objetivo2, Objetivo3, @club
        FROM RiderContract WHERE RiderCode = @rider;
        UPDATE RiderContract SET Status = @Leaving WHERE RiderCode = @rider
        """, new { rider, club, seasons, startSeason, ContractStatus.Leaving });
}
