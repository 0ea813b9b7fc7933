/*
 * Moves the riders along the course step by step until the last has finished. FurtherReads lines
 * up the entrants first and takes the strategies last, since those are matched against
 * cyclistStatus. Each Recalculate then sorts, moves the riders at the speeds set in the step
 * before, records finishers in cyclistClas and works out the next speeds. StatusText and Classify
 * read the state that these steps leave.
 */
using System.Globalization;
using Musette.Game.Race;

namespace Musette.Game.Online;

/// <summary>Runs an online time trial. All start at once and each rides alone: no groups, orders, points or crashes.</summary>
public sealed class ContrarrelojInstance(RaceService service, Dice dice) : StageRunner(service, dice, nominalSpeed: 50)
{
    protected override int StepPeriod => 2;
    protected override bool IsTalkative => true;

    protected override IEnumerable<Read> FurtherReads()
    {
        yield return new(Service.GetRaceInfo(), reply =>
        {
            tipoEtapa = RaceService.RaceIn(reply).Tipo;
            Entrants.ForEach(entrant => LineUp(Starters.ForTimeTrial(entrant, dia)));
        });
        yield return EarlierStages();
        yield return new(Service.ObtenerTodasEstrategiasContrarreloj(), TakeStrategies);
    }

    protected override void Recalculate()
    {
        if (paused)
            return;
        denbora++;
        SortByPosition();
        Advance();
        // Tested before cyclistStatus[0] is read, so an empty start list ends the race here
        // instead of failing below.
        if (cyclistClas.Count == cyclistStatus.Count)
        {
            Log.Write("Azkenak heldu dira");
            FinishRace();
            return;
        }

        // A negative entry means that no time is recorded for the point yet, so the first time
        // there stays.
        if (cyclistStatus[0] is { HasFinished: false } head && passingTimes[PointAt(head.Position)] < 0)
            passingTimes[PointAt(head.Position)] = (int)head.TotalTime;
        foreach (var rider in cyclistStatus.Where(rider => !rider.HasFinished))
            calculateSpeed(rider);
    }

    protected override void Classify() => Sort(cyclistClas, (one, other) => one.TotalTime < other.TotalTime);

    protected override string StatusText() => string.Join('!', cyclistStatus.Select(rider => string.Join('-',
        rider.Codigo, rider.CodigoEquipo, (int)rider.Position, (int)(rider.Speed * RaceTables.ShownPerMetre), rider.Group,
        (int)rider.OrderStatus, rider.Offset, (int)rider.Condicion, (int)rider.Explosividad, (int)MathF.Round(rider.Esfuerzo * 100))));

    // It shows in the status text until the first step, from which everybody rides flat out.
    void TakeStrategies(string reply)
    {
        // The field holds rider codes joined by exclamation marks. A piece that matches no
        // starter, such as an empty one, is skipped.
        foreach (var code in Reply.List<EstrategiaItem>(reply).SelectMany(strategy => strategy.DisputarContrarreloj.Split('!')))
        {
            if (cyclistStatus.Find(rider => rider.Codigo.ToString(CultureInfo.InvariantCulture) == code) is not { } named)
                continue;
            Log.Write($"Rider {code} of team {named.CodigoEquipo} contests the time trial.");
            named.Esfuerzo = 1;
        }
    }

    void Advance()
    {
        // Picked before the move, so those who finished in an earlier step stay put and aren't
        // added to cyclistClas twice.
        var riding = cyclistStatus.FindAll(rider => !rider.HasFinished);
        riding.ForEach(rider => rider.Ride(_raceCurrentSpeed));
        // In the order in which they crossed the line, which decides between equal seconds.
        foreach (var rider in riding.Where(rider => PointAt(rider.Position) >= FinishPoint).OrderBy(DenboraPosizioa))
        {
            // Takes back the time ridden past the line: 20 m beyond it at 10 m/s, 3600 s becomes
            // 3598. OrderBy has computed its keys before the loop starts, so changing TotalTime
            // here can't disturb the order.
            rider.TotalTime = MathF.Round(DenboraPosizioa(rider));
            rider.OrderStatus = Order.Finished;
            cyclistClas.Add(rider);
        }
    }

    /// <summary>His time at the line, which he has passed during this step.</summary>
    float DenboraPosizioa(CyclistStatus rider) => rider.TotalTime - (rider.Position - _raceDistance) / rider.Speed;

    /// <summary>
    /// On the flat, strength 80 at full effort loses 0.37 * 20 / 4 = 1.85 from 14, giving 12.15
    /// m/s. Exhaustion costs another 10 * 4 * 0.1 / 4 = 1 m/s. The condition is spent last, so a
    /// rider who runs out of it now slows only from the next calculation.
    /// </summary>
    void calculateSpeed(CyclistStatus rider)
    {
        rider.Pendiente = raceData[PointAt(rider.Position)].Pendiente;
        rider.Esfuerzo = rider.OrderStatus == Order.Exhausted ? 0.9f : 1;
        var band = getValues(rider.Pendiente);
        var lost = 10 * band.ByEffort * (1 - rider.Esfuerzo) + band.ByStrength * (100 - rider.MultAtributos[band.Strength]);
        rider.Speed = Math.Abs(band.Speed - lost / 4);
        rider.actualizarCondicion();
    }

    static Band getValues(int slope) => SlopeClass.Of(slope) switch
    {
        SlopeClass.SteepDescent => new(18.75f, 0.5f, 3, 0),
        SlopeClass.Descent => new(17.5f, 0.47f, 3, 1),
        SlopeClass.Flat => new(14, 0.37f, 4, 2),
        SlopeClass.Drag => new(10.5f, 0.28f, 3.2f, 3),
        SlopeClass.Hill => new(8, 0.21f, 2.4f, 3),
        SlopeClass.Climb => new(5.5f, 0.15f, 2.4f, 4),
        _ when slope < 16 => new(3.25f, 0.09f, 1, 5),
        _ => new(2.5f, 0.07f, 0.8f, 5),
    };

    /// <summary>A perfect rider's speed on a slope, what others lose of it, and which of their strengths counts there.</summary>
    readonly record struct Band(float Speed, float ByStrength, float ByEffort, int Strength);
}
