using System.Globalization;

namespace Musette.Game.Store;

// What the catalogue knows about each save slot.
public sealed partial class SQLiteControl
{
    /// <summary>A save slot as its card shows it.</summary>
    public sealed class GameDataItem
    {
        public int Code { get; set; }
        public int Used { get; set; }
        public string TeamName { get; set; } = "";
        public string GameID { get; set; } = "";
        public int Season { get; set; }
        public int Day { get; set; }
        public int Status { get; set; }
        public int MaillotType { get; set; }
        public string MaillotC1 { get; set; } = "";
        public string MaillotC2 { get; set; } = "";
        public int CulotteType { get; set; }
        public string CulotteC1 { get; set; } = "";
        public string CulotteC2 { get; set; } = "";
        public int Country { get; set; }
        public int UsedDB { get; set; }
        public string LastSave { get; set; } = "";
        public string ManagerName { get; set; } = "";
        public string ManagerSurname { get; set; } = "";
    }

    /// <summary>The running career.</summary>
    public sealed class UserTeam
    {
        public int TeamCode { get; set; }
        public string TeamName { get; set; } = "";
        public string TeamAbb { get; set; } = "";
        public string ManagerName { get; set; } = "";
        public string ManagerSurname { get; set; } = "";

        /// <summary>The save slot.</summary>
        public int gameID { get; set; }
    }

    /// <summary>The club and the manager of a new career. The m fields are the jersey, the c fields the shorts.</summary>
    public sealed class TeamData
    {
        public int teamCode { get; set; }
        public string teamName { get; set; } = "";
        public string abb { get; set; } = "";
        public string managerName { get; set; } = "";
        public string managerSurname { get; set; } = "";
        public int country { get; set; }
        public int region { get; set; }
        public int mStyle { get; set; }
        public string mColor1 { get; set; } = "";
        public string mColor2 { get; set; } = "";
        public int cStyle { get; set; }
        public string cColor1 { get; set; } = "";
        public string cColor2 { get; set; } = "";
    }

    static string SaveTime => DateTime.Now.ToString("yyyy/MM/dd-HH:mm", CultureInfo.InvariantCulture);

    public List<GameDataItem> GetUserBasicData() => Rows<GameDataItem>(mainDBPath, "SELECT * FROM catalogue.GameData ORDER BY Code");

    /// <summary>0 to 3. It is the player's own, raised by wins in any career.</summary>
    public int ManagerLevel() => EjecutarScalar<int>(mainDBPath, "SELECT Level FROM catalogue.UserData");

    public void UpdateLastSave(int game) =>
        EjecutarNonQuery(mainDBPath, "UPDATE catalogue.GameData SET LastSave = @SaveTime WHERE Code = @game", new { SaveTime, game });

    /// <summary>Enters a new career in its slot. A pattern that was never chosen becomes the plain one, in the record too.</summary>
    public void UpdateGameData(int slot, int originalDB, TeamData data)
    {
        data.mStyle = Math.Max(data.mStyle, 0);
        data.cStyle = Math.Max(data.cStyle, 0);
        ChangeExisting(mainDBPath, """
            UPDATE catalogue.GameData
            SET Used = 1, TeamName = @teamName, GameID = @id, Season = 1, Day = 1, Status = @DecideCC,
                MaillotType = @mStyle, MaillotC1 = @mColor1, MaillotC2 = @mColor2,
                CulotteType = @cStyle, CulotteC1 = @cColor1, CulotteC2 = @cColor2,
                Country = @country, UsedDB = @originalDB, LastSave = @SaveTime, ManagerName = @managerName, ManagerSurname = @managerSurname
            WHERE Code = @slot
            """, With(data, new { slot, originalDB, SaveTime, DayState.DecideCC, id = CreateUserID() }));
    }

    public string CreateUserID()
    {
        const string Characters = "abcdefghijklmnopqrstuvwxyz0123456789";
        var drawn = Enumerable.Range(0, dice.Between(5, 9)).Select(_ => Characters[dice.Below(Characters.Length)]);
        return FormattableString.Invariant($"US-{string.Concat(drawn)}{2 * DateTime.Now.Hour}");
    }

    /// <summary>First name and surname of the slot's manager.</summary>
    public string[] GetManagerNS(int code) =>
        ManagerNames(mainDBPath, "SELECT ManagerName, ManagerSurname FROM catalogue.GameData WHERE Code = @code", new { code });

    /// <summary>First name and surname that the club's own messages are signed with.</summary>
    public string[] GetNombreManager(string db) => ManagerNames(db, "SELECT Name, Surname FROM main.UserData ORDER BY rowid DESC");

    string[] ManagerNames(string db, string sql, object? values = null)
    {
        var (name, surname) = Row<(string?, string?)>(db, sql, values);
        return [string.IsNullOrEmpty(name) ? "Manager" : name, string.IsNullOrEmpty(surname) ? "ManagerSurname" : surname];
    }
}
