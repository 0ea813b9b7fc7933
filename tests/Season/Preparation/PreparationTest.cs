/*
 * Gives the derived tests a running career and short ways to open the preparation, change the data
 * and compare it. The constructor hires the crew before the career starts and then picks the tour.
 * The test framework makes a new instance for each test and disposes of it, so no test sees the
 * changes of another.
 */
using Musette.Game.Season;

namespace Musette.Tests.Season;

/// <summary>A career with two vehicles and some staff, on the eve of a short tour.</summary>
public abstract class PreparationTest : IDisposable
{
    protected PreparationTest()
    {
        Game = new TestGame().StartCareer(prepare: store => store.HireCrew());
        // Store goes through Game, so the tour can be looked up only once Game is set.
        Tour = Store.Tour();
    }

    protected TestGame Game { get; }
    protected FullRaceItem Tour { get; }
    protected SQLiteControl Store => Game.Store;
    /// <summary>
    /// Looked up on screen at each use: it follows a scene that is started again, but fails once
    /// the game has left the preparation. Keep it in a variable before a launch.
    /// </summary>
    protected RaceDayPlan Plan => Game.Find<PreRace>().Plan;

    public void Dispose() => Game.Dispose();

    protected TestGame Open(int stage = 1) => Game.OpenPreparation(Tour.RaceCode, stage);

    protected void Run(string sql) => Store.EjecutarNonQuery(Store.Db, sql);

    /// <summary>
    /// The name of a rider's row; controls inside it are reached by adding a path such as "/Check".
    /// </summary>
    protected static string Row(RiderItem rider) => $"Rider{rider.RiderCode}";

    /// <summary>All that a launch may change.</summary>
    protected List<string> Stored() => Store.Rows<string>(Store.Db, """
        SELECT concat_ws(' ', 'rider', RiderCode, Status, Satisfaction, Condition) FROM Rider JOIN Team USING (TeamCode) WHERE Player = 1
        UNION ALL SELECT concat_ws(' ', 'entry', Code, Riders, Fleet) FROM RaceRegister
        UNION ALL SELECT concat_ws(' ', 'vehicle', Status) FROM Fleet
        UNION ALL SELECT concat_ws(' ', 'mechanic', Status) FROM Mechanic
        UNION ALL SELECT concat_ws(' ', 'strategies', count(*)) FROM StageStrategy
        UNION ALL SELECT concat_ws(' ', 'money', Temporada) FROM Finanzas
        UNION ALL SELECT concat_ws(' ', 'clock', Day, Status) FROM catalogue.GameData
        """);
}
