/*
 * Surrounds a step with its top bar, the road of steps and the buttons back and on, and decides
 * when the player may move. The button and a stone ahead both go through GoOn, which moves only if
 * the step misses nothing. When the step reports a change, ShowGate reads what is missing again
 * and sets the lock and the message.
 */
using Musette.Game.Look;

namespace Musette.Game.Career;

/// <summary>What stands around a step: its question, the road of all steps, and the ways back and on.</summary>
sealed class StepFrame : Column
{
    readonly CareerStep step;
    readonly Stack gate = new();
    readonly Button onward;

    /// <param name="goTo">Opens the step at a place on the road; before the first lies the title, after the last the career.</param>
    public StepFrame(CareerStep step, IReadOnlyList<string> captions, int place, Action<int> goTo)
    {
        void GoOn()
        {
            if (step.Missing is null)
                goTo(place + 1);
            else
                step.MarkMissing();
        }

        // A stone behind opens its step with nothing checked. Any stone ahead counts as one step
        // on: from place 1, pressing stone 3 leads to 2, and only if nothing is missing.
        void PressStone(int wanted)
        {
            if (wanted < place)
                goTo(wanted);
            else if (wanted > place && step.HasNext)
                GoOn();
        }

        this.step = step;
        // The last step has no caption after it, so captions[place + 1] may be read only before
        // it.
        var isLast = place == captions.Count - 1;
        onward = new Button(isLast ? T("txtStartCareer") : captions[place + 1], GoOn, ButtonKind.Primary)
        { Name = "Onward", Shortcut = Key.Enter, Active = step.HasNext, MinWidth = 172, CountsEveryClick = !isLast }.Onward();
        var backward = new Button(place == 0 ? T("txtBack") : captions[place - 1], () => goTo(place - 1), icon: "arrow-left")
        { Name = "Back", Shortcut = Key.Escape, MinWidth = 132, CountsEveryClick = true };
        Ground = Colours.Paper;
        Fill(
            TopBar(T("txtNewCareer"), step.Question),
            new StepRoad(captions, place, PressStone),
            step.Grow().Pad(16, 0, 16, 12).FadeIn(),
            new Hairline(),
            new Row(16, backward, new Spacer(), gate, onward).High(60).Pad(16, 0).On(Colours.Card));
        step.Changed += ShowGate;
        // Subscribing draws nothing by itself, so the state at opening is shown here.
        ShowGate();
    }

    public static Column TopBar(string title, string question) => new(0,
        new Row(16,
            new Label(title, Styles.Screen, Colours.Card),
            new Label(question, Styles.Text, Colours.BarText).Grow(),
            Signs.Wordmark(24, Colours.Card)).High(56).Pad(16, 0).On(Colours.Ink),
        new Widget().High(3).On(Colours.Yellow));

    void ShowGate()
    {
        var missing = step.Missing;
        onward.IsLocked = missing is not null;
        gate.Fill(missing is null ? null : Blocks.Gate(missing));
    }
}
