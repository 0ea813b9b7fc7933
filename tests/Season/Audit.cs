/*
 * Checks the database of a running career and fails with the season, the rule and the value that
 * broke it. The constructor takes the opening cash and the computer clubs' ratings and ages, the
 * yardstick for later seasons. EveryDay and EveryNight watch the running season. LastEvening
 * checks it as a whole and keeps cash, stage wins and the riders' clubs, which NewSeason compares
 * with the new ledger and the archive. So LastEvening must run before the season turns, and
 * NewSeason once after it, as it also moves the season number on.
 */
namespace Musette.Tests.Season;

/// <summary>What must always hold in a career, whoever runs it. Made on its first day.</summary>
public sealed class Audit
{
    const string InComputerClubs = "FROM Rider JOIN Team USING (TeamCode) WHERE Player = 0";

    readonly SQLiteControl store;
    readonly (double Mean, double Spread) firstRatings, firstAges;
    int season = 1, openingCash, closingCash;
    double stageWins;

    /// <summary>By rider, the club for which he rode his latest stage.</summary>
    Dictionary<int, string> riddenFor = [];

    public Audit(SQLiteControl store)
    {
        this.store = store;
        (firstRatings, firstAges, openingCash) = (League("Average"), League("Age"), store.Cash(store.Db) - Movements);
    }

    /// <summary>The cash that this season began with.</summary>
    public int OpeningCash => openingCash;

    /// <summary>
    /// Cash less this sum is the cash the season opened with, so the constructor gets it right even
    /// if something is already booked.
    /// </summary>
    int Movements => (int)Number("SELECT sum(Temporada) FROM Finanzas WHERE Indice < 16");

    public void EveryDay()
    {
        // Both limits are the same, so cash that moves without a ledger row, or a row without
        // cash, fails at once.
        Within("cash less its movements", store.Cash(store.Db) - Movements, openingCash, openingCash);
        // The LEFT JOIN keeps a club without riders, which counts 0 and fails instead of dropping
        // out.
        foreach (var size in Counts(
            "SELECT count(RiderCode) FROM Team LEFT JOIN Rider USING (TeamCode) WHERE Player = 0 GROUP BY TeamCode"))
            Within("a computer club's squad", size, SmallestComputerSquad, SquadLimit);
        // A rating has no top: abilities may pass 100.
        None("riders off their scales", """
            Rider WHERE min(Morale, Condition, Satisfaction, Average) < 0 OR max(Morale, Condition, Satisfaction) > 100
            """);
    }

    /// <summary>The night moves what the top bar gave as the money per day, and its letters carry the new day's date.</summary>
    public void EveryNight(int perDay, Action pass)
    {
        const string Regular = "SELECT sum(Temporada) FROM Finanzas WHERE Indice IN (1, 7, 8, 9, 10)";
        // Both are read before the night passes. The count also serves as the last old
        // MessageCode: with 12 letters, codes from 13 on are taken as new.
        var (moved, letters) = (Number(Regular), Number("SELECT count(*) FROM Mensajes"));
        pass();
        var today = store.Today(store.Db);
        // Ledger and inbox begin anew with the season.
        if (today.Day == 1)
            (moved, letters) = (0, 0);
        Within($"the money moved before day {today.Day}", Number(Regular) - moved, perDay, perDay);
        None($"letters of day {today.Day} with another date",
            $"Mensajes WHERE MessageCode > {letters} AND Date <> '{today.Day}/{today.Season}'");
    }

    /// <summary>After the season's last stage.</summary>
    public void LastEvening()
    {
        EveryDay();
        var races = store.GetRaces(store.Db);
        // Goes first, as it proves that each stage has a full list of finishers; the check of the
        // winners takes the first of that list without looking.
        races.ForEach(EveryStageWasDecidedOnceWithEveryStarter);
        NobodyRodeTwoRacesAtOnce(races);
        StrongRidersWonButNotAlwaysTheSame(races);
        closingCash = store.Cash(store.Db);
        stageWins = Number("SELECT sum(StageWins) FROM Rider");
        var clubs = Names("SELECT TeamCode, Abb FROM Team");
        // Rows come in the order of Code and GroupBy keeps it, so Last is the club in the latest
        // result, even for a rider who changed clubs.
        riddenFor = store.Rows<string>(store.Db, "SELECT Result FROM RaceStageResults ORDER BY Code")
            .SelectMany(ResultText.Parse)
            .GroupBy(finisher => finisher.RiderCode, finisher => clubs[finisher.TeamCode])
            .ToDictionary(rider => rider.Key, rider => rider.Last());
    }

    public void NewSeason()
    {
        // Must precede EveryDay: the ledger has begun anew, so the old opening figure would no
        // longer fit.
        openingCash = closingCash;
        EveryDay();
        Within("clubs in the archive", Number($"SELECT count(*) FROM TeamHistorico WHERE Season = {season}"), 40, 40);
        EveryoneWhoRacedIsInTheArchive();
        Within("the first division", Number("SELECT count(*) FROM Team WHERE Category = 1"), 18, 18);
        Within("the second division", Number("SELECT count(*) FROM Team WHERE Category = 2"), 22, 22);
        None("overdue contracts", "RiderContract WHERE Seasons < 0");
        None("club riders without a contract", "RiderContract JOIN Rider USING (RiderCode) JOIN Team USING (TeamCode) WHERE Seasons = 0");
        None("riders too young or too old", $"Rider JOIN Team USING (TeamCode) WHERE Age < 18 OR Age >= {RetirementAge}");
        HasNotDrifted("Average", firstRatings, by: 6);
        HasNotDrifted("Age", firstAges, by: 3);
        // Comes last, because the archive queries and the messages above still mean the season
        // just ended.
        season++;
    }

    void EveryoneWhoRacedIsInTheArchive()
    {
        var thisSeason = $"FROM RiderHistorico WHERE Season = {season}";
        var archive = Names($"SELECT RiderCode, Team {thisSeason}");
        // A rider missing from the archive yields null and so is listed as well; riders without a
        // result are not looked at.
        Assert.Equal([], riddenFor.Where(ridden => archive.GetValueOrDefault(ridden.Key) != ridden.Value));
        Within("wins in the archive", Number($"SELECT sum(VictoriasEtapa) {thisSeason}"), stageWins, stageWins);
    }

    void EveryStageWasDecidedOnceWithEveryStarter(FullRaceItem race)
    {
        var (starters, results) = (Starters(race).Order().ToList(), store.GetRaceClasification(store.Db, race.RaceCode));
        Within($"the field of {race.Name}", starters.Count, 100, 128);
        // For a race of three stages the sorted numbers must be 1, 2, 3: both a missing stage and
        // a second result for one fail. The next check lets no starter drop out on the way.
        Assert.Equal(Enumerable.Range(1, race.Stages), results.Select(result => result.Stage).Order());
        Assert.All(results, result => Assert.Equal(starters, ResultText.Parse(result.Result).Select(rider => rider.RiderCode).Order()));
    }

    void NobodyRodeTwoRacesAtOnce(List<FullRaceItem> races)
    {
        // A race of three stages from day 10 gives each starter the days 10, 11 and 12. A pair
        // that turns up twice means two races at once.
        var raceDays = from race in races
                       from rider in Starters(race)
                       from day in Enumerable.Range(race.StartDate, race.Stages)
                       select (rider, day);
        Within("a rider's races on one day", raceDays.CountBy(raceDay => raceDay).Max(count => count.Value), 1, 1);
    }

    void StrongRidersWonButNotAlwaysTheSame(List<FullRaceItem> races)
    {
        var wins = (from race in races
                    from result in store.GetRaceClasification(store.Db, race.RaceCode)
                    let winner = store.GetOneRiderData(store.Db, ResultText.Parse(result.Result)[0].RiderCode, free: false)
                    select (Rider: winner, Terrain: race.StageType(result.Stage))).ToList();
        Within("different winners", wins.DistinctBy(win => win.Rider.RiderCode).Count(), 30, wins.Count);
        // Integer division: of 150 wins one rider may hold 37 at most, while the best must have at
        // least 3.
        Within("one rider's wins", wins.CountBy(win => win.Rider.RiderCode).Max(count => count.Value), 3, wins.Count / 4);
        foreach (var terrain in wins.GroupBy(win => win.Terrain, win => win.Rider))
        {
            var ability = AbilityFor(terrain.Key);
            var usual = Number(
                $"SELECT avg({Ability.Column(ability)}) FROM RiderStats JOIN Rider USING (RiderCode) JOIN Team USING (TeamCode)");
            // A rider counts once for each win. If club riders average 62 in the ability, the
            // winners on that terrain must average at least 65.
            Within($"the winners' lead in {Ability.Column(ability)}", terrain.Average(rider => rider.Stats[ability]) - usual, 3, 100);
        }
    }

    static int AbilityFor(int terrain) => terrain switch
    {
        StageTypes.MidMountain => Ability.MidMountain,
        StageTypes.HighMountain => Ability.HighMountain,
        StageTypes.Cobbles => Ability.Cobbles,
        StageTypes.TimeTrial => Ability.TimeTrial,
        _ => Ability.Sprint,
    };

    /// <summary>
    /// Compares with the first day and not with the season before, so small shifts that add up are
    /// caught. From a mean of 27 and a spread of 4, an allowance of 3 admits means from 24 to 30
    /// and spreads from 2 to 10.
    /// </summary>
    void HasNotDrifted(string column, (double Mean, double Spread) first, double by)
    {
        var (mean, spread) = League(column);
        Within($"the mean of {column}", mean, first.Mean - by, first.Mean + by);
        Within($"the spread of {column}", spread, first.Spread / 2, first.Spread * 2.5);
    }

    (double Mean, double Spread) League(string column)
    {
        // The spread is the deviation over the whole group: 2 and 4 give a mean of 3 and a spread
        // of 1. Average throws if there are no riders.
        var values = store.Rows<double>(store.Db, $"SELECT {column} {InComputerClubs}");
        var mean = values.Average();
        return (mean, Math.Sqrt(values.Average(value => (value - mean) * (value - mean))));
    }

    List<int> Starters(FullRaceItem race) => store.ObtenerCorredoresCarrera(store.Db, race.RaceCode, season);

    void None(string what, string rows) => Within(what, Number($"SELECT count(*) FROM {rows}"), 0, 0);

    /// <summary>
    /// Both ends count as inside, so equal limits demand the exact value. NaN fails too.
    /// </summary>
    void Within(string what, double value, double least, double most) =>
        Assert.True(value >= least && value <= most, $"Season {season}, {what}: {value:0.#} is not between {least:0.#} and {most:0.#}");

    double Number(string sql) => store.EjecutarScalar<double>(store.Db, sql);

    List<int> Counts(string sql) => store.Rows<int>(store.Db, sql);

    Dictionary<int, string> Names(string sql) =>
        store.Rows<(int Code, string Name)>(store.Db, sql).ToDictionary(row => row.Code, row => row.Name);
}
