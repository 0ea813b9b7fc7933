/*
 * Gives the race tests a small league whose contents they know in full. The constructor clears a
 * new TestStore and fills in clubs and finance rows; the helpers then add races and riders, choose
 * the player's club and read the books. Initializers run before the constructor's body, so Test is
 * ready when the set-up needs it.
 */
namespace Musette.Tests.Store;

/// <summary>
/// A league without riders, races or money, in season 3. Clubs 1 to 18 are the first division and 19 to 40 the second,
/// each ranked by code.
/// </summary>
public abstract class RaceFixture : IDisposable
{
    protected const int Slot = 1, Season = 3;

    /// <summary>
    /// Levels fall from 99 for club 1 to 60 for club 40, which makes the code the rank. Finanzas
    /// gets rows 1 to 17 because amounts are looked up there by cause.
    /// </summary>
    protected RaceFixture() => Test.Run("""
        DELETE FROM Team; DELETE FROM Rider; DELETE FROM RiderContract; DELETE FROM Races; DELETE FROM Mensajes;
        DELETE FROM Sponsors; DELETE FROM Finanzas;
        WITH n(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM n WHERE i < 40)
        INSERT INTO Team (TeamCode, Name, Abb, Category, Level) SELECT i, 'Club ' || i, 'C' || i, iif(i <= 18, 1, 2), 100 - i FROM n;
        INSERT INTO Finanzas (Indice) SELECT TeamCode FROM Team WHERE TeamCode <= 17;
        UPDATE catalogue.GameData SET Season = @Season, Day = 10 WHERE Code = @Slot;
        """, new { Season, Slot });

    protected TestStore Test { get; } = new();

    protected SQLiteControl Store => Test.Store;

    protected string Db => Test.Db;

    public void Dispose() => Test.Dispose();

    protected TeamItem Manage(int club)
    {
        // The second equals sign compares, so one update marks the given club and unmarks the
        // others.
        Test.Run("UPDATE Team SET Player = TeamCode = @club", new { club });
        return Store.GetClubData(Db, club);
    }

    /// <summary>
    /// The end date counts the first day: five stages from day 11 end on day 15.
    /// </summary>
    protected void AddRace(int code, int category = RaceCategories.WC, int stages = 1, int start = 11, int style = 1) => Test.Run("""
        INSERT INTO Races (RaceCode, Name, Category, Stages, StartDate, EndDate, RaceStyle)
        VALUES (@code, 'Race ' || @code, @category, @stages, @start, @start + @stages - 1, @style)
        """, new { code, category, stages, start, style });

    /// <summary>
    /// Morale starts at 0, so a test can read a change directly. The contract holds the role.
    /// </summary>
    protected void AddRider(int code, int club = 1, int spec = Speciality.Rouleur, double rating = 70, int role = 1) => Test.Run("""
        INSERT INTO Rider (RiderCode, Name, Surname, TeamCode, Spec, Average, Morale)
        VALUES (@code, 'Tom', 'Lee', @club, @spec, @rating, 0);
        INSERT INTO RiderContract (RiderCode, Role) VALUES (@code, @role);
        """, new { code, club, spec, rating, role });

    protected int Booked(Cause cause) => Test.Number("SELECT Temporada FROM Finanzas WHERE Indice = @cause", new { cause });

    /// <summary>"1-3 7" is 1, 2, 3 and 7.</summary>
    protected static int[] Numbers(string text) =>
    [
        .. text.Split(' ', StringSplitOptions.RemoveEmptyEntries)
            .Select(range => Array.ConvertAll(range.Split('-'), int.Parse))
            .SelectMany(ends => Enumerable.Range(ends[0], ends[^1] - ends[0] + 1)),
    ];
}
