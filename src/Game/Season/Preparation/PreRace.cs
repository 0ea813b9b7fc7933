/*
 * Runs a wizard over one RaceDayPlan and leads from it to the race scene, the result panel or back
 * to the hub. The constructor builds the steps once and puts them all in the page; Show then
 * activates one and ShowFooter fits the buttons to it. Next and the step road go through GoToStep,
 * which stops at the first step that lacks something, while Back calls Show directly. The choices
 * stay in the plan until StartRace or StartSimulation passes it to RaceLaunch.
 */
using Musette.Game.Avatars;
using Musette.Game.Common;
using Musette.Game.Look;

namespace Musette.Game.Season;

/// <summary>The way from the hub to the start line: a step for each decision, then the stage is played or simulated.</summary>
public sealed class PreRace : Stack
{
    /// <summary>The last step puts the start where "next" was: the second half of a double click must not start the stage.</summary>
    const float DeafSeconds = 0.4f;

    readonly List<WizardStep> steps;
    readonly StepRoad progress;
    readonly Column wizard;
    readonly Stack page = new Stack().Grow().Pad(16, 0, 16, 12);
    readonly WarningEffect warning = new();
    readonly Button backButton, nextButton, playButton, simulateButton;
    int currentWindow;
    double listensFrom;
    bool isChanged;

    public PreRace()
    {
        // The running career and the chosen race with its stage must both have been kept before
        // this screen is built.
        var user = App.Kept<TempUserData>()?.ToUserTeam() ?? throw new InvalidOperationException("No career is running.");
        var run = App.Kept<RunRace>() ?? throw new InvalidOperationException("No stage was handed over.");
        Plan = new(App.Store, user, run.race, run.stage);
        var book = new RoadBook(App.Store, Plan);
        // The plan has a crew only on a race's first stage, so that wizard has six steps and later
        // ones four, with the bike second.
        WizardStep[] entry = Plan.Crew is { } crew ? [new RidersStep(book), new CrewStep(book, crew)] : [];
        steps = [new RouteStep(book), .. entry, new BikeStep(book), new StrategyStep(book), new BonusStep(book)];
        steps.ForEach(step => step.Changed += OnChanged);

        progress = new(steps.ConvertAll(step => step.Title), currentWindow, GoToStep);
        backButton = FooterButton("Back", T("txtBack"), Back, icon: "arrow-left").OnKey(Key.Escape).With(button => button.MinWidth = 132);
        nextButton = FooterButton("Next", steps[1].Title, Next, ButtonKind.Primary).Onward();
        backButton.CountsEveryClick = nextButton.CountsEveryClick = true;
        playButton = FooterButton("Play", T("txtPlayStage"), () => Launch(StartRace), ButtonKind.Primary, "player-play").OnKey(Key.Enter);
        simulateButton = FooterButton("Simulate", T("txtSimulate"), () => Launch(StartSimulation), icon: "player-track-next");
        if (!CanBePlayed)
        {
            // Play stays hidden in a time trial, so its primary look and its Enter key pass to
            // this button.
            simulateButton.Kind = ButtonKind.Primary;
            simulateButton.Shortcut = Key.Enter;
        }

        var footer = new Row(16, backButton, new Spacer(), warning, simulateButton, playButton, nextButton)
            .High(60).Pad(16, 0).On(Colours.Card);
        Ground = Colours.Paper;
        wizard = Add(new Column(0, TopBar(book), new Widget().High(3).On(book.Kit.Jersey2), progress, page, new Hairline(), footer));
        page.Fill(steps);
        Show(0);
    }

    public RaceDayPlan Plan { get; }

    /// <summary>A time trial is always simulated.</summary>
    bool CanBePlayed => !Plan.IsTimeTrial;

    /// <summary>The result has been seen. Should the state not be stored, the hub finds the result and moves on by itself.</summary>
    void ExitFromSim() => App.Curtain.Cover(() =>
    {
        App.LoadScene((int)SceneId.Hub);
        App.Store.IncreaseStatus(Plan.UserData.gameID);
    });

    void Next()
    {
        // The pause applies only when the pointer is over the button: a press at 10.0 s makes
        // Launch ignore anything before 10.4 s. Otherwise 0 means no wait.
        listensFrom = nextButton.IsHovered ? App.Clock.Time + DeafSeconds : 0;
        // There is no upper bound here; it relies on ShowFooter hiding the button on the last
        // step.
        GoToStep(currentWindow + 1);
    }

    void Back()
    {
        // The flag is never cleared, so a choice that was made and undone still brings up the
        // question.
        if (currentWindow > 0)
            Show(currentWindow - 1);
        else if (isChanged)
            new Popup(T("txtDiscardTitle"), Blocks.Paragraph(T("txtDiscardText"))).Safe(T("txtStay")).Deciding(T("txtLeave"), Leave).Open();
        else
            Leave();
    }

    void Leave() => App.GoTo(SceneId.Hub);

    // No step is passed while it lacks something.
    void GoToStep(int wanted)
    {
        // The second argument is a count, so only the steps before the wanted one are checked.
        // With 3 wanted and step 1 incomplete, the player lands on 1; what step 3 itself lacks
        // doesn't keep him out.
        var gate = steps.FindIndex(0, wanted, step => step.Missing is not null);
        Show(gate < 0 ? wanted : gate);
        if (gate < 0)
            return;
        // This follows Show, which has just given the warning the reason of the step now on view.
        warning.StartWarning();
        steps[gate].PointAtMissing();
    }

    void Launch(Action start)
    {
        if (App.Clock.Time >= listensFrom)
            start();
    }

    void StartRace() => App.Curtain.Cover(() =>
    {
        new RaceLaunch(App.Store, Plan).Write();
        App.LoadScene((int)SceneId.Race);
    });

    void StartSimulation()
    {
        // Simulating comes first: if it throws, the wizard has not yet been disabled.
        new RaceLaunch(App.Store, Plan).Simulate();
        wizard.Enabled = false;
        After(Motion.Opening, () => wizard.Active = false);
        // The stage is already simulated by now, so a panel that fails to open is logged and the
        // player goes on as if he had closed it.
        if (!App.Log.Try(nameof(ResultPanel), () => ResultPanel.Open(Plan.fullRace.RaceCode, Plan.todayStage, ExitFromSim)))
            ExitFromSim();
    }

    void Show(int window)
    {
        // The first call asks for step 0 while currentWindow is already 0, so only the IsArranged
        // test lets it through. Later, being held at the present step doesn't enter it again.
        if (window != currentWindow || !IsArranged)
        {
            progress.Current = currentWindow = window;
            steps.ForEach(step => step.Active = step == steps[window]);
            steps[window].Enter();
        }
        ShowFooter();
    }

    void OnChanged()
    {
        isChanged = true;
        ShowFooter();
    }

    void ShowFooter()
    {
        var next = steps.ElementAtOrDefault(currentWindow + 1);
        warning.Reason = steps[currentWindow].Missing;
        backButton.Text = currentWindow > 0 ? steps[currentWindow - 1].Title : T("txtBack");
        nextButton.Active = next is not null;
        nextButton.Text = next?.Title ?? "";
        nextButton.IsLocked = warning.Reason is not null;
        // A step that needs Enter for itself takes the shortcut away from the button while it is
        // shown.
        nextButton.Shortcut = steps[currentWindow].TakesEnter ? null : Key.Enter;
        simulateButton.Active = next is null;
        playButton.Active = next is null && CanBePlayed;
    }

    Row TopBar(RoadBook book)
    {
        var race = Plan.fullRace;
        var towns = book.Today.Towns;
        var stage = race.Stages > 1 ? $"{T("txtStageOf", Plan.todayStage, race.Stages)}, {towns}" : towns;
        return new Row(12,
            Signs.Category(race.Category, 26),
            Signs.Flag(race.Country, 28),
            new Label(race.Name, Styles.Screen, Colours.Card),
            new Label(stage, Styles.Text, Colours.BarText).Pad(8, 2, 0, 0).Grow(),
            new JerseyBadge(book.Kit, 34) { OnInk = true },
            new Label(book.Club.Name, Styles.Heading, Colours.Card)).High(56).Pad(16, 0).On(Colours.Ink);
    }

    static Button FooterButton(string name, string text, Action pressed, ButtonKind kind = ButtonKind.Secondary, string? icon = null) =>
        new(text, pressed, kind, icon) { Name = name, MinWidth = 172 };
}

/// <summary>The footer's word on what a step still lacks.</summary>
public sealed class WarningEffect : Stack
{
    public WarningEffect()
    {
        Name = "Gate";
        Radius = 6;
        Padding = new(8, 6, 8, 6);
    }

    public string? Reason
    {
        get;
        set
        {
            // Null both hides the box and empties it, so no old reason remains inside.
            field = value;
            Active = value is not null;
            Fill(value is null ? null : Blocks.Gate(value));
        }
    }

    public void StartWarning() => this.Pulse();
}
