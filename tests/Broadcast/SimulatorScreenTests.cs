/*
 * Checks how the race screen differs with the SideScene that the game is started with: its
 * buttons, its speeds, what it tells about rivals, its zones and its ways to end. Each test sets
 * Scene before ToTheStartLine or Quiet, because the game is created there and a later change would
 * have no effect on it. The two side scenes run a RaceController, which RunUntil sends back to the
 * race at every step, so tests that want to see a zone let the game run with Wait or WaitUntil
 * instead.
 */
using Musette.Game.Broadcast;
using Musette.Game.Common;
using Musette.Game.Race;

namespace Musette.Tests.Broadcast;

/// <summary>The race screen of a game that was started for the earlier race or for the 3D simulator.</summary>
public class SimulatorScreenTests : RaceScreenTest
{
    [Theory]
    [InlineData(SideScene.None, "x1 x2 x3 Standings", false)]
    [InlineData(SideScene.EarlierRace, "x1 x2 Bots Standings", false)]
    [InlineData(SideScene.Simulator, "", true)]
    public void The_start_argument_chooses_the_race_and_its_buttons(SideScene scene, string buttons, bool resultOnly)
    {
        Scene = scene;
        ToTheStartLine(km: 30, stage: 2);
        Assert.Equal(resultOnly, Game.Shows("saves only the result"));
        Assert.Equal(scene != SideScene.None, Game.Shows("bonus have no effect"));
        Assert.Equal(!resultOnly, Race.raceRiders.Exists(rider => rider.isLeader));

        Game.Picture($"{scene}-start").Press("StartRace").Wait(2).Picture($"{scene}-racing");
        // The five names are filtered in a fixed order, so the joined text shows both which
        // buttons exist and which are missing; the simulator has none of them and gives an empty
        // text.
        Assert.Equal(buttons, string.Join(' ', "x1 x2 x3 Bots Standings".Split(' ').Where(name => Game.Has(name))));
    }

    [Theory]
    [InlineData(SideScene.EarlierRace, false)]
    [InlineData(SideScene.Simulator, true)]
    public void Only_the_simulator_tells_which_rivals_are_spent_or_wait_for_an_attack(SideScene scene, bool tells)
    {
        Scene = scene;
        Quiet();
        List<RaceRiderItem> riders = [Race.myTeam[0], .. Race.raceRiders.Where(rider => !rider.isPlayer).Take(3)];
        // The orders are dealt out in turn: Exhausted to the player's rider, then Pull, Escape and
        // Exhausted to three rivals. A rival's Pull shows in both scenes, his Escape or Exhausted
        // in the simulator alone.
        foreach (var (rider, order) in riders.Zip([Order.Exhausted, Order.Pull, Order.Escape, Order.Exhausted]))
            rider.TakeOn(order);
        Game.Press("Group1");
        Assert.Equal([true, true, tells, tells], riders.Select(rider => Game.Has($"Member{rider.RiderCode}/Order")));
    }

    [Fact]
    public void The_earlier_screen_has_two_speeds_and_a_button_for_the_bots()
    {
        Scene = SideScene.EarlierRace;
        Quiet();
        // The second press goes from x2 back to x1, which shows that Space never reaches x3 here.
        Assert.Equal(RaceCore.x2, SpeedAfterSpace());
        Assert.Equal(RaceCore.x1, SpeedAfterSpace());
        Game.Press("Bots");
        Assert.True(Race.botsOn);
    }

    [Theory]
    [InlineData(SideScene.EarlierRace, "JP")]
    [InlineData(SideScene.Simulator, "ES")]
    public void A_stage_goes_through_its_zones_to_one_result_and_the_day_moves_on(SideScene scene, string language)
    {
        Scene = scene;
        ToTheStartLine(km: 8, language: language, marks: (3, PointTypes.Sprint));
        Race.raceRiders.ForEach(rider => rider.Role = RaceRoles.None);
        var before = Clock;
        Game.Picture($"{scene}-start-{language}").Press("StartRace");
        // Stops at the choice for the sprint at km 3. The zone then plays in game time, and the
        // button back to the race is not there at once but appears later.
        RunUntil(() => false);
        Game.Press("Launch").Wait(3);
        Assert.False(Game.Has("backToRaceButton"));
        Game.WaitUntil(() => Game.Has("backToRaceButton")).Settle().Picture($"{scene}-zone-{language}");

        ((RaceController)Race).BackToRace();
        // Looks during the short switch, when the panel covers the screen and the view must cut; 2
        // later both panel and button have to be gone.
        Game.Wait(0.1f).Picture($"{scene}-switching-{language}");
        Assert.True(Game.Has("switchingPanel") && Game.Find<RaceScreen>().View.MustCut);
        Game.Wait(2);
        Assert.Equal(RaceStatus.Racing, Race.raceStatus);
        Assert.False(Game.Has("switchingPanel") || Game.Has("backToRaceButton"));

        // The next choice belongs to the finish, as leaving its zone with Enter already yields
        // finished riders.
        RunUntil(() => false);
        Game.Press("Launch").WaitUntil(() => Game.Has("backToRaceButton")).Settle().Key(Key.Enter);
        Assert.NotEmpty(Race.finishedRiders);
        RaceToTheResults();
        Game.Press("okButton");
        Assert.Equal((SceneId.Hub, 1), (Game.Scene, StoredResults));
        Assert.NotEqual(before, Clock);
    }

    [Theory]
    [InlineData(SideScene.EarlierRace)]
    [InlineData(SideScene.Simulator)]
    public void With_the_players_riders_in_the_result_list_opens_and_the_wait_is_short(SideScene scene)
    {
        Scene = scene;
        Quiet(km: 12);
        // The player's riders have about 2 km left and the rivals nearly 12, so the finish shows
        // long before the rest are in.
        MoveAhead(Race.myTeam, 10_000);
        RaceUntil(() => Race.ShowsFinish);
        // The number of cuts is noted at the finish and must be the same once the result is
        // stored, so the wait may not jump to another view.
        var cuts = Race.scenario.Cuts;
        Game.Wait(2).Picture($"{scene}-finish");
        Assert.True(Game.Has("Place8"));

        // The others have some twenty minutes to ride: two at the normal speed.
        Game.WaitUntil(() => Race.ResultStored, atMost: 12);
        Assert.Equal(cuts, Race.scenario.Cuts);
        Assert.True(Game.Wait(0.5f).Picture($"{scene}-finished").Shows("Race finished"));
    }

    [Fact]
    public void The_simulator_asks_before_leaving_and_the_hub_then_decides_the_stage()
    {
        Scene = SideScene.Simulator;
        Quiet();
        Game.Press("ExitButton");
        Assert.True(Race.paused);
        Game.Press("Leave").WaitUntil(() => Game.Scene == SceneId.Hub);
        // The race itself has stored nothing on leaving. The single result turns up only while the
        // hub runs, hence the wait.
        Assert.False(Race.ResultStored);
        Game.WaitUntil(() => StoredResults == 1);
    }

    int SpeedAfterSpace()
    {
        Game.Key(Key.Space);
        return Race.raceNominalSpeed;
    }
}
