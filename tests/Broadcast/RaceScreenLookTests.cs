/*
 * Rides one mid-mountain stage on its own road in three languages, taking pictures of the panels
 * on the way. RunUntil and RaceUntil bring the race to the moment a panel needs, then keys and
 * buttons open it. The order matters, as each step starts from the screen and the race that the
 * last one left.
 */
using Musette.Game.Common;
using Musette.Game.Race;

namespace Musette.Tests.Broadcast;

public sealed class RaceScreenLookTests : RaceScreenTest
{
    [Theory]
    [InlineData("EN")]
    [InlineData("ES")]
    [InlineData("JP")]
    public void A_real_stage_is_raced_through_every_panel_to_its_result_and_the_day_moves_on(string language)
    {
        ToTheStartLine(km: 0, stage: 3, language);
        var launched = Clock;
        Game.Picture("race-start").Key(Key.Enter).Wait(3).Picture("race-first-metres");

        RunUntil(() => false);
        Game.Picture("race-point-first").Press("Suggest").Picture("race-point").Key(Key.Enter);
        // Kept in a variable so that the wait follows this same point while the race moves on. It
        // ends after six riders, or after all of them where fewer compete: with 4 competitors, at
        // 4.
        var point = Race.scenario.Overlay!.Point;
        RaceUntil(() => point.passedTotal >= Math.Min(6, point.competitors));
        Game.Picture("race-point-places");

        RaceUntil(() => Race.groupData.Count > 3 && Race.Ticker.Messages.Count > 0);
        Game.Key(Key.Digit4).Key(Key.E).Wait(1).Picture("race-orders");
        Game.Key(Key.I).Press($"Group{Race.group3D}").Picture("race-group");
        Game.Press(Game.Find("switchButton").Shown[1]).Key(Key.S).Picture("race-standings");
        Assert.Equal(Race.Field.Standings.globalClas.Count, Game.Find<Table<ClasItem>>().Ordered.Count);
        // One Escape for each layer opened above; afterwards nothing may be selected.
        Game.Key(Key.Escape).Key(Key.Escape).Key(Key.Escape);
        Assert.Null(Race.Selection);

        RaceUntil(() => Race.ShowsFinish);
        Game.Picture("race-finish");
        Assert.Contains(Race.finishedRiders[0].Record.ShortName, Game.Read("FinishPanel/Place1"));
        Assert.Equal(Race.finishedRiders[0].Team.Name, Game.Find("FinishPanel/Place1").Tooltip);
        RaceToTheResults();
        Assert.Contains(Race.finishedRiders[0].Record.Surname, Game.Picture("race-result").Read("Podium1"));

        Game.Press("okButton");
        Assert.Equal((SceneId.Hub, 1), (Game.Scene, StoredResults));
        Assert.True(Clock.CompareTo(launched) > 0);
    }
}
