/*
 * Covers the ways a rider changes club: signing now or for next season, waiting in reserve,
 * dismissal, the season change and the filling of short clubs, together with the market and the
 * shortlist. Fichar either moves the rider at once or leaves a pending contract, which
 * IncorporarFichajes carries out later when he is free and there is room. The player's squad holds
 * at most 30, and the tests build squads of 29 or 30 around that limit. SQL updates stand in for
 * events such as a retirement.
 */
namespace Musette.Tests.Store;

public class TransferTests : RiderWorld
{
    /// <summary>
    /// Equals the season RiderWorld writes into the game data. An offer starting in it is for now,
    /// one starting in Season + 1 is for later.
    /// </summary>
    const int Season = 3;

    /// <summary>
    /// Asks the store again at each use, so it shows the pending signings as they stand after the
    /// latest call.
    /// </summary>
    int[] Reserve => Codes(Store.ObtenerfichajesFuturos(Db, NextSeason: false, Season, Own));

    [Fact]
    public void ASigningForNowJoinsAtOnceAndAloneLeavesTheShortlist()
    {
        // With 29 riders there is exactly one place left, so the signing goes through without a
        // wait or a message.
        AddRiders(Own, 29);
        var (signed, watched) = (AddRider(Rival), AddRider(Rival));
        Store.AnadirACartera(Db, signed);
        Store.AnadirACartera(Db, watched);
        World.Run("UPDATE Rider SET Morale = 40");

        Store.Fichar(Db, Offer(Own, Season), signed, Season);

        Assert.True(Rider(signed) is { TeamCode: Own, Status.Morale: 100 });
        // Joining replaces the club code in Status by InForce; the rest of the offer is kept as it
        // was.
        Assert.Equal(Offer(Own, Season) with { Status = ContractStatus.InForce }, Rider(signed).Contract);
        Assert.False(Store.tieneContratoFuturo(Db, signed));
        Assert.Equal([watched], Codes(Store.ObtenerCiclistasCartera(Db)));
        Assert.Empty(Store.ObtenerMensajes(Db));
    }

    [Fact]
    public void TodaysFigureFollowsTheSquadsWages()
    {
        var (signed, later, junior) = (AddRider(Rival), AddRider(Rival), AddJunior(18));
        int[] Today() => [Ledger(Cause.RiderWages).Dia, Ledger(Cause.JuniorWages).Dia, Store.Cash(Db)];
        Store.FicharJuvenil(Db, junior, Own);

        Store.Fichar(Db, Offer(Own, Season), signed, Season);
        Store.Fichar(Db, Offer(Own, Season + 1), later, Season);
        // The signing for next season costs nothing yet. Riders' wages are divided by 73 and
        // juniors' by 72, giving -1232 and -486, and cash stays at 0 because the day is not yet
        // booked.
        Assert.Equal([-90_000 / 73, -35_000 / 72, 0], Today());

        Store.AscenderJuvenil(Db, junior, Game: 1);
        Store.Despedir(Db, signed);
        // Promotion moves the junior's cost to the riders at his new 70,000, while the dismissal
        // removes the 90,000.
        Assert.Equal([-70_000 / 73, 0, 0], Today());
    }

    [Fact]
    public void AFullSquadHoldsUpOnlyThePlayersNewcomers()
    {
        var squad = AddRiders(Own, 30);
        var (newcomer, mover) = (AddRider(Rival, surname: "New"), AddRider(Rival));

        Store.Fichar(Db, Offer(Own, Season), newcomer, Season);
        // Read before the other signings, so the message can belong to the newcomer alone.
        var message = Assert.Single(Store.ObtenerMensajes(Db));
        Store.Fichar(Db, Offer(Other, Season), mover, Season);
        // This rider is already in the squad and takes no extra place, so his new contract applies
        // at once despite the 30.
        Store.Fichar(Db, Offer(Own, Season), squad[0], Season);

        Assert.Equal(("txtCiclistasEnReserva", ": T. New", "20/3"), (message.Description, message.Valor1, message.Date));
        Assert.Equal([newcomer], Reserve);
        Assert.Equal((Rival, Other, 90_000), (Rider(newcomer).TeamCode, Rider(mover).TeamCode, Rider(squad[0]).Contract.Salary));

        Store.Despedir(Db, squad[1]);
        Assert.Equal("Tom New,", Store.IncorporarFichajes(Db, Season));
        Assert.Equal(Own, Store.GetRiderTeam(Db, newcomer));
    }

    [Fact]
    public void OnlyAsManyJoinAsFit()
    {
        var squad = AddRiders(Own, 30);
        int[] waiting = [AddRider(Rival, surname: "First"), AddRider(Rival), AddRider(Rival)];
        // All three wait because the squad is full. One place is then freed, and the first to sign
        // gets it while the other two keep their order.
        Array.ForEach(waiting, rider => Store.Fichar(Db, Offer(Own, Season), rider, Season));
        Store.Despedir(Db, squad[0]);

        Assert.Equal("Tom First,", Store.IncorporarFichajes(Db, Season));
        Assert.Equal(waiting[1..], Reserve);
    }

    [Fact]
    public void ARetiredRiderCannotBeSigned() =>
        Assert.Throws<InvalidOperationException>(() => Store.Fichar(Db, Offer(Own, Season), AddRider(TeamCodes.Retired), Season));

    [Fact]
    public void ABusyRiderMovesOnceFreeAndARetiredOneNever()
    {
        var (racing, old) = (AddRider(Rival), AddRider(Rival));
        Store.BlockRider(Db, racing, 12, 3, RiderStatus.AtRace);
        Store.Fichar(Db, Offer(Own, Season), racing, Season);
        Store.Fichar(Db, Offer(Own, Season + 1), old, Season);
        // He waits although there is room, because he is at a race. The other signing is for next
        // season and does not appear here.
        Assert.Equal([racing], Reserve);

        Store.UnBlockRider(Db, racing);
        World.Run("UPDATE Rider SET TeamCode = 2000 WHERE RiderCode = @old", new { old });
        // A signing due in an earlier season is still carried out. The retired rider's pending
        // contract is dropped rather than left behind.
        Store.IncorporarFichajes(Db, Season + 1);

        Assert.Equal([racing], Codes(Store.GetRiderData(Db, Own, free: false)));
        Assert.False(Store.tieneContratoFuturo(Db, old));
    }

    [Fact]
    public void NextSeasonsSquadCountsEachRiderOnceAndNobodySignsTwice()
    {
        var (staying, ending, old, renewed) = (AddRider(Own), AddRider(Own), AddRider(Own, age: 37), AddRider(Own));
        var clubless = AddRider(TeamCodes.FreePool);
        // Runs before the signings below so that it touches present contracts only. The rider left
        // with one season will be gone next year.
        World.Run("UPDATE RiderContract SET Seasons = 2 WHERE RiderCode <> @ending", new { ending });
        Store.Fichar(Db, Offer(Own, Season + 1), renewed, Season);
        Store.Fichar(Db, Offer(Own, Season + 1), clubless, Season);

        // The rider already has a contract for next season, and a second one is refused with an
        // exception.
        Assert.ThrowsAny<Exception>(() => Store.Fichar(Db, Offer(Rival, Season + 1), clubless, Season));

        var squad = Store.GetNextSeasonRiderData(Db, Own);
        // The renewed rider has both a running and a future contract but appears once. The
        // 37-year-old is left out in spite of his two seasons, though he stays in the club for
        // now.
        Assert.Equal([staying, renewed, clubless], Codes(squad).Order());
        Assert.Equal(Offer(Own, Season + 1) with { Status = 0 }, squad[^1].Contract);
        Assert.Equal(["OWN", ""], Store.ObtenerfichajesFuturos(Db, NextSeason: true, Season, Own).Select(rider => rider.Equipo));
        Assert.Equal(Own, Rider(old).TeamCode);
    }

    [Fact]
    public void TheWeakestFreeRidersBeyondTheLimitWaitInReserve()
    {
        var squad = AddRiders(Own, 29);
        // The squad is two over the limit. The rider rated 30 is the weakest but is racing, so 45
        // and 40 go instead.
        var (racing, weak, weaker) = (AddRider(Own, 30), AddRider(Own, 45), AddRider(Own, 40));
        Store.BlockRider(Db, racing, 12, 3, RiderStatus.AtRace);

        Store.colocarEnReserva(Db);
        // The repeated call must find the squad at 30 and change nothing.
        Store.colocarEnReserva(Db);
        Assert.Equal([weak, weaker], Reserve);
        Assert.Equal([weak, weaker], Codes(Store.GetRiderData(Db, TeamCodes.Released, free: false)));

        Store.DespedirDeReserva(Db, weaker);
        Store.Despedir(Db, squad[0]);
        Store.IncorporarFichajes(Db, Season);
        // He returns on the contract he had, at 50,000; the one dismissed from the reserve stays
        // released when a place opens.
        Assert.True(Rider(weak) is { TeamCode: Own, Contract: { Salary: 50_000, Status: ContractStatus.InForce } });
        Assert.Equal(TeamCodes.Released, Rider(weaker).TeamCode);
    }

    [Fact]
    public void ARiderInReserveFillsAShortClubUntilThePlayerHasRoom()
    {
        var (squad, waiting) = (AddRiders(Own, 30), AddRider(TeamCodes.FreePool));
        Store.Fichar(Db, Offer(Own, Season), waiting, Season);

        // Playing for the rival in the meantime does not cancel the pending contract, so the
        // player's club gets him as soon as a place is free.
        Store.ReequilibrarEquipos(Db);
        Assert.Equal(Rival, Rider(waiting).TeamCode);

        Store.Despedir(Db, squad[0]);
        Store.IncorporarFichajes(Db, Season);
        Assert.Equal(Own, Rider(waiting).TeamCode);
    }

    [Fact]
    public void AtTheSeasonChangeEndedContractsAndGrownJuniorsLeave()
    {
        int[] riders = [AddRider(Own, surname: "Ends"), AddRider(Own), AddRider(Rival), AddRider(TeamCodes.Retired)];
        SetSeasons(riders[1], 2);
        AddJunior(22);
        var younger = AddJunior(21);
        World.Run("INSERT INTO Trainer (Edad, Seasons, Jugador) VALUES (50, 2, 1); INSERT INTO Doctor (Seasons, Jugador) VALUES (1, 1)");

        // Ages and seasons have to be moved on before the departures, which judge by the new
        // values: the junior now 23 leaves and the one now 22 stays.
        Store.ActualizarEdades(Db);
        Store.RestarTemporadasContratos(Db);

        // The first text names the player's riders and the second the juniors. The rival's rider
        // also loses his club but is not reported.
        Assert.Equal(["Tom Ends,", "Tom Young,"], Store.DespedirFinContrato(Db));
        Assert.Equal([0, Own, 0, TeamCodes.Retired], riders.Select(rider => Rider(rider).TeamCode));
        Assert.Equal([younger], World.Rows<int>("SELECT RiderCode FROM JuvenilStats"));
        Assert.True(Assert.Single(Store.GetEntrenadores(Db)) is { Age: 51, Seasons: 1 });
        Assert.Empty(Store.GetDoctors(Db));
    }

    [Fact]
    public void ShortClubsTakeTheWeakestFreeRidersAndReportWhatStaysOpen()
    {
        AddRiders(Other, 18);
        var retired = AddRider(TeamCodes.Retired);
        int[] pool = [AddRider(TeamCodes.FreePool, 50), AddRider(TeamCodes.Released, 50), AddRider(TeamCodes.FreePool, 40)];
        // One contract has run out and one has two seasons left. Joining a club raises the 0 to 1
        // and leaves the 2 alone.
        SetSeasons(pool[1], 0);
        SetSeasons(pool[2], 2);

        var open = Store.ReequilibrarEquipos(Db);

        Assert.Equal([1, 2], pool[1..].Select(rider => Rider(rider).Contract.Seasons));
        Assert.Equal([Rival, Other, Other], pool.Select(rider => Rider(rider).TeamCode));
        // Clubs are filled to 20: Other gets the two it lacks, the rival one, and its 19 open
        // places are returned as 19 entries. The player's empty club is neither filled nor listed,
        // and the retired rider is not drawn upon.
        Assert.Equal(Enumerable.Repeat(Rival, 19), open);
        Assert.Equal([retired], Codes(Store.GetRiderData(Db, TeamCodes.Retired, free: false)));
        Assert.Equal(open, Store.ReequilibrarEquipos(Db));
    }

    /// <summary>
    /// Day 50 is the turning point: from then on a rival's rider in his last season counts as not
    /// renewed instead of under contract. Results run from the highest rating down, and both rating
    /// limits are inclusive.
    /// </summary>
    [Theory]
    [InlineData(ContractFilter.Any, 1, "Pool Long Last Released")]
    [InlineData(ContractFilter.WithoutClub, 1, "Pool Released")]
    [InlineData(ContractFilter.UnderContract, 49, "Long Last")]
    [InlineData(ContractFilter.UnderContract, 50, "Long")]
    [InlineData(ContractFilter.NotRenewed, 49, "")]
    [InlineData(ContractFilter.NotRenewed, 50, "Last")]
    public void TheMarketFindsRidersByTheirContract(int filter, int day, string found)
    {
        AddRider(TeamCodes.Released, 50, surname: "Released");
        AddRider(Rival, 55, surname: "Last");
        SetSeasons(AddRider(Rival, 60, surname: "Long"), 2);
        AddRider(TeamCodes.FreePool, 70, surname: "Pool");
        Store.Fichar(Db, Offer(Other, Season + 1), AddRider(Rival), Season);
        // Each of these fails on one point alone: own club, retired, rating 71, age 26 or another
        // speciality. The rider signed above is excluded by his contract for next season.
        _ = (AddRider(Own), AddRider(TeamCodes.Retired), AddRider(Rival, 71), AddRider(Rival, age: 26), AddRider(Rival, spec: 1));
        var wanted = new RiderToFind { MediaMin = 50, MediaMax = 70, EdadMin = 25, EdadMax = 25, Especialidad = 4, Estado = filter };

        Assert.Equal(found, string.Join(' ', Store.ObtenerCiclistasBusqueda(Db, wanted, Own, day).Select(rider => rider.surname)));
    }

    [Fact]
    public void TheShortlistFollowsItsRidersUntilTheyRetire()
    {
        var (mover, old) = (AddRider(TeamCodes.FreePool, 61.5f), AddRider(Rival));
        // The mover is added twice and must still appear once.
        foreach (var rider in new[] { mover, old, mover })
            Store.AnadirACartera(Db, rider);
        Assert.Equal([mover, old], Codes(Store.ObtenerCiclistasCartera(Db)));
        World.Run("UPDATE Rider SET TeamCode = iif(RiderCode = @old, 2000, 3)", new { old });

        // The update alone changes Rider; this call brings the shortlist's own lines up to date
        // with the new club and removes the retired rider.
        Store.ActualizarCartera(Db);

        var line = Assert.Single(Store.ObtenerCiclistasCartera(Db));
        Assert.True(line is { Nombre: "T. Lee", Equipo: "OTH", Media: 61.5f, Sueldo: 50_000, Age: 25, Spec: Speciality.Climber });
        Assert.Equal((true, false), (Store.EstaEnCartera(Db, mover), Store.EstaEnCartera(Db, old)));
    }
}
