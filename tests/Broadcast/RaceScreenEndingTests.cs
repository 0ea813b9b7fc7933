/*
 * Brings a stage to its end in different ways (ridden out, left, window closed, result refused by
 * the store or by a full disk) and checks what the career keeps of it. The tests put the race on
 * the road through ToTheStartLine or Quiet, which must come first because Clock and StoredResults
 * read through Race.Field. Several then note Clock as launched, end the stage, and hand that value
 * to AssertDecided once the hub should be open. Game.Restart leaves the Race property as it was,
 * so its Field still leads to the same stage in the reopened store.
 */
using Musette.Game.Common;
using Musette.Game.Race;
using Musette.Tests.Store;

namespace Musette.Tests.Broadcast;

/// <summary>However a stage ends, it has exactly one result and the day goes on.</summary>
public sealed class RaceScreenEndingTests : RaceScreenTest
{
    [Theory]
    [InlineData(10)]
    [InlineData(250)]
    public void A_stage_of_any_length_is_raced_to_its_end(float km)
    {
        // The sprint lies halfway, at km 5 of 10 or km 125 of 250. RaceToTheResults answers its
        // question on the way by pressing Suggest and Launch.
        ToTheStartLine(km, marks: (km / 2, PointTypes.Sprint));
        var launched = Clock;
        Game.Press("StartRace");
        RaceToTheResults();
        Game.Key(Key.Enter);
        AssertDecided(launched);
    }

    [Fact]
    public void Points_that_others_take_far_ahead_ask_the_player_nothing()
    {
        Quiet(20, (10, PointTypes.Sprint));
        // With 2000 m in hand the rivals reach the sprint at km 10 before the player's riders.
        // RaceUntil counts the questions it had to answer, so its 0 below means that the race
        // never stopped for a choice.
        MoveAhead(Race.raceRiders.Where(rider => !rider.isPlayer), 2000);
        Game.Key(Key.Digit1);
        Assert.Equal(0, RaceUntil(() => Race.ShowsFinish));
        Assert.True(Game.Wait(1).Has("FinishPanel"));
        RaceToTheResults();
        Assert.Equal(1, StoredResults);
    }

    [Fact]
    public void After_the_finish_the_camera_goes_back_to_a_rider_who_still_races_and_the_wait_for_the_last_is_short()
    {
        Quiet(40);
        var (late, last) = (Race.myTeam[0], Race.raceRiders.First(rider => !rider.isPlayer));
        // Has to follow Quiet, which sets the multipliers of all riders to 0.8. At 0.45 this rival
        // drops far behind, and as neither he nor late gets the 4000 m, they are the two still
        // riding when the count reaches all but two.
        Array.Fill(last.Multipliers, 0.45f);
        MoveAhead(Race.raceRiders.Except([late, last]), 4000);
        RaceUntil(() => Race.finishedRiders.Count == Race.raceRiders.Count - 2);
        Game.WaitUntil(() => Race.rider3D == late, atMost: 5);
        Assert.False(late.Finished);

        RaceUntil(() => Race.ShowsFinish);
        // On a road of 40 km he has more than 10 km to go, so the wait below can end in time only
        // if the race doesn't make the player watch him ride them.
        Assert.True(last.Position < 30_000);
        Game.WaitUntil(() => Race.raceStatus == RaceStatus.Finished, atMost: 20);
    }

    [Fact]
    public void The_race_stands_still_while_it_asks_about_leaving_and_is_simulated_once_left()
    {
        Quiet();
        var launched = Clock;
        Game.Press("x2").Key(Key.Escape).Picture("race-leave");
        var time = Race.rider3D.TotalTime;
        Game.Wait(3);
        Assert.Equal(time, Race.rider3D.TotalTime);
        Game.Press("Cancel").Wait(2);
        // The speed picked before the question has to survive it: x2 is still set after Cancel.
        Assert.Equal(RaceCore.x2, Race.raceCurrentSpeed);

        Game.Press("ExitButton").Press("Confirm");
        AssertDecided(launched);
    }

    [Theory]
    [InlineData("a quiet ride")]
    [InlineData("an attack")]
    [InlineData("a choice")]
    [InlineData("a sprint")]
    public void Closing_the_window_asks_first_and_the_race_stands_still_meanwhile(string moment)
    {
        Quiet(30, (10, PointTypes.Sprint));
        if (moment == "an attack")
            Race.PrepareAttackInGroup(Race.myTeam[0], 0.8f);
        else if (moment != "a quiet ride")
            RunUntil(() => false);
        if (moment == "a sprint")
            Game.Press("Suggest").Press("Launch");
        (int, float) Clocks() => (Race.rider3D.TotalTime, Race.scenario.Followed.Distance);

        Game.App.AskToQuit();
        Assert.False(Game.App.IsQuitting);
        var before = Clocks();
        Game.Wait(3).Picture($"race-closing-in-{moment.Replace(' ', '-')}");
        Assert.Equal(before, Clocks());

        Game.Press("Cancel");
        // Cancel takes away the question about closing, but the race still waits for its own
        // choice. Unless that is answered, TotalTime can't grow and the next wait would run out.
        if (moment == "a choice")
            Game.Press("Suggest").Press("Launch");
        Game.WaitUntil(() => Race.rider3D.TotalTime > before.Item1, atMost: 3).App.AskToQuit();
        Assert.True(Game.Press("Confirm").App.IsQuitting);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_window_asks_nothing_once_a_stage_has_its_winner_or_over_the_question_itself(bool isWon)
    {
        Quiet(10);
        if (isWon)
            RaceUntil(() => Race.finishedRiders.Count > 0);
        else
            Game.Key(Key.Escape);
        // Either a rider has finished or Escape has already put the question about leaving, so
        // this one call must quit without a Confirm.
        Game.App.AskToQuit();
        Assert.True(Game.App.IsQuitting);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Closing_the_window_leaves_one_result(bool afterTheFinish)
    {
        Quiet(10);
        var launched = Clock;
        if (afterTheFinish)
            RaceToTheResults();
        Game.Restart().ContinueCareer();
        AssertDecided(launched);
        // The hub says that the game was closed if the stage was cut short, and doesn't if its
        // results were already on screen, even though okButton was never pressed.
        Assert.Equal(!afterTheFinish, Game.Picture($"race-closed-{afterTheFinish}").Shows("closed the game"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_stage_keeps_its_winner_when_it_is_left_or_the_window_is_closed(bool closed)
    {
        Quiet(10);
        // The rival with the lowest Average gets a lead of 3 km on a 10 km road. His first place
        // in the stored result thus speaks for the finish that was ridden, as a newly simulated
        // one would hardly put him there.
        var (launched, winner) = (Clock, Race.raceRiders.Where(rider => !rider.isPlayer).MinBy(rider => rider.Average)!);
        MoveAhead([winner], 3000);
        RunUntil(() => Race.finishedRiders.Count > 0);
        if (closed)
            Game.Restart().ContinueCareer();
        else
            Game.Key(Key.Escape).Picture("race-leave-won").Press("Confirm").Press("okButton");

        AssertDecided(launched);
        var stored = Game.Store.GetRaceClasification(Game.Store.Db, Race.Field.fullRace.RaceCode)[^1].Result;
        Assert.Equal(winner.RiderCode, ResultText.Parse(stored)[0].RiderCode);
    }

    [Fact]
    public void A_result_that_cannot_be_stored_is_not_shown_as_one()
    {
        Quiet(10);
        var (launched, store) = (Clock, Game.ExpectErrors("Error en WriteClas").Store);
        // The trigger aborts each insert into RaceStageResults while reads go on working, so
        // StoredResults and Clock can still be asked. It is dropped before Cancel, because the
        // stage must get its one result after that.
        store.EjecutarNonQuery(store.Db, "CREATE TRIGGER Refuse BEFORE INSERT ON RaceStageResults BEGIN SELECT RAISE(ABORT, 'full'); END");
        RaceUntil(() => Race.raceStatus == RaceStatus.Finished);
        Game.WaitUntil(() => Game.Shows("could not be saved"));
        Assert.Equal((0, launched), (StoredResults, Clock));

        store.EjecutarNonQuery(store.Db, "DROP TRIGGER Refuse");
        Game.Press("Cancel");
        AssertDecided(launched);
    }

    [Theory]
    [InlineData(SideScene.None)]
    [InlineData(SideScene.EarlierRace)]
    [InlineData(SideScene.Simulator)]
    public void A_result_that_finds_the_disk_full_is_kept_until_there_is_room(SideScene scene)
    {
        Scene = scene;
        Quiet(10);
        // Scene is set before Quiet since the game is created with it there. The folder's contents
        // are noted before the disk fills, to compare them after the failed attempts.
        var (launched, before) = (Clock, Contents.Of(Game.ExpectErrors("DiskFull").Folder));
        Assert.True(Disk.RunsOut(room: 0, () => RaceUntil(() => Race.raceStatus == RaceStatus.Finished)));
        Game.WaitUntil(() => Game.Shows("The disk is full")).Settle().Picture("race-result-not-stored");
        // The second attempt gets a little room and runs out too. The folder must then equal the
        // earlier contents, so a write that fails partway may leave nothing behind.
        Assert.True(Disk.RunsOut(room: 3, () => Game.Press("Confirm")));
        Assert.Equal(before, Contents.Of(Game.Folder));

        Game.Press("Confirm").Press("okButton");
        AssertDecided(launched);
        var stored = Game.Store.GetRaceClasification(Game.Store.Db, Race.Field.fullRace.RaceCode)[^1].Result;
        // Compares the whole stored text with the riders who finished in this race, which shows
        // that the result kept through both failures is the one that was ridden.
        Assert.Equal(ResultText.Write([.. Race.finishedRiders.Select(rider => rider.Result)]), stored);
    }

    [Fact]
    public void A_won_stage_that_is_left_on_a_full_disk_keeps_its_winner_and_the_day_goes_on()
    {
        Quiet(10);
        var (launched, winner) = (Clock, Race.raceRiders.Where(rider => !rider.isPlayer).MinBy(rider => rider.Average)!);
        MoveAhead([winner], 3000);
        RunUntil(() => Race.finishedRiders.Count > 0);

        // The disk is full twice: when leaving is confirmed, and again at okButton after "Try
        // again" had room. DayButton then has to carry the day on from the hub with the winner
        // intact.
        Assert.True(Disk.RunsOut(room: 0, () => Game.ExpectErrors("DiskFull").Key(Key.Escape).Press("Confirm")));
        Game.Press("Try again");
        Assert.True(Disk.RunsOut(room: 0, () => Game.Press("okButton")));
        Assert.True(Game.Picture("race-left-on-a-full-disk").Shows("The disk is full"));
        Game.Press("DayButton");

        AssertDecided(launched);
        Assert.False(Game.Shows("closed the game"));
        var stored = Game.Store.GetRaceClasification(Game.Store.Db, Race.Field.fullRace.RaceCode)[^1].Result;
        Assert.Equal(winner.RiderCode, ResultText.Parse(stored)[0].RiderCode);
    }

    /// <summary>
    /// Holds once the stage is settled: the hub is showing, the stage has exactly one stored
    /// result, the clock has passed launched and no view is left open in the app.
    /// </summary>
    void AssertDecided((int Day, int State) launched)
    {
        Assert.Equal((SceneId.Hub, 1), (Game.Scene, StoredResults));
        // Tuples compare by day first and by state within the same day, so (3, 2) and (4, 0) both
        // come after (3, 1).
        Assert.True(Clock.CompareTo(launched) > 0);
        Assert.Null(Game.App.View);
    }
}
