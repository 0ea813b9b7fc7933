namespace Musette.Game.Season;

// The computer clubs' line-ups.
public sealed partial class PasoDia
{
    /// <summary>Decides all of today's stages that have no result yet, one after the other, whoever rides in them.</summary>
    public DayStop SimularCarrerasNoDisputadas() => Move(() =>
    {
        foreach (var today in UndecidedStages())
        {
            if (sqLite.ObtenerCorredoresCarrera(Db, today.Race.RaceCode, temp) is [])
            {
                registerOtherTeams(today.Race);
                sqLite.FlushDayBatch();
            }
            Decide(today);
        }
        return Walk();
    });

    List<RaceStage> StagesOn(int day) => sqLite.RacesRunningOn(Db, day).ConvertAll(race => new RaceStage(race, race.StageOn(day)));

    List<RaceStage> UndecidedStages() => StagesOn(Day).FindAll(today => !sqLite.StageHasResult(Db, today.Race.RaceCode, today.Stage));

    /// <summary>In the order of the races' codes: a club's best riders go to the first race that wants them.</summary>
    void InscribirEquiposParaMañana(int dia)
    {
        foreach (var (race, stage) in StagesOn(dia).OrderBy(today => today.Race.RaceCode))
        {
            if (stage == 1)
                registerOtherTeams(race);
            else
                sqLite.Log.Write($"Carrera: {race.RaceCode}, Etapa: {stage}.   No se registran equipos");
        }
    }

    void registerOtherTeams(FullRaceItem race)
    {
        List<Statement> entries = [];
        foreach (var team in sqLite.GetRegisteredTeams(Db, race.RaceCode, temp).Where(team => team != UserData.TeamCode))
        {
            if (sqLite.GetRidersToRace(Db, team, race.RaceCode) is not [_, ..] lineUp)
                continue;
            var riders = lineUp.ConvertAll(rider => rider[0]);
            entries.AddRange(RegisterInRace(team, temp, race.RaceCode, EncodeRiders(riders), riders));
            sqLite.AsignarRolACarrera(Db, team, lineUp, race.RaceCode, race.Category, race.Stages, race.RaceStyle);
        }
        sqLite.EjecutarNonQuery(Db, entries);
    }
}
