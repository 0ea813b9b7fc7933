/*
 * Checks contract talks, from the salary a rider asks to the season in which he leaves. Some tests
 * use Negotiation directly, others go through the offer screen, and both end by reading the store.
 * The constructor gives Own and Stranger the same terms, which is what makes the expected sums
 * fixed. A signing either moves the rider at once or is kept as a future contract, when he renews,
 * starts next season, is away or finds the squad full. LastSeasonInTheSquad plays the seasons
 * through to prove what the screen promised.
 */
using Musette.Game.Club;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Club;

public sealed class NegotiationTests : RiderTest
{
    static readonly int[] Objectives = [1, 3, 6];

    // Each is a sprinter who asks 320,000, in his last season.
    public NegotiationTests()
    {
        // xUnit builds a new instance for each test case, so this runs before every one. The
        // 320,000 comes from these values, and changing one of them shifts most sums in this
        // class.
        foreach (var rider in new[] { Own, Stranger })
        {
            Change(rider, "Spec = 5, Average = 78, Age = 27");
            Contract(rider, "Seasons = 1, Salary = 500000, Objetivo1 = 0, Objetivo2 = 0, Objetivo3 = 0");
        }
    }

    [Fact]
    public void A_renewal_is_signed_for_next_season_and_counts_on_the_card()
    {
        // The objectives are kept to show that closing and reopening the talks does not draw new
        // ones.
        var objectives = OpenCard(Own).Press("Renew").Read("Objectives");
        Assert.Equal("176.800 Hopes for 472.470 557.600", Game.Read("SalaryRange"));
        Game.Key(Key.Escape).Press("Renew").Press("RoleSprinter").Press("Term/3 seasons");
        // The ends of the range are 0.65 and 2.05 times a base. Here that is the full 320,000,
        // giving 208,000 and 656,000; the range before has the same ratios on 272,000.
        Assert.Equal((objectives, "208.000 Hopes for 416.000 656.000"), (Game.Read("Objectives"), Game.Read("SalaryRange")));

        Game.Press("MakeOffer").Press("Confirm");

        var signed = Store.SignedContract(Db, Own)!;
        // The salary slider was not touched, so 384,000 is what the screen itself proposed, 1.2
        // times 320,000.
        Assert.True(signed is { Role: ContractRole.Sprinter, Seasons: 3, StartSeason: 2, Salary: 384_000, Bonus: 10_000 });
        Assert.All(signed.Objectives, race => Assert.Contains(Store.GetRaceName(Db, race), objectives, StringComparison.Ordinal));
        Assert.Equal(3, signed.Objectives.Distinct().Count(race => race > 0));
        // The card adds the renewal to the season still running: 1 + 3 = 4.
        Assert.Equal(("4 Seasons", false), (Game.Read("Contract/Seasons"), Game.Find("Renew").IsEnabled));

        // This teammate is a sprinter too, but his contract ends this season. The count for next
        // season therefore holds only the renewal just signed, 1 of 4.
        var mate = Hub.squadList.Find(rider => rider.RiderCode != Own)!.RiderCode;
        Contract(mate, "Seasons = 1, Role = 4");
        Assert.Equal("Sprinter New contracts next season: 1 of 4", OpenCard(mate).Press("Renew").Read("RoleSprinter"));
    }

    /// <summary>
    /// An offer is accepted above a total of 1 and lifts satisfaction to 100. A refusal costs more
    /// the worse the offer was: from 80, a total of 0.99636 leaves 70 and 0.89125 leaves 65.
    /// </summary>
    [Theory]
    [InlineData(ContractRole.Domestique, 384_000, 5_000, 1, 1.037, 100)]
    [InlineData(ContractRole.Domestique, 366_000, 5_000, 1, 0.99636, 70)]
    [InlineData(ContractRole.Sprinter, 352_000, 10_000, 2, 1.125, 100)]
    [InlineData(ContractRole.GrandTourLeader, 352_000, 10_000, 2, 0.89125, 65)]
    public void The_rider_weighs_all_the_terms(ContractRole role, int salary, int bonus, int seasons, double total, int after)
    {
        Change(Own, "Satisfaction = 80");
        var talks = new Negotiation(Store, Stored(Own)) { Seasons = seasons };
        talks.ChangeRole(role);
        // Set after the role, so that the row's salary and bonus stand whatever ChangeRole does to
        // the terms.
        talks.Salary = salary;
        talks.Bonus = bonus;

        Assert.Equal(total, talks.OverallSatisfaction, 0.0001);
        Assert.Equal(total > 1, talks.MakeOffer(Objectives) is OfferAnswer.Accepted);
        Assert.Equal(after, Stored(Own).Status.Satisfaction);
    }

    [Fact]
    public void Refusals_wear_patience_down_until_the_talks_end()
    {
        // With so little patience a single refusal of the lowest salary ends at 0, not below it.
        Change(Own, "Satisfaction = 12");
        OpenCard(Own).Press("Renew").Slide("Salary", 0).Press("MakeOffer");

        Assert.EndsWith("Patience 0 No more talks Close", Game.Read("Answer"), StringComparison.Ordinal);
        Assert.False(Game.Press("Confirm").Find("MakeOffer").IsEnabled);
        // New talks built from the stored rider are barred as well, so the end of patience lies in
        // the database and not in the Negotiation object.
        Assert.IsType<OfferAnswer.Barred>(new Negotiation(Store, Stored(Own)).MakeOffer(Objectives));
    }

    [Theory]
    [InlineData(3, true)]
    [InlineData(4, false)]
    public void A_role_is_full_once_more_than_its_limit_hold_it(int holders, bool signs)
    {
        // Each holder has the role twice, in his present contract and in one for next season. With
        // three holders the signing must still succeed, so a rider may count only once towards the
        // limit of 4.
        var some = $"SELECT RiderCode FROM Rider WHERE TeamCode = {Hub.TeamCode} AND RiderCode <> {Own} LIMIT {holders}";
        Run($"UPDATE RiderContract SET Role = iif(RiderCode IN ({some}), 4, 1)");
        Run($"INSERT INTO RiderFutureContract (RiderCode, Role, StartSeason, NewTeam) SELECT *, 4, 2, {Hub.TeamCode} FROM ({some})");

        foreach (var rider in new[] { Stranger, Own })
        {
            var talks = new Negotiation(Store, Stored(rider)) { Salary = 500_000 };
            talks.ChangeCuandoFichar(Timing.NextSeason);
            talks.ChangeRole(ContractRole.Sprinter);
            Assert.Equal(signs ? new OfferAnswer.Accepted(Waits: false) : new OfferAnswer.RoleFull(), talks.MakeOffer(Objectives));
            // A full role costs no patience, unlike a refused salary.
            Assert.Equal(100, Stored(rider).Status.Satisfaction);
            // Takes the signing back, so that the second rider meets the same number of holders as
            // the first.
            Store.DespedirDeReserva(Db, rider);
        }
    }

    /// <summary>
    /// A day's pay is the salary over 72 days, cut to a whole number, and the rest of this season
    /// counts double. On day 10 with 720,000 that is 62 × 10,000 × 2 = 1,240,000, plus two further
    /// seasons of 1,440,000. In a contract's last season the clause for a move next season ends on
    /// day 30, and the one for a move now on day 31.
    /// </summary>
    [Fact]
    public void The_clause_depends_on_contract_day_and_start()
    {
        (int Seasons, int Salary, int Day, int Now, int Next)[] cases =
        [
            (3, 720_000, 10, 2_680_000, 1_440_000), (1, 500_000, 29, 597_184, 500_000), (1, 500_000, 30, 583_296, 0),
            (1, 500_000, 31, 0, 0), (0, 500_000, 5, 0, 0),
        ];
        foreach (var (seasons, salary, day, now, next) in cases)
        {
            GoToDay(day);
            Contract(Stranger, $"Seasons = {seasons}, Salary = {salary}");
            // Built after the day and the contract are set, since the talks work from the rider
            // passed in.
            var talks = new Negotiation(Store, Stored(Stranger));
            Assert.Equal((now, next), (talks.clausula(Timing.ThisSeason), talks.clausula(Timing.NextSeason)));
        }
        // Three seasons would normally mean a clause, but in team 1000 the rider has none.
        Contract(Stranger, "Seasons = 3");
        Change(Stranger, "TeamCode = 1000");
        Assert.Equal(0, new Negotiation(Store, Stored(Stranger)).clausula(Timing.ThisSeason));
    }

    [Fact]
    public void A_rider_of_the_first_division_asks_a_fifth_more()
    {
        // The first check also proves that Stranger does not already play in the first division;
        // otherwise the second would show no rise.
        Assert.Equal(320_000, new Negotiation(Store, Stored(Stranger)).Salary);
        Change(Stranger, $"TeamCode = {Store.GetTeamData(Db).First(club => club.Category == 1).Code}");
        Assert.Equal(384_000, new Negotiation(Store, Stored(Stranger)).Salary);
    }

    [Fact]
    public void Age_a_running_contract_and_full_squads_stand_in_the_way()
    {
        // Reads the rider again on each call, so every change to the database counts. Null means
        // that nothing stands in the way.
        string? Obstacle(int rider, Timing start) => new Negotiation(Store, Stored(rider)).ObstacleTo(start);
        Contract(Own, "Seasons = 2");
        Assert.Equal("txtBarNotDue", Obstacle(Own, Timing.NextSeason));

        // At 37 he may still sign for this season but not for the next; at 36 age is no obstacle
        // to either.
        Change(Stranger, "Age = 37");
        Assert.Equal((null, "txtBarRetires"), (Obstacle(Stranger, Timing.ThisSeason), Obstacle(Stranger, Timing.NextSeason)));

        Change(Stranger, "Age = 36");
        FillSquad();
        Assert.Equal(("txtBarSquadFull", null), (Obstacle(Stranger, Timing.ThisSeason), Obstacle(Stranger, Timing.NextSeason)));

        // With two seasons left for everyone and nobody old enough to retire, no place falls free,
        // so next season's squad is full as well. Both starts are then barred and the card offers
        // no talks.
        Run("UPDATE RiderContract SET Seasons = 2; UPDATE Rider SET Age = 30");
        Assert.Equal("txtBarNextSquadFull", Obstacle(Stranger, Timing.NextSeason));
        Assert.False(OpenCard(Stranger).Find("Offer").IsEnabled);
    }

    [Fact]
    public void A_full_squad_signs_for_the_reserve_list_once_next_season_has_been_chosen()
    {
        FillSquad();
        Hold(Cause.Cash, 5_000_000);
        Assert.False(OpenCard(Stranger).Press("Offer").Find("StartThisSeason").IsEnabled);

        // Choosing next season first turns the other button into the reserve list. Pressing it
        // before that is impossible, as the check above shows.
        Game.Press("StartNextSeason").Press("StartThisSeason").Picture("offer-full-squad");
        Assert.EndsWith("Reserve list", Game.Read("StartThisSeason"), StringComparison.Ordinal);
        Game.Press("RoleFree").Press("Term/2 seasons").Slide("Salary", int.MaxValue).Press("MakeOffer");

        // Signed but not moved: he stays with his club, and the contract waits as a future one for
        // season 1.
        Assert.NotEqual(Hub.TeamCode, Stored(Stranger).TeamCode);
        Assert.Equal(Stranger, Assert.Single(Store.ObtenerfichajesFuturos(Db, NextSeason: false, season: 1, Hub.TeamCode)).RiderCode);
        Assert.Contains(Store.ObtenerMensajes(Db), message => message.Description == "txtCiclistasEnReserva");
        Assert.EndsWith(" 2 656.000", Game.Press("Confirm").Press("IndexNextSeason").Read($"Rider{Stranger}"), StringComparison.Ordinal);
    }

    // With a full squad or while he is away the rider waits, and his contract counts from the season in which he joins.
    [Theory]
    [InlineData(72, 27, false, 0, 1, 1, "Last day")]
    [InlineData(70, 27, false, 0, 1, 1, "Days left: 2")]
    [InlineData(70, 27, false, 2, 1, 1, "Days left: 2")]
    [InlineData(70, 27, false, 3, 1, 2, null)]
    [InlineData(72, 27, false, 0, 2, 2, null)]
    [InlineData(62, 27, false, 0, 1, 1, null)]
    [InlineData(72, 27, true, 0, 1, 2, null)]
    [InlineData(40, 27, true, 0, 2, 3, null)]
    [InlineData(40, 36, false, 0, 3, 2, null)]
    [InlineData(72, 37, false, 1, 1, 0, "Retires after this season")]
    public void An_offer_names_the_season_after_which_the_rider_leaves(
        int day, int age, bool isFull, int daysAway, int seasons, int last, string? warning)
    {
        // Only Own and Stranger have contracts that end now. When the squad is full, Own's leaving
        // is what frees the place for Stranger next season.
        Run("UPDATE RiderContract SET Seasons = 3; UPDATE Rider SET Age = 26");
        Contract(Own, "Seasons = 1");
        Contract(Stranger, "Seasons = 1");
        if (isFull)
            FillSquad();
        Change(Stranger, $"Age = {age}, Status = {Math.Sign(daysAway)}, StatusDays = {daysAway}");
        Run($"UPDATE catalogue.GameData SET Day = {day}, Status = {(int)DayState.PassDay}");
        // The hub is already open and still has the old day, so it has to read the clock again.
        Hub.ReadClock();
        Hold(Cause.Cash, 500_000_000);
        OpenCard(Stranger).Press("Offer");
        if (isFull)
            Game.Press("StartNextSeason");
        Game.Press("StartThisSeason").Press("RoleFree").Press($"Term/{(seasons == 1 ? "1 season" : $"{seasons} seasons")}");
        Game.Slide("Salary", int.MaxValue).Picture($"offer-{day}-{age}-{daysAway}{(isFull ? "-full" : "")}");

        var said = Game.Read("Sum");
        Assert.Equal(last > 0, said.Contains($"Ends after Season {last}", StringComparison.Ordinal));
        // At most one of the three warnings may appear, and none when the row has null. The check
        // after the loop compares the full text, including the number of days.
        foreach (var words in new[] { "Last day", "Days left", "Retires" })
            Assert.Equal(warning?.StartsWith(words, StringComparison.Ordinal) ?? false, said.Contains(words, StringComparison.Ordinal));
        Assert.Contains(warning ?? "", said, StringComparison.Ordinal);

        Game.Press("MakeOffer");
        Assert.Equal(last, LastSeasonInTheSquad());
    }

    [Fact]
    public void A_transfer_needs_a_start_and_the_cash_for_its_clause_which_is_paid_once()
    {
        // On day 1 there are 71 days left, at 500,000 / 72 = 6,944 a day, counted double: 986,048
        // in all. One less in cash must fail and the exact sum must leave 0.
        const int Clause = 71 * 6944 * 2;
        Hold(Cause.Cash, Clause - 1);
        Game.Press("IndexMarket");
        OpenCard(Stranger).Press("Offer").Press("RoleFree").Press("MakeOffer");
        Assert.True(Game.Shows("Choose when the contract starts"));
        Assert.True(Game.Press("StartThisSeason").Press("MakeOffer").Shows("Not enough money"));

        Hold(Cause.Cash, Clause);
        Game.Press("Confirm").Press("MakeOffer").Press("Confirm");

        Assert.Equal((Hub.TeamCode, 0, Window.Market), (Stored(Stranger).TeamCode, Store.Cash(Db), Hub.currentWindow));
        // Cause counts from 1 and the list from 0. The season's total equals one clause, although
        // MakeOffer was pressed three times.
        Assert.Equal(-Clause, Store.ObtenerFinanzas(Db)[(int)Cause.TransferClauses - 1].Temporada);
        Assert.False(Game.Has($"Rider{Stranger}"));
    }

    [Fact]
    public void A_signing_that_is_not_stored_costs_nothing()
    {
        // The trigger makes the insert of the contract fail. Cash and satisfaction must then stand
        // as before, so the signing may not leave a part of itself behind.
        Run("CREATE TRIGGER Fails BEFORE INSERT ON RiderFutureContract BEGIN SELECT RAISE(ABORT, 'no'); END");
        Change(Stranger, "Satisfaction = 50");
        var cash = Store.Cash(Db);
        var talks = new Negotiation(Store, Stored(Stranger)) { Salary = 600_000 };
        talks.ChangeCuandoFichar(Timing.NextSeason);

        Assert.ThrowsAny<Exception>(() => talks.MakeOffer(Objectives));
        Assert.Equal((cash, 50), (Store.Cash(Db), Stored(Stranger).Status.Satisfaction));
    }

    /// <summary>Lets the nights pass from here to the end of the season, then the ends of the next three.</summary>
    int LastSeasonInTheSquad()
    {
        // Stays 0 if the rider is never in the squad on a season's last day.
        var (days, last) = (new PasoDia(Store, Hub.UserData), 0);
        for (var season = 1; season <= 4; season++)
        {
            for (days.CargarActual(); days.Day < PasoDia.LastDay;)
                days.siguienteEstado();
            // Checked on the last day, before the season turns, because contracts end in the turn
            // itself.
            if (Stored(Stranger).TeamCode == Hub.TeamCode)
                last = season;
            // The last day has several states. Stepping until the day changes carries the career
            // into the next season.
            while (days.Day == PasoDia.LastDay)
                days.siguienteEstado();
            // Jumps to the end of the new season, so only the first is played day by day.
            // CargarActual picks up the new day at the start of the next round.
            Run($"UPDATE catalogue.GameData SET Day = {PasoDia.LastDay}, Status = {(int)DayState.PassDay}");
        }
        return last;
    }

    void FillSquad()
    {
        // Moves just as many free riders as are missing, counted from the hub's squad list, which
        // must still match the database when this is called. A squad that is already full gets
        // none.
        foreach (var free in Store.GetRiderData(Db, TeamCodes.FreePool, free: false).Take(SquadLimit - Hub.squadList.Count))
            Change(free.RiderCode, $"TeamCode = {Hub.TeamCode}");
    }
}
