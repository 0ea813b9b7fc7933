/*
 * Fills the tables for money, sponsors, equipment, merchandise and training camps in a new world.
 * Write calls one method per area, and most of them turn the rows of a text table into anonymous
 * objects. Insert uses the property names as column names, so renaming a property here changes the
 * SQL, and columns not named keep their defaults. The text tables are read by position, so their
 * column order must match the indexes used here.
 */
using Microsoft.Data.Sqlite;
using Musette.Worlds.Calendar;

namespace Musette.Worlds;

/// <summary>What the player's club starts with, and all that it can sign, hire, book and sell.</summary>
static class Economy
{
    /// <summary>Without sponsors it lasts a small club about two weeks. A dear squad starts its career with more.</summary>
    const int StartingCash = 1_200_000, StartingTokens = 25;
    const int Bikes = 3, VehicleSlots = 2, BikeMaterial = 1;
    const string TextPrefix = "txt";

    public static void Write(SqliteConnection db)
    {
        WriteLedger(db);
        WriteSponsors(db);
        WriteEquipment(db);
        WriteMerchandise(db);
        WriteCamps(db);
        db.Insert("Mensajes", [new
        {
            TitleStringCode = "InicioTemporadaT",
            DescriptionStringCode = "InicioTemporadaC",
            Sender = "txtDirectiva",
            Date = "1/1",
        }]);
    }

    /// <summary>
    /// One row is made for each number from 1 to Cause.Tokens, so a cause with a higher value would
    /// get none. A number without a name in the enum still gets its row, with an empty Nombre. Only
    /// cash and tokens start above zero.
    /// </summary>
    static void WriteLedger(SqliteConnection db) => db.Insert("Finanzas", Enumerable.Range(1, (int)Cause.Tokens).Select(row => new
    {
        Indice = row,
        Nombre = Enum.GetName((Cause)row) ?? "",
        Temporada = (Cause)row switch { Cause.Cash => StartingCash, Cause.Tokens => StartingTokens, _ => 0 },
    }));

    static void WriteSponsors(SqliteConnection db) => db.Insert("Sponsors", Table.Read("sponsors.txt").Select(row => new
    {
        Nombre = row[0],
        TiempoContrato = row.Whole(1),
        AportacionInicial = row.Whole(2),
        AportacionDiaria = row.Whole(3),
        PrimaEtapa = row.Whole(4),
        PrimaCarrera = row.Whole(5),
        PrimaGranVuelta = row.Whole(6),
    }));

    static void WriteEquipment(SqliteConnection db)
    {
        db.Insert("SponsorsMaterial", Table.Read("bike-makers.txt")
            .Select(row => new { Nombre = row[0], TipoMaterial = BikeMaterial, Modelo1 = row[1], Modelo2 = row[2], Modelo3 = row[3] }));
        // Only the codes are given, 1 to 3 here; the rest of a bike's row comes from the column
        // defaults.
        db.Insert("Bike", Enumerable.Range(1, Bikes).Select(code => new { BikeCode = code }));
        db.Insert("Fleet", Enumerable.Range(1, VehicleSlots).Select(code => new { FleetCode = code }));
        db.Insert("Transporte", Table.Read("vehicles.txt").Select(row => new
        {
            Gama = row.Whole(0),
            NumeroMejora = row.Whole(1),
            PrecioCompra = row.Whole(2),
            Recuperacion = row.Whole(3),
            Fatiga = row.Whole(4),
            Moral = row.Whole(5),
            Satisfaccion = row.Whole(6),
        }));
    }

    /// <summary>
    /// The row's position, counted from 0, is both the product code and the index into
    /// ReferencePrices, so the file must keep the order of the prices and can't have more rows than
    /// they do. Stock grows with production time: a product that takes 3 days starts with three
    /// times the stock per day.
    /// </summary>
    static void WriteMerchandise(SqliteConnection db) => db.Insert("Merchandising", Table.Read("merchandise.txt").Select((row, code) => new
    {
        CodigoProducto = code,
        Precio = FanDemand.ReferencePrices[code],
        CosteUnidad = row.Whole(0),
        TiempoProduccion = row.Whole(1),
        Stock = SQLiteControl.FirstStockPerProductionDay * row.Whole(1),
    }));

    /// <summary>
    /// The first three characters of the name are cut off without being compared to the prefix, so
    /// each name in the file has to begin with it: 'txtCoast' is stored as 'Coast'.
    /// </summary>
    static void WriteCamps(SqliteConnection db) => db.Insert("Stage", Table.Read("camps.txt").Select(row => new
    {
        NombreStage = row[0][TextPrefix.Length..],
        Nivel = row.Whole(1),
        CosteUnitario = row.Whole(2),
        Tipo = row.Named<StageType>(3),
        Continente = row.Named<Continent>(4),
        Atributo1 = AbilityNamed(row[5]),
        Atributo2 = AbilityNamed(row[6]),
        Atributo3 = AbilityNamed(row[7]),
    }));

    /// <summary>
    /// Looks up a public constant of Ability by its exact, case-sensitive name and returns its
    /// value. A misspelt name in the file therefore stops the writing instead of storing a wrong
    /// ability.
    /// </summary>
    static int AbilityNamed(string name) =>
        typeof(Ability).GetField(name)?.GetRawConstantValue() as int? ?? throw new KeyNotFoundException($"No ability {name}.");
}
