namespace Musette.Game.Store;

// Contracts and upgrades of the player's staff. Each fails if there is nobody whom it fits, so that nothing is charged for it.
public sealed partial class SQLiteControl
{
    /// <summary>Whoever has reached this level in a speciality learns nothing more, not even in the average.</summary>
    public const int FinalStaffLevel = 6, BestStaffAverage = 100;

    const string IsHired = "Jugador = 1";

    public void HireStaff(string db, StaffItem candidate, int salary, int seasons, int team) => ChangeMember(db, candidate,
        "Jugador = 1, Salary = @salary, Seasons = @seasons" + (candidate.Kind == StaffKind.Trainer ? ", Equipo = @team" : ""),
        StaffTable.Of(candidate.Kind).IsCandidate, new { candidate.Code, salary, seasons, team });

    /// <summary>The new term replaces what was left of the old one.</summary>
    public void RenewStaff(string db, StaffItem member, int salary, int seasons) =>
        ChangeMember(db, member, "Salary = @salary, Seasons = @seasons", IsHired, new { member.Code, salary, seasons });

    /// <summary>Points raise an average up to 100. Whoever came better than that stays so.</summary>
    public void UpgradeStaff(string db, StaffItem member, int points, int levels) => ChangeMember(db, member,
        "Media = max(Media, min(Media + @points, @BestStaffAverage)), SpecAbility = SpecAbility + @levels",
        $"{IsHired} AND SpecAbility < @FinalStaffLevel AND (@points = 0 OR Media < @BestStaffAverage)",
        new { member.Code, points, levels, FinalStaffLevel, BestStaffAverage });

    public void FireStaff(string db, StaffItem member) =>
        OnMember(db, member, $"DELETE FROM {StaffTable.Of(member.Kind).Table}", IsHired, new { member.Code });

    void ChangeMember(string db, StaffItem member, string changes, string condition, object values) =>
        OnMember(db, member, $"UPDATE {StaffTable.Of(member.Kind).Table} SET {changes}", condition, values);

    void OnMember(string db, StaffItem member, string statement, string condition, object values)
    {
        var key = StaffTable.Of(member.Kind).Key;
        if (EjecutarScalar<int>(db, $"{statement} WHERE {key} = @Code AND {condition}; SELECT changes()", values) == 0)
            throw new InvalidOperationException($"The change does not fit {key} {member.Code}.");
    }
}
