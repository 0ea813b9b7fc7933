/*
 * Carries the club's juniors through a season by pressing buttons on the game's screens.
 * RunErrands calls SeeToTheJuniors each morning, and the day decides whether the scout leaves, his
 * finds are judged or a junior moves up. Each of these ends on the home screen, where the next
 * errand begins.
 */
using Musette.Game.Club;
using Musette.Game.Common;

namespace Musette.Tests.Support;

// One mission a season; its greatest talent is signed, and moves up when next season is planned.
public sealed partial class ComputerManager
{
    const int ScoutingDay = 5;

    public int Promotions { get; private set; }

    /// <summary>
    /// Runs before SeeToTheSquad, so on the planning day a junior moves up before places for next
    /// season are filled.
    /// </summary>
    void SeeToTheJuniors()
    {
        if (Hub.Day == ScoutingDay && Club.Staff.Exists(member => member.Kind == StaffKind.Scout))
            SendTheScout();
        if (Hub.Day == ScoutingDay + ScoutingMissions.MissionDays)
            SignTheGreatestTalent();
        if (Hub.Day == PlanningDay && Club is { Juniors: > 0, Riders: < SquadLimit })
            Promote();
    }

    void SendTheScout()
    {
        // The category button is named by its translated text, so the name has to be looked up in
        // the current language.
        game.Press("IndexScouting").Press($"Category/{Words.T("txtUnder21")}").Press("Country").Press("Confirm").Press("StartMission");
        GoHome();
    }

    void SignTheGreatestTalent()
    {
        game.Press("IndexScouting");
        // Sorting reads the whole list before the first press, so signing and discarding can't
        // disturb the loop. Rank 0 has the highest AveragePot.
        foreach (var (rank, junior) in game.Store.ObtenerJuvenilesOjeados(Hub.Db).OrderByDescending(junior => junior.AveragePot).Index())
            game.Press($"Junior{junior.RiderCode}/{(rank == 0 ? "Sign" : "Discard")}");
        GoHome();
    }

    void Promote()
    {
        // Counted by the change in riders, so a press that moves nobody up adds 0.
        var before = Club.Riders;
        game.Press("IndexJuniors").Press("OpenRider").Press("Promote");
        GoHome();
        Promotions += Club.Riders - before;
    }
}
