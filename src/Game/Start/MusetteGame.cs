/*
 * Assembles the app and decides which object stands for which scene. Create registers a builder
 * for each SceneId, then connects failures to notices and to Recover, and adds the developer's
 * tools if the options ask for them. Build chooses the scene, with Showcase as a second choice
 * among the side scenes.
 */
using Musette.Game.Broadcast;
using Musette.Game.Career;
using Musette.Game.Common;
using Musette.Game.Editor;
using Musette.Game.Hub;
using Musette.Game.Lobby;
using Musette.Game.Season;
using Musette.Game.Showcase;

namespace Musette.Game.Start;

/// <summary>Puts the game together: its scenes, and what the player is told when something fails.</summary>
public static class MusetteGame
{
    public static App Create(Folders folders, ILog log, Dice dice, IDevice device, StartOptions options)
    {
        var app = new App(folders, log, dice, device);
        app.Options = options;
        // Only a function is registered, so a scene is made when the app calls for it. The index
        // is the enum's own number, which LoadScene callers also use.
        foreach (var scene in Enum.GetValues<SceneId>())
            app.AddScene((int)scene, () => Build(scene, options));
        app.Failed += failure => Notices.Bad(Explain(failure));
        app.Preferences.NotSaved += () => Notices.Bad(T("txtSettingsNotSaved", app.Folders.Persistent));
        app.SceneLoaded += failure => Recover(app, failure);
        if (options.Debug)
            app.Keep(new OnScreenDebug());
        // The pattern matches only when Import has a value, so without one no importer is added.
        if (options.Import is var (kind, address))
            app.Keep(new RaceDataImporter(kind, address));
        return app;
    }

    /// <summary>
    /// A SceneId without an arm of its own opens the gallery, so a new scene needs its line here.
    /// </summary>
    static SceneObject Build(SceneId scene, StartOptions options) => scene switch
    {
        SceneId.StartUp => new Initialization(),
        SceneId.Careers => new GameSelection(),
        SceneId.Hub => new ManagerControl(),
        SceneId.PreRace => new PreRace(),
        SceneId.Race => new RaceScreen(),
        SceneId.Editor => new EditorControl(),
        SceneId.Lobby => new LobbyControl(),
        SceneId.Showcase => Showcase(options),
        _ => new Gallery(),
    };

    static SceneObject Showcase(StartOptions options) => options.Scene switch
    {
        SideScene.Showroom => new ShowroomScene(),
        SideScene.Podium => new PodiumScene(options.RiderCodes),
        SideScene.CircuitEditor => new CircuitEditor(),
        SideScene.Village => new VillageScene(),
        _ => throw new InvalidOperationException($"{options.Scene} is no scene of its own."),
    };

    // From a scene that could not be built, the way leads back to the one that the player came through.
    static void Recover(App app, Exception? failure)
    {
        // The event also reports scenes that loaded well, with null.
        if (failure is null)
            return;
        // Each step leads further out: a failed race goes to the hub, a failed hub to the careers,
        // and a failure there can only quit. This keeps the player from being sent back into the
        // scene that failed.
        var (text, wayOut) = (SceneId)app.SceneIndex switch
        {
            SceneId.PreRace or SceneId.Race or SceneId.Lobby or SceneId.Showcase => ("txtBack", () => app.GoTo(SceneId.Hub)),
            SceneId.Hub or SceneId.Editor => ("txtBack", () => app.GoTo(SceneId.Careers)),
            _ => ("txtQuit", (Action)app.Quit),
        };
        // Cannot be dismissed, since there may be no working scene behind it; the button is the
        // way on.
        new Popup(T("txtFaultTitle"), new Label(Explain(failure), Styles.Text, Colours.Ink2).Wrapped()) { CanDismiss = false }
            .Deciding(T(text), wayOut).Open();
    }
}
