using System.Collections.Immutable;

namespace Musette.Game.Race;

/// <summary>Turns a finishing order into all that a career keeps of a stage.</summary>
public sealed class StageWriter(SQLiteControl store, StageField field)
{
    readonly string db = store.Db;
    readonly FullRaceItem race = field.fullRace;
    readonly RankingPoints ranking = RaceTables.Ranking(field.fullRace);

    /// <summary>
    /// Stores the result, ranking points, counters, prizes and the condition of the player's riders: all of it or, with an
    /// exception, none. Answers false, and changes nothing, for a stage that has its result already.
    /// </summary>
    public bool Write(IReadOnlyList<StageRider> finishers) => store.Together(db, () =>
    {
        if (store.StageHasResult(db, race.RaceCode, field.todayStage))
            return false;

        List<StageFinisher> result = [.. finishers.Select(rider => rider.Result)];
        if (!field.Rules.StoresResultOnly)
        {
            Award(result);
            foreach (var rider in finishers.Where(rider => rider.isPlayer))
                KeepCondition(rider);
        }
        store.InsertStageResults(db, race.RaceCode, field.todayStage, field.gameID, ResultText.Write(result));
        return true;
    });

    void Award(List<StageFinisher> result)
    {
        if (race.Stages == 1)
            AwardOneDayRace(result);
        else
            AwardStage(result);
        store.FlushStageBatch(db);
    }

    void KeepCondition(StageRider rider)
    {
        var condition = Math.Clamp(rider.Condition, 0, 100);
        store.SetRiderCondition(db, rider.RiderCode, field.Rules.RoundsCondition ? MathF.Round(condition) : condition);
    }

    void AwardOneDayRace(List<StageFinisher> result)
    {
        AwardPlaces(result.Select(Who), ranking.Final, endOfRace: true);
        AwardPlaces(result.Select(Who), ranking.Stage, endOfRace: false);
        AwardJersey(race.Mountain, ForMountainWin,
            result.OrderByDescending(one => one.MountainPoints).ThenBy(one => one.Seconds).Select(Who));
        AwardJersey(race.Points, ForPointsWin, result.OrderByDescending(one => one.Points).ThenBy(one => one.Seconds).Select(Who));
        store.UCITeam(db, true, race.RaceCode);
        store.UCITeam(db, false, race.RaceCode);
    }

    void AwardStage(List<StageFinisher> result)
    {
        var last = field.todayStage == race.Stages;
        AwardPlaces(result.Select(Who), ranking.Stage, endOfRace: false);
        store.UCITeam(db, last, race.RaceCode);
        if (last)
            AwardStageRace(field.Standings.Final(result));
    }

    void AwardStageRace(List<ClasItem> general)
    {
        AwardPlaces(general.Select(Who), ranking.Final, endOfRace: true);
        if (race.Young == 1 && general.Find(line => line.age <= ClasItem.OldestYoung) is { } young)
            store.UCIYoung(db, young.riderCode, young.teamCode);
        AwardJersey(race.Mountain, ForMountainWin, Ranked(general, line => line.mountainPoints));
        AwardJersey(race.Points, ForPointsWin, Ranked(general, line => line.points));
    }

    // The store counts places by its calls, so each classification goes in whole and winner first.
    void AwardPlaces(IEnumerable<(int Rider, int Team)> order, ImmutableArray<int> points, bool endOfRace)
    {
        foreach (var (ahead, (rider, team)) in order.Index())
        {
            if (ahead < points.Length)
                store.UCIPoints(db, rider, team, points[ahead], ForPlace);
            store.UCIStats(db, rider, team, endOfRace, ahead == 0, race.RaceCode, team == field.MyTeam);
        }
    }

    void AwardJersey(int contested, int award, IEnumerable<(int Rider, int Team)> order)
    {
        if (contested != 1)
            return;
        foreach (var (rider, team) in order.Take(1))
            store.UCIPoints(db, rider, team, ranking.Jersey, award);
    }

    static IEnumerable<(int, int)> Ranked(List<ClasItem> general, Func<ClasItem, int> score) =>
        general.OrderByDescending(score).ThenBy(line => line.pointMeter).Select(Who);

    static (int, int) Who(StageFinisher finisher) => (finisher.RiderCode, finisher.TeamCode);

    static (int, int) Who(ClasItem line) => (line.riderCode, line.teamCode);
}
