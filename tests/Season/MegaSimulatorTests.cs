/*
 * Has MegaSimulator decide a prepared stage of each listed type and checks the stored result and
 * the points awarded. The same stage is then offered again, which must be refused.
 */
using Musette.Game.Season;

namespace Musette.Tests.Season;

public class MegaSimulatorTests
{
    [Theory]
    [InlineData(StageTypes.MidMountain)]
    [InlineData(StageTypes.HighMountain)]
    [InlineData(StageTypes.Cobbles)]
    [InlineData(StageTypes.Flat)]
    [InlineData(StageTypes.TimeTrial)]
    public void A_stage_is_decided_once_with_every_starter_placed(int stageType)
    {
        using var race = new PreparedRace(stageType);
        // Noted before the decision, to be compared with the finishers whatever their order.
        var starters = race.Load().riderList.Select(rider => rider.RiderCode).Order();

        Assert.True(Decide(race));
        var points = race.World.Number("SELECT sum(Points) FROM Rider");
        Assert.False(Decide(race));

        var result = ResultText.Parse(Assert.Single(race.Store.GetRaceClasification(race.World.Db, race.RaceCode)).Result);
        Assert.Equal(starters, result.Select(finisher => finisher.RiderCode).Order());
        // Finishers must already be stored by rising time.
        Assert.Equal(result.Select(finisher => finisher.Seconds).Order(), result.Select(finisher => finisher.Seconds));
        Assert.True(points > 0);
        Assert.Equal(points, race.World.Number("SELECT sum(Points) FROM Rider"));
    }

    /// <summary>
    /// Builds a new simulator per call, so a second refusal can rest only on what the store holds.
    /// </summary>
    static bool Decide(PreparedRace race) =>
        new MegaSimulator(race.Store, new(1)).Decide(PreparedRace.GameID, PreparedRace.MyTeam, race.RaceCode, race.Stage);
}
