using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Support;

/// <summary>
/// Runs a club as a sensible player would: every deed is done on the screens. Throws where the game leaves no way on.
/// </summary>
public sealed partial class ComputerManager(TestGame game)
{
    /// <summary>The welcome, a stage in each category, and one to spare.</summary>
    const int MostPressesADay = 5;

    public ManagerControl Hub => game.Find<ManagerControl>();

    public int StagesRidden { get; private set; }

    /// <summary>From the title screen.</summary>
    public void TakeOver(int world, int club)
    {
        game.Press("NewGame").Press("ExistingTeam").Press($"World{world}");
        game.Press(game.Store.GetClubData(game.Store.Db, club).Category == 1 ? "First division" : "Second division");
        game.Press($"Team{club}").Key(Key.Enter).Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau").Key(Key.Enter);
    }

    /// <summary>From the title screen.</summary>
    public void FoundClub(int world)
    {
        game.Press("NewGame").Press("CreatedTeam").Press($"World{world}");
        game.Type("ManagerName", "Ines").Type("ManagerSurname", "Moreau").Type("TeamName", "Vélo Club").Type("Abbreviation", "VEL");
        game.Press("Country").Press("Norway").Press("Confirm").Press("Onward").Press("Onward");
        game.Type("RiderName", "Kim").Type("RiderSurname", "Aas").Press("Onward");
    }

    /// <summary>The morning's errands and the day's racing.</summary>
    public void WorkUntilEvening()
    {
        RunErrands();
        for (var presses = 0; (DayState)Hub.day[1] != DayState.PassDay; presses++)
        {
            if (presses == MostPressesADay)
                throw DeadEnd("The evening does not come");
            SeeToNextStage();
        }
    }

    public void PassTheNight()
    {
        var today = Hub.Day;
        game.Press("DayButton");
        if (game.Has("UltimoDiaInscripcionPopUp"))
            game.Press("Confirm");
        if (Hub.Day != today % PasoDia.LastDay + 1)
            throw DeadEnd("The day does not pass");
    }

    void SeeToNextStage()
    {
        game.Press("DayButton");
        if (game.Scene == SceneId.PreRace)
        {
            game.SimulateStage();
            StagesRidden++;
        }
        if (game.Has("RaceBlockPanel"))
            throw DeadEnd("The calendar promised riders and a vehicle, but the club can't start");
        if (game.Has("okButton"))
            game.Press("okButton");
    }

    InvalidOperationException DeadEnd(string what) =>
        new($"{what} on day {Hub.Day} of season {Hub.Season}: {string.Join(" | ", game.Texts)}");
}
