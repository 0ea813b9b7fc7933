/*
 * Checks what a race leaves in the database when it is finished, abandoned, paused or raced again.
 * Stored reads the number of results and the day's state, StoredResult parses the saved
 * classification, and Outcome takes the finishers from a controller in memory. A race ridden to
 * the end writes its result first and moves the day on at ExitSim; a forced exit stores both or
 * neither, depending on whether a rider has finished.
 */
using Musette.Game.Race;

namespace Musette.Tests.Race;

public class LeavingTests : RaceTest
{
    (int Results, int DayState) Stored =>
        (Prepared.World.Number("SELECT count(*) FROM RaceStageResults"), Prepared.Store.GetDay(PreparedRace.GameID)[1]);

    List<StageFinisher> StoredResult =>
        [.. ResultText.Parse(Prepared.Store.GetRaceClasification(Prepared.World.Db, Prepared.RaceCode)[0].Result)];

    static IEnumerable<(StageFinisher, float)> Outcome(RaceControllerV2 race) =>
        race.finishedRiders.Select(rider => (rider.Result, rider.Condition));

    [Fact]
    public void TheEndButtonMovesTheDayOnOnce()
    {
        var race = Quiet(km: 5);
        race.RaceToTheEnd();
        race.Watch(5);
        Assert.Equal((1, 0), Stored);

        race.ExitSim();
        // The second call must find the race already left, or the day would move on twice.
        race.ExitSim();
        Assert.Equal((1, 1), Stored);
    }

    [Fact]
    public void TheQuestionPausesAndLeavingStoresNothing()
    {
        var race = Quiet(km: 5);
        race.ChangeSpeed(RaceCore.x2);
        race.PopUpExit();
        var time = race.myTeam[0].TotalTime;
        race.Watch(5);
        race.CancelPopUp();
        race.Watch(1);
        // Five seconds under the question add nothing; the one second after it adds a single step
        // of x2.
        Assert.Equal(time + RaceCore.x2, race.myTeam[0].TotalTime);

        race.RaceUntil(() => race.myTeam[0].lastKM);
        race.ForceExitSim();
        race.Watch(60);
        Assert.Equal((0, 0), Stored);
    }

    [Fact]
    public void NeitherPausesNorALateStartChangeTheResult()
    {
        Prepared.LayRoad(30, 5, (10, PointTypes.Sprint));
        // Both races open with the same default seed and the pauses draw from dice of their own,
        // so a difference in outcome can come only from the late start or the pauses.
        var (straight, broken, whim) = (Prepared.Open(), Prepared.Open(), new Dice(3));
        straight.RaceToTheEnd();
        broken.Watch(2.3f);
        broken.RaceUntil(() =>
        {
            if (whim.Chance(0.01f) && broken.CanPopUpExit)
            {
                broken.PopUpExit();
                broken.Watch(whim.Between(0, 3f));
                broken.CancelPopUp();
            }
            return broken.raceStatus == RaceStatus.Finished;
        });

        Assert.Equal(Outcome(straight), Outcome(broken));
    }

    [Fact]
    public void LeavingOnceTheWinnerIsInStoresTheRaceAsItWouldHaveEnded()
    {
        RaceControllerV2 Won()
        {
            var race = Quiet(km: 10);
            Place(race, bunch: 200, (Rivals(race)[0], 4000));
            race.RaceUntil(() => race.finishedRiders.Count > 0);
            return race;
        }
        var (left, watched) = (Won(), Won());
        left.PopUpExit();
        left.ForceExitSim();
        Assert.Equal((1, 1), Stored);

        watched.RaceUntil(() => watched.raceStatus == RaceStatus.Halted);
        // The watched race halts for a choice, which is settled here as planned before it goes on;
        // the forced exit must reach the same result without being asked.
        watched.scenario.Choice!.LineUpAsPlanned();
        watched.CreatePeople();
        watched.RaceToTheEnd();
        Assert.Equal(watched.finishedRiders.Select(rider => rider.Result), StoredResult);
    }

    [Fact]
    public void AStageRacedAgainAfterClosingTheWindowKeepsItsFirstResult()
    {
        var first = Quiet(km: 5);
        first.RaceToTheEnd();
        var again = Prepared.Open(seed: 2);
        again.RaceToTheEnd();
        again.ExitSim();

        Assert.Equal((1, 1), Stored);
        Assert.Equal(first.finishedRiders.Select(rider => rider.Result), StoredResult);
    }

    [Fact]
    public void AResultThatCannotBeStoredLeavesTheStageToBeDecidedAgain()
    {
        var race = Quiet(km: 5);
        // The trigger makes the insert fail inside the database. The race can still be left, but
        // neither result nor day changes, and one error is logged.
        Prepared.World.Run("CREATE TRIGGER Mishap BEFORE INSERT ON RaceStageResults BEGIN SELECT RAISE(ABORT, 'no'); END");
        race.RaceToTheEnd();
        race.ExitSim();

        Assert.Equal((false, true), (race.ResultStored, race.Left));
        Assert.Equal((0, 0), Stored);
        Assert.StartsWith("Error en WriteClas", Assert.Single(Prepared.World.Log.Errors));
    }
}
