namespace Musette.Game.Store;

// What a year does to the riders of the whole world.
public sealed partial class SQLiteControl
{
    /// <summary>Every ability of the riders younger than <paramref name="age"/> gets a new value from age, ability and potential.</summary>
    public void GrowRidersUnder(string db, int age, Func<int, double, double, double> grown) => Use(db, connection =>
    {
        connection.CreateFunction("grown", grown);
        var changes = Ability.All.Select(Ability.Column).Select(column => $"{column} = grown(Age, {column}, {column}Pot)");
        return ChangeAbilities(db, changes, "Age < @age", new { age });
    });

    /// <summary>The riders of these ages lose that share of these abilities.</summary>
    public void WeakenRiders(string db, int youngest, int oldest, IEnumerable<int> abilities, double share) => ChangeAbilities(
        db, abilities.Select(Ability.Column).Select(column => $"{column} = {column} * (1 - @share)"),
        "Age BETWEEN @youngest AND @oldest", new { youngest, oldest, share });

    /// <summary>Retires everybody who is old enough. Returns the names of that club's riders among them.</summary>
    public string RetireOldRiders(string db, int team)
    {
        var values = new { team, RetirementAge, TeamCodes.Retired };
        var names = NameList(db, "SELECT Name, Surname FROM Rider WHERE TeamCode = @team AND Age >= @RetirementAge", values);
        Run(db, "UPDATE Rider SET TeamCode = @Retired WHERE Age >= @RetirementAge", values);
        return names;
    }

    public int FreePoolSize(string db) => SquadSize(db, TeamCodes.FreePool);

    int ChangeAbilities(string db, IEnumerable<string> changes, string riders, object values) => Run(
        db, $"UPDATE RiderStats SET {string.Join(", ", changes)} FROM Rider WHERE Rider.RiderCode = RiderStats.RiderCode AND {riders}",
        values);
}
