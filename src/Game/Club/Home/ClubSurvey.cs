using Musette.Game.Rules;

namespace Musette.Game.Club;

/// <summary>How the club stands, read in one go for the top bar, the index and the home.</summary>
public sealed record ClubSurvey
{
    public const int FullSquad = 20, SponsorSlots = 5, VehicleSlots = 2, StaffPosts = 12;

    static readonly Cause[] Recurring =
        [Cause.Sponsors, Cause.RiderWages, Cause.JuniorWages, Cause.StaffWages, Cause.MaterialAndTransport];

    static readonly int[] KindsOfThree = [StaffKind.Trainer, StaffKind.Mechanic, StaffKind.Physio];

    public int Day { get; init; }
    public int Cash { get; init; }
    public int Tokens { get; init; }

    /// <summary>What the coming night moves, apart from prizes and all else that comes once.</summary>
    public int DailyBalance { get; init; }

    public int DaysInTheRed { get; init; }
    public int Riders { get; init; }
    public int RidersNextSeason { get; init; }

    /// <summary>The riders who leave or retire when the season ends.</summary>
    public int RidersLeaving { get; init; }
    public int Juniors { get; init; }
    public int JuniorsWaiting { get; init; }
    public int Sponsors { get; init; }
    public int Vehicles { get; init; }
    public int Unread { get; init; }
    public List<StaffItem> Staff { get; init; } = [];
    public PatrocinadorMaterialItem BikeMaker { get; init; } = new();
    public StageEnCursoItem Camp { get; init; } = new();
    public string CampName { get; init; } = "";

    /// <summary>The most pressing first.</summary>
    public List<ProductItem> ShortProducts { get; init; } = [];

    /// <summary>The races that the club's division may start in.</summary>
    public List<FullRaceItem> Races { get; init; } = [];

    /// <summary>The clubs of its division.</summary>
    public List<ClasificationItem> Division { get; init; } = [];

    public ClasificationItem? OwnStanding { get; init; }

    public ProductItem? ShortProduct => ShortProducts.FirstOrDefault();

    public bool HasBikes => BikeMaker.Seleccionado > 0;

    public ClubBike[] BikesInResearch => [.. Bikes.Where(bike => bike.Researched > 0)];

    /// <summary>A bike that a mechanic could start on today, and finish within the season.</summary>
    public ClubBike? BikeToImprove => Staff.Exists(member => member is { Kind: StaffKind.Mechanic, Status: StaffStatus.Free }
            && Day <= MaterialDeal.LastStart(member.Media))
        ? Bikes.FirstOrDefault(bike => ClubBike.Components.Any(bike.CanResearch))
        : null;

    public bool HasScout => Staff.Exists(member => member.Kind == StaffKind.Scout);

    public StaffItem? ScoutOnMission => Staff.Find(member => member is { Kind: StaffKind.Scout, Status: StaffStatus.OnMission });

    /// <summary>Those whose contracts end with the season.</summary>
    public int StaffLeaving => Staff.Count(StaffContracts.CanRenew);

    /// <summary>No trainer, no mechanic or no physio. The club gets by without the other kinds.</summary>
    public bool LacksKeyStaff => FirstKindWith(0, KindsOfThree) is not null;

    /// <summary>The kind of staff to hire next.</summary>
    public int? ShortStaffKind => FirstKindWith(0, StaffKind.All) ?? FirstKindWith(1, KindsOfThree) ?? FirstKindWith(2, KindsOfThree);

    /// <summary>The races of the season that the club rode, rides or has asked for, in the order in which they start.</summary>
    public IEnumerable<FullRaceItem> OwnRaces =>
        Races.Where(race => race.IsEntered).OrderBy(race => race.StartDate).ThenByDescending(race => race.Category);

    public FullRaceItem? NextRace => OwnRaces.FirstOrDefault(race => race.EndDate >= Day);

    /// <summary>The next of its races that starts while the club is at another.</summary>
    public FullRaceItem? ClashingRace => OwnRaces.Where((race, place) =>
        race.StartDate >= Day && OwnRaces.Take(place).Any(earlier => race.StartDate <= earlier.EndDate)).FirstOrDefault();

    public bool CanStillEnter => Races.Exists(race => race.StartDate >= Day + DaysToRequest && CanAskFor(race));

    public List<FullRaceItem> ClosingToday => Races.FindAll(race => race.StartDate == Day + DaysToRequest && CanAskFor(race));

    IEnumerable<ClubBike> Bikes => ClubBike.Codes.Select(code => ClubBike.Of(BikeMaker, code));

    public static ClubSurvey Read(SQLiteControl store, TeamItem club, int day, int riders, int juniors)
    {
        var db = store.Db;
        var ledger = store.ObtenerFinanzas(db).ToDictionary(row => (Cause)row.Index);
        var camp = store.GetStageEnCurso(db);
        var nextSeason = store.GetNextSeasonRiderData(db, club.TeamCode);
        var division = store.CargarClasificacion(db, ClubStandings, club.Category);
        return new()
        {
            Day = day,
            Cash = ledger[Cause.Cash].Temporada,
            DaysInTheRed = ledger[Cause.Cash].Semana,
            Tokens = ledger[Cause.Tokens].Temporada,
            // The last night already pays a day of the next season, to which no bikes and no vehicles are carried over.
            DailyBalance = day < SeasonDays
                ? Recurring.Sum(cause => ledger[cause].Dia)
                : ledger[Cause.Sponsors].Dia - store.NextSeasonsDailyWages(db),
            Riders = riders,
            RidersNextSeason = nextSeason.Count,
            RidersLeaving = riders - nextSeason.Count(rider => rider.TeamCode == club.TeamCode),
            Juniors = juniors,
            JuniorsWaiting = store.ObtenerJuvenilesOjeados(db).Count,
            Sponsors = store.CargarPatrocinadoresContratados(db).Count,
            Vehicles = store.FleetBasicData(db).Count(vehicle => vehicle.Contract > 0),
            Unread = store.ObtenerNumeroMensajes(db),
            Staff = [.. StaffKind.All.SelectMany(kind => store.GetStaff(db, kind))],
            BikeMaker = store.CargarPatrocinadoresMaterialContratados(db),
            Camp = camp,
            CampName = store.GetStageData(db, camp.CodigoStage).NombreStage,
            ShortProducts = [.. Automatics.RunningLow(store.GetMerchProductDataList(db), day)],
            Races = store.GetRaces(db).FindAll(race => RaceCategories.Admits(race.Category, club.Category)),
            Division = division,
            OwnStanding = division.Find(line => line.TeamCode == club.TeamCode),
        };
    }

    /// <summary>Not if the club stands too low for it.</summary>
    bool CanAskFor(FullRaceItem race) =>
        race.Estado == EntryStates.Open && RaceFields.MissedPlace(race, OwnStanding?.Posicion, OwnRaces) is null;

    int? FirstKindWith(int members, IEnumerable<int> kinds) =>
        kinds.Where(kind => Staff.Count(member => member.Kind == kind) == members).Cast<int?>().FirstOrDefault();
}
