/*
 * Shows the home's warnings as lines of equal height, each leading to the window that it concerns.
 * The constructor picks the lines and shares out the height, Line draws one, and Follow opens its
 * window when it is pressed.
 */
using Musette.Game.Hub;
using Musette.Game.Look;

namespace Musette.Game.Club;

/// <summary>The home's warnings, each leading to its screen. What is done fills the lines that they leave.</summary>
sealed class Checklist : Card
{
    const int UsualLines = 4;
    const float Room = 164, LowestLine = 32;

    public Checklist(ManagerControl hub, List<Warning> warnings)
    {
        // Here line is the place among all warnings, not among those kept. What is not done stays
        // at any place, what is done only in the first four: three open warnings followed by two
        // done ones give four lines.
        var shown = warnings.Where((warning, line) => warning.Urgency != Urgency.Done || line < UsualLines).ToList();
        // Up to four lines get 164 / 4 - 1 = 40 each. Six would get 26, so they are held at 32 and
        // the list scrolls.
        var height = Math.Max(LowestLine, MathF.Floor(Room / Math.Max(UsualLines, shown.Count)) - 1);
        this.Pad(8, 7).Fill(new ScrollView(Blocks.Ruled(shown.Select(warning => Line(hub, warning).High(height)))).Grow());
    }

    static void Follow(ManagerControl hub, Warning warning)
    {
        hub.Open(warning.Window);
        // The hub's screen is read after Open, and the vacancy is passed on only if that screen is
        // now Staff.
        if (warning.Vacancy is { } kind && hub.Screen is Staff staff)
            staff.ShowStaffToHire(kind);
    }

    static Pressable Line(ManagerControl hub, Warning warning)
    {
        var window = HubWindows.Of(warning.Window);
        var isDone = warning.Urgency == Urgency.Done;
        var ink = warning.Urgency switch { Urgency.Pressing => Colours.Red, Urgency.Done => Colours.Green, _ => Colours.Ink };
        var words = new Row(12,
            new Label(warning.Title, isDone ? Styles.Text : Styles.Strong, isDone ? Colours.Ink2 : Colours.Ink),
            new Label(warning.Detail, Styles.Small, Colours.Ink2).Grow())
        { Items = Align.Baseline };
        return new Pressable(() => Follow(hub, warning),
            new Icon(isDone ? "circle-check" : window.Entry?.Icon ?? "cash", 20, ink),
            words.Grow(),
            new Row(4, new Label(T(window.TitleKey), Styles.Strong.Sized(13), Colours.Blue), new Icon("chevron-right", 14, Colours.Blue)))
        { Name = $"{(isDone ? "Done" : "Warning")}{window.Code}", Gap = 12, Radius = 4 }.Pad(8, 0);
    }
}
