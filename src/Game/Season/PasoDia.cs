using Musette.Game.Race;

namespace Musette.Game.Season;

/// <summary>
/// Walks a career through its day: the races from the lowest category to the highest, the entries that close, the change of day.
/// Each move runs on to the next <see cref="DayStop"/> and is stored whole, clock included, or throws and changes nothing.
/// </summary>
public sealed partial class PasoDia(SQLiteControl sqLite, UserTeam UserData)
{
    public const int LastDay = SeasonDays;

    /// <summary>Entries take two days, so nothing is raced earlier.</summary>
    const int FirstRaceDay = DaysToRequest + 1;

    /// <summary>The season; during its change already the new one.</summary>
    int temp;

    DayState state;
    RaceStage? decided;

    /// <summary>Today; during a change of day or season the day that ends.</summary>
    public int Day { get; private set; }

    public DayStop Stop { get; private set; } = new DayStop.Welcome();

    /// <summary>The stage that the last move had decided in the background, if any.</summary>
    public RaceStage? Decided { get; private set; }

    /// <summary>Whether the last move brought a new day.</summary>
    public bool DayChanged { get; private set; }

    public bool SeasonChangesNext => Day >= LastDay && Stop is DayStop.Evening;

    string Db => sqLite.Db;

    /// <summary>Of a find or a decide state.</summary>
    int Category => RaceCategories.CC - (int)state / 2;

    /// <summary>Takes the day up where it was left. An evening that nothing holds up any more still waits for its press.</summary>
    public DayStop CargarActual() => Move(TakeUp);

    /// <summary>Puts the day back by one state, though never into the day before, and takes it up there.</summary>
    public DayStop RevertirEstado() => Move(() =>
    {
        if (state > DayState.FindCC)
            sqLite.setState((int)--state, UserData.gameID);
        return TakeUp();
    });

    /// <summary>The day button's press.</summary>
    public DayStop siguienteEstado() => Move(() => state switch
    {
        DayState.FindCC or DayState.FindHC or DayState.FindWC => StartStage(),
        DayState.PassDay => Advance(),
        DayState.EntriesClosing when Stop is not DayStop.InTheRed => Overdrawn() ?? Advance(),
        _ => Walk(),
    });

    /// <summary>Withdraws the club from the race that is next, which goes ahead without it.</summary>
    public DayStop Renunciar() => Move(() =>
        StageToRun() is { } today && renunciarACarrera(today.Race.RaceCode, UserData.TeamCode) ? Advance() : Walk());

    /// <summary>The club is not in that race, or not any more.</summary>
    public bool Descalificado(int race) => !sqLite.AmIRegistered(Db, race);

    /// <summary>What the club has of the things that a race requires: riders, vehicles and a material sponsor.</summary>
    public RaceRequirements CumpleRequisitos()
    {
        var vehicles = sqLite.FleetBasicData(Db).FindAll(vehicle => vehicle.Contract > 0);
        return new(
            FreeRiders: sqLite.GetRiderData(Db, UserData.TeamCode, free: true).Count,
            Vehicles: vehicles.Count,
            FreeVehicles: vehicles.Count(vehicle => vehicle.Status == VehicleStatus.Free),
            HasMaterialSponsor: sqLite.HasMaterialSponsor(Db));
    }

    bool renunciarACarrera(int carrera, int Teamcode) => sqLite.WithdrawFromRace(Db, carrera, Teamcode);

    DayStop Move(Func<DayStop> move)
    {
        var before = ReadClock();
        decided = null;
        try
        {
            Stop = sqLite.Together(Db, move);
        }
        catch
        {
            (Day, temp, state) = before;
            throw;
        }
        Decided = decided;
        DayChanged = Day != before.Day;
        if (temp != before.Season)
            sqLite.Log.Try(nameof(sqLite.Vacuum), () => sqLite.Vacuum(Db));
        return Stop;
    }

    (int Day, int Season, DayState State) ReadClock()
    {
        var daystate = sqLite.GetDay(UserData.gameID);
        return (Day, temp, state) = (daystate[0], sqLite.GetSeason(UserData.gameID), (DayState)daystate[1]);
    }

    DayStop TakeUp() => state switch
    {
        DayState.DecideCC or DayState.DecideHC when Day < FirstRaceDay => new DayStop.Welcome(),
        // The board's block came before the entries' last call, which the next press must still bring up.
        DayState.EntriesClosing when Stop is DayStop.InTheRed => Overdrawn() ?? Enter(DayState.PassDay),
        DayState.EntriesClosing => Overdrawn() ?? EntriesClosing() ?? new DayStop.Evening(),
        _ => Walk(),
    };

    DayStop Walk() => state switch
    {
        DayState.FindCC or DayState.FindHC or DayState.FindWC => FindStage(),
        DayState.DecideCC or DayState.DecideHC or DayState.DecideWC => DecideInBackground(),
        DayState.PassDay => new DayStop.Evening(),
        DayState.EntriesClosing => Overdrawn() ?? EntriesClosing() ?? Advance(),
        _ => cambiarDia(),
    };

    DayStop Advance() => Enter(state + 1);

    DayStop Enter(DayState next)
    {
        sqLite.setState((int)(state = next), UserData.gameID);
        return Walk();
    }

    /// <summary>Today's stage in the present category, unless it has its result.</summary>
    RaceStage? StageToRun() => UndecidedStages().Find(today => today.Race.Category == Category);

    DayStop FindStage() =>
        StageToRun() is { } today ? new DayStop.AtStage(today, Riding: !Descalificado(today.Race.RaceCode)) : Enter(state + 2);

    /// <summary>For the player's own stage the clock stays where it is: the preparation and the race move it on.</summary>
    DayStop StartStage()
    {
        if (StageToRun() is not { } today || Descalificado(today.Race.RaceCode))
            return Advance();
        return sqLite.PrimeraEtapa(Db, Day, today.Race.RaceCode) && CumpleRequisitos() is { Met: false } requirements
            ? new DayStop.NotReady(today, requirements)
            : new DayStop.Launch(today);
    }

    /// <summary>Also the fate of a stage that the player left half-way.</summary>
    DayStop DecideInBackground()
    {
        if (StageToRun() is { } today)
            Decide(today);
        return Advance();
    }

    void Decide(RaceStage today)
    {
        if (new MegaSimulator(sqLite, sqLite.Dice).Decide(UserData.gameID, UserData.TeamCode, today.Race.RaceCode, today.Stage))
            decided = today;
    }

    DayStop? Overdrawn() => sqLite.DaysInTheRed(Db) is > DaysInTheRedAllowed and var days ? new DayStop.InTheRed(days) : null;

    DayStop? EntriesClosing() => sqLite.obtenerCarrerasParaInscribir(Db, Day) is [_, ..] races ? new DayStop.EntriesClosing(races) : null;

    DayStop cambiarDia()
    {
        if (Day >= LastDay)
            ActualizacionesTemporada();
        else
            ActualizacionesDia();
        ReadClock();
        return Enter(DayState.FindCC);
    }

    /// <summary>Posts a message whose body's key follows from the title's.</summary>
    void EnviarMensaje(string titulo, string Sender, params object[] values) =>
        sqLite.PostMessage(Db, titulo, "msgC" + string.Join('t', titulo.Split('T')[1..]), Sender, values);
}
