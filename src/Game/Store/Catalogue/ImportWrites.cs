namespace Musette.Game.Store;

// What the developer's import writes into the installed men's world. A writer returns false for a row that it refuses.
public sealed partial class SQLiteControl
{
    public string defaultDBPath => Installed(MensWorld);

    /// <summary>Sets the distance of a point that the road of race <paramref name="Code"/> has already.</summary>
    public bool InsertPoint(int Index, double Km, int Code) =>
        Run(defaultDBPath, $"UPDATE {Schema.ProfileTable(Code)} SET Km = @Km WHERE Code = @Index", new { Index, Km }) > 0;

    /// <summary>Adds a club, unless its code is taken.</summary>
    public bool InsertTeam(int teamCode, string Name, string Abb, int Category, int Level, int Country, int Region) =>
        teamCode > 0 && Run(defaultDBPath, """
            INSERT OR IGNORE INTO Team (TeamCode, Name, Abb, Category, Level, Country, Region)
            VALUES (@teamCode, @Name, @Abb, @Category, @Level, @Country, @Region)
            """, new { teamCode, Name, Abb, Category, Level, Country, Region }) > 0;

    /// <summary>Adds a rider with a first contract, without which no list finds him. His code must be free.</summary>
    public bool InsertRiderPersonal(
        int riderCode, string name, string surname, int age, int country, int region, int teamCode, int spec, int average) =>
        riderCode > 0 && Speciality.Exists(spec) && Together(defaultDBPath, () =>
        {
            var isNew = Run(defaultDBPath, """
                INSERT OR IGNORE INTO Rider (RiderCode, Name, Surname, Age, Country, Region, TeamCode, Spec, Average)
                VALUES (@riderCode, @name, @surname, @age, @country, @region, @teamCode, @spec, @average)
                """, new { riderCode, name, surname, age, country, region, teamCode, spec, average }) > 0;
            if (isNew)
                GiveFirstContract(defaultDBPath, riderCode);
            return isNew;
        });

    /// <summary>Adds the abilities and traits of a rider who has none yet.</summary>
    public bool InsertRiderStats(int riderCode, StatItem stats) => Run(
        defaultDBPath, $"INSERT OR IGNORE INTO RiderStats (RiderCode, {StatColumns}) VALUES (@riderCode, {StatValues})",
        With(stats, new { riderCode })) > 0;
}
