using System.Numerics;
using Musette.Game.Race;

namespace Musette.Tests.Support;

/// <summary>A stage ready to start, in save slot 1: clubs entered, line-ups, roles, and the player's bike and strategy.</summary>
public sealed class PreparedRace : IDisposable
{
    public const int GameID = 1, MyTeam = 8;

    readonly bool ownsWorld;

    /// <summary>In a world of its own: the first stage of that type in the calendar, a race's opening stage if there is one.</summary>
    public PreparedRace(int stageType = StageTypes.Flat, int clubs = 16) : this(new TestStore(), stageType, clubs) { }

    /// <summary>A certain stage, in a world that the caller keeps.</summary>
    public PreparedRace(TestStore world, (int Race, int Stage) stage, int clubs = 16)
    {
        (World, RaceCode, Stage) = (world, stage.Race, stage.Stage);
        Store.Together(world.Db, () => Enter(Store.GetRace(world.Db, RaceCode), clubs));
    }

    PreparedRace(TestStore world, int stageType, int clubs) : this(world, StagesOfType(world, stageType)[0], clubs) => ownsWorld = true;

    public TestStore World { get; }
    public SQLiteControl Store => World.Store;
    public int RaceCode { get; }
    public int Stage { get; }

    public static List<(int Race, int Stage)> StagesOfType(TestStore world, int stageType) =>
    [
        .. world.Store.GetRaces(world.Db)
            .SelectMany(race => Enumerable.Range(1, race.Stages).Where(stage => race.StageType(stage) == stageType)
                .Select(stage => (race.RaceCode, stage)))
            .OrderBy(found => found.stage)
    ];

    public StageField Load(RaceRules? rules = null) => StageField.Load(Store, GameID, MyTeam, RaceCode, Stage, rules);

    /// <summary>The race on its start line: <c>StartRace()</c> sets it off.</summary>
    public RaceControllerV2 Open(int seed = 1) => new(Store, Load(), new(seed));

    /// <summary>The same in any of the three simulators that can be watched.</summary>
    public WatchedRace OpenAs(Simulation simulation, int seed = 1) => simulation switch
    {
        Simulation.Earlier => new RaceController(Store, Load(RaceRules.Earlier), new(seed)),
        Simulation.Simulator => new Experimental3DRace(Store, Load(RaceRules.Simulator), new(seed)),
        _ => Open(seed),
    };

    /// <summary>Replaces the stage's road by one of a single slope, with sprints and climbs at the given kilometres.</summary>
    public void LayRoad(float km, int slope = 0, params (float Km, int Type)[] marks) => Store.LayRoad(RaceCode, Stage, km, slope, marks);

    public void Dispose()
    {
        if (ownsWorld)
            World.Dispose();
    }

    void Enter(FullRaceItem race, int clubs)
    {
        World.Run("UPDATE Team SET Player = (TeamCode = @MyTeam)", new { MyTeam });
        World.Run("""
            UPDATE Bike SET Contract = 1, MediaMontana = 90, AltaMontana = 90,
                Llano = 90, Contra = 90, Paves = 90, Descenso = 90, Sprint = 90
            """);
        World.Run("UPDATE catalogue.GameData SET Season = 1, Day = @day WHERE Code = @GameID",
            new { day = race.StartDate + Stage - 1, GameID });
        Store.EnterAsComputerClubs(race, Enumerable.Range(1, 40).OrderBy(team => team != MyTeam).Take(clubs));
        World.Run("UPDATE StageStrategy SET Stage = @Stage, Bike = (TeamCode = @MyTeam) WHERE RaceCode = @RaceCode",
            new { Stage, MyTeam, RaceCode });
    }
}

public static class Roadworks
{
    /// <summary>A lateral offset counts to the left.</summary>
    public static Vector3 Place(this Circuit road, float distance, float offset) => road.At(distance).Beside(-offset);

    public static Vector3 PlaceOf(this Scenario scenario, Figure figure) => scenario.Circuit.Place(figure.Distance, figure.offset);

    public static void LayRoad(this SQLiteControl store, int race, int stage, float km, int slope, params (float Km, int Type)[] marks) =>
        store.Together(store.Db, () =>
        {
            var last = (int)(km * 2);
            var types = marks.ToDictionary(mark => (int)(mark.Km * 2), mark => mark.Type);
            types.TryAdd(0, PointTypes.Start);
            types.TryAdd(last, PointTypes.Finish);
            store.EjecutarNonQuery(store.Db, $"DELETE FROM X{race} WHERE Stage = @stage", new { stage });
            for (var i = 0; i <= last; i++)
            {
                store.EjecutarNonQuery(store.Db,
                    $"INSERT INTO X{race} (Stage, Km, Height, Type, Name, Slope) VALUES (@stage, @Km, @Height, @Type, 'Place', @slope)",
                    new { stage, Km = i / 2.0, Height = 100 + i * 5 * slope, Type = types.GetValueOrDefault(i, PointTypes.Plain), slope });
            }
        });
}

/// <summary>A player who only watches.</summary>
public static class Spectating
{
    const int LongestRace = 4 * 3600 * RaceCore.StepsPerTick;

    extension(WatchedRace race)
    {
        /// <summary>Lets the race run for so many of the player's seconds.</summary>
        public void Watch(float seconds)
        {
            for (var step = MathF.Round(seconds / RaceCore.StepSeconds); step > 0; step--)
                race.Step();
        }

        /// <summary>
        /// Starts the race and runs it until something holds. At each choice on the way the player's best rider contests and all
        /// others lead out. Answers the player's seconds that it took.
        /// </summary>
        public float RaceUntil(Func<bool> done, int speed = RaceCore.x3)
        {
            race.StartRace();
            race.ChangeSpeed(speed);
            for (var step = 0; step < LongestRace; step++)
            {
                if (done())
                    return step * RaceCore.StepSeconds;
                race.LaunchBest();
                (race as RaceController)?.BackToRace();
                race.Step();
            }
            throw new TimeoutException($"The race goes on and on: {race.raceStatus}, {race.finishedRiders.Count} finished.");
        }

        public float RaceToTheEnd(int speed = RaceCore.x3) => race.RaceUntil(() => race.raceStatus == RaceStatus.Finished, speed);

        public void LaunchBest()
        {
            if (race.scenario.Choice is not { } scene)
                return;
            scene.Candidates.ForEach(scene.LeadOut);
            scene.Compete(scene.Candidates[^1]);
            race.CreatePeople();
        }
    }
}
