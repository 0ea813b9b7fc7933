using Musette.Game.Common;
using Musette.Game.Online;

namespace Musette.Game.Start;

/// <summary>The developer's import: fetches distances, riders or clubs from a data server into the installed men's world.</summary>
/// <param name="address">The server's scheme, host and port.</param>
public sealed class RaceDataImporter(ImportKind kind, string address) : SceneObject
{
    const string ServicePath = "/Server1/Manager/ManagerCon.svc/";
    const int LastRace = 74;
    const float FirstTick = 2, TickSeconds = 12;

    Service server = null!;
    Timer? ticking;
    int curr;

    SQLiteControl sqLite => App.Store;

    protected override void Start()
    {
        // What arrives goes into the world, so nobody on the way may be able to change it.
        if (Service.At(address.TrimEnd('/') + ServicePath) is not { IsPrivate: true } service)
        {
            Fail(Name, "the address must be https, or http on this machine");
            return;
        }
        server = service;
        if (kind == ImportKind.Races)
            ticking = Every(TickSeconds, Volcatorum, FirstTick);
        else
            Run(kind == ImportKind.Riders ? readRiderData() : readTeamData());
    }

    /// <summary>One tick: on to the next race.</summary>
    void Volcatorum()
    {
        var isOver = curr >= LastRace;
        if (isOver)
        {
            ticking!.Cancel();
            App.Log.Write($"Finaliozado. {N(curr)} totales");
        }
        else
            curr++;
        App.Log.Write($"Iniciando volcado de {N(curr)}");
        if (!isOver && sqLite.NumeroEtapas(sqLite.defaultDBPath, curr) > 0)
            Run(ReadRaceData(curr));
    }

    // A reply can take longer than a tick, so each keeps the race that it was asked for.
    IEnumerable<float> ReadRaceData(int race) => Fetch(server.Call("Carreron", ("CodigoCarrera", race)), reply =>
    {
        var points = Reply.List<RaceItem>(reply);
        App.Log.Write($"Start X{N(race)}");
        Write($"Race {N(race)}", points, point => sqLite.InsertPoint(point.Indice, point.KM, race));
        App.Log.Write($"End X{N(race)}");
    });

    // A record is read twice: abilities and traits go by the store's own names, all but one.
    IEnumerable<float> readRiderData() => Fetch(server.Call("RiderData"), reply =>
    {
        var riders = Reply.List<RiderItem>(reply).Zip(Reply.List<StatItem>(reply)).ToList();
        App.Log.Write($"{N(riders.Count)} downloaded");
        Write("Riders", riders, row =>
        {
            var (rider, stats) = row;
            stats.Enfermedad = rider.Enfermedades;
            App.Log.Write($"Inserting {rider.Name} {rider.SurName}");
            return sqLite.InsertRiderPersonal(
                    rider.IdRider, rider.Name, rider.SurName, rider.Age, rider.Country, rider.Region, rider.TeamCode, rider.Spec,
                    rider.mediaPro)
                && sqLite.InsertRiderStats(rider.IdRider, stats);
        });
    });

    IEnumerable<float> readTeamData() => Fetch(server.Call("TeamData"), reply =>
    {
        var teams = Reply.List<TeamItem>(reply);
        App.Log.Write($"{N(teams.Count)} downloaded");
        Write("Teams", teams, team =>
        {
            App.Log.Write($"Inserting {N(team.TeamCode)}-{team.Name}");
            return sqLite.InsertTeam(team.TeamCode, team.Name, team.Abb, team.Category, team.Level, team.Country, team.Region);
        });
    });

    IEnumerable<float> Fetch(Call call, Action<string> use)
    {
        var request = App.Web.Get(this, call.Address);
        foreach (var wait in request.Wait())
            yield return wait;
        if (request.Text is not { } reply)
            Fail(call.Name, request.Failure!);
        else if (!App.Log.Try(call.Name, () => use(reply)))
            Notices.Bad($"{call.Name}: nothing was written. The log says why.");
    }

    // One commit for a reply: one for each row would hold the game up for seconds.
    void Write<T>(string what, List<T> rows, Func<T, bool> insert)
    {
        var written = sqLite.Together(sqLite.defaultDBPath, () => rows.Count(insert));
        var outcome = $"{what}: {N(written)} rows written, {N(rows.Count - written)} refused";
        App.Log.Write(outcome);
        Notices.Plain(outcome);
    }

    void Fail(string operation, string why)
    {
        App.Log.Write($"Error en {operation}: {why}");
        Notices.Bad($"{operation}: {why}");
    }

    sealed record RaceItem(int Indice, double KM);

    sealed record RiderItem(
        int IdRider, int Age, int Country, int Region, int TeamCode, int Spec, int Enfermedades, int mediaPro, string Name = "",
        string SurName = "");

    sealed record TeamItem(int TeamCode, int Category, int Level, int Country, int Region, string Name = "", string Abb = "");
}
