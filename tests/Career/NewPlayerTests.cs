/*
 * Plays the opening days of a career from what the hub puts forward: its warnings, its preselected
 * choices and the Enter key. One test follows that advice up to the first race, two reshape the
 * race calendar before the hub opens to reach special cases, and the last books a camp by
 * keyboard. Hub looks the control up again at each use, so it follows the scene when it is
 * rebuilt.
 */
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Tests.Career;

/// <summary>A manager without a manual, who does what the screens suggest.</summary>
public sealed class NewPlayerTests : IDisposable
{
    readonly TestGame game = new();

    ManagerControl Hub => game.Find<ManagerControl>();

    public void Dispose() => game.Dispose();

    [Theory, InlineData(false), InlineData(true)]
    public void The_red_warnings_and_the_Enter_key_lead_to_the_first_race_of_the_season(bool women)
    {
        game.StartCareer(women: women);
        // A thin squad for next season is red too, but comes after all that the first race needs.
        var errands = 0;
        // The first warning alone decides: the loop ends when it is no longer pressing or concerns
        // next season. Its place in the list therefore matters as much as its urgency.
        while (HomeWarnings.Of(Hub.Survey)[0] is { Urgency: Urgency.Pressing, Window: not Window.NextSeason } warning)
        {
            // The counter is compared before it rises, so eleven errands pass and a twelfth fails
            // instead of looping forever on a warning that won't go away.
            Assert.InRange(errands++, 0, 10);
            game.Press($"Warning{warning.Window}");
            // Some pages open with their Accept button, others show it after Enter has taken the
            // suggested entry. The second look at Accept covers both.
            if (!game.Has("Accept"))
                game.Key(Key.Enter);
            if (game.Has("Accept"))
                game.Key(Key.Right).Key(Key.Enter);
            game.Key(Key.Escape);
        }
        Assert.Equal(3, Hub.Survey.Staff.Count);

        // Enter alone has to reach the race; sixteen presses are the limit, and the line below
        // fails if the race page has not come by then.
        for (var presses = 0; presses < 16 && !game.Has("Simulate"); presses++)
            game.Key(Key.Enter);

        Assert.Equal(3, game.Find<PreRace>().Plan.currentDay);
        Assert.Equal(SceneId.Hub, game.Press("Simulate").Key(Key.Enter).Scene);
    }

    [Fact]
    public void A_race_of_the_other_division_is_not_recommended_and_has_only_its_last_call()
    {
        // Of the races starting on day 3, only those of category 1 are left, so the single race
        // closing today is one the player's club is not advised to enter.
        game.StartCareer(prepare: store => store.EjecutarNonQuery(store.Db, "DELETE FROM Races WHERE StartDate = 3 AND Category <> 1"));
        var closing = game.Store.obtenerCarrerasParaInscribir(game.Store.Db, 1).Single();

        Assert.DoesNotContain(closing.Name, game.Read("Checklist"));
        Assert.True(game.Key(Key.Enter).Key(Key.Enter).Has($"Request{closing.RaceCode}"));
        // Enter passes the day without a request, although the race is on offer.
        game.Key(Key.Enter);
        Assert.Equal(2, Hub.Day);
    }

    [Fact]
    public void Two_races_at_once_with_one_vehicle_are_warned_of_before_and_after_the_request()
    {
        // The first statement removes the category 1 races of day 3, the second moves those of day
        // 4 in category 2 onto it as one-day races. The club then has two races at once and a
        // single vehicle.
        game.StartCareer(prepare: store => store.EjecutarNonQuery(store.Db, """
            DELETE FROM Races WHERE StartDate = 3 AND Category = 1;
            UPDATE Races SET StartDate = 3, EndDate = 3 WHERE StartDate = 4 AND Category = 2
            """)).SignMaterial().HireVehicle();
        var (first, second) = (Hub.Survey.ClosingToday[0].RaceCode, Hub.Survey.ClosingToday[1].RaceCode);

        game.Key(Key.Enter).Key(Key.Enter);
        // Before a request the vehicle is still free, so the second race carries no warning;
        // requesting the first brings it up.
        Assert.False(game.Has($"Lack{second}"));
        game.Press($"Request{first}").Picture("day-entries-clash");
        Assert.Equal(Words.T("txtNoFreeVehicle"), game.Read($"Lack{second}"));
        game.Press($"Request{second}").Key(Key.Escape).Picture("hub-home-clash");
        Assert.Contains(Words.T("txtNoFreeVehicle"), game.Read("WarningTransport"));
    }

    [Fact]
    public void The_first_Tab_goes_into_the_screen_and_Enter_leads_through_a_camp()
    {
        game.StartCareer().HireStaff(StaffKind.Trainer).Press("IndexCamps").Key(Key.Enter);
        // Tab has to land inside the page and not in the menu, or the Down and Enter that follow
        // would choose something else.
        game.Key(Key.Tab).Key(Key.Down).Key(Key.Enter).Key(Key.Enter);
        game.Press($"Rider{Hub.squadList[0].RiderCode}").Key(Key.Enter).Picture("camp-ready").Key(Key.Enter);

        // The keys must have booked the fifth camp of the list, index 4.
        Assert.Equal(game.Store.GetCamps(Hub.Db)[4].CodigoStage, Hub.Survey.Camp.CodigoStage);
    }
}
