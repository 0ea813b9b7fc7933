/*
 * Checks what the hub's home tells the manager: warnings, running jobs, standings and the
 * automatic orders for staff and merchandise. Most tests start a career in a TestGame and shape
 * its database with SQL, either in the prepare step or later on the running store. They then read
 * the widgets on screen, or ask HomeWarnings.Of for the warnings that follow from the hub's
 * Survey. After a later change the hub is started again, or Settings is opened and closed, before
 * the result is read. The rules for staff, bikes and clashing races need no game: they are asked
 * of a ClubSurvey filled by hand.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Rules;

namespace Musette.Tests.Club;

public class HomeTests
{
    /// <summary>
    /// Narrows an UPDATE to the row with the lowest rowid, so that a single bike maker ends up
    /// chosen.
    /// </summary>
    const string FirstBikeMaker = "rowid = (SELECT min(rowid) FROM SponsorsMaterial)";

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void TheHomeAndTheSettingsAreReadable(string language)
    {
        using var game = new TestGame(language).StartCareer();
        game.Picture("hub-home-first-day").Press("Settings").Picture("hub-settings");
        Assert.Empty(game.CutTexts);
        // The career is already running here, so the hub has to be started again below before the
        // second picture can show these figures.
        MidSeason(game.Store);
        game.Start(SceneId.Hub).Picture("hub-home");
    }

    [Fact]
    public void TheFrameHasRoomInEveryLanguage()
    {
        using var game = new TestGame().StartCareer(prepare: MidSeason);
        List<string> cut = [];
        foreach (var language in Language.All)
        {
            game.App.Texts.ChangeLang(language.Number);
            game.Start(SceneId.Hub);
            var labels = new[] { "HubIndex", "TopBar", "JobsCard", "Checklist" }
                .SelectMany(part => game.Find(part).Descendants().OfType<Label>());
            // Cut labels are gathered over all languages before anything is asserted, so one run
            // names each of them with its language tag.
            cut.AddRange(labels.Where(label => label.IsCut).Select(label => $"{language.Tag} {label.Text}"));
        }
        // Comparing the joined text with an empty one, rather than counting, makes a failure print
        // the labels themselves.
        Assert.Equal("", string.Join(", ", cut));
    }

    [Fact]
    public void TheWarningsLeadANewClubToTheStartLine()
    {
        using var game = new TestGame().StartCareer();
        var (store, hub) = (game.Store, game.Find<ManagerControl>());
        (Window Window, Action Remedy)[] steps =
        [
            (Window.Material, () => Run(store, $"UPDATE SponsorsMaterial SET Seleccionado = 1 WHERE {FirstBikeMaker}")),
            (Window.Transport, () => store.CerrarTratoTransporte(store.Db, 2, 1)),
            (Window.Sponsors, () => SignSponsors(store, 5)),
            (Window.Calendar, () => store.solicitarCarrera(store.Db, store.GetRaces(store.Db).First(race => race.StartDate > 3).RaceCode)),
        ];
        // The order of the steps is what is tested: each window must head the warnings once the
        // remedies before it are done, so a remedy that fails to clear its own warning breaks the
        // next turn.
        foreach (var (window, remedy) in steps)
        {
            Assert.Equal(
                (Urgency.Pressing, window),
                HomeWarnings.Of(hub.Survey).Select(warning => (warning.Urgency, warning.Window)).First());
            Assert.True(game.Has($"Warning{window}"));
            // The remedy is applied with Settings open, and the next turn reads the Survey only
            // after Back has returned to the home.
            game.Press("Settings");
            remedy();
            game.Press("Back");
        }
        // With bikes, transport, sponsors and a race settled, the vacant staff posts come first.
        // Only the window is compared here, not the urgency.
        Assert.Equal(Window.Staff, HomeWarnings.Of(hub.Survey)[0].Window);
    }

    /// <summary>
    /// Full staff is 3, 3, 3 and 1. In the second case a trainer is short but the scout is missing
    /// altogether, so the scout goes first. In the third, one physio of three is a wider gap than
    /// two trainers of three. In the fourth, mechanics and physios both lack one, and the mechanic
    /// is named.
    /// </summary>
    [Theory]
    [InlineData(3, 3, 3, 1, null)]
    [InlineData(2, 3, 3, 0, StaffKind.Scout)]
    [InlineData(2, 3, 1, 1, StaffKind.Physio)]
    [InlineData(3, 2, 2, 1, StaffKind.Mechanic)]
    public void AMissingKindOfStaffGoesBeforeAShortOne(int trainers, int mechanics, int physios, int scouts, int? next)
    {
        // One doctor and one psychologist are in each case, so neither of these kinds can be the
        // missing one.
        List<StaffItem> staff =
        [
            .. Enumerable.Repeat(new EntrenadorItem(), trainers), .. Enumerable.Repeat(new MechanicItem(), mechanics),
            .. Enumerable.Repeat(new PhysioItem(), physios), .. Enumerable.Repeat(new ScoutItem(), scouts),
            new DoctorItem(), new PsychoItem(),
        ];
        Assert.Equal(next, new ClubSurvey { Staff = staff }.ShortStaffKind);
    }

    /// <summary>
    /// Only the middle case offers a bike: the same free mechanic gets none with Seleccionado at 1,
    /// and the same maker gives none while the only mechanic is at a race.
    /// </summary>
    [Theory]
    [InlineData(1, StaffStatus.Free, null)]
    [InlineData(2, StaffStatus.Free, 3)]
    [InlineData(2, StaffStatus.AtRace, null)]
    public void ResearchIsOfferedOnlyWhereItCanStart(int quality, int mechanic, int? bike)
    {
        var deal = new PatrocinadorMaterialItem { Seleccionado = quality, InvestigandoMontana = 2 };
        // The three standard parts stand at 5 and a mountain study is under way; what is left to
        // offer must be the bike with code 3.
        deal.CuadroEstandar = deal.CambiosEstandar = deal.RuedasEstandar = 5;
        Assert.Equal(bike, new ClubSurvey { BikeMaker = deal, Staff = [new MechanicItem { Status = mechanic }] }.BikeToImprove?.Code);
    }

    [Theory]
    [InlineData(4, 13)]
    [InlineData(5, 13)]
    [InlineData(6, 14)]
    [InlineData(8, 14)]
    [InlineData(9, null)]
    public void ARaceThatWillFindTheClubAtAnotherIsWarnedOfUpToItsOwnDay(int day, int? clashing)
    {
        FullRaceItem Race(int code, int category, int start, int end) =>
            new() { RaceCode = code, Category = category, StartDate = start, EndDate = end, Estado = EntryStates.Accepted };
        // One vehicle cannot serve race 12, on days 5 to 8, and another race in those days. Race
        // 13 starts on day 5, so it is named on days 4 and 5; from day 6 the next to clash is race
        // 14, which starts on day 8 and is named up to that day. On day 9 all three are over.
        var club = new ClubSurvey
        {
            Day = day,
            Vehicles = 1,
            Races = [Race(12, RaceCategories.CC, 5, 8), Race(13, RaceCategories.HC, 5, 6), Race(14, RaceCategories.HC, 8, 8)],
        };
        Assert.Equal(clashing, club.ClashingRace?.RaceCode);
    }

    [Fact]
    public void JobsShowHowFarTheyHaveComeAndRidersTheirOwnRank()
    {
        using var game = new TestGame().StartCareer(prepare: MidSeason);
        string[] jobs = ["JobScouting", "JobCamps", "JobMaterial"];
        // MidSeason sets day 34. The scout has 7 of his 10 days left, so 0.3 is done; the camp
        // runs from 31 to 36, so (34 - 31) / (36 - 31) = 0.6; the bike study, with 2 left, shows
        // 0.8. Rounding keeps float noise out of the comparison.
        Assert.Equal([0.3f, 0.6f, 0.8f], jobs.Select(job => MathF.Round(game.Find(job).Find<Bar>()!.Share, 2)));
        // Taking the lowest rider with points shows that a row carries his rank in the whole
        // table, not his place among the rows on the card.
        var last = game.Store.CargarClasificacion(game.Store.Db, RiderStandings, BothDivisions).Last(line => line.Points > 0);
        Assert.Contains(last.Nombre, game.Read($"Place{last.Posicion}"));
        // The hub is started anew after the tab is pressed, so this also proves that the choice of
        // clubs outlives the scene.
        game.Press("HomeRanking/Clubs").Start(SceneId.Hub);
        Assert.Contains(game.Find<ManagerControl>().Survey.Division[0].Nombre, game.Read("Place1"));
        var own = game.Find($"Place{game.Find<ManagerControl>().Survey.OwnStanding!.Posicion}");
        // Being in the list is not enough: the row of the player's own club must lie within the
        // visible card.
        Assert.True(game.Find("HomeStandings").Bounds.Contains(own.Bounds));
    }

    [Theory]
    [InlineData(19, true)]
    [InlineData(20, false)]
    public void FewerThanTwentyRidersAreWarnedOf(int riders, bool isWarned)
    {
        // LIMIT -1 means no limit in SQLite and is there because OFFSET cannot stand alone: the
        // first riders, as many as the case asks for, stay and the others lose their team.
        // Contracts of 2 seasons keep expiring ones from raising the next-season warning in the
        // case of 20.
        using var game = new TestGame().StartCareer(prepare: store => Run(store, $"""
            UPDATE Rider SET TeamCode = 0 WHERE RiderCode IN
                (SELECT RiderCode FROM Rider JOIN Team USING (TeamCode) WHERE Player = 1 LIMIT -1 OFFSET {riders});
            UPDATE RiderContract SET Seasons = 2
            """));
        Assert.Equal((isWarned, isWarned), (game.Has("WarningSquad"), game.Has("WarningNextSeason")));
        var warnings = HomeWarnings.Of(game.Find<ManagerControl>().Survey);
        Assert.Equal(isWarned, warnings.Exists(warning => warning is { Window: Window.NextSeason, Urgency: Urgency.Pressing }));
    }

    [Theory, InlineData(false), InlineData(true)]
    public void TheLastDaysOfASeasonTellWhoLeavesWithIt(bool women)
    {
        using var game = new TestGame().StartCareer(women: women, prepare: store =>
        {
            // Fills each post, 12 in all. Hire gives only trainers, mechanics, physios and scouts
            // to the player, so the SQL below sets Jugador for the doctor and the psychologist
            // itself.
            Hire(store, [.. StaffKind.All.SelectMany(kind => Enumerable.Repeat(kind, StaffKind.Posts(kind)))]);
            // The positions in this list decide each fate: 0 is aged 37, 1 to 5 have one season
            // left, and 1 also holds a future contract with the same team. So 0 and 2 to 5 leave,
            // five riders.
            var squad = store.GetRiderData(store.Db, store.PlayerTeamCode(store.Db), free: false).ConvertAll(rider => rider.RiderCode);
            // One who retires in spite of his contract, one who has renewed, and four whose time is up.
            Run(store, $"""
                UPDATE Trainer SET Seasons = 1; UPDATE Mechanic SET Seasons = 1; UPDATE Physio SET Seasons = 1;
                UPDATE Scout SET Seasons = 1; UPDATE Doctor SET Seasons = 2, Jugador = 1; UPDATE Psycho SET Seasons = 1, Jugador = 1;
                UPDATE Rider SET Age = iif(RiderCode = {squad[0]}, 37, 27) WHERE RiderCode IN ({string.Join(',', squad)});
                UPDATE RiderContract SET Seasons = iif(RiderCode IN ({string.Join(',', squad[1..6])}), 1, 3);
                INSERT INTO RiderFutureContract (RiderCode, Role, Seasons, StartSeason, Salary, NewTeam)
                SELECT RiderCode, 1, 2, 2, 90000, TeamCode FROM Rider WHERE RiderCode = {squad[1]};
                UPDATE catalogue.GameData SET Day = 62, Status = {(int)DayState.PassDay}
                """);
        });
        int Riders() => game.Store.GetRiderData(game.Store.Db, game.Find<ManagerControl>().TeamCode, free: false).Count;
        int Staff() => StaffKind.All.Sum(kind => game.Store.GetStaff(game.Store.Db, kind).Count);
        var warnings = HomeWarnings.Of(game.Find<ManagerControl>().Survey);
        // On day 62 nobody's leaving is announced yet: the staff line reports full posts and the
        // squad has no line. The same club is looked at again on day 72.
        Assert.Equal("The staff is complete", warnings.Single(warning => warning.Window == Window.Staff).Title);
        Assert.DoesNotContain(warnings, warning => warning.Window == Window.Squad);

        Run(game.Store, "UPDATE catalogue.GameData SET Day = 72");
        // Counted before the day is passed, as the change of season takes these people out of the
        // tables that are counted.
        var before = (Riders(), Staff());
        game.Start(SceneId.Hub).Picture("hub-home-last-evening");
        // Of the 12 only the doctor has a second season, which leaves 11.
        Assert.StartsWith("Staff leaving after the season: 11 Last day", game.Read("WarningStaff"), StringComparison.Ordinal);
        Assert.StartsWith("Riders leaving after the season: 5 Last day", game.Read("WarningSquad"), StringComparison.Ordinal);

        game.Press("DayButton");

        Assert.Equal(1, game.Find<ManagerControl>().Day);
        // Those who are really gone must match the numbers announced the evening before.
        Assert.Equal((5, 11), (before.Item1 - Riders(), before.Item2 - Staff()));
    }

    [Fact]
    public void TheRankingListsRidersWhoHaveNoPointsYet()
    {
        using var game = new TestGame().StartCareer().Press("HomeRanking/Riders");
        var lines = game.Store.CargarClasificacion(game.Store.Db, RiderStandings, BothDivisions);
        // Nobody has scored in a new career, so the first and the last line of the whole table
        // must both be there with 0 points.
        Assert.All(new[] { lines[0], lines[^1] }, line => Assert.EndsWith($"{line.TeamName} 0", game.Read($"Place{line.Posicion}")));
    }

    [Fact]
    public void AClubWithoutAScoutIsToldSo()
    {
        using var game = new TestGame().StartCareer();
        Assert.Contains("The club needs a scout", game.Read("JobsCard"));
        Hire(game.Store, StaffKind.Scout);
        Assert.Contains("No scouting mission", game.Start(SceneId.Hub).Read("JobsCard"));
    }

    [Fact]
    public void OnlyReportsThatAreReadyAreMarkedAsSeen()
    {
        // Gives rider 2 the mark 2 and rider 3 the mark 3. The first is still under way and the
        // second is a finished report, which is why CodigoOjeado names rider 3.
        using var game = new TestGame().StartCareer(prepare: store =>
            Run(store, "UPDATE Rider SET Scouted = RiderCode WHERE RiderCode IN (2, 3)"));
        var home = game.Find<HomeControl>();
        Assert.Equal(3, home.CodigoOjeado);

        home.QuitarAvisoScout();

        int Mark(int rider) => game.Store.GetOneRiderData(game.Store.Db, rider, free: false).Scouted;
        // Clearing the notice turns only the finished report into a seen one; a mission under way
        // must keep its mark, or its result would be lost.
        Assert.Equal((0, ScoutingMark.UnderWay, ScoutingMark.Seen), (home.CodigoOjeado, Mark(2), Mark(3)));
    }

    [Fact]
    public void CandidatesAreStockedOnlyWhenAskedAndOnlyOnce()
    {
        using var game = new TestGame().StartCareer(prepare: store =>
            Hire(store, StaffKind.Trainer, StaffKind.Physio, StaffKind.Scout, StaffKind.Scout));
        int[] Candidates() => [.. StaffKind.All.Select(kind => game.Store.GetStaffCandidates(game.Store.Db, kind).Count)];
        // The hub has been opened by now, yet no candidates exist while the setting is off.
        Assert.Equal([0, 0, 0, 0, 0, 0], Candidates());
        game.Press("Settings").Press("AutoStaff").Press("Back").Start(SceneId.Hub);
        // Kinds with nobody hired get 4 candidates, those with one hired get 2, and the scouts, of
        // whom there are two, get none. Starting the hub once more must not add to these.
        Assert.Equal([2, 4, 2, 0, 4, 4], Candidates());
    }

    /// <summary>
    /// With sales of 3, a stock of 40 is low and 45 is enough, so the second case orders helmets
    /// alone. In the third, the sold-out product 6 goes before those merely running low, and the
    /// second equals sign compares: Produciendo becomes 1 for product 7 and 0 for the rest. Without
    /// sales, a stock of 1 will do.
    /// </summary>
    [Theory]
    [InlineData("Stock = 0, Ventas1 = 0", 1, "Sold out Helmet +7", 27_000)]
    [InlineData("Stock = iif(CodigoProducto = 1, 40, 45), Ventas1 = 3", 1, "Running out: Helmet In stock: 40", 2_700)]
    [InlineData("Stock = iif(CodigoProducto = 6, 0, 40), Ventas1 = 3, Produciendo = CodigoProducto = 7", 6, "Sold out Sunglasses", 4_725)]
    [InlineData("Stock = 1, Ventas1 = 0", null, null, 0)]
    public void MerchandiseThatRunsLowIsOrderedOnce(string shelves, int? mostNeeded, string? warning, int cost)
    {
        using var game = new TestGame().StartCareer(prepare: store => Run(store, $"UPDATE Merchandising SET {shelves}"));
        var (hub, before) = (game.Find<ManagerControl>(), game.Store.Cash(game.Store.Db));
        Assert.Equal(mostNeeded, hub.Survey.ShortProduct?.CodigoProducto);
        var line = HomeWarnings.Of(hub.Survey).Find(line => line.Window == Window.Merchandising);
        Assert.Equal(warning, line is null ? null : $"{line.Title} {line.Detail}");
        // Settings is closed twice with the order switched on, so a second order for the same
        // goods would show as double the cost.
        game.Press("Settings").Press("AutoMerch").Press("Back").Press("Settings").Press("Back");
        Assert.Equal((before - cost, null), (hub.Survey.Cash, hub.Survey.ShortProduct));
    }

    static void Run(SQLiteControl store, string sql) => store.EjecutarNonQuery(store.Db, sql);

    static void Hire(SQLiteControl store, params int[] kinds)
    {
        foreach (var kind in kinds)
            new Godness(store).createStaff(kind);
        // Trainers are taken only where Equipo is 0, while all mechanics, physios and scouts in
        // the tables become the player's. Doctors and psychologists are left as createStaff made
        // them.
        Run(store, """
            UPDATE Trainer SET Jugador = 1 WHERE Equipo = 0; UPDATE Mechanic SET Jugador = 1;
            UPDATE Physio SET Jugador = 1; UPDATE Scout SET Jugador = 1
            """);
    }

    static void SignSponsors(SQLiteControl store, int slots)
    {
        // Slots count from 1, and the first offer of each is taken, so there must be at least one
        // per slot. Five slots settle the sponsors; MidSeason fills four and leaves one open.
        for (var slot = 1; slot <= slots; slot++)
            store.CerrarTratoPatrocinador(store.Db, store.GetPatrocinadores(store.Db, slot)[0].CodigoSponsor, 50);
    }

    static void MidSeason(SQLiteControl store)
    {
        // Hiring comes before the SQL below, which sends the scout on his mission and would
        // otherwise find no row to change.
        Hire(store, StaffKind.Trainer, StaffKind.Mechanic, StaffKind.Mechanic, StaffKind.Scout);
        SignSponsors(store, 4);
        store.CerrarTratoTransporte(store.Db, 1, 2);
        // Multiplying and taking the remainder scatters the points without chance, and the 1 added
        // keeps them above zero: rider 1 gets 7919 % 1400 + 1 = 920, rider 2 gets 439. The second
        // update of Races overrides the first where the code leaves 3 when divided by 6: race 9
        // starting on day 40 gets state 2, race 10 on the same day keeps 0.
        Run(store, $"""
            UPDATE catalogue.GameData SET Day = 34, Season = 7;
            UPDATE Finanzas SET Dia = 12400 WHERE Indice = 1;
            UPDATE Rider SET Points = RiderCode * 7919 % 1400 + 1;
            UPDATE Team SET Points = TeamCode * 7919 % 3000 + 1;
            UPDATE Races SET Estado = iif(StartDate <= 34, 4, 0);
            UPDATE Races SET Estado = iif(StartDate <= 34, 5, iif(StartDate < 50, 2, 1)) WHERE RaceCode % 6 = 3;
            UPDATE Scout SET Status = 1, StatusDays = 7;
            UPDATE SponsorsMaterial SET Seleccionado = 2, InvestigandoContra = 3, TiempoRestanteContra = 2 WHERE {FirstBikeMaker};
            INSERT INTO StageEnCurso SELECT CodigoStage, 2, 31, 36, 1, '', 0, Tipo FROM Stage LIMIT 1
            """);
    }
}
