/*
 * Times a tick of the race and the view's step to a new stretch or zone, under each of the two
 * values of Rules. One road serves all races, while the iteration setups open a fresh race on it
 * and ride to the point of interest. The figure for a new stretch has a global setup of its own,
 * which also fails the run over memory.
 */
using Musette.Game.Race;
using Musette.Game.Scenery;

namespace Musette.Bench;

/// <summary>The earlier race screen and the 3D simulator, with 128 riders on a road of 200 km.</summary>
public class SimulatorFigures
{
    const int Ticks = 300, Cuts = 50, FramesBetweenCuts = 300, MostMegabytes = 350;

    readonly Typesetter type = new(Path.Combine(Folders.Delivered, "fonts"), new MemoryLog());
    PreparedRace stage = null!;
    WatchedRace race = null!;
    RaceView view = null!;

    [Params(Simulation.Earlier, Simulation.Simulator)]
    public Simulation Rules { get; set; }

    [GlobalSetup]
    public void Prepare()
    {
        stage = new();
        stage.LayRoad(km: 200, slope: 0, (100, PointTypes.Sprint));
        // The environment changes every 4 km: km 99 gives 24 % 7 = 3, and km 100, where the sprint
        // lies, gives 25 % 7 = 4.
        stage.World.Run($"UPDATE X{stage.RaceCode} SET Environment = CAST(Km / 4 AS INTEGER) % 7");
    }

    /// <summary>Goes to and fro between the bunch and a rider far behind it, and looks at the memory.</summary>
    [GlobalSetup(Target = nameof(NewStretch))]
    public void CutOften()
    {
        // A setup with a target replaces the general one, so the road must be laid here.
        Prepare();
        RideOut();
        race.myTeam[0].Position -= 15_000;
        race.Watch(1);
        view = new(race, type);
        var most = 0L;
        for (var cut = 0; cut < Cuts; cut++)
        {
            NewStretch();
            for (var frame = 0; frame < FramesBetweenCuts; frame++)
                view.Update(RaceCore.StepSeconds);
            most = Math.Max(most, Environment.WorkingSet >> 20);
        }
        Console.WriteLine(FormattableString.Invariant($"Memory in {Cuts} cuts, {Rules}: {most} MB, at most {MostMegabytes} MB"));
        // The count of cuts is checked too, since a run without cuts would pass with little
        // memory.
        if (most > MostMegabytes || race.scenario.Cuts <= Cuts)
            throw new InsufficientMemoryException("The cuts take more memory than they may, or were not made.");
    }

    [IterationSetup(Target = nameof(Tick))]
    public void RideOut()
    {
        race = stage.OpenAs(Rules);
        race.RaceUntil(() => race.groupData[0].LeaderPos > 30_000);
    }

    [IterationSetup(Target = nameof(NewZone))]
    public void RideToTheSprint()
    {
        race = stage.OpenAs(Rules);
        view = new(race, type);
        race.raceRiders.ForEach(rider => rider.Position += 99_900);
        race.RaceUntil(() => race.scenario.Choice is not null);
    }

    [GlobalCleanup]
    public void Remove() => stage.Dispose();

    /// <summary>
    /// The time is divided by the 300 ticks, so the figure is for one.
    /// </summary>
    [Benchmark(OperationsPerInvoke = Ticks), AtMost(0.1)]
    public void Tick()
    {
        for (var tick = 0; tick < Ticks; tick++)
            race.MainLoop();
    }

    [Benchmark, AtMost(250)]
    public void NewStretch()
    {
        // Takes the other of two riders at each call, so that no call finds its rider already
        // selected.
        race.SelectRider(race.rider3D == race.myTeam[0] ? race.myTeam[1] : race.myTeam[0]);
        view.Update(0);
    }

    /// <summary>
    /// The setup makes a new view without updating it, so its first update falls here.
    /// </summary>
    [Benchmark, AtMost(250)]
    public void NewZone() => view.Update(0);
}
