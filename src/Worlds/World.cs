using Dapper;
using Microsoft.Data.Sqlite;
using Musette.Worlds.Calendar;

namespace Musette.Worlds;

/// <summary>Makes a world's file.</summary>
public static class World
{
    public static void Write(string path, bool women)
    {
        using var db = Schema.Create(path, Schema.World);
        db.Execute("BEGIN TRANSACTION");
        WriteCountries(db);
        RaceCalendar.Write(db, women);
        db.Execute("COMMIT; VACUUM");
    }

    static void WriteCountries(SqliteConnection db) =>
        db.Execute("INSERT INTO Countries (CountryCode, Name, Continent) VALUES (@Code, @Name, @Continent)", Country.All);
}
