/*
 * Launches stages from the preparation screen and checks what reaches the database: race entry,
 * strategies, tokens, satisfaction and the state of the day. A test prepares with buttons, keeps
 * Plan and State in variables, launches with Play or Simulate, and compares the stored rows with
 * what was chosen. Plan must be kept beforehand because the launch leaves the screen. SQL triggers
 * make single writes fail on purpose, to show which failures undo the whole launch and which are
 * only logged.
 */
using Musette.Game.Common;
using Musette.Game.Season;

namespace Musette.Tests.Season;

public sealed class RaceLaunchTests : PreparationTest
{
    /// <summary>
    /// GetDay gives the day at index 0 and the state within that day at index 1. A launch moves the
    /// state on by one.
    /// </summary>
    int State => Store.GetDay(Game.User.gameID)[1];
    int Club => Game.User.ToUserTeam().TeamCode;

    [Fact]
    public void The_first_stage_enters_and_blocks_whom_the_player_chose()
    {
        Open().Press("Next").Press("Suggest").Press("Next");
        var (plan, state) = (Plan, State);
        // The trainer is picked from the list, while the mechanic is the one already suggested and
        // is not pressed at all.
        var (trainer, mechanic) = (plan.Crew!.Available(StaffKind.Trainer)[0], plan.Crew.Chosen(StaffKind.Mechanic)!);
        // The physio pressed here is the one already chosen, so the press lets him go; the entry
        // is then stored with 0 for the physio.
        Game.Press("Vehicle1").Press($"Trainer{trainer.Code}").Press($"Physio{plan.Crew.Chosen(StaffKind.Physio)!.Code}").PlayStage();

        Assert.Equal((SceneId.Race, state + 1), (Game.Scene, State));
        var entry = Store.GetRaceTeamData(Store.Db, Tour.RaceCode).Single(club => club.TeamCode == Club);
        Assert.Equal((1, trainer.Code, mechanic.Code, 0), (entry.Fleet, entry.Trainer, entry.Mechanic, entry.Physio));
        // The chosen riders are blocked for this race and for as many days as it has stages.
        Assert.Equal(
            plan.riderList.Select(rider => rider.RiderCode).Order(),
            Store.Rows<int>(Store.Db, """
                SELECT RiderCode FROM Rider
                WHERE TeamCode = @Club AND Status = 1 AND StatusType = @RaceCode AND StatusDays = @Stages ORDER BY 1
                """, new { Club, Tour.RaceCode, Tour.Stages }));
        Assert.Equal([Tour.Name, ""], Store.FleetBasicData(Store.Db).Select(vehicle => vehicle.StatusName));
        // Two of each kind were hired. One trainer and one mechanic leave with the race, and both
        // physios stay free.
        Assert.Equal([1, 1, 2], RaceCrew.Kinds.Select(kind => Store.GetStaff(Store.Db, kind, free: true).Count));
    }

    [Fact]
    public void The_line_up_is_entered_in_the_order_of_the_list_at_its_last_change()
    {
        // The first sorting puts the weakest on top, and Suggest then makes the last change to the
        // line-up. The second press only turns the display round and must not affect what is
        // entered.
        Open().Press("Next").Press("SortAverage").Press("Suggest").Press("SortAverage");
        var weakestFirst = Plan.riderList.OrderBy(rider => rider.Average).Select(rider => rider.RiderCode).ToList();
        Game.PlayStage();

        Assert.Equal(weakestFirst, Strategies(stage: 1).Select(row => row.RiderCode));
    }

    [Fact]
    public void A_later_stage_stores_roles_orders_bike_and_bonus_and_the_riders_take_it_to_heart()
    {
        // Satisfaction starts in the middle of its range so that it can move either way, and equal
        // contracts make the changes depend on the role alone.
        Run("UPDATE RiderContract SET Role = 2; UPDATE Rider SET Satisfaction = 50");
        Open(stage: 2).Press("Next").Press("Bike3").Press("Next");
        var (plan, tokens) = (Plan, Store.Tokens(Store.Db));
        var before = Satisfactions();
        // The value of the order serves as the index of the rider, so the first four riders get
        // one order each.
        foreach (var order in Enum.GetValues<StageOrder>())
            Game.Press($"{Row(plan.riderList[(int)order])}/{order}");
        Game.Choose("Role", 0);
        // Once the first rider has his role, the loop gives option 3 to whoever still shows a
        // ChooseRole button, and ends when nobody does.
        while (Game.Has("ChooseRole"))
            Game.Press("ChooseRole").Press("Option3");
        Game.Press("Next").Press("BonusSecond").Press("Play");

        var rows = Strategies(stage: 2);
        Assert.Equal(plan.riderList.Select(rider => rider.RiderCode), rows.Select(row => row.RiderCode));
        // The first digit is the role and the next four are the orders for mountain, points,
        // escapes and attacks. The fifth rider shows a row without any order.
        Assert.Equal(
            ["1 1000", "3 0100", "3 0010", "3 0001", "3 0000"],
            rows.Take(5).Select(row => $"{row.Role:D} {row.Mountain}{row.Points}{row.Escapes}{row.Attacks}"));
        // A single bonus goes into Bonus1 even when it was the second drawn; its kind stands
        // before the dash, and Bonus2 stays empty.
        Assert.All(rows, row => Assert.Equal(
            (1, 3, $"{plan.Bonus.Drawn[1]}", ""),
            (row.Category, row.Bike, row.Bonus1.Split('-')[0], row.Bonus2)));
        // One bonus alone is free; only taking both is paid for.
        Assert.Equal(tokens, Store.Tokens(Store.Db));
        // Under the same contract the leader gains a point, while the riders with the other role
        // lose one.
        Assert.Equal([1, -1, -1], plan.riderList.Take(3).Select(rider => Satisfactions()[rider.RiderCode] - before[rider.RiderCode]));
    }

    [Fact]
    public void A_time_trial_is_simulated_with_the_marked_riders_flat_out()
    {
        Run("UPDATE RiderContract SET Role = 1; UPDATE Rider SET Satisfaction = 50");
        Open(Tour.TimeTrialStage()).Press("Step3");
        var (plan, before) = (Plan, Satisfactions());
        // A time trial can only be simulated, so there is no Play on its last step.
        Assert.False(Game.Press(Row(plan.riderList[1]) + "/Flat out").Press("Next").Has("Play"));
        // The launch is written directly, without riding the stage, so the check covers just what
        // Write stores.
        new RaceLaunch(Store, plan).Write();

        // Only the marked rider, second in the line-up, has a role; a rider who is not marked is
        // stored with 0 and does not hold up the launch.
        Assert.Equal([0, 1, 0, 0, 0, 0, 0, 0], Strategies(plan.todayStage).Select(row => (int)row.Role));
        Assert.Equal(before, Satisfactions());
    }

    [Fact]
    public void After_a_time_trial_every_rider_has_his_own_time()
    {
        Open(Tour.TimeTrialStage()).NextToTheStartLine().Press("Simulate").Picture("result-time-trial");

        // The last row is the stage just ridden, and index 1 in it is the rider in second place.
        var second = ResultText.Parse(Store.GetRaceClasification(Store.Db, Tour.RaceCode)[^1].Result)[1];
        Assert.Contains(ResultTables.ReturnTime(second.Seconds), Game.Read($"Result{second.RiderCode}"));
    }

    [Fact]
    public void Both_bonuses_are_paid_once_and_the_hub_goes_on_with_the_day()
    {
        // The club has exactly the price of one purchase, so the balance can show whether it was
        // paid in full.
        Store.SetTokens(BonusDraw.Price);
        Open().NextToTheStartLine().Press("BonusBoth");
        var state = State;
        // Choosing both bonuses takes nothing yet; the tokens go with the launch.
        Assert.Equal(BonusDraw.Price, Store.Tokens(Store.Db));

        // The second click must not simulate or pay again: the state moves by one, and one result
        // is stored in the end.
        Game.DoublePress("Simulate");
        Assert.Equal((0, state + 1), (Store.Tokens(Store.Db), State));
        Assert.Equal(SceneId.Hub, Game.Press("okButton").Scene);
        // Closing the result moves the day on by at least one more state, but no further than
        // PassDay.
        Assert.InRange(State, state + 2, (int)DayState.PassDay);
        Assert.Single(Store.GetRaceClasification(Store.Db, Tour.RaceCode));
    }

    [Fact]
    public void A_whole_tour_is_ridden_from_the_hub_and_everybody_comes_home()
    {
        List<int> prepared = [];
        Open();
        for (var presses = 0; Store.GetDay(Game.User.gameID)[0] <= Tour.EndDate; presses++)
        {
            // The limit turns a game that is stuck into a failed test, where the loop would
            // otherwise run for ever.
            Assert.InRange(presses, 0, 100);
            if (Game.Scene == SceneId.Hub)
            {
                // Enter in the hub carries the day forward. Whenever the game is not in the hub,
                // it is taken to be in the preparation, which Plan needs.
                Game.Key(Key.Enter);
                continue;
            }
            prepared.Add(Plan.todayStage);
            Game.SimulateStage();
        }
        // The numbers must run from 1 to the last stage without a gap or a repeat.
        Assert.Equal(Enumerable.Range(1, Tour.Stages), prepared);
        Assert.Equal(Tour.Stages, Store.GetRaceClasification(Store.Db, Tour.RaceCode).Count);
        Assert.Empty(Store.GetRaceRiders(Store.Db, Club, Tour.RaceCode, all: false));
        // The end of the tour has to free whatever its start blocked: riders, vehicles and staff.
        Assert.All(Store.FleetBasicData(Store.Db), vehicle => Assert.Equal(0, vehicle.Status));
        Assert.All(RaceCrew.Kinds, kind => Assert.Equal(2, Store.GetStaff(Store.Db, kind, free: true).Count));
    }

    [Fact]
    public void A_program_closed_over_the_result_does_not_ride_the_stage_again()
    {
        Open().NextToTheStartLine().Press("Simulate");
        var state = State;
        Game.Restart().ContinueCareer();
        // Continuing the career moves on from the stored result, so the stage keeps its single
        // row.
        Assert.True(State > state);
        Assert.Single(Store.GetRaceClasification(Store.Db, Tour.RaceCode));
    }

    [Theory]
    [InlineData("Play", "INSERT ON StageStrategy")]
    [InlineData("Simulate", "INSERT ON StageStrategy")]
    [InlineData("Simulate", "UPDATE OF Condition ON Rider")]
    public void A_launch_that_fails_stores_nothing_and_can_be_tried_again(string launch, string failing)
    {
        Open().NextToTheStartLine().Press("BonusBoth").ExpectErrors("mishap");
        var (before, state) = (Stored(), State);
        // ABORT in SQLite takes back only the statement that failed, so the earlier writes of the
        // launch vanish only if the launch itself rolls them back. The failure on Condition tests
        // this for the ride, beyond the storing of the strategies.
        Run($"CREATE TRIGGER Mishap BEFORE {failing} BEGIN SELECT raise(ABORT, 'mishap'); END");
        Game.Press(launch);
        Assert.Equal(before, Stored());
        Assert.Single(Game.Log.Errors);
        Assert.True(Game.Shows(Words.Explain(new InvalidOperationException())));

        Run("DROP TRIGGER Mishap");
        // The screen must still be usable with its choices: the same button now succeeds without
        // preparing again.
        Game.Press(launch);
        Assert.Equal(state + 1, State);
    }

    [Fact]
    public void Satisfaction_that_cannot_be_stored_does_not_hold_up_the_start()
    {
        Open().NextToTheStartLine().ExpectErrors("mishap");
        // Unlike a failure in the strategies, this one must not undo the launch. It is logged, the
        // race starts, and all eight strategies are stored.
        Run("CREATE TRIGGER Mishap BEFORE UPDATE OF Satisfaction ON Rider BEGIN SELECT raise(ABORT, 'mishap'); END");
        Assert.Equal(SceneId.Race, Game.Press("Play").Scene);
        Assert.Contains("Error en actualizarSatisfacciones", Assert.Single(Game.Log.Errors));
        Assert.Equal(8, Strategies(stage: 1).Count);
    }

    [Fact]
    public void A_club_with_nobody_left_in_the_race_still_gets_through_the_stage()
    {
        Open(stage: 2);
        // Status 0 takes the riders out of the race, so the preparation, started again, finds
        // nobody to line up.
        Run($"UPDATE Rider SET Status = 0 WHERE TeamCode = {Club}");
        Assert.Equal(SceneId.Hub, Game.Start(SceneId.PreRace).SimulateStage().Scene);
        Assert.True(Store.StageHasResult(Store.Db, Tour.RaceCode, 2));
    }

    /// <summary>
    /// GetStrategy covers the whole field, so the rows are narrowed to the player's club; their
    /// stored order is kept, and two tests depend on it.
    /// </summary>
    List<StrategyItem> Strategies(int stage) => Store.GetStrategy(Store.Db, Tour.RaceCode, stage).FindAll(row => row.TeamCode == Club);

    Dictionary<int, float> Satisfactions() =>
        Store.GetRiderData(Store.Db, Club, free: false).ToDictionary(rider => rider.RiderCode, rider => rider.Status.Satisfaction);
}
