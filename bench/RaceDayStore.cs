/*
 * Each iteration opens a new world, since deciding a race changes it. ThreeRaces enters the clubs
 * and then takes race by race: LineUp registers a club's riders and turns them into finishers, and
 * Decide stores points, statistics and the result. All of it runs inside one call of Together,
 * with the day's batch flushed last.
 */
namespace Musette.Bench;

/// <summary>The store's share of the busiest day: three races are entered, lined up and decided. The riding itself is not in it.</summary>
public class RaceDayStore
{
    const int Day = 10, Slot = 1;

    TestStore test = null!;

    SQLiteControl Store => test.Store;

    string Db => test.Db;

    [IterationSetup]
    public void Open()
    {
        test = new();
        // Moves every race to day 0 first, so that day 11 holds just the one-stage race with the
        // lowest code of each category.
        test.Run("""
            UPDATE Races SET StartDate = 0;
            UPDATE Races SET StartDate = @Day + 1 WHERE RaceCode IN (SELECT min(RaceCode) FROM Races WHERE Stages = 1 GROUP BY Category)
            """, new { Day });
    }

    [IterationCleanup]
    public void Close() => test.Dispose();

    [Benchmark, AtMost(75)]
    public void ThreeRaces() => Store.Together(Db, () =>
    {
        Store.ActualizarInscripciones(Db, Store.GetClubData(Db, 40), Day, Slot);
        foreach (var race in Store.RacesStartingOn(Db, Day + 1))
            Decide(race.RaceCode, [.. Store.GetRegisteredTeams(Db, race.RaceCode, 1).SelectMany(club => LineUp(race, club))]);
        Store.FlushDayBatch();
    });

    /// <summary>
    /// The order of the line-up becomes the order of finish, with the same time for all.
    /// </summary>
    IEnumerable<StageFinisher> LineUp(FullRaceItem race, int club)
    {
        var lineUp = Store.GetRidersToRace(Db, club, race.RaceCode);
        var codes = lineUp.ConvertAll(rider => rider[0]);
        Store.RegisterInRace1(Db, club, 1, race.RaceCode, EncodeRiders(codes), codes);
        Store.AsignarRolACarrera(Db, club, lineUp, race.RaceCode, race.Category, race.Stages, race.RaceStyle);
        return codes.Select(rider => new StageFinisher(rider, club, Seconds: 14_400, MountainPoints: 0, Points: 0));
    }

    void Decide(int race, List<StageFinisher> finishers)
    {
        // Another number of riders would mean another amount of work, and the figure could not be
        // compared.
        ArgumentOutOfRangeException.ThrowIfNotEqual(finishers.Count, 128);
        Store.GetStageProfile(Db, race, 1);
        // Books each rider twice, for the whole race and for the stage, which makes 256 calls for
        // 128 riders. The first in the list is the winner.
        foreach (var wholeRace in (bool[])[true, false])
        {
            foreach (var (ahead, rider) in finishers.Index())
                Store.UCIStats(Db, rider.RiderCode, rider.TeamCode, wholeRace, win: ahead == 0, race, Player: false);
        }
        foreach (var rider in finishers.Take(20))
            Store.UCIPoints(Db, rider.RiderCode, rider.TeamCode, 10, ForPlace);
        Store.UCITeam(Db, race: true, race);
        Store.InsertStageResults(Db, race, 1, Slot, ResultText.Write(finishers));
        Store.FlushStageBatch(Db);
    }
}
