/*
 * Walks the race preparation screen in a TestGame and checks what the player gets to see: texts
 * that are not cut off, and warnings that appear only when they apply. A test starts a career,
 * opens a race picked by its first stage or its length, and moves on with Next, a step button or
 * NextToTheStartLine. It then asks the game about pictures, texts and controls. Rider, crew and
 * token data must be in place before the screen opens, so it is set in the prepare callback. After
 * a change of language the scene is started again.
 */
using Musette.Game.Common;

namespace Musette.Tests.Season;

public sealed class PreRaceLookTests
{
    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void Every_step_is_shown_with_its_texts_whole(string language)
    {
        // The crew is hired before the career starts, so the crew step has vehicles and staff to
        // lay out.
        using var game = new TestGame(language).StartCareer(prepare: store => store.HireCrew());
        void See(string step) => Assert.Empty(game.Picture("pre-race-" + step).CutTexts);
        game.OpenPreparation(GrandTours.First);
        See("route");
        foreach (var step in new[] { "riders", "crew", "bike", "strategy", "bonus" })
        {
            // Next is pressed inside the condition, so the loop moves on a step even where there
            // is no Suggest button. A step that has one is pictured blank and then filled, because
            // an empty line-up would not be let through to the next step.
            if (game.Press("Next").Has("Suggest"))
                game.Picture($"pre-race-{step}-blank").Press("Suggest");
            See(step);
        }
    }

    [Theory]
    [InlineData("EN", StageTypes.Flat, Ability.Sprint)]
    [InlineData("ES", StageTypes.Flat, Ability.Sprint)]
    [InlineData("JP", StageTypes.Flat, Ability.Sprint)]
    [InlineData("EN", StageTypes.MidMountain, Ability.HighMountain)]
    [InlineData("ES", StageTypes.MidMountain, Ability.HighMountain)]
    [InlineData("JP", StageTypes.MidMountain, Ability.HighMountain)]
    public void The_line_up_shows_what_decides_the_stage_besides_the_flat(string language, int stageType, int ability)
    {
        using var game = new TestGame(language).StartCareer();
        // The race is picked by its first stage, since that is the one being prepared; First
        // throws if no race opens with this type.
        game.OpenPreparation(game.Store.GetRaces(game.Store.Db).First(race => race.StageType(1) == stageType).RaceCode);

        game.Press("Next").Press("Suggest").Press($"Sort{Ability.Column(ability)}").Picture($"pre-race-riders-{stageType}");

        // One press on the column sorts from weakest to strongest, so the ability read in display
        // order has to be ascending already.
        var listed = game.Find<Table<RiderItem>>().Ordered.Select(rider => rider.Stats[ability]).ToList();
        Assert.Equal(listed.Order(), listed);
        // The column for the flat has to stay beside the one for the deciding ability, not give
        // way to it.
        Assert.True(game.Has($"Sort{Ability.Column(Ability.Flat)}"));
        Assert.Empty(game.CutTexts);
    }

    [Theory]
    [InlineData("EN", SideScene.None, false)]
    [InlineData("ES", SideScene.EarlierRace, true)]
    [InlineData("JP", SideScene.Simulator, true)]
    public void The_bonus_step_warns_of_a_race_in_which_no_bonus_counts(string language, SideScene scene, bool warns)
    {
        using var game = new TestGame(language, options: new() { Scene = scene }).StartCareer();
        game.OpenPreparation(game.Store.OneDayRace().RaceCode).NextToTheStartLine().Picture("pre-race-bonus-idle");

        Assert.Equal(warns, game.Has("Caveat"));
        Assert.Empty(game.CutTexts);
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(95, false)]
    public void A_bonus_of_condition_says_when_nobody_would_gain_by_it(int condition, bool warns)
    {
        using var game = new TestGame().StartCareer(prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Condition = @condition", new { condition }));
        game.OpenPreparation(game.Store.OneDayRace().RaceCode).NextToTheStartLine();
        // The bonuses are drawn by chance, and starting the scene again draws anew. The loop stops
        // once "+10" is on offer or after 30 tries.
        for (var draws = 0; draws < 30 && !game.Shows("+10"); draws++)
            game.Start(SceneId.PreRace).NextToTheStartLine();

        // "+10" is asserted together with the warning: without that bonus on offer, a missing
        // warning at 95 would prove nothing.
        Assert.Equal((true, warns), (game.Shows("+10"), game.Shows("at 100 already")));
    }

    [Theory]
    [InlineData(100, true)]
    [InlineData(99.9, false)]
    public void A_bonus_on_an_ability_says_when_a_rider_is_past_its_reach(double flat, bool warns)
    {
        // Only Llano differs between the cases. Sprint stays at 50, far below the limit, so it
        // cannot bring up the warning by itself.
        using var game = new TestGame().StartCareer(prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE RiderStats SET Llano = @flat, Sprint = 50", new { flat }));
        game.OpenPreparation(game.Store.GetRaces(game.Store.Db).First(race => race.StageType(1) == StageTypes.Flat).RaceCode);

        game.NextToTheStartLine();

        // The limit is exactly 100: 99.9 still gives no warning.
        Assert.Equal((true, warns), (game.Has("BonusFirst"), game.Shows("100 or more")));
    }

    [Theory]
    [InlineData(StageTypes.Cobbles, true)]
    [InlineData(StageTypes.Flat, false)]
    public void A_bonus_says_in_every_language_when_it_hardly_counts_in_a_watched_stage(int stageType, bool warns)
    {
        using var game = new TestGame().StartCareer();
        game.OpenPreparation(game.Store.GetRaces(game.Store.Db).First(race => race.StageType(1) == stageType).RaceCode);
        foreach (var language in Language.All)
        {
            game.App.Texts.ChangeLang(language.Number);
            // The scene is started after the change of language so that its texts are built in the
            // new one.
            game.Start(SceneId.PreRace).NextToTheStartLine().Picture("pre-race-bonus-watched-" + stageType);

            // The expected warning is looked up in the current language, so one assertion serves
            // all of them.
            Assert.Equal(warns, game.Shows(Words.T("txtBonusWatched")));
            Assert.Empty(game.CutTexts);
        }
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void A_bare_club_in_a_one_day_race_is_shown_what_it_lacks(string language)
    {
        // No crew is hired and the tokens are set to 0, so the crew step and the bonus step both
        // have something missing to show.
        using var game = new TestGame(language).StartCareer(women: true, prepare: store => store.SetTokens(0));
        game.OpenPreparation(game.Store.OneDayRace().RaceCode).Picture("pre-race-classic");
        // With a single stage there is nothing to leaf through, so neither button may exist.
        Assert.False(game.Has("PrevStage") || game.Has("NextStage"));
        Assert.Empty(game.Press("Next").Press("Suggest").Press("Next").Picture("pre-race-crew-bare").CutTexts);
        game.Press("Step5").Choose("Role", 0).Press("ChooseRole").Picture("pre-race-roles-missing");
        // Escape closes the list of roles first; only then can Suggest on the strategy step be
        // reached.
        game.Key(Key.Escape).Press("Suggest").Press("Next").Picture("pre-race-bonus-locked");
        // Taking both bonuses costs tokens, and this club has none.
        Assert.False(game.Find("BonusBoth").IsEnabled);
        Assert.Empty(game.CutTexts);
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void A_time_trial_has_its_own_strategy(string language)
    {
        using var game = new TestGame(language).StartCareer();
        var tour = game.Store.Tour();
        // A later stage has no steps for riders and crew, so Step3 is the strategy here, where the
        // first stage has it as Step5.
        game.OpenPreparation(tour.RaceCode, tour.TimeTrialStage()).Press("Step3").Press("Suggest").Picture("pre-race-time-trial");
        Assert.Empty(game.CutTexts);
        Assert.Empty(game.Press("Next").Picture("pre-race-time-trial-bonus").CutTexts);
        game.Press("Simulate").Picture("pre-race-result");
    }
}
