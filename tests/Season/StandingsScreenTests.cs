using Musette.Game.Season;

namespace Musette.Tests.Season;

public class StandingsScreenTests
{
    const int MyTeam = 8;

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Standings_and_results_can_be_read(string language)
    {
        using var game = new TestGame(language).StartCareer(MyTeam);
        game.Find<ManagerControl>().Open(Window.Standings);
        game.Settle().Picture("standings-empty");

        var tour = game.Store.GetRace(game.Store.Db, GrandTours.First);
        foreach (var race in game.Store.GetRaces(game.Store.Db).Where(race => race.Stages == 1).Take(4))
            game.Store.RunRace(race, 1, firstClub: race.Category == RaceCategories.WC ? 1 : 20);
        game.Store.RunRace(tour, 5);
        game.Find<ManagerControl>().Open(Window.Standings);
        game.Settle().Picture("standings-clubs");
        game.Press(game.Find("Classes").Shown[1]).Picture("standings-riders");
        game.Press($"Race{tour.RaceCode}").Press("botonGeneral").Picture("standings-race");
        game.Press("nextStageBtn").Picture("standings-race-to-come");

        ResultPanel.Open(tour.RaceCode, 5);
        game.Settle().Picture("result-panel");
    }
}
