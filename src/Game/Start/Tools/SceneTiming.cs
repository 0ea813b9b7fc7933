using System.Diagnostics;
using Musette.Game.Common;

namespace Musette.Game.Start;

/// <summary>One end of the stopwatch that times a change of scene. The start is handed over in the preferences.</summary>
public abstract class SceneTiming : Column
{
    protected const string CounterKey = "Counter";

    readonly Label message = OnScreenDebug.Line();

    protected SceneTiming() : base(6)
    {
        Items = Align.Start;
        Add(message);
    }

    /// <summary>Real seconds since the program began: the game's clock stands still while a scene is built.</summary>
    protected static float Now
    {
        get
        {
            using var program = Process.GetCurrentProcess();
            return (float)(DateTime.Now - program.StartTime).TotalSeconds;
        }
    }

    protected void Report(FormattableString times)
    {
        App.Log.Write("1");
        message.Text = FormattableString.Invariant(times);
    }
}

/// <summary>Tells how long the program took to its first frame, and starts the stopwatch.</summary>
public sealed class SC1 : SceneTiming
{
    public SC1() => Add(OnScreenDebug.Press("Time the way to scene 1", ToSecond));

    protected override void Start() => Report($"Soy La escena 1 y me he cargado en: {Now:0.000}");

    void ToSecond()
    {
        App.Preferences.SetFloat(CounterKey, Now);
        App.LoadScene((int)SceneId.Careers);
        After(0, () => App.Root.Add(OnScreenDebug.Sheet(new SC2()).Pinned(Align.Start, Align.End, 12, -12)));
    }
}

/// <summary>Stops the stopwatch on its first frame.</summary>
public sealed class SC2 : SceneTiming
{
    public SC2() => Add(OnScreenDebug.Press("Quit", ToExit).Named(nameof(ToExit)));

    protected override void Start()
    {
        var prevValue = App.Preferences.GetFloat(CounterKey);
        var now = Now;
        Report($"Soy La escena 2 : Inicio carga: {prevValue:0.000} finCarga: {now:0.000} --- Diff: {now - prevValue:0.000}");
    }

    void ToExit() => App.Quit();
}
