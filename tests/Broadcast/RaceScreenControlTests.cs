/*
 * Plays the race screen as a player would, with buttons, keys, sliders and drags, and checks the
 * screen against the state of the race behind it. Most tests set up a race with Quiet, move riders
 * by hand with MoveAhead, let time pass with Wait or RunUntil, and then read labels or look for
 * cards. Moving riders makes groups and gaps at once, without waiting for the race to produce
 * them. The waits matter, since marks, ticker lines and group numbers are read only after the
 * screen had time to follow.
 */
using Musette.Game.Broadcast;
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Tests.Broadcast;

public sealed class RaceScreenControlTests : RaceScreenTest
{
    /// <summary>
    /// Looked up afresh at each use, in the order that raceRiders has then. Tests that need the
    /// same man throughout keep him in a local.
    /// </summary>
    RaceRiderItem Rival => Race.raceRiders.First(rider => !rider.isPlayer);

    [Fact]
    public void Nothing_moves_before_the_start_button_and_speeds_and_cameras_follow_buttons_and_keys()
    {
        ToTheStartLine(30);
        Game.Wait(3);
        // Three seconds have gone by on the screen, but no rider has any race time yet.
        Assert.All(Race.raceRiders, rider => Assert.Equal(0, rider.TotalTime));
        Assert.NotNull(Game.App.View);

        Game.Key(Key.B, control: true).Press("StartRace").Press("x2").Wait(1);
        Assert.Equal(RaceCore.x2, Race.raceCurrentSpeed);
        // Space steps through the speeds: from x2 to x3, and from there round to x1.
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
        // Without an order there is no effort to set, so the slider is missing. Chase is there but
        // barred, and its tooltip gives the reason.
        Assert.False(Game.Has("effortSlider"));
        Assert.False(Game.Find("Chase").IsEnabled);
        Assert.Contains("nobody ahead", Game.Find("Chase").Tooltip);

        Game.Press("Pull").Wait(1).Slide("effortSlider", 2).Wait(1);
        // The slider's position 2 stands for an effort of 0.9.
        Assert.Equal((Order.Pull, 0.9f), (rider.OrderStatus, rider.OrderedEffort));
        Assert.Equal("Pull", Game.Find($"{CardOf(rider)}/Order").Tooltip);

        Game.Key(Key.E).Wait(1).Slide("maxSlider", 1).Key(Key.D).Wait(1);
        // Position 1 of the other slider is a limit of 0.8. The order and its limit outlast the
        // card, which is gone after D.
        Assert.Equal((Order.Escape, 0.8f), (rider.OrderStatus, rider.MaxEffort));
        Assert.False(Game.Has("OrderCard"));
    }

    [Fact]
    public void An_attack_is_announced_holds_the_speed_and_can_be_answered_and_no_speed_drops_to_nothing()
    {
        Quiet();
        var (attacker, rider) = (Rival, Race.myTeam[0]);
        // Chosen before the attack so that there is a speed to hold back, and one to return to at
        // the end.
        Game.Press("x3");
        Race.PrepareAttackInGroup(attacker, 0.8f);
        Game.Wait(1.1f).Picture("race-attack");
        Assert.Contains(attacker.Record.ShortName, Game.Read("TickerLines"));
        Assert.Contains("An attack!", Game.Read("OrderHint"));
        // While the attack is on, the player can neither speed up nor leave.
        Assert.False(Game.Find("x3").IsEnabled || Game.Find("ExitButton").IsEnabled);
        Game.WaitUntil(() => Game.Find(CardOf(rider)).Halo.Alpha > 0, atMost: 1);

        Game.Key(Key.Digit1).Picture("race-answer").Key(Key.V);
        // Goes on until no attack is left and looks at the speed labels every half second, since a
        // drop to 0.0 could be brief.
        for (; Race.attacksInProgress > 0; Game.Wait(0.5f))
            Assert.DoesNotContain(Game.All<Label>(), label => label is { Name: "Speed", Text: "0.0" });
        Assert.Equal(attacker.Group, rider.Group);
        // Groups count from the front, so the smaller number is the one ahead: the teammate who
        // did not answer was left behind.
        Assert.True(rider.Group < Race.myTeam[1].Group);
        Assert.True(Game.Wait(1).Find<Button>("x3").IsSelected);
    }

    [Fact]
    public void The_ticker_numbers_the_attacked_group_as_it_is_counted_now_until_the_attacker_has_left_it()
    {
        Quiet();
        var (attacker, away) = (Race.myTeam[0], Race.raceRiders.Where(rider => !rider.isPlayer).Take(2).ToList());
        // The two in front become group 1, which makes the attacker's bunch G2.
        MoveAhead(away, 2000);
        Game.Wait(1);
        Race.PrepareAttackInGroup(attacker, 0.8f);
        Assert.EndsWith("attacks G2", Game.Wait(1.1f).Read("TickerLines"));

        // Splitting the pair makes one more group ahead, so the line already on the ticker has to
        // change from G2 to G3.
        MoveAhead(away[..1], 2000);
        Assert.EndsWith("attacks G3", Game.Wait(1).Picture("race-attack-recounted").Read("TickerLines"));

        Game.WaitUntil(() => attacker.OrderStatus.Attacks, atMost: 5);
        // Once the attacker is away the line ends without a group number.
        Assert.EndsWith("attacks", Game.Picture("race-attack-away").Read("TickerLines"));
    }

    [Fact]
    public void Riders_are_dragged_or_clicked_to_their_parts_and_nobody_is_launched_without_a_competitor()
    {
        Quiet(30, (5, PointTypes.Sprint));
        // The condition is never true, so the run ends only when something else stops it. Here
        // that is the choice of riders for the sprint.
        RunUntil(() => false);
        var scene = Race.scenario.Choice!;
        string Card(int index) => $"Card{scene.Candidates[index].RiderCode}";
        // Copied first, because a click on a placed rider takes him out of the very list that is
        // gone through. Afterwards nobody has a part.
        foreach (var placed in scene.LeadOuts.Append(scene.Competitor!).ToList())
            Game.Press($"Card{placed.RiderCode}");
        Game.Press("Launch").Key(Key.Escape).Picture("race-point-bunch");
        // Neither Launch without a competitor nor Escape gets the race going again.
        Assert.Equal(RaceStatus.Halted, Race.raceStatus);

        // Rider 0 is to compete, 1 is dragged and 2 and 3 are clicked to the lead-outs.
        Game.Drag(Card(0), "Competitor").Drag(Card(1), "LeadOuts").Press(Card(2)).Press(Card(3));
        // Rider 4 takes the place of 0, 1 is dragged back and 3 clicked away, which leaves 4 with
        // 2 to lead him out.
        Game.Drag(Card(4), "Competitor").Drag(Card(1), "Candidates").Press(Card(3));
        Assert.Equal(scene.Candidates[4], scene.Competitor);
        Assert.Equal([scene.Candidates[2]], scene.LeadOuts);

        Game.Press("Launch");
        RunUntil(() => !Race.scenario.special);
        Assert.Contains(scene.Point.passedPeople[0].Record.ShortName, Game.Read("PointOverlay/Place1"));
        // The overlay with the places closes by itself within seven seconds.
        Assert.False(Game.Wait(7).Has("PointOverlay"));
    }

    /// <summary>
    /// With nobody ahead the full prizes are offered. Twelve riders ahead leave 3, 2 and 1 point,
    /// and 23 leave nothing.
    /// </summary>
    [Theory]
    [InlineData(30, 0, "20, 17, 15")]
    [InlineData(30, 12, "3, 2, 1 pts")]
    [InlineData(5, 23, "no points left")]
    public void A_sprint_opens_as_planned_offers_what_those_ahead_leave_and_Enter_confirms_it(float km, int ahead, string prizes)
    {
        Quiet(km, (5, PointTypes.Sprint));
        Race.myTeam.ForEach(rider => rider.PlannedRole = RaceRoles.Domestique);
        // The planned roles go to the two weakest sprinters, so the proposal can only come from
        // the plan and not from the riders' strength.
        var weakest = Race.myTeam.OrderBy(rider => rider.Factors.SprintMult).ToList();
        weakest[0].PlannedRole = RaceRoles.Sprinter;
        weakest[1].PlannedRole = RaceRoles.Launcher;
        MoveAhead(Race.raceRiders.Where(rider => !rider.isPlayer).Take(ahead), 900);
        RunUntil(() => false);
        var scene = Race.scenario.Choice!;
        Assert.Contains(prizes, Game.Picture("race-point-planned").Read("SpecialPanel"));

        // Enter alone takes the proposal as it stands, with the planned sprinter and his launcher.
        Game.Key(Key.Enter);
        Assert.Equal((RaceStatus.Racing, weakest[0]), (Race.raceStatus, scene.Competitor));
        Assert.Equal([weakest[1]], scene.LeadOuts);
    }

    [Fact]
    public void A_dropped_riders_card_says_so_for_a_while_but_not_when_a_few_ride_away()
    {
        Quiet();
        var weak = Race.myTeam[1];
        Race.myTeam[..3].ForEach(rider => rider.TakeOn(Order.Pull));
        // One rival riding off leaves the bunch whole, so nobody in it counts as dropped.
        MoveAhead([Rival], 400);
        Assert.False(Game.Wait(2).Has("Dropped"));

        // Makes the rider too weak to hold the pace. Drop is set before he has lost the group, and
        // the mark may not come that early.
        Array.Fill(weak.Multipliers, 0.3f);
        Game.WaitUntil(() => weak.Drop, atMost: 3);
        // Again a single rider leaves, this time while the weak one is already struggling. That
        // must not set off the mark either.
        MoveAhead([Race.GroupOf(weak).Members[0]], 400);
        Assert.False(Game.Wait(1).Has("Dropped"));
        Game.WaitUntil(() => Game.Has($"{CardOf(weak)}/Dropped"), atMost: 10).Picture("race-dropped");
        Assert.False(Game.Has($"{CardOf(Race.myTeam[0])}/Dropped"));
        // The mark is for a while only and has to be gone ten seconds later.
        Assert.False(Game.Wait(10).Has("Dropped"));
    }

    [Fact]
    public void The_strengths_show_the_groups_pace_and_the_card_that_of_a_rider_who_cannot_hold_it()
    {
        Quiet();
        var weak = Race.myTeam[0];
        Array.Fill(weak.Multipliers, 0.4f);
        // A negative distance moves him back, here by 20.
        MoveAhead([weak], -20);
        Game.Key(Key.Digit1).Key(Key.I).WaitUntil(() => weak.Drop, atMost: 3).Wait(0.5f);

        Assert.EndsWith("31.4 km/h", Game.Read("GroupDetails"));
        // The group's panel and the card differ on purpose: 31.4 for the group, 22 and a fraction
        // for the one who cannot follow.
        Assert.StartsWith("22.", Game.Read($"{CardOf(weak)}/Speed"));
    }

    [Fact]
    public void In_a_sprint_one_speed_is_shown_up_to_the_line_also_when_the_winner_is_already_there()
    {
        Quiet(6);
        RunUntil(() => false);
        var weak = Race.scenario.Choice!.Candidates[0];
        // Halved so that he is still sprinting when the winner is over the line.
        Array.Fill(weak.Multipliers, 0.5f);
        Race.scenario.Choice.Compete(weak);
        Race.CreatePeople();
        Game.Wait(1.2f);

        HashSet<string> shown = [];
        // Read every 0.2 seconds until he is through. The set keeps each different text once.
        for (; Race.scenario.FigureOf(weak).Sprinting; Game.Wait(0.2f))
            shown.Add(Game.Read("Speed"));
        // One text means that the speed never changed on the screen. It also fails if the loop
        // read nothing.
        Assert.Single(shown);
    }

    [Fact]
    public void On_the_way_to_a_climb_without_points_left_the_card_shows_the_speed_that_the_race_has()
    {
        Quiet(30, (12, PointTypes.Climb4));
        var figure = Race.scenario.FigureOf(Race.myTeam[1]);
        // All are sent for the line where it is steep, and soon ride on the flat.
        Race.Field.stageData[Race.points[0].pointInDB - RaceControllerV2.LookAhead].Slope = 12;
        MoveAhead([Rival], 2000);
        // Waits for the moment when he still sprints for the line but the road is already flat,
        // where the two speeds could be mixed up.
        RunUntil(() => figure is { Sprinting: true, Rider.Slope: 0 });

        Assert.StartsWith("33.", Game.Read($"{CardOf(figure.Rider)}/Speed"));
    }

    [Fact]
    public void A_rider_who_gets_back_to_his_group_is_no_longer_marked_as_dropped()
    {
        Quiet();
        var rider = Race.myTeam[1];
        // Moving everybody else ahead drops him at once, without making him weak.
        MoveAhead(Race.raceRiders.Except([rider]), 400);
        Game.WaitUntil(() => Game.Has($"{CardOf(rider)}/Dropped"), atMost: 3);

        // Puts him level with a rider of the bunch, so the mark goes because he is back.
        rider.Position = Rival.Position;
        Assert.False(Game.Wait(2).Has("Dropped"));
    }

    /// <summary>
    /// Two gone out of four is not enough, three out of five is. The one of a pair who is left
    /// alone is marked as well.
    /// </summary>
    [Theory]
    [InlineData(2, 1, true)]
    [InlineData(4, 2, false)]
    [InlineData(5, 3, true)]
    public void Who_loses_most_of_his_group_was_dropped_even_beside_the_one_who_led_it(int together, int gone, bool marked)
    {
        Quiet();
        var rider = Race.myTeam[1];
        // Puts the rider in front of the bunch with rivals only: for 4 together, three rivals and
        // himself.
        MoveAhead(Race.raceRiders.Where(other => !other.isPlayer).Take(together - 1).Append(rider), 3000);
        Game.Wait(2);
        // Makes sure that the group has the size the case is about before it is split.
        Assert.Equal(together, Race.GroupOf(rider).Riders);

        // The leavers come from the end of the members, so those at its beginning stay beside the
        // rider.
        MoveAhead(Race.GroupOf(rider).Members.Where(other => other != rider).TakeLast(gone), 400);
        Assert.Equal(marked, Game.Wait(2).Has("Dropped"));
    }

    [Fact]
    public void Who_loses_his_group_while_all_race_for_a_sprint_is_marked_behind_its_line()
    {
        Quiet(30, (12, PointTypes.Sprint));
        var rider = Race.myTeam[1];
        RunUntil(() => false);
        // Suggest fills the parts, so that Launch is accepted.
        Game.Press("Suggest").Press("Launch");
        // The group is lost in the middle of the sprint, when the mark still has to wait.
        MoveAhead(Race.raceRiders.Except([rider]), 1000);
        for (Game.Wait(1.2f); Race.scenario.FigureOf(rider).Sprinting; Game.Wait(0.1f))
            Assert.False(Game.Has("Dropped"));

        // Behind the line the mark has to come after all, within 1.2 seconds.
        Assert.True(Game.Wait(1.2f).Has($"{CardOf(rider)}/Dropped"));
    }

    [Fact]
    public void Who_has_finished_is_no_longer_marked_as_dropped()
    {
        Quiet(20);
        var rider = Race.myTeam[1];
        MoveAhead(Race.raceRiders.Except([rider]), 4000);
        Game.WaitUntil(() => Game.Has($"{CardOf(rider)}/Dropped"), atMost: 3);

        // The mark is seen first and then has to go with the finish, so the last check cannot pass
        // for want of a mark.
        RaceUntil(() => rider.Finished);
        Assert.False(Game.Has($"{CardOf(rider)}/Dropped"));
    }

    [Fact]
    public void Who_led_the_bunch_until_it_rode_past_him_was_not_dropped()
    {
        Quiet();
        var pullers = Race.myTeam[..2];
        // Riding all out brings the two to the front, and the bunch is only moved past them after
        // that.
        pullers.ForEach(rider => rider.TakeOn(Order.AllOut));
        Game.Wait(2);

        MoveAhead(Race.raceRiders.Except(pullers), 400);

        Assert.False(Game.Wait(2).Picture("race-pullers-passed").Has("Dropped"));
        // The two behind are named as chasers, not as dropped, although the peloton is in front.
        Assert.Equal(["Peloton", "Chasers"], Race.groupData.Select(group => GroupNames.Of(group, Race)));
    }

    [Fact]
    public void A_rivals_rating_shows_once_he_was_scouted()
    {
        // The remainder spreads the marks 0 to 3 over the riders, so every kind is in the race. It
        // has to be stored before the career starts.
        using var game = new TestGame().StartCareer(prepare: store =>
            store.EjecutarNonQuery(store.Db, "UPDATE Rider SET Scouted = RiderCode % 4"));
        var race = game.Store.GetRaces(game.Store.Db).First(race => race.StageType(1) == StageTypes.Flat);
        var riders = game.OpenPreparation(race.RaceCode).PlayStage().Find<RaceScreen>().Race.raceRiders;

        game.Press("StartRace").Press("Group1").Picture("race-scouted");

        // The rating shows for the player's own riders and for rivals whose mark is Seen or
        // ReportWaiting. The rest show a question mark.
        Assert.All(riders, rider => Assert.Equal(
            rider.isPlayer || rider.RiderCode % 4 is ScoutingMark.Seen or ScoutingMark.ReportWaiting ? $"{rider.Average}" : "?",
            game.Read($"Member{rider.RiderCode}/Average")));
    }

    [Fact]
    public void Half_an_hour_down_nobody_chases()
    {
        Quiet(60);
        // A copy, so the slices below mean the same riders whatever becomes of the order in
        // raceRiders.
        var riders = Race.raceRiders.ToList();
        MoveAhead(riders[..5], 30_000);
        MoveAhead(riders[5..7], 6000);
        RunUntil(() => Race.raceRiders[^1].Position > 20_000);

        Assert.InRange(Race.groupData[1].TimeFromFirst, 30 * 60, 40 * 60);
        // The pair is named after the one with the higher average, and the bunch behind stays the
        // peloton despite half an hour's gap.
        Assert.Equal(
            ["Head of the race", riders[5..7].MaxBy(rider => rider.Record.Average)!.Record.Surname, "Peloton"],
            Race.groupData.Select(group => GroupNames.Of(group, Race)));
    }

    // Only the biggest group gains on those ahead. As long as that is the last one, it is within five minutes of the peloton.
    [Theory]
    [InlineData(new[] { 3, 1, 6 }, "Head of the race|*|Chasers|Peloton")]
    [InlineData(new[] { 3, 11, 27, 38, 4 }, "Head of the race|Chasers|Chasers|Peloton|Dropped|Dropped")]
    [InlineData(new[] { 3, 11, 27, 50, 4 }, "Head of the race|Chasers|Chasers|Peloton|Dropped|Gruppetto")]
    [InlineData(new[] { 29, 15, 4 }, "Head of the race|Chasers|Chasers|Peloton")]
    public void Groups_have_the_names_that_a_commentator_would_give_them(int[] sizes, string names)
    {
        Quiet(60);
        var riders = Race.raceRiders.ToList();
        // Skips those already placed, so the sizes 3, 1 and 6 put riders 0 to 2 at 3000, rider 3
        // at 2000 and the next six at 1000. The rest of the field makes the last group.
        foreach (var (index, size) in sizes.Index())
            MoveAhead(riders.Skip(sizes[..index].Sum()).Take(size), 1000 * (sizes.Length - index));
        RunUntil(() => Race.raceRiders[^1].Position > 7000);

        // The star stands for a lone rider's surname. In that case he is rider 3, right behind the
        // three in front.
        Assert.Equal(
            names.Replace("*", riders[3].Record.Surname, StringComparison.Ordinal).Split('|'),
            Race.groupData.Select(group => GroupNames.Of(group, Race)));
    }

    [Fact]
    public void At_an_empty_finish_line_the_player_is_told_how_to_end_the_wait()
    {
        Quiet(20);
        // Sends the followed rider so far ahead that he finishes while the others are still out.
        MoveAhead([Race.rider3D], 15_000);
        RaceUntil(() => Race.rider3D.Finished);
        Assert.True(Game.Press("x1").Wait(8).Picture("race-empty-line").Shows("still on the road"));

        // Following another rider takes the view away from the line, and the hint goes with it.
        Assert.False(Game.Press(CardOf(Race.myTeam[0])).Key(Key.Escape).Shows("still on the road"));
    }

    [Fact]
    public void At_the_finish_the_ticker_leaves_the_top_of_the_picture_to_the_banner()
    {
        Quiet(6);
        RaceUntil(() => Race.finishedRiders.Count > 0);
        Assert.Contains("wins", Game.Picture("race-line").Read("TickerLines"));
        // The ticker has to sit in the lower part of the picture here.
        Assert.InRange(Game.Find("TickerLines").Bounds.Top, 480, 600);
    }

    [Theory]
    [InlineData("Group1")]
    [InlineData(null)]
    public void With_panels_open_on_both_sides_the_ticker_shows_its_latest_line_below_them(string? group)
    {
        Quiet();
        // Opens the rider's panels on one side. The next line opens a group or the standings on
        // the other.
        Game.Key(Key.Digit1).Key(Key.I).Press(Game.Find("switchButton").Shown[1]);
        _ = group is null ? Game.Key(Key.S) : Game.Press(group);
        Race.Ticker.Announce(Rival, TickerAction.Attack);
        // Announced second, so this is the line that has to remain when there is room for just
        // one.
        Race.Ticker.Announce(Race.myTeam[1], TickerAction.Answer);

        var ticker = Game.Wait(1.1f).Picture($"race-ticker-beside-{group ?? "standings"}").Find("TickerLines");

        Assert.Contains(Race.myTeam[1].Record.ShortName, Game.Read("TickerLines"));
        Assert.Equal(1, ticker.Opacity);
        Assert.DoesNotContain(ticker.Descendants().OfType<Label>(), label => label.IsCut);
        // Single makes sure that only one line is shown, and its top may not reach into the panel
        // above.
        Assert.True(Assert.Single(ticker.Shown).Bounds.Top >= Game.Find("RiderStatsPanel").Bounds.Bottom);
    }

    [Fact]
    public void A_surname_too_long_for_the_list_of_groups_is_told_whole_wherever_its_row_is_pointed_at()
    {
        Quiet();
        var alone = Rival;
        // Changed on the record itself, which the list and the tooltip both read.
        alone.Record.Surname = "Etxeberria Goikoetxea de la Fuente";
        MoveAhead([alone], 2000);

        Game.Wait(2).Hover("Group1").Wait(1).Picture("race-long-surname");

        Assert.Contains(alone.Record.Surname, Game.Find<TooltipBubble>().Text);
    }

    [Fact]
    public void Many_groups_scroll_to_the_followed_one_and_show_their_true_gaps()
    {
        Quiet(60);
        // False sorts first, so the player's riders fill the first groups of four, and these stay
        // furthest back. The list is finished before anybody is moved, as moving may change the
        // order it is read from.
        foreach (var (index, riders) in Race.raceRiders.OrderBy(rider => !rider.isPlayer).Chunk(4).Index().ToList())
            MoveAhead(riders, index * 300);
        RunUntil(() => Race.raceRiders[^1].Position > 12_000);
        // The two groups in front become one: every other group changes its number.
        MoveAhead(Race.groupData[1].Members, Race.groupData[0].LeaderPos - Race.groupData[1].LeaderPos);
        Game.Wait(1).Press($"Group{Race.group3D}").Picture("race-many-groups");

        Assert.True(Race.groupData.Count > 20);
        // The followed group is far down the list, so its row is inside only if the list has
        // scrolled.
        Assert.True(Game.Find("GroupList").Bounds.Contains(Game.Find($"Group{Race.group3D}").Bounds.Middle));
        Assert.True(Game.Has($"Member{Race.rider3D.RiderCode}"));
        var head = Race.groupData[0];
        Assert.All(Race.groupData.Skip(1), group =>
        {
            // Reads the text back as seconds: "+2' 05''" is trimmed to "2' 05", split into 2 and
            // 05, and gives 2 × 60 + 5 = 125.
            var shown = Game.Read($"Group{group.Group}/Gap").Trim('+', '\'').Split("' ")
                .Aggregate(0, (seconds, part) => seconds * 60 + int.Parse(part, System.Globalization.CultureInfo.InvariantCulture));
            // The true gap is the distance divided by the speed of the group in front, with five
            // seconds of grace.
            Assert.Equal((head.LeaderPos - group.LeaderPos) / head.Speed, shown, tolerance: 5);
        });

        RaceToTheResults();
        Assert.Equal(1, StoredResults);
    }

    [Fact]
    public void A_group_whose_riders_came_in_with_another_one_is_no_longer_listed()
    {
        Quiet(10);
        var (lone, late) = (Rival, Race.myTeam[..2]);
        MoveAhead(Race.raceRiders.Except(late), 1500);
        // The second push comes on top of the first, so the rival is alone in front of the bunch,
        // and the late two are alone behind it.
        MoveAhead([lone], 1100);
        RaceUntil(() => lone.lastKM);
        var figure = Race.scenario.FigureOf(lone);
        var run = figure.Runs.Dequeue();
        // Slows the lone rider on his last kilometre so that the bunch can reach him.
        figure.Runs.Enqueue(run with { specialSpeed = 1.4f });
        // Third or fourth on the road means he is now among the first of the bunch. His old speed
        // is then put back, so he comes in with them.
        RaceUntil(() => Race.scenario.OnRoad.Take(4).Skip(2).Contains(figure));
        figure.Runs.Enqueue(figure.Runs.Dequeue() with { specialSpeed = run.specialSpeed });
        // Steps the race itself, so that it stops in the very step that leaves a group without
        // riders.
        while (!Race.groupData.Exists(group => group.Riders == 0))
            Race.Step();

        // Group 2 is missing from the list, but group 3 keeps its number.
        Assert.Matches(@"^1 Finished 126 3 Dropped \S+ \S+ 2$", Game.Wait(0.02f, 0.02f).Picture("race-group-come-in").Read("GroupList"));
        Assert.Equal((false, true), (Game.Has("Group2"), Game.Has("Group3")));
        // Asking for the empty group shows none, whereas group 3 still gives its two riders.
        Race.ShowGroup(2);
        Assert.Null(Race.ShownGroup);
        Race.ShowGroup(3);
        Assert.Equal(late.ToHashSet(), Race.ShownGroup?.Members.ToHashSet());
    }

    [Fact]
    public void Between_two_ticks_nothing_is_painted_and_the_middle_never_is()
    {
        Quiet();
        Game.Key(Key.Digit1).Wait(4).Picture("race-quiet");
        // 150 frames of 0.02 seconds are three seconds, and only three of the frames may paint
        // anything: one for each tick.
        var painted = Enumerable.Range(0, 150).Select(_ => Game.Wait(0.02f, 0.02f).App.Display.Paint()).ToList();
        Assert.Equal(3, painted.Count(areas => areas.Count > 0));
        Assert.DoesNotContain(painted.SelectMany(areas => areas), area => area.Contains(640, 360));
    }
}
