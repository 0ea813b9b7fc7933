using System.Globalization;

namespace Musette.Game.Store;

/// <summary>Notes at every start which version of the game ran last.</summary>
/// <param name="version">The running version, a decimal number such as 1.0.</param>
public sealed class UpdateControl(SQLiteControl store, string version)
{
    // Up to this version the worlds changed without the catalogue saying so.
    const float LastEarlyVersion = 0.99f;

    public UpdateControl(SQLiteControl store) : this(store, typeof(UpdateControl).Assembly.GetName().Version!.ToString(2))
    {
    }

    /// <summary>The version as the start-up screen shows it.</summary>
    public string verText => $"V.{version}";

    public void CheckVersion()
    {
        var preferences = store.Preferences;
        var running = float.Parse(version, CultureInfo.InvariantCulture);
        if (preferences.HasKey("Version"))
        {
            if (running <= LastEarlyVersion && !preferences.HasKey("VersionDB"))
                SustituirDBs();
            store.Log.Write(FormattableString.Invariant($"{Change(preferences.GetFloat("Version"), running)} {running}"));
        }
        else
        {
            store.Log.Write($"Creating version control : {version}");
        }
        preferences.SetFloat("Version", running);
    }

    static string Change(float last, float running) =>
        last == running ? "Version is up to date :" : last < running ? "Updgraded to" : "Downgraded to";

    // Marked as done only once it is, so that the next start tries again.
    void SustituirDBs()
    {
        if (store.Log.Try(nameof(SustituirDBs), store.ReinstallWorlds))
            store.Preferences.SetInt("VersionDB", 1);
    }
}
