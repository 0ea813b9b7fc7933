using System.Data;
using Dapper;

namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    public const int RetirementAge = 38;

    const string RiderJoin = $"""
        SELECT {RiderRow.RiderColumns}, {RiderRow.ContractColumns} FROM Rider
        JOIN RiderStats ON RiderStats.RiderCode = Rider.RiderCode
        JOIN RiderContract ON RiderContract.RiderCode = Rider.RiderCode
        """;

    const string JuniorJoin = $"SELECT {RiderRow.JuniorColumns} FROM Juvenil JOIN JuvenilStats USING (RiderCode)";

    /// <summary>A club's riders; with <paramref name="free"/> only those who are at no race or camp.</summary>
    public List<RiderItem> GetRiderData(string db, int teamCode, bool free) =>
        RidersWhere(db, $"Rider.TeamCode = @teamCode AND (NOT @free OR Rider.Status = {RiderStatus.Free})", new { teamCode, free });

    public RiderItem GetOneRiderData(string db, int RiderCode, bool free) =>
        RidersWhere(db, $"Rider.RiderCode = @RiderCode AND (NOT @free OR Rider.Status = {RiderStatus.Free})", new { RiderCode, free })
            .SingleOrDefault() ?? new();

    /// <summary>Who stays, then who has signed for the club, with the terms signed; nobody who retires.</summary>
    public List<RiderItem> GetNextSeasonRiderData(string db, int teamCode) => ReadRiders(db, $"""
        {RiderJoin}
        WHERE Rider.TeamCode = @teamCode AND RiderContract.Seasons > 1 AND Rider.Age + 1 < @RetirementAge
          AND Rider.RiderCode NOT IN (SELECT RiderCode FROM RiderFutureContract WHERE NewTeam = @teamCode)
        UNION ALL
        SELECT {RiderRow.RiderColumns}, {RiderRow.FutureContractColumns}
        FROM Rider JOIN RiderStats USING (RiderCode) JOIN RiderFutureContract USING (RiderCode)
        WHERE NewTeam = @teamCode AND Rider.Age + 1 < @RetirementAge
        """, new { teamCode, RetirementAge });

    /// <summary>The riders at a race: one club's, or with <paramref name="all"/> everybody.</summary>
    public List<RiderItem> GetRaceRiders(string db, int teamCode, int RaceCode, bool all) => RidersWhere(
        db, "Rider.Status = @AtRace AND Rider.StatusType = @RaceCode AND (@all OR Rider.TeamCode = @teamCode)",
        new { RiderStatus.AtRace, teamCode, RaceCode, all });

    /// <summary>A club's juniors; with <paramref name="free"/> only those who are not busy.</summary>
    public List<RiderItem> GetJuvenilData(string db, int teamCode, bool free) =>
        JuniorsWhere(db, $"TeamCode = @teamCode AND (NOT @free OR Status = {RiderStatus.Free})", new { teamCode, free });

    /// <summary>The first two columns of each row, as a rule a rider's code with a speciality or a rating.</summary>
    public List<float[]> GetRiderDatabySQL(string db, string sql) =>
        [.. Rows<(int Code, float Value)>(db, sql).Select(row => new[] { row.Code, row.Value })];

    public int GetRiderTeam(string db, int RiderCode) =>
        EjecutarScalar<int>(db, "SELECT TeamCode FROM Rider WHERE RiderCode = @RiderCode", new { RiderCode });

    /// <summary>The role in a rider's contract.</summary>
    public ContractRole ObtenerRol(string db, int RiderCode) =>
        EjecutarScalar<ContractRole>(db, "SELECT Role FROM RiderContract WHERE RiderCode = @RiderCode", new { RiderCode });

    List<RiderItem> RidersWhere(string db, string condition, object values) =>
        ReadRiders(db, $"{RiderJoin} WHERE {condition} ORDER BY Rider.RiderCode", values);

    List<RiderItem> JuniorsWhere(string db, string condition, object? values = null) =>
        ReadRiders(db, $"{JuniorJoin} WHERE {condition} ORDER BY RiderCode", values);

    List<RiderItem> ReadRiders(string db, string sql, object? values) => ReadEach(db, sql, values, (row, index) => row.ToRider(index));

    List<T> ReadEach<T>(string db, string sql, object? values, Func<RiderRow, int, T> read) => Use(db, connection =>
    {
        using IDataReader reader = connection.ExecuteReader(sql, values);
        var items = new List<T>();
        while (reader.Read())
            items.Add(read(new(reader), items.Count));
        return items;
    });
}
