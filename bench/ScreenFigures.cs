/*
 * PaintingFigures paints a list of the gallery inside this process, whereas StartFigures starts
 * the real program and waits for its window to change. There, setup only opens the screen, and
 * publishes the program where that is needed. The program is stopped before each iteration, not
 * after it.
 */
using Musette.Game.Common;

namespace Musette.Bench;

public class PaintingFigures
{
    TestGame game = null!;

    [GlobalSetup]
    public void ShowAList() => game = new TestGame().Start(SceneId.Gallery).Press("Lists");

    [GlobalCleanup]
    public void End() => game.Dispose();

    [Benchmark, AtMost(8)]
    public int AFullScreen()
    {
        // Asks for the whole canvas again, as Paint would otherwise find nothing changed since the
        // last run.
        game.App.Display.Repaint(game.App.Display.Canvas);
        return game.App.Display.Paint().Count;
    }

    [Benchmark, AtMost(0.05)]
    public int AFrameInWhichNothingChanges()
    {
        game.App.Frame(1 / 60f);
        return game.App.Display.Paint().Count;
    }
}

/// <summary>The real program on a virtual screen, drawn without a graphics card.</summary>
public class StartFigures
{
    RealWindow window = null!;
    string published = "";

    [GlobalSetup(Target = nameof(ProgramStartToFirstPicture))]
    public void OpenAScreen() => window = new();

    [GlobalSetup(Target = nameof(PublishedStartToFirstPicture))]
    public void Publish()
    {
        published = Repository.Publish();
        OpenAScreen();
    }

    [IterationSetup]
    public void ClearTheScreen()
    {
        // A picture left from the last run would hide the change that is waited for; the pause
        // gives it time to go.
        window.Stop();
        Thread.Sleep(300);
    }

    [GlobalCleanup]
    public void End()
    {
        // The program of the last iteration is still running here, so its memory can be read
        // before the window is disposed of.
        Console.WriteLine($"Memory at the first picture: {window.Memory} MB");
        window.Dispose();
    }

    [Benchmark, AtMost(1000)]
    public void ProgramStartToFirstPicture() => AwaitPicture(window.Start());

    [Benchmark, AtMost(400)]
    public void PublishedStartToFirstPicture() => AwaitPicture(window.StartPublished(published));

    // One row, looked at every millisecond: copying whole pictures would add its own time to the figure.
    static void AwaitPicture(RealWindow started) => started.AwaitChange(Display.CanvasHeight / 2);
}
