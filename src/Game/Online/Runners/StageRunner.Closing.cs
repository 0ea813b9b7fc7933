using Musette.Game.Race;

namespace Musette.Game.Online;

public abstract partial class StageRunner
{
    bool isOver;

    /// <summary>The classification is final, and its upload has begun.</summary>
    public bool done { get; private set; }

    /// <summary>Both texts of the result, if the service did not say that it took it.</summary>
    public string? LostResult { get; private set; }

    /// <summary>Ends the stage as it stands: who is still on the road has not finished.</summary>
    public void EndOfRace()
    {
        if (done || State != RunnerState.Loaded)
            return;
        Trace("End of race");
        foreach (var rider in cyclistStatus.Where(rider => !rider.HasFinished))
        {
            rider.OrderStatus = Order.NotFinished;
            rider.TotalTime += RaceTexts.NotFinishedSeconds;
            cyclistClas.Add(rider);
        }
        FinishRace();
    }

    /// <summary>Gives <see cref="cyclistClas"/> its final order and points.</summary>
    protected abstract void Classify();

    protected void FinishRace()
    {
        CancelTimers();
        done = true;
        racing = false;
        Trace("Finishing race");
        Trace("CLASIFICACION");
        Trace($"Longitud de Lista de ciclistas: {cyclistStatus.Count}");
        Trace($"Longitud de Lista de clasificacion: {cyclistClas.Count}");
        Classify();
        Run(WriteClas(
            RaceTexts.Classification(cyclistClas.Select(it => (it.Codigo, it.TotalTime, it.PuntosMontana, it.PuntosRegularidad))),
            RaceTexts.Changes(cyclistClas.Where(it => it.IsHuman).Select(it => (it.Codigo, it.Condicion)))));
    }

    IEnumerable<float> WriteClas(string clas, string changes)
    {
        Trace("Writing Clas");
        void Lose() => LostResult = $"The result may not have been stored. Classification: {clas} Changes: {changes}";
        foreach (var wait in Write(Service.InsertarClasificacion(clas), logged: true, failed: Lose))
            yield return wait;

        if (LostResult is not null)
        {
            // Closing the stage now would bury its result. From its texts it can still be sent by hand.
            Log.Write($"{Name}: {LostResult}");
            foreach (var wait in Write(Service.Unlock(lockedCyclists)))
                yield return wait;
            State = RunnerState.Failed;
            yield break;
        }

        Trace("Written Clas");
        foreach (var wait in Write(Service.CalculoMejoras(changes, tipoEtapa), logged: true)
            .Concat(Write(Service.Unlock(lockedCyclists)))
            .Concat(Write(Service.CerrarCarrera())))
            yield return wait;
        status = Uploaded;
        After(3, Over);
        Run(Morralla(clas));
    }

    void Over() => isOver = true;

    /// <summary>The follow-ups. They wait, so that stages which end together don't all load the service at once.</summary>
    IEnumerable<float> Morralla(string clas)
    {
        var seconds = Dice.Between(60, 359);
        Log.Write($"Se intentará meter morralla en {seconds} segundos");
        yield return seconds;

        foreach (var wait in Write(Service.CalculoHitos(clas), logged: true).Concat(Write(Service.MeteMorralla(clas), logged: true)))
            yield return wait;
        After(400, DelayFinish);
    }

    void DelayFinish() => Run(TotalClose());

    IEnumerable<float> TotalClose()
    {
        foreach (var wait in Write(Service.CerrarCarreraTotal()))
            yield return wait;
        State = RunnerState.Closed;
    }

    IEnumerable<float> Write(Call call, bool logged = false, Action? failed = null)
    {
        var request = Send(call, logged);
        foreach (var wait in request.Wait())
            yield return wait;
        if (request.Failure is not { } reason)
            yield break;
        Report(call, reason);
        failed?.Invoke();
    }
}
