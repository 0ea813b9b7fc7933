using Musette.Game.Broadcast;
using Musette.Game.Common;
using Musette.Game.Race;
using SkiaSharp;

namespace Musette.Bench;

/// <summary>The real program on a virtual screen, without a graphics card, in a bunch of 128 as it leaves the start town.</summary>
public class RaceInTheWindow
{
    const int Riders = 128, RowThroughTheBunch = 420, Cuts = 60, MostMegabytes = 700;

    /// <summary>Milliseconds for the bunch to get going, and for the picture to find its detail.</summary>
    const int Settling = 8000;

    /// <summary>Milliseconds until the weakest are out of the bunch's sight.</summary>
    const int Dropping = 30_000;

    RealWindow window = null!;

    [GlobalSetup]
    public void RideOff()
    {
        CutToAndFro();
        (window, _) = Watch("", _ => { });
        Thread.Sleep(Settling);
    }

    [GlobalCleanup]
    public void End()
    {
        Console.WriteLine($"Memory of the window in a race: {window.Memory} MB");
        window.Dispose();
    }

    [Benchmark, AtMost(50)]
    public void APicture() => window.AwaitChange(RowThroughTheBunch);

    /// <summary>On the earlier race screen, every cut to a rider out of sight lays a road of its own.</summary>
    static void CutToAndFro()
    {
        var (window, team) = Watch("--scene earlier-race", store => store.EjecutarNonQuery(store.Db, """
            UPDATE RiderStats SET Llano = 0, Resistencia = 0, AltaMontana = 0, Paves = 0 WHERE RiderCode IN
                (SELECT RiderCode FROM Rider JOIN Team USING (TeamCode) JOIN RiderStats USING (RiderCode)
                 WHERE Player = 1 ORDER BY Llano DESC LIMIT -1 OFFSET 1)
            """));
        Thread.Sleep(Dropping);
        int KeyOf(RaceRiderItem? rider) => team.IndexOf(rider!) + 1;
        var (best, worst) = (KeyOf(team.MaxBy(rider => rider.Record.Stats.Llano)), KeyOf(team.MinBy(rider => rider.Record.Stats.Llano)));
        for (var cut = 0; cut < Cuts; cut += 2)
            window.Act($"key {best} sleep 0.4 key {worst} sleep 0.4");

        var memory = window.Memory;
        window.Dispose();
        Console.WriteLine($"Memory of the window after {Cuts} quick cuts: {memory} MB, at most {MostMegabytes} MB");
        if (memory > MostMegabytes)
            throw new InsufficientMemoryException("The window takes more memory than it may.");
    }

    /// <summary>Starts the program and leads it to the race. Answers with the player's riders there.</summary>
    static (RealWindow Window, List<RaceRiderItem> Team) Watch(string line, Action<SQLiteControl> prepare)
    {
        var arguments = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        using var twin = new TestGame(options: StartOptions.Parse(arguments)).StartCareer(prepare: prepare);
        var race = twin.Store.GetRaces(twin.Store.Db)
            .First(race => race.Category == RaceCategories.CC && race.StageType(1) == StageTypes.Flat);
        twin.OpenPreparation(race.RaceCode);
        var window = new RealWindow();
        window.Adopt(twin);

        // The twin tells what the screen looks like once the race is on. Enter leads all the way there.
        var watched = twin.PlayStage().Press("StartRace").Find<RaceScreen>().Race;
        if (watched.raceRiders.Count != Riders)
            throw new InvalidOperationException("The bunch is not as large as it should be.");
        var button = SKRectI.Round(twin.Picture("start").Find("x1").Bounds);
        var row = Enumerable.Range(button.Left - 2, button.Width + 4).Select(x => (X: x, Y: button.MidY)).ToList();
        window.Start(arguments).Await("the race", picture =>
        {
            if (row.TrueForAll(at => RealWindow.Alike(picture.GetPixel(at.X, at.Y), twin.App.Display.Bitmap.GetPixel(at.X, at.Y))))
                return true;
            window.Act("key Return sleep 0.7");
            return false;
        }).Dispose();
        return (window, watched.myTeam);
    }
}
