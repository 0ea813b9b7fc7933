/*
 * Builds the riders of a race and their orders from a chain of service reads. The riders are made
 * first, then the managers' orders are checked and attached to them, and last the computer teams
 * are planned. Each reply must be handled before the next read is asked for, since later steps use
 * what earlier ones stored. FireOrders later takes the orders from each rider's acciones by
 * kilometre.
 */
using Musette.Game.Race;
using static System.FormattableString;

namespace Musette.Game.Online;

public sealed partial class RaceInstance
{
    protected override IEnumerable<Read> FurtherReads()
    {
        CarreraItem race = new();
        List<EstrategiaItem> strategies = [];

        yield return new(Service.GetRaceInfo(), reply =>
        {
            race = RaceService.RaceIn(reply);
            tipoEtapa = Service.StageTypeIn(race);
        });
        yield return new(Service.ObtenerMultiplicadorGeneralEquipos(tipoEtapa), reply => Load(RaceTexts.Multipliers(Reply.Text(reply))));
        yield return EarlierStages();
        yield return new(Service.ObtenerTodasEstrategiasDeCarrera(), reply => strategies = Reply.List<EstrategiaItem>(reply));
        yield return new(Service.AccionesCarreraEquipos(), Logged: true, Use: reply =>
        {
            Reply.List<AccionItem>(reply).ForEach(TakeOrder);
            strategies.ForEach(Mark);
            PlanComputerTeams(race);
        });
    }

    void PlanComputerTeams(CarreraItem race)
    {
        var starters = cyclistStatus.ToDictionary(rider => rider.Codigo);
        var plan = Planner.Plan(Entrants, starters.Keys.ToHashSet(), race, Service.Name._stage, raceData[^1].KM, Dice);
        plan.Log.ForEach(Log.Write);
        // These orders skip Sound and get no stop here. The lookup throws for a code that is not a
        // starter's.
        plan.Orders.ForEach(order => starters[order.CodigoCiclista].acciones.Add(order));
        plan.Strategies.ForEach(Mark);
    }

    void Load(List<Multiplicador> teams)
    {
        // A list of its own, so ScoreSpecialPoints can drop used-up points while raceData stays
        // whole.
        puntosEspeciales = raceData.FindAll(point => point.TipoPunto == PointTypes.Sprint || PointTypes.IsClimb(point.TipoPunto));
        // It counts from 0 because it is also the place in cyclistStatus of the next rider to
        // score.
        puntosEspeciales.ForEach(point => point.PasatakoZiklistak = 0);
        foreach (var entrant in Entrants)
        {
            var rider = Starters.ForRoad(entrant, teams.Find(team => team.CodigoEquipo == entrant.Equipo), dia);
            LineUp(rider);
            PlanCrash(rider, entrant.PropCaidas);
        }
    }

    /// <summary>A manager's order, with the stop at its end. Only an attack needs none.</summary>
    void TakeOrder(AccionItem sent)
    {
        if (Rider(sent.CodigoCiclista) is not { } rider)
            return;
        // Sound may also change an order: a pull at 130 becomes one at 100, while a chase without
        // a readable number is refused.
        if (rider.CodigoEquipo != sent.CodigoEquipo || Sound(sent) is not { } order)
        {
            Log.Write($"Order {sent.Orden} of team {sent.CodigoEquipo} for rider {rider.Codigo} is refused.");
            return;
        }

        rider.acciones.Add(order);
        // A pull from km 10 to 20 leaves two entries, the pull at 10 and None at 20, which fires
        // CyclistCancel.
        if ((Order)order.Orden != Order.AttackOrdered)
            rider.acciones.Add(order with { Orden = (int)Order.None, KmInicio = order.KmFin });
    }

    // Nobody may order a crash. The whole bunch rides at its puller's effort: too little would hold it up for hours, and more than 100
    // would cost no condition.
    static AccionItem? Sound(AccionItem order) => ((Order)order.Orden, RaceTexts.Number(order.ParametroOrden)) switch
    {
        (Order.Pull, { } effort) => order with { ParametroOrden = Invariant($"{Math.Clamp(effort, 50, 100)}") },
        (Order.Fallen or Order.Pull, _) or (Order.Chase, not (>= 0 and <= LongestGapMinutes)) => null,
        _ => order,
    };
}
