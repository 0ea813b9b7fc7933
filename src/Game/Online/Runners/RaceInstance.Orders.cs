using Musette.Game.Race;
using static Musette.Game.Race.Order;

namespace Musette.Game.Online;

// The tests of whether a rider takes an order. The step fires most of them; all are open to the host. True means that he took it.
public sealed partial class RaceInstance
{
    const int LongestGapMinutes = int.MaxValue / 60;

    // The computer's chasers are known by their effort.
    const float ChaseEffort = 0.89f, LateChaseEffort = 0.99f;

    /// <summary>To pull, at that effort in per cent.</summary>
    public bool CyclistAvailableToTirar(int cyclist, int esfuerzo) =>
        esfuerzo > 0 && Takes(AfterReaction(cyclist), rider => rider.OrderStatus is None or Pull or PullWarned or AllOut or AllOutWarned,
            rider =>
            {
                rider.OrderStatus = Pull;
                rider.EsfuerzoTirar = esfuerzo / 100f;
                rider.EsfuerzoMaximo = Math.Max(rider.EsfuerzoMaximo, rider.EsfuerzoTirar);
            });

    /// <summary>To ride all out in an echelon.</summary>
    public bool CyclistAvailableToAbanico(int cyclist) =>
        Takes(AfterReaction(cyclist), rider => rider.OrderStatus is None or Pull or PullWarned or Escape or Chase, rider =>
        {
            rider.OrderStatus = AllOut;
            rider.EsfuerzoTirar = 1;
            rider.EsfuerzoMaximo = 0.99f;
        });

    /// <summary>To go with the attacks in his group.</summary>
    public bool CyclistAvailableToEscapadas(int cyclist)
    {
        Log.Write($"Activando orden escapadas de {cyclist}");
        return Takes(AfterReaction(cyclist), rider => rider.OrderStatus is None or Pull or PullWarned or AllOut or AllOutWarned or Chase,
            rider => rider.OrderStatus = Escape);
    }

    /// <summary>To go with the attacks in his group, whatever he is doing.</summary>
    public bool CyclistEscapadas(int cyclist) => Takes(AfterReaction(cyclist), _ => true, rider => rider.OrderStatus = Escape);

    /// <summary>For the rider at that place of the list to hold the front of the race at so many minutes.</summary>
    public bool CyclistAvailableToMantenerOrden(int index, int tiempo) =>
        tiempo is >= 0 and <= LongestGapMinutes && Holds(cyclistStatus.ElementAtOrDefault(index), _ => tiempo * 60);

    /// <summary>To hold the gap that his group has now.</summary>
    public bool CyclistAvailableToMantener(int cyclist) =>
        Holds(AfterReaction(cyclist), rider => groupData[rider.Group - 1].TiempoGrupoLiderSecs);

    public bool CyclistAvailableToAnswer(int cyclist) =>
        Takes(AfterReaction(cyclist), rider => rider is { OrderStatus: Warned or Pull or AllOut or Chase, Explosividad: >= 40 },
            rider => rider.OrderStatus = AnswerOrdered);

    /// <summary>To ride no harder than that, in per cent, unless his order asks for more.</summary>
    public bool CyclistEsfuerzoMax(int cyclist, int esfuerzoMax) =>
        esfuerzoMax > 0 && Takes(AfterReaction(cyclist), _ => true, rider => rider.EsfuerzoMaximo = rider.OrderStatus switch
        {
            Pull or PullWarned => Math.Max(esfuerzoMax / 100f, rider.EsfuerzoTirar),
            AllOut or AllOutWarned => 1,
            _ => esfuerzoMax / 100f,
        });

    public bool CyclistCancel(int cyclist) =>
        Takes(AfterReaction(cyclist, leastQuota: 1), rider => rider.OrderStatus is not (Attacking or Answering), rider =>
        {
            rider.OrderStatus = None;
            rider.Esfuerzo = CyclistStatus.EasyEffort;
        }, needsStrength: false);

    static bool Holds(CyclistStatus? holder, Func<CyclistStatus, int> seconds) =>
        Takes(holder, rider => rider is { OrderStatus: None or Pull or PullWarned or AllOut or AllOutWarned or Escape, Group: > 1 },
            rider =>
            {
                rider.OrderStatus = Chase;
                rider.tiempoTiro = seconds(rider);
            });

    static bool Takes(CyclistStatus? rider, Func<CyclistStatus, bool> accepts, Action<CyclistStatus> take, bool needsStrength = true)
    {
        if (rider is null || rider.OrderStatus.IsOut || needsStrength && IsFoundSpent(rider) || !accepts(rider))
            return false;
        take(rider);
        return true;
    }

    static bool IsFoundSpent(CyclistStatus rider)
    {
        if (rider.Condicion <= 0)
            rider.OrderStatus = Exhausted;
        return rider.Condicion <= 0;
    }

    /// <summary>
    /// The rider of that code, after the computer teams have reacted to the race: they chase three riders of one manager who lead by
    /// more than five minutes, and stop once their chasers are at the front.
    /// </summary>
    CyclistStatus? AfterReaction(int cyclist, int leastQuota = 0)
    {
        if (Rider(cyclist) is not { } tested)
            return null;

        var quota = Dice.Between(leastQuota, 10);
        var front = cyclistStatus.FindAll(rider => rider.Group == 1);
        var arrived = front.FindAll(rider => rider is { IsHuman: false, OrderStatus: Pull, EsfuerzoTirar: ChaseEffort or LateChaseEffort });
        arrived.ForEach(chaser => chaser.OrderStatus = None);
        // Most orders fire while the groups are formed anew, before their own gaps are measured.
        if (arrived.Count > 0 || cachedGroupTimes is not [_, > 300, ..]
            || !front.Where(rider => rider.IsHuman).CountBy(rider => rider.CodigoEquipo).Any(team => team.Value >= 3))
            return tested;

        var testedPlace = cyclistStatus.IndexOf(tested);
        var chasers = cyclistStatus.Index().Where(it => it.Item is { Group: > 1, IsHuman: false } && !it.Item.OrderStatus.IsOut);
        foreach (var (place, chaser) in chasers.Take(quota))
        {
            var reference = place < testedPlace ? cyclistStatus[0] : tested;
            chaser.OrderStatus = Pull;
            chaser.EsfuerzoTirar = reference.Position > _raceDistance - 20_000 ? LateChaseEffort : ChaseEffort;
        }
        return tested;
    }

    /// <summary>An order fires only if a step finds its rider in its kilometre. One of an unknown kind stays for good.</summary>
    void FireOrders(int place)
    {
        var rider = cyclistStatus[place];
        var km = (int)(rider.Position / 1000);
        for (var i = 0; i < rider.acciones.Count; i++)
        {
            var order = rider.acciones[i];
            if (order.KmInicio != km || (Order)order.Orden is not (None or AttackOrdered or Pull or AllOut or Escape or Chase or Fallen))
                continue;
            rider.acciones.RemoveAt(i--);
            Fire(order, place);
        }
    }

    void Fire(AccionItem order, int place)
    {
        var rider = cyclistStatus[place];
        switch ((Order)order.Orden)
        {
            case None:
                CyclistCancel(rider.Codigo);
                break;
            case AttackOrdered:
                CyclistAvailableToEscape(rider.Codigo, rider.CodigoEquipo, estrategia: false, tirarDespues: false);
                break;
            case Pull when RaceTexts.Number(order.ParametroOrden) is { } effort:
                // The effort is his even if he can't pull now.
                rider.EsfuerzoTirar = effort / 100f;
                CyclistAvailableToTirar(rider.Codigo, effort);
                break;
            case AllOut:
                CyclistAvailableToAbanico(rider.Codigo);
                break;
            case Escape when order.ParametroOrden == "0" || order.ParametroOrden == "1" && rider.Group == 1:
                CyclistAvailableToEscapadas(rider.Codigo);
                break;
            case Chase when RaceTexts.Number(order.ParametroOrden) is { } minutes:
                CyclistAvailableToMantenerOrden(place, minutes);
                break;
            case Fallen:
                Crash(rider);
                break;
        }
    }
}
