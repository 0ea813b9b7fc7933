using Musette.Game.Club;
using Musette.Game.Season;

namespace Musette.Tests.Support;

// What the manager does of a morning. Each errand begins and ends on the home screen.
public sealed partial class ComputerManager
{
    const int MiddlingLevel = 74, Campers = 4, CampEvery = 24, CampPlace = 2, RidersForTwoRaces = 2 * RidersInLineUp;

    /// <summary>With less in the bank nothing is bought that the club can race without.</summary>
    const int Reserve = 300_000;

    public int Camps { get; private set; }

    ClubSurvey Club => Hub.Survey;

    void RunErrands()
    {
        SignSponsors();
        SeeToTheJuniors();
        SeeToTheSquad();
        if (!Club.HasBikes)
            game.SignMaterial(MaterialDeal.Qualities.Last(quality => MaterialDeal.TokenPrice(quality) <= Club.Tokens));
        while (Club.Vehicles < (Club.Riders >= RidersInLineUp + RaceRequirements.FewestRiders ? ClubSurvey.VehicleSlots : 1))
            game.HireVehicle(range: Club.DailyBalance > 0 ? 2 : 1, slot: Club.Vehicles + 1);
        while (Club is { ShortStaffKind: { } kind, Cash: > Reserve })
            game.HireStaff(kind);
        ImproveBikes();
        RequestEntries();
        if (Hub.Day % CampEvery == 1 && Club is { Cash: > Reserve, Riders: >= RidersForTwoRaces + Campers })
            GoToCamp();
        if (Hub.Day % CampEvery == 1 && Club.Unread > 0)
            game.Press("IndexInbox").Key(Key.Escape);
    }

    void SignSponsors()
    {
        if (Club.Sponsors == ClubSurvey.SponsorSlots)
            return;
        game.Press("WarningSponsors");
        var taken = game.Store.CargarPatrocinadoresContratados(Hub.Db).Select(sponsor => sponsor.TipoPatrocinador);
        foreach (var slot in Enumerable.Range(1, ClubSurvey.SponsorSlots).Except(taken))
        {
            game.Press($"Slot{slot}");
            var best = game.Store.GetPatrocinadores(Hub.Db, slot).Index().MaxBy(offer => Worth(offer.Item));
            game.Press($"Offer{best.Index + 1}").Press("Accept");
        }
        game.Key(Key.Escape);
    }

    /// <summary>Only the strongest clubs count on bonuses.</summary>
    float Worth(PatrocinadorItem offer)
    {
        var raceWins = Math.Max(0, Hub.clubItem.Level - MiddlingLevel) / 2f;
        return offer.Worth(raceWins, stageWins: 4 * raceWins);
    }

    /// <summary>One mechanic at a time: the other two are for the races.</summary>
    void ImproveBikes()
    {
        if (Club.BikeToImprove is not { } bike || Club.BikesInResearch.Length > 0)
            return;
        var component = ClubBike.Components.MinBy(bike.Level);
        game.Press("WarningMaterial").Press($"Bike{bike.Code}/Workshop").Press($"Component{component}/Research");
        game.Press(game.All<Button>().First(button => button is { Name: "Start", IsEnabled: true }));
        game.Key(Key.Escape).Key(Key.Escape);
    }

    /// <summary>
    /// On their last day, for the races for which the calendar promises riders and a vehicle; the highest category first.
    /// </summary>
    void RequestEntries()
    {
        foreach (var code in Club.ClosingToday.OrderBy(race => race.Category).Select(race => race.RaceCode))
        {
            var outlook = new EntryOutlook(Hub, Club.Races, Club.Races.Single(race => race.RaceCode == code));
            if (IsWorthTheLegs(outlook.Race)
                && outlook is { Refusal: null, FreeVehicles: > 0, FreeRiders: >= RaceRequirements.FewestRiders })
                game.Press("WarningCalendar").Press($"Race{code}").Press("RequestEntry").Key(Key.Escape);
        }
    }

    /// <summary>A squad that also rides the tours of the middle category is too tired to win anywhere.</summary>
    static bool IsWorthTheLegs(FullRaceItem race) => race.Category != RaceCategories.HC || race.Stages == 1;

    /// <summary>With the youngest who are at home.</summary>
    void GoToCamp()
    {
        if (Club.Staff.Find(member => member is { Kind: StaffKind.Trainer, Status: StaffStatus.Free }) is not { } trainer)
            return;
        game.Press("IndexCamps").Press("ChoosePlace").Press($"Place{CampPlace}").Press("ChooseRiders");
        var free = Hub.squadList.Where(rider => rider.Status.Status == RiderStatus.Free);
        foreach (var rider in free.OrderBy(rider => rider.Age).Take(Campers))
            game.Press($"Rider{rider.RiderCode}");
        game.Press("Done").Press($"Trainer{trainer.Code}").Press("StartCamp");
        Camps++;
    }
}

public static class SponsorWorth
{
    /// <summary>In per cent of its slot's budget, to a club that wins so often in a season.</summary>
    public static float Worth(this PatrocinadorItem offer, float raceWins, float stageWins) =>
        offer.AportacionInicial + offer.AportacionDiaria
        + (offer.PrimaCarrera * raceWins + offer.PrimaEtapa * stageWins / 2) * offer.TiempoContrato / PasoDia.LastDay;
}
