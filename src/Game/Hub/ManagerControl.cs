using Musette.Game.Avatars;
using Musette.Game.Club;
using Musette.Game.Common;
using Musette.Game.Lobby;

namespace Musette.Game.Hub;

/// <summary>The career's hub: what every screen knows of the career, and the frame around them. Each start reads it all anew.</summary>
public sealed partial class ManagerControl : Stack
{
    public ManagerControl()
    {
        sqLite = App.Store;
        App.Kept<RunRace>()?.Destroy();
        UserData = App.Kept<TempUserData>()?.ToUserTeam() ?? WithoutHandOver();
        UserData.gameID = Math.Max(UserData.gameID, 1);
        sex = sqLite.IsWomensWorld(Db) ? 1 : 0;
        ReadClock();
        ReloadClub();
        ReloadSquad();
        if (squadList.Count > SquadLimit)
        {
            sqLite.colocarEnReserva(Db);
            ReloadSquad();
        }
        Account = desk.Add(new GoogleCheck());
        BuildFrame();
    }

    public SQLiteControl sqLite { get; }
    public UserTeam UserData { get; }
    public GoogleCheck Account { get; }

    /// <summary>0 in the men's world, 1 in the women's.</summary>
    public int sex { get; }

    /// <summary>The day of the season and the state of the day step.</summary>
    public int[] day { get; private set; } = [];

    public int Season { get; private set; }
    public TeamItem clubItem { get; private set; } = new();
    public List<RiderItem> squadList { get; private set; } = [];
    public List<RiderItem> juvenilList { get; private set; } = [];

    public string Db => sqLite.Db;
    public int Day => day[0];
    public int TeamCode => UserData.TeamCode;
    public int currentBlock => FormBlock.Of(Day);
    public bool IsWomens => sex == 1;
    public Kit Kit => Kit.Of(clubItem);

    public ObjectiveDemands Demands => field ??= new(sqLite);

    public void ReadClock()
    {
        day = sqLite.GetDay(UserData.gameID);
        Season = sqLite.GetSeason(UserData.gameID);
    }

    public void ReloadClub() => clubItem = sqLite.GetClubData(Db, TeamCode);

    /// <summary>Stores new names, and hands them on to the hub of the next day.</summary>
    public void Rename(string teamName, string teamAbb, string managerName, string managerSurname)
    {
        sqLite.ActualizarDatosManager(Db, teamName, teamAbb, managerName, managerSurname, UserData.gameID);
        UserData.TeamName = teamName;
        UserData.TeamAbb = teamAbb;
        UserData.ManagerName = managerName;
        UserData.ManagerSurname = managerSurname;
        App.Kept<TempUserData>()?.Destroy();
        App.Keep(TempUserData.Of(UserData));
    }

    /// <summary>Reads riders and juniors again, for whoever changed them.</summary>
    public void ReloadSquad()
    {
        squadList = sqLite.GetRiderData(Db, TeamCode, free: false);
        juvenilList = sqLite.GetJuvenilData(Db, TeamCode, free: false);
    }

    /// <summary>Hands a stage over to the race-day preparation, behind the curtain.</summary>
    public void StartSelectedGame(int race, int stage) => HandOver(new(race, stage), SceneId.PreRace);

    /// <summary>Hands a stage straight to the race screen, without its preparation. Race 0 stands for none.</summary>
    public void StartSelectedRace(int race, int stage)
    {
        if (race == 0)
            App.Log.Write($"Error en {nameof(StartSelectedRace)}: there is no race to start");
        else
            HandOver(new(race, stage), SceneId.Race);
    }

    /// <summary>Starts the hub anew before the next picture, without a curtain.</summary>
    public void ReloadRaceScene() => App.LoadScene((int)SceneId.Hub);

    void HandOver(RunRace stage, SceneId scene)
    {
        App.Keep(stage);
        App.GoTo(scene);
    }

    UserTeam WithoutHandOver()
    {
        App.Log.Write("No encontrados datos entre escenas... Usar datos almacenados a mano en Manager");
        return new() { TeamCode = sqLite.PlayerTeamCode(Db) };
    }
}
