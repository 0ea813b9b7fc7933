using Musette.Game.Race;

namespace Musette.Tests.Race;

public class LeavingTests : RaceTest
{
    (int Results, int DayState) Stored =>
        (Prepared.World.Number("SELECT count(*) FROM RaceStageResults"), Prepared.Store.GetDay(PreparedRace.GameID)[1]);

    [Fact]
    public void TheEndButtonMovesTheDayOnOnce()
    {
        var race = Quiet(km: 5);
        race.RaceToTheEnd();
        race.Watch(5);
        Assert.Equal((1, 0), Stored);

        race.ExitSim();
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
        Assert.Equal(time + RaceCore.x2, race.myTeam[0].TotalTime);

        race.RaceUntil(() => race.finishedRiders.Count == race.raceRiders.Count);
        race.ForceExitSim();
        race.Watch(5);
        Assert.Equal((0, 0), Stored);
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
        Assert.Equal(
            first.finishedRiders.Select(rider => rider.Result),
            ResultText.Parse(Prepared.Store.GetRaceClasification(Prepared.World.Db, Prepared.RaceCode)[0].Result));
    }

    [Fact]
    public void AResultThatCannotBeStoredLeavesTheStageToBeDecidedAgain()
    {
        var race = Quiet(km: 5);
        Prepared.World.Run("CREATE TRIGGER Mishap BEFORE INSERT ON RaceStageResults BEGIN SELECT RAISE(ABORT, 'no'); END");
        race.RaceToTheEnd();
        race.ExitSim();

        Assert.Equal((false, true), (race.ResultStored, race.Left));
        Assert.Equal((0, 0), Stored);
        Assert.StartsWith("Error en WriteClas", Assert.Single(Prepared.World.Log.Errors));
    }
}
