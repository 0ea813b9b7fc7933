using Musette.Game.Club;
using Musette.Game.Rules;
using Musette.Game.Season;

namespace Musette.Tests.Support;

// How the manager builds next season's squad.
public sealed partial class ComputerManager
{
    /// <summary>Late enough to know what the season brings in, and a rider in his last season costs no clause.</summary>
    const int PlanningDay = 48;

    public const int FewestRiders = 20;

    const int WantedRiders = 22, OldestToRenew = 32, ModestSalary = 100_000;

    /// <summary>So many shares of the free money may go to one rider: a squad needs leaders.</summary>
    const int SharesForOneRider = 3;

    public int Renewals { get; private set; }
    public int Signings { get; private set; }
    public int Dismissals { get; private set; }

    List<RiderItem> Riders => game.Store.GetRiderData(Hub.Db, Hub.TeamCode, free: false);

    List<RiderItem> NextSquad => game.Store.GetNextSeasonRiderData(Hub.Db, Hub.TeamCode);

    void SeeToTheSquad()
    {
        if (Club.Riders < FewestRiders)
            Shop(Timing.ThisSeason, () => FewestRiders - Riders.Count, () => ModestSalary);
        if (Hub.Day != PlanningDay)
            return;
        DismissTheWeakest();
        var budget = WageBudget();
        RenewTheGoodAndTheYoung(budget);
        Shop(Timing.NextSeason, () => WantedRiders - NextSquad.Count, () => MostForOneRider(budget));
    }

    /// <summary>What a season like this one leaves for wages, less a tenth for safety, and a third of the savings.</summary>
    int WageBudget()
    {
        var soFar = game.Store.ObtenerFinanzas(Hub.Db)
            .Where(row => (Cause)row.Index is < Cause.Cash and not Cause.RiderWages).Sum(row => row.Temporada);
        return (int)(0.9 * soFar * PasoDia.LastDay / Hub.Day) + (Club.Cash - Reserve) / 3;
    }

    int MostForOneRider(int budget)
    {
        var squad = NextSquad;
        var open = Math.Max(1, WantedRiders - squad.Count);
        var wages = squad.Sum(rider => rider.Contract.Salary);
        var spare = Math.Max(0, budget - wages - open * ModestSalary);
        return ModestSalary + spare * SharesForOneRider / Math.Max(SharesForOneRider, open);
    }

    void DismissTheWeakest()
    {
        var atHome = Riders.Where(rider => rider.Status.Status == RiderStatus.Free && rider.Contract.Seasons > 1);
        if (Club.Riders <= FewestRiders || atHome.MinBy(rider => rider.Average) is not { } weakest)
            return;
        OpenCardOf(weakest).Press("Dismiss").Press("Confirm");
        GoHome();
        Dismissals++;
    }

    void RenewTheGoodAndTheYoung(int budget)
    {
        var riders = Riders.OrderByDescending(rider => rider.Average).ToList();
        foreach (var rider in riders.Where((rider, rank) => rank < riders.Count / 2 || rider.Age < JuniorLeavingAge))
        {
            if (rider.Age > OldestToRenew || Terms(rider, Timing.NextSeason, MostForOneRider(budget)) is not { } terms)
                continue;
            OpenCardOf(rider).Press("Renew");
            Agree(terms);
            GoHome();
            Renewals++;
        }
    }

    /// <summary>Fills the open places, each with the best rider of up to thirty whom the club can pay.</summary>
    void Shop(Timing start, Func<int> openPlaces, Func<int> mostForOne)
    {
        game.Press("IndexMarket").Slide("AverageRange", 999);
        if (start == Timing.ThisSeason)
            game.Choose("ContractState", ContractFilter.WithoutClub);
        while (openPlaces() > 0)
        {
            var most = mostForOne();
            var (rider, terms) = game.Find<Table<RiderItem>>().Ordered
                .Where(listed => listed.Contract.Seasons <= 1 && Salaries.ReturnSalary(listed.Average, listed.Spec) <= most)
                .Select(listed => (Rider: listed, Terms: Terms(listed, start, most)))
                .FirstOrDefault(candidate => candidate.Terms is not null);
            if (terms is null)
                throw DeadEnd("The market has nobody whom the club can pay");
            game.Press($"Rider{rider.RiderCode}").Press("OpenRider").Press("Offer").Press($"Start{start}");
            Agree(terms);
            Signings++;
        }
        GoHome();
    }

    /// <summary>
    /// The longest contract in the open role that suits the rider best, with the bonus that he asks; null if he can't be had for so much.
    /// </summary>
    Negotiation? Terms(RiderItem listed, Timing start, int most)
    {
        var rider = game.Store.GetOneRiderData(Hub.Db, listed.RiderCode, free: false);
        var talks = new Negotiation(game.Store, rider) { Seasons = Negotiation.LongestContract };
        talks.ChangeCuandoFichar(start);
        if (talks.ObstacleTo(start) is not null || !talks.StillListens)
            return null;
        talks.ChangeRole(Negotiation.Roles.Where(role => talks.Holders(role) < Negotiation.Places(role))
            .MaxBy(role => Salaries.ReturnSatisfaction(role, rider.Spec)));
        // A little more than enough, since the slider moves in steps.
        for (talks.Salary = talks.SalaryRange.Min; talks.OverallSatisfaction < 1.02f;)
            talks.Salary += talks.SalaryRange.Min / 100;
        return talks.Salary <= Math.Min(most, talks.SalaryRange.Max) ? talks : null;
    }

    void Agree(Negotiation terms)
    {
        game.Press($"Role{terms.Role}").Press($"Term/{terms.Seasons} seasons").Slide("Salary", terms.Salary).Press("MakeOffer");
        if (game.Has("MakeOffer"))
            throw DeadEnd("A fair offer is turned down");
        game.Press("Confirm");
    }

    TestGame OpenCardOf(RiderItem rider) => game.Press("IndexSquad").Press($"Rider{rider.RiderCode}").Press("OpenRider");

    void GoHome() => game.Press("IndexHome");
}
