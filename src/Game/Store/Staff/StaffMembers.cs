using Dapper;

namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>The player's staff of one kind; with <paramref name="free"/> only those who are not busy.</summary>
    public List<StaffItem> GetStaff(string db, int kind, bool free = false) =>
        StaffWhere(db, StaffTable.Of(kind), free ? $"Jugador = 1 AND Status = {StaffStatus.Free}" : "Jugador = 1");

    /// <summary>Today's candidates of one kind.</summary>
    public List<StaffItem> GetStaffCandidates(string db, int kind) => StaffWhere(db, StaffTable.Of(kind), StaffTable.Of(kind).IsCandidate);

    /// <summary>The player's trainers.</summary>
    public List<EntrenadorItem> GetEntrenadores(string db) => [.. GetStaff(db, StaffKind.Trainer).Cast<EntrenadorItem>()];
    public List<EntrenadorItem> GetFreeTrainers(string db) => [.. GetStaff(db, StaffKind.Trainer, free: true).Cast<EntrenadorItem>()];
    public List<MechanicItem> GetMechanics(bool free, string db) => [.. GetStaff(db, StaffKind.Mechanic, free).Cast<MechanicItem>()];
    public List<PhysioItem> GetPhysios(bool free, string db) => [.. GetStaff(db, StaffKind.Physio, free).Cast<PhysioItem>()];
    public List<ScoutItem> GetScouts(string db) => [.. GetStaff(db, StaffKind.Scout).Cast<ScoutItem>()];
    public List<DoctorItem> GetDoctors(string db) => [.. GetStaff(db, StaffKind.Doctor).Cast<DoctorItem>()];
    public List<PsychoItem> GetPsychos(string db) => [.. GetStaff(db, StaffKind.Psycho).Cast<PsychoItem>()];

    /// <summary>The trainers who can be hired today.</summary>
    public List<EntrenadorItem> GetTrainerSinFichar(string db) => [.. GetStaffCandidates(db, StaffKind.Trainer).Cast<EntrenadorItem>()];

    /// <summary>The mechanics who can be hired today.</summary>
    public List<MechanicItem> GetMechanicsSinFichar(string db) => [.. GetStaffCandidates(db, StaffKind.Mechanic).Cast<MechanicItem>()];

    /// <summary>The physios who can be hired today.</summary>
    public List<PhysioItem> GetPhysiosSinFichar(string db) => [.. GetStaffCandidates(db, StaffKind.Physio).Cast<PhysioItem>()];

    /// <summary>The scouts who can be hired today.</summary>
    public List<ScoutItem> GetScoutsSinFichar(string db) => [.. GetStaffCandidates(db, StaffKind.Scout).Cast<ScoutItem>()];

    /// <summary>The doctors who can be hired today.</summary>
    public List<DoctorItem> GetDoctorsSinFichar(string db) => [.. GetStaffCandidates(db, StaffKind.Doctor).Cast<DoctorItem>()];

    /// <summary>The psychologists who can be hired today.</summary>
    public List<PsychoItem> GetPsychosSinFichar(string db) => [.. GetStaffCandidates(db, StaffKind.Psycho).Cast<PsychoItem>()];

    public RaceMechanicItem GetRaceMechanics(int MechanicCode, string db) => Row<RaceMechanicItem>(
        db, "SELECT MechanicCode, Media, Spec, SpecAbility FROM Mechanic WHERE MechanicCode = @MechanicCode", new { MechanicCode })
        ?? new();

    /// <summary>Stores a candidate for today's staff market and returns the new code.</summary>
    public int CreateStaffCandidate(string db, StaffItem candidate)
    {
        var staff = StaffTable.Of(candidate.Kind);
        return EjecutarScalar<int>(db, $"""
            INSERT INTO {staff.Table} ({staff.Name}, {staff.Surname}, {staff.Age}, {staff.Country}, Media, Spec, SpecAbility)
            VALUES (@Name, @Surname, @Age, @Country, @Media, @Spec, @SpecAbility);
            SELECT last_insert_rowid()
            """, candidate);
    }

    /// <summary><paramref name="CodigoType"/> is a scout's mission; for the others it holds the code of a race or of a research.</summary>
    public void BloquearStaff(string db, int TipoPersonal, int codigo, int Dias, int tipoBloqueo, string CodigoType)
    {
        if (!StaffKind.Exists(TipoPersonal))
            return;
        var staff = StaffTable.Of(TipoPersonal);
        Run(db, $"UPDATE {staff.Table} SET Status = @tipoBloqueo, StatusType = @CodigoType, StatusDays = @Dias WHERE {staff.Key} = @codigo",
            new { tipoBloqueo, CodigoType, Dias, codigo });
    }

    /// <summary>Somebody who does not exist counts as busy.</summary>
    public bool StaffOcupado(string db, int TipoPersonal, int codigo) => Member(db, TipoPersonal, codigo)?.Status != StaffStatus.Free;

    /// <summary>The name of a member of staff; empty if there is none.</summary>
    public string GetNombreStaff(string db, int TipoPersonal, int codigo) => Member(db, TipoPersonal, codigo)?.Name ?? "";

    /// <summary>The season's salary of a member of staff or of a rider; 0 if there is none.</summary>
    public int GetSalario(string db, int TipoPersonal, int codigo) => TipoPersonal == StaffKind.Rider
        ? EjecutarScalar<int>(db, "SELECT Salary FROM RiderContract WHERE RiderCode = @codigo", new { codigo })
        : Member(db, TipoPersonal, codigo)?.Salary ?? 0;

    /// <summary>The daily countdown of everybody who is busy.</summary>
    public void DesbloquearStaff(string db) => EjecutarNonQuery(db, StaffTable.Each(staff => CountDown(staff.Table)));

    /// <summary>Deletes the candidates for the staff who were not hired.</summary>
    public void BorrarStaffNoContratado(string db) =>
        EjecutarNonQuery(db, StaffTable.Each(staff => $"DELETE FROM {staff.Table} WHERE {staff.IsCandidate}"));

    /// <summary>Frees all staff from whatever keeps them busy; nobody is dismissed.</summary>
    public void LiberarStaff(string db) => EjecutarNonQuery(db, StaffTable.Each(staff => $"UPDATE {staff.Table} SET {Unblocked}"));

    StaffItem? Member(string db, int kind, int code) => StaffKind.Exists(kind)
        ? StaffWhere(db, StaffTable.Of(kind), $"{StaffTable.Of(kind).Key} = @code", new { code }).SingleOrDefault()
        : null;

    List<StaffItem> StaffWhere(string db, StaffTable staff, string condition, object? values = null) => Use(db, connection =>
        connection.Query(staff.Record, $"""
            SELECT *, {staff.Key} AS Code, {staff.Name} AS Name, {staff.Surname} AS Surname, {staff.Age} AS Age, {staff.Country} AS Country
            FROM {staff.Table} WHERE {condition}
            """, values).Cast<StaffItem>().ToList());
}
