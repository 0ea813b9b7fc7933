using Musette.Game.Race;
using static System.FormattableString;

namespace Musette.Game.Online;

public sealed partial class RaceInstance
{
    // How many more riders of the group that is being formed go down.
    int crashChain;

    /// <summary>Whether and where he falls is settled before the start. It is never near the finish.</summary>
    void PlanCrash(CyclistStatus rider, int proneness)
    {
        var lastPoint = raceData.Count - 6;
        if (lastPoint < 1 || !PerCent(10) || !PerCent(proneness))
            return;

        var km = raceData[Dice.Between(1, lastPoint)].KM;
        Log.Write(Invariant($"Se caerá {rider.Codigo} en el km {km}"));
        rider.segundosCaida = SecondsOnTheGround();
        rider.acciones.Add(new() { Orden = (int)Order.Fallen, KmInicio = (int)MathF.Round(km) });
        rider.lesion = PerCent(5) && PerCent(rider.PropLesion);
    }

    void Crash(CyclistStatus rider)
    {
        crashChain = Dice.Between(-15, 9);
        Log.Write($"El caido {rider.Codigo} intentara tirar a {crashChain}");
        Fall(rider);
    }

    void BringDown(CyclistStatus rider)
    {
        if (crashChain <= 0 || rider.OrderStatus is Order.Fallen or Order.Injured or Order.Abandoned)
            return;
        crashChain--;
        rider.segundosCaida = SecondsOnTheGround();
        Fall(rider);
    }

    void Fall(CyclistStatus rider)
    {
        // An attack goes on without him, so he must not get up as a part of it: nothing would give him a speed again.
        rider.KMCaida = AfterAttack(rider.OrderStatus);
        rider.OrderStatus = Order.Fallen;
        rider.lesion |= PerCent(10) && PerCent(rider.PropLesion);
    }

    void GetUp(CyclistStatus rider)
    {
        rider.OrderStatus = !rider.lesion ? rider.KMCaida : Dice.Between(0, 2) == 0 ? Order.Abandoned : Order.Injured;
        if (rider.OrderStatus == Order.Abandoned)
            rider.Position = rider.Esfuerzo = rider.EsfuerzoTirar = rider.EsfuerzoMaximo = 0;
    }

    int SecondsOnTheGround() => Dice.Between(25, 89);

    bool PerCent(int chance) => Dice.Between(1, 100) <= chance;
}
