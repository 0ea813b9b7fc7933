namespace Musette.Game.Store;

// Names by code, and the lists that the pickers show.
public sealed partial class SQLiteControl
{
    /// <summary>The first of a world's first names, where that world is a women's one.</summary>
    public const string WomensProbeName = "Amaia";

    const string ProbeName = "SELECT Nombre FROM Nombres WHERE Codigo = 1";

    public sealed class CountrySimpleItem
    {
        public int Code { get; set; }
        public string Name { get; set; } = "";
        public int Continent { get; set; }
    }

    /// <summary>A rider on a club's card.</summary>
    public sealed class RiderDataItem
    {
        public int Code { get; set; }
        public int TeamCode { get; set; }
        public string Name { get; set; } = "";
        public string Surname { get; set; } = "";
        public int Country { get; set; }
        public float Average { get; set; }
        public int Spec { get; set; }
    }

    /// <summary>A club's card.</summary>
    public sealed class TeamDataItem
    {
        public int Code { get; set; }
        public string Name { get; set; } = "";
        public string Abb { get; set; } = "";
        public float Level { get; set; }
        public int Category { get; set; }
        public int Country { get; set; }
        public int Maillot { get; set; }
        public string M1 { get; set; } = "";
        public string M2 { get; set; } = "";

        /// <summary>Left for the caller to fill from <see cref="GetBestRiderData"/>.</summary>
        public List<RiderDataItem> BestRiders { get; set; } = [];
    }

    public bool IsWomensWorld(string db) => EjecutarScalar<string>(db, ProbeName) == WomensProbeName;

    /// <summary>A country's name; empty for an unknown code.</summary>
    public string NombreNacion(string db, int codigo) => NameOf(db, "SELECT Name FROM Countries WHERE CountryCode = @code", codigo);

    /// <summary>A region's name; empty for an unknown code.</summary>
    public string NombreRegion(string db, int codigo) => NameOf(db, "SELECT Name FROM Region WHERE RegionCode = @code", codigo);

    /// <summary>A club's name; empty for an unknown code.</summary>
    public string ObtenerNombreEquipo(string db, int codigo) => NameOf(db, "SELECT Name FROM Team WHERE TeamCode = @code", codigo);

    /// <summary>A club's abbreviation; empty for an unknown code.</summary>
    public string ObtenerAbrEquipo(string db, int codigo) => NameOf(db, "SELECT Abb FROM Team WHERE TeamCode = @code", codigo);

    /// <summary>Every club, the strongest first.</summary>
    public List<TeamDataItem> GetTeamData(string db) =>
        Rows<TeamDataItem>(db, "SELECT TeamCode AS Code, * FROM Team ORDER BY Level DESC, TeamCode");

    /// <summary>The three best riders of every team code, the riders without a club included.</summary>
    public List<RiderDataItem> GetBestRiderData(string db) => Rows<RiderDataItem>(db, """
        SELECT * FROM (
            SELECT RiderCode AS Code, TeamCode, Name, Surname, Country, Average, Spec,
                   row_number() OVER (PARTITION BY TeamCode ORDER BY Average DESC, RiderCode) AS Place
            FROM Rider)
        WHERE Place <= 3
        ORDER BY TeamCode, Place
        """);

    public List<CountrySimpleItem> GetSimpleCountryData(string db) =>
        Rows<CountrySimpleItem>(db, "SELECT CountryCode AS Code, Name, Continent FROM Countries ORDER BY CountryCode");

    string NameOf(string db, string sql, int code) => EjecutarScalar<string>(db, sql, new { code }) ?? "";
}
