/*
 * Picks races and sets up tokens, vehicles and staff for the preparation tests, as extensions on
 * the store and on a race. The choice of races rests on StageProfiles, a text with one character
 * per stage in which '5' marks a time trial. The methods that change data write straight to the
 * store, so they have to run before the screen that is to show the result.
 */
namespace Musette.Tests.Season;

static class PreparationFixture
{
    /// <summary>The first tour that opens on the road and has a time trial later on.</summary>
    public static FullRaceItem Tour(this SQLiteControl store) => store.GetRaces(store.Db).OrderBy(race => race.Stages).First(race =>
        race.Stages > 2 && race.StageType(1) != StageTypes.TimeTrial && race.StageType(2) != StageTypes.TimeTrial
        && race.TimeTrialStage() > 0);

    public static FullRaceItem OneDayRace(this SQLiteControl store) => store.GetRaces(store.Db).First(race => race.StageProfiles == "3");

    /// <summary>
    /// Stages count from 1, so "135" gives 3. Without a time trial IndexOf is -1 and the result 0,
    /// which Tour relies on to pass over such races.
    /// </summary>
    public static int TimeTrialStage(this FullRaceItem race) => race.StageProfiles.IndexOf('5') + 1;

    /// <summary>
    /// SumarPanoja adds to the balance, so the difference is booked: from 4 tokens to 10 is +6, and
    /// from 4 to 0 is -4.
    /// </summary>
    public static void SetTokens(this SQLiteControl store, int tokens) =>
        store.SumarPanoja(store.Db, tokens - store.Tokens(store.Db), Cause.Tokens);

    /// <summary>Two vehicles, and a weaker and a stronger one of each kind of race staff.</summary>
    public static void HireCrew(this SQLiteControl store)
    {
        store.CerrarTratoTransporte(store.Db, transporte: 1, calidad: 2);
        store.CerrarTratoTransporte(store.Db, transporte: 2, calidad: 3);
        foreach (var member in new StaffItem[] { new EntrenadorItem(), new MechanicItem(), new PhysioItem() })
        {
            // One object per kind serves for both candidates; its values are replaced before each
            // call to CreateStaffCandidate.
            foreach (var (name, surname, media, spec) in new[] { ("Odile", "Vasseur", 55, 1), ("Maximiliano", "Etxeberria-Lund", 65, 2) })
            {
                (member.Name, member.Surname, member.Media, member.Spec, member.SpecAbility, member.Country) =
                    (name, surname, media, spec, 2, 60);
                store.CreateStaffCandidate(store.Db, member);
            }
        }
        // A candidate does not work for the player yet. The comparison sets Jugador to 1 for these
        // two surnames and to 0 for the rest of the table; trainers keep the surname in a column
        // of another name.
        foreach (var (table, surname) in new[] { ("Trainer", "Apellido"), ("Mechanic", "Surname"), ("Physio", "Surname") })
            store.EjecutarNonQuery(store.Db, $"UPDATE {table} SET Jugador = {surname} IN ('Vasseur', 'Etxeberria-Lund')");
    }
}
