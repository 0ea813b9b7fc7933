using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Game.Club;

/// <summary>When a new contract starts; the number counts seasons from now.</summary>
public enum Timing
{
    ThisSeason,
    NextSeason,
}

/// <summary>What comes of an offer.</summary>
public abstract record OfferAnswer
{
    /// <param name="Waits">The contract is due, but the rider stands on the reserve list.</param>
    public sealed record Accepted(bool Waits) : OfferAnswer;

    public sealed record Refused : OfferAnswer;

    public sealed record RoleFull : OfferAnswer;

    public sealed record TooExpensive(int Clause) : OfferAnswer;

    /// <summary>The offer could not even be put.</summary>
    public sealed record Barred(string ReasonKey) : OfferAnswer;
}

/// <summary>The talks about a rider's next contract: a renewal with one of the club's own, else a transfer.</summary>
public sealed class Negotiation
{
    public const int LeastPatience = 10, LongestContract = 3;

    const float SalaryWeight = 0.85f, BonusWeight = 0.15f, WeightPerSeason = 0.02f;
    const float PatiencePerRefusal = 10, PatiencePerShortfall = 50;
    const int LastDayOfClauses = 30;

    // By ContractRole: an offer is turned down once more riders than this hold the role.
    static readonly int[] RoleLimits = [0, 30, 3, 3, 3, 5, 8];

    readonly SQLiteControl store;
    readonly RiderItem rider;
    readonly int club, day, season;
    readonly Kind kind;
    bool mayJoinReserve;

    public Negotiation(SQLiteControl store, RiderItem rider)
    {
        this.store = store;
        this.rider = rider;
        club = store.PlayerTeamCode(Db);
        (day, season) = store.Today(Db);
        kind = rider.TeamCode == club ? Kind.Renewal : ComesFromAbove() ? Kind.TransferFromAbove : Kind.Transfer;
        Start = IsRenewal ? Timing.NextSeason : null;
        Salary = Percent(DesiredSalary, kind.OpeningPercent);
        ChangeRole(ContractRole.Domestique);
    }

    public static IEnumerable<ContractRole> Roles => Enum.GetValues<ContractRole>().Skip(1);

    public bool IsRenewal => kind.IsRenewal;

    public bool AsksMore => kind.AskedPercent > 100;

    /// <summary>Null until the player has chosen.</summary>
    public Timing? Start { get; private set; }

    public ContractRole Role { get; private set; }

    public int Seasons { get; set; } = 1;

    public int Salary { get; set; }

    public int Bonus { get; set; }

    public (int Min, int Max) SalaryRange =>
        Range(IsRenewal ? (int)(RoleLiking * DesiredSalary) : DesiredSalary, lowestPercent: 65);

    public (int Min, int Max) BonusRange => Range(DesiredBonus, lowestPercent: 55);

    /// <summary>What one's own rider says he hopes for. He takes less.</summary>
    public int? SalaryTarget => IsRenewal ? (int)(DesiredSalary / RoleLiking) + Percent(DesiredSalary, 30) : null;

    /// <summary>The rider signs above 1.</summary>
    public float OverallSatisfaction =>
        SalaryWeight * (MathF.Floor(RoleLiking * Salary) / DesiredSalary) + BonusWeight * ((float)Bonus / DesiredBonus)
        + WeightPerSeason * Seasons;

    /// <summary>
    /// The season in which the rider joins, as things stand. Who is away or finds the squad full until the winter joins after it.
    /// </summary>
    public int? FirstSeason => Start is { } start ? season + (start == Timing.NextSeason || WaitsForNextSeason ? 1 : 0) : null;

    /// <summary>The season after which he leaves. His contract counts from the one in which he joins, and may outlast his career.</summary>
    public int? LastSeason => FirstSeason is { } first ? Math.Min(first + Seasons, season + RetirementAge - rider.Age) - 1 : null;

    public bool SquadIsFull => store.GetRiderData(Db, club, free: false).Count >= SquadLimit;
    public bool StillListens => Patience >= LeastPatience;

    string Db => store.Db;

    bool WaitsForNextSeason => SquadIsFull || rider.Status.StatusDays > PasoDia.LastDay - day;

    float Patience => store.GetOneRiderData(Db, rider.RiderCode, free: false).Status.Satisfaction;

    int DesiredSalary => Percent(Salaries.ReturnSalary(rider.Average, rider.Spec), kind.AskedPercent);

    int DesiredBonus => Salaries.ReturnBonus(Role, rider.Spec);

    float RoleLiking => Salaries.ReturnSatisfaction(Role, rider.Spec);

    /// <summary>How many riders can be given a role.</summary>
    public static int Places(ContractRole role) => Math.Min(RoleLimits[(int)role] + 1, SquadLimit);

    /// <summary>A renewal counts the contracts signed for later, a transfer those in force.</summary>
    public int Holders(ContractRole role) => IsRenewal ? store.SignedInRole(Db, club, role) : store.RidersInRole(Db, club, role);

    /// <summary>Chooses the start. Once next season was chosen, a full squad may sign for this one too: the rider then waits.</summary>
    public void ChangeCuandoFichar(Timing start)
    {
        Start = start;
        mayJoinReserve |= start == Timing.NextSeason;
    }

    /// <summary>The bonus jumps to what the rider asks in that role.</summary>
    public void ChangeRole(ContractRole role)
    {
        Role = role;
        Bonus = DesiredBonus;
        Salary = Math.Clamp(Salary, SalaryRange.Min, SalaryRange.Max);
    }

    /// <summary>The key of the text that says why no contract can start then; null if one can.</summary>
    public string? ObstacleTo(Timing start) =>
        store.tieneContratoFuturo(Db, rider.RiderCode) ? "txtBarSigned"
        : rider.Age + (int)start >= RetirementAge ? "txtBarRetires"
        : IsRenewal && rider.Contract.Seasons > 1 ? "txtBarNotDue"
        : start == Timing.ThisSeason && !mayJoinReserve && SquadIsFull ? "txtBarSquadFull"
        : start == Timing.NextSeason && store.GetNextSeasonRiderData(Db, club).Count >= SquadLimit ? "txtBarNextSquadFull"
        : null;

    /// <summary>The transfer clause: what the rider's club is paid for the rest of his contract.</summary>
    public int clausula(Timing start)
    {
        if (IsRenewal || TeamCodes.IsFree(rider.TeamCode))
            return 0;
        var salary = rider.Contract.Salary;
        var restOfSeason = 2 * (PasoDia.LastDay - day) * (salary / PasoDia.LastDay);
        return (start, rider.Contract.Seasons) switch
        {
            (Timing.ThisSeason, > 1 and var seasons) => salary * (seasons - 1) + restOfSeason,
            (Timing.NextSeason, > 1 and var seasons) => salary * (seasons - 1),
            (Timing.ThisSeason, 1) when day <= LastDayOfClauses => restOfSeason,
            (Timing.NextSeason, 1) when day < LastDayOfClauses => salary,
            _ => 0,
        };
    }

    public bool IsTooDear(Timing start) => !IsRenewal && store.Cash(Db) < clausula(start);

    /// <param name="objectives">The three races that the contract is to name.</param>
    public OfferAnswer MakeOffer(IReadOnlyList<int> objectives) => store.Together<OfferAnswer>(Db, () =>
    {
        if (Start is not { } start)
            return new OfferAnswer.Barred("txtChooseStart");
        if ((ObstacleTo(start) ?? (StillListens ? null : "txtTalksOver")) is { } obstacle)
            return new OfferAnswer.Barred(obstacle);
        if (Holders(Role) > RoleLimits[(int)Role])
            return new OfferAnswer.RoleFull();
        if (IsTooDear(start))
            return new OfferAnswer.TooExpensive(clausula(start));
        if (OverallSatisfaction > 1)
            return Sign(start, objectives);
        var lost = PatiencePerRefusal + PatiencePerShortfall * (1 - OverallSatisfaction);
        store.UpdateSatisfaction(Db, rider.RiderCode, Math.Max(0, Patience - lost));
        return new OfferAnswer.Refused();
    });

    static int Percent(int amount, int percent) => (int)((long)amount * percent / 100);

    static (int, int) Range(int asked, int lowestPercent) => (Percent(asked, lowestPercent), Percent(asked, 205));

    // Whoever has no club measures an offer against the strongest one.
    bool ComesFromAbove()
    {
        var clubs = store.GetTeamData(Db);
        return (clubs.Find(other => other.Code == rider.TeamCode) ?? clubs[0]).Category < clubs.Single(own => own.Code == club).Category;
    }

    OfferAnswer.Accepted Sign(Timing start, IReadOnlyList<int> objectives)
    {
        var offer = new ContractItem
        {
            Role = Role, Seasons = Seasons, StartSeason = season + (int)start, Salary = Salary, Bonus = Bonus, Status = club,
            Objetivo1 = objectives[0], Objetivo2 = objectives[1], Objetivo3 = objectives[2],
        };
        store.UpdateSatisfaction(Db, rider.RiderCode, 100);
        store.Fichar(Db, offer, rider.RiderCode, season);
        store.RestarPanoja(Db, clausula(start), Cause.TransferClauses);
        return new(Waits: start == Timing.ThisSeason && store.tieneContratoFuturo(Db, rider.RiderCode));
    }

    /// <param name="AskedPercent">Of the salary that goes with the rider's rating.</param>
    /// <param name="OpeningPercent">Of the salary asked: where the offer stands at first.</param>
    sealed record Kind(bool IsRenewal, int AskedPercent, int OpeningPercent)
    {
        public static readonly Kind
            Renewal = new(IsRenewal: true, AskedPercent: 100, OpeningPercent: 120),
            Transfer = new(false, 100, 100),
            TransferFromAbove = new(false, 120, 100);
    }
}
