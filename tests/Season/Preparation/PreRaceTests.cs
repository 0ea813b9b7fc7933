/*
 * Drives the preparation screen step by step and checks its rules: who may start, which vehicle
 * and staff are on offer, how roles and orders are handed out, and how the player leaves. The base
 * class supplies the career, the tour and Plan, the state behind the screen that most checks
 * compare with the controls. The first stage has six steps (route, riders, crew, bike, strategy,
 * bonus); later ones go without riders and crew, which shifts the step numbers. A step that is not
 * finished holds the player back and gives its reason in Gate.
 */
using Musette.Game.Common;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public sealed class PreRaceTests : PreparationTest
{
    [Fact]
    public void The_line_up_takes_five_to_eight_riders()
    {
        Open().Press("Next");
        var squad = Plan.squadList;
        squad[..4].ForEach(rider => Game.Press(Row(rider)));
        // Neither Next nor a jump to the last step gets past an unfinished line-up. The rider rows
        // can still be pressed afterwards, so the player has stayed on this step.
        Game.Press("Next").Press("Step6");
        Assert.Equal("At least 5 riders must start (chosen: 4)", Game.Read("Gate"));

        // The fifth rider meets the minimum, and the message goes away at once, without another
        // press on Next.
        Assert.False(Game.Press(Row(squad[4])).Has("Gate"));
        // The range holds four riders, numbers 6 to 9 of the squad, ticked by their boxes this
        // time. Three fill the line-up to eight and the ninth is refused, so his box stays off.
        squad[5..9].ForEach(rider => Game.Press(Row(rider) + "/Check"));
        Assert.Equal(squad[..8], Plan.riderList);
        Assert.False(Game.Find<Check>(Row(squad[8]) + "/Check").IsOn);
        Assert.Equal("8 of 8", Game.Read("Count"));
    }

    [Fact]
    public void Ticks_follow_their_riders_through_sorting_and_a_step_back()
    {
        Open().Press("Next").Press("Suggest");
        var lineUp = Plan.riderList;
        Game.Press("SortAverage").Press("Next").Press("Back");

        // The order on screen is read from the position of the rows, because Plan.squadList need
        // not follow the sorting of the table.
        var rows = Plan.squadList.OrderBy(rider => Game.Find(Row(rider)).Bounds.Top).ToList();
        Assert.Equal(rows.Select(rider => rider.Average).Order(), rows.Select(rider => rider.Average));
        // The ticks are read back in squad order, the order the line-up had when it was suggested
        // before the sorting.
        Assert.Equal(lineUp, Plan.squadList.Where(rider => Game.Find<Check>(Row(rider) + "/Check").IsOn));
    }

    [Fact]
    public void A_vehicle_or_a_mechanic_who_is_away_is_not_offered()
    {
        var elsewhere = Store.OneDayRace();
        // Vehicle 2 and the stronger mechanic are taken away before the screen opens. The
        // suggestion then has to fall back on vehicle 1 and the weaker mechanic.
        Store.BlockFleet(Store.Db, FleetCode: 2, elsewhere.RaceCode, Days: 1, VehicleStatus.AtRace);
        Run("UPDATE Mechanic SET Status = 1 WHERE Surname = 'Etxeberria-Lund'");
        Open().Press("Next").Press("Suggest").Press("Next");

        Assert.False(Game.Find("Vehicle2").IsEnabled);
        // A vehicle that is away names the race that holds it.
        Assert.Contains(elsewhere.Name, Game.Read("Vehicle2"));
        Assert.Equal(1, Plan.Crew!.Vehicle!.FleetCode);
        Assert.Equal(["Vasseur"], Plan.Crew.Available(StaffKind.Mechanic).Select(member => member.Surname));
    }

    [Theory]
    [InlineData("vehicle", "UPDATE Fleet SET Status = 2", "No vehicle")]
    [InlineData("riders", "UPDATE Rider SET Status = 2 WHERE RiderCode % 8 > 0", "At least 5 riders")]
    [InlineData("anybody", "UPDATE Rider SET Status = 2", "chosen: 0")]
    public void A_club_that_cannot_start_is_told_why_and_gets_back_to_the_hub(string lacking, string mishap, string reason)
    {
        Open();
        Run(mishap);
        // The mishap strikes after the screen was opened, so the scene is started again to read
        // the changed tables. Pressing Suggest shows that even the suggestion cannot fill the gap.
        Game.Start(SceneId.PreRace).Press("Next").Press("Suggest").Press("Step6").Picture("pre-race-without-" + lacking);
        Assert.Contains(reason, Game.Read("Gate"));
        // The way back must stay open although no step forward is.
        Assert.Equal(SceneId.Hub, Game.Press("Step1").Press("Back").Press("Confirm").Scene);
    }

    [Fact]
    public void Every_rider_needs_a_role_and_a_taken_one_is_swapped()
    {
        // These are positions in the list of roles, used to build the Option names, not values of
        // RaceRoles.
        const int Leader = 0, Launcher = 2, Domestique = 3;
        Open(stage: 2).Press("Step3");
        var riders = Plan.riderList;
        // A rider without a role has a ChooseRole button and one with a role has Role; Look gives
        // null when the first is missing, so Find takes the second.
        void Give(int rider, int option) =>
            Game.Press(Game.Look(Row(riders[rider]) + "/ChooseRole") ?? Game.Find(Row(riders[rider]) + "/Role")).Press($"Option{option}");
        // Riders 0 to 6 get one leader, three launchers and three domestiques, which leaves rider
        // 7 without a role.
        foreach (var (rider, option) in new[] { Leader, Launcher, Launcher, Launcher, Domestique, Domestique, Domestique }.Index())
            Give(rider, option);
        Assert.Equal($"{riders[7].Surname} has no role yet", Game.Press("Next").Read("Gate"));

        // A fourth launcher pushes out rider 3, the last one named. Rider 7 had no role to give in
        // exchange, so rider 3 is left with none.
        Give(7, Launcher);
        Assert.Equal($"{riders[3].Surname} has no role yet", Game.Read("Gate"));
        Give(3, Domestique);
        // Now rider 7 brings a role along: he becomes leader and rider 0 takes over his place as
        // launcher.
        Give(7, Leader);
        Assert.Equal(RaceRoles.Launcher, Plan.Strategy.RoleOf(riders[0]));
        Assert.Equal([riders[7]], Plan.Strategy.Holders(RaceRoles.Leader));
        Assert.True(Game.Press("Next").Has("Play"));
    }

    [Theory]
    [InlineData(StageOrder.Mountain, false)]
    [InlineData(StageOrder.Points, false)]
    [InlineData(StageOrder.Escapes, true)]
    [InlineData(StageOrder.Attacks, true)]
    public void Only_escapes_and_attacks_are_for_several_riders(StageOrder order, bool isForSeveral)
    {
        Open().Press("Next").Press("Suggest").Press("Step5");
        var (first, second) = ($"{Row(Plan.riderList[0])}/{order}", $"{Row(Plan.riderList[1])}/{order}");
        // Both riders are pressed once. An order for several is then on for the second as well,
        // while a single order stays with the first and the second press does nothing.
        Assert.Equal(isForSeveral, Game.Press(first).Press(second).Find<Toggle>(second).IsOn);
        // The same presses again turn the first rider off. An order for several goes off for the
        // second too, but a single one has just become free, so this time the second gets it.
        Assert.Equal(!isForSeveral, Game.Press(first).Press(second).Find<Toggle>(second).IsOn);
    }

    [Fact]
    public void A_change_of_the_line_up_frees_only_the_role_and_orders_of_who_leaves()
    {
        Open().NextToTheStartLine();
        var leader = Plan.Strategy.Holders(RaceRoles.Leader).Single();
        // The leader goes and a rider from outside the line-up comes in, so the number of starters
        // is unchanged and only the missing role can stop the jump to Step6.
        var newcomer = Plan.squadList.First(rider => !Plan.Rides(rider));
        Game.Press("Back").Press(Row(leader) + "/Escapes");
        Game.Press("Step2").Press(Row(leader)).Press(Row(newcomer)).Press("Step6");

        Assert.Equal($"{newcomer.Surname} has no role yet", Game.Read("Gate"));
        Assert.Empty(Plan.Strategy.Holders(RaceRoles.Leader));
        Assert.False(Plan.Strategy.Has(leader, StageOrder.Escapes));
    }

    [Fact]
    public void Leafing_through_the_stages_leaves_today_as_it_is()
    {
        // Both clicks of the double press count: from stage 2 back to 1, then on to 3. The tour
        // has one stage a day, so stage 3 falls on StartDate + 2.
        Open(stage: 2).Press("PrevStage").DoublePress("NextStage");
        Assert.Contains($"Stage 3 of {Tour.Stages}  ·  Day {Tour.StartDate + 2}", Game.Read("StageHead"));
        Assert.True(Game.Shows($"Days {Tour.StartDate} to {Tour.EndDate}"));
        Assert.False(Game.Press("Stage1").Find("PrevStage").IsEnabled);
        Assert.False(Game.Press($"Stage{Tour.Stages}").Find("NextStage").IsEnabled);

        Game.NextToTheStartLine().Press("Simulate");
        // One result is kept per stage. Two of them mean that stage 2 was ridden, not the stage
        // last looked at.
        Assert.Equal(2, Store.GetRaceClasification(Store.Db, Tour.RaceCode).Count);
    }

    [Fact]
    public void Leaving_half_way_asks_first_and_stores_nothing()
    {
        Open();
        var before = Stored();
        // With nothing changed yet, Escape goes straight to the hub without a question.
        Assert.Equal(SceneId.Hub, Game.Key(Key.Escape).Scene);

        // The first Escape asks whether to leave and the second takes the question back, so the
        // player is still in the preparation.
        Game.Press("DayButton").NextToTheStartLine().Press("BonusBoth").Press("Step1").Key(Key.Escape).Key(Key.Escape);
        Assert.Equal(SceneId.PreRace, Game.Scene);
        Assert.Equal(SceneId.Hub, Game.Key(Key.Escape).Press("Confirm").Scene);
        Assert.Equal(before, Stored());
    }

    [Fact]
    public void Enter_alone_leads_to_the_start_line_and_a_double_click_does_not_run_over_it()
    {
        Open();
        // Seven presses are more than the five moves between six steps, yet the last must not set
        // off the race: Play has to be there still.
        for (var presses = 0; presses < 7; presses++)
            Game.Key(Key.Enter);
        Assert.True(Game.Has("Play"));
        // The second click of the pair comes when the last step is already open, and must not
        // launch the stage.
        Assert.True(Game.Press("Back").DoublePress("Next").Has("Play"));
    }
}
