using SkiaSharp;

namespace Musette.Bench;

/// <summary>The real program on a virtual screen, without a graphics card, in a bunch of 128 as it leaves the start town.</summary>
public class RaceInTheWindow
{
    const int Riders = 128, RowThroughTheBunch = 420;

    /// <summary>Milliseconds for the bunch to get going, and for the picture to find its detail.</summary>
    const int Settling = 8000;

    RealWindow window = null!;

    [GlobalSetup]
    public void RideOff()
    {
        window = new();
        using var twin = new TestGame().StartCareer();
        var race = twin.Store.GetRaces(twin.Store.Db)
            .First(race => race.Category == RaceCategories.CC && race.StageType(1) == StageTypes.Flat);
        twin.OpenPreparation(race.RaceCode);
        window.Adopt(twin);

        // The twin tells what the screen looks like once the race is on. Enter leads all the way there.
        if (twin.PlayStage().Press("StartRace").Find<Game.Broadcast.RaceScreen>().Race.raceRiders.Count != Riders)
            throw new InvalidOperationException("The bunch is not as large as it should be.");
        var button = SKRectI.Round(twin.Picture("start").Find("x1").Bounds);
        var row = Enumerable.Range(button.Left - 2, button.Width + 4).Select(x => (X: x, Y: button.MidY)).ToList();
        window.Start().Await("the race", picture =>
        {
            if (row.TrueForAll(at => RealWindow.Alike(picture.GetPixel(at.X, at.Y), twin.App.Display.Bitmap.GetPixel(at.X, at.Y))))
                return true;
            window.Act("key Return sleep 0.7");
            return false;
        }).Dispose();
        Thread.Sleep(Settling);
    }

    [GlobalCleanup]
    public void End() => window.Dispose();

    [Benchmark, AtMost(50)]
    public void APicture() => window.AwaitChange(RowThroughTheBunch);
}
