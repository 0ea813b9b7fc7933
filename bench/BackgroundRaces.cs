using Musette.Game.Race;

namespace Musette.Bench;

/// <summary>One stage of 128 riders, from loading the field to the stored result. A day has three at most.</summary>
public class BackgroundRaces
{
    PreparedRace race = null!;

    [Params(StageTypes.HighMountain, StageTypes.TimeTrial)]
    public int StageType { get; set; }

    [IterationSetup]
    public void Open() => race = new(StageType);

    [IterationCleanup]
    public void Close() => race.Dispose();

    [Benchmark, AtMost(30)]
    public bool DecideStage() =>
        new MegaSimulator(race.Store, race.Store.Dice).Decide(PreparedRace.GameID, PreparedRace.MyTeam, race.RaceCode, race.Stage);
}
