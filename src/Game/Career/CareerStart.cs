using Musette.Game.Rules;

namespace Musette.Game.Career;

/// <summary>The first rider of a created club. Speciality 0 is drawn.</summary>
public sealed record DatosCiclista(string Name, string Surname, int Especialidad);

/// <summary>The three ways into a career. Each makes it the current world; a new one is stored whole or not at all.</summary>
public sealed class CareerStart(SQLiteControl store)
{
    public const int MensWorld = 0, WomensWorld = 1;

    /// <summary>The club whose place in the league a created one takes.</summary>
    public const int CreatedClub = 40;

    /// <summary>A squad of stars lives on the sponsors' bonuses, and must be able to wait for its first wins.</summary>
    public const int DaysOfWagesInTheBank = 21;

    readonly SeasonPreparation preparation = SeasonPreparation.ForNewCareer(store);

    /// <summary>A new career with one of the league's clubs.</summary>
    public UserTeam StartDelayedGame(int slot, int world, int teamCode, string managerName, string managerSurname)
    {
        var club = store.GetClubData(store.TemplatePath(world), teamCode);
        return Begin(slot, world, new()
        {
            teamCode = teamCode,
            teamName = club.Name,
            abb = club.Abb,
            managerName = managerName,
            managerSurname = managerSurname,
            country = club.Country,
            mStyle = club.Maillot,
            mColor1 = club.M1,
            mColor2 = club.M2,
            cStyle = club.Culotte,
            cColor1 = club.C1,
            cColor2 = club.C2,
        });
    }

    public UserTeam StartCreatedGame(int slot, int world, TeamData club, DatosCiclista rider)
    {
        club.teamCode = CreatedClub;
        return Begin(slot, world, club, () => CrearEquipoNuevo(club, rider));
    }

    public UserTeam Continue(int slot)
    {
        store.OpenCareer(slot);
        var career = UserOf(slot);
        store.UpdateLastSave(slot);
        return career;
    }

    UserTeam Begin(int slot, int world, TeamData club, Action? found = null)
    {
        store.DuplicateDBforPlaying(slot, world, club, () =>
        {
            preparation.AsgnarRolesYFormas();
            found?.Invoke();
            store.SeleccionarEquipo(store.Db, club.teamCode);
            preparation.CalcularMedias();
            store.PagoDiaCiclistas(store.Db);
            store.CoverRiderWages(store.Db, DaysOfWagesInTheBank);
        });
        return UserOf(slot);
    }

    void CrearEquipoNuevo(TeamData club, DatosCiclista rider)
    {
        store.CambiarDatosEquipo(
            store.Db, club.teamName, club.abb, club.country,
            club.mStyle, club.cStyle, club.mColor1, club.mColor2, club.cColor1, club.cColor2, CreatedClub);
        var people = new Godness(store);
        var first = people.CreateCyclist(
            club.country, club.region, rider.Especialidad, rider.Name, rider.Surname, Godness.Senior, bonus: 0, CreatedClub);
        people.CambiarNombresYPaisesACiclistas(CreatedClub, club.country, keeps: first);
    }

    UserTeam UserOf(int slot)
    {
        var club = store.GetClubData(store.Db, store.PlayerTeamCode(store.Db));
        if (club.TeamCode == 0)
            throw new StorageException(StorageFault.Damaged, store.Db);
        var manager = store.GetManagerNS(slot);
        return new()
        {
            gameID = slot,
            TeamCode = club.TeamCode,
            TeamName = club.Name,
            TeamAbb = club.Abb,
            ManagerName = manager[0],
            ManagerSurname = manager[1],
        };
    }
}
