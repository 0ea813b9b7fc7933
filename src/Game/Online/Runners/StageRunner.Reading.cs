using System.Globalization;

namespace Musette.Game.Online;

public abstract partial class StageRunner
{
    /// <summary>A request of the reading and what is done with its reply. Without a use, it may fail without failing the stage.</summary>
    protected sealed record Read(Call Call, Action<string>? Use, bool Logged = false);

    bool isReading;

    /// <summary>The road, a point every 500 m.</summary>
    public List<PuntoEtapaItem> raceData { get; private set; } = [];

    public int _raceDistance { get; private set; }

    /// <summary>When each point was first passed; -1 until then.</summary>
    public int[] passingTimes { get; private set; } = [];

    /// <summary>The stage's type.</summary>
    public int tipoEtapa { get; protected set; } = -1;

    public string lockedCyclists { get; private set; } = "";

    /// <summary>All whom the service lists, also those who have left the race.</summary>
    protected List<CyclistData> Entrants { get; private set; } = [];

    protected int FinishPoint => raceData.Count - 1;

    /// <summary>Reads the stage anew, unless it is being read or has been started.</summary>
    public void GetRaceCyclists()
    {
        if (isReading || status != NotStarted || done)
            return;
        isReading = true;
        State = RunnerState.Loading;
        Failures.Clear();
        Trace("GetRaceCyclists");
        Run(ReadRace());
    }

    protected override void Start()
    {
        Trace($"Carr: {Name}");
        GetRaceCyclists();
    }

    /// <summary>What is read after the riders and the road. Each request is composed once the reply before it has been used.</summary>
    protected abstract IEnumerable<Read> FurtherReads();

    protected static int PointAt(float position) => (int)(position / PuntoEtapaItem.Spacing);

    protected void LineUp(CyclistStatus rider)
    {
        rider.Position = Dice.Between(0f, 4f);
        cyclistStatus.Add(rider);
    }

    /// <summary>Who did not finish an earlier stage does not start this one.</summary>
    protected Read EarlierStages() => new(Service.CargarClasificacionCarreraActual(), reply =>
    {
        // One that is ridden again finds its own result there, and those of later stages.
        var stages = Reply.List<ClasItem>(reply).FindAll(stage => stage.Etapa < Service.Name._stage);
        Trace($"Etapas de clasificacion: {stages.Count}");
        foreach (var (index, stage) in stages.Index())
        {
            Trace($"Etapa : {index + 1}");
            var gone = RaceTexts.NonFinishers(stage.Clasificacion);
            cyclistStatus.RemoveAll(rider => gone.Contains(rider.Codigo));
        }
        if (cyclistStatus.Count == 0)
            throw new FormatException("No rider is left in the race.");
        lockedCyclists += RaceTexts.RiderList(cyclistStatus.Select(rider => rider.Codigo));
    });

    IEnumerable<float> ReadRace()
    {
        foreach (var read in Reads())
        {
            var request = Send(read.Call, read.Logged);
            foreach (var wait in request.Wait())
                yield return wait;

            if ((request.Failure ?? Objection(read, request.Text!)) is not { } reason)
                continue;
            Report(read.Call, reason);
            if (read.Use is not null)
            {
                EndReading(RunnerState.Failed);
                yield break;
            }
        }
        yield return 0;
        EndReading(RunnerState.Loaded);
    }

    void EndReading(RunnerState outcome)
    {
        isReading = false;
        State = outcome;
    }

    IEnumerable<Read> Reads()
    {
        yield return new(Service.GetCyclists(), TakeEntrants, Logged: true);
        // The list is only made further on, so the first reading locks nobody.
        yield return new(Service.Lock(lockedCyclists), Use: null);
        yield return new(Service.ObtenerInformacionCarreraCompleta(), TakeRoad);
        foreach (var read in FurtherReads())
            yield return read;
    }

    // Whatever is wrong with a reply, the host must hear of it, or it would wait for ever.
    static string? Objection(Read read, string reply)
    {
        try
        {
            read.Use?.Invoke(reply);
            return null;
        }
        catch (Exception failure)
        {
            return failure.Message;
        }
    }

    void TakeEntrants(string reply)
    {
        cyclistStatus.Clear();
        Entrants = Reply.List<CyclistData>(reply);
        if (Entrants.Count == 0)
            throw new FormatException("The stage has no riders.");
        if (Entrants.Where(rider => rider.Codigo > 0).DistinctBy(rider => rider.Codigo).Count() < Entrants.Count)
            throw new FormatException("Not every rider has a code of his own.");
    }

    void TakeRoad(string reply)
    {
        var points = Reply.List<PuntoEtapaItem>(reply);
        // Riders find their slope by counting points. Only the finish may come a little early.
        bool IsInPlace(int index) => (index * PuntoEtapaItem.Spacing - points[index].KM * 1000) is > -1 and var early
            && early < (index == points.Count - 1 ? PuntoEtapaItem.Spacing : 1);
        if (points.Count < 2 || !Enumerable.Range(0, points.Count).All(IsInPlace))
            throw new FormatException("The road does not have a point every 500 m.");

        var km = points[^1].KM;
        Trace(km.ToString(CultureInfo.InvariantCulture));
        raceData = points;
        _raceDistance = (int)MathF.Ceiling(km * 1000);
        passingTimes = [.. Enumerable.Repeat(-1, 2 * (int)MathF.Ceiling(km))];
    }
}
