/*
 * Leads from the save slots to a running career, either by continuing a stored one or by walking
 * through the steps to a new one. Open builds the page for a window and puts it in place of the
 * last; GoTo turns a place in Route into the title, a step or the start of the career. The steps
 * are all handed the same NewCareer, whose CreatesClub decides which route is walked. Both ways in
 * end in Enter, which loads the next scene.
 */
using Musette.Game.Common;

namespace Musette.Game.Career;

public enum CareerWindow { Slots, NewGame, SelectBD, NewSelectTeam, ManagerName, NewCustomTeam, TeamOutfit, CustomRider }

/// <summary>The scene between the start and the hub: the title with its save slots, and the steps to a new career.</summary>
public sealed class GameSelection : Stack
{
    /// <summary>
    /// Both routes begin with the same two windows, so the place of the current one stays valid
    /// when the choice in NewGame swaps the route.
    /// </summary>
    static readonly CareerWindow[] WithClub =
        [CareerWindow.NewGame, CareerWindow.SelectBD, CareerWindow.NewSelectTeam, CareerWindow.ManagerName];

    static readonly CareerWindow[] WithCreatedClub =
        [CareerWindow.NewGame, CareerWindow.SelectBD, CareerWindow.NewCustomTeam, CareerWindow.TeamOutfit, CareerWindow.CustomRider];

    readonly NewCareer career = new();

    public GameSelection() => Open(CareerWindow.Slots);

    public CareerWindow currentWindow { get; private set; }

    CareerWindow[] Route => career.CreatesClub ? WithCreatedClub : WithClub;

    public void NewGame(int slot)
    {
        career.GameSlot = slot;
        Open(CareerWindow.NewGame);
    }

    public void StartMyGame(int slot) => Enter(() => new CareerStart(App.Store).Continue(slot));

    public void EditDatabase() => App.GoTo(SceneId.Editor);

    /// <summary>Deletes the career in a slot and shows the title anew.</summary>
    public void BorrarPartida(int slot)
    {
        App.Store.BorrarPartida(slot);
        Find<TitlePage>()?.Refresh();
    }

    static string Caption(CareerWindow window) => T(window switch
    {
        CareerWindow.NewGame => "txtStepCareer",
        CareerWindow.SelectBD => "txtStepWorld",
        CareerWindow.NewSelectTeam or CareerWindow.NewCustomTeam => "txtClub",
        CareerWindow.ManagerName => "txtStepManager",
        CareerWindow.TeamOutfit => "txtStepKit",
        _ => "txtStepFirstRider",
    });

    void Next() => GoTo(Array.IndexOf(Route, currentWindow) + 1);

    /// <summary>
    /// Place -1 leads to the title, and the place after the last step starts the career: 4 with a
    /// league club, 5 with a created one.
    /// </summary>
    void GoTo(int place)
    {
        if (place == Route.Length)
            Enter(() => career.Start(App.Store));
        else
            Open(place < 0 ? CareerWindow.Slots : Route[place]);
    }

    // Behind the curtain, which opens again by itself if the career could not be started.
    void Enter(Func<UserTeam> start) => App.Curtain.Cover(() =>
    {
        // If start throws, nothing is kept, no scene is loaded and the options stay as they are.
        App.Keep(TempUserData.Of(start()));
        App.LoadScene((int)(App.Options.OpensShowcase ? SceneId.Showcase : SceneId.Hub));
        // It opens once; the next career that is chosen goes to its hub.
        if (App.Options.OpensShowcase)
            App.Options = App.Options with { Scene = SideScene.None };
    });

    void Open(CareerWindow window)
    {
        // The page is built before currentWindow changes, so a step whose constructor throws
        // leaves the old page and window in place.
        Widget page = window == CareerWindow.Slots
            ? new TitlePage(this)
            : new StepFrame(Step(window), [.. Route.Select(Caption)], Array.IndexOf(Route, window), GoTo);
        currentWindow = window;
        Fill(page);
    }

    CareerStep Step(CareerWindow window) => window switch
    {
        CareerWindow.NewGame => new KindStep(career, Next),
        CareerWindow.SelectBD => new WorldStep(career, Next),
        CareerWindow.NewSelectTeam => new ClubStep(career, Next),
        CareerWindow.ManagerName => new ManagerStep(career),
        CareerWindow.NewCustomTeam => new FoundingStep(career),
        CareerWindow.TeamOutfit => new KitStep(career),
        _ => new FirstRiderStep(career),
    };
}
