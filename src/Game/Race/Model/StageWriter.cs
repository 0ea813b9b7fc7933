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
        AwardJerseys(result.Select(one => new Score(Who(one), one.MountainPoints, one.Points, one.Seconds)));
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
        AwardJerseys(general.Select(line => new Score(Who(line), line.mountainPoints, line.points, line.pointMeter)));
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

    // The points are ranked from the order that the mountain left, so the better climber wins what is still a tie.
    void AwardJerseys(IEnumerable<Score> order)
    {
        void Award(int award, Func<Score, int> won)
        {
            order = order.OrderByDescending(won).ThenBy(score => score.TieBreak);
            if (order.FirstOrDefault() is { Who: var (rider, team) })
                store.UCIPoints(db, rider, team, ranking.Jersey, award);
        }

        if (race.Mountain == 1)
            Award(ForMountainWin, score => score.Mountain);
        if (race.Points == 1)
            Award(ForPointsWin, score => score.Points);
    }

    static (int, int) Who(StageFinisher finisher) => (finisher.RiderCode, finisher.TeamCode);

    static (int, int) Who(ClasItem line) => (line.riderCode, line.teamCode);

    sealed record Score((int Rider, int Team) Who, int Mountain, int Points, int TieBreak);
}
