namespace Musette.Game.Store;

// Where new people come from, what they are called, and how a new rider is stored.
public sealed partial class SQLiteControl
{
    public const int CultureCount = 95, CountryCount = 195;
    const int FirstSalary = 50_000;
    const string StatColumns = RiderRow.StatColumns;

    static readonly string StatValues = string.Join(", ", StatColumns.Split(',').Select(name => "@" + name.Trim()));

    /// <summary>A first name of the culture; culture 0 is any.</summary>
    public string ObtenerNombre(string db, int codCultura) =>
        AnyOfCulture(db, "SELECT Nombre FROM Nombres WHERE Cultura = @culture", codCultura) ?? "Derikvan";

    /// <summary>A surname of the culture; culture 0 is any.</summary>
    public string ObtenerApellido(string db, int codCultura) =>
        AnyOfCulture(db, "SELECT Apellido FROM Apellidos WHERE Cultura = @culture", codCultura) ?? "Tomelvaras";

    /// <summary>Any region of the country; 0 if it has none.</summary>
    public int ObtenerRegion(string db, int codPais) =>
        EjecutarScalar<int>(db, "SELECT Codigo FROM Regiones WHERE Nacion = @codPais ORDER BY random() LIMIT 1", new { codPais });

    /// <summary>The culture that a region's names come from.</summary>
    public int ObtenerCulturaRegion(string db, int codRegion) =>
        EjecutarScalar<int>(db, "SELECT Cultura2 FROM Regiones WHERE Codigo = @codRegion", new { codRegion });

    /// <summary>The culture that a country's names come from.</summary>
    public int ObtenerCulturaPais(string db, int codPais) =>
        EjecutarScalar<int>(db, "SELECT Culture1 FROM Countries WHERE CountryCode = @codPais", new { codPais });

    /// <summary>The three groups of looks that faces of the country are drawn from.</summary>
    public int[] SeleccionarRaza(string db, int Nacion) =>
        Obtener3int(db, "SELECT R1, R2, R3 FROM Countries WHERE CountryCode = @Nacion", new { Nacion });

    /// <summary>Stores a rider (type 0) or an unsigned junior (any other), rested and in top form, and returns the new code.</summary>
    public int CreateCyclist(string db, RiderItem newRider, int type) => Together(db, () =>
    {
        var table = type == 0 ? "Rider" : "Juvenil";
        var code = EjecutarScalar<int>(
            db, $"INSERT INTO {table}Stats ({StatColumns}) VALUES ({StatValues}); SELECT last_insert_rowid()", newRider.Stats);
        Run(db, $"""
            INSERT INTO {table}
              (RiderCode, Name, Surname, Alias, Age, Country, Region, TeamCode, Height, Weight, Face, Spec, Average, AveragePot)
            VALUES (last_insert_rowid(),
              @Name, @Surname, @Alias, @Age, @Country, @Region, @TeamCode, @Height, @Weight, @Face, @Spec, @Average, @AveragePot)
            """, newRider);
        if (type == 0)
            GiveFirstContract(db, code);
        return code;
    });

    public void RenameRider(string db, int riderCode, string name, string surname, int country) => Run(
        db, "UPDATE Rider SET Name = @name, Surname = @surname, Country = @country WHERE RiderCode = @riderCode",
        new { riderCode, name, surname, country });

    void GiveFirstContract(string db, int code) => Run(
        db, "REPLACE INTO RiderContract (RiderCode, Seasons, StartSeason, Salary) VALUES (@code, 1, 1, @FirstSalary)",
        new { code, FirstSalary });

    string? AnyOfCulture(string db, string names, int culture) => EjecutarScalar<string>(
        db, $"{names} ORDER BY random() LIMIT 1", new { culture = culture == 0 ? dice.Between(1, CultureCount) : culture });
}
