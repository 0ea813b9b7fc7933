
namespace Musette.Game.Store;

/// <summary>What a market search asks of a rider's contract.</summary>
public static class ContractFilter
{
    public const int Any = 0, WithoutClub = 1, UnderContract = 2, NotRenewed = 3;

    /// <summary>From this day on, a contract in its last season counts as not renewed.</summary>
    public const int NotRenewedFromDay = 50;
}

// The market search and the player's shortlist.
public sealed partial class SQLiteControl
{
    const string ShortNameColumn = "substr(Rider.Name, 1, 1) || '. ' || Rider.Surname";

    const string MarketColumns = $"""
        RiderCode, {ShortNameColumn} AS Nombre, Spec, Age, Average AS Media, Salary AS Sueldo,
        ifnull(Abb, '') AS Equipo, Rider.Country AS Pais
        """;

    const string Likeness = "Rider.Name AS name1, Surname AS surname, Face, Rider.TeamCode";
    const string SeasonsAtClub = "iif(Rider.TeamCode IN (SELECT TeamCode FROM Team), Seasons, 0) AS Seasons";
    const string ActiveRiders = "Rider JOIN RiderContract USING (RiderCode) LEFT JOIN Team USING (TeamCode) WHERE TeamCode <> @Retired";

    /// <summary>A line of the shortlist, of a search, of the reserve list or of next season's signings.</summary>
    public sealed class RiderCarteraItem
    {
        public int RiderCode { get; set; }

        /// <summary>Initial and surname.</summary>
        public string Nombre { get; set; } = "";

        /// <summary>The first name.</summary>
        public string name1 { get; set; } = "";
        public string surname { get; set; } = "";
        public int Spec { get; set; }
        public int Age { get; set; }
        public float Media { get; set; }
        public int Sueldo { get; set; }

        /// <summary>The club's abbreviation, empty without a club.</summary>
        public string Equipo { get; set; } = "";
        public int Pais { get; set; }
        public string Face { get; set; } = "";
        public int TeamCode { get; set; }

        /// <summary>Of the contract; 0 for a rider who has neither a club nor signed for one.</summary>
        public int Seasons { get; set; }

        /// <summary>As much of a rider as a list shows.</summary>
        public RiderItem ToRider() => new()
        {
            RiderCode = RiderCode, Name = name1, Surname = surname, Face = Face, Country = Pais, Age = Age, Spec = Spec, Average = Media,
            TeamCode = TeamCode, Contract = new() { Salary = Sueldo, Seasons = Seasons },
        };
    }

    /// <summary>The ranges include both ends, of ratings as they are shown; elsewhere 0 means any.</summary>
    public sealed class RiderToFind
    {
        public int MediaMin { get; set; }
        public int MediaMax { get; set; }
        public int EdadMin { get; set; }
        public int EdadMax { get; set; }
        public int Nacionalidad { get; set; }

        /// <summary>A <see cref="ContractFilter"/>.</summary>
        public int Estado { get; set; }
        public int Especialidad { get; set; }
    }

    /// <summary>Ranges that leave no rider out. Ratings may pass 100, and promoted juniors are young and weak.</summary>
    public RiderToFind WholeMarket(string db) => Row<RiderToFind>(db, """
        SELECT min(30, CAST(min(Average) AS INTEGER)) AS MediaMin, max(100, CAST(max(Average) AS INTEGER)) AS MediaMax,
               min(17, min(Age)) AS EdadMin, @RetirementAge - 1 AS EdadMax
        FROM Rider WHERE TeamCode <> @Retired
        """, new { RetirementAge, TeamCodes.Retired })!;

    /// <summary>The riders outside <paramref name="ownTeam"/> who match and have not signed anywhere yet, best first.</summary>
    public List<RiderCarteraItem> ObtenerCiclistasBusqueda(string db, RiderToFind wanted, int ownTeam, int day)
    {
        const string HasClub = "Abb IS NOT NULL";
        var contract = wanted.Estado switch
        {
            ContractFilter.WithoutClub => "TeamCode IN (@Released, @FreePool)",
            ContractFilter.UnderContract => $"{HasClub} AND (Seasons > 1 OR Seasons = 1 AND NOT @late)",
            ContractFilter.NotRenewed => $"{HasClub} AND Seasons = 1 AND @late",
            _ => "TRUE",
        };
        var values = With(wanted,
            new { ownTeam, late = day >= ContractFilter.NotRenewedFromDay, TeamCodes.Released, TeamCodes.FreePool, TeamCodes.Retired });
        return Rows<RiderCarteraItem>(db, $"""
            SELECT {MarketColumns}, {Likeness}, {SeasonsAtClub} FROM {ActiveRiders}
              AND TeamCode <> @ownTeam AND RiderCode NOT IN (SELECT RiderCode FROM RiderFutureContract)
              AND Age BETWEEN @EdadMin AND @EdadMax AND CAST(Average AS INTEGER) BETWEEN @MediaMin AND @MediaMax
              AND @Nacionalidad IN (0, Rider.Country) AND @Especialidad IN (0, Spec) AND {contract}
            ORDER BY Average DESC, RiderCode
            """, values);
    }

    /// <summary>Whether a rider is on the shortlist.</summary>
    public bool EstaEnCartera(string db, int Code) =>
        EjecutarScalar<bool>(db, "SELECT count(*) FROM Cartera WHERE CodigoCiclista = @Code", new { Code });

    /// <summary>The riders as they were when they were added or last refreshed.</summary>
    public List<RiderCarteraItem> ObtenerCiclistasCartera(string db) => Rows<RiderCarteraItem>(db, $"""
        SELECT CodigoCiclista AS RiderCode, Nombre, Especialidad AS Spec, Edad AS Age, Media, Salario AS Sueldo, Equipo,
               Nacionalidad AS Pais, {Likeness}, {SeasonsAtClub}
        FROM Cartera JOIN Rider ON Rider.RiderCode = CodigoCiclista JOIN RiderContract USING (RiderCode) ORDER BY Cartera.rowid
        """);

    /// <summary>Puts a rider on the shortlist, unless he is on it already or has retired.</summary>
    public void AnadirACartera(string db, int Code) => Run(db, $"""
        INSERT INTO Cartera (CodigoCiclista, Nombre, Especialidad, Edad, Media, Salario, Equipo, Nacionalidad)
        SELECT {MarketColumns} FROM {ActiveRiders}
          AND RiderCode = @Code AND RiderCode NOT IN (SELECT CodigoCiclista FROM Cartera)
        """, new { Code, TeamCodes.Retired });

    /// <summary>Takes a rider off the shortlist.</summary>
    public void EliminarDeCartera(string db, int Code) => Run(db, "DELETE FROM Cartera WHERE CodigoCiclista = @Code", new { Code });

    /// <summary>Empties the shortlist.</summary>
    public void BorrarCartera(string db) => Run(db, "DELETE FROM Cartera");

    /// <summary>Brings the shortlist's lines up to date; who has retired drops out.</summary>
    public void ActualizarCartera(string db) => Together(db, () =>
    {
        var riders = ObtenerCiclistasCartera(db);
        BorrarCartera(db);
        foreach (var rider in riders)
            AnadirACartera(db, rider.RiderCode);
    });
}
