namespace Musette.Game.Store;

// What a result adds to the season's counters. All of it waits in the stage batch; money is paid at once.
public sealed partial class SQLiteControl
{
    /// <summary>What <see cref="UCIPoints"/> are given for: a place, or the win of a side classification, which is counted too.</summary>
    public const int ForPlace = 1, ForMountainWin = 2, ForPointsWin = 3;

    /// <summary>The place of the next rider given to <see cref="UCIStats"/>.</summary>
    int posicion = 1;

    public void UCIPoints(string db, int RiderCode, int TeamCode, int points, int type)
    {
        if (type is not (ForPlace or ForMountainWin or ForPointsWin))
            return;
        const string Gains = "Points = Points + @points, MountainWins = MountainWins + @mountain, PointWins = PointWins + @sprints";
        StageBatch.Add(new(
            $"UPDATE Rider SET {Gains} WHERE RiderCode = @RiderCode; UPDATE Team SET {Gains} WHERE TeamCode = @TeamCode",
            new { RiderCode, TeamCode, points, mountain = type == ForMountainWin, sprints = type == ForPointsWin }));
    }

    /// <summary>
    /// Counts a stage or, with <paramref name="race"/>, a whole race for one rider.
    /// Call it for every rider of a classification in order, the winner first: the order tells their places.
    /// </summary>
    public void UCIStats(string db, int RiderCode, int TeamCode, bool race, bool win, int raceCode, bool Player)
    {
        if (win)
            posicion = 1;
        var (ridden, won) = race ? ("Races = Races + 1", "RaceWins = RaceWins + 1") : ("Stages = Stages + 1", "StageWins = StageWins + 1");
        var morale = ResultMorale.For(race ? NumeroEtapas(db, raceCode) : 1, win, posicion);
        QueueForRider(RiderCode, win ? $"{ridden}, {won}" : ridden, morale);
        if (win)
            QueueForClub(TeamCode, won);
        posicion++;
        if (Player)
            Premios(db, race, win, raceCode);
    }

    /// <summary>Counts the win of the young riders' classification.</summary>
    public void UCIYoung(string db, int RiderCode, int TeamCode)
    {
        const string Won = "YoungWins = YoungWins + 1";
        QueueForRider(RiderCode, Won, ResultMorale.BestYoungRider);
        QueueForClub(TeamCode, Won);
    }

    /// <summary>Counts a stage for every club still in the race and, with <paramref name="race"/>, the race that it ends.</summary>
    public void UCITeam(string db, bool race, int RaceCode)
    {
        StageBatch.Add(new("""
            UPDATE Team SET Stages = Stages + 1, Races = Races + @race
            WHERE TeamCode IN (SELECT TeamCode FROM RaceRegister WHERE RaceCode = @RaceCode AND Exterminated = 0)
            """, new { race, RaceCode }));
        if (race && AmIRegistered(db, RaceCode))
            PayPrizeMoney(db, GetRace(db, RaceCode));
    }

    // One statement for counters and morale, so that a whole classification repeats the same text.
    void QueueForRider(int rider, string counters, string morale) => StageBatch.Add(new($"""
        UPDATE Rider SET {counters} WHERE RiderCode = @rider;
        INSERT INTO PendingMorale (RiderCode, Change)
        SELECT RiderCode, @morale ->> Role FROM RiderContract WHERE RiderCode = @rider AND Role BETWEEN 0 AND 6
        """, new { rider, morale }));

    void QueueForClub(int club, string counters) => StageBatch.Add(new($"UPDATE Team SET {counters} WHERE TeamCode = @club", new { club }));

    // Riders feel a result the next morning. Until then it waits in the world, stored with its stage, so that quitting loses nothing.
    // Morale multiplies every ability: past its bounds a winner would be unbeatable for life, and a loser would ride backwards.
    void ApplyPendingMorale(string db) => EjecutarNonQuery(db, """
        UPDATE Rider SET Morale = max(0, min(100, Morale + pending.Change))
        FROM (SELECT RiderCode, sum(Change) AS Change FROM PendingMorale GROUP BY RiderCode) AS pending
        WHERE pending.RiderCode = Rider.RiderCode;
        DELETE FROM PendingMorale;
        """);
}
