namespace Musette.Game.Store;

public sealed partial class SQLiteControl
{
    /// <summary>Who a club is, and what it wears.</summary>
    public abstract class ClubItem
    {
        public int TeamCode { get; set; }
        public string Name { get; set; } = "";
        public string Abb { get; set; } = "";
        public int Category { get; set; }
        public int Level { get; set; }
        public int Country { get; set; }
        public int Maillot { get; set; }
        public string M1 { get; set; } = "";
        public string M2 { get; set; } = "";
        public int Culotte { get; set; }
        public string C1 { get; set; } = "";
        public string C2 { get; set; } = "";
    }

    public sealed class TeamItem : ClubItem
    {
        public int Player { get; set; }
        public int Region { get; set; }
        public ResultsItem Results { get; set; } = new();
    }

    /// <summary>A past season of a club or a rider.</summary>
    public sealed class Historical
    {
        public int Season { get; set; }
        public int CarrerasDisputadas { get; set; }
        public int VictoriasEtapa { get; set; }
        public int VictoriasCarrera { get; set; }
        public int Puntos { get; set; }

        /// <summary>The abbreviation of a rider's club in that season.</summary>
        public string Teamname { get; set; } = "";
    }

    /// <summary>The code of the player's club; 0 in a world that is no career.</summary>
    public int PlayerTeamCode(string db) => EjecutarScalar<int>(db, "SELECT TeamCode FROM Team WHERE Player = 1");

    /// <summary>Makes a club the player's, and no other.</summary>
    public void SeleccionarEquipo(string db, int Code) => Together(db, () =>
    {
        Run(db, "UPDATE Team SET Player = 0");
        ChangeExisting(db, "UPDATE Team SET Player = 1 WHERE TeamCode = @Code", new { Code });
    });

    /// <summary>An empty record for a code without a club.</summary>
    public TeamItem GetClubData(string db, int teamCode)
    {
        const string Sql = "SELECT * FROM Team WHERE TeamCode = @teamCode";
        var club = Row<TeamItem>(db, Sql, new { teamCode }) ?? new();
        club.Results = Row<ResultsItem>(db, Sql, new { teamCode }) ?? new();
        return club;
    }

    /// <summary>Oldest first.</summary>
    public List<Historical> ObtenerHistorico(string db, int clubCode) =>
        Rows<Historical>(db, "SELECT * FROM TeamHistorico WHERE TeamCode = @clubCode ORDER BY IndexCode", new { clubCode });

    /// <summary>Dresses the player's club, and the card of its save slot with it.</summary>
    public void CambiarEquipacion(string db, int maillot, int culotte, string m1, string m2, string c1, string c2) => EjecutarNonQuery(
        db, """
        UPDATE Team SET Maillot = @maillot, M1 = @m1, M2 = @m2, Culotte = @culotte, C1 = @c1, C2 = @c2 WHERE Player = 1;
        UPDATE catalogue.GameData
        SET MaillotType = @maillot, MaillotC1 = @m1, MaillotC2 = @m2, CulotteType = @culotte, CulotteC1 = @c1, CulotteC2 = @c2
        WHERE Code = @slot
        """, new { maillot, culotte, m1, m2, c1, c2, slot = SlotOf(db) });

    /// <summary>Renames the player's club and manager, in the world and in the catalogue. An empty name stays as it is.</summary>
    public void ActualizarDatosManager(
        string db, string teamName, string teamAbb, string managerName, string managerSurname, int gameSlot) =>
        EjecutarNonQuery(db, """
            UPDATE Team
            SET Name = iif(@teamName = '', Name, @teamName), Abb = iif(@teamAbb = '', Abb, @teamAbb),
                ManagerName = iif(@managerName = '', ManagerName, @managerName),
                ManagerSurname = iif(@managerSurname = '', ManagerSurname, @managerSurname)
            WHERE Player = 1;
            UPDATE main.UserData
            SET Name = iif(@managerName = '', Name, @managerName), Surname = iif(@managerSurname = '', Surname, @managerSurname);
            UPDATE catalogue.GameData
            SET TeamName = iif(@teamName = '', TeamName, @teamName), ManagerName = iif(@managerName = '', ManagerName, @managerName),
                ManagerSurname = iif(@managerSurname = '', ManagerSurname, @managerSurname)
            WHERE Code = @gameSlot
            """, new { teamName, teamAbb, managerName, managerSurname, gameSlot });
}
