namespace Musette.Game.Store;

// What is settled for whole squads before a season.
public sealed partial class SQLiteControl
{
    /// <summary>The riders of every club that has any, by club code, each squad in the order of its riders' codes.</summary>
    public ILookup<int, RiderDataItem> GetSquads(string db) => Rows<RiderDataItem>(db, """
        SELECT RiderCode AS Code, TeamCode, Name, Surname, Country, Average, Spec
        FROM Rider WHERE TeamCode IN (SELECT TeamCode FROM Team) ORDER BY TeamCode, RiderCode
        """).ToLookup(rider => rider.TeamCode);

    /// <param name="roles">By rider code.</param>
    public void SetContractRoles(string db, Dictionary<int, ContractRole> roles) => EjecutarNonQuery(
        db, "UPDATE RiderContract SET Role = @Value WHERE RiderCode = @Key", roles.Select(role => new { role.Key, role.Value }).ToList());

    public void SetEveryTiredness(string db, string tiredness) => Run(db, "UPDATE Rider SET Tiredness = @tiredness", new { tiredness });

    /// <param name="levels">By club code. A club that is left out gets level 0.</param>
    public void SetClubLevels(string db, Dictionary<int, int> levels) => EjecutarNonQuery(db,
    [
        new("UPDATE Team SET Level = 0"),
        .. levels.Select(level => new Statement("UPDATE Team SET Level = @Value WHERE TeamCode = @Key", new { level.Key, level.Value })),
    ]);
}
