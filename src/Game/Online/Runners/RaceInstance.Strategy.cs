namespace Musette.Game.Online;

public sealed partial class RaceInstance
{
    const string Erase = "ERASE";

    // In the order of a strategy change's pairs of codes.
    static readonly Role[] Roles =
    [
        new("Disputara general", "No Disputara general",
            it => it.DisputarGeneral, (it, code) => it.DisputarGeneral = code, (rider, has) => rider.DisputarGeneral = has),
        new("Disputara etapa", "No Disputara etapa",
            it => it.DisputarEtapa, (it, code) => it.DisputarEtapa = code, (rider, has) => rider.DisputarEtapa = has),
        new("prot lider 1", "desprot lider 1", it => it.ProtegerLider1, (it, code) => it.ProtegerLider1 = code, Guards),
        new("prot lider 2", "desprot lider 2", it => it.ProtegerLider2, (it, code) => it.ProtegerLider2 = code, Guards),
        new("prot lider 3", "desprot lider 3", it => it.ProtegerLider3, (it, code) => it.ProtegerLider3 = code, Guards),
        new("lanza 1", "Deslanza 1", it => it.LanzarSprint1, (it, code) => it.LanzarSprint1 = code, LeadsOut),
        new("lanza 2", "Deslanza 2", it => it.LanzarSprint2, (it, code) => it.LanzarSprint2 = code, LeadsOut),
        new("lanza 3", "Deslanza 3", it => it.LanzarSprint3, (it, code) => it.LanzarSprint3 = code, LeadsOut),
    ];

    /// <summary>The teams' strategies, the managers' first.</summary>
    public List<EstrategiaItem> estrategiaData { get; } = [];

    public List<UserData> ataquesPorUsuario { get; } = [];

    /// <summary>Gives the managers' teams, their codes joined by "-", their attacks and their one change of strategy.</summary>
    /// <returns>False if a piece is no number. The other teams get theirs all the same.</returns>
    public bool CreateUsers(string usuarios)
    {
        var teams = Array.ConvertAll(usuarios.Split('-'), RaceTexts.Number);
        ataquesPorUsuario.AddRange(teams.OfType<int>().Select(team => new UserData(team)));
        return !teams.Contains(null);
    }

    /// <summary>A team's one change of strategy. Its pending orders can be erased at any time.</summary>
    /// <param name="principal">"ERASE", or for the race and then the stage who is to contest it and who no longer, joined by "!".</param>
    /// <param name="support">Such pairs for the three guards and the three lead-out riders. 0 is nobody.</param>
    public bool CambiarEstrategia(int team, string principal, string support)
    {
        if (principal == Erase)
        {
            EraseOrders(team);
            return true;
        }

        var user = User(team);
        if (user is not { EstrategiaEditada: 0 }
            || RaceTexts.Numbers(principal, '!') is not { Length: >= 4 } leaders
            || RaceTexts.Numbers(support, '!') is not { Length: >= 12 } helpers)
        {
            Log.Write($"Estrategia EZ da editatu. {user?.EstrategiaEditada ?? 0} (1: dagoeneko estrategia aldatua, 0: beste arazoren bat)");
            return false;
        }

        user.EstrategiaEditada = 1;
        var strategy = new EstrategiaItem { CodigoEquipo = team };
        estrategiaData.RemoveAll(old => old.CodigoEquipo == team);
        estrategiaData.Add(strategy);
        foreach (var (role, pair) in Roles.Zip(leaders[..4].Concat(helpers).Chunk(2)))
        {
            role.Name(strategy, pair[0]);
            Change(role, team, pair[0], has: true);
            if (pair[1] != pair[0])
                Change(role, team, pair[1], has: false);
        }
        Log.Write($"Strategy changed for team: {team}");
        return true;
    }

    UserData? User(int team) => ataquesPorUsuario.Find(user => user.Codigo == team);

    void Mark(EstrategiaItem strategy)
    {
        estrategiaData.Add(strategy);
        foreach (var role in Roles)
        {
            if (Rider(role.Named(strategy)) is { } rider)
                role.Flag(rider, true);
        }
    }

    void Change(Role role, int team, int code, bool has)
    {
        if (Rider(code) is not { } rider || rider.CodigoEquipo != team)
            return;
        role.Flag(rider, has);
        Log.Write($"{(has ? role.Given : role.Taken)} : {code}");
    }

    void EraseOrders(int team)
    {
        foreach (var rider in cyclistStatus.Where(rider => rider.CodigoEquipo == team && rider.acciones.Count > 0))
        {
            Log.Write($"Eliminadas {rider.acciones.Count} Acciones para ciclista + {rider.Codigo}");
            rider.acciones.Clear();
        }
    }

    static void Guards(CyclistStatus rider, bool has) => rider.ProtegerLider = has;

    static void LeadsOut(CyclistStatus rider, bool has) => rider.LanzarSprint = has;

    /// <summary>What a manager's team may still do in this stage.</summary>
    public sealed class UserData(int team)
    {
        public int Codigo => team;

        /// <summary>Despite its name: the attacks that it has left.</summary>
        public int UsedTokens { get; set; } = 10;

        /// <summary>1 once it has changed its strategy, or the last 10 km have begun.</summary>
        public int EstrategiaEditada { get; set; }
    }

    /// <summary>A role's words in the log, its field of a strategy, and the flag that it gives its rider.</summary>
    sealed record Role(
        string Given, string Taken, Func<EstrategiaItem, int> Named, Action<EstrategiaItem, int> Name, Action<CyclistStatus, bool> Flag);
}
