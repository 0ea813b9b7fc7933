/*
 * Covers the rider card and the pages reached from it: training, form plan, token purchases,
 * dismissal, scouting and the way to an offer. Tests set a rider's columns first and open his card
 * afterwards, because the card shows what was stored when it was opened. Own stands for a rider
 * whose figures are all visible, Stranger for one who must be scouted first. Several tests leave a
 * page for the shop or a question and come back, to see that unsaved choices last.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;

namespace Musette.Tests.Club;

public sealed class RiderCardTests : RiderTest
{
    [Fact]
    public void The_card_shows_todays_shape_the_traits_and_the_past()
    {
        Change(Own, $"Average = 70, Morale = 50, Form = '{Flat(100)}', Tiredness = '{Flat(70)}'");
        // A trait of 1 shows a plus and 2 a minus, while 3 and 4 are both neutral. The sprint of
        // 67.6 reads as 67 with 60% of the way to the next point.
        Change(Own, "Ambicion = 1, Lealtad = 2, Calor = 3, Frio = 4, Sprint = 67.6, SprintPot = 80", "RiderStats");
        // Stored oldest first; the card is expected to list the newest season on top.
        Run($"INSERT INTO RiderHistorico VALUES (NULL, 1, 20, 2, 1, 340, {Own}, 'OLD'), (NULL, 2, 25, 0, 0, 90, {Own}, 'NEW')");

        Game.Press("IndexSquad").DoublePress($"Rider{Own}");

        Assert.Equal("Form 100 Tiredness 20 Average today 64", Game.Read("Today"));
        Assert.Equal("Sprint 67 80 60%", Game.Read("Ability6"));
        Assert.All(["Ambition/Plus", "Loyalty/Minus", "Heat/Neutral", "Cold/Neutral"], mark => Assert.True(Game.Has("txtTrait" + mark)));
        Assert.Equal("History Season Races Stage wins Wins Points 2 NEW 25 0 0 90 1 OLD 20 2 1 340", Game.Read("History"));
    }

    [Fact]
    public void Pressing_an_ability_trains_it_and_pressing_it_again_stops()
    {
        OpenCard(Own);
        // Each pair is the ability pressed and the one then in training: 6 starts, 2 takes its
        // place, and 2 again stops it and leaves 0.
        foreach (var (pressed, trained) in new[] { (6, 6), (2, 2), (2, 0) })
        {
            Game.Press($"Ability{pressed}");
            Assert.Equal(trained, Stored(Own).Status.CurrentTraining);
            Assert.Equal(trained != 0, Game.Find<Pressable>($"Ability{pressed}").IsSelected);
        }
    }

    [Fact]
    public void Training_is_explained_on_request()
    {
        OpenCard(Own).Press("TrainingInfo").Picture("rider-training-info");

        Assert.True(Game.Shows("without a race or a camp"));
        // Opening the explanation must not start a training by itself.
        Assert.Equal(Ability.None, Stored(Own).Status.CurrentTraining);
    }

    /// <summary>
    /// Each digit is the step of one block. Blocks before today are fixed and neighbours differ by
    /// at most one step, so a wish may be cut: with today 3 and block 2 fixed at 1, block 5 gets 1
    /// + 3 = 4 instead of 5. With no past, block 0 stops at 1 or 4, while block 13 can reach 0.
    /// </summary>
    [Theory]
    [InlineData("33333333333333", 3, 6, 5, "33333454333333")]
    [InlineData("11111111111111", 3, 3, 4, "11121111111111")]
    [InlineData("11111111111111", 3, 5, 5, "11123432111111")]
    [InlineData("55555555555555", 0, 0, 0, "12345555555555")]
    [InlineData("11111111111111", 0, 0, 5, "43211111111111")]
    [InlineData("33333333333333", 0, 13, 0, "33333333333210")]
    public void Neighbours_follow_a_block_but_the_past_does_not(string before, int today, int block, int step, string after)
    {
        // The plan takes form values, not steps, so each digit is converted first; Steps turns the
        // result back into digits.
        var plan = new FormPlan(before.Select(digit => FormPlan.FormAt(digit - '0')), today);
        plan.SliderChange(block, step);
        Assert.Equal(after, string.Concat(plan.Steps));
    }

    [Fact]
    public void A_form_plan_is_saved_only_within_its_points()
    {
        // On day 14 block 1 is past and locked, and block 2 is the first that can still be
        // changed.
        GoToDay(14);
        Change(Own, $"Form = '{Flat(90)}'");
        var tiredness = Stored(Own).Status.Tiredness;

        OpenCard(Own).Press("PlanForm").Press("Save");
        Assert.Equal(("−6 Points left", Window.FormPlan), (Game.Read("Points"), Hub.currentWindow));
        Assert.True(Game.Shows("has to save 6 of its points"));
        Assert.Equal((false, true), (Game.Find("Block1").IsEnabled, Game.Find("Block2").IsEnabled));

        // Step 3 is a form of 80, one step below 90, and saves one of the six points, so five are
        // still over. Step 1 is 60 and pulls its neighbours to 70 and 80, which saves 3 + 2 + 1 =
        // 6.
        Assert.True(Game.Slide("Block13", 3).Shows("Over the limit by 5"));
        // Escape with an unsaved plan asks first, and Cancel returns to it with the changes kept.
        Game.Slide("Block13", 1).Key(Key.Escape).Press("Cancel");
        Assert.Equal("0 Points left", Game.Read("Points"));
        Game.Press("Save");
        Assert.Equal(Window.RiderCard, Hub.currentWindow);
        Assert.Equal(("90!90!90!90!90!90!90!90!90!90!90!80!70!60", tiredness), (Stored(Own).Status.Form, Stored(Own).Status.Tiredness));
    }

    /// <summary>
    /// A whole point costs 50 tokens and a part of one its share: from 67.3 to 68 it is 0.7 × 50 =
    /// 35. A sprint of exactly 67 pays for the full point.
    /// </summary>
    [Theory]
    [InlineData(67.3, 35)]
    [InlineData(67.1, 45)]
    [InlineData(67, 50)]
    public void Tokens_buy_the_next_whole_point_and_the_rating_follows(double sprint, int price)
    {
        Change(Own, "Training = 6");
        // Invariant formatting keeps the decimal point in the SQL on a machine whose culture
        // writes a comma.
        Change(Own, FormattableString.Invariant($"Sprint = {sprint}"), "RiderStats");
        Hold(Cause.Tokens, price);

        OpenCard(Own).Press("Interact").Press("BuyTraining/Buy");

        var rider = Stored(Own);
        Assert.Equal((68, 0, Window.RiderCard), (rider.Stats.Sprint, Store.Tokens(Db), Hub.currentWindow));
        // The stored average must be worked out anew from the bought ability, not only the ability
        // itself.
        Assert.Equal(RiderRating.Of(rider.Spec, rider.Stats), rider.Average, 0.001);
    }

    [Fact]
    public void Tokens_restore_satisfaction_and_morale_and_are_counted_when_charged()
    {
        Change(Own, "Satisfaction = 71.6, Morale = 55");
        Run("INSERT INTO Psycho (Media, Seasons, Jugador) VALUES (40, 1, 1)");
        Hold(Cause.Tokens, 50);

        OpenCard(Own).Press("Interact");
        Assert.Equal("Nothing in training", Game.Read("BuyTraining/Buy"));
        // From 71.6 to 100 are 28.4 points, charged as 29 tokens: 50 - 29 = 21. The purchase
        // closes the page, so it is opened again for the next one.
        Game.Press("BuySatisfaction/Buy").Press("Interact");
        Assert.Equal((100, 21), (Stored(Own).Status.Satisfaction, Store.Tokens(Db)));

        // The balance changes while the page is open, so the purchase has to read it at the moment
        // of charging. Morale from 55 costs 14, and with 13 nothing may change.
        Hold(Cause.Tokens, 13);
        Game.Press("BuyMorale/Buy");
        Assert.True(Game.Shows("Not enough tokens"));
        Assert.Equal((55, 13), (Stored(Own).Status.Morale, Store.Tokens(Db)));

        Hold(Cause.Tokens, 14);
        Game.Press("BuyMorale/Buy");
        Assert.Equal((100, 0), (Stored(Own).Status.Morale, Store.Tokens(Db)));
    }

    [Fact]
    public void A_free_rider_is_dismissed_against_severance_and_his_renewal_goes_with_him()
    {
        GoToDay(66);
        Contract(Own, "Salary = 70000, Seasons = 1");
        // A renewal already signed for next season. The dismissal has to remove it too, or he
        // would come back with the new season.
        Store.Fichar(Db, new() { Status = Hub.TeamCode, Seasons = 2, StartSeason = 2 }, Own, 1);
        // While his status is 1 he cannot be dismissed, neither with the button nor by calling
        // RiderCare directly.
        Change(Own, "Status = 1");
        var cash = Store.Cash(Db);
        Assert.False(OpenCard(Own).Find("Dismiss").IsEnabled);
        Assert.False(new RiderCare(Store).Despedir(Own, 1));

        Change(Own, "Status = 0");
        OpenCard(Own).Press("Dismiss").Press("Confirm");

        Assert.Equal((TeamCodes.Released, cash - 3500, false), (Stored(Own).TeamCode, Store.Cash(Db), Store.tieneContratoFuturo(Db, Own)));
    }

    [Fact]
    public void A_stranger_is_uncovered_by_a_scout_for_five_tokens()
    {
        GoToDay(10);
        Contract(Stranger, "Seasons = 2, Salary = 90000");
        Hold(Cause.Tokens, 4);
        Assert.True(OpenCard(Stranger).Shows("The club needs a scout"));
        // On day 10 there are 72 - 10 = 62 days left in this season and 72 in the next, 134
        // together.
        Assert.Equal("134 Days left 90.000 Salary per season", Game.Read("Terms"));
        Run("INSERT INTO Scout (Seasons, Jugador) VALUES (1, 1)");
        // Four tokens are one too few, so the button stays off although the club now has a scout.
        // Until he is scouted, abilities and traits stay hidden.
        Assert.False(OpenCard(Stranger).Find("Scout").IsEnabled);
        Assert.False(Game.Has("Ability1") || Game.Has("Plus") || Game.Has("Minus") || Game.Has("Neutral"));

        Hold(Cause.Tokens, 7);
        OpenCard(Stranger).Press("Scout");

        Assert.Equal((2, true), (Store.Tokens(Db), Game.Has("Ability1")));
        // The day's figure for Cause.Tokens stays at 0 although five tokens were spent.
        Assert.Equal(0, Store.ObtenerFinanzas(Db)[(int)Cause.Tokens - 1].Dia);
        Assert.True(Game.Press("TheirSquad").Has($"Rider{Stranger}/Known"));
    }

    /// <summary>
    /// Day 72 leaves nothing of the current season, so one season reads as the last day, while two
    /// seasons still have the 72 days of the next.
    /// </summary>
    [Theory]
    [InlineData(1, 71, "1 Days left")]
    [InlineData(1, 72, "Last day Season 1")]
    [InlineData(2, 72, "72 Days left")]
    public void A_strangers_contract_holds_until_the_seasons_last_evening(int seasons, int day, string left)
    {
        GoToDay(day);
        Contract(Stranger, $"Seasons = {seasons}, Salary = 90000");
        Assert.Equal($"{left} 90.000 Salary per season", OpenCard(Stranger).Picture($"stranger-day{day}-seasons{seasons}").Read("Terms"));
    }

    [Fact]
    public void A_rider_without_a_club_has_no_salary()
    {
        // The salary is set before he is released, to show that the three pages print a dash and
        // not an old figure left in his contract.
        Contract(Stranger, "Salary = 50000");
        Store.Despedir(Db, Stranger);

        Assert.Equal("– Days left – Salary per season", OpenCard(Stranger).Read("Terms"));
        Assert.Contains("Current salary –", Game.Press("Offer").Read("Person"));
        Store.AnadirACartera(Db, Stranger);
        Game.Press("IndexMarket").Press("MarketTabs/Shortlist");
        Assert.EndsWith("– – –", Game.Read($"Rider{Stranger}"), StringComparison.Ordinal);
    }

    [Fact]
    public void A_card_has_the_figures_of_the_lists()
    {
        foreach (var rider in new[] { Own, Stranger })
        {
            // Chosen to tell cutting from rounding: 70.996 must read 70 and 70.99, where rounding
            // would give 71 and 71.00. Scouted = 1 makes the stranger's figures visible as well.
            Change(rider, "Average = 70.996, AveragePot = 88.9, Scouted = 1");
            Change(rider, "Sprint = 67.6, SprintPot = 80.6", "RiderStats");
            Game.Press("IndexSquad");
            // Opened on the hub itself and not by a press, so Game has to settle before the page
            // is read. Own's club goes through the same page, which gives both riders the same row
            // format.
            Hub.Open(Window.OtherSquad, Squad.LoadOtherSquad(Hub, Stored(rider).TeamCode));
            Assert.Contains(" 70 88 ", Game.Settle().Read($"Rider{rider}"), StringComparison.Ordinal);

            Assert.Equal(("70", "Sprint 67 80 60%"), (OpenCard(rider).Read("Person/Average"), Game.Read("Ability6")));
            Assert.Equal("70.99", Game.Find("Person/Average").Tooltip);
        }
    }

    [Fact]
    public void A_form_plan_outlasts_a_look_into_the_shop()
    {
        Change(Own, $"Form = '{Flat(80)}'");

        OpenCard(Own).Press("PlanForm").Slide("Block13", 1).Press("Shop").Key(Key.Escape).Press("Save");

        Assert.EndsWith("80!70!60", Stored(Own).Status.Form, StringComparison.Ordinal);
    }

    [Fact]
    public void A_strangers_card_and_the_offer_to_him_outlast_a_visit_to_the_shop()
    {
        // The sum is read before the shop is opened, as it depends on the role and start just
        // chosen. After the purchase it must be the same, and Escape must still lead back to his
        // card.
        var offer = OpenCard(Stranger).Press("Offer").Press("RoleFree").Press("StartNextSeason").Read("Sum");

        Game.Press("Shop").Press("pack25").Press("Confirm");

        Assert.Equal(Window.TransferOffer, Hub.currentWindow);
        Assert.Equal(offer, Game.Read("Sum"));
        Game.Key(Key.Escape);
        Assert.Equal(Window.OtherRiderCard, Hub.currentWindow);
    }

    [Fact]
    public void A_rider_in_the_standings_leads_to_his_card()
    {
        Change(Stranger, "Points = 500");
        Game.Press("IndexStandings").Press("Classes/Riders").Press($"Rider{Stranger}");
        Assert.Equal(Stored(Stranger).Surname, Game.Read("Person/Surname"));
    }

    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("DE")]
    [InlineData("JP")]
    public void Every_screen_about_a_rider_has_room_for_its_words(string language)
    {
        Game.App.Texts.ChangeLang(Language.All.Single(known => known.Tag == language).Number);
        GoToDay(34);
        Change(Own, "Surname = 'Quiñonero Lobatón', Training = 3, Morale = 62, Satisfaction = 47, Points = 1377, Races = 31");
        Change(Own, "AltaMontana = 79.37, Llano = 61.8", "RiderStats");
        Contract(Own, "Seasons = 1, Objetivo1 = 32, Objetivo2 = 45, Objetivo3 = 70");
        for (var season = 1; season < 9; season++)
            Run($"INSERT INTO RiderHistorico VALUES (NULL, {season}, 54, 3, 1, {season * 170}, {Own}, 'WMW')");
        // Language and rider were changed behind the open hub, so it is drawn again before the
        // pages are measured.
        Hub.Redraw();
        List<string> cut = [];
        // Gathers the cut texts of all these pages, so that one failure names every text that did
        // not fit and not just the first.
        void See(string picture) => cut.AddRange(Game.Picture(picture).CutTexts);

        OpenCard(Own);
        See("rider-card");
        foreach (var (button, picture) in new[] { ("PlanForm", "form-plan"), ("Interact", "rider-tokens"), ("Renew", "renewal") })
        {
            Game.Press(button);
            See(picture);
            // Back to the card, where the next button is.
            Game.Key(Key.Escape);
        }
        Game.Press("IndexMarket").Picture("market").Press("OpenRider");
        See("rider-covered");
        Game.Press("Offer").Press("StartThisSeason");
        See("transfer-offer");
        Game.Slide("Salary", 0).Press("MakeOffer").Picture("offer-answer");

        Assert.Empty(cut);
    }

    /// <summary>
    /// Writes one value per form block, joined by '!', which is how the Form and Tiredness columns
    /// hold a season.
    /// </summary>
    static string Flat(int value) => string.Join('!', Enumerable.Repeat(value, FormBlock.Count));
}
