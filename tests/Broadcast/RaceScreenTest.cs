using Musette.Game.Broadcast;
using Musette.Game.Common;
using Musette.Game.Race;

namespace Musette.Tests.Broadcast;

/// <summary>A career on the start line of a stage, reached through the preparation as a player reaches it.</summary>
public abstract class RaceScreenTest : IDisposable
{
    protected TestGame Game { get; private set; } = null!;
    protected WatchedRace Race { get; private set; } = null!;

    /// <summary>What the game is started with.</summary>
    protected SideScene Scene { get; set; }

    protected int StoredResults =>
        Game.Store.GetRaceClasification(Game.Store.Db, Race.Field.fullRace.RaceCode).Count(result => result.Stage == Race.Field.todayStage);

    /// <summary>The day, and the state that it is in.</summary>
    protected (int Day, int State) Clock => Game.Store.GetDay(Race.Field.gameID) is var clock ? (clock[0], clock[1]) : default;

    public void Dispose()
    {
        Game?.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <param name="km">0 keeps the stage's own road.</param>
    protected void ToTheStartLine(float km, int stage = 1, string language = "EN", params (float Km, int Type)[] marks)
    {
        Game = new TestGame(language, options: new() { Scene = Scene }).StartCareer();
        var store = Game.Store;
        var race = store.GetRaces(store.Db).OrderByDescending(race => race.Name.Length).First(race =>
            race.Stages > 2 && race.StageType(stage) == (km > 0 ? StageTypes.Flat : StageTypes.MidMountain));
        if (km > 0)
            store.LayRoad(race.RaceCode, stage, km, 0, marks);
        Race = Game.OpenPreparation(race.RaceCode, stage).PlayStage().Find<RaceScreen>().Race;
    }

    /// <summary>Under way on a flat road, with rivals who take no decisions and are all as strong as the player's riders.</summary>
    protected void Quiet(float km = 30, params (float Km, int Type)[] marks)
    {
        ToTheStartLine(km, marks: marks);
        Race.raceRiders.ForEach(rider => Array.Fill(rider.Multipliers, 0.8f));
        Game.Key(Key.B, control: true).Press("StartRace").Wait(2);
    }

    /// <summary>Runs the race, without a picture between, until something holds or the player is asked something.</summary>
    protected void RunUntil(Func<bool> happened)
    {
        for (var step = 0; !happened() && Race.scenario.Choice is null; step++)
        {
            Assert.True(step < 500_000, "The race goes on and on.");
            Race.ChangeSpeed(RaceCore.x3);
            (Race as RaceController)?.BackToRace();
            Race.Step();
        }
        Game.Wait(0.5f);
    }

    /// <summary>Takes the suggestion at every point on the way. Answers how often the player was asked.</summary>
    protected int RaceUntil(Func<bool> happened)
    {
        for (var asked = 0; ; asked++)
        {
            RunUntil(happened);
            if (Race.scenario.Choice is null)
                return asked;
            Game.Press("Suggest").Press("Launch");
        }
    }

    protected int RaceToTheResults()
    {
        var asked = RaceUntil(() => Race.raceStatus == RaceStatus.Finished);
        Game.WaitUntil(() => Game.Has("okButton")).Settle();
        return asked;
    }

    /// <summary>Puts riders further up the road; their figures follow as fast as they can.</summary>
    protected static void MoveAhead(IEnumerable<RaceRiderItem> riders, float metres)
    {
        foreach (var rider in riders.ToList())
            rider.Position += metres;
    }

    protected static string CardOf(RaceRiderItem rider) => $"Rider{rider.RiderCode}";
}
