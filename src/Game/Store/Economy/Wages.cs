namespace Musette.Game.Store;

// What the club pays every day. Salaries are agreed per season.
public sealed partial class SQLiteControl
{
    public const int OlderJuniorAge = 19;

    // A season has 72 days, but riders' wages go by 73 and severance by 70 (HubPopups): the money was balanced with all three.
    const int RiderPayDays = 73;
    const int PayDays = 72;
    const int MaterialCostPerQuality = 5_000;

    public static int JuniorSalary(int age) => age >= OlderJuniorAge ? 70_000 : 35_000;

    public static int DailyRiderWage(int salary) => salary / RiderPayDays;

    /// <summary>Pays a day's wages of the player's riders.</summary>
    public void PagarCiclistas(string db) => RestarPanoja(db, DailyRiderWages(db), Cause.RiderWages);

    /// <summary>Shows the riders' wages in today's figure of a new career, without paying them.</summary>
    public void PagoDiaCiclistas(string db) => RestarPanojaCalculoDiario(db, DailyRiderWages(db), Cause.RiderWages);

    /// <summary>Raises a new career's cash to so many days of its riders' wages, if it is less.</summary>
    public void CoverRiderWages(string db, int days) => EjecutarNonQuery(
        db, "UPDATE Finanzas SET Temporada = max(Temporada, @wages) WHERE Indice = @Cash",
        new { wages = days * DailyRiderWages(db), Cause.Cash });

    /// <summary>Pays a day's wages of the signed juniors.</summary>
    public void PagarJuveniles(string db) => RestarPanoja(db, DailyJuniorWages(db), Cause.JuniorWages);

    /// <summary>What salaries of staff cost a day.</summary>
    public static int DailyStaffWage(int salaries) => salaries / PayDays;

    /// <summary>Pays a day's wages of the player's staff.</summary>
    /// <param name="contratacion">After a change of contracts: today's figure becomes the new daily total, and no money moves.</param>
    public void PagarStaff(string db, bool contratacion)
    {
        var hired = StaffTable.All.Select(staff => $"SELECT Salary FROM {staff.Table} WHERE {IsHired}");
        var wages = DailyStaffWage(EjecutarScalar<int>(db, $"SELECT total(Salary) FROM ({string.Join(" UNION ALL ", hired)})"));
        if (contratacion)
            RestarPanojaCalculoDiario(db, wages + LedgerRow(db, Cause.StaffWages).Dia, Cause.StaffWages);
        else
            RestarPanoja(db, wages, Cause.StaffWages);
    }

    /// <summary>What a material deal of that quality costs a day.</summary>
    public static int MaterialCost(int quality) => quality > 0 ? MaterialCostPerQuality * (quality + 1) : 0;

    /// <summary>What the present material deal costs a day.</summary>
    public int ApagarporMaterial(string db) =>
        MaterialCost(EjecutarScalar<int>(db, "SELECT Seleccionado FROM SponsorsMaterial WHERE Seleccionado > 0"));

    /// <summary>Pays a day of the material deal.</summary>
    public void PagarMaterial(string db) => RestarPanoja(db, ApagarporMaterial(db), Cause.MaterialAndTransport);

    /// <summary>Pays a day of the club's vehicles.</summary>
    public void PagarFrentes(string db) =>
        RestarPanoja(db, VehicleSlots.Sum(slot => obtenerPrecioMejora(db, slot)), Cause.MaterialAndTransport);

    /// <summary>What riders, juniors and staff will cost on the first day of the next season, by the contracts signed so far.</summary>
    public int NextSeasonsDailyWages(string db)
    {
        var club = PlayerTeamCode(db);
        // Newcomers join in this order, as far as there is room.
        var squad = GetNextSeasonRiderData(db, club).OrderBy(rider => rider.TeamCode != club)
            .ThenBy(rider => rider.Contract.StartSeason).ThenBy(rider => rider.RiderCode).Take(SquadLimit);
        var juniors = Rows<int>(db, "SELECT Age + 1 FROM Juvenil WHERE Contratado = 1").Where(age => age < JuniorLeavingAge);
        var staff = StaffKind.All.SelectMany(kind => GetStaff(db, kind)).Where(member => member.Seasons > 1);
        return DailyRiderWage(squad.Sum(rider => rider.Contract.Salary)) + juniors.Sum(JuniorSalary) / PayDays
            + DailyStaffWage(staff.Sum(member => member.Salary));
    }

    /// <summary>Shows in today's figure what a change does to the riders' and juniors' wages, without paying them.</summary>
    public void ChangingWages(string db, Action change) => Together(db, () =>
    {
        var (riders, juniors) = (DailyRiderWages(db), DailyJuniorWages(db));
        change();
        RestarPanojaCalculoDiario(db, DailyRiderWages(db) - riders, Cause.RiderWages);
        RestarPanojaCalculoDiario(db, DailyJuniorWages(db) - juniors, Cause.JuniorWages);
    });

    int DailyJuniorWages(string db) => Rows<int>(db, "SELECT Age FROM Juvenil WHERE Contratado = 1").Sum(JuniorSalary) / PayDays;

    int DailyRiderWages(string db) => EjecutarScalar<int>(db, """
        SELECT ifnull(sum(Salary), 0) / @RiderPayDays
        FROM Team JOIN Rider USING (TeamCode) JOIN RiderContract USING (RiderCode)
        WHERE Player = 1
        """, new { RiderPayDays });
}
