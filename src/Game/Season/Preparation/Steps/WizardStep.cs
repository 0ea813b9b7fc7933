using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>One page of the preparation. It shows its part of the plan and changes it.</summary>
abstract class WizardStep(RoadBook book, string title) : Stack
{
    /// <summary>The player has changed the plan.</summary>
    public event Action? Changed;

    public string Title => title;

    /// <summary>What keeps the way on shut, in the player's words; null when nothing does.</summary>
    public virtual string? Missing => null;

    /// <summary>Enter presses the yellow button, and behind a closed gate that one is on the page.</summary>
    public bool TakesEnter => Descendants().OfType<Button>().Any(button => button.Shortcut == Key.Enter);

    protected RoadBook Book => book;
    protected RaceDayPlan Plan => book.Plan;

    /// <summary>Earlier steps may have changed the plan, so the page is made anew each time.</summary>
    public void Enter() => Fill(Build().FadeIn());

    public void PointAtMissing()
    {
        foreach (var place in Descendants().OfType<Widget>().Where(IsWhereSomethingLacks))
            place.Pulse();
    }

    protected abstract Widget Build();

    protected virtual bool IsWhereSomethingLacks(Widget widget) => false;

    protected void Announce() => Changed?.Invoke();

    /// <summary>Changes the plan and shows the page anew. The keyboard stays where it was.</summary>
    protected void Apply(Action change)
    {
        change();
        var trail = App.Input.Focused?.SelfAndAncestors().TakeWhile(outer => outer != this).Reverse()
            .Where(part => part.Name != part.GetType().Name).Select(part => part.Name).ToList();
        Fill(Build());
        if (trail?.Aggregate((SceneObject?)this, (outer, name) => outer?.Find(name)) is Widget { IsInteractive: true } same)
            same.Focus();
        Announce();
    }
}

/// <summary>To the sports director's suggestion, or to a clean sheet.</summary>
sealed class FreshStart : Row
{
    readonly Button suggestButton;

    public FreshStart(Action suggest, Action clear) : base(8)
    {
        suggestButton = new Button(T("txtSuggest"), suggest, icon: "wand").Small().Named("Suggest").Grow();
        Fill(suggestButton, new Button(T("txtClear"), clear, icon: "x").Small().Named("Clear").Grow());
    }

    /// <summary>Before a sheet that is blank and may not stay so, the suggestion is the button to press next.</summary>
    public bool Leads
    {
        set => suggestButton.Leading(value);
    }
}

/// <summary>One of a few cards to choose from.</summary>
sealed class ChoiceCard : Pressable
{
    public ChoiceCard(string title, string subtitle, bool isChosen, Action choose, params IEnumerable<Widget?> content) : base(choose)
    {
        var words = new Column(0,
            new Label(title, Styles.Screen.Sized(22)).Squeezed(),
            new Label(subtitle, Styles.Small, Colours.Ink2).Squeezed());
        var tick = new Drawing((painter, box) =>
        {
            painter.Dot(box.Middle, box.Width, isChosen ? Colours.Ink : Colours.White, isChosen ? Colours.Ink : Colours.LineStrong);
            if (isChosen || !Enabled)
                painter.Icon(
                    isChosen ? "check" : "lock", box.Middle, 16, isChosen ? Colours.White : Colours.Ink3, weight: isChosen ? 3 : 2);
        }).Sized(26, 26).AlignY(Align.Start);
        Add(new Column(8, content.Prepend(new Row(8, words.Grow(), tick))).Grow().AlignY(Align.Stretch));
        IsSelected = isChosen;
        HoverGround = Colours.White;
        Grow = 1;
        AlignY = Align.Stretch;
        this.Pad(16).On(Colours.Card, 8).Edged(isChosen ? Colours.Ink : Colours.Line, isChosen ? 2 : 1);
    }

    protected override void Paint(Painter painter)
    {
        painter.Shadow(Bounds, Radius);
        base.Paint(painter);
    }
}
