/*
 * Turns the finished season into the next one. ActualizacionesTemporada first moves the season
 * number, then ends contracts, resets the club's accounts and the tables, ages the riders, and
 * only then fills the gaps with new ones. The order carries meaning: dismissals and retirements
 * make room for arrivals, and the roles and averages are worked out when the line-ups are
 * complete. The first payments of the new season come last.
 */
using Musette.Game.Rules;

namespace Musette.Game.Season;

// The change of season.
public sealed partial class PasoDia
{
    const int SmallestFreePool = 100, LargestNewcomersBonus = 20;
    /// <summary>
    /// Riders grow up to 32, lose YearlyDecline from 33 to 35 and YearlyFading from 36 on.
    /// </summary>
    const int FirstDecliningAge = 33, FirstFadingAge = 36;
    const double YearlyGrowth = 0.021, YearlyDecline = 0.1, YearlyFading = 0.2;

    void ActualizacionesTemporada()
    {
        var db = Db;
        sqLite.ChangeSeason(UserData.gameID);
        // Read again because temp still holds the old season; the calls below that take it need
        // the new one.
        temp = sqLite.GetSeason(UserData.gameID);
        sqLite.CrearHistoricoClubyRider(db, temp);

        sqLite.LiberarCiclistas(db);
        sqLite.LiberarStaff(db);
        sqLite.ActualizarEdades(db);
        sqLite.RestarTemporadasContratos(db);
        // The first entry names the riders who leave, the second the juniors; both go into the
        // message further down.
        var released = sqLite.DespedirFinContrato(db);
        var arrivals = sqLite.IncorporarFichajes(db, temp);

        sqLite.TerminarStages(db);
        sqLite.LiberarFrentes(db);
        sqLite.ReiniciarFrentes(db);
        sqLite.ReiniciarFinanzas(db);
        sqLite.ReiniciarPatrocinadores(db);
        sqLite.ReiniciarMerchandising(db);
        sqLite.BorrarOjeos(db);
        sqLite.ReiniciarInscripciones(db);
        sqLite.ReiniciarMensajes(db, temp);

        sqLite.AscensosYDescensosEquipos(db);
        sqLite.ReiniciarClasificaciones(db);

        var retired = EntrenarOtrosCorredoresYJuvilarViejos();
        sqLite.ActualizarCartera(db);
        // Those who retired have made room.
        arrivals = $"{arrivals} {sqLite.IncorporarFichajes(db, temp)}".Trim();
        mensajesAltasyBajas(arrivals, released[0], released[1], retired);
        sqLite.SeQuedanEnReserva(db, temp);
        // A pool of 87 gets 13 newcomers; with 100 or more the number is zero or negative and the
        // loop in Repoblar does not run.
        Repoblar(SmallestFreePool - sqLite.FreePoolSize(db));
        RefillTheLeague();

        var preparation = SeasonPreparation.ForNextSeason(sqLite);
        preparation.AsgnarRolesYFormas();
        preparation.CalcularMedias();

        // Day 1 is passed because the new season starts there. From here on a failure is undone by
        // itself, while an exception in the direct calls above ends the whole method.
        Step("ActualizarContratoSponsors fin temporada", () => sqLite.ActualizarContratoSponsors(db, 1, temp));
        Step("PagarStaff fin temporada", () => sqLite.PagarStaff(db, contratacion: false));
        Step("PagarCiclistas fin temporada", () => sqLite.PagarCiclistas(db));
        Step("pagar Juveniles", () => sqLite.PagarJuveniles(db));
    }

    /// <summary>The young grow, the old decline, the oldest retire. Returns the names of the player's riders who do.</summary>
    string EntrenarOtrosCorredoresYJuvilarViejos()
    {
        Step("actualizar valores otros corredores", () => sqLite.GrowRidersUnder(Db, FirstDecliningAge, Grown));
        Step("Bajas por viejos", () =>
        {
            var abilities = Ability.All.Where(ability => ability != Ability.Recovery);
            sqLite.WeakenRiders(Db, FirstDecliningAge, FirstFadingAge - 1, abilities, YearlyDecline);
            sqLite.WeakenRiders(Db, FirstFadingAge, int.MaxValue, abilities, YearlyFading);
        });
        // Comes after both growth and decline, so that the ratings rest on the new abilities.
        sqLite.RefreshRatings(Db);
        return sqLite.RetireOldRiders(Db, UserData.TeamCode);
    }

    /// <summary>
    /// With both factors at 1, an ability of 60 becomes 60 * 1.021 = 61.26.
    /// </summary>
    static double Grown(int age, double ability, double potential) =>
        ability * (1 + YearlyGrowth * Training.AgeMultiplier(age) * Training.Potential((float)ability, (float)potential));

    /// <summary>A single blank for a list has the inbox leave its line out.</summary>
    void mensajesAltasyBajas(string altas, string bajasCiclistas, string bajasJuveniles, string jubilados)
    {
        static string Listed(string names) => names.Length == 0 ? " " : names.TrimEnd(',');
        sqLite.PostMessage(Db, "msgTMovimientosCiclistas", "msgCMovimientosCiclistas", "Manager",
            Listed(jubilados), Listed(bajasCiclistas), Listed(bajasJuveniles), Listed(altas));
    }

    void Repoblar(int numero)
    {
        for (var made = 0; made < numero; made++)
            CreateFreeRider(bonus: sqLite.Dice.Between(0, LargestNewcomersBonus));
    }

    void RefillTheLeague()
    {
        // The first call reports the places it could not fill. One rider is made for each, and the
        // second call tries again with them in the pool; what is still open is only logged.
        if (sqLite.ReequilibrarEquipos(Db) is not [_, ..] places)
            return;
        places.ForEach(_ => CreateFreeRider(bonus: 0));
        if (sqLite.ReequilibrarEquipos(Db) is [_, ..] left)
            sqLite.Log.Write($"Error en ReequilibrarEquipos: {left.Count} places stay open");
    }

    void CreateFreeRider(int bonus) =>
        new Godness(sqLite).CreateCyclist(country: 0, region: 0, spec: 0, nombre: null, apellido: null, Godness.Senior, bonus);
}
