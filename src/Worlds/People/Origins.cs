/*
 * Fills the tables that new people get their origins from, out of the lists of Country, Region and
 * Culture. Names are written once per culture, from the pool for women or for men that the flag
 * chooses, so one call serves one world.
 */
using Microsoft.Data.Sqlite;

namespace Musette.Worlds.People;

/// <summary>The tables that new people get their country, looks and names from.</summary>
static class Origins
{
    public static void Write(SqliteConnection db, bool women)
    {
        // R1 and R3 both hold the usual looks and only R2 the rarer ones. The culture goes in as
        // its code, looked up by name.
        db.Insert("Countries", Country.All.Select(country => new
        {
            CountryCode = country.Code,
            country.Name,
            country.Continent,
            Culture1 = Culture.Named(country.Culture).Code,
            R1 = country.UsualLooks,
            R2 = country.RarerLooks,
            R3 = country.UsualLooks,
        }));
        db.Insert("Region", Region.All.Select(region => new { RegionCode = region.Code, region.Name }));
        db.Insert("Regiones", Region.All
            .Select(region => new { Codigo = region.Code, Nacion = region.Country.Code, Cultura2 = region.Culture.Code }));

        // The game knows the women's world by its very first name.
        db.Insert("Nombres", Culture.All
            .SelectMany(culture => culture.Pool(women).FirstNames.Select(name => new { Nombre = name, Cultura = culture.Code }))
            .OrderBy(name => name.Nombre != SQLiteControl.WomensProbeName));
        // The order is of no account here, unlike that of the first names.
        db.Insert("Apellidos", Culture.All
            .SelectMany(culture => culture.Pool(women).Surnames.Select(name => new { Apellido = name, Cultura = culture.Code })));
    }
}
