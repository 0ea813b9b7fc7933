namespace Musette.Game.Common;

/// <summary>The running career, from its choice until another is chosen.</summary>
public sealed class TempUserData : SceneObject
{
    public TempUserData() => Name = "TemporalUser";

    /// <summary>The save slot.</summary>
    public int gameID { get; set; }

    public int TeamID { get; set; }
    public string teamName { get; set; } = "";
    public string teamAbb { get; set; } = "";
    public string managerName { get; set; } = "";
    public string managerSurname { get; set; } = "";

    public static TempUserData Of(UserTeam career) => new()
    {
        gameID = career.gameID,
        TeamID = career.TeamCode,
        teamName = career.TeamName,
        teamAbb = career.TeamAbb,
        managerName = career.ManagerName,
        managerSurname = career.ManagerSurname,
    };

    public UserTeam ToUserTeam() => new()
    {
        gameID = gameID,
        TeamCode = TeamID,
        TeamName = teamName,
        TeamAbb = teamAbb,
        ManagerName = managerName,
        ManagerSurname = managerSurname,
    };
}

/// <summary>The stage to prepare and to run, from its launch until the hub starts again.</summary>
public sealed class RunRace : SceneObject
{
    public RunRace(int race, int stage)
    {
        Name = "RACE";
        this.race = race;
        this.stage = stage;
    }

    public int race { get; }
    public int stage { get; }
}

/// <summary>The objects that outlast a scene, as every screen reaches them.</summary>
public static class HandOver
{
    extension(App app)
    {
        public SQLiteControl Store =>
            app.Kept<Holder<SQLiteControl>>()?.Value ?? throw new InvalidOperationException("The store is not open.");

        public LocalizationManager Texts => app.Kept<LocalizationManager>() ?? app.Keep(new LocalizationManager());

        public StartOptions Options
        {
            get => app.Kept<Holder<StartOptions>>()?.Value ?? new();
            set => app.Keep(new Holder<StartOptions>(value, _ => { }) { Name = nameof(StartOptions) });
        }

        public Curtain Curtain => app.Kept<Curtain>() ?? app.Keep(new Curtain());

        /// <summary>Closes the curtain, changes the scene behind it, and opens it again.</summary>
        public void GoTo(SceneId scene) => app.Curtain.Cover(() => app.LoadScene((int)scene));
    }
}
