namespace Musette.Game.Store;

// Juniors from the scout's report to the senior squad, and the scouting of other clubs' riders.
public sealed partial class SQLiteControl
{
    public const ContractRole PromotedRole = ContractRole.Free;
    public const int PromotedSalary = 70_000;

    /// <summary>What a scout is sent to look for; 0 means any.</summary>
    public sealed class OjeoItem
    {
        public int Categoria { get; set; }
        public int Nacion { get; set; }
        public int Region { get; set; }
        public int especialidad { get; set; }
    }

    /// <summary>The juniors whom a scout has found and who wait for an answer.</summary>
    public List<RiderItem> ObtenerJuvenilesOjeados(string db) => JuniorsWhere(db, "Contratado = 0");

    /// <summary>Signs a junior for a club and shows his wage in today's figure, without paying it.</summary>
    public void FicharJuvenil(string db, int CodigoJuvenil, int TeamCode) => ChangingWages(db, () =>
        Run(db, "UPDATE Juvenil SET Contratado = 1, TeamCode = @TeamCode WHERE RiderCode = @CodigoJuvenil",
            new { CodigoJuvenil, TeamCode }));

    /// <summary>Turns down a waiting junior or releases a signed one.</summary>
    public void DescartarJuvenil(string db, int CodigoJuvenil) =>
        ChangingWages(db, () => DeleteJuniors(db, "RiderCode = @CodigoJuvenil", new { CodigoJuvenil }));

    /// <summary>Makes a junior a rider with a new code and a contract for this season of slot <paramref name="Game"/>.</summary>
    public void AscenderJuvenil(string db, int CodigoJuvenil, int Game) => ChangingWages(db, () =>
    {
        const string This = "RiderCode = @CodigoJuvenil";
        var values = new { CodigoJuvenil, season = GetSeason(Game), PromotedRole, PromotedSalary };
        if (Run(db, $"INSERT INTO RiderStats ({StatColumns}) SELECT {StatColumns} FROM JuvenilStats WHERE {This}", values) == 0)
            return;
        Run(db, $"""
            INSERT INTO Rider (RiderCode, {RiderRow.SharedColumns}, Scouted)
            SELECT last_insert_rowid(), {RiderRow.SharedColumns}, Contratado FROM Juvenil WHERE {This};
            INSERT INTO RiderContract (RiderCode, Role, Seasons, StartSeason, Salary)
            VALUES (last_insert_rowid(), @PromotedRole, 1, @season, @PromotedSalary)
            """, values);
        DeleteJuniors(db, This, values);
    });

    /// <summary>Starts scouting a rider, or finishes every scouting under way. Returns the (first) rider concerned, 0 for none.</summary>
    public int Ojear(string db, int Codigo, bool EnProgreso)
    {
        var values = new { Codigo, ScoutingMark.UnderWay, ScoutingMark.ReportWaiting };
        if (!EnProgreso)
            return Rows<int>(db, "UPDATE Rider SET Scouted = @ReportWaiting WHERE Scouted = @UnderWay RETURNING RiderCode", values)
                .Order().FirstOrDefault();
        Run(db, "UPDATE Rider SET Scouted = @UnderWay WHERE RiderCode = @Codigo", values);
        return Codigo;
    }

    /// <summary>The last rider with that <see cref="ScoutingMark"/>; code 0 if nobody has it.</summary>
    public RiderItem ObtenerOjeoCiclista(string db, int momento) =>
        RidersWhere(db, "Rider.RiderCode = (SELECT max(RiderCode) FROM Rider WHERE Scouted = @momento)", new { momento })
            .SingleOrDefault() ?? new();

    public void MarkReportsSeen(string db) =>
        Run(db, "UPDATE Rider SET Scouted = @Seen WHERE Scouted = @ReportWaiting", new { ScoutingMark.Seen, ScoutingMark.ReportWaiting });

    /// <summary>A new season: what the scouts knew is out of date, and the juniors who got no answer are gone.</summary>
    public void BorrarOjeos(string db) => Together(db, () =>
    {
        Run(db, "UPDATE Rider SET Scouted = @None WHERE Scouted <> @None", new { ScoutingMark.None });
        DeleteJuniors(db, "Contratado = 0");
    });

    /// <summary>A blank record for each rider on a scout's file: the file keeps only how many there are.</summary>
    public List<RiderItem> ObtenerOjeos(string db, int CodigoScout) =>
        Rows<int>(db, "SELECT ScoutCode FROM ScoutedRiders WHERE ScoutCode = @CodigoScout", new { CodigoScout })
            .ConvertAll(_ => new RiderItem());

    void DeleteJuniors(string db, string condition, object? values = null) => Run(db, $"""
        DELETE FROM JuvenilStats WHERE RiderCode IN (SELECT RiderCode FROM Juvenil WHERE {condition});
        DELETE FROM Juvenil WHERE {condition}
        """, values);
}
