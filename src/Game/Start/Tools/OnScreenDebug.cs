/*
 * Lays a foldable sheet of status lines and shortcuts over the game. Refresh runs at each fixed
 * step, reads the kept store, the hub and a launched race, and writes them through Show. The
 * static helpers also give the scene shortcuts and the stopwatch their look.
 */
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Season;

namespace Musette.Game.Start;

/// <summary>The developer's overlay, over every scene: where the career stands, short cuts between scenes, and a stopwatch.</summary>
public sealed class OnScreenDebug : Column
{
    readonly Label db = Line(), status = Line(), debugTXT = Line();
    DayCard? paso;

    public OnScreenDebug() : base(4)
    {
        Layer = Layer.Notice;
        Items = Align.Start;
        var sheet = Sheet(db, status, debugTXT, new cambioescena(), new SC1());
        // The button stays outside the sheet, or folding would hide the way back.
        var fold = Press("Debug", () => sheet.Active = !sheet.Active);
        this.Pinned(Align.Start, Align.Start, 364, 13).Fill(fold, sheet);
        EveryFixedStep(Refresh);
    }

    internal static Label Line() => new Label("", Styles.Text.Sized(13), Colours.White).Wrapped(3);

    internal static Button Press(string text, Action pressed) => new Button(text, pressed).Small();

    internal static Column Sheet(params Widget[] content) => new Column(6, content).Pad(12).On(Colours.Ink, 6).Wide(320);

    void Refresh()
    {
        var manager = App.Root.Children.OfType<ManagerControl>().FirstOrDefault();
        // True for null as well as for a destroyed card, so the search runs only when there is no
        // live one.
        if (paso is not { IsDestroyed: false })
            paso = manager?.Find<DayCard>();
        Show(db, $"DB: {App.Kept<Holder<SQLiteControl>>()?.Value.Db}");
        // Needs exactly two entries in day; otherwise the line is empty and Show hides it.
        Show(status, manager?.day is [var day, var state] ? $"DAY: {N(day)} STATUS: {N(state)}" : "");
        Show(debugTXT, (paso is null ? "" : $"Proximo estado: {NameOf(paso.Stop)} ")
            + (App.Kept<RunRace>() is { } launched ? $"RACE element race: {N(launched.race)}, stage: {N(launched.stage)}" : ""));
    }

    static void Show(Label label, string text)
    {
        label.Text = text;
        label.Active = text.Length > 0;
    }

    static string NameOf(DayStop stop)
    {
        // Three kinds of stop carry a race: race 12, stage 3 gives "AtStage 12-3". Others show
        // their type name alone.
        var today = (stop as DayStop.AtStage)?.Today ?? (stop as DayStop.NotReady)?.Today ?? (stop as DayStop.Launch)?.Today;
        return stop.GetType().Name + (today is null ? "" : $" {N(today.Race.RaceCode)}-{N(today.Stage)}");
    }
}
