namespace Musette.Game.Store;

/// <summary>How far a day has come; the number is stored with the career's clock.</summary>
public enum DayState
{
    FindCC,
    DecideCC,
    FindHC,
    DecideHC,
    FindWC,
    DecideWC,
    PassDay,
    EntriesClosing,
    ChangeDay,
}

// A career's season, day and state of the day step. `game` is the number of its save slot.
public sealed partial class SQLiteControl
{
    public const int SeasonDays = 72;

    /// <summary>0 for a slot that does not exist.</summary>
    public int GetSeason(int game) =>
        EjecutarScalar<int>(mainDBPath, "SELECT Season FROM catalogue.GameData WHERE Code = @game", new { game });

    /// <summary>The day and the state of the day step.</summary>
    public int[] GetDay(int game) => EjecutarSQL(mainDBPath, "SELECT Day, Status FROM catalogue.GameData WHERE Code = @game", new { game });

    /// <summary>The date of the career that plays in <paramref name="db"/>. A world that is no career stands at its first day.</summary>
    public (int Day, int Season) Today(string db) => SlotOf(db) is { } game
        ? Row<(int, int)>(mainDBPath, "SELECT Day, Season FROM catalogue.GameData WHERE Code = @game", new { game })
        : (1, 1);

    public void ChangeDay(int game) => MoveClock(game, "UPDATE catalogue.GameData SET Day = Day + 1 WHERE Code = @game");

    public void ChangeSeason(int game) => MoveClock(game, "UPDATE catalogue.GameData SET Season = Season + 1, Day = 1 WHERE Code = @game");

    public void setState(int status, int game) =>
        EjecutarNonQuery(mainDBPath, "UPDATE catalogue.GameData SET Status = @status WHERE Code = @game", new { status, game });

    public void IncreaseStatus(int game) =>
        EjecutarNonQuery(mainDBPath, "UPDATE catalogue.GameData SET Status = Status + 1 WHERE Code = @game", new { game });

    void MoveClock(int game, string sql)
    {
        var career = SlotPath(game);
        Together(career, () =>
        {
            Run(career, sql, new { game });
            UpdateLastSave(game);
            PlaceBookmark(game);
        });
    }

    void PlaceBookmark(int game) => Run(SlotPath(game), """
        DELETE FROM Bookmark;
        INSERT INTO Bookmark (Season, Day, UsedDB) SELECT Season, Day, UsedDB FROM catalogue.GameData WHERE Code = @game
        """, new { game });
}
