/*
 * Creates a world's database and fills it in one transaction: origins, league, economy, then
 * calendar.
 */
using Dapper;
using Musette.Worlds.Calendar;
using Musette.Worlds.People;

namespace Musette.Worlds;

/// <summary>Makes a world's file.</summary>
public static class World
{
    public static void Write(string path, bool women)
    {
        using var db = Schema.World.Create(path);
        db.Execute("BEGIN TRANSACTION");
        Origins.Write(db, women);
        League.Write(db, women);
        Economy.Write(db);
        RaceCalendar.Write(db, women);
        // SQLite refuses VACUUM inside a transaction, so it has to follow the COMMIT.
        db.Execute("COMMIT; VACUUM");
    }
}
