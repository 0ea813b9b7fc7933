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
        StageBatch.Add(new((race, win) switch
        {
            (true, true) => """
                UPDATE Rider SET Races = Races + 1, RaceWins = RaceWins + 1 WHERE RiderCode = @RiderCode;
                UPDATE Team SET RaceWins = RaceWins + 1 WHERE TeamCode = @TeamCode
                """,
            (false, true) => """
                UPDATE Rider SET Stages = Stages + 1, StageWins = StageWins + 1 WHERE RiderCode = @RiderCode;
                UPDATE Team SET StageWins = StageWins + 1 WHERE TeamCode = @TeamCode
                """,
            (true, false) => "UPDATE Rider SET Races = Races + 1 WHERE RiderCode = @RiderCode",
            (false, false) => "UPDATE Rider SET Stages = Stages + 1 WHERE RiderCode = @RiderCode",
        }, new { RiderCode, TeamCode }));
        QueueMorale(RiderCode, ResultMorale.For(race ? NumeroEtapas(db, raceCode) : 1, win, posicion));
        posicion++;
        if (Player)
            Premios(db, race, win, raceCode);
    }

    /// <summary>Counts the win of the young riders' classification.</summary>
    public void UCIYoung(string db, int RiderCode, int TeamCode)
    {
        StageBatch.Add(new("""
            UPDATE Rider SET YoungWins = YoungWins + 1 WHERE RiderCode = @RiderCode;
            UPDATE Team SET YoungWins = YoungWins + 1 WHERE TeamCode = @TeamCode
            """, new { RiderCode, TeamCode }));
        QueueMorale(RiderCode, ResultMorale.BestYoungRider);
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
}
