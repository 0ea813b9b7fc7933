namespace Musette.Tests.Season;

public sealed class PreRaceLookTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_step_is_shown(string language)
    {
        using var game = new TestGame(language).StartCareer(prepare: store => store.HireCrew());
        game.OpenPreparation(GrandTours.First).Picture("pre-race-route");
        game.Press("Next").Picture("pre-race-riders");
        game.Press("Next").Picture("pre-race-crew");
        game.Press("Next").Picture("pre-race-bike");
        game.Press("Next").Picture("pre-race-strategy");
        game.Press("Next").Picture("pre-race-bonus");
    }

    [Fact]
    public void A_bare_club_in_a_one_day_race_is_shown_what_it_lacks()
    {
        using var game = new TestGame().StartCareer(women: true, prepare: store => store.SetTokens(0));
        game.OpenPreparation(game.Store.GetRaces(game.Store.Db).First(race => race.StageProfiles == "3").RaceCode).Picture("pre-race-classic");
        Assert.False(game.Has("PrevStage") || game.Has("NextStage"));
        game.Press("Next").Press("Clear").Picture("pre-race-riders-missing").Press("Suggest");
        game.Press("Next").Picture("pre-race-crew-bare");
        game.Press("Step5").Press("Clear").Press("ChooseRole").Press("Option0").Press("ChooseRole").Picture("pre-race-roles-missing");
        game.Key(Key.Escape).Press("Suggest").Press("Next").Picture("pre-race-bonus-locked");
    }

    [Fact]
    public void A_time_trial_has_its_own_strategy()
    {
        using var game = new TestGame().StartCareer();
        var tour = game.Store.Tour();
        game.OpenPreparation(tour.RaceCode, tour.TimeTrialStage()).Press("Step3").Picture("pre-race-time-trial");
        game.Press("Next").Picture("pre-race-time-trial-bonus").Press("Simulate").Picture("pre-race-result");
    }
}
