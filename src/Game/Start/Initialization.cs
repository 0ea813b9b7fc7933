/*
 * Starts the game by restoring language and music, opening the store and leading on to the careers
 * scene. The constructor does the loading before it lays out the picture. A first run then waits
 * in AskForLanguage until FirstLanguageSelect is called; later runs move on after Glance.
 * OpenStore ties the store and the folder lock to one kept holder, so both end together in Close.
 */
using Musette.Game.Common;
using Musette.Game.Hub;
using Musette.Game.Look;
using Musette.Game.Scenery;

namespace Musette.Game.Start;

/// <summary>The first scene: installs the databases and, on the first run, asks for the language.</summary>
public sealed class Initialization : Stack
{
    /// <summary>The seconds for which the first picture stands before any scenery is built, which takes a while.</summary>
    const float Glance = 0.2f;

    readonly Panel langPopUp = new();

    public Initialization()
    {
        var preferences = App.Preferences;
        // Read before ChangeLang and kept, so the layout and the branch below agree whatever
        // happens to the preferences in between.
        var isFirstRun = !preferences.HasKey("LANG");
        App.Texts.ChangeLang(preferences.GetInt("LANG", Language.OfDevice(App.Device.Language).Number));
        App.Device.Music = preferences.GetInt(Ajustes.MusicKey, 1) == 1;
        // Looks at the Install mark as the last run left it, so it comes before OpenStore.
        CreateMarks(preferences);

        var version = new UpdateControl(OpenStore(App));
        // Must run before the label below takes its copy of verText.
        version.CheckVersion();

        Fill(
            Signs.Wordmark(72).Pinned(Align.Centre, isFirstRun ? Align.Start : Align.Centre, y: isFirstRun ? 72 : 0),
            new Label(version.verText, Styles.Head, Colours.Ink3).Pinned(Align.End, Align.End, -16, -12),
            langPopUp.Pinned(Align.End, Align.Centre, x: -48, y: 96));
        if (isFirstRun)
            AskForLanguage();
        else
            After(Glance, LoadNextScene);
    }

    /// <summary>
    /// Takes the player's files for this start of the game alone, installs what is missing, and keeps the store for all scenes.
    /// </summary>
    public static SQLiteControl OpenStore(App app)
    {
        // This scene can be entered again, and the earlier store must then let go of its files and
        // lock before the lock is taken anew.
        app.Kept<Holder<SQLiteControl>>()?.Destroy();
        var folderLock = FolderLock.Take(app.Folders.Persistent);
        var store = new SQLiteControl(app.Folders, app.Preferences, app.Log, app.Dice);
        // Kept before LoadDBs, so that a failure there still leaves an owner that can close the
        // store and release the lock.
        app.Keep(new Holder<SQLiteControl>(store, _ => Close(store, folderLock)) { Name = ObjectName });
        store.LoadDBs();
        return store;
    }

    public void FirstLanguageSelect(int lang)
    {
        App.Texts.ChangeLang(lang);
        App.Log.Write($"Selected Language : {N(lang)}");
        langPopUp.Close();
        LoadNextScene();
    }

    static void Close(SQLiteControl store, IDisposable folderLock)
    {
        // The career is left while the store is still open, and the lock goes last, so that no
        // other start of the game gets the folder while the files are in use.
        store.LeaveCareer();
        store.Dispose();
        folderLock.Dispose();
    }

    void LoadNextScene()
    {
        App.Log.Write("LAUNCH");
        App.GoTo(SceneId.Careers);
    }

    void AskForLanguage()
    {
        Button Offer(Language language)
        {
            // On a first run the current language is the one derived from the device, so that
            // button stands out and answers to Enter.
            var isSuggested = language == App.Texts.Current;
            return new(language.Name, () => FirstLanguageSelect(language.Number), isSuggested ? ButtonKind.Primary : ButtonKind.Secondary)
            {
                Name = "Language" + language.Tag,
                Shortcut = isSuggested ? Key.Enter : null,
            };
        }

        var heading = new Row(8, new Icon("language", 24), new Label(T("txtChooseLanguage"), Styles.Screen.Sized(24)));
        langPopUp.Fill(new Card(16, heading, new Grid(3, 12, Language.All.Select(Offer))).Pad(20).Wide(480));
        langPopUp.OpenAtOnce();
        After(Glance, ShowScenery);
    }

    void ShowScenery()
    {
        Add(new INTROWP());
        // The paper ground fades as share grows, from Faint(1) to Faint(0), and uncovers the
        // scenery just added.
        Animate(Motion.Opening, share => Ground = Colours.Paper.Faint(1 - share));
    }

    void CreateMarks(Preferences preferences)
    {
        // A missing mark becomes 0. A mark still at 0 from an earlier run is only logged, and
        // other values are left alone.
        if (!preferences.HasKey("Install"))
            preferences.SetInt("Install", 0);
        else if (preferences.GetInt("Install") == 0)
            App.Log.Write("Main.DB not correctly installed");

        if (preferences.HasKey("Logged"))
            return;
        App.Log.Write("No login data.. Creating");
        preferences.SetInt("Logged", 0);
        preferences.SetString("Mail", "");
        preferences.SetString("ID", "");
    }
}
