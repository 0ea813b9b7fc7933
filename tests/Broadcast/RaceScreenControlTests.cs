using Musette.Game.Broadcast;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Tests.Broadcast;

public sealed class RaceScreenControlTests : RaceScreenTest
{
    RaceRiderItem Rival => Race.raceRiders.First(rider => !rider.isPlayer);

    [Fact]
    public void Nothing_moves_before_the_start_button_and_speeds_and_cameras_follow_buttons_and_keys()
    {
        ToTheStartLine(30);
        Game.Wait(3);
        Assert.All(Race.raceRiders, rider => Assert.Equal(0, rider.TotalTime));
        Assert.NotNull(Game.App.View);

        Game.Key(Key.B, control: true).Press("StartRace").Press("x2").Wait(1);
        Assert.Equal(RaceCore.x2, Race.raceCurrentSpeed);
        Assert.True(Game.Key(Key.Space).Find<Button>("x3").IsSelected);
        Assert.True(Game.Key(Key.Space).Find<Button>("x1").IsSelected);

        var view = Game.Press("CamMoto").Find<RaceScreen>().View;
        Assert.Equal(RaceCamera.CamMoto, view.Camera);
        Game.Key(Key.K);
        Assert.Equal(RaceCamera.Cam, view.Camera);
        Assert.True(Game.Press("Standings").Shows("No result yet"));
    }

    [Fact]
    public void Orders_and_sliders_reach_the_rider_and_a_barred_order_says_why()
    {
        Quiet();
        var rider = Race.myTeam[2];
        Game.Press(CardOf(rider));
        Assert.False(Game.Has("effortSlider"));
        Assert.False(Game.Find("Chase").IsEnabled);
        Assert.Contains("nobody ahead", Game.Find("Chase").Tooltip);

        Game.Press("Pull").Wait(1).Slide("effortSlider", 2).Wait(1);
        Assert.Equal((Order.Pull, 0.9f), (rider.OrderStatus, rider.OrderedEffort));
        Assert.Equal("Pull", Game.Find($"{CardOf(rider)}/Order").Tooltip);

        Game.Key(Key.E).Wait(1).Slide("maxSlider", 1).Key(Key.D).Wait(1);
        Assert.Equal((Order.Escape, 0.8f), (rider.OrderStatus, rider.MaxEffort));
        Assert.False(Game.Has("OrderCard"));
    }

    [Fact]
    public void An_attack_is_announced_holds_the_speed_and_can_be_answered_and_no_speed_drops_to_nothing()
    {
        Quiet();
        var (attacker, rider) = (Rival, Race.myTeam[0]);
        Game.Press("x3");
        Race.PrepareAttackInGroup(attacker, 0.8f);
        Game.Wait(1.1f).Picture("race-attack");
        Assert.Contains(attacker.Record.ShortName, Game.Read("TickerLines"));
        Assert.Contains("An attack!", Game.Read("OrderHint"));
        Assert.False(Game.Find("x3").IsEnabled || Game.Find("ExitButton").IsEnabled);
        Game.WaitUntil(() => Game.Find(CardOf(rider)).Halo.Alpha > 0, atMost: 1);

        Game.Key(Key.Digit1).Picture("race-answer").Key(Key.V);
        for (; Race.attacksInProgress > 0; Game.Wait(0.5f))
            Assert.DoesNotContain(Game.All<Label>(), label => label is { Name: "Speed", Text: "0.0" });
        Assert.Equal(attacker.Group, rider.Group);
        Assert.True(rider.Group < Race.myTeam[1].Group);
        Assert.True(Game.Wait(1).Find<Button>("x3").IsSelected);
    }

    [Fact]
    public void Riders_are_dragged_or_clicked_to_their_parts_and_nobody_is_launched_without_a_competitor()
    {
        Quiet(30, (5, PointTypes.Sprint));
        RunUntil(() => false);
        var scene = Race.scenario.Choice!;
        string Card(int index) => $"Card{scene.Candidates[index].RiderCode}";
        Game.Press("Launch").Key(Key.Escape).Picture("race-point-bunch");
        Assert.Equal(RaceStatus.Halted, Race.raceStatus);

        Game.Drag(Card(0), "Competitor").Drag(Card(1), "LeadOuts").Press(Card(2)).Press(Card(3));
        Game.Drag(Card(4), "Competitor").Drag(Card(1), "Candidates").Press(Card(3));
        Assert.Equal(scene.Candidates[4], scene.Competitor);
        Assert.Equal([scene.Candidates[2]], scene.LeadOuts);

        Game.Press("Launch");
        RunUntil(() => !Race.scenario.special);
        Assert.Contains(scene.Point.passedPeople[0].Record.ShortName, Game.Read("PointOverlay/Place1"));
        Assert.False(Game.Wait(7).Has("PointOverlay"));
    }

    [Fact]
    public void Many_groups_scroll_to_the_followed_one_and_show_their_true_gaps()
    {
        Quiet(60);
        foreach (var (index, riders) in Race.raceRiders.OrderBy(rider => !rider.isPlayer).Chunk(4).Index().ToList())
            MoveAhead(riders, index * 300);
        RunUntil(() => Race.raceRiders[^1].Position > 12_000);
        // The two groups in front become one: every other group changes its number.
        MoveAhead(Race.groupData[1].Members, Race.groupData[0].LeaderPos - Race.groupData[1].LeaderPos);
        Game.Wait(1).Press($"Group{Race.group3D}").Picture("race-many-groups");

        Assert.True(Race.groupData.Count > 20);
        Assert.True(Game.Find("GroupList").Bounds.Contains(Game.Find($"Group{Race.group3D}").Bounds.Middle));
        Assert.True(Game.Has($"Member{Race.rider3D.RiderCode}"));
        var head = Race.groupData[0];
        Assert.All(Race.groupData.Skip(1), group =>
        {
            var shown = Game.Read($"Group{group.Group}/Gap").Trim('+', '\'').Split("' ")
                .Aggregate(0, (seconds, part) => seconds * 60 + int.Parse(part, System.Globalization.CultureInfo.InvariantCulture));
            Assert.Equal((head.LeaderPos - group.LeaderPos) / head.Speed, shown, tolerance: 5);
        });

        RaceToTheResults();
        Assert.Equal(1, StoredResults);
    }

    [Fact]
    public void Between_two_ticks_nothing_is_painted_and_the_middle_never_is()
    {
        Quiet();
        Game.Key(Key.Digit1).Wait(4).Picture("race-quiet");
        var painted = Enumerable.Range(0, 150).Select(_ => Game.Wait(0.02f, 0.02f).App.Display.Paint()).ToList();
        Assert.Equal(3, painted.Count(areas => areas.Count > 0));
        Assert.DoesNotContain(painted.SelectMany(areas => areas), area => area.Contains(640, 360));
    }
}
