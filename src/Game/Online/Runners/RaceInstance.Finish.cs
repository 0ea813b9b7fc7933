using Musette.Game.Race;

namespace Musette.Game.Online;

public sealed partial class RaceInstance
{
    static readonly int[] LeadOutWeights = [4, 3, 2];

    readonly List<GroupItem> finishedGroups = [];

    /// <summary>The sprints and climbs that still have points to give.</summary>
    public List<PuntoEtapaItem> puntosEspeciales { get; private set; } = [];

    public bool firstFinished { get; private set; }

    /// <summary>For some seconds after the winner, the codes of his group in their order, joined by "!".</summary>
    public string winStatus { get; private set; } = Nothing;

    protected override void Classify()
    {
        var summit = raceData[^1].TipoPunto is var type && PointTypes.IsSummitFinish(type) ? RaceTables.MountainScale(type) : [];
        foreach (var (place, rider) in cyclistClas.TakeWhile(rider => rider.HasFinished).Index())
        {
            rider.PuntosRegularidad += RaceTables.SF.ElementAtOrDefault(place);
            rider.PuntosMontana += summit.ElementAtOrDefault(place);
        }
    }

    /// <summary>Each point scores one group in a step. Those who have passed it are the first of the list.</summary>
    void ScoreSpecialPoints()
    {
        foreach (var point in puntosEspeciales)
        {
            var next = point.PasatakoZiklistak;
            if (next < cyclistStatus.Count && cyclistStatus[next].Position >= point.KM * 1000)
                Score(point, GroupFrom(next));
        }
        puntosEspeciales.RemoveAll(point => point.PasatakoZiklistak >= RaceTables.Scale(point.TipoPunto).Length);
    }

    static void Score(PuntoEtapaItem point, List<CyclistStatus> passing)
    {
        var isSprint = point.TipoPunto == PointTypes.Sprint;
        var contesters = passing.FindAll(rider => isSprint ? rider.DisputarRegularidad : rider.DisputarMontana);
        // Several leave nothing to the others. One alone gets the best place's points without taking them from anybody.
        var places = contesters.Count > 1
            ? contesters.OrderByDescending(rider => isSprint ? rider.MultSprint : rider.MultMontana).Index()
            : passing.Select((rider, place) => (contesters.Contains(rider) ? 0 : place, rider));
        foreach (var (place, rider) in places)
        {
            var points = RaceTables.Scale(point.TipoPunto).ElementAtOrDefault(point.PasatakoZiklistak + place);
            if (isSprint)
                rider.PuntosRegularidad += points;
            else
                rider.PuntosMontana += points;
        }
        point.PasatakoZiklistak += passing.Count;
    }

    void FirstFinish()
    {
        firstFinished = true;
        // Riders who were faster than their head have crossed the line in the step before; then the sprint is theirs.
        if (cyclistClas.Count == 0)
            CrossTheLine(0);

        var order = AfterSprint(cyclistClas);
        cyclistClas.Clear();
        order.ForEach(Place);
        winStatus = string.Join('!', cyclistClas.Select(rider => rider.Codigo));
        Schedule(14, ClearWin);
        Schedule(15, Back20);
    }

    void ClearWin() => winStatus = Nothing;

    static List<CyclistStatus> AfterSprint(List<CyclistStatus> riders)
    {
        float Score(CyclistStatus contender) => contender.MultSprint + riders
            .Where(mate => mate.CodigoEquipo == contender.CodigoEquipo && mate is { LanzarSprint: true, DisputarEtapa: false })
            .Zip(LeadOutWeights, (mate, weight) => Math.Max(mate.MultLanzador - 50, 0) * weight / 50)
            .Sum();

        return riders.Where(rider => rider.DisputarEtapa).MaxBy(Score) is { } winner
            ? [.. riders.OrderByDescending(rider => rider == winner).ThenByDescending(rider => rider.DisputarEtapa)]
            : [.. riders.OrderByDescending(rider => rider.MultSprint)];
    }

    /// <summary>The rider at that place of the list finishes, and in his time all who follow him in his group.</summary>
    void CrossTheLine(int place)
    {
        var riders = GroupFrom(place);
        // Numbered by arrival, so that no group on the road ever shares its number with one that has finished.
        var group = new GroupItem { NumeroGrupo = finishedGroups.Count + 1, NumeroCiclistas = riders.Count, Finished = true };
        finishedGroups.Add(group);
        foreach (var rider in riders)
        {
            rider.Group = group.NumeroGrupo;
            rider.Position = _raceDistance + 3000 - 20 * group.NumeroGrupo;
            rider.TotalTime = riders[0].TotalTime;
            Place(rider);
        }
    }

    void Place(CyclistStatus rider)
    {
        rider.OrderStatus = cyclistClas.Count < 3 ? Order.FinishedFirst + cyclistClas.Count : Order.Finished;
        cyclistClas.Add(rider);
    }
}
