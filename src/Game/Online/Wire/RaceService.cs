namespace Musette.Game.Online;

/// <summary>The requests about one stage. The service is particular about the spelling and the order of their keys.</summary>
/// <param name="mainPath">Serves the lock and the reads, but for that of the orders.</param>
/// <param name="altPath">Serves the orders and takes all that is written after the finish.</param>
public sealed class RaceService(Service mainPath, Service altPath, StageName name)
{
    public StageName Name => name;

    (string, object) Division => ("Division", name.division);
    (string, object) Grupo => ("Grupo", name.grupo);
    (string, object) Etapa => ("Etapa", name._stage);
    (string, object) Codigo => ("Codigo", name._raceID);
    (string, object) Carrera => ("Carrera", name._raceID);
    (string, object) CodigoCarrera => ("CodigoCarrera", name._raceID);

    public Call GetCyclists() => mainPath.Call("GetCyclists", Codigo, Division, Grupo);

    public Call Lock(string riders) => mainPath.Call("BloqueoCiclistasCarrera", ("Ciclistas", riders), ("TipoBloqueo", 1));

    /// <summary>Asks for the stage's road.</summary>
    public Call ObtenerInformacionCarreraCompleta() => mainPath.Call("ObtenerInformacionCarreraCompleta", CodigoCarrera, Etapa);

    public Call GetRaceInfo() => mainPath.Call("GetRaceInfo", Codigo);

    /// <summary>The race in the reply to <see cref="GetRaceInfo"/>.</summary>
    public static CarreraItem RaceIn(string reply) =>
        Reply.List<CarreraItem>(reply) is [var race, ..] ? race : throw new FormatException("There is no such race.");

    /// <summary>The type that the race gives this stage.</summary>
    public int StageTypeIn(CarreraItem race) => race.StageType(name._stage) ?? throw new FormatException("The race has no such stage.");

    /// <summary>Asks for the teams' multipliers on that type of stage.</summary>
    public Call ObtenerMultiplicadorGeneralEquipos(int stageType) =>
        mainPath.Call("ObtenerMultiplicadorGeneralEquipos", CodigoCarrera, ("TipoCarrera", stageType), Division, Grupo);

    /// <summary>Asks for the classifications of the race's stages that have one.</summary>
    public Call CargarClasificacionCarreraActual() => mainPath.Call("CargarClasificacionCarreraActual", Division, Grupo, Carrera);

    /// <summary>Asks for the managers' strategies on a road stage.</summary>
    public Call ObtenerTodasEstrategiasDeCarrera() =>
        mainPath.Call("ObtenerTodasEstrategiasDeCarrera", CodigoCarrera, Etapa, Grupo, Division);

    /// <summary>Asks for the managers' strategies in a time trial.</summary>
    public Call ObtenerTodasEstrategiasContrarreloj() =>
        mainPath.Call("ObtenerTodasEstrategiasContrarreloj", CodigoCarrera, Etapa, Grupo, Division);

    /// <summary>Asks for the managers' orders.</summary>
    public Call AccionesCarreraEquipos() => altPath.Call("AccionesCarreraEquipos", CodigoCarrera, Etapa, Division, Grupo);

    /// <summary>Uploads the classification.</summary>
    public Call InsertarClasificacion(string clas) =>
        altPath.Call("InsertarClasificacion", Division, Grupo, Carrera, Etapa, ("Clasificacion", clas));

    /// <summary>Uploads the condition in which the managers' riders finished.</summary>
    public Call CalculoMejoras(string changes, int stageType) =>
        altPath.Call("CalculoMejoras", ("Corredores", changes), Division, Grupo, Carrera, Etapa, ("TipoEtapa", stageType));

    public Call Unlock(string riders) => altPath.Call("BloqueoCiclistasCarrera", ("Ciclistas", riders), ("TipoBloqueo", 0));

    /// <summary>Closes the stage.</summary>
    public Call CerrarCarrera() => altPath.Call("CerrarCarrera", Division, Grupo, Carrera, Etapa);

    /// <summary>Has the service work out the milestones that the classification reaches.</summary>
    public Call CalculoHitos(string clas) =>
        altPath.Call("CalculoHitos", Division, Grupo, CodigoCarrera, Etapa, ("ClasificacionEtapa", clas));

    /// <summary>Has the service store the rest of what follows from the classification.</summary>
    public Call MeteMorralla(string clas) => altPath.Call("MeteMorralla", Division, Grupo, Carrera, Etapa, ("Clasificacion", clas));

    /// <summary>Closes the stage for good.</summary>
    public Call CerrarCarreraTotal() => altPath.Call("CerrarCarreraTotal", Division, Grupo, Carrera, Etapa);
}
