/*
 * Wires an App to the game's scenes and to the messages for failures. Create registers one builder
 * for each SceneId, so a scene object is made only when its builder runs. A failure that comes
 * through Failed becomes a notice; one that comes through SceneLoaded goes to Recover, which opens
 * a popup with a way out. Both take their wording from Explain.
 */
namespace Musette.Game.Shell;

/// <summary>
/// The values are the indices under which Create registers the scenes, and Recover casts
/// app.SceneIndex back to them. Gaps do no harm.
/// </summary>
public enum SceneId
{
    StartUp = 0,
    Careers = 1,
    Hub = 2,
    PreRace = 3,
    Race = 4,
    Gallery = 7,
}

/// <summary>Puts the game together: its scenes, and what the player is told when something fails.</summary>
public static class MusetteGame
{
    public const string Title = "Musette";

    public static App Create(Folders folders, ILog log, Dice dice, IDevice device)
    {
        var app = new App(folders, log, dice, device);
        foreach (var scene in Enum.GetValues<SceneId>())
            app.AddScene((int)scene, () => Build(scene));
        app.Failed += failure => Notices.Bad(Explain(failure));
        app.SceneLoaded += failure => Recover(app, failure);
        return app;
    }

    /// <summary>What went wrong, in the player's words.</summary>
    public static string Explain(Exception failure) => T((failure as StorageException)?.Fault switch
    {
        StorageFault.DiskFull => "txtFaultDiskFull",
        StorageFault.ReadOnly => "txtFaultReadOnly",
        StorageFault.Damaged or StorageFault.Foreign => "txtFaultDamaged",
        StorageFault.TooNew => "txtFaultTooNew",
        StorageFault.InUse => "txtFaultInUse",
        StorageFault.AlreadyRunning => "txtFaultAlreadyRunning",
        StorageFault.Missing => "txtFaultMissing",
        null => "txtFaultOther",
        _ => "txtFaultUnreadable",
    });

    /// <summary>
    /// The gallery is the fallback arm, so a new SceneId without an arm of its own would open the
    /// gallery.
    /// </summary>
    static SceneObject Build(SceneId scene) => scene switch
    {
        SceneId.StartUp => new Initialization(),

        SceneId.Careers => new Career.GameSelection(),

        SceneId.Hub => new ManagerControl(),

        SceneId.PreRace => new Season.PreRace(),

        SceneId.Race => new Race.RaceScreen(),

        _ => new Gallery(),
    };

    // From a scene that could not be built, the way leads back to the one that the player came through.
    static void Recover(App app, Exception? failure)
    {
        // SceneLoaded also reports success, and then there is no failure to show.
        if (failure is null)
            return;
        var (text, wayOut) = (SceneId)app.SceneIndex switch
        {
            SceneId.PreRace or SceneId.Race => ("txtBack", () => app.GoTo(SceneId.Hub)),
            SceneId.Hub => ("txtBack", () => app.GoTo(SceneId.Careers)),
            _ => ("txtQuit", (Action)app.Quit),
        };
        // It cannot be dismissed, because the player has to take the way out.
        new Popup(T("txtFaultTitle"), new Label(Explain(failure), Styles.Text, Colours.Ink2).Wrapped()) { CanDismiss = false }
            .Deciding(T(text), wayOut).Open();
    }
}
