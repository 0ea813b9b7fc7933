using Musette.Game.Race;
using static System.FormattableString;
using static Musette.Game.Race.Order;

namespace Musette.Game.Online;

public sealed partial class RaceInstance
{
    const int WarningSeconds = 5, AttackSteps = 15;

    /// <summary>Eighteen computer teams of thirty.</summary>
    const int LastComputerRider = 540;

    public bool isReceivingOrders => racing;

    /// <summary>Starts an attack, which slows the race to real time. It costs a manager's team a token.</summary>
    /// <param name="estrategia">Whether it is one of the attempts that his attack order for this stretch allows.</param>
    /// <param name="tirarDespues">Whether he pulls on after the last of those attempts.</param>
    public bool CyclistAvailableToEscape(int cyclist, int equipoID, bool estrategia, bool tirarDespues)
    {
        Log.Write($"Iniciando ataque {cyclist} Recibiendo ordenes {isReceivingOrders} estrategia {estrategia}");
        if (!isReceivingOrders)
            return false;
        Log.Write("Hemos Pasado");
        if (Rider(cyclist) is not { } attacker || attacker.CodigoEquipo != equipoID || !CanAttack(attacker))
            return false;

        var user = attacker.IsHuman ? User(equipoID) : null;
        if (attacker.IsHuman && user is not { UsedTokens: > 0 })
            return false;
        var attemptsLeft = estrategia ? UseAttempt(attacker) : null;
        if (estrategia && attemptsLeft is null)
            return false;

        user?.UsedTokens -= 1;
        attacker.OrderStatus = AttackOrdered;
        foreach (var rider in cyclistStatus.Where(rider => rider.Group == attacker.Group && rider.Explosividad > 40))
            rider.OrderStatus = Alerted(rider.OrderStatus);
        _raceCurrentSpeed = 1;
        timeToServerNormalTime = remoteTime + WarningSeconds + AttackSteps;
        Run(CalculateAttack(attacker, tirarDespues && attemptsLeft == 0));
        return true;
    }

    bool CanAttack(CyclistStatus rider)
    {
        if (rider.OrderStatus.IsOut)
            return false;
        Log.Write($"Ciclista: {rider.Codigo}");
        Log.Write("No es null");
        if (IsFoundSpent(rider))
            return false;
        Log.Write($"Su orden actual es {(int)rider.OrderStatus}");
        return rider is { OrderStatus: None or Pull or AllOut or Chase, Explosividad: >= 50 };
    }

    /// <summary>The attempts that his attack order allows after this one; null if he has none here.</summary>
    static int? UseAttempt(CyclistStatus attacker)
    {
        var (orders, km) = (attacker.acciones, attacker.Position / 1000);
        var index = orders.FindIndex(order => (Order)order.Orden == AttackOrdered && order.KmInicio <= km && km <= order.KmFin);
        if (index < 0 || orders[index].ParametroOrden.Split('!') is not [var first, var second, ..]
            || RaceTexts.Number(first) is not { } attempts)
            return null;

        if (attempts <= 1)
        {
            orders.RemoveAt(index);
            return 0;
        }
        orders[index] = orders[index] with { ParametroOrden = Invariant($"{attempts - 1}!{second}") };
        return attempts - 1;
    }

    /// <summary>It runs beside the step. Whoever finishes, falls or runs out of strength meanwhile is no longer part of it.</summary>
    IEnumerable<float> CalculateAttack(CyclistStatus attacker, bool tirarDespues)
    {
        Log.Write($"ATAQUE ORDENADO GRUPO {attacker.Group} Ciclista {attacker.Codigo}");
        RouseComputerRiders();
        var attacked = cyclistStatus.FindAll(rider => rider.Group == attacker.Group);
        foreach (var rider in attacked.Where(rider => rider.OrderStatus == Escape))
            rider.OrderStatus = EscapeWarned;
        yield return WarningSeconds;

        var escaped = WhoGoes(attacked);
        if (escaped.Count == 0)
            yield break;
        var slope = SlopeClass.Of(escaped[0].Pendiente);
        var attackSpeed = BurstSpeed(escaped[0], slope);
        for (var step = 0; step < AttackSteps && escaped.Count > 0; step++)
        {
            Drive(escaped, attackSpeed, slope);
            yield return 1;
            escaped.RemoveAll(rider => rider.OrderStatus.IsOut);
        }

        escaped.ForEach(Release);
        if (tirarDespues)
            CyclistAvailableToTirar(attacker.Codigo, estimacionEsfuerzo(cyclistStatus.IndexOf(attacker)));
    }

    /// <summary>In the last 40 km any attack makes a few of the computer's riders attack too, and mostly sets the rest to pull.</summary>
    void RouseComputerRiders()
    {
        var attackers = Dice.Between(0, 9);
        var othersPull = Dice.Between(0, 9) >= 1;
        foreach (var rider in cyclistStatus)
        {
            if (rider.Codigo > LastComputerRider || rider.Position <= _raceDistance - 40_000 || rider.OrderStatus.IsOut)
                continue;
            if (Dice.Between(0, 1) == 0 && attackers-- > 0)
                rider.OrderStatus = AttackOrdered;
            else if (othersPull)
                rider.OrderStatus = Pull;
        }
    }

    /// <summary>The attackers, then those who answer. The more riders of a team want to go, the harder it is for each.</summary>
    List<CyclistStatus> WhoGoes(List<CyclistStatus> attacked)
    {
        foreach (var rider in attacked.Where(rider => rider.OrderStatus.IsWarned))
            rider.OrderStatus = AfterAttack(rider.OrderStatus);

        foreach (var team in attacked.Where(rider => rider.OrderStatus.WindsUp).GroupBy(rider => rider.CodigoEquipo))
        {
            var bar = Math.Min(team.Count() - 1, 3) * 25;
            foreach (var rider in team.Where(rider => rider.OrderStatus != AttackOrdered).OrderBy(rider => rider.OrderStatus))
            {
                if ((int)(Dice.Between(0, 100) * 0.15f + rider.ColocAmbicion) < bar)
                    rider.OrderStatus = AfterAttack(rider.OrderStatus);
            }
        }

        List<CyclistStatus> going = [.. attacked.Where(rider => rider.OrderStatus.WindsUp).OrderBy(rider => rider.OrderStatus)];
        foreach (var rider in going)
        {
            rider.Explosividad = Math.Max(rider.Explosividad - 50, 0);
            rider.OrderStatus = rider.OrderStatus switch { AttackOrdered => Attacking, AnswerOrdered => Answering, _ => EscapeAnswering };
        }
        return going;
    }

    void Drive(List<CyclistStatus> escaped, float attackSpeed, int slope)
    {
        // Groups are numbered anew in each step, so it is not the number that the attack began in.
        var front = groupData[escaped[0].Group - 1].posLider + 10;
        foreach (var rider in escaped)
        {
            var burst = rider == escaped[0] ? attackSpeed : BurstSpeed(rider, slope);
            rider.Position = front;
            rider.Speed = 0.9f * attackSpeed <= burst ? attackSpeed : burst;
            rider.Esfuerzo = rider.Speed / burst;
        }
    }

    static void Release(CyclistStatus rider)
    {
        rider.EsfuerzoTirar = rider.OrderStatus == Attacking ? 0.9f : CyclistStatus.EasyEffort;
        rider.OrderStatus = rider.OrderStatus switch { Attacking => Pull, EscapeAnswering => Escape, _ => None };
    }

    static float BurstSpeed(CyclistStatus rider, int slope) =>
        rider.MultAtributos[slope] / 100 * RaceTables.TopSpeed(slope)
        + RaceTables.WearReductionGroup[slope] * 0.125f * (rider.ExplosividadAtributo + 50) / 100;

    static Order Alerted(Order order) =>
        order switch { None => Warned, Pull => PullWarned, AllOut => AllOutWarned, Chase => ChaseWarned, _ => order };

    /// <summary>What a rider goes back to when an attack no longer concerns him.</summary>
    static Order AfterAttack(Order order) => order switch
    {
        Warned or AttackOrdered or Attacking or AnswerOrdered or Answering => None,
        PullWarned => Pull,
        AllOutWarned => AllOut,
        ChaseWarned => Chase,
        EscapeWarned or EscapeAnswering => Escape,
        _ => order,
    };
}
