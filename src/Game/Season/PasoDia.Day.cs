/*
 * Carries the club and its rivals from one day to the next. ActualizacionesDia moves the date on
 * and then runs a fixed list of steps, each through Step, so that one failure does not stop the
 * others. The longer steps have their own methods here: training, recovery at home and at races,
 * and the transfer market. Steps that need the new date get it as an argument, under the name
 * today, dia or tomorrow.
 */
using Musette.Game.Club;
using Musette.Game.Rules;

namespace Musette.Game.Season;

// The change of day.
public sealed partial class PasoDia
{
    const float DailyTrainingBase = 0.1f;

    /// <summary>
    /// The order matters: the day's figures are cleared before anything is paid, and the days in the red are counted last.
    /// </summary>
    void ActualizacionesDia()
    {
        var db = Db;
        // Worked out before ChangeDay moves the date, and handed to the steps that concern the new
        // day.
        var tomorrow = Day + 1;
        // Read before the countdown: whoever comes home tonight has not trained today.
        var atHome = sqLite.GetRiderData(db, UserData.TeamCode, free: true);
        // Runs outside Step: an exception here leaves the method before any of the steps has run.
        sqLite.ChangeDay(UserData.gameID);

        Step("ActualizarOjeos", () => new ScoutingMissions(sqLite).ActualizarOjeos());
        Step("ActualizarCansancio", () => sqLite.ActualizarCansancio(db, Day));
        Step("DesbloquearStaff", () => sqLite.DesbloquearStaff(db));
        Step("DesbloquearCiclistas", () => sqLite.DesbloquearCiclistas(db));
        Step("Ojear", () => sqLite.Ojear(db, 0, EnProgreso: false));
        Step("ActualizarInvestigaciones", () => sqLite.ActualizarInvestigaciones(db));
        Step("EntrenarCiclistas", () => EntrenarCiclistas(atHome));
        Step("ActualizarStages", () => ActualizarStages(tomorrow));
        Step("ActualizarFinanzas", () => sqLite.ActualizarFinanzas(db));
        Step("ActualizarContratoSponsors", () => sqLite.ActualizarContratoSponsors(db, tomorrow, temp));
        Step("ActualizarMerchandising", () => sqLite.ActualizarMerchandising(db));
        Step("ActualizarInscripciones", () =>
            sqLite.ActualizarInscripciones(db, sqLite.GetClubData(db, UserData.TeamCode), tomorrow, UserData.gameID));
        Step("ActualizaRolesCarrera", () => sqLite.ActualizaRolesCarrera(db, UserData.TeamCode));
        Step("PagarMaterial", () => sqLite.PagarMaterial(db));
        Step("PagarFrentes", () => sqLite.PagarFrentes(db));
        Step("PagarStaff", () => sqLite.PagarStaff(db, contratacion: false));
        Step("PagarCiclistas", () => sqLite.PagarCiclistas(db));
        Step("PagarJuveniles", () => sqLite.PagarJuveniles(db));
        Step("BorrarStaffNoContratado", () => sqLite.BorrarStaffNoContratado(db));
        Step("IncorporarFichajes", () => sqLite.ChangingWages(db, () => sqLite.IncorporarFichajes(db, temp)));
        Step("InscribirEquiposParaMañana", () => InscribirEquiposParaMañana(tomorrow));
        // Follows the entries for tomorrow's races, just as SimularCarrerasNoDisputadas flushes
        // after registering teams.
        Step("FlushDayBatch", sqLite.FlushDayBatch);
        Step("ActualizarDisponibilidadFrentes", () => sqLite.ActualizarDisponibilidadFrentes(db));
        Step("RecuperarCondicionCiclistas", RecuperarCondicionCiclistas);
        Step("RecuperarCondicionCiclistasCarrera", () => RecuperarCondicionCiclistasCarrera(tomorrow));
        Step("FichajesOtrosEquipos", () => FichajesOtrosEquipos(tomorrow));
        Step("MyUpdate", () => Automatics.Run(sqLite));
        Step("ActualizarTiempoEnNegativo", () => sqLite.ActulizarTiempoEnNegativo(db));
    }

    /// <summary>A step that fails is logged and undone, and the day goes on without it.</summary>
    void Step(string name, Action step) => sqLite.Guarded(Db, name, step);

    void EntrenarCiclistas(List<RiderItem> riders)
    {
        // The riders' gains are rounded before they are stored; the juniors' below are passed on
        // as they come.
        foreach (var (rider, ability, gain) in DailyGains(riders))
            sqLite.MejorarHabilidadCiclista(Db, rider, ability, Training.Rounded(gain), entrenamiento: 1);
        // A step within a step: if the juniors' training fails, it is undone by itself and the
        // riders keep their gains.
        Step("EntrenarCiclistas(), juveniles", () =>
        {
            foreach (var (junior, ability, gain) in DailyGains(sqLite.GetJuvenilData(Db, UserData.TeamCode, free: true)))
                sqLite.MejorarHabilidadJuvenil(Db, junior, ability, gain);
        });
    }

    /// <summary>
    /// CurrentTraining counts from 1 and the ability index from 0, so training 3 becomes index 2.
    /// Riders without a training are left out first. The query is lazy: each gain is worked out as
    /// the caller's loop reaches it, from the figures in the list it was given.
    /// </summary>
    static IEnumerable<(int Rider, int Ability, float Gain)> DailyGains(List<RiderItem> riders) =>
        from rider in riders
        where rider.Status.CurrentTraining != Ability.None
        let index = rider.Status.CurrentTraining - 1
        let ability = Training.ReturnAbilitie(index, rider)
        let gain = Training.IndividualTrain(rider.Spec - 1, index, ability.Value, ability.Potential, DailyTrainingBase, rider.Age)
        select (rider.RiderCode, index, gain);

    /// <summary>
    /// Only the best free physio counts: ratings of 60 and 75 give 75. The cast to a nullable type
    /// makes Max return null for an empty list instead of throwing, and that becomes 0.
    /// </summary>
    void RecuperarCondicionCiclistas() =>
        sqLite.RecoverOvernight(Db, sqLite.GetPhysios(free: true, Db).Max(physio => (float?)physio.Media) ?? 0);

    void RecuperarCondicionCiclistasCarrera(int today)
    {
        var physios = sqLite.GetPhysios(free: false, Db);
        var vehicles = sqLite.ObtenerRepercusionesFrentes(Db);
        foreach (var race in sqLite.ObtenerCarrerasInscritasEnProgreso(Db, today))
        {
            // Physios and vehicles are matched to the race by its code. If several match, the last
            // in the list is used, not the best; if none does, the value is 0.
            var care = physios.FindLast(physio => physio.StatusType == race.RaceCode)?.Media ?? 0;
            var comfort = vehicles.FindLast(vehicle => vehicle[0] == race.RaceCode)?[1] ?? 0;
            sqLite.RecoverAtRace(Db, race.RaceCode, care, comfort);
        }
    }

    /// <summary>
    /// Trading is tried every day, but the first message goes out only when Trade names someone.
    /// The second announces the market one day ahead: with an opening on day 200 it would go out
    /// when dia is 199.
    /// </summary>
    void FichajesOtrosEquipos(int dia)
    {
        if (new ComputerMarket(sqLite, UserData.TeamCode).Trade(dia, temp) is [_, ..] stars)
            EnviarMensaje("msgTFichajesImportantes", "Manager", string.Join(", ", stars));
        if (dia == ComputerMarket.OpeningDay - 1)
            EnviarMensaje("msgTComienzoFichajes", "Manager");
    }
}
