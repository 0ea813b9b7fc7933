using Musette.Game.Race;

namespace Musette.Game.Online;

/// <summary>
/// Runs an online road stage. Between two steps <see cref="StageRunner.cyclistStatus"/> lists the finishers, then group after group,
/// each with its pullers first. A pause holds only the server's clock, not the riders.
/// </summary>
public sealed partial class RaceInstance(RaceService service, Dice dice) : StageRunner(service, dice, UsualSpeed)
{
    public const int UsualSpeed = 20;

    /// <summary>
    /// The race seconds that the others have to finish after the winner. They have them again while half of the field is on the road:
    /// one rider who dawdles at its head can hold up all the others.
    /// </summary>
    const int extraTime = 9000;

    const int ClosingSpeed = 5, ClosingPoints = 20;

    int currentExtra;

    public bool Last10k { get; private set; }

    protected override int StepPeriod => 1;

    protected override void Recalculate()
    {
        if (firstFinished && (currentExtra += _raceCurrentSpeed) > extraTime)
        {
            if (cyclistClas.Count > cyclistStatus.Count / 2)
            {
                EndOfRace();
                return;
            }
            currentExtra = 0;
        }

        denbora++;
        ScoreSpecialPoints();
        var nextPoint = PointAt(cyclistStatus[0].Position + cyclistStatus[0].Speed * _raceCurrentSpeed);
        if (!Last10k && nextPoint >= raceData.Count - ClosingPoints)
            EnterLast10k();
        if (!firstFinished && nextPoint >= FinishPoint)
            FirstFinish();

        MoveRiders();
        SortByPosition();
        if (cyclistStatus.TrueForAll(rider => rider.HasFinished || rider.OrderStatus == Order.Abandoned))
        {
            CancelTimers();
            Schedule(1, EndOfRace);
            return;
        }

        FormGroups();
        SetSpeeds();
    }

    void EnterLast10k()
    {
        Last10k = true;
        ataquesPorUsuario.ForEach(user => user.EstrategiaEditada = 1);
        _raceCurrentSpeed = Math.Min(_raceCurrentSpeed, ClosingSpeed);
        _raceNominalSpeed = ClosingSpeed;
    }

    void Back20()
    {
        if (_raceCurrentSpeed == ClosingSpeed)
            _raceCurrentSpeed = UsualSpeed;
        _raceNominalSpeed = UsualSpeed;
    }

    void MoveRiders()
    {
        for (var place = 0; place < cyclistStatus.Count; place++)
        {
            var rider = cyclistStatus[place];
            if (rider.HasFinished || rider.OrderStatus == Order.Abandoned)
                continue;

            rider.actualizarCondicion();
            rider.actualizarExplosividad();
            rider.Ride(_raceCurrentSpeed);
            rider.TiroActivo = false;
            if (rider.OrderStatus.Pulls)
                rider.Position += 0.1f;
            if (rider.OrderStatus == Order.Fallen && (rider.segundosCaida -= _raceCurrentSpeed) <= 0)
                GetUp(rider);
            if (PointAt(rider.Position) >= FinishPoint)
                CrossTheLine(place);
        }
    }

    /// <summary>The riders from that place of the list to the end of their group.</summary>
    List<CyclistStatus> GroupFrom(int place) =>
        [.. cyclistStatus.Skip(place).TakeWhile(rider => rider.Group == cyclistStatus[place].Group)];
}
